/*
 * Runs the cinematic that leads into the judgment fight and pays the player afterwards.
 * update_judgment starts it once may_begin agrees; from then on step_descent advances one clock,
 * `j.t`, from which the cues, the change of world and the landing follow. The arena is built at
 * the start, painted in pieces while the sky is dark and handed over at ENTRY together with the
 * ARENA hooks, of which appear places Quorath and reward closes the judgment. Quorath is looked up
 * by handle, so come_down and land do nothing until it is there.
 */
#include "run/judgment/judgment.h"

#include "content/roles.h"
#include "engine/format.h"
#include "kit/actions.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/enemies/roster.h"
#include "run/events/map_events.h"
#include "run/judgment/fight.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/experience.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/particles.h"
#include "stage/scenery.h"

namespace {

constexpr double START_TIME = 1800;  // seconds of a run
constexpr int LEGEND_COUNT = 40;     // then the list starts again
constexpr int REWARD_LEVELS = 15;
constexpr double MIN_HEALTH_SHARE = 0.3;  // of the player afterwards
constexpr float START_HEIGHT = 900;       // pixels above the ground
constexpr float PICTURE_SIZE = 2;
constexpr float RADIUS_FACTOR = 0.675f;  // its body is narrower than its picture
constexpr Vec2 PLAYER_SPOT{0, 144}, QUORATH_SPOT{0, -240};

// Waits while a level or item choice is still owed. begin_descent moves the stage on from `ahead`,
// which makes this false in the frames that follow.
bool may_begin(const Run& run) {
  return run.run_time >= START_TIME && run.map_events->judgment->stage == Judgment::ahead &&
         mode_of(run).judgment && !is_unavailable(*find_species(roles().judge)) &&
         (*run.owed)[Choice::level] == 0 && (*run.owed)[Choice::item] == 0 && can_enter(run);
}

std::vector<const Species*> draw_legends(Run& run) {
  std::vector<const Species*> all, drawn;
  for (const Species& species : all_species())
    if (species.legendary && species.painted && species.number != roles().judge)
      all.push_back(&species);
  all = available(all);
  // Draws with replacement, so a legend can come up twice. The check for an empty list keeps below
  // from being called with 0.
  for (int i = 0; i < LEGEND_COUNT && !all.empty(); ++i)
    drawn.push_back(all[size_t(run.rng.below(int(all.size())))]);
  return drawn;
}

void begin_descent(Run& run) {
  Judgment& j = *run.map_events->judgment;
  j.stage = Judgment::descending;
  j.t = 0;
  // Uses run.rng before the arena's seed does; swapping the two would give other legends and
  // another arena for the same state of the generator.
  j.legends = draw_legends(run);
  j.arena = std::make_unique<World>(Arena("judgment", run.rng.below(100000), ARENA_TILES));
  if (const Species* judge = find_species(roles().judge)) want_pictures(*judge);
  play(Music::none);
}

void appear(Run& run) {
  Judgment& j = *run.map_events->judgment;
  const Species* judge = find_species(roles().judge);
  Enemy& quorath = make_enemy(
      run, {.species = judge, .health = JUDGE_HEALTH, .speed = 1, .damage = 0, .experience = 0},
      QUORATH_SPOT, {}, EnemyRole::judgment, true);
  quorath.scripted = true;
  quorath.appear_t = 0;
  quorath.flying = false;
  quorath.health.begin(JUDGE_HEALTH);
  grow(quorath, PICTURE_SIZE / quorath.body.size);
  quorath.body.radius *= RADIUS_FACTOR;
  lift(quorath, START_HEIGHT);
  quorath.body.facing = JUDGE_FACING;
  j.quorath = run.enemies->alive.handle(quorath);
  // Lasts until PAN_BACK: an entry at 5.1 s leaves 4 s. If can_enter delays the entry beyond 9.1
  // s, the clamp gives 0 rather than a negative time.
  pan_to(run, QUORATH_SPOT - Vec2{0, 60}, std::max(0.f, descent::PAN_BACK - j.t));
}

void reward(Run& run, bool) {
  Judgment& j = *run.map_events->judgment;
  j.stage = Judgment::over;
  const Health& health = run.player->health;
  // Raises health to 30% but doesn't lower it: with 120 of 1000 the player leaves with 300, with
  // 700 it stays 700.
  revive(run, std::max(health.hp(), MIN_HEALTH_SHARE * health.max()), 0);
  gain_levels(run, REWARD_LEVELS);
  say(run, fill(t("¡Sales de la Sentencia con mucha experiencia! +%d niveles"), REWARD_LEVELS),
      3.6f);
  play(Sfx::levelup);
}

constexpr Interior ARENA{.music = Music::judgment,
                         .prevents_defeat = true,
                         .damps_speed = true,
                         .own_transition = true,
                         .begin = appear,
                         .update = update_judged_fight,
                         .felled = judged_falls,
                         .came_out = reward,
                         .draw = draw_judge_wheel};

void move_there(Run& run) {
  Judgment& j = *run.map_events->judgment;
  // If can_enter refuses, step_descent tries again in the next frame. Once the arena is moved out,
  // `j.arena` is null and further calls do nothing.
  if (j.arena && can_enter(run)) enter(run, ARENA, std::move(j.arena), PLAYER_SPOT);
}

void land(Run& run, bool quietly) {
  Judgment& j = *run.map_events->judgment;
  Enemy* quorath = run.enemies->alive.get(j.quorath);
  // Makes repeated calls harmless, as step_descent calls this in each frame after PAN_BACK. That
  // quiet call does the landing when the cue at LANDING was skipped or came before Quorath was
  // there.
  if (j.landed || !quorath) return;
  j.landed = true;
  lift(*quorath, 0);
  do_once(quorath->body, Clip::attack, 0.8f);
  if (quietly) return;
  shake(run, 18);
  j.flash = 0.7f;
  play(Sfx::land);
  play(Music::judgment);
  show_waves(run, quorath->body.at);
}

// Triggers the events of the timeline since `before`.
void trigger_cues(Run& run, float before) {
  struct Cue {
    float at;
    void (*act)(Run& run);
  };
  // A cue fires in the frame in which `t` crosses its time: going from 5.69 to 5.71 starts the
  // fall at 5.7, and a long frame fires several in this order. The first is at 0.01 because
  // `before` starts at 0 and must be smaller. After a skip `before` is already 9.1, so the missed
  // cues stay silent.
  static constexpr Cue CUES[] = {
      {0.01f, [](Run& r) { play(Sfx::quake), shake(r, 14); }},
      {descent::TITLE, [](Run&) { play(Sfx::toll); }},
      {descent::TITLE + 1.7f, [](Run&) { play(Sfx::toll); }},
      {descent::FLASH, [](Run& r) { r.map_events->judgment->flash = 1; }},
      {descent::FALL, [](Run&) { play(Sfx::descend); }},
      {descent::LANDING, [](Run& r) { land(r, false); }},
  };
  for (const Cue& cue : CUES)
    if (before < cue.at && run.map_events->judgment->t >= cue.at) cue.act(run);
}

void come_down(Run& run, float dt) {
  Judgment& j = *run.map_events->judgment;
  Enemy* quorath = run.enemies->alive.get(j.quorath);
  if (!quorath) return;
  step_creature(quorath->body, dt);
  if (j.landed) return;
  // Falls fast at first and slower near the ground: at 6.8 s `way` is 0.5 and the height 900 *
  // 0.5^2.2, about 196. The clamp holds it at 900 before FALL.
  float way = (j.t - descent::FALL) / (descent::LANDING - descent::FALL);
  lift(*quorath, START_HEIGHT * std::pow(1 - std::clamp(way, 0.f, 1.f), 2.2f));
}

// Jumps to the end of the cinematic.
void skip(Run& run) {
  Judgment& j = *run.map_events->judgment;
  move_there(run);
  j.t = descent::PAN_BACK;
}

}  // namespace

Judgment::Judgment() = default;
Judgment::~Judgment() = default;

void update_judgment(Run& run) {
  if (may_begin(run)) begin_descent(run);
}

void bring_judgment(Run& run) {
  begin_descent(run);
}

bool is_descending(const Run& run) {
  return run.map_events->judgment->stage == Judgment::descending;
}

void step_descent(Run& run, float dt) {
  Judgment& j = *run.map_events->judgment;
  float before = j.t;
  j.t += dt;
  j.flash = std::max(0.f, j.flash - 1.1f * dt);
  // Paints what will be in view there: with the player at (1000, 500) the view moves by (-1000,
  // -356), to lie around PLAYER_SPOT. Has to come before move_there, which gives the arena away.
  if (j.arena) paint_some(*j.arena, in_sight(run).moved(PLAYER_SPOT - player_at(run)));
  if (j.t < descent::FLASH && run.fx_rng.chance(3 * dt)) shake(run, 3);
  come_down(run, dt);
  trigger_cues(run, before);
  if (j.t >= descent::ENTRY) move_there(run);
  if (j.t > descent::PAN_BACK) land(run, true);
  if (j.t >= descent::END && j.landed) begin_judged_fight(run);
}

bool take_in_descent(Run& run, const Event& event) {
  if (phase(run) != Phase::cinematic || !is_descending(run)) return false;
  bool may_skip =
      saved().stats[Stat::judgments] > 0 && run.map_events->judgment->t < descent::PAN_BACK;
  if (!may_skip) return false;
  bool wishes = event.kind == EventKind::touch_down || event.kind == EventKind::pad_down ||
                asks_for(event, Action::confirm) || asks_for(event, Action::pause);
  if (wishes) skip(run);
  return wishes;
}

bool is_judged(const Run& run) {
  return is_descending(run) || is_inside(run, ARENA);
}

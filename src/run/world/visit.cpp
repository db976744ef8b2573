/*
 * Carries a visit through its stages. Entering only creates the Visit; change_place later swaps
 * the world, enemies, pickups and ally for those inside and keeps the old ones in Outside. While
 * inside, update_visit runs the clock until the visit is won, lost or left, and change_place then
 * swaps everything back. The visit lives on through a short countdown, except in a race or an
 * ended run, and is then deleted. Code that asks where the player is relies on the stage, so the
 * stage must change in step with the swaps.
 */
#include "run/world/visit.h"

#include "engine/format.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "run/attacks.h"
#include "run/camera.h"
#include "run/combat/ally.h"
#include "run/effect_load.h"
#include "run/enemies/enemy.h"
#include "run/events/rifts.h"
#include "run/hud/hud.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "run/world/biome_hazards.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "run/world/weather.h"
#include "stage/particles.h"
#include "stage/room.h"
#include "stage/world.h"

// Everything that is suspended during the visit.
struct Outside {
  Owned<World> arena{nullptr};  // which the player is about to enter
  // Empty until go_in moves the endless map here, and again after bring_back_outside.
  Owned<World> world{nullptr};
  Owned<Ally> ally;
  Pool<Enemy>::Aside enemies;
  Pool<Pickup>::Aside pickups;
  Vec2 player;
};

namespace {

constexpr float PROTECTION_SECONDS = 1.5f;  // after each change of place
constexpr double MIN_HEALTH_SHARE = 0.3;    // after a defeat
constexpr float LYING_SECONDS = 1;          // on the ground after the fall
constexpr int COUNTDOWN_SECONDS = 3;        // after leaving
constexpr float FREE_RADIUS = 14;           // pixels that the player needs around it
constexpr Vec2 COMPANION_OFFSET{-50, 20};   // from the player, where its companions appear
constexpr Colour LILAC{0xc9a6ff};

// Restarts the clock of the stage, which the time limit, the opening view and the countdown all
// read.
void begin_stage(Visit& visit, Visit::Stage stage, float left = 0) {
  visit.stage = stage;
  visit.t = 0;
  visit.left = left;
}

// Removes attacks and effects, which don't follow the player to another place.
void end_all_effects(Run& run) {
  end_attacks(run);
  run.particles = {};
  thin_effects(run);
  run.enemies->fallen.clear();
  end_local_notices(run);
  end_marks(run);
  end_biome_hazard(run);
  end_weather(run);
}

void put_player(Run& run, Vec2 at) {
  place_player(run, at);
  protect(run, PROTECTION_SECONDS);
  reset_camera(run);
}

void go_in(Run& run) {
  Visit& visit = *run.visit;
  Outside& outside = *visit.outside;
  end_all_effects(run);
  // Must be read before put_player moves the player to the entrance; go_out returns it to this
  // place.
  outside.player = player_at(run);
  outside.enemies = run.enemies->alive.set_aside();
  outside.pickups = run.pickups->all.set_aside();
  std::swap(outside.ally, run.ally);
  outside.world = std::exchange(run.world, std::move(outside.arena));
  begin_stage(visit, Visit::active);
  put_player(run, visit.entrance);
  // Comes last, so that the interior finds its own world in place, no enemies or pickups from
  // outside, and the player at the entrance.
  if (visit.interior->begin) visit.interior->begin(run);
}

void bring_back_outside(Run& run) {
  Outside& outside = *run.visit->outside;
  // Whatever is left of the interior's enemies goes first, so that only those from outside remain.
  // The pickups below are treated alike.
  run.enemies->alive.clear();
  run.enemies->alive.bring_back(std::move(outside.enemies));
  run.enemies->alive.each(halt);  // for the countdown
  run.pickups->all.clear();
  run.pickups->all.bring_back(std::move(outside.pickups));
  run.ally = std::move(outside.ally);
  run.world = std::move(outside.world);
}

void go_out(Run& run) {
  Visit& visit = *run.visit;
  Player& p = *run.player;
  // Must precede bring_back_outside, which clears the pickups of the interior. After a defeat they
  // are lost.
  if (visit.victory) collect_flying(run);
  end_all_effects(run);
  bring_back_outside(run);
  begin_stage(visit, Visit::returned);  // from here on the ground is that of the endless map
  // The old place is searched anew with the endless map back in run.world. The stage is already
  // `returned`, so free_spot no longer asks the room.
  put_player(run, free_spot(run, visit.outside->player, FREE_RADIUS));
  Vec2 beside = free_spot(run, player_at(run) + COMPANION_OFFSET, FREE_RADIUS);
  if (has_ally(run)) run.ally->body.at = beside;
  if (run.partner) run.partner->body.at = beside;
  stand_up_player(run);
  if (!visit.victory) {
    // Raises health to 30% of the maximum but never lowers it: with a maximum of 200, 10 becomes
    // 60 and 120 stays.
    revive(run, std::max(p.health.hp(), MIN_HEALTH_SHARE * p.health.max()), PROTECTION_SECONDS);
    run.particles->ring(player_at(run), 8, 90, LILAC, 0.8f);
  }
  const Interior& interior = *visit.interior;
  wait_for_next_rift(run);
  if (interior.came_out) interior.came_out(run, visit.victory);
  // Drops the visit at once, without a countdown. This deletes what `visit` refers to, so nothing
  // may use it afterwards.
  if (mode_of(run).race || has_ended(run)) run.visit = Owned<Visit>(nullptr);
}

// Replaces the current stage and its remaining time, even if another ending was already under way.
void end_soon(Run& run, Visit::Stage how, float seconds) {
  if (is_inside(run)) begin_stage(*run.visit, how, seconds);
}

void lie(Run& run, float dt) {
  constexpr float MAX_FALL_SECONDS = 4;
  Visit& visit = *run.visit;
  Creature& body = run.player->body;
  step_creature(body, dt);
  // The second on the ground counts only once the body lies still. If it never does, counting
  // starts after 4 seconds, so the player is expelled after about 5.
  if (lies_still(body) || visit.t > MAX_FALL_SECONDS) visit.left -= dt;
  if (visit.left <= 0) expel(run);
}

}  // namespace

// Defined here because the header only declares Outside, which must be complete where its owner is
// created and destroyed.
Visit::Visit() = default;
Visit::~Visit() = default;

bool can_enter(const Run& run) {
  // The countdown after a return still holds a visit, so another can't begin before it is over.
  return !run.visit && can_act(run) && !is_super_running(run);
}

void enter(Run& run, const Interior& interior, std::unique_ptr<World> arena, Vec2 entrance) {
  if (!can_enter(run)) return;
  run.visit = std::make_unique<Visit>();
  // Only the address is kept, so the interior must outlive the visit.
  run.visit->interior = &interior;
  run.visit->entrance = entrance;
  run.visit->outside->arena = std::move(arena);
}

// Enters an interior with a room instead of an arena.
void enter(Run& run, const Interior& interior, std::shared_ptr<Room> room, Vec2 entrance) {
  // Checked here as well, since the call below refuses silently; the room would then be given to a
  // visit already under way, or to none.
  if (!can_enter(run)) return;
  // The arena stands in as run.world, so that go_in has a world to swap in for rooms too.
  enter(run, interior, std::make_unique<World>(Arena("", 0, -100)), entrance);
  run.visit->room = std::move(room);
}

void win_visit(Run& run, float seconds) {
  end_soon(run, Visit::won, seconds);
}

void lose_visit(Run& run, float seconds) {
  end_soon(run, Visit::lost, seconds);
}

void expel(Run& run) {
  if (!is_inside(run)) return;
  lose_visit(run, 1.2f);
  play(Sfx::back);
  say(run, t(run.visit->interior->expulsion_text));
}

void leave_visit(Run& run, bool won) {
  if (!is_inside(run)) return;
  end_soon(run, Visit::leaves, 0);
  run.visit->victory = won;
}

bool is_inside(const Run& run) {
  // While entering, the old world is still in place, and after the return it is back. A player
  // about to leave still counts as inside until go_out.
  return run.visit && run.visit->stage != Visit::enters && run.visit->stage != Visit::returned;
}

bool is_inside(const Run& run, const Interior& interior) {
  return is_inside(run) && run.visit->interior == &interior;
}

bool has_fainted(const Run& run) {
  // The flag outlasts the stage `fainted`, which gives way to `lost` when the player is expelled.
  return is_inside(run) && run.visit->fainted_inside;
}

bool is_on_threshold(const Run& run) {
  return run.visit && (run.visit->stage == Visit::enters || run.visit->stage == Visit::leaves);
}

bool faint_inside(Run& run) {
  if (!is_inside(run)) return false;
  Visit& visit = *run.visit;
  // With the ending already settled, or where defeat is prevented, the player gets up with 1
  // health and 2 seconds of protection instead of fainting.
  if (visit.stage != Visit::active || visit.interior->prevents_defeat) {
    revive(run, 1, 2);
    return true;
  }
  begin_stage(visit, Visit::fainted, LYING_SECONDS);
  visit.fainted_inside = true;
  end_giant(run);
  faint_player(run);
  return true;
}

float seconds_to_win(const Run& run) {
  // Infinite in the other stages too, so the limit can't interrupt an ending. With a limit of 90
  // and 75 seconds gone, 15 are left.
  if (!is_inside(run) || run.visit->stage != Visit::active) return INFINITY;
  float limit = run.visit->interior->limit;
  return limit > 0 ? std::max(0.f, limit - run.visit->t) : INFINITY;
}

void update_visit(Run& run, float dt) {
  Visit& visit = *run.visit;
  visit.t += dt;
  if (visit.room) step_room(*visit.room, dt);
  switch (visit.stage) {
    case Visit::active:
      // Despite the name of the function, running out of time counts as a defeat.
      if (seconds_to_win(run) <= 0) expel(run);
      break;
    case Visit::fainted:
      lie(run, dt);
      break;
    default:
      // Won and lost stages wait here. Leaving only sets the stage, so `visit` stays valid for the
      // interior's update below.
      if ((visit.left -= dt) <= 0) leave_visit(run, visit.stage == Visit::won);
  }
  if (visit.interior->update) visit.interior->update(run, dt);
}

bool reward_inside(Run& run, const Enemy& boss) {
  if (!is_inside(run) || !run.visit->interior->felled) return false;
  run.visit->interior->felled(run, boss);
  return true;
}

void draw_visit(Canvas& canvas, const Run& run) {
  if (is_inside(run) && run.visit->interior->draw) run.visit->interior->draw(canvas, run);
}

void mark_visit(const Run& run, std::vector<Mark>& marks) {
  if (is_inside(run) && run.visit->interior->mark) run.visit->interior->mark(run, marks);
}

// Opens the view from the centre.
void draw_arrival(Canvas& canvas, const Run& run) {
  constexpr float OPENING_SECONDS = 0.4f, ROW_HEIGHT = 16;  // units
  constexpr Colour DARK{0x140a26};
  if (!run.visit || run.visit->t >= OPENING_SECONDS || run.visit->interior->own_transition) return;
  if (run.visit->stage != Visit::active && run.visit->stage != Visit::returned) return;
  Vec2 size = canvas.size(), middle = size / 2;
  // On a canvas of 800 by 600 the middle is 500 from the corners, so after 0.2 of the 0.4 seconds
  // the radius is 250.
  float radius = length(middle) * run.visit->t / OPENING_SECONDS;
  for (float y = 0; y < size.y; y += ROW_HEIGHT) {
    float down = y + ROW_HEIGHT / 2 - middle.y;
    // Half the width of the opening in this row, rounded up to whole steps of 16 for a blocky
    // edge: a radius of 100 gives 112 in a row through the middle. Rows beyond the circle get 0,
    // and their two boxes meet.
    float half = ROW_HEIGHT *
                 std::ceil(std::sqrt(std::max(0.f, radius * radius - down * down)) / ROW_HEIGHT);
    canvas.box({0, y, middle.x - half, ROW_HEIGHT}, DARK);
    canvas.box({middle.x + half, y, middle.x - half, ROW_HEIGHT}, DARK);
  }
}

void change_place(Run& run) {
  if (!run.visit || has_ended(run)) return;
  if (run.visit->stage == Visit::enters) go_in(run);
  // Tested after go_in, so an interior that ends the visit in its `begin` is left again in the
  // same frame.
  if (run.visit->stage == Visit::leaves) go_out(run);
}

bool is_returning(const Run& run) {
  return run.visit && run.visit->stage == Visit::returned;
}

// Shows a countdown.
void update_return(Run& run, float dt) {
  Visit& visit = *run.visit;
  int second = int(std::ceil(visit.t));
  visit.t += dt;
  // Renewed each frame, because the protection given on arrival lasts 1.5 seconds and the
  // countdown 3.
  protect(run, 0.3f);
  step_creature(run.player->body, dt);
  if (visit.t >= COUNTDOWN_SECONDS) {
    // Deletes what `visit` refers to; the other branch, which reads it, isn't evaluated then.
    run.visit = Owned<Visit>(nullptr);
  } else if (second != int(std::ceil(visit.t))) {
    // Runs when the rounded-up time changes: on the first frame it goes from 0 to 1 and shows 3 -
    // 0 = 3, then 2 and 1 follow a second apart.
    float_number(run, run.player->body.head(34), COUNTDOWN_SECONDS - second, GOLD, 40);
    play(Sfx::select);
  }
}

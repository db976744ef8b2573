/*
 * Stages the boss fights behind the three kinds of portal and hands out the prizes. enter_rift
 * picks an Interior by the portal's kind: a set of functions for the beginning, the updates, the
 * victory and the way out. The first takes the portal and builds the boss from a definition that
 * scales with run time; the updates throw the player out if the boss is gone unbeaten. The victory
 * functions pay out only once win_fight has turned the visit into a won one.
 */
#include "run/events/rift_fight.h"

#include "content/enum_array.h"
#include "content/species.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/cards/bonds.h"
#include "run/combat/later.h"
#include "run/draw_order.h"
#include "run/ending.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/events/map_events.h"
#include "run/events/rifts.h"
#include "run/hud/hud.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/powers/giant_look.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "run/world/weather.h"
#include "stage/layers.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

constexpr Vec2 BOSS_SPOT{0, -168};       // from the middle of the arena
constexpr float WEATHER_SECONDS = 135;   // longer than any fight
constexpr float COLLECTING_SECONDS = 5;  // between the victory and the way out

using enum PickupKind;

void set_weather(Run& run) {
  Weather weather = run.world->ground.look().arena.weather;
  if (weather != Weather::none) start_weather(run, weather, WEATHER_SECONDS);
}

// Returns the boss so that the callers can still change it. It has to grow before its head is
// measured, or the camera would frame its former height.
Enemy& bring_boss(Run& run, const EnemyDef& def, const char* challenge, float size = 1) {
  Enemy& boss = make_enemy(run, def, BOSS_SPOT, {}, EnemyRole::interior, true);
  boss.flying = false;
  if (size > 1) grow(boss, size);
  set_weather(run);
  play(Sfx::legend);
  say(run, fill(t(challenge), def.species->name), 3);
  const float top = boss.head().y;
  constexpr float PAN_SECONDS = 0.9f;  // the player is safe for longer
  show_with_player(run, {BOSS_SPOT.x, top, 0, BOSS_SPOT.y - top}, PAN_SECONDS);
  shake(run, 10);
  return boss;
}

void meet_legend(Run& run) {
  const Portal portal = take_portal(run);
  EnemyDef def = rift_legend(*portal.boss, run.run_time);
  Enemy& boss = bring_boss(run, def, "¡%s te desafía!");
  if (portal.shiny) make_shiny(boss);
}

// Its health scales with the player's damage, so that the fight lasts about a minute.
void meet_last(Run& run) {
  constexpr double MIN_SECONDS = 60;
  const Portal portal = take_portal(run);
  EnemyDef def = rift_legend(*portal.boss, run.run_time);
  // At 600 seconds the usual health is 8600. A player dealing 200 a second raises it to 12000; at
  // 100 a second, 6000 is less, so 8600 stays.
  def.health = std::max(def.health, float(MIN_SECONDS * focused_dps(run)));
  bring_boss(run, def, "¡%s te desafía!");
}

void meet_giant(Run& run) {
  constexpr float SIZE_FACTOR = 1.5f;
  const Portal portal = take_portal(run);
  EnemyDef def = den_giant(*portal.boss, run.run_time);
  Enemy& boss = bring_boss(run, def, "¡%s Bulkform te desafía!", SIZE_FACTOR);
  boss.body.tint = {1.25f, 0.8f, 0.95f};
  boss.brain.grown = true;
  run.particles->ring(boss.body.at, boss.body.radius, 6 * boss.body.radius, CRIMSON, 0.9f);
}

// Ends the visit if the boss is gone without a fight.
void watch_boss(Run& run, float) {
  // The stage is tested because after a victory the boss is gone too, and the player must be able
  // to stay and collect.
  if (run.visit->stage == Visit::active && !boss_alive(run)) expel(run);
}

// False, without a victory, while the player is down or being thrown out.
bool win_fight(Run& run) {
  // Callers must stop on false, since they hand out the rewards after this test.
  if (run.visit->stage != Visit::active) return false;
  win_visit(run, COLLECTING_SECONDS);
  // Candy that was dropped before also flies to the player.
  run.pickups->all.each([](Pickup& one) { one.pulled |= one.kind == candy; });
  return true;
}

// --- Rewards. They fly to the player.

void reward(Run& run, PickupKind kind, Vec2 at, double value = 1, int count = 1) {
  // Value comes before count here, unlike in scatter: 10, 12 drops twelve pickups worth 10 each.
  for (int i = 0; i < count; ++i) drop(run, kind, at, value).pulled = true;
}

void reward_experience(Run& run, const Enemy& boss, int gems) {
  // Rounded up, so that no experience is lost in the split: 1220 over 14 gems gives 88 each, 1232
  // in all.
  reward(run, big_xp, boss.body.at, std::ceil(double(boss.experience) / gems), gems);
}

void celebrate(Run& run, std::string_view text, Colour colour, float radius) {
  const Creature& body = run.player->body;
  play(Sfx::bossDown);
  float_text(run, body.head(10), text, colour, 26);
  run.particles->ring(body.at, 8, radius, colour, 0.7f);
  shake(run, 12);
}

void give_bond(Run& run) {
  // Asked when the cards are due to open, not at the moment of victory. With nothing to bond, the
  // prize is dropped with a message instead of being owed.
  if (can_bond(run)) return owe(run, Choice::bond);
  say(run, t("No quedan movimientos que vincular: el vínculo se descarta"), 3);
}

void reward_legend(Run& run, const Enemy& boss) {
  Vec2 at = boss.body.at;
  const Species& species = *boss.def.species;
  // The key of the arena's look names its type; a key that names none counts as normal.
  Type theme = find_type(run.world->ground.look().key).value_or(Type::normal);
  happened(run, Deed::rift_won,
           {.types = {theme, Type::none}, .species = species.number, .shiny = boss.body.shiny});
  if (boss.body.shiny) play(Sfx::shiny);
  reward_experience(run, boss, 14);
  reward(run, item, at + Vec2{24, 0});
  reward(run, ticket, at - Vec2{24, 0}, 2);
  if (run.rng.chance(0.3f)) reward(run, ticket10, at + Vec2{0, 24});
  reward(run, coin, at, 10, 10);
  reward(run, heal, at - Vec2{0, 24});
  say(run, fill(t("¡Has vencido a %s! Recoge el premio…"), species.name), 3.4f);
}

void win_rift(Run& run, const Enemy& boss) {
  constexpr float CELEBRATION_SECONDS = 1.2f;  // before the cards open
  if (!win_fight(run)) return;
  reward_legend(run, boss);
  celebrate(run, t("¡Vínculo!"), PINK, 90);
  later(run, CELEBRATION_SECONDS, give_bond);
}

void win_last(Run& run, const Enemy& boss) {
  if (!win_fight(run)) return;
  reward_legend(run, boss);
  happened(run, Deed::nocthar_beaten);
  celebrate(run, boss.def.species->name, PINK, 110);
}

void win_den(Run& run, const Enemy& boss) {
  if (!win_fight(run)) return;
  Vec2 at = boss.body.at;
  // Read before happened reports this victory, so that it shows the count from earlier dens. A run
  // that isn't recorded gets the ordinary message.
  bool first = is_recorded(run) && saved().stats[Stat::dens_won] == 0;
  happened(run, Deed::den_won);
  reward_experience(run, boss, 12);
  for (float aside : {24.f, -24.f}) reward(run, item, at + Vec2{aside, 0});
  reward(run, ticket, at + Vec2{0, 24});
  reward(run, coin, at, 10, 12);
  reward(run, heal, at - Vec2{0, 24});
  reset_giant_cooldown(run);
  say(run,
      first ? t("¡Has desbloqueado el Bulkform! Botón MAX, tecla C o gatillo izquierdo (desde el "
                "minuto 3)")
            : t("¡Guarida superada! Caramelo Bulkform: puedes usar el Bulkform otra vez"),
      first ? 4.2f : 3.6f);
  celebrate(run, "BULKFORM", CRIMSON, 110);
}

void leave_rift(Run& run, bool won) {
  // Nothing is taken away here: the bond stays owed, and the player is told why no cards open for
  // it.
  if (won && (*run.owed)[Choice::bond] > 0 && !can_bond(run))
    say(run, t("Guardas el vínculo: aprende otro movimiento para usarlo"), 3);
}

// In the end all that still lies there flies to the player.
void watch_last(Run& run, float dt) {
  constexpr float FLIGHT_SECONDS = 1;
  watch_boss(run, dt);
  // The won stage starts with 5 seconds, so the player can gather things for 4 before the rest is
  // pulled in.
  if (run.visit->stage == Visit::won && run.visit->left < FLIGHT_SECONDS) pull_all(run);
}

void leave_last(Run& run, bool won) {
  // This happens after a defeat too, but end_run follows a victory alone, so a lost fight doesn't
  // end the run here.
  wait_for_last_rift(run);
  if (won)
    end_run(run, {std::string(t("¡NOCTHAR DERROTADO!")),
                  fill(t("Tiempo: %d min"), int(run.run_time / 60)),
                  fill(t("Derrotaste %d Vorlan"), times(run, Deed::creature_felled)), true});
}

void draw_glow(Canvas& canvas, const Run& run) {
  PixelPen pen(canvas, in_sight(run));
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.role != EnemyRole::interior) return;
    // One pixel less in y sorts the aura behind the boss it belongs to.
    canvas.place({ORDER_WORLD, LAYER_WORLD, enemy.body.at.y - 1});
    draw_giant_aura(pen, enemy.body, run.hud->time);
  });
}

constexpr float TIME_LIMIT = 120;  // seconds
// LAST names no limit, so unlike the other two it keeps the default of Interior.
constexpr Interior RIFT{.limit = TIME_LIMIT,
                        .begin = meet_legend,
                        .update = watch_boss,
                        .felled = win_rift,
                        .came_out = leave_rift},
    DEN{.limit = TIME_LIMIT,
        .begin = meet_giant,
        .update = watch_boss,
        .felled = win_den,
        .came_out = leave_rift,
        .draw = draw_glow},
    LAST{.begin = meet_last, .update = watch_last, .felled = win_last, .came_out = leave_last};

}  // namespace

void enter_rift(Run& run) {
  constexpr EnumArray<PortalKind, const Interior*, 3> BEHIND = by_id<PortalKind, const Interior*>(
      {{PortalKind::rift, &RIFT}, {PortalKind::den, &DEN}, {PortalKind::last, &LAST}});
  // Only the arena is moved out. The portal still holds the boss and whether it is shiny, for the
  // begin functions to fetch with take_portal.
  Portal& portal = *run.map_events->rifts->portal;
  enter(run, *BEHIND[portal.kind], std::move(portal.arena), RIFT_ENTRANCE);
}

double rift_legend_health(double seconds) {
  return 3200 + 9 * seconds;
}

// One matching type is enough to make the boss ranged; otherwise it charges. Damage, shot damage
// and experience grow with run time: 66, 33 and 1220 at 600 seconds. A base speed of 128 becomes
// 78; the result is held between 48, reached at a base of 78 or less, and 105, reached at 173 or
// more.
EnemyDef rift_legend(const Species& species, double seconds) {
  constexpr Type RANGED_TYPES[] = {Type::psychic, Type::electric, Type::ghost, Type::fairy,
                                   Type::fire,    Type::water,    Type::ice,   Type::dragon};
  bool is_ranged = std::any_of(std::begin(RANGED_TYPES), std::end(RANGED_TYPES),
                               [&](Type type) { return species.has(type); });
  float t = float(seconds);
  return {.species = &species,
          .behaviour = is_ranged ? Behaviour::ranged : Behaviour::charger,
          .health = float(rift_legend_health(seconds)),
          .speed = std::clamp(48 + (species.base_speed() - 78) * 0.6f, 48.f, 105.f),
          .damage = 36 + t / 20,
          .experience = 500 + 1.2f * t,
          .shot_damage = 18 + t / 40,
          .shot_wait = 0.9f,
          .range = 300};
}

// Keeps the legend's speed, damage and behaviour but has less health and experience: at 600
// seconds 7200 against 8600, and 980 against 1220.
EnemyDef den_giant(const Species& species, double seconds) {
  EnemyDef giant = rift_legend(species, seconds);
  giant.health = float(2400 + 8 * seconds);
  giant.experience = float(380 + seconds);
  return giant;
}

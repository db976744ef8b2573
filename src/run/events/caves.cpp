/*
 * Opens a cave mouth on the map and runs the trial behind it. open_cave picks type and place and
 * builds the hall; update_caves counts the mouth down and lets the player in, handing the CAVE
 * callbacks to enter. Inside, begin_trial resets the trial and update_trial takes it from calm
 * through fight and open to done, where the altar has given its gift. end_trial then decides
 * whether the mouth closes at once or lingers. Mouth, trial and the count of used altars live
 * together in run.map_events->caves.
 */
#include "run/events/caves.h"

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "kit/language.h"
#include "run/camera.h"
#include "run/enemies/spawner.h"
#include "run/events/map_events.h"
#include "run/notices.h"
#include "run/player/altar_gifts.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/cave.h"
#include "stage/ground.h"
#include "stage/particles.h"
#include "stage/scenery.h"
#include "stage/world.h"

namespace {

constexpr float STAY_SECONDS = 200, SPENT_STAY_SECONDS = 6;
constexpr float NEAREST = 420, FARTHEST = 640;         // pixels from the player
constexpr float MOUTH_RADIUS = 30, ENTRY_RADIUS = 42;  // pixels
// Relative to the mouth, which lies nearer to its lower edge: 90 pixels are cleared above it and
// 40 below.
constexpr Rect CLEARED_AREA{-140, -90, 280, 130};      // around the entrance
constexpr float CALM_SECONDS = 1.4f;                   // before its inhabitants appear

// The text is a key for t(), translated when the gift is taken.
struct Altar {
  Type type;
  Colour colour;
  EnumSet<Status> statuses;  // that it strengthens; without any it is slowness
  const char* text;
};

using enum Status;

constexpr EnumArray<Type, Altar, TYPE_COUNT> ALTARS = {{
    {Type::normal,
     Colour(0xd8d8cc),
     {conf},
     "La confusión dura más y se aplica con más frecuencia."},
    {Type::fire, Colour(0xff7b3d), {burn}, "La quemadura hace más daño."},
    {Type::water, Colour(0x4f9fe8), {}, "Los enemigos mojados se ralentizan más."},
    {Type::electric,
     Colour(0xffe14d),
     {para},
     "La parálisis dura más y paraliza con más frecuencia."},
    {Type::grass, Colour(0x6bd66b), {sleep}, "El sueño dura más."},
    {Type::ice,
     Colour(0x8fe3ff),
     {freeze},
     "La congelación dura más y congela con más frecuencia."},
    {Type::fighting, Colour(0xd9573f), {}, "Tus golpes frenan más a los enemigos."},
    {Type::poison, Colour(0xc86bdc), {poison}, "El veneno hace más daño."},
    {Type::ground, Colour(0xc9a35a), {burn}, "La tierra ardiente quema con más fuerza."},
    {Type::flying, Colour(0x8fb4ff), {}, "Las ráfagas frenan más a los enemigos."},
    {Type::psychic, Colour(0xff7ad9), {conf, sleep}, "La confusión y el sueño duran más."},
    {Type::bug, Colour(0x9fd24a), {}, "Los hilos y picaduras frenan más."},
    {Type::rock, Colour(0xc8b27a), {para}, "Los aplastamientos dejan aturdidos más tiempo."},
    {Type::ghost, Colour(0x8a7bd9), {para}, "El miedo (parálisis) dura más."},
    {Type::dragon,
     Colour(0x6b7bff),
     {para},
     "La parálisis dura más y paraliza con más frecuencia."},
    {Type::dark, Colour(0x7a6a8a), {sleep}, "El sueño dura más."},
    {Type::steel,
     Colour(0xaab4c8),
     {freeze},
     "La congelación dura más y congela con más frecuencia."},
    {Type::fairy, Colour(0xffb3e6), {charm}, "El enamoramiento dura más."},
}};
// altar_of indexes by type, so a row out of order would give a cave another type's altar. This
// stops the build instead.
static_assert(in_order(ALTARS, &Altar::type));

// Type::none has no row; open_cave turns it away before anything asks for its altar.
const Altar& altar_of(Type type) {
  return ALTARS[type];
}

// --- On the endless map

// One of the player's types whose altar is still useful. New ones are twice as likely.
Type choose_type(Run& run) {
  const Caves& caves = *run.map_events->caves;
  // Each useful type puts in one lot, or two if its altar was never used. With a new fire and a
  // used flying type there are three lots, so fire comes up two times in three. No lots at all
  // gives Type::none.
  std::vector<Type> lots;
  for (Type type : run.player->body.species->types) {
    if (type == Type::none || !can_strengthen(run, altar_of(type).statuses)) continue;
    lots.push_back(type);
    if (caves.visited[type] == 0) lots.push_back(type);
  }
  return lots.empty() ? Type::none : run.rng.pick(lots);
}

void close_cave(Run& run) {
  run.map_events->caves->mouth.reset();
}

// --- Inside

void bring_dwellers(Run& run, Type type) {
  constexpr int FIRST_COUNT = 8, MAX_COUNT = 14, MIN_COUNT = 4;
  constexpr double ONE_MORE_INTERVAL = 180;  // seconds of the run
  constexpr float MIN_ENTRY_DISTANCE = 170, BODY_RADIUS = 14;
  Caves& caves = *run.map_events->caves;
  // One more for every three minutes of the run: 8 + 3 = 11 at 600 seconds, and the limit of 14
  // from 1080 seconds on.
  int count = std::min(FIRST_COUNT + int(run.run_time / ONE_MORE_INTERVAL), MAX_COUNT);
  // Leaves two places of the remaining room free, so room for 9 gives 7. The minimum of 4 comes
  // last and wins even if there is less room, so the fight is never empty.
  count = std::max(std::min(count, room_for_more(run) - 2), MIN_COUNT);
  caves.dwellers.clear();
  for (int i = 0; i < count; ++i) {
    Enemy& enemy = spawn_one(run, {.near = true, .type = type, .only_fighters = true});
    Vec2 at;
    // Looks for a place away from the entry, where the player arrives. If ten tries fail, the last
    // one is used although it is near.
    for (int tries = 0; tries < 10; ++tries) {
      at = {run.rng.range(-340, 340), run.rng.range(-100, 150)};
      if (distance(at, CAVE_ENTRY) > MIN_ENTRY_DISTANCE) break;
    }
    put(enemy, free_spot(run, at, BODY_RADIUS));
    // Handles rather than pointers, because are_dwellers_gone asks about these enemies after they
    // may have left the pool.
    caves.dwellers.push_back(run.enemies->alive.handle(enemy));
  }
  play(Sfx::boss);
}

bool are_dwellers_gone(const Run& run) {
  // An empty list counts as beaten, so this must not be asked before bring_dwellers has filled it.
  for (Handle<Enemy> handle : run.map_events->caves->dwellers)
    if (run.enemies->alive.get(handle)) return false;
  return true;
}

void open_way_to_altar(Run& run, Room& room, Type type) {
  constexpr float PAN_SECONDS = 1.8f;  // until the gate has risen
  // The gate only starts to move here. update_trial waits for it to be nearly open before the
  // altar works.
  open_gate(room);
  light_altar(room);
  pan_to(run, {0, CAVE_GATE_Y}, PAN_SECONDS);
  say(run, t("¡Oleada superada! El portón se abre: pisa el altar."), 3);
  run.particles->burst({0, CAVE_GATE_Y}, altar_of(type).colour, 28, 200);
  play(Sfx::shinyGet);
  shake(run, 5);
}

// Out of the altar's sign into the player.
void show_gift(Run& run, Type type) {
  constexpr Vec2 SIGN{0, -330};
  constexpr int SPARK_COUNT = 16;
  constexpr float FLIGHT_SECONDS = 0.7f, PAN_SECONDS = 1.5f;
  pan_to(run, (SIGN + player_at(run)) / 2, PAN_SECONDS);
  Vec2 way = run.player->body.body() - SIGN;
  for (int i = 0; i < SPARK_COUNT; ++i) {
    // From the effects' own generator, so the sparks don't shift the random sequence of the run.
    Vec2 aside = from_angle(TAU * float(i) / SPARK_COUNT) * run.fx_rng.range(16, 40);
    run.particles->sprite(
        EffectShape::pearl, palette_of(type), SIGN + aside,
        {.velocity = (way - aside) / FLIGHT_SECONDS, .life = FLIGHT_SECONDS, .scale = 1.4f});
  }
}

void take_gift(Run& run, Room& room, Type type) {
  Caves& caves = *run.map_events->caves;
  const Altar& altar = altar_of(type);
  strengthen(run, altar.statuses);
  // From now on choose_type gives this type one lot instead of two.
  ++caves.visited[type];
  // Must be set before the visit ends: end_trial closes an unspent cave at once.
  caves.mouth->spent = true;
  spend_altar(room);
  show_gift(run, type);
  run.particles->ring(ALTAR_STEP, 6, 160, altar.colour, 0.7f, 6);
  run.particles->burst(ALTAR_STEP - Vec2{0, 20}, altar.colour, 40, 240);
  play(Sfx::legend);
  shake(run, 4);
  happened(run, Deed::cave_won, {.variant = id_of(type)});
  say(run, fill("%s %s", fill(t("¡Altar de %s!"), t(name_of(type))), t(altar.text)), 3.6f);
  win_visit(run, 3);
}

void leave_by_the_exit(Run& run, const Room& room) {
  const Visit& visit = *run.visit;
  if (!is_at_exit(room, player_at(run))) return;
  // Walking out during the fight, or before using the open altar, loses the visit. In the calm at
  // the start the exit does nothing.
  if (visit.stage == Visit::active && run.map_events->caves->trial != Caves::calm)
    lose_visit(run, 0.4f);
  else if (visit.stage == Visit::won && visit.left > 0.3f)
    win_visit(run, 0.3f);
}

// Takes at most one step of the trial per call. It needs both the mouth and the visit's room, and
// reads them without a check.
void update_trial(Run& run, float dt) {
  Caves& caves = *run.map_events->caves;
  Room& room = *run.visit->room;
  Type type = caves.mouth->type;
  switch (caves.trial) {
    case Caves::calm:
      if ((caves.calm_t -= dt) > 0) break;
      bring_dwellers(run, type);
      caves.trial = Caves::fight;
      break;
    case Caves::fight:
      if (!are_dwellers_gone(run)) break;
      open_way_to_altar(run, room, type);
      caves.trial = Caves::open;
      break;
    case Caves::open:
      // The gate must be at least 95% open, so reaching the altar's place earlier gives nothing.
      if (room.gate->open < 0.95f || !is_on_altar(player_at(run))) break;
      // A visit already won or lost gives no gift.
      if (run.visit->stage != Visit::active) break;
      take_gift(run, room, type);
      caves.trial = Caves::done;
      break;
    case Caves::done:
      break;
  }
  leave_by_the_exit(run, room);
}

void begin_trial(Run& run) {
  Caves& caves = *run.map_events->caves;
  // Caves outlives a single cave, so the state still holds the end of the last trial and has to be
  // reset.
  caves.trial = Caves::calm;
  caves.calm_t = CALM_SECONDS;
  say(run, t("¡Desafío de cueva! Derrota a la oleada para abrir el portón."), 3);
  play(Sfx::boss);
  shake(run, 3);
}

void end_trial(Run& run, bool) {
  Caves::Mouth& mouth = *run.map_events->caves->mouth;
  // The altar decides, not the result passed in: a cave left without its gift is gone for good,
  // while a used one stays for 6 more seconds.
  if (!mouth.spent) return close_cave(run);
  mouth.left = SPENT_STAY_SECONDS;
}

void mark_altar(const Run& run, std::vector<Mark>& marks) {
  const Caves& caves = *run.map_events->caves;
  if (caves.trial == Caves::open)
    marks.push_back({.at = ALTAR_STEP,
                     .reach = Mark::edge,
                     .colour = altar_of(caves.mouth->type).colour,
                     .sign = &icon_of(caves.mouth->type),
                     .pulses = true});
}

constexpr Interior CAVE{.expulsion_text = "La cueva os ha expulsado…",
                        .begin = begin_trial,
                        .update = update_trial,
                        .came_out = end_trial,
                        .mark = mark_altar};

}  // namespace

bool open_cave(Run& run) {
  // Type and place are settled before anything is changed, so a false result leaves the map and an
  // earlier mouth as they were.
  Type type = choose_type(run);
  if (type == Type::none) return false;
  std::optional<Vec2> at = find_event_spot(run, NEAREST, FARTHEST);
  if (!at || blocked(run, *at, MOUTH_RADIUS)) return false;
  Room hall = make_cave(type, altar_of(type).colour, run.rng);
  // The hall is shared, because enter receives it too when the player goes in.
  run.map_events->caves->mouth = Caves::Mouth{.type = type,
                                              .at = *at,
                                              .left = STAY_SECONDS,
                                              .hall = std::make_shared<Room>(std::move(hall))};
  say(run, fill(t("¡Una cueva de tipo %s se abre cerca!"), t(name_of(type))), 3);
  play(Sfx::rift);
  run.world->clear(CLEARED_AREA.moved(*at));
  return true;
}

void bring_cave(Run& run) {
  constexpr Vec2 AHEAD{0, -190};
  if (!open_cave(run)) return;
  Vec2& at = run.map_events->caves->mouth->at;
  // open_cave has chosen a place of its own, so the mouth is moved to 190 pixels above the player,
  // or a free spot for it. The ground there needs clearing as well.
  at = free_spot(run, player_at(run) + AHEAD, MOUTH_RADIUS);
  run.world->clear(CLEARED_AREA.moved(at));
}

bool is_cave_here(const Run& run) {
  const auto& mouth = run.map_events->caves->mouth;
  return mouth && !mouth->spent;
}

void update_caves(Run& run, float dt) {
  std::optional<Caves::Mouth>& mouth = run.map_events->caves->mouth;
  if (!mouth) return;
  mouth->age += dt;
  prepare(*mouth->hall);
  // The end of its time is checked first, so a mouth can't be entered in the update in which it
  // disappears.
  if ((mouth->left -= dt) <= 0) {
    if (mouth->spent)
      mouth.reset();
    else
      close_cave(run);
  } else if (!mouth->spent && distance(player_at(run), mouth->at) < ENTRY_RADIUS &&
             !boss_alive(run) && can_enter(run)) {
    enter(run, CAVE, mouth->hall, CAVE_ENTRY);
  }
}

void draw_cave(Canvas& canvas, const Run& run) {
  const auto& mouth = run.map_events->caves->mouth;
  // The margin of 200 pixels keeps the mouth drawn while its centre is out of sight but its rocks
  // may still show.
  if (!mouth || !in_sight(run).grown(200).has(mouth->at)) return;
  draw_cave_mouth(canvas, mouth->at, mouth->type, altar_of(mouth->type).colour, mouth->age,
                  mouth->spent);
}

void draw_cave_before(Canvas& canvas, const Run& run, const Creature& behind) {
  const auto& mouth = run.map_events->caves->mouth;
  // A smaller y is farther back. For a creature behind the rocks they are drawn again over it.
  if (mouth && mouth->at.y - CAVE_MOUTH_DEPTH > behind.at.y)
    draw_veiled(canvas, behind,
                [&] { draw_cave_rocks(canvas, mouth->at, mouth->type, mouth->spent); });
}

bool has_cave_near(const Run& run, Vec2 at, float far) {
  const auto& mouth = run.map_events->caves->mouth;
  // Unlike is_cave_here, this counts a spent mouth too, as it still takes up its place.
  return mouth && distance(mouth->at, at) < far;
}

// Collision with the rocks around the entrance, which is open in the middle.
Vec2 push_from_cave(const Run& run, Vec2 at, float radius) {
  // Left, right and back wall around the mouth. They leave a gap 100 pixels wide, from -50 to 50,
  // that is open towards the bottom.
  constexpr Rect ROCKS[] = {{-115, -70, 65, 66}, {50, -70, 65, 66}, {-50, -70, 100, 26}};
  const auto& mouth = run.map_events->caves->mouth;
  if (!mouth || distance2(mouth->at, at) > 300 * 300) return at;
  // Each push starts from the result of the one before, so a body in a corner is moved out of both
  // walls.
  for (const Rect& rocks : ROCKS) at = push_rect(at, radius, rocks.moved(mouth->at));
  return at;
}

void mark_cave(const Run& run, std::vector<Mark>& marks) {
  if (!is_cave_here(run)) return;
  const Caves::Mouth& mouth = *run.map_events->caves->mouth;
  Filled name = fill(t("Cueva %s"), t(name_of(mouth.type)));
  // The seconds are rounded up, so the last one shows 1 rather than 0.
  marks.push_back({.at = mouth.at,
                   .reach = Mark::edge,
                   .colour = altar_of(mouth.type).colour,
                   .sign = &icon_of(mouth.type),
                   .text = fill(t("%s  %ds"), name, std::ceil(mouth.left)),
                   .left = mouth.left,
                   .arrow = 190,
                   .pulses = true});
}

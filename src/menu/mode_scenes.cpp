/*
 * Defines what the preview of a mode shows. `scene_of` yields a row with functions for the biome,
 * the cast, the props among the creatures and the drawings above them, and `ModePreview` calls
 * these. The cast is built when a scene is shown, from the current save, choices and day, while
 * the drawing functions work out their animation from `stage.t` and keep nothing between frames.
 * Anchors are fractions that `stage.at` turns into units, and picture sizes are multiples of
 * `stage.pixel`, so scenes adapt to the box.
 */
#include "menu/mode_scenes.h"

#include <cmath>
#include <ctime>

#include "content/challenges.h"
#include "content/enum_array.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/format.h"
#include "engine/random.h"
#include "kit/fonts.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "progress/collection.h"
#include "progress/daily.h"
#include "progress/handover.h"
#include "progress/run_setup.h"
#include "progress/save.h"
#include "progress/tower.h"
#include "stage/biomes.h"
#include "stage/effect_sprites.h"
#include "stage/layers.h"
#include "stage/move_look.h"
#include "stage/portrait.h"

namespace {

constexpr float STAGE_WIDTH = 160;  // pixels of the ground
constexpr float FULL_PIXEL = 3;
constexpr Colour ENEMY_RED{0xff6b7a}, DARK{0x0d1c2e};

PictureId file(const std::string& name) {
  return picture_id("assets/ui/" + name + ".png");
}

// ---- Actors

const Species& seen_species(int number) {
  const Species* species = find_species(number);
  return species && species->painted ? *species : playable_species(roles().preview_stand_in);
}

// `phase` shifts the motion in time, so that neighbours don't hop in step.
Actor actor(int species, Motion motion, Vec2 anchor, float phase = 0) {
  Actor made;
  made.body = make_creature(seen_species(species));
  made.motion = motion;
  made.anchor = anchor;
  made.phase = phase;
  return made;
}

Actor player(int species, Motion motion, Vec2 anchor) {
  const Species& own = seen_species(species);
  Actor made = actor(species, motion, anchor);
  // Replaces the body made by `actor`, which knows nothing of the player's shiny setting.
  made.body = make_creature(own, 1, shows_shiny(own));
  made.is_player = true;
  return made;
}

Actor hero(Motion motion, Vec2 anchor) {
  return player(selected_species().number, motion, anchor);
}

Actor boss(int species, float size, Vec2 anchor) {
  const Species& own = seen_species(species);
  Actor made = actor(species, Motion::hops, anchor, 1);
  made.body = make_creature(own, painted_size(own, size));
  return made;
}

// Enemies circle the player, who shoots them one after the other.
Scene surrounded(Actor middle, const std::vector<int>& by) {
  constexpr float SHOT_INTERVAL = 0.9f;  // seconds
  Scene scene;
  scene.cast.push_back(std::move(middle));
  // Copied after the move, because `middle` is spent by then, and by value, because adding to the
  // cast may move its elements.
  const Vec2 anchor = scene.cast[0].anchor;
  const int count = int(by.size());
  for (int i = 0; i < count; ++i) {
    scene.cast.push_back(
        actor(by[size_t(i)], Motion::circles, anchor, TAU * float(i) / float(count)));
    // Skips neighbours, so that the shots go in all directions.
    scene.duels.push_back(
        {0, 1 + i * 3 % count, 0.5f + SHOT_INTERVAL * float(i), SHOT_INTERVAL * float(count)});
  }
  return scene;
}

Scene normal_scene() {
  return surrounded(hero(Motion::sways, {0.5f, 0.7f}), roles().preview_wild);
}

Scene daily_scene() {
  Scene scene;
  // A single creature at the left, which leaves the right side to the calendar.
  scene.cast = {player(daily_species(daily_seed()), Motion::hops, {0.3f, 0.8f})};
  return scene;
}

Scene rush_scene() {
  Scene scene;
  scene.cast = {hero(Motion::hops, {0.2f, 0.84f}),
                boss(roles().preview_boss, 1.35f, {0.72f, 0.92f})};
  // Set by hand, as there is no duel that would turn them. Hopping doesn't change the direction,
  // so it lasts: the hero looks right, the boss to the lower left.
  face(scene.cast[0].body, 0);
  face(scene.cast[1].body, 3 * PI / 4);
  return scene;
}

Scene tower_scene() {
  Scene scene;
  scene.cast = {hero(Motion::climbs, {0.3f, 0.9f})};
  return scene;
}

Scene rift_scene() {
  Scene scene;
  // The anchor stays empty because `place_of` has a fixed path for this motion.
  scene.cast = {hero(Motion::enters_rift, {})};
  const std::vector<int>& foes = roles().preview_rift_foes;
  for (int i = 0; i < int(foes.size()); ++i) {
    Vec2 anchor{0.58f + 0.12f * float(i), 0.78f + 0.03f * float(i % 2)};
    scene.cast.push_back(actor(foes[size_t(i)], Motion::waits_in_rift, anchor, float(i)));
    // Each foe is shot once per loop, one `RIFT_SHOT_INTERVAL` after the one before. The last
    // value marks the shot as fatal.
    scene.duels.push_back(
        {0, i + 1, RIFT_FIGHT_AT + RIFT_SHOT_INTERVAL * float(i), RIFT_LOOP_SECONDS, true});
  }
  return scene;
}

// Up to ten species of a type, preferably common ones.
std::vector<int> showcase(Type type) {
  constexpr size_t MAX_SPECIES = 10, MIN_SPECIES = 6;
  std::vector<int> found;
  // Starts over with a wider rarity limit until at least six species are found. The last attempt
  // is returned however few it has, even none, which `surrounded` can take.
  for (int rarity : {2, 3, 5}) {
    found.clear();
    for (const Species& species : all_species())
      if (species.painted && !species.legendary && species.has(type) && species.rarity <= rarity &&
          found.size() < MAX_SPECIES)
        found.push_back(species.number);
    if (found.size() >= MIN_SPECIES) break;
  }
  return found;
}

Scene type_scene() {
  return surrounded(hero(Motion::sways, {0.5f, 0.7f}), showcase(chosen_type()));
}

constexpr Vec2 SEAT{0.8f, 0.5f};   // the bench's middle
constexpr float SEAT_HEIGHT = 14;  // pixels

// One creature fights, the others wait on a bench.
Scene team_scene() {
  Scene scene;
  const std::vector<int> team = team_list();
  // Needs a team with at least one member.
  scene.cast = {player(team[0], Motion::hops, {0.2f, 0.86f})};
  for (int i = 1; i < int(team.size()); ++i)
    scene.cast.push_back(
        player(team[size_t(i)], Motion::still, SEAT + Vec2{0.13f * (float(i) - 1.5f), 0}));
  scene.cast.push_back(actor(roles().preview_wild[0], Motion::hops, {0.5f, 0.9f}, 1));
  // The opponent was added last, so its index depends on the size of the team.
  scene.duels = {{0, int(scene.cast.size()) - 1, 0.5f, 1.6f}};
  return scene;
}

Scene coop_scene() {
  Scene scene;
  const std::vector<int>& wild = roles().preview_wild;
  scene.cast = {hero(Motion::hops, {0.62f, 0.8f}),
                player(coop_partner(selected_species().number), Motion::hops, {0.34f, 0.8f}),
                actor(wild[0], Motion::hops, {0.9f, 0.88f}, 1),
                actor(wild[2], Motion::hops, {0.94f, 0.5f}, 2),
                actor(wild[3], Motion::hops, {0.06f, 0.9f}, 3),
                actor(wild[1], Motion::hops, {0.1f, 0.52f}, 4)};
  // The hero, 0, shoots at the two on the right and the partner, 1, at the two on the left. They
  // take turns every half second, and each duel repeats after 2 seconds.
  scene.duels = {{0, 2, 0.5f, 2}, {1, 4, 1, 2}, {0, 3, 1.5f, 2}, {1, 5, 2, 2}};
  return scene;
}

Scene party_scene() {
  Scene scene;
  // The cast picks entries up to index 5, so the list has to hold at least six species.
  const std::vector<int>& wild = roles().preview_wild;
  scene.cast = {player(handover().party_species, Motion::hops, {0.5f, 0.84f}),
                actor(wild[0], Motion::hops, {0.14f, 0.7f}, 1),
                actor(wild[5], Motion::hops, {0.26f, 0.92f}, 2),
                actor(wild[3], Motion::hops, {0.8f, 0.9f}, 3)};
  const char* const HATS[] = {"party_hat_red", "party_hat_sky", "party_hat_leaf"};
  // The three hats are dealt out in turn, so the fourth creature wears the same as the first.
  for (size_t i = 0; i < scene.cast.size(); ++i) scene.cast[i].hat = file(HATS[i % 3]);
  return scene;
}

Scene challenge_scene() {
  Scene scene;
  scene.cast = {hero(Motion::hops, {0.26f, 0.84f}),
                actor(roles().preview_wild[0], Motion::hops, {0.06f, 0.92f}, 1)};
  scene.duels = {{0, 1, 0.5f, 1.4f}};
  return scene;
}

// The scene beside the chart: the number and speed of the enemies follow the modifiers.
Scene modifier_scene() {
  const EnumSet<Modifier> on = chosen_modifiers();
  const double count_factor = times_of(on, &ModifierEffects::spawn),
               speed_factor = times_of(on, &ModifierEffects::foe_spd),
               damage_factor = times_of(on, &ModifierEffects::foe_dmg);
  std::vector<int> wild = roles().preview_wild;
  // An unchanged spawn rate gives two enemies and a factor of 2.5 gives five. The minimum keeps
  // `resize` from adding entries that name no species.
  wild.resize(std::min(wild.size(), size_t(std::lround(2 * count_factor))));
  Scene scene = surrounded(hero(Motion::sways, {0.5f, 0.66f}), wild);
  scene.cast[0].pace = float(times_of(on, &ModifierEffects::spd));
  // Starts at 1, because the first of the cast is the player, whose pace has its own modifier.
  for (size_t i = 1; i < scene.cast.size(); ++i) {
    scene.cast[i].pace = float(speed_factor);
    if (damage_factor > 1) scene.cast[i].body.tint = mix(Colour(), ENEMY_RED, 0.4f);
  }
  return scene;
}

// ---- Props

// Draws a picture standing at `foot`.
void put(Canvas& canvas, const Stage& stage, PictureId id, Vec2 foot) {
  // Nothing is drawn when there is no picture for the id.
  if (const Picture* shown = picture(id))
    canvas.picture(*shown, stage.snap(foot), {std::floor(float(shown->w()) / 2), float(shown->h())},
                   stage.pixel);
}

// Sets the z-order of the next shapes to a foot at `y`.
void place_at_foot(Canvas& canvas, const Stage& stage, float y) {
  canvas.place({0, LAYER_WORLD, stage.depth(y)});
}

void write(Canvas& canvas, Vec2 middle, float size, Colour colour, std::string_view text,
           bool outlined = true) {
  TextStyle style{.size = size, .colour = colour, .align = Align::centre};
  style.outline = outlined ? 2 : 0;
  // Text is drawn from its top, so half a line is subtracted to centre it on `middle`.
  canvas.text(style, middle - Vec2{0, line_height(style) / 2}, text);
}

void draw_calendar(Canvas& canvas, const Stage& stage) {
  static const PictureId CALENDAR = file("calendar");
  constexpr const char* MONTHS[] = {"ENE", "FEB", "MAR", "ABR", "MAY", "JUN",
                                    "JUL", "AGO", "SEP", "OCT", "NOV", "DIC"};
  constexpr float CALENDAR_HEIGHT = 74;
  Vec2 foot = stage.at({0.72f, 0.92f});
  // With a pixel of 3 units the foot is at 222 or lower, and the top of the picture stays inside
  // the box.
  foot.y = std::max(foot.y, CALENDAR_HEIGHT * stage.pixel);  // or a low box would hide the month
  place_at_foot(canvas, stage, foot.y);
  put(canvas, stage, CALENDAR, foot);
  // As on the player's wall; the challenge itself changes at the same moment for everyone.
  const std::time_t now = std::time(nullptr);
  std::tm today;
  localtime_r(&now, &today);
  // Converts pixels below the calendar's upper edge to units, so the texts stay on the sheet
  // wherever its foot was moved.
  auto at = [&](float y) {
    return stage.snap(foot) + Vec2{0, (y - CALENDAR_HEIGHT) * stage.pixel};
  };
  // Text sizes are meant for a pixel of 3 units; with 2 they shrink to two thirds.
  const float scale = stage.pixel / FULL_PIXEL;
  write(canvas, at(13), 22 * scale, {}, t(MONTHS[today.tm_mon]), false);
  write(canvas, at(31), 55 * scale, Colour(0x17307f), std::to_string(today.tm_mday), false);
  TextStyle rule{.size = 22 * scale, .colour = Colour(0x5a6478), .align = Align::centre};
  const Vec2 line = at(47);
  canvas.line_in(rule, {line.x - 23 * stage.pixel, line.y - 14, 46 * stage.pixel, 28},
                 t(name_of(daily_mod(daily_seed()))));
}

// Four projectiles that fly to the boss one after the other.
void draw_volley(Canvas& canvas, const Stage& stage) {
  constexpr float SPEED = 160, SHOT_DISTANCE = 70, RANGE = 280;  // units, at their full size
  const MoveLook look = look_of(selected_species().types[0]);
  const float scale = stage.pixel / FULL_PIXEL;
  canvas.place({0, LAYER_EFFECTS});
  for (int i = 0; i < 4; ++i) {
    // The range is four times the distance between shots, so the gaps stay equal when one starts
    // again. After one second they are at 160, 230, 20 and 90.
    float gone = std::fmod(SPEED * stage.t + SHOT_DISTANCE * float(i), RANGE);
    canvas.push();
    canvas.move(stage.at({0.28f, 0.7f}) + Vec2{gone * scale, 0});
    // `draw_effect` works in world pixels, so this is the same zoom that the preview's camera has.
    canvas.scale(stage.pixel / GROUND_SCALE);
    draw_effect(canvas, {},
                {.shape = look.shape,
                 .palette = look.palette,
                 .frame = int(12 * stage.t),
                 .angle = flying_angle(look.shape, 0, stage.t)});
    canvas.pop();
  }
}

void draw_fought_boss_bar(Canvas& canvas, const Stage& stage) {
  const Vec2 at = stage.at({0.7f, 0}) + Vec2{-90, 14};
  // Swings between 55% and full, so the bar never looks empty.
  const float left = 0.55f + 0.45f * std::abs(std::sin(0.7f * stage.t));
  // Four boxes, each 2 units inside the one before on every side: outline, light rim, dark ground
  // and the red part that is left.
  canvas.box(canvas.snap({at.x - 4, at.y - 4, 188, 22}), OUTLINE);
  canvas.box(canvas.snap({at.x - 2, at.y - 2, 184, 18}), Colour(0xdfe9f2));
  canvas.box(canvas.snap({at.x, at.y, 180, 14}), DARK);
  canvas.box(canvas.snap({at.x, at.y, 180 * left, 14}), ENEMY_RED);
}

// A tower with the boss of each floor in its window.
void draw_tower(Canvas& canvas, const Stage& stage) {
  static const PictureId STOREY = file("storey"), NUMBER = file("storey_number");
  constexpr float STOREY_HEIGHT = 28, WINDOW_X = 40 - 33;  // pixels; from its middle
  const int first = tower_start();
  const std::vector<int>& legends = roles().preview_legendaries;
  const Vec2 foot = stage.at({0.52f, 0.95f});
  // The depth of the upper edge, which puts the tower behind the climbing hero.
  place_at_foot(canvas, stage, 0);
  // Adds storeys upwards from the foot until the next one would stand above the box.
  for (int i = 0; foot.y - STOREY_HEIGHT * float(i) * stage.pixel > 0; ++i) {
    const Vec2 at = stage.snap(foot - Vec2{0, STOREY_HEIGHT * float(i) * stage.pixel});
    put(canvas, stage, STOREY, at);
    const int floor = first + i;
    const Species& native =
        seen_species(floor % 5 ? roles().preview_wild[size_t(floor) % roles().preview_wild.size()]
                               : legends[size_t(floor) % legends.size()]);
    Creature body = make_creature(native);
    // Shifted by floor, so that the portrait creatures don't all bob together.
    body.bob = stage.t + float(i);
    draw_portrait(canvas, body,
                  {at.x + (WINDOW_X - 10) * stage.pixel, at.y - 21 * stage.pixel, 20 * stage.pixel,
                   19 * stage.pixel},
                  stage.pixel);
    const Vec2 plate = at + Vec2{-17 * stage.pixel, -6 * stage.pixel};
    put(canvas, stage, NUMBER, plate);
    write(canvas, plate - Vec2{0, 7 * stage.pixel}, 22 * stage.pixel / FULL_PIXEL,
          i ? Colour() : GOLD_TEXT, std::to_string(floor), false);
  }
}

void draw_floor(Canvas& canvas, const Stage& stage) {
  write(canvas, stage.at({0.88f, 0}) + Vec2{0, 28}, 22, GOLD_TEXT,
        fill("%s %d", t("Piso"), tower_start()));
}

void draw_countdown(Canvas& canvas, const Stage& stage) {
  constexpr int START_SECONDS = 480, CLOCK_FACTOR = 8;
  // The clock runs eight times as fast: after 10 seconds it shows 6:40, and after a minute it
  // stays at 0:00.
  const int left = std::max(0, START_SECONDS - int(CLOCK_FACTOR * stage.t));
  const Rect r{stage.size.x / 2 - 60, 8, 120, 38};
  paint_box(canvas, r, theme().pill);
  write(canvas, r.centre(), 28, {}, fill("%d:%02d", left / 60, left % 60), false);
}

// The scene behind the rift is dark.
void draw_other_side(Canvas& canvas, const Stage& stage) {
  const float s = std::fmod(stage.t, RIFT_LOOP_SECONDS);
  // From here until the loop restarts the hero is on the other side, under a violet veil.
  if (s >= RIFT_ENTERED_AT) {
    canvas.box({0, 0, stage.size.x, stage.size.y}, Colour(0x3a1a78, 0.45f));
    for (int i = 0; i < 14; ++i) {
      float light = 0.5f + 0.5f * std::sin(3 * stage.t + float(i) * 1.7f);
      // Hashing the index gives each star the same place in every frame without storing it.
      Vec2 at{float(hash_unit(i, 1, 7)) * stage.size.x, float(hash_unit(i, 2, 7)) * stage.size.y};
      canvas.box(canvas.snap({at.x, at.y, stage.pixel, stage.pixel}), Colour(1, 1, 1, light));
    }
  }
  // Drawn on both sides of the rift. It uses the whole time of the scene, so it runs on when the
  // loop restarts.
  draw_countdown(canvas, stage);
}

void draw_type(Canvas& canvas, const Stage&) {
  const Type type = chosen_type();
  TextStyle style{.size = 22, .colour = GOLD_TEXT};
  const std::string_view name = t(name_of(type));
  // 44 units to the left of the text for the icon and 14 to its right make up the 58.
  const Rect r{12, 10, 58 + text_width(style, name), 40};
  paint_box(canvas, r, theme().pill);
  draw_icon(canvas, icon_of(type), {r.x + 24, r.centre().y}, 32);
  canvas.text(style, {r.x + 44, r.centre().y - line_height(style) / 2}, name);
}

void draw_bench(Canvas& canvas, const Stage& stage) {
  static const PictureId BENCH = file("bench");
  // The creatures' feet are at `SEAT`, so the bench stands 14 pixels lower and they appear to sit
  // on it.
  const Vec2 foot = stage.at(SEAT) + Vec2{0, SEAT_HEIGHT * stage.pixel};
  place_at_foot(canvas, stage, 0);
  put(canvas, stage, BENCH, foot);
}

// The arrows that show the change of creatures.
void draw_swap(Canvas& canvas, const Stage& stage) {
  constexpr int SOLO_ACTORS = 2;  // one of the team, and its opponent
  // With a team of one there is nobody to swap with.
  if (stage.actors <= SOLO_ACTORS) return;
  canvas.push();
  canvas.move(stage.at({0.46f, 0.42f}));
  // Turns in jumps of a quarter, one about every 0.79 seconds, instead of smoothly.
  canvas.turn(PI / 2 * std::floor(2 * stage.t / (PI / 2)));
  draw_icon(canvas, icon("set_swap"), {}, 32);
  canvas.pop();
}

// Icons that fly between both creatures.
void draw_sharing(Canvas& canvas, const Stage& stage) {
  constexpr float CROSSING_SECONDS = 1.25f;
  constexpr int DOTS = 6;
  for (int i = 0; i < DOTS; ++i) {
    // The dots are a sixth of the way apart. `high` is 0 at both ends and 1 in the middle, where a
    // dot is 24 units higher and 3 pixels wide instead of 1.
    float way = std::fmod(stage.t / CROSSING_SECONDS + float(i) / DOTS, 1.f),
          high = std::sin(PI * way);
    float side = stage.pixel * std::max(1.f, std::round(3 * high));
    Vec2 at = stage.at({mix(0.62f, 0.34f, way), 0.36f}) - Vec2{0, 24 * high};
    canvas.box(canvas.snap({at.x, at.y, side, side}), GOLD_TEXT);
  }
}

constexpr Colour HUES[] = {Colour(0xff6b7a), Colour(0xffa83d), Colour(0xffd33d),
                           Colour(0x5fe08a), Colour(0x4fd0c0), Colour(0x7fe0ff),
                           Colour(0x7fa8f5), Colour(0xc47bff), Colour(0xff8ad0)};

void draw_party(Canvas& canvas, const Stage& stage) {
  // Pennants on a string
  constexpr float PENNANT_STEP = 14;
  for (int i = 0; float(i) * PENNANT_STEP * stage.pixel < stage.size.x; ++i) {
    // The string hangs 0 to 4 pixels below the edge, a whole number for each pennant.
    const float x = float(i) * PENNANT_STEP * stage.pixel,
                sag = std::round(2 + 2 * std::sin(float(i) * 0.9f));
    canvas.box(canvas.snap({x, sag * stage.pixel, PENNANT_STEP * stage.pixel, stage.pixel}), INK);
    // Rows of 9, 7, 5, 3 and 1 pixels, each starting one further in, form a triangle that points
    // down.
    for (int row = 0; row < 5; ++row)
      canvas.box(
          canvas.snap({x + float(2 + row) * stage.pixel, (sag + 1 + float(row)) * stage.pixel,
                       float(9 - 2 * row) * stage.pixel, stage.pixel}),
          HUES[size_t(i) % std::size(HUES)]);
  }
  constexpr int CONFETTI = 40;
  for (int i = 0; i < CONFETTI; ++i) {
    const float speed = 40 + 72 * float(hash_unit(i, 3, 5));
    // Pieces fall at 40 to 112 units a second. The wrap is 6 units longer than the box and drawing
    // starts 6 higher, so a piece slides in and out instead of popping up.
    const float y = std::fmod(speed * stage.t + 400 * float(hash_unit(i, 4, 5)), stage.size.y + 6);
    const float x = float(hash_unit(i, 5, 5)) * stage.size.x + 6 * std::sin(2 * stage.t + float(i));
    canvas.box(canvas.snap({x, y - 6, 6, 6}), HUES[size_t(i) % std::size(HUES)]);
  }
  write(canvas, {stage.size.x / 2, 44}, 44, GOLD_TEXT, "∞");
}

// A stopwatch that counts down the time of a challenge.
void draw_stopwatch(Canvas& canvas, const Stage& stage) {
  constexpr float ROUNDS_PER_SECOND = 0.15f, RADIUS = 66;
  const float gone = std::fmod(ROUNDS_PER_SECOND * stage.t, 1.f);
  // One round takes about 6.7 seconds and stands for the whole challenge: when half the ring is
  // filled, half the time is left.
  const int all = int(CHALLENGE_SECONDS), left = all - int(float(all) * gone);
  const Vec2 at = {stage.at({0.68f, 0}).x, stage.size.y / 2};
  canvas.disc(at, RADIUS + 8, OUTLINE);
  canvas.disc(at, RADIUS + 5, Colour(0x17307f));
  canvas.ring(at, RADIUS, 10, Colour(0x3f63c8));
  // Starts at the top and fills clockwise, since y points down.
  canvas.arc(at, RADIUS, -PI / 2, -PI / 2 + TAU * gone, 10, GOLD_TEXT);
  write(canvas, at, 33, {}, fill("%d:%02d", left / 60, left % 60), false);
}

// Experience gems on the ground.
void draw_gems(Canvas& canvas, const Stage& stage) {
  static const PictureId GEM = picture_id("assets/world/xp.png");
  constexpr Vec2 GEMS[] = {
      {0.16f, 0.5f}, {0.33f, 0.92f}, {0.62f, 0.44f}, {0.78f, 0.94f}, {0.93f, 0.6f}};
  // At the depth of the upper edge, so creatures walk in front of the gems.
  place_at_foot(canvas, stage, 0);
  for (Vec2 at : GEMS) put(canvas, stage, GEM, stage.at(at));
}

void draw_experience(Canvas& canvas, const Stage& stage) {
  constexpr float LEVELS_PER_SECOND = 0.12f;
  const float all = LEVELS_PER_SECOND * stage.t;
  const Rect r{14, 14, stage.size.x - 28, 14};
  canvas.box(canvas.snap(r.grown(2)), OUTLINE);
  // The fraction fills the bar and the whole part is the level: after 10 seconds `all` is 1.2,
  // which shows level 2 with a fifth of the bar.
  canvas.box(canvas.snap({r.x, r.y, r.w * (all - std::floor(all)), r.h}), Colour(0x7fe0ff));
  TextStyle style{.size = 22};
  style.outline = 2;
  canvas.text(style, {14, 32}, fill(t("Nv %d"), 1 + int(all)));
}

}  // namespace

Stage stage_of(PlayEntry entry, Vec2 size, float pixel, float t) {
  // A row with its own width keeps the creatures in a strip at the left and leaves the rest of the
  // box free.
  if (float left = scene_of(entry).left) return {size, pixel, {0, 0, left, size.y}, t};
  // Otherwise the stage is centred: in a box of 820 units with a pixel of 3 it is 480 wide and
  // starts at 170. Narrower boxes are used in full.
  const float wide = std::min(size.x, STAGE_WIDTH * pixel);
  return {size, pixel, {(size.x - wide) / 2, 0, wide, size.y}, t};
}

Vec2 Stage::snap(Vec2 at) const {
  // Rounds to the grid of ground pixels, so that props line up with the terrain: with a pixel of
  // 3, 10 becomes 9.
  return {std::round(at.x / pixel) * pixel, std::round(at.y / pixel) * pixel};
}

const SceneRow& scene_of(PlayEntry entry) {
  constexpr SceneRow CHALLENGES = {[] { return biome_of("ground"); }, challenge_scene, nullptr,
                                   draw_stopwatch};
  using enum PlayEntry;
  // Static, so the returned reference stays valid. Biomes are functions because the one for `type`
  // depends on the current choice. Fields left out are null or 0, which `ModePreview::draw` and
  // `stage_of` check for. A new mode needs its row here.
  static constexpr EnumArray<PlayEntry, SceneRow, PLAY_ENTRY_COUNT> ROWS =
      by_id<PlayEntry, SceneRow>({
          {normal, {[] { return 0; }, normal_scene, draw_gems, draw_experience}},
          {daily, {[] { return biome_of("fairy"); }, daily_scene, draw_calendar}},
          {rush, {[] { return biome_of("rock"); }, rush_scene, draw_volley, draw_fought_boss_bar}},
          {tower, {[] { return biome_of("ice"); }, tower_scene, draw_tower, draw_floor}},
          {rifts, {[] { return biome_of("ghost"); }, rift_scene, nullptr, draw_other_side}},
          {type, {[] { return biome_of(id_of(chosen_type())); }, type_scene, nullptr, draw_type}},
          {team, {[] { return biome_of("normal"); }, team_scene, draw_bench, draw_swap}},
          {coop, {[] { return biome_of("grass"); }, coop_scene, nullptr, draw_sharing}},
          {party, {[] { return biome_of("psychic"); }, party_scene, nullptr, draw_party}},
          {permanent_challenges, CHALLENGES},
          {daily_challenges, CHALLENGES},
          {weekly_challenges, CHALLENGES},
          {mods, {[] { return biome_of("steel"); }, modifier_scene, nullptr, nullptr, 200}},
      });
  return ROWS[entry];
}

Vec2 place_of(const Actor& actor, const Stage& stage) {
  // The factor is 1 on a stage 480 units wide, so distances below are units at full size. Pace
  // scales time, which makes faster actors swing more often but no farther.
  const float scale = stage.middle.w / (STAGE_WIDTH * FULL_PIXEL), t = stage.t * actor.pace,
              phase = actor.phase;
  const Vec2 foot = stage.at(actor.anchor);
  switch (actor.motion) {
    case Motion::still:
      return foot;
    case Motion::hops:
      // The absolute sine never goes below the foot, so the actor bounces off the ground about
      // once a second at normal pace.
      return foot - Vec2{0, std::abs(std::sin(3 * t + phase)) * 6 * scale};
    case Motion::sways:
      return foot + Vec2{std::sin(1.6f * t) * 6 * scale, 0};
    case Motion::climbs:
      return foot - Vec2{0, std::abs(std::sin(4 * t)) * 8 * scale};
    case Motion::circles: {
      // The radius breathes between 130 and 210 units. The orbit is flattened, wide in x and low
      // in y, to look like a circle on the ground seen at an angle.
      const float radius = (170 + 40 * std::sin(0.9f * t + phase)) * scale;
      const Vec2 way = from_angle(phase + 0.5f * t);
      return foot + Vec2{way.x * 1.15f * radius, way.y * 0.36f * radius - 8 * scale};
    }
    case Motion::enters_rift: {
      // Ignores the pace, because `ModePreview::move` times the shrinking and growing by the plain
      // clock and both must agree.
      const float s = std::fmod(stage.t, RIFT_LOOP_SECONDS);
      const Vec2 start{0.1f, 0.82f}, near{0.66f, 0.82f}, rift{0.7f, 0.78f}, beyond{0.28f, 0.82f};
      if (s < RIFT_REACHED_AT) return stage.at(mix(start, near, s / RIFT_REACHED_AT));
      if (s < RIFT_ENTERED_AT)
        return stage.at(
            mix(near, rift, (s - RIFT_REACHED_AT) / (RIFT_ENTERED_AT - RIFT_REACHED_AT)));
      // The jump to the other side falls on the moment when the hero has shrunk to nothing, so it
      // isn't seen.
      return stage.at(beyond) - Vec2{0, std::abs(std::sin(3 * s)) * 4 * scale};
    }
    case Motion::waits_in_rift:
      return foot - Vec2{0, std::abs(std::sin(3 * t + phase)) * 5 * scale};
  }
  return foot;
}

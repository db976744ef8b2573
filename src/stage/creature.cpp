#include "stage/creature.h"

#include <array>
#include <span>
#include <string>
#include <tuple>
#include <vector>

#include "engine/fetch.h"
#include "progress/save.h"
#include "stage/contour.h"
#include "stage/dye.h"
#include "stage/halloween.h"
#include "stage/lean.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr float CALM_FLASH = 0.35f;  // strength of the flash with reduced effects

// World pixels for each pixel of its picture: of the body that collides, and of what is drawn.
constexpr float BODY_SCALE = 2, PICTURE_SCALE = GROUND_SCALE;
constexpr float UNINTERRUPTIBLE_SHARE = 0.65f;  // of a one-shot clip
constexpr int MAX_SKIPPED_FRAMES = 16;          // at once, after a pause
constexpr float MAX_SUNK_PIXELS = 5;            // of the picture, in a deep liquid
constexpr int PAW_ROWS = 3;  // pixels of it below the middle of the foot: paws toward the viewer
constexpr float FLIGHT_HEIGHT = 14;  // world pixels above a liquid
constexpr float FADE_SECONDS = 0.5f;

// The sprite sets of a species: normal colours, alternate colours, and from LARGER on the larger
// ones, in the order of `Species::larger`.
enum Set { OWN, OTHER, LARGER };

std::string path_of(const Species& species, Clip clip, int set) {
  std::string number = std::to_string(species.number) + "/",
              file = std::string(id_of(clip)) + ".png";
  if (set < LARGER) return "assets/vorlan/" + number + (set == OTHER ? "s/" : "") + file;
  int percent = species.larger[size_t(set - LARGER)].percent;
  return "assets/larger/" + number + std::to_string(percent) + "/" + file;
}

// Caches the picture ids, so that no path is built in a frame.
PictureId numbered(const Species& species, Clip clip, int set) {
  static std::vector<std::vector<PictureId>> ids(all_species().size() + 1);
  if (size_t(species.number) >= ids.size()) return NO_PICTURE;
  std::vector<PictureId>& own = ids[size_t(species.number)];
  own.resize(std::max(own.size(), (LARGER + species.larger.size()) * CLIP_COUNT));
  PictureId& id = own[size_t(set * CLIP_COUNT) + size_t(clip)];
  if (id == NO_PICTURE) id = picture_id(path_of(species, clip, set));
  return id;
}

// Falls back to the normal colours if there are no alternate ones.
PictureId picture_of(const Species& species, Clip clip, bool shiny) {
  PictureId id = numbered(species, clip, shiny ? OTHER : OWN);
  return shiny && picture_missing(id) ? numbered(species, clip, OWN) : id;
}

const Picture* picture_now(const Creature& c, Clip clip) {
  PictureId id = picture_of(*c.species, clip, c.shiny);
  return c.dye.a > 0 ? dyed(id, c.dye) : picture(id);
}

// The sprite set and scale that fit a body size best.
struct Fit {
  int set = OWN;      // or from LARGER on
  float painted = 1;  // times its usual size
  float steps = 1;    // pixels of the ground that each of its pixels is wide
  float off = INFINITY;
};

// Rounds a scale to whole steps, except for strongly reduced sprites.
float whole_steps(float size) {
  return size < 0.5f ? size : std::max(1.f, std::round(size));
}

Fit fit(const Species& species, float size) {
  constexpr float COARSE_PIXEL_COST = 0.25f;  // the size error that is as bad as a coarser pixel
  Fit best;
  auto consider = [&](int set, float painted) {
    float steps = whole_steps(size / painted);
    float off = std::abs(std::log(size / (steps * painted))) + COARSE_PIXEL_COST * (steps - 1);
    if (off < best.off) best = {set, painted, steps, off};
  };
  consider(OWN, 1);
  if (size <= 1) return best;  // the usual case
  for (size_t i = 0; i < species.larger.size(); ++i)
    consider(LARGER + int(i), species.larger[i].size());
  return best;
}

const Picture* larger_picture(const Creature& c, Clip clip, int set) {
  PictureId id = numbered(*c.species, clip, set), own = numbered(*c.species, clip, OWN),
            other = picture_of(*c.species, clip, c.shiny);
  if (other != own) return recoloured(id, own, other);
  return c.dye.a > 0 ? dyed(id, c.dye) : picture(id);
}

float length_in_ticks(const Sheet& sheet) {
  float sum = 0;
  for (int i = 0; i < sheet.frames; ++i) sum += sheet.ticks[size_t(i)];
  return sum;
}

void start(Creature& c, Clip clip) {
  c.clip = clip;
  c.frame = 0;
  c.ticks = 0;
}

float ticks_passed(const Creature& c) {
  float passed = c.ticks;
  for (int i = 0; i < c.frame; ++i) passed += c.sheet(c.clip).ticks[size_t(i)];
  return passed;
}

// The frame at this time in a looped clip, and how long it has been shown.
std::pair<int, float> frame_after(const Sheet& sheet, float ticks) {
  int frame = 0;
  while (frame < sheet.frames - 1 && ticks >= float(sheet.ticks[size_t(frame)]))
    ticks -= float(sheet.ticks[size_t(frame++)]);
  return {frame, ticks};
}

void begin_single_movement(Creature& c, Clip clip, float pace, bool hold) {
  if (c.clip == Clip::walk) {
    c.gait = ticks_passed(c);
    c.gait_pace = c.pace;
  }
  start(c, clip);
  c.once = true;
  c.held = hold;
  c.pace = pace;
  c.attack_way = from_angle(PI / 2 - float(c.facing) * PI / 4);
}

void end_single_movement(Creature& c) {
  c.once = false;
  c.pace = 1;
  start(c, c.base);
  if (c.base != Clip::walk) return;
  c.pace = c.gait_pace;
  std::tie(c.frame, c.ticks) = frame_after(c.sheet(c.clip), c.gait);
}

void measure(Creature& c) {
  const Sheet& stance = c.species->stance();
  constexpr float shadows[] = {5, 8, 12, 16};
  c.radius = std::clamp(float(stance.width) * 0.22f, 5.0f, 26.0f) * BODY_SCALE * c.size;
  c.body_height = float(stance.foot_y) * PICTURE_SCALE * c.size * c.stretch.y;
  c.shadow = shadows[std::clamp(c.species->shadow, 0, 3)] * PICTURE_SCALE * c.size * c.stretch.x;
}

void run_clock(Creature& c, float dt) {
  if (c.once && c.base == Clip::walk) {
    float round = length_in_ticks(c.sheet(Clip::walk));
    c.gait = std::fmod(c.gait + dt * 60 * c.gait_pace, std::max(1.f, round));
  }
  c.ticks += dt * 60 * c.pace;
  for (int i = 0; i < MAX_SKIPPED_FRAMES; ++i) {
    const Sheet& sheet = c.sheet(c.clip);
    float shows = sheet.ticks[size_t(c.frame)];
    if (!sheet.frames || c.ticks < shows) return;
    c.ticks -= shows;
    if (++c.frame < sheet.frames) continue;
    if (c.held) {
      c.frame = sheet.frames - 1;
      c.ticks = 0;
      return;
    }
    if (c.once) {
      end_single_movement(c);
    } else {
      c.frame = 0;
    }
  }
}

// The speed that matches its walking animation, in world pixels a second.
float walking_speed(const Creature& c) {
  float round = float(c.species->step) * PICTURE_SCALE * c.size;
  return round * 60 / std::max(1.0f, length_in_ticks(c.sheet(Clip::walk)));
}

// 1 for flying creatures. They sink to the ground when they are defeated.
float airborne(const Creature& c) {
  if (!c.species->hovers && !c.species->has(Type::flying)) return 0;
  if (c.clip != Clip::faint) return 1;
  return 1 - float(c.frame) / float(std::max(1, c.sheet(c.clip).frames - 1));
}

// Where the surface of a liquid meets it.
Vec2 waterline(const Creature& c) {
  return c.at + Vec2{0, PAW_ROWS * BODY_SCALE * c.size - GROUND_SCALE / 2};
}

// Its shadow on the ground, and the ripples that it makes in a liquid.
void draw_under_foot(Canvas& canvas, const Creature& c, float sunk, float opacity) {
  if (sunk < 1) draw_pool(canvas, c.at, c.shadow, c.pool.faded((1 - sunk) * opacity));
  if (sunk <= 0) return;
  const float part = std::fmod(c.bob / 8, 1.f);
  draw_ripple(canvas, waterline(c), c.shadow * (1.1f + 0.6f * part),
              c.foam.faded(0.5f * (1 - part) * opacity * sunk), Ripple::whole);
}

// Draws its silhouette around where the body will be, the outer line first.
template <class Draw>
void draw_outlines(const Creature& c, float opacity, Look& look, Draw draw) {
  constexpr Vec2 OUTLINE_STEPS[] = {{-1, 0}, {0, -1}, {1, 0}, {0, 1}};
  look.flash = 1;
  look.tint = c.outer_rim.faded(opacity);
  for (Vec2 aside : OUTLINE_STEPS)
    if (c.outer_rim.a > 0) draw(aside * 2), draw({aside.x - aside.y, aside.x + aside.y});
  look.tint = c.rim.faded(opacity);
  for (Vec2 aside : std::span(OUTLINE_STEPS).first(c.rim_part == RimPart::lit ? 2 : 4)) draw(aside);
}

// Without its holes.
void draw_contour(Canvas& canvas, const CreatureFrame& shown, Vec2 lean, Look look, Colour colour) {
  const Picture& contour = contour_of(shown.sheet, *shown.picture, look.part);
  look.part = {0, 0, float(contour.w()), float(contour.h())};
  look.tint = colour;
  draw_leaning(canvas, contour, shown.foot + Vec2{1, 1}, lean, PICTURE_SCALE * shown.scale, look);
}

}  // namespace

const Sheet& Creature::sheet(Clip which) const {
  const Sheet& other = species->shiny_sheets[which];
  return shiny && other.frames ? other : species->sheets[which];
}

void stretch(Creature& c, Vec2 by) {
  c.stretch = by;
  measure(c);
}

Creature make_creature(const Species& species, float size, bool shiny) {
  Creature c;
  c.size = size;
  become(c, species, shiny);
  return c;
}

void become(Creature& c, const Species& species, bool shiny) {
  c.species = &species;
  c.shiny = shiny && species.has_shiny;
  c.once = c.held = false;
  c.base = c.has(Clip::idle) ? Clip::idle : Clip::walk;
  start(c, c.base);
  measure(c);
}

int facing_of(float angle) {
  int eighth = int(std::floor((PI / 2 - angle) / (PI / 4) + 0.5f));
  return (eighth % 8 + 8) % 8;
}

// Hysteresis between two directions, because sticks are never quite still.
void face(Creature& c, float angle) {
  constexpr float TURN_THRESHOLD = PI / 8 + 0.1f;
  float off = std::remainder(PI / 2 - float(c.facing) * PI / 4 - angle, TAU);
  if (std::abs(off) > TURN_THRESHOLD) c.facing = facing_of(angle);
}

void keep_doing(Creature& c, Clip clip, float pace) {
  if (!c.has(clip)) clip = c.has(Clip::idle) ? Clip::idle : Clip::walk;
  c.base = clip;
  c.gait_pace = pace;
  if (c.once) return;
  if (c.clip != clip) start(c, clip);
  c.pace = pace;
}

void move_legs(Creature& c, bool walks, float came, float dt) {
  // Different thresholds, against flickering between both clips.
  constexpr float WALK_MIN_SPEED = 4, IDLE_MAX_SPEED = 2;
  constexpr float SMOOTHING = 15;  // per second, because collisions are uneven
  float speed = came / std::max(dt, 0.0001f);
  c.stride = walks ? mix(c.stride, speed, std::min(1.f, SMOOTHING * dt)) : 0;
  bool goes = c.stride > (c.base == Clip::walk ? IDLE_MAX_SPEED : WALK_MIN_SPEED);
  float pace = c.stride / walking_speed(c);
  if (pace > 1) pace = std::pow(pace, 0.75f);  // fast creatures take longer steps
  keep_doing(c, goes ? Clip::walk : Clip::idle, goes ? pace : 1);
}

void do_once(Creature& c, Clip clip, float pace, bool hold) {
  if (!c.has(clip)) return;
  if (c.once && !c.held && !hold && progress(c) < UNINTERRUPTIBLE_SHARE) return;
  begin_single_movement(c, clip, pace, hold);
}

void do_attack(Creature& c, Clip clip, float cooldown, float angle) {
  if (!c.has(clip) || (c.once && progress(c) < UNINTERRUPTIBLE_SHARE)) return;
  float seconds = length_in_ticks(c.sheet(clip)) / 60;
  float pace = std::max(1.0f, seconds / (std::max(0.12f, cooldown) * 0.9f));
  begin_single_movement(c, clip, pace, false);
  c.attack_way = from_angle(angle);
}

float progress(const Creature& c) {
  float length = length_in_ticks(c.sheet(c.clip));
  return length > 0 ? ticks_passed(c) / length : 1;
}

bool strikes_in_stride(const Creature& c) {
  bool strikes = c.clip == Clip::attack || c.clip == Clip::shoot || c.clip == Clip::charge;
  return c.once && !c.held && strikes && c.base == Clip::walk;
}

bool lies_still(const Creature& body) {
  return body.clip != Clip::faint || body.frame >= body.sheet(Clip::faint).frames - 1;
}

void step_creature(Creature& c, float dt) {
  c.bob += dt * 6;
  c.flash = std::max(0.0f, c.flash - dt * 8);
  if (c.fade >= 0) {
    c.fade = std::max(0.0f, c.fade - dt);
    if (c.once) run_clock(c, dt);
    return;
  }
  if (c.active || c.held) run_clock(c, dt);
}

float height_above_ground(const Creature& c) {
  float sways = 3 * std::sin(c.bob);
  return c.lift +
         airborne(c) * (c.species->hovers ? 6 + sways : c.wading * (FLIGHT_HEIGHT + sways));
}

// Flat creatures sink less, to keep their eyes visible.
int sunk_pixels(const Creature& c) {
  float deepest = std::min(MAX_SUNK_PIXELS, float(c.species->stance().foot_y) / 5);
  return c.lift > 0 ? 0 : int(std::round(c.wading * deepest * (1 - airborne(c))));
}

// The current lean of its head, in pixels of its sprite.
Vec2 lean_of(const Creature& c, float painted) {
  if (!strikes_in_stride(c)) return {};
  float seconds = length_in_ticks(c.sheet(c.clip)) / 60 / c.pace;
  return lean_of(c.clip, progress(c), seconds, c.attack_way,
                 painted * float(c.species->stance().foot_y));
}

float painted_size(const Species& species, float wished) {
  Fit best = fit(species, wished);
  return best.painted * best.steps;
}

// While a clip is still loading the idle one is shown, and while a larger set is loading the normal
// one.
CreatureFrame frame_of(const Creature& c, int facing) {
  const bool walks_on = strikes_in_stride(c), at_rest = c.stretch == Vec2{1, 1};
  const Clip wished = walks_on ? Clip::walk : c.clip;
  const float size = c.size * std::max(c.stretch.x, c.stretch.y);
  CreatureFrame shown;
  auto show = [&](const Fit& one, Clip clip) {
    const Sheet& sheet =
        one.set == OWN ? c.sheet(clip) : c.species->larger[size_t(one.set - LARGER)].sheets[clip];
    if (!sheet.frames) return false;
    shown.picture = one.set == OWN ? picture_now(c, clip) : larger_picture(c, clip, one.set);
    shown.sheet = one.set == OWN ? picture_of(*c.species, clip, c.shiny)
                                 : numbered(*c.species, clip, one.set);
    int frame = walks_on ? frame_after(sheet, c.gait).first : c.frame;
    Vec2 whole{float(sheet.width), float(sheet.height)};
    shown.part = {float(std::min(frame, sheet.frames - 1)) * whole.x,
                  float(std::min(facing, sheet.rows - 1)) * whole.y, whole.x, whole.y};
    shown.foot = {float(sheet.foot_x), float(sheet.foot_y)};
    shown.painted = one.painted;
    shown.scale = at_rest ? one.steps : c.size / one.painted;
    return shown.picture != nullptr;
  };
  const Fit best = fit(*c.species, size);
  if (best.set != OWN && (show(best, wished) || show(best, c.base))) return shown;
  const Fit usual{OWN, 1, whole_steps(size)};
  if (!show(usual, wished) && wished != c.base) show(usual, c.base);
  return shown;
}

Rect extent(const Creature& c) {
  const Sheet& sheet = c.sheet(c.clip);
  Vec2 scale = c.stretch * (PICTURE_SCALE * c.size), foot = c.at - Vec2{0, height_above_ground(c)};
  float height = float(sheet.foot_y) * scale.y;
  return {foot.x - float(sheet.foot_x) * scale.x, foot.y - height, float(sheet.width) * scale.x,
          height};
}

void draw_creature(Canvas& canvas, const Creature& c) {
  CreatureFrame shown = frame_of(c, c.facing);
  if (!shown.picture) return;
  const float opacity = c.fade < 0 ? 1 : std::min(c.fade / FADE_SECONDS, 1.0f);
  const int hidden = sunk_pixels(c);
  const float sunk = hidden ? c.wading : 0;
  draw_under_foot(canvas, c, sunk, opacity);

  Look look;
  look.part = shown.part;
  shown.foot.y -= std::round(float(hidden) * shown.painted);
  if (hidden) look.part.h = std::min(shown.foot.y + PAW_ROWS * shown.painted, shown.part.h);
  const Vec2 head = c.hat ? head_of(shown) : Vec2{};
  const Vec2 lean = lean_of(c, shown.painted);
  const float scale = PICTURE_SCALE * shown.scale;
  auto draw = [&](Vec2 aside) {
    draw_leaning(canvas, *shown.picture, shown.foot - aside, lean, scale, look);
    if (c.hat)
      draw_witch_hat(canvas, (shown.foot - aside - head - lean) / shown.painted,
                     scale * shown.painted, look);
  };
  canvas.push();
  canvas.move(c.at - Vec2{0, height_above_ground(c)});
  canvas.scale(c.stretch);
  if (c.rim_part == RimPart::outside)
    draw_contour(canvas, shown, lean, look, c.rim.faded(opacity));
  else if (c.rim.a > 0)
    draw_outlines(c, opacity, look, draw);
  look.flash = c.flash * (saved().settings.shake_level() == 0 ? 1 : CALM_FLASH);
  look.tint =
      mix(c.tint, Colour(1, 1, 1, c.tint.a), look.flash).faded(opacity);  // it flashes white
  draw({});
  canvas.pop();
  if (sunk > 0)
    draw_ripple(canvas, waterline(c), c.shadow, c.foam.faded(0.9f * opacity * sunk), Ripple::front);
}

void draw_creature(Canvas& canvas, const Creature& creature, Vec2 foot, float pixel) {
  canvas.push();
  canvas.move(foot);
  canvas.scale(pixel / GROUND_SCALE);
  draw_creature(canvas, creature);
  canvas.pop();
}

bool is_loaded(const Creature& c) {
  PictureId stance = picture_of(*c.species, c.base, c.shiny);
  return picture(stance) || picture_missing(stance);
}

bool is_downloaded(const Species& species) {
  return is_downloaded(path_of(species, Clip::idle, OWN));
}

bool is_unavailable(const Species& species) {
  return is_unavailable(path_of(species, Clip::idle, OWN));
}

void want_pictures(const Species& species, bool shiny) {
  for (int clip = 0; clip < CLIP_COUNT; ++clip)
    if (species.sheets[Clip(clip)].frames) want_picture(picture_of(species, Clip(clip), shiny));
}

/*
 * Plays the release of a capsule on one clock, `time_`. insert() chooses the coin and the colour,
 * play() starts the clock at 0, play_on() moves it forward and plays the sounds, and the paint
 * methods work out each position from it, so they keep no state of their own. At ENDS_AT the clock
 * goes back to -1, which means idle. step() handles what moves only while the machine is visible:
 * the creature, the wobble after a touch and the heap.
 */
#include "menu/capsule_machine.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "kit/sounds.h"
#include "menu/draw_machine.h"
#include "menu/machine_parts.h"
#include "progress/collection.h"
#include "stage/pixel_shapes.h"

using namespace capsule_machine;

namespace {

constexpr std::array COLOURS = {"red", "blue", "yellow", "green", "pink", "orange"};
constexpr std::array PUMPKIN_COLOURS = {"violet", "green", "orange", "plum", "orchid"};
constexpr int YELLOW = 2;  // what a golden coin brings

// Seconds after the coin was let go.
constexpr float COIN_LANDS_AT = 0.75f, COIN_GONE_AT = 1, SHAKE_STARTS_AT = 0.95f,
                SHAKE_ENDS_AT = 2.5f, DIAL_STOPS_AT = 2, CAPSULE_DROPS_AT = 1.9f,
                CAPSULE_LANDS_AT = 2.8f, CAPSULE_RISES_AT = 3.3f, CAPSULE_OPENS_AT = 3.9f,
                CAPSULE_IS_OPEN_AT = 4.35f, FLASH_ENDS_AT = 4.5f, FIRST_DISC_AT = 4.05f,
                DISC_INTERVAL = 0.14f, DISC_FLIGHT_SECONDS = 1.05f, ENDS_AT = 5.2f;
// 4.05 + 0.9 * 1.05 = 4.995. The 0.9 is the same share of the flight at which paint_discs() stops
// flipping a disc, so change both together.
constexpr float DISC_LANDS_AT = FIRST_DISC_AT + 0.9f * DISC_FLIGHT_SECONDS;

constexpr struct {
  float at;
  Sfx sound;
} SOUNDS[] = {
    {COIN_LANDS_AT, Sfx::coin},     {CAPSULE_DROPS_AT, Sfx::hover},
    {CAPSULE_RISES_AT, Sfx::click}, {CAPSULE_OPENS_AT, Sfx::bossDown},
    {DISC_LANDS_AT, Sfx::click},
};

constexpr float HEAP_UNIT = 1 / 3.f;  // pixels of the machine

// The pictures of the machine, found by name. Arrays made from a list of colours keep its order,
// so an index into COLOURS fits `small`, `dropped`, `rising`, `lids` and `bowls`, while `spooky`
// needs an index into PUMPKIN_COLOURS.
struct Pieces {
  struct Dressed {
    PictureId body, globe, dome, wall, floor, pennants;
    explicit Dressed(const std::string& dress)
        : body(machine_piece("capsules_" + dress)),
          globe(machine_piece("globe_" + dress)),
          dome(machine_piece("dome_" + dress)),
          wall(machine_piece("room_wall_" + dress)),
          floor(machine_piece("room_floor_" + dress)),
          pennants(machine_piece("pennants_" + dress)) {}
  } normal{"normal"}, pumpkin{"pumpkin"};
  PictureId glass = machine_piece("glass"), dial = machine_piece("dial"),
            face = machine_piece("dome_face"), coin = machine_piece("coin"),
            coin_gold = machine_piece("coin_gold");
  std::array<PictureId, COLOURS.size()> small = all("capsule_", COLOURS),
                                        dropped = all("dropped_", COLOURS),
                                        rising = all("rising_", COLOURS),
                                        lids = all("lid_", COLOURS), bowls = all("bowl_", COLOURS);
  // Only the heap has these colours. The released capsule keeps one of COLOURS, even in the
  // pumpkin dress.
  std::array<PictureId, PUMPKIN_COLOURS.size()> spooky = all("capsule_", PUMPKIN_COLOURS);
  // Indexed by the value of Type, so the loop must follow the order of the enum.
  std::array<PictureId, TYPE_COUNT> discs = [] {
    std::array<PictureId, TYPE_COUNT> made{};
    for (size_t i = 0; i < made.size(); ++i)
      made[i] = machine_piece("disc_" + std::string(id_of(Type(i))));
    return made;
  }();

  template <size_t N>
  static std::array<PictureId, N> all(const std::string& piece,
                                      const std::array<const char*, N>& colours) {
    std::array<PictureId, N> made{};
    for (size_t i = 0; i < N; ++i) made[i] = machine_piece(piece + colours[i]);
    return made;
  }
};
const Pieces& pieces() {
  static const Pieces ALL;
  return ALL;
}

// The progress of `time` between two moments, 0 to 1.
float share(float time, float from, float to) {
  // An idle machine has a time of -1, which gives 0 here. `from` and `to` must differ.
  return std::clamp((time - from) / (to - from), 0.f, 1.f);
}

int turn_of(float angle) {
  // Rounds to the nearest frame. The mask wraps whole turns and negative angles, so -1 becomes the
  // last frame, but it works only while TURN_FRAMES is a power of two.
  return int(std::floor(angle / TAU * TURN_FRAMES + 0.5f)) & (TURN_FRAMES - 1);
}

// The frame of a flipping coin or disc for this visible share of its width.
int flip_of(float wide) {
  // Looks for the frame with the closest width. The sign of `wide` is dropped, so the back of a
  // coin looks like its front.
  int best = 0;
  for (int i = 1; i < FLIP_FRAMES; ++i)
    if (std::abs(FLIP_WIDTHS[i] - std::abs(wide)) < std::abs(FLIP_WIDTHS[best] - std::abs(wide)))
      best = i;
  return best;
}

}  // namespace

CapsuleMachine::CapsuleMachine() : creature_(make_creature(selected_species())) {
  face(creature_, -0.6f);
  // Makes the shared table now instead of during the first paint.
  pieces();
}

void CapsuleMachine::insert(CapsuleCoin coin) {
  coin_ = coin;
  // A common coin can bring yellow too, so yellow alone doesn't prove that the coin was golden.
  colour_ = coin == CapsuleCoin::gold ? YELLOW : random_.below(int(COLOURS.size()));
}

std::string CapsuleMachine::capsule_colour() const {
  return COLOURS[size_t(colour_)];
}

void CapsuleMachine::play(std::vector<Type> discs) {
  discs_ = std::move(discs);
  // Both clocks start together. A sound at exactly 0 would never play, because a moment has to be
  // later than `sounds_t_`.
  time_ = sounds_t_ = 0;
  fast_ = false;
}

void CapsuleMachine::play_on(float dt) {
  constexpr float HURRY_FACTOR = 3;
  if (!is_playing()) return;
  time_ += dt * (fast_ ? HURRY_FACTOR : 1);
  // True for just one call per moment, however long the step is. Hurried from 0.70 with a dt of
  // 0.05, the clock reaches 0.85, which passes the coin's 0.75; the next call starts at 0.85 and
  // leaves it out.
  auto passed = [this](float moment) { return sounds_t_ < moment && moment <= time_; };
  for (const auto& [at, sound] : SOUNDS)
    if (passed(at)) ::play(sound);
  // The second disc starts 0.14 s after the first and so lands at 5.135, just before ENDS_AT.
  // Further discs have no click of their own.
  if (discs_.size() > 1 && passed(DISC_LANDS_AT + DISC_INTERVAL)) ::play(Sfx::click);
  sounds_t_ = time_;
  // Comes after the sounds, so that a long last step still plays those it passed.
  if (time_ >= ENDS_AT) time_ = -1;
}

void CapsuleMachine::step(float dt) {
  visible_t_ += dt;
  step_creature(creature_, dt);
  // The creature hops from the opening of the capsule to the end, about once every 0.4 s. When the
  // clock returns to -1 it stands on the ground again.
  creature_.lift =
      time_ > CAPSULE_OPENS_AT ? 16 * std::abs(std::sin((time_ - CAPSULE_OPENS_AT) * 8)) : 0;
  bump_ = std::max(0.f, bump_ - 4 * dt);
  // The heap rests during the animation; its shaking is added by paint_heap() and leaves the real
  // positions alone.
  if (!is_playing()) heap_.step(dt);
}

bool CapsuleMachine::take_press(Press press) {
  if (!is_playing() || press != Press::accept) return false;
  hurry();
  return true;
}

Vec2 CapsuleMachine::in_heap(Vec2 at) const {
  // Undoes the steps of painting in reverse order. It uses the place of the last paint, so a touch
  // meets what the player sees. A point 30 machine pixels right of GLOBE is 90 heap units from the
  // centre.
  return ((at - place_.corner) / place_.scale - GLOBE) / HEAP_UNIT;
}

void CapsuleMachine::pointer_down(Vec2 at) {
  if (is_playing()) return hurry();
  heap_.nudge(in_heap(at), 1, random_);
  bump_ = 1;
  ::play(Sfx::click);
}

void CapsuleMachine::pointer_move(Vec2 at) {
  constexpr float GENTLE_POWER = 0.35f;
  if (is_playing()) return;
  heap_.nudge(in_heap(at), GENTLE_POWER, random_);
  bump_ = 1;
}

// ---- How it looks.

CapsuleMachine::Place CapsuleMachine::place(const Canvas& canvas) const {
  constexpr float SHARE_BELOW = 0.35f;  // of the room that is left
  const Rect r = rect().grown(-look().width);
  const float scale = machine_scale(canvas, r.size(), SIZE);
  const Vec2 left_over = r.size() - SIZE * scale;
  // With 100 units of height left over, 65 go above the machine and 35 below. If the machine is
  // 100 too tall, the larger value is -50 rather than -65, so it loses the same at the top and the
  // bottom.
  return {canvas
              .snap({r.x + left_over.x / 2,
                     r.y + std::max(left_over.y / 2, left_over.y * (1 - SHARE_BELOW)), 0, 0})
              .at(),
          scale};
}

void CapsuleMachine::paint(Canvas& canvas, const ControlState& state) const {
  Control::paint(canvas, state);
  // Kept for in_heap(), which has no canvas to work it out from.
  place_ = place(canvas);
  const Rect in = canvas.snap(rect().grown(-look().width));
  const Pieces::Dressed& dress = pumpkin_ ? pieces().pumpkin : pieces().normal;
  canvas.push_clip(in);
  push_machine(canvas, place_.corner, place_.scale);
  // The visible area in pixels of the machine. The room is wider than the machine and needs it to
  // reach the edges.
  const Vec2 from = (in.at() - place_.corner) / place_.scale, size = in.size() / place_.scale;
  paint_room(canvas, {from.x, from.y, size.x, size.y});

  // A second level, so that a touch shakes the machine and what is in it but not the room behind
  // it.
  canvas.push();
  if (bump_ > 0) canvas.move({std::round(std::sin(visible_t_ * 50) * bump_), -std::round(bump_)});
  draw_piece(canvas, dress.body, {});
  draw_piece(canvas, dress.globe, {});
  // The order matters: the heap goes over the back of the globe and under the glass.
  paint_heap(canvas);
  draw_piece(canvas, pieces().glass, {});
  draw_piece(canvas, dress.dome, {});
  if (pumpkin_) {
    Look flicker;
    flicker.tint = Colour{}.alpha(0.75f + 0.25f * std::sin(visible_t_ * 6));
    draw_piece(canvas, pieces().face, {}, flicker);
  }
  // Two full turns that end on frame 0, as 2 * DIAL_FRAMES leaves no remainder. The dial therefore
  // rests in the same position before, after and without a coin.
  int dial =
      int(smooth(share(time_, SHAKE_STARTS_AT, DIAL_STOPS_AT)) * 2 * DIAL_FRAMES) % DIAL_FRAMES;
  draw_turn(canvas, pieces().dial, DIAL + Vec2{DIAL_SIZE, DIAL_SIZE} / 2, DIAL_SIZE, dial);
  if (is_playing()) {
    paint_coin(canvas);
    paint_capsule(canvas);
    paint_flash(canvas);
    paint_discs(canvas);
  }
  canvas.pop();
  canvas.pop();
  canvas.pop_clip();
}

void CapsuleMachine::paint_room(Canvas& canvas, const Rect& seen) const {
  constexpr float HALF_WIDTH = 180, WALL_HEIGHT = 240;
  const Pieces::Dressed& dress = pumpkin_ ? pieces().pumpkin : pieces().normal;
  draw_piece(canvas, dress.wall, {GLOBE.x - HALF_WIDTH, ROOM_ROW - WALL_HEIGHT});
  draw_piece(canvas, dress.floor, {GLOBE.x - HALF_WIDTH, ROOM_ROW});
  for (float x = std::floor(seen.x); x < seen.right(); x += PENNANTS_STEP)
    draw_piece(canvas, dress.pennants, {x, std::floor(seen.y) + 3});

  constexpr float CREATURE_X = -18, CREATURE_Y = 170;
  // The creature stands left of the machine but moves in when the view is narrow, to stay 16
  // pixels from its edge.
  draw_creature(canvas, creature_, {std::round(std::max(seen.x + 16, CREATURE_X)), CREATURE_Y}, 1);
  const float right = std::min(seen.right() - 26, SIZE.x + 16);
  draw_turn(canvas, pieces().dropped[1], {right, 166}, FALLING_SIZE, 2);
  draw_turn(canvas, pieces().dropped[pumpkin_ ? 5 : YELLOW], {right + 11, 169}, FALLING_SIZE, 14);
}

// While the dial turns, the capsules shake.
void CapsuleMachine::paint_heap(Canvas& canvas) const {
  const float shaken =
      time_ > SHAKE_STARTS_AT && time_ < SHAKE_ENDS_AT ? 3 * std::sin(55 * time_) : 0;
  float i = 0;
  for (const HeapCapsule& c : heap_.capsules()) {
    // The index shifts the phase, so that neighbours don't sway in step.
    Vec2 sway{1.5f * std::cos(0.8f * visible_t_ + i), 1.5f * std::sin(0.9f * visible_t_ + 2 * i)};
    // Even and odd capsules shake in opposite directions sideways, and all move down together.
    Vec2 shake{int(i) % 2 ? -shaken : shaken, 0.4f * std::abs(shaken)};
    size_t colour = size_t(c.colour) % (pumpkin_ ? PUMPKIN_COLOURS.size() : COLOURS.size());
    draw_turn(canvas, pumpkin_ ? pieces().spooky[colour] : pieces().small[colour],
              GLOBE + (c.at + sway + shake) * HEAP_UNIT, SMALL_SIZE, turn_of(c.angle));
    ++i;
  }
}

void CapsuleMachine::paint_coin(Canvas& canvas) const {
  if (time_ >= COIN_GONE_AT) return;
  constexpr Vec2 START{113, 20};
  const PictureId coin = coin_ == CapsuleCoin::gold ? pieces().coin_gold : pieces().coin;
  if (time_ < COIN_LANDS_AT) {
    float way = smooth(share(time_, 0, COIN_LANDS_AT));
    // Half a sine wave lifts the path by up to 23 pixels in its middle and by nothing at either
    // end.
    Vec2 at = mix(START, SLOT, way) - Vec2{0, 23 * std::sin(way * TAU / 2)};
    draw_turn(canvas, coin, at, COIN_SIZE, flip_of(std::cos(18 * time_)));
    return;
  }
  // The coin slides edgewise into the slot.
  const float in = share(time_, COIN_LANDS_AT, COIN_GONE_AT) * COIN_SIZE;
  // The clip ends at the height of the slot. The coin starts with its lower edge there and moves
  // down by its own size, so it vanishes bit by bit.
  canvas.push_clip({SLOT.x - COIN_SIZE, SLOT.y - COIN_SIZE, 2 * COIN_SIZE, COIN_SIZE});
  draw_turn(canvas, coin, SLOT + Vec2{0, in - COIN_SIZE / 2}, COIN_SIZE, FLIP_FRAMES - 2);
  canvas.pop_clip();
}

void CapsuleMachine::paint_capsule(Canvas& canvas) const {
  constexpr float DROP_HEIGHT = 60, RISE_HEIGHT = 40, OPEN_GAP = 13;
  if (time_ < CAPSULE_DROPS_AT) return;
  const size_t colour = size_t(colour_);
  if (time_ < CAPSULE_LANDS_AT) {
    // Squaring makes the fall speed up: after half the time it has covered a quarter of the 60
    // pixels and is still 45 above the tray.
    float fallen = share(time_, CAPSULE_DROPS_AT, CAPSULE_LANDS_AT);
    draw_turn(canvas, pieces().dropped[colour], TRAY - Vec2{0, DROP_HEIGHT * (1 - fallen * fallen)},
              FALLING_SIZE, turn_of(3 * (time_ - CAPSULE_DROPS_AT)));
  } else if (time_ < CAPSULE_RISES_AT) {
    float since = time_ - CAPSULE_LANDS_AT,
          left = 1 - share(time_, CAPSULE_LANDS_AT, CAPSULE_RISES_AT);
    draw_turn(canvas, pieces().dropped[colour],
              TRAY - Vec2{0, 7 * std::abs(std::sin(9 * since)) * left}, FALLING_SIZE, 0);
  } else if (time_ < CAPSULE_OPENS_AT) {
    float risen = share(time_, CAPSULE_RISES_AT, CAPSULE_OPENS_AT);
    draw_turn(canvas, pieces().rising[colour],
              TRAY + Vec2{std::sin(40 * time_), -RISE_HEIGHT * risen}, LARGE_SIZE,
              std::min(RISING_FRAMES - 1, int(risen * RISING_FRAMES)));
  } else {
    float apart = share(time_, CAPSULE_OPENS_AT, CAPSULE_IS_OPEN_AT);
    // `apart` stays 1 once the capsule is open, which would give LID_FRAMES, one past the last
    // frame.
    int turn = std::min(LID_FRAMES - 1, int(apart * LID_FRAMES));
    // Where the rise ended, so the halves part without a jump.
    Vec2 middle = TRAY - Vec2{0, RISE_HEIGHT};
    draw_turn(canvas, pieces().lids[colour], middle + Vec2{-0.4f, -1} * (OPEN_GAP * apart),
              LARGE_SIZE, turn);
    draw_turn(canvas, pieces().bowls[colour], middle + Vec2{0.4f, 0.6f} * (OPEN_GAP * apart),
              LARGE_SIZE, turn);
  }
}

void CapsuleMachine::paint_flash(Canvas& canvas) const {
  if (time_ < CAPSULE_OPENS_AT || time_ >= FLASH_ENDS_AT) return;
  const float grown = share(time_, CAPSULE_OPENS_AT, FLASH_ENDS_AT);
  const Vec2 middle = TRAY - Vec2{0, 40};
  // The disc grows from 10 to 60 pixels while it fades to nothing.
  draw_pixel_disc(canvas, middle, 10 + 50 * grown, Colour(1, 1, 0.8f, 0.55f * (1 - grown)));
  constexpr int RAYS = 12;
  for (int i = 0; i < RAYS; ++i)
    for (float far = 13 + 43 * grown, end = far + 8; far < end; far += 2) {
      Vec2 at = middle + from_angle(float(i) * TAU / RAYS + 0.2f) * far;
      canvas.box({std::round(at.x), std::round(at.y), 2, 2}, Colour(1, 0.95f, 0.6f, 1 - grown));
    }
}

void CapsuleMachine::paint_discs(Canvas& canvas) const {
  const float count = float(discs_.size());
  for (size_t i = 0; i < discs_.size(); ++i) {
    const float starts = FIRST_DISC_AT + DISC_INTERVAL * float(i);
    if (time_ < starts) continue;
    const float way = share(time_, starts, starts + DISC_FLIGHT_SECONDS);
    // Spreads the discs evenly around the middle: one stays at 0, two end at -11.5 and 11.5.
    const float aside = (float(i) - (count - 1) / 2) * 23 * smooth(way);
    // Starts 40 above the tray, where the capsule opened, flies up in an arc and ends 30 above it.
    const Vec2 at = TRAY + Vec2{aside, -40 - 50 * std::sin(way * TAU / 2) + 10 * way};
    draw_turn(canvas, pieces().discs[size_t(discs_[i])], at, DISC_SIZE,
              way < 0.9f ? flip_of(std::cos(14 * way)) : 0);
  }
}

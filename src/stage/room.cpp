/*
 * Runs an indoor room: it lights the paintings, draws the contents in order of depth and keeps
 * bodies out of walls, rocks, furniture and a closed gate. Positions are relative to the room's
 * centre, y grows downward, and the exit is a gap in the lower wall. `prepare` lights the
 * paintings a few rows at a time, and drawing finishes at once whatever is left. Movement goes
 * from `walk` through `collide` to `keep_within`, which return corrected positions and leave the
 * room unchanged. `step_room` drives the clock and the gate.
 */
#include "stage/room.h"

#include <climits>

#include "stage/ground.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr float EXIT_DEPTH = 40, BEYOND_EXIT = 70;  // before and behind the line of the wall below
constexpr float STUCK_DISTANCE = 0.1f;              // a body that is pushed further was stuck

// --- Light, in flat steps to match the painted style

Colour brighter_of(Colour a, Colour b) {
  // Takes the stronger value of each channel instead of the sum, so overlapping lamps do not burn
  // out the picture.
  return {std::max(a.r, b.r), std::max(a.g, b.g), std::max(a.b, b.b)};
}

Colour light_at(const Room& room, Vec2 at, float steps) {
  Colour light = room.shade;
  for (const Lamp& lamp : room.lamps) {
    constexpr float SLANT = 1.3f;  // of the floor, as it is seen
    // Stretching the vertical distance makes the lit area a flat ellipse: a radius of 130 reaches
    // only 100 up or down.
    Vec2 away{at.x - lamp.at.x, (at.y - lamp.at.y) * SLANT};
    // Also skips lamps of radius 0, by which the next line would divide.
    if (length2(away) >= lamp.radius * lamp.radius) continue;
    // Rounds up to a flat step. At 0.6 of the radius and 6 steps, 0.4 becomes 2.4, then 3, so the
    // light is 0.5.
    float near = std::ceil((1 - length(away) / lamp.radius) * steps) / steps;
    light = brighter_of(light, mix(room.shade, lamp.colour, near));
  }
  return light;
}

// The painting fades into darkness towards its edge.
constexpr Colour DARKNESS{0x0d0b16};

void light_row(const Room& room, Vec2 corner, Pixels& painting, int y) {
  constexpr float LIGHT_STEPS = 6, DUSK_WIDTH = 60;
  for (int x = 0; x < painting.w; ++x) {
    Rgba& pixel = painting.at(x, y);
    if (!pixel.a) continue;
    Vec2 at = Vec2{float(x) + 0.5f, float(y) + 0.5f} * GROUND_SCALE + corner;
    int edge = std::min(x, painting.w - 1 - x);
    // Only the edge on the pixel's own side of the room's centre counts. A painting that lies
    // wholly below the centre therefore does not fade at its upper edge.
    edge = std::min(edge, at.y < 0 ? y : painting.h - 1 - y);
    // The outermost pixels are fully dark. At 25 pixels from the edge, 2.5 steps round up to 3 of
    // 6, so half the lit tone shows.
    float seen = std::min(1.f, std::ceil(float(edge) / DUSK_WIDTH * LIGHT_STEPS) / LIGHT_STEPS);
    Colour light = light_at(room, at, LIGHT_STEPS);
    auto lit = [&](uint8_t tone, float by, float dark) {
      // Lamps brighter than 1 are cut at 255, which would otherwise overflow the byte. The added
      // half rounds to the nearest tone.
      return uint8_t(mix(dark * 255, std::min(255.f, float(tone) * by), seen) + 0.5f);
    };
    pixel = {lit(pixel.r, light.r, DARKNESS.r), lit(pixel.g, light.g, DARKNESS.g),
             lit(pixel.b, light.b, DARKNESS.b), pixel.a};
  }
}

// Lights at most `most` rows. True when everything is done.
bool light_painting(const Room& room, const Painting& painting, int most) {
  // The progress lives behind a pointer, so it can advance although the painting is const. A
  // finished picture is returned as it is: later changes to the lamps do not reach it unless `lit`
  // is reset.
  Painting::Lit& lit = *painting.lit;
  if (lit.picture.w()) return true;
  const Picture* source = picture(painting.picture);
  // Nothing is lost while the source is not available; the next call tries again.
  if (!source) return false;
  // Works on a copy of the source, made when lighting starts. `rows` remembers how far it has come
  // between calls.
  if (lit.pixels.empty()) lit.pixels = source->pixels();
  for (int end = std::min(lit.rows + most, lit.pixels.h); lit.rows < end; ++lit.rows)
    light_row(room, painting.corner, lit.pixels, lit.rows);
  if (lit.rows < lit.pixels.h) return false;
  lit.picture.replace(std::move(lit.pixels));
  return true;
}

void draw_painting(Canvas& canvas, const Room& room, const Painting& painting) {
  // Enough for any painting in one go, yet small enough that adding `rows` to it does not
  // overflow.
  if (light_painting(room, painting, INT_MAX / 2))
    canvas.picture(painting.lit->picture, painting.corner, {}, GROUND_SCALE);
}

// The light on an object, from its foot.
Colour light_on(const Room& room, Vec2 foot, Colour tint = {}) {
  // With so many steps the light is practically smooth. An object gets a single tone, so it would
  // visibly jump between coarse steps as it moves.
  Colour light = light_at(room, foot, 1000);
  return {tint.r * light.r, tint.g * light.g, tint.b * light.b, tint.a};
}

// --- Contents

void draw_on_foot(Canvas& canvas, const Picture& picture, Vec2 foot, const Look& look) {
  float w = look.part.w > 0 ? look.part.w : float(picture.w());
  float h = look.part.h > 0 ? look.part.h : float(picture.h());
  // Foot and pivot are both whole pixels, so objects stay on the grid of the ground.
  canvas.picture(picture, on_ground_pixel(foot), {std::floor(w / 2), h}, GROUND_SCALE, 0, look);
}

void draw_furniture(Canvas& canvas, const Room& room, const Furniture& piece) {
  const Picture* shown = picture(piece.picture);
  if (!shown) return;
  Look look;
  look.tint = light_on(room, piece.foot, piece.tint);
  draw_on_foot(canvas, *shown, piece.foot, look);
}

void draw_gate(Canvas& canvas, const Room& room, const Gate& gate) {
  const Picture *bars = picture(gate.bars), *frame = picture(gate.frame);
  if (!bars || !frame) return;
  Vec2 foot{gate.at.centre().x, gate.at.bottom()};
  Look look;
  look.tint = light_on(room, foot);
  // The bars rise: their top rows are cut off and the rest is drawn higher by as much. With bars
  // 40 high and a quarter open, rows 10 to 39 show, ending 10 pixels above the foot.
  float hidden = std::round(gate.open * float(bars->h()));  // behind the beam
  // A fully raised gate must be skipped, because draw_on_foot takes a part of zero height for the
  // whole picture.
  if (hidden < float(bars->h())) {
    look.part = {0, hidden, float(bars->w()), float(bars->h()) - hidden};
    float aside = std::round(1.4f * gate.shake * std::sin(60 * room.time));
    draw_on_foot(canvas, *bars, foot + Vec2{aside, -hidden} * GROUND_SCALE, look);
  }
  // The frame is drawn whole and after the bars, so that its beam covers them.
  look.part = {};
  draw_on_foot(canvas, *frame, foot, look);
}

// A pulsing light, and motes that rise out of it.
void draw_beacon(Canvas& canvas, const Room& room, const Beacon& beacon) {
  constexpr int MOTE_COUNT = 5;
  constexpr float MOTE_HEIGHT = 60, MOTE_SPEED = 26;
  float beat = std::sin(4 * room.time);
  canvas.place({0, LAYER_FLOOR});
  for (float share : {1.f, 0.7f, 0.4f})
    draw_pool(canvas, beacon.at, share * (beacon.radius * 1.5f + 4 * beat),
              beacon.colour.alpha(0.2f));
  draw_ripple(canvas, beacon.at, beacon.radius, beacon.colour.alpha(0.7f), Ripple::whole);
  // The glow lies on the floor, but the motes and the floating picture are sorted by depth with
  // the things standing in the room.
  canvas.place({0, LAYER_WORLD, beacon.at.y});
  for (int i = 0; i < MOTE_COUNT; ++i) {
    float turn = room.time + TAU * float(i) / MOTE_COUNT;
    float up = std::fmod(room.time * MOTE_SPEED + 23 * float(i), MOTE_HEIGHT);
    Vec2 around = Vec2{std::cos(turn), 0.4f * std::sin(turn)} * beacon.radius * 0.8f;
    draw_pixel_disc(canvas, beacon.at + around - Vec2{0, up}, 3,
                    beacon.colour.alpha(1 - up / MOTE_HEIGHT));
  }
  if (const Picture* floats = picture(beacon.picture))
    draw_on_foot(canvas, *floats,
                 beacon.at - Vec2{0, 4 + 4 * std::sin(3 * room.time + beacon.at.x)}, {});
}

// Calls act(foot, draw) for everything in front of `behind`.
template <class Act>
void each_piece(Canvas& canvas, const Room& room, float behind, Act act) {
  // `draw` refers to the piece by reference and is meant to be called within `act`. It sets no
  // layer itself; that is left to the caller.
  for (const Furniture& piece : room.furniture)
    if (piece.foot.y > behind) act(piece.foot.y, [&] { draw_furniture(canvas, room, piece); });
  if (room.gate && room.gate->at.bottom() > behind)
    act(room.gate->at.bottom(), [&] { draw_gate(canvas, room, *room.gate); });
  // The front painting counts as standing at the lowest line that keep_within allows, so a body in
  // the exit is still behind it.
  if (float wall = room.half.y + BEYOND_EXIT; wall > behind)
    act(wall, [&] { draw_painting(canvas, room, room.front); });
}

}  // namespace

Rect wall_above(const Room& room, float left, float right, float line) {
  constexpr float BEYOND = 1000;
  // A side that touches the room's edge is extended far outside, so no gap remains at the corner.
  // In a room of half width 300, a wall from -300 to -50 becomes -1300 to -50.
  if (left <= -room.half.x) left -= BEYOND;
  if (right >= room.half.x) right += BEYOND;
  float top = -room.half.y - BEYOND;
  return {left, top, right - left, line - top};
}

void step_room(Room& room, float dt) {
  room.time += dt;
  if (!room.gate) return;
  constexpr float OPENING_SECONDS = 1.6f, SHAKE_DECAY = 0.6f;
  Gate& gate = *room.gate;
  if (gate.opens) gate.open = std::min(1.f, gate.open + dt / OPENING_SECONDS);
  // The shaking dies down from 1 in about 1.7 seconds, slightly after the gate has fully opened.
  gate.shake = std::max(0.f, gate.shake - SHAKE_DECAY * dt);
}

void open_gate(Room& room) {
  // A second call changes nothing, so the shaking does not start anew.
  if (!room.gate || room.gate->opens) return;
  room.gate->opens = true;
  room.gate->shake = 1;
}

bool is_at_exit(const Room& room, Vec2 at) {
  constexpr float EXIT_DISTANCE = 16;
  // Has no lower limit, so it stays true for a body that is already in the passage.
  return std::abs(at.x) < room.exit_half && at.y > room.half.y - EXIT_DISTANCE;
}

Vec2 keep_within(const Room& room, Vec2 at, float radius) {
  // Within the exit's width, and from 40 units before the lower wall, a body may go on up to 70
  // units behind it.
  bool leaves = std::abs(at.x) < room.exit_half && at.y > room.half.y - EXIT_DEPTH;
  // The radius must not exceed half the room's width or height, or the limits of the clamps below
  // would cross.
  Vec2 reach = room.half - Vec2{radius, radius};
  at.x = std::clamp(at.x, -reach.x, reach.x);
  at.y = std::clamp(at.y, -reach.y, leaves ? room.half.y + BEYOND_EXIT : reach.y);
  // The body has to fit between the posts with its full width. With an exit half 40 wide and a
  // radius of 12, beyond 28 from the middle it is held inside the room.
  if (std::abs(at.x) > room.exit_half - radius) at.y = std::min(at.y, reach.y);
  for (const Rect& rock : room.rocks) at = push_rect(at, radius, rock);
  if (room.gate && room.gate->open < Gate::PASSABLE) at = push_rect(at, radius, room.gate->at);
  return at;
}

Vec2 collide(const Room& room, Vec2 at, float radius) {
  // Being pushed out of one piece can lead into another or into a wall, hence the second pass.
  // Walls, rocks and gate have the last word after it.
  for (int pass = 0; pass < 2; ++pass) {
    at = keep_within(room, at, radius);
    for (const Furniture& piece : room.furniture)
      if (piece.radius > 0) at = push_disc(at, piece.middle(), piece.radius + radius, {0, 1});
  }
  return keep_within(room, at, radius);
}

bool is_blocked(const Room& room, Vec2 at, float radius) {
  // A place is blocked if `collide` would move a body away from it. The small tolerance keeps
  // rounding errors from counting as a push.
  return distance2(collide(room, at, radius), at) > STUCK_DISTANCE * STUCK_DISTANCE;
}

Vec2 walk(const Room& room, Vec2 from, Vec2 by, float radius) {
  // Short steps, because deeper overlaps would be resolved to the wrong side.
  constexpr float STEP = 9;
  // A move of 30 units becomes 4 steps of 7.5. Without any movement one step remains, which still
  // pushes the body out of overlaps.
  int steps = std::max(1, int(std::ceil(length(by) / STEP)));
  for (int i = 0; i < steps; ++i) {
    Vec2 next = collide(room, from + by / float(steps), radius);
    // Stops before a step that would leave a free body stuck. One that is already stuck may go on,
    // or it could never get out.
    if (is_blocked(room, next, radius) && !is_blocked(room, from, radius)) break;
    from = next;
  }
  return from;
}

Vec2 free_spot(const Room& room, Vec2 near, float radius) {
  constexpr float SEARCH_STEP = 12;
  float farthest = length(room.half) * 2;
  near = collide(room, near, radius);  // first moves positions outside the room to its edge
  // Searches in growing rings with about 12 units between the tries. The centre is tried once, the
  // ring at 12 seven times. If no place is free, the corrected start is returned, though it may be
  // blocked.
  for (float far = 0; far < farthest; far += SEARCH_STEP)
    for (float angle = 0; angle < TAU; angle += SEARCH_STEP / std::max(far, 1.f))
      if (Vec2 at = near + from_angle(angle) * far; !is_blocked(room, at, radius)) return at;
  return near;
}

bool wall_between(const Room& room, Vec2 from, Vec2 to) {
  constexpr float STEP = 12;
  auto is_wall = [&](Vec2 at) {
    // Everything outside the room's bounds counts as wall, the passage of the exit included.
    // Furniture does not block the line.
    if (std::abs(at.x) > room.half.x || std::abs(at.y) > room.half.y) return true;
    if (room.gate && room.gate->open < Gate::PASSABLE && room.gate->at.has(at)) return true;
    return std::any_of(room.rocks.begin(), room.rocks.end(),
                       [&](const Rect& rock) { return rock.has(at); });
  };
  int steps = std::max(1, int(std::ceil(distance(from, to) / STEP)));
  // Starts at 1, so the starting point itself is not tested.
  for (int i = 1; i <= steps; ++i)
    if (is_wall(mix(from, to, float(i) / float(steps)))) return true;
  return false;
}

void prepare(const Room& room) {
  constexpr int ROWS_PER_FRAME = 8;
  for (const Furniture& piece : room.furniture) want_picture(piece.picture);
  for (const Beacon& beacon : room.beacons) want_picture(beacon.picture);
  if (room.gate) want_picture(room.gate->bars), want_picture(room.gate->frame);
  // The front has to wait until the back is done, so a call usually lights 8 rows. Calling this in
  // the frames before the room is shown spares draw_room the whole work at once.
  if (light_painting(room, room.back, ROWS_PER_FRAME))
    light_painting(room, room.front, ROWS_PER_FRAME);
}

void draw_room(Canvas& canvas, const Room& room, const Rect& view) {
  canvas.place({0, LAYER_GROUND});
  // The same tone into which the paintings fade, so their edges do not show.
  canvas.box(view, DARKNESS);
  draw_painting(canvas, room, room.back);
  canvas.place({0, LAYER_FLOOR});
  // All shadows go on the floor layer before anything standing is drawn, so none falls across a
  // neighbouring piece.
  for (const Furniture& piece : room.furniture)
    if (piece.radius > 0) draw_shadow(canvas, piece.middle(), piece.radius * 1.4f, 0.8f);
  for (const Beacon& beacon : room.beacons)
    if (beacon.lit) draw_beacon(canvas, room, beacon);
  // Pieces whose foot is not below the line of the upper wall are left out.
  each_piece(canvas, room, -room.half.y, [&](float foot, auto draw) {
    canvas.place({0, LAYER_WORLD, foot});
    draw();
  });
}

void light_up(Creature& creature, const Room& room) {
  constexpr float LIGHT_SHARE = 0.4f;  // in full light or darkness creatures would be hard to see
  // light_on already multiplies by the creature's tint, so its own colour is kept. Apply this once
  // to a fresh tint, as every further call would tint it again.
  creature.tint = mix(creature.tint, light_on(room, creature.at, creature.tint), LIGHT_SHARE);
}

void draw_furniture_before(Canvas& canvas, const Room& room, const Creature& creature) {
  constexpr float COVER_OPACITY = 0.5f;
  // Draws what stands in front of the creature again, at half opacity and only within its outline
  // box. Called after a creature that was drawn over the room, it puts the furniture before it and
  // still lets it show through.
  canvas.push_clip(extent(creature));
  canvas.push();
  canvas.set_fade(COVER_OPACITY);
  each_piece(canvas, room, creature.at.y, [](float, auto draw) { draw(); });
  canvas.pop();
  canvas.pop_clip();
}

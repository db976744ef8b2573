/*
 * Runs the creatures that live around the visible part of the world. step() removes those that are
 * gone, lets new ones come until enough are strolling, and moves them; step_one() waits for the
 * sprites, walks, and calls think() when a pause ends, which picks a target or another pause.
 * Called ones follow call(), step_out() and send_away() instead, hurry, and don't count as
 * strollers. Until invite() has set a pool, none come by themselves. Elements of all_ move when it
 * grows or shrinks, so a pointer from find() must not be kept.
 */
#include "stage/wanderers.h"

#include "stage/layers.h"
#include "stage/scenery.h"

namespace {

constexpr float BODY_RADIUS = 14;
constexpr float SPEED = 37, HURRIED_SPEED = 80;           // world pixels a second
constexpr Vec2 HALF_REALM{340, 180};                      // half the area around its home
constexpr float MARGIN_BEHIND = 110, MARGIN_AHEAD = 380;  // world pixels beyond the view
constexpr float SHINY_CHANCE = 0.03f;
// Seconds at the start in which they appear in place; later they walk in.
constexpr float ARRIVAL_SECONDS = 0.6f;
constexpr float LEAP_SECONDS = 0.45f, LEAP_HEIGHT = 16;
constexpr float GREETING_SECONDS = 2.6f;

bool swims(const Species& species, Liquid liquid) {
  switch (liquid) {
    case Liquid::none:
      return true;
    case Liquid::water:
      return species.has(Type::water);
    case Liquid::lava:
      return species.has(Type::fire);
    case Liquid::swamp:
      return species.has(Type::water) || species.has(Type::poison);
    default:
      return false;
  }
}

// Margins by which a creature must be outside the view to be invisible.
constexpr Rect OUT_OF_SIGHT{-45, -20, 90, 90};
// The point is where the creature stands, with its body above it, so the margin is 20 above the
// view but 90 - 20 = 70 below, and 45 at the sides.
bool shows(const Rect& view, Vec2 foot) {
  return Rect{view.x + OUT_OF_SIGHT.x, view.y + OUT_OF_SIGHT.y, view.w + OUT_OF_SIGHT.w,
              view.h + OUT_OF_SIGHT.h}
      .has(foot);
}

// The area around the view in which creatures live, larger in the direction of its movement.
Rect waiting_area(const Rect& view, Vec2 way) {
  // Moving right with way = {1, 0} adds 380 to the width only; moving left also shifts the left
  // edge by -380, so the area grows ahead in both cases.
  Vec2 ahead = way * MARGIN_AHEAD;
  return {view.x - MARGIN_BEHIND + std::min(0.f, ahead.x),
          view.y - MARGIN_BEHIND + std::min(0.f, ahead.y),
          view.w + 2 * MARGIN_BEHIND + std::abs(ahead.x),
          view.h + 2 * MARGIN_BEHIND + std::abs(ahead.y)};
}

}  // namespace

void Wanderers::invite(std::vector<const Species*> pool, int count) {
  pool_ = std::move(pool);
  // With an empty pool none may come, because choose_species() needs something to pick from.
  count_ = pool_.empty() ? 0 : size_t(count);
  // Called ones stay. The others go at once, and resetting the time lets their successors appear
  // in place for a moment.
  std::erase_if(all_, [](const Wanderer& one) { return !one.called; });
  since_invited_ = 0;
}

void Wanderers::step(float dt, const Rect& view, Vec2 way) {
  view_ = view;
  since_invited_ += dt;
  const Rect realm = waiting_area(view, way);
  // A leaving one is removed as soon as it's out of sight; another called one stays however far
  // the view moves.
  std::erase_if(all_, [&](const Wanderer& one) {
    return one.doing == Wanderer::leaving ? !shows(view, one.body.at)
                                          : !one.called && !realm.has(one.body.at);
  });
  auto strolling =
      std::count_if(all_.begin(), all_.end(), [](const Wanderer& one) { return !one.called; });
  // Counts up even if come() finds no place, so the loop ends; the next step tries again.
  for (; size_t(strolling) < count_; ++strolling) come(realm);
  for (Wanderer& one : all_) step_one(one, dt);
}

Wanderer* Wanderers::find(const Species& species) {
  for (Wanderer& one : all_)
    if (one.body.species == &species) return &one;
  return nullptr;
}

bool Wanderers::may_stand(const Creature& body, Vec2 at) const {
  if (!(world_.collide(at, BODY_RADIUS) == at)) return false;
  return body.species->has(Type::flying) || swims(*body.species, world_.ground.liquid_at(at));
}

// Tests six points up to the target but not the start, so that one standing in a bad place can
// leave it. Over 240 pixels they are 40 apart; obstacles in between are met in walk().
bool Wanderers::can_walk(const Creature& body, Vec2 from, Vec2 to) const {
  constexpr int SAMPLE_COUNT = 6;
  for (int i = 1; i <= SAMPLE_COUNT; ++i)
    if (!may_stand(body, mix(from, to, float(i) / SAMPLE_COUNT))) return false;
  return true;
}

// Demands dry ground even for swimmers, 18 pixels of room on four sides, and 60 pixels to the
// others.
bool Wanderers::is_good_start(Vec2 at) const {
  constexpr float FREE_DISTANCE = 18;
  if (world_.ground.liquid_at(at) != Liquid::none || free_.has(at)) return false;
  for (Vec2 way : {Vec2{}, Vec2{FREE_DISTANCE, 0}, Vec2{-FREE_DISTANCE, 0}, Vec2{0, FREE_DISTANCE},
                   Vec2{0, -FREE_DISTANCE}})
    if (!(world_.collide(at + way, BODY_RADIUS) == at + way)) return false;
  return std::none_of(all_.begin(), all_.end(),
                      [&](const Wanderer& one) { return distance2(one.body.at, at) < 60 * 60; });
}

const Species& Wanderers::choose_species() {
  std::vector<const Species*> missing;
  for (const Species* species : pool_)
    if (!find(*species)) missing.push_back(species);
  return *random_.pick(missing.empty() ? pool_ : missing);
}

void Wanderers::come(const Rect& realm) {
  constexpr float VISIBLE_MARGIN = 60;
  for (int attempt = 0; attempt < 40; ++attempt) {
    Vec2 at{random_.range(realm.x, realm.right()), random_.range(realm.y, realm.bottom())};
    // Soon after invite() they may appear in view; later, places within 60 pixels of it are
    // refused. After 40 failed attempts none comes this time.
    if (since_invited_ > ARRIVAL_SECONDS && view_.grown(VISIBLE_MARGIN).has(at)) continue;
    if (!is_good_start(at)) continue;
    Wanderer& one = all_.emplace_back();
    one.body = make_creature(choose_species(), 1, random_.chance(SHINY_CHANCE));
    one.body.at = one.home = at;
    one.body.bob = random_.range(0, 9);
    face(one.body,
         random_.chance(0.7f) ? PI / 2 + random_.range(-0.8f, 0.8f) : random_.range(0, TAU));
    one.wait_t = random_.range(0.2f, 4);
    return;
  }
}

// Leaves by the nearest edge: in a wide view that starts at x = 0, one at x = 30 goes to -50. The
// 50 and 75 pixels must exceed the margins in shows(), or a leaving creature would arrive and
// still count as visible.
Vec2 Wanderers::outside(Vec2 near) const {
  constexpr float OUTSIDE_DISTANCE = 50, DISTANCE_BELOW = 75;
  float left = near.x - view_.x, right = view_.right() - near.x;
  float up = near.y - view_.y, down = view_.bottom() - near.y;
  float least = std::min({left, right, up, down});
  if (least == left) return {view_.x - OUTSIDE_DISTANCE, near.y};
  if (least == right) return {view_.right() + OUTSIDE_DISTANCE, near.y};
  return {near.x, least == up ? view_.y - OUTSIDE_DISTANCE : view_.bottom() + DISTANCE_BELOW};
}

void Wanderers::call(const Species& species, Vec2 to) {
  Wanderer* one = find(species);
  if (!one) {
    one = &all_.emplace_back();
    one->body = make_creature(species);
    one->body.at = outside(to);
  }
  one->called = true;
  one->doing = Wanderer::walking;
  one->friend_ = 0;
  one->stuck_t = 0;
  one->home = one->target = to;
}

void Wanderers::step_out(const Species& species, Vec2 from, Vec2 to) {
  // This must go first: it makes the creature if needed, so that find() succeeds, and sets a place
  // that `from` then replaces. The leap lets walk() ignore collisions at the start.
  call(species, to);
  Wanderer& one = *find(species);
  one.body.at = from;
  one.leap_t = LEAP_SECONDS;
}

void Wanderers::send_away(const Species& species) {
  Wanderer* one = find(species);
  if (!one) return;
  // Marks even a stroller as called, so that a replacement may come at once and invite() doesn't
  // make it vanish in view.
  one->called = true;
  one->doing = Wanderer::leaving;
  one->target = outside(one->body.at);
}

void Wanderers::send_all_away() {
  for (Wanderer& one : all_)
    if (one.called) send_away(*one.body.species);
}

void Wanderers::rest(Wanderer& one, float least, float most) {
  one.doing = Wanderer::resting;
  one.friend_ = 0;
  one.wait_t = random_.range(least, most);
}

// Walks to a new place, preferably along with the view.
bool Wanderers::stroll(Wanderer& one) {
  // Within 60 pixels of the view's edge or beyond it, home moves to 160 pixels from the creature
  // towards the centre, so that it follows the view.
  constexpr float NEAR = 60, HOME_SHIFT = 160;
  if (!view_.grown(-NEAR).has(one.body.at))
    one.home = one.body.at + direction(view_.centre() - one.body.at) * HOME_SHIFT;
  for (int attempt = 0; attempt < 10; ++attempt) {
    // The division applies to the offset alone, so targets lie up to 170 pixels to the side of
    // home and 90 above or below.
    Vec2 to = one.home + Vec2{random_.range(-HALF_REALM.x, HALF_REALM.x),
                              random_.range(-HALF_REALM.y, HALF_REALM.y)} /
                             2;
    if (distance(to, one.body.at) < 24 || free_.has(to) || !can_walk(one.body, one.body.at, to))
      continue;
    one.target = to;
    one.doing = Wanderer::walking;
    return true;
  }
  return false;
}

// Walks to a creature that rests nearby.
bool Wanderers::visit(Wanderer& one) {
  constexpr float MAX_VISIT_DISTANCE = 260, GREETING_GAP = 12;
  for (const Wanderer& other : all_) {
    if (&other == &one || other.doing != Wanderer::resting || !other.loaded || other.called)
      continue;
    if (distance(other.body.at, one.body.at) > MAX_VISIT_DISTANCE) continue;
    float aside = one.body.shadow + other.body.shadow + GREETING_GAP;
    Vec2 to = other.body.at + Vec2{one.body.at.x < other.body.at.x ? -aside : aside, 2};
    if (free_.has(to) || !can_walk(one.body, one.body.at, to)) continue;
    one.target = to;
    // Kept as a number, since a pointer into all_ could dangle by the time it arrives.
    one.friend_ = other.body.species->number;
    one.doing = Wanderer::walking;
    return true;
  }
  return false;
}

void Wanderers::leave_free_middle(Wanderer& one) {
  const float beyond = random_.range(30, 160), aside = random_.range(-90, 90);
  bool left = one.body.at.x < free_.centre().x;
  // Home moves as well, so that later strolls start from there. With the area from x = 100 to 300,
  // one at 150 goes to between -60 and 70.
  one.home = one.target = {left ? free_.x - beyond : free_.right() + beyond, one.body.at.y + aside};
  one.doing = Wanderer::walking;
}

void Wanderers::think(Wanderer& one) {
  constexpr float STROLL_CHANCE = 0.5f, VISIT_CHANCE = 0.3f, SHOW_OFF_CHANCE = 0.08f;
  if (one.called) return rest(one, 1, 3);
  if (free_.has(one.body.at)) return leave_free_middle(one);
  // One draw decides: below 0.5 stroll, then up to 0.8 visit, above 0.92 the attack clip.
  // Otherwise, or if no way is found, it just rests.
  float mood = random_.unit();
  if (mood < STROLL_CHANCE && stroll(one)) return;
  if (mood >= STROLL_CHANCE && mood < STROLL_CHANCE + VISIT_CHANCE && visit(one)) return;
  if (mood > 1 - SHOW_OFF_CHANCE) do_once(one.body, Clip::attack);
  rest(one, 1.5f, 5);
}

// Both face each other and greet.
void Wanderers::arrive(Wanderer& one) {
  // Must be read before rest(), which clears it. If the friend no longer rests, the visitor pauses
  // without a greeting.
  const int number = std::exchange(one.friend_, 0);
  rest(one, 1, 4);
  if (one.called) face(one.body, PI / 2);
  for (Wanderer& other : all_) {
    if (other.body.species->number != number || &other == &one) continue;
    if (other.doing != Wanderer::resting) return;
    Vec2 way = other.body.at - one.body.at;
    face(one.body, angle(way));
    face(other.body, angle(-way));
    for (Wanderer* both : {&one, &other}) {
      both->doing = Wanderer::greeting;
      both->wait_t = GREETING_SECONDS;
    }
    one.leap_t = LEAP_SECONDS;
    return;
  }
}

// The velocity that keeps a distance from others.
Vec2 Wanderers::make_room(const Wanderer& one) const {
  constexpr float PUSH_SPEED = 30, NEAR = 6;
  Vec2 push;
  for (const Wanderer& other : all_) {
    if (&other == &one || !other.loaded) continue;
    Vec2 apart = one.body.at - other.body.at;
    apart.y *= 0.5f;  // smaller vertical distances are enough
    float room = one.body.shadow + other.body.shadow + NEAR, far = length(apart);
    if (far >= room) continue;
    if (far < 0.1f) apart = {1, 0}, far = 1;
    // With shadows of 10 and 12, room is 28. At a distance of 14 the push is the full 30; at 25 it
    // is 30 * 9 / 28, about 10.
    push += apart / far * (PUSH_SPEED * std::min(1.f, 3 * (room - far) / room));
    // Walking creatures pass each other on the same side.
    if (one.doing == Wanderer::walking) push += Vec2{-apart.y, apart.x} / far * (PUSH_SPEED * 0.8f);
  }
  return push;
}

// Runs for resting and greeting ones too, so that they step aside for others.
void Wanderers::walk(Wanderer& one, float dt) {
  constexpr float STUCK_SECONDS = 1.2f;
  bool hurries = one.called || one.doing == Wanderer::leaving;
  Vec2 way = one.target - one.body.at;
  float left = length(way), step = (hurries ? HURRIED_SPEED : SPEED) * dt;
  bool goes = one.doing == Wanderer::walking || one.doing == Wanderer::leaving;
  Vec2 wish = goes ? direction(way) * std::min(step, left) : Vec2{};
  Vec2 by = wish + make_room(one) * dt;
  Vec2 before = one.body.at, next = world_.walk(before, by, BODY_RADIUS);
  if (one.leap_t > 0 && one.called) next = before + by;  // leaps ignore collisions
  // Hurried ones may cross liquids that don't suit them; others stay where they are if may_stand()
  // refuses.
  if (hurries || may_stand(one.body, next)) one.body.at = next;
  float came = distance(before, one.body.at);
  if (came > 0.15f * step && goes) face(one.body, angle(one.body.at - before));
  move_legs(one.body, length(by) > 0.3f * step, came, dt);
  if (!goes) return;
  one.stuck_t = came < 0.3f * step ? one.stuck_t + dt : 0;
  if (left <= step + 1 || (one.friend_ && left < 8)) {
    if (one.doing != Wanderer::leaving) return arrive(one);
    one.target = outside(one.body.at);  // because the view has moved on
  }
  // Strollers give up after 1.2 seconds with less than 0.3 of the expected progress. Hurried ones
  // jump up to 60 pixels: with 200 left they cover 60 / 200 = 0.3 of the way.
  if (one.stuck_t < STUCK_SECONDS) return;
  one.stuck_t = 0;
  if (!hurries) return rest(one, 0.3f, 1);
  // Called creatures always reach their target, even through obstacles.
  one.body.at = mix(one.body.at, one.target, std::min(1.f, 60 / std::max(left, 1.f)));
}

void Wanderers::step_one(Wanderer& one, float dt) {
  if (!one.loaded) {
    if (!is_loaded(one.body)) return;
    one.loaded = true;
    // Sprites that load late would make it pop up in view, so it starts outside and walks to the
    // place it was given.
    if (since_invited_ > ARRIVAL_SECONDS && !one.called && view_.has(one.body.at)) {
      one.target = one.body.at;
      one.body.at = outside(one.body.at);
      one.doing = Wanderer::walking;
    }
  }
  one.leap_t = std::max(0.f, one.leap_t - dt);
  // Zero at the start and end of the leap, and 16 halfway, at leap_t = 0.225.
  one.body.lift = LEAP_HEIGHT * std::sin(PI * one.leap_t / LEAP_SECONDS);
  walk(one, dt);
  step_creature(one.body, dt);
  if (one.doing != Wanderer::resting && one.doing != Wanderer::greeting) return;
  float before = one.wait_t;
  one.wait_t -= dt;
  constexpr float ANSWER_WAIT = GREETING_SECONDS - 0.7f;  // the other one hops a moment later
  if (one.doing == Wanderer::greeting && before > ANSWER_WAIT && one.wait_t <= ANSWER_WAIT)
    one.leap_t = LEAP_SECONDS;
  if (one.wait_t <= 0) think(one);
}

void Wanderers::draw(Canvas& canvas, const Rect& view, Daytime daytime) const {
  for (const Wanderer& one : all_) {
    if (!one.loaded || !extent(one.body).grown(20).meets(view)) continue;
    // Works on a copy, so that what is adjusted for drawing doesn't reach the simulation.
    Creature body = one.body;
    stand_on(body, world_.ground);
    canvas.place({0, LAYER_WORLD, body.at.y});
    draw_creature(canvas, body);
    draw_grass_before(canvas, world_, body);
    const LocalLight light = light_at(world_.ground, view, body.at, daytime);
    if (light.colour.a <= 0) continue;
    Look shape;
    shape.tint = light.colour;
    shape.flash = 1;
    canvas.push();
    canvas.set_glow(light.added);
    draw_grass_before(canvas, world_, body, shape);
    canvas.pop();
  }
}

/*
 * Keeps a few creatures strolling along an edge. The constructor spreads the species picked by
 * `friends` over the width, `step` moves and turns them, and `paint` draws them on the lower edge.
 * Each has its own stretch of the width, which keeps their walks apart.
 */
#include "menu/onlookers.h"

#include <algorithm>

#include "content/roles.h"
#include "engine/contains.h"
#include "engine/ui/ui.h"
#include "menu/page.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "stage/tiles.h"

namespace {

constexpr float PIXEL = 2;                                    // units
constexpr float WALKING_SPEED = 30;                           // units a second
constexpr float MIN_REST_SECONDS = 4, MAX_REST_SECONDS = 14;  // seconds between two walks

// The selected creature, the favourites, and some other species.
std::vector<const Species*> friends(size_t count) {
  std::vector<const Species*> all{&selected_species()};
  auto invite = [&](int number) {
    const Species* species = find_species(number);
    // Skips unknown and unpainted species, and everyone once the group is full. If the lists run
    // out, the group stays smaller than `count`.
    if (!species || !species->painted || all.size() == count) return;
    if (!contains(all, species)) all.push_back(species);
  };
  for (int number : saved().card_species) invite(number);
  for (int number : roles().menu_backdrop) invite(number);
  return all;
}

}  // namespace

Onlookers::Onlookers(size_t count) : random_(fresh_seed()) {
  for (const Species* species : friends(count)) {
    // Four places give 0.125, 0.375, 0.625 and 0.875. The goal equals the position, so all start
    // at rest.
    const float x = (float(friends_.size()) + 0.5f) / float(count);
    friends_.push_back(
        {make_creature(*species), x, x, random_.range(MIN_REST_SECONDS, MAX_REST_SECONDS)});
  }
}

void Onlookers::step(float dt) {
  const Rect r = rect();
  const Control* chosen = ui()->focus();
  for (size_t i = 0; i < friends_.size(); ++i) {
    Friend& one = friends_[i];
    if ((one.rest_t -= dt) < 0) {
      one.rest_t = random_.range(MIN_REST_SECONDS, MAX_REST_SECONDS);
      // Of four, the one with index 1 picks a goal between 1.2 / 4 = 0.3 and 1.8 / 4 = 0.45.
      one.goal = (float(i) + random_.range(0.2f, 0.8f)) / float(friends_.size());
    }
    // The step is signed and never longer than the remaining way, so nobody overshoots.
    const float far = (one.goal - one.x) * r.w,
                came = std::clamp(far, -WALKING_SPEED * dt, WALKING_SPEED * dt);
    // Within one unit of the goal it stands. With a width of 0 `far` is 0 as well, so the division
    // below is not reached.
    const bool walks = std::abs(far) > 1;
    if (walks) one.x += came / r.w;
    const Vec2 at{r.x + one.x * r.w, r.bottom()};
    if (walks) {
      face(one.creature, far > 0 ? 0 : PI);
    } else if (chosen) {
      face(one.creature, angle(chosen->rect().centre() - at));
    }
    move_legs(one.creature, walks, std::abs(came) / PIXEL * GROUND_SCALE, dt);
    step_creature(one.creature, dt);
  }
}

void Onlookers::paint(Canvas& canvas, const ControlState&) const {
  const Rect r = rect();
  // Rounding to multiples of `PIXEL` moves the sprites in whole pixels of their own.
  for (const Friend& one : friends_)
    draw_creature(canvas, one.creature,
                  {std::round((r.x + one.x * r.w) / PIXEL) * PIXEL, r.bottom()}, PIXEL);
}

void add_onlookers(Control& page, size_t count) {
  page.sketch(PAGE_AREA.x, PAGE_AREA.y).add<Onlookers>(count).spot({912, -44, 300, 46});
}

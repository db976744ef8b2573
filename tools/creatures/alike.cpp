/*
 * Finds species whose outlines are too much alike. Each is painted idle from two views, and the
 * pixels it covers become one set of bits; this runs on all cores, each species filling its own
 * slot. Then the chosen ones are held against all others in turn, and the pairs that share too
 * much are listed, worst first.
 */
#include "creatures/alike.h"

#include <algorithm>
#include <bitset>

#include "creatures/on_all_cores.h"
#include "creatures/sheet.h"

namespace {

constexpr int VIEWS[] = {0, 2};  // from ahead and from the side
constexpr size_t SIDE = Relief::SIDE;
using Outline = std::bitset<std::size(VIEWS) * SIDE * SIDE>;

struct Shown {
  Outline outline;
  float size = 0;
};

Shown show(const Species& species, Relief& relief) {
  Shown shown;
  Look look = fitted(species.look, relief);
  for (size_t view = 0; view < std::size(VIEWS); ++view) {
    Plate plate = paint(look, relief, IDLE, 0, VIEWS[view]);
    for (int y = 0; y < plate.h; ++y)
      for (int x = 0; x < plate.w; ++x)
        if (plate.at(x, y)) {
          // Plates are laid foot on foot, so that outlines are compared at the same stance
          // wherever the foot is within a plate.
          size_t row = size_t(y - plate.foot_y + Relief::FOOT_Y);
          shown.outline.set((view * SIDE + row) * SIDE + size_t(x - plate.foot_x + Relief::FOOT_X));
        }
  }
  shown.size = float(shown.outline.count());
  return shown;
}

float shared(const Shown& a, const Shown& b) {
  float both = float((a.outline & b.outline).count());
  // The share is what both cover, divided by what either covers: 300 and 200 pixels with 100 in
  // common give 100 / 400 = 0.25. The 1 keeps two empty outlines from dividing by zero.
  return both / std::max(1.0f, a.size + b.size - both);
}

}  // namespace

Resemblance compare_outlines(const std::vector<Species>& all,
                             const std::vector<const Species*>& chosen) {
  std::vector<Shown> shown(all.size());
  on_all_cores(all.size(), [&](size_t i, Relief& relief) { shown[i] = show(all[i], relief); });

  Resemblance found;
  std::vector<bool> done(all.size());
  for (const Species* one : chosen) {
    // The index comes from the address, so `chosen` must point into `all` itself and not to
    // copies.
    size_t i = size_t(one - all.data());
    Pair nearest{one, nullptr, 0};
    for (size_t j = 0; j < all.size(); ++j) {
      bool kin = all[j].family == one->family;
      bool next_stage = all[j].copied == one->dex || one->copied == all[j].dex;
      if (i == j || (kin && !next_stage)) continue;
      Pair pair{&all[std::min(i, j)], &all[std::max(i, j)], shared(shown[i], shown[j])};
      if (!kin && pair.share > nearest.share) nearest = {one, &all[j], pair.share};
      // This comes after the search for the nearest, which must see every stranger, even one whose
      // pair is already listed.
      if (done[j]) continue;  // named already
      if (kin && pair.share > MAX_SHARED_BY_STAGES) found.barely_grown.push_back(pair);
      if (!kin && pair.share > MAX_SHARED_BY_STRANGERS) found.strangers.push_back(pair);
    }
    done[i] = true;
    if (nearest.other) found.nearest.push_back(nearest);
  }
  auto worse = [](const Pair& a, const Pair& b) { return a.share > b.share; };
  std::stable_sort(found.strangers.begin(), found.strangers.end(), worse);
  std::stable_sort(found.barely_grown.begin(), found.barely_grown.end(), worse);
  return found;
}

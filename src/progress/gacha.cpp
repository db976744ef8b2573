/*
 * Draws creatures from banners and settles price, refunds and pity in the save. `pull` takes the
 * payment, builds a `Banner` from the species and what is owned, and chooses a rarity for each
 * draw; `draw_one` turns it into a creature, which may have another rarity. Each draw updates the
 * list of missing creatures, so the odds shift within a series. The functions that only report
 * odds build a `Banner` of their own and so follow the current save.
 */
#include "progress/gacha.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <span>

#include "content/roles.h"
#include "content/species.h"
#include "engine/random.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "progress/super_moves.h"

namespace {

using Pool = std::vector<const Species*>;

constexpr float MAX_MISSING_CHANCE = 0.5f;

// Indexed by banner number, so the first row belongs to the Halloween banner and the others to the
// regions in order.
constexpr struct {
  Colour left, right;
} COLOURS[REGION_COUNT + 1] = {
    {Colour(0x3b1f5c), Colour(0xc0581a)}, {Colour(0x5b2f8f), Colour(0x1f6f7a)},
    {Colour(0xb07a1c), Colour(0x27428c)}, {Colour(0x9a2f2f), Colour(0x1a4f9a)},
    {Colour(0x3b2f9a), Colour(0x9a2f78)}, {Colour(0x2b2f3b), Colour(0x5f6fa0)},
    {Colour(0x2f62a8), Colour(0xa8304f)}, {Colour(0xc76a2a), Colour(0x2a8f93)},
    {Colour(0x8f2f8f), Colour(0x2f6fcf)}, {Colour(0xc0581a), Colour(0x5a2fa0)},
};

int roll_rarity(Random& random, int lowest) {
  const auto possible = std::span(PULL_RATES).subspan(size_t(lowest - 1));
  // The rarity is recovered from the address of the chosen weight, so `weighted` has to return a
  // reference into `possible`. With 4 as the lowest, the weights 6.5 and 1.5 remain, and index 1
  // means rarity 5.
  return lowest + int(&random.weighted(possible, std::identity()) - possible.data());
}

template <class Test>
Pool only(const Pool& pool, Test test) {
  Pool some;
  std::copy_if(pool.begin(), pool.end(), std::back_inserter(some),
               [&](const Species* species) { return test(*species); });
  return some;
}

// The species of a banner, sorted by rarity.
struct Banner {
  // `missing` shrinks as `draw_one` gives creatures away; the other pools stay as they were built.
  Pool all, missing;
  std::array<Pool, RARITY_COUNT> of_rarity;

  explicit Banner(int number) : all(region_pool(number)) {
    missing = only(all, [](const Species& s) { return !owns(s.number); });
    for (const Species* species : all) of_rarity[size_t(species->rarity - 1)].push_back(species);
  }
  const Pool& near(int rarity) const {  // the banner may have none of that rarity
    // Searches outwards and tries the lower neighbour first: for rarity 3 the order is 3, 2, 4, 1,
    // 5. As this reaches all rarities, `all` is returned only if the banner is empty.
    for (int away : {0, -1, 1, -2, 2, -3, 3, -4, 4}) {
      int i = rarity - 1 + away;
      if (i >= 0 && i < RARITY_COUNT && !of_rarity[size_t(i)].empty()) return of_rarity[size_t(i)];
    }
    return all;
  }
  float missing_chance() const {
    // Also avoids a division by zero, since an empty banner has nothing missing. The cube keeps
    // the chance low for a long time: with 30 of 60 owned it is 0.5 * 0.125, about 6 %, and with
    // 59 of 60 about 48 %.
    if (missing.empty()) return 0;
    return MAX_MISSING_CHANCE *
           std::pow(float(all.size() - missing.size()) / float(all.size()), 3.f);
  }
  float shiny_rate() const { return missing.empty() ? COMPLETE_SHINY_CHANCE : SHINY_CHANCE; }
};

bool owns_shiny(const Species& species) {
  auto found = saved().owned.find(species.number);
  return found != saved().owned.end() && found->second.shiny;
}

struct Draw {
  int wanted;  // rarity
  // Creatures that are still missing come first, even in place of a legendary one. Only the last
  // pull of a series, and the one that pity decides, keep a drawn rarity of 4 or 5.
  bool keeps_rarity;
};

// Picks by rarity first, then perhaps swaps for a missing creature, and then perhaps for one whose
// shiny form isn't owned. `pool` follows the first swap, so that the second stays within the same
// rarity.
PullResult draw_one(Banner& banner, Draw draw, Random& random) {
  const Pool* pool = &banner.near(draw.wanted);
  const Species* species = random.pick(*pool);
  if (random.chance(banner.missing_chance())) {
    // A draw that keeps a rarity of 4 can only be swapped for a missing creature of 4 or 5. If
    // there is none, the first pick stands.
    int lowest = draw.keeps_rarity && draw.wanted >= 4 ? draw.wanted : 1;
    Pool missing = only(banner.missing, [&](const Species& s) { return s.rarity >= lowest; });
    if (!missing.empty()) {
      species = random.pick(missing);
      pool = &banner.near(species->rarity);
    }
  }

  bool shiny = random.chance(banner.shiny_rate()) && species->has_shiny;
  if (shiny && owns_shiny(*species)) {
    // A shiny form that is owned already passes to another species of the same rarity. If all of
    // those are owned too, the pull becomes a plain one of the species picked before.
    Pool others = only(*pool, [](const Species& s) { return s.has_shiny && !owns_shiny(s); });
    shiny = !others.empty();
    if (shiny) species = random.pick(others);
  }

  // The creatures of a pool share one rarity, so the first can speak for all. The pool must not be
  // empty, which `pull` ensures by turning away empty banners.
  PullResult result{.species = species->number, .shiny = shiny, .rarity = pool->front()->rarity};
  // Erased at once, so that a second copy in the same series counts as owned and is refunded. A
  // shiny one is new in any case and brings no refund.
  bool missed = std::erase(banner.missing, species) > 0;
  result.is_new = shiny || missed;
  if (!result.is_new) result.refund = PULL_REFUNDS[size_t(result.rarity - 1)];
  return result;
}

Type give_crystal(Save& save, Random& random) {
  std::vector<Type> locked;
  for (int i = 0; i < TYPE_COUNT; ++i)
    if (!super_move_unlocked(Type(i))) locked.push_back(Type(i));
  // With all super moves unlocked, the won crystal is dropped without a substitute.
  if (locked.empty()) return Type::none;
  Type type = random.pick(locked);
  save.stats[super_move_crystal_of(type)] = 1;
  return type;
}

}  // namespace

std::vector<const Species*> region_pool(int banner) {
  Pool pool;
  for (const Species& species : all_species())
    if (species.painted && (banner ? species.region == banner : species.has(Type::ghost)))
      pool.push_back(&species);
  return pool;
}

int next_banner(int banner, int step) {
  // Adding the count keeps the left side of the remainder from going negative: one step back from
  // 1 is (0 - 1 + 9) % 9 + 1 = 9.
  return (banner - 1 + step + REGION_COUNT) % REGION_COUNT + 1;
}

BannerRow banner_row(int banner) {
  BannerRow row{COLOURS[banner].left, COLOURS[banner].right, {}};
  const std::vector<int>&legends = roles().banner_legendaries, &stars = roles().banner_stars,
        &ghosts = roles().ghost_banner;
  // Wraps to a huge number for banner 0, so it may only be used in the branch for regions. Region
  // 3 has index 2 and takes legendaries 4 and 5 and star 2 from the lists.
  size_t region = size_t(banner - 1);
  if (banner)
    row.creatures = {legends[2 * region], stars[region], legends[2 * region + 1]};
  else
    std::copy_n(ghosts.begin(), row.creatures.size(), row.creatures.begin());
  return row;
}

BannerCount banner_count(int banner) {
  BannerCount count;
  for (const Species* species : region_pool(banner)) {
    count.owned += owns(species->number);
    ++count.total;
    ++count.of_rarity[size_t(species->rarity - 1)];
  }
  return count;
}

int pity_of(int banner) {
  auto found = saved().pity.find(banner);
  return found == saved().pity.end() ? 0 : found->second;
}

bool banner_done(int banner) {
  return Banner(banner).missing.empty();
}

float shiny_rate(int banner) {
  return Banner(banner).shiny_rate();
}

float missing_chance(int banner) {
  return Banner(banner).missing_chance();
}

PullPrice price_of(int n, Payment use) {
  constexpr int TICKET_PRICE = 1, CANDY_PRICE = 5;  // for one pull
  if (use == Payment::candy) return {&Save::candy, CANDY_PRICE * n};
  if (use == Payment::ten_ticket && n == 10) return {&Save::tickets10, 1};
  return {&Save::tickets, TICKET_PRICE * n};
}

bool can_pull(int n, Payment use) {
  const PullPrice price = price_of(n, use);
  // Without the lower limit, zero or a negative number of pulls would have a price that any purse
  // can pay.
  return n >= 1 && saved().*price.purse >= price.amount;
}

Pull pull(int number, int n, Payment use, Random& random) {
  Banner banner(number);
  // Comes before the first change to the save, so a refused pull costs nothing.
  if (banner.all.empty() || !can_pull(n, use)) return {};
  const PullPrice price = price_of(n, use);
  // Judged by what is really paid: a request with a ten-ticket for 3 pulls costs single tickets
  // and gets the ordinary odds.
  const bool purple = price.purse == &Save::tickets10;
  Save& save = change_save();
  save.*price.purse -= price.amount;

  Pull given;
  int& pity = save.pity[number];
  for (int i = 1; i <= n; ++i) {
    ++pity;
    bool last = i == n;
    bool plain_so_far = std::none_of(given.results.begin(), given.results.end(),
                                     [](const PullResult& r) { return r.rarity >= 4; });
    Draw draw{.wanted = 5, .keeps_rarity = last || pity >= PITY_PULLS};
    // From the 90th pull on the wanted rarity stays 5 without a roll. Pity is reset by the rarity
    // that was really drawn, so a banner without legendaries goes on counting.
    if (pity < PITY_PULLS) {
      if (purple && last)
        draw.wanted = random.chance(PURPLE_LEGEND_CHANCE) ? 5 : 4;
      else
        draw.wanted = roll_rarity(random, n == 10 && last && plain_so_far ? 4 : 1);
    }
    PullResult result = draw_one(banner, draw, random);
    if (result.rarity == 5) pity = 0;
    given.coins += result.refund;
    add_owned(result.species, result.shiny);
    given.results.push_back(result);
  }
  save.coins += given.coins;
  save.stats[Stat::pulls] += n;
  // Rolled once for the whole series, not for each creature.
  if (n >= 10 && random.chance(purple ? PURPLE_CRYSTAL_CHANCE : CRYSTAL_CHANCE))
    given.crystal = give_crystal(save, random);
  return given;
}

bool buy_hat() {
  if (saved().has_witch_hat || saved().candy < HAT_PRICE) return false;
  Save& save = change_save();
  save.candy -= HAT_PRICE;
  save.has_witch_hat = save.wears_witch_hat = true;
  return true;
}

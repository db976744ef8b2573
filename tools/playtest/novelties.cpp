/*
 * Measures how steadily a career brings something new, by comparing totals from the save before
 * and after each run. The constructor takes the first totals, note() books the differences under
 * the current hour of play, and print() writes the table. Each entry of kinds_ belongs to the row
 * of ROWS with the same index, so the two must keep the same order and length.
 */
#include "playtest/novelties.h"

#include <algorithm>
#include <cstdio>

#include "progress/achievements.h"
#include "progress/capsules.h"
#include "progress/collection.h"
#include "progress/medals.h"
#include "progress/profile.h"
#include "progress/save.h"

namespace {

template <class Goals>
int earned(const Goals& goals) {
  return int(std::ranges::count_if(goals, [](const auto& goal) { return is_earned(goal); }));
}

// `count` returns the total so far, not the gain; note() forms the difference.
struct Row {
  const char* name;
  int (*count)();
  bool bought = false;  // with coins, which every run brings: doesn't count as something new
};
// A new row needs no other change, as the constructor makes a kind for each. Names of more than 20
// characters would shift the columns of the table.
constexpr Row ROWS[] = {
    {"creatures", owned_count},
    {"alternate colours",
     [] {
       return int(
           std::ranges::count_if(saved().owned, [](const auto& one) { return one.second.shiny; }));
     }},
    {"upgrades",
     [] {
       int bought = 0;
       for (const auto& [species, levels] : saved().upgrades) bought += up_total(species);
       return bought;
     },
     true},
    {"moves from capsules", capsules_ever_drawn},
    {"super moves", type_medals},
    {"achievements", [] { return earned(all_achievements()); }},
    {"titles", [] { return int(earned_titles().size()); }},
    {"event medals", [] { return earned(MEDALS); }},
    {"challenges beaten", [] { return int(saved().challenges.done.size()); }},
    {"minutes survived", [] { return saved().stats[Stat::best_time] / 60; }},
    {"tower floors", [] { return saved().tower.best; }},
    {"evolved moves", [] { return int(saved().evolved_moves.size()); }},
    {"fusion recipes", [] { return int(saved().fusions.size()); }},
    {"held items", [] { return int(saved().found_items.size()); }},
    {"legends beaten", [] { return int(saved().legends.size()); }},
};

// Dividing by 3600.0 keeps the fraction: 5400 seconds are 1.5 hours.
double hours_played() {
  return saved().stats[Stat::total_time] / 3600.0;
}

}  // namespace

Novelties::Novelties() : hours_(hours_played()) {
  for (const Row& row : ROWS) kinds_.push_back({.count = row.count()});
}

// Something new ends the gap, and the hours of that run aren't added to it. Three runs of half an
// hour, with news only in the third, give 0.5, 1.0 and 0, so the longest stays 1.0. A gap still
// open at the end counts too.
void Novelties::wait(Kind& kind, double hours, bool is_new) {
  kind.without = is_new ? 0 : kind.without + hours;
  kind.longest = std::max(kind.longest, kind.without);
}

void Novelties::note() {
  const double now = hours_played(), played = now - hours_;
  bool any = false;
  for (size_t i = 0; i < kinds_.size(); ++i) {
    Kind& kind = kinds_[i];
    const int count = ROWS[i].count(), fresh = count - kind.count;
    // At 2.3 hours there are three entries, and the gain goes to the last, the third hour. Hours
    // in which no run ended are filled with 0.
    kind.in_hour.resize(size_t(now) + 1);
    kind.in_hour.back() += fresh;
    kind.count = count;
    wait(kind, played, fresh > 0);
    // Upgrades have a gap of their own but don't end the common one in all_.
    any |= fresh > 0 && !ROWS[i].bought;
  }
  wait(all_, played, any);
  hours_ = now;
}

void Novelties::print() const {
  std::printf("\n%-20s", "new in hour");
  // note() resizes all kinds alike, so the first one's length holds for every row. Entry 0 is
  // printed as hour 1.
  for (size_t hour = 1; hour <= kinds_.front().in_hour.size(); ++hour) std::printf(" %4zu", hour);
  std::puts(" | hours without");
  for (size_t i = 0; i < kinds_.size(); ++i) {
    std::printf("%-20s", ROWS[i].name);
    for (int fresh : kinds_[i].in_hour) std::printf(" %4d", fresh);
    std::printf(" | %.1f\n", kinds_[i].longest);
  }
  std::printf("The longest time without anything new but upgrades: %.1f hours\n", all_.longest);
}

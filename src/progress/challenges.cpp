/*
 * Chooses the challenges of a day or week and pays for those completed. The random numbers are
 * seeded with the period's id, so the same period and the same pool give the same choice without
 * saving it. Each instance carries a key, and pay() records this key in the save, which is how a
 * second payment is refused.
 */
#include "progress/challenges.h"

#include <cstdio>

#include "progress/period.h"
#include "progress/save.h"

namespace {

using enum ChallengeLevel;
using Pool = std::vector<const Challenge*>;

// Leaves out locked challenges, and golden ones except at the expert level.
Pool pool_of(EnumSet<ChallengeLevel> levels, const Pool& without = {}) {
  Pool pool;
  for (const Challenge& challenge : all_challenges()) {
    // Golden ones need a set of exactly the expert level; a set of hard and expert would leave
    // them out.
    bool fits = !challenge.terms.gold || levels == EnumSet{expert};
    if (fits && !challenge.is_locked() && levels.has(challenge.level)) pool.push_back(&challenge);
  }
  for (const Challenge* taken : without) std::erase(pool, taken);
  return pool;
}

// The pool must not be empty.
const Challenge& draw(const Pool& pool, SharedRandom& chance) {
  // A value of 0.5 with 8 challenges picks index 4. It must stay below 1, or the index would lie
  // past the end.
  return *pool[size_t(chance.unit() * double(pool.size()))];
}

// Names the place and not the challenge, so a place once paid stays paid even if the pool changes
// within the period. Saved keys depend on this form.
std::string key(char kind, const std::string& period, size_t place) {
  return std::string(1, kind) + ":" + period + ":" + std::to_string(place);
}

}  // namespace

ChallengeInstance permanent(const Challenge& challenge) {
  char name[16];
  // Challenge 7 becomes p007, which can't clash with the keys of days and weeks, as those begin
  // with d: or w:.
  std::snprintf(name, sizeof name, "p%03d", challenge.id);
  return {name, challenge.id, challenge.terms.gold};
}

std::vector<ChallengeInstance> daily_challenges(int64_t now) {
  std::string day = period_id(Period::day, now);
  SharedRandom chance("chal-d-" + day);
  std::vector<ChallengeInstance> drawn;
  // One draw per level, in this order. Another order would change which random number each level
  // gets.
  for (ChallengeLevel level : {easy, normal, hard})
    drawn.push_back({key('d', day, drawn.size()), draw(pool_of({level}), chance).id});
  return drawn;
}

std::vector<ChallengeInstance> weekly_challenges(int64_t now) {
  std::string week = period_id(Period::week, now);
  SharedRandom chance("chal-w-" + week);
  std::vector<ChallengeInstance> drawn;
  Pool taken;
  for (ChallengeLevel level : {normal, normal, hard, hard, expert}) {
    // Without those already taken, so the two normal and the two hard challenges differ.
    taken.push_back(&draw(pool_of({level}, taken), chance));
    // The place is the number drawn so far, 0 to 4. Only the expert one at the end pays a golden
    // coin.
    drawn.push_back({key('w', week, drawn.size()), taken.back()->id, level == expert});
  }
  return drawn;
}

bool is_paid(const ChallengeInstance& challenge) {
  return saved().challenges.done.count(challenge.key) > 0;
}

int permanent_challenges_paid() {
  return int(std::ranges::count_if(all_challenges(),
                                   [](const Challenge& one) { return is_paid(permanent(one)); }));
}

bool pay(const ChallengeInstance& challenge) {
  if (is_paid(challenge)) return false;
  Save& save = change_save();
  // The record is what counts, as is_paid looks only for the key; the time is extra.
  save.challenges.done[challenge.key] = std::time(nullptr);
  ++(challenge.gold ? save.gold_capsule_coins : save.capsule_coins);
  return true;
}

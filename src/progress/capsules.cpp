/*
 * Draws new moves from the capsule machine in exchange for coins. What is left is worked out each
 * time: the machine's moves minus those already playable. insert_coin pays, draws and saves in one
 * go, and also notes how many moves the player has yet to see. unopened_capsule finds these at the
 * end of the saved list until capsule_was_opened clears the count.
 */
#include "progress/capsules.h"

#include <algorithm>

#include "content/moves.h"
#include "engine/contains.h"
#include "engine/random.h"
#include "progress/move_choices.h"
#include "progress/save.h"

namespace {

constexpr MoveId RARE[] = {"electric-charged-ray", "dragon-spiral-nova", "dragon-rampage",
                           "fairy-trio-ray",       "fire-lava-burst",    "grass-sweep-ray",
                           "psychic-cross-rays",   "steel-greatsword",   "normal-titan-ray"};
constexpr MoveId FREQUENT[] = {"electric-stun-waves", "flying-quick-mend", "ground-dice-tremor",
                               "normal-slow-mend",    "normal-coin-toss",  "dark-blink-strike"};

// Its relative frequency.
int weight(MoveId move) {
  // With one rare, one ordinary and one frequent move left, the chances are 1, 2 and 3 in 6.
  if (contains(RARE, move)) return 1;
  return contains(FREQUENT, move) ? 3 : 2;
}

bool is_halloween_move(MoveId move) {
  Type type = row_of(move).type;
  return type == Type::poison || type == Type::ghost;
}

std::vector<MoveId> capsules_left() {
  std::vector<MoveId> left = capsule_moves();
  // Removes whatever is playable, however that came about, so a coin isn't spent on a move the
  // player can use already.
  std::erase_if(left, playable);
  return left;
}

MoveId take_one(std::vector<MoveId>& capsules, Random& random) {
  const MoveId move = random.weighted(capsules, weight);
  // Taken out at once, so that a golden coin can't give the same move twice.
  std::erase(capsules, move);
  return move;
}

}  // namespace

std::vector<MoveId> capsule_moves() {
  std::vector<MoveId> all;
  // The machine holds the rows after the base moves, so the order of the table decides what
  // belongs in it.
  for (int row = BASE_MOVE_COUNT; row < MOVE_COUNT; ++row)
    if (!saved().settings.halloween || is_halloween_move(MoveId::at(row)))
      all.push_back(MoveId::at(row));
  return all;
}

int capsules_drawn() {
  // Both sizes follow the season, so at Halloween the result fits the smaller total.
  return int(capsule_moves().size() - capsules_left().size());
}

int capsules_ever_drawn() {
  int drawn = 0;
  // Ignores the season, so the count doesn't drop at Halloween.
  for (int row = BASE_MOVE_COUNT; row < MOVE_COUNT; ++row) drawn += playable(MoveId::at(row));
  return drawn;
}

int capsule_coins(CapsuleCoin coin) {
  return coin == CapsuleCoin::gold ? saved().gold_capsule_coins : saved().capsule_coins;
}

bool can_insert(CapsuleCoin coin) {
  return capsule_coins(coin) > 0 && !capsules_left().empty();
}

std::vector<MoveId> insert_coin(CapsuleCoin coin, Random& random) {
  // Leaves the save untouched on refusal. Past this point there is a coin and at least one move to
  // win.
  if (!can_insert(coin)) return {};
  Save& save = change_save();
  --(coin == CapsuleCoin::gold ? save.gold_capsule_coins : save.capsule_coins);

  std::vector<MoveId> left = capsules_left(), won;
  size_t wanted = coin == CapsuleCoin::gold ? 2 : 1;
  while (won.size() < wanted && !left.empty()) won.push_back(take_one(left, random));
  // New moves must go to the end, because unopened_capsule reads them from there.
  for (MoveId move : won) save.capsule_moves.emplace_back(id_of(move));
  save.unseen_capsules = int(won.size());
  return won;
}

std::vector<MoveId> unopened_capsule() {
  const std::vector<std::string>& all = saved().capsule_moves;
  // The limit keeps the start within the list if the count is larger. With 5 moves saved and 2
  // unseen, reading starts at index 3.
  const size_t count = std::min(size_t(saved().unseen_capsules), all.size());
  std::vector<MoveId> inside;
  // Ids that no longer lead to a move are skipped, so fewer may come back than were counted.
  for (auto id = all.end() - std::ptrdiff_t(count); id != all.end(); ++id)
    if (MoveId move = find_move(*id)) inside.push_back(move);
  return inside;
}

void capsule_was_opened() {
  change_save().unseen_capsules = 0;
}

#include "playtest/spender.h"

#include <algorithm>

#include "content/moves.h"
#include "content/species.h"
#include "engine/format.h"
#include "progress/achievements.h"
#include "progress/capsules.h"
#include "progress/challenges.h"
#include "progress/collection.h"
#include "progress/daily.h"
#include "progress/gacha.h"
#include "progress/handover.h"
#include "progress/missions.h"
#include "progress/move_choices.h"
#include "progress/save.h"
#include "progress/upgrades.h"

namespace {

bool can_grow(Upgrade upgrade, int species) {
  return up_level(upgrade, species) < row_of(upgrade).max &&
         (upgrade != Upgrade::large_bag || up_level(Upgrade::bag, species) > 0);
}

// How much the player likes a creature: rare ones, and those with many upgrades. Fully upgraded
// ones count 0, so that others are played as well.
int fondness(int species) {
  constexpr int POINTS_PER_RARITY = 6;
  bool grows = false;
  for (int i = 0; i < UPGRADE_COUNT; ++i) grows |= can_grow(Upgrade(i), species);
  return grows ? find_species(species)->rarity * POINTS_PER_RARITY + up_total(species) : 0;
}

int claim_all() {
  renew_missions();
  check_achievements();
  int claimed = 0;
  const MissionsBlock missions = saved().missions;
  for (const auto* list : {&missions.daily, &missions.weekly})
    for (const MissionRecord& mission : *list) claimed += claim_mission(mission.id);
  check_achievements();
  return claimed;
}

// The first region with missing creatures.
int wished_banner() {
  for (int region = 1; region <= REGION_COUNT; ++region)
    if (!banner_done(region)) return region;
  return 1;
}

struct Pulled {
  int pulls = 0, fresh = 0, legends = 0;
};
Pulled pull_all(Random& random) {
  constexpr int MAX_PULLS = 10;
  Pulled all;
  for (;;) {
    check_achievements();  // some reward tickets
    const Payment with =
        can_pull(MAX_PULLS, Payment::ten_ticket) ? Payment::ten_ticket : Payment::ticket;
    const int count = with == Payment::ten_ticket || can_pull(MAX_PULLS, with) ? MAX_PULLS : 1;
    if (!can_pull(count, with)) return all;
    for (const PullResult& got : pull(wished_banner(), count, with, random).results) {
      ++all.pulls;
      all.fresh += got.is_new;
      all.legends += got.rarity == RARITY_COUNT;
    }
  }
}

// Its favourite gets all upgrades.
void choose_favourite() {
  int best = saved().selected;
  for (int species : owned_species())
    if (!owns(best) || fondness(species) > fondness(best)) best = species;
  change_save().selected = best;
}

// Buys upgrades, the cheapest first, until the coins are gone.
int buy_upgrades() {
  const int species = selected_species().number;
  for (int bought = 0;; ++bought) {
    std::optional<Upgrade> cheapest;
    int price = 0;
    for (int i = 0; i < UPGRADE_COUNT; ++i) {
      const Upgrade upgrade = Upgrade(i);
      if (!can_grow(upgrade, species)) continue;
      const int cost = up_cost(upgrade, up_level(upgrade, species));
      if (!cheapest || cost < price) cheapest = upgrade, price = cost;
    }
    if (!cheapest || !buy_upgrade(*cheapest, species)) return bought;
  }
}

// Makes the choices that two upgrades unlock: the strongest move becomes the start move, and moves
// without damage are banned.
void choose_moves() {
  const int species = selected_species().number;
  if (up_level(Upgrade::start_move, species) > 0) {
    auto strength = [](MoveId move) {
      const MoveNumbers& numbers = row_of(move).numbers;
      return numbers[Num::dmg] / numbers[Num::cd];
    };
    choose_start_move(species, std::ranges::max(start_move_pool(species), {}, strength));
  }
  const int bans = up_level(Upgrade::ban, species);
  const std::vector<MoveId> banned = banned_moves(species);
  for (MoveId move : move_pool(species))
    if (row_of(move).kind == MoveKind::buff && std::ranges::find(banned, move) == banned.end())
      toggle_ban(species, move, bans);
}

// The easiest ones first.
EnumSet<Modifier> modifiers(int count) {
  EnumSet<Modifier> chosen;
  for (Modifier modifier : {Modifier::rich, Modifier::brainy, Modifier::tank})
    if (count-- > 0) chosen.add(modifier);
  return chosen;
}

// For a run among creatures of one type: the first that has not been survived yet.
Type next_type() {
  for (Type type : GOAL_TYPES)
    if (!saved().type_done[type]) return type;
  return chosen_type();
}

// The first mode or modifiers that an open mission asks for.
std::optional<RunSetup> asked_for() {
  for (const auto* list : {&saved().missions.daily, &saved().missions.weekly})
    for (const MissionRecord& mission : *list) {
      if (!mission.mission || is_complete(mission)) continue;
      const Mission::Terms& terms = mission.mission->terms;
      const bool played = terms.mode == Mode::daily && saved().daily.date == daily_seed();
      if ((terms.mode || terms.modifiers) && !played)
        return RunSetup{.mode = terms.mode.value_or(Mode::normal),
                        .modifiers = modifiers(terms.modifiers)};
    }
  return {};
}

// The easiest ones that have not been beaten.
std::vector<ChallengeInstance> open_challenges() {
  constexpr size_t MAX_CONSIDERED = 6;
  std::vector<ChallengeInstance> open = daily_challenges();
  for (const ChallengeInstance& one : weekly_challenges()) open.push_back(one);
  for (const Challenge& one : all_challenges())
    if (!one.is_locked()) open.push_back(permanent(one));
  std::erase_if(open, is_paid);
  std::ranges::stable_sort(
      open, {}, [](const ChallengeInstance& one) { return find_challenge(one.id)->level; });
  open.resize(std::min(open.size(), MAX_CONSIDERED));
  return open;
}

// The best creature for a challenge: one of the type whose moves it asks for, or the favourite.
int creature_for(const ChallengeInstance& instance) {
  int best = selected_species().number;
  for (const Asked& asked : find_challenge(instance.id)->asks()) {
    if (asked.type == Type::none || selected_species().has(asked.type)) continue;
    for (int species : owned_species())
      if (find_species(species)->has(asked.type) &&
          (!find_species(best)->has(asked.type) || fondness(species) > fondness(best)))
        best = species;
  }
  return best;
}

}  // namespace

std::string Spender::spend() {
  if (!owned_count()) add_owned(roles().default_species);
  const int claimed = claim_all();
  ledger_.book("missions");
  const Pulled pulled = pull_all(random_);
  ledger_.book("creatures owned already", {.pulls = pulled.pulls});
  int capsules = 0;
  for (CapsuleCoin coin : {CapsuleCoin::gold, CapsuleCoin::common})
    while (can_insert(coin)) capsules += int(insert_coin(coin, random_).size());
  choose_favourite();
  const int bought = buy_upgrades();
  choose_moves();
  ledger_.look();
  handover().announcements.clear();
  return fill("%d missions, %d pulls with %d new and %d legends, %d capsules, %d upgrades", claimed,
              pulled.pulls, pulled.fresh, pulled.legends, capsules, bought);
}

// Sometimes a creature that has never been out, otherwise the favourite.
int Spender::next_creature(bool may_be_new) {
  constexpr float NEW_CREATURE_CHANCE = 0.3f;
  std::vector<int> unknown = owned_species();
  std::erase_if(unknown, [&](int species) { return played_.contains(species); });
  const bool tries = may_be_new && !unknown.empty() && random_.chance(NEW_CREATURE_CHANCE);
  const int creature = tries ? random_.pick(unknown) : selected_species().number;
  played_.insert(creature);
  return creature;
}

// The mode that has been played least.
Mode Spender::another_mode() {
  constexpr std::array OTHERS = {Mode::tower, Mode::rush, Mode::rifts,
                                 Mode::type,  Mode::team, Mode::daily};
  return std::ranges::min(OTHERS, {}, [&](Mode mode) { return runs_[mode]; });
}

// What a mission asks for, a challenge, another mode, or just a run.
RunSetup Spender::next_run() {
  constexpr float MISSION_CHANCE = 0.3f, CHALLENGE_CHANCE = 0.25f, OTHER_MODE_CHANCE = 0.25f;
  RunSetup setup;
  const std::optional<RunSetup> asked = asked_for();
  const std::vector<ChallengeInstance> challenges = open_challenges();
  if (played_.empty()) {
    // The first run is an ordinary one.
  } else if (asked && random_.chance(MISSION_CHANCE)) {
    setup = *asked;
  } else if (!challenges.empty() && random_.chance(CHALLENGE_CHANCE)) {
    setup.mode = Mode::chal;
    setup.challenge = random_.pick(challenges);
  } else if (random_.chance(OTHER_MODE_CHANCE)) {
    setup.mode = another_mode();
  }
  ++runs_[setup.mode];
  if (setup.mode == Mode::type) setup.type = next_type();
  setup.species = setup.mode == Mode::chal
                      ? creature_for(setup.challenge)
                      : next_creature(setup.mode == Mode::normal && !played_.empty());
  return setup;
}

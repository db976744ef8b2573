#include "playtest/spender.h"

#include <algorithm>

#include "content/moves.h"
#include "content/species.h"
#include "engine/format.h"
#include "progress/achievements.h"
#include "progress/capsules.h"
#include "progress/challenges.h"
#include "progress/collection.h"
#include "progress/gacha.h"
#include "progress/handover.h"
#include "progress/missions.h"
#include "progress/move_choices.h"
#include "progress/save.h"
#include "progress/upgrades.h"

namespace {

bool can_grow(Upgrade upgrade, int species) {
  return up_level(upgrade, species) < row_of(upgrade).max &&
         (upgrade != Upgrade::bag3 || up_level(Upgrade::bag, species) > 0);
}

// How much the player likes a creature: rare ones, and those with many upgrades. Fully upgraded
// ones count 0, so that others are played as well.
int fondness(int species) {
  constexpr int FOR_RARITY = 6;
  bool grows = false;
  for (int i = 0; i < UPGRADE_COUNT; ++i) grows |= can_grow(Upgrade(i), species);
  return grows ? find_species(species)->rarity * FOR_RARITY + up_total(species) : 0;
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
  constexpr int AT_ONCE = 10;
  Pulled all;
  for (;;) {
    check_achievements();  // some reward tickets
    const Payment with = can_pull(AT_ONCE, Payment::t10) ? Payment::t10 : Payment::t1;
    const int count = with == Payment::t10 || can_pull(AT_ONCE, with) ? AT_ONCE : 1;
    if (!can_pull(count, with)) return all;
    for (const PullResult& got : pull(wished_banner(), count, with, random).results) {
      ++all.pulls;
      all.fresh += got.is_new;
      all.legends += got.rarity == RARITY_COUNT;
    }
  }
}

}  // namespace

void Spender::choose_partner() {
  int best = saved().selected;
  for (int species : owned_species())
    if (!owns(best) || fondness(species) > fondness(best)) best = species;
  change_save().selected = best;
}

// Buys upgrades, the cheapest first, until the coins are gone.
int Spender::buy_upgrades() {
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
void Spender::choose_moves() {
  const int species = selected_species().number;
  if (up_level(Upgrade::scrivel, species) > 0) {
    auto strength = [](MoveId move) {
      const MoveNumbers& numbers = row_of(move).numbers;
      return numbers[Num::dmg] / numbers[Num::cd];
    };
    scrivel_set(species, std::ranges::max(scrivel_pool(species), {}, strength));
  }
  const int bans = up_level(Upgrade::ban, species);
  const std::vector<MoveId> banned = ban_list(species);
  for (MoveId move : move_pool(species))
    if (row_of(move).kind == MoveKind::buff && std::ranges::find(banned, move) == banned.end())
      ban_toggle(species, move, bans);
}

std::string Spender::spend() {
  if (!owned_count()) add_owned(roles().default_species);
  const int claimed = claim_all();
  const Pulled pulled = pull_all(random_);
  int capsules = 0;
  for (CapsuleCoin coin : {CapsuleCoin::gold, CapsuleCoin::common})
    while (can_insert(coin)) capsules += int(insert_coin(coin, random_).size());
  choose_partner();
  const int bought = buy_upgrades();
  choose_moves();
  handover().announcements.clear();
  return fill("%d missions, %d pulls with %d new and %d legends, %d capsules, %d upgrades", claimed,
              pulled.pulls, pulled.fresh, pulled.legends, capsules, bought);
}

// The mode that the missions ask for, otherwise mostly the normal one.
RunSetup Spender::next_run() {
  constexpr double FOR_MISSION = 0.6, FOR_CHALLENGE = 0.25, FOR_TOWER = 0.1;
  RunSetup setup;
  setup.dex = selected_species().number;
  for (const auto* list : {&saved().missions.daily, &saved().missions.weekly})
    for (const MissionRecord& mission : *list) {
      if (!mission.mission || is_complete(mission) || random_.unit() > FOR_MISSION) continue;
      if (mission.mission->terms.modifiers) setup.mods.add(Modifier{});
      if (mission.type != Type::none && mission.mission->terms.mode == Mode::type)
        setup.type = mission.type;
      setup.mode = mission.mission->terms.mode.value_or(Mode::normal);
      return setup;
    }
  for (const ChallengeInstance& challenge : daily_challenges())
    if (!is_paid(challenge) && random_.unit() < FOR_CHALLENGE) {
      setup.mode = Mode::chal;
      setup.challenge = challenge;
      return setup;
    }
  if (random_.unit() < FOR_TOWER) setup.mode = Mode::tower;
  return setup;
}

/*
 * Turns the live state of a run into a RunResult and passes it on, to be settled at the end or
 * stored in between. The snapshot is built afresh from purse, deeds, tally and setup, so it can be
 * taken at any moment. The summary in the run's Record marks the run as settled: from then on
 * finish_run returns that same summary and storing stops. Runs of a mode that is for fun reach
 * neither settle_run nor store_run.
 */
#include "run/results/record.h"

#include "run/ending.h"
#include "run/judgment/judgment.h"
#include "run/modes.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "run/tower/tower.h"
#include "run/world/drops.h"

namespace {

// The cap comes before the cast because a double beyond the range of int64_t, about 9.2e18, has no
// defined conversion.
int64_t whole_damage(double damage) {
  return int64_t(std::min(damage, 1e18));
}

void add_moves(const Run& run, RunResult& result) {
  Dealt own;
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot) {
      Dealt dealt = dealt_by(run, *move);
      own += dealt;
      result.moves.push_back({.id = move->id,
                              .name = move->name,
                              .level = move->level,
                              .evolved = move->evolved,
                              .damage = whole_damage(dealt.damage),
                              .kills = dealt.kills,
                              .description = std::string(description_of(*move))});
    }
  // Moves of resting team members count as help.
  Dealt help = run.tally->allies;
  for (const Dealt& dealt : run.tally->moves) help += dealt;
  // The tally's moves include those in the slots, so these are taken out again. With 100 damage
  // from all moves, 70 of it from the slots, and 30 from allies, the help is 100 + 30 - 70 = 60.
  result.ally_damage = whole_damage(help.damage - own.damage);
  result.ally_kills = help.kills - own.kills;
  result.other_damage = whole_damage(run.tally->others.damage);
  result.other_kills = run.tally->others.kills;
}

std::vector<HeldItem> items_of(const Run& run) {
  std::vector<HeldItem> all;
  for (HeldItem item : run.build->items)
    if (item != HeldItem::none) all.push_back(item);
  return all;
}

}  // namespace

bool is_recorded(const Run& run) {
  return !mode_of(run).for_fun;
}

RunResult result_of(const Run& run) {
  const Purse& purse = *run.purse;
  // While the run goes on, dead is false whatever the ending holds. Without a tower, floors is 0.
  RunResult result{.setup = run.setup,
                   .time = run.run_time,
                   .kills = times(run, Deed::creature_felled),
                   .level = run.player->level,
                   .bosses = times(run, Deed::boss_beaten),
                   .chests = chests_opened(run),
                   .rifts = times(run, Deed::rift_won),
                   .floors = run.tower ? run.tower->cleared : 0,
                   .coins = purse.coins,
                   .tickets = purse.tickets,
                   .tickets10 = purse.tickets10,
                   .capsule_coins = purse.capsule_coins,
                   .gold_capsule_coins = purse.gold_capsule_coins,
                   .candy = purse.candy,
                   .coins_spent = purse.coins_spent,
                   .coin_factor = coin_factor(run),
                   .dead = has_ended(run) && !run.ending->survived,
                   .items = items_of(run),
                   .coin_note = mode_of(run).coin_note ? mode_of(run).coin_note(run) : ""};
  result.judge = judge_result(run);
  add_moves(run, result);
  return result;
}

const RunSummary& finish_run(Run& run) {
  std::optional<RunSummary>& summary = run.record->summary;
  if (!summary)
    summary = is_recorded(run) ? settle_run(result_of(run))
                               : RunSummary{.run = result_of(run), .time = int(run.run_time)};
  return *summary;
}

void store_result(Run& run) {
  // The timer restarts even if nothing is stored, so a run for fun comes here once per interval
  // and not in every step.
  run.record->store_t = STORE_INTERVAL;
  if (is_recorded(run) && !run.record->summary) store_run(result_of(run));
}

void store_regularly(Run& run, float dt) {
  if ((run.record->store_t -= dt) <= 0) store_result(run);
}

// Modifiers add up, while items, the ability and the boost multiply. The mode's bonus is added to
// that product before the mode's own factor applies: a product of 1.5 with a bonus of 0.5 and a
// factor of 2 gives 4.
double coin_factor(const Run& run) {
  const ModeRow& mode = mode_of(run);
  double factor = 1 + COINS_PER_MODIFIER * run.setup.modifiers.size();
  each_item(run, [&](const ItemEffects& fx) { factor *= double(fx.coins); });
  factor *= (1 + double(ability_fx(run).coin)) * double(coin_boost(run));
  return (factor + mode.coin_bonus) * mode.coin_factor;
}

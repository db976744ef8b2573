/*
 * Keeps the score of a challenge and decides whether it is won. Scores arrive in two ways: combat
 * and events report hits, statuses and kills, which add to `run.challenge->progress` as they
 * happen, while `read_run` copies the rest from the state of the run just before the goals are
 * judged. `update_challenge` watches harm and steps in each frame but judges at intervals;
 * `judge_challenge` gives the last verdict. Both verdicts set `over`, after which reports no
 * longer count. The helpers use `run.challenge` unchecked, so `has_challenge` has to come first.
 */
#include "run/challenge.h"

#include <algorithm>
#include <numeric>

#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/capsules.h"
#include "progress/challenges.h"
#include "progress/save.h"
#include "run/ending.h"
#include "run/enemies/enemy.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/finds.h"

namespace {

constexpr float CHECK_INTERVAL = 0.4f;  // seconds
constexpr double TICKS_PER_SECOND = 60;
constexpr int PIERCED_ENEMIES = 3;  // that an attack has to hit at once
constexpr float MIN_STEP = 0.05f;   // pixels in a frame that count as walking

bool has_challenge(const Run& run) {
  return challenge_of(run) && !run.challenge->over;
}

// 0 when it doesn't ask for it.
int target_of(const Run& run, ChallengeGoal goal) {
  if (const Challenge* challenge = challenge_of(run))
    for (const Asked& asked : challenge->asks())
      if (asked.goal == goal) return asked.target;
  return 0;
}

bool count_statuses(const Run& run) {
  return has_challenge(run) && !has_rule(run, ChallengeRule::no_status);
}

// Checks for damage from any source.
void notice_harm(Run& run) {
  ChallengeRun& c = *run.challenge;
  double& longest = c.progress[ChallengeGoal::nodmg];
  // Measured before `hurt_at` moves, so the streak that a hit ends still counts: hurt at 20 s and
  // again at 65 s gives 45.
  longest = std::max(longest, run.run_time - c.hurt_at);
  if (run.player->health.lost() > c.health_lost) c.hurt_at = run.run_time;
  c.health_lost = run.player->health.lost();
}

// Sets the flag of the current minute if the player has moved since the last call: at 125 s that
// is index 2. Run time past the last minute has no flag, hence the bounds check before the write.
void notice_steps(Run& run) {
  ChallengeRun& c = *run.challenge;
  Vec2 at = run.player->body.at;
  size_t minute = size_t(run.run_time / 60);
  if (distance(at, c.was_at) > MIN_STEP && minute < c.moved.size()) c.moved[minute] = true;
  c.was_at = at;
}

// The number of upgrades chosen so far, without healing.
int upgrades(const Run& run) {
  const auto& boosts = run.build->boosts;
  // Starts at minus the healing level, which cancels it in the sum. Boosts of 3 levels, one of
  // them healing, and a move at level 4 that has evolved give 2 + 3 + 1 = 6.
  int sum = std::accumulate(boosts.begin(), boosts.end(), -boost_level(run, Boost::heal));
  for (const PlayerMove& move : run.moves->known)
    if (!move.parts[0]) sum += move.level - 1 + move.evolved;
  return sum;
}

// Counts the moves in slots that hold more than one: slots of 1, 2 and 3 moves give 5.
int bonded(const Run& run) {
  int moves = 0;
  for (const auto& slot : run.slots->all)
    if (slot.size() > 1) moves += int(slot.size());
  return moves;
}

// Assigned values follow the run, so the coin goals go down again when the purse does. `raise`
// keeps the highest value so far, so a later drop takes nothing away.
void read_run(Run& run) {
  using enum ChallengeGoal;
  ChallengeRun& c = *run.challenge;
  ChallengeProgress& p = c.progress;
  auto raise = [&](ChallengeGoal goal, double to) { p[goal] = std::max(p[goal], to); };
  p[survive] = p[survive_full] = run.run_time;
  p[kills] = times(run, Deed::creature_felled);
  p[evolves] = times(run, Deed::move_evolved);
  p[coins] = p[coins_end] = run.purse->coins;
  p[capsules] = p[new_move] = capsules_ever_drawn();
  // The `::` is needed because `using enum` brings in goals with the same names as the functions.
  p[upgrades] = ::upgrades(run);
  p[minutes_walked] = double(std::count(c.moved.begin(), c.moved.end(), true));
  raise(equipped, double(run.slots->all.size()));
  raise(bonded, ::bonded(run));
}

std::string title_of(const Run& run) {
  return std::string(t(challenge_of(run)->title));
}

bool is_goal_reached(Run& run) {
  read_run(run);
  return is_won(*challenge_of(run), run.challenge->progress);
}

// Call it once per win: `pay` runs here, and its result chooses between the prize and the words
// for one already claimed.
LastWords win(Run& run) {
  run.challenge->over = true;
  const ChallengeInstance& played = run.setup.challenge;
  std::string_view prize = !pay(played)  ? "Premio ya reclamado antes"
                           : played.gold ? "Premio: 1 Dozodaro Coin Dorada"
                                         : "Premio: 1 Dozodaro Coin";
  play(Sfx::bossDown);
  return {std::string(t("¡RETO SUPERADO!")), std::string(t(prize)), title_of(run), true};
}

// Kinds not listed fall to `kills_proj`, so a new melee or area kind needs its own case. `credit`
// keeps buffs out.
ChallengeGoal group_of(MoveKind kind) {
  using enum MoveKind;
  switch (kind) {
    case melee:
    case dash:
    case orbit:
      return ChallengeGoal::kills_melee;
    case aura:
    case nova:
    case meteor:
    case mine:
    case cone:
    case trail:
      return ChallengeGoal::kills_aoe;
    default:
      return ChallengeGoal::kills_proj;
  }
}

void credit(Run& run, const PlayerMove& move) {
  using enum ChallengeGoal;
  ChallengeRun& c = *run.challenge;
  const Move& row = row_of(move.id);
  ChallengeProgress& p = c.progress;
  ++p.kills_by_type[row.type];
  if (row.kind != MoveKind::buff) ++p[group_of(row.kind)];
  auto types_with = [&](int least) {
    return double(std::count_if(p.kills_by_type.begin(), p.kills_by_type.end(),
                                [&](int count) { return count >= least; }));
  };
  // Kills of 12, 25 and 9 with three types give 2 here and 1 below.
  p[types_10] = types_with(10);
  p[types_20] = types_with(20);
}

}  // namespace

const Challenge* challenge_of(const Run& run) {
  return run.setup.mode == Mode::chal ? find_challenge(run.setup.challenge.id) : nullptr;
}

// Goes by the mode and not by `over`, so the rules stay in force after the verdict.
bool has_rule(const Run& run, ChallengeRule rule) {
  const Challenge* challenge = challenge_of(run);
  return challenge && challenge->terms.rules.has(rule);
}

float crowd_asked_for(const Run& run) {
  constexpr float USUAL_KILLS = 700;  // that a challenge can ask for without more enemies
  // A goal of 1050 kills gives 1.5; 700 or fewer, or no such goal, gives 1.
  return std::max(1.f, float(target_of(run, ChallengeGoal::kills)) / USUAL_KILLS);
}

float coins_asked_for(const Run& run) {
  constexpr float EXPECTED_KILLS = 1000;  // within which they fall
  return float(target_of(run, ChallengeGoal::coins)) / EXPECTED_KILLS;
}

bool asks_for_many_types(const Run& run) {
  return target_of(run, ChallengeGoal::types_10) > 0 || target_of(run, ChallengeGoal::types_20) > 0;
}

// An unknown id turns the run into a normal one, with its modifiers already cleared.
void apply_challenge(RunSetup& setup) {
  setup.modifiers = {};
  const Challenge* challenge = find_challenge(setup.challenge.id);
  if (!challenge) {
    setup.mode = Mode::normal;
    return;
  }
  EnumSet<ChallengeRule> rules = challenge->terms.rules;
  if (rules.has(ChallengeRule::frail)) setup.modifiers.add(Modifier::frail);
  if (rules.has(ChallengeRule::no_heal) || rules.has(ChallengeRule::one_hp))
    setup.modifiers.add(Modifier::nohealing);
}

void update_challenge(Run& run, float dt) {
  if (!has_challenge(run) || has_ended(run)) return;
  // Both compare with their last call, so they run before the wait below; at its pace, harm would
  // be dated up to 0.4 s late.
  notice_harm(run);
  notice_steps(run);
  ChallengeRun& c = *run.challenge;
  if ((c.check_t -= dt) > 0) return;
  c.check_t = CHECK_INTERVAL;
  if (is_goal_reached(run)) end_run(run, win(run));
}

LastWords judge_challenge(Run& run) {
  // Judges afresh, since goals can have been met after the last check at an interval.
  if (is_goal_reached(run)) return win(run);
  run.challenge->over = true;
  return {std::string(t("¡TIEMPO!")), std::string(t("Has fallado el reto...")), title_of(run)};
}

void advance(Run& run, ChallengeGoal goal) {
  if (goal == ChallengeGoal::crits && has_rule(run, ChallengeRule::no_crit)) return;
  if (has_challenge(run)) ++run.challenge->progress[goal];
}

void note_hit(Run& run, const PlayerMove& move) {
  if (!has_challenge(run)) return;
  ChallengeRun::OfMove& of = run.challenge->moves[size_t(move.id.row())];
  int64_t tick = int64_t(run.run_time * TICKS_PER_SECOND);
  if (of.tick != tick) of = {tick, 0};
  // `==` scores an attack once: the third hit in a tick counts, a fourth or fifth adds nothing.
  if (++of.hits == PIERCED_ENEMIES) ++run.challenge->progress[ChallengeGoal::pierce3];
}

void note_status(Run& run, Enemy& enemy, Status status) {
  using enum ChallengeGoal;
  // `ever_had` makes an enemy count once for each status, however often it returns.
  if (!count_statuses(run) || enemy.ailments.ever_had.has(status)) return;
  enemy.ailments.ever_had.add(status);
  ChallengeRun& c = *run.challenge;
  ChallengeProgress& p = c.progress;
  if (++c.suffered[status] == 1) ++p[kinds];
  if (enemy.ailments.ever_had.size() == 2) ++p[multi_status_n];
  auto of = [&](Status one) { return c.suffered[one]; };
  p[burn_n] = of(Status::burn);
  p[poison_n] = of(Status::poison);
  p[freeze_n] = of(Status::freeze);
  p[para_n] = of(Status::para);
  p[infat_n] = of(Status::charm);
}

void note_kill(Run& run, const Enemy& enemy, const PlayerMove* by) {
  using enum ChallengeGoal;
  if (!has_challenge(run)) return;
  ChallengeRun& c = *run.challenge;
  // Brings `hurt_at` up to date, so that damage noticed only now still spoils a clean kill: a boss
  // that came at 120 s is clean with a last hit at 95 s, but not at 130 s.
  notice_harm(run);
  if (enemy.boss && enemy.role != EnemyRole::judgment) {
    ++c.progress[bosses];
    if (c.hurt_at < enemy.came_at) ++c.progress[boss_clean];
  }
  const Ailments& a = enemy.ailments;
  // Burns and poison are stacks and not in `left`, so they count for `kills_status` but not for
  // `kills_cc`.
  bool held = std::any_of(a.left.begin(), a.left.end(), [](float left) { return left > 0; });
  if (count_statuses(run)) {
    c.progress[kills_cc] += held;
    c.progress[kills_status] += held || a.burn > 0 || a.poison > 0;
  }
  if (by) credit(run, *by);
}

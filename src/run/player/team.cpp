/*
 * Sets up the creatures of a run, heals those that rest and changes which one is in play. The
 * active creature's current health and moves are kept in the run itself, so its entry in `members`
 * is stale until a swap writes them back. A swap stores the old creature, moves `active`, and then
 * loads the next one into the same player.
 */
#include "run/player/team.h"

#include <algorithm>

#include "content/species.h"
#include "engine/format.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/collection.h"
#include "run/countdown.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr float RECOVERY_SHARE = 0.012f;  // of its health, every second of rest

// Stores the health without the run's bonuses, keeping its share.
void store(const Run& run, TeamMember& member) {
  // Only the share carries over, because the maximum in play can include bonuses: 90 of 120 is
  // 0.75, so a member whose own maximum is 80 is stored with 60.
  member.health.begin(run.player->health.share() * member.health.max(), member.health.max());
  member.slots = *run.slots;
}

}  // namespace

void begin_team(Run& run) {
  run.team = std::make_unique<Team>();
  for (int number : run.setup.team) {
    const Species& species = playable_species(number);
    TeamMember member{.species = &species, .health = fresh_health(run, species)};
    // The first member is the active one, so `store` fills in its slots when it leaves.
    if (!run.team->members.empty()) member.slots = start_slots(run, species);
    run.team->members.push_back(member);
    want_pictures(species, shows_shiny(species));
  }
}

void update_team(Run& run, float dt) {
  if (!run.team) return;
  Team& team = *run.team;
  count_down(team.swap_wait, dt);
  for (TeamMember& member : team.members)
    if (&member != &team.members[size_t(team.active)])
      member.health.heal(member.health.max() * RECOVERY_SHARE * dt);
}

int team_next(const Run& run) {
  const Team& team = *run.team;
  int count = int(team.members.size());
  for (int i = 1; i < count; ++i)
    if (int next = (team.active + i) % count; !team.members[size_t(next)].health.fallen())
      return next;
  return NO_MEMBER;
}

void swap_team(Run& run, int to, bool by_itself) {
  if (!run.team) return;
  Team& team = *run.team;
  // This also turns away NO_MEMBER, which `next_takes_over` passes on unchecked.
  if (to < 0 || to >= int(team.members.size()) || to == team.active) return;
  end_giant(run);  // before the change, which may be delayed
  TeamMember &last = team.members[size_t(team.active)], &next = team.members[size_t(to)];
  if (next.health.fallen() || (team.swap_wait > 0 && !by_itself)) return;

  Player& p = *run.player;
  // Worked out while the player still has the old creature's health: 130 in play against 100
  // stored gives 30, so a next member with 80 gets 110.
  double won_in_run = std::max(0.0, p.health.max() - last.health.max());
  store(run, last);
  team.active = to;
  team.swap_wait = SWAP_SECONDS;
  become(p.body, *next.species, shows_shiny(*next.species));
  replace_health(run, next.health.share(), next.health.max() + won_in_run);
  protect(run, by_itself ? 1.5f : 1.f);
  p.body.flash = 0.5f;
  take_slots(run, next.slots);
  play(Sfx::biome);
  run.particles->ring(p.body.at, 8, 150, GOLD, 0.5f);
  say(run, fill(t("¡Adelante, %s!"), next.species->name), 1.6f);
}

bool next_takes_over(Run& run) {
  if (!run.team) return false;
  int next = team_next(run);
  swap_team(run, next, true);
  return next != NO_MEMBER;
}

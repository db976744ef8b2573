/*
 * Creates the player's moves and changes them as they level up, evolve and fuse. Each one is added
 * to run.moves->known, while slots and fused moves only point to it, so entries must keep their
 * addresses. A move climbs to TOP_LEVEL, then offers its evolutions and takes one of them, once.
 * Levels and evolutions are applied to its stored numbers for good, so no step may run twice.
 */
#include "run/player/moves.h"

#include <algorithm>

#include "content/fusions.h"
#include "content/species.h"
#include "engine/contains.h"
#include "engine/format.h"
#include "kit/language.h"
#include "progress/move_choices.h"
#include "run/camera.h"
#include "run/moves/evolved_look.h"
#include "run/moves/fused.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/run.h"

namespace {

constexpr float FUSED_DAMAGE = 2.2f, FUSED_COOLDOWN = 0.8f;

// The random second start move, for creatures with that upgrade.
MoveId draw_move(Run& run, const Species& species, MoveId first) {
  std::vector<MoveId> all, allowed;
  for (const Move& move : MOVES) {
    if (move.id == first || move.kind == MoveKind::buff || !playable(move.id)) continue;
    // Moves of the normal type are open to every species, others only to a species of that type.
    if (move.type != Type::normal && !species.has(move.type)) continue;
    all.push_back(move.id);
    const auto& banned = run.moves->banned;
    if (!contains(banned, move.id)) allowed.push_back(move.id);
  }
  // Bans give way when they would leave nothing to draw. If no move fits at all, the id is empty
  // and start_slots adds no second slot.
  std::vector<MoveId>& pool = allowed.empty() ? all : allowed;
  return pool.empty() ? MoveId() : run.rng.pick(pool);
}

// With its chance to burn when it has one.
std::string text_of(const Evolution& evolution) {
  std::string text = fill(t(evolution.text), damage_factor(evolution));
  for (const Mod& mod : evolution.more)
    if (mod.number == Num::burn_chance)
      text += fill(t(" · %d%% de probabilidad de quemar"), std::lround(mod.value * 100));
  return text;
}

}  // namespace

void begin_moves(Run& run) {
  std::vector<MoveId>& banned = run.moves->banned;
  banned = banned_moves(run.setup.species);
  // Only as many bans count as the perks allow: of five chosen with three allowed, the first three
  // stay. The min keeps the list from growing with empty ids. The start moves come afterwards,
  // because draw_move reads this list.
  banned.resize(std::min(banned.size(), size_t(run.build->perks.bans)));
  take_slots(run, start_slots(run, *run.player->body.species));
}

PlayerMove& new_move(Run& run, MoveId id, int level) {
  return run.moves->known.emplace_back(PlayerMove{.id = id,
                                                  .name = std::string(name_of(id)),
                                                  .numbers = numbers_at(id, level),
                                                  .level = level});
}

std::string_view description_of(const PlayerMove& move) {
  return move.fusion ? move.fusion->description : description_of(move.id);
}

Slots start_slots(Run& run, const Species& species) {
  MoveId first = start_move_of(species.number);
  Slots slots{{{&new_move(run, first)}}};
  if (run.build->perks.moves >= 2 && slot_limit(run) >= 2)
    if (MoveId second = draw_move(run, species, first))
      slots.all.push_back({&new_move(run, second)});
  return slots;
}

void level_up_move(PlayerMove& move) {
  if (move.level >= TOP_LEVEL) return;
  // The step belongs to the current level, so it is applied before the level rises.
  apply(move.numbers, next_step(move.id, move.level).mods);
  ++move.level;
}

std::vector<EvolutionChoice> evolution_choices(const PlayerMove& move) {
  if (move.evolved || move.level < TOP_LEVEL) return {};
  Evolution natural = evolution_of(move.id);
  // The natural evolution comes first and is always there; the flag at the end is what evolve
  // expects as alt.
  std::vector<EvolutionChoice> choices = {{natural.name, text_of(natural), false}};
  if (const Evolution* other = other_evolution_of(move.id))
    choices.push_back({other->name, text_of(*other), true});
  return choices;
}

void evolve(Run& run, PlayerMove& move, bool alt) {
  if (move.evolved) return;
  // Asking for an alternative that doesn't exist falls back to the natural evolution, and move.alt
  // then stays false.
  const Evolution* other = alt ? other_evolution_of(move.id) : nullptr;
  Evolution evolution = other ? *other : evolution_of(move.id);
  apply(move.numbers, evolution.mods);
  apply(move.numbers, evolution.more);
  move.name = evolution.name;
  move.evolved = true;
  move.alt = other != nullptr;
  shake(run, 6);
  show_evolution(run, move);
  happened(run, Deed::move_evolved, {.move = move.id});
}

PlayerMove& fused_move(Run& run, PlayerMove& first, PlayerMove& second) {
  // The fused move starts as a copy of the first, made before the parts are strengthened, so its
  // own numbers lack these factors. Adding to the end of a deque leaves the references to both
  // parts valid.
  PlayerMove& fused = run.moves->known.emplace_back(first);
  fused.parts = {&first, &second};
  fused.fusion = find_fusion(first.id, second.id);
  fused.name = fused.fusion ? std::string(fused.fusion->name) : first.name + " + " + second.name;
  for (PlayerMove* part : fused.parts) {
    // Each part changes for good: 10 damage every 2 seconds become 22 every 1.6.
    part->numbers[Num::dmg] *= FUSED_DAMAGE;
    part->numbers[Num::cd] *= FUSED_COOLDOWN;
    part->plain = true;
  }
  fused::begin_attack(fused);
  return fused;
}

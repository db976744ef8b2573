/*
 * Finds the boost that a move needs for its evolution. needed_by walks a fixed table from the top
 * and returns the boost of the first row with the same move, or attack if no row has it. The card
 * offers rely on the answer twice: add_evolutions holds an evolution back until that boost has a
 * level, and add_boosts singles the boost out for a grown move that still lacks it.
 */
#include "older/run/needs.h"

namespace older {

namespace {

// All other moves need attack.
constexpr struct {
  // One row for each move: of two rows with the same move, the lower one would have no effect.
  MoveId move;
  Boost boost;
} NEEDS[] = {
    {"normal-shove", Boost::hp},
    {"normal-crush", Boost::hp},
    {"ground-tremor", Boost::hp},
    {"rock-skyfall", Boost::hp},
    {"dragon-rampage", Boost::hp},
    {"ground-hot-mounds", Boost::hp},
    {"normal-titan-ray", Boost::hp},
    {"normal-dash", Boost::spd},
    {"normal-haste-stance", Boost::spd},
    {"flying-orbit", Boost::spd},
    {"flying-sweep", Boost::spd},
    {"flying-dive-dash", Boost::spd},
    {"electric-zigzag-dash", Boost::spd},
    {"fighting-leap", Boost::spd},
    {"fire-dash", Boost::spd},
    {"poison-stab-dash", Boost::spd},
    {"ground-bore-dash", Boost::spd},
    {"dark-blink-strike", Boost::spd},
    {"electric-dart", Boost::cd},
    {"electric-field", Boost::cd},
    {"electric-chain", Boost::cd},
    {"poison-needle", Boost::cd},
    {"bug-nip", Boost::cd},
    {"bug-hum", Boost::cd},
    {"ground-caltrops", Boost::cd},
    {"electric-split-orb", Boost::cd},
    {"electric-snare-ring", Boost::cd},
    {"electric-charged-ray", Boost::cd},
    {"electric-stun-waves", Boost::cd},
    {"dragon-volley", Boost::cd},
    {"fairy-flurry", Boost::cd},
    {"fighting-double-smash", Boost::cd},
    {"ice-pulse-ray", Boost::cd},
    {"normal-rake", Boost::cd},
    {"normal-guard-stance", Boost::def},
    {"steel-wide-ray", Boost::def},
    {"normal-decoy", Boost::def},
    {"rock-hidden-mine", Boost::def},
    {"water-nova", Boost::regen},
    {"water-mend-stance", Boost::regen},
    {"grass-tendril", Boost::regen},
    {"grass-orbit", Boost::regen},
    {"grass-root-snare", Boost::regen},
    {"psychic-lull", Boost::regen},
    {"psychic-sleep-feast", Boost::regen},
    {"poison-trail", Boost::regen},
    {"fairy-glow-field", Boost::regen},
    {"flying-quick-mend", Boost::regen},
    {"grass-sapper", Boost::regen},
    {"poison-mire-wall", Boost::regen},
    {"normal-slow-mend", Boost::regen},
    {"water-eddy", Boost::regen},
    {"bug-snare", Boost::magnet},
    {"normal-coin-toss", Boost::magnet},
    {"steel-hook", Boost::magnet},
    {"psychic-lock-bolt", Boost::xp},
};

}  // namespace

Boost needed_by(MoveId move) {
  // "normal-dash" ends the search with Boost::spd. A move without a row runs through the whole
  // table, and nothing reports that it is absent, so a move that needs something other than attack
  // must be given its row.
  for (const auto& need : NEEDS)
    if (need.move == move) return need.boost;
  return Boost::atk;
}

}  // namespace older

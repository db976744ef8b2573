#pragma once

// The ids of all moves, checked while compiling.

#include <array>
#include <cstdint>
#include <string_view>

// In the order in which every list of moves is built. An id begins with the move's type. The last
// 57 come out of the capsule machine.
inline constexpr std::array<std::string_view, 123> MOVE_IDS = {
    "normal-shove",
    "normal-dash",
    "normal-might-stance",
    "normal-haste-stance",
    "normal-guard-stance",
    "fire-bolt",
    "fire-spray",
    "fire-orbit",
    "fire-nova",
    "water-bolt",
    "water-nova",
    "water-jet",
    "water-mend-stance",
    "grass-tendril",
    "grass-glaive",
    "grass-orbit",
    "grass-root-snare",
    "electric-dart",
    "electric-field",
    "electric-chain",
    "psychic-seeker",
    "psychic-ray",
    "psychic-nova",
    "psychic-lull",
    "psychic-sleep-feast",
    "poison-glob",
    "ground-nova",
    "flying-orbit",
    "flying-sweep",
    "normal-crush",
    "normal-shout",
    "poison-needle",
    "poison-trail",
    "ground-tremor",
    "bug-nip",
    "bug-snare",
    "bug-hum",
    "rock-hurl",
    "rock-skyfall",
    "ice-ray",
    "ice-chill-field",
    "fighting-blow",
    "fighting-homing-orb",
    "ghost-grasp",
    "ghost-orb",
    "dragon-flame-ray",
    "dragon-might-stance",
    "fairy-nova",
    "fairy-glow-field",
    "steel-talon",
    "steel-wide-ray",
    "dark-snap",
    "dark-nova",
    "dark-umbra-field",
    "ground-glaive",
    "psychic-glaive",
    "ground-caltrops",
    "poison-mine",
    "ice-skyfall",
    "steel-skyfall",
    "fire-sentry",
    "normal-decoy",
    "flying-dive-dash",
    "fire-trail",
    "water-spray",
    "ghost-malice-chain",
    "electric-split-orb",
    "electric-snare-ring",
    "electric-zigzag-dash",
    "electric-charged-ray",
    "electric-stun-waves",
    "dragon-volley",
    "dragon-spray",
    "dragon-spiral-nova",
    "dragon-rampage",
    "fairy-trio-ray",
    "fairy-flurry",
    "fighting-heel-drop",
    "fighting-leap",
    "fighting-double-smash",
    "fighting-thrust",
    "fire-dash",
    "fire-lava-burst",
    "fire-whirl",
    "fire-cinder-pools",
    "fire-curl-bolt",
    "flying-loop-glaive",
    "flying-lane-blades",
    "flying-quick-mend",
    "ghost-procession",
    "ghost-glaive",
    "grass-sapper",
    "grass-sweep-ray",
    "poison-lob",
    "poison-twin-cut",
    "poison-stab-dash",
    "poison-mire-wall",
    "ground-bore-dash",
    "ground-hot-mounds",
    "ground-dice-tremor",
    "ice-pulse-ray",
    "ice-shatter-bolt",
    "ice-bounce-orb",
    "ice-closing-ring",
    "ice-maul",
    "ice-converge",
    "normal-bounce-bomb",
    "normal-slow-mend",
    "normal-coin-toss",
    "normal-rake",
    "dark-blink-strike",
    "psychic-fog-burst",
    "psychic-lock-bolt",
    "psychic-cross-rays",
    "rock-hidden-mine",
    "rock-cleave",
    "rock-pillar-spiral",
    "steel-hook",
    "steel-greatsword",
    "normal-titan-ray",
    "water-pincer",
    "water-ink-shot",
    "water-eddy",
};
constexpr int MOVE_COUNT = int(MOVE_IDS.size());
constexpr int BASE_MOVE_COUNT = 66;

// Names a move of the catalogue. In code the id stands as a text, which is turned into the row's
// number while compiling, and a text that is no move does not compile: `id == "fire-bolt"`.
class MoveId {
 public:
  constexpr MoveId() = default;  // no move
  consteval MoveId(const char* id) : row_(0) {
    while (MOVE_IDS.at(row_) != id) ++row_;
  }
  static constexpr MoveId at(int row) {
    MoveId id;
    id.row_ = uint8_t(row);
    return id;
  }
  constexpr int row() const { return row_; }
  constexpr explicit operator bool() const { return row_ < MOVE_COUNT; }
  constexpr bool operator==(const MoveId&) const = default;

 private:
  uint8_t row_ = 255;
};

constexpr std::string_view id_of(MoveId move) {
  return move ? MOVE_IDS[size_t(move.row())] : "";
}
MoveId find_move(std::string_view id);  // for what comes from files; no move when unknown

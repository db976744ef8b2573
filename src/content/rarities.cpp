/*
 * Looks up the name, icon and colour of a rarity in a constant table.
 */
#include "content/rarities.h"

namespace {

constexpr RarityRow ROWS[RARITY_COUNT] = {
    {"Común", "ball", Colour(0xc8d6ee)},          {"Poco común", "ball2", Colour(0x5fe08a)},
    {"Raro", "ball3", Colour(0x5fa8ff)},          {"Muy raro", "ball4", Colour(0xc47bff)},
    {"Legendario", "ballGild", Colour(0xffd33d)},
};

}  // namespace

const RarityRow& rarity_row(int rarity) {
  // Rarity 1 is ROWS[0], so the caller must pass 1 to 5.
  return ROWS[rarity - 1];
}

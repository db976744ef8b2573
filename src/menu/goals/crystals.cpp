/*
 * Fills the crystals tab: a heading with the number of finished missions, a line on the ways to
 * unlock a move, and a goal card for each mission in the order of the table.
 */
#include "content/crystal_missions.h"

#include <algorithm>

#include "content/super_moves.h"
#include "kit/language.h"
#include "menu/goals/lists.h"
#include "menu/goals/pieces.h"
#include "progress/achievements.h"

void fill_crystals(Control& in, const float& shown_t) {
  // Counts finished missions, not unlocked moves: a move unlocked by defeats or by the gacha
  // doesn't raise this number by itself. The total in the heading is the number of types, which
  // fits as long as each type has one mission.
  const auto done = std::ranges::count_if(
      CRYSTAL_MISSIONS, [](const CrystalMission& mission) { return is_done(mission); });
  heading(in, icon("crestc:ice"), {"Cristales Crest: %d / %d", int(done), TYPE_COUNT});
  info_line(in,
            "Cumple la misión de un tipo para desbloquear su movimiento Crest. También se "
            "desbloquea derrotando a 250 Vorlan de ese tipo o con un cristal del gacha.");
  Control& cards = grid(in, 3, 8);
  for (const CrystalMission& mission : CRYSTAL_MISSIONS)
    add_goal_card(cards,
                  {.icon = &crystal_of(mission.type),
                   .name = std::string(t(super_move_of(mission.type).name)),
                   .text = std::string(t(mission.text)),
                   .earned = is_done(mission),
                   .value = value_of(mission),
                   .goal = mission.goal,
                   .reward = {.coins = CRYSTAL_MISSION_COINS}},
                  shown_t);
}

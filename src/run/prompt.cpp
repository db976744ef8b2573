/*
 * Asks a list of sources in turn what the action button could do here and takes the first answer.
 */
#include "run/prompt.h"

#include "run/enemies/spawner.h"
#include "run/events/capture.h"
#include "run/events/merchant.h"
#include "run/events/rescue.h"
#include "run/events/supplies.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/paid_chests.h"
#include "run/world/visit.h"

namespace {

// Their order is their priority: where supplies and a chest both offer something, the supplies
// win.
constexpr std::optional<Prompt> (*SOURCES[])(const Run& run) = {
    throw_prompt, supply_prompt, chest_prompt, rescue_prompt, merchant_prompt};

}  // namespace

std::optional<Prompt> find_prompt(const Run& run) {
  if (phase(run) != Phase::playing || !can_act(run) || boss_alive(run) || is_inside(run)) return {};
  for (auto* source : SOURCES)
    if (std::optional<Prompt> found = source(run)) return found;
  return {};
}

void act_on_prompt(Run& run) {
  // Searches again at the press, so it acts on the current state.
  if (std::optional<Prompt> prompt = find_prompt(run)) prompt->act(run);
}

/*
 * Takes each deed through a fixed sequence: missions are brought up to date, the deed is counted
 * in the save, missions advance, and achievements are checked last, when the new numbers are in
 * place. The first and last steps are skipped for defeats that follow each other closely, but
 * counting never is.
 */
#include "progress/deeds.h"

#include <chrono>
#include <ctime>

#include "content/fusions.h"
#include "engine/contains.h"
#include "progress/achievements.h"
#include "progress/missions.h"
#include "progress/missions_internal.h"
#include "progress/save.h"

namespace {

// Ties a deed to the statistic that it raises by one. What needs details, such as types or first
// finds, is handled in `count`.
struct Counted {
  Deed deed;
  Stat stat;
};
// Defeats, bosses and chests are added at the end of the run.
constexpr Counted COUNTED[] = {{Deed::move_evolved, Stat::evolutions},
                               {Deed::rift_won, Stat::rifts_won},
                               {Deed::den_won, Stat::dens_won},
                               {Deed::tarvell_beaten, Stat::tarvell_kills},
                               {Deed::kaltros_beaten, Stat::kaltros_kills},
                               {Deed::nocthar_beaten, Stat::nocthar_kills},
                               {Deed::judgment_begun, Stat::judgments},
                               {Deed::quorath_judged, Stat::quorath_judgment_kills}};

void note_first(Times& times, std::string_view id) {
  // Leaves an existing entry alone, so the time of the first find stays.
  times.try_emplace(std::string(id), std::time(nullptr));
}

void note_recipe(std::vector<std::string>& found, const Fusion* fusion) {
  // Without a fusion nothing is noted, and each recipe is listed once, in the order of discovery.
  if (fusion && !contains(found, fusion->id)) found.emplace_back(fusion->id);
}

void note_rift(Save& save, const DeedDetails& won) {
  ++save.arenas[won.types[0]];
  ++save.legends[won.species];
  if (won.shiny) save.shiny_legends.insert(won.species);
}

void count(Deed deed, const DeedDetails& details) {
  // Hundreds of defeats wait for the next change that is written at once.
  const bool defeat = deed == Deed::creature_felled;
  for (const Counted& row : COUNTED)
    if (row.deed == deed) ++(defeat ? change_save_later() : change_save()).stats[row.stat];
  // Goes through both type slots, so a creature of two types counts for each of them.
  if (defeat)
    for (Type type : details.types) ++change_save_later().stats[defeated_of(type)];
  if (deed == Deed::item_taken) note_first(change_save().found_items, row_of(details.item).id);
  if (deed == Deed::move_evolved) note_first(change_save().evolved_moves, id_of(details.move));
  if (deed == Deed::moves_fused) note_recipe(change_save().fusions, details.fusion);
  if (deed == Deed::rift_won) note_rift(change_save(), details);
}

// Limits the check of all goals to once a second after defeats, of which there can be hundreds.
bool is_worth_a_look(Deed deed) {
  using Clock = std::chrono::steady_clock;
  static Clock::time_point last;
  if (deed != Deed::creature_felled) return true;
  bool waited = Clock::now() - last > std::chrono::seconds(1);
  // Moves only when a look is granted. In a steady stream of defeats there is thus still a look
  // about once a second; if refused ones moved it too, it might never come.
  if (waited) last = Clock::now();
  return waited;
}

}  // namespace

void count_deed(Deed deed, const DeedDetails& details) {
  // Asked once and kept, because asking moves the timer and a second question would be answered
  // differently.
  const bool looks = is_worth_a_look(deed);
  if (looks) details.earlier ? forget_old_missions() : renew_missions();
  count(deed, details);
  // Runs for every deed, even without a look, so a burst of defeats only delays the achievements
  // until a later check and loses no progress.
  advance_missions(deed, details);
  if (looks) check_achievements();
}

/*
 * Translates the choices stored as text ids into the setup of the next run, and back when a
 * modifier is switched.
 */
#include "progress/run_setup.h"

#include <algorithm>

#include "content/species.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/save.h"

EnumSet<Modifier> chosen_modifiers() {
  EnumSet<Modifier> chosen;
  for (const std::string& id : saved().modifiers)
    if (std::optional<Modifier> modifier = find_modifier(id)) chosen.add(*modifier);
  return chosen;
}

void choose_modifier(Modifier modifier, bool on) {
  std::vector<std::string>& mods = change_save().modifiers;
  // Removed first in either case, so switching a modifier on twice doesn't list it twice.
  std::erase(mods, id_of(modifier));
  if (on) mods.emplace_back(id_of(modifier));
}

Type chosen_type() {
  return find_type(saved().mode_type).value_or(Type::fire);
}

// In party mode the species comes from the handover instead of the saved selection.
RunSetup chosen_setup(Mode mode) {
  return {.mode = mode,
          .modifiers = chosen_modifiers(),
          .species = mode == Mode::party ? handover().party_species : selected_species().number,
          .type = chosen_type()};
}

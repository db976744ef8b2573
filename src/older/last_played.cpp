/*
 * Keeps the creature of the last run as text among the foreign entries of the save, and gives the
 * selected creature if the stored one isn't owned.
 */
#include "older/last_played.h"

#include <charconv>

#include "content/species.h"
#include "progress/collection.h"
#include "progress/save.h"

namespace older {

namespace {

constexpr const char* KEY = "last_played";  // in the save, which keeps it unread

}  // namespace

int last_played() {
  int species = 0;
  // Text without a leading number leaves species at 0, as does a missing entry.
  if (auto kept = saved().foreign.find(KEY); kept != saved().foreign.end())
    std::from_chars(kept->second.data(), kept->second.data() + kept->second.size(), species);
  return owns(species) ? species : selected_species().number;
}

void set_last_played(int species) {
  change_save().foreign[KEY] = std::to_string(species);
}

}  // namespace older

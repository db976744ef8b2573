/*
 * Compares the release with the version last seen in the save.
 */
#include "progress/patch_notes.h"

#include <algorithm>

#include "content/patch_notes.h"
#include "content/release.h"
#include "progress/save.h"

bool take_new_patch_notes() {
  const std::string& version = release().version;
  if (saved().notes_seen == version) return false;
  // Recorded before the other checks, so new players don't get these notes later, after their
  // first run.
  change_save().notes_seen = version;
  const auto& notes = patch_notes();
  bool any = std::any_of(notes.begin(), notes.end(),
                         [&](const PatchNote& note) { return note.version == version; });
  return any && saved().stats[Stat::runs] > 0;
}

#pragma once

// Whether the menu opens the patch notes automatically: true only once after an update, and never
// for new players.
bool take_new_patch_notes();

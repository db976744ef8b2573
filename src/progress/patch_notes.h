#pragma once

// Whether the menu opens the patch notes automatically: once after an update, but not for new
// players.
bool should_show_patch_notes();

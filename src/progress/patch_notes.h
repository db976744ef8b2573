#pragma once

// Whether the menu opens the patch notes by itself: once for each version that has some, and only
// for players who know the game already. To be asked when the menu starts and a creature is owned.
bool should_show_patch_notes();

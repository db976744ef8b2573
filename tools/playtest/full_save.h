#pragma once

// Fills the save as after a few weeks of play, so that every screen has content.
void fill_save();

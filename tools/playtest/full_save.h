#pragma once

// Fills the save as after some weeks of play, so that every screen has something to show.
void fill_save();

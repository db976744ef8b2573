#pragma once

// Widgets for lexicon entries: their tile in the list, and their full article.

#include "engine/ui/control.h"
#include "kit/lexicon.h"

// At most `size` units wide and high, with square pixels.
Control& lexicon_picture(Control& in, const LexiconPicture& picture, float size);
// Undiscovered entries show a question mark.
void fill_tile(Control& tile, const LexiconEntry& entry);
// Name, picture, text, numbers, and its evolutions or ingredients.
void fill_article(Control& in, const LexiconEntry& entry, LexiconTab tab);

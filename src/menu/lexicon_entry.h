#pragma once

// How an entry of the lexicon looks: as a tile among others, and explained on a page of its own.

#include "engine/ui/control.h"
#include "kit/lexicon.h"

// `size` units wide and high, or a little less, because its pixels stay square.
Control& lexicon_picture(Control& in, const LexiconPicture& picture, float size);
// What is unknown shows a question mark.
void fill_tile(Control& tile, const LexiconEntry& entry);
// Name, picture, text, numbers, and what it becomes or is made of.
void fill_article(Control& in, const LexiconEntry& entry, LexiconTab tab);

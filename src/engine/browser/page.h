#pragma once

// The game in a browser. A source in this folder takes the place of the one in src/engine that has
// its name; tools/web/page is the other side of all that they say.

void take_over_files();  // between two frames: those that have come

#pragma once

// Linux hands out memory in pieces of 4 KB, each at its first touch. The game and its graphics
// driver touch thousands of them before the first picture. This asks for pieces of 2 MB instead;
// elsewhere it does nothing. To be called before anything else.
void take_memory_in_large_pieces();

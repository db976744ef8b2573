#pragma once

// Speeds up the start on Linux: the heap begins with memory pages of 2 MB instead of 4 KB,
// thousands of which would be mapped one by one before the first frame. Elsewhere it does nothing.
// Call it before anything else.
void use_huge_pages();

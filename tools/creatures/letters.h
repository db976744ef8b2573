#pragma once

// Small drawings in letters, one a pixel, `.` where nothing is: eyes, mouths, spots.

#include <string>
#include <vector>

using Rows = std::vector<std::string>;

// As large as a relief of that detail wants them: twice as large with its corners rounded.
Rows enlarged(const Rows& rows, int detail);

#pragma once

// Small pixel drawings as text, one letter for each pixel and `.` for none: eyes, mouths, spots.

#include <string>
#include <vector>

using Rows = std::vector<std::string>;

// As large as a relief of that detail wants them: twice as large with its corners rounded.
Rows enlarged(const Rows& rows, int detail);

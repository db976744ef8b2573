#pragma once

// Small pixel drawings as text, one letter for each pixel and `.` for none: eyes, mouths, spots.

#include <string>
#include <vector>

using Rows = std::vector<std::string>;

// The drawing for a relief of this detail: doubled, with rounded corners, where a creature is
// painted at twice its size.
Rows enlarged(const Rows& rows, int detail);

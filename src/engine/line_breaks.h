#pragma once

// Where lines may be broken, by the rules of each script.

#include <string_view>
#include <vector>

bool is_written_without_spaces(std::string_view text);  // Japanese or Chinese, by its first letter
bool has_cjk(std::string_view text);                    // contains Japanese or Chinese letters
// Whether a line may end between two consecutive letters without a space, as between most Chinese
// ones. A number stays with what it counts, as in 20秒.
bool may_break_between(char32_t before, char32_t letter);
// Whether `after` begins with the unit of a number that ends with `before`, as in "20 s". The space
// between them is no place to break.
bool is_unit(char32_t before, std::string_view after);

// Whether a word was too long for its line, which can't happen in Japanese and Chinese.
bool breaks_a_word(const std::vector<std::string_view>& lines);

#pragma once

// Where a line may end, by the rules of its script. Letters are those of a text in its order.

#include <string_view>
#include <vector>

// Japanese and Chinese, by the first sign of the text.
bool is_written_without_spaces(std::string_view text);
bool has_signs(std::string_view text);  // … anywhere in it
// … where these two signs follow one another. A number stays with what it counts, as in 20秒.
bool may_break_between(char32_t before, char32_t letter);
// The space behind `before` is no place to break: a number stays with its unit, as in "20 s".
bool is_unit(char32_t before, std::string_view after);

// A word was too long for its line. Japanese and Chinese have no such words.
bool breaks_a_word(const std::vector<std::string_view>& lines);

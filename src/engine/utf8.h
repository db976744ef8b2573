#pragma once

// UTF-8 decoding and letter case.

#include <string>
#include <string_view>

// Removes the first letter from the text and returns it. Invalid UTF-8 gives U+FFFD.
char32_t take_letter(std::string_view& text);
void append_letter(std::string& to, char32_t letter);
std::string_view first_letters(std::string_view text, int count);
std::string_view without_last_letter(std::string_view text);
std::string_view trimmed(std::string_view text);  // without leading and trailing white space

// For Latin and Cyrillic letters, including accented ones; others stay as they are.
std::string lower_case(std::string_view text);
std::string upper_case(std::string_view text);
// Ignores case.
bool contains_text(std::string_view text, std::string_view part);

#pragma once

// Texts letter by letter, and their capitals.

#include <string>
#include <string_view>

// Takes the next letter off the text. Broken UTF-8 gives U+FFFD.
char32_t take_letter(std::string_view& text);
void append_letter(std::string& to, char32_t letter);
std::string_view first_letters(std::string_view text, int count);
std::string_view trimmed(std::string_view text);  // without blanks and line ends around it

// Of Latin and Cyrillic letters, with all their accents; others stay as they are.
std::string lower_case(std::string_view text);
std::string upper_case(std::string_view text);
// Whatever the case of either.
bool contains_text(std::string_view text, std::string_view part);

#pragma once

// Compares the numbers in a text with those in the code.

#include <cmath>
#include <string>
#include <string_view>
#include <vector>

// The numbers that a Spanish text names in digits: "1,5% cada 90 s" gives 1.5 and 90.
inline std::vector<double> numbers_said(std::string_view text) {
  std::vector<double> numbers;
  for (size_t i = 0; i < text.size();) {
    size_t end = i;
    while (end < text.size() &&
           (isdigit(text[end]) ||
            (end > i && text[end] == ',' && end + 1 < text.size() && isdigit(text[end + 1]))))
      ++end;
    if (end == i) {
      ++i;
      continue;
    }
    std::string number(text.substr(i, end - i));
    if (size_t comma = number.find(','); comma != std::string::npos) number[comma] = '.';
    numbers.push_back(std::stod(number));
    i = end;
  }
  return numbers;
}

// Whether a text can name `value` by `said`: as it is, as a percentage, or as what a factor adds or
// takes away. Texts say "more" or "less" instead of a sign.
inline bool says(double said, double value) {
  for (double v : {value, 100 * value, 100 * (value - 1)})
    if (std::abs(said - std::abs(v)) < 1e-3) return true;
  return false;
}

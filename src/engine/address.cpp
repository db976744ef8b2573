/*
 * Checks an address by its prefix, the first character after it and then every character.
 */
#include "engine/address.h"

#include <algorithm>
#include <cctype>
#include <cstdint>

bool is_safe_address(std::string_view address) {
  constexpr std::string_view START = "https://";
  if (!address.starts_with(START) || address.size() == START.size()) return false;
  // The cast is needed because `isalnum` is undefined for negative values, which `char` can have.
  bool has_host = std::isalnum(uint8_t(address[START.size()]));
  return has_host && std::all_of(address.begin(), address.end(), [](char c) {
           return c > ' ' && c < 127 && c != '"' && c != '\\' && c != '`' && c != '<' && c != '>';
         });
}

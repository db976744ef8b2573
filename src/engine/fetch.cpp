/*
 * Treats each file as present and runs `then` before returning.
 */
#include "engine/fetch.h"

bool is_downloaded(const std::string&) {
  return true;
}

void when_downloaded(const std::string&, std::function<void()> then) {
  then();
}

bool is_unavailable(const std::string&) {
  return false;
}

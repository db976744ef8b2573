#include "engine/fetch.h"

bool is_here(const std::string&) {
  return true;
}

bool is_coming(const std::string&) {
  return true;
}

void when_here(const std::string&, std::function<void()> then) {
  then();
}

bool is_unavailable(const std::string&) {
  return false;
}

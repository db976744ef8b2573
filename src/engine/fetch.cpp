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

bool out_of_reach(const std::string&) {
  return false;
}

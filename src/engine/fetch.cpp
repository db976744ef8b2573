#include "engine/fetch.h"

void when_here(const std::string&, std::function<void()> then) {
  then();
}

bool out_of_reach(const std::string&) {
  return false;
}

#include "engine/http.h"

// Pages are renewed by themselves and have nothing to ask for.

struct HttpGet::Transfer {};

HttpGet::HttpGet(const std::string&, const std::vector<std::string>&, double) {}
HttpGet::~HttpGet() = default;

bool HttpGet::is_over() {
  return true;
}

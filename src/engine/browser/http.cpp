#include "engine/http.h"

// Only used to look for new releases, which the page does by itself.

struct HttpGet::Transfer {};

HttpGet::HttpGet(const std::string&, const std::vector<std::string>&, double) {}
HttpGet::~HttpGet() = default;

bool HttpGet::is_over() {
  return true;
}

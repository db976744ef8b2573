/*
 * Turns the answer of the release service into an offer, or into nothing. Helpers read its fields
 * and give an empty string for what is missing or has the wrong type, so that
 * `read_latest_release` can reject or replace values without handling errors. Tags are compared as
 * lists of numbers.
 */
#include "progress/latest_release.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <vector>

#include "content/release.h"
#include "engine/address.h"
#include "engine/utf8.h"
#include "progress/save.h"

namespace {

using Json = nlohmann::json;

constexpr size_t MAX_TAG_LENGTH = 64;
constexpr std::string_view DIGITS = "0123456789";

// "v6.10.2-beta" is 6, 10, 2.
std::vector<int> parts_of(std::string_view version) {
  // Keeps long runs of digits from overflowing: ten times this limit plus 9 fits 64 bits, and the
  // limit itself fits an int.
  constexpr int MAX_PART = 1'000'000'000;
  std::vector<int> parts;
  size_t at = version.find_first_of(DIGITS);
  // Without any digit `at` is `npos`, which fails this test and leaves the list empty.
  while (at < version.size() && DIGITS.find(version[at]) != DIGITS.npos) {
    int64_t part = 0;
    for (; at < version.size() && DIGITS.find(version[at]) != DIGITS.npos; ++at)
      part = std::min<int64_t>(10 * part + (version[at] - '0'), MAX_PART);
    parts.push_back(int(part));
    // Skips a single dot; any other character ends the list, so the 3 in "6.10.2-beta3" is
    // ignored.
    if (at < version.size() && version[at] == '.') ++at;
  }
  return parts;
}

// Empty if the value is missing or not a string.
std::string string_in(const Json& object, const char* key) {
  auto found = object.find(key);
  return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

std::string package_in(const Json& release) {
  constexpr std::string_view APP_ENDING = ".apk";
  auto files = release.find("assets");
  if (files == release.end() || !files->is_array()) return "";
  for (const Json& file : *files) {
    if (!file.is_object()) continue;
    if (lower_case(string_in(file, "name")).ends_with(APP_ENDING))
      return string_in(file, "browser_download_url");
  }
  return "";
}

}  // namespace

bool is_newer(std::string_view tag, std::string_view version) {
  std::vector<int> a = parts_of(tag), b = parts_of(version);
  if (a.empty()) return false;
  // Pads the shorter list with zeros, so that 6.3 and 6.3.0 are equal and neither is newer.
  a.resize(std::max(a.size(), b.size()));
  b.resize(a.size());
  return a > b;
}

std::optional<NewRelease> read_latest_release(const std::string& answer) {
  // With exceptions off, invalid text gives a discarded value, which isn't an object and is turned
  // away below.
  const Json release = Json::parse(answer, nullptr, false);
  if (!release.is_object()) return {};
  NewRelease found{string_in(release, "tag_name"), string_in(release, "html_url"),
                   package_in(release)};
  // The `::` is needed because the local `release` hides the function.
  if (found.tag.size() > MAX_TAG_LENGTH || !is_newer(found.tag, ::release().version)) return {};
  if (found.tag == saved().update_seen) return {};
  if (!is_safe_address(found.page)) found.page = ::release().releases_page;
  if (!is_safe_address(found.page)) return {};
  // Has to come after the page is settled, since the package falls back on it.
  if (!is_safe_address(found.package)) found.package = found.page;
  return found;
}

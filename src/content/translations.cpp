#include "content/translations.h"

#include <string>

#include "engine/fetch.h"
#include "engine/files.h"

bool is_translated(std::string_view code) {
  if (code.starts_with("es")) return true;  // all texts are written in Spanish
  std::string path = "data/lang_" + std::string(code) + ".json";
  // A language whose file isn't a downloaded one counts as translated without being read.
  return !is_downloaded(path) || read_game_file(path);
}

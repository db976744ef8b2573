#include "kit/language.h"

#include <cstdio>

#include "engine/device.h"
#include "engine/fetch.h"
#include "engine/files.h"
#include "engine/json_reader.h"
#include "engine/number_style.h"
#include "kit/fonts.h"
#include "progress/save.h"

namespace {

// The source language needs no file, nor do its regional variants.
constexpr std::string_view SOURCE_LANGUAGE = "es";
std::string_view shown = SOURCE_LANGUAGE;
constexpr std::string_view CONTEXT = "##";
ByName<std::string> translations;

// Where a comma stands between the thousands, decimals have a point, else a comma. All that is on
// the screen follows.
void apply_shown_language() {
  set_decimal_sign(t("1.000").substr(1).starts_with(',') ? '.' : ',');
  use_fonts_of(shown);  // controls write their captions anew
  tell_language(std::string(shown));
}

}  // namespace

std::string_view language() {
  for (const Language& known : LANGUAGES)
    if (known.code == saved().settings.language) return known.code;
  return "en";
}

void set_language(std::string_view code) {
  change_save().settings.language = code;
  apply_language();
}

void apply_language() {
  if (shown != language()) {
    shown = language();
    std::string path = "data/lang_" + std::string(shown) + ".json";
    const bool needs_file = !shown.starts_with(SOURCE_LANGUAGE);
    // A page brings all others when they are wanted, and begins in English.
    if (needs_file && translations.empty() && !is_downloaded(path))
      translations = read_translations(read_game_file("data/lang_en.json").value_or("{}"));
    when_downloaded(path, [path, needs_file, wanted = shown] {
      if (wanted != shown) return;
      auto file = read_game_file(path);
      if (!file && needs_file)
        std::fprintf(stderr, "The translations %s are missing.\n", path.c_str());
      translations = read_translations(file.value_or("{}"));
      apply_shown_language();
    });
  }
  apply_shown_language();
}

std::string_view t(std::string_view text) {
  auto found = translations.find(text);
  return found == translations.end() ? text.substr(0, text.find(CONTEXT)) : found->second;
}

Filled t_each(std::string_view names) {
  constexpr std::string_view SEPARATOR = " + ";
  Filled all;
  for (size_t end; (end = names.find(SEPARATOR)) != names.npos;
       names.remove_prefix(end + SEPARATOR.size())) {
    all.add(t(names.substr(0, end)));
    all.add(SEPARATOR);
  }
  all.add(t(names));
  return all;
}

void add_sentence(std::string& text, std::string_view sentence) {
  // untranslated: the full stop of languages without spaces
  if (!text.ends_with("。")) text += ' ';
  text += sentence;
}

ByName<std::string> read_translations(const std::string& json) {
  ByName<std::string> all;
  JsonReader file(json);
  try {
    file.members([&](std::string_view key) {
      std::string source = unescaped(key);
      std::string translation = file.is_text() ? unescaped(file.text()) : (file.skip(), "");
      if (!translation.empty() && same_marks(source, translation))
        all.emplace(std::move(source), std::move(translation));
      else
        std::fprintf(stderr, "This translation is not used: %s\n", source.c_str());
    });
  } catch (const std::runtime_error& fault) {
    std::fprintf(stderr, "The translations are not used: %s\n", fault.what());
    all.clear();
  }
  return all;
}

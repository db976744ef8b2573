/*
 * Chooses the language that the game starts in. The device's first preferred locale becomes a code
 * like "es_MX", `language_for` maps it to one of LANGUAGES, and `first_language` falls back to
 * English if that one isn't translated.
 */
#include "content/languages.h"

#include <SDL_locale.h>
#include <SDL_stdinc.h>

#include <algorithm>

#include "content/translations.h"

namespace {

std::string device_language() {
  std::string first;
  if (SDL_Locale* all = SDL_GetPreferredLocales()) {
    if (all->language) first = all->language;
    if (all->country) first += std::string("_") + all->country;
    // The strings belong to the list that SDL allocated, so they are copied into `first` before
    // this frees it.
    SDL_free(all);
  }
  return first;
}

}  // namespace

std::string_view language_for(const std::string& device) {
  // Exact codes go first, or "pt_PT" would end up as "pt_BR" below.
  for (const Language& known : LANGUAGES)
    if (known.code == device) return known.code;
  std::string_view language = std::string_view(device).substr(0, device.find('_'));
  if (language == "es") return device == "es_ES" ? "es" : "es_419";
  if (language == "pt") return "pt_BR";
  if (language == "zh") {
    // untranslated: locales with traditional Chinese characters
    for (const char* traditional : {"_Hant", "_TW", "_HK", "_MO"})
      if (device.find(traditional) != device.npos) return "zh_HK";
    return "zh_CN";
  }
  for (const Language& known : LANGUAGES)
    if (known.code == language) return known.code;
  return "en";
}

std::string_view first_language() {
  // The device string dies at the end of this line. The view survives because it refers to
  // LANGUAGES or a literal, not to the argument.
  std::string_view code = language_for(device_language());
  return is_translated(code) ? code : "en";
}

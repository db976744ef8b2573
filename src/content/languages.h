#pragma once

// The languages that the game speaks.

#include <array>
#include <string>
#include <string_view>

struct Language {
  std::string_view code, name;  // as its speakers write it
};
// untranslated: each name is in its own language
inline constexpr std::array<Language, 12> LANGUAGES = {{{"en", "English"},
                                                        {"es_419", "Español (Latinoamérica)"},
                                                        {"es", "Español (España)"},
                                                        {"fr", "Français"},
                                                        {"it", "Italiano"},
                                                        {"pt_BR", "Português (Brasil)"},
                                                        {"pt_PT", "Português (Portugal)"},
                                                        {"ru", "Русский"},
                                                        {"ja", "日本語"},
                                                        {"zh_CN", "中文（普通话）"},
                                                        {"zh_HK", "廣東話（粵語）"},
                                                        {"vi", "Tiếng Việt"}}};

// The best match for a device's language, such as "pt" or "es_MX"; English if there is none.
std::string_view language_for(const std::string& device);
// The same for this device, with English in place of what nobody has translated yet.
std::string_view first_language();

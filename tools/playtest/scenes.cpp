#include "playtest/scenes.h"

#include <functional>
#include <map>

#include "playtest/controls.h"
#include "playtest/sheets.h"

namespace {

using Openers = std::map<std::string, std::function<std::unique_ptr<Screen>(const Options&)>>;

const Openers SCREENS = {
    {"controls", [](const Options&) { return controls_screen(); }},
};

const Openers SHEETS = {
    {"biomes",
     [](const Options& options) {
       return biome_sheet(options.biome.empty() ? -1 : std::atoi(options.biome.c_str()),
                          options.seed);
     }},
    {"creatures", [](const Options& options) { return creature_sheet(options.species); }},
    {"text", [](const Options&) { return text_sheet(); }},
    {"icons", [](const Options&) { return icon_sheet(); }},
    {"pads", [](const Options&) { return pad_sheet(); }},
    {"finds", [](const Options&) { return find_sheet(); }},
};

Scene open(const Openers& among, const std::string& name, const char* kind,
           const Options& options) {
  auto found = among.find(name);
  if (found != among.end()) return {found->second(options), ""};
  std::string fault = "There is no " + std::string(kind) + " \"" + name + "\", only:";
  for (const auto& [known, opener] : among) fault += " " + known;
  return {nullptr, fault};
}

}  // namespace

Scene open_scene(const Options& options) {
  if (!options.sheet.empty()) return open(SHEETS, options.sheet, "sheet", options);
  return open(SCREENS, options.screen, "screen", options);
}

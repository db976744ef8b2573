#include "playtest/text_tour.h"

#include <cstdio>
#include <stdexcept>

#include "app/stack.h"
#include "engine/canvas.h"
#include "engine/tight_text.h"
#include "engine/ui/ui.h"
#include "engine/workers.h"
#include "kit/kit.h"
#include "menu/menu.h"
#include "playtest/scenes.h"
#include "progress/save.h"

namespace {

constexpr float MIN_LEGIBLE_SHARE = 0.85f;  // of the normal size

// The tabs of a page, by the keys of their buttons.
struct Stop {
  const char* screen;
  std::vector<const char*> parts;
};
const Stop SCREENS[] = {
    {"main", {}},
    {"test", {"first", "first"}},
    {"dex", {"choose"}},
    {"modes",
     {"daily", "rush", "tower", "rifts", "type", "team", "coop", "party", "chal_p", "chal_d",
      "chal_w", "mods"}},
    {"chal", {"part1", "part2"}},
    {"up", {}},
    {"gacha", {}},
    {"capsules", {}},
    {"goals", {"tab:1", "tab:2"}},
    {"profile", {"medals"}},
    {"lexicon", {"fusions", "items", "statuses", "abilities", "powers", "wares", "topics"}},
    {"settings", {"graphics", "controls", "account", "about"}},
    {"news", {"v1"}},
    {"support", {}},
    {"pause", {}},
    {"summary", {}},
    {"shop", {}},
};
const char* const SHEETS[] = {"hud", "hud-team", "hud-coop", "notices", "cards"};

class Tour {
 public:
  explicit Tour(const std::string& language) {
    options_.lang = language;
    on_tight_text() = [this](std::string_view text, float share, bool cut) {
      Report::Tight& known = found_[{options_.screen + options_.sheet, std::string(text)}];
      known.share = std::min(known.share, share * ui_context().text_size);
      known.cut |= cut;
    };
  }

  std::vector<TightPlace> go() {
    for (int letters : {0, 2}) {
      SettingsRecord& settings = change_save().settings;
      settings.language = options_.lang;
      settings.text_size = letters;
      apply_settings();
      for (const Stop& stop : SCREENS) {
        options_.screen = stop.screen;
        visit(stop.parts);
      }
      options_.screen.clear();
      for (const char* sheet : SHEETS) {
        options_.sheet = sheet;
        visit({});
      }
      options_.sheet.clear();
    }
    std::vector<TightPlace> places;
    for (const auto& [place, how] : found_)
      if (how.cut || how.share < MIN_LEGIBLE_SHARE)
        places.push_back({place.first, place.second, how});
    return places;
  }

 private:
  void visit(const std::vector<const char*>& parts) {
    ScreenStack screens;
    open_scene(options_, screens);
    look(screens);
    for (const char* part : parts) {
      auto* menu = dynamic_cast<Menu*>(screens.top());
      if (!menu || !menu->ui().focus_key(menu->ui().root(), part))
        throw std::logic_error(std::string("There is no ") + part + " on " + options_.screen);
      menu->ui().take_press(Press::accept);
      look(screens);
    }
  }

  void look(ScreenStack& screens) {
    constexpr int ENTRY_FRAMES = 12;  // until all entry animations are over
    for (int frame = 0; frame < ENTRY_FRAMES; ++frame) {
      finish_workers();
      step_kit(0.1f);
      screens.step(0.1f);
      canvas_.begin(view().pixel_w, view().pixel_h, view().unit(), Colour(0x000000));
      screens.draw(canvas_);
    }
  }

  Options options_;
  Canvas canvas_;
  std::map<std::pair<std::string, std::string>, Report::Tight> found_;
};

}  // namespace

std::vector<TightPlace> tight_texts(const std::string& language) {
  return Tour(language).go();
}

void print(const std::vector<TightPlace>& places) {
  for (const TightPlace& place : places) {
    const std::string how =
        place.how.cut ? "cut" : "at " + std::to_string(std::lround(100 * place.how.share)) + "%";
    std::printf("%-8s %s: %s\n", how.c_str(), place.screen.c_str(), place.text.c_str());
  }
}

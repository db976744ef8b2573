/*
 * Walks through the menu pages, the screens over a run and the sheets, and gathers what the text
 * code reports as shrunk or cut. Tour installs a callback that files each report under the current
 * screen or sheet, so options_ must name the place before anything is drawn. go() makes the whole
 * walk twice, with two text sizes, and then keeps the reports that are bad enough. visit() opens a
 * place and presses its buttons, and look() runs the frames during which reports come in.
 */
#include "playtest/text_tour.h"

#include <cstdio>
#include <map>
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

using Keys = std::vector<std::string>;  // of buttons

// What is pressed on a page of the menu, one after the other. All others are only looked at.
const std::map<PageId, Keys> PRESSES = {{PageId::personality_test, {"first", "first"}},
                                        {PageId::dex, {"choose"}},
                                        {PageId::profile, {"medals"}},
                                        {PageId::news, {"v1"}}};
// The first tab of pages that have some. The tour opens all that stand beside it.
const std::map<PageId, std::string> FIRST_TABS = {{PageId::modes, "normal"},
                                                  {PageId::challenges, "permanent"},
                                                  {PageId::goals, "missions"},
                                                  {PageId::lexicon, "moves"},
                                                  {PageId::settings, "sound"}};
const char* const OVER_RUN[] = {"pause", "summary", "shop"};
const char* const SHEETS[] = {"hud", "hud-team", "hud-coop", "notices", "cards"};

class Tour {
 public:
  explicit Tour(const std::string& language) {
    options_.lang = language;
    on_tight_text() = [this](std::string_view text, float share, bool cut) {
      // One of the two names is empty at any time, because go() clears one before it sets the
      // other, so the sum is simply the name of the place.
      Report::Tight& known = found_[{options_.screen + options_.sheet, std::string(text)}];
      // Converts to a share of the normal size: text shrunk to 0.6 while the player's size is 1.5
      // still has 0.9 of it, which passes. The worst share of all frames and both rounds stays.
      known.share = std::min(known.share, share * ui_context().text_size);
      known.cut |= cut;
    };
  }

  std::vector<TightPlace> go() {
    for (int letters : {0, 2}) {
      SettingsRecord& settings = change_save().settings;
      settings.language = options_.lang;
      settings.text_size = letters;
      // Has to come before the visits, which are meant to show the language and text size set
      // above.
      apply_settings();
      for (const PageRow& page : all_pages()) {
        options_.screen = page.name;
        visit(&page);
      }
      for (const char* screen : OVER_RUN) {
        options_.screen = screen;
        visit();
      }
      options_.screen.clear();
      for (const char* sheet : SHEETS) {
        options_.sheet = sheet;
        visit();
      }
      // Without this, the pages of the second round would be opened and filed with the last
      // sheet's name.
      options_.sheet.clear();
    }
    std::vector<TightPlace> places;
    for (const auto& [place, how] : found_)
      if (how.cut || how.share < MIN_LEGIBLE_SHARE)
        places.push_back({place.first, place.second, how});
    return places;
  }

 private:
  void visit(const PageRow* page = nullptr) {
    ScreenStack screens;
    open_scene(options_, screens);
    look(screens);
    if (!page) return;
    Ui& ui = dynamic_cast<Menu&>(*screens.top()).ui();
    // The keys are collected once, before the first press, so later changes to the page don't
    // alter the list.
    for (const std::string& key : presses_on(page->id, ui)) {
      if (!ui.focus_key(ui.root(), key))
        throw std::logic_error("There is no " + key + " on " + options_.screen);
      ui.take_press(Press::accept);
      look(screens);
    }
  }

  static Keys presses_on(PageId page, const Ui& ui) {
    if (auto found = PRESSES.find(page); found != PRESSES.end()) return found->second;
    const auto first = FIRST_TABS.find(page);
    if (first == FIRST_TABS.end()) return {};
    const Control* tab = ui.root().find(first->second);
    if (!tab) throw std::logic_error("There is no tab " + first->second + " on its page");
    Keys keys;
    // Goes through all children of the tab's parent, the first tab included, and skips those that
    // can't take the focus.
    for (int i = 0; i < tab->parent()->count(); ++i)
      if (const Control& beside = tab->parent()->child(i); beside.takes_focus())
        keys.push_back(beside.key());
    return keys;
  }

  void look(ScreenStack& screens) {
    constexpr int ENTRY_FRAMES = 12;  // until all entry animations are over
    // Twelve steps of 0.1 make 1.2 seconds. Each step is drawn too, so reports from the frames in
    // between also count.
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
    // A cut text is printed as such whatever its share; otherwise 0.724 becomes "at 72%".
    const std::string how =
        place.how.cut ? "cut" : "at " + std::to_string(std::lround(100 * place.how.share)) + "%";
    std::printf("%-8s %s: %s\n", how.c_str(), place.screen.c_str(), place.text.c_str());
  }
}

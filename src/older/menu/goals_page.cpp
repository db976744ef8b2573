// Missions and achievements, with their progress and rewards.

#include <algorithm>

#include "engine/ui/scroll.h"
#include "engine/ui/style.h"
#include "engine/ui/values.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/sounds.h"
#include "older/menu/goals.h"
#include "older/menu/menu.h"
#include "older/menu/palette.h"
#include "older/menu/widgets.h"

namespace older {

namespace {

// Shows one of the two lists, chosen by `missions_`. Switching tabs and claiming both end in a
// refresh, which builds the rows anew from the save.
class GoalsPage : public Page {
 public:
  using Page::Page;

  void fill(Control& in) override {
    Control& panel = column(in, 10).look(theme().panel).pad(14, 8);
    Control& tabs = row(panel, 10);
    auto tab = [&](const char* text, bool shows_missions) {
      button(tabs, text,
             [this, shows_missions] {
               missions_ = shows_missions;
               menu_.refresh();
             })
          .least(200, 46)
          .key(text);
    };
    tab("Misiones", true);
    tab("Logros", false);
    Control& list = scroll(panel, 10).fade_into(theme().panel).grow();
    bool focused = false;
    for (const Goal& goal : missions_ ? missions() : achievements()) {
      Control& pays = fill_row(list, goal);
      // The first reward that can be claimed gets the key FIRST, and so the focus when the page
      // opens. If the first two rows are off and the next two can be claimed, the third gets it
      // and the fourth keeps its id.
      pays.key(focused || pays.is_off() ? std::string(goal.id) : FIRST);
      focused = focused || !pays.is_off();
    }
  }

 private:
  // Returns the row's button, whose state fill() needs to decide on the key.
  Control& fill_row(Control& in, const Goal& goal) {
    // Capped at the target, so that 130 kills of 100 fill the bar exactly and don't overflow it.
    const int reached = std::min(goal.reached(), goal.target);
    Control& line = row(in, 10);
    sign(line, icon(missions_ ? "flag" : "trophy"), 36).least(48, 36);
    Control& words = column(line, 4).grow();
    label(words, std::string(goal.text)).wrap();
    bar(words, float(reached) / float(goal.target), GREEN).least(0, 16);
    Control& reward = row(line, 6).least(150, 0);
    with_icon(label(reward, {"%d", goal.coins}, 20), icon("coin"), 24).raw().colour(GOLD_TEXT);
    if (goal.tickets > 0)
      with_icon(label(reward, {"%d", goal.tickets}, 20), icon("ticket"), 24).raw().colour(TICKETS);
    // Claimed and unreached goals both get a button that is off, which is how fill() recognises
    // that there is nothing to take.
    if (is_claimed(goal)) return button(line, "Reclamado", [] {}).least(160, 46).off();
    if (reached < goal.target)
      return button(line, {"%d / %d", reached, goal.target}, [] {}).least(160, 46).off();
    // Holding the goal by reference works because it lies in a constant table, which outlasts the
    // page.
    return button(line, "¡Reclamar!", [this, &goal] { take(goal); }).least(160, 46);
  }

  void take(const Goal& goal) {
    if (claim(goal)) {
      play(Sfx::buy);
      menu_.toast("¡Recompensa reclamada!");
    }
    menu_.refresh();
  }

  bool missions_ = true;
};

}  // namespace

std::unique_ptr<Page> make_goals_page(Menu& menu) {
  return std::make_unique<GoalsPage>(menu);
}

}  // namespace older

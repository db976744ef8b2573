/*
 * Shows five tabs over one scrolling list, which is emptied and filled anew for the open tab.
 * Every change of tab, by press or by the next and previous actions, goes through choose, which
 * calls show to renew the data and refill the list. The lists get the page's clock by reference,
 * so their animations run as step advances it and start over when it is set to 0.
 */
#include <string>

#include "content/achievements.h"
#include "content/enum_array.h"
#include "engine/ui/scroll.h"
#include "engine/ui/values.h"
#include "kit/actions.h"
#include "kit/icons.h"
#include "menu/garland.h"
#include "menu/goals/lists.h"
#include "menu/goals/missions.h"
#include "menu/menu.h"
#include "menu/onlookers.h"
#include "progress/achievements.h"

namespace {

// The goals page: missions, achievements, medals, crystals, and the best runs.
class GoalsPage : public Page {
 public:
  // The callback reads list_ when it runs, not now. build must have set list_ before missions_
  // asks for a refill.
  explicit GoalsPage(Menu& menu) : Page(menu), missions_(menu, [this] { list_->refill(); }) {}
  void build(Control& in) override;
  // Only remembers the tab; the list and the tab row follow at the next show.
  void select_tab(int tab) override { tab_ = GoalsTab(tab); }
  void show() override;
  void new_day() override { show(); }
  void step(float dt) override;
  bool take(const Event& event) override;
  std::string_view first_focus() const override { return first_; }

 private:
  void choose(GoalsTab tab);
  void fill(Control& in);

  GoalsTab tab_ = GoalsTab::missions;
  AchievementGroup group_ = AchievementGroup::collection;
  MissionList missions_;
  // These three point to controls made by build and have no value before it.
  Tabs* tabs_;
  Scroll* scroll_;
  Control* list_;
  std::string first_;
  float shown_t_ = 0;  // seconds since the tab was opened
};

using enum GoalsTab;
// `key` is the name by which the focus finds the tab, and `sign` is the name of its icon.
struct TabRow {
  GoalsTab tab;
  const char *key, *name, *sign;
  float sign_size = 32;
};
constexpr EnumArray<GoalsTab, TabRow, GOALS_TAB_COUNT> TABS = {
    {{missions, "missions", "Misiones", "m_daily"},
     {achievements, "achievements", "Logros", "medal1"},
     {medals, "medals", "Medallas", "star"},
     {crystals, "crystals", "Cristales Crest", "crestc:ice", 48},
     {records, "records", "Récords", "trophy"}}};
// Rows are looked up by tab and tabs by row number, so a row out of order would open the wrong
// list.
static_assert(in_order(TABS, &TabRow::tab));

}  // namespace

void GoalsPage::build(Control& in) {
  add_onlookers(in);
  Control& around = stack(in).look(theme().frame);
  tufts(around);
  Control& frame = column(around, 12).pad(14, 8, 14, 30);
  std::vector<Caption> names;
  for (const TabRow& tab : TABS) names.emplace_back(tab.name);
  tabs_ = &tabs(frame, names, int(tab_), [this](int tab) { choose(GoalsTab(tab)); });
  for (const TabRow& tab : TABS)
    with_icon(tabs_->tab(int(tab.tab)), icon(tab.sign), tab.sign_size).pad(8, 6).key(tab.key);
  scroll_ = &scroll(frame);
  scroll_->fade_into(theme().frame).on_move([this](Press press) {
    // Reads tab_ at the time of the press, so the focus goes back to the tab that is open then.
    return leave_list(press, *scroll_, TABS[tab_].key);
  });
  list_ = &column(*scroll_, 6).filled_by([this](Control& list) { fill(list); });
  drawn(around, [this](Canvas& canvas, const Rect&) {
    draw_pointer(canvas, tabs_->tab(int(tab_)).rect());
  });
  medallion(stack(in).pad(0, 0, 0, -18), menu_);
}

// Missions and achievements are brought up to date before the refill, so the list shows their new
// state. The result of renew() can be ignored, because the refill follows in any case.
void GoalsPage::show() {
  missions_.renew();
  check_achievements();
  tabs_->choose(int(tab_));
  shown_t_ = 0;
  list_->refill();
  // Kept in a member because first_focus returns a view into it. Tabs without a button of their
  // own here, and a mission list with nothing to press, fall back to the key of the missions tab.
  first_ = tab_ == missions ? missions_.first() : tab_ == achievements ? "group:0" : "";
  if (first_.empty()) first_ = TABS[missions].key;
}

void GoalsPage::choose(GoalsTab tab) {
  tab_ = tab;
  scroll_->scroll_to(0);
  show();
  // Comes after show, so that the focus ends on the chosen tab once the list has been rebuilt.
  menu_.ui().focus_key(*tabs_, TABS[tab].key);
}

void GoalsPage::fill(Control& in) {
  switch (tab_) {
    case missions:
      return missions_.fill(in, shown_t_);
    case achievements:
      return fill_achievements(in, group_, shown_t_, [this](AchievementGroup group) {
        // A change of group refills the list without going through show, so the tab and its focus
        // key stay as they are.
        group_ = group;
        shown_t_ = 0;
        list_->refill();
      });
    case medals:
      return fill_medals(in, shown_t_);
    case crystals:
      return fill_crystals(in, shown_t_);
    case records:
      return fill_records(in);
  }
}

void GoalsPage::step(float dt) {
  shown_t_ += dt;
  missions_.step(dt);
}

bool GoalsPage::take(const Event& event) {
  const int by = asks_for(event, Action::next) - asks_for(event, Action::prev);
  if (!by) return false;
  // The count is added because the remainder of a negative number is negative in C++. From tab 0,
  // one step back gives (0 - 1 + 5) % 5 = 4; from tab 4, one step on gives 0.
  choose(GoalsTab((int(tab_) + by + GOALS_TAB_COUNT) % GOALS_TAB_COUNT));
  return true;
}

std::unique_ptr<Page> make_goals_page(Menu& menu) {
  return std::make_unique<GoalsPage>(menu);
}

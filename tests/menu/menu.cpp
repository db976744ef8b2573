/*
 * Checks what holds for all of the menu: the way back, reach by arrows, room beside notches, and
 * deafness to presses that come too early or too late. Most tests go through the pages in a loop,
 * so a new page is tested without being named here. The fixture opens the menu with exits that
 * only note what was asked for, so leaving or starting a run can be seen while the menu lives on.
 */
#include <deque>
#include <set>

#include "engine/text.h"
#include "kit/fonts.h"
#include "kit/icons.h"
#include "menu/visitor.h"

namespace {

struct MenuTest : OwningVisitor {
  void open(PageId page = PageId::main) {
    MenuExits exits;
    // Notes the creature and returns false, which tells the menu that the run is not ready yet and
    // keeps it open.
    exits.play = [this](const RunSetup& setup) { return ready = setup.species, false; };
    exits.quit = [this] { ++quits; };
    Visitor::open(page, std::move(exits));
  }
  void back() {
    menu->take(of_kind(EventKind::back));
    menu->step(1 / 60.f);
  }

  // With the arrows, from where the focus is; and it is never lost on the way.
  void expect_all_within_reach(const std::string& where) {
    Ui& ui = menu->ui();
    auto name = [](const Control& c) { return c.key().empty() ? c.text() : c.key(); };
    ASSERT_TRUE(ui.focus()) << where;
    // Searches outwards from the first focus: the queue holds controls whose four arrows have not
    // been tried, the set those already reached. Controls are kept by pointer, so an arrow must
    // not rebuild the page.
    std::deque<Control*> next = {ui.focus()};
    std::set<Control*> reached = {ui.focus()};
    for (; !next.empty(); next.pop_front())
      for (Press way : {Press::up, Press::down, Press::left, Press::right}) {
        // The press before has moved the focus, so it is put back for each arrow.
        ui.focus(next.front());
        ui.take_press(way);
        ASSERT_TRUE(ui.focus()) << where << ": lost beside " << name(*next.front());
        if (reached.insert(ui.focus()).second) next.push_back(ui.focus());
      }
    // Whatever can take the focus but was not reached is reported by its key or, without one, by
    // its text.
    for (Control* control : focusables(ui.front()))
      EXPECT_TRUE(reached.contains(control)) << where << ": " << name(*control);
  }

  int ready = 0, quits = 0;
};

}  // namespace

TEST_F(MenuTest, IsLeftByTwoPressesOfBackThatFollowEachOther) {
  open();
  back();
  menu->step(2.5f);
  // Too late to be the second press, this one counts as a first, and the next completes the pair.
  back();
  EXPECT_EQ(quits, 0) << "the second came too late";
  back();
  EXPECT_EQ(quits, 1);
}

TEST_F(MenuTest, LeadsHomeStepByStepFromEveryPage) {
  for (int i = 0; i < PAGE_COUNT; ++i) {
    if (PageId(i) == PageId::personality_test) continue;
    open(PageId(i));
    Control& pop_up = menu->open_pop_up();
    label(pop_up, "…");
    back();
    EXPECT_FALSE(menu->has_pop_up());
    EXPECT_EQ(menu->current(), PageId(i)) << "the pop-up was closed, no more";
    // Three presses are enough from any of these pages. The limit ends the loop if a page does not
    // let go, and no press may go on to quit.
    for (int steps = 0; steps < 3 && menu->current() != PageId::main; ++steps) back();
    EXPECT_EQ(menu->current(), PageId::main) << row_of(PageId(i)).name;
    EXPECT_EQ(quits, 0);
  }
}

TEST_F(MenuTest, CanBeUsedWithArrowsAlone) {
  // Several creatures and plenty of coins keep buttons switched on that would otherwise take no
  // focus.
  for (int species : {1, 2, 3, 4, 150}) add_owned(species);
  change_save().coins = 1'000'000;
  for (int i = 0; i < PAGE_COUNT; ++i) {
    const PageId page = PageId(i);
    // There the arrows have ways of their own, and back leads out.
    if (page == PageId::modes || page == PageId::news || page == PageId::lexicon) continue;
    open(page);
    menu->step(1 / 60.f);
    expect_all_within_reach(std::string(row_of(page).name));
  }
  for (auto [page, first_tab] :
       {std::pair(PageId::settings, "sound"), {PageId::goals, "missions"}}) {
    open(page);
    const Control& tabs = *menu->ui().root().find(first_tab)->parent();
    for (int i = 0; i < tabs.count(); ++i) {
      // Copied, because the click may change the page before the key is used again.
      const std::string key = tabs.child(i).key();
      tabs.child(i).click();
      menu->step(1 / 60.f);
      menu->ui().focus_key(menu->ui().root(), key);
      expect_all_within_reach(key);
    }
  }
  // Going through the pages has also asked for their icons, and none may be missing.
  EXPECT_EQ(unknown_icons(), std::vector<std::string>());
}

TEST_F(MenuTest, FitsBetweenWideNotches) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  // The wider notch goes with text of normal size, the narrower one with enlarged text.
  for (auto [notch, text_size] : {std::pair(120.f, 1.f), std::pair(90.f, TEXT_SIZES[2].factor)}) {
    view().safe = {notch, 0, notch, 0};
    ui_context().text_size = text_size;
    for (const PageRow& page : all_pages()) {
      open(page.id);
      if (page.id == PageId::modes) menu->ui().focus_key(menu->ui().root(), "mods");
      menu->step(1 / 60.f);
      const Rect safe = menu->ui().safe_area();
      for (const Control* control : focusables(menu->ui().root())) {
        const Rect r = control->rect();
        EXPECT_TRUE(r.x >= safe.x && r.right() <= safe.right())
            << page.name << ": " << control->key() << " " << control->text();
      }
    }
  }
  // The menu goes first, while the context, the view and the faces it was built with are still
  // there. These are shared, so later tests would inherit the notches if they were not put back.
  menu.reset();
  ui_context() = {};
  view() = {};
  set_faces({});
}

TEST_F(MenuTest, SpendsNothingOnASecondQuickPress) {
  change_save().capsule_coins = 5;
  open();
  const Event accept = read_events("0 key_down Return").events[0].event;
  // After 0 and 0.3 seconds the second press is ignored and 5 coins stay; after 0.5 it takes one.
  // The coins are not refilled, so the time that spends has to come last.
  for (float later : {0.f, 0.3f, 0.5f}) {
    wait(PAUSE);
    menu->ui().focus_key(menu->ui().root(), row_of(PageId::capsules).name.data());
    menu->take(accept);
    ASSERT_EQ(menu->current(), PageId::capsules);
    if (later > 0) menu->step(later);
    menu->take(accept);
    EXPECT_EQ(saved().capsule_coins, later > 0.4f ? 4 : 5)
        << "the focus is on the button that takes one";
    menu->go_to(PageId::main);
  }
}

TEST_F(MenuTest, HearsNothingMoreOnceARunIsBeingPrepared) {
  open();
  menu->start_run({.species = 4});
  // The second run is ignored, and so are the two presses of back that would otherwise quit.
  menu->start_run({.species = 9});
  menu->step(1 / 60.f);
  EXPECT_EQ(ready, 4);
  back();
  back();
  EXPECT_EQ(quits, 0);
}

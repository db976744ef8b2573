#pragma once

// One page of the menu, such as the collection or the settings. It is created on first use and
// lives as long as the menu, so that filters and scroll positions are kept.

#include <memory>
#include <optional>
#include <span>
#include <string_view>

#include "engine/ui/ui.h"

class Menu;

// In units, on a screen without notches that is no larger than it must be. Pages that place things
// by hand are sketched for it.
constexpr Vec2 PAGE_AREA{1232, 630};

enum class PageId : uint8_t {
  main,
  personality_test,
  modes,
  challenges,
  dex,
  upgrades,
  gacha,
  capsules,
  goals,
  profile,
  lexicon,
  settings,
  news,
  support
};
constexpr int PAGE_COUNT = int(PageId::support) + 1;

class Page {
 public:
  explicit Page(Menu& menu) : menu_(menu) {}
  virtual ~Page() = default;
  Page(const Page&) = delete;
  Page& operator=(const Page&) = delete;

  // Called once, with the area below the top bar. Put changing content into controls that are
  // `filled_by` a function.
  virtual void build(Control& in) = 0;
  virtual void select_tab(int) {}  // called just before `show`
  virtual void show() {}           // called each time it is shown; anything may have changed
  virtual void hide() {}           // called when another page replaces it
  // Called while it is shown when a new day begins, with new missions and challenges.
  virtual void new_day() {}
  virtual void step(float) {}
  virtual void step_always(float) {}  // called every frame, also while another page is shown

  virtual bool covers_bar() const { return false; }  // its frame fills the screen

  // Gets events before its controls, unless a pop-up is open. True if it was handled.
  virtual bool take(const Event&) { return false; }
  virtual bool back() { return false; }  // true if it went one step back within the page
  // The key of the initial focus. The focus is remembered when the player returns.
  virtual std::string_view first_focus() const { return {}; }

 protected:
  // For the `on_move` of a list below tabs: left and right stay in the row, but its left end leads
  // to the tab with that key.
  bool leave_list(Press press, const Control& list, const std::string& tab);
  // Lets up and down find only what is in these parts of the page; false at their ends.
  bool move_within(std::initializer_list<const Control*> parts, Press press);

  Menu& menu_;
};

// Each page is a class in its own file, which offers only this.
std::unique_ptr<Page> make_main_page(Menu& menu);
std::unique_ptr<Page> make_personality_test(Menu& menu);
std::unique_ptr<Page> make_modes_page(Menu& menu);
std::unique_ptr<Page> make_challenges_page(Menu& menu);
std::unique_ptr<Page> make_dex_page(Menu& menu);
std::unique_ptr<Page> make_upgrades_page(Menu& menu);
std::unique_ptr<Page> make_gacha_page(Menu& menu);
std::unique_ptr<Page> make_capsule_page(Menu& menu);
std::unique_ptr<Page> make_goals_page(Menu& menu);
std::unique_ptr<Page> make_profile_page(Menu& menu);
std::unique_ptr<Page> make_lexicon_page(Menu& menu);
std::unique_ptr<Page> make_settings_page(Menu& menu);
std::unique_ptr<Page> make_news_page(Menu& menu);
std::unique_ptr<Page> make_support_page(Menu& menu);

struct PageRow {
  PageId id;
  std::string_view name;  // for `./playtest --screen`
  PageId home;            // where the back button leads
  std::unique_ptr<Page> (*make)(Menu&);
  // Its button on the main page, if it has one there.
  const char *button = nullptr, *icon = nullptr;
};
std::span<const PageRow> all_pages();
const PageRow& row_of(PageId page);
std::optional<PageId> find_page(std::string_view name);

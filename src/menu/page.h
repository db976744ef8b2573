#pragma once

// One page of the menu, such as the collection or the settings. It is made when it is first shown
// and lives as long as the menu, so that filters and places in lists stay.

#include <memory>
#include <string_view>

#include "engine/ui/ui.h"

class Menu;

enum class PageId : uint8_t {
  main,
  test,
  dex,
  modes,
  chal,
  up,
  gacha,
  dozodaro,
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

  // Once, into the room between the top bar and the lower edge. What changes stands in controls
  // that are `filled_by` a function.
  virtual void build(Control& in) = 0;
  virtual void turn_to(int) {}  // one of its tabs, just before it is shown
  virtual void show() {}        // it comes into view; much may have changed since the last time
  virtual void leave() {}       // another page takes its place
  virtual void new_day() {}     // while it shows: there are other missions and challenges
  virtual void step(float) {}
  virtual void go_on(float) {}  // every frame, also while another page shows

  virtual bool covers_bar() const { return false; }  // its frame fills the screen

  // Before its controls, while no pop-up lies over it. True: nobody else hears it.
  virtual bool take(const Event&) { return false; }
  virtual bool back() { return false; }  // true: that was one step back inside the page
  // Where the focus begins, by key. It is found again when the player returns.
  virtual std::string_view first_focus() const { return {}; }

 protected:
  Menu& menu_;
};

struct PageRow {
  PageId id;
  std::string_view name;  // as `./playtest --screen` calls it
  PageId home;            // to which back leads
  std::unique_ptr<Page> (*make)(Menu&);
};
const PageRow& row_of(PageId page);
std::optional<PageId> find_page(std::string_view name);
bool has_page(PageId page);  // entries that lead to others aren't shown

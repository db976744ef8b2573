#pragma once

// One of the seven pages between two runs.

#include <memory>
#include <string_view>

#include "engine/ui/control.h"

namespace older {

class Menu;

enum class PageId : uint8_t { main, test, dex, upgrades, gacha, goals, settings };
constexpr int PAGE_COUNT = 7;

class Page {
 public:
  static constexpr const char* FIRST = "first";  // key of the control that has the focus at first

  explicit Page(Menu& menu) : menu_(menu) {}
  virtual ~Page() = default;
  virtual void open() {}               // called when the player comes to it
  virtual void fill(Control& in) = 0;  // then, and whenever `Menu::refresh` is called

 protected:
  Menu& menu_;
};

std::unique_ptr<Page> make_main_page(Menu& menu);
std::unique_ptr<Page> make_test_page(Menu& menu);
std::unique_ptr<Page> make_dex_page(Menu& menu);
std::unique_ptr<Page> make_upgrades_page(Menu& menu);
std::unique_ptr<Page> make_gacha_page(Menu& menu);
std::unique_ptr<Page> make_goals_page(Menu& menu);
std::unique_ptr<Page> make_settings_page(Menu& menu);

}  // namespace older

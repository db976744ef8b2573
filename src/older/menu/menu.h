#pragma once

// The earlier menu: one page at a time, below a bar with the way back and what the player owns.

#include <array>
#include <functional>

#include "engine/random.h"
#include "engine/screen.h"
#include "engine/ui/ui.h"
#include "older/menu/page.h"
#include "older/revision.h"

namespace older {

struct MenuExits {
  std::function<void()> play;
  std::function<void(PageId)> restart;  // rebuilds it after a change of language
  std::function<void()> quit;
};

class Menu : public Screen {
 public:
  Menu(const Revision& revision, MenuExits exits, PageId first);

  // ---- For its pages.

  void show(PageId page);
  void refresh();  // rebuilds the current page
  void toast(Caption text);
  // Opens a pop-up, which the caller fills. `close` is called when the player presses back. It
  // ignores presses in its first moments, because they were meant for what was there before.
  Control& open_pop_up(Callback close);
  void close_pop_up();
  Ui& ui() { return ui_; }
  Random& chance() { return chance_; }
  const MenuExits& exits() const { return exits_; }

  // ---- As a screen.

  bool take(const Event& event) override;
  void step(float dt) override;
  void draw(Canvas& canvas) const override;

 private:
  void build_bar();
  void show_summary();
  void leave();

  MenuExits exits_;
  Random chance_;
  Ui ui_;
  PageId current_ = PageId::main;
  std::array<std::unique_ptr<Page>, PAGE_COUNT> pages_;
  Control *back_, *coins_, *tickets_, *content_, *pop_ups_, *toast_;
  ControlRef pop_up_;
  float toast_t_ = 0;               // seconds that it still shows
  float time_ = 0, back_at_ = -10;  // the latter: when back was last pressed on the main page
};

}  // namespace older

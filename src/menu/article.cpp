/*
 * Builds a scroll area that answers all four directions itself, so that only left can move the
 * focus away, and only when `title` returns a control.
 */
#include "menu/article.h"

#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"

Scroll& article(Control& in, Ui& ui, std::function<Control*()> title) {
  constexpr float SCROLL_STEP = 130;
  Scroll& text = scroll(in, 10);
  text.press([] {}).quiet().on_move([&text, &ui, title = std::move(title)](Press press) {
    if (!is_direction(press)) return false;
    if (Control* back = press == Press::left ? title() : nullptr) ui.focus(back);
    if (press == Press::up) text.scroll_by(-SCROLL_STEP);
    if (press == Press::down) text.scroll_by(SCROLL_STEP);
    return true;
  });
  return text;
}

/*
 * Focus helpers shared by the pages. Both return whether the press was used, and scroll a newly
 * focused control into view.
 */
#include "menu/page.h"

#include <algorithm>
#include <iterator>

#include "menu/menu.h"

bool Page::leave_list(Press press, const Control& list, const std::string& tab) {
  Ui& ui = menu_.ui();
  const Control* from = ui.focus();
  if (!from || (press != Press::left && press != Press::right)) return false;
  // First in its row means that no control around it lies further left.
  const bool is_first = std::ranges::none_of(row_around(*from, list), [&](const Control* other) {
    return other->rect().x < from->rect().x;
  });
  if (press == Press::left && is_first) return ui.focus_key(ui.front(), tab);
  ui.move_in_row(press, list);
  if (const Control* now = ui.focus()) ui.reveal(*now);
  // Also at the right end, so the press goes no further.
  return true;
}

bool Page::move_within(std::initializer_list<const Control*> parts, Press press) {
  if (press != Press::up && press != Press::down) return false;
  std::vector<Control*> among;
  for (const Control* part : parts) std::ranges::copy(focusables(*part), std::back_inserter(among));
  Ui& ui = menu_.ui();
  if (!ui.move_focus(press, among)) return false;
  if (const Control* now = ui.focus()) ui.reveal(*now);
  return true;
}

/*
 * Checks how pad buttons are bound to actions and what menus make of them. The bindings live in
 * the save, where bind_button and reset_buttons change them and button_of and action_of look them
 * up. Binding exchanges buttons, so that no two actions end on the same one.
 */
#include "kit/pads.h"

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>

#include <set>

#include "progress/player.h"

using PadTest = NewPlayer;

namespace {

Event press_of(int button) {
  Event event;
  event.kind = EventKind::pad_down;
  event.button = button;
  return event;
}

std::set<int> all_buttons() {
  std::set<int> buttons;
  // The set is as large as pad_actions only if no two actions share a button.
  for (int i = 0; i < pad_actions; ++i) buttons.insert(button_of(PadAction(i)));
  return buttons;
}

}  // namespace

TEST_F(PadTest, ButtonsAreExchanged) {
  // Confirm had A and reroll had Y, so reroll gets A in return, and a press of A then means
  // nothing to menus.
  bind_button(PadAction::confirm, SDL_CONTROLLER_BUTTON_Y);
  EXPECT_EQ(button_of(PadAction::reroll), SDL_CONTROLLER_BUTTON_A);
  EXPECT_EQ(menu_press(press_of(SDL_CONTROLLER_BUTTON_Y)), Press::accept);
  EXPECT_EQ(menu_press(press_of(SDL_CONTROLLER_BUTTON_A)), Press::none);
  EXPECT_EQ(saved().settings.padmap.size(), size_t(pad_actions));

  reset_buttons(PadLayout::swapped_letters);
  EXPECT_EQ(action_of(SDL_CONTROLLER_BUTTON_B), PadAction::confirm);
  EXPECT_EQ(action_of(SDL_CONTROLLER_BUTTON_A), PadAction::cancel);
  EXPECT_EQ(action_of(SDL_CONTROLLER_BUTTON_Y), PadAction::reroll);
}

TEST_F(PadTest, BrokenBindingsAreMendedByAnExchange) {
  change_save().settings.padmap = {{"ban", 9}, {"swap", 9}, {"slot6", 1}, {"cancel", -1}};
  // -1 is no button, so cancel falls back to its usual B.
  EXPECT_EQ(button_of(PadAction::cancel), SDL_CONTROLLER_BUTTON_B);
  bind_button(PadAction::ban, 9);
  EXPECT_EQ(button_of(PadAction::ban), 9);
  EXPECT_EQ(all_buttons().size(), size_t(pad_actions));
}

TEST_F(PadTest, BackLeavesMenusUnlessItDoesSomethingElse) {
  EXPECT_FALSE(is_back(press_of(SDL_CONTROLLER_BUTTON_BACK)));
  // The back button belongs to bulkform until this line frees it.
  bind_button(PadAction::bulkform, SDL_CONTROLLER_BUTTON_GUIDE);
  EXPECT_TRUE(is_back(press_of(SDL_CONTROLLER_BUTTON_BACK)));
  EXPECT_TRUE(is_back(press_of(SDL_CONTROLLER_BUTTON_B)));

  Event escape;
  escape.kind = EventKind::key_down;
  escape.key = SDL_SCANCODE_ESCAPE;
  EXPECT_TRUE(is_back(escape));
  // A key held down sends repeats, which must not leave one menu after another.
  escape.repeat = true;
  EXPECT_FALSE(is_back(escape));
}

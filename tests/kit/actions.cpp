/*
 * Checks which actions a button or key stands for, in menus and in play. The bindings live in the
 * player's save, and bind_button changes them there, so later questions in the same test see the
 * change.
 */
#include "kit/actions.h"

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>

#include <set>

#include "progress/player.h"

using ActionTest = NewPlayer;

namespace {

Event press_of(int button) {
  Event event;
  event.kind = EventKind::pad_down;
  event.button = button;
  return event;
}

// A set, so that two actions on one button make it smaller than PAD_ACTIONS.
std::set<int> all_buttons() {
  std::set<int> buttons;
  for (int i = 0; i < PAD_ACTIONS; ++i) buttons.insert(button_of(Action(i)));
  return buttons;
}

}  // namespace

TEST_F(ActionTest, ButtonsAreExchanged) {
  // Reroll had Y and gets the A that confirm gives up, so no action is left without a button. One
  // change stores the whole set of bindings.
  bind_button(Action::confirm, SDL_CONTROLLER_BUTTON_Y);
  EXPECT_EQ(button_of(Action::reroll), SDL_CONTROLLER_BUTTON_A);
  EXPECT_EQ(menu_press(press_of(SDL_CONTROLLER_BUTTON_Y)), Press::accept);
  EXPECT_EQ(menu_press(press_of(SDL_CONTROLLER_BUTTON_A)), Press::none);
  EXPECT_EQ(saved().settings.pad_buttons.size(), size_t(PAD_ACTIONS));

  reset_buttons(PadLayout::swapped_letters);
  EXPECT_EQ(action_of(SDL_CONTROLLER_BUTTON_B), Action::confirm);
  EXPECT_EQ(action_of(SDL_CONTROLLER_BUTTON_A), Action::cancel);
  EXPECT_EQ(action_of(SDL_CONTROLLER_BUTTON_Y), Action::reroll);
}

TEST_F(ActionTest, BrokenBindingsAreMendedByAnExchange) {
  // Here two actions share button 9, slot6 has the button of cancel, and cancel has none. Cancel
  // must still be found on B, and one exchange must leave every action with a button of its own.
  change_save().settings.pad_buttons = {{"ban", 9}, {"swap", 9}, {"slot6", 1}, {"cancel", -1}};
  EXPECT_EQ(button_of(Action::cancel), SDL_CONTROLLER_BUTTON_B);
  bind_button(Action::ban, 9);
  EXPECT_EQ(button_of(Action::ban), 9);
  EXPECT_EQ(all_buttons().size(), size_t(PAD_ACTIONS));
}

TEST_F(ActionTest, BackLeavesMenusUnlessItDoesSomethingElse) {
  EXPECT_FALSE(is_back(press_of(SDL_CONTROLLER_BUTTON_BACK)));
  // The Back button belongs to giant_form at first. Once that has moved away, it is free to leave
  // menus, beside B.
  bind_button(Action::giant_form, SDL_CONTROLLER_BUTTON_GUIDE);
  EXPECT_TRUE(is_back(press_of(SDL_CONTROLLER_BUTTON_BACK)));
  EXPECT_TRUE(is_back(press_of(SDL_CONTROLLER_BUTTON_B)));

  Event escape;
  escape.kind = EventKind::key_down;
  escape.key = SDL_SCANCODE_ESCAPE;
  EXPECT_TRUE(is_back(escape));
  // Holding Escape must not leave one menu after another.
  escape.repeat = true;
  EXPECT_FALSE(is_back(escape));
}

TEST_F(ActionTest, AreAskedForByPlaceOrSign) {
  struct Case {
    const char* event;
    std::vector<Action> asked;
  };
  using enum Action;
  for (const Case& c : {Case{"key_down P", {pause}},
                        {"key_down Left", {left}},
                        {"key_down Escape", {pause}},
                        {"key_up P", {}},
                        {"back", {pause, cancel}},
                        {"pad_down 4", {giant_form}},
                        {"pad_down 13", {slot4}},
                        {"pad_down 3", {reroll, super_move}},  // no cards are open while one plays
                        {"pad_down 100", {giant_form}},        // a trigger
                        {"key_down =", {nearer}},
                        {"touch_down 1 1", {}}}) {
    Event event = read_events("0 " + std::string(c.event)).events[0].event;
    std::vector<Action> asked;
    // Goes through the actions in the order of their enum, so the expected lists above have to
    // keep that order.
    for (int i = 0; i < ALL_ACTIONS; ++i)
      if (asks_for(event, Action(i))) asked.push_back(Action(i));
    EXPECT_EQ(asked, c.asked) << c.event;
  }

  Event french;
  french.kind = EventKind::key_down;
  // On a French keyboard these keys type other signs than digits. The slots go by the place of the
  // key, and the minus on key 6 must not ask for farther as well.
  french.key = SDL_SCANCODE_3, french.letter = '"';
  EXPECT_TRUE(asks_for(french, slot3));
  french.key = SDL_SCANCODE_6, french.letter = '-';
  EXPECT_TRUE(asks_for(french, slot6));
  EXPECT_FALSE(asks_for(french, farther));
}

// The directional pad walks as far as it has nothing else to do.
TEST_F(ActionTest, ShareTheButtonsThatAreLeft) {
  Event down = press_of(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
  EXPECT_FALSE(means(down, Action::down));
  // While slot3 has this button, the slot comes first. Once it has moved to a paddle, the button
  // is free for walking.
  bind_button(Action::slot3, SDL_CONTROLLER_BUTTON_PADDLE1);
  EXPECT_TRUE(means(down, Action::down));
  EXPECT_FALSE(means(down, Action::slot3));
}

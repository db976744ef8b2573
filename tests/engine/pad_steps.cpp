/*
 * Feeds written stick and button events to PadSteps and checks which presses come out, at once
 * through take() and as repeats through step() while a direction is held. The later tests do the
 * same through a whole Ui, where the presses move the focus, and where input that was held before
 * a menu appeared must first be let go.
 */
#include "engine/ui/pad_steps.h"

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>
#include <gtest/gtest.h>

#include "engine/held_input.h"
#include "engine/ui/ui.h"

namespace {

// Moves a stick by two events, y before x, because each event carries one axis. Between them the
// stick is at the old x and the new y. If both give a press, the second is returned.
Press push(PadSteps& stick, float x, float y, int pad = 0) {
  Event event;
  event.kind = EventKind::pad_axis;
  event.pad = pad;
  event.button = SDL_CONTROLLER_AXIS_LEFTY;
  event.value = y;
  Press first = stick.take(event, Press::none);
  event.button = SDL_CONTROLLER_AXIS_LEFTX;
  event.value = x;
  Press second = stick.take(event, Press::none);
  return second == Press::none ? first : second;
}

}  // namespace

TEST(PadSteps, ComeFromTheStick) {
  PadSteps stick;
  EXPECT_EQ(push(stick, 0.5f, 0), Press::none);
  // From rest 0.5 is too little and 0.62 is enough, but a held direction lasts at 0.4, so a stick
  // near the threshold doesn't press again and again.
  EXPECT_EQ(push(stick, 0.62f, 0.4f), Press::right);
  EXPECT_EQ(push(stick, 0.4f, 0.1f), Press::none);
  EXPECT_EQ(push(stick, -0.4f, 0, 1), Press::none);  // another one, worn out, lies on the table
  EXPECT_EQ(stick.step(0.45f), Press::none);
  // The first repeat is due after more than 0.45 and by 0.55, the next one after more than 0.75
  // and by 0.8.
  EXPECT_EQ(stick.step(0.1f), Press::right);
  EXPECT_EQ(stick.step(0.2f), Press::none);
  EXPECT_EQ(stick.step(0.05f), Press::right);
  push(stick, 0.3f, 0.3f);
  EXPECT_EQ(stick.step(1), Press::none);

  EXPECT_EQ(push(stick, 0, -0.9f, 1), Press::up);
  Event gone;
  // A pad that is unplugged sends no event for its return to the middle, so its removal has to end
  // the repeats.
  gone.kind = EventKind::pad_removed;
  gone.pad = 1;
  stick.take(gone, Press::none);
  EXPECT_EQ(stick.step(1), Press::none);

  stick.up_and_down_only = true;
  EXPECT_EQ(push(stick, 0.9f, 0.2f), Press::none);
  // Down wins although the stick leans further to the right, since only the vertical part counts
  // now.
  EXPECT_EQ(push(stick, 0.9f, 0.7f), Press::down);
}

TEST(PadSteps, ComeFromEachStickOnceHoweverBothTremble) {
  PadSteps steps;
  EXPECT_EQ(push(steps, 0.9f, 0), Press::right);
  EXPECT_EQ(push(steps, 0, 0.9f, 1), Press::down);
  // If both sticks shared one direction, right and down would replace each other here and each
  // change would count as a press.
  for (float at : {0.85f, 0.9f}) {
    EXPECT_EQ(push(steps, at, 0), Press::none);
    EXPECT_EQ(push(steps, 0, at, 1), Press::none);
  }
}

TEST(PadSteps, ComeFromTheDirectionalPad) {
  PadSteps steps;
  Event arrow = of_kind(EventKind::pad_down);
  arrow.button = SDL_CONTROLLER_BUTTON_DPAD_DOWN;
  EXPECT_EQ(steps.take(arrow, Press::down), Press::down);
  push(steps, 0.1f, 0.1f);  // the stick trembles at rest
  EXPECT_EQ(steps.step(0.55f), Press::down);
  arrow.kind = EventKind::pad_up;
  steps.take(arrow, Press::none);
  EXPECT_EQ(steps.step(1), Press::none);
}

TEST(PadSteps, WalkThroughAMenu) {
  Ui ui;
  Control& page = column(ui.root());
  Control& first = button(page, "A", [] {});
  Control& second = button(page, "B", [] {});
  Control& third = button(page, "C", [] {});
  ui.focus(&first);
  Event down;
  down.kind = EventKind::pad_axis;
  down.button = SDL_CONTROLLER_AXIS_LEFTY;
  down.value = 1;
  EXPECT_TRUE(ui.take(down));
  EXPECT_EQ(ui.focus(), &second);
  // Six steps make 0.6, enough for the first repeat but too short for the second, so the focus
  // moves by one more button.
  for (int i = 0; i < 6; ++i) ui.step(0.1f);
  EXPECT_EQ(ui.focus(), &third);
}

// Both were held for the page below.
TEST(PadSteps, WaitInAPopUpUntilStickAndKeyWereLetGo) {
  Ui ui;
  button(column(ui.root()), "A", [] {});
  Control& over = column(pop_up(ui.root(), {}));
  Control& first = button(over, "A", [] {});
  Control& second = button(over, "B", [] {});
  auto stick = [](float at) {
    Event event = of_kind(EventKind::pad_axis);
    event.button = SDL_CONTROLLER_AXIS_LEFTY;
    event.value = at;
    return event;
  };
  // The record of held input hears of an event before the menu does, as the menu relies on it to
  // know what was already held.
  auto move_stick = [&](float to) {
    const Event event = stick(to);
    note_held_input(event);
    ui.take(event);
  };
  Event key = of_kind(EventKind::key_down);
  key.key = SDL_SCANCODE_DOWN;

  ui.step(0.1f);
  move_stick(1);
  ui.take(key);
  over.parent()->show();
  ui.focus(&first);
  key.repeat = true;
  // The stick trembles but never returns to the middle, and each step of 0.6 would be long enough
  // for a repeat.
  for (float at : {0.9f, 0.7f, 1.f}) {
    move_stick(at);
    ui.take(key);
    ui.step(0.6f);
    EXPECT_EQ(ui.focus(), &first);
  }
  // Only the way back to the middle makes the next push count.
  move_stick(0);
  move_stick(1);
  EXPECT_EQ(ui.focus(), &second);
  move_stick(0);

  // Another screen that lay over it heard the stick being pushed.
  ui.take(of_kind(EventKind::covered));
  // Noted but not given to this menu, which therefore has to learn from the record that the stick
  // is already up.
  note_held_input(stick(-1));
  ui.take(of_kind(EventKind::focus_gained));
  for (float at : {-0.9f, -0.7f, 0.f}) move_stick(at);
  EXPECT_EQ(ui.focus(), &second);
}

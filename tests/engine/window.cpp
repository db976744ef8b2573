/*
 * Puts events into SDL's own queue, or moves virtual gamepads, and checks what window_events makes
 * of them: the kinds, the places in units and the small numbers given to fingers and pads. Each
 * Window test has a real window open, and reading the queue empties it, so a test sees only what
 * it has caused since the last read. The insets are plain arithmetic and need no window.
 */
#include "engine/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

class Window : public testing::Test {
 protected:
  void SetUp() override {
    ASSERT_TRUE(open_window({"test", 1600, 720, true, false})) << window_fault();
    // Drops the events that opening the window has caused, or they would be counted in the first
    // check of a test.
    window_events();
  }
  void TearDown() override { close_window(); }

  void finger(Uint32 type, SDL_FingerID id, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = id;
    event.tfinger.x = x;
    event.tfinger.y = y;
    SDL_PushEvent(&event);
  }
  void key(Uint32 type, SDL_Scancode place) {
    SDL_Event event{};
    event.type = type;
    event.key.keysym = {place, SDL_GetKeyFromScancode(place), 0, 0};
    SDL_PushEvent(&event);
  }
};

std::vector<EventKind> kinds(const std::vector<Event>& events) {
  std::vector<EventKind> list;
  for (const Event& event : events) list.push_back(event.kind);
  return list;
}

}  // namespace

TEST_F(Window, TellsFingersInUnitsAndNumbersThemFromNought) {
  view().interface_scale = 2;
  finger(SDL_FINGERDOWN, 77, 0.5f, 0.5f);
  finger(SDL_FINGERDOWN, 99, 0, 1);
  finger(SDL_FINGERMOTION, 77, 0.75f, 0.5f);
  finger(SDL_FINGERUP, 77, 0.75f, 0.5f);
  finger(SDL_FINGERMOTION, 77, 0, 0);  // of a finger that was lifted
  finger(SDL_FINGERDOWN, 55, 0, 0);
  auto events = window_events();
  // Set back before the checks, because a failing ASSERT leaves the test at once and the scale is
  // shared.
  view().interface_scale = 1;
  // Six events went in, but the motion of the lifted finger is dropped. SDL gives places as parts
  // of the window: 0.5 x 1600 is 800 pixels, or 400 units at scale 2. Finger 77 frees number 0,
  // which 55 then gets.
  ASSERT_EQ(events.size(), 5u);
  EXPECT_EQ(events[0].at, (Vec2{400, 180}));
  EXPECT_EQ(events[1].finger, 1);
  EXPECT_EQ(events[2].by, (Vec2{200, 0}));
  EXPECT_EQ(events[3].kind, EventKind::touch_up);
  EXPECT_EQ(events[4].finger, 0);

  SDL_Event away{};
  away.type = SDL_APP_WILLENTERBACKGROUND;
  SDL_PushEvent(&away);
  // Fingers 99 and 55 are still down. Each is cancelled before the game goes to the background, so
  // that none stays held.
  EXPECT_EQ(kinds(window_events()),
            (std::vector{EventKind::touch_cancel, EventKind::touch_cancel, EventKind::background}));
}

TEST_F(Window, TellsThePhonesBackButtonFromKeys) {
  key(SDL_KEYDOWN, SDL_SCANCODE_AC_BACK);
  key(SDL_KEYUP, SDL_SCANCODE_AC_BACK);
  key(SDL_KEYDOWN, SDL_SCANCODE_ESCAPE);
  auto events = window_events();
  // The back button gives a single event for its press and none for its release.
  EXPECT_EQ(kinds(events), (std::vector{EventKind::back, EventKind::key_down}));
  EXPECT_EQ(events[1].key, SDL_SCANCODE_ESCAPE);
}

TEST_F(Window, KeysHeldSinceAnotherWindowAreNotPressedAnew) {
  // Type and time are set last through common, which all SDL events share. SDL_PushEvent would put
  // the present time in place of the chosen one.
  auto push = [](SDL_Event event, Uint32 type, Uint32 time) {
    event.common = {type, time};
    SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0);  // keeps the time
  };
  const Uint32 window = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
  // The window gains the focus at 1000. A key 50 ms later was held before and counts as a repeat,
  // one 200 ms later is new. A key without a window is a repeat at any time.
  const struct {
    Uint32 focus, time;
    bool repeat;
  } cases[] = {{window, 1050, true}, {window, 1200, false}, {0, 5000, true}};
  for (const auto& c : cases) {
    SDL_Event gained{}, pressed{};
    gained.window.event = SDL_WINDOWEVENT_FOCUS_GAINED;
    pressed.key.windowID = c.focus;
    push(gained, SDL_WINDOWEVENT, 1000);
    push(pressed, SDL_KEYDOWN, c.time);
    EXPECT_EQ(window_events().back().repeat, c.repeat) << c.time;
  }
}

namespace {

SDL_Joystick* attach_pad() {
  int device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                         SDL_CONTROLLER_BUTTON_MAX, 0);
  SDL_JoystickID id = SDL_JoystickGetDeviceInstanceID(device);
  EXPECT_EQ(kinds(window_events()), (std::vector{EventKind::pad_added}));
  // SDL finds only opened joysticks by this id, so window_events must have run before and opened
  // the new pad.
  return SDL_JoystickFromInstanceID(id);
}

void detach(SDL_Joystick* pad) {
  SDL_JoystickID id = SDL_JoystickInstanceID(pad);
  // Detaching needs the device index, which shifts as pads come and go, so it is looked up by the
  // lasting id.
  for (int i = 0; i < SDL_NumJoysticks(); ++i)
    if (SDL_JoystickGetDeviceInstanceID(i) == id) return void(SDL_JoystickDetachVirtual(i));
}

}  // namespace

TEST_F(Window, TakesGamepadsThatComeAndGo) {
  SDL_Joystick *first = attach_pad(), *second = attach_pad();
  ASSERT_TRUE(first && second);
  detach(first);
  auto events = window_events();
  ASSERT_FALSE(events.empty());
  EXPECT_EQ(events.back().kind, EventKind::pad_removed);
  EXPECT_EQ(events.back().pad, 0);

  SDL_JoystickSetVirtualButton(second, SDL_CONTROLLER_BUTTON_B, 1);
  SDL_JoystickSetVirtualAxis(second, SDL_CONTROLLER_AXIS_LEFTX, -32768);
  bool pressed = false, pushed = false;
  for (const Event& event : window_events()) {
    EXPECT_EQ(event.pad, 1);  // keeps its number
    pressed |= event.kind == EventKind::pad_down && event.button == SDL_CONTROLLER_BUTTON_B;
    pushed |= event.kind == EventKind::pad_axis && event.value == -1;
  }
  EXPECT_TRUE(pressed && pushed);

  int pulls = 0;  // a trigger is a button as well, however its finger trembles
  // Falling from 26000 to 10000 does not let go of the trigger; only the return to -32768 does. So
  // the three times at 26000 make two pulls.
  for (int value : {-32768, 10000, 26000, 10000, 26000, -32768, 26000}) {
    SDL_JoystickSetVirtualAxis(second, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, Sint16(value));
    for (const Event& event : window_events())
      pulls += event.kind == EventKind::pad_down && event.button == RIGHT_TRIGGER;
  }
  EXPECT_EQ(pulls, 2);
  detach(second);
}

TEST(Insets, KeepClearOfNotchesOnlyWhereTheWindowFillsTheScreen) {
  // In the first case 80 x 1280 / 2400 gives 42.67. A window 5 pixels narrower than the screen
  // still fills it, one 20 narrower does not. Very large insets are held to 120 at the sides, 80
  // above and 60 below, and an empty safe area gives none.
  const struct {
    Vec2 window;
    Rect safe;
    float k;
    Insets expected;
  } cases[] = {
      {{2400, 1080}, {80, 0, 2240, 1080}, 1280 / 2400.f, {42.67f, 0, 42.67f, 0}},
      {{2395, 1080}, {80, 0, 2240, 1080}, 1, {80, 0, 80, 0}},
      {{2380, 1080}, {80, 0, 2240, 1080}, 1, {}},
      {{2400, 1080}, {300, 300, 1800, 400}, 1, {120, 80, 120, 60}},
      {{2400, 1080}, {}, 1, {}},
  };
  for (const auto& c : cases) {
    Insets insets = insets_of(c.window, {2400, 1080}, c.safe, c.k);
    EXPECT_NEAR(insets.left, c.expected.left, 0.01);
    EXPECT_NEAR(insets.top, c.expected.top, 0.01);
    EXPECT_NEAR(insets.right, c.expected.right, 0.01);
    EXPECT_NEAR(insets.bottom, c.expected.bottom, 0.01);
  }
}

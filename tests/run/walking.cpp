/*
 * Sends scripted key, pad, touch and mouse events to a run and checks what becomes of them:
 * velocity, clip, facing, aim and the remembered input device. Events are text with one command to
 * a line. send() hands them over, and where the player itself is read, play() passes game time
 * first. Cases often end with keys or fingers still down, so those that must not touch each other
 * call begin() before they send.
 */
#include <SDL_gamecontroller.h>

#include "kit/actions.h"
#include "kit/input_device.h"
#include "run/stick.h"
#include "run/trial.h"
#include "stage/world.h"

using Walking = RunTest;

TEST_F(Walking, FollowsTheHandsFromTheFirstFrameOn) {
  // Two keys at right angles keep the full speed of 100: 100 x 0.7071 on each axis, not 100 on
  // both.
  constexpr float SLANTED = 70.71f;
  struct Case {
    const char* events;
    Vec2 speed;
  };
  const Case cases[] = {
      {"key_down D", {100, 0}},
      {"key_down W\nkey_down Right", {SLANTED, -SLANTED}},
      {"key_down A\nkey_down D", {0, 0}},
      {"key_down A\nkey_down Left\nkey_up A", {-100, 0}},
      {"key_down A\nkey_down Left\nkey_down W", {-SLANTED, -SLANTED}},
      {"key_down A\npad_axis 0 -1\nkey_down D", {0, 0}},
      {"pad_axis 0 0.6", {50, 0}},
      {"pad_axis 1 0.19", {0, 0}},
      {"pad_down 12", {0, 0}},  // it has something else to do
      {"pad_down 14", {100, 0}},
      {"touch_down 300 500", {0, 0}},
      {"touch_down 300 500\ntouch_move 318 500", {20, 0}},
      {"touch_down 300 500\ntouch_move 309 500", {0, 0}},
      {"touch_down 300 500\ntouch_move 300 900", {0, 100}},
      {"touch_down 300 500\ntouch_move 300 900\nkey_down A", {-100, 0}},
      {"touch_down 300 500\ntouch_down 900 500 finger 1\ntouch_move 0 0 finger 1", {0, 0}},
      {"mouse_down 300 500 1\nmouse_move 400 500", {0, 0}},
  };
  bind_button(Action::slot2, SDL_CONTROLLER_BUTTON_PADDLE1);
  for (const Case& c : cases) {
    begin();
    send(c.events);
    // A single frame, so full speed has to be there at once, without a run-up.
    play(1 / 60.f);
    EXPECT_NEAR(player().velocity.x, c.speed.x, 0.1f) << c.events;
    EXPECT_NEAR(player().velocity.y, c.speed.y, 0.1f) << c.events;
  }
}

TEST_F(Walking, EndsWhenTheHandsAreGone) {
  for (const char* event :
       {"focus_lost", "covered", "background", "pad_removed", "touch_cancel 0 0", "key_up D"}) {
    begin();
    // The event decides which device walks beforehand: the removed pad, the cancelled touch, or
    // else the D key.
    bool by_pad = std::string(event) == "pad_removed", by_touch = event[0] == 't';
    send(by_pad     ? "pad_axis 0 1"
         : by_touch ? "touch_down 300 500\ntouch_move 400 500"
                    : "key_down D");
    play(0.1f);
    // 0.1 s at 100 a second is about 10. More than 5 proves the walk had begun, without which the
    // zero at the end would mean nothing.
    EXPECT_GT(player().body.at.x, 5);
    send(event);
    // A run that stands paused would hide whether the input was let go, so the pause is lifted
    // before time passes again.
    run->paused = false;
    play(0.1f);
    EXPECT_EQ(player().velocity, Vec2()) << event;
  }
}

TEST_F(Walking, IsHeldBack) {
  struct Case {
    std::vector<Hold> holds;
    float speed;
  };
  using enum Hold;
  // Holds do not simply multiply. Slow with sleep gives 0.55 x 0.5 x 100 = 27.5, yet para with
  // sleep stays at the 40 of para. Conf turns the direction round, and freeze stops even that.
  const Case cases[] = {{{slow}, 55},   {{root}, 0},         {{freeze, para}, 0},
                        {{para}, 40},   {{para, sleep}, 40}, {{slow, sleep}, 27.5f},
                        {{conf}, -100}, {{conf, freeze}, 0}};
  for (const Case& c : cases) {
    begin();
    for (Hold hold : c.holds) hold_player(*run, hold, 1);
    send("key_down D");
    play(0.5f);
    EXPECT_NEAR(player().velocity.x, c.speed, 0.1f);
    // 0.5 + 0.6 s is past the one second that the holds last, and D is still down.
    play(0.6f);
    EXPECT_NEAR(player().velocity.x, 100, 0.1f);
  }
  ability.fx.shrugs_off = {Status::para};
  hold_player(*run, Hold::para, 1);
  play(0.1f);
  EXPECT_NEAR(player().velocity.x, 100, 0.1f);
}

// Against a tree it stands or slides around, and against the cliff in the east it stands.
TEST_F(Walking, DoesNotRunOnTheSpot) {
  int stood = 0;
  for (int aside = -7; aside <= 7; ++aside) {
    begin();
    species.sheets.fill({32, 32, 16, 28, 1, 8, {}});
    const Obstacle& tree = run->world->chunk({0, 0})->obstacles[0];
    // Fourteen tries start 60 left of the tree, shifted by -7 to 6. The last one keeps its place
    // and walks 12 s east to the cliff.
    if (aside < 7) player().body.at = tree.at + Vec2{-60, float(aside)};
    send("key_down D");
    play(aside < 7 ? 0.3f : 12);
    int changes = 0;
    for (int frame = 0; frame < 120; ++frame) {
      Clip before = player().body.clip;
      play(1 / 60.f);
      changes += player().body.clip != before;
    }
    bool stands = player().velocity == Vec2{};
    EXPECT_EQ(player().body.clip, stands ? Clip::idle : Clip::walk) << aside;
    // One change may still fall into these two seconds. Flickering between idle and walk would
    // count many.
    EXPECT_LE(changes, 1) << aside;
    stood += stands;
  }
  // The cliff is one, so just one of the fourteen shifts may be stopped by the tree.
  EXPECT_EQ(stood, 2);
}

TEST_F(Walking, KeepsLookingWhereItWentWhenTheKeysAreLetGo) {
  begin();
  send("key_down D\nkey_down S");
  play(0.5f);
  EXPECT_EQ(player().body.facing, 1);
  send("key_up D");
  // For 0.05 s S alone is down, as when two fingers do not lift together. This must not turn the
  // slanted look (1) to straight down (0).
  play(0.05f);
  send("key_up S");
  play(0.5f);
  EXPECT_EQ(player().body.facing, 1);

  send("key_down S");  // now it is meant
  play(0.1f);
  EXPECT_EQ(player().body.facing, 0);
  send("key_up S\nkey_down A");
  play(1 / 60.f);
  EXPECT_EQ(player().body.facing, 6);
}

TEST_F(Walking, RemembersTheInputDevice) {
  struct Case {
    const char* events;
    InputDevice device;
  };
  begin();
  // The run is begun once, so the device carries over from row to row and their order matters.
  for (const Case& c : {Case{"key_down D", InputDevice::keys},
                        {"pad_axis 0 0.05\nmouse_move 5 5", InputDevice::keys},
                        {"pad_axis 0 1", InputDevice::pad},
                        {"touch_down 300 500", InputDevice::touch},
                        {"pad_down 6", InputDevice::pad},
                        {"mouse_down 300 500 1", InputDevice::keys},
                        {"back", InputDevice::touch}}) {
    send(c.events);
    EXPECT_EQ(input_device(), c.device) << c.events;
  }
}

TEST_F(Walking, StickStaysAtItsPlaceWhenFixed) {
  change_save().settings.stick_fixed = true;  // its middle is at 146, 574
  begin();
  send("touch_down 600 300");
  EXPECT_EQ(run->stick->finger, -1);
  // 281 - 146 = 135 to the right of the middle is full tilt, at the touch itself and without a
  // move.
  send("touch_down 281 574");
  EXPECT_EQ(run->stick->axis, Vec2(1, 0));
}

TEST_F(Walking, AimsByHandOnlyWhenAskedTo) {
  for (bool manual : {false, true}) {
    change_save().settings.manual_aim = manual;
    begin();
    // By hand, this finger is kept from the stick, whose finger stays -1. Otherwise the stick
    // takes it.
    send("touch_down 900 300 finger 4\ntouch_move 900 100 finger 4");
    EXPECT_EQ(run->stick->finger, manual ? -1 : 4);
    send("touch_up 0 0 finger 4\npad_axis 2 1");
    play(1 / 60.f);
    EXPECT_EQ(player().aims_by_hand, manual);
    EXPECT_EQ(player().body.facing, manual ? 2 : 0);
  }
}

/*
 * Plays touches, keys, sticks and mouse events into the ui of two fixtures and checks which
 * control has the focus, what was pressed and how far a list has scrolled. Presses are counted in
 * pressed, which the fixtures share with their tests. Time passes for the ui through ui.step, so
 * tests of hints, double taps and gliding must step between events, and often step a whole second
 * first to let an earlier press grow old. Many checks read the result of play, which tells whether
 * the ui took the event or left it to others.
 */
#include <SDL_scancode.h>

#include "engine/held_input.h"
#include "engine/test_menu.h"
#include "engine/ui/field.h"
#include "engine/ui/values.h"

// Focus, touch, lists and pop-ups.

TEST_F(Menu, MovesTheFocusAsInAGrid) {
  // Two full rows with a single button between them, and one far to the right that is no row's.
  Control& a = at({100, 100, 80, 40});
  Control& b = at({200, 100, 80, 40});
  Control& c = at({300, 100, 80, 40});
  Control& middle = at({110, 200, 80, 40});
  Control& d = at({100, 300, 80, 40});
  Control& e = at({200, 300, 80, 40});
  Control& f = at({300, 300, 80, 40});

  struct Step {
    Press press;
    Control* to;
  };
  ui.focus(&b);
  // The centre of middle is at x 150, which is nearer to d at 140 than to e at 240. Down still
  // goes on to e, because the column of b is remembered through the single button. A sideways
  // press sets a new column, so up from f ends at c.
  const Step steps[] = {
      {Press::down, &middle}, {Press::down, &e},   // back in the column where it began
      {Press::right, &f},     {Press::right, &d},  // round the end
      {Press::left, &f},      {Press::up, &middle}, {Press::up, &c},
      {Press::up, &c},        {Press::left, &b},    {Press::left, &a},
  };
  for (const Step& s : steps) {
    // Has to be worked out before the move. The second up from c has nowhere to go, so there
    // move_focus must return false.
    bool moved = ui.focus() != s.to;
    EXPECT_EQ(ui.move_focus(s.press), moved) << &s - steps;
    EXPECT_EQ(ui.focus(), s.to) << &s - steps;
  }
}

TEST_F(Menu, RowsMayBeUneven) {
  for (float lower : {17.f, 19.f}) {
    ui.root().clear();
    Control& low = at({100, 100, 80, 40});  // at most 0.45 of its height lower is still the row
    // Its centre is 30 below its top and so lies 17 or 19 units under that of low, at 120. The
    // limit is 0.45 x 40 = 18: at 17 both are one row and down finds nothing, at 19 high is the
    // next row.
    Control& high = at({300, 90 + lower, 80, 60});
    ui.focus(&low);
    EXPECT_EQ(ui.move_focus(Press::down), lower > 18);
    EXPECT_EQ(ui.focus(), lower > 18 ? &high : &low);
  }
}

TEST_F(Menu, JumpsFromTheEndOfARowToTheColumnBeside) {
  Control& left = at({100, 100, 80, 40});
  Control& last = at({200, 100, 80, 40});
  Control& below = at({223, 160, 80, 40});  // 23 units further: not beside
  ui.focus(&last);
  ui.move_focus(Press::right);
  EXPECT_EQ(ui.focus(), &left);

  // This one is 30 units further to the right than last, which is enough to count as beside, so
  // the focus no longer goes round to the start of the row.
  Control& near = at({230, 220, 80, 40});
  // Both of these are closer in height to last than near is, but hidden and switched-off controls
  // are passed over.
  at({900, 180, 80, 40}).hide();
  at({900, 200, 80, 40}).off();
  ui.focus(&last);
  ui.move_focus(Press::right);
  EXPECT_EQ(ui.focus(), &near);
  EXPECT_NE(ui.focus(), &below);
}

TEST_F(Menu, AListMayIgnoreAStickThatSlipsSideways) {
  Control& list = stack(ui.root()).no_sideways_stick();
  Control& entry = at({100, 100, 80, 40}, &list);
  Control& beside = at({300, 100, 80, 40});
  ui.focus(&entry);
  play("pad_axis 0 0.9\npad_axis 0 0");
  EXPECT_EQ(ui.focus(), &entry);
  play("key_down Right");
  EXPECT_EQ(ui.focus(), &beside) << "who presses a key means it";
  // The rule belongs to the list that holds the focus. The focus is outside now, so the stick may
  // move it, even into that list.
  play("pad_axis 0 -0.9\npad_axis 0 0");
  EXPECT_EQ(ui.focus(), &entry) << "elsewhere sticks do as always";
}

TEST_F(Menu, SlidersKeepSidewaysKeys) {
  float told = -1;
  Slider& volume = slider(ui.root(), 0, 100, 5, 50, [&](float v) { told = v; });
  volume.spot({100, 100, 240, 40});
  Control& above = at({100, 20, 80, 40});
  ui.focus(&volume);
  play("key_down Right\nkey_down Right");
  EXPECT_EQ(told, 60);
  // The slider uses left and right for its value, so the focus may not leave it sideways. Button
  // 11, up on the directional pad, still leads away.
  EXPECT_FALSE(ui.move_focus(Press::left));
  play("pad_down 11");
  EXPECT_EQ(ui.focus(), &above);
  play("touch_down 200 120\ntouch_move 900 120");
  EXPECT_EQ(told, 100);
  EXPECT_EQ(pressed, 0);
}

// Fingers hit 48 x 48 units, and the nearest of two. A mouse is exact.
TEST_F(Menu, AnswersBesideSmallButtons) {
  std::string hit;
  // The name is captured by value, because the parameter is gone by the time the button is
  // pressed.
  auto small = [&](const char* name, const Rect& r, Control& in) -> Control& {
    return button(in, "", [&hit, name] { hit = name; }).spot(r);
  };
  small("left", {100, 100, 20, 20}, ui.root());
  small("right", {140, 100, 20, 20}, ui.root());
  Control& card = small("card", {300, 100, 200, 100}, ui.root()).pad(0);
  small("heart", {170, 10, 20, 20}, card);
  small("next", {510, 100, 200, 30}, ui.root());
  // Left covers 100 to 120, and widened to 48 units 86 to 134: 87 hits and 85 misses. At 128 left
  // is 8 units away and right 12, at 132 the other way round. Heart lies at 470, 110 and reaches
  // from 456 to 504, so it wins over the card around it. The card is larger than 48 already and
  // gains nothing, so 505 190 hits nothing.
  const struct {
    const char *at, *hit;
  } cases[] = {{"87 90", "left"},    {"85 90", ""},        {"128 110", "left"},
               {"132 110", "right"}, {"465 135", "heart"}, {"440 110", "card"},
               {"498 125", "heart"}, {"505 190", ""},      {"511 120", "next"}};
  for (const auto& c : cases) {
    hit.clear();
    play("touch_down " + std::string(c.at) + "\ntouch_up " + c.at);
    EXPECT_EQ(hit, c.hit) << c.at;
  }
  hit.clear();
  play("mouse_down 87 90 1\nmouse_up 87 90 1");
  EXPECT_EQ(hit, "");
}

TEST_F(Menu, HintsForEveryHand) {
  Control& buy = at({100, 100, 80, 48}).hint("x");
  Control& poor = at({300, 100, 80, 48}).hint("x").off();
  Control& badge = ui.root().add().spot({500, 100, 48, 48}).hint("x");
  // Longer than a hint takes to appear, whether for a resting mouse, the focus or a held finger.
  auto wait = [&] { ui.step(0.6f); };
  play("mouse_move 110 110");
  EXPECT_EQ(ui.hinted(), nullptr);
  wait();
  EXPECT_EQ(ui.hinted(), &buy);
  // The mouse leaves first, so that the hint can only come from the focus.
  play("mouse_move 10 10\nkey_down Tab");
  wait();
  EXPECT_EQ(ui.hinted(), &buy);

  play("touch_down 110 110\ntouch_up 110 110");
  wait();
  EXPECT_EQ(ui.hinted(), nullptr);
  EXPECT_EQ(pressed, 1);
  play("touch_down 110 110");
  wait();
  EXPECT_EQ(ui.hinted(), &buy);
  play("touch_up 110 110");
  EXPECT_EQ(pressed, 1);  // it was asked, not pressed
  // A control that is off and one that is no button have no press to wait for, so a short tap
  // shows their hints at once.
  play("touch_down 310 110\ntouch_up 310 110");
  EXPECT_EQ(ui.hinted(), &poor);
  play("touch_down 510 110\ntouch_up 510 110");
  EXPECT_EQ(ui.hinted(), &badge);
  play("touch_down 10 10\ntouch_up 10 10");
  EXPECT_EQ(ui.hinted(), nullptr);
}

TEST_F(Menu, PopUpsThatOpenByThemselvesAreDeafAtFirst) {
  Control* one = nullptr;
  // The callback holds the pointer by reference, since pop_up returns the control only after the
  // callback was handed over.
  one = &pop_up(ui.root(), [&one] { one->hide(); });
  at({100, 100, 80, 48}, one);
  one->show().ignore_presses();
  ui.step(0.6f);
  // At 0.6 seconds the events are still taken, so that nothing behind the pop-up gets them, but
  // they do nothing. After 0.2 more it answers.
  EXPECT_TRUE(play("touch_down 110 110\ntouch_up 110 110\nkey_down Return\nback"));
  EXPECT_EQ(pressed, 0);
  EXPECT_EQ(&ui.front(), one);
  ui.step(0.2f);
  play("touch_down 110 110\ntouch_up 110 110\nback");
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(&ui.front(), &ui.root());
}

TEST_F(Menu, ADoubleTapPressesOnlyWhatItBeganOn) {
  at({100, 100, 80, 48});
  at({300, 100, 80, 48});
  Control& over = pop_up(ui.root(), {});
  button(over, "", [&] { over.hide(); }).spot({100, 100, 80, 48});
  over.show();
  ui.step(1);
  const std::string tap = "touch_down 110 110\ntouch_up 110 110";
  // The first tap closes the pop-up. The second falls on the button that was beneath it at the
  // same place and must not press it.
  play(tap + "\n" + tap);
  EXPECT_TRUE(over.is_hidden());
  EXPECT_EQ(pressed, 0);
  play("touch_down 310 110\ntouch_up 310 110");
  EXPECT_EQ(pressed, 1) << "another place answers at once";
  ui.step(0.5f);
  play(tap);
  EXPECT_EQ(pressed, 2);
  ui.ignore_double_tap();
  // The cancelled touch begins where the tap follows. If it counted as a first tap, the real one
  // would be ignored and pressed would stay at 2.
  play("touch_down 110 110\ntouch_cancel 0 0\n" + tap);
  EXPECT_EQ(pressed, 3) << "a touch that the system took was no tap";
}

TEST_F(Menu, ADoublePressActsOnlyOnWhatItBeganOn) {
  Control* over = nullptr;
  // Reads over only when pressed, by which time it has been set below. Focusing the first button
  // is what lets a hasty second Return reach it.
  Control& opens = at({100, 100, 80, 48}).press([&] {
    over->show();
    ui.focus(&over->child(0));
  });
  over = &pop_up(ui.root(), [&] { over->hide(); });
  for (float x : {100.f, 300.f}) at({x, 300, 80, 48}, over);
  // Within 0.3 seconds a second accept is ignored, even if it comes from the pad instead of the
  // keyboard; after 0.5 it counts. Moving the focus in between shows intent, so Return then acts
  // after 0.1 already.
  const struct {
    const char* then;
    float later;
    int pressed;
  } cases[] = {{"key_down Return", 0.3f, 0},
               {"pad_down 0", 0.3f, 0},
               {"key_down Return", 0.5f, 1},
               {"key_down Right\nkey_down Return", 0.1f, 1},
               {"back", 0.1f, 0}};
  for (const auto& c : cases) {
    over->hide();
    ui.focus(&opens);
    // Lets the presses of the case before grow old, or the Return that opens the pop-up might be
    // taken for a double press itself.
    ui.step(1);
    play("key_down Return");
    ui.step(c.later);
    pressed = 0;
    play(c.then);
    EXPECT_EQ(pressed, c.pressed) << c.then << " after " << c.later;
  }
  EXPECT_TRUE(over->is_hidden()) << "back is never late";
}

TEST_F(Menu, ADoublePressThatBeganOnAnotherScreenActsOnNothing) {
  ui.focus(&at({100, 100, 80, 48}));
  Event accept = of_kind(EventKind::key_down);
  accept.key = SDL_SCANCODE_RETURN;
  // Only noted as held and not given to the ui, as if another screen had acted on it. The ui that
  // opens next must still know of it.
  note_held_input(accept);
  ui.open();
  accept.kind = EventKind::key_up;
  note_held_input(accept);
  // The first Return comes 0.3 seconds after opening and is ignored, which the second round checks
  // before its own Return. That one comes at 0.5 and counts.
  for (float later : {0.3f, 0.2f}) {
    ui.step(later);
    EXPECT_EQ(pressed, 0);
    play("key_down Return");
  }
  EXPECT_EQ(pressed, 1);
}

// The click that brings the window back may be meant for what it meets.
TEST_F(Menu, HasJustChangedAfterAnotherScreenButNotAfterAnotherWindow) {
  for (EventKind leave : {EventKind::covered, EventKind::focus_lost}) {
    ui.step(1);
    ui.take(of_kind(leave));
    ui.take(of_kind(EventKind::focus_gained));
    // Being covered by another screen makes what is seen new to the player. Losing the focus to
    // another window does not, so a click may act at once.
    EXPECT_EQ(ui.has_just_changed(), leave == EventKind::covered);
  }
}

TEST_F(ListMenu, HoldsWhatWasPressedForALargerText) {
  list->clear();
  for (int i = 0; i < 20; ++i) {
    label(*list, "x", 40);
    button(*list, "x", [] {
      ui_context().text_size = 1.5f;
      refresh_menus();
    });
  }
  // Labels and buttons take turns, so child 21 is the eleventh button. All that stands above it
  // grows with the text, and the list must scroll further to keep it under the finger.
  Control& pressed_one = list->child(21);
  list->scroll_to(pressed_one.rect().y - 200);
  const float before = pressed_one.rect().y, position = list->position();
  pressed_one.click();
  ui.step(0.1f);
  EXPECT_GT(list->position(), position);
  EXPECT_NEAR(pressed_one.rect().y, before, 1);
}

TEST_F(ListMenu, FollowsTheFingerFromTwelveUnitsOn) {
  play("touch_down 200 350\ntouch_move 200 339\ntouch_up 200 339");
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(list->position(), 0);

  // The first 9 units are lost. The move that reaches 12 starts the scrolling and counts with its
  // own 3 units, not with all 12.
  play("touch_down 200 300\ntouch_move 200 291\ntouch_move 200 288\ntouch_move 200 250.5");
  EXPECT_EQ(list->position(), 40);  // 3 + 37.5, and half a unit is kept
  play("touch_move 200 250\ntouch_up 200 250");
  EXPECT_EQ(list->position(), 41);
  EXPECT_EQ(pressed, 1);

  // A swipe of 2300 units stops at 700, which is as far as this list goes.
  play("touch_down 200 300\ntouch_move 200 -2000\ntouch_up 200 -2000");
  EXPECT_EQ(list->position(), 700);
}

TEST_F(ListMenu, DragsTheInnermostThatCanScroll) {
  Scroll& inner = scroll(list->child(1), 0);
  inner.pad(0).add().least(0, 60);
  play("touch_down 200 250\ntouch_move 200 200\ntouch_up 200 200");
  EXPECT_EQ(list->position(), 50);  // all of the inner one is seen
  // Now the inner one has more than it can show, so it takes the next drag and the list around it
  // stays at 50.
  inner.add().least(0, 500);
  play("touch_down 200 200\ntouch_move 200 170\ntouch_up 200 170");
  EXPECT_EQ(list->position(), 50);
  EXPECT_EQ(inner.position(), 30);
}

TEST_F(ListMenu, FollowsTheFocus) {
  // The first Down only finds the focus, at child 0. The other four lead to child 4, which must
  // then lie within the list's view from 100 to 400.
  play("key_down Down\nkey_down Down\nkey_down Down\nkey_down Down\nkey_down Down");
  EXPECT_EQ(ui.focus(), &list->child(4));
  Rect r = ui.focus()->rect();
  EXPECT_GE(r.y, 100);
  EXPECT_LE(r.bottom(), 400);
  for (int i = 0; i < 4; ++i) play("key_down Up");
  EXPECT_EQ(list->position(), 0);
}

TEST_F(ListMenu, ShowsTheFocusBeforeAPressActsOnIt) {
  ui.focus(&list->child(0));
  list->scroll_to(400);  // by a finger or the wheel
  // The focused button is out of sight, so this Return only scrolls back to it. Otherwise the
  // player would press something unseen.
  play("key_down Return");
  EXPECT_EQ(list->position(), 0);
  EXPECT_EQ(pressed, 0);
  play("key_down Return");
  EXPECT_EQ(pressed, 1);
}

TEST_F(ListMenu, ShowsTheFocusAfterThePhoneWasTurned) {
  ui.focus(&list->child(9));
  view().pixel_h = 1280;
  ui.step(0.1f);
  EXPECT_EQ(list->position(), 700);
}

TEST_F(ListMenu, StaysDownForTheFirstButtonWhenItIsFarBelow) {
  for (int i = 0; i < 9; ++i) list->child(i).off();
  // Only the last entry can take the focus. One press must go the whole way to it and not stop
  // after one scrolling step of 140.
  play("key_down Down");
  EXPECT_EQ(list->position(), 700);
}

TEST_F(ListMenu, ScrollsWhereNothingCanBeChosen) {
  for (int i = 0; i < 10; ++i) list->child(i).off();
  EXPECT_TRUE(play("key_down Down"));
  EXPECT_EQ(list->position(), 140);
  Control& beside = at({600, 100, 80, 40});
  Control& above = at({600, 20, 80, 40});
  ui.focus(&beside);
  play("key_down Down");  // from outside, too
  EXPECT_EQ(list->position(), 280);
  play("key_down Up\nkey_down Up");
  EXPECT_EQ(list->position(), 0);
  EXPECT_EQ(ui.focus(), &beside);
  // The list is back at its start and cannot use this Up, so the press moves the focus again.
  play("key_down Up");
  EXPECT_EQ(ui.focus(), &above);
}

TEST_F(ListMenu, MakesOnlyWhatIsSeen) {
  int made = 0;
  for (int i = 0; i < 10; ++i) {
    list->child(i).when_seen([&](Control& c) {
      ++made;
      label(c, "x");
    });
  }
  ui.step(0.1f);
  ui.step(0.1f);
  // Three entries are in view. The second step must not call their functions again, and after
  // scrolling to 400 three others are added.
  EXPECT_EQ(made, 3);
  list->scroll_to(400);
  ui.step(0.1f);
  EXPECT_EQ(made, 6);
}

TEST_F(ListMenu, APopUpHasTheWord) {
  Control& behind = list->child(0);
  ui.focus(&behind);
  bool left = false;
  Control& veil = pop_up(ui.root(), [&] { left = true; });
  Control& yes = at({150, 150, 100, 50}, &veil);
  veil.show();
  EXPECT_EQ(ui.focus(), nullptr);
  // Showing the pop-up took the focus off the list. Return must not press the button behind, nor
  // yes before the player has seen it focused.
  EXPECT_TRUE(play("key_down Return"));  // only finds the focus
  EXPECT_EQ(ui.focus(), &yes);
  EXPECT_TRUE(play("key_down Down"));
  EXPECT_EQ(ui.focus(), &yes);
  play("touch_down 300 350\ntouch_move 300 200\ntouch_up 300 200");
  EXPECT_EQ(list->position(), 0);
  EXPECT_EQ(pressed, 0);
  EXPECT_TRUE(play("back"));
  EXPECT_TRUE(left);
  // Back only calls the pop-up's function, which sets a flag here, so the test hides it itself.
  // Hiding gives the focus back to where it was.
  veil.hide();
  EXPECT_EQ(ui.focus(), &behind);
  EXPECT_FALSE(play("back"));
}

// Otherwise the player's creature would keep walking after a pop-up has opened.
TEST_F(ListMenu, APopUpLetsReleasesPass) {
  pop_up(ui.root(), {}).show();
  // A stick has no release event of its own, so an axis value near the middle, here 0.05, has to
  // pass like one.
  const struct {
    const char* event;
    bool taken;
  } cases[] = {
      {"key_down W", true},
      {"key_up W", false},
      {"pad_down 1", true},
      {"pad_up 1", false},
      {"pad_axis 0 0.9", true},
      {"pad_axis 0 0.05", false},
      {"pad_removed", false},
      {"touch_down 9 9 finger 1", true},
      {"touch_up 9 9 finger 1", false},
  };
  for (const auto& c : cases) EXPECT_EQ(play(c.event), c.taken) << c.event;
}

TEST_F(ListMenu, LeavesOtherFingersTheFreeGround) {
  EXPECT_TRUE(play("touch_down 200 150"));
  EXPECT_FALSE(play("touch_down 900 600 finger 1"));
  EXPECT_FALSE(play("touch_move 900 500 finger 1"));
  // This finger meets a button and is taken, but while the first finger is in use it presses
  // nothing. Only the first one's release counts.
  EXPECT_TRUE(play("touch_down 200 250 finger 2"));
  play("touch_up 200 250 finger 2\ntouch_up 200 150");
  EXPECT_EQ(pressed, 1);
}

TEST_F(ListMenu, FollowsSwipesThatBeginOnValues) {
  float told = -1;
  Slider& volume = slider(*list, 0, 100, 0, 50, [&](float v) { told = v; });
  Control& choice = dropdown(*list, {{"a"}, {"b"}}, 0, {});
  list->scroll_to(1e6f);
  // Moves 50 units down and 9 sideways, so mostly along the list, and returns how far the list
  // went back. It must scroll without opening the drop-down or changing the slider.
  auto swipe = [&](const Control& from) {
    Vec2 at = from.rect().centre();
    auto place = [](Vec2 p) { return std::to_string(p.x) + " " + std::to_string(p.y); };
    float before = list->position();
    play("touch_down " + place(at) + "\ntouch_move " + place(at + Vec2{9, 50}) + "\ntouch_up " +
         place(at + Vec2{9, 50}));
    return before - list->position();
  };
  EXPECT_EQ(swipe(choice), 50);
  EXPECT_EQ(&ui.front(), &ui.root());
  EXPECT_EQ(swipe(volume), 50);
  EXPECT_EQ(told, -1);

  list->scroll_to(1e6f);
  Vec2 at = volume.rect().centre();
  std::string y = std::to_string(at.y);
  // The first 20 units go sideways, which gives the finger to the slider for good. The 90 units
  // downwards then scroll nothing, and x 900 lies beyond the end, so the value stops at 100.
  play("touch_down 200 " + y + "\ntouch_move 220 " + y + "\ntouch_move 900 " +
       std::to_string(at.y + 90) + "\ntouch_up 900 " + y);
  EXPECT_EQ(told, 100);
  EXPECT_EQ(volume.rect().centre(), at);
  play("mouse_down " + std::to_string(volume.rect().x) + " " + y + " 1");
  EXPECT_EQ(told, 0);
}

TEST_F(ListMenu, GlidesOnUntilTouched) {
  auto swipe = [&] {
    play("touch_down 200 390");
    // Five moves of 20 units, each followed by a sixtieth of a second, give the list a speed of
    // about 1200 units a second to glide on with.
    for (int y = 370; y >= 290; y -= 20) {
      play("touch_move 200 " + std::to_string(y));
      ui.step(1 / 60.f);
    }
    play("touch_up 200 290");
  };
  swipe();
  EXPECT_EQ(list->position(), 100);
  for (int i = 0; i < 200; ++i) ui.step(1 / 60.f);
  float rest = list->position();
  EXPECT_GT(rest, 150);
  ui.step(1 / 60.f);
  EXPECT_EQ(list->position(), rest);

  list->scroll_to(0);
  swipe();
  ui.step(1 / 60.f);
  rest = list->position();
  // This tap stops the glide and does no more, so it must not press the button it meets.
  play("touch_down 200 200\ntouch_up 200 200");
  ui.step(1 / 60.f);
  EXPECT_EQ(list->position(), rest);
  EXPECT_EQ(pressed, 0);
}

TEST_F(ListMenu, MayBeBuiltAnewByEveryAction) {
  // The function is handed to itself, as a lambda cannot name itself. Each focus rebuilds
  // everything, which destroys the very control whose action is running. The test has no checks:
  // it is passed by getting to its end.
  auto build = [&](auto& again) -> void {
    ui.root().clear();
    for (float x : {100.f, 300.f})
      at({x, 100, 80, 40}).key(x < 200 ? "a" : "b").on_focus([&] { again(again); });
    field(ui.root(), "", {}).spot({100, 300, 200, 40});
  };
  build(build);
  play("key_down Down");
  // The controls are looked up anew for each call, since any reference from before a rebuild
  // points to one that is gone.
  ui.focus(&ui.root().child(1));
  ui.focus_key(ui.root(), "a");
  ui.focus(&ui.root().child(0));
  play("key_down Right");
  ui.focus(&ui.root().child(2));
  play("touch_down 110 110\ntouch_up 110 110");
}

TEST_F(ListMenu, ControlsMayGoWhileTheyAreUsed) {
  // An action that rebuilds its own list.
  Control& first = list->child(0);
  // The press destroys the button it came from. The ui may not touch that button afterwards, and
  // its focus must become null.
  first.press([this] {
    ++pressed;
    list->clear();
    list->add().least(0, 10);
  });
  ui.focus(&first);
  play("key_down Return");
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(ui.focus(), nullptr);

  // One that is held, and one that is dragged.
  Control& held = at({600, 100, 80, 40});
  play("touch_down 610 110");
  held.remove();
  play("touch_move 620 110\ntouch_up 620 110");
  // Makes the list long enough to scroll again, so that it is really being dragged when it is
  // removed.
  list->add().least(0, 900);
  play("touch_down 200 300\ntouch_move 200 200");
  list->remove();
  play("touch_move 200 100\ntouch_up 200 100");
  EXPECT_EQ(pressed, 1);
}

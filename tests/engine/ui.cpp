#include "engine/ui/ui.h"

#include <SDL_keyboard.h>
#include <gtest/gtest.h>

#include "engine/drawing.h"
#include "engine/ui/field.h"
#include "engine/ui/scroll.h"
#include "engine/ui/values.h"
#include "engine/window.h"

namespace {

class Menu : public testing::Test {
 protected:
  void SetUp() override {
    view() = {};
    ui_help() = {};
  }
  void TearDown() override { set_faces({}); }

  // A button at exactly this place; presses are counted in `pressed`.
  Control& at(const Rect& r, Control* in = nullptr) {
    Control& b = button(in ? *in : ui.root(), "", [this] { ++pressed; });
    return b.spot(r);
  }
  // Written as for trial runs, without the times.
  bool play(const std::string& lines) {
    std::string timed;
    for (size_t from = 0; from < lines.size();) {
      size_t end = std::min(lines.find('\n', from), lines.size());
      timed += "0 " + lines.substr(from, end - from) + "\n";
      from = end + 1;
    }
    WrittenEvents written = read_events(timed);
    EXPECT_EQ(written.fault, "");
    bool taken = false;
    for (const TimedEvent& e : written.events) taken = ui.take(e.event);
    return taken;
  }

  Ui ui;
  int pressed = 0;
};

}  // namespace

TEST_F(Menu, SharesTheRoomOfALine) {
  Control& line = row(ui.root(), 10);
  Control& name = line.add().least(100, 40);
  Control& one = filler(line);
  Control& two = line.add().grow(2);
  Control& wide = line.add().grow().least(600, 0);
  line.add().least(500, 0).hide();
  // 1280 - 3 gaps - 100 - 600, which is more than a share, leaves 550.
  EXPECT_EQ(name.rect(), (Rect{0, 0, 100, 720}));
  EXPECT_EQ(one.rect(), (Rect{110, 0, 183, 720}));
  EXPECT_EQ(two.rect(), (Rect{303, 0, 367, 720}));
  EXPECT_EQ(wide.rect(), (Rect{680, 0, 600, 720}));
}

TEST_F(Menu, WrapsAFlowAndAlignsAGrid) {
  Control& page = column(ui.root(), 10).pad(20);
  Control& tags = flow(page, 8);
  for (int i = 0; i < 4; ++i) tags.add().least(400, 30);
  Control& cards = grid(page, 3, 8);
  for (int i = 0; i < 4; ++i) cards.add().least(10, i == 1 ? 90 : 50);
  EXPECT_EQ(tags.child(3).rect(), (Rect{20, 58, 400, 30}));
  EXPECT_EQ(cards.child(2).rect(), (Rect{852, 98, 408, 90}));
  EXPECT_EQ(cards.child(3).rect(), (Rect{20, 196, 408, 50}));
}

TEST_F(Menu, GivesColumnsOfATableWhatIsInThem) {
  Control& all = table(ui.root(), 3, 10);
  for (float wide : {100.f, 50.f, 80.f, 40.f, 90.f, 20.f}) all.add().least(wide, 30);
  EXPECT_EQ(all.child(5).rect(), (Rect{210, 40, 80, 30}));
  all.child(3).grow();  // and all that is left
  EXPECT_EQ(all.child(0).rect().w, 1280 - 20 - 90 - 80);
}

TEST_F(Menu, ShrinksWrappedTextUntilItsLongestWordFits) {
  set_faces({"fonts/PixelifySansFix.ttf", "fonts/NotoCJK_ja.otf"});
  auto line_of = [&](const char* text) {
    Control& words = label(column(ui.root()).spot({0, 0, 100, 400}), text).wrap();
    words.rect();
    return words.rect().h;
  };
  float one = line_of("x");
  EXPECT_EQ(line_of("xxx xxxxxx"), 2 * one);
  EXPECT_LT(line_of("xxx xxxxxxxxxxx"), 2 * one);  // two smaller lines
  EXPECT_EQ(line_of("長長長長長長"), 2 * one);     // may break anywhere
}

TEST_F(Menu, WritesOnAButtonInItsColours) {
  struct Written : Control {
    Colour shown() const { return text_style(22).colour; }
  };
  Control& buy = button(ui.root(), "", {}).look(theme().main_button);
  Written& price = column(buy).add<Written>();
  EXPECT_EQ(price.shown(), theme().main_button.text);
  price.colour(GOLD_TEXT);
  EXPECT_EQ(price.shown(), GOLD_TEXT);
  buy.off();
  EXPECT_EQ(price.shown(), theme().main_button.off_text);
  price.look(theme().pill);  // a plate of its own
  EXPECT_EQ(price.shown(), GOLD_TEXT);
}

TEST_F(Menu, ChangesWithTheTheme) {
  Control& panel = ui.root().add().look(theme().panel);
  Colour before = theme().panel.fill;
  theme().panel.fill = Colour(0x9a2e27);
  EXPECT_EQ(panel.look().fill, Colour(0x9a2e27));
  theme().panel.fill = before;
}

TEST_F(Menu, ReadsValuesAnewInEveryFrame) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  int coins = 5;
  Control& purse = label(row(ui.root()), [&] { return Caption("%d", coins); });
  float narrow = purse.rect().w;
  coins = 55555;
  ui.step(0);
  EXPECT_GT(purse.rect().w, narrow);
}

TEST_F(Menu, FillsPagesAnewWhenWhatTheyShowChanges) {
  int filled = 0;
  Control& page = column(ui.root());
  page.filled_by([&](Control& in) {
    ++filled;
    button(in, "", [] {}).key("a").least(0, 40);
  });
  ui.focus(&page.child(0));
  ui.step(0);
  EXPECT_EQ(filled, 1);
  ++ui_help().edition;
  ui.step(0);
  EXPECT_EQ(filled, 2);
  view().pixel_w = 1600;
  ui.step(0);
  ui.step(0);
  EXPECT_EQ(filled, 3);
  EXPECT_EQ(ui.focus(), &page.child(0));
}

TEST_F(Menu, MakesRoomForLines) {
  Control& page = column(ui.root());
  float line = label(page, "x").rect().h;
  EXPECT_GT(line, 0);
  EXPECT_EQ(label(page, "x\nx").rect().h, 2 * line);
  ui_help().text_size = 1.3f;
  ++ui_help().edition;
  EXPECT_GT(page.child(0).rect().h, line);
}

TEST_F(Menu, KeepsClearOfTheNotch) {
  Control& page = column(ui.root()).keep_safe().pad(10);
  Control& head = page.add().least(0, 30);
  head.rect();
  view().safe = {60, 0, 0, 20};
  EXPECT_EQ(head.rect(), (Rect{70, 10, 1200, 30}));
}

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
  const Step steps[] = {
      {Press::down, &middle}, {Press::down, &e},   // back in the column where it began
      {Press::right, &f},     {Press::right, &d},  // round the end
      {Press::left, &f},      {Press::up, &middle}, {Press::up, &c},
      {Press::up, &c},        {Press::left, &b},    {Press::left, &a},
  };
  for (const Step& s : steps) {
    bool moved = ui.focus() != s.to;
    EXPECT_EQ(ui.move_focus(s.press), moved) << &s - steps;
    EXPECT_EQ(ui.focus(), s.to) << &s - steps;
  }
}

TEST_F(Menu, RowsMayBeUneven) {
  for (float lower : {17.f, 19.f}) {
    ui.root().clear();
    Control& low = at({100, 100, 80, 40});  // at most 0.45 of its height lower is still the row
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

  Control& near = at({230, 220, 80, 40});
  at({900, 180, 80, 40}).hide();
  at({900, 200, 80, 40}).off();
  ui.focus(&last);
  ui.move_focus(Press::right);
  EXPECT_EQ(ui.focus(), &near);
  EXPECT_NE(ui.focus(), &below);
}

TEST_F(Menu, SlidersKeepSidewaysKeys) {
  float told = -1;
  Slider& volume = slider(ui.root(), 0, 100, 5, 50, [&](float v) { told = v; });
  volume.spot({100, 100, 240, 40});
  Control& above = at({100, 20, 80, 40});
  ui.focus(&volume);
  play("key_down Right\nkey_down Right");
  EXPECT_EQ(told, 60);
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
  auto small = [&](const char* name, const Rect& r, Control& in) -> Control& {
    return button(in, "", [&hit, name] { hit = name; }).spot(r);
  };
  small("left", {100, 100, 20, 20}, ui.root());
  small("right", {140, 100, 20, 20}, ui.root());
  Control& card = small("card", {300, 100, 200, 100}, ui.root()).pad(0);
  small("heart", {170, 10, 20, 20}, card);
  small("next", {510, 100, 200, 30}, ui.root());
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
  auto wait = [&] { ui.step(0.6f); };
  play("mouse_move 110 110");
  EXPECT_EQ(ui.hinted(), nullptr);
  wait();
  EXPECT_EQ(ui.hinted(), &buy);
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
  play("touch_down 310 110\ntouch_up 310 110");
  EXPECT_EQ(ui.hinted(), &poor);
  play("touch_down 510 110\ntouch_up 510 110");
  EXPECT_EQ(ui.hinted(), &badge);
  play("touch_down 10 10\ntouch_up 10 10");
  EXPECT_EQ(ui.hinted(), nullptr);
}

TEST_F(Menu, PopUpsOpenInTurnAndAreDeafAtFirst) {
  Control* both[2];
  for (Control*& one : both) {
    one = &pop_up(ui.root(), [&one] { one->hide(); });
    at({100, 100, 80, 48}, one);
    ui.show_in_turn(*one);
  }
  ui.step(0.6f);
  EXPECT_EQ(&ui.front(), both[0]);
  EXPECT_TRUE(play("touch_down 110 110\ntouch_up 110 110\nkey_down Return\nback"));
  EXPECT_EQ(pressed, 0);
  EXPECT_EQ(&ui.front(), both[0]);
  ui.step(0.2f);
  play("touch_down 110 110\ntouch_up 110 110\nback");
  EXPECT_EQ(pressed, 1);
  ui.step(0);
  EXPECT_EQ(&ui.front(), both[1]);
  EXPECT_TRUE(play("back"));
  EXPECT_EQ(&ui.front(), both[1]);
}

// A list of ten buttons, 300 units high.
class ListMenu : public Menu {
 protected:
  void SetUp() override {
    Menu::SetUp();
    list = &scroll(ui.root(), 0);
    list->pad(0).spot({100, 100, 400, 300});
    for (int i = 0; i < 10; ++i) button(*list, "", [this] { ++pressed; }).least(0, 100);
  }
  Scroll* list = nullptr;
};

TEST_F(ListMenu, FollowsTheFingerFromTwelveUnitsOn) {
  play("touch_down 200 350\ntouch_move 200 339\ntouch_up 200 339");
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(list->position(), 0);

  play("touch_down 200 300\ntouch_move 200 291\ntouch_move 200 288\ntouch_move 200 250.5");
  EXPECT_EQ(list->position(), 40);  // 3 + 37.5, and half a unit is kept
  play("touch_move 200 250\ntouch_up 200 250");
  EXPECT_EQ(list->position(), 41);
  EXPECT_EQ(pressed, 1);

  play("touch_down 200 300\ntouch_move 200 -2000\ntouch_up 200 -2000");
  EXPECT_EQ(list->position(), 700);
}

TEST_F(ListMenu, DragsTheInnermostThatCanScroll) {
  Scroll& inner = scroll(list->child(1), 0);
  inner.pad(0).add().least(0, 60);
  play("touch_down 200 250\ntouch_move 200 200\ntouch_up 200 200");
  EXPECT_EQ(list->position(), 50);  // all of the inner one is seen
  inner.add().least(0, 500);
  play("touch_down 200 200\ntouch_move 200 170\ntouch_up 200 170");
  EXPECT_EQ(list->position(), 50);
  EXPECT_EQ(inner.position(), 30);
}

TEST_F(ListMenu, FollowsTheFocus) {
  play("key_down Down\nkey_down Down\nkey_down Down\nkey_down Down\nkey_down Down");
  EXPECT_EQ(ui.focus(), &list->child(4));
  Rect r = ui.focus()->rect();
  EXPECT_GE(r.y, 100);
  EXPECT_LE(r.bottom(), 400);
  for (int i = 0; i < 4; ++i) play("key_down Up");
  EXPECT_EQ(list->position(), 0);
}

TEST_F(ListMenu, ScrollsWhereNothingCanBeChosen) {
  for (int i = 0; i < 10; ++i) list->child(i).off();
  EXPECT_TRUE(play("key_down Down"));
  EXPECT_EQ(list->position(), 140);
  ui.focus(&at({600, 100, 80, 40}));
  play("key_down Down");  // from outside, too
  EXPECT_EQ(list->position(), 280);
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
  EXPECT_TRUE(play("key_down Return"));  // only finds the focus
  EXPECT_EQ(ui.focus(), &yes);
  EXPECT_TRUE(play("key_down Down"));
  EXPECT_EQ(ui.focus(), &yes);
  play("touch_down 300 350\ntouch_move 300 200\ntouch_up 300 200");
  EXPECT_EQ(list->position(), 0);
  EXPECT_EQ(pressed, 0);
  EXPECT_TRUE(play("back"));
  EXPECT_TRUE(left);
  veil.hide();
  EXPECT_EQ(ui.focus(), &behind);
  EXPECT_FALSE(play("back"));
}

// Else the hero walks on for ever after a pop-up opened.
TEST_F(ListMenu, APopUpLetsReleasesPass) {
  pop_up(ui.root(), {}).show();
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
  EXPECT_TRUE(play("touch_down 200 250 finger 2"));
  play("touch_up 200 250 finger 2\ntouch_up 200 150");
  EXPECT_EQ(pressed, 1);
}

TEST_F(ListMenu, FollowsSwipesThatBeginOnValues) {
  float told = -1;
  Slider& volume = slider(*list, 0, 100, 0, 50, [&](float v) { told = v; });
  Control& choice = dropdown(*list, {{"a"}, {"b"}}, 0, {});
  list->scroll_to(1e6f);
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
  play("touch_down 200 200\ntouch_up 200 200");
  ui.step(1 / 60.f);
  EXPECT_EQ(list->position(), rest);
  EXPECT_EQ(pressed, 0);
}

TEST_F(ListMenu, MayBeBuiltAnewByEveryAction) {
  auto build = [&](auto& again) -> void {
    ui.root().clear();
    for (float x : {100.f, 300.f})
      at({x, 100, 80, 40}).key(x < 200 ? "a" : "b").on_focus([&] { again(again); });
    TextField& name = field(ui.root(), "", {});
    name.on_done([&](auto&) { again(again); }).spot({100, 300, 200, 40});
  };
  build(build);
  play("key_down Down");
  ui.focus(&ui.root().child(1));
  ui.focus_key(ui.root(), "a");
  ui.focus(&ui.root().child(0));
  play("key_down Right");
  ui.focus(&ui.root().child(2));
  play("touch_down 110 110\ntouch_up 110 110");
}

TEST_F(ListMenu, ControlsMayGoWhileTheyAreUsed) {
  // A press that builds its own list anew.
  Control& first = list->child(0);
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
  list->add().least(0, 900);
  play("touch_down 200 300\ntouch_move 200 200");
  list->remove();
  play("touch_move 200 100\ntouch_up 200 100");
  EXPECT_EQ(pressed, 1);
}

TEST_F(Menu, WritesText) {
  std::string told;
  int done = 0;
  TextField& name = field(ui.root(), "", [&](const std::string& text) { told = text; });
  name.limit(6).on_done([&](auto&) { ++done; }).spot({100, 100, 300, 40});
  play("touch_down 150 120\ntouch_up 150 120\ntext Ñañ\ntext 日本");
  EXPECT_EQ(told, "Ñañ日本");
  Event composing;
  composing.kind = EventKind::composing;
  composing.text = {"ni"};
  EXPECT_TRUE(ui.take(composing));
  EXPECT_EQ(told, "Ñañ日本");  // not before the keyboard has finished
  play("key_down Backspace\nkey_down Home\nkey_down Delete\nkey_down E\ntext ABCDEFG");
  EXPECT_EQ(told, "ABCañ日");
  EXPECT_TRUE(play("key_down Escape"));
  EXPECT_EQ(done, 1);
  play("text x");
  EXPECT_EQ(told, "ABCañ日");

  ui.focus(&name);
  play("key_down Return");
  EXPECT_EQ(done, 2);
  ui.focus(&name);
  name.hide();
  ui.step(0);
  EXPECT_EQ(done, 3);
}

// However the player leaves a field, what stands in it is not lost.
TEST_F(Menu, TellsWhatWasWrittenBeforeTheFieldGoes) {
  std::vector<std::string> told;
  auto menu = std::make_unique<Ui>();
  Control& page = column(menu->root());
  page.filled_by([&](Control& in) {
    TextField& name = field(in, "", {});
    name.set(told.empty() ? "" : told.back());
    name.on_done([&](const std::string& text) { told.push_back(text); }).key("name");
  });
  menu->focus(&page.child(0));
  auto write = [&](const char* letter) {
    Event event = of_kind(EventKind::text);
    event.text = {*letter};
    menu->take(event);
  };
  write("a");
  menu->take(of_kind(EventKind::background));
  write("b");
  page.refill();
  write("c");
  menu = nullptr;
  EXPECT_EQ(told, (std::vector<std::string>{"a", "ab", "abc"}));
}

TEST_F(Menu, BringsThePhonesKeyboardAndTakesItAway) {
  TextField& name = field(ui.root(), "", {});
  name.spot({100, 100, 300, 40});
  play("touch_down 150 120\ntouch_up 150 120");
  EXPECT_TRUE(SDL_IsTextInputActive());
  SDL_StopTextInput();  // the player closes it
  play("touch_down 150 120\ntouch_up 150 120");
  EXPECT_TRUE(SDL_IsTextInputActive());
  name.remove();
  ui.step(0);
  EXPECT_FALSE(SDL_IsTextInputActive());
  {
    Ui other;
    other.focus(&field(other.root(), "", {}));
    EXPECT_TRUE(SDL_IsTextInputActive());
  }
  EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(Menu, WritesLines) {
  TextField& text = text_field(ui.root(), 3, "", {});
  ui.focus(&text);
  play("text ab\nkey_down Return\ntext cd\nkey_down Up\ntext x");
  EXPECT_EQ(text.value().find('\n'), 3u);
}

TEST_F(Menu, ChoosesFromAList) {
  int told = -1;
  Dropdown& list = dropdown(ui.root(), {{"a"}, {"b"}, {"c"}}, 0, [&](int i) { told = i; });
  list.spot({100, 100, 200, 40});
  ui.focus(&list);
  play("key_down Return\nkey_down Down\nkey_down Down\nkey_down Return");
  EXPECT_EQ(told, 2);
  EXPECT_EQ(list.text(), "c");
  EXPECT_EQ(ui.focus(), &list);
  play("key_down Return\nback");
  EXPECT_EQ(&ui.front(), &ui.root());
  EXPECT_EQ(list.chosen(), 2);
  play("key_down Left\nmouse_move 110 110\nwheel 1");  // closed, it keeps its value
  EXPECT_EQ(list.chosen(), 2);
  play("key_down Return\ntouch_down 900 600\ntouch_up 900 600");
  EXPECT_EQ(&ui.front(), &ui.root());
}

// Ten buttons in a list, the whole list made anew by each press.
TEST_F(Menu, IsMadeAnewUnnoticed) {
  int sounds = 0;
  ui_help().sound = [&](UiSound) { ++sounds; };
  Control& box = column(ui.root()).spot({100, 100, 400, 300});
  int made = 0, last = -1;
  std::function<void(Control&)> fill = [&](Control& in) {
    ++made;
    Scroll& rows = scroll(in, 0);
    rows.pad(0);
    for (int i = 0; i < 10; ++i)
      button(rows, {"%d", i},
             [&, i] {
               last = i;
               box.remake(fill);
             })
          .key("row" + std::to_string(i))
          .least(0, 100);
  };
  box.remake(fill);
  auto rows = [&]() -> Scroll& { return *box.child(0).as_scroll(); };
  rows().scroll_to(450);
  play("touch_down 200 200");
  box.remake(fill);  // under the finger
  play("touch_up 200 200");
  EXPECT_EQ(last, 5);
  EXPECT_EQ(made, 3);
  EXPECT_EQ(rows().position(), 450);
  ASSERT_TRUE(ui.focus());
  EXPECT_EQ(ui.focus()->key(), "row5");
  EXPECT_EQ(sounds, 2);  // of the focus and the press, none of the two rebuilds
  play("key_down Down");
  EXPECT_EQ(ui.focus()->key(), "row6");
}

TEST_F(Menu, NeverLosesTheFocus) {
  Control& far = at({900, 100, 80, 40});
  Control& near = at({100, 160, 80, 40}).key("near");
  Control& first = at({100, 100, 80, 40});
  ui.focus(&first);
  first.off();
  ui.step(0);
  EXPECT_EQ(ui.focus(), &near);
  near.remove();
  Control& again = at({700, 600, 80, 40}).key("near");
  ui.step(0);
  EXPECT_EQ(ui.focus(), &again);
  again.hide();
  play("key_down Down");  // before the next frame
  EXPECT_EQ(ui.focus(), &far);
}

TEST_F(Menu, AsksContainersWhereToGo) {
  Control& page = column(ui.root());
  Control& a = at({100, 100, 80, 40}, &page);
  Control& b = at({100, 200, 80, 40}, &page);
  Press asked{};
  page.on_move([&](Press press) {
    asked = press;
    return press == Press::up;
  });
  ui.focus(&b);
  EXPECT_TRUE(play("key_down Up"));
  EXPECT_EQ(ui.focus(), &b);
  EXPECT_EQ(asked, Press::up);
  ui.focus(&a);
  play("key_down Down");
  EXPECT_EQ(ui.focus(), &b);
}

TEST_F(Menu, FindsTheFocusAgainAfterARebuild) {
  auto build = [&](int off_from) {
    ui.root().clear();
    Control& list = column(ui.root());
    for (int i = 0; i < 4; ++i) {
      button(list, "", [] {}).key("buy" + std::to_string(i)).off(i >= off_from);
    }
  };
  struct Case {
    int off_from;
    const char* key;
    const char* found;
  };
  for (const Case& c : {Case{4, "buy2", "buy2"}, Case{2, "buy2", "buy1"}, Case{4, "none", ""}}) {
    build(c.off_from);
    EXPECT_EQ(ui.focus_key(ui.root(), c.key), *c.found != 0);
    EXPECT_EQ(ui.focus() ? ui.focus()->key() : "", c.found);
  }
}

TEST_F(Menu, PlacesSpotsLikeInASketch) {
  Control& picture = ui.root().add().spot({100, 100, 800, 300}).sketch(400, 300);
  EXPECT_EQ(picture.add().spot({10, 20, 30, 40}).rect(), (Rect{120, 120, 60, 40}));
}

using Boxes = Drawing;

TEST_F(Boxes, EnlargePicturesByWholeNumbersUnlessTheyTakeAnySize) {
  Pixels red(4, 4);
  for (Rgba& pixel : red.data) pixel = {255, 0, 0, 255};
  Picture picture(red);
  for (bool any : {false, true}) {
    begin();
    picture.any_size = any;
    paint_image(canvas, picture, {0, 0, 10, 10});
    EXPECT_EQ(at(0, 0).r, any ? 255 : 0);
    EXPECT_EQ(at(1, 1).r, 255);
  }
}

TEST_F(Boxes, HaveStepsForCornersAndEvenBorders) {
  Style style{.fill = Colour(0x0000ff), .border = Colour(0x00ff00), .width = 3, .radius = 12};
  struct Case {
    float unit;
    int cell;  // 3 units are 5 pixels at the scale of many phones, on all four sides
  };
  for (const Case& c : {Case{1, 3}, Case{1.625f, 5}}) {
    canvas.begin(100, 100, c.unit, Colour(0x000000));
    paint_box(canvas, {5, 5, 40, 40}, style);
    shown = gpu.capture(canvas);
    int from = int(std::round(5 * c.unit)), to = int(std::round(45 * c.unit));
    int middle = (from + to) / 2;
    auto edge = [&](int x, int y) { return shown.get(x, y).g > 0 && shown.get(x, y).b < 200; };
    auto empty = [&](int x, int y) { return shown.get(x, y) == Rgba{0, 0, 0, 255}; };
    for (int i = 0; i < c.cell; ++i) {
      EXPECT_TRUE(edge(from + i, middle) && edge(to - 1 - i, middle)) << c.unit;
      EXPECT_TRUE(edge(middle, from + i) && edge(middle, to - 1 - i)) << c.unit;
    }
    EXPECT_FALSE(edge(from + c.cell, middle) || edge(to - 1 - c.cell, middle));
    EXPECT_TRUE(empty(from - 1, middle) && empty(to, middle));
    const int STEPS[] = {2, 1, 0, 0};
    for (int row = 0; row < 4; ++row) {
      int x = from + STEPS[row] * c.cell, y = from + row * c.cell;
      EXPECT_TRUE(edge(x, y) && empty(x - 1, y)) << row;
    }
  }
}

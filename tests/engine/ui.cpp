/*
 * Builds small menus and checks where their controls end up, what they look like and which one has
 * the focus. Asking a control for its rect lays out what has changed, so many tests need no frame;
 * ui.step(0) runs one without letting time pass where values, refills or the focus are to be
 * renewed. Rebuilding is the thread through many tests: controls are destroyed and made again, and
 * keys let the focus, a press and the scroll position find their way back. The last tests draw
 * boxes and pictures and look at single pixels.
 */
#include "engine/ui/ui.h"

#include "engine/drawing.h"
#include "engine/test_menu.h"
#include "engine/ui/field.h"
#include "engine/ui/values.h"

TEST_F(Menu, SharesTheRoomOfALine) {
  Control& line = row(ui.root(), 10);
  Control& name = line.add().least(100, 40);
  Control& one = filler(line);
  Control& two = line.add().grow(2);
  Control& wide = line.add().grow().least(600, 0);
  // A hidden control takes neither room nor a gap.
  line.add().least(500, 0).hide();
  // 1280 - 3 gaps - 100 - 600, which is more than a share, leaves 550.
  EXPECT_EQ(name.rect(), (Rect{0, 0, 100, 720}));
  // Shares of 1 and 2 in 550 are 183.3 and 366.7. The second begins at 110 + 183.3 + 10 = 303.3,
  // and rounding gives it 367.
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
  // The page is 1240 wide inside its padding. Three tags need 3 * 400 + 2 * 8 = 1216, so the
  // fourth starts a new line at 20 + 30 + 8 = 58.
  EXPECT_EQ(tags.child(3).rect(), (Rect{20, 58, 400, 30}));
  // The tags end at 88 and the gap of the page makes 98. Each card is (1240 - 2 * 8) / 3 = 408
  // wide, and the tallest sets the height of its row.
  EXPECT_EQ(cards.child(2).rect(), (Rect{852, 98, 408, 90}));
  EXPECT_EQ(cards.child(3).rect(), (Rect{20, 196, 408, 50}));
}

TEST_F(Menu, GivesColumnsOfATableWhatIsInThem) {
  Control& all = table(ui.root(), 3, 10);
  for (float wide : {100.f, 50.f, 80.f, 40.f, 90.f, 20.f}) all.add().least(wide, 30);
  // Each column is as wide as its widest cell: 100, 90 and 80. The third begins at 100 + 10 + 90 +
  // 10 = 210.
  EXPECT_EQ(all.child(5).rect(), (Rect{210, 40, 80, 30}));
  // One growing cell is enough to widen its whole column.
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
  // The height of a single line at full size, against which the others are compared.
  float one = line_of("x");
  EXPECT_EQ(line_of("xxx xxxxxx"), 2 * one);
  // Eleven letters are too wide for 100 units, and a word is made smaller rather than cut.
  EXPECT_LT(line_of("xxx xxxxxxxxxxx"), 2 * one);  // two smaller lines
  EXPECT_EQ(line_of("長長長長長長"), 2 * one);     // may break anywhere
}

// The interface is larger in runs if the player wishes, but menus that wouldn't fit stay as they
// are.
TEST_F(Menu, MeasuresTextsAtAnyScaleAsItWritesThem) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  const Control& name = label(row(ui.root()), "Angry Hedge", 22);
  view() = {2532, 1170, 1, {}};
  const Rect r = name.rect();
  for (float scale : {1.2f, 1.4f}) {
    view().interface_scale = scale;
    EXPECT_EQ(name.rect(), r) << scale;
  }
  view() = {};
}

TEST_F(Menu, WritesOnAButtonInItsColours) {
  struct Written : Control {
    Colour shown() const { return text_style(22).colour; }
  };
  Control& buy = button(ui.root(), "", {}).look(theme().main_button);
  // The price lies in a column within the button, so the colour has to come down through a control
  // that has no look of its own.
  Written& price = column(buy).add<Written>();
  EXPECT_EQ(price.shown(), theme().main_button.text);
  price.colour(GOLD_TEXT);
  EXPECT_EQ(price.shown(), GOLD_TEXT);
  // Switching the button off outweighs even a colour that was set on the text itself.
  buy.off();
  EXPECT_EQ(price.shown(), theme().main_button.off_text);
  // With its own plate the text no longer follows the button, so its own colour counts again
  // although the button is still off.
  price.look(theme().pill);  // a plate of its own
  EXPECT_EQ(price.shown(), GOLD_TEXT);
}

TEST_F(Menu, ChangesWithTheTheme) {
  Control& panel = ui.root().add().look(theme().panel);
  Colour before = theme().panel.fill;
  theme().panel.fill = Colour(0x9a2e27);
  // The panel refers to the style in the theme. With a copy of it, a change of theme would not
  // reach menus that already stand.
  EXPECT_EQ(panel.look().fill, Colour(0x9a2e27));
  theme().panel.fill = before;
}

TEST_F(Menu, ReadsValuesAnewInEveryFrame) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  int coins = 5;
  // The label keeps the function and not its result, so `coins` must live as long as the label
  // does.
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
  // The page was filled as soon as it got its function, and a frame without changes doesn't fill
  // it again.
  EXPECT_EQ(filled, 1);
  refresh_menus();
  ui.step(0);
  EXPECT_EQ(filled, 2);
  view().pixel_w = 1600;
  // The new width of the screen refills the page in one frame, and the second frame must not do it
  // again.
  ui.step(0);
  ui.step(0);
  EXPECT_EQ(filled, 3);
  // The button is a new one, found by its key.
  EXPECT_EQ(ui.focus(), &page.child(0));
}

TEST_F(Menu, FillsOnceWhatIsRefilledWhileItIsBuilt) {
  int first = 0, second = 0;
  ui.fill_once([&] {
    Control& refilled = ui.root().add().filled_by([&](Control& in) {
      ++first;
      in.add().filled_by([&](Control& nested) { button(nested, "", [] {}); });
      EXPECT_EQ(in.child(0).count(), 1);
    });
    ui.root().add().filled_by([&](Control&) { ++second; });
    // Within fill_once the filling waits until the outer function is done, so the refill below
    // merges with the first filling.
    EXPECT_EQ(first, 0);
    refilled.refill();
  });
  // Controls nested in a waiting one are filled at once while it is filled, as the check inside
  // shows.
  EXPECT_EQ(first, 1);
  EXPECT_EQ(second, 1);
}

TEST_F(Menu, MakesRoomForLines) {
  Control& page = column(ui.root());
  float line = label(page, "x").rect().h;
  EXPECT_GT(line, 0);
  EXPECT_EQ(label(page, "x\nx").rect().h, 2 * line);
  ui_context().text_size = 1.3f;
  // Text that already stands takes the new size only after this.
  refresh_menus();
  EXPECT_GT(page.child(0).rect().h, line);
}

TEST_F(Menu, KeepsClearOfTheNotch) {
  Control& page = column(ui.root()).keep_safe().pad(10);
  Control& head = page.add().least(0, 30);
  // Lays the page out once, so that the change of the safe area has to undo a finished layout.
  head.rect();
  view().safe = {60, 0, 0, 20};
  // The left edge is 60 + 10 = 70, and 1280 - 60 - 2 * 10 = 1200 remains for the width.
  EXPECT_EQ(head.rect(), (Rect{70, 10, 1200, 30}));
}

TEST_F(Menu, KeepsItsPlaceWhenThePartsOfAListAreMadeAnew) {
  Scroll& list = scroll(column(ui.root()).spot({0, 0, 400, 300}));
  Control& part = column(list).filled_by([](Control& in) {
    // At this moment the list is empty and can't be scrolled, so the layout must not make it
    // forget its position.
    float wide = in.rect().w;  // lays out the empty list
    for (int i = 0; i < 10; ++i) in.add().least(wide / 2, 100);
  });
  list.scroll_to(450);
  part.refill();
  EXPECT_EQ(part.rect().y, 8 - 450);
}

TEST_F(Menu, ShowsTheHeadingOfAListWholeOrNotAtAll) {
  constexpr float HEADING = 100;
  // At 90 the second button ends at 100 + 2 * 90 = 280 and the list can stay at 0. At 100 it ends
  // at 300, level with the lower edge. Scrolling a little would cut the heading, so the list goes
  // on to 82, where only 18 units remain above the first button.
  for (auto [height, position] : {std::pair(90.f, 0.f), {100, HEADING - 18}}) {
    ui.root().clear();
    Scroll& list = scroll(column(ui.root()).spot({0, 0, 400, 300}), 0);
    list.pad(0).add().least(0, HEADING);
    for (int i = 0; i < 9; ++i) button(list, "", [] {}).least(0, height).key(std::to_string(i));
    ui.focus_key(list, "1");
    EXPECT_EQ(list.position(), position) << height;
    ui.focus_key(list, "0");
    EXPECT_EQ(list.position(), 0) << height;
  }
}

// What is above a list may be empty for a moment, while it is filled anew.
TEST_F(Menu, KeepsThePlaceInAListThatIsHigherForAMoment) {
  Control& box = column(ui.root(), 0).spot({0, 0, 400, 300});
  Control& above = column(box).least(0, 200);
  Scroll& list = scroll(box, 0);
  list.grow();
  column(list).least(0, 400);
  list.scroll_to(300);
  // With nothing above it the list is 300 high, and its 400 units of content no longer reach a
  // position of 300. The position has to survive this until the height returns.
  for (float height : {0.f, 200.f}) {
    above.least(0, height);
    list.rect();  // lays everything out
  }
  EXPECT_EQ(list.position(), 300);
}

TEST_F(Menu, IsMadeAnewUnnoticed) {
  int sounds = 0;
  ui_context().sound = [&](UiSound) { ++sounds; };
  Control& box = column(ui.root()).spot({100, 100, 400, 300});
  int made = 0, last = -1;
  // A std::function, because the buttons inside pass it to remake() again when they are pressed.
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
  // Looked up at each use, since every remake destroys the old list.
  auto rows = [&]() -> Scroll& { return *box.child(0).as_scroll(); };
  rows().scroll_to(450);
  // The finger is 100 below the top of the list, and 100 + 450 = 550 lies in the sixth button,
  // "row5".
  play("touch_down 200 200");
  box.remake(fill);  // under the finger
  play("touch_up 200 200");
  EXPECT_EQ(last, 5);
  // The first filling, the one under the finger and the one made by the press itself.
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
  // Has the key of the removed button but another place.
  Control& again = at({700, 600, 80, 40}).key("near");
  ui.step(0);
  EXPECT_EQ(ui.focus(), &again);
  again.hide();
  play("key_down Down");  // before the next frame
  // The only one left that can be pressed: the others are off, removed or hidden.
  EXPECT_EQ(ui.focus(), &far);
}

TEST_F(Menu, AsksContainersWhereToGo) {
  Control& page = column(ui.root());
  Control& a = at({100, 100, 80, 40}, &page);
  Control& b = at({100, 200, 80, 40}, &page);
  Press asked{};
  page.on_move([&](Press press) {
    asked = press;
    // True means that the page has dealt with the press, so the focus stays. On any other press
    // the usual search goes on.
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
  // With the last two off, "buy2" can't take the focus and the one before it does. An unknown key
  // gives no focus at all.
  for (const Case& c : {Case{4, "buy2", "buy2"}, Case{2, "buy2", "buy1"}, Case{4, "none", ""}}) {
    build(c.off_from);
    EXPECT_EQ(ui.focus_key(ui.root(), c.key), *c.found != 0);
    EXPECT_EQ(ui.focus() ? ui.focus()->key() : "", c.found);
  }
}

TEST_F(Menu, PlacesSpotsLikeInASketch) {
  Control& picture = ui.root().add().spot({100, 100, 800, 300}).sketch(400, 300);
  // The sketch is stretched by 800 / 400 = 2 across and 300 / 300 = 1 down, so x is 100 + 2 * 10
  // and y is 100 + 20.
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
    // Twice 4 is 8, which leaves a border of one pixel on each side of the 10. At any size the
    // picture fills the corner as well.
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
    // At 1.625 the box reaches from 8.125 to 73.125, so from pixel 8 to pixel 73.
    int from = int(std::round(5 * c.unit)), to = int(std::round(45 * c.unit));
    int middle = (from + to) / 2;
    // Green without the full blue of the filling counts as border, even where the colours are
    // mixed.
    auto edge = [&](int x, int y) { return shown.get(x, y).g > 0 && shown.get(x, y).b < 200; };
    auto empty = [&](int x, int y) { return shown.get(x, y) == Rgba{0, 0, 0, 255}; };
    for (int i = 0; i < c.cell; ++i) {
      EXPECT_TRUE(edge(from + i, middle) && edge(to - 1 - i, middle)) << c.unit;
      EXPECT_TRUE(edge(middle, from + i) && edge(middle, to - 1 - i)) << c.unit;
    }
    EXPECT_FALSE(edge(from + c.cell, middle) || edge(to - 1 - c.cell, middle));
    EXPECT_TRUE(empty(from - 1, middle) && empty(to, middle));
    // The radius of 12 is four cells of 3. Row by row the upper left corner begins 2, 1, 0 and 0
    // cells further in.
    const int STEPS[] = {2, 1, 0, 0};
    for (int row = 0; row < 4; ++row) {
      int x = from + STEPS[row] * c.cell, y = from + row * c.cell;
      EXPECT_TRUE(edge(x, y) && empty(x - 1, y)) << row;
    }
  }
}

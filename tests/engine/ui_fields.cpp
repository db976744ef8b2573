/*
 * Plays scripted touches, keys and text into the fixture's ui, then checks what the callbacks were
 * told, where the focus went and what is in front. A field takes text only while it has the focus,
 * so the typing tests tap or focus it first. SDL's text input is asked directly, because its state
 * belongs to the whole process and not to one Ui.
 */
#include <SDL_keyboard.h>

#include "engine/test_menu.h"
#include "engine/ui/field.h"
#include "engine/ui/values.h"

// Text fields and drop-down lists.

TEST_F(Menu, WritesText) {
  std::string told;
  TextField& name = field(ui.root(), "", [&](const std::string& text) { told = text; });
  name.limit(6).spot({100, 100, 300, 40});
  play("touch_down 150 120\ntouch_up 150 120\ntext Ñañ\ntext 日本");
  EXPECT_EQ(told, "Ñañ日本");
  Event composing;
  composing.kind = EventKind::composing;
  composing.text = {"ni"};
  EXPECT_TRUE(ui.take(composing));
  EXPECT_EQ(told, "Ñañ日本");  // not before the keyboard has finished
  // Backspace takes 本, Home and Delete take Ñ, and the key E alone writes nothing. That leaves
  // three letters of the limit of 6, so only ABC of the seven goes in, at the front where the
  // cursor stands.
  play("key_down Backspace\nkey_down Home\nkey_down Delete\nkey_down E\ntext ABCDEFG");
  EXPECT_EQ(told, "ABCañ日");
  EXPECT_TRUE(play("key_down Escape"));
  play("text x");
  EXPECT_EQ(told, "ABCañ日");

  ui.focus(&name);
  play("key_down Return\ntext x");
  EXPECT_EQ(told, "ABCañ日");
}

TEST_F(Menu, ShowsItsHintOnlyWhileNothingIsWritten) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  auto triangles = [&](const char* hint, std::string_view composed) {
    ui.root().clear();
    TextField& name = field(ui.root(), hint, {});
    name.spot({100, 100, 300, 40});
    ui.focus(&name);
    Event composing = of_kind(EventKind::composing);
    std::ranges::copy(composed, composing.text.begin());
    ui.take(composing);
    Canvas canvas;
    canvas.begin(1280, 720, 1, {});
    ui.draw(canvas);
    return canvas.counts().triangles;
  };
  EXPECT_GT(triangles("Name", ""), triangles("", ""));
  // Half-composed text is not told to the callback yet, but it already hides the hint, so the hint
  // must add no triangles here.
  EXPECT_EQ(triangles("Name", "ni"), triangles("", "ni"));
}

TEST_F(Menu, MovesTheFocusOnWhenTypingEnds) {
  Control& above = at({100, 40, 300, 40});
  TextField& name = field(ui.root(), "", {});
  name.spot({100, 100, 300, 40});
  Control& below = at({100, 300, 300, 40});
  for (const char* key : {"Return", "Escape"}) {
    SCOPED_TRACE(key);
    // Whoever came by key or mouse is led on to the next control with the focus shown. After a tap
    // the focus just ends, as checked below.
    for (const char* way_in : {"key_down Tab", "mouse_down 150 120 1\nmouse_up 150 120 1"}) {
      ui.focus(&above);
      play(way_in);
      ASSERT_EQ(ui.focus(), &name);
      play(std::string("key_down ") + key);
      EXPECT_EQ(ui.focus(), &below);
      EXPECT_TRUE(ui.shows_focus());
    }
    // An on-screen keyboard has these keys, too.
    play("touch_down 150 120\ntouch_up 150 120\nkey_down " + std::string(key));
    EXPECT_EQ(ui.focus(), nullptr);
  }
  below.remove();
  play("key_down Tab\nkey_down Tab\nkey_down Return");
  EXPECT_EQ(ui.focus(), &above);
}

TEST_F(Menu, BringsThePhonesKeyboardAndTakesItAway) {
  TextField& name = field(ui.root(), "", {});
  name.spot({100, 100, 300, 40});
  play("touch_down 150 120\ntouch_up 150 120");
  EXPECT_TRUE(SDL_IsTextInputActive());
  SDL_StopTextInput();  // the player closes it
  // The field still has the focus, so the second tap changes nothing there and must bring the
  // keyboard back all the same.
  play("touch_down 150 120\ntouch_up 150 120");
  EXPECT_TRUE(SDL_IsTextInputActive());
  name.remove();
  // The removed field gives the keyboard up in the next step. Below, the end of a whole Ui must do
  // so without one.
  ui.step(0);
  EXPECT_FALSE(SDL_IsTextInputActive());
  {
    Ui other;
    other.focus(&field(other.root(), "", {}));
    EXPECT_TRUE(SDL_IsTextInputActive());
  }
  EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(Menu, ChoosesFromAList) {
  int told = -1;
  Dropdown& list = dropdown(ui.root(), {{"a"}, {"b"}, {"c"}}, 0, [&](int i) { told = i; });
  list.spot({100, 100, 200, 40});
  ui.focus(&list);
  // Return opens the list at entry 0, two steps down reach entry 2, and the second Return chooses
  // it.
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
  play("key_down Return");
  view().pixel_h = 1280;
  ui.step(0.1f);
  EXPECT_EQ(&ui.front(), &ui.root()) << "a turned phone";
}

// Ten buttons in a list, which is rebuilt by each press.

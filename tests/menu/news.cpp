#include <gtest/gtest.h>

#include "content/patch_notes.h"
#include "engine/window.h"
#include "menu/menu.h"
#include "progress/player.h"
#include "stage/backdrop.h"

namespace {

struct NewsPageTest : NewPlayer {
  NewsPageTest() {
    view() = {};
    menu = std::make_unique<Menu>(MenuExits{}, PageId::news, std::make_unique<Backdrop>(1, false));
    menu->step(1 / 60.f);
  }
  std::string focus_after(std::initializer_list<Press> presses) {
    for (Press press : presses) menu->ui().take_press(press);
    menu->step(1 / 60.f);
    Control* now = menu->ui().focus();
    return now ? now->key() : "";
  }
  // What is written about the chosen version.
  bool says(std::string_view text) { return says(menu->ui().root(), text); }
  static bool says(const Control& in, std::string_view text) {
    if (in.text() == text) return true;
    for (int i = 0; i < in.count(); ++i)
      if (says(in.child(i), text)) return true;
    return false;
  }

  std::unique_ptr<Menu> menu;
};

}  // namespace

TEST_F(NewsPageTest, CanBeReadWithoutAMouse) {
  using enum Press;
  const auto& notes = patch_notes();
  EXPECT_EQ(focus_after({}), "v0");
  EXPECT_TRUE(says(notes[0].title));
  EXPECT_EQ(focus_after({up}), "v0");
  EXPECT_EQ(focus_after({down, down}), "v2");
  EXPECT_TRUE(says(notes[2].title));
  EXPECT_FALSE(says(notes[0].title));
  EXPECT_EQ(says("Nuevo"), !notes[2].added.empty());
  EXPECT_EQ(focus_after({right, down, left}), "v2") << "reading on changes nothing";
  focus_after({right});
  menu->take(of_kind(EventKind::back));
  EXPECT_EQ(focus_after({}), "v2");
  EXPECT_EQ(menu->current(), PageId::news);
  for (size_t i = 0; i < notes.size(); ++i) focus_after({down});
  EXPECT_EQ(focus_after({}), "v" + std::to_string(notes.size() - 1));
  menu->take(of_kind(EventKind::back));
  EXPECT_EQ(menu->current(), PageId::main);
  menu->go_to(PageId::news);
  EXPECT_EQ(focus_after({}), "v0");
}

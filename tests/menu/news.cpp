/*
 * Reads the news with arrows alone: up and down choose a version, right leads into its text and
 * left out again. A version's key is v and its place in the list, which must hold at least three.
 */
#include "content/patch_notes.h"
#include "menu/visitor.h"

namespace {

struct NewsPageTest : Visitor {
  NewsPageTest() { open(PageId::news); }
  // Steps one frame after the presses, so that the text shown belongs to the new focus.
  std::string focus_after(std::initializer_list<Press> presses) {
    for (Press press : presses) menu->ui().take_press(press);
    wait(FRAME);
    return focus();
  }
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
  // More presses than there are versions left, so the focus must stop at the last and not start
  // over.
  for (size_t i = 0; i < notes.size(); ++i) focus_after({down});
  EXPECT_EQ(focus_after({}), "v" + std::to_string(notes.size() - 1));
  focus_after({right});
  menu->take(of_kind(EventKind::back));
  EXPECT_EQ(menu->current(), PageId::main);
  menu->go_to(PageId::news);
  EXPECT_EQ(focus_after({}), "v0");
}

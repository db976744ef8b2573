/*
 * Checks that button pictures follow the pad's layout, by reading single pixels and by comparing
 * whole pictures as PNG bytes.
 */
#include "kit/pad_pictures.h"

#include <SDL_gamecontroller.h>
#include <gtest/gtest.h>

#include <set>

TEST(PadPictures, ShowTheButtonOfThePadInHand) {
  const Pixels& a = pad_picture(SDL_CONTROLLER_BUTTON_A, PadLayout::letters).pixels();
  const Pixels& b = pad_picture(SDL_CONTROLLER_BUTTON_A, PadLayout::swapped_letters).pixels();
  EXPECT_EQ(a.at(12, 5), (Rgba{7, 8, 12, 255}));
  EXPECT_EQ(b.at(12, 5), (Rgba{242, 194, 30, 255}));
  const Pixels& lit = pad_picture(PAD_UP_AND_DOWN, PadLayout::signs).pixels();
  EXPECT_EQ(lit.at(12, 4), (Rgba{255, 255, 255, 255}));
  EXPECT_EQ(lit.at(12, 12), (Rgba{0x5b, 0x64, 0x8a, 255}));
  // Asking twice gives the same picture and not a new one.
  EXPECT_EQ(&pad_picture(0, PadLayout::signs), &pad_picture(0, PadLayout::signs));

  std::set<std::string> faces;
  for (int layout = 0; layout < PAD_LAYOUT_COUNT; ++layout)
    for (int button : {0, 1, 2, 3, 4, 6, 9, 10, int(SDL_CONTROLLER_BUTTON_MISC1)})
      faces.insert(write_png(pad_picture(button, PadLayout(layout)).pixels()));
  faces.insert(write_png(pad_picture(SDL_CONTROLLER_BUTTON_TOUCHPAD, {}).pixels()));
  // Equal pictures fall into one entry of the set, so the number drops as soon as two that should
  // differ look the same.
  EXPECT_EQ(faces.size(), 28u);
}

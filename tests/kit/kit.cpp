/*
 * Checks that captions, the view and the window follow the player's settings. The view is shared
 * state, so the test that sets its pixels puts it back.
 */
#include "kit/kit.h"

#include "engine/ui/ui.h"
#include "kit/display.h"
#include "kit/language.h"
#include "progress/player.h"

using Kit = NewPlayer;

TEST_F(Kit, CaptionsFollowTheLanguageAndTheTextSize) {
  open_kit();
  Ui ui;
  Control& caption = label(row(ui.root()), "Relanzar cartas");
  float english = caption.rect().w;
  set_language("es");
  float spanish = caption.rect().w;
  EXPECT_GT(spanish, english);
  change_save().settings.text_size = 2;
  apply_settings();
  EXPECT_GT(caption.rect().w, spanish);
  close_kit();
}

TEST_F(Kit, TellsTheSizesOfWindowAndView) {
  view().pixel_w = 1366;
  view().pixel_h = 768;
  // The view is 720 high here, so its width is 1366 * 720 / 768 = 1280.6, rounded to 1281.
  EXPECT_EQ(describe_display(), "1366×768  →  1281×720");
  view() = {};
}

TEST_F(Kit, SizesStayWithinTheirBounds) {
  // Scales are held between 60 and 140 before they are saved.
  set_scale(200);
  EXPECT_EQ(saved().settings.interface_scale, 140);
  set_scale(10);
  EXPECT_EQ(saved().settings.interface_scale, 60);
  use_players_scale(true);
  EXPECT_EQ(view().interface_scale, 1);  // on a desktop
  set_window(true, 9);
  EXPECT_EQ(window_options().w, 2560);
  EXPECT_TRUE(window_options().full_screen);
}

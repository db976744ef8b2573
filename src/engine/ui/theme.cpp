/*
 * Fills the table of default styles and hands out its one instance through `theme`. Each
 * assignment from braces replaces a whole style, so a field that isn't named there has its default
 * from `Style`. The order of the statements matters, because some styles copy others or take their
 * colours.
 */
#include "engine/ui/style.h"

UiTheme::UiTheme() {
  frame = {.fill = Colour(0x17307f),
           .border = Colour(0x7fa8f5),
           .width = 4,
           .radius = 20,
           .outline = 3,
           .shadow = 6};
  panel = {.fill = Colour(0x0f2268, 0.92f),
           .border = Colour(0x7fa8f5),
           .width = 3,
           .radius = 12,
           .outline = 2,
           .shadow = 4};
  row = {.fill = Colour(0.03f, 0.06f, 0.24f, 0.62f),
         .border = Colour(0x7fa8f5, 0.25f),
         .width = 2,
         .radius = 8};
  // The corners run clockwise from the top left: 18, 8, 24, 8.
  ribbon = {.fill = Colour(0x2a56c4),
            .border = Colour(0xb5cdfb),
            .width = 3,
            .radius = {18, 8, 24, 8},
            .outline = 2,
            .shadow = 4,
            .gloss = 0.11f,
            .shade = 0.92f};
  pill = {.fill = Colour(0x0f2268),
          .border = Colour(0xb5cdfb),
          .width = 3,
          .radius = 24,
          .outline = 2,
          .shadow = 4};
  button = {.fill = Colour(0x1c3e94),
            .border = Colour(0x7fa8f5),
            .width = 3,
            .radius = 12,
            .outline = 2,
            .shadow = 4,
            .gloss = 0.11f,
            .shade = 0.92f,
            .foot = 6};
  // A copy, so width, corners, outline, shadow and foot are those of `button`, which must be set
  // by now.
  main_button = button;
  main_button.fill = Colour(0xf6c433);
  main_button.border = Colour(0xfff0a8);
  main_button.gloss = 0.2f;
  main_button.shade = 0.85f;
  main_button.foot_shade = 0.68f;
  main_button.text = Colour(0x2b1a00);
  // 55% white: the blue part of the fill, 0.2, becomes 0.2 * 0.45 + 0.55 = 0.64.
  main_button.text_shadow = lighter(main_button.fill, 0.55f);
  main_button.stars = true;
  danger_button = button;
  danger_button.fill = Colour(0xc92a44);
  danger_button.border = Colour(0xffd6dc);
  field = {
      .fill = Colour(0x0b1a55), .border = Colour(0x7fa8f5), .width = 3, .radius = 9, .outline = 2};
  list = {.fill = Colour(0x12266e),
          .border = Colour(0xb5cdfb),
          .width = 3,
          .radius = 9,
          .outline = 2,
          .shadow = 6};
  item = {.fill = Colour(0x1c3e94), .radius = 6};
  // Shares the fill of `main_button`, and so its text colours, which must be set above.
  chosen_item = {.fill = Colour(0xf6c433),
                 .radius = 6,
                 .text = main_button.text,
                 .text_shadow = main_button.text_shadow};
  bar = {.fill = Colour(0x1a2740), .radius = 4, .outline = 2};
  track = {
      .fill = Colour(0x0b1a55), .border = Colour(0x7fa8f5), .width = 2, .radius = 6, .outline = 2};
  filled = {.fill = Colour(0xf6c433), .radius = 4, .gloss = 0.3f, .shade = 0.85f};
  knob = {.fill = Colour(0xf0a31e),
          .border = Colour(0xe8eefc),
          .width = 3,
          .radius = 12,
          .outline = 2,
          .shadow = 3,
          .gloss = 0.35f,
          .shade = 0.85f};
  scroll_track = {.fill = Colour(0.03f, 0.06f, 0.24f, 0.7f), .radius = 4};
  scroll_thumb = {.fill = Colour(0x7fa8f5), .radius = 4};
}

// Built at the first call and the same object ever after. Controls refer to its styles, so change
// them in place.
UiTheme& theme() {
  static UiTheme now;
  return now;
}

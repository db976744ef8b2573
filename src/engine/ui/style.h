#pragma once

// Styles of controls, as plain numbers. The same function paints every panel, button, pill, card
// and badge from them: a dark outline, a light upper edge, a banded body, a dark foot, a hard
// shadow, and stepped corners.

#include <array>

#include "engine/canvas.h"
#include "engine/maths.h"

struct Radii {
  float top_left = 0, top_right = 0, bottom_right = 0, bottom_left = 0;

  constexpr Radii() = default;
  constexpr Radii(float all) : Radii(all, all, all, all) {}
  constexpr Radii(float tl, float tr, float br, float bl)
      : top_left(tl), top_right(tr), bottom_right(br), bottom_left(bl) {}
  bool operator==(const Radii&) const = default;
};

struct Style {
  Colour fill{0, 0, 0, 0};
  Colour border{0, 0, 0, 0};
  float width = 0;  // of the border; the steps of the corners are as large, at least 2
  Radii radius;
  float outline = 0;  // units of darkness outside the border
  float shadow = 0;   // how far down the shadow falls
  float gloss = 0;    // how much whiter the upper third is
  float shade = 1;    // the lower quarter, times this
  float foot = 0;     // height of the dark edge that a button stands on
  float foot_shade = 0.62f;

  Colour text{0xffffff};
  Colour text_shadow{INK};

  // Disabled buttons.
  Colour off_fill{0x1c2c5c}, off_border{0x47598c}, off_text{0x7d86a6};

  bool stars = false;  // stars fly off when it is pressed: only for the main action
  bool operator==(const Style&) const = default;
};

constexpr Colour OUTLINE{0x0b1424};  // around boxes and all that lies over the world; letters
                                     // and small pictures have INK
constexpr Colour GOLD_TEXT{0xffd33d};
constexpr Colour SECOND_TEXT{0xc8d6ee};
constexpr Colour CAPTION_TEXT{0x9fb4dc};

inline Colour lighter(Colour c, float k) {  // k is the share of white
  return mix(c, {1, 1, 1, c.a}, k);
}
inline Colour darker(Colour c, float k) {  // k is the share that is left
  return {c.r * k, c.g * k, c.b * k, c.a};
}

// A style of the theme. Controls refer to it and change with the theme at once. To modify one, copy
// it into a `Style`.
struct ThemeStyle : Style {
  ThemeStyle() = default;
  ThemeStyle(const ThemeStyle&) = delete;
  ThemeStyle& operator=(const ThemeStyle& other) = default;
  ThemeStyle& operator=(const Style& style) {
    Style::operator=(style);
    return *this;
  }
};

// The default styles of controls.
struct UiTheme {
  UiTheme();
  ThemeStyle frame;   // around a whole screen
  ThemeStyle panel;   // a group inside it
  ThemeStyle row;     // a line inside a panel
  ThemeStyle ribbon;  // behind a title
  ThemeStyle pill;    // around a number
  ThemeStyle button, main_button, danger_button;
  ThemeStyle field;                    // text, lists to choose from
  ThemeStyle list, item, chosen_item;  // what such a list opens
  ThemeStyle bar, track, filled, knob;
  ThemeStyle scroll_track, scroll_thumb;
  Colour focus{0xfff6c8};

  std::array<ThemeStyle*, 18> styles() {  // all of them
    return {&frame,       &panel,         &row,    &ribbon, &pill,         &button,
            &main_button, &danger_button, &field,  &list,   &item,         &chosen_item,
            &bar,         &track,         &filled, &knob,   &scroll_track, &scroll_thumb};
  }
};
UiTheme& theme();

// The interaction state of a control while it is painted.
struct ControlState {
  bool hovered = false, pressed = false, off = false, focused = false;
  float sunk = 0;   // units by which it is pressed down
  float far = 0;    // distance of the focus ring during its animation, in units
  float pulse = 0;  // of the focus ring, from 0 (warm) to 1 (white)
};

void paint_box(Canvas& canvas, const Rect& r, const Style& style, const ControlState& state = {});

void paint_star(Canvas& canvas, Vec2 at, float arm, Colour colour);
// Four stars that fly off the corners of a box; `flown` is their progress from 0 to 1.
void paint_stars(Canvas& canvas, const Rect& r, Colour colour, float flown);

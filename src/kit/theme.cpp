/*
 * Gives the interface another hue by replacing shades of blue and leaving other colours alone. The
 * number in the save is the only record of the choice; apply_theme() turns it into colours and
 * refreshes the menus.
 */
#include "kit/theme.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/ui.h"
#include "progress/save.h"

namespace {

struct ColourTheme {
  float hue;                // sixths of the colour circle, from red over green to blue
  float brightness_factor;  // green looks brighter than blue
};
constexpr int BLUE = 1;
constexpr ColourTheme THEMES[COLOUR_THEME_COUNT] = {
    {0.00f, 0.95f},
    {3.70f, 1.00f},
    {2.20f, 0.80f},
    {4.45f, 1.00f},
};

// Each channel reads the same curve, shifted by two sixths. Hue 0 gives red in full and the others
// at `darkest`; hue 2.2 gives full green and a fifth of the way up for blue.
Colour from_hue(float hue, float brightest, float darkest, float alpha) {
  auto part = [&](float shift) {
    const float far = std::fmod(hue + shift, 6.f);  // 1 to 3: all of it
    return darkest + (brightest - darkest) * std::clamp(std::min(far, 4 - far), 0.f, 1.f);
  };
  return {part(2), part(0), part(4), alpha};
}

// True for all shades of blue, but not for grey or near-white colours.
bool is_blue(Colour c) {
  constexpr float MIN_SATURATION = 0.15f;
  const float darkest = std::min(c.r, c.g);
  return c.b > c.g && c.g >= c.r && c.b - darkest > MIN_SATURATION * c.b;
}

Colour in_theme(Colour c, const ColourTheme& theme) {
  if (!is_blue(c)) return c;
  // After is_blue(), blue is the brightest channel.
  return from_hue(theme.hue, c.b * theme.brightness_factor,
                  std::min(c.r, c.g) * theme.brightness_factor, c.a);
}

void recolour_style(Style& style, const ColourTheme& by) {
  for (Colour Style::*part : {&Style::fill, &Style::border, &Style::off_fill, &Style::off_border})
    style.*part = in_theme(style.*part, by);
}

const ColourTheme& chosen() {
  // The save may hold a number outside the table.
  return THEMES[std::clamp(saved().ui_theme, 0, COLOUR_THEME_COUNT - 1)];
}

}  // namespace

void choose_theme(int number) {
  change_save().ui_theme = std::clamp(number, 0, COLOUR_THEME_COUNT - 1);
  apply_theme();
}

void apply_theme() {
  UiTheme& now = theme();
  // Starts from the blue defaults: colours already changed to red would no longer count as blue
  // and would stay red.
  now = UiTheme();
  if (saved().ui_theme != BLUE)
    for (ThemeStyle* style : now.styles()) recolour_style(*style, chosen());
  refresh_menus();
}

Colour in_theme(Colour blue) {
  return saved().ui_theme == BLUE ? blue : in_theme(blue, chosen());
}

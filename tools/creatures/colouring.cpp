#include "creatures/colouring.h"

#include <algorithm>
#include <cmath>

#include "common/oklch.h"

namespace {

constexpr double YELLOW_HUE = 95, VIOLET_HUE = 295;

Rgba mix(Rgba a, Rgba b, float t) {
  auto channel = [t](uint8_t from, uint8_t to) {
    return uint8_t(std::lround(float(from) + float(to - from) * t));
  };
  return {channel(a.r, b.r), channel(a.g, b.g), channel(a.b, b.b), 255};
}

// Lights turn to yellow, shades to violet; dark things are modelled by their lights.
std::array<Rgba, TONES> ramp(Rgba colour) {
  Oklch base = to_oklch(colour);
  double dim = std::max(0.0, .56 - base.l), pale = std::clamp((base.l - .86) * 8, 0.0, 1.0);
  auto tone = [&](double l, double c, double hue, double by) {
    return to_rgba({l, c, base.c < .012 ? hue : turn_hue(base.h, hue, by)});
  };
  // Near white and grey have no hue of their own: their shades borrow some.
  double shade_c = base.c + pale * .030 + (base.c < .03 ? .014 : 0);
  std::array<Rgba, TONES> tones;
  tones[GLOW] = tone(std::min(.975, base.l + .20 + dim * .4), base.c * .55, YELLOW_HUE, 24);
  tones[LIGHT] = tone(std::min(.985, base.l + .09 + .25 * dim), base.c * (base.l > .8 ? .85 : 1.02),
                      YELLOW_HUE, 15);
  tones[BASE] = colour;
  tones[SHADE] = tone(base.l - .115 + .10 * dim, shade_c * 1.02, VIOLET_HUE, 17);
  tones[DEEP] = tone(base.l * .82 - .125 + .20 * dim, shade_c * 1.0, VIOLET_HUE, 32);
  tones[LINE] = tone(.185 + .11 * base.l, std::max(.035, base.c * .5), VIOLET_HUE, 44);
  // On dark ground a dark creature would lose its outline: its lit edge shines.
  double shine = std::clamp((.50 - base.l) * 3, 0.0, .35);
  tones[LIT_LINE] = mix(mix(tones[LINE], tones[DEEP], .28f), tones[LIGHT], float(shine));
  tones[GLINT] = tone(std::min(.99, base.l + .32), base.c * .35, YELLOW_HUE, 20);
  return tones;
}

std::array<Rgba, 4> other_colours(const Look& look) {
  if (look.other_colours) return *look.other_colours;
  std::array<Rgba, 4> colours = look.colours;
  // Dark yellows are brown and mud: the rarer form shines in gold instead.
  auto turned = [](Rgba colour) {
    Oklch c = to_oklch(colour);
    c.h = std::fmod(c.h + 150, 360);
    bool yellow = c.h > 45 && c.h < 125;
    c.l = std::max(c.l, yellow ? .74 : .54);
    if (yellow) c.c = std::max(c.c, .13);
    return to_rgba(c);
  };
  // Grey turned is grey: it takes the accent instead.
  if (to_oklch(colours[0]).c < .035)
    std::swap(colours[0], colours[2]);
  else
    colours[0] = turned(colours[0]), colours[2] = turned(colours[2]);
  return colours;
}

}  // namespace

Colouring colour_of(const Look& look, bool other_form) {
  std::array<Rgba, 4> own = other_form ? other_colours(look) : look.colours;
  Rgba eye = look.eye_colour;
  if (other_form && eye == look.colours[2]) eye = own[2];
  const Rgba fixed[] = {eye,
                        {36, 28, 50, 255},     // ink
                        {252, 252, 255, 255},  // white
                        {176, 52, 72, 255},    // inside of mouths
                        {248, 148, 160, 255},  // blush
                        {116, 188, 66, 255},   // grass that grows on a back
                        {168, 112, 70, 255}};  // earth
  Colouring colouring{};
  auto lay = [&](uint8_t colour, Rgba base) {
    std::array<Rgba, TONES> tones = ramp(base);
    for (int tone = 0; tone < TONES; ++tone) {
      Ink i = ink(colour, Tone(tone));
      colouring[i] = tones[size_t(tone)];
      colouring[size_t(i) + WHITENED] = mix(tones[size_t(tone)], {255, 255, 255, 255}, .72f);
    }
  };
  for (uint8_t i = 0; i < 4; ++i) lay(uint8_t(MAIN + i), own[i]);
  for (uint8_t i = 0; i < 7; ++i) lay(uint8_t(EYE + i), fixed[i]);
  colouring[0] = {};
  return colouring;
}

/*
 * Charts how the chosen modifiers scale the player and the enemies. A row of either table pairs a
 * caption with a pointer to a member of `ModifierEffects`; `value_of` turns that into one number,
 * which `add_side` shows as a bar and as text in the same colour. The numbers are worked out while
 * the controls are added, so the chart itself doesn't follow later changes. The lookup of icons at
 * the end is independent of this.
 */
#include "menu/modifier_chart.h"

#include <cmath>
#include <span>

#include "content/enum_array.h"
#include "engine/format.h"
#include "kit/icons.h"
#include "kit/theme.h"
#include "progress/run_setup.h"

namespace {

constexpr Colour GOOD{0x5fe08a}, BAD{0xff6b6b}, SAME{0xffffff}, TRACK{0x0a1524}, TICK{0x6d7f91};

struct Factor {
  std::string_view name;
  double ModifierEffects::*effect;
};
constexpr Factor PLAYER[] = {{"Vida", &ModifierEffects::max_hp},
                             {"Velocidad", &ModifierEffects::spd},
                             {"Daño", &ModifierEffects::atk},
                             {"Experiencia", &ModifierEffects::xp},
                             {"Monedas", &ModifierEffects::coins}};
constexpr Factor ENEMIES[] = {{"Vida", &ModifierEffects::foe_hp},
                              {"Velocidad", &ModifierEffects::foe_spd},
                              {"Daño", &ModifierEffects::foe_dmg},
                              {"Cantidad", &ModifierEffects::spawn}};

double value_of(EnumSet<Modifier> on, const Factor& factor) {
  // Coins start from a base that grows with the number of modifiers, 1 + 2 * COINS_PER_MODIFIER
  // for two of them; the other factors start at 1.
  double own = factor.effect == &ModifierEffects::coins ? 1 + COINS_PER_MODIFIER * on.size() : 1;
  return own * times_of(on, factor.effect);
}

// "×1.5", "×2", "×0.65"
std::string times_text(double value) {
  return fill("×%s", value);
}

// A bar from the middle to the right for more, to the left for less, on a logarithmic scale up to
// ×4.
void draw_change(Canvas& canvas, const Rect& r, double value, Colour colour) {
  constexpr float HEIGHT = 8;
  const float middle = r.x + r.w / 2, top = r.y + (r.h - HEIGHT) / 2;
  // A value of 2 gives log 2 / log 4 = 0.5, half of the right side, and 0.5 gives the same length
  // to the left. Values above 4 or below 0.25 are cut to a full side, which also catches the
  // infinite logarithm of 0.
  const float far = float(std::clamp(std::log(value) / std::log(4.0), -1.0, 1.0)) * r.w / 2;
  canvas.box(canvas.snap({r.x, top, r.w, HEIGHT}), TRACK);
  // `far` is negative for values below 1, so the box begins at the smaller end and takes the
  // absolute width.
  canvas.box(canvas.snap({std::min(middle, middle + far), top, std::abs(far), HEIGHT}), colour);
  // Drawn last to stay visible over the bar; it marks ×1 even when the bar has no length.
  canvas.box(canvas.snap({middle - 1, top - 2, 2, HEIGHT + 4}), TICK);
}

void add_side(Control& in, Caption title, std::span<const Factor> factors, bool more_is_good) {
  const EnumSet<Modifier> on = chosen_modifiers();
  Control& side = column(in)
                      .look({.fill = in_theme(Colour(0x0d1c2e, 0.93f)),
                             .border = theme().panel.border,
                             .width = 2,
                             .radius = 6,
                             .outline = 2})
                      .pad(12, 4)
                      .grow();
  label(side, std::move(title), 20).colour(GOLD_TEXT).align(Align::centre);
  for (const Factor& factor : factors) {
    const double value = value_of(on, factor);
    // The tolerance keeps a product that misses 1 only by rounding from being coloured as a
    // change.
    const bool same = std::abs(value - 1) < 0.001;
    // For enemies `more_is_good` is false, so 1.5 turns out BAD and 0.65 GOOD.
    const Colour colour = same ? SAME : (value > 1) == more_is_good ? GOOD : BAD;
    Control& line = row(side, 8).least(0, 26);
    label(line, std::string(factor.name), 18).least(104, 0).anchor(FILL, 0.5f);
    // Captured by value, because the drawing happens after these loop variables are gone.
    drawn(line, [value, colour](Canvas& canvas, const Rect& r) {
      draw_change(canvas, r, value, colour);
    }).grow();
    label(line, times_text(value), 18)
        .raw()
        .colour(colour)
        .align(Align::right)
        .least(54, 0)
        .anchor(FILL, 0.5f);
  }
}

}  // namespace

void add_modifier_chart(Control& in, float beside) {
  Control& line = row(in, 10).pad(12, 6);
  // An empty place that keeps the panels off the creatures. It also carries the note about
  // healing, which has no row in either table.
  Control& free = stack(line).least(beside, 0);
  if (chosen_modifiers().has(Modifier::nohealing))
    label(free, "Sin curación", 18).colour(BAD).outlined(2).anchor(0, 0);
  add_side(line, "Tú", PLAYER, true);
  add_side(line, "Enemigos", ENEMIES, false);
}

const Icon& sign_of(Modifier modifier) {
  constexpr EnumArray<Modifier, std::string_view, MODIFIER_COUNT> SIGNS =
      by_id<Modifier, std::string_view>({{Modifier::fast, "boot"},
                                         {Modifier::horde, "m_horde"},
                                         {Modifier::tank, "shield"},
                                         {Modifier::hard, "fist"},
                                         {Modifier::frail, "heart"},
                                         {Modifier::nohealing, "berry"},
                                         {Modifier::slow, "r_heavy"},
                                         {Modifier::brainy, "r_scholar"},
                                         {Modifier::glass, "r_glass"},
                                         {Modifier::rich, "r_l_bag"},
                                         {Modifier::plague, "r_swarm"}});
  return icon(SIGNS[modifier]);
}

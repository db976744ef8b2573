/*
 * Builds the pop-up with the outcome of a pull. show_pull() lays out a frame with a cell for each
 * result, then the crystal if there is one, and the button that calls `accept`. add_result() fills
 * a cell: a Limelight with the creature, its name, a mark for a new one or the refund for a
 * duplicate, and the rarity. A single result gets a larger cell and larger pixels than the cells
 * of a bigger pull.
 */
#include "menu/gacha_results.h"

#include <algorithm>
#include <cmath>

#include "content/species.h"
#include "content/super_moves.h"
#include "kit/icons.h"
#include "kit/numbers.h"
#include "kit/titles.h"
#include "stage/portrait.h"

namespace {

constexpr Colour NEW_COLOUR{0x5fe08a}, SHINY_COLOUR{0x9ae6ff};
constexpr int COLUMNS = 5;

// Shiny goes before rarity: a shiny creature of rarity 5 gets the shiny colour, in its light as
// well as on its border.
Colour light_of(const PullResult& result) {
  return result.shiny ? SHINY_COLOUR : rarity_row(result.rarity).colour;
}

// A creature in a light of its rarity's colour.
class Limelight : public Control {
 public:
  // Copies what it needs from the result, so the pull may be gone while the pop-up is still drawn.
  // The species must be a known one, since the pointer is dereferenced at once.
  Limelight(const PullResult& result, float scale)
      : creature_(make_creature(*find_species(result.species), 1, result.shiny)),
        colour_(light_of(result)),
        scale_(scale),
        great_(result.rarity >= 4),
        shiny_(result.shiny) {}

  void step(float dt) override {
    time_ += dt;
    step_creature(creature_, dt);
  }

 protected:
  void paint(Canvas& canvas, const ControlState&) const override {
    const Rect r = canvas.snap(rect());
    canvas.push_clip(r);
    constexpr int BANDS = 6;
    // Six bands get darker downwards, from factor 1 at the top to 1 - 0.08 * 5 = 0.6 at the
    // bottom. Each is one unit higher than its share, so that rounding leaves no gaps; the clip
    // cuts off what the last one has too much.
    for (int i = 0; i < BANDS; ++i)
      canvas.box({r.x, r.y + r.h * float(i) / BANDS, r.w, r.h / BANDS + 1},
                 darker(mix(theme().panel.fill, colour_, 0.5f), 1 - 0.08f * float(i)));
    // The creature stands a little above the lower edge. At a height of 132, below is round(9.24)
    // = 9, and 132 - 9 - 4 = 119 units are left for its height.
    const float below = std::round(0.07f * r.h);
    const Vec2 foot{r.centre().x, r.bottom() - below};
    // Rays are for rarity 4 and above. Rounding the time down moves them in four jumps a second
    // rather than smoothly.
    if (great_)
      draw_rays(canvas, r.centre(), r.w, 0.13f, std::floor(time_ * 4) * 0.05f,
                colour_.alpha(0.35f));
    for (float radius : {62.f, 44.f})
      canvas.disc(r.centre() + Vec2{0, 12}, radius, colour_.alpha(0.1f));
    draw_standing(canvas, creature_, foot, {r.w - 8, r.h - below - 4}, scale_);
    if (shiny_) {
      constexpr Vec2 STARS[] = {{0.16f, 0.22f}, {0.82f, 0.18f}, {0.88f, 0.5f}};
      // Places are shares of the rectangle, so the stars fit both cell sizes. The first is twice
      // as large as the others. The opacity swings between 0.2 and 1, and the offset of 2 for each
      // star keeps them from twinkling together.
      for (size_t i = 0; i < std::size(STARS); ++i)
        draw_icon(canvas, icon("shiny"), r.at() + Vec2{STARS[i].x * r.w, STARS[i].y * r.h},
                  i ? 16 : 32, Colour{}.alpha(0.6f + 0.4f * std::sin(time_ * 5 + float(i) * 2)));
    }
    canvas.pop_clip();
  }

 private:
  Creature creature_;
  Colour colour_;
  float scale_, time_ = 0;
  bool great_, shiny_;
};

void add_result(Control& in, const PullResult& result, int number, bool alone) {
  const Colour colour = light_of(result);
  const RarityRow& rarity = rarity_row(result.rarity);
  Control& cell = column(in, 1)
                      .look({.fill = darker(theme().panel.fill, 0.7f),
                             .border = colour,
                             .width = 3,
                             .radius = 6,
                             .outline = 2})
                      .pad(3, 3, 3, 6)
                      .rise(number);
  // High enough for legends, which would otherwise get smaller pixels than common creatures.
  cell.add<Limelight>(result, alone ? 4.f : 2.f).least(alone ? 320 : 168, alone ? 220 : 132).grow();
  // Only rarity 5 and shiny creatures have a coloured name; the others keep the default colour.
  Control& name = label(cell, find_species(result.species)->name, alone ? 28 : 20)
                      .raw()
                      .colour(result.rarity == 5 || result.shiny ? colour : Colour{})
                      .align(Align::centre);
  if (result.shiny) with_icon(name, icon("shiny"), 16).anchor(0.5f, FILL);
  if (result.is_new)
    label(cell, "¡NUEVO!", 18).colour(NEW_COLOUR).align(Align::centre);
  else
    with_icon(label(cell, "+" + grouped(result.refund), 18), icon("coin"), 16)
        .raw()
        .colour(GOLD_TEXT)
        .anchor(0.5f, FILL);
  with_icon(label(cell, std::string(rarity.name), 18), icon(rarity.icon), 16)
      .colour(rarity.colour)
      .anchor(0.5f, FILL);
}

}  // namespace

void show_pull(Control& pop_up, const Pull& pull, Callback accept) {
  Control& box = column(pop_up, 10).look(theme().frame).pad(18, 12).anchor(0.5f, 0.5f);
  label(box, "¡Resultado!", 33).colour(GOLD_TEXT).outlined(2).align(Align::centre);
  const bool alone = pull.results.size() == 1;
  Control& cells = grid(box, alone ? 1 : COLUMNS, 8).anchor(0.5f, FILL);
  int number = 0;
  // The cells are numbered from 0 in the order of the pull, and add_result() hands the number to
  // rise().
  for (const PullResult& result : pull.results) add_result(cells, result, number++, alone);
  if (pull.crystal != Type::none)
    with_icon(
        label(box, {"¡Cristal Crest encontrado! Desbloqueas: %s", super_move_of(pull.crystal).name},
              20),
        crystal_of(pull.crystal), 48)
        .colour(GOLD_TEXT)
        .anchor(0.5f, FILL);
  // The gacha page looks for the key "accept" to focus this button, so both places must change
  // together.
  button(box, "Aceptar", std::move(accept)).least(240, 54).anchor(0.5f, FILL).key("accept");
}

/*
 * Shows a pop-up with a sunrise scene above a grid of progress tiles and a close button. `Scene`
 * gathers its creatures once, when it is made, then animates and draws them together with the
 * name, while the title is a separate ribbon laid over it. Tiles and title are also read only on
 * opening.
 */
#include "menu/profile/trainer_card.h"

#include <algorithm>

#include "content/species.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/panes.h"
#include "kit/titles.h"
#include "menu/garland.h"
#include "menu/menu.h"
#include "menu/profile/pieces.h"
#include "progress/achievements.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "stage/dawn.h"
#include "stage/preview.h"

namespace {

// The selected creature and the favourites at sunrise, with the player's name above them.
class Scene : public Control {
 public:
  Scene() {
    const Species& selected = selected_species();
    creatures_.push_back(make_creature(selected, 1, shows_shiny(selected)));
    // Slots without a known species are passed over, and the selected creature is not added a
    // second time. Comparing addresses works as long as both lookups return entries of the same
    // species table.
    for (int number : saved().card_species)
      if (const Species* species = find_species(number); species && species != &selected)
        creatures_.push_back(make_creature(*species));
  }

  void step(float dt) override {
    age_ += dt;
    for (Creature& creature : creatures_) step_creature(creature, dt);
  }

 protected:
  void paint(Canvas& canvas, const ControlState&) const override {
    constexpr float NAME_SIZE = 44;
    const Rect r = rect();
    // The constructor always adds the selected creature, so this never divides by zero. Four
    // creatures in a width of 780 get 195 each.
    const float ground = meadow_of_dawn(r), each = r.w / float(creatures_.size());
    float scale = 4;  // units for each pixel, the same for all
    // Each result is passed into the next call, so one scale comes out that takes every creature
    // into account.
    for (const Creature& creature : creatures_)
      scale = first_frame_scale(*creature.species, {each, ground - r.y - NAME_SIZE}, scale);
    for (size_t i = 0; i < creatures_.size(); ++i) {
      // The middle of the creature's share, on a whole unit: with shares of 195 and `r.x` at 0,
      // the second stands at 292.5, rounded to 293.
      const Vec2 foot{std::round(r.x + (float(i) + 0.5f) * each), ground};
      draw_creature(canvas, creatures_[i], foot, scale);
    }
    const std::string name =
        saved().nickname.empty() ? std::string(t("Entrenador")) : saved().nickname;
    draw_title(canvas, fitted_text(name, NAME_SIZE, GOLD_TEXT, r.w - 40), {r.centre().x, r.y + 14},
               name, age_);
  }

 private:
  std::vector<Creature> creatures_;
  float age_ = 0;
};

void add_tiles(Control& in) {
  const Stats& stats = saved().stats;
  const auto& all = all_achievements();
  const auto earned = std::ranges::count_if(
      all, [](const Achievement& achievement) { return is_earned(achievement); });
  const struct {
    const char *sign, *name;
    std::string value;
    Colour accent;
  } tiles[] = {
      {"flag", "Partidas", grouped(stats[Stat::runs]), Colour(0xff6a7a)},
      {"clock", "Mejor tiempo", clock_text(stats[Stat::best_time]), Colour(0x7fa8f5)},
      {"star", "Mejor nivel", grouped(stats[Stat::best_level]), GOLD_TEXT},
      {"fist", "Derrotados", grouped(stats[Stat::kills]), Colour(0xffa25e)},
      {"m_rush", "Jefes", grouped(stats[Stat::bosses]), Colour(0xff6a7a)},
      {"chest", "Cofres", grouped(stats[Stat::chests]), Colour(0xd9a066)},
      {"ball", "Vorlan", collected(), Colour(0x6fd36f)},
      {"trophy", "Logros", grouped(earned) + " / " + grouped(int64_t(all.size())), GOLD_TEXT},
      {"clock", "Tiempo jugado", time_played(), Colour(0xb18cff)},
  };
  Control& cells = grid(in, 3, 8);
  for (const auto& tile : tiles)
    stat_tile(cells, icon(tile.sign), tile.accent, tile.name, tile.value).value.raw().size(24);
}

}  // namespace

void show_trainer_card(Menu& menu, Callback closed) {
  constexpr float WIDTH = 800, SCENE_HEIGHT = 340;
  // The outer stack holds the card and the brambles together, so the brambles can surround the
  // card without becoming a line of its column.
  Control& whole = stack(menu.open_pop_up(std::move(closed)).keep_safe()).anchor(0.5f, 0.5f);
  Control& card = pane(whole);
  card.arrange(Arrange::column, 0, 10).least(WIDTH, 0);
  Control& scene = stack(card).least(0, SCENE_HEIGHT);
  dawn(scene);
  scene.add<Scene>();
  const std::string& title = saved().title;
  // The padding brings the ribbon below the name, which `Scene` draws from 14 down at a size of
  // 44.
  Control& line = stack(scene).pad(0, 66, 0, 0);
  label(line, title.empty() ? "(sin título)" : title, 22)
      .look(theme().ribbon)
      .align(Align::centre)
      .pad(24, 3)
      .anchor(0.5f, 0);
  add_tiles(card);
  button(card, "Cerrar", [&menu] { menu.close_pop_up(); })
      .look(theme().danger_button)
      .least(220, 52)
      .anchor(0.5f, FILL)
      .key("close");
  brambles_around(whole);
  menu.ui().focus_key(card, "close");
}

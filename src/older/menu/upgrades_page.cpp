// Permanent upgrades of the creature that played last.

#include <optional>

#include "content/enum_set.h"
#include "engine/ui/scroll.h"
#include "engine/ui/style.h"
#include "kit/icons.h"
#include "kit/sounds.h"
#include "older/last_played.h"
#include "older/menu/menu.h"
#include "older/menu/widgets.h"
#include "progress/save.h"

namespace older {

namespace {

// These had no icon of their own yet.
constexpr EnumSet<Upgrade> WITHOUT_ICON = {Upgrade::size,   Upgrade::start_move,
                                           Upgrade::revive, Upgrade::move_slot,
                                           Upgrade::bag,    Upgrade::large_bag};

constexpr float PRICE_WIDTH = 236;  // for five digits, so that all rows are aligned

// The list is built from the saved level and coins whenever `fill` runs. `buy` is the only place
// that spends; it notes the row in `bought_` and refreshes the menu, so that a later `fill` can
// give that row the focus.
class UpgradePage : public Page {
 public:
  using Page::Page;

  // Forgets the last purchase, so a page that is opened again doesn't put the focus on an old row.
  void open() override { bought_.reset(); }

  void fill(Control& in) override {
    Control& panel = column(in, 10).look(theme().panel).pad(14, 8);
    label(panel, "Mejoras permanentes", 32).colour(GOLD_TEXT);
    Control& list = scroll(panel, 10).fade_into(theme().panel).grow();
    for (int i = 0; i < UPGRADE_COUNT; ++i)
      fill_row(list, Upgrade(i))
          .holds_focus(bought_ == Upgrade(i))
          .key(i ? std::to_string(i) : FIRST);
  }

 private:
  Control& fill_row(Control& in, Upgrade upgrade) {
    const UpgradeRow& about = row_of(upgrade);
    // Levels belong to one creature, so this must name the same one as `buy`.
    const int level = up_level(upgrade, last_played());
    Control& line = row(in, 10);
    sign(line, icon(WITHOUT_ICON.has(upgrade) ? "star" : about.icon), 36).least(48, 36);
    label(line, std::string(about.name), 24).least(200, 0);
    label(line, std::string(about.unit), 18).wrap().colour(SECOND_TEXT).grow();
    label(line, {"Nv. %d/%d", level, about.max}).colour(GOLD_TEXT).least(110, 0);
    // Returns before `up_cost` is asked for a level beyond the last. The dead button keeps the
    // width of the others.
    if (level >= about.max) return button(line, "Máximo", [] {}).least(PRICE_WIDTH, 46).off();
    // The price of the next step: at level 2 this is what level 3 costs.
    const int cost = up_cost(upgrade, level);
    return price_button(line,
                        {.what = "Comprar",
                         .cost = {"%d", cost},
                         .paid_in = icon("coin"),
                         .affordable = saved().coins >= cost},
                        [this, upgrade] { buy(upgrade); })
        .least(PRICE_WIDTH, 46);
  }

  // `bought_` is set before the outcome is known, so a refused purchase keeps the focus too.
  void buy(Upgrade upgrade) {
    bought_ = upgrade;
    if (buy_upgrade(upgrade, last_played())) {
      play(Sfx::buy);
      menu_.toast("¡Mejora comprada!");
    } else {
      play(Sfx::error);
    }
    menu_.refresh();
  }

  std::optional<Upgrade> bought_;  // the last one, whose button keeps the focus
};

}  // namespace

std::unique_ptr<Page> make_upgrades_page(Menu& menu) {
  return std::make_unique<UpgradePage>(menu);
}

}  // namespace older

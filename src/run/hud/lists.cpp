// Lists of held items and boosts.

#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "run/cards/leaving.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/finds.h"

namespace {

// A panel with a title on its upper edge.
void draw_titled(Canvas& canvas, const Rect& r, std::string_view title, const Icon& sign,
                 Colour fill, Colour border) {
  // The panel starts half a pill's height below the top of r, so the title sits across its border
  // and both stay within r.
  draw_panel(canvas, {r.x, r.y + 14, r.w, r.h - 14}, PANEL_GOLD);
  Rect head{r.x + 8, r.y, r.w - 16, 28};
  draw_pill(canvas, head, fill, border);
  draw_icon(canvas, sign, {head.x + 18, head.y + 14}, 16);
  canvas.line_in({.size = 15, .align = Align::centre}, {head.x + 32, head.y, head.w - 44, head.h},
                 t(title));
}

// --- Held items

struct Wait {
  // Three cases: negative for an item without a cooldown, zero for ready, positive while time
  // runs.
  double left = -1, full = 1;  // seconds; negative if it has no cooldown
  bool active = false;         // the effect is active for that time, instead of recharging
  // Recharging fills the bar, an active effect drains it.
  double shown() const {
    // The lower limit of 1 keeps a zero `full` from dividing by zero. With 3 of 12 seconds left,
    // recharging shows 0.75 and an active effect 0.25.
    double part = std::clamp(left / std::max(1.0, full), 0.0, 1.0);
    return active ? part : 1 - part;
  }
};

// The first effect that matches decides, so an item with several of them shows one wait.
Wait wait_of(const Run& run, const ItemEffects& fx) {
  const Defence& defence = *run.defence;
  auto since = [&](double last, float full) {
    // Healed at second 100 with a wait of 12: at 109 there are 3 left, and from 112 on it stays at
    // 0, which means ready.
    return Wait{std::max(0.0, last + double(full) - run.run_time), double(full)};
  };
  if (fx.heal_wait > 0) return since(defence.item_healed, fx.heal_wait);
  if (fx.laststand > 0) return since(defence.item_saved, fx.laststand);
  // rage_t is used as the remaining time itself, not as a moment in the run, so run_time plays no
  // part.
  if (fx.rage_t > 0) return {double(defence.rage_t), double(fx.rage_t), true};
  return {};
}

Colour colour_of(const Wait& wait) {
  return wait.left <= 0 ? MINT : wait.active ? Colour(0x8fe0ff) : Colour(0xff9a7a);
}

// The remaining time above a bar.
void draw_wait(Canvas& canvas, const Wait& wait, const Rect& r) {
  TextStyle style{.size = 14, .colour = colour_of(wait), .align = Align::right};
  if (wait.left <= 0) return canvas.line_in(style, r, t("Listo"));
  // Rounded up, so the last fraction of a second still reads 1; at 0 the word for ready has taken
  // over.
  canvas.line_in(style, {r.x, r.y + 4, r.w, 15}, fill("%ds", std::ceil(wait.left)));
  draw_bar(canvas, {r.x, r.bottom() - 12, r.w, 7}, wait.shown(), colour_of(wait));
}

void draw_item(Canvas& canvas, const Run& run, HeldItem item, const Rect& r) {
  constexpr float WAIT_WIDTH = 38;
  const HeldItemRow& row = row_of(item);
  Wait wait = wait_of(run, row.fx);
  draw_row(canvas, r, PANEL_GREY);
  // While is_on_its_way holds, the row is drawn empty, which keeps its place.
  if (is_on_its_way(run, icon_of(item))) return;
  draw_icon(canvas, icon_of(item), {r.x + 19, r.y + r.h / 2}, 32);
  Rect name{r.x + 38, r.y + 2, r.w - 44, r.h - 4};
  if (wait.left >= 0) {
    draw_wait(canvas, wait, {r.right() - 6 - WAIT_WIDTH, r.y, WAIT_WIDTH, r.h});
    name.w -= WAIT_WIDTH + 2;
  }
  write_name(canvas, name, t(row.name), 15);
}

// Where there is no room for names.
void draw_small_item(Canvas& canvas, const Run& run, HeldItem item, const Rect& r) {
  const HeldItemRow& row = row_of(item);
  Wait wait = wait_of(run, row.fx);
  // Grey for as long as time is left, which includes an active effect; the bar tells the two
  // apart.
  draw_panel(canvas, r, wait.left > 0 ? PANEL_GREY : PANEL_GOLD, 2, 8);
  if (is_on_its_way(run, icon_of(item))) return;
  draw_icon(canvas, icon_of(item), r.centre(), 32, wait.left > 0 ? Colour(0x8090a8) : Colour());
  if (wait.left > 0)
    draw_bar(canvas, {r.x + 4, r.bottom() - 10, r.w - 8, 7}, wait.shown(), colour_of(wait));
}

// `number` counts held items from 0 and skips empty places. draw_items and place_in_lists both
// come here, so an icon is looked for where it is drawn.
Rect place_of_item(const HudLayout& layout, int number) {
  const Rect& r = layout.items;
  if (layout.lists_pictures()) return {r.x, r.y + PICTURE_DISTANCE * float(number), 44, 44};
  return {r.x + 10, r.y + 34 + 38 * float(number), r.w - 20, 34};
}

// --- Boosts

constexpr float BOOST_ROW = 36, BOOST_HEAD = 34, BOOST_FOOT = 6;
constexpr int MAX_ROWS = 3, SMALL_BOOSTS = 4;
constexpr float PAGE_SECONDS = 4;

// Just the first `count` entries are set; the others are left uninitialised and must not be read.
struct Gained {
  std::array<Boost, BOOST_COUNT> boosts;  // the highest level first
  int count = 0;
};

Gained gained(const Run& run) {
  Gained all;
  for (int i = 0; i < BOOST_COUNT; ++i)
    if (boost_level(run, Boost(i)) > 0) all.boosts[size_t(all.count++)] = Boost(i);
  // Equal levels fall back to the order of Boost. std::sort keeps no order among equals, so
  // without this rows could swap places.
  std::sort(all.boosts.begin(), all.boosts.begin() + all.count, [&](Boost a, Boost b) {
    return boost_level(run, a) != boost_level(run, b) ? boost_level(run, a) > boost_level(run, b)
                                                      : a < b;
  });
  return all;
}

void draw_boost(Canvas& canvas, const Run& run, Boost boost, const Rect& r, Colour colour,
                bool first) {
  constexpr int PIP_COUNT = 5;
  const BoostRow& row = row_of(boost);
  int level = boost_level(run, boost);
  draw_row(canvas, r, first ? colour : Colour(0x55687c));
  if (is_on_its_way(run, icon_of(boost))) return;
  draw_icon(canvas, icon_of(boost), {r.x + 19, r.y + r.h / 2}, 32);
  canvas.line_in({.size = 14}, {r.x + 38, r.y + 2, r.w - 46, 16}, t(row.name));
  for (int i = 0; i < PIP_COUNT; ++i)
    canvas.box(canvas.snap({r.x + 38 + 15 * float(i), r.y + 20, 13, 7}),
               i < level ? colour : Colour(0xffffff, 0.18f));
  // Five pips can't show more, so a boost at level 7 has them all lit and the number beside them.
  if (level > PIP_COUNT)
    canvas.line_in({.size = 14, .colour = colour, .align = Align::right},
                   {r.right() - 50, r.y + 14, 44, 18}, fill("%d", level));
}

// If there are too many, pages alternate. Each page is full: the last one repeats some of the
// previous one.
struct Page {
  int number, count;
  int first, last;  // `last` is exclusive

  // `all` and `fitting` must be at least 1: callers leave early without boosts, and fitting_boosts
  // returns no less than 1.
  Page(int fitting, int all, float time)
      : number(0), count((all + fitting - 1) / fitting), first(0), last(0) {
    number = int(time / PAGE_SECONDS) % count;
    last = std::min((number + 1) * fitting, all);
    // With 7 boosts and room for 3 there are 3 pages: 0 to 2, 3 to 5, and 4 to 6, where the last
    // repeats two. At time 9, number is 2. If all fit, first is 0.
    first = std::max(0, last - fitting);
  }
};

// Pictures are aligned to the right, so the last one ends at the edge of the list. The height of
// `list` isn't used, so it makes no difference whether a caller has already shrunk it to its rows.
Rect place_of_boost(const HudLayout& layout, const Page& page, const Rect& list, int number) {
  if (layout.lists_pictures())
    return {list.right() - PICTURE_DISTANCE * float(page.last - number) + 4, list.y, 44, 40};
  return {list.x + 8, list.y + BOOST_HEAD + BOOST_ROW * float(number - page.first), list.w - 16,
          33};
}

void draw_list_of_boosts(Canvas& canvas, const Run& run, const HudLayout& layout, const Gained& all,
                         const Page& page, const Rect& room) {
  static const Icon& arrow = icon("up");
  constexpr Colour COLOURS[] = {Colour(0xff6fd0), Colour(0xffc83d), Colour(0x4fd0ff)};
  Rect r = room;
  r.h = BOOST_HEAD + BOOST_ROW * float(page.last - page.first) + BOOST_FOOT;
  draw_titled(canvas, r, "Mejoras", arrow, Colour(0x0d1c2e), PANEL_GOLD);
  // Colours go by place on the page, not by boost.
  for (int i = page.first; i < page.last; ++i)
    draw_boost(canvas, run, all.boosts[size_t(i)], place_of_boost(layout, page, r, i),
               COLOURS[(i - page.first) % 3], i == page.first);
  if (page.count > 1)
    canvas.line_in({.size = 11, .colour = CAPTION_TEXT, .align = Align::right},
                   {r.right() - 60, r.y + 7, 40, 14}, fill("%d/%d", page.number + 1, page.count));
}

// Where there is no room for names.
void draw_small_boosts(Canvas& canvas, const Run& run, const HudLayout& layout, const Gained& all,
                       const Page& page, const Rect& r) {
  for (int i = page.first; i < page.last; ++i) {
    Boost boost = all.boosts[size_t(i)];
    const Rect tile = place_of_boost(layout, page, r, i);
    draw_panel(canvas, tile, PANEL_GREY, 2, 8);
    if (is_on_its_way(run, icon_of(boost))) continue;
    draw_icon(canvas, icon_of(boost), tile.centre(), 32);
    canvas.line_in({.size = layout.letters(14), .align = Align::right, .outline = 2},
                   {tile.x, tile.bottom() - 18, tile.w - 3, 18},
                   fill("%d", boost_level(run, boost)));
  }
}

// --- Temporary powers

constexpr float BUFFS_HEIGHT = 40;

struct BuffLabel {
  const char* label;
  Buff buff;
};
constexpr BuffLabel BUFF_LABELS[] = {
    {"ATQ", Buff::atk}, {"VEL", Buff::spd}, {"DEF", Buff::def}, {"REG", Buff::regen}};

// Empty when no temporary power is active. The chip and the space for it both depend on this text,
// so they appear and vanish together.
Filled buff_text(const Run& run) {
  Filled text;
  auto part = [&](const Filled& more) {
    if (!std::string_view(text).empty()) text.add("  ");
    text.add(more);
  };
  for (const BuffLabel& one : BUFF_LABELS)
    if (size_t stacks = run.player->buffs[one.buff].left.size())
      part(fill(t("%s x%d"), t(one.label), stacks));
  if (run.altar_power->left > 0)
    part(
        fill(t("%s %ds"), t(row_of(run.altar_power->kind).name), std::ceil(run.altar_power->left)));
  return text;
}

// The power of an altar. Returns the width used.
float draw_power(Canvas& canvas, Power power, const Rect& chip) {
  constexpr float SIGN_WIDTH = 28;
  const Picture* altar = picture(picture_id(fill("assets/world/altar_%s.png", row_of(power).id)));
  // Without a picture no width is taken, and the text gets the whole chip.
  if (!altar) return 0;
  const Vec2 size{float(altar->w()), float(altar->h())};
  canvas.picture(*altar, {chip.x + 8, chip.y + (chip.h - size.y) / 2, size.x, size.y});
  return SIGN_WIDTH;
}

// Below the temporary powers.
Rect room_for_boosts(const Run& run, const HudLayout& layout) {
  const Rect& r = layout.boosts;
  // 40 units: the chip of 34 and a gap of 6.
  const float buffs = std::string_view(buff_text(run)).empty() ? 0 : BUFFS_HEIGHT;
  return {r.x, r.y + buffs, r.w, r.h - buffs};
}

int count_held(const Run& run) {
  const auto& items = run.build->items;
  return int(items.size() - size_t(std::count(items.begin(), items.end(), HeldItem::none)));
}

// With names, the smallest height that the layout gives, 76, holds 34 + 36 + 6 and so one row; 150
// would hold 3. If the chip takes 40 of the 76, the result is still 1.
int fitting_boosts(const HudLayout& layout, float high) {
  if (layout.lists_pictures()) return SMALL_BOOSTS;
  return std::clamp(int((high - BOOST_HEAD - BOOST_FOOT) / BOOST_ROW), 1, MAX_ROWS);
}

}  // namespace

Rect place_of_items(const Run& run, const HudLayout& layout) {
  const float held = float(count_held(run));
  Rect r = layout.items;
  // Three held items give 40 + 38 * 3 = 154, the height that the layout plans for, or 144 as
  // pictures.
  r.h = layout.lists_pictures() ? PICTURE_DISTANCE * held : 40 + 38 * held;
  return held > 0 ? r : Rect{};
}

Rect place_of_boosts(const Run& run, const HudLayout& layout) {
  Rect r = layout.boosts;
  const Rect room = room_for_boosts(run, layout);
  const int shown = std::min(gained(run).count, fitting_boosts(layout, room.h));
  const float list =
      layout.lists_pictures() ? 40 : BOOST_HEAD + BOOST_ROW * float(shown) + BOOST_FOOT;
  // room.y - r.y is 40 with a chip and 0 without. Two boosts with names under a chip take 40 + 34
  // + 72 + 6 = 152.
  r.h = room.y - r.y + (shown > 0 ? list : 0);
  return r.h > 0 ? r : Rect{};
}

// Compares addresses, so `sign` must be the very object that icon_of returns and not a copy. An
// icon in neither list, or on a page of boosts that isn't showing, gives an empty Rect.
Rect place_in_lists(const Run& run, const HudLayout& layout, const Icon& sign) {
  int number = 0;
  for (HeldItem item : run.build->items) {
    if (item == HeldItem::none) continue;
    if (&icon_of(item) == &sign) return place_of_item(layout, number);
    ++number;
  }
  const Gained all = gained(run);
  if (all.count == 0) return {};
  // The same room, page size and time as in draw_boosts, or the place would belong to another
  // page.
  const Rect room = room_for_boosts(run, layout);
  const Page page(fitting_boosts(layout, room.h), all.count, run.hud->time);
  for (int i = page.first; i < page.last; ++i)
    if (&icon_of(all.boosts[size_t(i)]) == &sign) return place_of_boost(layout, page, room, i);
  return {};
}

void draw_items(Canvas& canvas, const Run& run, const HudLayout& layout) {
  static const Icon& seed = icon("ball");
  const Rect r = place_of_items(run, layout);
  if (r.h == 0) return;
  if (!layout.lists_pictures())
    draw_titled(canvas, r, "Objetos equipados", seed, Colour(0x174a86), Colour(0x9fd0ff));
  int number = 0;
  for (HeldItem item : run.build->items)
    if (item != HeldItem::none)
      (layout.lists_pictures() ? draw_small_item : draw_item)(canvas, run, item,
                                                              place_of_item(layout, number++));
}

void draw_boosts(Canvas& canvas, const Run& run, const HudLayout& layout) {
  if (Filled buffs = buff_text(run); !std::string_view(buffs).empty()) {
    const Rect chip{layout.boosts.x, layout.boosts.y, layout.boosts.w, 34};
    draw_panel(canvas, chip, PANEL_GOLD, 2, 8);
    const float sign =
        run.altar_power->left > 0 ? draw_power(canvas, run.altar_power->kind, chip) : 0;
    canvas.line_in({.size = 18, .colour = PANEL_GOLD, .align = Align::centre},
                   {chip.x + 10 + sign, chip.y, chip.w - 20 - sign, chip.h}, buffs);
  }
  const Gained all = gained(run);
  // Comes after the chip, which can be there without a single boost.
  if (all.count == 0) return;
  const Rect room = room_for_boosts(run, layout);
  const Page page(fitting_boosts(layout, room.h), all.count, run.hud->time);
  (layout.lists_pictures() ? draw_small_boosts : draw_list_of_boosts)(canvas, run, layout, all,
                                                                      page, room);
}

/*
 * Builds the summary page from the current state of the run: a header, then a pane of statistics
 * beside a pane with the creature, its moves, boosts, items and pacts. Each pane holds a scrolling
 * list with a key. scroll_summary finds the lists again by these keys, so no pointers to them are
 * kept. Sections for boosts, items and pacts leave out their title when they have nothing to show.
 */
#include "run/hud/pause_summary.h"

#include "content/fusions.h"
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/ui/values.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/panes.h"
#include "run/combat/look.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "stage/portrait.h"

namespace {

constexpr Colour RED{0xff6a7a}, ORANGE{0xff9a4d}, BLUE{0x6ab7ff};
constexpr Colour ACCENTS[] = {RED, ORANGE, BLUE, GOLD, Colour(0x8fa3ff), GREEN, VIOLET};
const char* const STATS = "stats";
const char* const DEEDS = "deeds";

void fill_header(Control& head, const Run& run) {
  const Creature& body = run.player->body;
  // A copy, so that removing the foot leaves the theme's own button as it was.
  Style banner = theme().main_button;
  banner.foot = 0;
  static const PictureId SEED = picture_id("assets/ui/emblem.png");
  label(head, "Resumen de la partida", 33).look(banner).picture(SEED, 32, 32).pad(14, 5, 18, 7);
  filler(head);
  Control& name = pill(head, "", ORANGE).arrange(Arrange::row, 8, 0);
  portrait(name, body, {36, 28}, 2);
  label(name, std::string(body.species->name), 18).raw();
  pill(head, {"Nivel %d", run.player->level}, GREEN);
  with_icon(pill(head, clock_text(run.run_time), BLUE).raw(), icon("clock"), 16);
  with_icon(pill(head, {"%s %s", "Derrotas", grouped(times(run, Deed::creature_felled))}, RED),
            icon("fist"), 16);
}

void fill_stats(Control& in, const Run& run) {
  int i = 0;
  for (const StatRow& row : stat_rows(run)) {
    // The seven accents repeat: the eighth tile is red again.
    Colour accent = ACCENTS[size_t(i) % std::size(ACCENTS)];
    StatTile tile = stat_tile(in, *row.icon, accent, std::string(row.name), row.value);
    if (row.is_name) tile.value.wrap();
    // The first tile alone goes on to get a bar, which relies on stat_rows putting health first.
    // The counter also rises for the tiles that stop here, so the accents keep changing.
    if (i++ > 0) continue;
    constexpr double HEALTHY_SHARE = 0.35;
    double share = run.player->health.share();
    // At exactly 0.35 the bar is already red.
    bar(tile.texts, float(share), share > HEALTHY_SHARE ? GREEN : RED).least(0, 8);
  }
}

void fill_creature(Control& in, const Run& run) {
  const Species& species = *run.player->body.species;
  Control& box = card(in, ORANGE).arrange(Arrange::column, 0, 8).pad(10, 8);
  Control& head = row(box, 8);
  label(head, std::string(species.name), 26).raw().grow();
  // A creature with a single type has none in the other place and gets one pill.
  for (Type type : species.types)
    if (type != Type::none) pill(head, std::string(name_of(type)), colour_of(type));
  Control& ability = column(box, 2).look(theme().row).pad(10, 6);
  label(ability, {"Habilidad: %s", species.ability->name}, 20).colour(GOLD).wrap();
  label(ability, std::string(species.ability->description), 18).colour(SECOND_TEXT).wrap();
}

// A flying projectile made of squares.
void paint_shot(Canvas& canvas, const Rect& r, Colour colour) {
  constexpr float CELL = 3;
  // With less than 48 units of width there is no room for the trail, so nothing is drawn.
  if (r.w < 16 * CELL) return;
  Vec2 core{r.right() - 5 * CELL, r.centre().y};
  auto square = [&](Vec2 at, float cells, Colour c) {
    float side = cells * CELL;
    canvas.box(canvas.snap({at.x - side / 2, at.y - side / 2, side, side}), c);
  };
  // The trail lies 10, 18, 26 and 34 units left of the core. Its squares are 6, 6, 3 and 3 units
  // wide, with fade factors of 0.8, 0.6, 0.4 and 0.2.
  for (int i = 1; i <= 4; ++i)
    square(core - Vec2{float(i) * 8 + 2, 0}, i < 3 ? 2 : 1, colour.faded(1 - 0.2f * float(i)));
  // From large to small, or the 18 unit glow would cover the 12 unit body and its 6 unit centre.
  square(core, 6, colour.faded(0.35f));
  square(core, 4, colour);
  square(core, 2, lighter(colour, 0.5f));
}

void fill_move(Control& in, const Run& run, const PlayerMove& move) {
  Colour colour = colour_of(run, move);
  Control& box = card(in, colour).arrange(Arrange::row, 10, 0).pad(8);
  constexpr float BOX_SIZE = 74;  // so that names are aligned, whether evolved or not
  icon_box(box, icon_of(move), colour, 48).least(BOX_SIZE, BOX_SIZE);
  Control& texts = column(box, 4).pack(0.5f).grow();
  // Large letters leave long names no room for the rest beside them.
  const bool is_large = ui_context().text_size > 1;
  Control& head = is_large ? flow(texts, 8) : row(texts, 8);
  label(head, std::string(t_each(move.name))).raw();
  Control& signs = row(head, 8).grow();
  pill(signs, std::string(name_of(row_of(move.id).type)), colour);
  pill(signs, {"Nv. %d", move.level}, GOLD);
  // Takes the colour by value, because the drawing function runs after fill_move has returned.
  drawn(signs, [colour](Canvas& canvas, const Rect& r) { paint_shot(canvas, r, colour); }).grow();
  label(texts, std::string(description_of(move)), 18).wrap();

  Dealt dealt = dealt_by(run, move);
  Control& numbers = flow(texts, 0).arrange(Arrange::flow, 18, 2);
  auto number = [&](const Caption& text) { label(numbers, text, 18).colour(SECOND_TEXT); };
  // The dash stands for a move that has dealt no damage at all. One that has dealt some shows its
  // number, even if that is 0.0 by now.
  if (dealt.damage > 0)
    number({"DPS (%ds): %.1f", RecentDamage::WINDOW, dps(run, move)});
  else
    number({"DPS (%ds): –", RecentDamage::WINDOW});
  // The cast drops the fraction before the digits are grouped.
  number({"%s: %s", "Daño total", grouped(int64_t(dealt.damage))});
  number({"%s: %s", "Derrotas", grouped(dealt.kills)});
}

void fill_boosts(Control& in, const Run& run) {
  // The title and the flow are made at the first boost that passes the test, so a run without one
  // gets neither. Healing is left out whatever its level.
  Control* all = nullptr;
  for (int i = 0; i < BOOST_COUNT; ++i) {
    Boost boost = Boost(i);
    if (boost_level(run, boost) == 0 || boost == Boost::heal) continue;
    if (!all) {
      section_title(in, "Mejoras");
      all = &flow(in, 6);
    }
    with_icon(pill(*all, {"%s %d", row_of(boost).name, boost_level(run, boost)}, GOLD),
              icon_of(boost), 16);
  }
}

void explain(Control& in, const Icon& picture, std::string_view name,
             std::string_view description) {
  Control& box = card(in, PINK).arrange(Arrange::row, 10, 0).pad(8);
  icon_box(box, picture, PINK, 48);
  Control& texts = column(box, 2).pack(0.5f).grow();
  label(texts, std::string(name), 20);
  label(texts, std::string(description), 18).colour(SECOND_TEXT).wrap();
}

void fill_pacts(Control& in, const Run& run) {
  // No pacts, no title.
  if (run.build->pacts.empty()) return;
  section_title(in, "Pactos");
  for (Pact pact : run.build->pacts) {
    const PactRow& row = row_of(pact);
    explain(in, icon(row.icon), row.name, row.description);
  }
}

void fill_items(Control& in, const Run& run) {
  const auto& items = run.build->items;
  // Empty places hold HeldItem::none, so the list can have entries without any item being held.
  // The title needs at least one real item.
  if (std::all_of(items.begin(), items.end(), [](HeldItem i) { return i == HeldItem::none; }))
    return;
  section_title(in, "Objetos");
  for (HeldItem item : items) {
    if (item == HeldItem::none) continue;
    explain(in, icon_of(item), row_of(item).name, row_of(item).description);
  }
}

// The key is what scroll_summary looks for, so it must be unique within the page.
Scroll& list(Control& in, const char* key) {
  Scroll& s = scroll(in, 8);
  s.fade_into(theme().panel).key(key).pad(0, 0, 36, 8);
  return s;
}

}  // namespace

void fill_summary(Control& page, const Run& run) {
  fill_header(row(page, 10), run);
  // Positions are parts of a 100 by 100 sketch. The panes span 0 to 53 and 54.2 to 100, which
  // leaves a gap of 1.2.
  Control& panes = stack(page).sketch(100, 100).grow();
  Control& left = pane(panes).spot({0, 0, 53, 100});
  // This title belongs to the pane and stays in place, while the titles on the right are inside
  // the list and scroll with it.
  section_title(left, "Estadísticas");
  Scroll& stats = list(left, STATS);
  stats.arrange(Arrange::grid, 8, 8, 3);
  fill_stats(stats, run);

  Scroll& deeds = list(pane(panes).spot({54.2f, 0, 45.8f, 100}), DEEDS);
  section_title(deeds, "Vorlan");
  fill_creature(deeds, run);
  section_title(deeds, "Movimientos");
  // A slot can hold several moves, and each gets a card. An empty slot adds nothing, but a null
  // move is not allowed.
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot) fill_move(deeds, run, *move);
  fill_boosts(deeds, run);
  fill_items(deeds, run);
  fill_pacts(deeds, run);
}

void scroll_summary(Control& page, float by) {
  // A key that is not on the page is skipped. What is found must be a scroll list, as the result
  // of as_scroll is used unchecked.
  for (const char* key : {STATS, DEEDS})
    if (Control* list = page.find(key)) list->as_scroll()->scroll_by(by);
}

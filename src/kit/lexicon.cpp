/*
 * Builds the lexicon's entries from the content tables and the save. TABS names a function for
 * each tab, which lexicon_entries calls; listed_entries then filters the result into indices, and
 * count_of_entries writes the number that goes with it. Texts are translated and progress is read
 * while entries are built, so a change of language or of the save shows up only in entries that
 * are built afterwards.
 */
#include "kit/lexicon.h"

#include <algorithm>
#include <cmath>

#include "content/abilities.h"
#include "content/enum_array.h"
#include "content/fusions.h"
#include "content/growth.h"
#include "content/lexicon.h"
#include "content/powers.h"
#include "content/roles.h"
#include "content/species.h"
#include "content/super_moves.h"
#include "content/wares.h"
#include "engine/contains.h"
#include "engine/utf8.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "progress/save.h"
#include "progress/super_moves.h"

namespace {

using Entries = std::vector<LexiconEntry>;

constexpr Colour FOUND{0x8fe3b0}, HIDDEN{0x8fa3c4}, ROSE{0xff7a9a};
constexpr std::string_view UNLOCKED = "Desbloqueado";

// A copy, because what t() returns is valid only until the language changes.
std::string translated(std::string_view text) {
  return std::string(t(text));
}

// --- Moves

void add_figure(LexiconEntry& entry, const Move& move, Num number, std::string_view name,
                std::string_view format) {
  // A figure is left out if it is zero or the move makes no use of it, so moves differ in how many
  // they show.
  const float value = move.numbers[number];
  if (value != 0 && uses(move, number))
    entry.figures.push_back({translated(name), fill(t(format), value)});
}

LexiconEntry entry_of(const Move& move) {
  LexiconEntry entry{.name = translated(name_of(move.id)),
                     .text = translated(description_of(move.id)),
                     .picture = {&icon_of(move.id)},
                     .subtitle = translated(name_of(move.type)),
                     .colour = colour_of(move.type),
                     .type = move.type};
  add_figure(entry, move, Num::dmg, "Daño", "%d");
  add_figure(entry, move, Num::cd, "Recarga", "%.1f s");
  add_figure(entry, move, Num::count, "Proyectiles", "%d");
  add_figure(entry, move, Num::radius, "Radio", "%d");

  const Icon& evolved = icon_of(move.id, true);
  // From the move to its evolved form. A second evolution, where there is one, is added behind it
  // with the same picture, as icons know just one evolved form per move.
  entry.chain = {{&icon_of(move.id), entry.name}, {&evolved, translated(evolved_name_of(move.id))}};
  if (const Evolution* other = other_evolution_of(move.id))
    entry.chain.push_back({&evolved, translated(other->name)});
  return entry;
}

Entries all_moves() {
  Entries all;
  for (const Move& move : MOVES) all.push_back(entry_of(move));
  return all;
}

// --- Fusions

bool was_found(const Fusion& fusion) {
  return contains(saved().fusions, fusion.id);
}

Entries all_fusions() {
  Entries all;
  for (const Fusion& fusion : FUSIONS) {
    // An undiscovered fusion gives away neither name, picture nor parts. It still takes a place in
    // the list, so that count_of_entries can tell how many there are in total.
    if (!was_found(fusion)) {
      all.push_back(
          {.name = "???",
           .text = translated("Fusiona dos movimientos evolucionados para descubrir esta receta."),
           .subtitle = translated("Bloqueada"),
           .colour = HIDDEN,
           .found = false});
      continue;
    }
    const Icon& emblem = icon_of(fusion);
    all.push_back({.name = translated(fusion.name),
                   .text = translated(fusion.description),
                   .picture = {&emblem},
                   .subtitle = translated("Desbloqueada"),
                   .colour = FOUND,
                   .chain = {{&icon_of(fusion.a), translated(name_of(fusion.a))},
                             {&icon_of(fusion.b), translated(name_of(fusion.b))},
                             {&emblem, translated(fusion.name)}}});
  }
  return all;
}

// --- Held items, and the boosts without a last level

LexiconEntry entry_of(HeldItem item) {
  const HeldItemRow& row = row_of(item);
  // Unlike a fusion, an item that is yet to be found shows its name, text and picture. Only the
  // subtitle, the colour and `found` differ.
  const bool found = saved().found_items.contains(row.id);
  return {.name = translated(row.name),
          .text = translated(row.description),
          .picture = {&icon_of(item)},
          .subtitle = translated(found ? "✔ Encontrado" : "Aún sin encontrar"),
          .colour = found ? FOUND : HIDDEN,
          .found = found};
}

// Writes a boost's worth in its own unit: a number for mult and pierce, a total factor on top of
// CRITICAL_DAMAGE for edge, and percentages for the others. A worth of 0.156 is rounded to 16 and
// reads "16%" for fang and "+16%" in the default case.
Filled describe_worth(Boost boost, int level) {
  const float worth = worth_of(boost, level);
  switch (boost) {
    case Boost::mult:
    case Boost::pierce:
      return fill("+%d", std::lround(worth));
    case Boost::edge:
      return fill("x%.2f", CRITICAL_DAMAGE + worth);
    case Boost::fang:
    case Boost::double_strike:
      return fill("%d%%", std::lround(100 * worth));
    default:
      return fill("+%d%%", std::lround(100 * worth));
  }
}

// The text is the description, an empty line, one line for each of SHOWN_LEVELS and a last one
// with the limit.
LexiconEntry entry_of(const EndlessBoost& endless) {
  // HUGE_LEVEL stands for the limit. This holds as long as worth_of has levelled off by then; a
  // boost that kept growing would show a number that is no limit.
  constexpr int SHOWN_LEVELS[] = {1, 2, 5, 10, 25, 50}, HUGE_LEVEL = 100000;
  const BoostRow& row = row_of(endless.boost);
  std::string text = translated(row.description) + "\n";
  for (int level : SHOWN_LEVELS)
    text += "\n" + std::string(fill(t("Nv. %d: %s"), level, describe_worth(endless.boost, level)));
  text += "\n" + std::string(fill(t("Tope: %s"), describe_worth(endless.boost, HUGE_LEVEL)));
  return {.name = translated(row.name),
          .text = std::move(text),
          .picture = {&icon(endless.icon)},
          .subtitle = translated("Sin nivel máximo"),
          .colour = FOUND};
}

Entries all_items() {
  Entries all;
  for (int i = 0; i < HELD_ITEMS; ++i) all.push_back(entry_of(HeldItem(i)));
  for (const EndlessBoost& endless : ENDLESS_BOOSTS) all.push_back(entry_of(endless));
  return all;
}

// --- Statuses and abilities

Entries all_statuses() {
  Entries all;
  for (const LexiconStatus& status : lexicon_statuses())
    all.push_back({.name = translated(status.name),
                   .text = translated(status.text),
                   .picture = {&icon(status.icon)}});
  // ASLEEP is used as an index here, so the entries must keep the order of lexicon_statuses().
  // Without such a species the sentence is left out.
  if (const Species* awake = find_species(roles().never_sleeps))
    add_sentence(all[ASLEEP].text, fill(t("A %s no hay quien lo duerma."), awake->name));
  return all;
}

Entries all_abilities() {
  Entries all;
  for (const Ability& ability : ABILITIES)
    all.push_back({.name = translated(ability.name),
                   .text = translated(ability.description),
                   .picture = {&icon_of(ability.type)},
                   .subtitle = translated(name_of(ability.type)),
                   .colour = colour_of(ability.type),
                   .type = ability.type});
  return all;
}

// --- The great powers

LexiconEntry giant_form() {
  // The times are in seconds, and the division drops what is left over: 150 would read as 2
  // minutes. The constants therefore have to be whole minutes for the text to be exact.
  constexpr int MINUTE = 60;
  const int dens = saved().stats[Stat::dens_won];
  // One den is enough, so the subtitle of the locked form counts towards 1.
  const bool unlocked = dens >= 1;
  return {.name = translated("Bulkform"),
          .text = fill(t("Desde el minuto %d y cada %d minutos, tu Vorlan se vuelve gigante "
                         "durante %d s: +%d%% a todos sus atributos y ondas de su tipo que barren "
                         "lo que tiene alrededor. Cada guarida Bulkform que ganes lo recarga al "
                         "instante."),
                       int(POWERS_START) / MINUTE, int(POWER_COOLDOWN) / MINUTE, int(GIANT_SECONDS),
                       std::lround(100 * GIANT_BONUS)),
          .picture = {&icon_of(Type::dragon)},
          .subtitle =
              unlocked ? translated(UNLOCKED) : fill(t("Vence una guarida Bulkform: %d/1"), dens),
          .colour = unlocked ? FOUND : ROSE,
          .found = unlocked};
}

LexiconEntry super_move(Type type) {
  const SuperMoveText& row = super_move_of(type);
  const std::string_view name = t(name_of(type));
  const bool unlocked = super_move_unlocked(type);
  // The state is put together first and then joined to the type's name in the subtitle. While
  // locked, it shows the defeats so far against SUPER_MOVE_KILLS, the same number that the
  // sentence names.
  Filled state = unlocked ? fill("%s", t(UNLOCKED))
                          : fill(t("Derrota %d Vorlan de tipo %s: %d/%d"), SUPER_MOVE_KILLS, name,
                                 saved().stats[defeated_of(type)], SUPER_MOVE_KILLS);
  return {.name = translated(row.name),
          .text = translated(row.text),
          .picture = {&crystal_of(type)},
          .subtitle = fill("%s · %s", name, state),
          .colour = unlocked ? FOUND : colour_of(type),
          .found = unlocked};
}

Entries all_powers() {
  // The giant form comes first, followed by one super move per type in the order of the enum.
  Entries all{giant_form()};
  for (int i = 0; i < TYPE_COUNT; ++i) all.push_back(super_move(Type(i)));
  return all;
}

// --- What the merchant sells

Entries all_wares() {
  Entries all;
  for (int i = 0; i < WARE_COUNT; ++i) {
    const WareRow& row = row_of(Ware(i));
    // The seller gives the entry its subtitle and colour, so wares of one merchant look alike.
    const MerchantRow& seller = row_of(row.seller);
    all.push_back({.name = translated(row.name),
                   .text = translated(row.description),
                   .picture = {&icon("mrk:" + std::string(row.id))},
                   .subtitle = translated(seller.name),
                   .colour = seller.colour,
                   .figures = {{translated("Precio"), grouped(row.price)},
                               {translated("Máximo"), fill("%d", row.most)}}});
  }
  return all;
}

// --- What is worth knowing

LexiconPicture picture_of(const LexiconTopic& topic) {
  // A topic's picture is one of three things: the merchant, an icon's name or a painting. The
  // prefix "lexn_" marks paintings, so "lexn_a" would be read from assets/world/lexn_a.png; no
  // icon for a topic may begin with it.
  if (topic.picture == MERCHANT_PICTURE) return {.species = roles().merchant};
  if (!topic.picture.starts_with("lexn_")) return {&icon(topic.picture)};
  return {.painting = picture_id("assets/world/" + std::string(topic.picture) + ".png")};
}

Entries all_topics() {
  Entries all;
  for (const LexiconTopic& topic : lexicon_topics())
    all.push_back({.name = translated(topic.title),
                   .text = translated(topic.text),
                   .picture = picture_of(topic)});
  return all;
}

// What a tab is called, shows and contains. A new tab needs a value in LexiconTab, a row in TABS
// and a function that builds its entries.
struct Tab {
  LexiconTab tab;
  std::string_view id, title, icon;
  Entries (*entries)();
};
constexpr EnumArray<LexiconTab, Tab, LEXICON_TAB_COUNT> TABS = {
    {{LexiconTab::move, "moves", "Movimientos", "move:fire-spray", all_moves},
     {LexiconTab::fusion, "fusions", "Recetario", "bond", all_fusions},
     {LexiconTab::item, "items", "Objetos", "tablescraps", all_items},
     {LexiconTab::status, "statuses", "Estados", "star", all_statuses},
     {LexiconTab::ability, "abilities", "Habilidades", "sprout", all_abilities},
     {LexiconTab::power, "powers", "Crest y Bulkform", "typegem", all_powers},
     {LexiconTab::ware, "wares", "Marrick", "", all_wares},
     {LexiconTab::topic, "topics", "Novedades", "book", all_topics}}};
// The functions below use the tab as an index, so a row in the wrong place would show another
// tab's entries. This stops the build instead.
static_assert(in_order(TABS, &Tab::tab));

}  // namespace

std::string_view id_of(LexiconTab tab) {
  return TABS[tab].id;
}

std::string_view title_of(LexiconTab tab) {
  return TABS[tab].title;
}

LexiconPicture picture_of(LexiconTab tab) {
  // Decided before the table is read, so the icon in the row of this tab plays no part.
  if (tab == LexiconTab::ware) return {.species = roles().merchant};
  return {&icon(TABS[tab].icon)};
}

bool has_types(LexiconTab tab) {
  // The tabs whose entries are given a type when they are built; elsewhere a filter by type has
  // nothing to go by.
  return tab == LexiconTab::move || tab == LexiconTab::ability;
}

Entries lexicon_entries(LexiconTab tab) {
  // Built anew at each call. Keep the result as long as indices from listed_entries are in use,
  // since they refer to it.
  return TABS[tab].entries();
}

// Returns indices in the order of the entries. Type::none lets all types through. The text is
// compared with the translated name alone, so an undiscovered fusion can't be found by its real
// name.
std::vector<int> listed_entries(const Entries& entries, Type type, std::string_view text) {
  // Blanks around what was typed don't count.
  text = trimmed(text);
  std::vector<int> listed;
  for (int i = 0; i < int(entries.size()); ++i) {
    const LexiconEntry& entry = entries[size_t(i)];
    if ((type == Type::none || entry.type == type) && contains_text(entry.name, text))
      listed.push_back(i);
  }
  return listed;
}

Filled count_of_entries(LexiconTab tab, const Entries& entries, size_t listed) {
  using enum LexiconTab;
  // Tabs without progress show how many entries the filter left. The other three ignore `listed`
  // and show progress over the whole tab, such as "3 / 20" for 3 found of 20, whatever is
  // filtered.
  if (tab != fusion && tab != item && tab != power) return fill("%d", listed);
  auto found =
      std::count_if(entries.begin(), entries.end(), [](auto& entry) { return entry.found; });
  return fill("%d / %d", found, entries.size());
}

/*
 * Fills the medals tab in two parts: the tray with a medal for each type, and below it the cards
 * of the other medals by group. The tray takes its state from the unlocked super moves and the
 * counts of defeated creatures in the save, the cards from is_earned() and value_of(). Nothing is
 * changed here; a new state shows when the tab is filled again.
 */
#include "progress/medals.h"

#include <algorithm>
#include <cmath>

#include "kit/numbers.h"
#include "menu/goals/lists.h"
#include "menu/goals/pieces.h"
#include "progress/save.h"
#include "progress/super_moves.h"
#include "stage/preview.h"

namespace {

constexpr int MEDAL_PIXEL = 3;
constexpr Colour VELVET{0x42205c};

// The round hollow that a medal belongs into, in the light of its type once it is there.
Control& groove(Control& in, Type type, bool earned) {
  constexpr float SIZE = 84, EDGE_WIDTH = 3;
  const Colour floor = earned ? mix(VELVET, colour_of(type), 0.4f) : lighter(VELVET, 0.25f);
  return drawn(in,
               [floor](Canvas& canvas, const Rect& r) {
                 // Two boxes with a radius of half their size make circles: a dark one 84 units
                 // wide and, 3 units further in, the floor with a radius of 42 - 3 = 39. The dark
                 // rim makes it look hollow.
                 paint_box(canvas, r, {.fill = darker(VELVET, 0.4f), .radius = SIZE / 2});
                 paint_box(canvas, r.grown(-EDGE_WIDTH),
                           {.fill = floor, .radius = SIZE / 2 - EDGE_WIDTH});
               })
      .least(SIZE, SIZE)
      .anchor(0.5f, 0.5f);
}

// A tray into which the medals drop one after another.
void add_tray(Control& in, const float& shown_t) {
  constexpr int COLUMNS = 9;
  const Style wood{.fill = VELVET,
                   .border = Colour(0x8a5230),
                   .width = 8,
                   .radius = 6,
                   .outline = 3,
                   .shadow = 4};
  Control& tray = grid(in, COLUMNS, 4).look(wood).pad(16, 10);
  for (int i = 0; i < TYPE_COUNT; ++i) {
    const Type type = GOAL_TYPES[size_t(i)];
    // The unlocked move decides about the medal, not the number below it. A move can also be
    // unlocked by a mission or a crystal, so a medal may lie above a count that is still short of
    // SUPER_MOVE_KILLS.
    const bool earned = super_move_unlocked(type);
    Control& place = column(tray, 2);
    // Only earned medals get the time, by pointer, so the caller's variable must outlive the tray.
    // The index i tells them apart, so that they can drop in turn.
    type_medal(groove(place, type, earned), type, MEDAL_PIXEL, earned ? &shown_t : nullptr, i);
    // The count stops at the goal: with a goal of 250, 300 defeats read 250/250.
    label(place,
          {"%d/%d", std::min(saved().stats[defeated_of(type)], SUPER_MOVE_KILLS), SUPER_MOVE_KILLS},
          18)
        .raw()
        .align(Align::centre)
        .colour(earned ? GOLD_TEXT : SECOND_TEXT);
  }
}

void add_medal(Control& in, const Medal& medal) {
  const bool earned = is_earned(medal);
  Control& card = goal_box(in, earned).arrange(Arrange::row, 12, 0).pad(12, 8);
  with_icon(stack(card), icon(earned ? "medal1" : "medalOff"), 48).least(52, 0).anchor(FILL, 0.5f);
  Control& texts = column(card, 2).pack(0.5f).grow();
  label(texts, std::string(medal.title), 20).wrap().colour(earned ? GOLD_TEXT : Colour());
  label(texts, std::string(medal.description), 18).wrap().colour(SECOND_TEXT);
  Look shown;
  // An open medal shows its picture as a faded silhouette; an earned one keeps the plain look.
  if (!earned) shown.tint = SILHOUETTE.faded(0.5f);
  const std::string thing = "assets/world/" + std::string(medal.picture) + ".png";
  picture(card, {picture_id(thing), shown}, 48, 48).anchor(FILL, 0.5f);
  label(card, {"%d/%d", value_of(medal), medal.goal}, 18)
      .raw()
      .look(theme().pill)
      .align(Align::centre)
      .pad(12, 4)
      .least(86, 0)
      .anchor(FILL, 0.5f);
}

}  // namespace

void fill_medals(Control& in, const float& shown_t) {
  // Counts the medals of the groups alone; those of the types in the tray aren't part of this
  // total.
  const auto earned = std::ranges::count_if(MEDALS, [](const Medal& m) { return is_earned(m); });
  Control& head = row(in, 12);
  ribbon(head, icon("medal1"), {"Medallas: %d / %d", int(earned), MEDAL_COUNT}).anchor(FILL, 0.5f);
  ribbon(head, icon("star"), "Medallas de tipo").anchor(FILL, 0.5f);
  info_line(stack(head).grow(),
            {"Derrota %d Vorlan de un tipo para ganar su medalla.", SUPER_MOVE_KILLS});
  add_tray(in, shown_t);
  // Goes through the whole table once for each group, so the medals needn't be sorted by group and
  // keep their order within one.
  for (int i = 0; i < MEDAL_GROUPS; ++i) {
    heading(in, icon("ball"), std::string(name_of(MedalGroup(i))));
    Control& cards = grid(in, 2, 8);
    for (const Medal& medal : MEDALS)
      if (medal.group == MedalGroup(i)) add_medal(cards, medal);
  }
}

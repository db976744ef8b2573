/*
 * Fills the achievements tab: a heading with the total, a chip for each group, and the cards of
 * the chosen group. Achievements with a species are shown differently, as creature shapes below
 * the cards, and only in the legends group. One pass over the list counts everything first,
 * because the heading and the chips stand above the cards. Pressing a chip only calls `choose`;
 * the caller has to fill the tab again.
 */
#include "progress/achievements.h"

#include <algorithm>

#include "content/species.h"
#include "kit/goal_texts.h"
#include "kit/language.h"
#include "menu/goals/lists.h"
#include "menu/goals/pieces.h"
#include "stage/preview.h"

namespace {

struct Count {
  int earned = 0, all = 0;
  void add(const Achievement& achievement) {
    // An earned achievement adds 1 and an open one 0, so earned never exceeds all.
    earned += is_earned(achievement);
    ++all;
  }
};

// Legendary creatures that weren't beaten yet are silhouettes.
void add_legend(Control& in, const Achievement& achievement) {
  constexpr float PICTURE_HEIGHT = 128, PIXEL = 2, FOOT_MARGIN = 12;
  const Species& legend = *achievement.species;
  const bool beaten = is_earned(achievement);
  Control& card = goal_box(in, beaten).arrange(Arrange::column, 0, 0).pad(2, 4);
  // Runs at each drawing, long after this function has returned. It holds the species by
  // reference, so that must stay in place as long as the card does.
  drawn(card, [&legend, beaten](Canvas& canvas, const Rect& r) {
    const Colour light = beaten ? colour_of(legend.types[0]) : Colour(0x4f7be0);
    // The smaller disc lies on the larger one, which makes the light stronger in the middle. Both
    // are half as strong for a creature that isn't beaten.
    for (float radius : {48.f, 38.f})
      canvas.disc(r.centre(), radius, light.alpha(beaten ? 0.28f : 0.14f));
    const Vec2 foot{std::round(r.centre().x), r.bottom() - FOOT_MARGIN};
    FirstFrameLook look;
    if (!beaten) look = {.tint = SILHOUETTE.faded(0.62f), .shadow = false};
    canvas.push_clip(r);  // the widest wings reach beyond the card
    draw_first_frame(canvas, legend, foot, PIXEL, look);
    canvas.pop_clip();
  }).least(0, PICTURE_HEIGHT);
  label(card, beaten ? legend.name : "???", 18)
      .raw()
      .align(Align::centre)
      .colour(beaten ? Colour() : CAPTION_TEXT);
}

}  // namespace

void fill_achievements(Control& in, AchievementGroup group, const float& shown_t,
                       const std::function<void(AchievementGroup)>& choose) {
  Count all, legends;
  std::array<Count, size_t(ACHIEVEMENT_GROUPS)> groups;
  for (const Achievement& achievement : all_achievements()) {
    all.add(achievement);
    // The group serves as an index, so its values must run from 0 to ACHIEVEMENT_GROUPS - 1. An
    // achievement with a species is counted up to three times: in the total, in its group and
    // among the legends.
    groups[size_t(achievement.group)].add(achievement);
    if (achievement.species) legends.add(achievement);
  }
  heading(in, icon("trophy"), {"Logros: %d / %d", all.earned, all.all});

  constexpr int CHIP_COLUMNS = 4, CARD_COLUMNS = 3, LEGEND_COLUMNS = 10;  // in a line
  Control& chips = grid(in, CHIP_COLUMNS, 8);
  for (int i = 0; i < ACHIEVEMENT_GROUPS; ++i) {
    const auto each = AchievementGroup(i);
    const Count& count = groups[size_t(i)];
    Control& chip = row(chips, 8).look(each == group ? theme().main_button : theme().button);
    // `choose` is copied into the chip, so the caller's function object needn't outlive this call.
    chip.pad(14, 6).least(0, 48).press([choose, each] { choose(each); });
    chip.key("group:" + std::to_string(i));
    label(chip, std::string(name_of(each)), 18).anchor(FILL, 0.5f).grow();
    label(chip, {"%d/%d", count.earned, count.all}, 18).raw().anchor(FILL, 0.5f);
  }

  Control& cards = grid(in, CARD_COLUMNS, 8);
  for (const Achievement& achievement : all_achievements()) {
    // Those with a species are skipped even in their own group, as they follow as shapes below.
    if (achievement.group != group || achievement.species) continue;
    const bool earned = is_earned(achievement);
    constexpr const char* MEDALS[] = {"medal1", "medal2", "medal3"};
    add_goal_card(cards,
                  {.icon = &icon(earned ? MEDALS[achievement.tier - 1] : "medalOff"),
                   .name = name_of(achievement),
                   .text = description_of(achievement),
                   .earned = earned,
                   .value = value_of(achievement),
                   .goal = achievement.goal,
                   .reward = achievement.reward,
                   .title = achievement.title},
                  shown_t);
  }
  if (group != AchievementGroup::legends) return;
  heading(in, icon("crown"), {"Legendarios vencidos %d / %d", legends.earned, legends.all});
  Control& shapes = grid(in, LEGEND_COLUMNS, 6);
  for (const Achievement& achievement : all_achievements())
    if (achievement.species) add_legend(shapes, achievement);
}

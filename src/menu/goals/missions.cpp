/*
 * Fills a list with one row per saved daily and weekly mission and handles the presses on their
 * buttons. A refill builds the rows anew from the save, so claiming and exchanging change the save
 * first and then call refill_. Buttons are found again by key, which is how the focus survives a
 * rebuild. Between refills, step moves the creature's clock and looks for a new day or week.
 */
#include "menu/goals/missions.h"

#include <cmath>

#include "kit/goal_texts.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/sounds.h"
#include "menu/goals/pieces.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/missions.h"
#include "stage/portrait.h"

namespace {

constexpr float PIXEL = 2;
constexpr float REWARD_WIDTH = 290, CHANGE_WIDTH = 150, STATUS_WIDTH = 180,
                BUTTON_HEIGHT = 52;  // units of each line

// A flag that is raised with the mission's progress.
void add_flag(Control& in, float share, bool claimed) {
  // The flag's offset is rounded to whole art pixels of 2 units. A share of 0.3 leaves 0.7 * 28 =
  // 19.6 units, which becomes 20 below the top; a share of 1 leaves 0. The share must not exceed
  // 1, or the flag would leave the pole.
  constexpr float WIDTH = 44, HEIGHT = 68;
  drawn(in, [share, claimed](Canvas& canvas, const Rect& r) {
    static const PictureId pole_file = picture_id("assets/ui/flag_pole.png"),
                           red = picture_id("assets/ui/flag_red.png"),
                           gold = picture_id("assets/ui/flag_gold.png"),
                           grey = picture_id("assets/ui/flag_grey.png");
    const Picture* pole = picture(pole_file);
    // Claimed is tested first, because a claimed mission can have a full share too and would
    // otherwise stay gold.
    const Picture* flag = picture(claimed ? grey : share >= 1 ? gold : red);
    if (!pole || !flag) return;
    constexpr float FLAG_TOP = 6, FLAG_CLIMB = 28;
    const Vec2 at{r.x, std::round(r.centre().y - float(pole->h()) * PIXEL / 2)};
    canvas.picture(*pole, at, {}, PIXEL);
    const float below = std::round((1 - share) * FLAG_CLIMB / PIXEL) * PIXEL;
    canvas.picture(*flag, at + Vec2{10, FLAG_TOP + below}, {}, PIXEL);
  }).least(WIDTH, HEIGHT);
}

// Daily missions come before weekly ones, the same order in which fill adds the rows. The result
// points into the save, so it must not be kept across a renewal or an exchange. It is null if
// nothing can be claimed.
const MissionRecord* first_to_claim() {
  for (const auto* missions : {&saved().missions.daily, &saved().missions.weekly})
    for (const MissionRecord& mission : *missions)
      if (is_claimable(mission)) return &mission;
  return nullptr;
}

// The button, first() and claim() must all build the key here, or the focus would not find the
// button.
std::string claim_key(std::string_view id) {
  return "claim:" + std::string(id);
}

}  // namespace

bool MissionList::renew() {
  const MissionsBlock& now = saved().missions;
  // These are copies because `now` refers to the live save, which renew_missions may change. With
  // references the comparison below would compare each value with itself.
  const std::string day = now.day, week = now.week;
  renew_missions();
  renewed_t_ = 0;
  return day != now.day || week != now.week;
}

void MissionList::step(float dt) {
  constexpr float CLOCK_CHECK_INTERVAL = 1;  // seconds
  creature_.bob += dt;
  // The time is added first, and renew() runs only once more than a second has gone by. It sets
  // the timer back itself, so a renewal from elsewhere also delays the next check.
  if ((renewed_t_ += dt) > CLOCK_CHECK_INTERVAL && renew()) refill_();
}

// Looks for a claimable mission first and only then for a daily one to exchange. The strings must
// match the keys that add() gives to its buttons.
std::string MissionList::first() const {
  if (const MissionRecord* mission = first_to_claim()) return claim_key(mission->id);
  for (const MissionRecord& mission : saved().missions.daily)
    if (can_exchange(mission)) return "change:" + mission.id;
  return {};
}

void MissionList::fill(Control& in, const float& shown_t) {
  creature_ = make_creature(selected_species(), 1, shows_shiny(selected_species()));
  // Each fill starts without a creature, so that add() can place it again in the new rows.
  creature_placed_ = false;
  heading(in, icon("ball"), "Misiones diarias");
  for (const MissionRecord& mission : saved().missions.daily) add(in, mission, false, shown_t);
  heading(in, icon("ball"), "Misiones semanales");
  for (const MissionRecord& mission : saved().missions.weekly) add(in, mission, true, shown_t);
  info_line(in, "Cambian a las 00:00 (hora de Puerto Rico). Puedes cambiar una diaria al día.");
}

void MissionList::add(Control& in, const MissionRecord& mission, bool weekly,
                      const float& shown_t) {
  const bool claimable = is_claimable(mission);
  // The divisor is at least 1, so a goal of 0 cannot divide by zero. The share may pass 1 here:
  // the flag gets it capped, and progress_bar clamps it itself.
  const float share = float(mission.progress) / float(std::max(1, mission.goal));
  Control& line = goal_box(in, claimable).arrange(Arrange::row, 12, 0).pad(12, 2, 10, 2);
  if (mission.claimed) line.fade(0.6f);
  add_flag(line, std::min(1.f, share), mission.claimed);

  Control& texts = column(line, 2).pack(0.5f).grow();
  label(texts, std::string(text_of(mission)), 20).raw().wrap();
  progress_bar(texts, share, shown_t);

  // The reward and the exchange column have fixed least widths and are added even when they stay
  // empty, so that the columns line up from row to row.
  Control& reward = flow(stack(line).least(REWARD_WIDTH, 0), 12).anchor(0, 0.5f);
  if (mission.mission) add_reward(reward, mission.mission->reward);

  // The callbacks run after this call, when the record may have been replaced, so they hold a copy
  // of the id.
  const std::string id = mission.id;
  Control& change = stack(line).least(CHANGE_WIDTH, BUTTON_HEIGHT).anchor(FILL, 0.5f);
  // std::exchange returns the old value and sets the flag, so just the first claimable row of a
  // fill gets the creature. The order of the two tests matters: a row that can't be claimed must
  // not use up the flag.
  if (claimable && !std::exchange(creature_placed_, true)) add_cheering_creature(change);
  if (!weekly && can_exchange(mission))
    with_icon(button(change, "Cambiar",
                     [this, id] {
                       if (menu_.has_just_opened()) return;  // there is only one exchange a day
                       if (exchange_mission(id)) play(Sfx::confirm);
                       refill_();
                     }),
              icon("set_swap"), 16)
        .key("change:" + id);
  if (claimable) {
    Control& claims = button(line, "¡Reclamar!", {}).look(theme().main_button);
    // The callback is set after the button exists, because it needs a reference to that button to
    // know where the coins start.
    claims.press([this, id, &claims] { claim(id, claims); });
    claims.least(STATUS_WIDTH, BUTTON_HEIGHT).anchor(FILL, 0.5f).key(claim_key(id));
  } else {
    // Progress beyond the goal is cut off, so 12 of 10 reads "10 / 10".
    const std::string state =
        grouped(std::min(mission.progress, mission.goal)) + " / " + grouped(mission.goal);
    label(line, mission.claimed ? std::string(t("Reclamado")) : state, 20)
        .raw()
        .look(theme().field)
        .align(Align::centre)
        .pad(10, 6)
        .least(STATUS_WIDTH, BUTTON_HEIGHT)
        .anchor(FILL, 0.5f);
  }
}

// Shows the selected creature, which cheers, beside the first claimable mission.
void MissionList::add_cheering_creature(Control& beside) {
  drawn(beside, [this](Canvas& canvas, const Rect& r) {
    constexpr float HOP_SPEED = 5, HOP_HEIGHT = 8;
    constexpr Colour GLOW{0x6f9bff};
    const Vec2 foot{std::round(r.centre().x), std::round(r.bottom())};
    for (float radius : {34.f, 26.f}) canvas.disc(foot - Vec2{0, 26}, radius, GLOW.alpha(0.3f));
    // The negative half of the sine is cut to 0, so the creature rests on the ground between hops.
    // One cycle takes 2π / 5, about 1.26 seconds, and half of it is spent in the air.
    const float hop = std::max(0.f, std::sin(creature_.bob * HOP_SPEED)) * HOP_HEIGHT;
    draw_standing(canvas, creature_, foot - Vec2{0, std::round(hop / PIXEL) * PIXEL}, {110, 96},
                  PIXEL);
  });
}

void MissionList::claim(const std::string& id, const Control& pressed) {
  // The place and the coins are read before anything changes: the refill rebuilds the buttons, and
  // the difference in coins tells how many were added.
  const Vec2 from = pressed.rect().centre();
  const int before = saved().coins;
  if (claim_mission(id)) {
    play(Sfx::buy);
    menu_.toast("¡Recompensa reclamada!");
    menu_.bring_coins(saved().coins - before, from);
  }
  // Refills even if the claim failed, so that the rows match the save again. The focus must come
  // after it, since it looks for a key among the new buttons.
  refill_();
  // Never focuses "Cambiar", or repeated presses would exchange a mission by accident.
  const MissionRecord* next = first_to_claim();
  // The search starts at the root because the fallback "missions" is the key of a tab, which lies
  // outside this list.
  menu_.ui().focus_key(menu_.ui().root(), next ? claim_key(next->id) : "missions");
}

/*
 * Builds the shared parts of the goal lists out of general controls, and paints the two animated
 * ones, the progress bar and the type medal. Neither animation keeps a clock of its own: both read
 * a time that the caller owns and advances, so setting it to 0 replays them. The cards and rows
 * combine the smaller parts, with goal_box as their frame and add_reward for the amounts.
 */
#include "menu/goals/pieces.h"

#include <algorithm>
#include <cmath>

#include "kit/language.h"
#include "kit/numbers.h"
#include "menu/garland.h"
#include "progress/save.h"
#include "progress/super_moves.h"

namespace {

constexpr float PIXEL = 2;
constexpr Colour GREEN{0x4fd080}, TEN_TICKETS_TEXT{0xc47bff};

// A track with a seed on it.
class ProgressBar : public Control {
 public:
  ProgressBar(float share, const float& shown_t) : share_(share), shown_t_(shown_t) {}

 protected:
  // Works out the whole animation from the shown time at each paint, so nothing has to be stored
  // between frames.
  void paint(Canvas& canvas, const ControlState&) const override {
    constexpr float ROLL_SECONDS = 0.7f, THICKNESS = 14;  // seconds, units
    const Rect r = inner();
    const float now = std::clamp(shown_t_ / ROLL_SECONDS, 0.f, 1.f);
    // Fast at first, then slower. Halfway through the time, `now` is 0.5 and the factor 1 - 0.25 =
    // 0.75, so a share of 0.4 is drawn as 0.3.
    const float rolled = share_ * (1 - (1 - now) * (1 - now));
    Rect track{r.x, std::round(r.centre().y - THICKNESS / 2), r.w, THICKNESS};
    paint_box(canvas, track, theme().track);
    const float edge = theme().track.width;
    // The filling lies inside the track's border, so the border is taken off on both sides before
    // the share is applied.
    Rect filled{track.x + edge, track.y + edge, (track.w - 2 * edge) * rolled,
                THICKNESS - 2 * edge};
    canvas.box(canvas.snap(filled), GREEN);
    canvas.box(canvas.snap({filled.x, filled.y, filled.w, 3}), lighter(GREEN, 0.45f));
    static const PictureId kernel = picture_id("assets/ui/kernel.png"),
                           bloom = picture_id("assets/ui/bud_3.png");
    // The bloom waits for the end of the roll, even if the share is 1 from the start.
    const Picture* seed = ::picture(share_ >= 1 && now >= 1 ? bloom : kernel);
    if (!seed) return;
    // Rolls in quarter turns, so that its pixels stay square.
    constexpr float QUARTER_TURN = 1.5707963f,
                    QUARTER_TURN_LENGTH = 24;  // units of the way for each quarter
    // A filling 100 units wide gives floor(100 / 24) = 4 quarter turns. At the end the angle is 0,
    // so the seed comes to rest upright wherever it stops.
    const float turned = now < 1 ? QUARTER_TURN * std::floor(filled.w / QUARTER_TURN_LENGTH) : 0;
    const Vec2 size{float(seed->w()), float(seed->h())};
    canvas.picture(*seed, {std::round(filled.right()), track.centre().y}, size / 2, PIXEL, turned);
  }

 private:
  float share_;
  // A reference, so that the bar sees the time advance without being rebuilt. The float must
  // outlive the bar, so never pass a temporary.
  const float& shown_t_;
};

void add_amount(Control& in, const char* sign, std::string amount, Colour colour) {
  with_icon(label(in, std::move(amount), 20), icon(sign), 32)
      .raw()
      .colour(colour)
      .anchor(FILL, 0.5f);
}

Image medal_picture(Type type, bool earned) {
  return {picture_id("assets/world/medal/" + std::string(earned ? "" : "hollow_") +
                     std::string(id_of(type)) + ".png")};
}

}  // namespace

Control& ribbon(Control& in, const Icon& sign, const Caption& text) {
  // A sign with a side of 16 is drawn at 32 and one of 24 at 48.
  const float size = std::max(32.f, 2 * sign.side);  // single pixels would look too small
  return with_icon(label(in, text, 22), sign, size).look(theme().ribbon).pad(14, 4, 26, 4);
}

void heading(Control& in, const Icon& sign, const Caption& text) {
  Control& line = row(in, 10);
  ribbon(line, sign, text);
  vine(line);
}

void info_line(Control& in, const Caption& text) {
  with_icon(label(in, text, 18).wrap(), icon("set_info"), 16)
      .colour(SECOND_TEXT)
      .align(Align::centre)
      .pad(6, 4);
}

Control& goal_box(Control& in, bool earned) {
  Style style = theme().panel;
  // Works on a copy of the panel style, so the theme itself stays as it is.
  style.fill = earned ? lighter(theme().panel.fill, 0.1f) : theme().panel.fill;
  style.border = earned ? GOLD_EDGE : mix(theme().panel.border, theme().panel.fill, 0.45f);
  style.shadow = 3;
  return in.add().look(style);
}

Control& progress_bar(Control& in, float share, const float& shown_t) {
  // Clamped here, so callers can pass a plain quotient even when the progress exceeds the goal.
  return in.add<ProgressBar>(std::clamp(share, 0.f, 1.f), shown_t).least(80, 24);
}

void add_reward(Control& in, const GoalReward& reward) {
  if (reward.coins) add_amount(in, "coin", grouped(reward.coins), GOLD_TEXT);
  if (reward.tickets) add_amount(in, "ticket", grouped(reward.tickets), {});
  // Three of these read "3 ×10"; they are not added to the single tickets.
  if (reward.tickets10)
    add_amount(in, "ticket10", grouped(reward.tickets10) + " ×10", lighter(TEN_TICKETS_TEXT, 0.5f));
}

// `goal.icon` is dereferenced without a test and must point to an icon. An earned card drops the
// bar and shows a text instead of the count.
void add_goal_card(Control& in, const GoalCard& goal, const float& shown_t) {
  Control& card = goal_box(in, goal.earned).arrange(Arrange::row, 10, 0).pad(12, 8);
  with_icon(stack(card), *goal.icon, 48)
      .least(52, 0)
      .anchor(FILL, 0.5f)
      .fade(goal.earned ? 1 : 0.55f);
  Control& texts = column(card, 3).grow();
  label(texts, goal.name, 20).raw().wrap().colour(goal.earned ? GOLD_TEXT : Colour());
  label(texts, goal.text, 18).raw().wrap().colour(SECOND_TEXT);
  filler(texts);
  if (!goal.earned) progress_bar(texts, float(goal.value) / float(goal.goal), shown_t);
  Control& facts = flow(texts, 8);
  if (goal.earned)
    label(facts, "¡Conseguido!", 18).colour(lighter(GREEN, 0.3f)).anchor(FILL, 0.5f);
  else
    label(facts, grouped(std::min(goal.value, goal.goal)) + " / " + grouped(goal.goal), 18)
        .raw()
        .anchor(FILL, 0.5f);
  label(facts, "·", 18).raw().anchor(FILL, 0.5f);
  add_reward(facts, goal.reward);
  // The title comes last, so a goal without one can simply end here.
  if (goal.title.empty()) return;
  label(facts, {"Título: %s", goal.title}, 18).colour(GOLD_TEXT).anchor(FILL, 0.5f);
}

// `pixel` is the size of one art pixel: 2 makes a medal of 48 units. `turn` is its place in the
// sequence, and each place starts 0.03 seconds after the one before.
Control& type_medal(Control& in, Type type, int pixel, const float* shown_t, int turn) {
  constexpr float MEDAL_PIXELS = 24;
  const float size = MEDAL_PIXELS * float(pixel);
  const Image medal = medal_picture(type, super_move_unlocked(type)),
              hollow = medal_picture(type, false);
  // Captures by value, but for `shown_t` that copies only the pointer. The time it points to must
  // live as long as the control.
  return drawn(in,
               [=](Canvas& canvas, const Rect& r) {
                 constexpr float DROP_SECONDS = 0.12f, MEDAL_INTERVAL = 0.03f, DROP_HEIGHT = 60,
                                 GLITTER_SECONDS = 0.35f;
                 // The medal with turn 3 starts at 0.09 seconds. At 0.15 seconds `fallen` is 0.06
                 // / 0.12 = 0.5, so it hangs 30 units above its place, and it lands at 0.21.
                 // Without a time it counts as landed.
                 const float fallen =
                     shown_t ? (*shown_t - float(turn) * MEDAL_INTERVAL) / DROP_SECONDS : 1;
                 // The imprint stays visible until the medal covers it.
                 if (fallen < 1) paint_image(canvas, hollow, r);
                 if (fallen < 0) return;
                 const float above = std::max(0.f, 1 - fallen) * DROP_HEIGHT;
                 paint_image(canvas, medal, r.moved({0, -std::round(above)}));
                 // Turns `fallen` back into seconds since the landing, as a share of the glitter's
                 // time. With the turn 3 above, 0.385 seconds gives 0.175 / 0.35 = 0.5, where the
                 // stars are largest.
                 const float glitter = (fallen - 1) * DROP_SECONDS / GLITTER_SECONDS;
                 if (!shown_t || glitter < 0 || glitter > 1) return;
                 const float arm = std::sin(glitter * 3.14f) * 9;
                 paint_star(canvas, {r.x + 12, r.y + 14}, arm, {});
                 paint_star(canvas, {r.right() - 10, r.bottom() - 16}, arm * 0.7f, {});
               })
      .least(size, size)
      .anchor(0.5f, 0.5f)
      .hint([type] {
        // Capped, so that the count never reads higher than the number needed.
        const int felled = std::min(saved().stats[defeated_of(type)], SUPER_MOVE_KILLS);
        return Caption(
            "%s: %s", "Medalla",
            fill(t("%s (%s)"), t(name_of(type)), fill("%d/%d", felled, SUPER_MOVE_KILLS)));
      });
}

Control& type_badge(Control& in, Type type, float size) {
  // Passes true whatever the player has reached, since a badge only names the type.
  return picture(in, medal_picture(type, true), size, size).anchor(0.5f, 0.5f);
}

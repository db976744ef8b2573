// The player panel: portrait, health bar, level and experience, and optionally the creature's
// stats.

#include "content/species.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "progress/save.h"
#include "run/hud/creature_values.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/player/damage.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/portrait.h"

namespace {

constexpr Colour BADGE{0x2a56c4}, BADGE_RIM{0xb5cdfb};

void draw_face(Canvas& canvas, const Run& run, const Rect& r) {
  const Creature& body = run.player->body;
  // The first type sets the background. The lower 38 % get a shade of their own, and the portrait
  // is drawn last, on top of both. After the end of the run it is tinted grey.
  Colour ground = colour_of(body.species->types[0]);
  canvas.box(canvas.snap(r), darker(ground, 0.42f));
  canvas.box(canvas.snap({r.x, r.y + r.h * 0.62f, r.w, r.h * 0.38f}), darker(ground, 0.3f));
  draw_portrait(canvas, body, canvas.snap(r), 2,
                has_ended(run) ? Colour(0.45f, 0.45f, 0.5f) : Colour());
}

// The revives that are left, from right to left.
void draw_revives(Canvas& canvas, int count, Vec2 right) {
  static const Icon& heart = icon("revive");
  // Starts at the given point and goes left in steps of 20, which leaves 4 units between icons of
  // 16. Three revives at x = 100 are drawn at 100, 80 and 60. A count of 0 draws nothing.
  for (int i = 0; i < count; ++i) draw_icon(canvas, heart, right - Vec2{20 * float(i), 0}, 16);
}

void draw_level(Canvas& canvas, const Run& run, const Rect& r, float letters) {
  // The text is placed by the moved badge, so both hop together.
  Rect badge = r.moved({0, -hop(run.hud->level, 4)});
  draw_pill(canvas, badge, BADGE, BADGE_RIM);
  canvas.line_in({.size = letters, .align = Align::centre},
                 {badge.x + 4, badge.y, badge.w - 8, badge.h},
                 fill(t("Nv. %d"), run.player->level));
}

void draw_health(Canvas& canvas, const Run& run, const Rect& r) {
  const double share = run.player->health.share();
  draw_bar(canvas, r, share, colour_of_health(share), double(run.hud->share_before));
}

void draw_experience(Canvas& canvas, const Run& run, const Rect& r) {
  constexpr float FLASH_SECONDS = 0.06f;
  const Player& player = *run.player;
  float since = run.hud->level.since;
  // Within 0.3 s of a new level the bar changes every 0.06 s: full, normal, full, normal, full.
  // That makes three flashes.
  bool flashes = since < 5 * FLASH_SECONDS && int(since / FLASH_SECONDS) % 2 == 0;
  // Without a next level to reach, xp_next is 0. The bar is then empty, and the division is
  // avoided.
  double share = player.xp_next > 0 ? double(player.xp / player.xp_next) : 0;
  draw_bar(canvas, r, flashes ? 1 : share, flashes ? Colour() : EXPERIENCE);
}

void draw_values(Canvas& canvas, const Run& run, const Rect& r) {
  constexpr float ROW_HEIGHT = 18;
  canvas.box(canvas.snap(r), {0, 0, 0, 0.45f});
  // Rows go down by 18 from 3 units below the top, whatever the height of the box, so the layout
  // must give r enough height for PANEL_VALUES rows.
  Rect row{r.x + 6, r.y + 3, r.w - 12, ROW_HEIGHT};
  // Takes the first PANEL_VALUES entries, so the list must have at least that many, and its order
  // decides what the panel shows.
  for (const CreatureValue& value : creature_values().first(PANEL_VALUES)) {
    // The name ends 46 units before the right edge, to leave room for the value, which is aligned
    // to that edge.
    canvas.line_in({.size = 14, .colour = Colour(0xc8d6ee)}, {row.x, row.y, row.w - 46, ROW_HEIGHT},
                   t(value.name));
    canvas.line_in({.size = 14, .colour = Colour(0xffe58a), .align = Align::right}, row,
                   fill(t(value.format), value.of(run)));
    row.y += ROW_HEIGHT;
  }
}

// While the partner carries the player, its health bar is shown instead.
void draw_rest(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float WIDTH = 300, HEIGHT = 66;
  // There must be a partner here. The caller ensures that the player is down, and nothing else is
  // checked.
  const Partner& partner = *run.partner;
  // Centred on the screen, with its lower edge 12 units above the move slots.
  Rect r{(layout.size.x - WIDTH) / 2, layout.slot.y - HEIGHT - 12, WIDTH, HEIGHT};
  draw_panel(canvas, r, PANEL_LIGHT);
  // The seconds left are rounded up, so 2.1 shows as 3. The lower limit of 0 keeps the countdown
  // from going negative if down_t passes DOWN_SECONDS.
  canvas.line_in({.size = 18, .colour = Colour(0xffd6dc), .align = Align::centre},
                 {r.x + 12, r.y + 5, r.w - 24, 22},
                 fill(t("Espectando: revivirás en %d s"),
                      std::ceil(std::max(0.f, DOWN_SECONDS - partner.down_t))));
  draw_bar(canvas, {r.x + 14, r.y + 28, r.w - 28, 12}, partner.health.share(), Colour(0x9ad0ff));
  canvas.line_in({.size = layout.letters(14), .colour = Colour(0xc8d6ee), .align = Align::centre},
                 {r.x + 12, r.y + 41, r.w - 24, 22}, t("Vida de tu compañero"));
}

// With its name.
void write_whole_panel(Canvas& canvas, const Run& run, const Rect& r) {
  const Player& player = *run.player;
  const int revives = run.defence->revives;
  // The face ends 62 units from the left, so texts begin 8 units after it. The 80 taken from the
  // width are these 70 and a margin of 10 on the right.
  const float x = r.x + 70, wide = r.w - 80;
  // Each revive takes 20 units from the line, so that the text ends before the icons. Health is
  // rounded up: 0.4 shows as 1, not as 0 while the creature still stands.
  canvas.line_in({.size = 16}, {x, r.y + 6, wide - 20 * float(revives), 20},
                 fill(t("%s  PS %d/%d"), player.body.species->name, std::ceil(player.health.hp()),
                      std::ceil(player.health.max())));
  draw_revives(canvas, revives, {r.right() - 20, r.y + 16});
  draw_health(canvas, run, {x, r.y + 28, wide, 14});
  // The badge begins 44 units down and the face ends at 52, so the badge covers its foot and must
  // be drawn after it.
  draw_level(canvas, run, {r.x + 6, r.y + 44, 58, 20}, 14);
  canvas.line_in({.size = 14, .colour = PANEL_GOLD}, {x, r.y + 46, 34, 16}, t("EXP"));
  draw_experience(canvas, run, {x + 38, r.y + 49, wide - 38, 10});
}

// Only what changes, in letters for a phone.
void write_panel_in_hand(Canvas& canvas, const Run& run, const Rect& r) {
  constexpr float LEVEL_WIDTH = 76;
  const Health& health = run.player->health;
  const Rect line{r.x + 70, r.y + 5, r.w - 80, 24};
  // Badge and health share one line. The badge takes the left 76 units, and the numbers are
  // aligned to the right end.
  draw_level(canvas, run, {line.x, line.y, LEVEL_WIDTH, line.h}, MIN_HAND_LETTERS);
  draw_revives(canvas, run.defence->revives, {r.x + 52, r.bottom() - 15});  // on the portrait
  canvas.line_in({.size = 22, .align = Align::right}, line,
                 fill("%d/%d", std::ceil(health.hp()), std::ceil(health.max())));
  draw_health(canvas, run, {line.x, r.y + 32, line.w, 18});
  draw_experience(canvas, run, {line.x, r.y + 52, line.w, 10});
}

}  // namespace

void draw_player_panel(Canvas& canvas, const Run& run, const HudLayout& layout) {
  const Player& player = *run.player;
  const Rect& r = layout.player;
  // Blinks twice a second: on for the first quarter of a second in each half. The alarm stops once
  // the run has ended.
  const bool alarm = player.health.share() <= DANGER_SHARE && !has_ended(run) &&
                     std::fmod(run.hud->time, 0.5f) < 0.25f;
  draw_panel(canvas, r, alarm ? IN_DANGER : PANEL_LIGHT);
  // Before the texts, because the level badge or, in the hand, the revives are drawn over the
  // face.
  draw_face(canvas, run, {r.x + 8, r.y + 6, 54, layout.in_hand ? 56.f : 46.f});
  (layout.in_hand ? write_panel_in_hand : write_whole_panel)(canvas, run, r);
  if (is_down(run)) draw_rest(canvas, run, layout);
  if (saved().settings.stats_shown) draw_values(canvas, run, layout.stats);
}

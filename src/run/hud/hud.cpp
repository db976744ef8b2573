/*
 * Advances the HUD's state once per update, draws it, and handles presses on it. update_hud()
 * compares the run's values with those of the last update, and the time since each change drives
 * the animations and decides whether the panels need a redraw. draw_hud() replays recorded panels
 * between redraws, while lessons, pointers and the thumb control are drawn afresh. Everything
 * shared between these steps lives in `run.hud`, which draw_hud() also writes to when it records.
 */
#include "run/hud/hud.h"

#include "progress/save.h"
#include "run/draw_order.h"
#include "run/hud/lessons.h"
#include "run/hud/panel_opacity.h"
#include "run/hud/parts.h"
#include "run/hud/thumb.h"
#include "run/judgment/judgment.h"
#include "run/player/input_state.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/slots.h"
#include "run/powers/super_move.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/world.h"

namespace {

// The health lost by a hit stays white for a moment, then shrinks.
void update_lost(Hud& hud, const Health& health, float dt) {
  constexpr float STAY_SECONDS = 0.25f, SHRINK_SECONDS = 0.4f;
  float share = hud.share = float(health.share());
  // Compares the total lost so far, not the current health, so a hit is noticed even if healing
  // makes up for it in the same update.
  if (health.lost() > hud.damage_taken) hud.hit_t = 0, ++hud.hit_count;
  hud.damage_taken = health.lost();
  hud.hit_t += dt;
  float left = STAY_SECONDS + SHRINK_SECONDS - hud.hit_t;
  // The gap is multiplied by time left now over time left before, which makes it shrink evenly to
  // zero. With dt = 0.1, the factors 0.3 / 0.4 and 0.2 / 0.3 leave half of it, with half of the
  // 0.4 seconds to go.
  if (hud.hit_t > STAY_SECONDS)
    hud.share_before = mix(share, hud.share_before, std::max(0.f, left) / (left + dt));
  // Healing past the old mark pulls it along, which also lets is_lively() come to rest.
  hud.share_before = std::max(hud.share_before, share);
}

// True while something is animated, which needs a redraw in every frame.
bool is_lively(const Hud& hud) {
  constexpr float HOP_SECONDS = 0.12f, FLASH_SECONDS = 0.5f;
  for (const Watched* number : {&hud.coins, &hud.tickets, &hud.tickets10, &hud.spheres, &hud.slot})
    if (number->since < HOP_SECONDS) return true;
  return hud.level.since < FLASH_SECONDS || hud.share_before > hud.share;
}

void choose_redraw(Hud& hud, float dt) {
  constexpr float REDRAW_INTERVAL = 1 / 20.f;  // seconds
  hud.redraw_t += dt;
  // Half a frame of tolerance picks the frame closest to the interval. At 60 frames a second it
  // redraws every third one; without it, rounding could delay that to the fourth.
  hud.redraws = is_lively(hud) || hud.redraw_t > REDRAW_INTERVAL - dt / 2;
  if (hud.redraws) hud.redraw_t = 0;
}

// The fixed panels, which are recorded and replayed. In the corners only the partner comes behind
// them: the player is in the middle.
void draw_panels(Canvas& canvas, const Run& run, const HudLayout& layout) {
  auto in_corner = [&](const Rect& place, auto draw) {
    canvas.push();
    canvas.set_fade(panel_opacity(run, layout, place, Behind::players));
    draw(canvas, run, layout);
    canvas.pop();
  };
  in_corner(layout.player, draw_player_panel);
  in_corner(place_of_items(run, layout), draw_items);
  in_corner(place_of_boosts(run, layout), draw_boosts);
  Rect counters = layout.counters;
  // Stretches the area to the right edge of the pause button, so the opacity depends on what is
  // behind that part, too.
  counters.w = layout.pause.right() - counters.x;
  in_corner(counters, draw_counters);
  in_corner(layout.goals, draw_goals);
  draw_team(canvas, run, layout);
  draw_boss_bar(canvas, run, layout);
  draw_clock(canvas, run, layout);
  canvas.place({ORDER_MINIMAP});
  if (!has_ended(run) && !is_inside(run)) in_corner(layout.map, draw_minimap);
  canvas.place({ORDER_SLOTS});
  draw_slots(canvas, run, layout);
}

// Static marks and new ones are only searched for several times a second.
void update_marks_and_notes(Run& run, float dt) {
  constexpr float SEARCH_INTERVAL = 0.1f;  // seconds
  Hud& hud = *run.hud;
  // The timer counts down, so setting it to 0 forces a search in the next update.
  bool anew = (hud.search_t -= dt) <= 0;
  if (anew) {
    hud.search_t = SEARCH_INTERVAL;
    find_notes(run, hud.notes);
    hud.marks.clear();
    mark_finds(run, hud.marks);
    // Marks up to this index come from the slow search; the ones after it are replaced separately.
    hud.finds = hud.marks.size();
  }
  // While there are other marks, they are renewed in every update so that they can follow what
  // moves. If there are none, new ones wait for the next search.
  if (anew || hud.marks.size() > hud.finds) {
    hud.marks.resize(hud.finds);
    mark_all_else(run, hud.marks);
  }
  // A prompt on show is checked in every update, so it disappears without delay; a new one may
  // take up to a tenth of a second.
  if (anew || hud.prompt) hud.prompt = find_prompt(run);
}

}  // namespace

void Watched::watch(double now, float dt) {
  // A NaN means that nothing has been watched yet, so the first real value does not count as a
  // change. The comparison has to come before the new value is stored.
  since = value != now && !std::isnan(value) ? 0 : since + dt;
  value = now;
}

void update_hud(Run& run, float dt) {
  Hud& hud = *run.hud;
  if (saved().settings.fps_shown) hud.frames.tick();
  hud.time += dt;
  hud.walked += length(run.player->velocity) * dt;
  update_lost(hud, run.player->health, dt);
  hud.level.watch(run.player->level, dt);
  hud.coins.watch(run.purse->coins, dt);
  hud.tickets.watch(run.purse->tickets, dt);
  hud.tickets10.watch(run.purse->tickets10, dt);
  hud.spheres.watch(run.purse->spheres, dt);
  hud.slot.watch(run.slots->active, dt);
  const bool plays = phase(run) == Phase::playing;
  // Outside of play the elapsed time is 0: changes are still noticed, but their age stands still
  // until play goes on.
  hud.moves.watch(double(run.slots->all.size()), plays ? dt : 0);
  hud.felled.watch(times(run, Deed::creature_felled), plays ? dt : 0);
  // Relies on watch() having just set `since` to 0 for a change of slot.
  if (hud.slot.since == 0) ++hud.switch_count;
  if (plays && teaches_to_switch(run)) hud.lesson_t += dt;
  if (!is_inside(run)) update_explored_map(hud.explored, run.world->ground, run.player->body.at);
  update_marks_and_notes(run, dt);
  if (plays) update_pointers(hud, dt);
  // Comes after all the watching, so that a change is redrawn in the same frame.
  choose_redraw(hud, dt);
}

void end_marks(Run& run) {
  run.hud->marks.clear();
  // Counts entries of `marks`, so it has to be reset together with them.
  run.hud->finds = 0;
  run.hud->search_t = 0;
  run.hud->prompt.reset();
}

// Returns true if the press was used up. The order decides who gets it: thumb and difficulty, then
// team and slots unless a super move is running, and the pause button last.
bool take_hud(Run& run, const Event& event) {
  if (!is_press(event) || !accepts_input(run)) return false;
  HudLayout layout = lay_out(run);
  // The layout is in HUD units, so the position on the screen is divided by the scale first.
  Vec2 at = event.at / layout.scale;
  bool watches = is_descending(run);  // then only the pause button works
  if (!watches && (press_thumb(run, layout, at) || press_difficulty(run, layout, at))) return true;
  if (!watches && !is_super_running(run) &&
      (press_team(run, layout, at) || press_slots(run, layout, at)))
    return true;
  // Extends touch areas towards the corner of the screen.
  constexpr float TOUCH_MARGIN = 22;
  // Only the left and lower limits are tested, so the area reaches the top and right edges of the
  // screen.
  if (at.x < layout.pause.x - TOUCH_MARGIN || at.y > layout.pause.bottom() + TOUCH_MARGIN)
    return false;
  run.paused = true;
  return true;
}

void draw_hud(Canvas& canvas, const Run& run) {
  HudLayout layout = lay_out(run);
  canvas.push();
  canvas.scale(layout.scale);
  canvas.place({ORDER_TINT});
  draw_rim(canvas, run, layout);
  canvas.place({ORDER_HUD});
  draw_lessons(canvas, run, layout);
  if (phase(run) != Phase::cinematic) draw_pointers(canvas, run, layout);
  // replay() is only tried when no redraw is due; if it fails, the panels are recorded anew.
  if (run.hud->redraws || !canvas.replay(run.hud->panels)) {
    canvas.record(run.hud->panels);
    draw_panels(canvas, run, layout);
    canvas.end_recording();
  }
  canvas.place({ORDER_BUTTONS});
  draw_thumb(canvas, run, layout);
  canvas.pop();
}

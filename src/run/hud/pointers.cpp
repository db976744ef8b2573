// Pointers to important targets: at the edge of the screen while they are far away, above them once
// they are in view.

#include <algorithm>
#include <optional>

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/titles.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/hud/arrow.h"
#include "run/hud/draw_notices.h"
#include "run/hud/free_space.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/hud/round.h"
#include "run/hud/thumb.h"
#include "run/marks.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/run.h"
#include "run/stick.h"
#include "stage/portrait.h"
#include "stage/tiles.h"

namespace {

constexpr float RADIUS = 22;          // of the portrait
constexpr float ARROW_DISTANCE = 34;  // from its centre
constexpr float GAP = 8;              // to other pointers and texts

Rect box_around(Vec2 middle, float half) {
  // Grows a point by half on all sides, so half = 24 gives a square of 48.
  return Rect{middle.x, middle.y, 0, 0}.grown(half);
}

Rect box_around(const Rect& a, const Rect& b) {
  // The smallest rectangle that holds both.
  Vec2 from{std::min(a.x, b.x), std::min(a.y, b.y)},
      to{std::max(a.right(), b.right()), std::max(a.bottom(), b.bottom())};
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// The free area beside permanent panels.
FreeSpace beside_panels(const Run& run, const HudLayout& layout) {
  constexpr float OUTER_RADIUS = ARROW_DISTANCE + 12;  // units
  // Pointers at the edge have their centre inside layout.free, but disc and arrow reach up to 34 +
  // 12 = 46 units further. The area is widened by that much, or they would find no place at the
  // edge itself.
  FreeSpace space(layout.free.grown(OUTER_RADIUS));
  Rect notes = layout.note;
  // The layout gives the place of one note and one slot. Their real extent follows from how many
  // there are now.
  notes.h = NOTE_DISTANCE * float(run.hud->notes.size());
  Rect slots = layout.slot;
  slots.w = layout.next_slot * float(run.slots->all.size());
  for (const Rect& r :
       {layout.player, layout.clock, notes, layout.judgment, layout.giant, layout.counters,
        layout.pause, layout.map, place_of_items(run, layout), place_of_boosts(run, layout), slots})
    space.take(r);
  // A height of 0 means that there are no goals to keep clear of.
  if (layout.goals.h > 0) space.take(layout.goals);
  if (run.team)
    for (const Rect& member : layout.team) space.take(member);
  for (int i = 0; i < THUMB_PLACES; ++i)
    if (is_thumb_shown(run, ThumbPlace(i))) space.take(layout.thumb[ThumbPlace(i)]);
  const Rect thumb = place_under_thumb(run);
  // This place is not yet in units of the HUD, so it is divided by the scale: at a scale of 2, x =
  // 200 becomes 100.
  space.take({thumb.x / layout.scale, thumb.y / layout.scale, thumb.w / layout.scale,
              thumb.h / layout.scale});
  return space;
}

// Texts become translucent among many creatures.
Colour colour_of_words(const Run& run, const HudLayout& layout, Vec2 at, Colour colour) {
  constexpr float CROWD_RADIUS = 110, CROWD_OPACITY = 0.65f;
  constexpr int CROWD_SIZE = 5;
  int count = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    // Positions are compared on the HUD, so the radius is in its units. Each enemy nearer than 110
    // adds 1. Four leave the text opaque, five make it translucent.
    count += distance(on_hud(layout, run, enemy.body.body()), at) < CROWD_RADIUS;
  });
  return lighter(colour, 0.6f).alpha(count < CROWD_SIZE ? 1 : CROWD_OPACITY);
}

// A new target is named for a few seconds. After that its icon is enough.
bool is_introduced(const Hud& hud, const Mark& mark) {
  constexpr float NAME_SECONDS = 3;
  // Reads the times kept by update_pointers. A target without an entry there counts as new.
  return std::any_of(hud.pointed.begin(), hud.pointed.end(), [&](const Pointed& one) {
    return one.what == mark.what() && one.since > NAME_SECONDS;
  });
}

// Highlights a new target with rings.
void draw_call(Canvas& canvas, Vec2 at, Colour colour, float since) {
  constexpr float CALL_SECONDS = 3.2f, BEAT_SECONDS = 0.8f, RING_GROWTH = 60;
  if (since >= CALL_SECONDS) return;
  // Runs from 0 to 1 in each beat, so 3.2 s hold four rings. Each grows from the radius of the
  // portrait by up to 60 units, in steps of GRID, and fades as it grows.
  const float part = std::fmod(since, BEAT_SECONDS) / BEAT_SECONDS;
  canvas.ring(at, RADIUS + std::round(part * RING_GROWTH / GRID) * GRID, 6,
              colour.alpha(stepped_fade(1 - part)));
}

// Its text is on the side towards the centre of the screen.
void draw_at_edge(Canvas& canvas, const Run& run, const HudLayout& layout, const Mark& mark,
                  Vec2 target, FreeSpace& space) {
  constexpr float MAX_WIDTH = 280, HEIGHT = 22, TEXT_DISTANCE = RADIUS + 8, MAX_SHIFT = 160;
  const Rect& free = layout.free;
  // The nearest point of the free area. A target inside it, such as one hidden by a panel, keeps
  // its own position.
  Vec2 at{std::clamp(target.x, free.x, free.right()), std::clamp(target.y, free.y, free.bottom())};
  Vec2 way = direction(target - at);
  // The text starts 30 units from the centre. If the arrow points towards the text, up to 16 more
  // are added, depending on how level the arrow is.
  const float side = at.x > layout.size.x / 2 ? -1 : 1,
              apart = TEXT_DISTANCE + 16 * std::max(0.f, side * way.x);  // room for the arrow
  const Filled text = words_of(run, mark, false);
  TextStyle style{.size = layout.letters(16), .outline = 2};
  const float wide = std::min(MAX_WIDTH, width_on_hud(layout, style, text) + 4);
  // The portrait and its arrow together, without the text.
  const Rect sign =
      box_around(box_around(at, RADIUS + 2), box_around(at + way * ARROW_DISTANCE, 12));
  const Rect words{at.x + (side > 0 ? apart : -apart - wide), at.y - HEIGHT / 2, wide, HEIGHT},
      both = box_around(sign, words);
  // First looks for a place for pointer and text together, at most 160 units away. If there is
  // none, the text is dropped and the pointer alone may go any distance. If that fails too, it is
  // drawn where it was, without reserving space.
  std::optional<Rect> place = space.find(both, MAX_SHIFT);
  const bool told = place.has_value();
  Vec2 aside = told ? place->at() - both.at() : Vec2{};
  if (!told && (place = space.find(sign, INFINITY))) aside = place->at() - sign.at();
  if (place) space.take(place->grown(GAP));

  at = {std::round(at.x + aside.x), std::round(at.y + aside.y)};
  // The pointer may have been moved, so the direction is worked out again, or the arrow would miss
  // the target.
  way = direction(target - at);
  float beat = 0.5f + 0.5f * std::sin(7 * run.hud->time);
  // Rounding turns the sine into 0 or 1, so the colour switches between two shades about every
  // 0.45 s instead of gliding.
  Colour colour = mix(mark.colour, lighter(mark.colour, 0.5f), std::round(beat));
  // The rings come first, so that the portrait lies over them.
  draw_call(canvas, at, mark.colour, mark.since);
  // Three discs of radius 24, 22 and 19 leave an outline of 2 units and a coloured rim of 3.
  canvas.disc(at, RADIUS + 2, OUTLINE);
  canvas.disc(at, RADIUS, colour);
  canvas.disc(at, RADIUS - 3, darker(mark.colour, 0.35f));
  if (mark.sign)
    draw_icon(canvas, *mark.sign, at, 32);
  else
    draw_portrait(canvas, mark.who, {at.x - 18, at.y - 18, 36, 36}, 2);
  draw_arrow(canvas, at + way * ARROW_DISTANCE, angle(way), colour);
  if (!told) return;
  style.colour = colour_of_words(run, layout, at, mark.colour);
  canvas.line_in(style, words.moved(aside), text);
}

// Not when the player is already there.
void draw_over_head(Canvas& canvas, const Run& run, const HudLayout& layout, const Mark& mark,
                    FreeSpace& space) {
  constexpr float MAX_WIDTH = 260, LINE_HEIGHT = 22, HEIGHT = 60, MAX_SHIFT = 40;
  // The arrow points at a spot mark.arrow above the target, in units of the world, before the
  // conversion to the HUD.
  const Vec2 tip = on_hud(layout, run, mark.at - Vec2{0, mark.arrow}),
             player = on_hud(layout, run, run.player->body.body());
  if (Rect{tip.x - MAX_WIDTH / 2, tip.y - HEIGHT, MAX_WIDTH, HEIGHT}.has(player)) return;
  const auto& prompt = run.hud->prompt;  // has an arrow of its own
  // draw_pointers has already drawn the arrow of the prompt. Within 60 units of it a second one
  // would be in the way, but the text still follows.
  if (!prompt || distance(on_hud(layout, run, prompt->at), tip) > HEIGHT)
    draw_hopping_arrow(canvas, tip, run.hud->time, mark.colour);
  // Keeps the 38 units above the tip for the arrow. The text goes into the 22 units above that.
  space.take({tip.x - 12, tip.y - HEIGHT + LINE_HEIGHT, 24, HEIGHT - LINE_HEIGHT});
  const Filled text = words_of(run, mark, true);
  if (std::string_view(text).empty()) return;
  TextStyle style{.size = layout.letters(16),
                  .colour = colour_of_words(run, layout, tip, mark.colour),
                  .align = Align::centre,
                  .outline = 2};
  const float wide = std::min(MAX_WIDTH, width_on_hud(layout, style, text) + 4);
  // Without a free place within 40 units the text is left out and the arrow stands alone.
  std::optional<Rect> place =
      space.find({tip.x - wide / 2, tip.y - HEIGHT, wide, LINE_HEIGHT}, MAX_SHIFT);
  if (!place) return;
  canvas.line_in(style, *place, text);
  space.take(*place);
}

// Large creatures count as seen with their feet, even when the clock covers the rest.
bool is_in_view(const Run& run, const HudLayout& layout, const Mark& mark,
                const FreeSpace& panels) {
  constexpr float EDGE_MARGIN = 60;  // units from the edge of the screen
  const Rect screen{0, 0, layout.size.x, layout.size.y};
  // A point under a permanent panel counts as out of sight, even though it is on the screen.
  auto is_clear = [&](Vec2 at, const Rect& within) {
    at = on_hud(layout, run, at);
    return within.has(at) && !panels.is_taken(at);
  };
  // The creature's own position must be 60 units inside the screen, while the mark just has to be
  // on it.
  return is_clear(mark.at, screen) ||
         (mark.who.species && is_clear(mark.who.at, screen.grown(-EDGE_MARGIN)));
}

}  // namespace

Filled words_of(const Run& run, const Mark& mark, bool in_sight) {
  constexpr float COUNTDOWN_SECONDS = 30;
  // The full text stays until the target has been pointed at for more than 3 s, or for good if the
  // mark asks for it.
  if (mark.keeps_text || !is_introduced(*run.hud, mark)) return mark.text;
  const long metres = std::lround(distance(run.player->body.at, mark.at) / TILE);
  // Then numbers take over. With 12 tiles to go and 8.2 s left, the edge shows "12 m · 9 s" and a
  // target in sight "9 s". With more than 30 s left these become "12 m" and an empty text, which
  // draw_over_head skips.
  Filled text = in_sight ? Filled() : fill(t("%d m"), metres);
  if (mark.left > COUNTDOWN_SECONDS) return text;
  if (!in_sight) text.add(" · ");
  text.add(fill(t("%d s"), std::ceil(mark.left)));
  return text;
}

void update_pointers(Hud& hud, float dt) {
  // All entries are first taken as gone, and the loop over the marks confirms those that still
  // exist. The rest are erased, so a target that comes back later is introduced again.
  for (Pointed& one : hud.pointed) one.since += dt, one.is_still = false;
  for (const Mark& mark : hud.marks) {
    if (mark.reach != Mark::edge) continue;
    auto known = std::find_if(hud.pointed.begin(), hud.pointed.end(),
                              [&](const Pointed& one) { return one.what == mark.what(); });
    // A new entry has to start with is_still set by default, or the erase below would remove it in
    // the same call.
    if (known == hud.pointed.end())
      hud.pointed.push_back({mark.what()});
    else
      known->is_still = true;
  }
  std::erase_if(hud.pointed, [](const Pointed& one) { return !one.is_still; });
}

void draw_pointers(Canvas& canvas, const Run& run, const HudLayout& layout) {
  // Before the early return, because a prompt needs its arrow even when there are no marks at the
  // edge.
  if (const auto& prompt = run.hud->prompt)
    draw_hopping_arrow(canvas, on_hud(layout, run, prompt->at), run.hud->time, GOLD);
  const auto& marks = run.hud->marks;
  if (std::none_of(marks.begin(), marks.end(), [](const Mark& m) { return m.reach == Mark::edge; }))
    return;
  // Stays unchanged while space fills up. is_in_view asks this one, so that pointers and texts
  // already placed don't make a target count as hidden.
  const FreeSpace panels = beside_panels(run, layout);
  FreeSpace space = panels;
  // A notice without width is not shown and takes no space.
  if (Rect notice = place_of_notice(run, layout); notice.w > 0) space.take(notice.grown(GAP));
  if (boss_alive(run)) space.take(place_of_boss_bar(run, layout));
  if (!said(run).empty()) space.take(layout.line);
  const Vec2 player = on_hud(layout, run, run.player->body.body());
  // Keeps the player clear, from 70 units above to 60 below.
  space.take({player.x - 70, player.y - 70, 140, 130});

  // Pointers above targets can't move, so they are placed first, the most important ones first. The
  // others keep clear of the area from which enemies approach.
  for (bool in_sight : {true, false}) {
    // A strip of 180 units from the top of the screen down to the player's box. It is taken after
    // the first pass, so it does not hold back texts above targets.
    if (!in_sight) space.take({player.x - 90, 0, 180, player.y - 70});
    // From the back, so the most important marks must be last in the list. Each pointer takes its
    // space before the next one looks for a place.
    for (auto mark = marks.rbegin(); mark != marks.rend(); ++mark) {
      if (mark->reach != Mark::edge) continue;
      const bool seen = is_in_view(run, layout, *mark, panels);
      if (seen != in_sight) continue;
      // A target in view whose arrow is 0 gets no pointer at all.
      if (!seen)
        draw_at_edge(canvas, run, layout, *mark, on_hud(layout, run, mark->at), space);
      else if (mark->arrow > 0)
        draw_over_head(canvas, run, layout, *mark, space);
    }
  }
}

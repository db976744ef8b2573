// Arrows that lead to what matters: at the edge of the screen while it is far away, over its head
// once it is in sight.

#include <span>

#include "run/enemies/enemy.h"
#include "run/hud/arrow.h"
#include "run/hud/marks.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/hud/round.h"
#include "run/hud/stick.h"
#include "run/hud/thumb.h"
#include "run/player.h"
#include "run/run.h"
#include "run/visits/visit.h"
#include "stage/portrait.h"

namespace {

constexpr float RADIUS = 22, TIP = 34;  // of the face, and how far from its middle the arrow is
constexpr float ROOM = TIP + 14;

// What lies over the land just now.
class Panels {
 public:
  Panels(const Run& run, const HudLayout& layout) {
    for (const Rect& r : {layout.player, layout.clock, layout.note, layout.counters, layout.pause,
                          layout.map, layout.items})
      add(r);
    if (run.team)
      for (const Rect& member : layout.team) add(member);
    add({layout.boosts.x, layout.boosts.y, layout.boosts.w, std::min(150.f, layout.boosts.h)});
    for (int i = 0; i < thumb_places; ++i)
      if (is_thumb_shown(run, ThumbPlace(i))) add(layout.thumb[size_t(i)]);
    const Rect thumb = place_under_thumb(run);
    add({thumb.x / layout.scale, thumb.y / layout.scale, thumb.w / layout.scale,
         thumb.h / layout.scale});
  }
  std::span<const Rect> all() const { return {all_.data(), count_}; }
  bool cover(Vec2 at) const {
    return std::any_of(all().begin(), all().end(), [&](const Rect& r) { return r.has(at); });
  }
  bool meet(const Rect& other) const {
    return std::any_of(all().begin(), all().end(), [&](const Rect& r) { return r.meets(other); });
  }

 private:
  void add(const Rect& r) {
    if (r.w > 0 && count_ < all_.size()) all_[count_++] = r;
  }
  std::array<Rect, 16> all_;
  size_t count_ = 0;
};

// The nearest place that no panel covers: nearly all lie at the sides.
Vec2 beside_panels(const Run& run, const HudLayout& layout, const Panels& panels, Vec2 at) {
  for (const Rect& r : panels.all())
    if (r.grown(ROOM).has(at)) at.x = r.x < layout.size.x / 2 ? r.right() + ROOM : r.x - ROOM;
  const Rect bar = place_of_boss_bar(layout);  // in the middle: there is room above it
  if (boss_inside(run) && bar.grown(ROOM).has(at)) at.y = bar.y - ROOM;
  return at;
}

// Creatures are seen through words that stand among many of them.
Colour colour_of_words(const Run& run, const HudLayout& layout, Vec2 at, Colour colour) {
  constexpr float NEAR = 110, FAINT = 0.45f;
  constexpr int MANY = 5;
  int count = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    count += distance(on_hud(layout, run, enemy.body.body()), at) < NEAR;
  });
  return lighter(colour, 0.6f).alpha(count < MANY ? 1 : FAINT);
}

// Toward the middle of the screen, where there is most room, or else wherever there is some.
void write_beside(Canvas& canvas, const HudLayout& layout, const Panels& panels, Vec2 at,
                  std::string_view text, Colour colour) {
  constexpr float WIDEST = 240, HIGH = 22, APART = RADIUS + 8;
  TextStyle style{.size = 16, .colour = colour, .align = Align::centre, .outline = 2};
  const float wide = std::min(WIDEST, text_width(style, text) + 4), y = at.y - HIGH / 2;
  Rect places[] = {{at.x + APART, y, wide, HIGH},
                   {at.x - APART - wide, y, wide, HIGH},
                   {at.x - wide / 2, at.y - TIP - HIGH, wide, HIGH}};
  if (at.x > layout.size.x / 2) std::swap(places[0], places[1]);
  const Rect* free = std::find_if(std::begin(places), std::end(places), [&](const Rect& r) {
    return r.x > 0 && r.right() < layout.size.x && !panels.meet(r);
  });
  canvas.line_in(style, free == std::end(places) ? places[0] : *free, text);
}

// Where those that were drawn already leave room, and never over the creature.
class Places {
 public:
  explicit Places(Vec2 creature) : creature_(creature) {}
  Vec2 take(Vec2 at) {
    constexpr Vec2 APART{150, 60}, FREE{120, 105};
    const float toward = at.y < creature_.y ? 1 : -1;
    for (size_t i = 0; i < count_; ++i)
      if (std::abs(taken_[i].x - at.x) < APART.x && std::abs(taken_[i].y - at.y) < APART.y)
        at.y = taken_[i].y + toward * APART.y;
    if (std::abs(at.x - creature_.x) < FREE.x && toward * (creature_.y - at.y) < FREE.y)
      at.y = creature_.y - toward * FREE.y;
    if (count_ < taken_.size()) taken_[count_++] = at;
    return at;
  }

 private:
  Vec2 creature_;
  std::array<Vec2, 8> taken_;
  size_t count_ = 0;
};

void draw_at_edge(Canvas& canvas, const Run& run, const HudLayout& layout, const Panels& panels,
                  const Mark& mark, Vec2 target, Places& places) {
  const Rect& free = layout.free;
  Vec2 at{std::clamp(target.x, free.x, free.right()), std::clamp(target.y, free.y, free.bottom())};
  at = places.take(beside_panels(run, layout, panels, at));
  at = {std::round(at.x), std::round(at.y)};
  Vec2 way = direction(target - at);
  float beat = 0.5f + 0.5f * std::sin(7 * run.hud->time);
  Colour colour = mix(mark.colour, lighter(mark.colour, 0.5f), std::round(beat));
  canvas.disc(at, RADIUS + 2, OUTLINE);
  canvas.disc(at, RADIUS, colour);
  canvas.disc(at, RADIUS - 3, darker(mark.colour, 0.35f));
  if (mark.sign)
    draw_icon(canvas, *mark.sign, at, 32);
  else
    draw_portrait(canvas, mark.who, {at.x - 18, at.y - 18, 36, 36}, 2);
  draw_arrow(canvas, at + way * TIP, angle(way), colour);
  write_beside(canvas, layout, panels, at, mark.text,
               colour_of_words(run, layout, at, mark.colour));
}

// Not over the player's own head: who stands there has found it.
void draw_over_head(Canvas& canvas, const Run& run, const HudLayout& layout, const Mark& mark) {
  constexpr float WIDE = 220, LINE = 22, HIGH = 60;
  const Vec2 tip = on_hud(layout, run, mark.at - Vec2{0, mark.arrow}),
             player = on_hud(layout, run, run.player->body.body());
  const Rect all{tip.x - WIDE / 2, tip.y - HIGH, WIDE, HIGH};
  if (all.has(player)) return;
  draw_hopping_arrow(canvas, tip, run.hud->time, mark.colour);
  canvas.line_in({.size = 16,
                  .colour = colour_of_words(run, layout, tip, mark.colour),
                  .align = Align::centre,
                  .outline = 2},
                 {all.x, all.y, WIDE, LINE}, mark.text);
}

}  // namespace

void draw_pointers(Canvas& canvas, const Run& run, const HudLayout& layout) {
  const Rect screen{0, 0, layout.size.x, layout.size.y};
  const Panels panels(run, layout);
  Places places(layout.size / 2);
  for (const Mark& mark : run.hud->marks) {
    if (mark.reach != Mark::edge) continue;
    Vec2 target = on_hud(layout, run, mark.at);
    if (!screen.has(target) || panels.cover(target))
      draw_at_edge(canvas, run, layout, panels, mark, target, places);
    else if (mark.arrow > 0)
      draw_over_head(canvas, run, layout, mark);
  }
  if (const auto& prompt = run.hud->prompt)
    draw_hopping_arrow(canvas, on_hud(layout, run, prompt->at), run.hud->time, Colour(0xffd23f));
}

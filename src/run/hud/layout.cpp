/*
 * Computes the rectangles of the HUD from the window, the settings and the state of the run; it
 * draws nothing. lay_out picks the scale and turns the safe area into HUD units, then passes one
 * HudLayout through the helpers. Later helpers read what earlier ones wrote: the clock avoids the
 * player panel, the thumb buttons avoid team and goals, messages avoid buttons and lists, and
 * boosts look for room last. So changing the order of the calls changes the result.
 */
#include "run/hud/layout.h"

#include "kit/fonts.h"
#include "kit/input_device.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/events/map_events.h"
#include "run/hud/parts.h"
#include "run/judgment/judgment.h"
#include "run/player/slots.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "run/stick.h"

namespace {

constexpr Vec2 MIN_SIZE{880, 480};  // within the safe area
constexpr float LOW_HEIGHT = 590;   // below this lists are short
constexpr float EDGE = 12, TOP = 8, GAP = 8;
constexpr float MAP = 200, SMALL_MAP = 136;
constexpr float MIN_SLOT_WIDTH = 60;
constexpr Vec2 MAX_SLOT{96, 88}, MAX_SLOT_IN_HAND{120, 104};
constexpr float BUTTON = 100, LARGE_BUTTON = 120, BUTTON_GAP = 12;

float factor_of_letters() {
  return text_size(100) / 100;
}

// The sides of the safe area, in HUD units.
struct Sides {
  float left, top, right, bottom;
};

// Needs l.low and l.in_hand, which decide between the small and the large map and between pictures
// and names.
void place_left(HudLayout& l, const Sides& in) {
  float x = in.left + EDGE, map = l.low ? SMALL_MAP : MAP;
  l.player = {x, in.top + TOP, 306, 68};
  l.map = {x - 4, l.player.bottom() + GAP, map, map};
  l.stats = {x, l.map.bottom() + 4, 150, 114};
  l.items = {x, l.map.bottom() + 4, 196, 154};
  if (l.lists_pictures()) l.items.w = PICTURE_DISTANCE, l.items.h = 3 * PICTURE_DISTANCE;
  if (l.low) l.items.x = l.map.right() + 4, l.items.y = l.map.y + 4;
  if (!l.low && saved().settings.stats_shown) l.items.y = l.stats.bottom() + GAP;
}

void place_right(HudLayout& l, const Sides& in, bool team, float goals) {
  constexpr float CLOCK_WIDTH = 220, COUNTERS_WIDTH = 240, LIST_WIDTH = 190;
  l.pause = {in.right - EDGE - 50, in.top + TOP, 50, 52};
  l.counters = {l.pause.x - 10 - COUNTERS_WIDTH, in.top + TOP, COUNTERS_WIDTH, 60};
  // Centred above the creature, unless a notch moves its neighbours there.
  float clock = std::max(std::min((l.size.x - CLOCK_WIDTH) / 2, l.counters.x - GAP - CLOCK_WIDTH),
                         l.player.right() + GAP);
  // At a width of 880 without insets, the centred place is 330, the counters allow up to 340 and
  // the player panel asks for at least 326, so the clock starts at 330. If both limits clash, the
  // player panel wins.
  l.clock = {clock, in.top + 6, CLOCK_WIDTH, 42};
  l.note = {clock, in.top + 48, CLOCK_WIDTH, 25};

  float y = l.counters.bottom() + GAP, right = in.right - EDGE;
  // Filled in even without a team; `team` only decides whether the panels after it give way.
  for (size_t i = 0; i < l.team.size(); ++i)
    l.team[i] = l.low ? Rect{right - 52 * float(3 - i), y, 48, 48}
                      : Rect{right - 174, y + 52 * float(i), 174, 48};
  if (team && l.low) y = l.team[0].bottom() + GAP;
  if (team && !l.low) right = l.team[0].x - GAP;
  l.goals = {right - GOALS_WIDTH, y, GOALS_WIDTH, goals};
  if (goals > 0) y = l.goals.bottom() + GAP;
  // The height stays open until place_boosts knows the buttons and the items.
  l.boosts = {right - LIST_WIDTH, y, LIST_WIDTH, 0};
}

void place_thumb(HudLayout& l, const Sides& in) {
  float right = in.right - 26, bottom = in.bottom;
  auto at = [&](ThumbPlace place) -> Rect& { return l.thumb[place]; };
  at(ThumbPlace::corner) = {right + 6 - LARGE_BUTTON, bottom - 214, LARGE_BUTTON, LARGE_BUTTON};
  Rect& second = at(ThumbPlace::second) = {right - BUTTON, bottom - 330, BUTTON, BUTTON};
  Rect& third = at(ThumbPlace::third) = {right - BUTTON, bottom - 442, BUTTON, BUTTON};
  Rect& inner = at(ThumbPlace::inner) = {right - 136 - BUTTON, bottom - 208, BUTTON, BUTTON};
  // Side by side if they would otherwise overlap the lists. A challenge has no team that needs the
  // corner: there they give way downwards, because its goals may be long.
  const float lists = GAP + std::max(l.team.back().bottom(), l.goals.h > 0 ? l.goals.bottom() : 0);
  if (third.y < lists && l.goals.h > 0) {
    third.y = lists;
    second.y = std::max(second.y, third.y + BUTTON + BUTTON_GAP);
  } else if (third.y < lists) {
    third = second.moved({-BUTTON - BUTTON_GAP, 0});
  }
  if (saved().settings.action_side == 1) inner.x = in.left + 250;
}

// Stacks messages so that they never overlap. Lines and titles share one place, so that enemies
// coming from above stay visible.
void place_middle(HudLayout& l, const Run& run) {
  constexpr float MESSAGE_GAP = 4, JUDGMENT_WIDTH = 450, JUDGMENT_HEIGHT = 30, GIANT_HEIGHT = 24,
                  LINE_HEIGHT = 28, TITLE_HEIGHT = 54;
  const float middle = l.clock.centre().x;
  // One row is kept for notes even if there are none, so the first note doesn't push the messages
  // down.
  float y = l.note.y + NOTE_DISTANCE * float(std::max<size_t>(1, run.hud->notes.size()));
  // Hidden messages get zero width and leave y alone, so the next one moves up into their place.
  auto place = [&](bool shown, float wide, float high) {
    if (!shown) return Rect{middle, y, 0, 0};
    Rect r{middle - wide / 2, y, wide, high};
    y += high + MESSAGE_GAP;
    return r;
  };
  l.judgment =
      place(run.map_events->judgment->stage == Judgment::fighting, JUDGMENT_WIDTH, JUDGMENT_HEIGHT);
  l.giant = place(is_giant(run), l.clock.w, GIANT_HEIGHT);

  const float left = l.low ? l.items.right() : l.map.right();
  const Rect& button = l.thumb[ThumbPlace::third];
  // The widest box centred on the middle that keeps its gap on both sides: twice the shorter half.
  // With the middle at 440 and limits at 208 and 678 that is 2 * (232 - 8) = 448.
  auto wide_until = [&](float right) {
    return 2 * (std::min(middle - left, right - middle) - GAP);
  };
  float right = l.goals.h > 0 ? std::min(l.boosts.x, l.goals.x) : l.boosts.x;
  // The button limits the width only if the title would reach down to it, which depends on the
  // messages stacked so far.
  if (button.y < y + TITLE_HEIGHT) right = std::min(right, button.x);
  l.title = l.line = place(true, wide_until(right), TITLE_HEIGHT);
  l.line.h = LINE_HEIGHT;
}

// Above the buttons, or beside them where goals or a team leave no room for a row. On the smallest
// screens the creature or a button is there: then under the map.
void place_boosts(HudLayout& l) {
  constexpr float ROW_HEIGHT = 76, PICTURE_HEIGHT = 40;  // the former with the title of the list
  constexpr float CREATURE_WIDTH = 120;
  const bool has_giant_form = saved().stats[Stat::dens_won] > 0;  // and so its button
  const Rect& button = l.thumb[has_giant_form ? ThumbPlace::third : ThumbPlace::second];
  // Can be negative where the list starts below a button; the next test then finds no room either.
  l.boosts.h = std::min(button.y, l.thumb[ThumbPlace::inner].y) - GAP - l.boosts.y;
  if (l.boosts.h >= (l.lists_pictures() ? PICTURE_HEIGHT : ROW_HEIGHT)) return;
  l.boosts.x = button.x - GAP / 2 - l.boosts.w;  // the button is round
  l.boosts.h = ROW_HEIGHT;
  if (l.boosts.x > l.size.x / 2 + CREATURE_WIDTH / 2 && !l.boosts.meets(l.thumb[ThumbPlace::inner]))
    return;
  l.boosts.x = l.map.x;
  l.boosts.y =
      GAP + std::max(l.items.bottom(), saved().settings.stats_shown ? l.stats.bottom() : 0);
}

void place_slots(HudLayout& l, const Sides& in, int count) {
  float room = (in.right - in.left) * 0.56f, all = float(std::max(1, count));
  const Vec2 largest = l.in_hand ? MAX_SLOT_IN_HAND : MAX_SLOT;
  // With 880 units across and the device not in hand, 4 moves would get 117 each and are cut to
  // 96, while 8 would get 55 and are widened to 60, so a long row exceeds its 56 percent.
  const float wide = std::clamp((room - GAP * (all - 1)) / all, MIN_SLOT_WIDTH, largest.x);
  l.next_slot = wide + GAP;
  const float foot = in.bottom - (l.in_hand ? GAP / 2 : EDGE);
  // The last slot has no gap after it, so one GAP is taken off before the row is centred.
  l.slot = {(l.size.x - l.next_slot * all + GAP) / 2, foot - largest.y, wide, largest.y};
}

}  // namespace

HudLayout lay_out(const Run& run) {
  const View& v = view();
  const Vec2 safe = v.safe_area().size();
  HudLayout l;
  // The scarcest of three: at a text factor of 1.2, a safe area of 960 by 440 gives min(1.2, 1.09,
  // 0.92) = 0.92, which makes it 480 units high.
  l.scale = std::min({factor_of_letters(), safe.x / MIN_SIZE.x, safe.y / MIN_SIZE.y});
  l.size = v.size() / l.scale;
  Sides in{v.safe.left / l.scale, v.safe.top / l.scale, l.size.x - v.safe.right / l.scale,
           l.size.y - v.safe.bottom / l.scale};
  // Measured in HUD units, so large text can make a tall window count as low.
  l.low = in.bottom - in.top < LOW_HEIGHT;
  l.in_hand = on_phone() || run.stick->finger >= 0 || input_device() == InputDevice::touch;
  place_left(l, in);
  // height_of_goals gets a layout with just the scale, the size, the flags and the left side
  // filled in.
  place_right(l, in, bool(run.team), height_of_goals(run, l));
  place_thumb(l, in);
  place_middle(l, run);
  place_slots(l, in, int(run.slots->all.size()));
  place_boosts(l);
  l.frames = {in.right - 26 - 118, in.bottom - 34, 118, 24};
  constexpr float BANNER_HEIGHT = 150;
  l.free = {in.left + 52, in.top + BANNER_HEIGHT, in.right - in.left - 104,
            l.slot.y - 44 - in.top - BANNER_HEIGHT};
  return l;
}

float width_on_hud(const HudLayout& layout, TextStyle style, std::string_view text) {
  style.size *= layout.scale;
  return text_width(style, text) / layout.scale;
}

Vec2 on_hud(const HudLayout& layout, const Run& run, Vec2 at) {
  return on_screen(run, at) / layout.scale;
}

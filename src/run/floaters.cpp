#include "run/floaters.h"

#include <algorithm>
#include <array>
#include <functional>

#include "engine/glyphs.h"
#include "engine/window.h"
#include "kit/effect_quality.h"
#include "kit/numbers.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/hud/layout.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/run.h"

namespace {

constexpr float RISING_SPEED = 38;               // world pixels a second
constexpr size_t MAX_FLOATERS[] = {80, 28, 10};  // by performance level
constexpr size_t MAX_LOUD = 200;
// Small combat texts aren't repeated within this distance of an equal one, in world pixels.
constexpr int QUIET_TEXT = 16;
constexpr float REPEAT_DISTANCE = 110;
constexpr float MERGE_SECONDS = 0.3f;  // in which quick successive hits are added up

// Letters are sharpest in whole pixels, so there are only four sizes: normal hits, strong hits, and
// two for more important texts.
float letters_for(int wished) {
  return LETTER_GRID * std::clamp(std::round(float(wished) / 8), 2.f, 6.f);
}

// In world pixels, at the default zoom.
Vec2 half_size(const Floater& one) {
  return Vec2{0.18f * float(std::string_view(one.text).size()), 0.3f} * one.size;
}

bool overlap(const Floater& a, const Floater& b, float air = 1) {
  Vec2 apart = a.at - b.at, room = (half_size(a) + half_size(b)) * air;
  return std::abs(apart.x) < room.x && std::abs(apart.y) < room.y;
}

void write_number(Floater& one) {
  constexpr double MAX_NUMBER = 1e15;
  one.text = {};
  if (one.sign) one.text.add({&one.sign, 1});
  one.text.add(short_number(std::llround(std::clamp(one.number, -MAX_NUMBER, MAX_NUMBER))));
}

// Adds quick successive hits to one number. True if the new number was merged.
bool merge(std::vector<Floater>& floaters, const Floater& next) {
  // The spacing grows with their number, so that creatures stay visible between them.
  const float air = 1.2f + 0.05f * float(floaters.size());
  auto is_covered = [&](const Floater& one) {
    return one.number != 0 && one.sign == next.sign && overlap(one, next, air);
  };
  for (Floater& one : floaters) {
    if (one.age > MERGE_SECONDS || !is_covered(one)) continue;
    if (next.size > one.size) one.size = next.size, one.colour = next.colour;
    one.number += next.number;
    write_number(one);
    return true;
  }
  std::erase_if(floaters, is_covered);
  return false;
}

void add_floater(Run& run, Floater next, int size) {
  std::vector<Floater>& all = run.notices->floaters;
  int level = performance_level();
  if (size < LOUD_TEXT && all.size() >= MAX_FLOATERS[level]) return;
  if (all.size() >= MAX_LOUD) all.erase(all.begin());
  next.plain = level > 0;
  all.push_back(std::move(next));
}

// In a crowd only the largest hits show their damage, so that numbers don't hide the fight. Nothing
// comes back or appears late, which would flicker.
void thin_out(Run& run, float dt) {
  constexpr size_t MAX_SHOWN = 9;
  constexpr float FADE_SECONDS = 0.12f;
  const Rect seen = in_sight(run);
  auto competes = [&](const Floater& one) {
    const bool may_appear = one.opacity == 0 && one.age < MERGE_SECONDS;
    return one.is_damage_to_enemies() && (one.opacity == 1 || may_appear) && seen.has(one.at);
  };
  std::array<double, MAX_SHOWN> largest{};  // in falling order
  for (const Floater& one : run.notices->floaters) {
    if (!competes(one) || one.number <= largest.back()) continue;
    largest.back() = one.number;
    std::inplace_merge(largest.begin(), largest.end() - 1, largest.end(), std::greater());
  }
  const double smallest = largest.back();
  auto room =
      std::count(largest.begin(), largest.end(), smallest);  // of equal ones the oldest stay
  for (Floater& one : run.notices->floaters) {
    const bool fades = one.opacity > 0 && one.opacity < 1;
    if (competes(one) && (one.number > smallest || (one.number == smallest && room-- > 0)))
      one.opacity = 1;
    else if (one.opacity == 1 || fades)
      one.opacity = one.opacity > dt / FADE_SECONDS ? one.opacity - dt / FADE_SECONDS : -1;
  }
}

// Words rise off the numbers that cover them, and push up the words above.
void lift_off_numbers(std::vector<Floater>& all, float dt) {
  constexpr float LIFTING_SPEED = 300;  // world pixels a second
  for (Floater& word : all) {
    if (word.number != 0 || word.picture) continue;
    auto covers = [&](const Floater& one) {
      const bool is_seen = !one.is_damage_to_enemies() || one.opacity > 0;
      return is_seen && (one.number != 0 || &one < &word) && !one.picture && overlap(one, word);
    };
    if (std::any_of(all.begin(), all.end(), covers)) word.at.y -= LIFTING_SPEED * dt;
  }
}

// In the world: below the clock and what stands under it.
float top_below_panels(const Run& run) {
  const HudLayout layout = lay_out(run);
  const bool has_notice = is_titled(run) || !said(run).empty();
  const float top = layout.scale * (has_notice ? layout.title.bottom() : layout.line.y);
  const Rect seen = in_sight(run);
  return seen.y + top * seen.h / view().size().y;
}

// When the player walks up into its texts, it pushes them ahead.
void lift_off_face(Run& run) {
  constexpr float ARROW_HEIGHT = 24, STACK_HEIGHT = 80;  // world pixels
  const Creature& body = run.player->body;
  const float lowest = body.head(ARROW_HEIGHT).y;
  auto is_above = [&](const Floater& one) {
    return !one.is_damage_to_enemies() && one.at.y < body.at.y &&
           one.at.y > lowest - STACK_HEIGHT &&
           std::abs(one.at.x - body.at.x) < half_size(one).x + body.radius;
  };
  auto each_above = [&](auto act) {
    for (Floater& one : run.notices->floaters)
      if (is_above(one)) act(one);
  };
  float into = 0;
  each_above([&](const Floater& one) { into = std::max(into, one.at.y - lowest); });
  each_above([&](Floater& one) { one.at.y -= into; });
  if (!is_giant(run)) return;
  // Its head is so high up that panels would hide them: the last one stands below these, the others
  // below that.
  float top = top_below_panels(run);
  std::vector<Floater>& all = run.notices->floaters;
  std::for_each(all.rbegin(), all.rend(), [&](Floater& one) {
    if (!is_above(one)) return;
    top = one.at.y = std::max(one.at.y, top + 2 * half_size(one).y);
  });
}

}  // namespace

void float_text(Run& run, Vec2 at, std::string_view text, Colour colour, int size) {
  Floater next{.at = at, .colour = colour, .size = letters_for(size)};
  next.text.add(text);
  auto says_it = [&](const Floater& one) {
    return one.text == text && distance(one.at, at) < REPEAT_DISTANCE;
  };
  const std::vector<Floater>& all = run.notices->floaters;
  if (size <= QUIET_TEXT && std::any_of(all.begin(), all.end(), says_it)) return;
  for (int lines = 0; lines < 6; ++lines) {  // stacked above the last one
    auto below = std::find_if(all.begin(), all.end(), [&](const Floater& one) {
      return one.number == 0 && !one.picture && overlap(one, next);
    });
    if (below == all.end()) break;
    next.at.y = below->at.y - 2.1f * half_size(next).y;
  }
  add_floater(run, std::move(next), size);
}

void float_word(Run& run, Vec2 at, std::string_view word, Colour colour, const Icon& sign) {
  const std::vector<Floater>& all = run.notices->floaters;
  const bool is_said =
      std::any_of(all.begin(), all.end(), [&](const Floater& one) { return one.text == word; });
  if (!is_said) return float_text(run, at, word, colour, QUIET_TEXT);
  Floater next{.picture = &sign, .at = at, .size = letters_for(QUIET_TEXT)};
  next.text.add(word);
  add_floater(run, std::move(next), QUIET_TEXT);
}

void float_number(Run& run, Vec2 at, double number, Colour colour, int size, char sign) {
  if (!saved().settings.damage_numbers) return;
  Floater next{
      .at = at, .colour = colour, .size = letters_for(size), .number = number, .sign = sign};
  write_number(next);
  if (sign == '-' || !merge(run.notices->floaters, next)) add_floater(run, std::move(next), size);
}

void update_floaters(Run& run, float dt) {
  std::erase_if(run.notices->floaters, [&](Floater& one) {
    one.age += dt;
    one.at.y -= RISING_SPEED * dt;
    return one.age >= FLOATER_SECONDS;
  });
  thin_out(run, dt);
  lift_off_numbers(run.notices->floaters, dt);
  lift_off_face(run);
}

#include "run/hud/team_button.h"

#include "content/species.h"
#include "run/hud/round.h"
#include "run/run.h"
#include "run/team.h"

namespace {

constexpr float RADIUS = 52;
constexpr Colour GOLD{0xffd23f}, DARK{0x0d1c2e, 0.93f}, OUTLINE{0x0b1424}, NOTHING{0, 0, 0, 0};

// Two arrows that chase one another.
bool on_arrows(Vec2 at) {
  if (at.x < 0) at = -at;  // the same upside down
  float bow = angle(at);
  bool on_bow = std::abs(length(at) - 24) < 3 && (bow < 0.2f || bow > 1.3f);
  bool on_head = at.y >= 2 && at.y < 14 && std::abs(at.x - 24) < 12 - at.y;
  return on_bow || on_head;
}

const Picture& face() {
  static const Picture painted(paint_round(RADIUS + 6, [](Vec2 at) {
    float far = length(at);
    if (far > RADIUS + 2) return far < RADIUS + 4 ? OUTLINE : NOTHING;
    if (far > RADIUS - 2) return GOLD;
    return on_arrows(at) ? Colour() : DARK;
  }));
  return painted;
}

}  // namespace

bool shows_team_button(const Run& run) {
  return run.team && run.team->members.size() > 1 && phase(run) != Phase::dead;
}

void press_team_button(Run& run) {
  swap_team(run, team_next(run));
}

void draw_team_button(Canvas& canvas, const Run& run, Vec2 middle) {
  int next = team_next(run);
  bool ready = run.team->swap_cd <= 0 && next != no_member;
  draw_round(canvas, face(), middle, Colour().alpha(ready ? 0.95f : 0.45f));
  if (run.team->swap_cd > 0)
    canvas.arc(middle, RADIUS + 8, -PI / 2, -PI / 2 + TAU * run.team->swap_cd / swap_seconds, 4,
               Colour(0xff6b7a));
  if (next == no_member) return;
  canvas.line_in({.size = 16, .align = Align::centre, .outline = 2},
                 {middle.x - 70, middle.y + RADIUS + 8, 140, 24},
                 run.team->members[size_t(next)].species->name);
}

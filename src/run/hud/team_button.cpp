#include "run/hud/team_button.h"

#include "content/species.h"
#include "engine/window.h"
#include "kit/language.h"
#include "kit/letters.h"
#include "run/hands.h"
#include "run/hud/round.h"
#include "run/run.h"
#include "run/team.h"

namespace {

constexpr float SIDE = 120, RADIUS = 52;
constexpr Colour GOLD{0xffd23f}, DARK{0x0d1c2e, 0.93f}, OUTLINE{0x0b1424}, NOTHING{0, 0, 0, 0};

Rect place() {
  const View& v = view();
  return {v.size().x - 150 - v.safe.right, v.size().y - 214 - v.safe.bottom, SIDE, SIDE};
}

bool is_shown(const Run& run) {
  return run.team && run.team->members.size() > 1 && phase(run) != Phase::dead;
}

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

bool take_team_button(Run& run, const Event& event) {
  if (!is_shown(run) || phase(run) != Phase::playing) return false;
  if (!is_press(event) || !place().has(event.at)) return false;
  swap_team(run, team_next(run));
  return true;
}

void draw_team_button(Canvas& canvas, const Run& run) {
  if (!is_shown(run)) return;
  Vec2 centre = place().centre();
  int next = team_next(run);
  bool ready = run.team->swap_cd <= 0 && next != no_member;
  draw_round(canvas, face(), centre, ready ? 0.95f : 0.45f);
  if (run.team->swap_cd > 0)
    canvas.arc(centre, RADIUS + 8, -PI / 2, -PI / 2 + TAU * run.team->swap_cd / swap_seconds, 4,
               Colour(0xff6b7a));
  if (next == no_member) return;
  canvas.text({.size = text_size(16), .align = Align::centre, .outline = 2},
              centre + Vec2{0, RADIUS + 12}, t(run.team->members[size_t(next)].species->name));
}

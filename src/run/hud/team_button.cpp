/*
 * Offers the swap to the next creature of the team. Drawing and pressing both ask team_next, so
 * the name under the button is that of the creature a press asks for. Drawing reads run.team
 * without a test, so shows_team_button has to be true first.
 */
#include "run/hud/team_button.h"

#include "content/species.h"
#include "run/hud/panel.h"
#include "run/hud/round.h"
#include "run/player/team.h"
#include "run/run.h"

namespace {

constexpr float RADIUS = 52;

// Two arrows in a circle.
bool on_arrows(Vec2 at) {
  // Turning the point by half a circle means that only the right arrow has to be described.
  if (at.x < 0) at = -at;  // the same upside down
  float bow = angle(at);
  // A ring 6 wide at radius 24, with a gap where the head sits. The head is a triangle, 10 to each
  // side at y = 2 and closing at y = 12.
  bool on_bow = std::abs(length(at) - 24) < 3 && (bow < 0.2f || bow > 1.3f);
  bool on_head = at.y >= 2 && at.y < 14 && std::abs(at.x - 24) < 12 - at.y;
  return on_bow || on_head;
}

}  // namespace

bool shows_team_button(const Run& run) {
  return run.team && run.team->members.size() > 1 && phase(run) != Phase::ended;
}

void press_team_button(Run& run) {
  swap_team(run, team_next(run));
}

void draw_team_button(Canvas& canvas, const Run& run, Vec2 middle) {
  static const Picture face(paint_button(RADIUS, on_arrows));
  int next = team_next(run);
  bool ready = run.team->swap_wait <= 0 && next != NO_MEMBER;
  draw_round(canvas, face, middle, Colour().alpha(ready ? 0.95f : 0.45f));
  // Starts at the top as a full circle and shrinks with the wait: half of it left is half a
  // circle.
  if (run.team->swap_wait > 0)
    canvas.arc(middle, RADIUS + 8, -PI / 2, -PI / 2 + TAU * run.team->swap_wait / SWAP_SECONDS, 4,
               Colour(0xff6b7a));
  // NO_MEMBER is no valid index, so leave before the name is looked up.
  if (next == NO_MEMBER) return;
  if (ready) draw_key_hint(canvas, middle + Vec2{0, RADIUS}, Action::swap);
  canvas.line_in({.size = 16, .align = Align::centre, .outline = 2},
                 {middle.x - 70, middle.y + RADIUS + 12, 140, 24},
                 run.team->members[size_t(next)].species->name);
}

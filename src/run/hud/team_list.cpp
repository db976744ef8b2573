// The creatures of the team with their health bars. A press switches to one.

#include "content/species.h"
#include "progress/collection.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/player/player.h"
#include "run/player/team.h"
#include "run/run.h"
#include "stage/portrait.h"

namespace {

void draw_member(Canvas& canvas, const Run& run, int i, const Rect& r) {
  const Team& team = *run.team;
  const TeamMember& member = team.members[size_t(i)];
  // The health in the team's entry counts only for those who wait. The one who plays has its
  // current health in run.player, which is why the bar below is chosen the same way.
  bool plays = i == team.active, fallen = !plays && member.health.fallen();
  const Health& health = plays ? run.player->health : member.health;
  draw_panel(canvas, r, plays ? PANEL_GOLD : PANEL_GREY, 2, 8);

  Creature face = make_creature(*member.species, 1, shows_shiny(*member.species));
  face.bob = 6 * run.hud->time;  // it breathes
  // The wait after a swap greys out everyone but the active creature; a fallen one stays grey
  // after it.
  bool waits = !plays && (fallen || team.swap_wait > 0);
  Colour tint = waits ? Colour(0.5f, 0.5f, 0.55f) : Colour();
  draw_portrait(canvas, face, canvas.snap({r.x + 5, r.y + 4, 38, 30}), 2, tint);
  // A narrow panel has no room beside the portrait: the bar moves to the bottom, 80 wide in a
  // panel of 90, and the name is dropped.
  bool small = r.w < 100;
  Rect bar =
      small ? Rect{r.x + 5, r.bottom() - 13, r.w - 10, 8} : Rect{r.x + 50, r.y + 29, r.w - 60, 11};
  draw_bar(canvas, bar, health.share(), colour_of_health(health.share()));
  if (!small)
    canvas.line_in({.size = 16, .colour = waits ? Colour(0x8292a8) : Colour()},
                   {r.x + 50, r.y + 5, r.w - 60, 20}, member.species->name);
}

}  // namespace

void draw_team(Canvas& canvas, const Run& run, const HudLayout& layout) {
  if (!run.team) return;
  // The layout must have a place for each member, in the same order as the team.
  for (size_t i = 0; i < run.team->members.size(); ++i)
    draw_member(canvas, run, int(i), layout.team[i]);
}

bool press_team(Run& run, const HudLayout& layout, Vec2 at) {
  if (!run.team) return false;
  for (size_t i = 0; i < run.team->members.size(); ++i)
    if (layout.team[i].has(at)) {
      // Passed on for any member, also the active or a fallen one; this function does not decide
      // whether a swap is possible.
      swap_team(run, int(i));
      // Taken whether or not a swap followed, so that the press does not reach anything behind the
      // list.
      return true;
    }
  return false;
}

/*
 * Gathers the creatures for the settings previews and draws them at whole coordinates.
 */
#include "menu/settings/actor.h"

#include "content/roles.h"
#include "progress/collection.h"

std::vector<Creature> make_cast(int size) {
  const Species& own = selected_species();
  std::vector<Creature> cast{make_creature(own)};
  for (int starter : roles().starters) {
    // The player's creature is in before this test, so the cast has at least one member even for a
    // size of 0.
    if (int(cast.size()) >= size) break;
    if (starter != own.number) cast.push_back(make_creature(playable_species(starter)));
  }
  return cast;
}

float pixel_of(const std::vector<Creature>& cast, float height) {
  // With a height of 120 and feet at row 60, the pixel shrinks from 3 to 2.
  float pixel = ACTOR_PIXEL;
  for (const Creature& one : cast)
    pixel = std::min(pixel, height / float(one.species->stance().foot_y));
  return pixel;
}

void draw_actor(Canvas& canvas, const Creature& actor, Vec2 foot, float pixel) {
  draw_creature(canvas, actor, {std::round(foot.x), std::round(foot.y)}, pixel);
}

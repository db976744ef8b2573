/*
 * Makes creatures and sets their height from the stance: a `foot_y` of 40 at size 1.5 gives 40 * 2
 * * 1.5 = 120.
 */
#include "older/run/body.h"

#include "content/species.h"

namespace older {

Creature body_of(const Species& species, float size, bool shiny) {
  Creature body = make_creature(species, size, shiny);
  measure(body);
  return body;
}

void measure(Creature& body) {
  body.body_height = float(body.species->stance().foot_y) * BODY_SCALE * body.size;
}

}  // namespace older

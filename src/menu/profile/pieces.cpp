/*
 * Helpers shared by the profile page and the trainer card: interface pictures, texts placed on
 * them, and two formatted progress values.
 */
#include "menu/profile/pieces.h"

#include "content/species.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "progress/collection.h"
#include "progress/save.h"

Image profile_picture(const std::string& name) {
  return {picture_id("assets/world/ui/" + name + ".png")};
}

Control& board(Control& in, const std::string& name, Vec2 sketch) {
  const Image image = profile_picture(name);
  // The picture is looked up at each drawing and skipped while there is none.
  return drawn(in,
               [image](Canvas& canvas, const Rect& r) {
                 if (const Picture* shown = image.get()) canvas.picture(*shown, r);
               })
      .sketch(sketch.x, sketch.y);
}

Control& board_text(Control& in, const Caption& text, float size, const Rect& spot) {
  return label(in, text, size).spot(spot);
}

std::string collected() {
  return grouped(owned_count()) + " / " + grouped(int64_t(all_species().size()));
}

std::string time_played() {
  // Whole minutes, rounded down: 76059 seconds are 1267 minutes, shown as 21h 07m.
  const int minutes = saved().stats[Stat::total_time] / 60;
  return fill(t("%dh %02dm"), minutes / 60, minutes % 60);
}

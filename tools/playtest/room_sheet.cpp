/*
 * Shows a cave or laboratory populated with creatures, to check how they and the furniture cover
 * each other. The constructor takes over a finished room and puts a creature near each of twelve
 * fixed places. Each step advances the room and the creatures, and after two seconds calls the
 * function that opens things. The two factories choose the room, the first species and that
 * function.
 */
#include "content/species.h"
#include "playtest/sheets.h"
#include "stage/camera.h"
#include "stage/cave.h"
#include "stage/lab.h"

namespace {

// A room with creatures in front of and behind its furniture. One of them is drawn on top, like the
// player. After a while everything that can open is opened.
struct RoomSheet : Screen {
  RoomSheet(Room shown, int first, void (*opens)(Room&)) : room(std::move(shown)), open(opens) {
    constexpr Vec2 PLACES[] = {{-330, -80}, {-40, -20},  {90, -60},  {230, -100},
                               {-250, 30},  {310, 10},   {30, 60},   {-80, 130},
                               {180, 150},  {-380, 210}, {390, 305}, {-200, 315}};
    for (Vec2 place : PLACES) {
      // Steps of 37 spread the choice over the species list: from 1 come 1, 38, 75 and so on,
      // wrapped at its end.
      size_t number = size_t(first) + creatures.size() * 37;
      Creature& next =
          creatures.emplace_back(make_creature(all_species()[number % all_species().size()]));
      // Comes after the creature is made, because the search needs its radius.
      next.at = free_spot(room, place, next.radius);
    }
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    step_room(room, dt);
    // Called in every frame from then on, so the function has to bear repetition.
    if (room.time > 2) open(room);
    for (Creature& creature : creatures) step_creature(creature, dt);
  }

  void draw(Canvas& canvas) const override {
    // Shows 960 units of height on any canvas: 1080 pixels give a scale of 1.125.
    Camera camera{{0, 0}, canvas.size().y / 960};
    camera.look(canvas);
    draw_room(canvas, room, camera.view(canvas));
    for (const Creature& creature : creatures) {
      bool over_all = &creature == &creatures.back();
      // The first number lifts the last creature above the rest; among the others y decides.
      canvas.place({over_all ? 1 : 0, 0, creature.at.y});
      // Lit on a copy, as drawing must not change the creature itself.
      Creature lit = creature;
      light_up(lit, room);
      draw_creature(canvas, lit);
      if (over_all) draw_furniture_before(canvas, room, lit);
    }
    canvas.pop();
  }

  Room room;
  void (*open)(Room&);
  std::vector<Creature> creatures;
};

}  // namespace

std::unique_ptr<Screen> cave_sheet(int number, uint64_t seed) {
  Random random(seed);
  // Numbers out of range get the nearest type, so -1 shows the first.
  Type type = Type(std::clamp(number, 0, TYPE_COUNT - 1));
  return std::make_unique<RoomSheet>(make_cave(type, colour_of(type), random), number + 1,
                                     [](Room& cave) {
                                       open_gate(cave);
                                       light_altar(cave);
                                     });
}

std::unique_ptr<Screen> lab_sheet(int number, uint64_t seed) {
  Random random(seed);
  if (number > 2) return std::make_unique<RoomSheet>(make_chamber(), 1, break_capsule);
  return std::make_unique<RoomSheet>(make_lab(std::max(number, 0), 2, random), 1, light_exit);
}

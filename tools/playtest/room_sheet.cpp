#include <array>

#include "content/species.h"
#include "playtest/sheets.h"
#include "stage/camera.h"
#include "stage/cave.h"

namespace {

// A room with creatures in it, before and behind what stands there. One of them is drawn over all,
// as the player is. The gate opens after a while.
struct RoomSheet : Screen {
  RoomSheet(int number, uint64_t seed) : random(seed) {
    type = Type(std::clamp(number, 0, type_count - 1));
    room = make_cave(type, colour_of(type), random);
    constexpr Vec2 PLACES[] = {{-330, -80}, {-40, -20},  {90, -60},  {230, -100},
                               {-250, 30},  {310, 10},   {30, 60},   {-80, 130},
                               {180, 150},  {-380, 210}, {390, 305}, {-200, 315}};
    for (size_t i = 0; i < std::size(PLACES); ++i)
      creatures.push_back(
          make_creature(all_species()[(i * 37 + size_t(type)) % all_species().size()]));
    for (size_t i = 0; i < std::size(PLACES); ++i)
      creatures[i].at = free_spot(room, PLACES[i], creatures[i].radius);
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    step_room(room, dt);
    if (room.time > 2) open_gate(room);
    if (room.time > 2) light_altar(room);
    for (Creature& creature : creatures) step_creature(creature, dt);
  }

  void draw(Canvas& canvas) const override {
    Camera camera{{0, 0}, canvas.size().y / 960};
    camera.look(canvas);
    draw_room(canvas, room, camera.view(canvas));
    for (const Creature& creature : creatures) {
      bool over_all = &creature == &creatures.back();
      canvas.place({over_all ? 1 : 0, 0, creature.at.y});
      Creature lit = creature;
      light_up(lit, room);
      draw_creature(canvas, lit);
      if (over_all) draw_furniture_before(canvas, room, lit);
    }
    canvas.pop();
  }

  Random random;
  Type type;
  Room room;
  std::vector<Creature> creatures;
};

}  // namespace

std::unique_ptr<Screen> room_sheet(int number, uint64_t seed) {
  return std::make_unique<RoomSheet>(number, seed);
}

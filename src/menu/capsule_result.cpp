/*
 * Makes the pop-up for a released capsule, and the move discs that the capsule page uses too.
 * show_capsule() puts a moving picture of the open capsule above a box of text, and a single loop
 * over the moves fills both, so each disc in the capsule has its line in the box.
 */
#include "menu/capsule_result.h"

#include <cmath>

#include "content/moves.h"
#include "kit/titles.h"
#include "menu/draw_machine.h"
#include "menu/machine_parts.h"

namespace {

using namespace capsule_machine;

PictureId disc_piece(Type type) {
  return machine_piece("disc_" + (type == Type::none ? "locked" : std::string(id_of(type))));
}

// The open capsule on the upper edge of the box.
struct OpenCapsule : Control {
  PictureId lid, bowl;
  std::vector<PictureId> discs;
  float time = 0;

  void step(float dt) override { time += dt; }
  void paint(Canvas& canvas, const ControlState&) const override {
    constexpr float RAYS_TURN_INTERVAL = 0.1f, RAY_LENGTH = 1200, PIXEL = 3;
    // Rounds to whole pixels of the canvas, and at least one, to keep the art sharp. If a canvas
    // pixel is 0.8 units, 3 / 0.8 = 3.75 becomes 4 pixels, or 3.2 units.
    const float pixel = std::max(1.f, std::round(PIXEL / canvas.pixel())) * canvas.pixel();
    const Vec2 middle{rect().centre().x, rect().bottom() - 30};
    // floor() makes the rays turn in small jerks, ten a second.
    draw_rays(canvas, middle, RAY_LENGTH, 0.09f, std::floor(time / RAYS_TURN_INTERVAL) * 0.02f,
              Colour(1, 0.85f, 0.4f, 0.14f));
    push_machine(canvas, middle, pixel);
    // Reaches 1 after 0.2 s. Until then the lid and the discs move out from the middle of the
    // bowl.
    const float out = std::min(1.f, time * 5);
    draw_turn(canvas, lid, Vec2{34, -30} * out, LARGE_SIZE, 0);
    for (size_t i = 0; i < discs.size(); ++i) {
      const float aside = (float(i) - float(discs.size() - 1) / 2) * 26;
      const float sway = std::round(std::sin(time * 3 + float(i) * 2));
      draw_turn(canvas, discs[i], Vec2{aside, -24 + sway} * out, DISC_SIZE, 0);
    }
    // Painted last, so that the discs seem to come out from inside it.
    draw_turn(canvas, bowl, {0, 0}, LARGE_SIZE, 0);
    canvas.pop();
  }
};

}  // namespace

Control& move_disc(Control& in, Type type, float size) {
  Look face;
  // Takes one square of DISC_SIZE from the corner of the piece instead of the whole picture.
  face.part = {0, 0, DISC_SIZE, DISC_SIZE};
  return in.add<Explained>().picture({disc_piece(type), face}, size, size);
}

void show_capsule(Control& pop_up, const std::vector<MoveId>& won, const std::string& colour,
                  Callback accept) {
  Control& all = column(pop_up).anchor(0.5f, 0.5f);
  OpenCapsule& capsule = all.add<OpenCapsule>();
  // `colour` becomes part of the piece's name, so it must be a word that capsule_colour() returns.
  capsule.lid = machine_piece("lid_" + colour);
  capsule.bowl = machine_piece("bowl_" + colour);
  capsule.least(0, 110);

  Control& box = column(all, 14).look(theme().frame).pad(20, 18).least(660, 0);
  label(box, won.size() == 1 ? "¡Movimiento desbloqueado!" : "¡Movimientos desbloqueados!", 33)
      .colour(GOLD_TEXT)
      .outlined(2)
      .align(Align::centre);
  for (MoveId move : won) {
    const Type type = row_of(move).type;
    capsule.discs.push_back(disc_piece(type));
    Control& line = row(box, 16).look(theme().row).pad(14, 10);
    move_disc(line, type, 88).anchor(FILL, 0.5f);
    Control& texts = column(line, 4).pack(0.5f).grow();
    label(texts, std::string(name_of(move)), 28).colour(lighter(colour_of(type), 0.25f));
    label(texts, {"Tipo: %s", name_of(type)}, 20).colour(SECOND_TEXT);
    label(texts, std::string(description_of(move)), 20).wrap();
  }
  button(box, "Aceptar", std::move(accept)).least(220, 54).anchor(0.5f, FILL).key("accept");
}

// A page that prints what it notices of the phone: letters in its only field, and the part of the
// screen that is free of notches.

#include <cstdio>
#include <memory>

#include "app/game.h"
#include "engine/ui/field.h"
#include "engine/ui/ui.h"
#include "engine/window.h"
#include "kit/kit.h"
#include "progress/save.h"

namespace {

class Notebook : public Screen {
 public:
  Notebook() {
    field(column(ui_.root()).keep_safe().pad(40), "Name",
          [](const std::string& value) { std::printf("wrote %s\n", value.c_str()); });
    ui_.open();
  }
  bool take(const Event& event) override {
    Rect safe = view().safe_area();
    if (event.kind == EventKind::resized)
      std::printf("free %.0f to %.0f of %.0f\n", safe.x, safe.right(), view().size().x);
    if (event.kind == EventKind::back) std::puts("back");
    return ui_.take(event);
  }
  void step(float dt) override { ui_.step(dt); }
  void draw(Canvas& canvas) const override { ui_.draw(canvas); }

 private:
  Ui ui_;
};

}  // namespace

int main(int, char**) {
  load_save();
  if (!open_window({"Notebook"})) return EXIT_FAILURE;
  open_kit();
  auto game = std::make_shared<Game>();
  game->screens.open(std::make_unique<Notebook>());
  run_frames([game] { return game->frame(); });
}

// A page with nothing but a field to write in: what stands there is printed.

#include <cstdio>
#include <memory>

#include "app/game.h"
#include "engine/ui/field.h"
#include "engine/ui/ui.h"
#include "engine/window.h"
#include "kit/kit.h"
#include "progress/save.h"

namespace {

class Writing : public Screen {
 public:
  Writing() {
    // Everything hangs in ui_, so ui_ has to outlive this reference, and the field is added before
    // ui_.open().
    Control& page = column(ui_.root(), 8).keep_safe().pad(40);
    // The brackets show what a bare value would hide: an empty field prints [], and spaces at
    // either end stay visible.
    field(page, "Name", [](const std::string& value) { std::printf("[%s]\n", value.c_str()); });
    ui_.open();
  }
  bool take(const Event& event) override { return ui_.take(event); }
  void step(float dt) override { ui_.step(dt); }
  void draw(Canvas& canvas) const override { ui_.draw(canvas); }

 private:
  Ui ui_;
};

}  // namespace

int main(int, char**) {
  load_save();
  // Without a window the program ends with status 1, before the kit is opened.
  if (!open_window({"Writing"})) return 1;
  open_kit();
  auto game = std::make_shared<Game>();
  game->screens.open(std::make_unique<Writing>());
  // The callback holds its own share of the game, which therefore lives as long as the callback
  // does.
  run_frames([game] { return game->frame(); });
}

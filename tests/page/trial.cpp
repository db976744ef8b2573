// A page for tests. It prints what it notices of the phone: letters in its only field, and the part
// of the screen that is free of notches. With #run behind its address it is the game in the middle
// of a run, and with #fight the hardest fight.

#include <SDL_scancode.h>
#include <emscripten.h>

#include <cstdio>
#include <memory>
#include <string_view>

#include "app/game.h"
#include "app/navigation.h"
#include "engine/clipboard.h"
#include "engine/random.h"
#include "engine/ui/field.h"
#include "engine/ui/ui.h"
#include "engine/window.h"
#include "kit/actions.h"
#include "kit/kit.h"
#include "playtest/prepared_run.h"
#include "progress/save.h"
#include "progress/settlement.h"
#include "run/run.h"
#include "run/start.h"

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
    if (event.kind == EventKind::touch_cancel) std::puts("cancelled");
    if (event.kind == EventKind::key_down) use_clipboard(event.key);
    if (event.kind == EventKind::key_up && means(event, Action::up))
      std::printf("released %s\n", key_name(Action::up).c_str());
    return ui_.take(event);
  }
  void step(float dt) override { ui_.step(dt); }
  void draw(Canvas& canvas) const override { ui_.draw(canvas); }

 private:
  static void use_clipboard(int key) {
    if (key == SDL_SCANCODE_F1)
      copy_text(std::string(200000, 'x'), [](bool copied) { std::puts(copied ? "copied" : "no"); });
    if (key == SDL_SCANCODE_F2)
      paste_text([](const std::optional<std::string>& text) {
        text ? void(std::printf("pasted %zu letters\n", text->size()))
             : void(std::puts("pasted nothing"));
      });
  }

  Ui ui_;
};

void begin_run(ScreenStack& screens) {
  settle_stored_run();
  open_run(screens, start_run({}, fresh_seed()));
}

std::unique_ptr<Screen> hardest_fight() {
  constexpr double LATE = 900;  // seconds
  std::unique_ptr<Run> run = start_run({}, 7);
  go_on_from(*run, LATE, 0);
  return stressed(std::move(run));
}

}  // namespace

int main(int, char**) {
  load_save();
  if (!open_window({"Trial"})) return EXIT_FAILURE;
  open_kit();
  auto game = std::make_shared<Game>();
  const std::string_view wish = emscripten_run_script_string("location.hash");
  if (wish == "#run")
    begin_run(game->screens);
  else
    game->screens.open(wish == "#fight" ? hardest_fight() : std::make_unique<Notebook>());
  run_frames([game] { return game->frame(); });
}

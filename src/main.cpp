// The game as the player starts it.

#include <cstdlib>
#include <memory>
#include <vector>

#include "app/game.h"
#include "app/navigation.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/memory.h"
#include "engine/picture.h"
#include "engine/random.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/display.h"
#include "kit/kit.h"
#include "kit/language.h"
#include "progress/handover.h"
#include "progress/save.h"
#include "run/draw.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/start.h"
#include "stage/creature.h"
#include "stage/themes.h"

namespace {
constexpr size_t PHONE_PICTURES = size_t(48) << 20;  // bytes: phones close what takes too much
constexpr int NO_SCREEN = 3;  // tells ./play that nobody can see the game here

void save_for_the_last_time() {
  std::string_view fault = close_save();
  if (fault.empty()) return;
  show_alert(std::string(t(fault)));
  close_save();  // there may be room by now
}

// Anyone who can come. A page has sent for one of them before it started the game.
const Species& someone(Random& chance) {
  std::vector<const Species*> coming;
  for (const Species& species : all_species())
    if (is_coming(species)) coming.push_back(&species);
  const Species& wished =
      coming.empty() ? all_species().front() : *coming[size_t(chance.below(int(coming.size())))];
  const Species* other = stand_in(wished, chance);
  return other ? *other : wished;
}
}  // namespace

int main(int, char**) {
  take_memory_in_large_pieces();
  if (!roles_fault().empty()) {
    // This is not translated: the language stands in the save, which needs the creatures.
    show_alert("A part of the game is missing or damaged. Please install it again.\n\n" +
               roles_fault());
    return EXIT_FAILURE;
  }
  load_save();
  apply_language();  // before a run begins, which may have something to say
  settle_stored_run();
  // As long as there is no menu to choose in, every start brings another creature and land.
  Random chance(fresh_seed());
  handover().setup.dex = someone(chance).number;
  int land = chance.below(BIOME_COUNT);
  // The window takes longer to open than the run to begin.
  std::unique_ptr<Run> run;
  Job beginning = run_soon([&run, land] {
    run = start_run(fresh_seed(), land);
    paint_ahead(*run);
  });
  bool seen = open_window(wished_window());
  wait_for(beginning);
  if (!seen) {
    show_alert(window_fault());
    return NO_SCREEN;
  }
  if (on_phone()) set_picture_limit(PHONE_PICTURES);
  // So that already the first frame shows who plays.
  if (!has_come(run->player->body)) finish_pictures();
  open_kit();
  auto game = std::make_shared<Game>();
  open_run(game->screens, std::move(run));
  run_frames([game]() mutable {
    if (game->frame()) {
      game->asleep() ? wait_for_event() : wait_for_display();
      return true;
    }
    game.reset();
    save_for_the_last_time();
    finish_workers();
    close_kit();
    close_window();
    return false;
  });
}

// An earlier revision of the game, with a save of its own. With the options of ./playtest it is
// played without a window.

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <vector>

#include "app/game.h"
#include "engine/files.h"
#include "engine/memory.h"
#include "engine/random.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/display.h"
#include "kit/kit.h"
#include "kit/language.h"
#include "older/navigation.h"
#include "playtest/full_save.h"
#include "playtest/trial.h"
#include "progress/save.h"
#include "progress/settlement.h"

namespace {

using namespace older;

// Also serves as the error text: main throws it when the first argument names no revision, and
// open_page returns it for an unknown screen.
constexpr const char* HELP = R"(Plays an earlier revision of the game.

    older e14|e15|e16                  in a window
    older e14 --screen NAME …          without one: menu (as it begins), run, main, test, dex, up,
                                       gacha, goals or settings; with --species, --seed and
                                       what ./playtest lists under "how" and "out", but no bot
)";

// The position of a name is its PageId, since open_page casts the index it finds. A new page has
// to take the same place here as in the enum.
constexpr std::string_view PAGES[PAGE_COUNT] = {"main",  "test",  "dex",     "up",
                                                "gacha", "goals", "settings"};

// Its texts exist in two languages.
void speak_what_is_known() {
  // Any other language is replaced in the save itself by English, so this has to follow load_save.
  if (language() != "es" && language() != "es_419" && language() != "en")
    change_save().settings.language = "en";
}

int play(const Revision& revision) {
  use_huge_pages();
  // The folder is changed before load_save, so that this revision reads and writes a save of its
  // own, below the usual user folder.
  const std::string own = user_folder() + "/older";
  make_folder(own);
  set_user_folder(own);
  load_save();
  speak_what_is_known();
  // One that an earlier version stored does not say so itself.
  if (saved().run) change_save().run->reaches_goals = false;
  // Comes after the correction above, so that the stored run is settled with the flag already
  // cleared.
  settle_stored_run();
  if (!open_window(window_options())) throw std::runtime_error(std::string(window_fault()));
  open_kit();
  {
    Game game;
    open_menu(game.screens, revision, first_page());
    while (game.frame()) game.asleep() ? wait_for_event() : wait_for_display();
  }
  shut_down();
  return EXIT_SUCCESS;
}

// Returns an empty string on success and otherwise the text to show as a fault.
std::string open_page(const Options& options, ScreenStack& screens, const Revision& revision) {
  const auto page = std::find(std::begin(PAGES), std::end(PAGES), options.screen);
  const bool is_page = page != std::end(PAGES);
  // A page gets a filled save to show, unless the options name a save. This comes before the
  // species is selected, so the wish from the command line is written last.
  if (is_page && options.save.empty() && options.screen != "test") fill_save();
  if (options.species) change_save().selected = options.species;
  if (is_page)
    open_menu(screens, revision, PageId(page - std::begin(PAGES)));
  else if (options.screen == "run")
    open_run(screens, revision, options.seed);
  else if (options.screen == "menu")
    open_menu(screens, revision, first_page());
  else
    return HELP;
  return "";
}

int play_unseen(const Revision& revision, std::vector<char*> words) {
  // Static and not const, because the words are passed on as char* like those of main.
  static char screen[] = "--screen", menu[] = "menu";
  auto is_screen = [](const char* word) { return std::string_view(word) == screen; };
  if (std::none_of(words.begin(), words.end(), is_screen))
    words.insert(words.end(), {screen, menu});
  const Options options = read_options(int(words.size()), words.data());
  if (!options.fault.empty()) throw std::runtime_error(options.fault);
  // Has to precede the trial, and the 1 replaces a value that the environment may already hold.
  setenv("ALSOFT_DRIVERS", "none", 1);  // no sound device is needed
  FreshFolder folder(options.save, options.keep);
  Trial trial(options, [&](const Options& wished, ScreenStack& screens) {
    return open_page(wished, screens, revision);
  });
  trial.play();
  trial.leave();
  folder.keep();
  trial.tell();
  return EXIT_SUCCESS;
}

}  // namespace

int main(int count, char** words) try {
  const Revision* revision = count > 1 ? find_revision(words[1]) : nullptr;
  if (!revision) throw std::runtime_error(HELP);
  if (!roles_fault().empty()) throw std::runtime_error(roles_fault());
  if (count == 2) return play(*revision);
  std::vector<char*> options(words + 1, words + count);
  // The name of the revision gives way to that of the program, so the list looks like the
  // arguments of main again: "older e14 --screen dex" becomes "older --screen dex".
  options.front() = words[0];
  return play_unseen(*revision, options);
} catch (const std::runtime_error& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return EXIT_FAILURE;
}

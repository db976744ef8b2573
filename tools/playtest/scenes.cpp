/*
 * Turns the options of a playtest into an opened screen. open_scene looks for the first option
 * that names a kind of scene and hands over to its opener, which looks up the name, builds the
 * screen and puts it on the stack. Each opener returns an empty text on success or a message for
 * the user, and leaves the stack alone in the second case. Runs are prepared in a fixed order:
 * first the setup and the save, then the run itself, then its clock, level, weather and events.
 */
#include "playtest/scenes.h"

#include <functional>
#include <map>
#include <sstream>

#include "app/navigation.h"
#include "content/release.h"
#include "playtest/controls.h"
#include "playtest/full_save.h"
#include "playtest/map_events.h"
#include "playtest/move_trial.h"
#include "playtest/power_trial.h"
#include "playtest/prepared_run.h"
#include "playtest/sheets.h"
#include "progress/challenges.h"
#include "progress/move_choices.h"
#include "run/ending.h"
#include "run/events/shop.h"
#include "run/events/trade.h"
#include "run/modes.h"
#include "run/owed.h"
#include "run/player/moves.h"
#include "run/player/purse.h"
#include "run/player/wares.h"
#include "run/run.h"
#include "run/start.h"
#include "run/world/day_night.h"
#include "run/world/weather.h"
#include "stage/backdrop.h"

namespace {

using Openers = std::map<std::string, std::function<std::unique_ptr<Screen>(const Options&)>>;

// Several sheets share the biome option as a plain number: for caves it selects the type, for labs
// the laboratory. As the map is sorted, error messages list the names alphabetically.
const Openers SHEETS = {
    {"arenas", [](const Options& options) { return arena_sheet(options.biome, options.seed); }},
    {"backdrop",
     [](const Options& options) { return backdrop_sheet(options.species, options.seed); }},
    {"biomes", [](const Options& options) { return biome_sheet(options.biome, options.seed); }},
    {"caves", [](const Options& options) { return cave_sheet(options.biome, options.seed); }},
    {"creatures", [](const Options& options) { return creature_sheet(options.species); }},
    {"dawn", [](const Options& options) { return dawn_sheet(options.species); }},
    {"portraits", [](const Options& options) { return portrait_sheet(options.species); }},
    {"labs", [](const Options& options) { return lab_sheet(options.biome, options.seed); }},
    {"hud", [](const Options&) { return hud_sheet(Mode::normal); }},
    {"hud-team", [](const Options&) { return hud_sheet(Mode::team); }},
    {"hud-coop", [](const Options&) { return hud_sheet(Mode::coop); }},
    {"text", [](const Options&) { return text_sheet(); }},
    {"icons", [](const Options&) { return icon_sheet(); }},
    {"moves", [](const Options&) { return move_sheet(); }},
    {"pads", [](const Options&) { return pad_sheet(); }},
    {"finds", [](const Options&) { return find_sheet(); }},
    {"effects", [](const Options&) { return effect_sheet(); }},
    {"particles", [](const Options&) { return particle_sheet(); }},
    {"notices", [](const Options&) { return notice_sheet(); }},
    {"cards", [](const Options&) { return card_sheet(); }},
    {"powers", [](const Options&) { return power_sheet(); }},
    {"things", [](const Options&) { return thing_sheet(); }},
};

// The names of choices that can be opened at the start of a run. Rest and pact are accepted only
// together with the tower mode, which open_run checks.
const std::map<std::string, Choice> OFFERS = {{"level", Choice::level},
                                              {"item", Choice::item},
                                              {"bond", Choice::bond},
                                              {"rest", Choice::rest},
                                              {"pact", Choice::pact}};

// Built from the ids of the enum, so a new mode can be chosen here without another entry.
std::map<std::string, Mode> modes() {
  std::map<std::string, Mode> all;
  for (int i = 0; i < MODE_COUNT; ++i) all.emplace(id_of(Mode(i)), Mode(i));
  return all;
}

std::map<std::string, Weather> weathers() {
  std::map<std::string, Weather> all;
  // Relies on none being the last value: it ends the loop and so can't be asked for by name.
  for (int i = 0; i < int(Weather::none); ++i) all.emplace(row_of(Weather(i)).id, Weather(i));
  return all;
}

// Works for any map with text keys, whatever its values. An unknown offer "x" gives: There is no
// offer "x", only: bond item level pact rest.
template <class Known>
std::string unknown(const Known& among, const std::string& name, const char* kind) {
  std::string fault = "There is no " + std::string(kind) + " \"" + name + "\", only:";
  for (const auto& [known, what] : among) fault += " " + known;
  return fault;
}

std::string open_sheet(const Options& options, ScreenStack& screens) {
  auto found = SHEETS.find(options.sheet);
  // Checked before the call, as the end of the map holds no opener.
  if (found == SHEETS.end()) return unknown(SHEETS, options.sheet, "sheet");
  screens.open(found->second(options));
  return "";
}

// Some moves to choose from.
void learn_all(Run& run) {
  // Goes through the pool in order and stops at the first move that learn refuses, so the rest of
  // the pool isn't tried.
  for (MoveId move : move_pool(run.setup.species))
    if (!learn(run, new_move(run, move))) return;
}

// Fills in what runs of all kinds have in common. It also changes the save for powers and the
// tower floor, so callers must start the run afterwards. If it returns a message, the setup is
// only partly filled and must not be used.
std::string set_up(const Options& options, Mode mode, RunSetup& setup) {
  setup.mode = mode;
  // Species 0 means that none was asked for, and the default of RunSetup stays.
  if (options.species) setup.species = options.species;
  setup.challenge = permanent(*find_challenge(options.challenge));
  std::istringstream mods(options.mods);
  // Splits at the commas: "a,b" gives two rules, an empty text none at all. Spaces are not
  // removed, so they count as part of a name.
  for (std::string id; std::getline(mods, id, ',');) {
    std::optional<Modifier> modifier = find_modifier(id);
    if (!modifier) return "There is no rule \"" + id + "\".";
    setup.modifiers.add(*modifier);
  }
  if (options.powers) unlock_powers();
  // Floor 1 needs no preparation, and smaller numbers are ignored.
  if (options.floor > 1) open_floor(options.floor);
  return "";
}

// Names of offers, events and modes are checked before the run is started, the weather only when
// it is needed. A fault found late just drops the run, which is still owned here and has not
// reached the stack.
std::string open_run(const Options& options, ScreenStack& screens) {
  if (!options.offer.empty() && !OFFERS.count(options.offer))
    return unknown(OFFERS, options.offer, "offer");
  if ((options.offer == "rest" || options.offer == "pact") && options.mode != "tower")
    return "Only the tower offers rest and pacts.";
  if (!options.event.empty() && !map_events().count(options.event))
    return unknown(map_events(), options.event, "event");
  const std::map<std::string, Mode> known = modes();
  auto mode = known.find(options.mode);
  if (mode == known.end()) return unknown(known, options.mode, "mode");
  RunSetup setup;
  if (std::string fault = set_up(options, mode->second, setup); !fault.empty()) return fault;
  // A negative biome, which means no particular one for some sheets, becomes 0 here.
  std::unique_ptr<Run> run = start_run(setup, options.seed, std::max(options.biome, 0));
  // Has to come before go_on_from: the level gains there are what can evolve and fuse the two
  // moves.
  if (options.bonded) begin_bonded(*run, options.seed);
  go_on_from(*run, options.from, options.level);
  if (!options.weather.empty()) {
    const std::map<std::string, Weather> kinds = weathers();
    auto weather = kinds.find(options.weather);
    if (weather == kinds.end()) return unknown(kinds, options.weather, "weather");
    start_weather(*run, weather->second, float(options.time) + 9);
  }
  // A negative hour leaves the time of day as the run has it.
  if (options.hour >= 0) set_hour(*run, float(options.hour));
  // Without an offer the name is empty and matches no entry, so nothing is owed.
  if (auto offer = OFFERS.find(options.offer); offer != OFFERS.end()) {
    // A bond joins moves the player has, so there must be some before the choice is owed.
    if (offer->second == Choice::bond) learn_all(*run);
    owe(*run, offer->second);
  }
  // The name was checked at the top, so at() finds it.
  if (!options.event.empty()) map_events().at(options.event)(*run);
  // Both ways hand the run over to a screen; it must not be touched after this.
  if (options.stress)
    screens.open(stressed(std::move(run)));
  else
    open_run(screens, std::move(run));
  return "";
}

// The shop of a merchant, with some wares already sold.
void visit_shop(Run& run) {
  // The ribbon is listed twice on purpose of count: two of them are added, one for each mention.
  for (Ware ware : {Ware::ribbon, Ware::ribbon, Ware::opener, Ware::canteen}) add_ware(run, ware);
  // Replaces the coins that live_through gave.
  run.purse->coins = 260;
  // The merchant comes from the generator of the run, so the same seed and preparation lead to the
  // same one.
  begin_trade(run, Merchant(run.rng.below(MERCHANT_COUNT)));
  open_shop(run);
}

// Screens above a run that has been going on for a while.
const std::map<std::string, void (*)(Run&)> OVER_RUN = {
    {"pause", [](Run& run) { run.paused = true; }},
    {"summary", final_death},
    {"shop", visit_shop},
};

// Always a normal run, moved on by live_through before leads_there is called, so that the pause,
// summary or shop has moves, damage and items to show. The from and level options have no effect
// here.
std::string open_over_run(const Options& options, void (*leads_there)(Run&), ScreenStack& screens) {
  RunSetup setup;
  if (std::string fault = set_up(options, Mode::normal, setup); !fault.empty()) return fault;
  std::unique_ptr<Run> run = start_run(setup, options.seed, std::max(options.biome, 0));
  live_through(*run);
  leads_there(*run);
  open_run(screens, std::move(run));
  return "";
}

std::string open_move(const Options& options, ScreenStack& screens) {
  MoveId move = find_move(options.move);
  // An unknown name gives an id that counts as false.
  if (!move) return "There is no move \"" + options.move + "\": see src/content/move_id.h.";
  screens.open(move_trial(move, options.stress));
  return "";
}

std::string open_fusion(const Options& options, ScreenStack& screens) {
  std::unique_ptr<Screen> trial = fusion_trial(options.fusion, options.stress);
  // fusion_trial does the lookup itself and reports an unknown name by returning null.
  if (!trial) return "There is no fusion \"" + options.fusion + "\": see src/content/fusions.cpp.";
  screens.open(std::move(trial));
  return "";
}

std::string open_super(const Options& options, ScreenStack& screens) {
  std::optional<Type> type = find_type(options.super);
  // none is a value of the enum but no type a super move could have, so it is turned down like an
  // unknown name.
  if (!type || *type == Type::none) return "There is no type \"" + options.super + "\".";
  screens.open(super_trial(*type, options.species, options.stress));
  return "";
}

// Tries the controls first, then the screens above a run, then the pages of the menu. A name that
// occurs in two of these groups would open the earlier one.
std::string open_screen(const Options& options, ScreenStack& screens) {
  if (options.screen == "controls") {
    screens.open(controls_screen());
    return "";
  }
  if (auto over = OVER_RUN.find(options.screen); over != OVER_RUN.end())
    return open_over_run(options, over->second, screens);
  if (std::optional<PageId> page = find_page(options.screen)) {
    // A save that was asked for is shown as it is; without one, pages get a filled save. The
    // personality test is the exception and keeps the save unfilled.
    if (options.save.empty() && *page != PageId::personality_test) fill_save();
    if (*page == PageId::support)
      release().donations_page = "https://example.org";  // or it is hidden
    open_menu(screens, *page, std::make_unique<Backdrop>(options.seed, options.halloween));
    return "";
  }
  // The list from OVER_RUN covers only a part of the valid names, so the controls and all menu
  // pages are appended.
  std::string fault = unknown(OVER_RUN, options.screen, "screen") + " controls";
  for (const PageRow& page : all_pages()) fault += " " + std::string(page.name);
  return fault;
}

}  // namespace

std::string open_scene(const Options& options, ScreenStack& screens) {
  // Comes first because it changes the save, which has to be done before any run begins.
  if (options.halloween) dress_up();
  // The order decides when several options are set: with a mode and a sheet, the run opens and the
  // sheet is ignored. A move given along with a mode is ignored as well.
  if (!options.mode.empty()) return open_run(options, screens);
  if (!options.move.empty()) return open_move(options, screens);
  if (!options.fusion.empty()) return open_fusion(options, screens);
  if (!options.super.empty()) return open_super(options, screens);
  if (options.giant) {
    screens.open(giant_trial(options.species, options.stress));
    return "";
  }
  if (!options.sheet.empty()) return open_sheet(options, screens);
  // The last resort, also when no option is set; an unknown screen name then produces the list of
  // valid ones.
  return open_screen(options, screens);
}

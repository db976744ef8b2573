/*
 * Turns the words of the command line into Options, or into a message in `fault` that the caller
 * has to check. Two tables drive it: options with a value have a reader that checks and stores the
 * word, and switches point to a bool. After the words are read, the fields that were left open get
 * defaults that depend on what was asked for, and combinations are checked. Names of modes,
 * screens and the like are only tested for being there; whether they exist is not decided here.
 */
#include "playtest/options.h"

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <map>
#include <sstream>
#include <type_traits>

#include "content/challenges.h"
#include "content/species.h"
#include "content/tiers.h"
#include "kit/display.h"
#include "kit/language.h"
#include "playtest/calendar.h"
#include "stage/biomes.h"

// Printed exactly as it stands, line breaks included. It repeats defaults and limits that are set
// in code, such as 60 seconds and 60 steps, so both have to change together. A new option needs
// its line here and an entry in one of the two tables of read_options.
const char* const USAGE = R"(Plays the game without a window, always the same for the same seed.

what   --mode NAME      a run: normal, daily, rush, tower, rifts, type, team, coop, party or
                        chal
       --screen NAME    of the menu: main, modes …; or controls, pause, summary, shop
       --sheet NAME     a sheet of pictures
       --move ID        a move against a crowd: fresh, grown and evolved
       --fusion ID      a fused move against the same crowd
       --super TYPE     a super move against a crowd       --giant   the giant form
       --bestiary       what lives where        --texts CODE    what a language lacks
       --challenge N    of a run "chal", 1 to 100, but none that is locked
       --floor N        of a run "tower", on which it begins
       --species N  --mods a,b  --biome N  --seed N
       --from S         the run's clock begins at S, the creature as strong as is usual then
       --level N        … or of this level      --stress        as much of everything as may be
       --weather NAME   sun, rain, sand, snow or fog all the time
       --hour H         it begins at that hour: 8 day, 18 dusk, 22 night, 6 dawn
       --offer NAME     with cards: level, item, bond, or in the tower rest or pact
       --event NAME     what happens on the map, at once
       --halloween      the world in its dress, and the witch's hat
       --powers         super moves and the giant form are unlocked
       --bonded         it begins with two moves that soon become one; which follows from the seed
       --career N       as many runs, with a player who spends in between what was earned
       --starters N     as many first runs with each creature that one can begin with, or with
                        --species
how    --time S         simulated seconds (60)  --fps N         steps a second (60)
       --realtime       no faster than it would be played
       --bot idle|roam|fight|person
       --input FILE     events, one a line: "1.5 key_down W", "2 touch_down 300 500",
                        with places as on a screen of 1280 x 720
       --save FILE      starts from a copy of that save
       --keep           writes back into it what was earned; it may be missing at first
       --date D         the day on which it is played, as 2026-11-03
       --lang CODE  --text 0|1|2  --size 1280x720  --insets l,t,r,b  --touch
       --scale N        of the interface, in percent
out    --shot FILE@S    a picture at that second, or at the end, as often as wanted; screens
                        and sheets come as NAME.png without it
       --report FILE    what happened and how long it took, as JSON
       It lists captions of menus that were cut, or how small they had to become.
)";

namespace {

constexpr double MAX_SECONDS = 1e6;

// Only accepts whole numbers.
template <class T>
bool read_number(const std::string& word, double least, double most, T& to) {
  // strtod stops at the first character that it can't use, so anything left at `end` makes the
  // word invalid. An empty word leaves nothing there either and needs its own test. The range is
  // tested in the negated form because NaN fails every comparison and is thus refused.
  char* end = nullptr;
  double number = std::strtod(word.c_str(), &end);
  if (word.empty() || *end || !(number >= least && number <= most)) return false;
  // The conversion comes after the range check, so the limits must fit into T. `to` is overwritten
  // even if the next line refuses the number.
  to = T(number);
  // Only integer targets must be whole: 2.5 becomes 2 in an int and no longer equals the number,
  // while a double may keep it.
  return !std::is_integral_v<T> || double(to) == number;
}

// Several numbers with a separator, such as 1280x720.
template <class T>
bool read_numbers(const std::string& word, char between, double least, double most,
                  std::initializer_list<T*> to) {
  std::istringstream parts(word);
  std::string part;
  for (T* number : to)
    if (!std::getline(parts, part, between) || !read_number(part, least, most, *number))
      return false;
  // The end is reached only if the last number used up the word. So 1280x720 passes, 1280x720x3
  // has a rest, and 1280x720x fails as well, because reading stopped at the separator.
  return parts.eof();
}

bool read_shot(const std::string& word, Options& options) {
  size_t at = word.rfind('@');
  Screenshot shot{word.substr(0, at)};
  if (at != std::string::npos && !read_number(word.substr(at + 1), 0, MAX_SECONDS, shot.time))
    return false;
  options.shots.push_back(shot);
  return !shot.file.empty();
}

}  // namespace

Options read_options(int count, char** words) {
  Options o;
  using Reader = std::function<bool(const std::string&)>;
  // The readers refer to fields of `o` and must not be used after this function. An empty word is
  // refused, since an empty field means that the option wasn't given.
  auto text = [](std::string& to) -> Reader {
    return [&to](const std::string& word) { return !(to = word).empty(); };
  };
  auto language = [](std::string& to) -> Reader {
    return [&to](const std::string& word) {
      to = word;
      return std::any_of(LANGUAGES.begin(), LANGUAGES.end(),
                         [&](const Language& known) { return known.code == word; });
    };
  };
  // `to` may be of any number type; read_number then decides by that type whether fractions are
  // allowed.
  auto number = [](auto& to, double least, double most) -> Reader {
    return
        [&to, least, most](const std::string& word) { return read_number(word, least, most, to); };
  };
  auto size = [&o](const std::string& word) {
    return read_numbers(word, 'x', 64, 8192, {&o.view.pixel_w, &o.view.pixel_h});
  };
  auto scale = [&o](const std::string& word) {
    // The limits are in percent, but the view wants a factor: 150 is stored as 1.5.
    bool good = read_number(word, MIN_INTERFACE_SCALE, MAX_INTERFACE_SCALE, o.view.interface_scale);
    o.view.interface_scale /= 100;
    return good;
  };
  auto challenge = [&o](const std::string& word) {
    // The range is checked first, so that find_challenge is asked only for numbers within the list
    // before its result is used.
    return read_number(word, 1, double(all_challenges().size()), o.challenge) &&
           !find_challenge(o.challenge)->is_locked();
  };
  auto insets = [&safe = o.view.safe](const std::string& word) {
    // The order is that of the usage text: left, top, right, bottom.
    return read_numbers(word, ',', 0, 300, {&safe.left, &safe.top, &safe.right, &safe.bottom});
  };
  // The limits of --seed stay below 2^53, up to which a double holds every whole number exactly.
  // The reader of --date refuses what noon_of can't read, and main relies on that when it uses the
  // result unchecked.
  const std::map<std::string, Reader> with_value = {
      {"--mode", text(o.mode)},
      {"--screen", text(o.screen)},
      {"--sheet", text(o.sheet)},
      {"--move", text(o.move)},
      {"--fusion", text(o.fusion)},
      {"--super", text(o.super)},
      {"--from", number(o.from, 0, 7200)},
      {"--level", number(o.level, 1, 200)},
      {"--weather", text(o.weather)},
      {"--hour", number(o.hour, 0, 24)},
      {"--offer", text(o.offer)},
      {"--event", text(o.event)},
      {"--texts", language(o.texts)},
      {"--species", number(o.species, 1, double(all_species().size()))},
      {"--mods", text(o.mods)},
      {"--challenge", challenge},
      {"--floor", number(o.floor, 1, TOWER_FLOORS)},
      {"--biome", number(o.biome, 0, ALL_BIOME_COUNT - 1)},
      {"--seed", number(o.seed, 0, 9e15)},
      {"--time", number(o.time, 0, MAX_SECONDS)},
      {"--fps", number(o.fps, 1, 1000)},
      {"--bot", text(o.bot)},
      {"--input", text(o.input)},
      {"--save", text(o.save)},
      {"--date", [&](const std::string& word) { return bool(noon_of(o.date = word)); }},
      {"--career", number(o.career, 1, 1000)},
      {"--starters", number(o.starters, 1, 1000)},
      {"--lang", language(o.lang)},
      {"--text", number(o.text_size, 0, 2)},
      {"--size", size},
      {"--insets", insets},
      {"--scale", scale},
      {"--shot", [&](const std::string& word) { return read_shot(word, o); }},
      {"--report", text(o.report)},
  };
  const std::map<std::string, bool*> switches = {
      {"--bestiary", &o.bestiary}, {"--giant", &o.giant},       {"--powers", &o.powers},
      {"--bonded", &o.bonded},     {"--realtime", &o.realtime}, {"--touch", &o.touch},
      {"--stress", &o.stress},     {"--keep", &o.keep},         {"--halloween", &o.halloween}};

  // Starts at 1, as the first word is the program itself. If an option is repeated, the later
  // value replaces the earlier one, except for --shot, which collects them.
  for (int i = 1; i < count; ++i) {
    std::string word = words[i];
    if (auto found = switches.find(word); found != switches.end()) {
      *found->second = true;
    } else if (auto option = with_value.find(word); option == with_value.end()) {
      o.fault = "There is no option " + word + ".";
    } else if (++i == count || !option->second(words[i])) {
      // The condition above has already moved i to the value, so i tells the two faults apart:
      // "--fps 0" gives "--fps can't be 0.", and "--fps" as the last word gives "--fps needs a
      // value."
      o.fault = word + (i < count ? std::string(" can't be ") + words[i] : " needs a value") + ".";
    }
    // Returns at the first fault, before any defaults are filled in, so the other fields mean
    // nothing then.
    if (!o.fault.empty()) return o;
  }
  // Each term is 0 or 1, so the sum is the number of things asked for. A new kind of thing to play
  // or show must be added here.
  int asked = !o.mode.empty() + !o.screen.empty() + !o.sheet.empty() + !o.move.empty() +
              !o.fusion.empty() + !o.super.empty() + !o.texts.empty() + o.bestiary + o.giant +
              (o.career > 0) + (o.starters > 0);
  // Both make sense only within a run, so alone they imply a normal one. Together with --move, for
  // example, --stress leaves the choice as it is.
  if (asked == 0 && (o.stress || !o.event.empty())) o.mode = "normal", asked = 1;
  if (o.bot.empty()) o.bot = o.career || o.starters ? "person" : "idle";
  if (asked != 1) o.fault = "Say one thing to play or to show.";
  // At most one of these is set if `asked` is 1, so joining them gives the name of what is shown.
  // Otherwise there is already a fault.
  std::string shown = o.screen + o.sheet + o.move + o.fusion + o.super + (o.giant ? "giant" : "");
  bool looks = !shown.empty();
  constexpr double MAX_RUN_SECONDS = 40 * 60;
  // A negative time can't be typed, so it marks one that wasn't given. Pictures get 1 second,
  // careers and first runs up to 2400, other runs 60.
  if (o.time < 0) o.time = looks ? 1 : o.career || o.starters ? MAX_RUN_SECONDS : 60;
  // Has to come after the default time and before the loop, which gives this picture its moment
  // too: --screen main becomes main.png at second 1.
  if (looks && o.shots.empty()) o.shots.push_back({shown + ".png"});
  for (Screenshot& shot : o.shots)
    if (shot.time < 0) shot.time = o.time;
  if (o.keep && o.save.empty()) o.fault = "--keep needs a --save to write to.";
  // Checked after the default is set, so an empty name can't get here. A later fault replaces an
  // earlier one, and one message is reported.
  if (o.bot != "idle" && o.bot != "roam" && o.bot != "fight" && o.bot != "person")
    o.fault = "A bot is idle, roam, fight or person.";
  return o;
}

#include "playtest/options.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <map>

#include "content/species.h"
#include "kit/language.h"
#include "stage/themes.h"

const char* const USAGE = R"(Plays the game without a window, always the same for the same seed.

what   --mode NAME      a run in that mode      --screen NAME   a menu screen
       --sheet NAME     a sheet of pictures     --bestiary      what lives where
       --texts CODE     what a language lacks
       --species N  --mods a,b  --biome N  --seed N
how    --time S         simulated seconds (60)  --fps N         steps a second (60)
       --realtime       no faster than it would be played
       --bot idle|roam                          --input FILE    written events
       --save FILE      starts from a copy of that save
       --lang CODE  --text 0|1|2  --size 1280x720  --insets l,t,r,b  --touch
out    --shot FILE@S    a picture at that second, as often as wanted; screens and sheets
                        come as NAME.png without it
       --report FILE    what happened and how long it took, as JSON
)";

namespace {

bool read_number(const std::string& word, double& number) {
  char* end = nullptr;
  number = std::strtod(word.c_str(), &end);
  return !word.empty() && *end == 0 && std::isfinite(number);
}

bool read_shot(const std::string& word, Options& options) {
  size_t at = word.rfind('@');
  Shot shot{word.substr(0, at), 0};
  if (at != std::string::npos && !read_number(word.substr(at + 1), shot.time)) return false;
  options.shots.push_back(shot);
  return !shot.file.empty() && shot.time >= 0;
}

bool read_size(const std::string& word, View& view) {
  return std::sscanf(word.c_str(), "%dx%d", &view.pixel_w, &view.pixel_h) == 2 &&
         view.pixel_w >= 64 && view.pixel_h >= 64 && view.pixel_w <= 8192 && view.pixel_h <= 8192;
}

bool read_insets(const std::string& word, Insets& safe) {
  return std::sscanf(word.c_str(), "%f,%f,%f,%f", &safe.left, &safe.top, &safe.right,
                     &safe.bottom) == 4;
}

}  // namespace

Options read_options(int count, char** words) {
  Options o;
  using Reader = std::function<bool(const std::string&)>;
  auto text = [](std::string& to) -> Reader {
    return [&to](const std::string& word) { return !(to = word).empty(); };
  };
  auto language = [](std::string& to) -> Reader {
    return [&to](const std::string& word) {
      to = word;
      return std::any_of(languages.begin(), languages.end(),
                         [&](const Language& known) { return known.code == word; });
    };
  };
  auto number = [](auto& to, double least, double most) -> Reader {
    return [&to, least, most](const std::string& word) {
      double n = 0;
      if (!read_number(word, n) || n < least || n > most) return false;
      to = static_cast<std::remove_reference_t<decltype(to)>>(n);
      return true;
    };
  };
  const std::map<std::string, Reader> with_value = {
      {"--mode", text(o.mode)},
      {"--screen", text(o.screen)},
      {"--sheet", text(o.sheet)},
      {"--texts", language(o.texts)},
      {"--species", number(o.species, 1, double(all_species().size()))},
      {"--mods", text(o.mods)},
      {"--biome", number(o.biome, 0, biome_count - 1)},
      {"--seed", number(o.seed, 0, 9e15)},
      {"--time", number(o.time, 0, 1e6)},
      {"--fps", number(o.fps, 1, 1000)},
      {"--bot", text(o.bot)},
      {"--input", text(o.input)},
      {"--save", text(o.save)},
      {"--lang", language(o.lang)},
      {"--text", number(o.text_size, 0, 2)},
      {"--size", [&](const std::string& word) { return read_size(word, o.view); }},
      {"--insets", [&](const std::string& word) { return read_insets(word, o.view.safe); }},
      {"--shot", [&](const std::string& word) { return read_shot(word, o); }},
      {"--report", text(o.report)},
  };
  const std::map<std::string, bool*> switches = {
      {"--bestiary", &o.bestiary}, {"--realtime", &o.realtime}, {"--touch", &o.touch}};

  for (int i = 1; i < count; ++i) {
    std::string word = words[i];
    if (auto found = switches.find(word); found != switches.end()) {
      *found->second = true;
    } else if (auto option = with_value.find(word); option == with_value.end()) {
      o.fault = "There is no option " + word + ".";
    } else if (++i == count || !option->second(words[i])) {
      o.fault = word + (i < count ? std::string(" can't be ") + words[i] : " needs a value") + ".";
    }
    if (!o.fault.empty()) return o;
  }
  int asked =
      !o.mode.empty() + !o.screen.empty() + !o.sheet.empty() + !o.texts.empty() + o.bestiary;
  if (asked != 1) o.fault = "Say one thing to play or to show.";
  bool looks = !o.screen.empty() || !o.sheet.empty();
  if (o.time < 0) o.time = looks ? 1 : 60;
  if (looks && o.shots.empty()) o.shots.push_back({o.screen + o.sheet + ".png", o.time});
  if (o.bot != "idle" && o.bot != "roam") o.fault = "A bot is idle or roam.";
  return o;
}

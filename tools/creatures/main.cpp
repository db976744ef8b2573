// Paints the sheets of all creatures, and helps those who write their rows:
//
//   creatures paint FOLDER          the sheets into FOLDER/assets/vorlan, those of larger ones into
//                                   FOLDER/assets/larger, one of all first frames into
//                                   FOLDER/assets/portraits, sprite_meta.json and
//                                   first_frames.json
//   creatures check [NUMBERS]       names whom one can't tell apart, and words that change nothing
//   creatures show FILE [NUMBERS]   a picture of them from all sides; also
//       [--clip Walk] [--other] [--scale K] [--size 200]    moving; in their other colours; in
//       larger
//                                                           pixels; as bosses, in per cent
//
// NUMBERS are like 7 30-59 112. A look in quotes may stand among them, to try it out; "+ st=3" then
// copies the one before it. The rows are data/vorladex.json, or what --rows names.

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <span>
#include <stdexcept>

#include "common/output_folder.h"
#include "creatures/alike.h"
#include "creatures/contact.h"
#include "creatures/first_frames.h"
#include "creatures/on_all_cores.h"
#include "creatures/rows.h"
#include "creatures/sheet.h"
#include "creatures/useless_words.h"

namespace {

namespace fs = std::filesystem;

// Returns the exit code, so that a caller can report and leave in one statement.
int fail(const std::string& why) {
  std::fprintf(stderr, "creatures: %s\n", why.c_str());
  return 1;
}

bool write(const fs::path& path, const std::string& bytes) {
  std::ofstream file(path, std::ios::binary);
  file.write(bytes.data(), std::streamsize(bytes.size()));
  // Buffered bytes may fail only when they reach the disk, so the answer waits for the flush. A
  // file that could not be opened ends as false here too.
  return bool(file.flush());
}

constexpr float MIN_BODY_SHARE = .9f;  // that its frames must hold

// Empty if its frames hold it.
std::string size_fault(const Species& species, const SpeciesSheets& sheets) {
  // Both must hold: the frames fit, and the body was not shrunk below the share. At .85 the
  // message says 85 %.
  if (sheets.fits && sheets.shrunk >= MIN_BODY_SHARE) return "";
  return "line " + std::to_string(species.line) + ": " + species.name + " is too large: only " +
         std::to_string(int(sheets.shrunk * 100)) + " % of it fit into a frame";
}

bool write_larger(OutputFolder& output, const std::string& home,
                  const std::vector<ClipSheet>& clips) {
  bool written = true;
  for (size_t i = 0; i < clips.size(); ++i)
    if (!clips[i].png.empty())
      written = output.write(home + std::string(CLIPS[i].name) + ".png", clips[i].png) && written;
  return written;
}

int paint_all(const std::vector<Species>& all, const std::string& folder) {
  OutputFolder output(folder);
  std::vector<std::string> meta(all.size()), faults(all.size());
  std::vector<FirstFrame> first_frames(all.size());
  // Shared by all the calls below, hence atomic. The vectors need no lock, since each call touches
  // only the slot of its own creature and none of them grows meanwhile.
  std::atomic<bool> written = true;
  on_all_cores(all.size(), [&](size_t i, Relief& relief) {
    const Species& species = all[i];
    // The creature with dex 7 goes to assets/vorlan/7/, its other colours to the folder s/ within,
    // under the same file names.
    const std::string number = std::to_string(species.dex) + '/', home = "assets/vorlan/" + number;
    SpeciesSheets sheets = paint_species(species.look, relief);
    for (size_t clip = 0; clip < sheets.clips.size(); ++clip) {
      std::string file = std::string(CLIPS[clip].name) + ".png";
      if (!output.write(home + file, sheets.clips[clip].png) ||
          !output.write(home + "s/" + file, sheets.clips[clip].other_png))
        written = false;
    }
    faults[i] = size_fault(species, sheets);
    first_frames[i] = cut_first_frame(sheets.clips[0]);
    // Fills sheets.larger, so it must come before the loop over them. Their order is that of
    // LARGER, which gives each folder its per cent.
    paint_larger(sheets);
    for (size_t size = 0; size < sheets.larger.size(); ++size)
      if (!write_larger(output,
                        "assets/larger/" + number + std::to_string(LARGER[size].percent) + '/',
                        sheets.larger[size]))
        written = false;
    meta[i] = '"' + std::to_string(species.dex) + "\":" + sprite_meta(species.look, sheets);
  });

  // Printed after the parallel work, so the messages come in the order of the rows and don't mix.
  bool fits = true;
  for (const std::string& fault : faults)
    if (!fault.empty()) fits = false, std::fprintf(stderr, "%s\n", fault.c_str());
  // Leaves before anything old is removed and before either JSON file is written. The sheets
  // painted so far stay in the folder.
  if (!fits) return 1;

  FirstFrameSheets portraits = arrange(std::move(first_frames));
  if (!output.write("data/first_frames.json", portraits.places) ||
      !output.write("assets/portraits/own.png", portraits.png) ||
      !output.write("assets/portraits/other.png", portraits.other_png))
    written = false;

  // Has to follow the last write into these three folders, as it clears them of other files.
  for (const char* painted : {"assets/vorlan", "assets/larger", "assets/portraits"})
    output.remove_others(painted);

  std::string json = "{\n";
  // Each entry but the last ends in a comma, as JSON wants it.
  for (size_t i = 0; i < meta.size(); ++i) json += meta[i] + (i + 1 < meta.size() ? ",\n" : "\n");
  // Written last and only if all else succeeded: after a failed write the metadata is not touched
  // in this run.
  if (!written || !output.write("data/sprite_meta.json", json + "}\n"))
    return fail("could not write all files into " + folder);
  return 0;
}

void print_pairs(const std::vector<Pair>& pairs, const char* what) {
  for (const Pair& pair : pairs)
    std::printf("%3d %-12s %3d %-12s %2d %% %s\n", pair.one->dex, pair.one->name.c_str(),
                pair.other->dex, pair.other->name.c_str(), int(pair.share * 100), what);
}

// Checks valid rows for quality problems. Returns the exit code: 1 if there are any.
int check(const std::vector<Species>& all, const std::vector<const Species*>& chosen) {
  // The second vector has one slot for each chosen creature, so that the parallel calls below can
  // write without a lock. Empty slots are dropped afterwards.
  std::vector<std::string> faults = find_useless_words(all, chosen), large(chosen.size());
  on_all_cores(chosen.size(), [&](size_t i, Relief& relief) {
    large[i] = size_fault(*chosen[i], paint_species(chosen[i]->look, relief));
  });
  for (const std::string& fault : large)
    if (!fault.empty()) faults.push_back(fault);

  Resemblance found = compare_outlines(all, chosen);
  for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());
  // The nearest strangers are shown for a selection only. They are there to be looked at and don't
  // affect the exit code, unlike the two lists after them.
  if (chosen.size() < all.size()) print_pairs(found.nearest, "nearest stranger");
  print_pairs(found.strangers, "of one outline: change one");
  print_pairs(found.barely_grown, "of one outline: let it grow up");
  std::printf("%d creatures: %d faults, %d strangers alike, %d barely grown\n", int(chosen.size()),
              int(faults.size()), int(found.strangers.size()), int(found.barely_grown.size()));
  return !faults.empty() || !found.strangers.empty() || !found.barely_grown.empty();
}

int show(const std::vector<const Species*>& chosen, const std::string& to,
         std::map<std::string, std::string>& options) {
  ContactWish wish;
  wish.other_form = options.count("--other");
  if (options.count("--size")) {
    auto painted = [&](const Larger& larger) {
      // Compared as text, so the value must be written just as the table's number prints: "200",
      // not "200%".
      return std::to_string(larger.percent) == options["--size"];
    };
    auto found = std::find_if(std::begin(LARGER), std::end(LARGER), painted);
    if (found == std::end(LARGER)) return fail("nobody is painted in " + options["--size"] + " %");
    wish.larger = int(found - std::begin(LARGER));
  }
  if (options.count("--scale"))
    wish.scale = std::clamp(std::atoi(options["--scale"].c_str()), 1, 12);
  if (options.count("--clip")) {
    auto named = [&](const Clip& clip) { return clip.name == options["--clip"]; };
    auto found = std::find_if(CLIPS.begin(), CLIPS.end(), named);
    if (found == CLIPS.end()) return fail("there is no clip \"" + options["--clip"] + "\"");
    wish.clip = int(found - CLIPS.begin());
  }
  return write(to, write_png(contact_sheet(chosen, wish))) ? 0 : fail("can't write " + to);
}

// The selected creatures: numbers like "7" and "30-59", and looks to try out, which are appended to
// the list. All creatures if the selection is empty. Throws a std::runtime_error.
std::vector<const Species*> choose(std::vector<Species>& all, std::span<const std::string> words) {
  // Places in the list, counted from 1, with both ends included.
  struct Range {
    size_t from, to;
  };
  std::vector<Range> ranges;
  for (const std::string& word : words) {
    // An equals sign tells a look to try out from a number, since numbers never have one.
    if (word.find('=') != std::string::npos) {
      // The creature before it is the last one of the word before: after "30-59" it is number 59.
      // If the look comes first, it is the last of the whole list. The reference must not be used
      // after the push_back, which may move the list.
      const Species& above = ranges.empty() ? all.back() : all[ranges.back().to - 1];
      all.push_back(try_look(word, above, all.back()));
      // The new look is now the last in the list, so its place equals the list's size.
      ranges.push_back({all.size(), all.size()});
      continue;
    }
    unsigned from = 0, to = 0;
    int read = 0;
    // %n notes how many letters were read. "30-59" yields two numbers and 5 letters, "7" one
    // number and 1 letter. "7x" and "7-" also stop after 1 letter, which is less than their
    // length, and so are refused below.
    if (std::sscanf(word.c_str(), "%u%n-%u%n", &from, &read, &to, &read) == 1) to = from;
    if (read != int(word.size()) || from < 1 || from > to || to > all.size())
      throw std::runtime_error("there is no creature " + word);
    ranges.push_back({from, to});
  }
  if (ranges.empty()) ranges.push_back({1, all.size()});
  // The pointers are taken only now, when the list has stopped growing: an earlier push_back could
  // have moved the creatures. For the same reason the caller must not add to the list while it
  // uses them.
  std::vector<const Species*> chosen;
  for (Range range : ranges)
    for (size_t i = range.from; i <= range.to; ++i) chosen.push_back(&all[i - 1]);
  return chosen;
}

struct Wish {
  std::vector<std::string> words;
  // The default makes sure that run finds a path even if the option is not given.
  std::map<std::string, std::string> options = {{"--rows", "data/vorladex.json"}};
};

Wish read_wish(int count, char** arguments) {
  Wish wish;
  for (int i = 1; i < count; ++i) {
    std::string word = arguments[i];
    if (word.rfind("--", 0) != 0) {
      wish.words.push_back(word);
    } else if (word == "--other") {
      // The mere lookup creates an empty entry, and show asks only whether it exists.
      wish.options[word];
    } else if (word != "--rows" && word != "--clip" && word != "--scale" && word != "--size") {
      throw std::runtime_error("unknown option " + word);
    } else {
      // Takes the next argument as the value whatever it looks like, even with dashes in front. If
      // an option comes twice, the later value stays.
      if (++i == count) throw std::runtime_error(word + " needs a value");
      wish.options[word] = arguments[i];
    }
  }
  return wish;
}

int run(Wish wish) {
  const std::vector<std::string>& words = wish.words;
  std::string deed = words.empty() ? "" : words[0];
  // How many words the deed itself uses: "check" stands alone, the others also name a folder or
  // file. What follows is the selection, and "paint" allows none.
  size_t own_words = deed == "check" ? 1 : 2;
  if ((deed != "paint" && deed != "check" && deed != "show") || words.size() < own_words ||
      (deed == "paint" && words.size() > own_words))
    return fail("creatures paint FOLDER | check [NUMBERS] | show FILE [NUMBERS]; see main.cpp");

  const std::string& path = wish.options["--rows"];
  std::ifstream file(path, std::ios::binary);
  if (!file) return fail("can't read " + path);
  std::string text{std::istreambuf_iterator<char>(file), {}};
  std::vector<std::string> faults;
  std::vector<Species> all = read_rows(text, faults);
  if (faults.empty() && all.empty()) faults.push_back("no creatures at all");
  std::vector<const Species*> chosen;
  if (faults.empty()) {
    // For "paint" no words are left, so this chooses all creatures.
    chosen = choose(all, std::span(words).subspan(own_words));
    // Painting stops at useless words too, before a single sheet is made. For "check" they are
    // looked up in check itself, which prints them with its other findings.
    if (deed == "paint") faults = find_useless_words(all, chosen);
  }
  for (const std::string& fault : faults)
    std::fprintf(stderr, "%s, %s\n", path.c_str(), fault.c_str());
  // Rows with faults lead to no deed at all: nothing has been written up to here.
  if (!faults.empty()) return 1;

  if (deed == "paint") return paint_all(all, words[1]);
  return deed == "check" ? check(all, chosen) : show(chosen, words[1], wish.options);
}

}  // namespace

int main(int count, char** arguments) {
  // Errors thrown for options, creature numbers or looks end here as one message and exit code 1.
  try {
    return run(read_wish(count, arguments));
  } catch (const std::exception& fault) {
    return fail(fault.what());
  }
}

// Paints the sheets of all creatures:
//
//   creatures ROWS FOLDER         the sheets into FOLDER/assets/vorlan and sprite_meta.json
//   creatures ROWS --check        names creatures that look alike, and words that change nothing
//   creatures ROWS --sheet FILE   a picture for looking at them; also
//       [--from N] [--to M] [--dir D|all] [--clip C] [--scale K] [--other]

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <thread>

#include "creatures/alike.h"
#include "creatures/contact.h"
#include "creatures/rows.h"
#include "creatures/sheet.h"
#include "creatures/unheard.h"

namespace {

namespace fs = std::filesystem;

constexpr const char* OPTIONS[] = {"--check", "--sheet", "--from",  "--to",
                                   "--dir",   "--clip",  "--scale", "--other"};

int fail(const std::string& why) {
  std::fprintf(stderr, "creatures: %s\n", why.c_str());
  return 1;
}

bool write(const fs::path& path, const std::string& bytes) {
  std::ofstream file(path, std::ios::binary);
  file.write(bytes.data(), std::streamsize(bytes.size()));
  return bool(file.flush());
}

int paint_all(const std::vector<Species>& all, const char* rows, const fs::path& folder) {
  std::vector<std::string> meta(all.size());
  std::atomic<size_t> next = 0;
  std::atomic<bool> written = true, fits = true;
  auto work = [&] {
    Relief relief;
    for (size_t i = next++; i < all.size(); i = next++) {
      const Species& species = all[i];
      fs::path home = folder / "assets/vorlan" / std::to_string(species.dex);
      std::error_code ignored;  // what can't be made can't be written to
      fs::create_directories(home / "s", ignored);
      SpeciesSheets sheets = paint_species(species.look, relief);
      for (size_t clip = 0; clip < sheets.clips.size(); clip++) {
        std::string file = std::string(CLIPS[clip].name) + ".png";
        if (!write(home / file, sheets.clips[clip].png) ||
            !write(home / "s" / file, sheets.clips[clip].other_png))
          written = false;
      }
      if (sheets.shrunk < .9f) {
        std::fprintf(stderr, "%s, line %d: %s is too large: only %d %% of it fit into a frame\n",
                     rows, species.line, species.name.c_str(), int(sheets.shrunk * 100));
        fits = false;
      }
      meta[i] = '"' + std::to_string(species.dex) + "\":" + sprite_meta(species.look, sheets);
    }
  };
  std::vector<std::thread> workers;
  for (unsigned i = 1; i < std::max(1u, std::thread::hardware_concurrency()); i++)
    workers.emplace_back(work);
  work();
  for (std::thread& worker : workers) worker.join();

  if (!fits) return 1;

  std::string json = "{\n";
  for (size_t i = 0; i < meta.size(); i++) json += meta[i] + (i + 1 < meta.size() ? ",\n" : "\n");
  std::error_code ignored;
  fs::create_directories(folder / "data", ignored);
  if (!written || !write(folder / "data/sprite_meta.json", json + "}\n"))
    return fail("could not write all files into " + folder.string());
  return 0;
}

}  // namespace

int main(int count, char** words) {
  if (count < 3) return fail("creatures ROWS FOLDER | --check | --sheet FILE [...]; see main.cpp");
  std::ifstream file(words[1], std::ios::binary);
  if (!file) return fail(std::string("can't read ") + words[1]);
  std::string text{std::istreambuf_iterator<char>(file), {}};

  std::map<std::string, std::string> options;
  bool painting = count == 3 && std::strncmp(words[2], "--", 2);
  for (int i = 2; i < count && !painting; i++) {
    if (std::find(std::begin(OPTIONS), std::end(OPTIONS), std::string(words[i])) ==
        std::end(OPTIONS))
      return fail(std::string("unknown option ") + words[i]);
    bool valued = i + 1 < count && std::strncmp(words[i + 1], "--", 2);
    options[words[i]] = valued ? words[i + 1] : "";
    i += valued;
  }

  std::vector<std::string> faults;
  std::vector<Species> all = read_rows(text, faults);
  if (painting && faults.empty()) faults = find_unheard_words(all);
  for (const std::string& fault : faults) std::fprintf(stderr, "%s, %s\n", words[1], fault.c_str());
  if (painting && !faults.empty()) return 1;
  if (all.empty()) return fail(std::string("no creatures in ") + words[1]);
  if (painting) return paint_all(all, words[1], words[2]);

  auto number = [&](const char* key, int otherwise) {
    return options.count(key) ? std::atoi(options[key].c_str()) : otherwise;
  };
  int from = number("--from", 1), to = number("--to", 1 << 20);
  std::vector<Species> chosen;
  for (const Species& species : all)
    if (species.dex >= from && species.dex <= to) chosen.push_back(species);
  if (chosen.empty()) return fail("no creature has such a number");

  if (options.count("--check")) {
    for (const std::string& pair : find_look_alikes(chosen)) std::printf("%s\n", pair.c_str());
    for (const std::string& word : find_unheard_words(chosen)) std::printf("%s\n", word.c_str());
    return faults.empty() ? 0 : 1;
  }
  if (options["--sheet"].empty()) return fail("--sheet needs a file");
  ContactWish wish;
  wish.direction = number("--dir", 1);
  if (options["--dir"] == "all") wish.direction = -1;
  wish.scale = std::clamp(number("--scale", 3), 1, 12);
  wish.other_form = options.count("--other");
  if (options.count("--clip")) {
    auto named = [&](const Clip& clip) { return clip.name == options["--clip"]; };
    auto found = std::find_if(CLIPS.begin(), CLIPS.end(), named);
    if (found == CLIPS.end()) return fail("there is no clip \"" + options["--clip"] + "\"");
    wish.clip = int(found - CLIPS.begin());
  }
  return write(options["--sheet"], write_png(contact_sheet(chosen, wish)))
             ? 0
             : fail("can't write the sheet");
}

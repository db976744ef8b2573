/*
 * Reports the words in a creature's row that could be struck out without changing a picture. For
 * each word a chosen row says itself, the look is rebuilt without it, compared as a value, and if
 * it differs both looks are painted and compared colour by colour. The rows are spread over the
 * cores, each call working with the Relief handed to it, and the messages keep the order of the
 * chosen rows.
 */
#include "creatures/useless_words.h"

#include "creatures/on_all_cores.h"
#include "creatures/sheet.h"

namespace {

// A look with its colours in both forms.
struct Painted {
  // A reference, so the look has to outlive this object.
  const Look& look;
  std::array<Colouring, 2> forms = {colour_of(look, false), colour_of(look, true)};
};

bool same_picture(const Painted& a, const Painted& b, ClipId clip, int frame, int direction,
                  Relief& relief) {
  Plate one = paint(a.look, relief, clip, frame, direction),
        two = paint(b.look, relief, clip, frame, direction);
  // Sizes are settled first, because the loop below reads both ink arrays with one index.
  if (one.w != two.w || one.h != two.h || one.foot_x != two.foot_x || one.foot_y != two.foot_y)
    return false;
  // Inks are compared by the colours they lead to, so two different inks of the same colour count
  // as equal, provided that they agree in both forms.
  for (size_t i = 0; i < one.inks.size(); ++i)
    for (size_t form = 0; form < 2; ++form)
      if (a.forms[form][one.inks[i]] != b.forms[form][two.inks[i]]) return false;
  return true;
}

bool same_pictures(const Look& a, const Look& b, Relief& relief) {
  Painted one{a}, two{b};
  for (int i = 0; i < CLIP_COUNT; ++i) {
    ClipId clip = ClipId(i);
    // A different tempo counts as a visible change even if the frames are alike.
    if (ticks_of(a, clip) != ticks_of(b, clip)) return false;
    for (int frame = 0; frame < CLIPS[clip].frames(); ++frame)
      for (int direction = 0; direction <= DIRECTIONS / 2; ++direction)  // the others mirror them
        if (!same_picture(one, two, clip, frame, direction, relief)) return false;
  }
  return true;
}

// Whether the creature would look different without the word, in its own line or the one above.
bool changes(const Species& species, const std::string& key, const Species* above, Relief& relief) {
  // A copy, in which the word gives way to that of the row above, if there is one, or else
  // vanishes.
  auto words = species.words;
  words.erase(key);
  bool repeats = above && above->words.count(key);
  if (repeats) words[key] = above->words.at(key);
  if (key == "col" && !words.count(key)) return true;  // every creature has one
  Look without = read_look(species.build, words);
  if (without == species.look) return !repeats;  // what the build has anyway may be said
  return !same_pictures(without, species.look, relief);
}

std::string useless_words(const std::vector<Species>& all, size_t i, Relief& relief) {
  const Species& author = all[i];
  // Row numbers in `copied` start at 1 and 0 means none, so 3 stands for all[2].
  const Species* above = author.copied ? &all[size_t(author.copied) - 1] : nullptr;
  std::string found;
  for (const auto& [key, word] : author.words) {
    if (word.line != author.line) continue;
    // It may be intended for rows that copy this one.
    bool has_effect = false;
    // Tries the row itself and then the rows after it, up to the first that lacks the word or has
    // it from another line. One row in which it matters is enough to keep it.
    for (size_t j = i; j < all.size() && !has_effect; ++j) {
      auto copied = all[j].words.find(key);
      if (copied == all[j].words.end() || copied->second.line != word.line) break;
      has_effect = changes(all[j], key, above, relief);
    }
    if (!has_effect) found += (found.empty() ? "\"" : ", \"") + word.text + '"';
  }
  if (found.empty()) return found;
  return "line " + std::to_string(author.line) + ": " + author.name + ": " + found +
         " changes nothing";
}

}  // namespace

std::vector<std::string> find_useless_words(const std::vector<Species>& all,
                                            const std::vector<const Species*>& chosen) {
  std::vector<std::string> found(chosen.size());
  on_all_cores(chosen.size(), [&](size_t i, Relief& relief) {
    // The subtraction turns the pointer into an index, which requires that it points into `all`.
    // Each call writes its own element of `found`, so no lock is needed.
    found[i] = useless_words(all, size_t(chosen[i] - all.data()), relief);
  });
  std::erase(found, "");
  return found;
}

/*
 * Reads the effects from a text file, and renders one of them into a wave. A line "effect NAME"
 * begins an effect, and the lines below it add its layers. To play it, the layers are mixed into
 * one wave, the room is added, and the loudness is set before the end is trimmed.
 */
#include "sound/effect.h"

#include <set>

#include "sound/master.h"
#include "sound/measure.h"
#include "sound/space.h"

namespace {

Effect read_head(Line& line) {
  line.word("");
  Effect effect;
  effect.place = line.place();
  effect.name = line.word("the effect's name");
  while (line.more()) {
    std::string word = line.word("");
    if (word == "loud") {
      effect.loud = line.number("the loudness");
    } else if (word == "room") {
      effect.room = line.number("the room's share");
      effect.room_seconds = line.number("the room's length");
    } else {
      line.fail("\"" + word + "\" is no setting of an effect");
    }
  }
  return effect;
}

void add_note(const SoundLayer& layer, const Note& note, float seconds, Random& chance, Wave& out) {
  size_t at = size_t(seconds * RATE);
  out.resize(std::max(out.size(), at + samples_of(layer, note)));
  play(layer, note, chance, out, at);
}

void add_layer(const SoundLayer& layer, Random& chance, Wave& out) {
  // Without written notes, the layer sounds once with the default note.
  if (layer.notes.empty()) return add_note(layer, {}, layer.at, chance, out);
  Note note;
  for (size_t i = 0; i < layer.notes.size(); ++i) {
    note.hz = layer.notes[i];
    // A pitch of 0 is a rest: it is silent, but still takes its time and its share of the fading.
    if (note.hz > 0) add_note(layer, note, layer.at + layer.every * float(i), chance, out);
    note.strength += decibels_of(layer.fade);
  }
}

// Cuts off the inaudible end.
void trim(Wave& wave) {
  size_t n = wave.size();
  while (n > 1 && std::abs(wave.left[n - 1]) + std::abs(wave.right[n - 1]) < .0006f) --n;
  wave.resize(n);
  // The last .01 seconds go down to 0, so that the cut doesn't click.
  size_t fade = std::min(n, size_t(.01f * RATE));
  for (size_t i = 0; i < fade; ++i) {
    wave.left[n - 1 - i] *= float(i) / float(fade);
    wave.right[n - 1 - i] *= float(i) / float(fade);
  }
}

}  // namespace

std::vector<Effect> read_effects(const std::string& path) {
  std::vector<Effect> effects;
  std::set<std::string> names;
  for (Line& line : read_lines(path)) {
    if (line.peek() == "effect") {
      effects.push_back(read_head(line));
      if (!names.insert(effects.back().name).second)
        line.fail("there already is an effect \"" + effects.back().name + "\"");
    } else if (effects.empty()) {
      line.fail("a layer needs a line \"effect NAME\" above it");
    } else {
      effects.back().layers.push_back(read_layer({}, line));
      // read_layer() accepts a length of 0, but nothing else would end a layer here.
      if (effects.back().layers.back().length <= 0)
        line.fail("the layer needs a length: for SECONDS");
    }
  }
  return effects;
}

Wave play(const Effect& effect) {
  // Seeded by the name, so an effect keeps its sound. The layers share the generator, so their
  // order matters.
  Random chance(hash_text(effect.name));
  Wave dry;
  for (const SoundLayer& layer : effect.layers) add_layer(layer, chance, dry);
  if (effect.room > 0) {
    // Makes space for the room to ring on after the last layer.
    dry.resize(dry.size() + size_t(effect.room_seconds * RATE));
    Wave wet = dry;
    Room room(effect.room_seconds, .5f);
    run_round(room, wet, 0);
    dry.add(wet, effect.room);
  }
  master_effect(dry, effect.loud);
  trim(dry);
  return dry;
}

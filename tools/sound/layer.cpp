/*
 * Reads the description of a sound layer: a source, followed by settings in the form of a name and
 * its values. Each name is looked up in a table of small functions, which take their values off
 * the line and store them in the layer. read_layer() then checks the limits and fills in the parts
 * of the envelope that weren't given. along() reads values off the paths that are written like
 * "800>200".
 */
#include "sound/layer.h"

#include <cmath>
#include <map>

#include "sound/pitch.h"

namespace {

// A "." gives 0, a word that begins with A to G is read as a note, and everything else must be a
// number in hertz.
float read_hz(const std::string& word, const Line& line) {
  if (word == ".") return 0;
  if (word[0] < 'A' || word[0] > 'G') return to_number(word, line);
  int octave = -1;
  return hz_of(float(read_note(word, octave, line)));
}

// "800>200" becomes the points 800 and 200. Each must be above 0, because along() divides by them
// and takes powers of their ratios. A "." is therefore refused here, though it is allowed among
// the notes.
Path read_path(Line& line, const std::string& what) {
  Path path;
  for (const std::string& word : split(line.word(what), '>')) {
    path.push_back(read_hz(word, line));
    if (path.back() <= 0) line.fail(what + " must be above 0");
  }
  return path;
}

void add_filter(SoundLayer& layer, Line& line, Keep keep) {
  FilterSetting filter;
  filter.keep = keep;
  filter.corner = read_path(line, "the filter's corner");
  layer.filters.push_back(filter);
}

// These settings change the filter named last, so the order of words on a line matters: in "low
// 800 q 2 high 100" the q belongs to the low filter.
FilterSetting& last_filter(SoundLayer& layer, const Line& line) {
  if (layer.filters.empty()) line.fail("q, steep, sweep and track belong behind a filter");
  return layer.filters.back();
}

using Setting = void (*)(SoundLayer&, Line&);

// The table is built at the first call and then kept. An entry must take exactly its own values
// off the line, because the next word is read as a setting's name again. Values read with
// number_or() may be left out.
const std::map<std::string, Setting>& settings() {
  static const std::map<std::string, Setting> table = {
      {"level", [](SoundLayer& l, Line& t) { l.level = t.number("the level"); }},
      {"pan", [](SoundLayer& l, Line& t) { l.pan = t.number("the side"); }},
      {"at", [](SoundLayer& l, Line& t) { l.at = t.number("the start"); }},
      {"for", [](SoundLayer& l, Line& t) { l.length = t.number("the length"); }},
      {"pitch", [](SoundLayer& l, Line& t) { l.pitch = read_path(t, "the pitch"); }},
      {"notes",
       [](SoundLayer& l, Line& t) {
         // Notes are appended, so a second "notes" on the same line continues the first.
         for (const std::string& word : split(t.word("the notes"), ','))
           l.notes.push_back(read_hz(word, t));
       }},
      {"every", [](SoundLayer& l, Line& t) { l.every = t.number("the time between notes"); }},
      {"fade", [](SoundLayer& l, Line& t) { l.fade = t.number("the fading"); }},
      {"ratio", [](SoundLayer& l, Line& t) { l.ratio = t.number("the ratio"); }},
      {"cents", [](SoundLayer& l, Line& t) { l.cents = t.number("the detuning"); }},
      {"wide",
       [](SoundLayer& l, Line& t) {
         // The fraction is cut off before the check, so .9 copies become 0 and are refused.
         l.copies = int(t.number("the number of copies"));
         l.spread = t.number("the copies' detuning");
         l.width = t.number_or(0);
         if (l.copies < 1 || l.copies > 16) t.fail("there can be 1 to 16 copies");
       }},
      {"duty", [](SoundLayer& l, Line& t) { l.duty = t.number("the duty") / 100; }},
      {"pwm",
       [](SoundLayer& l, Line& t) {
         l.duty_rate = t.number("the rate");
         // Written in percent and kept as a share, like the duty: 25 becomes .25.
         l.duty_depth = t.number("the depth") / 100;
       }},
      {"fm",
       [](SoundLayer& l, Line& t) {
         l.fm_ratio = t.number("the ratio");
         l.fm_index = t.number("the strength");
         l.fm_decay = t.number_or(0);
         l.fm_floor = t.number_or(0);
       }},
      {"ring", [](SoundLayer& l, Line& t) { l.ring = t.number("the ringing"); }},
      {"damp", [](SoundLayer& l, Line& t) { l.damp = t.number("the damping"); }},
      {"grit", [](SoundLayer& l, Line& t) { l.grit = read_path(t, "the grit"); }},
      {"attack", [](SoundLayer& l, Line& t) { l.attack = t.number("the attack"); }},
      {"hold", [](SoundLayer& l, Line& t) { l.hold = t.number("the hold"); }},
      {"decay", [](SoundLayer& l, Line& t) { l.decay = t.number("the decay"); }},
      {"sustain", [](SoundLayer& l, Line& t) { l.sustain = t.number("the sustained level"); }},
      {"release", [](SoundLayer& l, Line& t) { l.release = t.number("the release"); }},
      {"vib",
       [](SoundLayer& l, Line& t) {
         l.vibrato_rate = t.number("the rate");
         l.vibrato_depth = t.number("the depth");
         l.vibrato_delay = t.number_or(0);
       }},
      {"trem",
       [](SoundLayer& l, Line& t) {
         l.tremolo_rate = t.number("the rate");
         l.tremolo_depth = t.number("the depth");
       }},
      {"drift",
       [](SoundLayer& l, Line& t) {
         l.drift_cents = t.number("the cents");
         l.drift_level = t.number_or(0);
       }},
      {"swell", [](SoundLayer& l, Line& t) { l.swell = t.number("the swell"); }},
      {"drive", [](SoundLayer& l, Line& t) { l.drive = t.number("the drive"); }},
      {"low", [](SoundLayer& l, Line& t) { add_filter(l, t, Keep::low); }},
      {"high", [](SoundLayer& l, Line& t) { add_filter(l, t, Keep::high); }},
      {"band", [](SoundLayer& l, Line& t) { add_filter(l, t, Keep::band); }},
      {"q", [](SoundLayer& l, Line& t) { last_filter(l, t).q = std::max(.1f, t.number("q")); }},
      {"steep", [](SoundLayer& l, Line& t) { last_filter(l, t).steep = true; }},
      {"sweep",
       [](SoundLayer& l, Line& t) { last_filter(l, t).sweep = t.number("the sweep's time"); }},
      {"track", [](SoundLayer& l, Line& t) { last_filter(l, t).track = t.number("the tracking"); }},
  };
  return table;
}

}  // namespace

// Goes from point to point by equal ratios instead of equal differences, which suits pitches:
// halfway from 800 to 200 is 400, not 500. The points are spread evenly over t from 0 to 1, so
// with three of them .75 lies halfway between the last two. The path must not be empty; a single
// point gives a constant value.
float along(const Path& path, float t) {
  float place = std::clamp(t, 0.f, 1.f) * float(path.size() - 1);
  size_t i = std::min(size_t(place), path.size() - 1);
  if (i + 1 >= path.size()) return path.back();
  return path[i] * std::pow(path[i + 1] / path[i], place - float(i));
}

// An unknown word returns false and leaves the layer and the line untouched, so the caller can try
// it as something else or report it.
bool read_setting(SoundLayer& layer, const std::string& word, Line& line) {
  auto setting = settings().find(word);
  if (setting == settings().end()) return false;
  setting->second(layer, line);
  return true;
}

// The layer passed in supplies the starting values, and the line changes only what it names. A
// name that settings() doesn't know is an error here.
SoundLayer read_layer(SoundLayer layer, Line& line) {
  static const std::map<std::string, SoundLayer::Source> sources = {
      {"saw", SoundLayer::Source::saw},     {"tri", SoundLayer::Source::tri},
      {"pulse", SoundLayer::Source::pulse}, {"sine", SoundLayer::Source::sine},
      {"pluck", SoundLayer::Source::pluck}, {"noise", SoundLayer::Source::noise}};
  std::string name = line.word("the source");
  auto source = sources.find(name);
  if (source == sources.end())
    line.fail("\"" + name + "\" is no source: saw, tri, pulse, sine, pluck or noise");
  layer.source = source->second;
  while (line.more()) {
    std::string word = line.word("");
    if (!read_setting(layer, word, line)) line.fail("\"" + word + "\" is no setting of a layer");
  }
  // A length of 0 is let through, and means that none was given; the decay below then has a fixed
  // default.
  if (layer.at < 0 || layer.length < 0 || layer.length > 30 || layer.release < 0)
    line.fail("times must not be negative, nor longer than 30 seconds");
  if (layer.ratio <= 0 || layer.ratio > 32) line.fail("the ratio must be between 0 and 32");
  // Without other words a sound dies away over its whole length, and a string rings by itself.
  if (layer.sustain < 0) layer.sustain = layer.source == SoundLayer::Source::pluck ? 1 : 0;
  // A negative decay means that none was written. It gets what attack and hold leave of the
  // length: .5 seconds with an attack of .01 and a hold of .09 leave .4. Without a length it is .3
  // seconds.
  if (layer.decay < 0)
    layer.decay = layer.length > 0 ? layer.length - layer.attack - layer.hold : .3f;
  layer.attack = std::max(layer.attack, .0007f);  // a shorter one clicks
  // Also catches the negative rest that comes out when attack and hold are longer than the sound.
  layer.decay = std::max(layer.decay, .004f);
  return layer;
}

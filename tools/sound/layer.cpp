#include "sound/layer.h"

#include <cmath>
#include <map>

#include "sound/pitch.h"

namespace {

float read_hz(const std::string& word, const Line& line) {
  if (word == ".") return 0;
  if (word[0] < 'A' || word[0] > 'G') return to_number(word, line);
  int octave = -1;
  return hz_of(float(read_note(word, octave, line)));
}

Path read_path(Line& line, const std::string& what) {
  Path path;
  for (const std::string& word : split(line.word(what), '>')) {
    path.push_back(read_hz(word, line));
    if (path.back() <= 0) line.fail(what + " must be above 0");
  }
  return path;
}

void add_filter(Layer& layer, Line& line, Keep keep) {
  FilterSetting filter;
  filter.keep = keep;
  filter.corner = read_path(line, "the filter's corner");
  layer.filters.push_back(filter);
}

FilterSetting& last_filter(Layer& layer, const Line& line) {
  if (layer.filters.empty()) line.fail("q, steep, sweep and track belong behind a filter");
  return layer.filters.back();
}

using Setting = void (*)(Layer&, Line&);

const std::map<std::string, Setting>& settings() {
  static const std::map<std::string, Setting> table = {
      {"level", [](Layer& l, Line& t) { l.level = t.number("the level"); }},
      {"pan", [](Layer& l, Line& t) { l.pan = t.number("the side"); }},
      {"at", [](Layer& l, Line& t) { l.at = t.number("the start"); }},
      {"for", [](Layer& l, Line& t) { l.length = t.number("the length"); }},
      {"pitch", [](Layer& l, Line& t) { l.pitch = read_path(t, "the pitch"); }},
      {"notes",
       [](Layer& l, Line& t) {
         for (const std::string& word : split(t.word("the notes"), ','))
           l.notes.push_back(read_hz(word, t));
       }},
      {"every", [](Layer& l, Line& t) { l.every = t.number("the time between notes"); }},
      {"fade", [](Layer& l, Line& t) { l.fade = t.number("the fading"); }},
      {"ratio", [](Layer& l, Line& t) { l.ratio = t.number("the ratio"); }},
      {"cents", [](Layer& l, Line& t) { l.cents = t.number("the detuning"); }},
      {"wide",
       [](Layer& l, Line& t) {
         l.copies = int(t.number("the number of copies"));
         l.spread = t.number("the copies' detuning");
         l.width = t.number_or(0);
         if (l.copies < 1 || l.copies > 16) t.fail("there can be 1 to 16 copies");
       }},
      {"duty", [](Layer& l, Line& t) { l.duty = t.number("the duty") / 100; }},
      {"pwm",
       [](Layer& l, Line& t) {
         l.duty_rate = t.number("the rate");
         l.duty_depth = t.number("the depth") / 100;
       }},
      {"fm",
       [](Layer& l, Line& t) {
         l.fm_ratio = t.number("the ratio");
         l.fm_index = t.number("the strength");
         l.fm_decay = t.number_or(0);
         l.fm_floor = t.number_or(0);
       }},
      {"ring", [](Layer& l, Line& t) { l.ring = t.number("the ringing"); }},
      {"damp", [](Layer& l, Line& t) { l.damp = t.number("the damping"); }},
      {"grit", [](Layer& l, Line& t) { l.grit = read_path(t, "the grit"); }},
      {"attack", [](Layer& l, Line& t) { l.attack = t.number("the attack"); }},
      {"hold", [](Layer& l, Line& t) { l.hold = t.number("the hold"); }},
      {"decay", [](Layer& l, Line& t) { l.decay = t.number("the decay"); }},
      {"sustain", [](Layer& l, Line& t) { l.sustain = t.number("the sustained level"); }},
      {"release", [](Layer& l, Line& t) { l.release = t.number("the release"); }},
      {"vib",
       [](Layer& l, Line& t) {
         l.vibrato_rate = t.number("the rate");
         l.vibrato_depth = t.number("the depth");
         l.vibrato_delay = t.number_or(0);
       }},
      {"trem",
       [](Layer& l, Line& t) {
         l.tremolo_rate = t.number("the rate");
         l.tremolo_depth = t.number("the depth");
       }},
      {"drift",
       [](Layer& l, Line& t) {
         l.drift_cents = t.number("the cents");
         l.drift_level = t.number_or(0);
       }},
      {"swell", [](Layer& l, Line& t) { l.swell = t.number("the swell"); }},
      {"drive", [](Layer& l, Line& t) { l.drive = t.number("the drive"); }},
      {"low", [](Layer& l, Line& t) { add_filter(l, t, Keep::low); }},
      {"high", [](Layer& l, Line& t) { add_filter(l, t, Keep::high); }},
      {"band", [](Layer& l, Line& t) { add_filter(l, t, Keep::band); }},
      {"q", [](Layer& l, Line& t) { last_filter(l, t).q = std::max(.1f, t.number("q")); }},
      {"steep", [](Layer& l, Line& t) { last_filter(l, t).steep = true; }},
      {"sweep", [](Layer& l, Line& t) { last_filter(l, t).sweep = t.number("the sweep's time"); }},
      {"track", [](Layer& l, Line& t) { last_filter(l, t).track = t.number("the tracking"); }},
  };
  return table;
}

}  // namespace

float along(const Path& path, float t) {
  float place = std::clamp(t, 0.f, 1.f) * float(path.size() - 1);
  size_t i = std::min(size_t(place), path.size() - 1);
  if (i + 1 >= path.size()) return path.back();
  return path[i] * std::pow(path[i + 1] / path[i], place - float(i));
}

bool read_setting(Layer& layer, const std::string& word, Line& line) {
  auto setting = settings().find(word);
  if (setting == settings().end()) return false;
  setting->second(layer, line);
  return true;
}

Layer read_layer(Layer layer, Line& line) {
  static const std::map<std::string, Layer::Source> sources = {
      {"saw", Layer::Source::saw},     {"tri", Layer::Source::tri},
      {"pulse", Layer::Source::pulse}, {"sine", Layer::Source::sine},
      {"pluck", Layer::Source::pluck}, {"noise", Layer::Source::noise}};
  std::string name = line.word("the source");
  auto source = sources.find(name);
  if (source == sources.end())
    line.fail("\"" + name + "\" is no source: saw, tri, pulse, sine, pluck or noise");
  layer.source = source->second;
  while (line.more()) {
    std::string word = line.word("");
    if (!read_setting(layer, word, line)) line.fail("\"" + word + "\" is no setting of a layer");
  }
  if (layer.at < 0 || layer.length < 0 || layer.length > 30 || layer.release < 0)
    line.fail("times must not be negative, nor longer than 30 seconds");
  if (layer.ratio <= 0 || layer.ratio > 32) line.fail("the ratio must be between 0 and 32");
  // Without other words a sound dies away over its whole length, and a string rings by itself.
  if (layer.sustain < 0) layer.sustain = layer.source == Layer::Source::pluck ? 1 : 0;
  if (layer.decay < 0)
    layer.decay = layer.length > 0 ? layer.length - layer.attack - layer.hold : .3f;
  layer.attack = std::max(layer.attack, .0007f);  // a shorter one clicks
  layer.decay = std::max(layer.decay, .004f);
  return layer;
}

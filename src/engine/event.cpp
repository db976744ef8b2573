/*
 * Turns a written script of input into timed events, one line at a time. `read_events` strips
 * comments, reads the time and hands the rest of the line to `read_event`, which looks up the name
 * in `WORDS` and takes the arguments its entry asks for. The first fault ends the reading; the
 * events before it are still returned beside the message.
 */
#include "engine/event.h"

#include <SDL_keyboard.h>

#include <algorithm>
#include <cstring>
#include <sstream>

namespace {

struct Word {
  const char* name;
  EventKind kind;
  // The arguments: k key, t text, p position, n number (finger, button or gamepad axis), v value
  const char* wants;
};

// Kinds without a row, such as `composing` or `resized`, can't be scripted: their names give
// "there is no event".
constexpr Word WORDS[] = {
    {"key_down", EventKind::key_down, "k"},
    {"key_up", EventKind::key_up, "k"},
    {"text", EventKind::text, "t"},
    {"touch_down", EventKind::touch_down, "p"},
    {"touch_move", EventKind::touch_move, "p"},
    {"touch_up", EventKind::touch_up, "p"},
    {"touch_cancel", EventKind::touch_cancel, "p"},
    {"mouse_down", EventKind::mouse_down, "pn"},
    {"mouse_up", EventKind::mouse_up, "pn"},
    {"mouse_move", EventKind::mouse_move, "p"},
    {"wheel", EventKind::wheel, "v"},
    {"pad_down", EventKind::pad_down, "n"},
    {"pad_up", EventKind::pad_up, "n"},
    {"pad_axis", EventKind::pad_axis, "nv"},
    {"pad_added", EventKind::pad_added, ""},
    {"pad_removed", EventKind::pad_removed, ""},
    {"back", EventKind::back, ""},
    {"focus_lost", EventKind::focus_lost, ""},
    {"focus_gained", EventKind::focus_gained, ""},
    {"covered", EventKind::covered, ""},
    {"background", EventKind::background, ""},
    {"foreground", EventKind::foreground, ""},
    {"graphics_lost", EventKind::graphics_lost, ""},
    {"quit", EventKind::quit, ""},
};

// Key names with spaces ("Left Shift") are written with underscores.
bool find_key(std::string name, Event& event) {
  std::replace(name.begin(), name.end(), '_', ' ');
  SDL_Scancode place = SDL_GetScancodeFromName(name.c_str());
  event.key = place;
  event.letter = SDL_GetKeyFromName(name.c_str());  // always from an English keyboard layout
  // The scancode alone decides: a name without one is refused even if it has a keycode.
  return place != SDL_SCANCODE_UNKNOWN;
}

bool read_text(std::istream& in, Event& event) {
  std::string text;
  // Takes the rest of the line, spaces included, so no `finger` or `pad` can follow a text.
  std::getline(in >> std::ws, text);
  // The last of the 32 bytes must stay 0 to end the text, so at most 31 can be typed at once.
  if (text.empty() || text.size() >= event.text.size()) return false;
  std::memcpy(event.text.data(), text.data(), text.size());
  return true;
}

// Returns an error message, or an empty text.
std::string read_event(std::istream& in, Event& event) {
  std::string name;
  in >> name;
  auto word = std::find_if(std::begin(WORDS), std::end(WORDS),
                           [&](const Word& w) { return name == w.name; });
  if (word == std::end(WORDS)) return "there is no event \"" + name + "\"";
  event.kind = word->kind;
  // Arguments are read in the order of the letters: "pad_axis 0 -0.8" wants "nv", so `button`
  // becomes 0 and `value` -0.8.
  for (const char* want = word->wants; *want; ++want) {
    std::string key;
    bool good = *want == 'k'   ? bool(in >> key)
                : *want == 't' ? read_text(in, event)
                : *want == 'p' ? bool(in >> event.at.x >> event.at.y)
                : *want == 'n' ? bool(in >> event.button)
                               : bool(in >> event.value);
    if (!good) return "\"" + name + "\" lacks what belongs to it";
    if (!key.empty() && !find_key(key, event)) return "there is no key \"" + key + "\"";
  }
  if (event.kind == EventKind::wheel) event.by = {0, event.value};
  // Optional pairs at the end, in any order. A word without its number is refused, too.
  for (std::string extra; in >> extra;) {
    int* number = extra == "finger" ? &event.finger : extra == "pad" ? &event.pad : nullptr;
    if (!number || !(in >> *number)) return "\"" + extra + "\" is not understood";
  }
  return "";
}

}  // namespace

WrittenEvents read_events(const std::string& text) {
  WrittenEvents written;
  std::istringstream lines(text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    // This also cuts a typed text at its first "#".
    line.erase(std::find(line.begin(), line.end(), '#'), line.end());
    std::istringstream in(line);
    // Blank lines are skipped but counted, so that a fault names the right line of the script.
    if ((in >> std::ws).eof()) continue;
    TimedEvent timed;
    std::string fault =
        in >> timed.time ? read_event(in, timed.event) : "a line begins with its time";
    // Equal times are allowed and keep the order of their lines.
    if (fault.empty() && !written.events.empty() && timed.time < written.events.back().time)
      fault = "it comes before the line above";
    if (!fault.empty()) {
      written.fault = "line " + std::to_string(number) + ": " + fault;
      return written;
    }
    written.events.push_back(timed);
  }
  return written;
}

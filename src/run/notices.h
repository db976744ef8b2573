#pragma once

// What a run tells its player in words: numbers and short texts that rise where something happened,
// a line at the top, large titles, and toasts. All texts are translated, filled in and copied.

#include <string>
#include <vector>

#include "engine/format.h"
#include "kit/toast.h"
#include "stage/creature.h"

struct Run;

// A line at the top, for as long as it is worth knowing. Several take turns, and who would have to
// wait longer than that never shows.
void say(Run& run, std::string_view text, float seconds = 2.6f);
// The same, but any other line takes its place at once.
void mention(Run& run, std::string_view text);
void unsay(Run& run, std::string_view text);  // it is no longer true
std::string_view said(const Run& run);        // just now; may be empty

// `at` is the middle of its foot in the world. From `LOUD` on it always shows, however many do.
constexpr int LOUD = 24;
void float_text(Run& run, Vec2 at, std::string_view text, Colour colour, int size = 18);
// Only if the player wants to see numbers. `sign` stands in front of it. Numbers that would cover
// one another are summed up, but for what the player loses.
void float_number(Run& run, Vec2 at, double number, Colour colour, int size = 18, char sign = 0);

// Large titles wait for one another, and for toasts.
struct Headline {
  std::string title;
  std::string line = {};  // smaller
  Colour colour = {};
  float seconds = 3.2f;
  bool alarm = false;  // in a box that leaves the fight in sight, else across the whole screen
  Creature who = {};   // its face is beside an alarm
  PictureId banner = NO_PICTURE;  // a wide picture behind the words
};
void headline(Run& run, Headline next);

void toast(Run& run, Toast next);

constexpr float FLOATER_SECONDS = 0.7f;

struct Floater {
  Filled text = {};
  Vec2 at = {};
  Colour colour = {};
  float size = 0;      // units
  double number = 0;   // that the text tells …
  char sign = 0;       // … with this in front
  bool plain = false;  // without an outline, for slow devices
  float age = 0;
};

struct Line {
  std::string text;
  float left = 0;  // seconds
  bool gives_way = false;
};

struct Notices {
  std::vector<Floater> floaters;
  std::vector<Line> lines;            // the first one shows
  float line_t = 0;                   // how long it has shown
  std::vector<Headline> headlines;    // the first one shows
  std::vector<Toast> toasts;          // the same
  float headline_t = 0, toast_t = 0;  // how long it has shown
};

// A title or toast shows, where lines stand otherwise: those wait for it.
bool is_titled(const Run& run);
void end_local_notices(Run& run);  // floating texts and alarms: what they told of is out of sight
void update_titles(Run& run, float dt);  // lines and headlines: they stand still under cards
void update_toasts(Run& run, float dt);
void update_floaters(Run& run, float dt);

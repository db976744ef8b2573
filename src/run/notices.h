#pragma once

// Messages to the player during a run: floating numbers and texts, a line at the top, large titles,
// and toasts. All texts must be translated and filled in already; they are copied.

#include <string>
#include <vector>

#include "engine/format.h"
#include "kit/icons.h"
#include "kit/toast.h"
#include "stage/creature.h"

struct Run;

// Shows a line at the top for this many seconds. Several lines take turns; one that would have to
// wait longer than its duration is dropped.
void say(Run& run, std::string_view text, float seconds = 2.6f);
// The same, but any other line replaces it at once.
void mention(Run& run, std::string_view text);
void unsay(Run& run, std::string_view text);  // removes a line that is no longer true
std::string_view said(const Run& run);        // the current line; may be empty

// `at` is the centre of its lower edge in the world. Texts of size `LOUD` or more are always shown,
// however many there are.
constexpr int LOUD = 24;
void float_text(Run& run, Vec2 at, std::string_view text, Colour colour, int size = 18);
// A word for a status effect. When it hits many creatures in quick succession, only the first one
// shows the word, the others show its icon.
void float_word(Run& run, Vec2 at, std::string_view word, Colour colour, const Icon& sign);
// Shown only if damage numbers are switched on. `sign` is put in front. Overlapping numbers are
// added up, except damage to the player.
void float_number(Run& run, Vec2 at, double number, Colour colour, int size = 18, char sign = 0);

// Large titles are queued, also behind toasts.
struct Headline {
  std::string title;
  std::string line = {};  // smaller
  Colour colour = {};
  float seconds = 3.2f;
  bool alarm = false;  // in a small box that leaves the fight in view, not across the whole screen
  Creature who = {};   // its portrait is shown beside an alarm
  PictureId banner = NO_PICTURE;  // a wide picture behind the text
};
void headline(Run& run, Headline next);

void toast(Run& run, Toast next);

constexpr float FLOATER_SECONDS = 0.7f;

struct Floater {
  Filled text = {};
  const Icon* picture = nullptr;  // in its place
  Vec2 at = {};
  Colour colour = {};
  float size = 0;      // units
  double number = 0;   // that the text shows …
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
  std::vector<Line> lines;            // the first one is visible
  float line_t = 0;                   // how long it has shown
  std::vector<Headline> headlines;    // the first one is visible
  std::vector<Toast> toasts;          // the same
  float headline_t = 0, toast_t = 0;  // how long it has shown
};

// A title or toast is visible at the place of the lines, which have to wait.
bool is_titled(const Run& run);
void end_local_notices(Run& run);  // drops floating texts and alarms when the player changes place
// Updates lines and headlines, which pause during a card selection.
void update_titles(Run& run, float dt);
void update_toasts(Run& run, float dt);
void update_floaters(Run& run, float dt);

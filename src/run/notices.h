#pragma once

// Messages to the player during a run: a line at the top, large titles, and toasts; floaters.h has
// those in the world. All texts must be translated and filled in already; they are copied.

#include <string>
#include <vector>

#include "engine/format.h"
#include "kit/icons.h"
#include "kit/toast.h"
#include "run/floaters.h"
#include "stage/creature.h"

struct Run;

// Shows a line at the top for this many seconds. Several lines take turns; one that would have to
// wait longer than its duration is dropped.
void say(Run& run, std::string_view text, float seconds = 2.6f);
// The same, but any other line replaces it at once.
void mention(Run& run, std::string_view text);
void unsay(Run& run, std::string_view text);  // removes a line that is no longer true
std::string_view said(const Run& run);        // the current line; may be empty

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
// Those that haven't been shown yet; the run no longer shows them.
std::vector<Toast> take_waiting_toasts(Run& run);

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

// False while cards, the shop or a cinematic have the player's attention: all notices wait.
bool shows_notices(const Run& run);
// A title or toast is visible at the place of the lines, which have to wait.
bool is_titled(const Run& run);
void end_local_notices(Run& run);  // drops floating texts and alarms when the player changes place
// Updates lines and headlines, which pause during a card selection.
void update_titles(Run& run, float dt);
void update_toasts(Run& run, float dt);

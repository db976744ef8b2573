/*
 * Runs the queues behind the player's messages, whose first entry is the one on screen.
 * update_titles moves on the lines and then the headlines, update_toasts the toasts. For headlines
 * and toasts a timer at 0 means that the front entry hasn't appeared yet, so the timer must go
 * back to 0 when that entry is removed. During a run headlines wait for a toast or giant title to
 * go, toasts also wait until no line is left, and lines stand still while a title or toast is up.
 */
#include "run/notices.h"

#include <iterator>

#include "run/powers/giant.h"
#include "run/run.h"

namespace {

// Advances a queue of messages when its place is free. True when a new one appears.
template <class Queue>
bool advance(Queue& queue, float& shown, float seconds, bool free, float dt) {
  // An entry that has begun runs on even if `free` turns false; only the start is held back.
  if (queue.empty() || (shown == 0 && !free)) return false;
  bool begins = shown == 0;
  shown += dt;
  if (shown < seconds) return begins;
  queue.erase(queue.begin());
  shown = 0;
  return begins;
}

// The minimum reading time, after which a line makes room for waiting ones.
constexpr float MIN_READING_SECONDS = 1.5f;

void begin_line(Notices& notices) {
  notices.line_t = 0;
  if (!notices.lines.empty())
    notices.lines.front().left = std::max(notices.lines.front().left, MIN_READING_SECONDS);
}

// The same text isn't queued twice. A repeat only extends the time left: 1 second becomes 2.6 if
// the new line asks for 2.6, while 3 seconds stay 3.
void add_line(Notices& notices, Line line) {
  for (Line& other : notices.lines)
    if (other.text == line.text) return void(other.left = std::max(other.left, line.left));
  notices.lines.push_back(std::move(line));
  if (notices.lines.size() == 1) begin_line(notices);
}

void update_lines(Run& run, float dt) {
  Notices& notices = *run.notices;
  std::vector<Line>& lines = notices.lines;
  if (lines.empty() || is_titled(run)) return;
  for (Line& line : lines) line.left -= dt;
  // Starts behind the visible line, whose end is decided below. The list isn't empty here, so
  // `begin() + 1` is valid.
  lines.erase(std::remove_if(lines.begin() + 1, lines.end(),
                             [](const Line& line) { return line.left <= 0; }),
              lines.end());
  notices.line_t += dt;
  // A lone line stays for its full time; if another waits, it leaves after 1.5 seconds. Of two
  // lines of 2.6 seconds added together, the first goes at 1.5, when the second has 1.1 left,
  // which begin_line raises to 1.5.
  if (lines.front().left > 0 && (lines.size() == 1 || notices.line_t < MIN_READING_SECONDS)) return;
  lines.erase(lines.begin());
  begin_line(notices);
}

}  // namespace

bool shows_notices(const Run& run) {
  const Phase now = phase(run);
  return now == Phase::playing || now == Phase::returning || now == Phase::paused;
}

bool is_titled(const Run& run) {
  return run.notices->headline_t > 0 || run.notices->toast_t > 0 || is_giant_titled(run);
}

void say(Run& run, std::string_view text, float seconds) {
  std::vector<Line>& lines = run.notices->lines;
  std::erase_if(lines, [](const Line& line) { return line.gives_way; });
  add_line(*run.notices, {std::string(text), seconds});
}

void mention(Run& run, std::string_view text) {
  add_line(*run.notices, {std::string(text), 2.6f, true});
}

void unsay(Run& run, std::string_view text) {
  Notices& notices = *run.notices;
  const bool shows = said(run) == text;
  std::erase_if(notices.lines, [&](const Line& line) { return line.text == text; });
  if (shows) begin_line(notices);
}

std::string_view said(const Run& run) {
  const std::vector<Line>& lines = run.notices->lines;
  return lines.empty() ? std::string_view() : lines.front().text;
}

void headline(Run& run, Headline next) {
  run.notices->headlines.push_back(std::move(next));
}

void end_local_notices(Run& run) {
  Notices& notices = *run.notices;
  notices.floaters.clear();
  if (!notices.headlines.empty() && notices.headlines.front().alarm) notices.headline_t = 0;
  std::erase_if(notices.headlines, [](const Headline& one) { return one.alarm; });
}

void toast(Run& run, Toast next) {
  run.notices->toasts.push_back(std::move(next));
}

std::vector<Toast> take_waiting_toasts(Run& run) {
  std::vector<Toast>& all = run.notices->toasts;
  // Skips the front toast if it is already on screen, because toast_t belongs to it.
  const auto first = all.begin() + (run.notices->toast_t > 0);
  std::vector<Toast> waiting(std::make_move_iterator(first), std::make_move_iterator(all.end()));
  all.erase(first, all.end());
  return waiting;
}

void update_titles(Run& run, float dt) {
  Notices& notices = *run.notices;
  update_lines(run, dt);
  float seconds = notices.headlines.empty() ? 0 : notices.headlines.front().seconds;
  bool free = notices.toast_t == 0 && !is_giant_titled(run);
  advance(notices.headlines, notices.headline_t, seconds, free, dt);
}

void update_toasts(Run& run, float dt) {
  Notices& notices = *run.notices;
  const bool ended = has_ended(run);
  if (notices.toasts.empty() || !(ended || shows_notices(run))) return;
  // Copied first, because `advance` may erase the front toast.
  Sfx sound = notices.toasts.front().sound;
  // They wait for what is true now, but no longer after the end of a run.
  bool free = ended || (notices.headline_t == 0 && notices.lines.empty() && !is_giant_titled(run));
  if (advance(notices.toasts, notices.toast_t, TOAST_SECONDS, free, dt)) play(sound);
}

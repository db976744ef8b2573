/*
 * Shows how a run ended. SummaryScreen has two stages: a headline over the darkened world, then
 * the report, which is built hidden in the constructor. show_report starts the second stage after
 * some time, on a press, or at once if there is no line to read. reported_ is negative until then,
 * and taking events, stepping and drawing all go by it. ReportScreen puts the same report_page
 * over a plain dark ground, without the first stage.
 */
#include "run/hud/summary.h"

#include <utility>

#include "engine/format.h"
#include "kit/goal_toasts.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/panes.h"
#include "kit/sounds.h"
#include "kit/titles.h"
#include "progress/collection.h"
#include "run/enemies/roster.h"
#include "run/frame.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/input_state.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/run.h"

namespace {

// Seconds for which presses are ignored, because they were meant for the fight. Rapid presses
// extend them, or they would start another run.
constexpr float INPUT_DELAY = 0.7f, MAX_INPUT_DELAY = 2;
constexpr float TITLE_SECONDS = 1.6f, TITLE_RISE_SECONDS = 0.2f;
constexpr Colour DEFEAT_COLOUR{1, 0.36f, 0.42f}, VICTORY_COLOUR{1, 0.82f, 0.25f},
    GIVEN_UP_COLOUR{0.78f, 0.84f, 0.93f};
constexpr float PAGE_TOP = 84;  // of the report, below its title
constexpr const char* HOME = "home";
constexpr const char* FALLEN = "Has caído…";

LastWords words_for(const Run& run) {
  // An ending that was survived brings its own words; those for a defeat are put together here
  // from the mode, the time and the count of defeated creatures.
  if (run.ending->survived) return run.ending->words;
  return {std::string(t("GAME OVER")), std::string(t(mode_of(run).fallen)),
          fill(t("Aguantaste %s y derrotaste %d"), clock_text(run.run_time),
               grouped(times(run, Deed::creature_felled)))};
}

// Above the report: how the run ended.
std::string heading_of_report(const Run& run, const LastWords& words) {
  // A challenge that was not won is headed by its line. One without a line falls through to the
  // usual headings.
  const bool failed_challenge =
      run.setup.mode == Mode::chal && !words.victory && !words.line.empty();
  if (failed_challenge) return words.line;
  return run.ending->survived ? words.title : std::string(t(FALLEN));
}

Colour colour_of_end(const Run& run) {
  if (!run.ending->survived) return DEFEAT_COLOUR;
  // Survived but without a line means that the run was given up.
  return run.ending->words.line.empty() ? GIVEN_UP_COLOUR : VICTORY_COLOUR;
}

// The player's creature, and a weak native of the biome where it was defeated.
std::vector<Creature> onlookers(Run& run) {
  std::vector<Creature> both{run.player->body};
  const std::vector<Roster::Candidate>& wild = spawn_candidates(run, 0);
  // If nothing can spawn here, the player's creature is alone in the report.
  if (!wild.empty()) both.push_back(make_creature(*run.fx_rng.pick(wild).def->species));
  return both;
}

// Darkens the screen around the creature in steps.
void draw_night(Canvas& canvas, float fallen, float closed) {
  constexpr int STEP_COUNT = 4;
  constexpr float GRID = 12, ABOVE_FOOT = 14;
  constexpr Colour DARK{0, 0, 0.04f, 0.26f};  // of each step
  const Rect r{0, 0, canvas.size().x, canvas.size().y};
  Vec2 middle = r.centre() - Vec2{0, ABOVE_FOOT};
  for (int step = 0; step < STEP_COUNT; ++step) {
    // The four circles shrink from half the screen's diagonal to radii of 90, 140, 190 and 240,
    // and `closed` then takes them to 0. Outside the largest, four layers of 0.26 add up to an
    // opacity of about 0.7.
    float far = mix(length(r.size()) / 2, 90 + 50 * float(step), fallen) * (1 - closed);
    // A circle smaller than a row is treated as closed: one box darkens everything, and the loop
    // below does not run.
    if (far < GRID) canvas.box(r, DARK);
    for (float y = r.y; far >= GRID && y < r.bottom(); y += GRID) {
      float aside = y + GRID / 2 - middle.y;
      // Half the width of the circle at the middle of this row: with radius 90 and a row 54 away
      // it is 72. Rows outside the circle get 0, so the two boxes meet and cover them whole.
      float half = std::sqrt(std::max(0.f, far * far - aside * aside));
      half = std::round(half / GRID) * GRID;
      canvas.box(canvas.snap({r.x, y, middle.x - half - r.x, GRID}), DARK);
      canvas.box(canvas.snap({middle.x + half, y, r.right() - middle.x - half, GRID}), DARK);
    }
  }
}

// The report with its single button, and the goals that were reached beside it; `toasts` come
// first.
Control& report_page(Control& root, const RunSummary& summary,
                     const std::vector<Creature>& onlookers, Callback home,
                     std::vector<Toast> toasts = {}) {
  Control& page = column(root, 10).keep_safe().pad(24, PAGE_TOP, 24, 10);
  Control& frame = column(page, 10).look(theme().frame).pad(16, 14).grow().rise();
  fill_report(frame, summary, onlookers);
  Control& ways = row(page, 12);
  // Stays in the row even when there is no record: it and the toasts both grow, which holds the
  // button between them.
  Control& record = stack(ways).grow();
  if (summary.record)
    with_icon(label(record, "¡Nuevo récord de tiempo!").colour(GOLD_TEXT), icon("trophy"), 32)
        .look(theme().pill)
        .pad(14, 6)
        .anchor(0, 0.5f);
  // Both screens find this button by its key to give it the focus.
  button(ways, "Volver al menú", home)
      .look(theme().main_button)
      .size(33)
      .least(300, 70)
      .rise(8)
      .key(HOME);
  ways.add<GoalToasts>(std::move(toasts)).grow();
  page.modal(home);
  return page;
}

}  // namespace

SummaryScreen::SummaryScreen(Run& run, Exit home)
    : run_(run), home_(std::move(home)), words_(words_for(run)) {
  drawn(ui_.root(), [this](Canvas& canvas, const Rect& r) { draw_stage(canvas, r); }).keep_safe();
  const RunSummary& summary = finish_run(run);
  record_ = summary.record;
  report_ = &report_page(
      ui_.root(), summary, onlookers(run), [this] { home_(*this); }, take_waiting_toasts(run));
  // Hidden but complete, so show_report has only to reveal it. The pointer is to a control inside
  // ui_.
  report_->hide();
  ui_.show_focus(input_device() != InputDevice::touch);
  if (words_.line.empty()) show_report();
}

void SummaryScreen::show_report() {
  // Ends the first stage; the delay for presses and the rise of the title are counted from here.
  reported_ = time_;
  if (record_) play(Sfx::legend);
  report_->show();
  ui_.open();
  ui_.focus_key(*report_, HOME);
}

bool SummaryScreen::take(const Event& event) {
  bool presses = is_any_press(event);
  if (presses) {
    // Counted from the opening of the screen, and once the report is there, from its appearance.
    const float seen = time_ - std::max(0.f, reported_);
    // Remembers this press even if it is then ignored, which is how rapid presses extend the
    // delay. With the report at 1.6, presses at 2.0 and 2.5 are dropped, the second because only
    // 0.5 has passed since the first; one at 3.3 gets through. From 3.6 on, the pause no longer
    // matters.
    const float paused = time_ - std::exchange(pressed_, time_);
    if (seen < INPUT_DELAY || (reported_ >= 0 && seen < MAX_INPUT_DELAY && paused < INPUT_DELAY))
      return true;
  }
  // This press is used up by showing the report, and must not reach the button that appears with
  // it.
  if (presses && reported_ < 0) {
    show_report();
    return true;
  }
  return ui_.take(event);
}

void SummaryScreen::step(float dt) {
  time_ += dt;
  if (reported_ < 0 && time_ > TITLE_SECONDS) show_report();
  // The world goes on moving behind the headline and the report.
  step_run(run_, dt);
  ui_.step(dt);
}

void SummaryScreen::draw_stage(Canvas& canvas, const Rect& r) const {
  // From 0 to 1 while the title moves up to the report. The darkness closes with it.
  float risen = reported_ < 0 ? 0 : std::min(1.f, (time_ - reported_) / TITLE_RISE_SECONDS);
  draw_night(canvas, smooth(std::min(1.f, time_ / 0.5f)), risen);

  // The heading changes when the title has arrived; std::min gives exactly 1 then, so the
  // comparison holds.
  const std::string words = risen == 1 ? heading_of_report(run_, words_) : words_.title;
  // New words start their animation when the rise is over. If the heading is the same as the
  // title, its age runs on and nothing is animated again.
  const float age = words != words_.title ? time_ - reported_ - TITLE_RISE_SECONDS : time_ - 0.1f;
  Colour colour = colour_of_end(run_);
  constexpr float LARGE = 77, SMALL = 55 / LARGE;  // pixels of letters stay whole
  TextStyle title = centred_text(words, LARGE, colour, r.w - 80);
  title.outline = 4;
  title.outline_colour = darker(colour, 0.48f);
  // At most 10 units from the top, and less if the reduced line would reach into the page: one 110
  // high shrinks to about 79, which leaves 5 above PAGE_TOP.
  const float above_page = std::min(10.f, PAGE_TOP - SMALL * line_height(title));
  const Vec2 top{r.centre().x, r.y + mix(std::round(r.h * 0.2f), above_page, risen)};
  draw_rays(canvas, top + Vec2{0, LARGE / 2}, r.w, 0.09f, 0.1f * time_,
            colour.alpha(0.12f * stepped_fade(time_ / 0.4f) * (1 - risen)));
  canvas.push();
  canvas.move(top);
  // Scaled after moving, so the title shrinks towards the middle of its upper edge and `top` stays
  // in place.
  canvas.scale(mix(1, SMALL, risen));
  draw_title(canvas, title, {}, words, age);
  canvas.pop();
  // The two lines belong to the first stage and vanish as soon as the title starts to rise.
  if (risen > 0) return;

  canvas.push();
  // They fade in between 0.6 and 0.9 seconds, after the title.
  canvas.set_fade(stepped_fade((time_ - 0.6f) / 0.3f));
  float y = r.y + std::round(r.h * 0.64f);
  canvas.text(centred_text(words_.line, 33, {}, r.w - 80), {r.centre().x, y}, words_.line);
  canvas.text(centred_text(words_.second, 22, SECOND_TEXT, r.w - 80), {r.centre().x, y + 46},
              words_.second);
  canvas.pop();
}

ReportScreen::ReportScreen(const RunSummary& summary, Exit home) {
  // There is no Run here, just its summary, so the creature is made anew from the species, and no
  // native joins it.
  const Species& species = playable_species(summary.run.setup.species);
  const char* title = summary.run.dead ? FALLEN : "Partida terminada";
  drawn(ui_.root(), [](Canvas& canvas, const Rect& r) { canvas.box(r, Colour(0, 0, 0, 0.6f)); });
  label(stack(ui_.root()).keep_safe().pad(0, 20), title, 44).outlined(4).anchor(0.5f, 0);
  Control& page =
      report_page(ui_.root(), summary, {make_creature(species)}, [this, home = std::move(home)] {
        home(*this);
      }).ignore_presses();
  ui_.open();
  ui_.focus_key(page, HOME);
}

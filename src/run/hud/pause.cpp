/*
 * Shows the pause menu, which has a summary page and an options page under a common bar of tabs.
 * Both pages are built once and stay in the tree of controls; set_tab shows one, hides the other
 * and moves the focus. take receives all input: it handles leaving and changing tabs itself and
 * gives the rest to the controls. Every way out ends in resume, which lets the run go on and tells
 * the owner through the exits.
 */
#include "run/hud/pause.h"

#include <SDL_gamecontroller.h>

#include "engine/ui/scroll.h"
#include "engine/ui/values.h"
#include "kit/actions.h"
#include "kit/panes.h"
#include "run/ending.h"
#include "run/hud/hud.h"
#include "run/hud/notes.h"
#include "run/hud/pause_options.h"
#include "run/hud/pause_summary.h"
#include "run/player/input_state.h"
#include "run/run.h"
#include "stage/dawn.h"

namespace {

constexpr float SCROLL_STEP = 150;  // units
// Keys of the buttons.
const char* const BACK = "back";  // from the summary
const char* const GO_ON = "resume";
const char* const GIVE_UP = "abandon";
const char* const TABS[] = {"summary_tab", "options_tab"};

}  // namespace

PauseScreen::PauseScreen(Run& run, PauseExits exits) : run_(run), exits_(std::move(exits)) {
  build_options();
  build_summary();
  row(stack(ui_.root()).keep_safe().pad(0, 10), 10).anchor(0.5f, 0).filled_by([this](Control& bar) {
    fill_tabs(bar);
  });
  // Uses both pages and the tabs, so it comes after they have been built.
  set_tab(0);
  ui_.show_focus(input_device() != InputDevice::touch);
  ui_.open();
  // For as long as this lasts, take swallows presses, so none of them can close the menu.
  if (run.interrupted) ui_.root().ignore_presses();
}

void PauseScreen::build_summary() {
  summary_ = &stack(ui_.root());
  dawn(*summary_);
  Style veil;
  veil.fill = Colour(0.02f, 0.05f, 0.16f, 0.36f);
  stack(*summary_).look(veil);
  column(*summary_, 10).keep_safe().pad(28, 72, 28, 84).rise().filled_by([this](Control& page) {
    fill_summary(page, run_);
  });
  // The main button is centred if the other one leaves enough room.
  Control& ways = row(stack(*summary_).keep_safe().pad(16, 8), 12).anchor(FILL, 1);
  filler(ways);
  button(ways, "Volver", [this] { resume(); })
      .look(theme().main_button)
      .size(33)
      .least(300, 70)
      .key(BACK);
  button(stack(ways).grow(), "Abandonar partida", [this] { abandon(); })
      .size(24)
      .least(250, 56)
      .anchor(1, 1)
      .key(GIVE_UP);
  // Replaces the usual movement of the focus on this page, because up and down scroll here.
  summary_->on_move([this](Press press) { return take_summary(press); });
}

void PauseScreen::build_options() {
  Style veil;
  veil.fill = Colour(0.02f, 0.04f, 0.12f, 0.62f);
  options_ = &stack(ui_.root()).look(veil);
  Control& place = stack(*options_).keep_safe().pad(8, 70, 8, 10);
  Control& panel = column(place, 8).look(theme().frame).pad(24, 12, 24, 18).least(748, 0);
  panel.anchor(0.5f, 0.5f).rise();
  label(panel, "Pausa", 44).colour(GOLD_TEXT).align(Align::centre);
  row(panel, 8).pack(0.5f).filled_by([this](Control& in) { fill_hints(in); });
  // Kept so that take can fill the rows again after a visit to the settings.
  rows_ = &scroll(panel, 8).fade_into(theme().frame).grow(0);
  fill_options(*rows_, run_);

  Control& ways = row(panel, 18);
  button(ways, "Continuar", [this] { resume(); })
      .look(theme().main_button)
      .size(28)
      .least(210, 64)
      .grow()
      .key(GO_ON);
  // The button exists only if the owner has given a way to the settings.
  if (exits_.settings) button(ways, "Ajustes", exits_.settings).size(28).least(210, 64).grow();
  button(ways, "Abandonar partida", [this] { abandon(); })
      .size(28)
      .least(210, 64)
      .grow()
      .key(GIVE_UP);
}

void PauseScreen::fill_tabs(Control& bar) {
  InputDevice device = input_device();
  button_prompt(bar, device, Action::prev, 48);
  // Set again whenever the bar is filled, so that set_tab works with the current tabs.
  pages_ = &tabs(bar, {"Resumen", "Opciones"}, tab_, [this](int tab) { set_tab(tab); });
  for (int i : {0, 1}) pages_->tab(i).size(24).least(190, 52).key(TABS[i]);
  button_prompt(bar, device, Action::next, 48);
}

void PauseScreen::fill_hints(Control& in) const {
  // The hints name gamepad buttons, so the row is hidden with other devices.
  in.show(input_device() == InputDevice::pad);
  auto word = [&in](const char* text) { label(in, text, 18).colour(SECOND_TEXT); };
  picture(in, pad_picture(SDL_CONTROLLER_BUTTON_LEFTSTICK, pad_layout()), 24, 24);
  word("mover");
  word("·");
  button_prompt(in, InputDevice::pad, Action::prev, 24);
  word("/");
  button_prompt(in, InputDevice::pad, Action::next, 24);
  word("cambiar");
  word("·");
  button_prompt(in, InputDevice::pad, Action::pause, 24);
  word("pausa");
}

void PauseScreen::set_tab(int tab) {
  // Doesn't wrap around: going back from the first tab or on from the last one stays there.
  tab_ = std::clamp(tab, 0, 1);
  summary_->show(tab_ == 0);
  options_->show(tab_ == 1);
  pages_->choose(tab_);
  if (tab_ == 0)
    ui_.focus_key(*summary_, BACK);
  else
    ui_.focus_key(*options_, GO_ON);
}

bool PauseScreen::take(const Event& event) {
  // Comes first, so that the run's input state also learns of events that the menu swallows below.
  track_input(run_, event);
  // The settings may have changed what the options and notes say, so both are renewed.
  if (event.kind == EventKind::focus_gained) {  // back from the settings
    rows_->refill();
    find_notes(run_, run_.hud->notes);
  }
  // Has to stand before the test for pause and cancel, or an ignored press would still resume the
  // run.
  if (is_any_press(event) && ui_.ignores_presses()) return true;
  if (asks_for(event, Action::pause) || asks_for(event, Action::cancel)) {
    resume();
  } else if (asks_for(event, Action::prev) || asks_for(event, Action::next)) {
    set_tab(tab_ + (asks_for(event, Action::next) ? 1 : -1));
  } else {
    ui_.take(event);
  }
  // Every path returns true, even for events that nothing here uses.
  return true;
}

// Up and down scroll the summary, because there is little to select.
bool PauseScreen::take_summary(Press press) {
  if (press == Press::up || press == Press::down) {
    scroll_summary(*summary_, press == Press::down ? SCROLL_STEP : -SCROLL_STEP);
    return true;
  }
  // Other directions move the focus between these two buttons only.
  Control* both[] = {summary_->find(BACK), summary_->find(GIVE_UP)};
  return ui_.move_focus(press, both);
}

void PauseScreen::resume() {
  // Both flags are cleared before the owner is told, so it finds a run that is no longer paused.
  run_.paused = run_.interrupted = false;
  exits_.resume(*this);
}

// Closes the pause menu at once; the run then shows its summary.
void PauseScreen::abandon() {
  // The run is given up while it is still paused; only then does resume let it go on.
  give_up(run_);
  resume();
}

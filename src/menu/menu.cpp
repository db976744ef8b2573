/*
 * Runs the menu as a screen: it builds pages on demand, keeps one of them current and stacks page,
 * top bar, overlay and message in one `Ui`. Navigation goes through `go_to`, which closes the
 * pop-up, leaves the old page and then builds, shows and focuses the next one. `take` offers
 * events to the current page first and to the controls after it, while `step` advances the timers
 * and asks for a requested run until it is ready. A null backdrop means that the menu lies over a
 * run, which leaves out music, goal notices and the update offer.
 */
#include "menu/menu.h"

#include <utility>

#include "content/release.h"
#include "content/species.h"
#include "engine/address.h"
#include "kit/actions.h"
#include "kit/input_device.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "menu/top_bar.h"
#include "menu/update_offer.h"
#include "progress/capsules.h"
#include "progress/daily.h"
#include "progress/save.h"
#include "stage/backdrop.h"

namespace {

constexpr float TOAST_LINE_SECONDS = 2.6f;
constexpr float QUIT_CONFIRM_SECONDS = 2;  // between two presses of back on the main page

// Margins of pages: the top bar above, and a little space on the other sides.
constexpr float SIDE_MARGIN = 24, TOP_MARGIN = 72, BOTTOM_MARGIN = 18;
// Ties the margins to the size that pages are laid out for: 1280 - 48 = 1232 by 720 - 90 = 630
// units. Change them together.
static_assert(PAGE_AREA.x == 1280 - 2 * SIDE_MARGIN);
static_assert(PAGE_AREA.y == 720 - TOP_MARGIN - BOTTOM_MARGIN);

Music music_of_menu() {
  return saved().settings.halloween ? Music::halloween : Music::village;
}

}  // namespace

Menu::Menu(MenuExits exits, PageId first, std::unique_ptr<Backdrop> backdrop)
    : exits_(std::move(exits)),
      backdrop_(std::move(backdrop)),
      random_(fresh_seed()),
      day_(daily_seed()),
      current_(first),
      came_from_(first) {
  // The order of adding is the order of the layers: pages, bar, pop-ups, then messages on top.
  middle_ = &stack(ui_.root());
  bar_ = std::make_unique<TopBar>(*this, ui_.root());
  overlay_ = &stack(ui_.root());
  toast_ = &label(stack(ui_.root()).keep_safe().pad(0, 6), "", 24)
                .look(theme().pill)
                .pad(20, 8)
                .colour(GOLD_TEXT)
                .anchor(0.5f, 1)
                .hide();
  constexpr float UNDER_BAR = 64;
  if (!over_run()) {
    goals_ = &ui_.root().add<GoalToasts>();
    goals_->keep_safe().pad(0, UNDER_BAR, 0, 0);
  }
  ui_.show_focus(input_device() != InputDevice::touch);
  if (!over_run()) play(music_of_menu());
  // `current_` already equals `first`, so this builds and shows the page without leaving another
  // one.
  go_to(first);
  if (!over_run()) open_left_capsule();
  if (!over_run() && is_safe_address(release().latest))
    update_ = std::make_unique<UpdateOffer>(*this, release().latest);
}

// The pages are declared after `ui_` and so are destroyed before it. Clearing the controls here
// happens while both still exist.
Menu::~Menu() {
  ui_.root().clear();  // text fields may still call their page
}

void Menu::go_to(PageId next, std::optional<int> tab) {
  close_pop_up();
  // `picking_` survives only a move to the dex, which is why `pick` can set it before it calls
  // `go_to`.
  if (next != PageId::dex) picking_ = Picking::none;
  if (next != current_) leave_for(next);
  ui_.fill_once([&] {
    // `page()` dereferences the entry of the current page, so building comes before its other uses
    // here.
    make(next);
    rooms_[size_t(next)]->show();
    bar_->show_for(next, page().covers_bar());
    if (tab) page().select_tab(*tab);
    page().show();
  });
  ui_.open();
  if (std::string_view key = page().first_focus(); !key.empty())
    ui_.focus_key(*rooms_[size_t(next)], std::string(key));
}

void Menu::leave_for(PageId next) {
  if (pages_[size_t(current_)]) {
    page().hide();
    rooms_[size_t(current_)]->hide();
  }
  came_from_ = std::exchange(current_, next);
  is_new_ = true;
}

// Builds a page, which stays hidden until `go_to`.
void Menu::make(PageId id) {
  // A page is built once and then kept, so its state outlasts visits to other pages. The reference
  // fills the slot in `pages_`, so the page is registered there before its `build` runs.
  std::unique_ptr<Page>& made = pages_[size_t(id)];
  if (made) return;
  made = row_of(id).make(*this);
  Control& room = stack(*middle_).keep_safe().hide();
  if (made->covers_bar())
    room.pad(10, 8, 10, 10);
  else
    room.pad(SIDE_MARGIN, TOP_MARGIN, SIDE_MARGIN, BOTTOM_MARGIN);
  rooms_[size_t(id)] = &room;
  made->build(room);
}

// A capsule that was drawn just before the game was closed. It is opened by the page of its
// machine, which needn't be in front for that.
void Menu::open_left_capsule() {
  if (!unopened_capsule().empty()) make(PageId::capsules);
}

void Menu::pick(Picking what) {
  picking_ = what;
  go_to(PageId::dex);
}

// Over a run there is no main page: the settings take its place, and close the menu.
void Menu::go_home() {
  if (picking_ != Picking::none) return go_to(PageId::modes);
  const PageId home = row_of(current_).home;
  if (!over_run() || home != PageId::main) return go_to(home);
  // Reached over a run when the page's home is the main page: the settings close the menu, and
  // other such pages lead to the settings.
  current_ == PageId::settings ? exits_.close(*this) : go_to(PageId::settings);
}

void Menu::toast(Caption text) {
  toast_->text(std::move(text)).show();
  toast_t_ = TOAST_LINE_SECONDS;
}

void Menu::select_creature(const Species& species) {
  change_save().selected = species.number;
  toast({"Compañero: %s", species.name});
}

void Menu::bring_coins(int count, Vec2 from) {
  bar_->bring_coins(count, from);
}

Control& Menu::open_pop_up(Callback closed) {
  // Runs the callback of a previous pop-up before the new one is stored, so the two can't be mixed
  // up.
  close_pop_up();
  pop_up_ = &pop_up(*overlay_, [this] { close_pop_up(); }).show();
  pop_up_closed_ = std::move(closed);
  return *pop_up_;
}

void Menu::close_pop_up() {
  if (!pop_up_) return;
  // Both members are emptied before the callback runs, so it may open another pop-up or close
  // again without a loop.
  std::exchange(pop_up_, nullptr)->remove();
  if (Callback closed = std::exchange(pop_up_closed_, {})) closed();
}

bool Menu::has_pop_up() const {
  if (ui_.front().is_modal()) return true;  // also a list of options
  for (int i = 0; i < overlay_->count(); ++i)
    if (!overlay_->child(i).is_hidden()) return true;
  return false;
}

void Menu::start_run(const RunSetup& setup) {
  // The first request wins; later presses can't replace a run that is already being prepared.
  if (!next_run_) next_run_ = setup;
}

void Menu::set_halloween(bool on) {
  // Saved first, because `music_of_menu` reads the setting back.
  change_save().settings.halloween = on;
  play(Sfx::confirm);
  play(music_of_menu());
  toast(on ? "Modo Halloween" : "Juego base");
  if (backdrop_) backdrop_->set_halloween(on);
  refresh_menus();
}

int Menu::columns_of_cards() const {
  constexpr float THREE_COLUMNS_WIDTH = 1150;  // units of the window
  return ui_.root().rect().w >= THREE_COLUMNS_WIDTH ? 3 : 2;
}

// The button or key for it: one step, whatever is open.
void Menu::press_back() {
  if (pop_up_) return close_pop_up();
  if (page().back()) return;
  if (current_ == PageId::personality_test) return;
  if (current_ != PageId::main) return go_home();
  // The exchange stores this press and yields the last one. Presses at 5 and 6.5 seconds are 1.5
  // apart and quit. The initial -10 keeps a first press right after opening from counting as the
  // second.
  if (time_ - std::exchange(last_back_t_, time_) < QUIT_CONFIRM_SECONDS) return exits_.quit();
  toast("Pulsa atrás otra vez para salir");
}

void Menu::start_anew() {
  if (over_run()) return go_to(current_);
  // The personality test is not reopened with another save; the main page takes its place.
  exits_.restart(current_ == PageId::personality_test ? PageId::main : current_);
}

bool Menu::take(const Event& event) {
  note_input_device(event);
  if (next_run_) return true;
  if (event.kind == EventKind::reloaded) return start_anew(), true;
  if (is_new_ && (event.kind == EventKind::key_down || event.kind == EventKind::pad_down))
    return true;
  // Under a modal control the page gets no events. A back press counts as a step back when neither
  // the page nor the controls used it.
  if (ui_.front().is_modal() || !page().take(event)) {
    if (ui_.take(event)) return true;
    if (!is_back(event)) return false;
    press_back();
  }
  return true;
}

void Menu::step(float dt) {
  time_ += dt;
  is_new_ = false;
  // While the run isn't ready, this falls through and the menu stays animated. Once it is, the
  // rest of the step is skipped.
  if (next_run_ && exits_.play(*next_run_)) return;
  if (const int today = daily_seed(); today != day_) {
    day_ = today;
    page().new_day();
  }
  if (backdrop_) backdrop_->step(dt);
  page().step(dt);
  // Also reaches hidden pages, such as the one built by `open_left_capsule`.
  for (auto& made : pages_)
    if (made) made->step_always(dt);
  bar_->step(dt);
  ui_.step(dt);
  if (toast_t_ > 0 && (toast_t_ -= dt) <= 0) toast_->hide();
  // `update_` is created only when not over a run, and then `goals_` is set too, so it needs no
  // check of its own.
  if (update_ && goals_->is_empty()) update_->step();
}

void Menu::step_below(float dt) {
  // Page, message and clock stand still meanwhile.
  if (backdrop_) backdrop_->step(dt);
}

void Menu::draw(Canvas& canvas) const {
  constexpr float SHADE_OVER_RUN = 0.8f, SHADE_ON_MEADOW = 0.3f, SHADE_ELSEWHERE = 0.62f;
  constexpr Colour NIGHT{0.07f, 0.03f, 0.2f}, DUSK{0, 0.05f, 0.1f};
  if (backdrop_) backdrop_->draw(canvas, current_ == PageId::main);
  const bool halloween = saved().settings.halloween;
  // These two pages are about the meadow, which is only shaded at night.
  const bool on_meadow =
      !over_run() && (current_ == PageId::main || current_ == PageId::personality_test);
  const float shade = over_run() ? SHADE_OVER_RUN : on_meadow ? SHADE_ON_MEADOW : SHADE_ELSEWHERE;
  if (!on_meadow || halloween)
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, (halloween ? NIGHT : DUSK).alpha(shade));
  ui_.draw(canvas);
}

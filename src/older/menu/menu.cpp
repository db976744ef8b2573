/*
 * Builds the menu's tree of controls once and then swaps only the page inside it. The seven pages
 * live as long as the menu, so what they remember, such as a chosen tab, survives a visit
 * elsewhere; their controls are rebuilt on each refresh. Events go to the controls first, and what
 * they leave is checked for the back key. Pop-ups and the toast have layers of their own, outside
 * the content that a refresh refills.
 */
#include "older/menu/menu.h"

#include <utility>

#include "kit/actions.h"
#include "kit/input_device.h"
#include "kit/sounds.h"
#include "older/menu/palette.h"
#include "older/menu/summary.h"
#include "older/menu/widgets.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/save.h"

namespace older {

namespace {

// Indexed by PageId, so the order must be that of the enum: gacha is 4, and make_gacha_page has
// index 4.
constexpr std::array<std::unique_ptr<Page> (*)(Menu&), PAGE_COUNT> PAGE_MAKERS = {
    make_main_page,  make_test_page,  make_dex_page,     make_upgrades_page,
    make_gacha_page, make_goals_page, make_settings_page};

// The bar isn't part of what refresh() refills. The label therefore gets a function that reads the
// save, not a finished number.
Control& counter(Control& in, const char* picture, int Save::*what) {
  Control& whole = row(in, 10).look(theme().pill).pad(12, 4, 14, 4).least(150, 44);
  sign(whole, icon(picture), 24);
  label(whole, [what] { return Caption("%d", saved().*what); })
      .raw()
      .colour(GOLD_TEXT)
      .align(Align::right)
      .grow();
  return whole;
}

}  // namespace

Menu::Menu(const Revision& revision, MenuExits exits, PageId first)
    : exits_(std::move(exits)), chance_(fresh_seed()) {
  dress(revision);
  Style plain;
  plain.text_shadow = theme().panel.text_shadow;
  ui_.root().look(plain);
  for (size_t i = 0; i < pages_.size(); ++i) pages_[i] = PAGE_MAKERS[i](*this);
  content_ = &stack(ui_.root()).keep_safe().pad(24, 72, 24, 18).filled_by([this](Control& in) {
    pages_[size_t(current_)]->fill(in);
  });
  // Has to come before show(), which uses the back button and both counters.
  build_bar();
  pop_ups_ = &stack(ui_.root());
  toast_ = &label(stack(ui_.root()).keep_safe().pad(0, 30), "", 24)
                .colour(GOLD_TEXT)
                .outlined(revision.pixel_font ? 2 : 3)
                .anchor(0.5f, 1)
                .hide();
  ui_.show_focus(input_device() != InputDevice::touch);
  ::play(Music::village);
  show(first);
  // After show(), because that begins by closing any pop-up and would take the summary away again.
  if (first == PageId::main) show_summary();
}

void Menu::build_bar() {
  Control& bar =
      row(stack(ui_.root()).keep_safe().pad(16, 10, 16, 0), 10).anchor(FILL, 0).least(0, 48);
  back_ = &button(bar, "◀ Volver", [this] { show(PageId::main); }).least(150, 44);
  filler(bar);
  coins_ = &counter(bar, "coin", &Save::coins);
  tickets_ = &counter(bar, "ticket", &Save::tickets);
}

// The order matters: the filler reads `current_`, open() may reset what the page then shows, and a
// control can only get the focus once refresh() has built it.
void Menu::show(PageId page) {
  close_pop_up();
  current_ = page;
  // The main page has nothing to go back to, and the test can't be left this way.
  back_->show(page != PageId::main && page != PageId::test);
  for (Control* counter : {coins_, tickets_}) counter->show(page != PageId::test);
  pages_[size_t(page)]->open();
  refresh();
  ui_.open();
  ui_.focus_key(*content_, Page::FIRST);
}

void Menu::refresh() {
  content_->refill();
}

void Menu::toast(Caption text) {
  constexpr float TOAST_SECONDS = 2.6f;
  toast_->text(std::move(text)).show();
  // A new toast replaces the one that shows and starts its time again.
  toast_t_ = TOAST_SECONDS;
}

Control& Menu::open_pop_up(Callback close) {
  Control& opened = pop_up(*pop_ups_, std::move(close)).show().ignore_presses();
  pop_up_ = opened.weak_from_this();
  return opened;
}

void Menu::close_pop_up() {
  // The reference is weak, so this does nothing if no pop-up is open or it has already gone.
  // show() relies on that.
  if (auto open = pop_up_.lock()) open->remove();
  pop_up_.reset();
}

// Shows the summary of the last run, once.
void Menu::show_summary() {
  // Taking the summary out of the handover keeps it from appearing again when the menu is rebuilt.
  std::optional<RunSummary> last = std::exchange(handover().last_run, {});
  if (!last) return;
  auto close = [this] {
    close_pop_up();
    ui_.focus_key(*content_, Page::FIRST);
  };
  Control& over = open_pop_up(close);
  fill_summary(over, *last, close);
  ui_.focus_key(over, Page::FIRST);
}

bool Menu::take(const Event& event) {
  note_input_device(event);
  if (event.kind == EventKind::reloaded)
    return exits_.restart(current_ == PageId::test ? PageId::main : current_), true;
  // The controls come first, so a back press that they use up doesn't also leave the page.
  if (ui_.take(event)) return true;
  if (!is_back(event)) return false;
  if (current_ == PageId::main)
    leave();
  else if (current_ != PageId::test)
    show(PageId::main);
  return true;
}

void Menu::leave() {
  constexpr float MAX_PRESS_GAP = 2;  // seconds
  // Back at 5.0 s and again at 6.5 s quits, as 1.5 is below 2. `back_at_` starts at -10 so that a
  // press right after the start doesn't count as the second.
  if (time_ - std::exchange(back_at_, time_) < MAX_PRESS_GAP) return exits_.quit();
  toast("Pulsa atrás otra vez para salir");
}

void Menu::step(float dt) {
  time_ += dt;
  ui_.step(dt);
  // Hides the toast once, in the step in which its time runs out.
  if (toast_t_ > 0 && (toast_t_ -= dt) <= 0) toast_->hide();
}

void Menu::draw(Canvas& canvas) const {
  static const PictureId grass = picture_id("assets/older/ground_grass.png");
  const Vec2 screen = canvas.size();
  // Without the picture only the dark box below is drawn. Tiles start at the upper left and may
  // run past the right and lower edges.
  if (const Picture* tile = picture(grass))
    for (float y = 0; y < screen.y; y += float(tile->h()))
      for (float x = 0; x < screen.x; x += float(tile->w())) canvas.picture(*tile, {x, y}, {}, 1);
  canvas.box({0, 0, screen.x, screen.y}, {0, 0.05f, 0.1f, 0.45f});
  ui_.draw(canvas);
}

}  // namespace older

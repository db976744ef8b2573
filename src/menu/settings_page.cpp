/*
 * Builds the settings page: a head with a close button, a bar of tabs, and a body that the open
 * tab fills. build comes first, since it sets the pointers to bar and body that open_tab uses.
 * Both a press on a tab and show go through open_tab, which rebuilds bar and body. waiting_ is
 * handed by reference to the controls tab; while it holds an action, take passes events to bind,
 * which assigns a button or ends the wait.
 */
#include <SDL_gamecontroller.h>

#include <optional>
#include <utility>

#include "engine/ui/scroll.h"
#include "kit/actions.h"
#include "kit/language.h"
#include "kit/panes.h"
#include "menu/garland.h"
#include "menu/menu.h"
#include "menu/settings/rows.h"
#include "menu/settings/tabs.h"
#include "progress/handover.h"

namespace {

using Waiting = std::optional<Action>;

// One tab: the key of its button, its sign and title, the key that gets the focus first, and the
// function that fills the body. All fill functions share one signature so that the table can hold
// them, and each lambda passes on only what its tab needs. The lambdas must not capture anything,
// or they would not convert to plain function pointers.
struct TabRow {
  std::string_view key;
  const char *sign, *title;
  std::string_view first_focus;
  void (*fill)(Control& body, Menu& menu, Waiting& waiting);
};
constexpr TabRow TABS[] = {
    {"sound", "set_speaker", "Sonido", "sound",
     [](Control& body, Menu&, Waiting&) { fill_sound(body); }},
    {"graphics", "set_image", "Gráficos", "graphics",
     [](Control& body, Menu& menu, Waiting&) { fill_graphics(body, menu); }},
    {"controls", "set_pad", "Controles", "controls",
     [](Control& body, Menu&, Waiting& waiting) { fill_controls(body, waiting); }},
    {"account", "set_card", "Cuenta", "copy",
     [](Control& body, Menu& menu, Waiting&) { fill_account(body, menu); }},
    {"about", "set_info", "Acerca de", "about",
     [](Control& body, Menu& menu, Waiting&) { fill_about(body, menu); }},
};
// Found by index; the check below stops the build if the tabs are reordered without changing it.
constexpr const TabRow& TAB_OF_LANGUAGES = TABS[1];
static_assert(TAB_OF_LANGUAGES.key == "graphics");

// The settings page: sound, graphics, controls, save codes and credits. It is also shown over a
// run.
class SettingsPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  // The stick that led to an action may still be pushed, and its return goes to `bind`.
  void step(float) override {
    if (waiting_) menu_.ui().ignore_held();
  }
  bool take(const Event& event) override;
  bool covers_bar() const override { return true; }
  std::string_view first_focus() const override;

 private:
  void fill_tabs(Control& bar);
  void open_tab(const TabRow& tab);
  bool bind(const Event& event);

  // Points into the constant table, so it stays valid and can be compared by address.
  const TabRow* tab_ = &TABS[0];
  bool chose_language_ = false;  // the language was just changed, so the focus stays there
  Control *tabs_ = nullptr, *body_ = nullptr;
  Waiting waiting_;  // the action that waits for its new button
};

// Decorative pines along the lower edge.
void draw_pines(Canvas& canvas, const Rect& r) {
  constexpr float PIXEL = 2;
  static const PictureId PINES = picture_id("assets/ui/frame_pines.png");
  const Picture* pines = picture(PINES);
  if (!pines) return;
  const Vec2 size = Vec2{float(pines->w()), float(pines->h())} * PIXEL;
  canvas.push_clip(r);
  // Tiles start at the left edge, and the clip cuts off what the last one has too much on the
  // right.
  for (float x = r.x; x < r.right(); x += size.x)
    canvas.picture(*pines, Rect{x, r.bottom() - size.y, size.x, size.y});
  canvas.pop_clip();
}

}  // namespace

void SettingsPage::build(Control& in) {
  Control& frame = stack(in).look(theme().frame);
  drawn(frame, draw_pines).pad(4);
  Control& all = column(frame, 14).pad(16, 8, 16, 22);
  Control& head = row(all, 14);
  with_icon(label(head, "Ajustes", 33), icon("gear"), 32).look(theme().ribbon).pad(14, 4, 30, 6);
  vine(head);
  Control& close = button(head, "Cerrar", [this] { menu_.go_home(); });
  with_icon(close, icon("set_x"), 32).look(theme().danger_button).least(160, 48).key("close");

  tabs_ = &row(all, 10).filled_by([this](Control& bar) { fill_tabs(bar); });
  // The key is read when the press happens, so it belongs to the tab that is open then, not to the
  // one open during build.
  body_ = &stack(all).grow().on_move(
      [this](Press press) { return leave_list(press, *body_, std::string(tab_->key)); });
  medallion(frame, menu_);
}

void SettingsPage::fill_tabs(Control& bar) {
  for (const TabRow& tab : TABS) {
    const bool open = &tab == tab_;
    // The reference leads into TABS, not to a copy in the loop, so the stored callback can use it
    // later.
    Control& one = button(bar, tab.title, [this, &tab] { open_tab(tab); });
    // The look comes before with_sign, which takes the sign's colour from it.
    one.look(open ? theme().main_button : theme().button).least(0, 52).grow();
    with_sign(one, tab.sign).key(std::string(tab.key));
    if (open) drawn(one, [&one](Canvas& canvas, const Rect&) { draw_pointer(canvas, one.rect()); });
  }
}

// The order matters: fill_tabs finds the open tab through tab_, so that is set before the refill,
// and a pending binding is dropped before the new content gets to see waiting_. Opening the
// current tab again is allowed and rebuilds its content.
void SettingsPage::open_tab(const TabRow& tab) {
  tab_ = &tab;
  waiting_.reset();
  tabs_->refill();
  body_->clear();
  tab.fill(*body_, menu_, waiting_);
}

// Refills the tab, because settings can also be changed elsewhere.
void SettingsPage::show() {
  // Reading the flag also clears it, so only the first show after a change of language jumps to
  // the graphics tab. Later ones keep the tab that was open.
  chose_language_ = std::exchange(handover().chose_language, false);
  open_tab(chose_language_ ? TAB_OF_LANGUAGES : *tab_);
}

std::string_view SettingsPage::first_focus() const {
  return chose_language_ ? language() : tab_->first_focus;
}

bool SettingsPage::take(const Event& event) {
  return waiting_ && bind(event);
}

// Touch and mouse can still use other controls.
bool SettingsPage::bind(const Event& event) {
  // Leaving the switch by break ends the wait, while a return lets it go on. Only a fresh gamepad
  // button binds; the back key and the back event cancel without binding. Other keys and moving
  // sticks are swallowed with true, and the remaining kinds of event get false.
  switch (event.kind) {
    case EventKind::pad_down:
      // Triggers can't be rebound.
      if (event.repeat || event.button >= SDL_CONTROLLER_BUTTON_MAX) return true;
      bind_button(*waiting_, event.button);
      break;
    case EventKind::key_down:
      if (!is_back(event)) return true;
      break;
    case EventKind::back:
      break;
    default:
      return event.kind == EventKind::pad_axis;
  }
  waiting_.reset();
  refresh_menus();
  return true;
}

std::unique_ptr<Page> make_settings_page(Menu& menu) {
  return std::make_unique<SettingsPage>(menu);
}

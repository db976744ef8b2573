#pragma once

// The menu screen: the animated backdrop, the top bar, one page at a time, pop-ups, and notices of
// reached goals. The settings can also be opened over a run, without the rest.

#include <array>
#include <functional>
#include <memory>
#include <optional>

#include "engine/random.h"
#include "engine/screen.h"
#include "engine/ui/ui.h"
#include "kit/goal_toasts.h"
#include "menu/page.h"
#include "menu/picking.h"
#include "progress/run_setup.h"

class Backdrop;
struct Species;
class TopBar;
class UpdateOffer;

struct MenuExits {
  // Called in every frame until the run is ready and replaces the menu.
  std::function<bool(const RunSetup&)> play;
  Exit close;  // back to the run, when opened over one
  Callback quit;
  std::function<void(PageId)> restart;  // after the save was erased or imported
};

class Menu : public Screen {
 public:
  // `backdrop` is null when the menu is opened over a run and only shows its page.
  Menu(MenuExits exits, PageId first, std::unique_ptr<Backdrop> backdrop);
  ~Menu() override;

  // ---- For its pages.

  void go_to(PageId page, std::optional<int> tab = {});  // `tab` from 0
  void go_home();  // from a page to the one that it belongs to, at last to the main page
  PageId current() const { return current_; }
  PageId came_from() const { return came_from_; }  // the previous page
  // Pages ignore purchases then: a quick second press was meant for the button that led here, or
  // for the pop-up that lay over them.
  bool has_just_opened() const { return ui_.has_just_changed(); }
  void pick(Picking what);  // see picking.h
  Picking picking() const { return picking_; }
  bool over_run() const { return !backdrop_; }
  // Wide notches leave clearly less than `PAGE_AREA`.
  bool is_narrow() const { return ui_.safe_area().w < 1200; }
  int columns_of_cards() const;  // as many as fit side by side: three, or two
  // Shows a short message at the lower edge, as feedback for a press.
  void toast(Caption text);
  bool shows_toast() const { return !toast_->is_hidden(); }
  void select_creature(const Species& species);  // the creature for the next runs, with a message
  void bring_coins(int count, Vec2 from);        // animates earned coins, which fly to the top bar
  // Opens a centred pop-up, which the caller fills. It is closed by `close_pop_up` or the back
  // button; `closed` is called for both. One that opens by itself should ignore
  // presses at first.
  Control& open_pop_up(Callback closed = {});
  void close_pop_up();
  bool has_pop_up() const;
  Control& overlay() { return *overlay_; }  // a layer above the page and the bar
  void start_run(const RunSetup& setup);
  bool prepares_run() const { return next_run_.has_value(); }  // which then replaces the menu
  void set_halloween(bool on);  // the dress of the whole game
  const MenuExits& exits() const { return exits_; }

  Ui& ui() { return ui_; }
  const Ui& ui() const { return ui_; }
  Backdrop* backdrop() { return backdrop_.get(); }
  Random& random() { return random_; }  // for everything random in the menu

  // ---- As a screen.

  bool take(const Event& event) override;
  void step(float dt) override;
  void draw(Canvas& canvas) const override;
  void step_below(float dt) override;

 private:
  void make(PageId page);
  void leave_for(PageId next);
  void open_left_capsule();
  Page& page() { return *pages_[size_t(current_)]; }
  void press_back();
  void start_anew();  // with another save

  MenuExits exits_;
  std::unique_ptr<Backdrop> backdrop_;
  Random random_;
  int day_;  // whose missions and challenges the pages show
  Ui ui_;
  PageId current_, came_from_;
  bool is_new_ = false;  // opened in this frame, in which it ignores keys and buttons
  Picking picking_ = Picking::none;
  std::optional<RunSetup> next_run_;  // while it is being prepared, input is ignored

  std::array<std::unique_ptr<Page>, size_t(PAGE_COUNT)> pages_;
  std::array<Control*, size_t(PAGE_COUNT)> rooms_{};  // the containers of the pages
  std::unique_ptr<TopBar> bar_;
  std::unique_ptr<UpdateOffer> update_;
  Control *middle_, *overlay_, *toast_;
  Control* pop_up_ = nullptr;
  Callback pop_up_closed_;
  float toast_t_ = 0;                   // seconds that it still shows
  float time_ = 0, last_back_t_ = -10;  // time of the last back press on the main page
  GoalToasts* goals_ = nullptr;         // none over a run
};

#pragma once

// The menu between two runs: the living land behind, a bar at the top, one page in the middle,
// pop-ups above it, and over all what the player has just reached. The settings can also be opened
// over a run, without all the rest.

#include <array>
#include <functional>
#include <memory>
#include <optional>

#include "engine/random.h"
#include "engine/screen.h"
#include "engine/ui/ui.h"
#include "kit/toast.h"
#include "kit/tool.h"
#include "menu/page.h"
#include "menu/picking.h"
#include "progress/run_setup.h"

class Backdrop;
class TopBar;
class UpdateOffer;

struct MenuExits {
  // Asked in every frame, until the run is ready and takes the menu's place.
  std::function<bool(const RunSetup&)> play;
  Exit close;  // over a run: back to it
  Callback quit;
  std::function<void(PageId)> restart;  // after the save was erased or came from elsewhere
};

class Menu : public Screen {
 public:
  // `land` may have been painted ahead; without one it lies over a run and shows only its page.
  Menu(MenuExits exits, PageId first, std::unique_ptr<Backdrop> land);
  ~Menu() override;

  // ---- For its pages.

  void show(PageId page, std::optional<int> part = {});  // `part`: one of its tabs, from 0
  void leave();                                          // one step home
  PageId current() const { return current_; }
  PageId came_from() const { return came_from_; }  // the page that was shown before
  void pick(Picking what);                         // see picking.h
  Picking picking() const { return picking_; }
  bool over_run() const { return !land_; }
  // A line at the lower edge, for what a press has done.
  void toast(Caption text);
  void bring_coins(int count, Vec2 from);  // that were earned: they fly to the bar
  // A pop-up in the middle, above every page. It is filled by the caller and closed by
  // `close_pop_up` or by the way back; `closed` hears of both. One that opens by itself is `deaf`
  // at first.
  Control& open_pop_up(Callback closed = {});
  void close_pop_up();
  bool has_pop_up() const;
  Control& above() { return *above_; }  // for what covers the page and the bar
  void play(const RunSetup& setup);
  const MenuExits& exits() const { return exits_; }

  Ui& ui() { return ui_; }
  const Ui& ui() const { return ui_; }
  Backdrop* land() { return land_.get(); }
  Random& chance() { return chance_; }  // of what is drawn between two runs

  // ---- As a screen.

  bool take(const Event& event) override;
  void step(float dt) override;
  void draw(Canvas& canvas) const override;
  void step_below(float dt) override;

 private:
  void make(PageId page);
  Page& page() { return *pages_[size_t(current_)]; }
  void back();
  void announce(float dt);
  void draw_announcement(Canvas& canvas, const Rect& r) const;

  MenuExits exits_;
  std::unique_ptr<Backdrop> land_;
  Random chance_;
  int day_;  // that the pages tell of
  Ui ui_;
  PageId current_, came_from_;
  Picking picking_ = Picking::none;
  std::optional<RunSetup> next_run_;  // is being prepared: nothing more can be pressed

  std::array<std::unique_ptr<Page>, size_t(PAGE_COUNT)> pages_;
  std::array<Control*, size_t(PAGE_COUNT)> rooms_{};  // where they stand
  std::unique_ptr<TopBar> bar_;
  std::unique_ptr<UpdateOffer> update_;
  Control *middle_, *above_, *toast_;
  Control* pop_up_ = nullptr;
  Callback pop_up_closed_;
  float toast_t_ = 0;                 // seconds that it still shows
  float time_ = 0, wants_out_ = -10;  // when back was last pressed on the main page
  std::optional<Toast> announced_;
  float announced_t_ = 0;
};

/*
 * Shows the backdrop by itself, or with a species plays a fixed scene on it. Each step advances
 * the backdrop and the clock, and then starts whatever falls into the time just passed.
 */
#include "content/roles.h"
#include "playtest/sheets.h"
#include "progress/save.h"
#include "stage/backdrop.h"

namespace {

// The backdrop of the main page, or with a species the scene in which it is found.
class BackdropSheet : public Screen {
 public:
  BackdropSheet(int species, uint64_t seed) : backdrop_(seed, in_season()), found_(species) {}
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    backdrop_.step(dt);
    time_ += dt;
    if (found_) play(time_ - dt);
  }
  void draw(Canvas& canvas) const override {
    backdrop_.draw(canvas, !found_);
    if (found_ && time_ > HOP_AT) backdrop_.draw_close(canvas, {206, 190, 868, 306}, 5);
  }

 private:
  static bool in_season() { return saved().settings.halloween; }

  void play(float before) {
    // True in the step that passes the given second, so an event is not missed between two frames.
    // The comparison with `before` includes equality, which lets the event at 0 happen in the
    // first step.
    auto now = [&](float second) { return before <= second && time_ > second; };
    if (now(0)) backdrop_.open_scene({872, 434});
    const std::vector<int>& starters = roles().starters;
    constexpr Vec2 PLACES[] = {{-510, 30}, {-480, 200}, {500, -60},
                               {490, 150}, {-300, 270}, {330, 280}};
    // The six starters come 0.4 s apart, from second 1 to second 3.
    for (int i = 0; i < 6; ++i)
      if (now(1 + 0.4f * float(i))) backdrop_.call(*find_species(starters[size_t(i)]), PLACES[i]);
    if (now(7)) backdrop_.send_away(*find_species(starters[1]));
    if (now(HOP_AT)) backdrop_.step_out(*find_species(found_));
  }

  static constexpr float HOP_AT = 9;  // seconds
  // Built before found_ and time_, which is why in_season is static and reads the save alone.
  Backdrop backdrop_;
  int found_;
  float time_ = 0;
};

}  // namespace

std::unique_ptr<Screen> backdrop_sheet(int species, uint64_t seed) {
  return std::make_unique<BackdropSheet>(species, seed);
}

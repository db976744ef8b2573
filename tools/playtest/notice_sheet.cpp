/*
 * Queues one example of each kind of message in a run and then lets that run go on, so that they
 * can be seen under a shower of damage numbers. The constructor files the messages, step()
 * advances the run and adds the numbers, and draw() shows the run as usual. The numbers belong to
 * made-up places around the player, not to real enemies.
 */
#include "content/achievements.h"
#include "kit/goal_texts.h"
#include "kit/language.h"
#include "playtest/sheets.h"
#include "run/cards/cards.h"
#include "run/draw.h"
#include "run/frame.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/start.h"

namespace {

// All kinds of messages of a run, one after the other, during heavy fighting.
class NoticeSheet : public Screen {
 public:
  NoticeSheet() : run_(start_run({}, 1)) {
    constexpr std::string_view NAME = "Lampmarrow";
    say(*run_, fill(t("¡Un %s legendario irrumpe en el mapa!"), NAME));
    const GoalNotice goal = notice_of(&all_achievements().back());
    toast(*run_, {.text = goal.text, .sub = goal.sub, .tier = goal.tier});
    headline(*run_,
             {.title = std::string(t("¡SE HA ABIERTO UNA GRIETA!")),
              .line = std::string(t("Sigue la flecha morada: dentro te espera un legendario")),
              .colour = Colour(0xa06bff),
              .alarm = true});
    headline(*run_, {.title = fill(t("%s se ha unido a ti"), NAME),
                     .line = std::string(t("¡FELICIDADES!")),
                     .colour = Colour(0xffc83d)});
  }
  bool take(const Event&) override { return false; }

  void step(float dt) override {
    step_run(*run_, dt);
    take_back_cards(*run_);  // all messages would wait behind them
    // Draws from the generator for effects, so the sequence of the run's own `rng` isn't disturbed
    // by the show.
    Random& chance = run_->fx_rng;
    Vec2 at = run_->player->body.at;
    for (int enemy = 0; enemy < 24; ++enemy) {
      // Scaling by dt keeps the rate independent of the step: at 60 steps a second each place has
      // a chance of 4/60, which makes about 96 numbers a second for all 24.
      if (!chance.chance(4 * dt)) continue;
      // Steps of 2.4 radians with a growing radius, from 70 to 277, spread the places in a spiral
      // instead of in lines.
      Vec2 head = at + from_angle(float(enemy) * 2.4f) * (70 + 9 * float(enemy)) - Vec2{0, 30};
      bool critical = chance.chance(0.15f);
      float_number(*run_, head, chance.range(20, critical ? 400 : 90),
                   critical ? Colour(0xffd33d) : Colour(), critical ? 26 : 18);
    }
    if (chance.chance(dt)) float_number(*run_, at - Vec2{0, 34}, 4, Colour(0x7dffb0), 14, '+');
    if (chance.chance(dt))
      float_text(*run_, at + Vec2{90, -40}, t("¡Congelado!"), Colour(0x8fe3ff), 16);
  }
  void draw(Canvas& canvas) const override { draw_run(canvas, *run_); }

 private:
  std::unique_ptr<Run> run_;
};

}  // namespace

std::unique_ptr<Screen> notice_sheet() {
  return std::make_unique<NoticeSheet>();
}

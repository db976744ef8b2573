#pragma once

// The slot machine animation of a gacha pull: lever, three reels, and a seed in the tray; the third
// reel hesitates before a great result. Presses speed it up, but it can't be skipped. The results
// are already saved, so nothing is lost if the game ends meanwhile.

#include <array>
#include <string>
#include <vector>

#include "engine/random.h"
#include "engine/ui/control.h"
#include "progress/gacha.h"
#include "stage/creature.h"

class SlotMachine : public Control {
 public:
  SlotMachine();

  // Shows the machine, and hides it again before calling `finished`.
  void play(std::vector<PullResult> results, Callback finished);
  bool is_playing() const { return playing_; }
  void hurry() { fast_ = true; }  // from now on, waits take a quarter of the time

  void step(float dt) override;

 protected:
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  // The symbols on a reel: 0 to 4 for the rarities, 5 for shinies.
  static constexpr std::array STRIP = {0, 1, 0, 2, 0, 1, 4, 0, 3, 1, 2, 5, 0, 1};
  static constexpr float SYMBOL_STEP = 30;  // pixels from one to the next
  static constexpr float TRAY_FLOOR = 132;  // row of the machine on which balls rest
  static constexpr Colour LAMPLIGHT{0xffe9a0};
  static int place_on_strip(int symbol);
  static void want_pieces();  // preloads the pictures

  // The animation is a sequence of beats. Each runs an action at its start, and can animate a value
  // while it lasts.
  struct Beat {
    float seconds;
    Callback begin = {};
    std::function<void(float)> change = {};  // from 0 to 1
  };
  struct Reel {
    float way = 0, speed = 0;  // pixels, and pixels a second
    bool spins = false;
    int symbol = 0;
    float bounce = 0;  // 1 when it has just stopped; fades to 0
  };
  struct Ball {
    int symbol;
    float y, speed = 0;
    bool rests = false;
  };
  struct Spark {
    Vec2 at, speed;
    float seconds_left;
    Colour colour;
  };

  void write_beats();
  void write_draw(int number, const PullResult& result);
  void begin_beat();
  void slow_last_reel(const PullResult& result);
  void stop_reel(size_t reel, int symbol);
  void win(const PullResult& result);
  void say(std::string words, Colour colour);
  void turn_reels(float dt);
  void drop_balls(float dt);
  void fly_sparks(float dt);

  void paint_stage(Canvas& canvas, const Rect& seen) const;
  void paint_rays(Canvas& canvas, const Rect& seen) const;
  void paint_lamps(Canvas& canvas) const;
  void paint_reel(Canvas& canvas, size_t number) const;
  void paint_window(Canvas& canvas) const;
  void paint_tray(Canvas& canvas) const;
  void paint_lever(Canvas& canvas) const;
  void paint_creature(Canvas& canvas) const;
  bool cheers() const { return great_ && win_t_ >= 0; }

  std::vector<PullResult> results_;
  Callback finished_;
  std::vector<Beat> beats_;
  size_t beat_ = 0;
  float beat_t_ = 0, beat_seconds_ = 0;

  bool playing_ = false, fast_ = false;
  float time_ = 0, lever_ = 0;
  std::array<Reel, 3> reels_;
  std::vector<Ball> tray_;
  std::vector<Spark> sparks_;
  std::string words_;
  Colour words_colour_, win_colour_;
  float win_t_ = -1;      // seconds since the last win; negative if none is shown
  bool great_ = false;    // the current draw is a great one
  bool tension_ = false;  // its third reel hesitates
  Creature creature_;
  Random random_{fresh_seed()};
  mutable std::array<Picture, 3> rays_;  // frames of their rotation
};

/*
 * Plays the results of draws as a script of timed beats. play stores the results, and write_beats
 * turns them into beats with a length, an optional action at the beginning and an optional
 * function that follows the progress from 0 to 1. step runs this script with one clock and moves
 * reels, balls and sparks with another, which is capped and can run faster. After the last beat
 * the machine hides and calls the callback given to play.
 */
#include "menu/slot_machine.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/utf8.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/collection.h"

// The logic of the slot machine. Drawing is in slot_machine_picture.cpp.

namespace {

constexpr float FULL_SPEED = 520, SLOW_SPEED = 120;  // pixels a second
constexpr float ROLL_IN_DISTANCE = 16;      // pixels above its line a symbol is when its reel stops
constexpr float MAX_TIME_STEP = 0.05f;      // seconds
constexpr float END_DELAY = 0.4f;           // seconds
constexpr int SHINY_SYMBOL = RARITY_COUNT;  // after those of the rarities
constexpr Colour SHINY_COLOUR{0x9ae6ff};

// Seconds.
struct Tempo {
  // The slowing beat exists only in great draws, which also have their own time after the win.
  float lever_down, lever_up, before_stops, slowing, after_stop, after_win, after_great_win;
};
constexpr Tempo SINGLE{0.22f, 0.2f, 0.6f, 1.1f, 0.32f, 1, 1},
    EACH_OF_TEN{0.12f, 0.1f, 0.18f, 0.5f, 0.08f, 0.28f, 0.7f};

constexpr float TRAY_TOP = 104;

Colour colour_of(const PullResult& result) {
  return result.shiny ? SHINY_COLOUR : rarity_row(result.rarity).colour;
}

int symbol_of(const PullResult& result) {
  // Rarities count from 1 and symbols from 0: rarity 5 gives symbol 4, and shiny takes the number
  // after the last rarity.
  return result.shiny ? SHINY_SYMBOL : result.rarity - 1;
}

bool is_great(const PullResult& result) {
  return result.rarity >= 4 || result.shiny;
}

// Asked only for great draws, so what is neither shiny nor of rarity 5 gets the text for rarity 4.
const char* question(const PullResult& result) {
  if (result.shiny) return "¡¿SHINY?!";
  return result.rarity == 5 ? "¡¿LEGENDARIO?!" : "¡¿ÉPICO?!";
}

}  // namespace

SlotMachine::SlotMachine() {
  want_pieces();
  hide();
}

void SlotMachine::play(std::vector<PullResult> results, Callback finished) {
  results_ = std::move(results);
  finished_ = std::move(finished);
  for (const PullResult& result : results_)
    want_pictures(*find_species(result.species), result.shiny);  // preloaded for the results

  fast_ = great_ = tension_ = false;
  time_ = lever_ = 0;
  win_t_ = -1;
  tray_.clear();
  sparks_.clear();
  // Random positions keep the reels from turning in step. The other fields go back to their
  // defaults.
  for (Reel& reel : reels_) reel = {.way = random_.range(0, 400)};
  creature_ = make_creature(selected_species());
  say(std::string(results_.size() == 10 ? t("TIRADA ×10") : t("¡SUERTE!")), LAMPLIGHT);
  playing_ = true;
  show();
  // Written after results_ is in place, because the beats refer to its elements. The first beat
  // has to be begun here, as step only begins those that follow.
  write_beats();
  beat_ = 0;
  beat_t_ = 0;
  begin_beat();
}

void SlotMachine::say(std::string words, Colour colour) {
  words_ = std::move(words);
  words_colour_ = colour;
}

void SlotMachine::write_beats() {
  beats_.clear();
  for (size_t i = 0; i < results_.size(); ++i) write_draw(int(i) + 1, results_[i]);
  // This beat has no functions and just delays the end. It also keeps the list from being empty
  // when there are no results, so begin_beat has something to read.
  beats_.push_back({END_DELAY});
}

// Appends the beats of one draw: lever down, lever up with spinning reels, a pause, a stop for
// each reel, and the win. A great draw slows the last reel before its stop. The functions hold a
// reference to the result, so results_ must not change while its beats are in use.
void SlotMachine::write_draw(int number, const PullResult& result) {
  const bool ten = results_.size() == 10, great = is_great(result);
  const Tempo& tempo = ten ? EACH_OF_TEN : SINGLE;

  auto pull = [this, ten, number] {
    if (ten) say(fill(t("TIRADA %d/10"), number), LAMPLIGHT);
    ::play(Sfx::ball);
  };
  beats_.push_back({tempo.lever_down, pull, [this](float share) { lever_ = share; }});
  auto spin = [this] {
    for (Reel& reel : reels_) {
      reel.spins = true;
      reel.speed = FULL_SPEED;
    }
  };
  beats_.push_back({tempo.lever_up, spin, [this](float share) { lever_ = 1 - share; }});
  // The win of the previous draw is cleared only here, so in a series it lasts through the next
  // pull of the lever.
  beats_.push_back({tempo.before_stops, [this] {
                      win_t_ = -1;
                      great_ = false;
                    }});
  for (size_t reel = 0; reel < reels_.size(); ++reel) {
    if (great && reel == 2) {
      beats_.push_back(
          {tempo.slowing, [this, &result] { slow_last_reel(result); },
           [this](float share) { reels_[2].speed = mix(FULL_SPEED, SLOW_SPEED, share); }});
    }
    beats_.push_back(
        {tempo.after_stop, [this, reel, &result] { stop_reel(reel, symbol_of(result)); }});
  }
  beats_.push_back(
      {great ? tempo.after_great_win : tempo.after_win, [this, &result] { win(result); }});
}

void SlotMachine::begin_beat() {
  constexpr float HURRY_FACTOR = 0.25f;
  const Beat& beat = beats_[beat_];
  // The length is fixed at the beginning, so a change of fast_ affects it only from the next beat
  // on. It must be set before begin runs, since slow_last_reel calculates with it.
  beat_seconds_ = beat.seconds * (fast_ ? HURRY_FACTOR : 1);
  if (beat.begin) beat.begin();
}

// The symbol has to be on the strip; for a missing one the result would be the position after its
// end.
int SlotMachine::place_on_strip(int symbol) {
  return int(std::find(STRIP.begin(), STRIP.end(), symbol) - STRIP.begin());
}

// Slows the last reel down. First it jumps to a position from which it ends on the right symbol,
// which is invisible while it is blurred.
void SlotMachine::slow_last_reel(const PullResult& result) {
  constexpr float STRIP_LENGTH = SYMBOL_STEP * float(STRIP.size());
  tension_ = true;
  say(std::string(t(question(result))), colour_of(result));
  // The speed falls evenly, so the mean speed times the duration is the distance: 320 * 1.1 = 352
  // pixels in a single draw. Fast mode doubles the movement in step, hence the factor 2.
  const float way = (FULL_SPEED + SLOW_SPEED) / 2 * beat_seconds_ * (fast_ ? 2 : 1);
  const float end = SYMBOL_STEP * float(place_on_strip(symbol_of(result))) - ROLL_IN_DISTANCE;
  // Adding whole strips doesn't change which symbol is reached, but keeps the position positive.
  // With a strip of 200, for example, 352 / 200 + 1 rounds up to 3: the reel starts at end + 248
  // and arrives at end + 600, three full turns past the target.
  reels_[2].way = end - way + STRIP_LENGTH * std::ceil(way / STRIP_LENGTH + 1);
}

void SlotMachine::stop_reel(size_t reel, int symbol) {
  reels_[reel].spins = false;
  reels_[reel].symbol = symbol;
  // turn_reels lowers this by 5 a second, so the bounce takes a fifth of a second.
  reels_[reel].bounce = 1;
  ::play(Sfx::shake);
}

// Announces the result, drops its ball into the tray and, for a great one, throws sparks. The
// sound is found by counting on from reveal1, so those sounds must follow each other in order of
// rarity.
void SlotMachine::win(const PullResult& result) {
  tension_ = false;
  great_ = is_great(result);
  win_colour_ = colour_of(result);
  win_t_ = 0;
  std::string rarity = upper_case(t(rarity_row(result.rarity).name));
  say(result.shiny ? std::string(fill(t("SHINY · %s"), rarity)) : rarity, win_colour_);
  ::play(Sfx(int(Sfx::reveal1) + result.rarity - 1));
  if (result.rarity == 5) ::play(Sfx::legend);
  if (result.shiny) ::play(Sfx::shiny);
  tray_.push_back({.symbol = symbol_of(result), .y = TRAY_TOP});
  if (!great_) return;
  for (int i = result.rarity == 5 || result.shiny ? 60 : 30; i > 0; --i) {
    constexpr Vec2 START{88, 67};
    float angle = random_.range(0, TAU), speed = random_.range(30, 100);
    // The sparks fly in all directions with an extra push of 30 upwards, since y grows downwards.
    // fly_sparks then pulls them down.
    sparks_.push_back({START, Vec2{std::cos(angle), std::sin(angle)} * speed - Vec2{0, 30},
                       random_.range(0.6f, 1.2f), random_.chance(0.5f) ? win_colour_ : Colour{}});
  }
}

void SlotMachine::step(float dt) {
  if (!playing_) return;
  // The cap keeps things from leaping after a slow frame. Only the movement is capped; the clock
  // of the beats below gets the full dt.
  float moved = std::min(dt, MAX_TIME_STEP) * (fast_ ? 2 : 1);
  time_ += moved;
  if (win_t_ >= 0) win_t_ += moved;
  turn_reels(moved);
  drop_balls(moved);
  fly_sparks(moved);
  face(creature_, tension_ ? -TAU / 8 : 0);
  step_creature(creature_, moved);
  creature_.lift = cheers() ? 16 * std::abs(std::sin(win_t_ * 9)) : 0;

  beat_t_ += dt;
  const Beat& beat = beats_[beat_];
  // The limit makes the last call of a beat pass exactly 1, so the lever and the reel's speed
  // arrive at their final values even if the step overshoots.
  if (beat.change) beat.change(std::min(1.f, beat_t_ / beat_seconds_));
  if (beat_t_ < beat_seconds_) return;
  // The excess counts towards the next beat, so a long series doesn't lag behind by part of a
  // frame each time. It is capped, so one long pause can't use up the following beats.
  beat_t_ = std::min(beat_t_ - beat_seconds_, MAX_TIME_STEP);
  if (++beat_ < beats_.size()) return begin_beat();
  playing_ = false;
  hide();
  // The callback is taken out and playing_ is already false, so it may call play again without its
  // new state being overwritten here.
  if (Callback finished = std::exchange(finished_, {})) finished();
}

void SlotMachine::turn_reels(float dt) {
  bool ticks = false;
  for (Reel& reel : reels_) {
    reel.bounce = std::max(0.f, reel.bounce - 5 * dt);
    if (!reel.spins) continue;
    float before = std::floor(reel.way / SYMBOL_STEP);
    reel.way += reel.speed * dt;
    // A reel ticks when it passes from one symbol to the next. However many do so in one step,
    // there is at most one sound.
    ticks = ticks || std::floor(reel.way / SYMBOL_STEP) != before;
  }
  if (ticks && random_.chance(0.5f)) ::play(Sfx::hover);
}

void SlotMachine::drop_balls(float dt) {
  constexpr float GRAVITY = 400, BOUNCE_FACTOR = 0.35f, REST_SPEED = 20;
  for (Ball& ball : tray_) {
    if (ball.rests) continue;
    ball.speed += GRAVITY * dt;
    ball.y += ball.speed * dt;
    if (ball.y < TRAY_FLOOR) continue;
    // The ball is put back on the floor and keeps 35 % of its speed, upwards. Landing at 200 it
    // leaves with 70, then with about 25, then with about 9, which is below 20, so it rests.
    ball.y = TRAY_FLOOR;
    ball.speed *= -BOUNCE_FACTOR;
    ball.rests = std::abs(ball.speed) < REST_SPEED;
  }
}

void SlotMachine::fly_sparks(float dt) {
  constexpr float GRAVITY = 120;
  for (Spark& spark : sparks_) {
    spark.seconds_left -= dt;
    spark.at += spark.speed * dt;
    spark.speed.y += GRAVITY * dt;
  }
  // Removed after the loop, because erasing inside it would invalidate the iteration.
  std::erase_if(sparks_, [](const Spark& spark) { return spark.seconds_left <= 0; });
}

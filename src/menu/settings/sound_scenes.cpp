/*
 * Draws small stages whose creatures react to a volume setting. SoundScene owns the cast, the
 * clock and the backdrop; its paint draws sky and ground and then lets the derived class add its
 * own picture, clipped to the stage and given the audible volume. Its step switches the creatures
 * between idle and faint. Classes that override step call the base version first and then work on
 * its result. The functions at the end add one scene each to a control.
 */
#include "menu/settings/sound_scenes.h"

#include <cmath>

#include "kit/beat.h"
#include "kit/icons.h"
#include "menu/settings/actor.h"
#include "progress/save.h"

namespace {

constexpr float GROUND_HEIGHT = 24;  // units, from the lower edge

// Mute or a master volume of 0 overrides the scene's own level: with master at 0 and music at 80,
// the dancers still get 0.
int audible_volume(int SettingsRecord::*level) {
  const SettingsRecord& settings = saved().settings;
  return settings.mute || settings.master == 0 ? 0 : settings.*level;
}

struct Backcloth {
  Colour top, low, ground;
};

class SoundScene : public Control {
 public:
  SoundScene(int actors, int SettingsRecord::*level, const Backcloth& cloth)
      : cast_(make_cast(actors)), level_(level), cloth_(cloth) {}

  void step(float dt) override {
    time_ += dt;
    for (Creature& one : cast_) {
      Clip wanted = audible_volume(level_) ? Clip::idle : Clip::faint;
      // Acting only on a difference lets the faint clip run on; without the test it would start
      // over on each step. Waking up builds the creature anew from its species.
      if (one.clip != wanted) {
        if (audible_volume(level_))
          one = make_creature(*one.species);
        else
          do_once(one, Clip::faint, 1, true);
      }
      step_creature(one, dt);
    }
  }

 protected:
  virtual void paint_scene(Canvas& canvas, const Rect& r, int volume) const = 0;

  void paint(Canvas& canvas, const ControlState&) const override {
    constexpr int BANDS = 6;
    const Rect r = rect();
    paint_box(canvas, r, {.fill = cloth_.top, .border = Colour(0x7fa8f5), .width = 2, .radius = 0});
    const Rect stage = canvas.snap(r.grown(-2));
    canvas.push_clip(stage);
    for (int i = 0; i < BANDS; ++i) {
      // Each band is drawn one unit higher than its share, so that snapping to pixels leaves no
      // gap between two of them. The ground is painted later and covers what the last band has too
      // much.
      float high = (stage.h - GROUND_HEIGHT) / BANDS;
      canvas.box(canvas.snap({stage.x, stage.y + float(i) * high, stage.w, high + 1}),
                 mix(cloth_.top, cloth_.low, float(i) / (BANDS - 1)));
    }
    const float ground = stage.bottom() - GROUND_HEIGHT;
    canvas.box(canvas.snap({stage.x, ground, stage.w, GROUND_HEIGHT}), cloth_.ground);
    canvas.box(canvas.snap({stage.x, ground, stage.w, 2}), lighter(cloth_.ground, 0.3f));
    // The heights look scattered but are computed from x, so the flecks stay put from frame to
    // frame: x = 8 gives 56 mod 12 = 8, x = 30 gives 210 mod 12 = 6.
    for (float x = 8; x < stage.w; x += 22)
      canvas.box(canvas.snap({stage.x + x, ground + 6 + std::fmod(x * 7, 12.f), 6, 2}),
                 darker(cloth_.ground, 0.75f));
    paint_scene(canvas, stage, audible_volume(level_));
    canvas.pop_clip();
  }

  // Sleeping creatures show a "Z".
  void draw_one(Canvas& canvas, const Creature& one, Vec2 foot) const {
    draw_actor(canvas, one, foot, pixel_of(cast_, foot.y - rect().y));
    if (audible_volume(level_)) return;
    for (int i = 0; i < 2; ++i) {
      // Each letter needs 2.5 seconds for its way from 0 to 1, and the second is half a way
      // behind. The foot's x shifts the phase, so neighbours don't snore in step. The size jumps
      // from 11 to 22 halfway: 0.6 gives floor(1.2) = 1.
      float way = std::fmod(time_ * 0.4f + 0.5f * float(i) + foot.x * 0.01f, 1.f);
      TextStyle style{.size = 11 + std::floor(way * 2) * 11, .align = Align::centre};
      style.colour = Colour(0xdfe9ff, 1 - way);
      canvas.text(style, foot + Vec2{18 + 14 * way, -34 - 34 * way}, "z");
    }
  }

  std::vector<Creature> cast_;
  float time_ = 0;

 private:
  int SettingsRecord::*level_;
  Backcloth cloth_;
};

// One wave for each 20 %.
class Loudspeaker : public SoundScene {
 public:
  Loudspeaker()
      : SoundScene(1, &SettingsRecord::master,
                   {Colour(0x22407e), Colour(0x4a86c8), Colour(0x3f9a4c)}) {
    face(cast_[0], PI);  // towards it
  }

 private:
  void paint_scene(Canvas& canvas, const Rect& r, int volume) const override {
    static const PictureId BOX = picture_id("assets/ui/loudspeaker.png");
    const float ground = r.bottom() - GROUND_HEIGHT / 2;
    // Rounds up, so a volume of 1 already shows a wave: 20 gives one, 21 two, 100 five, and 0
    // none.
    const int waves = (volume + 19) / 20;
    const float beat = float(music_beat() - std::floor(music_beat()));
    const Vec2 mouth{r.x + 60, ground - 34};
    if (const Picture* box = ::picture(BOX))
      canvas.picture(*box, Rect{r.x + 14, ground - 68, 56, 68});
    // During a beat each wave grows by 14, which is the distance to the next one. At the end of
    // the beat it has the radius and opacity with which its outer neighbour began, so the waves
    // seem to travel outwards without a jump.
    for (int i = 0; i < waves; ++i) {
      float radius = 18 + 14 * (float(i) + (volume ? beat : 0));
      canvas.arc(mouth, radius, -0.9f, 0.9f, 4,
                 Colour(0xfff6c8, 0.95f - 0.16f * (float(i) + beat)));
    }
    draw_one(canvas, cast_[0], {r.right() - 50, ground});
  }
};

class Dancers : public SoundScene {
 public:
  Dancers()
      : SoundScene(3, &SettingsRecord::music,
                   {Colour(0x3a1f6e), Colour(0xa03a90), Colour(0x7a4630)}) {}

  void step(float dt) override {
    // The base goes first because it may replace a creature or make it faint, and the lift and
    // direction below belong on the result.
    SoundScene::step(dt);
    const double beat = music_beat();
    for (size_t i = 0; i < cast_.size(); ++i) {
      Creature& one = cast_[i];
      if (one.clip == Clip::faint) continue;
      // Two hops to each side, the middle one the other way.
      float hop = std::abs(float(std::sin(beat * double(PI))));
      // The sine's absolute value gives one hop per beat, with the feet down on whole beats.
      // Rounding makes the height go in steps of 2.4 up to 12: at beat 0.25 the hop is 0.71, which
      // becomes 4 steps or 9.6.
      one.lift = std::round(hop * 5) * 2.4f;
      one.facing = (int(beat / 2) + int(i)) % 2 ? 1 : 7;
    }
  }

 private:
  void paint_scene(Canvas& canvas, const Rect& r, int volume) const override {
    const float ground = r.bottom() - GROUND_HEIGHT / 2;
    if (volume) {
      // Whole beats, so the lights change abruptly. At beat 0 the first beam has the first colour
      // and leans left, at beat 1 it has the second colour and leans right.
      const int turn = int(music_beat());
      constexpr Colour LIGHTS[] = {Colour(0xffe27a), Colour(0x7fe0ff), Colour(0xff8ad8)};
      for (int i = 0; i < 3; ++i) {
        float x = r.x + r.w * (0.2f + 0.3f * float(i)), way = (turn + i) % 2 ? 26.f : -26.f;
        Vec2 foot[] = {{x - 4, r.y}, {x + 4, r.y}, {x + way + 26, ground}, {x + way - 26, ground}};
        canvas.polygon(foot, LIGHTS[(turn + i) % 3].alpha(0.16f));
      }
    }
    for (size_t i = 0; i < cast_.size(); ++i)
      draw_one(canvas, cast_[i], {r.x + r.w * (0.22f + 0.29f * float(i)), ground});
    // With the volume in the condition, no notes rise in silence. Each takes nearly 3 seconds,
    // fades on its way, and is a quarter of the way ahead of the one before.
    for (int i = 0; volume && i < 4; ++i) {
      float way = std::fmod(time_ * 0.35f + 0.25f * float(i), 1.f);
      Vec2 at{r.x + r.w * (0.1f + 0.26f * float(i)), r.y + r.h * (0.62f - 0.5f * way)};
      draw_icon(canvas, icon("set_music"), at, 16, LIGHT_NOTES[i].alpha(1 - way));
    }
  }

  static constexpr Colour LIGHT_NOTES[] = {Colour(0xffd23f), Colour(0x7fe0ff), Colour(0xff9ae0),
                                           Colour(0x9af0b4)};
};

// The coin jumps when the volume is changed.
class Treasure : public SoundScene {
 public:
  Treasure()
      : SoundScene(2, &SettingsRecord::sfx,
                   {Colour(0x1f4a6e), Colour(0x58a888), Colour(0x3f9a4c)}) {
    // Of the two in the cast only the second stays, and it moves to index 0.
    cast_.erase(cast_.begin());
    face(cast_[0], PI);
  }

  void step(float dt) override {
    SoundScene::step(dt);
    jump_t_ += dt;
    // exchange stores the present level and returns the last one, so a difference restarts the
    // jump. This compares the plain effects level; mute and master don't make the coin jump.
    if (std::exchange(volume_, saved().settings.sfx) != saved().settings.sfx) jump_t_ = 0;
  }

 private:
  void paint_scene(Canvas& canvas, const Rect& r, int volume) const override {
    constexpr float JUMP_SECONDS = 0.6f;
    static const PictureId OPEN = picture_id("assets/world/chest_open.png"),
                           CLOSED = picture_id("assets/world/chest_closed.png");
    const float ground = r.bottom() - GROUND_HEIGHT / 2;
    const Vec2 chest{r.x + 70, ground};
    if (volume) {
      // The share stops at 1, where the sine is back at about 0, so after the jump the coin hovers
      // at 44. Halfway through it reaches 74.
      float way = std::min(jump_t_ / JUMP_SECONDS, 1.f), up = 44 + 30 * std::sin(way * PI);
      draw_icon(canvas, icon("coin"), chest - Vec2{0, up}, 32);
    }
    if (const Picture* box = ::picture(volume ? OPEN : CLOSED))
      canvas.picture(*box, chest, {float(box->w()) / 2, float(box->h())}, 2);
    draw_one(canvas, cast_[0], {r.right() - 54, ground});
  }

  // Well past the length of a jump, so the coin is at rest until the first change.
  float jump_t_ = 9;
  // Starts with the saved level, or the first step would take it for a change.
  int volume_ = saved().settings.sfx;
};

}  // namespace

Control& loudspeaker(Control& in) {
  return in.add<Loudspeaker>();
}
Control& dancers(Control& in) {
  return in.add<Dancers>();
}
Control& treasure(Control& in) {
  return in.add<Treasure>();
}

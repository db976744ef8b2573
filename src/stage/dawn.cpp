/*
 * Shows a sunrise as a control driven by one clock. step() advances the clock and the onlookers'
 * animations; paint() derives the sun's height, the drift of clouds and birds, the glitter and the
 * guests' walk from the clock. The still layers come from dawn_painter.h and are painted again
 * only when the size in cells changes. They are drawn from back to front, the landscape after the
 * sun, so that the sun comes up from behind it.
 */
#include "stage/dawn.h"

#include "engine/random.h"
#include "stage/dawn_painter.h"
#include "stage/portrait.h"
#include "stage/tiles.h"

namespace {

constexpr float CELL = 3;  // units
constexpr float SUNRISE_SECONDS = 6;
constexpr float GUEST_DELAY = 1, GUEST_SPEED = 34;  // seconds; cells a second
constexpr float CLOUD_SPEED = 0.4f;                 // cells a second
constexpr Colour LIT{0xffda8e}, GLITTER{0xfff0b8}, DUSK{0x14263a}, BIRD{0x4a2c66};

DawnView view_of(const Rect& r) {
  // Rounds up so that a cell cut by the edge is still painted; paint() clips the rest. A width of
  // 100 units gives 34 cells, which span 102.
  return view_of_dawn(int(std::ceil(r.w / CELL)), int(std::ceil(r.h / CELL)));
}

Pixels paint_berry() {
  // A dot has no case below and leaves its pixel as Pixels made it. Each row needs all seven
  // characters, since the loop indexes them unchecked.
  constexpr std::string_view ROWS[] = {"..gg...", "...g...", ".krrk..", "krwrrk.",
                                       "krrrdk.", ".kddk..", "..kk..."};
  Pixels berry(7, 7);
  for (int y = 0; y < berry.h; ++y)
    for (int x = 0; x < berry.w; ++x) switch (ROWS[y][size_t(x)]) {
        case 'g':
          berry.at(x, y) = {0x6c, 0xc8, 0x4a, 255};
          break;
        case 'k':
          berry.at(x, y) = {0x4a, 0x12, 0x2c, 255};
          break;
        case 'r':
          berry.at(x, y) = {0xf0, 0x44, 0x54, 255};
          break;
        case 'd':
          berry.at(x, y) = {0xb4, 0x28, 0x48, 255};
          break;
        case 'w':
          berry.at(x, y) = {0xff, 0xb0, 0xb0, 255};
          break;
        default:
          break;
      }
  return berry;
}

class Dawn : public Control {
 public:
  Dawn(const std::vector<Creature>& onlookers, std::vector<float> places)
      : places_(std::move(places)) {
    for (const Creature& one : onlookers) onlookers_.push_back(calm_copy(one));
  }

  void step(float dt) override {
    time_ += dt;
    for (Creature& one : onlookers_) step_creature(one, dt);
  }

 private:
  struct Pictures {
    Picture sky, sun, clouds, landscape, berry{paint_berry()};
  };

  void paint(Canvas& canvas, const ControlState& state) const override {
    Control::paint(canvas, state);
    const Rect r = inner();
    const DawnView view = view_of(r);
    // Without columns, draw_scene() would divide by zero when it wraps the clouds.
    if (view.w <= 0 || view.h <= 0) return;
    // The landscape's size stands for that of all the layers, so they have to be replaced
    // together. As they are held by pointer, this const method can still refresh them.
    if (pictures_->landscape.w() != view.w || pictures_->landscape.h() != view.h) {
      pictures_->sky.replace(paint_dawn_sky(view));
      pictures_->sun.replace(paint_dawn_sun(view));
      pictures_->clouds.replace(paint_dawn_clouds(view));
      pictures_->landscape.replace(paint_dawn_landscape(view));
    }
    canvas.push_clip(r);
    canvas.push();
    canvas.move(r.at());
    canvas.scale(CELL);
    draw_scene(canvas, view);
    canvas.pop();
    canvas.pop_clip();
  }

  // In cells.
  void draw_scene(Canvas& canvas, const DawnView& view) const {
    auto layer = [&](const Picture& picture, int x, int y) {
      canvas.picture(picture, Rect{float(x), float(y), float(picture.w()), float(picture.h())});
    };
    int risen = int(SUNRISE_HEIGHT * smooth(std::min(1.f, time_ / SUNRISE_SECONDS)));
    // It starts two thirds of SUNRISE_HEIGHT below the horizon and ends about a third above it,
    // moving by whole cells.
    int sun = view.horizon + SUNRISE_HEIGHT * 2 / 3 - risen;  // row of its middle
    int drift = int(time_ * CLOUD_SPEED) % view.w;
    layer(pictures_->sky, 0, 0);
    layer(pictures_->sun, 0, sun - sun_middle(view));
    // The second copy fills what the first has left free. In a view 200 cells wide with a drift of
    // 30, they start at 30 and -170.
    layer(pictures_->clouds, drift, 0);
    layer(pictures_->clouds, drift - view.w, 0);
    draw_birds(canvas, view);
    layer(pictures_->landscape, 0, 0);
    if (view.has_lake()) draw_glitter(canvas, view, risen);
    for (size_t i = 0; i < onlookers_.size(); ++i) draw_onlooker(canvas, view, int(i));
  }

  void draw_birds(Canvas& canvas, const DawnView& view) const {
    for (int i = 0; i < 3; ++i) {
      float x = float(view.w) * 0.2f + float(i * 8) + time_ * 1.3f;
      float y = float(view.horizon) * 0.34f + float(i * 7 % 9);
      // Wraps from -5 to just under w + 5, where a bird five cells wide is wholly out of sight, so
      // its jump back isn't seen.
      x = std::floor(std::fmod(x, float(view.w) + 10)) - 5;
      bool up = std::fmod(time_ * 1.7f + 0.4f * float(i), 1.f) < 0.6f;
      // Raised wings make a V. Otherwise only the cells beside the body are one higher, and the
      // tips are level with it.
      for (int k = -2; k <= 2; ++k)
        canvas.box({x + float(k), std::floor(y) - float(up ? std::abs(k) : std::abs(k) == 1), 1, 1},
                   BIRD);
    }
  }

  // Glitter on the waves, which changes twice a second.
  void draw_glitter(Canvas& canvas, const DawnView& view, int risen) const {
    // The beat moves on every 0.4 seconds. It is a seed for the hashes below, so a row keeps its
    // shape between beats without any stored state.
    int deep = view.shore - view.horizon - 2, beat = int(time_ * 2.5f);
    for (int y = 0; y < deep; ++y) {
      // The first four rows are all drawn, then every other one, so that the light breaks up
      // towards the viewer.
      if (y % 2 && y > 3) continue;
      float k = float(y) / float(deep);
      float half =
          float(view.sun) * (1.1f - 0.75f * k) * (0.5f + float(risen) / SUNRISE_HEIGHT / 2);
      half *= 0.7f + 0.5f * float(hash_unit(y, beat + y / 3, 71));
      float aside = std::round(3 * float(hash_unit(y, beat / 2, 72)) - 1.5f);
      canvas.box({float(view.sun_x()) - std::round(half) + aside, float(view.horizon + y),
                  2 * std::round(half), 1},
                 GLITTER.alpha(0.95f - 0.3f * k));
    }
  }

  void draw_onlooker(Canvas& canvas, const DawnView& view, int number) const {
    Creature one = onlookers_[size_t(number)];
    // Places are used again if there are more onlookers than places. With two or more onlookers
    // the list must not be empty.
    const float place = onlookers_.size() == 1 ? 0.45f : places_[size_t(number) % places_.size()];
    Vec2 foot{std::round(float(view.w) * place), float(view.feet - (number > 1 ? 6 : 0))};
    one.facing = foot.x > float(view.sun_x()) ? 5 : 4;
    // The cells still to walk. Adding them to the place cancels foot.x, so all guests still
    // walking are level at w + 14 - GUEST_SPEED * (time_ - GUEST_DELAY), and each stops at its own
    // place. For w = 200 and a place at 126, 88 cells remain after the delay, about 2.6 seconds of
    // walking.
    float way = std::max(0.f, float(view.w) + 14 - foot.x - GUEST_SPEED * (time_ - GUEST_DELAY));
    if (number > 0 && way > 0) {
      // To the left, as guests enter from the right. This changes only the copy made for this
      // frame.
      one.facing = 6;
      keep_doing(one, Clip::walk);
    }
    if (number > 0) foot.x += std::round(way);
    if (number == 1)
      canvas.picture(pictures_->berry, foot - Vec2{one.shadow / GROUND_SCALE + 6, 3}, {3.5f, 3.5f},
                     1);
    draw_backlit(canvas, one, foot);
  }

  // Draws a backlit creature with a long shadow and a bright rim.
  static void draw_backlit(Canvas& canvas, Creature one, Vec2 foot) {
    // The shadow is the creature's own outline, mirrored at its foot and shortened, so that it
    // falls towards the viewer.
    canvas.push();
    canvas.move(foot);
    canvas.scale({1, -0.6f});
    draw_shape(canvas, one, {}, DUSK.alpha(0.4f));
    canvas.pop();
    // One cell higher than the creature, which then covers all but a thin bright edge at the top.
    // It must be drawn first.
    draw_shape(canvas, one, foot - Vec2{0, 1}, LIT);
    one.pool = DUSK.alpha(0.3f);
    one.tint = {0.95f, 0.86f, 0.9f};
    canvas.push();
    canvas.move(foot);
    // draw_creature() works in world pixels, while the rest of the scene is in cells.
    canvas.scale(1 / GROUND_SCALE);
    draw_creature(canvas, one);
    canvas.pop();
  }

  static void draw_shape(Canvas& canvas, const Creature& creature, Vec2 foot, Colour colour) {
    const CreatureFrame shown = frame_of(creature, creature.facing);
    // While the sprites are loading there is no outline to draw.
    if (!shown.picture) return;
    // The full flash removes the sprite's own colours, so that the tint fills its outline evenly.
    canvas.picture(*shown.picture, foot, shown.foot, 1, 0,
                   {.part = shown.part, .tint = colour, .flash = 1});
  }

  std::vector<Creature> onlookers_;
  std::vector<float> places_;
  float time_ = 0;
  // Painted for the control's size.
  std::unique_ptr<Pictures> pictures_ = std::make_unique<Pictures>();
};

}  // namespace

Control& dawn(Control& in, const std::vector<Creature>& onlookers, std::vector<float> places) {
  return in.add<Dawn>(onlookers, std::move(places));
}

float height_of_dawn(const std::vector<Creature>& onlookers) {
  float tallest = 0;
  for (const Creature& one : onlookers)
    tallest = std::max(tallest, float(one.species->stance().foot_y));
  // Solves for the height at which the rows above the feet line hold the tallest sprite, since
  // that line lies at FEET_PERCENT of the height. Without onlookers the result is 0.
  return CELL * std::ceil(tallest * 100 / FEET_PERCENT);
}

float meadow_of_dawn(const Rect& r) {
  // Takes the same path from rectangle to cells as paint(), so it matches the drawn feet line if
  // `r` is the control's inner rectangle.
  return r.y + CELL * float(view_of(r).feet);
}

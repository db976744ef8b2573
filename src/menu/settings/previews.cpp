/*
 * Draws the animated pictures that stand beside the settings. The base class keeps the clock and
 * the onlookers, and paints the frame and the evening meadow; each kind of preview then adds its
 * scene inside the same clip. The phone preview steps a small game and draws it on the phone's
 * screen. The gamepad preview blinks a light over the button assigned to the chosen action.
 * Painting changes no state, so all movement comes from step().
 */
#include "menu/settings/previews.h"

#include <SDL_gamecontroller.h>

#include "menu/gamepad_places.h"
#include "menu/settings/actor.h"

namespace {

constexpr float PIXEL = 2;            // units
constexpr float MEADOW_SHARE = 0.3f;  // of the height
constexpr int FACING_AWAY = 4;        // eighths of a turn: seen from behind

PictureId file(const char* name) {
  return picture_id("assets/ui/" + std::string(name) + ".png");
}

Vec2 size_of(const Picture& picture) {
  return {float(picture.w()), float(picture.h())};
}

void draw_evening(Canvas& canvas, const Rect& r, float time) {
  constexpr Colour SKY[] = {Colour(0x141f5c), Colour(0x1a2b72), Colour(0x233b88), Colour(0x2f529c),
                            Colour(0x4470b0)};
  // The sky takes what the meadow leaves: of a height of 300, the ground begins at 210 and each of
  // the five bands is 42 high.
  const float ground = r.h * (1 - MEADOW_SHARE), band = ground / float(std::size(SKY));
  // Each band is one unit taller than its share, so rounding to the screen leaves no gap before
  // the next.
  for (size_t i = 0; i < std::size(SKY); ++i)
    canvas.box(canvas.snap({r.x, r.y + float(i) * band, r.w, band + 1}), SKY[i]);
  for (int i = 0; i < 22; ++i) {
    // Remainders of the index scatter the stars without a random source, so they keep their places
    // from frame to frame. Star 1 stands at 73/97 of the width, and the factor 0.8 keeps the
    // lowest fifth of the sky empty.
    Vec2 star{float(i * 73 % 97) / 97 * r.w, float(i * 41 % 89) / 89 * ground * 0.8f};
    // A star dims for 0.3 seconds out of every 3, and the offset of 0.37 per star keeps them from
    // blinking together.
    bool bright = std::fmod(time + float(i) * 0.37f, 3.f) > 0.3f;
    canvas.box(canvas.snap({r.x + star.x, r.y + star.y, 2, 2}),
               Colour(0xdfe9ff, bright ? 0.8f : 0.3f));
  }
  canvas.box(canvas.snap({r.x, r.y + ground, r.w, r.h - ground}), Colour(0x23675c));
  canvas.box(canvas.snap({r.x, r.y + ground, r.w, 4}), Colour(0x4aa57c));
  constexpr Colour FLOWERS[] = {Colour(0xff9ac0), Colour(0xffe27a), Colour(0xdfe9ff),
                                Colour(0x2f8a6c)};
  for (int i = 0; i < 40; ++i) {
    // The 12 units keep the flowers below the lighter strip at the meadow's edge.
    Vec2 at{float(i * 67 % 101) / 101 * r.w,
            ground + 12 + float(i * i * 37 % 83) / 83 * r.h * MEADOW_SHARE};
    canvas.box(canvas.snap({r.x + at.x, r.y + at.y, 4, 2}), FLOWERS[i % 4]);
  }
}

std::optional<Vec2> place_of(int button) {
  using namespace gamepad_places;
  switch (button) {
    case SDL_CONTROLLER_BUTTON_A:
      return SOUTH;
    case SDL_CONTROLLER_BUTTON_B:
      return EAST;
    case SDL_CONTROLLER_BUTTON_X:
      return WEST;
    case SDL_CONTROLLER_BUTTON_Y:
      return NORTH;
    case SDL_CONTROLLER_BUTTON_BACK:
      return SELECT;
    case SDL_CONTROLLER_BUTTON_START:
      return START;
    case SDL_CONTROLLER_BUTTON_LEFTSTICK:
      return LEFT_STICK;
    case SDL_CONTROLLER_BUTTON_RIGHTSTICK:
      return RIGHT_STICK;
    case SDL_CONTROLLER_BUTTON_LEFTSHOULDER:
      return LEFT_SHOULDER;
    case SDL_CONTROLLER_BUTTON_RIGHTSHOULDER:
      return RIGHT_SHOULDER;
    case SDL_CONTROLLER_BUTTON_DPAD_UP:
      return PAD_UP;
    case SDL_CONTROLLER_BUTTON_DPAD_DOWN:
      return PAD_DOWN;
    case SDL_CONTROLLER_BUTTON_DPAD_LEFT:
      return PAD_LEFT;
    case SDL_CONTROLLER_BUTTON_DPAD_RIGHT:
      return PAD_RIGHT;
    default:
      // A button without a place on the picture gives an empty result, and the preview then shows
      // no light.
      return {};
  }
}

}  // namespace

SettingPreview::SettingPreview(int onlookers) : onlookers_(make_cast(onlookers)) {
  for (Creature& one : onlookers_) one.facing = FACING_AWAY;
  least(400, 0);
}

void SettingPreview::step(float dt) {
  time_ += dt;
  for (Creature& one : onlookers_) step_creature(one, dt);
}

void SettingPreview::paint(Canvas& canvas, const ControlState&) const {
  paint_box(canvas, rect(),
            {.fill = Colour(0x141f5c), .border = Colour(0x7fa8f5), .width = 2, .radius = 0});
  // The scene is drawn inside the border, which is 2 wide, and the clip cuts whatever reaches
  // beyond it.
  const Rect r = canvas.snap(rect().grown(-2));
  canvas.push_clip(r);
  draw_evening(canvas, r, time_);
  paint_scene(canvas, r);
  canvas.pop_clip();
}

void PhonePreview::step(float dt) {
  // The base step moves the clock and the onlookers, which would stand still without this call.
  SettingPreview::step(dt);
  game_.step(dt);
}

void PhonePreview::paint_scene(Canvas& canvas, const Rect& r) const {
  constexpr Vec2 SCREEN{12, 12}, SCREEN_SIZE{166, 94};
  static const PictureId PHONE = file("phone"), POST = file("post");
  const Picture *phone = ::picture(PHONE), *post = ::picture(POST);
  // Without its pictures the scene stays a bare meadow, and the lookup is repeated at the next
  // painting.
  if (!phone || !post) return;
  const float ground = r.bottom() - r.h * MEADOW_SHARE * 0.7f;
  const Vec2 size = size_of(*phone) * PIXEL;
  // The phone hangs at 60% of the free height but at least 8 below the top. In a view 400 high the
  // ground is at 316, so a phone 200 high gets (316 - 60 - 200) * 0.6, about 34.
  const Vec2 corner{std::round(r.centre().x - size.x / 2),
                    std::round(std::max(r.y + 8, r.y + (ground - r.y - 60 - size.y) * 0.6f))};
  // Each post is stacked upwards from the ground until it reaches 20 units behind the phone's
  // lower edge. The phone is drawn afterwards and covers the ends.
  for (float x : {0.16f, 0.84f})
    for (float y = ground; y > corner.y + size.y - 20; y -= float(post->h()) * PIXEL)
      canvas.picture(*post, {corner.x + size.x * x, y}, {5, float(post->h())}, PIXEL);
  canvas.picture(*phone, Rect{corner.x, corner.y, size.x, size.y});
  // The screen's place is given in pixels of the picture and must be scaled like it: an offset of
  // 12 becomes 24 units.
  const Vec2 screen = corner + SCREEN * PIXEL;
  game_.draw(canvas, {screen.x, screen.y, SCREEN_SIZE.x * PIXEL, SCREEN_SIZE.y * PIXEL});
  // The onlookers stand at 24%, 51% and so on of the width, the second one 10 units nearer to the
  // viewer than the others.
  for (size_t i = 0; i < onlookers_.size(); ++i)
    draw_actor(canvas, onlookers_[i],
               {r.x + r.w * (0.24f + 0.27f * float(i)), r.bottom() - 16 - (i == 1 ? 0.f : 10.f)});
}

void PadPreview::paint_scene(Canvas& canvas, const Rect& r) const {
  static const PictureId PAD = file("gamepad"), LIGHT = file("gamepad_light");
  const Picture *pad = ::picture(PAD), *light = ::picture(LIGHT);
  if (!pad || !light) return;
  const Vec2 size = gamepad_places::SIZE * PIXEL;
  const Vec2 corner{std::round(r.centre().x - size.x / 2), std::round(r.centre().y - size.y / 2)};
  // Onlookers behind the device's upper edge.
  constexpr float BEHIND_EDGE = 34;
  // Shrinks the onlookers if the tallest would not fit between the top of the view and its feet.
  // With the gamepad 100 below the top there is room for 134, so feet at row 50 give a pixel of
  // 2.68 instead of 3.
  const float pixel = pixel_of(onlookers_, corner.y + BEHIND_EDGE - r.y);
  for (size_t i = 0; i < onlookers_.size(); ++i) {
    // A copy is turned to the front, since painting may not change the onlookers. The gamepad is
    // drawn after them and hides their lower parts.
    Creature one = onlookers_[i];
    one.facing = 0;
    draw_actor(canvas, one, corner + Vec2{size.x * (i ? 0.68f : 0.32f), BEHIND_EDGE}, pixel);
  }
  canvas.picture(*pad, Rect{corner.x, corner.y, size.x, size.y});
  if (!shown_) return;
  std::optional<Vec2> place = place_of(button_of(*shown_));
  // The light is on for 0.6 seconds of every 0.8. Half the picture's size is its origin, which
  // centres it on the button.
  if (place && std::fmod(time_, 0.8f) < 0.6f)
    canvas.picture(*light, corner + *place * PIXEL, size_of(*light) / 2, PIXEL);
}

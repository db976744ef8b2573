/*
 * Shows creatures in menus, either as a still first frame cut from one shared sheet or as a
 * Preview that animates its own creature. The frames' places come from a JSON file that is read
 * once and indexed by species number. A Preview needs `set` before it shows a creature; `step`
 * then moves it and `paint` only reads it, drawing the still frame until the creature's own
 * pictures are loaded.
 */
#include "stage/preview.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/files.h"
#include "engine/json_reader.h"
#include "stage/tiles.h"

namespace {

const Picture* sheet_of_first_frames(bool shiny) {
  static const PictureId own = picture_id("assets/portraits/own.png"),
                         other = picture_id("assets/portraits/other.png");
  return picture(shiny && !picture_missing(other) ? other : own);
}

// The position of a creature in the sheet.
struct FirstFrame {
  Rect part;  // zero width if it is missing
  Vec2 foot;
};

std::vector<FirstFrame> read_first_frames() {
  std::vector<FirstFrame> frames;
  try {
    // A missing file counts as an empty list. A broken one is reported, and the entries before the
    // fault are kept.
    std::string text = read_game_file("data/first_frames.json").value_or("[]");
    JsonReader file(text);
    file.items([&] {
      std::vector<float> numbers;
      file.items([&] { numbers.push_back(float(file.whole())); });
      // Pads short entries with zeros, so all six numbers can be read. An empty entry thus gets
      // zero width and counts as missing.
      numbers.resize(6);
      frames.push_back(
          {{numbers[0], numbers[1], numbers[2], numbers[3]}, {numbers[4], numbers[5]}});
    });
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "data/first_frames.json: %s\n", fault.what());
  }
  return frames;
}

FirstFrame first_frame_of(const Species& species) {
  static const std::vector<FirstFrame> frames = read_first_frames();
  // Species are numbered from 1. Number 0 wraps to a huge index and so gets the empty frame as
  // well.
  size_t i = size_t(species.number - 1);
  return i < frames.size() ? frames[i] : FirstFrame{};
}

}  // namespace

void draw_first_frame(Canvas& canvas, const Species& species, Vec2 foot, float scale,
                      const FirstFrameLook& look) {
  const FirstFrame frame = first_frame_of(species);
  const Picture* sheet = frame.part.w > 0 ? sheet_of_first_frames(look.shiny) : nullptr;
  if (!sheet) return;
  Look part;
  part.part = frame.part;
  part.tint = look.tint;
  canvas.push();
  canvas.move(foot);
  // The contents are drawn at GROUND_SCALE, so this leaves `scale` units per pixel and resizes the
  // shadow along with the picture.
  canvas.scale(scale / GROUND_SCALE);
  if (look.shadow) {
    constexpr float SHADOW_SHARE = 0.3f;
    draw_pool(canvas, {}, frame.part.w * SHADOW_SHARE * GROUND_SCALE, SHADOW);
  }
  canvas.picture(*sheet, {}, frame.foot, GROUND_SCALE, 0, part);
  canvas.pop();
}

float first_frame_scale(const Species& species, Vec2 room, float most) {
  const FirstFrame frame = first_frame_of(species);
  if (frame.part.w <= 0) return most;
  // A frame of 32 by 40 in a room of 100 by 90 fits 2.25 times, which gives 2. The result never
  // falls below 1, even where that is too large, and `most` must be at least 1.
  float fits = std::min(room.x / frame.part.w, room.y / frame.part.h);
  return std::clamp(std::floor(fits), 1.f, most);
}

void Preview::set(const Species& species, const PreviewLook& look) {
  // Setting the same look again keeps the creature, so its animation runs on. Species are compared
  // by address, and theirs must stay valid.
  if (creature_.species != &species || creature_.shiny != look.shiny)
    creature_ = make_creature(species, 1, look.shiny);
  look_ = look;
}

void Preview::step(float dt) {
  if (creature_.species) step_creature(creature_, dt);
}

void Preview::paint(Canvas& canvas, const ControlState& state) const {
  Control::paint(canvas, state);
  if (!creature_.species) return;
  const Rect r = rect();
  const Sheet& stance = creature_.species->stance();
  // The limit of 1 avoids dividing by the size of an empty sheet. A place 200 wide and a frame 48
  // wide give 3.83, or 3 in whole steps.
  float scale = std::min({look_.scale, r.w * look_.fills / float(std::max<int>(1, stance.width)),
                          r.h * look_.fills / float(std::max<int>(1, stance.height))});
  if (look_.whole_steps) scale = std::max(1.f, std::floor(scale));
  const Vec2 foot{r.x + r.w / 2, r.y + r.h * look_.feet};
  if (!is_loaded(creature_)) {
    draw_first_frame(canvas, *creature_.species, foot, scale,
                     {.shiny = creature_.shiny, .tint = look_.silhouette ? SILHOUETTE : Colour()});
    return;
  }
  // Tints a copy, so the silhouette does not stick to the creature when the look changes.
  Creature shown = creature_;
  if (look_.silhouette) shown.tint = SILHOUETTE;
  draw_creature(canvas, shown, foot, scale);
}

Preview& preview(Control& in, const Species& species, const PreviewLook& look) {
  Preview& control = in.add<Preview>();
  control.set(species, look);
  return control;
}

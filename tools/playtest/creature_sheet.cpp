/*
 * Draws creatures from their sprite sheets for checking by eye. `creature_sheet` picks one of two
 * screens. One cuts two standing frames per species out of the files when it is built and draws
 * from those copies. The other shows a single species and looks its pictures up by id at each
 * draw. In both, frames are placed by the foot point of their sheet, so sheets of different sizes
 * line up.
 */
#include <array>
#include <deque>
#include <string>

#include "content/species.h"
#include "engine/files.h"
#include "playtest/sheets.h"

namespace {

constexpr Colour MEADOW{0x6a9f55};
constexpr int DOWN_RIGHT = 1, UP_LEFT = 5;  // rows of a picture

// The other colours have a folder of their own: number 12 is looked up in assets/vorlan/12/s/
// instead of assets/vorlan/12/.
PictureId picture_of(const Species& species, Clip clip, bool shiny = false) {
  return picture_id("assets/vorlan/" + std::to_string(species.number) + (shiny ? "/s/" : "/") +
                    std::string(id_of(clip)) + ".png");
}

// Draws a frame with its foot at `at`.
void draw_frame(Canvas& canvas, PictureId id, const Sheet& sheet, int frame, int row, Vec2 at,
                float scale) {
  const Picture* all = picture(id);
  // Leaves the place empty if there is no picture or the species lacks this clip.
  if (!all || !sheet.frames) return;
  Look look;
  // Frames run to the right and directions downwards: with frames of 32 by 40, frame 2 of row 5
  // starts at 64, 200.
  look.part = {float(frame * sheet.width), float(row * sheet.height), float(sheet.width),
               float(sheet.height)};
  canvas.picture(*all, at, {float(sheet.foot_x), float(sheet.foot_y)}, scale, 0, look);
}

Pixels cut(const Pixels& from, int left, int top, int w, int h) {
  Pixels part(w, h);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x) part.at(x, y) = from.get(left + x, top + y);
  return part;
}

// Each creature from the front and from behind, with its number. Only these frames are kept in
// memory, because all sprite sheets of 540 creatures would exceed the texture limit.
struct AllCreatures : SheetScreen {
  AllCreatures() {
    for (const Species& s : all_species()) {
      const Sheet& idle = s.stance();
      auto file = read_game_file("assets/vorlan/" + std::to_string(s.number) + "/Idle.png");
      // A missing file still adds its two pictures, because `draw` finds those of species `i` at 2
      // * i and 2 * i + 1. Skipping them would shift all that follow.
      Pixels all = file ? read_png(*file) : Pixels();
      for (int row : {DOWN_RIGHT, UP_LEFT})
        frames.emplace_back(cut(all, 0, row * idle.height, idle.width, idle.height));
    }
  }

  void draw(Canvas& canvas) const override {
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, MEADOW);
    constexpr size_t COLUMNS = 20;
    float w = canvas.size().x / COLUMNS;
    // Rounds up to whole rows: 540 species in 20 columns make 27.
    float h = canvas.size().y / float((all_species().size() + COLUMNS - 1) / COLUMNS);
    float scale = std::min(w / 88, h / 50);
    for (size_t i = 0; i < all_species().size(); ++i) {
      const Sheet& idle = all_species()[i].stance();
      Vec2 at{float(i % COLUMNS) * w, float(i / COLUMNS) * h};
      // The two views stand at 27% and 73% of the cell's width, with their feet near its lower
      // edge.
      for (size_t view = 0; view < 2; ++view)
        canvas.picture(frames[2 * i + view],
                       at + Vec2{w * (0.27f + 0.46f * float(view)), h * 0.88f},
                       {float(idle.foot_x), float(idle.foot_y)}, scale);
      canvas.text({.size = 11 * scale, .colour = INK}, at + Vec2{2, 0},
                  std::to_string(all_species()[i].number));
    }
  }

  // A deque grows at its end without moving the pictures that are already in it.
  std::deque<Picture> frames;
};

// Every frame of every clip, from the front and from behind; then standing in all eight directions,
// also in its other colours.
struct OneCreature : SheetScreen {
  explicit OneCreature(const Species& s) : species(s) {}

  void draw(Canvas& canvas) const override {
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, MEADOW);
    canvas.text({.size = 33}, {20, 10}, std::to_string(species.number) + " " + species.name);
    float w = 0, h = 0;
    // The largest frame of any clip sets one scale for all, so sizes can be compared between
    // clips.
    for (const Sheet& sheet : species.sheets) {
      w = std::max(w, float(sheet.width));
      h = std::max(h, float(sheet.height));
    }
    constexpr float TITLE_HEIGHT = 40;
    // Twelve columns hold two halves of six, front and back. The two extra lines are for the eight
    // directions in both colours.
    Vec2 cell{canvas.size().x / 12, (canvas.size().y - TITLE_HEIGHT) / (CLIP_COUNT + 2)};
    float scale = std::min(cell.x / w, cell.y / h);
    auto show = [&](Clip clip, int frame, int row, float column, int line, bool shiny) {
      const Sheet& sheet = species.sheets[clip];
      Vec2 corner{column * cell.x, TITLE_HEIGHT + float(line) * cell.y};
      // `draw_frame` wants the foot, so its scaled offset is added to bring the frame's upper left
      // corner to the corner of the cell.
      Vec2 foot = Vec2{float(sheet.foot_x), float(sheet.foot_y)} * scale;
      draw_frame(canvas, picture_of(species, clip, shiny), sheet, frame, row, corner + foot, scale);
    };
    for (int clip = 0; clip < CLIP_COUNT; ++clip)
      for (int frame = 0; frame < species.sheets[Clip(clip)].frames; ++frame) {
        show(Clip(clip), frame, DOWN_RIGHT, float(frame), clip, false);
        // Frame 2 is in column 2 from the front and in column 8 from behind.
        show(Clip(clip), frame, UP_LEFT, float(frame + 6), clip, false);
      }
    for (int row = 0; row < 8; ++row) {
      show(Clip::idle, 0, row, float(row), CLIP_COUNT, false);
      show(Clip::idle, 0, row, float(row), CLIP_COUNT + 1, true);
    }
  }

  // Only a reference, so the species must outlive the screen.
  const Species& species;
};

}  // namespace

std::unique_ptr<Screen> creature_sheet(int number) {
  // A number that belongs to no species leads to the sheet of all creatures.
  if (const Species* one = find_species(number)) return std::make_unique<OneCreature>(*one);
  return std::make_unique<AllCreatures>();
}

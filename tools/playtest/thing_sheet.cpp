#include <SDL_filesystem.h>

#include <algorithm>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/contains.h"
#include "engine/picture.h"
#include "engine/window.h"
#include "playtest/sheets.h"

namespace {

namespace fs = std::filesystem;

// Every generated picture except creatures: in its original size, and small ones also enlarged, as
// far as fits on the sheet.
struct ThingSheet : SheetScreen {
  ThingSheet() {
    char* base = SDL_GetBasePath();
    fs::path made = fs::path(base ? base : ".") / "../made";
    SDL_free(base);
    std::error_code ignored;  // without pictures the sheet is empty
    for (fs::recursive_directory_iterator at(made / "assets", ignored), end; at != end; ++at) {
      constexpr std::string_view CREATURES[] = {"vorlan", "larger", "portraits"};
      if (contains(CREATURES, at->path().filename())) at.disable_recursion_pending();
      if (at->path().extension() == ".png")
        paths.push_back(fs::relative(at->path(), made).string());
    }
    std::sort(paths.begin(), paths.end());
  }

  float height() const override {
    return lay_out(nullptr, float(view().pixel_w), MIN_SCALE) / view().unit();
  }
  void draw(Canvas& canvas) const override {
    Vec2 room = canvas.size() * canvas.unit();  // one pixel of a picture is one of the screen
    canvas.scale(1 / canvas.unit());
    canvas.box({0, 0, room.x, room.y}, Colour(0x44813d));
    float scale = 6;
    while (scale > MIN_SCALE && lay_out(nullptr, room.x, scale) > room.y) --scale;
    lay_out(&canvas, room.x, scale);
  }

  // Draws the pictures in lines, each beside its enlargement. Returns the total height.
  float lay_out(Canvas* canvas, float width, float scale) const {
    constexpr float GAP = 8, MAX_ENLARGED_SIDE = 128;
    float x = GAP, y = GAP, line = 0;
    for (const std::string& path : paths) {
      const Picture* thing = picture(picture_id(path));
      if (!thing) continue;
      float w = float(thing->w()), h = float(thing->h());
      float enlarged = std::max(w, h) <= MAX_ENLARGED_SIDE ? scale : 0;
      if (x + w * (1 + enlarged) > width) {
        x = GAP;
        y += line + GAP;
        line = 0;
      }
      if (canvas) {
        canvas->picture(*thing, {x, y, w, h});
        if (enlarged > 0) canvas->picture(*thing, {x + w + 2, y, w * enlarged, h * enlarged});
      }
      x += w * (1 + enlarged) + GAP * 2;
      line = std::max(line, h * std::max(enlarged, 1.f));
    }
    return y + line + GAP;
  }

  static constexpr float MIN_SCALE = 2;
  std::vector<std::string> paths;
};

}  // namespace

std::unique_ptr<Screen> thing_sheet() {
  return std::make_unique<ThingSheet>();
}

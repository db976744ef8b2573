#pragma once

// What was just opened or taken: its picture rises for a moment, and fades.

#include <array>
#include <string>
#include <vector>

#include "engine/canvas.h"
#include "engine/picture.h"
#include "stage/tiles.h"

struct Run;

constexpr float FIND_SCALE = GROUND_SCALE / 4;  // these pictures are painted finer than the ground
PictureId find_picture(const std::string& name);  // "cho0" for poi_cho0.png

struct Glimpse {
  std::array<PictureId, 5> frames{};
  int count = 1;
  Vec2 at = {};
  float duration = 0.9f, rise = 26;  // seconds, pixels
  float age = 0;
};

struct Glimpses {
  std::vector<Glimpse> all;
};

void show_glimpse(Run& run, const Glimpse& glimpse);
void show_opened(Run& run, const std::string& picture, Vec2 at);

void update_glimpses(Run& run, float dt);
void draw_glimpses(Canvas& canvas, const Run& run);

#pragma once

// The camera over the world.

#include "engine/canvas.h"

struct Camera {
  Vec2 at;         // the world point in the middle of the screen
  float zoom = 1;  // units for a world pixel

  // The visible part of the world, with a margin of one device pixel because `look` rounds.
  Rect view(const Canvas& canvas) const {
    Vec2 size = canvas.size() / zoom;
    Rect seen{at.x - size.x / 2, at.y - size.y / 2, size.x, size.y};
    return seen.grown(1 / (canvas.unit() * zoom));
  }

  // Makes the canvas use world pixels until its `pop`. The camera moves in whole device pixels, so
  // that nothing shimmers.
  void look(Canvas& canvas) const {
    canvas.push();
    Vec2 corner = canvas.size() / 2 - at * zoom;
    canvas.move(canvas.snap({corner.x, corner.y, 0, 0}).at());
    canvas.scale(zoom);
  }
};

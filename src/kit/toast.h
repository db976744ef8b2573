#pragma once

// A toast: a short message with a medal that pops up at the top of a screen and goes by itself.

#include <string>

#include "engine/canvas.h"
#include "engine/ui/ruler.h"
#include "engine/window.h"
#include "kit/sounds.h"

struct Toast {
  std::string text;      // translated
  std::string sub = {};  // stands below, or nothing
  int tier = 2;          // of its medal, 1 to 3
  Sfx sound = Sfx::legend;
};

constexpr float TOAST_SECONDS = 2.8f;

// For canvases that the player's text size doesn't scale, a factor on the letters.
struct ToastLetters {
  float factor = 1;
  Ruler ruler{view().unit()};
};

// The toast is centred at the top of `place`, as wide as its text needs.
Rect box_of_toast(const Toast& toast, const Rect& place, const ToastLetters& letters = {});
void draw_toast(Canvas& canvas, const Toast& toast, float age, const Rect& place,
                const ToastLetters& letters = {});

#pragma once

// The window or the phone's screen: its size, and its events.

#include <string>
#include <vector>

#include "engine/device.h"
#include "engine/event.h"
#include "engine/maths.h"

struct Insets {
  float left = 0, top = 0, right = 0, bottom = 0;
  bool operator==(const Insets&) const = default;
};

// Sizes are in units: a view is at least 1280 x 720 of them, wider or higher on other shapes.
struct View {
  int pixel_w = 1280, pixel_h = 720;
  float interface_scale = 1;
  Insets safe;  // margins for notches and rounded corners

  float unit() const {  // device pixels in a unit
    return std::min(float(pixel_w) / 1280, float(pixel_h) / 720) * interface_scale;
  }
  Vec2 size() const { return {float(pixel_w) / unit(), float(pixel_h) / unit()}; }
  Rect safe_area() const {
    return {safe.left, safe.top, size().x - safe.left - safe.right,
            size().y - safe.top - safe.bottom};
  }
  bool operator==(const View&) const = default;
};

struct WindowOptions {
  std::string title;
  int w = 1280, h = 720;
  bool hidden = false;  // without a window, rendered off-screen
  bool full_screen = false;
};

// False if there is no display or no OpenGL; `window_fault` describes it in one line. The program
// can go on without a window.
bool open_window(const WindowOptions& options);
void close_window();
const std::string& window_fault();

View& view();           // changes with the window; automated runs set it themselves
void measure_window();  // updates the view after a change of size
void set_interface_scale(float scale);
// The margins for notches and rounded corners; only windows that fill the screen need them. `safe`
// is the usable part of the screen.
Insets insets_of(Vec2 window, Vec2 screen, const Rect& safe, float units_in_a_pixel);
void show_frame();  // swaps the buffers

void set_full_screen(bool on);
void set_window_size(int w, int h);  // limited to the usable area, and centred

std::vector<Event> window_events();  // since the last call, oldest first
bool has_pad(int pad);               // by the number in its events
void forget_input_devices();         // clears fingers and gamepads when the window closes

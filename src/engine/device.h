#pragma once

// What the machine can do besides showing pictures: stay awake, bring up a keyboard, vibrate. A
// page has a source of its own for this, see browser/device.cpp.

#include <functional>
#include <string>

#include "engine/maths.h"

// Calls it until it returns false. On a page this returns at once, and the browser goes on calling.
void run_frames(std::function<bool()> frame);
void wait_for_event();    // sleeps until there is one
void wait_for_display();  // between two frames, where the display itself sets no pace
double frame_time();      // of the present frame, on the clock of `seconds_now`

// By the system, also without a window; waits for an answer.
void show_alert(const std::string& text);
bool on_phone();  // or on a tablet
bool has_touch();
bool can_keep_files();  // some private windows of browsers can't
// The way out of the game: it ends on desktops, goes to the background on phones, and in a browser
// the page before comes back.
void leave_window();
void keep_screen_on(bool on);
void vibrate(float seconds);

struct Display {
  Vec2 size;  // in points, as windows are measured
  Rect safe;  // what no notch covers
};
Display display_of(struct SDL_Window* window);

void start_typing(const Rect& field);  // brings up the phone's keyboard, beside the field
void stop_typing();
// In the system's browser, and only a safe one: see address.h. False when it could not be opened.
bool open_address(const std::string& address);

#pragma once

// Device functions: the main loop, keeping the display on, the on-screen keyboard, vibration. The
// browser version is in browser/device.cpp.

#include <functional>
#include <string>

#include "engine/maths.h"

// Calls `frame` until it returns false. In a browser it returns at once, and the browser keeps
// calling.
void run_frames(std::function<bool()> frame);
void wait_for_event();    // sleeps until there is an event
void wait_for_display();  // limits the frame rate where vsync doesn't
double frame_time();      // of the present frame, on the clock of `seconds_now`

// A browser page also has sentences of its own, which follow the game's language.
void tell_language(const std::string& code);
// A system message box, also without a window. Blocks until it is closed.
void show_alert(const std::string& text);
bool on_phone();  // or on a tablet
bool has_touch();
bool can_keep_files();  // some private windows of browsers can't
// Asks a browser never to delete the player's files, after a run, because some pass the question on
// in a box over the game. Others agree only once the game has been played a lot.
void ask_to_keep_files();
// Leaves the game: quits on desktops, goes to the background on phones, and to the previous page in
// a browser.
void leave_window();
void keep_screen_on(bool on);
void vibrate(float seconds);

struct Display {
  Vec2 size;  // in points, as windows are measured
  Rect safe;  // the part that isn't covered by notches
};
Display display_of(struct SDL_Window* window);

void start_typing(const Rect& field);  // brings up the phone's keyboard, beside the field
void stop_typing();
// Opens a safe address in the system's browser: see address.h. False if that fails.
bool open_address(const std::string& address);
// The address of the licences of the libraries that are built in, for the function above. Empty on
// desktops, where the libraries are the system's.
std::string licences_address();

#include "engine/device.h"

#include <SDL.h>
#include <emscripten.h>

#include <utility>

#include "engine/address.h"
#include "engine/browser/page.h"
#include "engine/window.h"

// Implemented in tools/web/page.
EM_JS(bool, page_is_phone, (), { return page.isPhone; });
EM_JS(bool, page_has_touch, (), { return page.hasTouch; });
EM_JS(bool, page_can_keep, (), { return page.canKeep(); });
EM_JS(void, page_ask_to_keep, (), { page.askToKeep(); });
EM_JS(void, page_leave, (), { page.leave(); });
EM_JS(void, page_keep_screen_on, (bool on), { page.keepScreenOn(on); });
EM_JS(void, page_vibrate, (float seconds), { page.vibrate(seconds); });
EM_JS(void, page_speak, (const char* code), { page.speak(UTF8ToString(code)); });
EM_JS(void, page_tell, (const char* text), { page.tell(UTF8ToString(text)); });
EM_JS(float, page_inset, (const char* side), { return page.inset(UTF8ToString(side)); });
EM_JS(void, page_type_at, (float x, float y, float w, float h), { page.startTyping(x, y, w, h); });
EM_JS(void, page_stop_typing, (), { page.stopTyping(); });
EM_JS(void, page_open, (const char* address), { page.openAddress(UTF8ToString(address)); });
// SDL's own backends use it; its public headers lack it.
extern "C" void SDL_SetKeymap(int start, const SDL_Keycode* letters, int count, SDL_bool tell);

namespace {

std::function<bool()> frame;
double frame_began = 0;

void push(Uint32 type) {
  SDL_Event event{};
  event.type = type;
  SDL_PushEvent(&event);
}

}  // namespace

// ---- What the page calls

extern "C" {

EMSCRIPTEN_KEEPALIVE void page_frame(double time) {
  frame_began = time;
  take_over_files();
  if (frame && !frame()) frame = nullptr;
}

EMSCRIPTEN_KEEPALIVE void page_hidden(bool hidden) {
  push(hidden ? SDL_APP_WILLENTERBACKGROUND : SDL_APP_DIDENTERFOREGROUND);
}

EMSCRIPTEN_KEEPALIVE void page_restored_graphics() {
  push(SDL_RENDER_DEVICE_RESET);
}

EMSCRIPTEN_KEEPALIVE void page_cancelled_touches() {
  push(SDL_USEREVENT);  // SDL has no event for it
}

// The phone was turned: the notch may be on the other side, although the size is the same.
EMSCRIPTEN_KEEPALIVE void page_turned() {
  SDL_Event event{};
  event.type = SDL_WINDOWEVENT;
  event.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
  SDL_PushEvent(&event);
}

// `key` is SDL's name for it, such as "AC Back".
EMSCRIPTEN_KEEPALIVE void page_pressed(const char* key) {
  for (Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
    SDL_Event event{};
    event.type = type;
    event.key.keysym.scancode = SDL_GetScancodeFromName(key);
    event.key.keysym.sym = SDL_GetKeyFromScancode(event.key.keysym.scancode);
    event.key.windowID = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
    SDL_PushEvent(&event);
  }
}

// On Macs browsers don't tell which keys were released while Command was held.
EMSCRIPTEN_KEEPALIVE void page_released_command() {
  SDL_ResetKeyboard();
}

// `key` is what SDL calls it: the letter on an English keyboard.
EMSCRIPTEN_KEEPALIVE void page_labelled(const char* key, SDL_Keycode letter) {
  SDL_SetKeymap(SDL_GetScancodeFromName(key), &letter, 1, SDL_FALSE);
}

// SDL's text events are short: long texts are split, but never within a character.
EMSCRIPTEN_KEEPALIVE void page_typed(const char* text) {
  while (*text) {
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    size_t n = SDL_utf8strlcpy(event.text.text, text, sizeof event.text.text);
    SDL_PushEvent(&event);
    text += n;
  }
}

}  // extern "C"

// ---- What the game calls

void run_frames(std::function<bool()> each) {
  // SDL sends this before every attempt to leave the page, even if the player stays. A page that
  // really closes is hidden first, which saves the game.
  SDL_EventState(SDL_APP_TERMINATING, SDL_IGNORE);
  frame = std::move(each);
}

// The browser schedules the frames.
void wait_for_event() {}
void wait_for_display() {}

double frame_time() {
  return frame_began;
}

void tell_language(const std::string& code) {
  page_speak(code.c_str());
}

void show_alert(const std::string& text) {
  page_tell(text.c_str());
}

bool on_phone() {
  return page_is_phone();
}

bool has_touch() {
  return page_has_touch();
}

bool can_keep_files() {
  return page_can_keep();
}

void ask_to_keep_files() {
  page_ask_to_keep();
}

void leave_window() {
  page_leave();
}

void keep_screen_on(bool on) {
  page_keep_screen_on(on);
}

void vibrate(float seconds) {
  page_vibrate(seconds);
}

Display display_of(SDL_Window* window) {
  int w = 0, h = 0;
  SDL_GetWindowSize(window, &w, &h);
  float left = page_inset("Left"), top = page_inset("Top"), right = page_inset("Right"),
        bottom = page_inset("Bottom");
  return {{float(w), float(h)}, {left, top, float(w) - left - right, float(h) - top - bottom}};
}

void start_typing(const Rect& field) {
  Vec2 size = view().size();
  page_type_at(field.x / size.x, field.y / size.y, field.w / size.x, field.h / size.y);
  SDL_StartTextInput();
}

void stop_typing() {
  page_stop_typing();
  SDL_StopTextInput();
}

bool open_address(const std::string& address) {
  bool safe = is_safe_address(address) || address == licences_address();
  if (safe) page_open(address.c_str());
  return safe;
}

std::string licences_address() {
  return "licences.html";  // beside the page: made by tools/web/licences.js
}

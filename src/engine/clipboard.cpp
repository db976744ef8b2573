/*
 * Uses SDL's clipboard, which answers at once, so both callbacks run before the call returns.
 */
#include "engine/clipboard.h"

#include <SDL_clipboard.h>
#include <SDL_stdinc.h>

void copy_text(const std::string& text, std::function<void(bool)> then) {
  bool copied = SDL_SetClipboardText(text.c_str()) == 0;
  if (then) then(copied);
}

void paste_text(std::function<void(std::optional<std::string>)> then) {
  char* text = SDL_GetClipboardText();
  std::optional<std::string> copy;
  if (text) copy = text;
  // SDL leaves the text to the caller; freeing null does nothing.
  SDL_free(text);
  then(std::move(copy));
}

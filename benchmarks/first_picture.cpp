// The game itself, linked so that it ends as soon as its first picture is shown.

#include <GLES3/gl3.h>
#include <SDL.h>
#include <unistd.h>

#include <cstdio>

extern "C" {
void __real_SDL_GL_SwapWindow(SDL_Window* window);

void __wrap_SDL_GL_SwapWindow(SDL_Window* window) {
  __real_SDL_GL_SwapWindow(window);
  glFinish();
  std::puts("shown");
  std::fflush(stdout);
  _exit(0);
}
}

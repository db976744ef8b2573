// The memory that the graphics driver keeps can't be told from ours once it is unloaded. So it
// stays in place while memory is checked.
extern "C" int dlclose(void*) {
  return 0;
}

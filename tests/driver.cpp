// The memory that the graphics driver keeps can't be told from ours once it is unloaded. So tests
// leave it in place.
extern "C" int dlclose(void*) {
  return 0;
}

// Keeps the graphics driver loaded until the end. Otherwise the leak checker couldn't tell the
// driver's memory from the game's.
extern "C" int dlclose(void*) {
  return 0;
}

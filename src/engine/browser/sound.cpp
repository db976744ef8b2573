/*
 * Hands the sound calls on to the page's script, which holds the effects and streams. Two things
 * are remembered here: the number that the page gave to each effect's path, and the last gain sent
 * for each stream. Both spare repeated calls into JavaScript.
 */
#include "engine/sound.h"

#include <emscripten.h>

#include <array>
#include <unordered_map>

// Implemented in tools/web/page/sound.js.
EM_JS(void, page_silence, (bool on), { page.silence(on); });
EM_JS(int, page_add_effect, (const char* path), { return page.addEffect(UTF8ToString(path)); });
EM_JS(bool, page_has_effect, (int number), { return page.hasEffect(number); });
EM_JS(int, page_free_voices, (), { return page.freeVoices(); });
EM_JS(bool, page_play_effect, (int number, float gain, float pitch),
      { return page.playEffect(number, gain, pitch); });
EM_JS(void, page_play_stream, (int number, const char* path, double from),
      { page.playStream(number, UTF8ToString(path), from); });
EM_JS(void, page_set_stream, (int number, float gain), { page.setStream(number, gain); });

namespace {
std::unordered_map<std::string, SoundId> numbers;
std::array<float, MUSIC_STREAMS> gains{};
}  // namespace

// The page opens the sound device at the first touch, and closes it at the end.
void open_sound() {}
void close_sound() {}

void pause_sound(bool on) {
  page_silence(on);
}

SoundId sound_id(const std::string& path) {
  auto [entry, added] = numbers.try_emplace(path);
  // Only a new path reaches the page. A second call with the same path finds its entry and returns
  // the same number.
  if (added) entry->second = page_add_effect(path.c_str());
  return entry->second;
}

bool is_ready(SoundId id) {
  return page_has_effect(id);
}

int free_voices() {
  return page_free_voices();
}

bool play_sound(SoundId id, float gain, float pitch) {
  return page_play_effect(id, gain, pitch);
}

void play_stream(int stream, const std::string& path, double from) {
  page_play_stream(stream, path.c_str(), from);
}

void set_stream(int stream, float gain) {
  // A reference, so that the assignment below also updates the stored gain. As the gains start at
  // 0, setting 0 on a stream that never had another gain sends nothing.
  float& known = gains[size_t(stream)];
  if (known != gain) page_set_stream(stream, known = gain);
}

void update_sound() {}  // the page requests each next block by itself

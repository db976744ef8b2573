#pragma once

// Sound output: fourteen voices for effects and two music streams. Without an audio device it is
// silent.

#include <string>

using SoundId = int;

// The device opens in the background, so the first sounds may be lost.
void open_sound();
void close_sound();
void pause_sound(bool on);  // in the background, on phones

// The id of an effect such as "audio/sfx_hit.ogg"; starts loading it.
SoundId sound_id(const std::string& path);
bool is_ready(SoundId id);  // false while it is loading, and always if there is no such file
int free_voices();
// False if it isn't loaded, or all voices are in use.
bool play_sound(SoundId id, float gain = 1, float pitch = 1);

constexpr int MUSIC_STREAMS = 2;
// Plays a looped track on a stream, starting at `from` seconds. An empty or missing path stops the
// stream.
void play_stream(int stream, const std::string& path, double from = 0);
void set_stream(int stream, float gain);

void update_sound();  // call several times a second: feeds the streams

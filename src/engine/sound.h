#pragma once

// Fourteen voices for effects and two streams of music. Without a device all of it is silent.

#include <string>

using SoundId = int;

// It takes a moment until something is heard: nobody waits for the loudspeaker.
void open_sound();
void close_sound();
void pause_sound(bool on);  // in the background, on phones

// The number of an effect such as "audio/sfx_hit.ogg"; reading starts here.
SoundId sound_id(const std::string& path);
bool is_ready(SoundId id);  // false while it is read, and always when there is no such file
int free_voices();
// False when it is not ready, or all voices play.
bool play_sound(SoundId id, float gain = 1, float pitch = 1);

constexpr int MUSIC_STREAMS = 2;
// Replaces what the stream plays, again and again, at first `from` seconds after its beginning. An
// empty path, or one without a track, stops it.
void play_stream(int stream, const std::string& path, double from = 0);
void set_stream(int stream, float gain);

void update_sound();  // some times a second: feeds the streams

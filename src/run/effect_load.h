#pragma once

// A device that can't keep up shows fewer effects: for a moment, and with automatic quality for the
// rest of the run.

struct Run;

struct EffectLoad {
  float frame = 1 / 60.f;  // seconds that one takes lately
  float slow_t = 0;        // seconds for which they have come too slowly
  float share = 1;         // of the effects, with automatic quality
  float spell = 1;         // the same for as long as frames are slow just now
};

void watch_frame_rate(Run& run, float dt);  // in the player's time, however slow the run's is
float shown_effects(const Run& run);        // a share, also by the settings

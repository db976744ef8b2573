/*
 * Mixes the parts of a score into one track. All parts are arranged before any is played, because
 * ducking needs the kicks of every part. Each part is then rendered alone into one reused buffer,
 * levelled, ducked and panned, and added to the track and to the sends for echo and room. The
 * effects are added back before mastering, which sets the final loudness.
 */
#include "sound/mix.h"

#include "sound/arrange.h"
#include "sound/master.h"
#include "sound/measure.h"
#include "sound/pitch.h"
#include "sound/space.h"

namespace {

constexpr float TRACK_LOUDNESS = -16;  // LUFS, against which `mix` counts

void cut_lows(Wave& wave, float hz) {
  struct Cut {
    Filter left, right;
    void run(float& l, float& r) {
      l = left.run(l, Keep::high);
      r = right.run(r, Keep::high);
    }
  } cut;
  cut.left.set(hz);
  cut.right.set(hz);
  run_round(cut, wave, .2f);
}

// One part alone, at its own loudness, whatever its voice's levels say.
void play_part(const Score& score, const Part& part, const std::vector<PlayedNote>& events,
               Wave& wave) {
  // The buffer still holds the part before.
  wave.scale(0);
  // Seeded from the score and the part's name, so a part's chance does not depend on the order of
  // parts.
  Random chance(hash_text(score.place + part.name));
  for (const PlayedNote& event : events) {
    // A `from` of 0 must stay 0, meaning no slide; hz_of(0) would be a real pitch of about 8 Hz.
    Note note{hz_of(event.note), event.length, event.strength,
              event.from > 0 ? hz_of(event.from) : 0};
    play(event.drum ? *event.drum : *part.voice, note, chance, wave, size_t(event.at * RATE));
  }
  if (part.lowcut > 0) cut_lows(wave, part.lowcut);
  // With a mix of -3 the part is brought to -19 LUFS and its peaks are held to -4 dB. The lows are
  // cut before this, so they don't count.
  wave.scale(gain_of(TRACK_LOUDNESS + part.mix - loudness(wave)));
  limit(wave, TRACK_LOUDNESS + part.mix + 15);
}

// Sidechain ducking: each loud kick lowers the other parts for a fifth of a second.
void duck(Wave& wave, const std::vector<size_t>& kicks, float depth) {
  constexpr size_t DUCK_SAMPLES = RATE / 5, ATTACK_SAMPLES = RATE / 250;
  for (size_t kick : kicks)
    for (size_t i = 0; i < DUCK_SAMPLES; ++i) {
      // Falls from 1 to 0 in 4 ms, then rises to 1 in the other 196 ms. With a depth of .5 the
      // gain dips to one half. A kick near the end goes on ducking at the start of the loop.
      float back = i < ATTACK_SAMPLES
                       ? 1 - float(i) / ATTACK_SAMPLES
                       : float(i - ATTACK_SAMPLES) / float(DUCK_SAMPLES - ATTACK_SAMPLES);
      float gain = 1 - depth * (1 - back);
      size_t at = (kick + i) % wave.size();
      wave.left[at] *= gain;
      wave.right[at] *= gain;
    }
}

void set_aside(Wave& wave, float pan) {
  // Keeps the power constant: pan 0 leaves both sides as they are, and 1 silences the left and
  // raises the right by 3 dB.
  float turn = PI / 4 * (pan + 1);
  for (float& s : wave.left) s *= 1.4142f * std::cos(turn);
  for (float& s : wave.right) s *= 1.4142f * std::sin(turn);
}

}  // namespace

Wave play(const Score& score, const Voices& voices) {
  std::vector<std::vector<PlayedNote>> events;
  std::vector<size_t> kicks;
  for (const Part& part : score.parts) {
    events.push_back(arrange(score, part, voices));
    if (events.back().empty()) throw Fault(part.place + ": part \"" + part.name + "\" never plays");
    for (const PlayedNote& event : events.back())
      if (event.drum && event.drum->push) kicks.push_back(size_t(event.at * RATE));
  }

  size_t length = size_t(seconds_of(score) * RATE);
  Wave track(length), to_echo(length), to_room(length), wave(length);
  for (size_t i = 0; i < score.parts.size(); ++i) {
    const Part& part = score.parts[i];
    play_part(score, part, events[i], wave);
    // Comes after levelling, which would otherwise make up for part of the dip.
    if (part.duck > 0) duck(wave, kicks, part.duck);
    set_aside(wave, part.pan);
    track.add(wave);
    if (part.echo > 0) to_echo.add(wave, part.echo);
    if (part.room > 0) to_room.add(wave, part.room);
  }

  // Beats become seconds: .75 beats at a tempo of 120 are .375 s.
  Echo echo(score.echo_beats * 60 / score.tempo, score.echo_feedback);
  run_round(echo, to_echo, 8);
  // The echo has to be finished by now, so that its repeats sound in the room too.
  to_room.add(to_echo, .3f);
  Room room(score.room_seconds, score.room_bright);
  run_round(room, to_room, 2 * score.room_seconds);
  track.add(to_echo);
  track.add(to_room);
  master_track(track, score.bright, score.loud);
  return track;
}

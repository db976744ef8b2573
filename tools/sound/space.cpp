/*
 * Makes echo and reverb one stereo sample at a time. Every delay is a ring: the sample at the
 * index is the oldest one, it is read and overwritten, and the index moves on, so the delay equals
 * the ring's length. A Room sends its input through a short delay, a low cut and the Smears into
 * eight lines that feed one another.
 */
#include "sound/space.h"

// At least 10 ms, so that the rings are never empty.
Echo::Echo(float seconds, float feedback)
    : left_(size_t(std::max(.01f, seconds) * RATE)), right_(left_.size()), feedback_(feedback) {
  for (Filter& f : low_) f.set(3200);
  for (Filter& f : high_) f.set(280);
}

void Echo::run(float& left, float& right) {
  float from_left = left_[at_], from_right = right_[at_];
  float in = .7f * (left + right);
  // The input enters on the left only, and each side is fed by the other: a click returns left,
  // right, left.
  left_[at_] = high_[0].run(low_[0].run(in + feedback_ * from_right, Keep::low), Keep::high);
  right_[at_] = high_[1].run(low_[1].run(feedback_ * from_left, Keep::low), Keep::high);
  if (++at_ == left_.size()) at_ = 0;
  left = from_left;
  right = from_right;
}

float Smear::run(float in) {
  constexpr float FEEDBACK = .62f;
  float out = line_[at_] - FEEDBACK * in;
  line_[at_] = in + FEEDBACK * out;
  if (++at_ == line_.size()) at_ = 0;
  return out;
}

Room::Room(float seconds, float bright)
    : way_left_(size_t(.01f * RATE)),
      way_right_(way_left_.size()),
      smear_left_{Smear(113), Smear(211), Smear(359), Smear(557)},
      smear_right_{Smear(127), Smear(199), Smear(373), Smear(541)} {
  // Delay lengths without common divisors, or the room would resonate at one pitch.
  constexpr std::array<size_t, WALLS> DELAYS = {1433, 1733, 2053, 2437, 2797, 3181, 3617, 4093};
  for (size_t i = 0; i < WALLS; ++i) {
    walls_[i].line.resize(DELAYS[i]);
    // A longer line loses more per round, so all of them are 60 dB down after the same time.
    walls_[i].keep = std::pow(10.f, -3 * float(DELAYS[i]) / (RATE * std::max(seconds, .05f)));
  }
  share_ = 1 - std::exp(-TAU * (1500 + 8500 * bright) / RATE);
  for (Filter& f : cut_) f.set(220);
}

void Room::run(float& left, float& right) {
  std::swap(left, way_left_[at_]);
  std::swap(right, way_right_[at_]);
  if (++at_ == way_left_.size()) at_ = 0;
  left = cut_[0].run(left, Keep::high);
  right = cut_[1].run(right, Keep::high);
  for (Smear& smear : smear_left_) left = smear.run(left);
  for (Smear& smear : smear_right_) right = smear.run(right);

  std::array<float, WALLS> back;
  float sum = 0;
  for (size_t i = 0; i < WALLS; ++i) {
    Wall& wall = walls_[i];
    wall.dull += share_ * (wall.line[wall.at] - wall.dull);
    back[i] = wall.dull * wall.keep;
    sum += back[i];
  }
  // Feedback: each delay line feeds all others.
  for (size_t i = 0; i < WALLS; ++i) {
    Wall& wall = walls_[i];
    // Taking 2 / WALLS of the sum off each line keeps the energy of the eight together unchanged,
    // so only keep and dull make the sound fade.
    wall.line[wall.at] = (i % 2 ? right : left) + back[i] - sum * 2 / WALLS;
    if (++wall.at == wall.line.size()) wall.at = 0;
  }
  // What came straight from the nearest walls, and what has been round.
  left = .4f * left + .8f * (back[0] - back[2] + back[4] - back[6]);
  right = .4f * right + .8f * (back[1] - back[3] + back[5] - back[7]);
}

#pragma once

// The animated capsule machine: a heap of capsules behind glass that react to touch, a dial, and a
// tray. A coin releases a capsule, which opens and shows the discs of the new moves.

#include <array>
#include <string>
#include <vector>

#include "content/types.h"
#include "engine/random.h"
#include "engine/ui/control.h"
#include "progress/capsules.h"
#include "stage/creature.h"

// A capsule in the glass, in the units of the heap: see capsule_heap.cpp.
struct HeapCapsule {
  Vec2 at, speed;  // from the centre of the glass
  int colour = 0;
  float angle = 0, spin = 0;
};

class CapsuleHeap {
 public:
  CapsuleHeap();
  void step(float dt);
  // Makes the capsules near `at` jump away.
  void nudge(Vec2 at, float power, Random& random);
  const std::vector<HeapCapsule>& capsules() const { return capsules_; }

 private:
  void push_apart();
  void stay_inside(HeapCapsule& capsule) const;
  std::vector<HeapCapsule> capsules_;
};

class CapsuleMachine : public Control {
 public:
  CapsuleMachine();
  void set_pumpkin(bool on) { pumpkin_ = on; }

  void insert(CapsuleCoin coin);  // which decides the colour of its capsule
  CapsuleCoin inserted() const { return coin_; }
  std::string capsule_colour() const;  // "red", as in the names of the machine's pieces
  // Plays the animation for a result that is already known.
  void play(std::vector<Type> discs);
  bool is_playing() const { return time_ >= 0; }
  void hurry() { fast_ = is_playing(); }
  void play_on(float dt);  // also called while it isn't visible

  void step(float dt) override;
  bool takes_focus() const override { return is_playing(); }  // so that any press can speed it up
  bool takes_pointer(Vec2) const override { return true; }
  bool drags(int) const override { return true; }
  bool take_press(Press press) override;
  void pointer_down(Vec2 at) override;
  void pointer_move(Vec2 at) override;
  void pointer_up(Vec2) override {}

 protected:
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  struct Place {
    Vec2 corner;
    float scale;
  };
  Place place(const Canvas& canvas) const;
  Vec2 in_heap(Vec2 at) const;
  void paint_room(Canvas& canvas, const Rect& seen) const;
  void paint_heap(Canvas& canvas) const;
  void paint_coin(Canvas& canvas) const;
  void paint_capsule(Canvas& canvas) const;
  void paint_flash(Canvas& canvas) const;
  void paint_discs(Canvas& canvas) const;

  CapsuleHeap heap_;
  Creature creature_;
  Random random_{fresh_seed()};
  bool pumpkin_ = false;
  float visible_t_ = 0;  // seconds, only while it is visible
  float bump_ = 0;       // 1: just touched; fades to 0

  float time_ = -1;     // seconds since a coin was inserted; negative if none was
  float sounds_t_ = 0;  // time up to which its sounds have been played
  bool fast_ = false;
  CapsuleCoin coin_{};
  int colour_ = 0;  // colour of the released capsule
  std::vector<Type> discs_;
  mutable Place place_{{}, 1};  // where it was last painted
};

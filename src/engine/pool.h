#pragma once

// An object pool for short-lived objects: enemies, projectiles, pickups, effects.

#include <cstddef>
#include <cstdint>
#include <deque>
#include <utility>
#include <vector>

// A weak reference to an object in a pool. It resolves to null once the object is gone.
template <class T>
struct Handle {
  uint32_t slot = 0, birth = 0;  // birth 0: refers to nothing
  bool operator==(const Handle&) const = default;
  explicit operator bool() const { return birth != 0; }
};

// Objects keep their address and their order of creation. They can be added and removed while
// looping by index; removed ones are destroyed in `sweep`.
template <class T>
class Pool {
 public:
  class Aside {
    friend class Pool;
    std::vector<uint32_t> order;
  };

  T& add(T thing = {}) {
    uint32_t slot;
    if (free_.empty()) {
      slot = uint32_t(slots_.size());
      slots_.emplace_back().number = slot;
    } else {
      slot = free_.back();
      free_.pop_back();
    }
    Slot& s = slots_[slot];
    static_cast<T&>(s) = std::move(thing);
    s.birth = ++births_;
    order_.push_back(slot);
    ++alive_;
    return s;
  }

  int size() const { return int(order_.size()); }  // including those removed since the last sweep
  int alive() const { return alive_; }
  T* operator[](int i) { return living(order_[size_t(i)]); }
  const T* operator[](int i) const { return const_cast<Pool&>(*this)[i]; }

  // Objects added during the loop are not visited.
  template <class Do>
  void each(Do act) {
    for (int i = 0, there = size(); i < there; ++i)
      if (T* thing = (*this)[i]) act(*thing);
  }
  template <class Do>
  void each(Do act) const {
    for (int i = 0, there = size(); i < there; ++i)
      if (const T* thing = (*this)[i]) act(*thing);
  }

  void remove(T& thing) {
    Slot& s = static_cast<Slot&>(thing);
    if (!s.birth) return;
    s.birth = 0;
    if (!s.aside) --alive_;
  }
  void clear() {
    for (uint32_t slot : order_) slots_[slot].birth = 0;
    alive_ = 0;
  }

  void sweep() {
    if (alive_ < size()) let_go();
  }

  Handle<T> handle(const T& thing) const {
    const Slot& s = static_cast<const Slot&>(thing);
    return {s.number, s.birth};
  }
  // Also finds objects that are set aside.
  T* get(Handle<T> h) {
    if (!h.birth || h.slot >= slots_.size() || slots_[h.slot].birth != h.birth) return nullptr;
    return &slots_[h.slot];
  }
  const T* get(Handle<T> h) const { return const_cast<Pool&>(*this).get(h); }

  // Empties the pool for a while; `bring_back` restores the objects as they were.
  Aside set_aside() {
    sweep();
    Aside things;
    things.order = std::exchange(order_, {});
    for (uint32_t slot : things.order) slots_[slot].aside = true;
    alive_ = 0;
    return things;
  }
  void bring_back(Aside things) {
    for (uint32_t slot : things.order) {
      slots_[slot].aside = false;
      if (slots_[slot].birth) ++alive_;
    }
    things.order.insert(things.order.end(), order_.begin(), order_.end());
    order_ = std::move(things.order);
  }

 private:
  // It extends the object, which must be of a class, so that a reference to the object leads to it.
  struct Slot : T {
    uint32_t number = 0;
    uint32_t birth = 0;  // 0: free, or removed and waiting for the sweep
    bool aside = false;
  };

  void let_go() {
    size_t kept = 0;
    for (uint32_t slot : order_) {
      if (slots_[slot].birth) {
        order_[kept++] = slot;
      } else {
        static_cast<T&>(slots_[slot]) = T{};
        free_.push_back(slot);
      }
    }
    order_.resize(kept);
  }
  T* living(uint32_t slot) { return slots_[slot].birth ? &slots_[slot] : nullptr; }

  std::deque<Slot> slots_;
  std::vector<uint32_t> order_, free_;
  uint32_t births_ = 0;
  int alive_ = 0;
};

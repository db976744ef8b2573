#pragma once

// A function object that never allocates, for delayed calls. It can only capture plain values, up
// to a few dozen bytes.

#include <cstddef>
#include <new>
#include <type_traits>

template <class... Args>
class SmallCall {
 public:
  SmallCall() = default;
  template <class Act>
  requires(!std::is_same_v<std::remove_cvref_t<Act>, SmallCall>) SmallCall(Act act) {
    static_assert(sizeof(Act) <= CAPACITY && std::is_trivially_copyable_v<Act>,
                  "capture a few values or handles only");
    new (held_) Act(act);
    call_ = [](const std::byte* held, Args... args) {
      (*std::launder(reinterpret_cast<const Act*>(held)))(args...);
    };
  }

  void operator()(Args... args) const {
    if (call_) call_(held_, args...);
  }

 private:
  static constexpr size_t CAPACITY = 96;
  alignas(std::max_align_t) std::byte held_[CAPACITY] = {};
  void (*call_)(const std::byte*, Args...) = nullptr;
};

#pragma once

// A unique_ptr that passes const on: the part is const when its owner is const. It is created with
// its owner, unless it is initialised with `nullptr`.

#include <memory>

template <class T>
class Owned {
 public:
  Owned() : part_(std::make_unique<T>()) {}
  Owned(std::unique_ptr<T> part) : part_(std::move(part)) {}

  explicit operator bool() const { return part_ != nullptr; }
  T* operator->() { return part_.get(); }
  T& operator*() { return *part_; }
  const T* operator->() const { return part_.get(); }
  const T& operator*() const { return *part_; }

 private:
  std::unique_ptr<T> part_;
};

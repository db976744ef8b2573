#pragma once

// A part of something larger: who may only look at the whole may only look at the part. It is there
// from the beginning, unless it is begun with `nullptr`.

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

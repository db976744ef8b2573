#pragma once

// A part of something larger, which is const when the whole is const. It is there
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

#pragma once

// Text fields: one line, for a nickname or a search, with a button to clear it.

#include "engine/ui/control.h"

class TextField : public Control {
 public:
  // `changed` is called with the text after each edit.
  TextField(std::string hint, std::function<void(const std::string&)> changed);

  const std::string& value() const { return value_; }
  void set(std::string value);  // without calling `changed`
  TextField& limit(int letters) {
    limit_ = letters;
    return *this;
  }

  bool takes_focus() const override { return !is_off(); }
  bool takes_pointer(Vec2) const override { return true; }
  bool is_field() const override { return true; }
  bool take_key(const Event& event) override;
  void pointer_up(Vec2 at) override;
  void done() override { composed_.clear(); }
  void step(float dt) override { blink_ += dt; }

 protected:
  Extent content(int axis) override;
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  void insert(std::string_view text);
  void erase(size_t from, size_t to);
  void edited();
  float width_up_to(size_t end) const;  // of the first `end` bytes
  float scrolled() const;               // the offset that keeps the cursor visible
  size_t letter_at(float x) const;
  Rect cross() const;  // the button that clears the field

  std::string hint_, shown_hint_, value_;
  size_t cursor_ = 0;     // bytes before it
  std::string composed_;  // text that an input method is still composing
  int limit_ = 1 << 20;
  std::function<void(const std::string&)> changed_;
  float blink_ = 0;
};

TextField& field(Control& in, std::string hint, std::function<void(const std::string&)> changed);

#pragma once

// Text fields: for a nickname, a search, or a longer text.

#include "engine/ui/control.h"

class TextField : public Control {
 public:
  TextField(std::string hint, std::function<void(const std::string&)> changed, int lines);

  const std::string& value() const { return value_; }
  void set(std::string value);  // without calling the callbacks
  TextField& limit(int letters) {
    limit_ = letters;
    return *this;
  }
  // Called with the text when editing ends: after Enter, when the focus leaves the field, before
  // the field is rebuilt, before its screen closes, and when the game goes to the background. The
  // screen may be partly destroyed by then, so the action may only use the save or objects that
  // outlive the screen.
  TextField& on_done(std::function<void(const std::string&)> action) {
    done_ = std::move(action);
    return *this;
  }

  bool takes_focus() const override { return !is_off(); }
  bool takes_pointer(Vec2) const override { return true; }
  bool is_field() const override { return true; }
  bool take_key(const Event& event) override;
  void pointer_up(Vec2 at) override;
  void done() override {
    composed_.clear();
    if (auto tell = done_) tell(value_);
  }
  void step(float dt) override { blink_ += dt; }

 protected:
  Extent content(int axis) override;
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  struct Spot {
    size_t line = 0;
    float x = 0;
  };
  void insert(std::string_view text);
  void erase(size_t from, size_t to);
  void edited();
  void reflow();
  Spot cursor_place() const;
  Vec2 offset() const;
  size_t letter_at(size_t line, float x) const;
  Rect cross() const;  // the button that clears the field

  std::string hint_, shown_hint_, value_;
  std::vector<std::string_view> lines_;  // of the value
  size_t cursor_ = 0;                    // bytes before it
  std::string composed_;                 // text that an input method is still composing
  int limit_ = 1 << 20, rows_;
  std::function<void(const std::string&)> changed_, done_;
  float blink_ = 0;
};

// A single line with a button to clear it.
TextField& field(Control& in, std::string hint, std::function<void(const std::string&)> changed);
// Several lines, of which `lines` are visible.
TextField& text_field(Control& in, int lines, std::string hint,
                      std::function<void(const std::string&)> changed);

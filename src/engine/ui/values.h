#pragma once

// Controls with a value: sliders, progress bars, check boxes, tabs and drop-down lists.

#include "engine/ui/control.h"

class Slider : public Control {
 public:
  Slider(float from, float to, float step, float value, std::function<void(float)> changed);

  float value() const { return value_; }
  void set(float value);  // rounds to the step; calls the callback if the value changes
  Slider& no_wheel() {
    wheel_ = false;
    return *this;
  }
  Slider& knob(const Image& image) {  // the default is a plain knob
    knob_ = image;
    return *this;
  }

  bool takes_focus() const override { return !is_off(); }
  bool takes_pointer(Vec2) const override { return true; }
  bool drags(int axis) const override { return axis == 0; }
  bool uses_sideways() const override { return true; }
  bool take_press(Press press) override;
  bool take_wheel(float steps) override;
  void pointer_down(Vec2 at) override { pointer_move(at); }
  void pointer_move(Vec2 at) override;
  void pointer_up(Vec2 at) override { pointer_move(at); }

 protected:
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  float from_, to_, step_, value_;  // a step of 0 allows any value
  std::function<void(float)> changed_;
  bool wheel_ = true;
  Image knob_;
};
Slider& slider(Control& in, float from, float to, float step, float value,
               std::function<void(float)> changed);

// A progress bar, from 0 to 1.
class Bar : public Control {
 public:
  Bar(float value, Colour colour) : value_(value), colour_(colour) {}
  void set(float value) { value_ = value; }

 protected:
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  float value_;
  Colour colour_;
};
Bar& bar(Control& in, float value, Colour colour);

// A check box with a caption.
Control& check(Control& in, Caption caption, bool on, std::function<void(bool)> changed);

// A row of buttons of which one is chosen: tabs, or the steps of a setting. They share the width;
// `arrange` can make them wrap.
class Tabs : public Control {
 public:
  Tabs(const std::vector<Caption>& titles, int chosen, std::function<void(int)> choose);
  int chosen() const { return chosen_; }
  void choose(int i);  // doesn't call the callback
  Control& tab(int i) const { return child(i); }

 private:
  int chosen_ = 0;
};
Tabs& tabs(Control& in, const std::vector<Caption>& titles, int chosen,
           std::function<void(int)> choose);

// A drop-down list. The open list is created when needed.
struct Option {
  Caption text;
  Image icon = {};
  bool raw = false;
};
class Dropdown : public Control {
 public:
  Dropdown(std::vector<Option> options, int chosen, std::function<void(int)> choose);
  int chosen() const { return chosen_; }
  void choose(int i);  // only shows it

 protected:
  void paint_above(Canvas& canvas) const override;

 private:
  void open();

  std::vector<Option> options_;
  int chosen_ = 0;
  std::function<void(int)> choose_;
};
Dropdown& dropdown(Control& in, std::vector<Option> options, int chosen,
                   std::function<void(int)> choose);

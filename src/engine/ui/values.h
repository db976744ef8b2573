#pragma once

// Controls that hold a value: sliders, bars, switches, and one out of several.

#include "engine/ui/control.h"

class Slider : public Control {
 public:
  Slider(float from, float to, float step, float value, std::function<void(float)> changed);

  float value() const { return value_; }
  void set(float value);  // rounds to the step; tells when that is another value
  Slider& no_wheel() {
    wheel_ = false;
    return *this;
  }
  Slider& knob(const Image& image) {  // else a plain one is drawn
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
  float from_, to_, step_, value_;  // a step of 0: any value
  std::function<void(float)> changed_;
  bool wheel_ = true;
  Image knob_;
};
Slider& slider(Control& in, float from, float to, float step, float value,
               std::function<void(float)> changed);

// How full something is, from 0 to 1.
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

// A box with a tick, and what it means beside it.
Control& check(Control& in, Caption caption, bool on, std::function<void(bool)> changed);

// Buttons of which one is chosen: tabs, or the steps of a setting. They share the width; `arrange`
// makes them flow.
class Tabs : public Control {
 public:
  Tabs(const std::vector<Caption>& titles, int chosen, std::function<void(int)> choose);
  int chosen() const { return chosen_; }
  void choose(int i);  // only shows it; a press also tells
  Control& tab(int i) const { return child(i); }

 private:
  int chosen_ = 0;
};
Tabs& tabs(Control& in, const std::vector<Caption>& titles, int chosen,
           std::function<void(int)> choose);

// A closed list that shows what is chosen in it. The open one is made when it is needed.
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

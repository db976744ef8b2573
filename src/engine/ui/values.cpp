/*
 * Controls that show or change a value: slider, bar, check box, tabs and dropdown. The small
 * functions add one to a parent and return it for further settings. A slider reports every change
 * through `set`, whereas `choose` of tabs and dropdowns only updates what is shown, and the
 * player's press is what calls the callback. The open list of a dropdown is a separate layer below
 * the root, which can outlive the control it belongs to.
 */
#include "engine/ui/values.h"

#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"

// ---- Slider

Slider::Slider(float from, float to, float step, float value, std::function<void(float)> changed)
    : from_(from), to_(to), step_(step), value_(value), changed_(std::move(changed)) {}

// Steps are counted from `from_`, and the limits apply afterwards, so the upper end can be reached
// even if it isn't a whole step. From 0 to 10 in steps of 4, 9 becomes 8, while 10 is rounded to
// 12 and limited to 10. A value that ends up unchanged isn't reported, so dragging within one step
// is silent.
void Slider::set(float value) {
  if (step_ > 0) value = from_ + std::round((value - from_) / step_) * step_;
  value = std::clamp(value, from_, to_);
  if (value == value_) return;
  value_ = value;
  // A copy of the callback, as the call may remove the slider.
  if (auto tell = changed_) tell(value);
}

bool Slider::take_press(Press press) {
  if (press != Press::left && press != Press::right) return false;
  // Without steps a press moves by a twentieth of the range.
  float by = step_ > 0 ? step_ : (to_ - from_) / 20;
  set(value_ + (press == Press::right ? by : -by));
  return true;
}

// False if the wheel isn't enabled, which leaves the movement to others.
bool Slider::take_wheel(float steps) {
  if (wheel_) set(value_ + steps * step_);
  return wheel_;
}

// The centre of the knob travels only `r.w - r.h`. For r.x = 0, 160 x 40 units and a range from 0
// to 100, x = 80 gives (80 - 20) / 120 * 100 = 50. The lower limit of 1 prevents a division by
// zero, and `set` handles positions beyond the ends.
void Slider::pointer_move(Vec2 at) {
  Rect r = inner();
  float half = r.h / 2;  // keeps the knob inside
  if (!is_off()) set(from_ + (at.x - r.x - half) / std::max(1.f, r.w - r.h) * (to_ - from_));
}

void Slider::paint(Canvas& canvas, const ControlState& state) const {
  Rect r = inner();
  // The reverse of `pointer_move`: with the same numbers, 50 puts the centre at 20 + 0.5 * 120 =
  // 80. An empty range puts the knob at the start.
  float half = r.h / 2, full = to_ > from_ ? (value_ - from_) / (to_ - from_) : 0;
  float x = std::round(r.x + half + full * (r.w - r.h));
  Rect track{r.x, r.y + half - 7, r.w, 14};
  paint_box(canvas, track, theme().track);
  if (x - track.x > 8) {
    // Lies inside the 2-unit border of the track and ends under the centre of the knob, which is
    // painted later.
    paint_box(canvas, {track.x + 2, track.y + 2, x - track.x - 2, 10}, theme().filled);
  }
  ControlState still = state;
  still.pressed = false;
  still.sunk = 0;
  Rect knob{x - half, r.y, r.h, r.h};
  if (knob_.get()) {
    // A style without fill or border, so that the focus ring appears around the picture but no box
    // behind it.
    if (state.focused) paint_box(canvas, knob, {.radius = half}, still);
    paint_image(canvas, knob_, knob);
  } else {
    paint_box(canvas, knob, theme().knob, still);
  }
}

Slider& slider(Control& in, float from, float to, float step, float value,
               std::function<void(float)> changed) {
  Slider& s = in.add<Slider>(from, to, step, value, std::move(changed));
  s.pad(0, 3).least(160, 40).grow();
  return s;
}

// ---- Bar

void Bar::paint(Canvas& canvas, const ControlState&) const {
  Rect r = rect();
  paint_box(canvas, r, theme().bar);
  // Leaves 2 units on each side: at the least size of 80 x 14 the inside is 76 x 10, and a value
  // of 0.5 fills 38.
  Rect in = r.grown(-2);
  in.w = std::round(in.w * std::clamp(value_, 0.f, 1.f));
  if (in.w < 1) return;
  // The edges go over the body, and the bright right end comes last, so it covers the corners of
  // the other two.
  canvas.box(canvas.snap(in), colour_);
  canvas.box(canvas.snap({in.x, in.y, in.w, 2}), lighter(colour_, 0.4f));
  canvas.box(canvas.snap({in.x, in.bottom() - 2, in.w, 2}), darker(colour_, 0.8f));
  canvas.box(canvas.snap({in.right() - 2, in.y, 2, in.h}), lighter(colour_, 0.7f));
}

Bar& bar(Control& in, float value, Colour colour) {
  Bar& b = in.add<Bar>(value, colour);
  b.least(80, 14);
  return b;
}

// ---- Check

Control& check(Control& in, Caption caption, bool on, std::function<void(bool)> changed) {
  struct Check : Control {
    bool ticked = false;

    void paint(Canvas& canvas, const ControlState& state) const override {
      Rect all = rect(), box{all.x, all.y + std::round((all.h - 32) / 2), 32, 32};
      ControlState still = state;
      still.pressed = false;
      still.sunk = 0;
      paint_box(canvas, box, theme().field, still);
      // The tick, made of squares.
      constexpr Vec2 STROKE[] = {{0, 2}, {1, 3}, {2, 4}, {3, 3}, {4, 2}, {5, 1}, {6, 0}};
      // Squares overlap by half their height, which makes the stroke thicker. The lowest, {2, 4},
      // starts 12 to the right and 20 down, and all stay within the 32 units of the box.
      for (Vec2 v : STROKE) {
        if (!ticked) break;
        Rect dot{box.x + 6 + v.x * 3, box.y + 8 + v.y * 3, 3, 6};
        canvas.box(canvas.snap(dot), is_off() ? look().off_text : theme().main_button.fill);
      }
      paint_content(canvas, still);
    }
  };
  Check& c = in.add<Check>();
  c.ticked = on;
  // The left padding is the 32 units of the box and a gap of 12. The state is switched before the
  // callback, which gets the new one.
  c.text(std::move(caption)).pad(44, 6, 0, 6).press([&c, changed = std::move(changed)] {
    c.ticked = !c.ticked;
    if (changed) changed(c.ticked);
  });
  return c;
}

// ---- Tabs

Tabs::Tabs(const std::vector<Caption>& titles, int chosen, std::function<void(int)> tell) {
  arrange(Arrange::row, 8, 8);
  for (int i = 0; i < int(titles.size()); ++i) {
    button(*this, titles[size_t(i)], [this, i, tell] {
      choose(i);
      if (tell) tell(i);
    }).grow();
  }
  // Only now do the buttons exist that `choose` styles. The callback isn't called for this first
  // choice.
  choose(chosen);
}

// An index outside the range leaves no tab highlighted.
void Tabs::choose(int i) {
  chosen_ = i;
  for (int n = 0; n < count(); ++n) tab(n).look(n == i ? theme().main_button : theme().button);
}

Tabs& tabs(Control& in, const std::vector<Caption>& titles, int chosen,
           std::function<void(int)> choose) {
  return in.add<Tabs>(titles, chosen, std::move(choose));
}

// ---- Dropdown

Dropdown::Dropdown(std::vector<Option> options, int chosen, std::function<void(int)> choose)
    : options_(std::move(options)), choose_(std::move(choose)) {
  // The 40 units on the right keep the text clear of the arrow in `paint_above`.
  look(theme().button).pad(14, 6, 40, 6).least(0, 44).press([this] { open(); });
  this->choose(chosen);
}

void Dropdown::choose(int i) {
  chosen_ = i;
  // An invalid index is stored, but the text and picture stay as they were, and no line is marked
  // in the open list.
  if (i < 0 || i >= int(options_.size())) return;
  const Option& option = options_[size_t(i)];
  text(option.text).raw(option.raw);
  float size = option.icon.ready || option.icon.file ? 24 : 0;
  picture(option.icon, size, size);
}

void Dropdown::open() {
  // A layer over everything, so that a touch outside the list closes it. So does a turned phone,
  // because the list is placed where its control was.
  struct Layer : Control {
    const View opened_in = view();
    bool takes_pointer(Vec2) const override { return true; }
    void pointer_up(Vec2) override { remove(); }
    void step(float) override {
      if (view() != opened_in) remove();
    }
  };
  Control& root = ui()->root();
  Rect r = rect(), all = root.rect();
  Layer& layer = root.add<Layer>();
  layer.modal([&layer] { layer.remove(); });

  float below = all.bottom() - r.bottom() - 12, over = r.y - 12;
  constexpr float GAP = 2, ROW_HEIGHT = 48 - GAP;  // as fingers need
  float high = 24 + (ROW_HEIGHT + GAP) * float(options_.size());
  // Down if the whole list fits there or there is at least as much room as above. With 164 units
  // below and 488 above, two options (24 + 2 * 48 = 120) open downwards and six (312) upwards.
  bool down = below >= std::min(over, high);
  // Long options make it wider than the control, towards the middle of the screen.
  bool leftwards = r.centre().x > all.centre().x;
  // The padding pins the box to the control with a gap of 4 and keeps it 8 from the screen's edges
  // on the open sides.
  layer.pad(leftwards ? 8 : r.x, down ? r.bottom() + 4 : 8, leftwards ? all.right() - r.right() : 8,
            down ? 8 : all.bottom() - r.y + 4);
  Control& box = column(layer).look(theme().list).pad(3).least(r.w, 0);
  box.anchor(leftwards ? 1 : 0, down ? 0 : 1);
  Scroll& list = scroll(box, GAP);
  // Room for a scroll bar, only if the options don't fit on the chosen side.
  const float bar = high > (down ? below : over) ? 24 : 0;
  list.pad(7, 7, 7 + bar, 7).grow(0);
  ControlRef self = weak_from_this();
  for (int i = 0; i < int(options_.size()); ++i) {
    const Option& option = options_[size_t(i)];
    Control& line = list.add();
    line.look(i == chosen_ ? theme().chosen_item : theme().item).text(option.text).raw(option.raw);
    if (option.icon.ready || option.icon.file) line.picture(option.icon, 24, 24);
    line.pad(12, 6).least(0, ROW_HEIGHT).press([&layer, self, i] {
      layer.remove();
      // The dropdown may be gone by now; if not, this keeps it alive until its callback has
      // returned.
      auto keep = self.lock();
      if (!keep) return;
      auto& list_of = static_cast<Dropdown&>(*keep);
      list_of.choose(i);
      if (auto tell = list_of.choose_) tell(i);
    });
    if (i == chosen_) {
      ui()->focus(&line);
      // `focus` alone doesn't scroll, and the chosen line may be far down.
      ui()->reveal(line);
    }
  }
}

void Dropdown::paint_above(Canvas& canvas) const {
  Rect r = rect();
  Colour colour = is_off() ? look().off_text : look().border;
  float x = r.right() - 34, y = std::round(r.centre().y) - 7;
  // The rows are 16, 12, 8 and 4 wide and each 2 high, so they narrow to a point at the bottom.
  for (int i = 0; i < 4; ++i) {  // an arrow in four steps
    float in = float(i) * 2;
    canvas.box(canvas.snap({x + in, y + in, 16 - 2 * in, 2}), colour);
  }
}

Dropdown& dropdown(Control& in, std::vector<Option> options, int chosen,
                   std::function<void(int)> choose) {
  return in.add<Dropdown>(std::move(options), chosen, std::move(choose));
}

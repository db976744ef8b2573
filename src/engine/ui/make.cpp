/*
 * Each function adds one child to the given control, sets it up with chained calls and returns it,
 * so that the caller can set more or put further controls into it. Custom painting goes through
 * `drawn`, which `cover` also uses.
 */
#include "engine/ui/control.h"

Control& column(Control& in, float gap) {
  return in.add().arrange(Arrange::column, 0, gap);
}

Control& row(Control& in, float gap) {
  return in.add().arrange(Arrange::row, gap, 0);
}

Control& grid(Control& in, int columns, float gap) {
  return in.add().arrange(Arrange::grid, gap, gap, columns);
}

Control& table(Control& in, int columns, float gap) {
  return in.add().arrange(Arrange::table, gap, gap, columns);
}

Control& flow(Control& in, float gap) {
  return in.add().arrange(Arrange::flow, gap, gap);
}

Control& stack(Control& in) {
  return in.add();
}

Control& filler(Control& in) {
  return in.add().grow();
}

// The least size holds along both axes, so this works in a row as well as in a column.
Control& gap(Control& in, float units) {
  return in.add().least(units, units);
}

Control& label(Control& in, Caption caption, float size) {
  return in.add().text(std::move(caption)).size(size);
}

Control& picture(Control& in, const Image& image, float w, float h) {
  return in.add().picture(image, w, h);
}

Control& cover(Control& in, const Image& image) {
  return drawn(in, [image](Canvas& canvas, const Rect& r) {
    const Picture* p = image.get();
    if (!p || r.w <= 0 || r.h <= 0) return;
    Look look = image.look;
    Rect all = look.part.w > 0 ? look.part : Rect{0, 0, float(p->w()), float(p->h())};
    // The larger ratio fills both sides, and the rest is cropped evenly. A 200x100 picture in a
    // 100x100 box gives k = max(0.5, 1) = 1, so its middle 100x100 is seen, from x = 50.
    float k = std::max(r.w / all.w, r.h / all.h);
    Vec2 seen = r.size() / k, middle = all.centre();
    look.part = {middle.x - seen.x / 2, middle.y - seen.y / 2, seen.x, seen.y};
    canvas.picture(*p, r, look);
  });
}

Control& button(Control& in, Caption caption, Callback press) {
  return in.add()
      .look(theme().button)
      .text(std::move(caption))
      .align(Align::centre)
      .pad(14, 8)
      .least(0, 52)
      .press(std::move(press));
}

Control& button(Control& in, const Image& icon, float size, Callback press) {
  return in.add()
      .look(theme().button)
      .picture(icon, size, size)
      .pad(8, 6)
      .least(52, 44)
      .press(std::move(press));
}

Control& drawn(Control& in, std::function<void(Canvas&, const Rect&)> draw) {
  struct Drawn : Control {
    std::function<void(Canvas&, const Rect&)> draw;
    explicit Drawn(std::function<void(Canvas&, const Rect&)> d) : draw(std::move(d)) {}
    void paint(Canvas& canvas, const ControlState& state) const override {
      // The base paints first, so that `draw` ends up on top. The control keeps `draw`, so
      // whatever it refers to must live as long.
      Control::paint(canvas, state);
      draw(canvas, inner());
    }
  };
  return in.add<Drawn>(std::move(draw));
}

Control& pop_up(Control& root, Callback back, float darkness) {
  Style veil;
  veil.fill = Colour(0, 0, 0, darkness);
  // Hidden at first: the caller has to show it.
  return root.add().look(veil).modal(std::move(back)).hide();
}

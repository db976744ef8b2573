/*
 * Builds widgets by adding a control to the one passed in and styling it through chained calls.
 * Where a control is returned, the caller can keep filling or arranging it. Panel colours are read
 * from theme() while a widget is built and stored in its style. Two private controls add what a
 * style alone doesn't draw: an accent strip and corner studs.
 */
#include "kit/panes.h"

#include "kit/colours.h"

namespace {

// A pane whose upper edge has the accent colour.
struct Accented : Control {
  Colour accent;

  // The base paints first, as its fill would otherwise cover the strip. The strip is as thick as
  // the border and lies inside its sides: on a card with border 3 and width 200 it starts at x + 3
  // and is 194 wide.
  void paint(Canvas& canvas, const ControlState& state) const override {
    Control::paint(canvas, state);
    Rect r = rect();
    float edge = look().width;
    canvas.box(canvas.snap({r.x + edge, r.y, r.w - 2 * edge, edge}), accent);
  }
};

struct Studded : Control {
  // Each stud is centred on a corner, so half of its 12 units stand outside the control's own
  // rectangle.
  void paint_above(Canvas& canvas) const override {
    constexpr float STUD_SIZE = 12;
    Rect r = rect();
    for (float x : {r.x, r.right()})
      for (float y : {r.y, r.bottom()})
        paint_box(canvas, {x - STUD_SIZE / 2, y - STUD_SIZE / 2, STUD_SIZE, STUD_SIZE},
                  {.fill = Colour(0xf6c433),
                   .border = Colour(0xb8791c),
                   .width = 2,
                   .radius = 0,
                   .outline = 2,
                   .gloss = 0.5f});
  }
};

Style framed(Colour fill, Colour border, float width) {
  return {.fill = fill, .border = border, .width = width, .radius = width};
}

}  // namespace

Control& pane(Control& in) {
  Style style = framed(theme().panel.fill, GOLD, 4);
  style.outline = 3;
  style.shadow = 4;
  return in.add<Studded>().arrange(Arrange::column, 0, 4).look(style).pad(14, 10);
}

void section_title(Control& in, const Caption& text) {
  Control& line = row(in, 10);
  label(line, text, 26).colour(GOLD);
  // The line grows into the room that the label leaves in the row.
  drawn(line, [](Canvas& canvas, const Rect& r) {
    canvas.box(canvas.snap({r.x, r.y + r.h / 2, r.w, 3}), GOLD.faded(0.45f));
  }).grow();
}

// Just the strip has the full accent colour; the border mixes it with the body.
Control& card(Control& in, Colour accent) {
  Accented& box = in.add<Accented>();
  Colour body = lighter(theme().panel.fill, 0.04f);
  box.accent = accent;
  return box.look(framed(body, mix(accent, body, 0.45f), 3));
}

Control& pill(Control& in, const Caption& text, Colour colour) {
  return label(in, text, 18)
      .look(
          {.fill = darker(colour, 0.45f), .border = colour, .width = 2, .radius = 14, .outline = 2})
      .pad(12, 4)
      .anchor(FILL, 0.5f);
}

Control& icon_box(Control& in, const Icon& icon, Colour accent, float size) {
  constexpr float MARGIN = 4;  // with the border
  Control& box = stack(in).look(framed(darker(theme().panel.fill, 0.6f), accent, 2));
  return with_icon(box, icon, size).pad(MARGIN).anchor(0, 0.5f);
}

StatTile stat_tile(Control& in, const Icon& icon, Colour accent, const Caption& name,
                   const Caption& value) {
  // The name goes into the tile itself, above the row. `texts` starts with the value alone, so
  // whatever a caller adds there stands under the value, beside the icon.
  Control& tile = card(in, accent).arrange(Arrange::column, 0, 0).pad(8, 5);
  label(tile, name, 18).colour(CAPTION_TEXT).wrap();
  Control& below = row(tile, 8);
  with_icon(stack(below), icon, 32);
  Control& texts = column(below, 2).pack(0.5f).grow();
  return {texts, label(texts, value)};
}

void button_prompt(Control& in, InputDevice device, Action action, float size) {
  if (device == InputDevice::pad) picture(in, picture_of(action), size, size).anchor(0, 0.5f);
  if (device != InputDevice::keys) return;
  label(in, key_name(action), 18)
      .raw()
      .look({.fill = Colour(0xdfe6f5),
             .border = Colour(0x8a97b8),
             .width = 2,
             .radius = 4,
             .outline = 2,
             .foot = 4,
             .text = INK,
             .text_shadow = Colour(0xffffff)})
      .pad(9, 5)
      .anchor(0, 0.5f);
}

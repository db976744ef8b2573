/*
 * Measures, fits and draws a control's text and picture. The width comes first: that step
 * translates the text and records how wide it wants to be. The height follows from the width that
 * was granted, because only then is the text broken into lines. Painting reuses these lines and
 * the letter size found for them. The lines are views into the translated string, so they must be
 * rebuilt whenever it is replaced.
 */
#include "engine/line_breaks.h"
#include "engine/tight_text.h"
#include "engine/ui/ui.h"

// The content of a control: a text, a picture, or both.

namespace {

constexpr float GAP_BESIDE = 10, GAP_BELOW_PICTURE = 4;  // between a picture and its text

}  // namespace

float Control::letter_size() const {
  return std::round(text_size_ * ui_context().text_size);
}

// Climbs to the nearest control that has its own look or is off, else to the topmost one. A plain
// label on a disabled button thus gets the button's pale text.
const Control& Control::ground() const {
  const Control* c = this;
  while (!c->has_look_ && !c->off_ && c->parent_) c = c->parent_;
  return *c;
}

TextStyle Control::text_style(float size) const {
  const Control& on = ground();
  TextStyle style;
  style.size = size;
  style.colour = on.off_ ? on.look().off_text : colour_.a > 0 ? colour_ : on.look().text;
  style.align = align_;
  style.paragraph = wrap_;
  if (outlined_ > 0) {
    style.outline = outlined_;
  } else if (!on.off_) {
    style.shadow = {2, 2};
    style.shadow_colour = on.look().text_shadow;
  }
  return style;
}

// Translates the text and measures its preferred width.
void Control::read_text() {
  if (edition_ == ui_->texts_) return;
  edition_ = ui_->texts_;
  shown_ = raw_ ? caption_.as_written() : caption_.translated();
  wanted_width_ = wrap_ ? 0 : std::ceil(ui_->ruler_.width(text_style(letter_size()), shown_));
  // Makes `fit_text` run again even at an unchanged width, because the old lines point into the
  // string just replaced.
  fitted_width_ = -1;
}

void Control::fit_text(float width) {
  if (width == fitted_width_) return;
  fitted_width_ = width;
  const Ruler& ruler = ui_->ruler_;
  std::string_view text = shown_;
  TextStyle style = text_style(letter_size());
  if (!wrap_) ruler.fit(style, text, width + 0.5f);
  lines_ = ruler.wrap(style, text, wrap_ ? width : 1e6f);
  // Shrinks by one unit at a time until no word is broken. At the smallest size the loop gives up,
  // and a word may stay split.
  while (wrap_ && style.size > MIN_LETTER_SIZE && breaks_a_word(lines_)) {
    --style.size;
    lines_ = ruler.wrap(style, text, width);
  }
  shown_size_ = style.size;
}

Control::Extent Control::content(int axis) {
  float image = image_size_[axis];
  if (text().empty()) {
    lines_.clear();
    return {image, image};
  }
  Extent text;
  if (axis == 0) {
    read_text();
    // Takes width as proportional to letter size: if the smallest letters are half the current
    // size, a wanted width of 200 gives a least of 100. The cap at 1 keeps the least from
    // exceeding the wanted width.
    text = {wanted_width_, wanted_width_ * std::min(1.f, MIN_LETTER_SIZE / letter_size())};
  } else {
    bool beside = image_size_[0] > 0 && !above_;
    fit_text(inner().w - (beside ? image_size_[0] + GAP_BESIDE : 0));
    text.wanted = text.least =
        float(lines_.size()) * ui_->ruler_.line_height(text_style(shown_size_));
  }
  // Sizes add up along the axis that picture and text share; on the other the larger counts. A 32
  // by 32 picture beside a text of 100 by 20 gives 32 + 10 + 100 = 142 by 32.
  bool in_line = image > 0 && above_ == (axis == 1);
  if (!in_line) return {std::max(image, text.wanted), std::max(image, text.least)};
  image += above_ ? GAP_BELOW_PICTURE : GAP_BESIDE;
  return {image + text.wanted, image + text.least};
}

void Control::paint(Canvas& canvas, const ControlState& state) const {
  const Style& style = look();
  if (style.fill.a > 0 || style.border.a > 0 || state.focused) {
    paint_box(canvas, rect(), style, state);
  }
  paint_content(canvas, state);
}

// Centres text in a button's body, above its foot.
float Control::lift(const ControlState& state) const {
  return state.pressed || off_ ? 0 : std::round(look().foot / 2);
}

void Control::paint_content(Canvas& canvas, const ControlState& state) const {
  Rect r = inner();
  r.y += state.sunk - lift(state);

  TextStyle style = text_style(shown_size_);
  float line = text().empty() ? 0 : ui_->ruler_.line_height(style),
        high = line * float(lines_.size());
  float w = image_size_[0], h = image_size_[1];
  if (w > 0) {
    Rect to{r.x + (r.w - w) / 2, r.y + (r.h - h) / 2, w, h};
    if (above_ && high > 0) {
      to.y = r.y + std::max(0.f, (r.h - h - GAP_BELOW_PICTURE - high) / 2);
      r = {r.x, to.bottom() + GAP_BELOW_PICTURE, r.w, high};
    } else if (high > 0) {
      // Aligns picture and text as a group.
      float free = std::max(0.f, r.w - w - GAP_BESIDE - ui_->ruler_.width(style, lines_[0]));
      to.x = r.x + (align_ == Align::left ? 0 : align_ == Align::centre ? free / 2 : free);
      r = {to.right() + GAP_BESIDE, r.y, r.right() - to.right() - GAP_BESIDE, r.h};
      // The picture's position already includes the alignment, so the text simply follows it;
      // aligning again would shift it twice.
      style.align = Align::left;
    }
    Image image = image_;
    if (ground().off_) image.look.tint.a *= 0.5f;
    paint_image(canvas, image, to);
  }
  if (on_tight_text() && !lines_.empty()) report_tight();
  float x = style.align == Align::left     ? r.x
            : style.align == Align::centre ? r.x + r.w / 2
                                           : r.right();
  float y = std::round(r.y + (r.h - high) / 2);
  for (std::string_view text : lines_) {
    canvas.text(style, {x, y}, text);
    y += line;
  }
}

void Control::report_tight() const {
  const float around = padding(1, false) + padding(1, true);  // texts may reach into it
  // One unit of tolerance, so that rounding isn't reported as a cut.
  bool cut = size_[1] + around < extent_[1].wanted - 1 ||
             (!wrap_ && lines_.back().end() != shown_.end().base());
  float share = shown_size_ / letter_size();
  if (cut || share < 1) on_tight_text()(shown_, share, cut);
}

void paint_image(Canvas& canvas, const Image& image, const Rect& r) {
  const Picture* p = image.get();
  if (!p || p->w() == 0) return;
  Rect part = image.look.part;
  if (part.w <= 0) part = {0, 0, float(p->w()), float(p->h())};
  float k = std::min(r.w / part.w, r.h / part.h);
  // A 16 by 16 picture in a 40 by 50 area has a factor of 2.5, so it is drawn at 32 by 32. Factors
  // below 1 stay fractional.
  if (k > 1 && !p->any_size) k = std::floor(k);
  Vec2 size = part.size() * k, at = r.centre() - size / 2;
  canvas.picture(*p, {std::round(at.x), std::round(at.y), size.x, size.y}, image.look);
}

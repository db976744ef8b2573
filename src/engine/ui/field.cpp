#include "engine/ui/field.h"

#include <SDL_scancode.h>

#include "engine/clipboard.h"
#include "engine/ui/ui.h"
#include "engine/window.h"

namespace {

constexpr float CROSS = 36;

bool goes_on(char c) {  // a continuation byte of UTF-8
  return (uint8_t(c) & 0xc0) == 0x80;
}
size_t before(const std::string& text, size_t at) {
  while (at > 0 && goes_on(text[--at])) {
  }
  return at;
}
size_t after(const std::string& text, size_t at) {
  if (at < text.size()) ++at;
  while (at < text.size() && goes_on(text[at])) ++at;
  return at;
}
int letters_in(std::string_view text) {
  return int(text.size() - size_t(std::count_if(text.begin(), text.end(), goes_on)));
}

}  // namespace

TextField::TextField(std::string hint, std::function<void(const std::string&)> changed, int lines)
    : hint_(std::move(hint)), rows_(lines), changed_(std::move(changed)) {
  look(theme().field).pad(14, 8, lines > 1 ? 14 : CROSS, 8);
}

void TextField::set(std::string value) {
  value_ = std::move(value);
  cursor_ = value_.size();
  reflow();
  changed();
}

void TextField::edited() {
  blink_ = 0;
  reflow();
  if (auto tell = changed_) tell(value_);
}

void TextField::insert(std::string_view text) {
  std::string clean;
  int room = limit_ - letters_in(value_);
  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i];
    bool line_end = c == '\n' && rows_ > 1;
    if (uint8_t(c) < 32 && !line_end) continue;
    if (!goes_on(c) && --room < 0) break;
    clean += c;
  }
  if (clean.empty()) return;
  value_.insert(cursor_, clean);
  cursor_ += clean.size();
  edited();
}

void TextField::erase(size_t from, size_t to) {
  if (from >= to) return;
  value_.erase(from, to - from);
  cursor_ = from;
  edited();
}

bool TextField::take_key(const Event& event) {
  if (event.kind == EventKind::composing) {
    composed_ = event.text.data();
    return true;
  }
  if (event.kind == EventKind::text) {
    composed_.clear();
    insert(event.text.data());
    return true;
  }
  if (ui()->command_held()) {
    auto later = [self = weak_from_this()](auto act) {
      if (auto keep = self.lock()) act(static_cast<TextField&>(*keep));
    };
    if (event.key == SDL_SCANCODE_V)
      paste_text([=](const std::optional<std::string>& text) {
        if (text) later([&](TextField& field) { field.insert(*text); });
      });
    if (event.key == SDL_SCANCODE_C) copy_text(value_);
    if (event.key == SDL_SCANCODE_X)
      copy_text(value_, [=](bool copied) {
        if (copied) later([](TextField& field) { field.erase(0, field.value_.size()); });
      });
    return true;
  }
  blink_ = 0;
  Spot here = cursor_place();
  size_t start = lines_.empty() ? 0 : size_t(lines_[here.line].data() - value_.data());
  size_t end = lines_.empty() ? 0 : start + lines_[here.line].size();
  switch (event.key) {
    case SDL_SCANCODE_BACKSPACE:
      erase(before(value_, cursor_), cursor_);
      return true;
    case SDL_SCANCODE_DELETE:
      erase(cursor_, after(value_, cursor_));
      return true;
    case SDL_SCANCODE_LEFT:
      cursor_ = before(value_, cursor_);
      return true;
    case SDL_SCANCODE_RIGHT:
      cursor_ = after(value_, cursor_);
      return true;
    case SDL_SCANCODE_HOME:
      cursor_ = start;
      return true;
    case SDL_SCANCODE_END:
      cursor_ = end;
      return true;
    case SDL_SCANCODE_UP:
      if (here.line == 0) return false;
      cursor_ = letter_at(here.line - 1, here.x);
      return true;
    case SDL_SCANCODE_DOWN:
      if (here.line + 1 >= lines_.size()) return false;
      cursor_ = letter_at(here.line + 1, here.x);
      return true;
    case SDL_SCANCODE_RETURN:
    case SDL_SCANCODE_KP_ENTER:
      if (rows_ > 1) {
        insert("\n");
      } else {
        ui()->focus(nullptr);
      }
      return true;
    case SDL_SCANCODE_TAB:
    case SDL_SCANCODE_ESCAPE:
      return false;
    default:
      return true;  // letters arrive as text events
  }
}

// ---- Lines

void TextField::reflow() {
  lines_.clear();
  if (rows_ > 1 && !value_.empty()) {
    lines_ = ui()->ruler().wrap(text_style(letter_size()), value_, inner().w);
    if (value_.back() == '\n') lines_.push_back(std::string_view(value_).substr(value_.size()));
  } else {
    lines_.push_back(value_);
  }
}

TextField::Extent TextField::content(int axis) {
  if (axis == 0) return {120, 60};
  shown_hint_ = translated(hint_);
  reflow();  // now that the width is known
  float high = ui()->ruler().line_height(text_style(letter_size())) * float(rows_);
  return {high, high};
}

TextField::Spot TextField::cursor_place() const {
  Spot s;
  while (s.line + 1 < lines_.size() && lines_[s.line + 1].data() <= value_.data() + cursor_) {
    ++s.line;
  }
  if (lines_.empty()) return s;
  size_t in_line = size_t(value_.data() + cursor_ - lines_[s.line].data());
  s.x = ui()->ruler().width(text_style(letter_size()), lines_[s.line].substr(0, in_line));
  return s;
}

size_t TextField::letter_at(size_t line, float x) const {
  std::string_view text = lines_[line];
  size_t start = size_t(text.data() - value_.data()), at = start;
  float left = 0;
  while (at < start + text.size()) {
    size_t next = after(value_, at);
    float right = ui()->ruler().width(text_style(letter_size()), text.substr(0, next - start));
    if (x < (left + right) / 2) break;
    left = right;
    at = next;
  }
  return at;
}

// ---- Touches and drawing

Rect TextField::cross() const {
  Rect r = rect();
  return {r.right() - CROSS, r.y, rows_ > 1 || value_.empty() ? 0 : CROSS, r.h};
}

// The scroll offset that keeps the cursor visible.
Vec2 TextField::offset() const {
  Spot here = cursor_place();
  if (rows_ == 1) return {std::max(0.f, here.x + 4 - inner().w), 0};
  size_t rows = size_t(rows_);
  float lines = here.line >= rows ? float(here.line - rows + 1) : 0;
  return {0, lines * ui()->ruler().line_height(text_style(letter_size()))};
}

void TextField::pointer_up(Vec2 at) {
  if (cross().has(at)) {
    erase(0, value_.size());
    return;
  }
  if (lines_.empty()) return;
  Vec2 in = at - inner().at() + offset();
  float line = rows_ == 1 ? 0 : in.y / ui()->ruler().line_height(text_style(letter_size()));
  cursor_ = letter_at(std::min(lines_.size() - 1, size_t(std::max(0.f, line))), in.x);
  blink_ = 0;
}

void TextField::paint(Canvas& canvas, const ControlState& state) const {
  ControlState still = state;
  still.pressed = false;
  still.sunk = 0;
  bool writing = ui()->focus() == this;
  Style style = look();
  if (writing) style.border = theme().main_button.fill;
  paint_box(canvas, rect(), style, still);

  Rect r = inner();
  canvas.push_clip(r);
  TextStyle text = text_style(letter_size());
  float high = ui()->ruler().line_height(text);
  Vec2 at = r.at() - offset();
  if (rows_ == 1) at.y += std::round((r.h - high) / 2);
  if (value_.empty()) {
    std::string_view hint = shown_hint_;
    TextStyle pale = text_style(letter_size());
    ui()->ruler().fit(pale, hint, r.w);
    pale.colour = CAPTION_TEXT;
    canvas.text(pale, {at.x, at.y + std::round((high - ui()->ruler().line_height(pale)) / 2)},
                hint);
  }
  for (size_t i = 0; i < lines_.size(); ++i) {
    float y = at.y + float(i) * high;
    if (y + high > r.y && y < r.bottom()) canvas.text(text, {at.x, y}, lines_[i]);
  }
  if (writing && !composed_.empty()) {
    float wide = ui()->ruler().width(text, composed_);
    Rect over{at.x + cursor_place().x, at.y + float(cursor_place().line) * high, wide, high};
    over.x = std::max(r.x, std::min(over.x, r.right() - wide));
    canvas.box(canvas.snap(over), theme().main_button.fill);
    canvas.text(text, over.at(), composed_);
  } else if (writing && std::fmod(blink_, 1.f) < 0.6f) {
    Spot here = cursor_place();
    canvas.box(canvas.snap({at.x + here.x, at.y + float(here.line) * high, 2, high}), text.colour);
  }
  canvas.pop_clip();

  Rect x = cross();
  for (int i = 0; i < 5 && x.w > 0; ++i) {
    float in = float(i) * 3, left = x.x + 8, top = std::round(x.centre().y) - 8;
    canvas.box(canvas.snap({left + in, top + in, 3, 3}), CAPTION_TEXT);
    canvas.box(canvas.snap({left + 12 - in, top + in, 3, 3}), CAPTION_TEXT);
  }
}

TextField& field(Control& in, std::string hint, std::function<void(const std::string&)> changed) {
  TextField& f = in.add<TextField>(std::move(hint), std::move(changed), 1);
  f.least(0, 44);
  return f;
}

TextField& text_field(Control& in, int lines, std::string hint,
                      std::function<void(const std::string&)> changed) {
  return in.add<TextField>(std::move(hint), std::move(changed), lines);
}

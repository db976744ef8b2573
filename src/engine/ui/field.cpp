/*
 * Edits one line of UTF-8 text and paints it. take_key() and pointer_up() turn input into cursor
 * moves or into insert() and erase(), which end in edited() and so report the new text. cursor_ is
 * a byte offset into value_ and has to stand between letters, which before() and after() see to.
 * Text still being composed waits in composed_, apart from value_. Drawing and hit testing share
 * scrolled(), which is worked out from the cursor each time.
 */
#include "engine/ui/field.h"

#include <SDL_scancode.h>

#include "engine/clipboard.h"
#include "engine/ui/ui.h"
#include "engine/utf8.h"
#include "engine/window.h"

namespace {

constexpr float CLEAR_BUTTON_WIDTH = 36;

bool goes_on(char c) {  // a continuation byte of UTF-8
  return (uint8_t(c) & 0xc0) == 0x80;
}
// What remains without the last letter ends where that letter begins: a two-byte letter after one
// ASCII letter takes 3 to 1.
size_t before(std::string_view text, size_t at) {
  return without_last_letter(text.substr(0, at)).size();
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

TextField::TextField(std::string hint, std::function<void(const std::string&)> changed)
    : hint_(std::move(hint)), changed_(std::move(changed)) {
  look(theme().field).pad(14, 8, CLEAR_BUTTON_WIDTH, 8);
}

void TextField::set(std::string value) {
  value_ = std::move(value);
  // The old offset could lie past the new text or inside a letter.
  cursor_ = value_.size();
}

void TextField::edited() {
  blink_ = 0;
  // Calls a copy, so the function survives if the call replaces changed_ or destroys the field.
  if (auto tell = changed_) tell(value_);
}

void TextField::insert(std::string_view text) {
  std::string clean;
  int room = limit_ - letters_in(value_);
  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i];
    if (uint8_t(c) < 32) continue;
    // Only the first byte of a letter uses up room, so letters go in whole. With 2 left, the third
    // letter brings room to -1 and ends the loop.
    if (!goes_on(c) && --room < 0) break;
    clean += c;
  }
  if (clean.empty()) return;
  value_.insert(cursor_, clean);
  cursor_ += clean.size();
  edited();
}

void TextField::erase(size_t from, size_t to) {
  // Backspace at the start and Delete at the end come here with an empty range and report no
  // change.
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
    // The clipboard may answer after the field is gone, so the callbacks hold it weakly and lock
    // it just for the edit.
    auto later = [self = weak_from_this()](auto act) {
      if (auto keep = self.lock()) act(static_cast<TextField&>(*keep));
    };
    if (event.key == SDL_SCANCODE_V)
      paste_text([=](const std::optional<std::string>& text) {
        if (text) later([&](TextField& field) { field.insert(*text); });
      });
    if (event.key == SDL_SCANCODE_C) copy_text(value_);
    // Cut erases only after the copy has succeeded; without a selection, it takes the whole text.
    if (event.key == SDL_SCANCODE_X)
      copy_text(value_, [=](bool copied) {
        if (copied) later([](TextField& field) { field.erase(0, field.value_.size()); });
      });
    return true;
  }
  blink_ = 0;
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
      cursor_ = 0;
      return true;
    case SDL_SCANCODE_END:
      cursor_ = value_.size();
      return true;
    case SDL_SCANCODE_RETURN:
    case SDL_SCANCODE_KP_ENTER:
      ui()->end_typing();
      return true;
    case SDL_SCANCODE_UP:
    case SDL_SCANCODE_DOWN:
    case SDL_SCANCODE_TAB:
    case SDL_SCANCODE_ESCAPE:
      return false;
    default:
      return true;  // letters arrive as text events
  }
}

TextField::Extent TextField::content(int axis) {
  if (axis == 0) return {120, 60};
  shown_hint_ = translated(hint_);
  float high = ui()->ruler().line_height(text_style(letter_size()));
  return {high, high};
}

float TextField::width_up_to(size_t end) const {
  return ui()->ruler().width(text_style(letter_size()), std::string_view(value_).substr(0, end));
}

size_t TextField::letter_at(float x) const {
  float left = 0;
  for (size_t at = 0; at < value_.size();) {
    size_t next = after(value_, at);
    float right = width_up_to(next);
    // A touch goes to the nearer side of a letter: with two letters 10 wide, 4 gives the start, 6
    // the gap between them and 16 the end.
    if (x < (left + right) / 2) return at;
    left = right;
    at = next;
  }
  return value_.size();
}

// ---- Touches and drawing

Rect TextField::cross() const {
  Rect r = rect();
  return {r.right() - CLEAR_BUTTON_WIDTH, r.y, value_.empty() ? 0 : CLEAR_BUTTON_WIDTH, r.h};
}

float TextField::scrolled() const {
  // The 4 units leave room for the cursor: at 230 in an inner width of 200 the text moves by 34.
  return std::max(0.f, width_up_to(cursor_) + 4 - inner().w);
}

void TextField::pointer_up(Vec2 at) {
  if (cross().has(at)) return erase(0, value_.size());
  // scrolled() still uses the old cursor here, which matches the text as it was drawn.
  cursor_ = letter_at(at.x - inner().x + scrolled());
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
  Vec2 at{r.x - scrolled(), r.y + std::round((r.h - high) / 2)};
  if (value_.empty() && composed_.empty()) {
    std::string_view hint = shown_hint_;
    TextStyle pale = text_style(letter_size());
    ui()->ruler().fit(pale, hint, r.w);
    pale.colour = CAPTION_TEXT;
    canvas.text(pale, {at.x, at.y + std::round((high - ui()->ruler().line_height(pale)) / 2)},
                hint);
  }
  canvas.text(text, at, value_);
  float cursor = at.x + width_up_to(cursor_);
  if (writing && !composed_.empty()) {
    float wide = ui()->ruler().width(text, composed_);
    // Starts at the cursor but moves left to fit: 50 units of text at 180 in a field from 0 to 200
    // start at 150. Text wider than the field starts at its left edge.
    Rect over{std::max(r.x, std::min(cursor, r.right() - wide)), at.y, wide, high};
    canvas.box(canvas.snap(over), theme().main_button.fill);
    canvas.text(text, over.at(), composed_);
  } else if (writing && std::fmod(blink_, 1.f) < 0.6f) {
    canvas.box(canvas.snap({cursor, at.y, 2, high}), text.colour);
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
  TextField& f = in.add<TextField>(std::move(hint), std::move(changed));
  f.least(0, 44);
  return f;
}

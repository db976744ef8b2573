/*
 * Fills values into texts with placeholders. `next_mark` cuts off the plain text up to the next
 * placeholder, `take_mark` parses that, and `add_filling` writes the value into a `Filled`. A
 * value of another type than the placeholder names is converted rather than refused. `same_marks`
 * uses the same parser, so it judges two texts just as `fill_in` would read them.
 */
#include "engine/format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstring>

#include "engine/number_style.h"

namespace {

char decimal_sign = '.';

struct Mark {
  char kind = 0;   // 's', 'd', 'f' or '%'; 0: none
  int number = 0;  // index of the value, from 1; 0 for the next one
  int width = 0;   // padded with zeros
  int places = 6;
  bool operator==(const Mark&) const = default;
};

int take_number(std::string_view& text) {
  int number = 0;
  // Stops at 100, so that a long row of digits can't overflow: "12345" becomes 100.
  for (; !text.empty() && text[0] >= '0' && text[0] <= '9'; text.remove_prefix(1))
    number = std::min(number * 10 + text[0] - '0', 100);
  return number;
}

// Parses a placeholder after a "%". Consumes nothing if it was only a percent sign.
Mark take_mark(std::string_view& text) {
  std::string_view rest = text;
  Mark mark;
  std::string_view numbered = text;
  // "%02d" also begins with digits, but without a "$" they are left for the width below.
  if (int number = take_number(numbered); number > 0 && numbered.starts_with('$')) {
    mark.number = number;
    rest = numbered.substr(1);
  }
  if (rest.starts_with('0')) mark.width = std::min(take_number(rest), 20);
  if (rest.starts_with('.')) {
    rest.remove_prefix(1);
    mark.places = std::min(take_number(rest), 6);
    if (!rest.starts_with('f')) return {};
  }
  if (rest.empty() || !std::strchr("sdf%", rest[0])) return {};
  mark.kind = rest[0];
  text = rest.substr(1);
  return mark;
}

// Finds the next placeholder; `before` is the text in front of it.
Mark next_mark(std::string_view& text, std::string_view& before) {
  const char* from = text.data();
  while (!text.empty()) {
    size_t sign = std::min(text.find('%'), text.size());
    text.remove_prefix(sign);
    before = {from, size_t(text.data() - from)};
    if (text.empty()) break;
    text.remove_prefix(1);
    if (Mark mark = take_mark(text); mark.kind) return mark;
    // The percent sign was plain text, so `before` grows over it: in "5% off %d" it ends up as "5%
    // off ".
    before = {from, size_t(text.data() - from)};
  }
  return {};
}

void add_whole(Filled& to, int64_t number, int width) {
  char digits[24];
  // Negated as an unsigned number, because the smallest `int64_t` has no positive counterpart.
  uint64_t size = number < 0 ? 0 - uint64_t(number) : uint64_t(number);
  char* end = std::to_chars(digits, digits + sizeof digits, size).ptr;
  if (number < 0) to.add("-");
  // The minus sign counts towards the width: -5 with a width of 3 becomes "-05".
  for (int i = int(end - digits) + (number < 0); i < width; ++i) to.add("0");
  to.add({digits, size_t(end - digits)});
}

void add_real(Filled& to, double number, int places, bool short_as_possible) {
  constexpr double MAX_SCALED = 9e18;
  int64_t parts = 1;
  for (int i = 0; i < places; ++i) parts *= 10;
  // Counts in the smallest parts: 3.14159 with 2 places gives 314, then "3" and "14". Because the
  // sign is chosen after rounding, -0.04 with 1 place becomes "0.0", not "-0.0".
  double scaled = std::isnan(number) ? 0 : std::round(std::abs(number) * double(parts));
  int64_t all = int64_t(std::min(scaled, MAX_SCALED));
  if (number < 0 && all > 0) to.add("-");
  add_whole(to, all / parts, 0);
  int64_t rest = all % parts;
  // 2.5 with 2 places has the rest 50, which shortens to 5. For 3.0 no places remain, so the
  // decimal sign goes as well.
  for (; short_as_possible && places > 0 && rest % 10 == 0; --places) rest /= 10;
  if (places == 0) return;
  to.add({&decimal_sign, 1});
  add_whole(to, rest, places);
}

void add_filling(Filled& to, const Mark& mark, const Filling& filling) {
  if (filling.is_text()) return to.add(filling.text());
  if (mark.kind == 'd') return add_whole(to, filling.as_whole(), mark.width);
  if (mark.kind == 'f') return add_real(to, filling.as_real(), mark.places, false);
  if (filling.is_real()) return add_real(to, filling.as_real(), 2, true);
  add_whole(to, filling.as_whole(), 0);
}

}  // namespace

void Filled::add(std::string_view text) {
  // Once a text doesn't fit, `long_` takes over for good and `size_` no longer counts.
  if (long_.empty() && size_ + text.size() <= sizeof short_) {
    std::copy(text.begin(), text.end(), short_ + size_);
    size_ += text.size();
    return;
  }
  if (long_.empty()) long_.assign(short_, size_);
  long_ += text;
}

int64_t Filling::as_whole() const {
  if (kind_ != real) return whole_;
  // Converting NaN or a number outside the range of `int64_t` would be undefined behaviour.
  return std::isnan(real_) ? 0 : int64_t(std::clamp(real_, -9e18, 9e18));
}

void set_decimal_sign(char sign) {
  decimal_sign = sign;
}

Filled fill_in(std::string_view format, std::span<const Filling> fillings) {
  Filled filled;
  size_t next = 0;
  while (!format.empty()) {
    std::string_view before;
    Mark mark = next_mark(format, before);
    filled.add(before);
    if (mark.kind == '%') filled.add("%");
    if (!mark.kind || mark.kind == '%') continue;
    // Numbered placeholders don't move `next`: in "%2$s %s" the second one takes the first value.
    // A placeholder without a value vanishes.
    size_t i = mark.number ? size_t(mark.number - 1) : next++;
    if (i < fillings.size()) add_filling(filled, mark, fillings[i]);
  }
  return filled;
}

bool same_marks(std::string_view a, std::string_view b) {
  struct Marks {
    std::array<Mark, 10> by_number{};
    bool clear = true;  // no value is used with two different types
    bool operator==(const Marks&) const = default;
  };
  auto marks_in = [](std::string_view text) {
    Marks all;
    std::string_view before;
    int next = 1;
    for (Mark mark = next_mark(text, before); mark.kind; mark = next_mark(text, before)) {
      if (mark.kind == '%') continue;
      // Makes "%d %s" equal to "%1$d %2$s", so a translation may change the order.
      if (!mark.number) mark.number = next++;
      // Numbers from 9 on share the last slot. If two different ones meet there, `clear` becomes
      // false and the texts don't match.
      Mark& known = all.by_number[size_t(std::min(mark.number, 9))];
      all.clear = all.clear && (!known.kind || known == mark);
      known = mark;
    }
    return all;
  };
  Marks of_a = marks_in(a);
  return of_a.clear && of_a == marks_in(b);
}

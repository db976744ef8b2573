#pragma once

// The text of a control, with the values for its placeholders, such as {"Nivel %d", 12}. It follows
// a change of language automatically. A function can take its place; it is called in every frame,
// so that the text is always up to date:
//
//   label(in, [] { return Caption("%d%%", saved().settings.camera_zoom); });

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

class Caption {
 public:
  template <std::convertible_to<std::string> Text, class... Value>
  Caption(const Text& text, const Value&... values) : text_(text), values_{kept(values)...} {}

  template <std::invocable Read>
  requires std::convertible_to<std::invoke_result_t<Read>, Caption> Caption(Read read)
      : read_([read] { return Caption(read()); }) {}

  // The function's current result, or the caption itself if it has no function.
  Caption now() const { return read_ ? read_() : *this; }
  bool is_read() const { return bool(read_); }
  const std::string& text() const { return text_; }
  std::string translated() const;  // including text values
  std::string as_written() const;
  bool operator==(const Caption& other) const {
    return text_ == other.text_ && values_ == other.values_;
  }

 private:
  using Kept = std::variant<int64_t, double, std::string>;
  template <class Value>
  static Kept kept(const Value& value) {
    if constexpr (std::is_integral_v<Value>)
      return int64_t(value);
    else if constexpr (std::is_floating_point_v<Value>)
      return double(value);
    else
      return std::string(std::string_view(value));
  }
  template <class Say>
  std::string filled(Say say) const;

  std::string text_;
  std::vector<Kept> values_;
  std::function<Caption()> read_;
};

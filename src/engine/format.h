#pragma once

// Formats texts with numbers and names: fill(t("Nivel %d"), level). Translations come from many
// people, so a wrong placeholder must never do any harm.
//
//   %d    whole number, %02d with zeros in front
//   %.1f  number with so many places
//   %s    anything
//   %%    a percent sign; a "%" followed by anything else also stays
//   %2$s  the second value, for languages with another word order

#include <array>
#include <concepts>
#include <span>
#include <string>
#include <string_view>

// Converts to a text. Up to 120 letters need no allocation, so that it can be created in every
// frame.
class Filled {
 public:
  void add(std::string_view text);
  operator std::string_view() const {
    return long_.empty() ? std::string_view(short_, size_) : std::string_view(long_);
  }
  operator std::string() const { return std::string(std::string_view(*this)); }
  friend bool operator==(const Filled& a, std::string_view b) { return std::string_view(a) == b; }

 private:
  char short_[120];
  size_t size_ = 0;
  std::string long_;
};

class Filling {
 public:
  template <std::integral T>
  Filling(T number) : kind_(whole), whole_(int64_t(number)) {}
  Filling(double number) : kind_(real), real_(number) {}
  template <std::convertible_to<std::string_view> T>
  Filling(const T& text) : kind_(words), words_(text) {}

  int64_t as_whole() const;
  double as_real() const { return kind_ == whole ? double(whole_) : real_; }
  bool is_text() const { return kind_ == words; }
  bool is_real() const { return kind_ == real; }
  std::string_view text() const { return words_; }

 private:
  enum { whole, real, words } kind_;
  int64_t whole_ = 0;
  double real_ = 0;
  std::string_view words_;
};

Filled fill_in(std::string_view format, std::span<const Filling> fillings);
struct Fill {
  template <class... T>
  Filled operator()(std::string_view format, const T&... fillings) const {
    const std::array<Filling, sizeof...(T)> all = {Filling(fillings)...};
    return fill_in(format, all);
  }
};
inline constexpr Fill fill{};  // no function, or texts would find the one in std

// Whether both texts take the same values.
bool same_marks(std::string_view a, std::string_view b);

#pragma once

// A streaming JSON parser for the game's own files, several times faster than building a tree.
// Strings are returned raw; `unescaped` resolves escape sequences.

#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>

std::string unescaped(std::string_view text);

class JsonReader {
 public:
  explicit JsonReader(std::string_view text) : at_(text.data()), end_(at_ + text.size()) {}

  // Calls `read(key)` for each member of the next object; it must read or skip the value.
  template <class Read>
  void members(Read read) {
    list('{', '}', [&] {
      std::string_view key = text();
      expect(':');
      read(key);
    });
  }
  template <class Read>
  void items(Read read) {
    list('[', ']', read);
  }

  int whole() {
    peek();
    int value = 0;
    auto [after, error] = std::from_chars(at_, end_, value);
    if (error != std::errc()) fail();
    at_ = after;
    return value;
  }

  // Plain numbers such as 12 or -0.95, without an exponent.
  double number() {
    bool below_zero = peek() == '-';
    double value = whole(), place = 1;
    if (at_ < end_ && *at_ == '.')
      for (++at_; at_ < end_ && *at_ >= '0' && *at_ <= '9'; ++at_)
        value += (below_zero ? -1 : 1) * (*at_ - '0') * (place /= 10);
    return value;
  }

  bool boolean() {
    bool is = peek() == 't';
    skip();
    return is;
  }

  bool is_text() { return peek() == '"'; }
  std::string_view text() {
    expect('"');
    const char* from = at_;
    while (at_ < end_ && *at_ != '"') at_ += *at_ == '\\' ? 2 : 1;
    if (at_ >= end_) fail();
    return {from, size_t(at_++ - from)};
  }

  void skip() {
    switch (peek()) {
      case '{':
        return members([this](std::string_view) { skip(); });
      case '[':
        return items([this] { skip(); });
      case '"':
        text();
        return;
      default:
        const char* from = at_;
        while (at_ < end_ && std::string_view(",]} \n\r\t").find(*at_) == std::string_view::npos)
          ++at_;
        if (at_ == from) fail();
    }
  }

 private:
  char peek() {
    while (at_ < end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t')) ++at_;
    return at_ < end_ ? *at_ : '\0';
  }
  void expect(char c) {
    if (peek() != c) fail();
    ++at_;
  }
  template <class Read>
  void list(char open, char close, Read read) {
    expect(open);
    if (++depth_ > MAX_DEPTH) fail();
    for (bool first = true; peek() != close; first = false) {
      if (!first) expect(',');
      read();
    }
    ++at_;
    --depth_;
  }
  [[noreturn]] void fail() {
    if (at_ >= end_) throw std::runtime_error("ends too early");
    // Only printable characters: a damaged file may contain anything.
    const char* to = at_;
    while (to < end_ && to - at_ < 30 && *to >= ' ' && *to <= '~') ++to;
    throw std::runtime_error("can't be read at: " + std::string(at_, to));
  }

  static constexpr int MAX_DEPTH = 64;
  const char *at_, *end_;
  int depth_ = 0;
};

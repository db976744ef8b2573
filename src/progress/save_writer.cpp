/*
 * Builds compact JSON by appending to one string. The type of a value picks the overload of put,
 * and records, maps and lists call put again for what they hold. A record's fields are first
 * written in the order list_fields visits them, with their positions noted in fields_, and are
 * then rearranged by name. Nested records share both the text and fields_, so an inner record is
 * finished before its field is noted in the outer one.
 */
#include <algorithm>
#include <charconv>
#include <nlohmann/json.hpp>

#include "progress/save_fields.h"
#include "progress/save_text.h"

namespace {

using nlohmann::json;

class Writer {
 public:
  std::string text;

  void put(bool value) { text += value ? "true" : "false"; }
  void put(int64_t value) {
    char digits[24];
    text.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
  }
  // Without this overload an int would convert equally well to bool, int64_t and double, and the
  // call would be ambiguous.
  void put(int value) { put(int64_t(value)); }
  void put(double value) { text += json(value).dump(); }
  void put(const std::string& value) { put(std::string_view(value)); }
  void put(std::string_view value) {
    for (char c : value) {
      // The first character outside plain printable ASCII, or a quote or backslash, hands the
      // whole string to the library. Nothing has been appended by then.
      if (c >= ' ' && c <= '~' && c != '"' && c != '\\') continue;
      // Replaces invalid UTF-8, which would make the whole file unreadable.
      text += json(value).dump(-1, ' ', false, json::error_handler_t::replace);
      return;
    }
    (text += '"').append(value) += '"';
  }

  template <Named T>
  void put(T thing) {
    put(id_of(thing));
  }
  template <class T>
  void put(std::vector<T>& list) {
    put_list(list);
  }
  template <class T, size_t n>
  void put(std::array<T, n>& list) {
    put_list(list);
  }
  template <class T>
  void put(EnumSet<T>& set) {
    put_list(set);
  }
  template <class T, class Order>
  void put(std::map<std::string, T, Order>& map) {
    put_members(map);
  }
  void put(const std::set<std::string>& set) {
    std::vector<std::pair<std::string_view, bool>> members;
    for (const std::string& name : set) members.emplace_back(name, true);
    put_members(members);
  }
  // Keys are sorted as text, with 10 before 2.
  template <class T>
  void put(std::map<int, T>& map) {
    // Pointers spare a copy of each value. The numbers are unique, so the sort never has to
    // compare the pointers.
    std::vector<std::pair<std::string, T*>> members;
    for (auto& [number, value] : map) members.emplace_back(std::to_string(number), &value);
    std::sort(members.begin(), members.end());
    put_members(members);
  }
  void put(const std::set<int>& set) {
    std::set<std::string> names;
    for (int number : set) names.insert(std::to_string(number));
    put(names);
  }
  template <SavedRecord T>
  void put(T& record) {
    text += '{';
    Fields fields(*this);
    list_fields(fields, record);
    // Foreign values are appended raw, so they have to be JSON text already. They come after the
    // listed fields, and the sort puts them in their place.
    for (const auto& one : record.foreign) fields.add(one.first, [&] { text += one.second; });
    fields.sort();
    text += '}';
  }

 private:
  // The fields of one record, sorted by name at the end.
  class Fields {
   public:
    // An index rather than an iterator, because nested records push to the same vector and can
    // reallocate it.
    explicit Fields(Writer& out) : out_(out), first_(out.fields_.size()) {}

    template <class T, class... Bounds>
    void operator()(std::string_view name, T& value, Bounds...) {
      add(name, [&] { out_.put(value); });
    }
    template <class T, class... Bounds>
    void operator()(std::string_view name, std::optional<T>& value, Bounds...) {
      if (value) (*this)(name, *value);
    }
    template <class T>
    void unless_zero(std::string_view name, T& value) {
      if (value != T{}) (*this)(name, value);
    }
    template <class Put>
    void add(std::string_view name, Put put) {
      out_.comma();
      const size_t from = out_.text.size();
      out_.name(name);
      put();
      // Noted after the value is written: a nested record has removed its own entries by then, so
      // the fields of one record stay adjacent.
      out_.fields_.push_back({name, from, out_.text.size()});
    }
    void sort() {
      auto begin = out_.fields_.begin() + ptrdiff_t(first_), end = out_.fields_.end();
      auto by_name = [](const Field& a, const Field& b) { return a.name < b.name; };
      // An empty record counts as sorted, so begin is valid below. For {"b":1,"a":2} the pieces
      // are 1 to 6 and 7 to 12; the text is cut back to the brace and they are appended as
      // "a":2,"b":1. Pieces exclude their commas, so comma() sets these anew.
      if (!std::is_sorted(begin, end, by_name)) {
        const size_t start = begin->from;
        const std::string unsorted = out_.text.substr(start);
        std::sort(begin, end, by_name);
        out_.text.resize(start);
        for (auto field = begin; field != end; ++field) {
          out_.comma();
          out_.text.append(unsorted, field->from - start, field->to - field->from);
        }
      }
      out_.fields_.erase(begin, end);
    }

   private:
    Writer& out_;
    size_t first_;
  };
  struct Field {
    std::string_view name;
    size_t from, to;  // in the text
  };
  std::vector<Field> fields_;  // of all records that are open

  void comma() {
    if (text.back() != '{') text += ',';
  }
  void name(std::string_view name) {
    put(name);
    text += ':';
  }
  template <class T>
  void put(T* value) {
    put(*value);
  }

  template <class Members>
  void put_members(Members& members) {
    text += '{';
    for (auto& [key, value] : members) {
      comma();
      name(key);
      put(value);
    }
    text += '}';
  }

  template <class List>
  void put_list(List& list) {
    text += '[';
    for (auto&& value : list) {
      if (text.back() != '[') text += ',';
      put(value);
    }
    text += ']';
  }
};

}  // namespace

std::string text_of(Save& save) {
  Writer writer;
  writer.text.reserve(512 << 10);  // growing step by step would take ten times as long
  writer.put(save);
  // A member isn't moved implicitly on return; without the move the whole text would be copied.
  return std::move(writer.text);
}

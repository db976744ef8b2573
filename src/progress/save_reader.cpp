/*
 * Turns the text of a save into a Save. read_save first refuses deep nesting, then parses, and
 * makes a second attempt with endless numbers replaced if the first one fails. A Reader then goes
 * through list_fields, and the overloads of take call each other down to the single values, chosen
 * by the type of the member. Each take tells whether the JSON had the expected kind, which
 * containers use to skip bad items. Reading consumes the document: known members are erased from
 * it, and what remains goes to `foreign`.
 */
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "progress/save_fields.h"
#include "progress/save_text.h"

namespace {

using nlohmann::json;

constexpr int MAX_DEPTH = 64;
constexpr size_t MAX_TEXT_LENGTH = 1000, MAX_LIST_LENGTH = 1000;

// The second parameter only picks the overload by its type, so that take can look up an id for
// whichever enum it fills.
std::optional<Type> find(std::string_view id, Type) {
  return find_type(id);
}
std::optional<Mode> find(std::string_view id, Mode) {
  return find_mode(id);
}
std::optional<Modifier> find(std::string_view id, Modifier) {
  return find_modifier(id);
}
// An unknown move becomes nullopt, so that take keeps the value it had.
std::optional<MoveId> find(std::string_view id, MoveId) {
  MoveId move = find_move(id);
  return move ? std::optional(move) : std::nullopt;
}
std::optional<HeldItem> find(std::string_view id, HeldItem) {
  HeldItem item = find_held_item(id);
  return item != HeldItem::none ? std::optional(item) : std::nullopt;
}

// Reads known members from an object; the rest is kept as foreign. Values of the wrong type are
// ignored.
class Reader {
 public:
  explicit Reader(json& object) : object_(object) {}

  template <class T, class... Bounds>
  void operator()(std::string_view name, T& value, Bounds... bounds) {
    auto found = object_.find(name);
    if (found == object_.end()) return;
    take(*found, value, bounds...);
    // Erased even if its value was refused: what stays in the object becomes foreign, and a known
    // name must not be written twice.
    object_.erase(found);
  }
  template <class T>
  void unless_zero(std::string_view name, T& value) {
    (*this)(name, value);
  }

  template <SavedRecord T>
  static bool take(json& from, T& record) {
    if (!from.is_object()) return false;
    Reader reader(from);
    list_fields(reader, record);
    // Has to come after list_fields, which has erased the known names by then.
    for (auto& [name, value] : from.items()) record.foreign[name] = value.dump();
    return true;
  }

 private:
  static bool take(json& from, bool& value) {
    if (from.is_boolean()) value = from.get<bool>();
    return from.is_boolean();
  }
  static bool take(json& from, int64_t& value, int64_t lowest = 0, int64_t highest = 1LL << 40) {
    if (!from.is_number()) return false;
    // Clamped as a double, because converting one that is too large to int64_t is undefined. 1e300
    // becomes `highest`.
    value = int64_t(std::clamp(std::trunc(from.get<double>()), double(lowest), double(highest)));
    return true;
  }
  static bool take(json& from, int& value, int lowest = 0, int highest = MAX_NUMBER) {
    int64_t wide = value;
    bool fits = take(from, wide, lowest, highest);
    value = int(wide);
    return fits;
  }
  static bool take(json& from, double& value) {
    if (from.is_number()) value = std::clamp(from.get<double>(), 0.0, double(MAX_NUMBER));
    return from.is_number();
  }
  static bool take(json& from, std::string& value) {
    if (!from.is_string() || from.get_ref<std::string&>().size() > MAX_TEXT_LENGTH) return false;
    value = std::move(from.get_ref<std::string&>());
    return true;
  }
  template <Named T>
  static bool take(json& from, T& value) {
    std::string id;
    std::optional<T> found = take(from, id) ? find(id, value) : std::nullopt;
    value = found.value_or(value);
    return found.has_value();
  }
  template <class T, class... Bounds>
  static bool take(json& from, std::optional<T>& value, Bounds... bounds) {
    T inner{};
    if (!take(from, inner, bounds...)) return false;
    value = std::move(inner);
    return true;
  }
  template <class T>
  static bool take(json& from, std::vector<T>& list) {
    if (!from.is_array()) return false;
    for (json& item : from) {
      if (list.size() == MAX_LIST_LENGTH) break;
      T value{};
      // Items of the wrong kind and unknown ids are dropped, and later ones move up.
      if (take(item, value)) list.push_back(std::move(value));
    }
    return true;
  }
  template <class T, size_t n>
  static bool take(json& from, std::array<T, n>& list) {
    if (!from.is_array()) return false;
    // Here the index has a meaning, such as a move slot: a refused item leaves its place unchanged
    // instead of moving the others.
    for (size_t i = 0; i < std::min(n, from.size()); ++i) take(from[i], list[i]);
    return true;
  }
  template <class T>
  static bool take(json& from, EnumSet<T>& set) {
    std::vector<T> list;
    if (!take(from, list)) return false;
    for (T value : list) set.add(value);
    return true;
  }
  template <class Key, class T, class Order>
  static bool take(json& from, std::map<Key, T, Order>& map) {
    if (!from.is_object()) return false;
    for (auto& [name, item] : from.items()) {
      Key key{};
      T value{};
      if (take_name(name, key) && take(item, value)) map[key] = std::move(value);
    }
    return true;
  }
  template <class Key>
  static bool take(json& from, std::set<Key>& set) {
    if (!from.is_object()) return false;
    for (auto& [name, item] : from.items()) {
      Key key{};
      // Sets are objects in the file, like {"25": true}. A name with a value other than true is
      // left out.
      if (take_name(name, key) && item == true) set.insert(key);
    }
    return true;
  }

  static bool take_name(const std::string& name, std::string& key) {
    key = name;
    return true;
  }
  static bool take_name(const std::string& name, int& key) {
    const char* end = name.data() + name.size();
    auto [stop, fault] = std::from_chars(name.data(), end, key);
    // The whole name must be a number: "12a" and "-3" are refused.
    return fault == std::errc() && stop == end && key >= 0;
  }

  json& object_;
};

// Rejects deep nesting, which would overflow the stack.
bool too_deep(std::string_view text) {
  int depth = 0;
  bool quoted = false;
  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i];
    if (c == '"') quoted = !quoted;
    if (quoted) {
      // Skips the escaped character, so that an escaped quote doesn't end the text.
      if (c == '\\') ++i;
    } else if (c == '{' || c == '[') {
      if (++depth > MAX_DEPTH) return true;
    } else if (c == '}' || c == ']') {
      --depth;
    }
  }
  return false;
}

// Replaces numbers that are out of range, because the parser would reject the whole text.
std::string without_endless_numbers(std::string_view text) {
  std::string better;
  for (size_t i = 0; i < text.size();) {
    size_t end = i + 1;
    // Quoted text is copied whole, which leaves digits inside it alone.
    if (text[i] == '"') {
      while (end < text.size() && text[end] != '"') end += text[end] == '\\' ? 2 : 1;
      end = std::min(end + 1, text.size());
    } else if (text[i] >= '0' && text[i] <= '9') {
      end = std::min(text.find_first_not_of("0123456789.eE+-", i), text.size());
      if (std::isinf(std::strtod(std::string(text.substr(i, end - i)).c_str(), nullptr))) {
        // A minus sign has been copied before this: -1e999 becomes -1e300, which take then clamps.
        better += "1e300";
        i = end;
        continue;
      }
    }
    better += text.substr(i, end - i);
    i = end;
  }
  return better;
}

}  // namespace

std::optional<Save> read_save(std::string_view text, const Save& fresh) {
  if (too_deep(text)) return {};
  json document = json::parse(text, nullptr, false);
  if (document.is_discarded())
    document = json::parse(without_endless_numbers(text), nullptr, false);
  // Both members are demanded as a sign that this is a save. Otherwise {} would pass for one.
  if (!document.is_object() || !document.contains("owned") || !document["owned"].is_object() ||
      !document.contains("coins") || !document["coins"].is_number())
    return {};
  // Members missing from the file keep the values of `fresh`.
  Save save = fresh;
  Reader::take(document, save);
  return save;
}

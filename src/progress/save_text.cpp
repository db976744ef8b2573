/*
 * Converts a Save to JSON text and back. The `members` overloads name the fields of each record
 * once, and both directions pass through them: Writer::Names puts each field out, Reader looks
 * each one up. The Writer appends straight to one string without building a document, and
 * therefore depends on the lists being sorted to merge foreign members into their places. The
 * Reader works on a parsed document and takes it apart, so that the leftovers are the foreign
 * members which the Writer later puts back.
 */
#include "progress/save_text.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

namespace {

using nlohmann::json;

constexpr int MOST = 1'000'000'000;  // what is added to a number from the file cannot overflow it
constexpr int64_t MOST_DAMAGE = 1'000'000'000'000'000'000;
// Deeper nesting rejects the whole save, while a longer text is ignored on its own and a longer
// list is cut at its end.
constexpr int DEEPEST = 64;
constexpr size_t LONGEST_TEXT = 1000, LONGEST_LIST = 1000;

// The names in the file and what they stand for, for both ways: in the order of their bytes, and
// with the bounds of the numbers.

template <class T, size_t count>
std::array<T, count> by_id(std::string_view (*id)(T)) {
  std::array<T, count> all;
  // Expects the values to run from 0 to count - 1.
  for (size_t i = 0; i < count; ++i) all[i] = T(i);
  std::sort(all.begin(), all.end(), [&](T a, T b) { return id(a) < id(b); });
  return all;
}
// Sorted once at the start of the program, because the order of an enum need not be that of its
// ids.
const auto types_by_id = by_id<Type, TYPE_COUNT>(id_of);
const auto upgrades_by_id =
    by_id<Upgrade, UPGRADE_COUNT>([](Upgrade upgrade) { return row_of(upgrade).id; });

// In this and the following lists the names must ascend by their bytes. Before each name the
// Writer puts out the foreign ones that sort before it, so a name in the wrong place would leave
// the file unsorted. Bounds count for reading only: here an "n" of 0 becomes 1.
template <class Way>
void members(Way& way, OwnedEntry& o) {
  way("n", o.n, 1, MOST);
  way("shiny", o.shiny);
}

template <class Way>
void members(Way& way, TopRun& r) {
  way("date", r.date);
  way("dex", r.dex);
  way("judge", r.judge);
  way("kills", r.kills);
  way("level", r.level);
  way("time", r.time);
}

template <class Way>
void members(Way& way, TowerFloorLog& l) {
  way("ahp", l.ahp);
  way("f", l.f);
  way("lv", l.lv);
  way("p", l.p);
  way("s", l.s);
}

template <class Way>
void members(Way& way, TowerSave& t) {
  way("best", t.best);
  way("claimed", t.claimed);
  way("log", t.log);
}

template <class Way>
void members(Way& way, DailyBest& d) {
  way("best", d.best);
  way("date", d.date);
}

// The map has a record of its own, which gives unknown neighbours of "done" a `foreign` to stay
// in.
template <class Way>
void members(Way& way, ChallengeSave& c) {
  way("done", c.done);
}

template <class Way>
void members(Way& way, MissionRecord& m) {
  way("claimed", m.claimed);
  way("goal", m.goal);
  way("id", m.id);
  way("param", m.param);
  way("prog", m.prog);
  way("told", m.told);
}

template <class Way>
void members(Way& way, MissionsBlock& m) {
  way("daily", m.daily);
  way("day", m.day);
  way("rerolled", m.rerolled);
  way("week", m.week);
  way("weekly", m.weekly);
}

template <class Way>
void members(Way& way, MedalEntry& m) {
  way("claimed", m.claimed);
  way("got", m.got);
  way("prog", m.prog);
  way("set", m.set);
}

// -1 means that none is chosen. With the default lowest of 0, reading would raise it to 0.
template <class Way>
void members(Way& way, TrainerLook& t) {
  way("bag", t.bag, -1, 5);
  way("g", t.g);
  way("hat", t.hat, -1, 5);
  way("outfit", t.outfit);
}

// A number outside its bounds is moved to the nearest one on reading: a "master" of 150 becomes
// 100, a "view" of 10 becomes 60.
template <class Way>
void members(Way& way, SettingsRecord& s) {
  way("act_side", s.act_side, 0, 1);
  way("adaptive", s.adaptive);
  way("dmg_numbers", s.dmg_numbers);
  way("fov", s.fov, 100, 200);
  way("fov_v2", s.fov_v2);
  way("fps", s.fps);
  way("fx_op", s.fx_op, 0, 3);
  way("hw_mode", s.hw_mode);
  way("lang", s.lang);
  way("manual_aim", s.manual_aim);
  way("master", s.master, 0, 100);
  way("mono_bonus", s.mono_bonus);
  way("music", s.music, 0, 100);
  way("mute", s.mute);
  way("pad", s.pad, 0, 2);
  way("padmap", s.padmap);
  way("perf", s.perf, 0, 2);
  way("quality", s.quality, 0, 3);
  way("sfx", s.sfx, 0, 100);
  way("shake", s.shake);
  way("shake_lv", s.shake_lv, 0, 2);
  way("stats_box", s.stats_box);
  way("stick", s.stick, 0, 2);
  way("stick_fixed", s.stick_fixed);
  way("text_sz", s.text_sz, 0, 2);
  way("vibration", s.vibration);
  way("view", s.view, 60, 140);
  way("view_v", s.view_v);
  way("win_mode", s.win_mode, 0, 1);
  way("win_res", s.win_res, 0, 3);
}

// Of a run that is not settled yet stands here what its settlement asks for.
template <class Way>
void members(Way& way, RunSetup& s) {
  way("day", s.day);
  way("dex", s.dex);
  way("mode", s.mode);
  way("mods", s.mods);
  way("type", s.type);
}

template <class Way>
void members(Way& way, JudgeResult& j) {
  way("bosses", j.bosses);
  way("time", j.time);
}

template <class Way>
void members(Way& way, RunMove& m) {
  way("desc", m.desc);
  // Raises the limit for an int64_t, which would otherwise be 2^40 or about 1.1 * 10^12.
  way("dmg", m.dmg, 0, MOST_DAMAGE);
  way("evo", m.evo);
  way("id", m.id);
  way("kills", m.kills);
  way("lvl", m.lvl);
  way("name", m.name);
}

template <class Way>
void members(Way& way, RunResult& r) {
  way("ally_dmg", r.ally_dmg, 0, MOST_DAMAGE);
  way("ally_kills", r.ally_kills);
  way("bosses", r.bosses);
  way("chests", r.chests);
  way("coins", r.coins);
  way("coins_spent", r.coins_spent);
  way("dead", r.dead);
  way("extra", r.extra);
  way("floors", r.floors);
  way("gcoins", r.gcoins);
  way("gold_gcoins", r.gold_gcoins);
  way("hw_candy", r.hw_candy);
  way("items", r.items);
  way("judge", r.judge);
  way("kills", r.kills);
  way("level", r.level);
  way("moves", r.moves);
  way("mul", r.mul);
  way("other_dmg", r.other_dmg, 0, MOST_DAMAGE);
  way("other_kills", r.other_kills);
  way("rifts", r.rifts);
  way("setup", r.setup);
  way("tickets", r.tickets);
  way("tickets10", r.tickets10);
  way("time", r.time);
}

// Digits sort before letters, and capitals before small ones: a new "gift_box" would belong after
// "gift_6h" and before "gold_coins".
template <class Way>
void members(Way& way, Save& s) {
  way("ach", s.ach);
  way("arenas", s.arenas);
  way("chal", s.chal);
  way("claimed", s.claimed);
  way("coins", s.coins);
  way("coop_dex", s.coop_dex);
  way("created", s.created);
  way("crestmis", s.crestmis);
  way("daily", s.daily);
  way("dex_fav", s.dex_fav);
  way("evoMoves", s.evoMoves);
  way("fav_type", s.fav_type);
  way("favs", s.favs);
  way("fusions", s.fusions);
  way("gcoins", s.gcoins);
  way("gift_6h", s.gift_6h);
  way("gold_coins", s.gold_coins);
  way("gp_moves", s.gp_moves);
  way("hw_candy", s.hw_candy);
  way("hw_hat", s.hw_hat);
  way("hw_hat_on", s.hw_hat_on);
  way("itemsFound", s.itemsFound);
  way("legends", s.legends);
  way("lshiny", s.lshiny);
  way("medals", s.medals);
  way("missions", s.missions);
  way("mode_type", s.mode_type);
  way("mods", s.mods);
  way("nick", s.nick);
  way("notes_seen", s.notes_seen);
  way("owned", s.owned);
  way("pban", s.pban);
  way("pbind", s.pbind);
  way("pcrest", s.pcrest);
  way("pity", s.pity);
  way("pscrivel", s.pscrivel);
  way("pup", s.pup);
  way("rifts_best", s.rifts_best);
  way("run", s.run);
  way("rush_best", s.rush_best);
  way("selected", s.selected);
  way("settings", s.settings);
  way("shiny_on", s.shiny_on);
  way("stats", s.stats);
  way("tc", s.tc);
  way("team", s.team);
  way("tickets", s.tickets);
  way("tickets10", s.tickets10);
  way("title", s.title);
  way("top", s.top);
  way("tower", s.tower);
  way("tower_start", s.tower_start);
  way("type_done", s.type_done);
  way("ui_theme", s.ui_theme, 0, 3);
  way("update_seen", s.update_seen);
  way("upgrades", s.upgrades);
  way("v", s.v);
}

// Follows the order of named_stats(), so the places of foreign statistics in the file depend on
// that order.
template <class Way>
void members(Way& way, Stats& stats) {
  for (auto& [name, stat] : named_stats()) way.unless_zero(name, stats[stat]);
}

template <class Way>
void members(Way& way, UpgradeLevels& levels) {
  for (Upgrade upgrade : upgrades_by_id) way.unless_zero(row_of(upgrade).id, levels[upgrade]);
}

// A type without an entry has the value zero or false. Type::none is not in the sorted list, so
// its element stays out of the file.
template <class Way, class T>
void members(Way& way, ByType<T>& values) {
  for (Type type : types_by_id) way.unless_zero(id_of(type), values[type]);
}

// What is written as its id.
std::string_view id_of(HeldItem item) {
  return row_of(item).id;
}
// Selects the overloads of put and take that go through an id, for types that have an id_of.
template <class T>
concept Named = requires(T thing) {
  id_of(thing);
};
// The unnamed parameter carries nothing but its type: the template that reads ids passes its value
// along to reach the right table.
std::optional<Type> find(std::string_view id, Type) {
  return find_type(id);
}
std::optional<Mode> find(std::string_view id, Mode) {
  return find_mode(id);
}
std::optional<Modifier> find(std::string_view id, Modifier) {
  return find_modifier(id);
}
std::optional<MoveId> find(std::string_view id, MoveId) {
  MoveId move = find_move(id);
  return move ? std::optional(move) : std::nullopt;
}
// HeldItem::none is the answer for an unknown id, so it counts as not found and the earlier value
// stays.
std::optional<HeldItem> find(std::string_view id, HeldItem) {
  HeldItem item = find_held_item(id);
  return item != HeldItem::none ? std::optional(item) : std::nullopt;
}

// A type with `foreign` is written and read through `members`; this includes Save itself and
// ByType.
template <class T>
concept Record = requires(T t) {
  t.foreign;
};

// Builds the JSON by appending to `text`. The overloads of put are chosen by type and call each
// other for nested values. They take records and containers by non-const reference, because
// `members` hands out writable references for the sake of the Reader.
class Writer {
 public:
  std::string text;

  void put(bool value) { text += value ? "true" : "false"; }
  void put(int64_t value) {
    // Enough for the longest int64_t, which has 19 digits and a sign.
    char digits[24];
    text.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
  }
  // Without this overload an int would be ambiguous between bool, int64_t and double.
  void put(int value) { put(int64_t(value)); }
  void put(double value) { text += json(value).dump(); }
  void put(const std::string& value) { put(std::string_view(value)); }
  void put(std::string_view value) {
    for (char c : value) {
      // Printable ASCII without quotes and backslashes needs no escaping and is appended as it is.
      // The first other character hands the whole value to the library: "Ace" takes the short way,
      // "Zoë" the long one.
      if (c >= ' ' && c <= '~' && c != '"' && c != '\\') continue;
      // Broken letters are replaced: with them the whole file could not be read again.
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
  // Written as an object, {"a":true,"b":true}, which is the form that the Reader expects of a set.
  void put(const std::set<std::string>& set) {
    std::vector<std::pair<std::string_view, bool>> members;
    for (const std::string& name : set) members.emplace_back(name, true);
    put_members(members);
  }
  // Numbers become text, and the file orders them so: 10 before 2.
  template <class T>
  void put(std::map<int, T>& map) {
    // Pointers spare a copy of each value. The sort is decided by the names, which are unique, so
    // it doesn't get to compare the pointers.
    std::vector<std::pair<std::string, T*>> members;
    for (auto& [number, value] : map) members.emplace_back(std::to_string(number), &value);
    std::sort(members.begin(), members.end());
    put_members(members);
  }
  void put(const std::set<int>& set) {
    // Sorts the numbers as text, as for the maps: "25" comes before "3".
    std::set<std::string> names;
    for (int number : set) names.insert(std::to_string(number));
    put(names);
  }
  template <Record T>
  void put(T& record) {
    text += '{';
    Names names{*this, record.foreign.begin(), record.foreign.end()};
    members(names, record);
    // Puts out the foreign members that sort after the last known name, which would otherwise be
    // lost.
    names.foreign_before({});
    text += '}';
  }

 private:
  // Puts the members that this version does not know in their places among the others.
  struct Names {
    Writer& out;
    // `next` moves forward through the sorted foreign members, so each is put out once.
    Foreign::const_iterator next, end;

    template <class T, class... Bounds>
    void operator()(std::string_view name, T& value, Bounds...) {
      foreign_before(name);
      out.name(name);
      out.put(value);
    }
    // An empty optional leaves out the name too, so that reading finds nothing and the member
    // stays as it was.
    template <class T, class... Bounds>
    void operator()(std::string_view name, std::optional<T>& value, Bounds...) {
      if (value) (*this)(name, *value);
    }
    template <class T>
    void unless_zero(std::string_view name, T& value) {
      if (value != T{}) (*this)(name, value);
    }
    void foreign_before(std::string_view name) {
      // An empty name means up to the end. Otherwise this stops at the first foreign name that
      // doesn't sort before `name`: a foreign "bonus" in the save waits while "arenas" is written
      // and goes out just before "chal".
      for (; next != end && (name.empty() || next->first < name); ++next) {
        out.name(next->first);
        // This is raw JSON already; put would quote it as a text.
        out.text += next->second;
      }
    }
  };

  void name(std::string_view name) {
    // A '{' at the end can only be the one that opened this object, since a finished value ends
    // differently. So no comma is needed before the first member.
    if (text.back() != '{') text += ',';
    put(name);
    text += ':';
  }
  // For the pointers that stand in for the values of numbered maps. Without it they would convert
  // to bool and be written as true.
  template <class T>
  void put(T* value) {
    put(*value);
  }

  // Takes maps as well as vectors of pairs, and keeps their order, so the caller has to sort them.
  template <class Members>
  void put_members(Members& members) {
    text += '{';
    for (auto& [key, value] : members) {
      name(key);
      put(value);
    }
    text += '}';
  }

  template <class List>
  void put_list(List& list) {
    text += '[';
    // auto&& refers to the items of a vector without a copy, and also accepts a set whose iterator
    // returns values.
    for (auto&& value : list) {
      if (text.back() != '[') text += ',';
      put(value);
    }
    text += ']';
  }
};

// Takes from an object what it knows, name by name; what is left over is foreign. What is of
// another kind than expected changes nothing.
class Reader {
 public:
  explicit Reader(json& object) : object_(object) {}

  template <class T, class... Bounds>
  void operator()(std::string_view name, T& value, Bounds... bounds) {
    auto found = object_.find(name);
    if (found == object_.end()) return;
    take(*found, value, bounds...);
    // A known name is removed whether or not its value was usable. If it stayed, it would become
    // foreign and appear twice in the next file.
    object_.erase(found);
  }
  template <class T>
  void unless_zero(std::string_view name, T& value) {
    (*this)(name, value);
  }

  template <Record T>
  static bool take(json& from, T& record) {
    if (!from.is_object()) return false;
    Reader reader(from);
    members(reader, record);
    // By now the object holds just the names that `members` didn't ask for. They are kept as JSON
    // text, ready for the Writer.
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
    // The order matters: a double beyond the range of int64_t must be clamped before it is
    // converted. 12.9 becomes 12, and -5 becomes 0 with the default bounds.
    value = int64_t(std::clamp(std::trunc(from.get<double>()), double(lowest), double(highest)));
    return true;
  }
  static bool take(json& from, int& value, int lowest = 0, int highest = MOST) {
    // Starts from the current value, which therefore survives when the JSON is no number. 5e9
    // coins become 1,000,000,000.
    int64_t wide = value;
    bool fits = take(from, wide, lowest, highest);
    value = int(wide);
    return fits;
  }
  static bool take(json& from, double& value) {
    if (from.is_number()) value = std::clamp(from.get<double>(), 0.0, double(MOST));
    return from.is_number();
  }
  static bool take(json& from, std::string& value) {
    if (!from.is_string() || from.get_ref<std::string&>().size() > LONGEST_TEXT) return false;
    value = std::move(from.get_ref<std::string&>());
    return true;
  }
  template <Named T>
  static bool take(json& from, T& value) {
    std::string id;
    // If the JSON is no text or the id is unknown, the value stays, and false lets a list skip the
    // item.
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
      if (list.size() == LONGEST_LIST) break;
      T value{};
      // For a list of numbers [5, "x", 7] gives 5 and 7, without a gap.
      if (take(item, value)) list.push_back(std::move(value));
    }
    return true;
  }
  template <class T, size_t n>
  static bool take(json& from, std::array<T, n>& list) {
    if (!from.is_array()) return false;
    // Unlike in a list, positions are kept: [1, "x", 3] leaves the second element as it was.
    // Surplus items are ignored.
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
      // An entry needs a usable name and a usable value; otherwise it is skipped and the others
      // are still read.
      if (take_name(name, key) && take(item, value)) map[key] = std::move(value);
    }
    return true;
  }
  template <class Key>
  static bool take(json& from, std::set<Key>& set) {
    if (!from.is_object()) return false;
    for (auto& [name, item] : from.items()) {
      Key key{};
      // The comparison is with the JSON value true, so a 1 doesn't count.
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
    // `stop` must have reached the end, or "12a" would pass as 12.
    return fault == std::errc() && stop == end && key >= 0;
  }

  json& object_;
};

// Some thousand brackets would be enough to bring the game down.
bool too_deep(std::string_view text) {
  int depth = 0;
  bool quoted = false;
  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i];
    if (c == '"') quoted = !quoted;
    if (quoted) {
      // After a backslash the next character is passed over, so an escaped quote doesn't count as
      // the end of the text.
      if (c == '\\') ++i;
    } else if (c == '{' || c == '[') {
      if (++depth > DEEPEST) return true;
    } else if (c == '}' || c == ']') {
      --depth;
    }
  }
  return false;
}

// One number that no machine can hold would make the rest of the text unreadable too.
std::string without_endless_numbers(std::string_view text) {
  std::string better;
  for (size_t i = 0; i < text.size();) {
    size_t end = i + 1;
    // Steps over a quoted text as a whole, escapes included, so that something like "1e999" in a
    // nickname stays as it is.
    if (text[i] == '"') {
      while (end < text.size() && text[end] != '"') end += text[end] == '\\' ? 2 : 1;
      // An escape at the very end of the text can step beyond it.
      end = std::min(end + 1, text.size());
    } else if (text[i] >= '0' && text[i] <= '9') {
      end = std::min(text.find_first_not_of("0123456789.eE+-", i), text.size());
      if (std::isinf(std::strtod(std::string(text.substr(i, end - i)).c_str(), nullptr))) {
        // Finite for a double, but above the bounds, so the Reader brings it down to the highest
        // allowed value. The sign in front was copied separately and remains.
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

std::string text_of(Save& save) {
  Writer writer;
  writer.text.reserve(512 << 10);  // growing step by step would take ten times as long
  writer.put(save);
  // The move is needed, because a member of a local variable would be copied on return.
  return std::move(writer.text);
}

std::optional<Save> read_save(std::string_view text, const Save& fresh) {
  if (too_deep(text)) return {};
  json document = json::parse(text, nullptr, false);
  // The slower pass over the text is made only after a failure. If that doesn't help, the document
  // is no object and is refused below.
  if (document.is_discarded())
    document = json::parse(without_endless_numbers(text), nullptr, false);
  // Other JSON is refused here, before its members could be taken for foreign ones of a save.
  if (!document.is_object() || !document.contains("owned") || !document["owned"].is_object() ||
      !document.contains("coins") || !document["coins"].is_number())
    return {};
  // What the file doesn't mention, or has in the wrong kind, keeps its value from `fresh`.
  Save save = fresh;
  Reader::take(document, save);
  return save;
}

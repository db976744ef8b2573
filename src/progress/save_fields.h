/*
 * Describes the layout of the save to a visitor. For a record, list_fields calls the visitor with
 * name, member and, where needed, the lowest and highest number; what happens with them is up to
 * the visitor. The Reader of save_reader.cpp is one: it has default bounds for numbers listed
 * without them, and leaves a member as it was when its name is missing. The names are the file
 * format, so changing one cuts existing saves off from that value.
 */
#pragma once

// Every field of the save file: its name, its member in the save, and the bounds of numbers. To add
// one, add a line anywhere in its list; the file is sorted automatically.

#include "progress/save.h"

// Small enough that additions to a loaded number can't overflow.
constexpr int MAX_NUMBER = 1'000'000'000;
// Fits exactly into a double, through which the Reader takes numbers, and nine such values still
// add up within an int64_t.
constexpr int64_t MAX_DAMAGE = 1'000'000'000'000'000'000;

// An entry stands for at least one copy: an "n" of 0 is read as 1.
template <class Visitor>
void list_fields(Visitor& visit, OwnedEntry& o) {
  visit("n", o.copies, 1, MAX_NUMBER);
  visit("shiny", o.shiny);
}

template <class Visitor>
void list_fields(Visitor& visit, TopRun& r) {
  visit("date", r.date);
  visit("dex", r.species);
  visit("judge", r.judge);
  visit("kills", r.kills);
  visit("level", r.level);
  visit("time", r.time);
}

// "ahp" is a double and keeps its fraction, so 1.35 stays 1.35, while 92.7 for the int "s" is read
// as 92.
template <class Visitor>
void list_fields(Visitor& visit, TowerFloorLog& l) {
  visit("ahp", l.boss_strength);
  visit("f", l.floor);
  visit("lv", l.level);
  visit("p", l.damage_percent);
  visit("s", l.seconds);
}

template <class Visitor>
void list_fields(Visitor& visit, TowerSave& t) {
  visit("best", t.best);
  visit("claimed", t.claimed);
  visit("log", t.log);
}

template <class Visitor>
void list_fields(Visitor& visit, DailyBest& d) {
  visit("best", d.best);
  visit("date", d.date);
}

// A record around a single map, so that unknown members next to "done" have a place in its
// `foreign`.
template <class Visitor>
void list_fields(Visitor& visit, ChallengeSave& c) {
  visit("done", c.done);
}

// `mission` and `type` are not listed, so a record comes out of reading with null and Type::none
// until they are set from `id`.
template <class Visitor>
void list_fields(Visitor& visit, MissionRecord& m) {
  visit("claimed", m.claimed);
  visit("goal", m.goal);
  visit("id", m.id);
  visit("param", m.param);
  visit("prog", m.progress);
  visit("told", m.told);
}

template <class Visitor>
void list_fields(Visitor& visit, MissionsBlock& m) {
  visit("daily", m.daily);
  visit("day", m.day);
  visit("rerolled", m.rerolled);
  visit("week", m.week);
  visit("weekly", m.weekly);
}

template <class Visitor>
void list_fields(Visitor& visit, MedalEntry& m) {
  visit("claimed", m.claimed);
  visit("got", m.earned);
  visit("prog", m.progress);
  visit("set", m.variants);
}

template <class Visitor>
void list_fields(Visitor& visit, TrainerLook& t) {
  // -1 has to be given as the lowest, because the Reader's default of 0 would turn "none chosen"
  // into 0.
  visit("bag", t.bag, -1, 5);
  visit("g", t.figure);
  visit("hat", t.hat, -1, 5);
  visit("outfit", t.outfit);
}

// For a run that is not settled yet: what its settlement needs.
template <class Visitor>
void list_fields(Visitor& visit, RunSetup& s) {
  visit("day", s.day);
  visit("dex", s.species);
  visit("mode", s.mode);
  visit("mods", s.modifiers);
  visit("type", s.type);
}

template <class Visitor>
void list_fields(Visitor& visit, JudgeResult& j) {
  visit("bosses", j.bosses);
  visit("time", j.time);
}

template <class Visitor>
void list_fields(Visitor& visit, RunMove& m) {
  visit("desc", m.description);
  // Without these bounds the Reader would cut an int64_t at 2^40, about 1.1 * 10^12.
  visit("dmg", m.damage, 0, MAX_DAMAGE);
  visit("evo", m.evolved);
  visit("id", m.id);
  visit("kills", m.kills);
  visit("lvl", m.level);
  visit("name", m.name);
}

template <class Visitor>
void list_fields(Visitor& visit, RunResult& r) {
  visit("ally_dmg", r.ally_damage, 0, MAX_DAMAGE);
  visit("ally_kills", r.ally_kills);
  visit("bosses", r.bosses);
  visit("chests", r.chests);
  visit("coins", r.coins);
  visit("coins_spent", r.coins_spent);
  visit("dead", r.dead);
  visit("extra", r.coin_note);
  visit("floors", r.floors);
  visit("gcoins", r.capsule_coins);
  visit("goals", r.reaches_goals);
  visit("gold_gcoins", r.gold_capsule_coins);
  visit("hw_candy", r.candy);
  visit("items", r.items);
  visit("judge", r.judge);
  visit("kills", r.kills);
  visit("level", r.level);
  visit("moves", r.moves);
  visit("mul", r.coin_factor);
  visit("other_dmg", r.other_damage, 0, MAX_DAMAGE);
  visit("other_kills", r.other_kills);
  visit("rifts", r.rifts);
  visit("setup", r.setup);
  visit("tickets", r.tickets);
  visit("tickets10", r.tickets10);
  visit("time", r.time);
}

// Names can mislead here: "upgrades" is the shared set of old saves while `upgrades` is called
// "pup", and "favs" is the profile card while `favourites` is called "dex_fav".
template <class Visitor>
void list_fields(Visitor& visit, Save& s) {
  visit("ach", s.achievements);
  visit("arenas", s.arenas);
  visit("chal", s.challenges);
  visit("claimed", s.claimed);
  visit("coins", s.coins);
  visit("coop_dex", s.partner_species);
  visit("created", s.created);
  visit("crestmis", s.crystal_missions);
  visit("daily", s.daily);
  visit("dex_fav", s.favourites);
  visit("evoMoves", s.evolved_moves);
  visit("fav_type", s.favourite_type);
  visit("favs", s.card_species);
  visit("fusions", s.fusions);
  visit("gcoins", s.capsule_coins);
  visit("gift_6h", s.got_capsule_gift);
  visit("gold_coins", s.gold_capsule_coins);
  visit("gp_moves", s.capsule_moves);
  visit("gp_unseen", s.unseen_capsules, 0, 2);
  visit("hw_candy", s.candy);
  visit("hw_hat", s.has_witch_hat);
  visit("hw_hat_on", s.wears_witch_hat);
  visit("itemsFound", s.found_items);
  visit("legends", s.legends);
  visit("lshiny", s.shiny_legends);
  visit("medals", s.medals);
  visit("missions", s.missions);
  visit("mode_type", s.mode_type);
  visit("mods", s.modifiers);
  visit("nick", s.nickname);
  visit("notes_seen", s.notes_seen);
  visit("owned", s.owned);
  visit("pban", s.banned_moves);
  visit("pbind", s.bound_moves);
  visit("pcrest", s.super_move_types);
  visit("pity", s.pity);
  visit("pscrivel", s.start_moves);
  visit("pup", s.upgrades);
  visit("rifts_best", s.rifts_best);
  visit("run", s.run);
  visit("rush_best", s.rush_best);
  visit("selected", s.selected);
  visit("settings", s.settings);
  visit("shiny_on", s.shiny_on);
  visit("stats", s.stats);
  visit("tc", s.trainer_look);
  visit("team", s.team);
  visit("tickets", s.tickets);
  visit("tickets10", s.tickets10);
  visit("title", s.title);
  visit("top", s.top);
  visit("tower", s.tower);
  visit("tower_start", s.tower_start);
  visit("type_done", s.type_done);
  // A theme beyond the last is read as the last: with four themes, 7 becomes 3.
  visit("ui_theme", s.ui_theme, 0, COLOUR_THEME_COUNT - 1);
  visit("update_seen", s.update_seen);
  visit("upgrades", s.shared_upgrades);
  visit("v", s.version);
}

// For statistics, upgrades and types, which are written by name. Zeros are left out.

template <class Visitor>
void list_fields(Visitor& visit, Stats& stats) {
  for (auto& [name, stat] : named_stats()) visit.unless_zero(name, stats[stat]);
}

// Found by id instead of number, so the order of the enum can change without affecting old saves.
template <class Visitor>
void list_fields(Visitor& visit, UpgradeLevels& levels) {
  for (int i = 0; i < UPGRADE_COUNT; ++i)
    visit.unless_zero(row_of(Upgrade(i)).id, levels[Upgrade(i)]);
}

// Stops before TYPE_COUNT, which keeps the element of Type::none out of the file.
template <class Visitor, class T>
void list_fields(Visitor& visit, ByType<T>& values) {
  for (int i = 0; i < TYPE_COUNT; ++i) visit.unless_zero(id_of(Type(i)), values[Type(i)]);
}

// Enums that are written as their id.
inline std::string_view id_of(HeldItem item) {
  return row_of(item).id;
}
// Met by types with an id_of. The Reader takes them from a text, which it looks up as an id.
template <class T>
concept Named = requires(T thing) {
  id_of(thing);
};

// Met by whatever has a member `foreign`. That includes ByType, so its values are read through
// list_fields like the fields of a record.
template <class T>
concept SavedRecord = requires(T t) {
  t.foreign;
};

#pragma once

// Every field of the save file: its name, its member in the save, and the bounds of numbers. To add
// one, add a line anywhere in its list; the file is sorted automatically.

#include "progress/save.h"

// Small enough that additions to a loaded number can't overflow.
constexpr int MOST = 1'000'000'000;
constexpr int64_t MOST_DAMAGE = 1'000'000'000'000'000'000;

template <class Visitor>
void list_fields(Visitor& visit, OwnedEntry& o) {
  visit("n", o.n, 1, MOST);
  visit("shiny", o.shiny);
}

template <class Visitor>
void list_fields(Visitor& visit, TopRun& r) {
  visit("date", r.date);
  visit("dex", r.dex);
  visit("judge", r.judge);
  visit("kills", r.kills);
  visit("level", r.level);
  visit("time", r.time);
}

template <class Visitor>
void list_fields(Visitor& visit, TowerFloorLog& l) {
  visit("ahp", l.ahp);
  visit("f", l.f);
  visit("lv", l.lv);
  visit("p", l.p);
  visit("s", l.s);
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

template <class Visitor>
void list_fields(Visitor& visit, ChallengeSave& c) {
  visit("done", c.done);
}

template <class Visitor>
void list_fields(Visitor& visit, MissionRecord& m) {
  visit("claimed", m.claimed);
  visit("goal", m.goal);
  visit("id", m.id);
  visit("param", m.param);
  visit("prog", m.prog);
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
  visit("got", m.got);
  visit("prog", m.prog);
  visit("set", m.set);
}

template <class Visitor>
void list_fields(Visitor& visit, TrainerLook& t) {
  visit("bag", t.bag, -1, 5);
  visit("g", t.g);
  visit("hat", t.hat, -1, 5);
  visit("outfit", t.outfit);
}

// For a run that is not settled yet: what its settlement needs.
template <class Visitor>
void list_fields(Visitor& visit, RunSetup& s) {
  visit("day", s.day);
  visit("dex", s.dex);
  visit("mode", s.mode);
  visit("mods", s.mods);
  visit("type", s.type);
}

template <class Visitor>
void list_fields(Visitor& visit, JudgeResult& j) {
  visit("bosses", j.bosses);
  visit("time", j.time);
}

template <class Visitor>
void list_fields(Visitor& visit, RunMove& m) {
  visit("desc", m.desc);
  visit("dmg", m.dmg, 0, MOST_DAMAGE);
  visit("evo", m.evo);
  visit("id", m.id);
  visit("kills", m.kills);
  visit("lvl", m.lvl);
  visit("name", m.name);
}

template <class Visitor>
void list_fields(Visitor& visit, RunResult& r) {
  visit("ally_dmg", r.ally_dmg, 0, MOST_DAMAGE);
  visit("ally_kills", r.ally_kills);
  visit("bosses", r.bosses);
  visit("chests", r.chests);
  visit("coins", r.coins);
  visit("coins_spent", r.coins_spent);
  visit("dead", r.dead);
  visit("extra", r.extra);
  visit("floors", r.floors);
  visit("gcoins", r.gcoins);
  visit("gold_gcoins", r.gold_gcoins);
  visit("hw_candy", r.hw_candy);
  visit("items", r.items);
  visit("judge", r.judge);
  visit("kills", r.kills);
  visit("level", r.level);
  visit("moves", r.moves);
  visit("mul", r.mul);
  visit("other_dmg", r.other_dmg, 0, MOST_DAMAGE);
  visit("other_kills", r.other_kills);
  visit("rifts", r.rifts);
  visit("setup", r.setup);
  visit("tickets", r.tickets);
  visit("tickets10", r.tickets10);
  visit("time", r.time);
}

template <class Visitor>
void list_fields(Visitor& visit, Save& s) {
  visit("ach", s.ach);
  visit("arenas", s.arenas);
  visit("chal", s.chal);
  visit("claimed", s.claimed);
  visit("coins", s.coins);
  visit("coop_dex", s.coop_dex);
  visit("created", s.created);
  visit("crestmis", s.crestmis);
  visit("daily", s.daily);
  visit("dex_fav", s.dex_fav);
  visit("evoMoves", s.evoMoves);
  visit("fav_type", s.fav_type);
  visit("favs", s.favs);
  visit("fusions", s.fusions);
  visit("gcoins", s.gcoins);
  visit("gift_6h", s.gift_6h);
  visit("gold_coins", s.gold_coins);
  visit("gp_moves", s.gp_moves);
  visit("gp_unseen", s.gp_unseen, 0, 2);
  visit("hw_candy", s.hw_candy);
  visit("hw_hat", s.hw_hat);
  visit("hw_hat_on", s.hw_hat_on);
  visit("itemsFound", s.itemsFound);
  visit("legends", s.legends);
  visit("lshiny", s.lshiny);
  visit("medals", s.medals);
  visit("missions", s.missions);
  visit("mode_type", s.mode_type);
  visit("mods", s.mods);
  visit("nick", s.nick);
  visit("notes_seen", s.notes_seen);
  visit("owned", s.owned);
  visit("pban", s.pban);
  visit("pbind", s.pbind);
  visit("pcrest", s.pcrest);
  visit("pity", s.pity);
  visit("pscrivel", s.pscrivel);
  visit("pup", s.pup);
  visit("rifts_best", s.rifts_best);
  visit("run", s.run);
  visit("rush_best", s.rush_best);
  visit("selected", s.selected);
  visit("settings", s.settings);
  visit("shiny_on", s.shiny_on);
  visit("stats", s.stats);
  visit("tc", s.tc);
  visit("team", s.team);
  visit("tickets", s.tickets);
  visit("tickets10", s.tickets10);
  visit("title", s.title);
  visit("top", s.top);
  visit("tower", s.tower);
  visit("tower_start", s.tower_start);
  visit("type_done", s.type_done);
  visit("ui_theme", s.ui_theme, 0, 3);
  visit("update_seen", s.update_seen);
  visit("upgrades", s.upgrades);
  visit("v", s.v);
}

// For statistics, upgrades and types, which are written by name. Zeros are left out.

template <class Visitor>
void list_fields(Visitor& visit, Stats& stats) {
  for (auto& [name, stat] : named_stats()) visit.unless_zero(name, stats[stat]);
}

template <class Visitor>
void list_fields(Visitor& visit, UpgradeLevels& levels) {
  for (int i = 0; i < UPGRADE_COUNT; ++i)
    visit.unless_zero(row_of(Upgrade(i)).id, levels[Upgrade(i)]);
}

template <class Visitor, class T>
void list_fields(Visitor& visit, ByType<T>& values) {
  for (int i = 0; i < TYPE_COUNT; ++i) visit.unless_zero(id_of(Type(i)), values[Type(i)]);
}

// Enums that are written as their id.
inline std::string_view id_of(HeldItem item) {
  return row_of(item).id;
}
template <class T>
concept Named = requires(T thing) {
  id_of(thing);
};

template <class T>
concept SavedRecord = requires(T t) {
  t.foreign;
};

#pragma once

// Every field of the save file: its name, its member in the save, and the bounds of numbers. To add
// one, add a line anywhere in its list; the file is sorted automatically.

#include "progress/save.h"

// Small enough that additions to a loaded number can't overflow.
constexpr int MOST = 1'000'000'000;
constexpr int64_t MOST_DAMAGE = 1'000'000'000'000'000'000;

template <class Way>
void list_fields(Way& way, OwnedEntry& o) {
  way("n", o.n, 1, MOST);
  way("shiny", o.shiny);
}

template <class Way>
void list_fields(Way& way, TopRun& r) {
  way("date", r.date);
  way("dex", r.dex);
  way("judge", r.judge);
  way("kills", r.kills);
  way("level", r.level);
  way("time", r.time);
}

template <class Way>
void list_fields(Way& way, TowerFloorLog& l) {
  way("ahp", l.ahp);
  way("f", l.f);
  way("lv", l.lv);
  way("p", l.p);
  way("s", l.s);
}

template <class Way>
void list_fields(Way& way, TowerSave& t) {
  way("best", t.best);
  way("claimed", t.claimed);
  way("log", t.log);
}

template <class Way>
void list_fields(Way& way, DailyBest& d) {
  way("best", d.best);
  way("date", d.date);
}

template <class Way>
void list_fields(Way& way, ChallengeSave& c) {
  way("done", c.done);
}

template <class Way>
void list_fields(Way& way, MissionRecord& m) {
  way("claimed", m.claimed);
  way("goal", m.goal);
  way("id", m.id);
  way("param", m.param);
  way("prog", m.prog);
  way("told", m.told);
}

template <class Way>
void list_fields(Way& way, MissionsBlock& m) {
  way("daily", m.daily);
  way("day", m.day);
  way("rerolled", m.rerolled);
  way("week", m.week);
  way("weekly", m.weekly);
}

template <class Way>
void list_fields(Way& way, MedalEntry& m) {
  way("claimed", m.claimed);
  way("got", m.got);
  way("prog", m.prog);
  way("set", m.set);
}

template <class Way>
void list_fields(Way& way, TrainerLook& t) {
  way("bag", t.bag, -1, 5);
  way("g", t.g);
  way("hat", t.hat, -1, 5);
  way("outfit", t.outfit);
}

// For a run that is not settled yet: what its settlement needs.
template <class Way>
void list_fields(Way& way, RunSetup& s) {
  way("day", s.day);
  way("dex", s.dex);
  way("mode", s.mode);
  way("mods", s.mods);
  way("type", s.type);
}

template <class Way>
void list_fields(Way& way, JudgeResult& j) {
  way("bosses", j.bosses);
  way("time", j.time);
}

template <class Way>
void list_fields(Way& way, RunMove& m) {
  way("desc", m.desc);
  way("dmg", m.dmg, 0, MOST_DAMAGE);
  way("evo", m.evo);
  way("id", m.id);
  way("kills", m.kills);
  way("lvl", m.lvl);
  way("name", m.name);
}

template <class Way>
void list_fields(Way& way, RunResult& r) {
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

template <class Way>
void list_fields(Way& way, Save& s) {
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
  way("gp_unseen", s.gp_unseen, 0, 2);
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

// For statistics, upgrades and types, which are written by name. Zeros are left out.

template <class Way>
void list_fields(Way& way, Stats& stats) {
  for (auto& [name, stat] : named_stats()) way.unless_zero(name, stats[stat]);
}

template <class Way>
void list_fields(Way& way, UpgradeLevels& levels) {
  for (int i = 0; i < UPGRADE_COUNT; ++i)
    way.unless_zero(row_of(Upgrade(i)).id, levels[Upgrade(i)]);
}

template <class Way, class T>
void list_fields(Way& way, ByType<T>& values) {
  for (int i = 0; i < TYPE_COUNT; ++i) way.unless_zero(id_of(Type(i)), values[Type(i)]);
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

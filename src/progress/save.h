#pragma once

// The save: creatures, coins, records, choices and settings.
//
//   saved().coins                  reads it anywhere
//   change_save().coins -= cost;   and it is on its way to the disk when the frame ends
//
// Members have the same names as in the file. Numbers are within their bounds after loading, but
// ids and species may be unknown to this version.

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "progress/save_containers.h"
#include "progress/settings.h"
#include "progress/settlement.h"
#include "progress/stats.h"
#include "progress/upgrades.h"

struct Mission;

using Times = std::map<std::string, int64_t, std::less<>>;  // id to the Unix time it was reached

struct OwnedEntry {
  int n = 1;           // copies obtained
  bool shiny = false;  // the alternate-colour form is owned
  int arrival = 0;     // not in the file: the order of those obtained in this session
  Foreign foreign = {};
};

struct TopRun {
  int time = 0, kills = 0, level = 1;
  int dex = 0;
  int judge = 0;          // seconds in the judgment fight
  std::string date = {};  // YYYY-MM-DD
  Foreign foreign = {};
};

struct TowerFloorLog {
  int f = 1;       // floor
  int s = 0;       // seconds that its boss took
  int p = 0;       // damage taken in percent of all health
  int lv = 1;      // the player's level
  double ahp = 1;  // how much stronger the boss was made
  Foreign foreign = {};
};

struct TowerSave {
  ByNumber<int64_t> claimed;  // floor to the Unix time of its first clear
  int best = 0;
  std::vector<TowerFloorLog> log;  // the last 80, oldest first
  Foreign foreign = {};
};

struct DailyBest {
  int date = 0;  // the day's seed
  int best = 0;  // seconds
  Foreign foreign = {};
};

struct ChallengeSave {
  Times done;  // by the key of the challenge instance
  Foreign foreign = {};
};

struct MissionRecord {
  std::string id = {};
  int goal = 1;
  std::string param = {};  // a type, where the mission asks for one
  int prog = 0;
  bool claimed = false;
  bool told = false;  // that it is complete
  Foreign foreign = {};

  // Not in the file: the definition of `id`, null if this version doesn't know it.
  const Mission* mission = nullptr;
  Type type = Type::none;
};

struct MissionsBlock {
  std::string day, week;  // YYYY-MM-DD, the week by its Monday; empty: nothing drawn yet
  bool rerolled = false;  // the daily exchange was used
  std::vector<MissionRecord> daily, weekly;
  Foreign foreign = {};
};

struct MedalEntry {
  int prog = 0;
  bool got = false;
  bool claimed = false;          // always
  std::vector<std::string> set;  // the variants counted so far, for medals that need different ones
  Foreign foreign = {};
};

struct TrainerLook {
  int g = 0, outfit = 0;
  int hat = -1, bag = -1;  // -1: none chosen
  Foreign foreign = {};
};

struct Save {
  int v = 1;
  int64_t created = 0;   // Unix time; also the seed of the missions
  bool gift_6h = false;  // the first capsule coin was given

  // the player
  std::string nick, title;
  std::array<int, 3> favs{};  // species on the profile card, 0: free
  std::string fav_type;
  std::optional<TrainerLook> tc;
  int ui_theme = 1;  // 0 to 3

  // what can be spent
  int coins = 600;
  int tickets = 10, tickets10 = 3;  // for one pull and for ten
  int gcoins = 0, gold_coins = 0;   // for the capsule machine
  int hw_candy = 0;
  bool hw_hat = false, hw_hat_on = false;  // the witch's hat: bought, worn

  // the creatures
  ByNumber<OwnedEntry> owned;
  int selected = 0;       // with which the player sets out
  bool shiny_on = false;  // alternate colours are shown where they are owned
  std::set<int> dex_fav;
  std::vector<int> team;
  int coop_dex = 0;    // 0: no choice
  ByNumber<int> pity;  // banner to pulls since the last legendary one
  ByNumber<UpgradeLevels> pup;
  ByNumber<std::vector<std::string>> pban;     // moves that the cards leave out
  ByNumber<std::array<std::string, 4>> pbind;  // moves bound to the slots, empty: free
  ByNumber<std::string> pscrivel;              // start move
  ByNumber<std::string> pcrest;                // type of the super move
  UpgradeLevels upgrades;  // only from old saves, in which all creatures shared them

  // what was found and done
  Stats stats;
  std::vector<TopRun> top;            // the ten longest runs, longest first
  std::vector<std::string> fusions;   // recipes, in the order found
  std::vector<std::string> gp_moves;  // moves from the capsule machine, in the order drawn
  int gp_unseen = 0;                  // the last of them, whose capsule has not been opened
  Times evoMoves, itemsFound;         // moves evolved, held items taken
  ByNumber<int> legends;              // legendary species beaten in rifts, how often
  std::set<int> lshiny;               // those of them beaten in alternate colours
  ByType<int> arenas;                 // arena fights won
  std::set<std::string> claimed;      // goals of the earliest versions
  Times ach, crestmis;                // achievements and crystal missions
  std::map<std::string, MedalEntry> medals;
  MissionsBlock missions;
  ChallengeSave chal;

  // the modes
  std::vector<std::string> mods;  // ticked last
  std::string mode_type = "fire";
  ByType<bool> type_done;  // ten minutes survived among this type
  TowerSave tower;
  int tower_start = 1;  // floor
  DailyBest daily;
  int rush_best = 0;             // bosses
  int rifts_best = 0;            // rifts
  std::optional<RunResult> run;  // the current run, not settled yet: see settlement.h

  SettingsRecord settings;
  std::string notes_seen, update_seen;  // versions whose patch notes and update were shown
  Foreign foreign = {};
};

// Loads the file on the first call.
const Save& saved();
// For important changes: written at the end of the frame.
Save& change_save();
// For frequent counters: written with the next important change, or when the game goes to the
// background.
Save& count_in_save();

// Called at the end of each frame: writes changes on another thread. After a failure it retries
// every few seconds.
void write_save();
// Before going to the background: blocks until everything is on the disk. False if that fails.
bool finish_save();
// At the end of the game. If something could not be saved, it returns a message for the player, to
// be translated, and can be called again. Otherwise it releases the file for other instances.
std::string_view close_save();

// False while another running instance owns the file. Then nothing is saved except finished runs.
// Once that instance has ended, this call takes over: it loads the other's save and adds the runs.
bool acquire_save();
void keep_for_newer_save(const RunResult& run);

// The whole save as a text that a player can carry to another device.
std::string save_code();

// Both replace this save, and keep a backup of it in a separate file. On an error they change
// nothing and return a message, to be translated; otherwise it is empty.
[[nodiscard]] std::string_view import_save(std::string_view code);
[[nodiscard]] std::string_view reset_save();  // resets everything except the settings

// The next message to the player about problems with the save, to be translated; empty if there is
// none.
std::string_view take_save_message();

// Loads the save from the current user folder, as at the start.
void load_save();

#pragma once

// The save: creatures, coins, records, choices and settings.
//
//   saved().coins                  reads it anywhere
//   change_save().coins -= cost;   and it is on its way to the disk when the frame ends
//
// Each member has the name that it has in the file. All numbers that come from there lie within
// their bounds. What is kept by its id, and any species, may be one that this version does not
// know.

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "progress/keep.h"
#include "progress/settlement.h"
#include "progress/stats.h"
#include "progress/upgrades.h"

struct Mission;

using Times = std::map<std::string, int64_t, std::less<>>;  // id to the Unix time it was reached

struct OwnedEntry {
  int n = 1;           // copies obtained
  bool shiny = false;  // the alternate-colour form is owned
  int arrival = 0;     // not in the file: the order of those that came since the start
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
  Times done;  // by the key of the occurrence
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

  // Not in the file: what `id` and `param` mean, if this version knows it.
  const Mission* mission = nullptr;
  Type type = Type::none;
};

struct MissionsBlock {
  std::string day, week;  // YYYY-MM-DD, the week by its Monday; empty: nothing drawn yet
  bool rerolled = false;  // the daily exchange is used
  std::vector<MissionRecord> daily, weekly;
  Foreign foreign = {};
};

struct MedalEntry {
  int prog = 0;
  bool got = false;
  bool claimed = false;          // always
  std::vector<std::string> set;  // what was seen, where a medal asks for different things
  Foreign foreign = {};
};

struct TrainerLook {
  int g = 0, outfit = 0;
  int hat = -1, bag = -1;  // -1: none chosen
  Foreign foreign = {};
};

struct SettingsRecord {
  int master = 80, music = 70, sfx = 80;  // percent
  bool mute = false;
  bool dmg_numbers = true;
  bool vibration = true;
  bool shake = true;            // as older versions kept it
  std::optional<int> shake_lv;  // 0 normal, 1 reduced, 2 off; ask `shake_level`
  int stick = 1;                // size 0 to 2
  bool stick_fixed = false;
  bool manual_aim = false;
  std::string lang = "en";
  int view = 100;                     // interface scale, percent
  int view_v = 0;                     // 2 once the scale has been reset to the present meaning
  int fov = 165;                      // camera zoom, percent
  bool fov_v2 = false;                // the zoom of older versions has been corrected
  int pad = 0;                        // gamepad layout 0 to 2
  std::map<std::string, int> padmap;  // action to button; empty: as the layout has it
  int quality = 0;                    // effects: 0 automatic, 1 high, 2 medium, 3 low
  int perf = 0;                       // 0 normal, 1 saving, 2 minimal
  bool fps = false;
  bool stats_box = false;
  bool adaptive = true;  // difficulty follows the upgrades
  bool mono_bonus = false;
  int fx_op = 1;         // opacity of the player's effects: 100, 75, 50, 30 %
  int act_side = 0;      // action button: 0 right, 1 left
  int text_sz = 0;       // 0 to 2
  bool hw_mode = false;  // Halloween
  int win_mode = 0;      // 1: full screen
  int win_res = 0;       // window size 0 to 3
  Foreign foreign = {};

  int shake_level() const { return shake_lv.value_or(shake ? 0 : 2); }
};

struct Save {
  int v = 1;
  int64_t created = 0;   // Unix time; the missions' draw depends on it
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
  UpgradeLevels upgrades;  // of versions in which all creatures shared them; empty since

  // what was found and done
  Stats stats;
  std::vector<TopRun> top;            // the ten longest runs, longest first
  std::vector<std::string> fusions;   // recipes, in the order found
  std::vector<std::string> gp_moves;  // moves from the capsule machine, in the order drawn
  int gp_unseen = 0;                  // the last of them, whose capsule has not been opened
  Times evoMoves, itemsFound;         // moves evolved, held items taken
  ByNumber<int> legends;              // legendary species beaten in rifts, how often
  std::set<int> lshiny;               // of these, in alternate colours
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
  std::optional<RunResult> run;  // not settled yet: see settlement.h

  SettingsRecord settings;
  std::string notes_seen, update_seen;  // versions whose news were shown
  Foreign foreign = {};
};

// The first call reads the file.
const Save& saved();
// For what must not be lost: it is written when the frame ends.
Save& change_save();
// For counters that rise all the time: they reach the file with the next change, or when the game
// goes to the background.
Save& count_in_save();

// At the frame's end: another core brings the changes to the disk. When it fails it tries again
// every few seconds.
void write_save();
// Before the background: returns when all is on the disk, or false when it can't be.
bool finish_save();
// At the end of the game. Returns what the player must hear, to be translated, when something could
// not be saved; it may be called again then. Otherwise another game may save from now on.
std::string_view close_save();

// While another running game owns the file nothing is saved, but the runs that end here are kept:
// they come on top of its save once it has ended.
bool may_save();
void keep_for_newer_save(const RunResult& run);

// The whole save as a text that a player can carry to another device.
std::string save_code();

// Both put another save in the place of this one, which stays in a file of its own. They return why
// it can't be done, to be translated, and then nothing has changed; or nothing when it is done.
[[nodiscard]] std::string_view import_save(std::string_view code);
[[nodiscard]] std::string_view reset_save();  // everything anew but the settings

// What the player must hear about the save, to be translated, one after the other; empty when there
// is nothing more.
std::string_view take_save_message();

// As at the start of the game, from the player's folder of now.
void load_save();

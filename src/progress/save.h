#pragma once

// The save: creatures, coins, records, choices and settings.
//
//   saved().coins                  reads it anywhere
//   change_save().coins -= cost;   and it is on its way to the disk when the frame ends
//
// save_fields.h tells how each member is called in the file. Numbers are within their bounds after
// loading, but ids and species may be unknown to this version.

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
  int copies = 1;      // copies obtained
  bool shiny = false;  // with it the form in alternate colours
  int arrival = 0;     // not in the file: the order of those obtained in this session
  Foreign foreign = {};
};

struct TopRun {
  int time = 0, kills = 0, level = 1;
  int species = 0;
  int judge = 0;          // seconds in the judgment fight
  std::string date = {};  // YYYY-MM-DD
  Foreign foreign = {};
};

struct TowerFloorLog {
  int floor = 1;
  int seconds = 0;           // that its boss took
  int damage_percent = 0;    // taken, of all health
  int level = 1;             // of the player
  double boss_strength = 1;  // factor on its health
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
  int progress = 0;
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
  int progress = 0;
  bool earned = false;
  bool claimed = false;  // unused here, but other versions of the game read it
  std::vector<std::string>
      variants;  // the variants counted so far, for medals that need different ones
  Foreign foreign = {};
};

struct TrainerLook {
  int figure = 0, outfit = 0;
  int hat = -1, bag = -1;  // -1: none chosen
  Foreign foreign = {};
};

struct Save {
  int version = 1;                // unused here, but other versions of the game read it
  int64_t created = 0;            // Unix time; also the seed of the missions
  bool got_capsule_gift = false;  // the first capsule coin was given

  // the player
  std::string nickname, title;
  std::array<int, 3> card_species{};  // species on the profile card, 0: free
  std::string favourite_type;
  std::optional<TrainerLook> trainer_look;
  int ui_theme = 1;  // 0 to 3

  // what can be spent
  int coins = 600;
  int tickets = 10, tickets10 = 3;                // for one pull and for ten
  int capsule_coins = 0, gold_capsule_coins = 0;  // for the capsule machine
  int candy = 0;
  bool has_witch_hat = false, wears_witch_hat = false;

  // the creatures
  ByNumber<OwnedEntry> owned;
  int selected = 0;       // with which the player sets out
  bool shiny_on = false;  // alternate colours are shown where they are owned
  std::set<int> favourites;
  std::vector<int> team;
  int partner_species = 0;  // 0: no choice
  ByNumber<int> pity;       // banner to pulls since the last legendary one
  ByNumber<UpgradeLevels> upgrades;
  ByNumber<std::vector<std::string>> banned_moves;   // which the cards leave out
  ByNumber<std::array<std::string, 4>> bound_moves;  // to the slots; empty: free
  ByNumber<std::string> start_moves;
  ByNumber<std::string> super_move_types;
  UpgradeLevels shared_upgrades;  // only from old saves, in which all creatures shared them

  // what was found and done
  Stats stats;
  std::vector<TopRun> top;                 // the ten longest runs, longest first
  std::vector<std::string> fusions;        // recipes, in the order found
  std::vector<std::string> capsule_moves;  // in the order drawn
  int unseen_capsules = 0;                 // the last of them, whose capsule has not been opened
  Times evolved_moves, found_items;
  ByNumber<int> legends;          // legendary species beaten in rifts, how often
  std::set<int> shiny_legends;    // those of them beaten in alternate colours
  ByType<int> arenas;             // arena fights won
  std::set<std::string> claimed;  // goals of src/older, which nothing else reads
  Times achievements, crystal_missions;
  std::map<std::string, MedalEntry> medals;
  MissionsBlock missions;
  ChallengeSave challenges;

  // the modes
  std::vector<std::string> modifiers;  // ticked last
  std::string mode_type = "fire";
  ByType<bool> type_done;  // ten minutes survived among this type
  TowerSave tower;
  int tower_start = 1;  // floor
  DailyBest daily;
  int rush_best = 0;  // bosses
  int rifts_best = 0;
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
Save& change_save_later();

// Called at the end of each frame: writes changes on another thread. After a failure it retries
// every few seconds. While another instance owns the file, it tries to take over once a second, so
// that the other's save is loaded before the player changes anything.
void write_save();
// Before going to the background: blocks until everything is on the disk. False if that fails.
bool finish_save();
// At the end of the game. If something could not be saved, it returns a message for the player, to
// be translated, and can be called again. Otherwise it releases the file for other instances, and
// only has a message if another one's save has just replaced changes that were made here.
std::string_view close_save();

// False while another running instance owns the file. Then nothing is saved except finished runs.
// Once that instance has ended, this call takes over: it loads the other's save and adds the runs.
bool acquire_save();
void keep_for_newer_save(const RunResult& run);
// True once after that: everything that is shown may be different now.
bool take_save_reload();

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

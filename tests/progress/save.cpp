/*
 * Checks the save's way between memory and disk: loading, repairing, writing, backup, the lock on
 * the folder and codes for another device. A test typically puts files into its own folder, calls
 * load_save, changes the save through change_save and reads the files again after finish_save or
 * close_save. A second game is played by a plain flock on the folder or by a forked process.
 * Faults of the disk come from the replaced fsync, a limit on file sizes and SIGKILL.
 */
#include "progress/save.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/random.h"
#include "full_save.h"
#include "player.h"
#include "progress/save_code.h"
#include "progress/save_text.h"

namespace {
bool folders_flush = true;
}

// The system's, but for a disk that fails where a test wants it.
extern "C" int fsync(int file) {
  struct stat info;
  // The raw system call is needed, as calling fsync here would call this function again. Only
  // folders can fail: the data of a file is flushed, but the change of names is not certain to
  // last.
  if (folders_flush || fstat(file, &info) != 0 || !S_ISDIR(info.st_mode))
    return int(syscall(SYS_fsync, file));
  errno = EIO;
  return -1;
}

namespace {

struct SaveTest : PlayerTest {
  void put(const std::string& name, const std::string& text) {
    ASSERT_TRUE(write_file(folder + name, text));
    // Makes the file huge without a string of that size; resize_file fills the rest with zeros.
    if (text == "100 MB") std::filesystem::resize_file(folder + name, 100 << 20);
  }
  std::string get(const std::string& name) { return read_file(folder + name).bytes; }
  int files(const std::string& beginning) {
    int n = 0;
    for (auto& file : std::filesystem::directory_iterator(folder))
      n += file.path().filename().string().starts_with(beginning);
    return n;
  }
  void restart() {
    finish_save();
    load_save();
  }
};

std::string with(const std::string& members) {
  // The least that passes as a save: owned and coins must be there. gift_6h is set so that loading
  // adds no gift.
  return R"({"owned":{},"coins":1,"gift_6h":true)" + (members.empty() ? "" : "," + members) + "}";
}

// How many members a record has: with how many values of any type it can be made.
struct AnyValue {
  // Declared only, since it is used where nothing is evaluated.
  template <class T>
  operator T() const;
};
// Tries one value more until the record can't be made: with three members, three values compile
// and four don't, so it returns 3. The record must be an aggregate, without constructors of its
// own.
template <class Record, class... Values>
constexpr int members_of() {
  if constexpr (requires { Record{Values()..., AnyValue()}; })
    return members_of<Record, Values..., AnyValue>();
  else
    return sizeof...(Values);
}
struct LineCounter {
  int lines = 0;
  void operator()(const auto&...) { ++lines; }
};

}  // namespace

// Without its line in `list_fields` a setting would work, but only until the next start.
TEST(Settings, AllHaveTheirLineForTheSave) {
  SettingsRecord settings;
  LineCounter counter;
  list_fields(counter, settings);
  constexpr int UNLISTED = 1;  // `foreign`
  EXPECT_EQ(counter.lines + UNLISTED, members_of<SettingsRecord>());
}

TEST_F(SaveTest, FirstStartWritesAFreshFile) {
  load_save();
  EXPECT_EQ(saved().coins, 600);
  EXPECT_TRUE(saved().owned.empty());
  EXPECT_EQ(saved().capsule_coins, 1);
  EXPECT_EQ(take_save_message(), "");
  finish_save();
  auto file = nlohmann::json::parse(get("save.json"));
  EXPECT_EQ(file["gift_6h"], true);
  EXPECT_EQ(file["stats"]["best_level"], 1);
  EXPECT_FALSE(file_exists(folder + "save.bak"));

  restart();
  EXPECT_EQ(saved().capsule_coins, 1);  // a gift comes once
}

TEST_F(SaveTest, FileIsWrittenInOrderAndReadBackWhole) {
  // Several levels hold names or values that the game doesn't know, such as "aura", "wings" and
  // "sound"; they must be written back as they were.
  put("save.json", with(R"("zz":[1,{"a":null}],"A":"ñ\n\"","settings":{"later":{"x":1.5}},)"
                        R"("owned":{"10":{"n":2,"aura":"red"},"2":{"n":1.0,"shiny":true}},)"
                        R"("pup":{"2":{"hp":3,"wings":4}},"stats":{"tk_fire":7,"swims":8},)"
                        R"("top":[{"time":60,"weather":"rain"}],"arenas":{"fire":1,"sound":2},)"
                        R"("fav_type":"sound","pcrest":{"7":"sound"},"mods":["horde","fog"])"));
  load_save();
  Save& save = change_save();
  save.nickname = "Zoé \xff\"";  // a letter cut in half must not spoil the file
  save.tower.log.push_back({.floor = 3, .boss_strength = 1.25});
  save.owned[1] = {};
  finish_save();

  std::string text = get("save.json");
  auto file = nlohmann::json::parse(text);
  // dump() writes names in text order without blanks, so the save must do the same: "10" stands
  // before "2", though the numbers are the other way round.
  EXPECT_EQ(file.dump(), text);  // compact, each object's names in order
  EXPECT_EQ(file["zz"][1]["a"], nullptr);
  EXPECT_EQ(file["A"], "ñ\n\"");
  EXPECT_EQ(file["settings"]["later"]["x"], 1.5);
  EXPECT_EQ(file["owned"]["10"]["aura"], "red");
  EXPECT_EQ(file["pup"]["2"]["wings"], 4);
  EXPECT_EQ(file["stats"]["swims"], 8);
  EXPECT_EQ(file["top"][0]["weather"], "rain");
  EXPECT_EQ(file["arenas"]["sound"], 2);
  EXPECT_EQ(file["fav_type"], "sound");
  EXPECT_EQ(file["pcrest"]["7"], "sound");
  EXPECT_EQ(file["mods"][1], "fog");

  load_save();
  EXPECT_EQ(saved().nickname, "Zoé \xef\xbf\xbd\"");
  EXPECT_EQ(saved().tower.log[0].boss_strength, 1.25);
  EXPECT_EQ(saved().stats[defeated_of(Type::fire)], 7);
  EXPECT_TRUE(saved().owned.at(2).shiny);
}

TEST_F(SaveTest, OddValuesGiveWayToDefaults) {
  put("save.json",
      with(R"("settings":{"fov":"far","stick":9,"shake":false,"view":1e300,"padmap":[1]},)"
           R"("team":{"a":1},"fav_type":3,"favs":[4,"x",5.9,6],"pity":[],"tickets":-3,"medals":7,)"
           R"("nick":"9e999\"","gcoins":-1e999,"hw_candy":1e999,"tower_start":61,)"
           R"("legends":{"x":1,"7":"often","8":2})"));
  load_save();
  const Save& save = saved();
  EXPECT_EQ(save.settings.camera_zoom, 165);
  EXPECT_EQ(save.settings.stick, 2);
  EXPECT_EQ(save.settings.shake_level(), 2);
  EXPECT_TRUE(save.settings.pad_buttons.empty());
  EXPECT_TRUE(save.team.empty());
  // There are three places: 4 stays, "x" becomes 0, 5.9 loses its fraction and the 6 is dropped.
  EXPECT_EQ(save.card_species, (std::array{4, 0, 5}));
  EXPECT_EQ(save.tickets, 0);
  EXPECT_EQ(save.favourite_type, "");
  EXPECT_EQ(save.nickname, "9e999\"");
  EXPECT_EQ(save.capsule_coins, 0);
  EXPECT_EQ(save.tower_start, 1);
  // 1e999 is more than a double holds and ends at the upper bound, as -1e999 above ends at 0.
  EXPECT_EQ(save.candy, 1'000'000'000);
  EXPECT_EQ(save.legends.size(), 1u);
  EXPECT_EQ(save.legends.at(8), 2);
}

TEST_F(SaveTest, OlderSavesAreBroughtUpToDate) {
  put("save.json", with(R"("selected":7,"upgrades":{"hp":3},"settings":{"fov":140,"view":85},)"
                        R"("item_block":[],"gp_moves":["gp_a","gp_b","ice-maul"])"));
  load_save();
  // The one level of an older save goes to the selected creature, 7.
  EXPECT_EQ(up_level(Upgrade::hp, 7), 3);
  // 165 replaces 140 just once. The same 140 chosen afterwards must stay, so the save has to
  // remember that it is up to date.
  EXPECT_EQ(saved().settings.camera_zoom, 165);
  EXPECT_EQ(saved().settings.interface_scale, 100);
  EXPECT_EQ(saved().capsule_moves, std::vector<std::string>{"ice-maul"});

  Save& save = change_save();
  save.settings.camera_zoom = 140;  // chosen now, it stays
  save.shared_upgrades[Upgrade::hp] = 9;
  restart();
  EXPECT_EQ(saved().settings.camera_zoom, 140);
  EXPECT_EQ(up_level(Upgrade::hp, 7), 3);  // its own levels count more
  EXPECT_FALSE(saved().foreign.contains("item_block"));

  EXPECT_EQ(reset_save(), "");
  EXPECT_EQ(saved().capsule_coins, 1);  // the gift for a new save
  change_save().settings.camera_zoom = 140;
  restart();
  EXPECT_EQ(saved().settings.camera_zoom, 140);
  EXPECT_EQ(saved().capsule_coins, 1);

  ASSERT_EQ(import_save(with(R"("settings":{"view":85})")), "");
  EXPECT_EQ(saved().settings.interface_scale, 100);
}

TEST_F(SaveTest, WhatCannotBeReadIsKeptAside) {
  const std::string huge = "100 MB";
  std::string deep = with(R"("a":)" + std::string(100'000, '[') + std::string(100'000, ']'));
  for (const std::string& text :
       {std::string(), with("").substr(0, 20), std::string("\x89PNG"), std::string("[1,2]"),
        std::string(R"({"name":"x"})"), huge, deep, std::string(R"({"owned":[],"coins":5})")}) {
    SCOPED_TRACE(text.substr(0, 30));
    for (auto& file : std::filesystem::directory_iterator(folder)) remove(file.path());
    put("save.json", text);
    put("save.bak", with(R"("nick":"old")"));
    load_save();
    EXPECT_EQ(saved().nickname, "old");
    EXPECT_NE(take_save_message(), "");
    change_save().nickname = "new";
    finish_save();
    // The damaged file was put aside, so it must not push out the good backup when the new text is
    // written.
    EXPECT_EQ(get("save.bak"), with(R"("nick":"old")"));
    EXPECT_EQ(files("save.bad-"), 1);

    put("save.json", text);
    put("save.bak", text);
    load_save();
    EXPECT_EQ(saved().coins, 600);
    EXPECT_NE(take_save_message(), "");
    // One from before, and now both save.json and save.bak.
    EXPECT_EQ(files("save.bad-"), 3);
    // Writing must be done before the next round empties the folder.
    finish_save();
  }
}

TEST_F(SaveTest, InterruptedWritingIsCompleted) {
  std::string older = with(R"("nick":"older")"), newer = with(R"("nick":"newer")");
  // Writing fills save.tmp, moves the old save.json to save.bak and then puts the new text in its
  // place. While save.json is readable it wins, even over a whole save.tmp; when it is gone or
  // damaged, a whole save.tmp comes before the backup. An interruption that loses nothing is not
  // told.
  struct {
    const char* last;  // of the files that writing goes through
    std::string tmp, json, bak, nick;
    bool told = false;
  } cases[] = {
      {"a part of the new text", newer.substr(0, 20), older, "", "older"},
      {"the new text", newer, older, "", "older"},
      {"the backup", newer, "", older, "newer"},
      {"a part, long ago, and the file is lost", newer.substr(0, 20), "", older, "older", true},
      {"the new text, and the file is damaged", newer, "?", older, "newer", true},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.last);
    for (auto& file : std::filesystem::directory_iterator(folder)) remove(file.path());
    put("save.tmp", c.tmp);
    if (!c.json.empty()) put("save.json", c.json);
    if (!c.bak.empty()) put("save.bak", c.bak);
    load_save();
    EXPECT_EQ(saved().nickname, c.nick);
    EXPECT_EQ(take_save_message() != "", c.told);
    EXPECT_EQ(files("save.bad-"), c.json == "?");
  }
}

TEST_F(SaveTest, WithoutAFolderTheGameGoesOn) {
  set_user_folder(folder + "none");
  // With a file of that name the folder can't be made, and the save lives in memory alone until
  // the file is gone.
  put("none", "a file in its place");
  load_save();
  change_save().coins = 7;
  finish_save();
  write_save();
  EXPECT_NE(take_save_message(), "");
  EXPECT_EQ(saved().coins, 7);
  std::filesystem::remove(folder + "none");
  finish_save();
  load_save();
  EXPECT_EQ(saved().coins, 7);

  const char* usual = getenv("XDG_DATA_HOME");
  // Copied before setenv can overwrite it; later, usual only tells whether the variable was set at
  // all.
  std::string before = usual ? usual : "", home = getenv("HOME");
  setenv("HOME", folder.substr(0, folder.size() - 1).c_str(), 1);
  // Neither an empty nor a relative path counts, so the folder under HOME is used.
  for (const char* unset : {"", "data"}) {
    setenv("XDG_DATA_HOME", unset, 1);
    set_user_folder("");
    EXPECT_EQ(user_folder(), folder + ".local/share/brambleroam/");
  }
  setenv("HOME", home.c_str(), 1);
  setenv("XDG_DATA_HOME", "/dev/null", 1);
  set_user_folder("");  // the one that the system names, and it can't be made
  load_save();
  EXPECT_EQ(take_save_message(), "");
  change_save().coins = 8;
  EXPECT_FALSE(finish_save());
  EXPECT_FALSE(file_exists("save.json"));
  usual ? setenv("XDG_DATA_HOME", before.c_str(), 1) : unsetenv("XDG_DATA_HOME");
  set_user_folder(folder);
}

TEST_F(SaveTest, AFolderThatWasDeletedIsMadeAgain) {
  load_save();
  finish_save();  // else the start's own writing meets the deletion
  for (bool erases : {false, true}) {
    std::filesystem::remove_all(folder);
    EXPECT_EQ(erases ? reset_save() : "", "");
    change_save().nickname = "Ana";
    EXPECT_TRUE(finish_save());
    EXPECT_EQ(nlohmann::json::parse(get("save.json"))["nick"], "Ana");
    // The lock on the deleted folder doesn't cover the new one, so it has to be taken again. flock
    // treats this second descriptor like another process.
    int second = open(folder.c_str(), O_RDONLY);
    EXPECT_NE(flock(second, LOCK_EX | LOCK_NB), 0) << "a second window would save, too";
    close(second);
  }
  EXPECT_EQ(close_save(), "");
  std::filesystem::remove_all(folder);
  EXPECT_FALSE(acquire_save()) << "the window that has it may be open still";
}

TEST_F(SaveTest, OnlyWhatIsFlushedIsSaved) {
  load_save();
  for (const char* nick : {"first", "second"}) {
    change_save().nickname = nick;
    folders_flush = false;
    EXPECT_FALSE(finish_save());
    EXPECT_NE(close_save(), "");
    folders_flush = true;
    // No change has come since, but what failed to be flushed is still due.
    EXPECT_EQ(close_save(), "");
    EXPECT_EQ(nlohmann::json::parse(get("save.json"))["nick"], nick);
  }
}

TEST_F(SaveTest, FullDiskLeavesTheLastSave) {
  load_save();
  change_save().nickname = "kept";
  finish_save();
  std::string before = get("save.json");

  // Ignored, the signal lets a write beyond the limit fail with an error instead of ending the
  // process.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit usual;
  getrlimit(RLIMIT_FSIZE, &usual);
  rlimit full = {100, usual.rlim_max};
  for (const char* nick : {"late", "later"}) {
    setrlimit(RLIMIT_FSIZE, &full);
    change_save().nickname = nick;
    EXPECT_FALSE(finish_save());
    // Both would replace the save, so they must refuse while nothing can be stored.
    EXPECT_NE(reset_save(), "");
    EXPECT_NE(import_save(with("")), "");
    setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_EQ(get("save.json"), before);
    EXPECT_EQ(files("save.old-"), 0);

    write_save();
    write_save();
    EXPECT_NE(take_save_message(), "");
    EXPECT_EQ(take_save_message(), "");
    EXPECT_TRUE(finish_save());  // tries again
    before = get("save.json");
    EXPECT_EQ(nlohmann::json::parse(before)["nick"], nick);
    write_save();
  }
}

TEST_F(SaveTest, NothingStandsInTheWayOfWriting) {
  make_folder(folder + "save.tmp");
  load_save();
  EXPECT_TRUE(finish_save());
  EXPECT_TRUE(file_exists(folder + "save.json"));
}

TEST_F(SaveTest, SecondGameWaitsForTheFirst) {
  for (bool first_saves : {false, true}) {
    put("save.json", with(R"("nick":"first")"));
    // This lock plays the first game; closing the descriptor ends it.
    int first = open(folder.c_str(), O_RDONLY);
    ASSERT_EQ(flock(first, LOCK_EX), 0);
    load_save();
    EXPECT_EQ(saved().nickname, "first");
    EXPECT_NE(take_save_message(), "");
    EXPECT_EQ(close_save(), "");  // nothing is lost yet
    change_save().nickname = "second";
    EXPECT_NE(reset_save(), "");
    EXPECT_NE(close_save(), "");
    EXPECT_EQ(get("save.json"), with(R"("nick":"first")"));

    // If the first game saves meanwhile, its file wins: the name "second" is lost, which
    // close_save tells, but runs settled here are added.
    if (first_saves) put("save.json", with(R"("nick":"further","run":{"time":0.5})"));
    settle_run({.time = 61, .tickets = 2});
    store_run({.time = 30});  // goes on
    close(first);
    settle_run({.time = 60});
    EXPECT_EQ(close_save() != "", first_saves) << "of the name, nobody has been told yet";
    auto file = nlohmann::json::parse(get("save.json"));
    EXPECT_EQ(file["nick"], first_saves ? "further" : "second");
    // Two runs were settled here; if the first game saved, its stored run of 0.5 seconds makes
    // three but adds no whole second: 61 + 60 = 121. The run of 30 seconds goes on and isn't
    // counted.
    EXPECT_EQ(file["stats"]["runs"], first_saves ? 3 : 2);
    EXPECT_EQ(file["stats"]["total_time"], 121);

    int next = open(folder.c_str(), O_RDONLY);
    EXPECT_EQ(flock(next, LOCK_EX | LOCK_NB), 0) << "nobody has to wait any longer";
    close(next);
  }
}

TEST_F(SaveTest, SecondGameLeavesARunToTheFirstUntilThatEnds) {
  put("save.json", with(R"("run":{"time":40})"));
  int first = open(folder.c_str(), O_RDONLY);
  ASSERT_EQ(flock(first, LOCK_EX), 0);
  auto start = [] {
    load_save();
    settle_stored_run();
  };
  start();
  EXPECT_EQ(close_save(), "");  // the player did nothing here
  start();
  change_save().tickets = 50;
  store_run({.time = 30});  // goes on
  // The run of 40 seconds belongs to the first game while that holds the lock.
  EXPECT_FALSE(handover().last_run);
  close(first);
  // Taking over settles the first game's run and keeps what was done here: the tickets and the own
  // unfinished run.
  EXPECT_TRUE(acquire_save());
  EXPECT_TRUE(take_save_reload());
  ASSERT_TRUE(handover().last_run);
  EXPECT_EQ(handover().last_run->time, 40);
  EXPECT_EQ(saved().tickets, 50);
  EXPECT_EQ(saved().run->time, 30);
  EXPECT_EQ(close_save(), "");
}

TEST_F(SaveTest, SecondGameTellsWhatIsLostWhenBothEndAtOnce) {
  put("save.json", with(""));
  for (bool buys : {false, true}) {
    int first = open(folder.c_str(), O_RDONLY);
    ASSERT_EQ(flock(first, LOCK_EX), 0);
    load_save();
    if (buys) change_save().tickets = 50;
    // The file changes between loading and closing, so this game must not write over it. A
    // purchase is thereby lost and has to be told; without one, there is nothing to tell.
    const std::string newer = with(buys ? R"("nick":"newer")" : R"("run":{"time":40})");
    put("save.json", newer);
    close(first);
    EXPECT_EQ(close_save() != "", buys);
    EXPECT_EQ(get("save.json"), newer);
    EXPECT_EQ(close_save(), "");
  }
}

namespace {

enum WindowFault {
  no_fault,
  first_window_failed,
  no_warning,
  not_taken_over,
  run_lost,
  change_lost
};

// The player closes the first window in the middle of a run, and buys something in the second.
[[noreturn]] void use_two_windows() {
  // One pipe for each direction: the first window tells that it is open, the second that it may
  // close.
  int opened[2], closing[2];
  char signal = 0;
  if (pipe(opened) || pipe(closing)) _exit(first_window_failed);
  const pid_t first = fork();
  if (first == 0) {
    load_save();
    finish_save();
    if (write(opened[1], &signal, 1) != 1 || read(closing[0], &signal, 1) != 1) _exit(1);
    change_save().tickets = 50;
    store_run({.time = 40});
    _exit(!close_save().empty());
  }
  if (read(opened[0], &signal, 1) != 1) _exit(first_window_failed);
  load_save();
  settle_stored_run();
  if (take_save_message().empty()) _exit(no_warning);
  int status = 0;
  // Waiting for the first process to end makes sure that its save is written and its lock released
  // before the second tries to take over.
  if (write(closing[1], &signal, 1) != 1 || waitpid(first, &status, 0) != first || status)
    _exit(first_window_failed);
  // The second window goes on calling write_save as at each frame; after about ten seconds (1000 x
  // 10 ms) it gives up.
  for (int frame = 0; !take_save_reload(); ++frame, usleep(10'000)) {
    write_save();
    if (frame == 1000) _exit(not_taken_over);
  }
  if (saved().tickets != 50 || saved().stats[Stat::runs] != 1 || !handover().last_run)
    _exit(run_lost);
  // 50 - 10 = 40 shows after loading that the change was built on the first window's save; a count
  // of one shows that its run wasn't settled twice.
  change_save().tickets -= 10;
  close_save();
  load_save();
  _exit(saved().tickets == 40 && saved().stats[Stat::runs] == 1 ? no_fault : change_lost);
}

}  // namespace

TEST_F(SaveTest, SecondWindowGoesOnWhereTheFirstWasClosed) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(use_two_windows(), testing::ExitedWithCode(no_fault), "");
}

TEST_F(SaveTest, TheLastFiveReplacedSavesAreKept) {
  load_save();
  for (int i = 1; i <= 7; ++i) {
    change_save().nickname = std::to_string(i);
    ASSERT_EQ(reset_save(), "");
  }
  EXPECT_EQ(files("save.old-"), 5);
  for (int age = 1; age <= 5; ++age) {
    auto old = nlohmann::json::parse(get("save.old-" + std::to_string(age) + ".json"));
    // Age 1 is the newest: 8 - 1 = 7, and age 5 holds 3. The names 1 and 2 have been dropped.
    EXPECT_EQ(old["nick"], std::to_string(8 - age));
  }
}

TEST_F(SaveTest, CodesCarryASaveToAnotherDevice) {
  load_save();
  own_everything(change_save());
  change_save().nickname = "Ana";
  std::string code = save_code();
  std::string text = text_of(change_save());
  // Codes change on their way: wrapped has a quotation mark, a space and line ends, web has the
  // alphabet for addresses and no padding. A plain save text after a byte order mark is accepted,
  // too.
  std::string wrapped = " \"";
  for (size_t i = 0; i < code.size(); i += 70) wrapped += code.substr(i, 70) + "\r\n";
  std::string web = code;
  for (char& c : web) c = c == '+' ? '-' : c == '/' ? '_' : c;
  while (web.back() == '=') web.pop_back();

  for (const std::string& good : {code, wrapped, web, "  \xef\xbb\xbf" + text}) {
    ASSERT_EQ(reset_save(), "");
    handover().earned_coins = 9;  // in the old save
    ASSERT_EQ(import_save(good), "");
    EXPECT_EQ(text_of(change_save()), text);
    EXPECT_EQ(handover().earned_coins, 0);
  }
  EXPECT_LT(code.size(), text.size() / 10);
  // Among these are a code with padding near its start and 9 MB of blanks, once as text and once
  // inside a code, so the size has to be checked after unpacking as well.
  for (const std::string& bad :
       {std::string(), std::string("hola"), code.substr(0, code.size() / 2), code.substr(1),
        "AA=A" + code, std::string(R"({"owned":{}})"), std::string(R"({"owned":5,"coins":5})"),
        with("") + std::string(9 << 20, ' '), to_code(with("") + std::string(9 << 20, ' '))}) {
    EXPECT_NE(import_save(bad), "") << bad.substr(0, 30);
    EXPECT_EQ(saved().nickname, "Ana");
  }
  // A fixed code also catches a change to writing and reading together, which the codes made above
  // wouldn't show.
  ASSERT_EQ(import_save("eyJvd25lZCI6e30sImNvaW5zIjoxLCJnaWZ0XzZoIjp0cnVlLCJuaWNrIjoib2xkIn0="),
            "");
  EXPECT_EQ(saved().nickname, "old");
}

namespace {

// Seen by both processes.
struct Shared {
  // The last round in which the child has finished a save; the parent doesn't kill before that.
  volatile int round = 0;
  volatile int reached = 0;  // what is on the disk for certain
};

// All numbers of one save are the same.
int fault_of_save(const Shared& shared) {
  load_save();
  const Save& save = saved();
  // More than reached is fine, for a writing not yet confirmed may have come through; less means
  // that a confirmed save was lost.
  if (save.coins < shared.reached) return 1;
  if (save.tickets != save.coins || save.stats[Stat::kills] != save.coins) return 2;
  return take_save_message().empty() ? 0 : 3;
}

[[noreturn]] void save_until_killed(Shared& shared, int round) {
  if (int fault = round > 1 ? fault_of_save(shared) : 0) _exit(fault);
  for (int i = saved().coins + 1;; ++i) {
    Save& save = change_save();
    save.coins = save.tickets = save.stats[Stat::kills] = i;
    save.foreign["ballast"] = '"' + std::string(20'000, 'b') + '"';  // so that writing takes time
    write_save();
    // Once the round is reported, two saves of three are not waited for, so that kills meet both
    // pending and completed writing.
    if (shared.round == round && i % 3) continue;
    finish_save();
    // The order counts: reached may only rise after finish_save, and round after that, because it
    // allows the kill.
    shared.reached = i;
    shared.round = round;
  }
}

[[noreturn]] void kill_often(int seed) {
  std::string folder = user_folder() + std::to_string(seed);
  make_folder(folder);
  set_user_folder(folder);
  void* memory =
      mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  Shared& shared = *new (memory) Shared;
  Random random{uint64_t(seed)};
  int amid = 0;  // kills while a file was being written, which are rare on a busy machine
  // Goes on past 25 rounds, up to 1000, until a kill has left a save.tmp behind; without one, the
  // exit code is 4.
  for (int round = 1; round <= 25 || (!amid && round <= 1000); ++round) {
    pid_t child = fork();
    if (child == 0) save_until_killed(shared, round);
    // A child that ends before it reports has found a fault, which becomes the exit code here.
    for (int status; shared.round < round; usleep(1000))
      if (waitpid(child, &status, WNOHANG)) _exit(WEXITSTATUS(status));
    usleep(unsigned(random.between(0, 5'000)));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);

    amid += file_exists(user_folder() + "save.tmp");
  }
  // Each child checks what the one before it left, so the last one's save is checked here.
  int fault = fault_of_save(shared);
  _exit(fault ? fault : amid ? 0 : 4);
}

// On four cores, because starting processes takes most of the time.
[[noreturn]] void kill_many() {
  for (int seed = 1; seed <= 4; ++seed)
    if (fork() == 0) kill_often(seed);
  // An exit code sits in the higher byte of the status, so fault 2 is 512 and outweighs any
  // signal. 5 is left for when a signal is the worst.
  int worst = 0, status;
  while (wait(&status) > 0) worst = std::max(worst, status);
  _exit(WIFEXITED(worst) ? WEXITSTATUS(worst) : 5);
}

}  // namespace

TEST_F(SaveTest, SurvivesBeingKilledAtAnyMoment) {
  // A process of its own, in which no other core is at work yet.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(kill_many(), testing::ExitedWithCode(0), "");
}

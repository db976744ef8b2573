/*
 * Drives the list of modes, modifiers and challenges by presses and clicks, and checks which run
 * would begin. The fixture's play exit stores the setup instead of starting a run, so a test can
 * read what was chosen. Most paths have two stages: accepting an entry moves the focus to its play
 * button, and a later accept there begins. Saves are prepared before the menu is opened, often
 * with values that it has to correct or pass over.
 */
#include "content/roles.h"
#include "engine/workers.h"
#include "menu/mode_preview.h"
#include "menu/visitor.h"
#include "progress/challenges.h"
#include "progress/tower.h"

namespace {

// Goes from the main page to the modes and the challenges, and notes which run begins.
struct Playing : OwningVisitor {
  void open() {
    MenuExits exits;
    // The comma stores the setup first and then returns false. What is stored outlasts a later
    // open(), so a test that opens twice still sees an earlier start.
    exits.play = [this](const RunSetup& setup) { return begun = setup, false; };
    menu = std::make_unique<Menu>(std::move(exits), PageId::main, nullptr);
    menu->go_to(PageId::modes);
  }
  // Sends the presses with no time between them, so two accepts in one call count as a double
  // press. The wait at the end separates them from the next call.
  void press(std::initializer_list<Press> all) {
    for (Press one : all) menu->ui().take_press(one);
    wait(PAUSE);
  }
  Control& control(const char* key) { return *find(key); }

  std::optional<RunSetup> begun;
};

using enum Press;

}  // namespace

TEST_F(Playing, BeginsTheModeOnWhichTheFocusWas) {
  open();
  EXPECT_EQ(focus(), "normal");
  // Two steps down from normal lead to rush. This accept only moves the focus to play, so begun is
  // still empty until the next one.
  press({down, down, accept});
  EXPECT_EQ(focus(), "play");
  EXPECT_FALSE(begun);
  press({accept});
  ASSERT_TRUE(begun);
  EXPECT_EQ(begun->mode, Mode::rush);
  EXPECT_EQ(begun->species, roles().default_species);
}

TEST_F(Playing, ADoublePressOnAnEntryOnlyChoosesIt) {
  for (const char* entry : {"rush", "mods"}) {
    open();
    wait(PAUSE);
    menu->ui().focus(&control(entry));
    press({accept, accept});
    EXPECT_FALSE(begun);
    EXPECT_TRUE(saved().modifiers.empty());
  }
  menu->ui().focus(&control("rush"));
  // The first accept moves to play, left and right leave it and return, and the second accept then
  // counts although no time has passed. Moving the focus is what separates the two.
  press({accept, left, right, accept});
  EXPECT_TRUE(begun) << "who moves on means it";
}

TEST_F(Playing, WalksRoundTheListAndBackToIt) {
  open();
  press({up});
  EXPECT_EQ(focus(), "mods");
  EXPECT_FALSE(control("play").shown());
  press({down, right});
  EXPECT_EQ(focus(), "play");
  press({up});
  EXPECT_EQ(focus(), "play");  // nothing above it but other modes
  press({left});
  EXPECT_EQ(focus(), "normal");
}

TEST_F(Playing, NeedsTwoForATeam) {
  open();
  control("team").click();
  EXPECT_TRUE(control("play").is_off());
  // One creature came with the fixture, so this makes two. The menu is opened again to be built
  // from the changed collection.
  add_owned(roles().coop_partners[0]);
  open();
  control("team").click();
  EXPECT_FALSE(control("play").is_off());
}

TEST_F(Playing, ShowsTheSameEntryAfterTheChallenges) {
  open();
  control("weekly_challenges").click();
  press({accept});
  EXPECT_EQ(menu->current(), PageId::challenges);
  EXPECT_TRUE(menu->ui().root().find(weekly_challenges()[0].key));
  // Going home from the challenges keeps the entry they were opened from, whereas passing through
  // the main page starts again at the top.
  menu->go_home();
  EXPECT_EQ(menu->current(), PageId::modes);
  EXPECT_EQ(focus(), "weekly_challenges");
  menu->go_to(PageId::main);
  menu->go_to(PageId::modes);
  EXPECT_EQ(focus(), "normal");
}

TEST_F(Playing, SwitchesModifiers) {
  // The unknown name has to survive each switch in its place, so that a newer save loses nothing.
  // It is left out only of the run's own set.
  change_save().modifiers = {"of_a_later_version", "horde"};
  open();
  control("mods").click();
  EXPECT_EQ(focus(), "fast");
  press({accept});
  EXPECT_EQ(saved().modifiers, (std::vector<std::string>{"of_a_later_version", "horde", "fast"}));
  press({up});
  EXPECT_EQ(focus(), "plague");  // in the same column; below the second one there is none
  // Down wraps from plague to fast, right reaches horde in the second column, and accept takes it
  // out of the list.
  press({down, right, accept});
  EXPECT_EQ(saved().modifiers, (std::vector<std::string>{"of_a_later_version", "fast"}));
  press({up});
  EXPECT_EQ(focus(), "rich");
  press({left, left});
  EXPECT_EQ(focus(), "mods");
  control("normal").click();
  press({accept});
  EXPECT_EQ(begun->modifiers, EnumSet{Modifier::fast});
}

TEST_F(Playing, BeginsOnlyOnFloorsAboveARelic) {
  // Relics claimed on floors 5 and 10 open starts at 6 and 11. The claim on 7 opens none, so the
  // stored 8 falls back to 1, and the option then goes round through 6, 11 and 1.
  change_save().tower.claimed = {{5, 1}, {7, 1}, {10, 1}};
  change_save().tower_start = 8;
  open();
  control("tower").click();
  EXPECT_EQ(saved().tower_start, 1);
  for (int floor : {6, 11, 1}) {
    press({up, accept});
    EXPECT_EQ(focus(), "option");
    EXPECT_EQ(tower_start(), floor);
    press({down});
  }
}

TEST_F(Playing, PassesOverWhatItDoesNotKnow) {
  Save& save = change_save();
  save.mode_type = "lava";
  save.selected = save.partner_species = 99'999;
  save.team = {99'999, -1};
  handover().party_species = 99'999;
  open();
  // Visits the entries that read the unknown values above, with a step after each for its contents
  // to be built and updated.
  for (const char* mode : {"daily", "team", "coop", "party", "type"}) {
    control(mode).click();
    menu->step(1);
  }
  // The unknown type counts as fire, the first, so one click gives water.
  control("option").click();
  EXPECT_EQ(saved().mode_type, "water");  // after fire
  control("play").click();
  menu->step(0.02f);
  ASSERT_TRUE(begun);
  EXPECT_EQ(begun->type, Type::water);
  EXPECT_EQ(begun->species, roles().default_species);
}

// Those from 7 to 9 are locked, and the first of them was beaten before.
TEST_F(Playing, OffersOnlyChallengesThatAreOpenAndStillPay) {
  // Joining "p00" and the number gives the right key only for one digit, which is enough up to
  // p007.
  for (int id = 1; id <= 7; ++id) change_save().challenges.done["p00" + std::to_string(id)] = 1;
  change_save().modifiers = {"horde"};
  open();
  control("permanent_challenges").click();
  press({accept});
  const std::pair<const char*, const char*> buttons[] = {
      {"p001", "Reclamado"}, {"p007", "Reclamado"}, {"p008", "Próximamente"}, {"p010", "Jugar"}};
  for (auto [key, text] : buttons) EXPECT_EQ(control(key).text(), text) << key;
  EXPECT_TRUE(control("p008").is_off());
  // The focus skips those already claimed and those still locked: p010 is the first that can be
  // played for a reward.
  EXPECT_EQ(focus(), "p010");
  press({accept});
  ASSERT_TRUE(begun);
  EXPECT_EQ(begun->mode, Mode::chal);
  EXPECT_EQ(begun->challenge.id, 10);
  EXPECT_TRUE(begun->modifiers.empty());
}

TEST_F(Playing, ListsOneLevelOfChallenges) {
  open();
  control("permanent_challenges").click();
  press({accept});
  menu->ui().focus(&control("level3"));
  press({accept});
  EXPECT_EQ(focus(), "level3");
  EXPECT_FALSE(menu->ui().root().find("p001"));
  EXPECT_TRUE(menu->ui().root().find("p020"));
}

// Also what comes late in them, and with a team of one.
TEST_F(Playing, ShowsASceneOfEachEntry) {
  constexpr Rect PLACE{0, 0, 820, 230};
  ModePreview preview;
  Canvas canvas;
  for (int i = 0; i < PLAY_ENTRY_COUNT; ++i) {
    ASSERT_EQ(row_of(PlayEntry(i)).entry, PlayEntry(i)) << "a row in the wrong place";
    preview.show(PlayEntry(i));
    preview.step(0.5f, PLACE.size());  // asks for its biome
    // Waits for the biome that the step before asked for, so that the scenes below are drawn with
    // it.
    finish_workers();
    // Runs one second past a whole loop in quarter seconds, so that what appears late is drawn
    // too.
    for (float t = 0; t < RIFT_LOOP_SECONDS + 1; t += 0.25f) {
      preview.step(0.25f, PLACE.size());
      canvas.begin(1280, 720, 1, {});
      preview.draw(canvas, PLACE);
      EXPECT_GT(canvas.counts().triangles, 0) << row_of(PlayEntry(i)).id;
    }
  }
}

/*
 * Checks the texts of missions and achievements, the toasts that announce them, and how numbers
 * are written. The text tests set a language, which is shared state, fetch a record through the
 * fixture's helpers and compare the finished text. One test goes further: it draws a real toast
 * through the GPU and reads back single pixels to learn where it landed.
 */
#include "kit/goal_texts.h"

#include "engine/gpu.h"
#include "kit/goal_toasts.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/toast.h"
#include "progress/handover.h"
#include "progress/missions.h"
#include "progress/missions_internal.h"
#include "progress/player.h"

namespace {

struct GoalTexts : NewPlayer {
  // recognise works on a whole block, so the mission is put into one before its record is read.
  // The record is returned by value because the block ends with the call.
  static MissionRecord mission(const char* id, int goal, const char* param = "") {
    MissionsBlock block;
    block.daily = {{.id = id, .goal = goal, .param = param}};
    recognise(block);
    return block.daily[0];
  }
  // The id has to exist, as the result of find is dereferenced at once. The pointer leads into the
  // list itself, not to a copy.
  static const Achievement* achievement(std::string_view id) {
    return &*std::ranges::find(all_achievements(), id, &Achievement::id);
  }
};

}  // namespace

TEST_F(GoalTexts, AreFilledInThePlayersLanguage) {
  struct Case {
    Filled text;
    std::string expected;
  };
  auto check = [](std::initializer_list<Case> cases) {
    for (const Case& c : cases) EXPECT_EQ(c.text, c.expected);
  };
  set_language("es");
  // A goal of 1 picks the singular wording for a boss, and a mission id without a text, such as
  // dance, is shown as it is.
  check({{text_of(mission("wkill", 4000)), "Derrota a 4.000 Vorlan"},
         {text_of(mission("boss", 1)), "Derrota a un jefe"},
         {text_of(mission("killType", 30, "ice")), "Derrota a 30 Vorlan de tipo Hielo"},
         {text_of(mission("dance", 1)), "dance"}});
  set_language("en");
  const std::string own_all =
      "Own all " + std::to_string(all_species().size()) + " Vorlan in the game.";
  check({{text_of(mission("wkill", 4000)), "Defeat 4,000 Vorlan"},
         {name_of(*achievement("tk250_fire")), "Fire Tracker"},
         {description_of(*achievement("ownAll")), own_all},
         {name_of(*achievement("leg_540")), "Beat Quorath"}});
}

TEST_F(GoalTexts, TellWhatWasReached) {
  set_language("en");
  const GoalNotice title = notice_of(achievement("own50"));
  EXPECT_EQ(title.text, "Achievement: Collector!");
  EXPECT_EQ(title.sub, "New title: Collector");
  EXPECT_EQ(title.tier, 2);
  EXPECT_EQ(notice_of(&CRYSTAL_MISSIONS[Type::normal]).text, "Crest Crystal: Triple Stampede!");
  EXPECT_EQ(notice_of(mission("item", 1)).sub, "Collect your prize in Missions");
}

// Beside the button below a run's report there is so much room.
TEST_F(GoalTexts, FitOnToastsAndFollowTheTextSize) {
  const Rect place{700, 600, 454, 70};
  for (const Language& language : LANGUAGES) {
    set_language(language.code);
    for (const GoalNotice& notice :
         {notice_of(achievement("own50")), notice_of(mission("wkill", 4000))}) {
      const Toast toast{std::string(notice.text), std::string(notice.sub)};
      // The place ends at x = 700 + 454 = 1154. Larger letters may not push the box past that, so
      // it has to grow in height.
      const Rect normal = box_of_toast(toast, place),
                 large = box_of_toast(toast, place, {.factor = 1.3f});
      EXPECT_GT(large.h, normal.h + 8) << language.code;
      EXPECT_TRUE(place.x <= large.x && large.right() <= place.right()) << language.code;
    }
  }
}

// Over the focus only if there is no room below it.
TEST_F(GoalTexts, AreShownOnTheScreenWhereverTheFocusIs) {
  ASSERT_TRUE(open_window({"test", 64, 64, true, false})) << window_fault();
  view() = {};
  Gpu gpu;
  ASSERT_TRUE(gpu.open());
  const struct {
    Rect focus;
    // Height at which the toast is expected: a focus from y = 10 to 70 pushes it down to 110, but
    // one that reaches 710 leaves no room below, so the toast stays at 20.
    int shown_at;
  } cases[] = {{{400, 300, 400, 60}, 20}, {{400, 10, 400, 60}, 110}, {{400, 10, 400, 700}, 20}};
  for (const auto& c : cases) {
    handover().announcements = {achievement("own50")};
    Ui ui;
    // The focus lies over a sampled point in two of the cases, so its frame is hidden to keep it
    // from being taken for the toast.
    ui.show_focus(false);
    ui.focus(&ui.root().add().press([] {}).spot(c.focus));
    ui.root().add<GoalToasts>();
    ui.step(1);
    Canvas canvas;
    canvas.begin(1280, 720, 1, Colour(0xff00ff));
    ui.draw(canvas);
    const Pixels drawn = gpu.capture(canvas);
    for (int y : {20, 110})
      EXPECT_EQ(drawn.get(640, y) != (Rgba{255, 0, 255, 255}), y == c.shown_at) << &c - cases;
  }
  gpu.close();
  close_window();
}

TEST_F(GoalTexts, GroupTheDigitsOfNumbers) {
  set_language("es");
  // The minus sign must not count as a digit: -100 has four characters but gets no separator.
  const std::pair<int64_t, const char*> cases[] = {
      {0, "0"},      {999, "999"}, {1500, "1.500"}, {100000, "100.000"}, {-1234567, "-1.234.567"},
      {-100, "-100"}};
  for (auto [number, expected] : cases) EXPECT_EQ(grouped(number), expected);
}

TEST_F(GoalTexts, ShortenLargeNumbers) {
  // 9,999 is still written out; larger numbers here get one decimal and a unit, as 12,500 / 1000 =
  // 12.5k. A full thousand of a unit moves on to the next, so 1,000,000,000 is 1.0G and not
  // 1000.0M.
  const std::pair<int64_t, const char*> cases[] = {{9999, "9,999"},
                                                   {12'500, "12.5k"},
                                                   {3'100'000, "3.1M"},
                                                   {999'900'000, "999.9M"},
                                                   {1'000'000'000, "1.0G"},
                                                   {45'600'000'000, "45.6G"},
                                                   {1'200'000'000'000, "1.2T"}};
  set_language("en");
  for (auto [number, expected] : cases) EXPECT_EQ(short_number(number), expected);
}

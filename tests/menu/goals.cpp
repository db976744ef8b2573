/*
 * Completes missions directly in the save, opens the goals page and checks what can be claimed,
 * what is paid and where the focus goes. The fixture renews the missions first, so the lists are
 * filled before a test reaches into them. The page must keep up with a changed day and leave
 * missions alone that it does not know.
 */
#include "menu/visitor.h"
#include "progress/missions.h"

namespace {

struct GoalsTest : OwningVisitor {
  GoalsTest() { renew_missions(); }

  static MissionsBlock& missions() { return change_save().missions; }
  // Progress that has reached the goal is what makes a mission claimable.
  static void complete(MissionRecord& mission) { mission.progress = mission.goal; }
};

}  // namespace

TEST_F(GoalsTest, OneThumbClearsTheList) {
  complete(missions().daily[0]);
  complete(missions().daily[2]);
  complete(missions().weekly[1]);
  // Added up before anything is claimed, while the records still point to the missions that will
  // pay.
  int pays = 0;
  for (const MissionRecord& mission :
       {missions().daily[0], missions().daily[2], missions().weekly[1]})
    pays += mission.mission->reward.coins;
  open(PageId::goals);
  const int before = saved().coins;
  const std::string kept = saved().missions.daily[1].id;
  wait(PAUSE);
  // Three claims need three presses. The spare ones must not reach the button that exchanges the
  // unfinished mission.
  for (int i = 0; i < 6; ++i) press("key_down Return");
  EXPECT_EQ(claimable_missions(), 0);
  EXPECT_EQ(saved().coins - before, pays);
  EXPECT_EQ(saved().missions.daily[1].id, kept) << "who presses on exchanges nothing";
}

TEST_F(GoalsTest, FollowsTheDayWhileItIsOpen) {
  const std::string today = saved().missions.day;
  // One day before today and one after it: the missions are renewed whichever way the clock was
  // moved, and the completed one goes without being paid.
  for (const char* other : {"2020-02-02", "2999-01-01"}) {
    complete(missions().daily[0]);
    open(PageId::goals);
    const std::string old = "claim:" + saved().missions.daily[0].id;
    ASSERT_TRUE(shows(old));
    missions().day = other;  // the clock was changed
    wait(1.1f);
    wait(0);
    EXPECT_EQ(saved().missions.day, today);
    EXPECT_FALSE(shows(old));
    press("key_down Return");
    EXPECT_EQ(claimable_missions(), 0);
  }
}

TEST_F(GoalsTest, ShowsMissionsOfLaterVersionsAndPaysNothingForThem) {
  // The goal is reached, so only the unknown id keeps it from being claimed.
  missions().daily[0] = {.id = "flyToTheMoon", .goal = 3, .progress = 3};
  open(PageId::goals);
  EXPECT_FALSE(shows("claim:flyToTheMoon"));
  EXPECT_FALSE(shows("change:flyToTheMoon"));
  EXPECT_EQ(saved().missions.daily[0].id, "flyToTheMoon");
}

TEST_F(GoalsTest, IsWalkedThroughWithAGamepadAlone) {
  open(PageId::goals);
  // Five presses of the shoulder lead once round the tabs, back to the first. The press down in
  // between must not change which tab comes next.
  for (const char* tab : {"achievements", "medals", "crystals", "records", "missions"}) {
    press_button(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER);
    EXPECT_EQ(focus(), tab);
    press_button(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
  }
  press_button(SDL_CONTROLLER_BUTTON_LEFTSHOULDER);
  EXPECT_EQ(focus(), "records");

  press_button(SDL_CONTROLLER_BUTTON_LEFTSHOULDER);
  press_button(SDL_CONTROLLER_BUTTON_LEFTSHOULDER);
  press_button(SDL_CONTROLLER_BUTTON_LEFTSHOULDER);
  ASSERT_EQ(focus(), "achievements");
  press_button(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
  ASSERT_TRUE(focus().starts_with("group:")) << focus();
  // Down may have entered the list at another group, so the focus is put on the first before going
  // left.
  menu->ui().focus_key(menu->ui().root(), "group:0");
  press_button(SDL_CONTROLLER_BUTTON_DPAD_LEFT);
  EXPECT_EQ(focus(), "achievements") << "left of the list are the tabs";
}

/*
 * Checks that the notes begin with the running version and open by themselves once after an
 * update, for players with at least one run.
 */
#include "progress/patch_notes.h"

#include "content/patch_notes.h"
#include "content/release.h"
#include "player.h"

struct PatchNotes : NewPlayer {
  ~PatchNotes() override { release() = usual; }
  const Release usual = release();
};

TEST_F(PatchNotes, BeginWithThePresentVersion) {
  EXPECT_EQ(patch_notes().front().version, release().version);
}

TEST_F(PatchNotes, OpenOnceForWhoeverHasPlayed) {
  struct {
    const char *seen, *now;
    int runs;
    bool shown;
  } cases[] = {{"", "6.2", 0, false},
               {"", "6.2", 1, true},
               {"6.1", "6.2", 3, true},
               {"6.2", "6.2", 3, false},
               {"6.2", "999", 3, false}};
  for (auto& c : cases) {
    release().version = c.now;
    change_save().notes_seen = c.seen;
    change_save().stats[Stat::runs] = c.runs;
    // Whatever the answer, notes_seen moves to the present version, so the second call finds
    // nothing new. 999 opens nothing, yet counts as seen.
    EXPECT_EQ(take_new_patch_notes(), c.shown) << c.seen << " to " << c.now;
    EXPECT_EQ(saved().notes_seen, c.now);
    EXPECT_FALSE(take_new_patch_notes());
  }
}

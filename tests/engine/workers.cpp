/*
 * Checks the order in which jobs run, with no worker at all and with a single one. The number of
 * workers is shared, so each test sets it back to 2.
 */
#include "engine/workers.h"

#include <gtest/gtest.h>

#include <future>

#include "engine/clock.h"

TEST(Workers, DoSomePiecesInEachFrameWhereThereAreNone) {
  set_workers(0);
  std::string log;
  auto long_piece = [&] {
    for (double end = seconds_now() + 0.002; seconds_now() < end;) {
    }
    log += "a";
    return log.ends_with("aa");
  };
  start_job(long_piece, [&] { log += "A"; });
  start_job([&] { log += "b"; });
  Job letters = start_job([&] { log += "l"; });
  EXPECT_EQ(log, "");
  wait_for(letters);
  EXPECT_EQ(log, "l");
  update_workers();
  EXPECT_EQ(log, "la");
  finish_workers();
  // The unfinished long piece lets b go first, then runs twice more until the log ends in aa, and
  // then its second function adds A.
  EXPECT_EQ(log, "labaaA");
  set_workers(2);
}

TEST(Workers, DoFirstWhatCannotWait) {
  set_workers(1);
  std::promise<void> begin;
  // Keeps the only worker busy until both other jobs are waiting; otherwise the picture might be
  // done before the save is queued.
  start_job([ready = begin.get_future().share()] { ready.wait(); });
  std::string log;
  start_job([&] { log += "picture "; });
  start_urgent_job([&] { log += "save "; });
  begin.set_value();
  finish_workers();
  EXPECT_EQ(log, "save picture ");
  set_workers(2);
}

#include "engine/workers.h"

#include <gtest/gtest.h>

#include <future>

TEST(Workers, DoOnePieceInEachFrameWhereThereAreNone) {
  set_workers(0);
  std::string log;
  run_aside([&] { log += "a"; }, [&] { log += "A"; });
  run_aside([&] { log += "b"; });
  Job letters = run_aside([&] { log += "l"; });
  EXPECT_EQ(log, "");
  wait_for(letters);
  EXPECT_EQ(log, "l");
  update_workers();
  EXPECT_EQ(log, "laA");
  finish_workers();
  EXPECT_EQ(log, "laAb");
  set_workers(2);
}

TEST(Workers, DoFirstWhatCannotWait) {
  set_workers(1);
  std::promise<void> begin;
  run_aside([ready = begin.get_future().share()] { ready.wait(); });
  std::string log;
  run_aside([&] { log += "picture "; });
  run_soon([&] { log += "save "; });
  begin.set_value();
  finish_workers();
  EXPECT_EQ(log, "save picture ");
  set_workers(2);
}

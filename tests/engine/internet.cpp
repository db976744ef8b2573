#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/address.h"
#include "engine/clipboard.h"
#include "engine/device.h"
#include "engine/http.h"
#include "engine/server.h"
#include "engine/window.h"

namespace {

// Keeps the connection open without a word until the client leaves: recv gives 0 when the other
// side closes and -1 on an error, and both end the loop.
void wait_for_end(int of) {
  char letter;
  while (recv(of, &letter, 1, 0) > 0) {
  }
}

std::optional<std::string> answer_of(HttpGet& question) {
  while (!question.is_over()) std::this_thread::yield();
  return question.answer();
}

const std::string GOOD = "HTTP/1.1 200 OK\r\n";

}  // namespace

TEST(Internet, BringsWhatAServerAnswers) {
  Server server([](int to) { say(to, GOOD + "Content-Length: 5\r\n\r\nhello"); });
  HttpGet question(server.address(), {"User-Agent: Game", "Accept: text/plain"});
  EXPECT_FALSE(question.answer());
  EXPECT_EQ(answer_of(question), "hello");
  // heard() joins the thread of the server, so it may only be called once the request is over or
  // gone.
  EXPECT_NE(server.heard().find("GET /latest HTTP/1.1\r\n"), std::string::npos);
  EXPECT_NE(server.heard().find("User-Agent: Game\r\nAccept: text/plain\r\n"), std::string::npos);
}

TEST(Internet, TakesNothingFromServersThatLieStallOrFlood) {
  const struct {
    const char* what;
    std::function<void(int to)> talk;
  } cases[] = {
      {"is silent", wait_for_end},
      {"stalls", [](int to) { say(to, GOOD + "Content-Length: 5\r\n\r\nhe"), wait_for_end(to); }},
      {"breaks off", [](int to) { say(to, GOOD + "Content-Length: 5\r\n\r\nhe"); }},
      {"speaks no HTTP", [](int to) { say(to, "hello"); }},
      {"has no such page",
       [](int to) { say(to, "HTTP/1.1 404 No\r\nContent-Length: 2\r\n\r\nno"); }},
      {"leads elsewhere",
       [](int to) { say(to, "HTTP/1.1 302 Go\r\nLocation: file:///etc/hostname\r\n\r\n"); }},
      {"floods",
       [](int to) {
         // Without a Content-Length the client can't know beforehand how much will come.
         say(to, GOOD + "\r\n");
         // Ends when sending fails, which happens once the client has hung up.
         while (say(to, std::string(1 << 16, 'x'))) {
         }
       }},
  };
  for (const auto& c : cases) {
    // Made before the question and so destroyed after it: a server in wait_for_end can only be
    // joined once the client has closed the connection.
    Server server(c.talk);
    // The silent servers wait for the client, so a short limit keeps the test quick. The flood
    // gets a long one, so that its amount should end it and not the time.
    HttpGet question(server.address(), {}, std::string_view(c.what) == "floods" ? 60 : 0.3);
    EXPECT_EQ(answer_of(question), std::nullopt) << c.what;
  }
}

TEST(Internet, CanBeCalledOff) {
  Server server(wait_for_end);
  auto question = std::make_unique<HttpGet>(server.address());
  while (!server.is_asked && !question->is_over()) std::this_thread::yield();
  question = nullptr;  // else the server would wait for ever
  EXPECT_FALSE(server.heard().empty());
}

TEST(Internet, OpensOnlySafeAddresses) {
  const struct {
    const char* address;
    bool safe;
  } cases[] = {{"https://example.org/a?b=1&c=$d#e", true},
               {"", false},
               {"https://", false},
               {"http://example.org", false},
               {"file:///etc/passwd", false},
               {"https://example.org/ --help", false},
               {"https://example.org/\"", false},
               {"https://example.org/\n", false},
               {"-https://example.org", false}};
  for (const auto& c : cases) EXPECT_EQ(is_safe_address(c.address), c.safe) << c.address;
}

TEST(Internet, OpensAddressesWithoutAShell) {
  namespace fs = std::filesystem;
  fs::path folder = fs::path(testing::TempDir()) / "browser", told = folder / "told";
  // A `told` left by an earlier run would end the wait below at once.
  fs::remove_all(folder);
  fs::create_directories(folder);
  // The script writes to another name and then renames it, so `told` is complete as soon as it
  // exists.
  std::ofstream(folder / "xdg-open")
      << "#!/bin/sh\nprintf %s \"$1\" >'" << told.string() << ".new'\nmv '" << told.string()
      << ".new' '" << told.string() << "'\n";
  fs::permissions(folder / "xdg-open", fs::perms::owner_all);
  // Copied, because setenv may invalidate what getenv points to.
  std::string path = getenv("PATH");
  setenv("PATH", (folder.string() + ":" + path).c_str(), 1);
  // A shell would run the part in brackets, split at the semicolon and drop the quotes.
  const std::string address = "https://example.org/?a=$(id);b&c='d'";
  EXPECT_FALSE(open_address(""));
  EXPECT_TRUE(open_address(address));
  while (!fs::exists(told)) std::this_thread::yield();
  setenv("PATH", path.c_str(), 1);
  std::string heard;
  std::getline(std::ifstream(told), heard);
  EXPECT_EQ(heard, address);
}

TEST(Clipboard, TellsWhetherItWorked) {
  // Empty until the callback has run, which tells "not called" from "failed".
  std::optional<bool> copied;
  auto note = [&](bool now) { copied = now; };
  copy_text("x", note);  // without a window there is none
  EXPECT_EQ(copied, false);
  ASSERT_TRUE(open_window({"test", 64, 64, true, false})) << window_fault();
  const std::string code(100000, 'a');
  copy_text(code, note);
  EXPECT_EQ(copied, true);
  std::optional<std::string> pasted;
  paste_text([&](std::optional<std::string> text) { pasted = std::move(text); });
  EXPECT_EQ(pasted, code);
  close_window();
}

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/address.h"
#include "engine/clipboard.h"
#include "engine/device.h"
#include "engine/http.h"
#include "engine/window.h"

namespace {

// Answers one question on this machine with whatever `talk` writes, and then hangs up.
class Server {
 public:
  explicit Server(std::function<void(int to)> talk) : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    setenv("no_proxy", "*", 1);
    sockaddr_in at{};
    at.sin_family = AF_INET;
    at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof at;
    EXPECT_EQ(bind(socket_, reinterpret_cast<sockaddr*>(&at), size), 0);
    EXPECT_EQ(listen(socket_, 1), 0);
    getsockname(socket_, reinterpret_cast<sockaddr*>(&at), &size);
    port_ = ntohs(at.sin_port);
    thread_ = std::thread([this, talk = std::move(talk)] {
      int client = accept(socket_, nullptr, nullptr);
      if (client < 0) return;
      char letters[1024];
      ssize_t read = recv(client, letters, sizeof letters, 0);
      heard_.assign(letters, size_t(std::max<ssize_t>(read, 0)));
      is_asked = true;
      talk(client);
      close(client);
    });
  }
  ~Server() { stop(); }

  std::string address() const { return "http://127.0.0.1:" + std::to_string(port_) + "/latest"; }
  std::atomic<bool> is_asked = false;
  const std::string& heard() {  // once it has answered
    stop();
    return heard_;
  }

 private:
  void stop() {
    if (!thread_.joinable()) return;
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    close(socket_);
  }

  int socket_, port_ = 0;
  std::string heard_;
  std::thread thread_;
};

bool say(int to, const std::string& text) {
  return send(to, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size());
}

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
         say(to, GOOD + "\r\n");
         while (say(to, std::string(1 << 16, 'x'))) {
         }
       }},
  };
  for (const auto& c : cases) {
    Server server(c.talk);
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
  fs::remove_all(folder);
  fs::create_directories(folder);
  std::ofstream(folder / "xdg-open")
      << "#!/bin/sh\nprintf %s \"$1\" >'" << told.string() << ".new'\nmv '" << told.string()
      << ".new' '" << told.string() << "'\n";
  fs::permissions(folder / "xdg-open", fs::perms::owner_all);
  std::string path = getenv("PATH");
  setenv("PATH", (folder.string() + ":" + path).c_str(), 1);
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

/*
 * Listens on a free local port, takes one connection on its own thread, keeps what was asked and
 * lets the test's function answer. The test gets the address at once, but what was heard only
 * after the thread has ended.
 */
#pragma once

// A small local HTTP server, for tests of downloads.

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <string>
#include <thread>

// Answers one request with whatever `talk` writes, and then closes the connection.
class Server {
 public:
  explicit Server(std::function<void(int to)> talk) : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    // Keeps a proxy set in the environment from catching the local requests.
    setenv("no_proxy", "*", 1);
    sockaddr_in at{};
    at.sin_family = AF_INET;
    at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof at;
    EXPECT_EQ(bind(socket_, reinterpret_cast<sockaddr*>(&at), size), 0);
    EXPECT_EQ(listen(socket_, 1), 0);
    // The port was left at 0, so the system chose one, which is read back here.
    getsockname(socket_, reinterpret_cast<sockaddr*>(&at), &size);
    port_ = ntohs(at.sin_port);
    thread_ = std::thread([this, talk = std::move(talk)] {
      int client = ::accept(socket_, nullptr, nullptr);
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
  // Called by heard() and again by the destructor, so the second call must do nothing. Shutting
  // the socket down wakes a thread that still waits in accept.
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

inline bool say(int to, const std::string& text) {
  // Without MSG_NOSIGNAL, writing to a closed connection would kill the test program.
  return send(to, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size());
}

#pragma once

// One question to a server. The game never waits for the answer: whoever wants it asks in each
// frame whether it has come, and lets go of the question to call it off. On a page nothing is
// asked.

#include <memory>
#include <optional>
#include <string>
#include <vector>

class HttpGet {
 public:
  // `headers` as in "Accept: text/plain". After so many seconds it is over, whatever has come.
  explicit HttpGet(const std::string& address, const std::vector<std::string>& headers = {},
                   double seconds = 8);
  ~HttpGet();

  bool is_over();
  // All that the server sent, at most 1 MiB. Nothing when anything went wrong, or before it is
  // over.
  const std::optional<std::string>& answer() const { return answer_; }

 private:
  struct Transfer;
  std::unique_ptr<Transfer> transfer_;  // while it is under way
  std::optional<std::string> answer_;
};

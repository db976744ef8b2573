#pragma once

// An asynchronous HTTP GET request. Poll `answer` in each frame; destroying the object cancels the
// request. The browser version sends nothing.

#include <memory>
#include <optional>
#include <string>
#include <vector>

class HttpGet {
 public:
  // `headers` are lines such as "Accept: text/plain". It is aborted after `seconds`.
  explicit HttpGet(const std::string& address, const std::vector<std::string>& headers = {},
                   double seconds = 8);
  ~HttpGet();

  bool is_over();
  // The response body, at most 1 MiB. Nothing on an error, or before it is complete.
  const std::optional<std::string>& answer() const { return answer_; }

 private:
  struct Transfer;
  std::unique_ptr<Transfer> transfer_;  // while it is running
  std::optional<std::string> answer_;
};

/*
 * Runs one request through libcurl's multi interface, in small steps instead of one long wait. The
 * constructor only prepares it; each call of `is_over` moves it on, while `take` collects the
 * body. Only a complete transfer with status 200 becomes the answer.
 */
#include "engine/http.h"

#include <curl/curl.h>

namespace {

constexpr size_t MAX_BYTES = 1 << 20;
constexpr long STATUS_OK = 200;

// Too much data aborts the transfer.
size_t take(const char* bytes, size_t, size_t count, void* to) {
  auto& text = *static_cast<std::string*>(to);
  // libcurl treats any result other than `count` as an error.
  if (text.size() + count > MAX_BYTES) return 0;
  text.append(bytes, count);
  return count;
}

}  // namespace

struct HttpGet::Transfer {
  CURLM* all = curl_multi_init();
  CURL* one = curl_easy_init();
  curl_slist* headers = nullptr;
  std::string text;

  ~Transfer() {
    // The handle has to leave `all` before either is freed. The headers go last, because libcurl
    // uses the list without copying it.
    curl_multi_remove_handle(all, one);
    curl_easy_cleanup(one);
    curl_multi_cleanup(all);
    curl_slist_free_all(headers);
  }
};

HttpGet::HttpGet(const std::string& address, const std::vector<std::string>& headers,
                 double seconds)
    : transfer_(std::make_unique<Transfer>()) {
  Transfer& t = *transfer_;
  for (const std::string& header : headers)
    t.headers = curl_slist_append(t.headers, header.c_str());
  curl_easy_setopt(t.one, CURLOPT_URL, address.c_str());
  curl_easy_setopt(t.one, CURLOPT_HTTPHEADER, t.headers);
  curl_easy_setopt(t.one, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(t.one, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(t.one, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(t.one, CURLOPT_REDIR_PROTOCOLS_STR, "https");
  curl_easy_setopt(t.one, CURLOPT_TIMEOUT_MS, long(seconds * 1000));
  curl_easy_setopt(t.one, CURLOPT_NOSIGNAL, 1L);
  // Or destroying it would wait for the name lookup.
  curl_easy_setopt(t.one, CURLOPT_QUICK_EXIT, 1L);
  curl_easy_setopt(t.one, CURLOPT_WRITEFUNCTION, take);
  // libcurl keeps this pointer, so `text` must not move; it lives in the `Transfer` on the heap.
  curl_easy_setopt(t.one, CURLOPT_WRITEDATA, &t.text);
  curl_multi_add_handle(t.all, t.one);
}

HttpGet::~HttpGet() = default;

bool HttpGet::is_over() {
  if (!transfer_) return true;
  int running = 0, left = 0;
  if (curl_multi_perform(transfer_->all, &running) == CURLM_OK && running > 0) return false;
  long status = 0;
  const CURLMsg* end = curl_multi_info_read(transfer_->all, &left);
  curl_easy_getinfo(transfer_->one, CURLINFO_RESPONSE_CODE, &status);
  // `end` is null if the transfer broke off without a result.
  if (end && end->data.result == CURLE_OK && status == STATUS_OK)
    answer_ = std::move(transfer_->text);
  transfer_ = nullptr;
  return true;
}

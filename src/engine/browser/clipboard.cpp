#include "engine/clipboard.h"

#include <emscripten.h>

#include <map>

// Implemented in tools/web/page/clipboard.js.
EM_JS(void, page_copy, (int order, const char* text), { page.copy(order, UTF8ToString(text)); });
EM_JS(void, page_paste, (int order), { page.paste(order); });
EM_JS(void, page_take_pasted, (char* to), { HEAPU8.set(page.pasted, to); });

namespace {

using Answer = std::function<void(std::optional<std::string>)>;
std::map<int, Answer> asked;  // waiting callbacks by request number
int last_order = 0;

int ask(Answer then) {
  asked[++last_order] = std::move(then);
  return last_order;
}

}  // namespace

// The answer to a request. `size` is the length of the text in bytes, negative if there is none.
extern "C" EMSCRIPTEN_KEEPALIVE void page_answered(int order, int size) {
  std::optional<std::string> text;
  if (size >= 0) page_take_pasted(text.emplace(size_t(size), ' ').data());
  auto answer = asked.extract(order);
  if (answer) answer.mapped()(std::move(text));
}

void copy_text(const std::string& text, std::function<void(bool)> then) {
  page_copy(ask([then = std::move(then)](const std::optional<std::string>& copied) {
              if (then) then(copied.has_value());
            }),
            text.c_str());
}

void paste_text(std::function<void(std::optional<std::string>)> then) {
  page_paste(ask(std::move(then)));
}

#include "playtest/texts.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <optional>
#include <utility>

#include "engine/files.h"
#include "engine/format.h"
#include "engine/utf8.h"

namespace {

namespace fs = std::filesystem;

bool is_word_sign(char c) {
  return std::isalnum(uint8_t(c)) || c == '_';
}
bool is_space(char c) {
  return std::isspace(uint8_t(c));
}

bool has_letters(std::string_view text) {
  return std::any_of(text.begin(), text.end(),
                     [](char c) { return std::isalpha(uint8_t(c)) || uint8_t(c) >= 0x80; });
}

// Walks through C++ and hands out its string literals, with the function that each is given to.
class Reader {
 public:
  Reader(std::string_view source) : rest_(source) {}

  bool next(std::string& text, std::vector<std::string_view>& calls) {
    while (!rest_.empty()) {
      if (rest_.starts_with("//")) {
        std::string_view comment = rest_.substr(0, rest_.find('\n'));
        bool silences = comment.find("not translated") != comment.npos;
        if (silences && comment.find("All that follows") != comment.npos) return false;
        if (silences) silent_ = depth_;
        skip_behind("\n");
      } else if (rest_.starts_with("#include")) {
        skip_behind("\n");
      } else if (rest_.starts_with("/*")) {
        skip_behind("*/");
      } else if (rest_[0] == '\'') {
        rest_.remove_prefix(rest_.size() > 1 && rest_[1] == '\\' ? 4 : 3);
      } else if (rest_[0] == '"') {
        text = read_text();
        calls = calls_;
        if (!silent_) return true;
      } else if (is_word_sign(rest_[0])) {
        read_word();
      } else {
        if (rest_[0] == '(') calls_.push_back(word_);
        if (rest_[0] == ')' && !calls_.empty()) calls_.pop_back();
        follow_depth(rest_[0]);
        if (!is_space(rest_[0])) word_ = {};
        rest_.remove_prefix(1);
      }
    }
    return false;
  }

 private:
  // What a comment silences ends with its statement, or with the body of its function.
  void follow_depth(char sign) {
    bool opens = sign == '{' || sign == '(', closes = sign == '}' || sign == ')';
    depth_ += opens - closes;
    bool ends = sign == ';' || sign == '}';
    if (silent_ && (depth_ < *silent_ || (ends && depth_ == *silent_))) silent_.reset();
  }

  void skip_behind(std::string_view end) {
    size_t at = rest_.find(end);
    rest_ = at == rest_.npos ? std::string_view() : rest_.substr(at + end.size());
  }

  void read_word() {
    size_t size = 0;
    while (size < rest_.size() && (is_word_sign(rest_[size]) || (size && rest_[size] == '\'')))
      ++size;
    word_ = rest_.substr(0, size);
    rest_.remove_prefix(size);
  }

  // Literals that follow one another are one text.
  std::string read_text() {
    std::string text;
    while (rest_.starts_with('"')) {
      if (std::exchange(word_, {}) == "R") {
        size_t open = rest_.find('(');
        std::string close = ")" + std::string(rest_.substr(1, open - 1)) + "\"";
        size_t end = std::min(rest_.find(close), rest_.size());
        text += rest_.substr(open + 1, end - open - 1);
        skip_behind(close);
      } else {
        size_t end = 1;
        while (end < rest_.size() && rest_[end] != '"') end += rest_[end] == '\\' ? 2 : 1;
        // JSON writes signs as C++ does, as far as texts use them.
        auto read = nlohmann::json::parse(rest_.substr(0, end + 1), nullptr, false);
        if (read.is_string()) text += read.get<std::string>();
        rest_.remove_prefix(std::min(end + 1, rest_.size()));
      }
      while (!rest_.empty() && (is_space(rest_[0]) || rest_.starts_with("//"))) {
        if (rest_[0] == '/')
          skip_behind("\n");
        else
          rest_.remove_prefix(1);
      }
    }
    return text;
  }

  std::string_view rest_, word_;
  std::vector<std::string_view> calls_;
  int depth_ = 0;              // of brackets
  std::optional<int> silent_;  // the depth of what is not translated
};

bool has_any(const std::vector<std::string_view>& calls,
             std::initializer_list<std::string_view> names) {
  return std::find_first_of(calls.begin(), calls.end(), names.begin(), names.end()) != calls.end();
}

bool reads_like_words(std::string_view text) {
  constexpr size_t LONGEST_WORD = 30;  // what is longer is a table of signs
  bool has_space = text.find(' ') != text.npos;
  if (!has_space && text.size() > LONGEST_WORD) return false;
  while (!text.empty()) {
    char32_t letter = take_letter(text);
    if (letter >= 'a' && letter <= 'z') return has_space;
    bool foreign = letter >= 0xc0 && letter != U'×' && (letter < 0x2000 || letter >= 0x3000);
    if ((letter >= 'A' && letter <= 'Z') || foreign) return true;
  }
  return false;
}

}  // namespace

void collect_texts(std::string_view source, std::set<std::string>& into) {
  Reader reader(source);
  std::string text;
  std::vector<std::string_view> calls;
  while (reader.next(text, calls)) {
    if (has_any(calls, {"fprintf", "printf", "strftime", "runtime_error", "static_assert"}))
      continue;
    // Filled with nothing, so that the letters of marks do not count.
    std::string words = fill(text);
    bool is_shown = has_any(calls, {"t", "label", "button", "hint"}) && has_letters(words);
    if (is_shown || reads_like_words(words)) into.insert(text);
  }
}

std::set<std::string> game_texts() {
  std::set<std::string> texts;
  fs::path sources = fs::canonical("/proc/self/exe").parent_path() / "../../src";
  for (const auto& file : fs::recursive_directory_iterator(sources)) {
    fs::path path = fs::relative(file.path(), sources);
    bool is_source = path.extension() == ".cpp" || path.extension() == ".h";
    if (is_source && *path.begin() != "engine") collect_texts(read_file(file.path()).bytes, texts);
  }
  return texts;
}

TextGaps gaps_of(const std::set<std::string>& texts, const std::string& translations) {
  TextGaps gaps;
  auto read = nlohmann::json::parse(translations, nullptr, false);
  for (const std::string& text : texts) {
    auto found = read.is_object() ? read.find(text) : read.end();
    if (found == read.end() || !found->is_string())
      gaps.missing.push_back(text);
    else if (!same_marks(text, found->get<std::string>()))
      gaps.different.push_back(text);
  }
  return gaps;
}

bool print_gaps(const std::string& language) {
  if (language == "es") return true;  // as the texts are written
  TextGaps gaps =
      gaps_of(game_texts(), read_game_file("data/lang_" + language + ".json").value_or(""));
  for (const std::string& text : gaps.missing) std::printf("lacks    %s\n", text.c_str());
  for (const std::string& text : gaps.different) std::printf("differs  %s\n", text.c_str());
  return gaps.missing.empty() && gaps.different.empty();
}

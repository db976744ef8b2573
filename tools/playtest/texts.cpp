/*
 * Compares the texts in the sources with a language's translation file. Reader cuts C++ into
 * tokens and hands out string literals with the calls around them, and collect_texts() decides
 * which of those a player would see. game_texts() does this for the source tree and adds the texts
 * of the web page. gaps_of() then sorts the differences into lists, for which it also compares
 * placeholders and numbers, the latter in the way the language writes them.
 */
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

// The cast matters: bytes of UTF-8 letters can be negative as char, which isalnum doesn't accept.
bool is_word_sign(char c) {
  return std::isalnum(uint8_t(c)) || c == '_';
}
bool is_space(char c) {
  return std::isspace(uint8_t(c));
}

// Any byte from 0x80 on counts as a letter, since it belongs to a character outside ASCII.
bool has_letters(std::string_view text) {
  return std::any_of(text.begin(), text.end(),
                     [](char c) { return std::isalpha(uint8_t(c)) || uint8_t(c) >= 0x80; });
}

// Tokenizes C++ and returns its string literals, with the function that each is passed to.
class Reader {
 public:
  Reader(std::string_view source) : rest_(source) {}

  // Moves on to the next literal that isn't silenced, and returns false at the end. `calls` lists
  // the words before all open round brackets, outermost first. They are views into the source,
  // which must outlive them.
  bool next(std::string& text, std::vector<std::string_view>& calls) {
    while (!rest_.empty()) {
      if (rest_.starts_with("//")) {
        std::string_view comment = rest_.substr(0, rest_.find('\n'));
        if (comment.starts_with("// untranslated from here on:")) return false;
        if (comment.starts_with("// untranslated:")) silent_ = depth_;
        skip_behind("\n");
      } else if (rest_.starts_with("#include")) {
        // Otherwise the quoted path would be taken for a text.
        skip_behind("\n");
      } else if (rest_.starts_with("/*")) {
        skip_behind("*/");
      } else if (rest_[0] == '\'') {
        // Skips 3 characters for 'x' and 4 for '\n', so that a quotation mark in a character
        // literal doesn't open a string.
        rest_.remove_prefix(rest_.size() > 1 && rest_[1] == '\\' ? 4 : 3);
      } else if (rest_[0] == '"') {
        text = read_text();
        calls = calls_;
        // Tests whether a depth is set, not its value: a silent part may begin at depth 0.
        if (!silent_) return true;
      } else if (is_word_sign(rest_[0])) {
        read_word();
      } else {
        if (rest_[0] == '(') calls_.push_back(word_);
        if (rest_[0] == ')' && !calls_.empty()) calls_.pop_back();
        follow_depth(rest_[0]);
        // Spaces keep the word, so `t ("x")` still counts as a call of t. Any other sign drops it.
        if (!is_space(rest_[0])) word_ = {};
        rest_.remove_prefix(1);
      }
    }
    return false;
  }

 private:
  // An "untranslated:" comment applies until the end of its statement or function body.
  void follow_depth(char sign) {
    bool opens = sign == '{' || sign == '(', closes = sign == '}' || sign == ')';
    depth_ += opens - closes;
    bool ends = sign == ';' || sign == '}';
    // For a comment at depth 0 above a function, the `)` of its parameters returns to depth 0
    // without ending the part, and the `}` of its body ends it. Falling below the starting depth
    // also ends it, as when the bracket around the comment closes.
    if (silent_ && (depth_ < *silent_ || (ends && depth_ == *silent_))) silent_.reset();
  }

  void skip_behind(std::string_view end) {
    size_t at = rest_.find(end);
    rest_ = at == rest_.npos ? std::string_view() : rest_.substr(at + end.size());
  }

  void read_word() {
    size_t size = 0;
    // A quote within a word is a digit separator, as in 1'000, and must not start a character
    // literal.
    while (size < rest_.size() && (is_word_sign(rest_[size]) || (size && rest_[size] == '\'')))
      ++size;
    word_ = rest_.substr(0, size);
    rest_.remove_prefix(size);
  }

  // Adjacent literals are concatenated.
  std::string read_text() {
    std::string text;
    while (rest_.starts_with('"')) {
      // Takes the word directly before the quote as the prefix and clears it, so that it doesn't
      // apply to the next literal.
      if (std::exchange(word_, {}) == "R") {
        size_t open = rest_.find('(');
        // For R"x(abc)x" the closing part is )x" and the text between is abc.
        std::string close = ")" + std::string(rest_.substr(1, open - 1)) + "\"";
        size_t end = std::min(rest_.find(close), rest_.size());
        text += rest_.substr(open + 1, end - open - 1);
        skip_behind(close);
      } else {
        size_t end = 1;
        while (end < rest_.size() && rest_[end] != '"') end += rest_[end] == '\\' ? 2 : 1;
        // The escape sequences used in texts are the same in JSON and C++.
        auto read = nlohmann::json::parse(rest_.substr(0, end + 1), nullptr, false);
        // A literal that JSON can't read adds nothing, and reading goes on behind it.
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
  std::optional<int> silent_;  // bracket depth at which an untranslated part began
};

// Looks at all enclosing calls and compares whole names: "printf" doesn't match snprintf.
bool has_any(const std::vector<std::string_view>& calls,
             std::initializer_list<std::string_view> names) {
  return std::find_first_of(calls.begin(), calls.end(), names.begin(), names.end()) != calls.end();
}

// The first letter that counts decides. "Daño" passes for its capital and "único" for its accented
// letter, while "dex" fails and "dex page" passes for its space. Signs before it, such as ¿ or
// digits, are skipped, and a text without any such letter, like "12:47", fails.
bool reads_like_words(std::string_view text) {
  constexpr size_t MAX_WORD_LENGTH = 30;  // longer ones are character tables
  bool has_space = text.find(' ') != text.npos;
  if (!has_space && text.size() > MAX_WORD_LENGTH) return false;
  while (!text.empty()) {
    char32_t letter = take_letter(text);
    if (letter >= 'a' && letter <= 'z') return has_space;
    bool foreign = letter >= 0xc0 && letter != U'×' && (letter < 0x2000 || letter >= 0x3000);
    if ((letter >= 'A' && letter <= 'Z') || foreign) return true;
  }
  return false;
}

// Texts in the page's scripts are in one line each, as t('Otra vez').
void collect_page_texts(std::string_view source, std::set<std::string>& into) {
  constexpr std::string_view CALL = "t('";
  for (size_t at = 0; (at = source.find(CALL, at)) != source.npos;) {
    // Rejects longer names that end in t, such as get('x').
    const bool is_call = at == 0 || !is_word_sign(source[at - 1]);
    at += CALL.size();
    if (is_call) into.emplace(source.substr(at, source.find('\'', at) - at));
  }
}

// The separators of thousands and decimals.
struct NumberStyle {
  std::string groups = ".";
  char decimals = ',';
};

// `thousand`: how the language writes 1.000.
NumberStyle style_of(const std::string& thousand) {
  NumberStyle style;
  // Takes what stands between the 1 and the last three digits: "1,000" gives a comma, and "1000"
  // gives nothing. A separator may have several bytes, like a no-break space.
  if (thousand.size() > 3) style.groups = thousand.substr(1, thousand.size() - 4);
  style.decimals = style.groups == "," ? '.' : ',';
  return style;
}

// The numbers in a text, without thousands separators: "1000", "1,5", "6.2".
std::multiset<std::string> numbers_in(std::string_view text, const NumberStyle& style) {
  auto digits = [&text](size_t from) {
    size_t end = from;
    while (end < text.size() && text[end] >= '0' && text[end] <= '9') ++end;
    return end - from;
  };
  std::multiset<std::string> all;
  while (!text.empty()) {
    size_t size = digits(0);
    if (size == 0) {
      text.remove_prefix(1);
      continue;
    }
    std::string number;
    for (;;) {
      number += text.substr(0, size);
      text.remove_prefix(size);
      const size_t gap = style.groups.size();
      // A separator only joins when exactly three digits follow: "1.000" becomes 1000, but "1.5"
      // stays and is read as a decimal below. With an empty separator no digits are left here, so
      // the loop ends.
      if (!text.starts_with(style.groups) || digits(gap) != 3) break;
      text.remove_prefix(gap);
      size = 3;
    }
    if ((text.starts_with('.') || text.starts_with(',')) && digits(1) > 0) {
      number += text.substr(0, 1 + digits(1));
      text.remove_prefix(1 + digits(1));
    }
    all.insert(number);
  }
  return all;
}

// Some languages write more numbers as digits, so a translation may have additional ones.
bool has_numbers_of(const std::string& source, const std::string& translation,
                    const NumberStyle& style) {
  std::multiset<std::string> there = numbers_in(std::string(fill(translation)), style);
  for (std::string number : numbers_in(std::string(fill(source)), {})) {
    auto found = there.find(number);  // version numbers use a point in every language
    if (size_t sign = number.find_first_of(".,"); sign != number.npos) {
      bool is_version = number[sign] == '.';
      number[sign] = style.decimals;
      // The source's "1,5" is looked up as "1.5" if the language has decimal points. "6.2" is
      // first sought unchanged, and with the language's sign only if that fails.
      if (!is_version || found == there.end()) found = there.find(number);
    }
    if (found == there.end()) return false;
    // Erases one entry, not all equal ones, so a number that occurs twice in the source must occur
    // twice in the translation.
    there.erase(found);
  }
  return true;
}

}  // namespace

void collect_texts(std::string_view source, std::set<std::string>& into,
                   const std::set<std::string>& known) {
  Reader reader(source);
  std::string text;
  std::vector<std::string_view> calls;
  while (reader.next(text, calls)) {
    // Comes first, so a text within t() is also dropped if a printf encloses it.
    if (has_any(calls, {"fprintf", "printf", "strftime", "runtime_error", "static_assert"}))
      continue;
    // Removes placeholders, so that their letters don't count.
    std::string words = fill(text);
    bool is_shown = has_any(calls, {"t", "label", "button", "hint"}) && has_letters(words);
    if (is_shown || reads_like_words(words) || known.contains(text)) into.insert(text);
  }
}

std::set<std::string> game_texts(std::string_view language) {
  std::set<std::string> texts, in_english;
  // Keys of the English file count as known texts, which keeps single lower-case words that the
  // rules alone would take for ids.
  const auto english = nlohmann::json::parse(read_game_file("data/lang_en.json").value_or("{}"));
  for (const auto& [text, translation] : english.items()) in_english.insert(text);
  // Expects the program two folders below the root of the checkout, and finds itself through
  // /proc, as on Linux.
  fs::path checkout = fs::canonical("/proc/self/exe").parent_path() / "../..";
  fs::path sources = checkout / "src";
  for (const auto& file : fs::recursive_directory_iterator(sources)) {
    fs::path path = fs::relative(file.path(), sources);
    bool is_source = path.extension() == ".cpp" || path.extension() == ".h";
    const bool has_older = language == "en" || language == "es_419";
    const bool is_spoken = *path.begin() != "engine" && (*path.begin() != "older" || has_older);
    if (is_source && is_spoken) collect_texts(read_file(file.path()).bytes, texts, in_english);
  }
  for (const auto& file : fs::directory_iterator(checkout / "tools/web/page"))
    collect_page_texts(read_file(file.path()).bytes, texts);
  return texts;
}

bool TextGaps::none() const {
  return missing.empty() && unused.empty() && different.empty() && figures.empty();
}

TextGaps gaps_of(const std::set<std::string>& texts, const std::string& translations,
                 bool close_to_spanish) {
  auto read = nlohmann::json::parse(translations, nullptr, false);
  // An empty or unreadable file counts as one without entries, so every text is missing unless the
  // language is a variant of Spanish.
  if (!read.is_object()) read = nlohmann::json::object();
  TextGaps gaps;
  for (const std::string& text : texts)
    if (!close_to_spanish && (!read.contains(text) || !read[text].is_string()))
      gaps.missing.push_back(text);

  const NumberStyle style = style_of(read.value("1.000", "1.000"));
  for (const auto& [text, translation] : read.items()) {
    const std::string words = translation.is_string() ? translation.get<std::string>() : "";
    // The first matching case wins, so an entry lands in at most one of these three lists. In a
    // variant of Spanish, an entry equal to its source is superfluous.
    if (!texts.contains(text) || (close_to_spanish && words == text))
      gaps.unused.push_back(text);
    else if (!same_marks(text, words))
      gaps.different.push_back(text);
    else if (text != "1.000" && !has_numbers_of(text, words, style))
      gaps.figures.push_back(text);
  }
  return gaps;
}

TextGaps gaps_of_language(const std::string& code) {
  std::string file = read_game_file("data/lang_" + code + ".json").value_or("");
  return gaps_of(game_texts(code), file, code.starts_with("es"));
}

void print(const TextGaps& gaps) {
  auto list = [](const char* fault, const std::vector<std::string>& texts) {
    for (const std::string& text : texts) std::printf("%-8s %s\n", fault, text.c_str());
  };
  list("lacks", gaps.missing);
  list("unused", gaps.unused);
  list("differs", gaps.different);
  list("figures", gaps.figures);
}

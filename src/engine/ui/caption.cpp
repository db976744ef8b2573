/*
 * Builds the final string of a caption: one shared routine puts the values into the text, and the
 * public methods differ only in whether the text and its string values are translated first.
 */
#include "engine/ui/caption.h"

#include "engine/format.h"
#include "engine/ui/ui.h"

template <class Say>
std::string Caption::filled(Say say) const {
  if (values_.empty()) return say(text_);  // its "%" are only signs
  std::vector<std::string> texts;
  texts.reserve(values_.size());  // values point into them
  std::vector<Filling> fillings;
  // Numbers bypass `say`, which only ever gets strings.
  for (const Kept& value : values_) {
    if (auto* text = std::get_if<std::string>(&value))
      fillings.emplace_back(texts.emplace_back(say(*text)));
    else if (auto* whole = std::get_if<int64_t>(&value))
      fillings.emplace_back(*whole);
    else
      fillings.emplace_back(std::get<double>(value));
  }
  return fill_in(say(text_), fillings);
}

std::string Caption::translated() const {
  return filled(::translated);
}

std::string Caption::as_written() const {
  return filled([](const std::string& text) { return text; });
}

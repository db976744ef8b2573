/*
 * Puts the number of a goal or rule into its translated sentence.
 */
#include "kit/challenge_texts.h"

#include "kit/language.h"

Filled describe(const Asked& asked) {
  std::string_view text = t(text_of(asked.goal));
  if (asked.goal == ChallengeGoal::kills_type)
    return fill(text, t(name_of(asked.type)), asked.target);
  // Time goals are divided by 60: 300 is shown as 5.
  return fill(text, is_time(asked.goal) ? asked.target / 60 : asked.target);
}

Filled describe(const Challenge& challenge, ChallengeRule rule) {
  return fill(t(text_of(rule)), challenge.terms.most_coins);
}

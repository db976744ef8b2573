/*
 * Holds the texts of abilities, held items, boosts, wares and weathers against the values in their
 * rows, so that neither can change alone. For abilities and held items, `numbers_of` reads the
 * effects as a list of floats and `expect_true_sentence` compares them both ways with the numbers
 * in the sentence. Boosts and wares pass single values to `says`, which lets a factor of 1.2 be
 * told as 1.2, 120 or 20. Weathers are judged by where a type's name stands in the hint. Two tests
 * also look rows up by their id.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <utility>

#include "content/abilities.h"
#include "content/boosts.h"
#include "content/held_items.h"
#include "content/roles.h"
#include "content/wares.h"
#include "said.h"

namespace {

// Stands in for a member of whatever type. It is only used inside a `requires`, so the conversion
// needs no body.
struct Anything {
  template <class T>
  operator T() const;
};
// Converts to float and to nothing else: for a bool, an int or an enum the constraint fails, and
// with it the initialisation.
struct Number {
  template <std::same_as<float> T>
  operator T() const;
};

// Whether the member after so many others is a number.
template <class Effects, size_t... BEFORE>
constexpr bool is_number(std::index_sequence<BEFORE...>) {
  // With two numbers in BEFORE this asks whether `Effects{Anything(), Anything(), Number()}`
  // compiles, so whether the third member is a float. Past the last member there are too many
  // initialisers, which gives false instead of an error.
  return requires {
    Effects{(void(BEFORE), Anything())..., Number()};
  };
}
template <class Effects, size_t... MEMBERS>
constexpr size_t count_numbers(std::index_sequence<MEMBERS...>) {
  return (is_number<Effects>(std::make_index_sequence<MEMBERS>()) + ...);
}

template <class Effects>
std::vector<float> numbers_of(const Effects& effects) {
  // All floats must stand at the start of the struct, without a gap, and `trap_proof` must be the
  // first member after them. MOST_MEMBERS may exceed the real number of members, but a float
  // beyond it would not be counted.
  constexpr size_t COUNT = offsetof(Effects, trap_proof) / sizeof(float), MOST_MEMBERS = 80;
  static_assert(count_numbers<Effects>(std::make_index_sequence<MOST_MEMBERS>()) == COUNT,
                "Numbers stand before the flags, or they would be overlooked here.");
  std::vector<float> numbers(COUNT);
  std::memcpy(numbers.data(), &effects, COUNT * sizeof(float));
  return numbers;
}

// A sentence names every number by which its row differs from a row without effect, and no number
// that is neither in the row nor `known` to hold for all rows.
template <class Effects>
void expect_true_sentence(std::string_view sentence, const Effects& effects,
                          const std::vector<double>& known) {
  std::vector<double> said = numbers_said(sentence);
  std::vector<float> values = numbers_of(effects), plain = numbers_of(Effects{});
  // Only values that differ from a default row count as the row's own, so a member left at its
  // default need not be mentioned.
  std::vector<float> own;
  for (size_t i = 0; i < values.size(); ++i)
    if (values[i] != plain[i]) own.push_back(values[i]);
  for (float value : own)
    EXPECT_TRUE(std::ranges::any_of(said, [&](double n) { return says(n, value); }))
        << sentence << " keeps quiet about " << value;
  // A number in `known` has to match exactly, while the row's own values get the tolerance and the
  // readings of `says`.
  for (double n : said)
    EXPECT_TRUE(std::ranges::any_of(own, [&](float value) { return says(n, value); }) ||
                std::ranges::count(known, n))
        << sentence << " says " << n << ". If that holds for all rows, add it to `known`.";
}

}  // namespace

TEST(Abilities, SayWhatTheyDo) {
  for (const Ability& ability : ABILITIES)
    expect_true_sentence(ability.description, ability.fx,
                         {100 * PINCH_HEALTH, MOMENTUM_KILLS, HITBACK_SECONDS, 50, 1});
}

TEST(Abilities, AreFoundByTheirId) {
  // Comparing addresses also rules out two rows with the same id, as one lookup can return only
  // one of them.
  for (const Ability& ability : ABILITIES) EXPECT_EQ(&find_ability(ability.id), &ability);
  EXPECT_EQ(find_ability("").id, "allrounder");
}

TEST(HeldItems, SayWhatTheyDo) {
  for (int i = 0; i < HELD_ITEMS; ++i)
    expect_true_sentence(row_of(HeldItem(i)).description, row_of(HeldItem(i)).fx, {1});
}

TEST(Boosts, SayWhatALevelAdds) {
  // Stands for endless levels: the worth must come so close to its limit here that `says` accepts
  // it within 0.001.
  constexpr int NEARLY_ENDLESS = 100'000;
  for (int i = 0; i < BOOST_COUNT; ++i) {
    const BoostRow& row = row_of(Boost(i));
    const bool counts = row.boost == Boost::mult || row.boost == Boost::pierce;
    // For these two the text names the rounded worth of the first level, for the others the plain
    // step without its sign.
    const double first = counts ? std::round(worth_of(row.boost, 1)) : std::abs(row.each);
    const double limit =
        worth_of(row.boost, NEARLY_ENDLESS) + (row.boost == Boost::edge ? CRITICAL_DAMAGE : 0);
    std::string text(row.description);
    // `numbers_said` takes only a comma as the decimal sign and would read "0.9" as 0 and 9. A
    // full stop at the end of a sentence becomes a comma too, but without a digit behind it that
    // is ignored.
    std::ranges::replace(text, '.', ',');  // "0.9"
    const std::vector<double> said = numbers_said(text);
    ASSERT_FALSE(said.empty()) << text;
    EXPECT_TRUE(says(said.front(), first)) << text;
    // Only a text with the word "tope" has to name the limit, and as its last number.
    EXPECT_TRUE(text.find("tope") == text.npos || says(said.back(), limit)) << text;
  }
  for (int i = 0; i < SMALL_BONUS_COUNT; ++i) {
    const SmallBonusRow& row = row_of(SmallBonus(i));
    EXPECT_TRUE(says(numbers_said(row.text).at(0), row.each)) << row.text;
  }
}

TEST(Wares, SayWhatEachCopyAdds) {
  for (int i = 0; i < WARE_COUNT; ++i) {
    const WareRow& row = row_of(Ware(i));
    // For a step of 0, `says` would ask for a 0 or a 100 in the text.
    if (row.each == 0) continue;
    EXPECT_TRUE(std::ranges::any_of(numbers_said(row.description),
                                    [&](double n) { return says(n, row.each); }))
        << row.description << " keeps quiet about " << row.each;
  }
}

TEST(HeldItems, StandUnderTheirOwnId) {
  struct {
    HeldItem item;
    std::string_view id;
    Type only_for;
  } cases[] = {
      {HeldItem::tablescraps, "tablescraps", Type::none},
      {HeldItem::calmcenser, "calmcenser", Type::none},
      {HeldItem::bonecudgel, "bonecudgel", Type::none},
      {HeldItem::ti_fairy, "ti_fairy", Type::fairy},
      {HeldItem::mothdust, "mothdust", Type::bug},
  };
  for (auto& c : cases) {
    EXPECT_EQ(row_of(c.item).id, c.id);
    EXPECT_EQ(row_of(c.item).only_for, c.only_for);
    EXPECT_EQ(find_held_item(c.id), c.item);
  }
  EXPECT_EQ(find_held_item("stone"), HeldItem::none);
  EXPECT_EQ(row_of(HeldItem::sparkbauble).family, &Roles::sparkbauble);
  EXPECT_EQ(row_of(HeldItem::bonecudgel).family, &Roles::bonecudgel);

  // Together the two loops show that each type has exactly one item bound to it: the first refuses
  // a second item for a type, the last finds types without one.
  EnumSet<Type> bound;
  for (int i = 0; i < HELD_ITEMS; ++i)
    if (Type type = row_of(HeldItem(i)).only_for; type != Type::none) {
      EXPECT_FALSE(bound.has(type));
      bound.add(type);
      EXPECT_EQ(row_of(HeldItem(i)).fx.of, type);
    }
  for (int t = 0; t < TYPE_COUNT; ++t) EXPECT_TRUE(bound.has(Type(t))) << id_of(Type(t));
}

TEST(Weather, DoesWhatItsHintSays) {
  for (int w = 0; w < int(Weather::none); ++w) {
    const WeatherRow& row = row_of(Weather(w));
    // Types named before these words are the strengthened ones, those named after them are not. If
    // a type is missing from the hint its position is `npos`, the largest value, so it never
    // counts as strengthened.
    const size_t strengthened = row.hint.find("se potencia");
    const bool hurts = row.hint.find("el resto sufre") != row.hint.npos;
    for (int t = 0; t < TYPE_COUNT; ++t) {
      const Type type = Type(t);
      const size_t named = row.hint.find(name_of(type));
      const float factor = weather_factor(row.weather, type, 1);
      if (named != row.hint.npos) {
        EXPECT_EQ(factor > 1, named < strengthened) << row.id << " " << id_of(type);
      }
      // Only where the hint says that the rest suffers may there be safe types, and these must be
      // just the strengthened ones.
      EXPECT_EQ(row.safe.has(type), hurts && named < strengthened) << row.id << " " << id_of(type);
      // At half strength the factor lies halfway between 1 and its full value: 1.5 becomes 1.25.
      EXPECT_FLOAT_EQ(weather_factor(row.weather, type, 0.5f), (1 + factor) / 2);
    }
  }
}

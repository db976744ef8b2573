/*
 * The table of all menu pages, with lookups by id and by name. Rows sit at the index of their
 * `PageId`, which the check below enforces while compiling, so `row_of` can index directly instead
 * of searching.
 */
#include "menu/page.h"

namespace {

using enum PageId;
// The main page shows their buttons in this order.
constexpr PageRow PAGES[] = {
    {main, "main", main, make_main_page},
    {personality_test, "test", personality_test, make_personality_test},
    {modes, "modes", main, make_modes_page, "Jugar", "flag"},
    {challenges, "challenges", modes, make_challenges_page},
    {dex, "dex", main, make_dex_page, "Vorlan", "ball"},
    {upgrades, "upgrades", main, make_upgrades_page, "Mejoras", "up"},
    {gacha, "gacha", main, make_gacha_page, "Gacha", "ballGild"},
    {capsules, "capsules", main, make_capsule_page, "Scrivel Dozodaro", "capsule_coin"},
    {goals, "goals", main, make_goals_page, "Misiones y logros", "trophy"},
    {profile, "profile", main, make_profile_page},
    {lexicon, "lexicon", main, make_lexicon_page, "Léxico", "book"},
    {settings, "settings", main, make_settings_page, "Ajustes", "gear"},
    {news, "news", main, make_news_page},
    {support, "support", main, make_support_page},
};
static_assert(
    [] {
      // Comes first, so that the loop can't read past a table that is too short.
      if (std::size(PAGES) != size_t(PAGE_COUNT)) return false;
      for (int i = 0; i < PAGE_COUNT; ++i)
        if (PAGES[i].id != PageId(i)) return false;
      return true;
    }(),
    "Give each page its row here, in the order of `PageId`. `PAGE_COUNT` names the last one.");

}  // namespace

std::span<const PageRow> all_pages() {
  return PAGES;
}

const PageRow& row_of(PageId page) {
  // Relies on a real page id; there is no range check.
  return PAGES[size_t(page)];
}

// Compares whole names, case included, and gives an empty optional for an unknown one.
std::optional<PageId> find_page(std::string_view name) {
  for (const PageRow& row : PAGES)
    if (row.name == name) return row.id;
  return {};
}

#include "menu/chal_page.h"
#include "menu/dex_page.h"
#include "menu/dozodaro_page.h"
#include "menu/gacha_page.h"
#include "menu/goals_page.h"
#include "menu/lexicon_page.h"
#include "menu/main_page.h"
#include "menu/modes_page.h"
#include "menu/news_page.h"
#include "menu/page.h"
#include "menu/personality_test.h"
#include "menu/profile_page.h"
#include "menu/settings_page.h"
#include "menu/support_page.h"
#include "menu/up_page.h"

// All pages of the menu. A new one gets its header above and its class in its row.

namespace {

template <class T>
std::unique_ptr<Page> a(Menu& menu) {
  return std::make_unique<T>(menu);
}

using enum PageId;
constexpr PageRow PAGES[] = {
    {main, "main", main, a<MainPage>},
    {personality_test, "test", personality_test, a<PersonalityTest>},
    {dex, "dex", main, a<DexPage>},
    {modes, "modes", main, a<ModesPage>},
    {chal, "chal", modes, a<ChalPage>},
    {up, "up", main, a<UpgradePage>},
    {gacha, "gacha", main, a<GachaPage>},
    {dozodaro, "dozodaro", main, a<DozodaroPage>},
    {goals, "goals", main, a<GoalsPage>},
    {profile, "profile", main, a<ProfilePage>},
    {lexicon, "lexicon", main, a<LexiconPage>},
    {settings, "settings", main, a<SettingsPage>},
    {news, "news", main, a<NewsPage>},
    {support, "support", main, a<SupportPage>},
};
static_assert([] {
  for (int i = 0; i < PAGE_COUNT; ++i)
    if (PAGES[i].id != PageId(i)) return false;
  return std::size(PAGES) == size_t(PAGE_COUNT);
}());

}  // namespace

const PageRow& row_of(PageId page) {
  return PAGES[size_t(page)];
}

std::optional<PageId> find_page(std::string_view name) {
  for (const PageRow& row : PAGES)
    if (row.name == name) return row.id;
  return {};
}

bool has_page(PageId page) {
  return row_of(page).make != nullptr;
}

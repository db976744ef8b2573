/*
 * Lays out the start screen and keeps it in step with the saved progress. build makes the frame
 * once, with credits, buttons and two panels that can be refilled. show brings achievements,
 * missions and the selected species up to date, then refills the panels from them, and a new day
 * does the same. Title and creature card are members that step animates, so their state outlasts a
 * refill.
 */
#include <utility>

#include "content/achievements.h"
#include "content/release.h"
#include "content/species.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/type_names.h"
#include "menu/creature_card.h"
#include "menu/garland.h"
#include "menu/menu.h"
#include "menu/tag_lines.h"
#include "menu/title.h"
#include "progress/achievements.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/missions.h"
#include "progress/save.h"

namespace {

// The main page: the title, the player's creature, and the main menu.
class MainPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void new_day() override { show(); }
  void step(float dt) override;
  std::string_view first_focus() const override { return last_used_; }

 private:
  void fill_left(Control& in);
  void fill_buttons(Control& in);
  void fill_creature_name(Control& in);
  void fill_records(Control& in);
  void go(const PageRow& page);

  Title title_;
  CreatureCard creature_card_;
  // Chosen once in build, so that a refill shows the same line again.
  int tag_line_ = 0, halloween_tag_line_ = 0;
  // Has to match a page's name, which is the key of its button in fill_buttons.
  std::string_view last_used_ = "modes";  // the page opened last; its button gets the focus back
  // build sets left_ and records_; card_ and name_ are replaced whenever left_ is refilled.
  Control *left_ = nullptr, *card_ = nullptr, *name_ = nullptr, *records_ = nullptr;
};

constexpr float CREDITS_WIDTH = 160, LEFT_WIDTH = 420, TITLE_HEIGHT = 262, CARD_HEIGHT = 206;

// The goals also tell how many rewards are waiting.
Caption text_of(const PageRow& page) {
  if (page.id != PageId::goals) return page.button;
  // Counts when the caption is asked for, not when the button is made: three waiting rewards add
  // "(3)", none leaves the plain text.
  return [&page] {
    const int ready = claimable_missions();
    return ready ? Caption("%s  (%d)", t(page.button), ready) : page.button;
  };
}

// Two slanted stripes at the right end of a button.
void draw_stripes(Canvas& canvas, const Rect& r) {
  constexpr float STEP = 3, ROWS = 7;
  // Seven rows of 3 units, centred and then raised by 2. Each row begins 2 units further left than
  // the one above, so the stripes lean to the right at the top.
  const Vec2 at{r.right() - 46, r.centre().y - ROWS * STEP / 2 - 2};
  for (float x : {0.f, 14.f})
    for (float row = 0; row < ROWS; ++row)
      canvas.box(canvas.snap({at.x + x + (ROWS - row) * 2, at.y + row * STEP, 5, STEP}),
                 Colour(1, 1, 1, 0.22f));
}

// The chosen title; empty if this version doesn't know it.
std::string_view chosen_title() {
  // The result refers to the achievement's own text, not to the saved one.
  for (const Achievement& achievement : all_achievements())
    if (!achievement.title.empty() && achievement.title == saved().title) return achievement.title;
  return {};
}

}  // namespace

void MainPage::build(Control& in) {
  tag_line_ = menu_.random().below(int(std::size(TAG_LINES)));
  halloween_tag_line_ = menu_.random().below(int(std::size(HALLOWEEN_TAG_LINES)));
  // name_ and records_ are set only further down or by a fill; this works because the lambda reads
  // them when it paints.
  drawn(in, [this](Canvas& canvas, const Rect&) {
    if (menu_.shows_toast()) return;  // which stands in its place
    // The title's plate if there is one, otherwise the row with the creature's name.
    const Control& lowest = name_->child(name_->count() - 1);
    draw_medallion(canvas, lowest.rect().right(), records_->rect().x);
  });
  Control& credits = column(in, 0).anchor(0, 1).pad(0, 0, 0, 30).least(CREDITS_WIDTH, 0);
  label(credits, "Del equipo de Brambleroam", 18).colour(Colour(0xffe9a8)).outlined(2).wrap();
  label(credits, {"Versión %s", release().version}, 18).colour(SECOND_TEXT).outlined(2);
  Control& all = row(in, 14);
  left_ = &column(all, 4).pack(0.5f).grow().filled_by([this](Control& left) { fill_left(left); });
  Control& right = column(all, 8).pack(0.5f).least(390, 0);
  fill_buttons(column(right, 6).look(theme().frame).pad(14, 12));
  records_ = &column(right, 2).look(theme().panel).pad(16, 8).filled_by([this](Control& panel) {
    fill_records(panel);
  });
  tufts_of_screen(in);
}

void MainPage::fill_left(Control& in) {
  // With a narrow view or large text, the left column keeps 160 units free, the least width of the
  // credits.
  const bool is_tight = menu_.is_narrow() || ui_context().text_size > 1;
  in.pad(is_tight ? CREDITS_WIDTH : 0, 0, 0, 0);  // for the credits
  drawn(in, [this](Canvas& canvas, const Rect& r) {
    title_.draw(canvas, r, saved().settings.halloween);
  }).least(LEFT_WIDTH, TITLE_HEIGHT);
  const bool halloween = saved().settings.halloween;
  label(in, halloween ? HALLOWEEN_TAG_LINES[halloween_tag_line_] : TAG_LINES[tag_line_], 20)
      .colour(halloween ? Colour(0xffc27a) : Colour(0xffffff))
      .outlined(2)
      .align(Align::centre);
  card_ = &stack(in)
               .look({.fill = theme().panel.fill,
                      .border = GOLD_TEXT,
                      .width = 4,
                      .radius = 12,
                      .outline = 3,
                      .shadow = 5})
               .pad(4)
               .least(LEFT_WIDTH, CARD_HEIGHT)
               .anchor(0.5f, 0);
  // Draws the member creature_card_, which show must have given a species.
  drawn(*card_, [this](Canvas& canvas, const Rect& r) { creature_card_.draw(canvas, r); });
  name_ = &column(in, 6).anchor(0.5f, 0);
  fill_creature_name(*name_);
}

void MainPage::fill_creature_name(Control& in) {
  const Species& species = selected_species();
  Control& name = row(in, 8).look(theme().pill).pad(18, 6).least(LEFT_WIDTH, 0);
  with_icon(stack(name), icon("ball"), 32);
  label(name, {"%s · %s", species.name, type_names(species)}, 24).align(Align::centre).grow();
  // A species may have Type::none among its types; that gets no icon.
  for (Type type : species.types)
    if (type != Type::none) with_icon(stack(name), icon_of(type), 32);
  if (std::string_view title = chosen_title(); !title.empty())
    label(in, std::string(title), 20)
        .look({.fill = Colour(0x3a2606),
               .border = GOLD_TEXT,
               .width = 2,
               .radius = 6,
               .outline = 2,
               .shadow = 3})
        .colour(GOLD_TEXT)
        .pad(24, 6)
        .anchor(0.5f, 0);
}

void MainPage::fill_buttons(Control& in) {
  // Counts only the pages that get a button, so those without one leave no gap in the sequence
  // passed to rise.
  int turn = 0;
  for (const PageRow& page : all_pages()) {
    if (!page.button) continue;
    // The caption of the goals can grow by a count, so it gets smaller letters and no stripes at
    // its right end.
    const bool is_long = page.id == PageId::goals;
    // The lambda holds a reference to the row, so the rows of all_pages() must outlive the
    // buttons.
    Control& entry = button(in, text_of(page), [this, &page] { go(page); })
                         .align(Align::left)
                         .size(is_long ? 20 : 24)
                         .pad(18, 4)
                         .least(0, 54)
                         .key(std::string(page.name))
                         .rise(turn++);
    with_icon(entry, icon(page.icon), 32);
    if (page.id == PageId::modes) entry.look(theme().main_button);
    if (!is_long) drawn(entry, draw_stripes);
  }
}

void MainPage::fill_records(Control& in) {
  const Stats& stats = saved().stats;
  const int best = stats[Stat::best_time];
  auto line = [&](const char* sign, const Caption& text) {
    with_icon(label(in, text, 18), icon(sign), 26);
  };
  // The best time is split into minutes and seconds: 125 is shown as 2:05.
  line("clock",
       {"Partidas %d · Mejor tiempo %d:%02d", grouped(stats[Stat::runs]), best / 60, best % 60});
  line("crown", {"Mejor nivel %d · Derrotados %s", grouped(stats[Stat::best_level]),
                 grouped(stats[Stat::kills])});
  line("ball", {"Vorlan %d / %d", owned_count(), int(all_species().size())});
}

void MainPage::go(const PageRow& page) {
  // Noted before leaving, so that first_focus returns this button when the page is shown again.
  last_used_ = page.name;
  menu_.go_to(page.id);
}

void MainPage::show() {
  // These three come first, because everything below shows what they may change; selected_species
  // in particular is read after select_owned_species.
  check_achievements();
  renew_missions();
  select_owned_species();
  const Species& species = selected_species();
  creature_card_.show(species, shows_shiny(species));
  left_->refill();
  records_->refill();
  // The exchange sets the earned coins to 0, so that showing the page again, as on a new day,
  // doesn't bring them twice. It follows the refill of left_, which replaces card_.
  menu_.bring_coins(std::exchange(handover().earned_coins, 0), card_->rect().centre());
}

void MainPage::step(float dt) {
  title_.step(dt);
  creature_card_.step(dt);
}

std::unique_ptr<Page> make_main_page(Menu& menu) {
  return std::make_unique<MainPage>(menu);
}

/*
 * Lists challenges in tabs and starts a run from a card's button. build() makes the fixed frame
 * and a column whose contents come from fill(); show() refills that column. So a change of tab or
 * filter just sets a member and calls show(), and fill() builds the whole page anew from those
 * members. The text and picture of a card are made when it comes into view, so its height is
 * computed beforehand, from the number of its lines. The functions before the page's methods paint
 * that picture and lay out that text.
 */
#include <algorithm>
#include <optional>

#include "content/challenges.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/ui/values.h"
#include "kit/challenge_texts.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/panes.h"
#include "kit/theme.h"
#include "menu/garland.h"
#include "menu/menu.h"
#include "menu/onlookers.h"
#include "menu/play_entries.h"
#include "progress/challenges.h"
#include "progress/collection.h"
#include "progress/period.h"
#include "progress/run_setup.h"
#include "progress/save.h"
#include "stage/biomes.h"
#include "stage/ground_painter.h"
#include "stage/portrait.h"

namespace {

// The ten-minute challenges: the hundred permanent ones, those of the day and those of the week.
class ChallengesPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void select_tab(int tab) override;
  void show() override;
  void new_day() override { show(); }
  std::string_view first_focus() const override { return first_; }

 private:
  void fill(Control& in);
  void add_levels(Control& in);
  void add_card(Control& in, const Challenge& challenge, const ChallengeInstance& played);

  // The tab and the filter outlive a refill, because fill() reads them to decide what to build.
  ChallengeTab tab_ = ChallengeTab::permanent;
  std::optional<ChallengeLevel> level_;  // the filter, if any
  // Holds the key of the chosen tab until a card that can be played replaces it, see add_card().
  // first_focus() returns a view of this string, so the view is good until the next fill().
  std::string first_;                    // key of the initial focus
  // Set by build() and without a value before that, so build() must run before show().
  Scroll* list_;
};

struct TabRow {
  ChallengeTab tab;
  const char *key, *name;
};
// Read in two ways: fill() walks the rows to make the chips, and TABS[tab_] looks one up by its
// tab. The second works while the rows stand in the order of the enum, which the assertion below
// checks.
constexpr EnumArray<ChallengeTab, TabRow, CHALLENGE_TAB_COUNT> TABS = {
    {{ChallengeTab::permanent, "permanent", "Permanentes"},
     {ChallengeTab::daily, "daily", "Diarios"},
     {ChallengeTab::weekly, "weekly", "Semanales"}}};
static_assert(in_order(TABS, &TabRow::tab));

constexpr Colour PALE{0x9fd0ff}, GOLD{0xffd23f}, ORANGE{0xffa83d}, GREY{0x7d86a6};
constexpr Colour CARD{0x0f2268}, CARD_EDGE{0x0b1a55}, LOCKED_CARD{0x2a2a44};
// MIN_HEIGHT is the least that height_of() returns, so that a card with a single line still has
// room for its picture.
constexpr float SCENE_WIDTH = 152, MIN_HEIGHT = 104;

// Works on a copy of the theme's style, so the main buttons elsewhere keep their stars.
Style chosen_button() {
  Style gold = theme().main_button;
  gold.stars = false;
  return gold;
}

Control& chip(Control& in, Caption text, float width, float height, bool chosen, Callback press) {
  Control& made = button(in, std::move(text), std::move(press)).size(20).least(width, height);
  return chosen ? made.look(chosen_button()) : made;
}

// Takes a function instead of a number, so the amount is read when the label computes its caption.
// The text is a little smaller than the icon: 27.2 for a size of 32.
Control& coins(Control& in, std::function<int()> count, bool gold, float size) {
  return with_icon(label(
                       in, [count] { return Caption("×%d", grouped(count())); }, 0.85f * size),
                   icon(gold ? "gold_capsule_coin" : "capsule_coin"), size)
      .colour(gold ? GOLD : PALE)
      .anchor(FILL, 0.5f);
}

// ---- The picture of a card

const char* sign_of(ChallengeGoal goal) {
  using enum ChallengeGoal;
  // Goals that mean much the same to the player share a sign. A goal without a case here gets the
  // fist, so a new one compiles without a sign of its own.
  switch (goal) {
    case survive:
    case survive_full:
    case minutes_walked:
      return "clock";
    case nodmg:
    case dodges:
    case surround:
      return "shield";
    case elites:
    case bosses:
    case boss_clean:
    case legend:
      return "m_rush";
    case crits:
    case double_hits:
      return "doublestrike";
    case kills_status:
    case burn_n:
    case poison_n:
    case freeze_n:
    case para_n:
    case infat_n:
    case kinds:
    case kills_cc:
    case multi_status_n:
      return "exploitglove";
    case evolves:
    case upgrades:
    case milestones:
      return "up";
    case bonded:
    case fused:
    case kills_after_fusion:
      return "bond";
    case kills_proj:
    case pierce3:
      return "pierce";
    case kills_aoe:
      return "bomb";
    case kills_type:
    case types_10:
    case types_20:
      return "m_type";
    case lifesteal:
      return "heart";
    case coins:
    case coins_end:
    case slot_buys:
      return "coin";
    case loot:
      return "chest";
    case capsules:
    case new_move:
      return "capsule_coin";
    case waves:
    case outbreak_kills:
      return "m_horde";
    case equipped:
    case slots6:
    case moves_used:
    case moves_20:
    case compat_kills:
      return "cards";
    default:
      return "fist";
  }
}

// Paints a piece of open terrain, as high as the highest card.
Pixels paint_ground(std::string_view theme) {
  constexpr int WIDTH = 4, HEIGHT = 5, MAX_X = 60;  // tiles
  Ground ground(7);
  // The search below moves right one tile at a time until the ground is open. The corners it
  // passes lie one tile outside the painted piece: from column 0 it checks (-1, -1) to (4, 5),
  // while columns 0 to 3 and rows 0 to 4 are painted. If no place is open, it stops at column 60
  // and paints what is there.
  ground.set_biome(biome_of(theme), true);
  int from = 0;
  while (from < MAX_X && !ground.is_floor({from - 1, -1}, {from + WIDTH, HEIGHT})) ++from;
  Pixels painted(WIDTH * TILE_PIXELS, HEIGHT * TILE_PIXELS);
  for (int y = 0; y < HEIGHT; ++y)
    for (int x = 0; x < WIDTH; ++x)
      paint_tile(painted, x * TILE_PIXELS, y * TILE_PIXELS, ground, {from + x, y});
  return painted;
}

const Picture& ground_of(ChallengeLevel level) {
  // Indexed by the number of the level, so a new level needs a theme here, at the same position as
  // in the enum.
  constexpr std::string_view THEMES[] = {"normal", "water", "ground", "psychic"};
  static std::array<Picture, std::size(THEMES)> painted;
  Picture& found = painted[size_t(level)];
  // A width of zero marks a ground that hasn't been painted yet. Each is painted once, at its
  // first use, and the static array keeps it, so the returned reference stays valid.
  if (!found.w()) found.replace(paint_ground(THEMES[size_t(level)]));
  return found;
}

// The remainder gives a challenge the same guest each time while the list stays the same: with 12
// species, number 37 gets the one at index 1. The list must not be empty.
const Species& guest_of(const Challenge& challenge) {
  const std::vector<int>& all = roles().menu_backdrop;
  return playable_species(all[size_t(challenge.id) % all.size()]);
}

void draw_scene(Canvas& canvas, const Rect& r, const Challenge& challenge, const Creature& guest,
                bool paid) {
  constexpr float PIXEL = 2, SIGN_SIZE = 48;
  static const PictureId SEAL = picture_id("assets/ui/seal.png");
  // The feet stand 34 units below the middle: at 86 where the scene is 104 high. The creature, the
  // sign and its shadow are all placed from this line, so they stay together on higher cards.
  const float foot = std::round(r.h / 2) + 34;
  canvas.push_view(r);
  canvas.picture(ground_of(challenge.level), {0, 0}, {}, PIXEL);
  canvas.raise();
  canvas.box(canvas.snap({r.w - 60, foot - 4, 36, 6}), Colour(0, 0, 0, 0.2f));
  draw_standing(canvas, guest, {54, foot}, {100, foot}, PIXEL);
  draw_icon(canvas, icon(sign_of(challenge.all[0].goal)), {r.w - 42, foot - 34}, SIGN_SIZE);
  const Picture* seal = picture(SEAL);
  // Without a loaded picture the seal is left out of this frame.
  if (paid && seal) canvas.picture(*seal, {r.w - 44, foot - 30}, {}, 3);
  // The veil comes after the creature, the sign and the seal, so it dims them all. The stripe in
  // the level's colour is drawn after the veil and keeps its full colour.
  if (challenge.is_locked()) {
    canvas.raise();
    canvas.box({0, 0, r.w, r.h}, LOCKED_CARD.alpha(0.7f));
  }
  canvas.box({r.w - 3, 0, 3, r.h}, colour_of(challenge.level));
  canvas.pop_view();
}

// Computed without building the card.
float height_of(const Challenge& challenge) {
  // These follow the sizes and gaps in add_text() and must change with them. Each condition and
  // each rule counts as one line. At a text size of 1, three lines give 46 + 75 + 12 = 133, while
  // one line gives 83, which is raised to 104. The text size scales the text but neither the
  // padding nor the minimum.
  constexpr float HEAD_HEIGHT = 46, LINE_HEIGHT = 25, PADDING = 12;
  const int lines = int(challenge.asks().size()) + challenge.terms.rules.size();
  return std::max(MIN_HEIGHT,
                  (HEAD_HEIGHT + LINE_HEIGHT * float(lines)) * ui_context().text_size + PADDING);
}

void add_text(Control& in, const Challenge& challenge, bool paid) {
  Control& both = row(in, 14);
  // The guest is made once and kept in the function, not made again for each frame. The challenge
  // is held by reference, so it must outlive the card.
  drawn(both, [&challenge, paid, guest = make_creature(guest_of(challenge))](Canvas& canvas,
                                                                             const Rect& r) {
    draw_scene(canvas, r, challenge, guest, paid);
  }).least(SCENE_WIDTH, 0);
  Control& texts = column(both, 2).pack(0.5f).grow();
  Control& head = row(texts, 10);
  label(head, {"#%03d", challenge.id}, 18).colour(GREY).anchor(FILL, 0.5f);
  const bool locked = challenge.is_locked();
  label(head, std::string(challenge.title), 26).colour(locked ? GREY : Colour{}).anchor(FILL, 0.5f);
  pill(head, std::string(name_of(challenge.level)), colour_of(challenge.level));
  // A locked challenge shows its lines in grey, whatever colour is asked for.
  auto add = [&](std::string text, Colour colour) {
    label(texts, std::move(text), 18).raw().colour(locked ? GREY : colour);
  };
  for (const Asked& asked : challenge.asks()) add("• " + std::string(describe(asked)), PALE);
  for (ChallengeRule rule : challenge.terms.rules)
    add("⚠ " + std::string(describe(challenge, rule)), ORANGE);
}

}  // namespace

void ChallengesPage::build(Control& in) {
  add_onlookers(in, 1);
  Control& frame = column(in).look(theme().frame).pad(16, 12, 10, 12);
  list_ = &scroll(frame, 10);
  list_->fade_into(theme().frame).grow();
  // Must remain the first child of the list, because show() refills child(0).
  column(*list_, 10).pad(4, 4, 36, 16).filled_by([this](Control& all) { fill(all); });
}

void ChallengesPage::select_tab(int tab) {
  // Nothing is rebuilt here: the tab appears at the next show(). The number must be that of a
  // ChallengeTab, as it is converted without a check.
  tab_ = ChallengeTab(tab);
}

void ChallengesPage::show() {
  list_->child(0).refill();
}

void ChallengesPage::fill(Control& in) {
  Control& head = row(in, 22);
  label(head, "Retos de 10 minutos", 33).colour(GOLD_TEXT).outlined(2);
  vine(head);
  coins(
      head, [] { return saved().capsule_coins; }, false, 32);
  coins(
      head, [] { return saved().gold_capsule_coins; }, true, 32);

  Control& tabs = flow(in, 8);
  tabs.on_move([this, &tabs](Press press) { return menu_.ui().move_in_row(press, tabs); });
  // The press handlers keep a reference to the row, which is good because TABS lives as long as
  // the program.
  for (const TabRow& row : TABS)
    chip(tabs, row.name, 190, 48, tab_ == row.tab, [this, &row] {
      tab_ = row.tab;
      show();
    }).key(row.key);
  // Must come before the cards are added: add_card() takes this key as the sign that no card has
  // claimed the focus yet.
  first_ = TABS[tab_].key;
  label(in, std::string(rules_of(Mode::chal)[0]), 18).colour(PALE).wrap();

  if (tab_ == ChallengeTab::permanent) {
    add_levels(in);
    for (const Challenge& one : all_challenges())
      if (!level_ || one.level == *level_) add_card(in, one, permanent(one));
    return;
  }
  // The filter by level doesn't apply to the cards of the day or the week. It keeps its value,
  // though, and works again when the player returns to the permanent ones.
  const bool weekly = tab_ == ChallengeTab::weekly;
  // The period is copied into the function, since the local variables are gone when the label asks
  // for its caption later.
  auto renewed = [period = weekly ? Period::week : Period::day] {
    return Caption("Se renuevan en %s", short_time(seconds_left(period)));
  };
  label(in, renewed, 20).colour(GOLD_TEXT);
  for (const ChallengeInstance& one : weekly ? weekly_challenges() : daily_challenges())
    add_card(in, *find_challenge(one.id), one);
}

void ChallengesPage::add_levels(Control& in) {
  Control& line = row(in, 16);
  Control& levels = flow(line, 8).grow();
  levels.on_move([this, &levels](Press press) { return menu_.ui().move_in_row(press, levels); });
  auto add = [&](Caption text, std::optional<ChallengeLevel> level) {
    chip(levels, text, 130, 48, level_ == level, [this, level] {
      level_ = level;
      show();
    }).key("level" + std::to_string(level ? int(*level) : -1));
  };
  add("Todos", {});
  using enum ChallengeLevel;
  for (ChallengeLevel level : {easy, normal, hard, expert}) add(std::string(name_of(level)), level);
  // Both numbers cover the permanent challenges of every level, whatever the filter: 25 paid of
  // 100 fill a quarter of the bar.
  const int paid = permanent_challenges_paid();
  Control& done = column(line, 4).anchor(FILL, 0.5f);
  const int all = int(all_challenges().size());
  label(done, {"Completados: %d / %d", paid, all}, 20).colour(PALE);
  bar(done, float(paid) / float(all), Colour(0x5fe08a)).least(220, 10);
}

void ChallengesPage::add_card(Control& in, const Challenge& challenge,
                              const ChallengeInstance& played) {
  // The coin, the frame's width and its colour come from the instance, not from the challenge. A
  // locked card keeps its plain edge even if its coin is gold.
  const bool paid = is_paid(played), locked = challenge.is_locked(), gold = played.gold;
  Control& card = row(in, 12)
                      .look({.fill = locked ? LOCKED_CARD : in_theme(CARD),
                             .border = gold && !locked ? GOLD : in_theme(CARD_EDGE),
                             .width = gold ? 3.f : 2.f,
                             .radius = 8,
                             .outline = 2,
                             .shadow = 4})
                      .pad(3, 3, 16, 3)
                      .least(0, height_of(challenge));
  card.on_move([this, &card](Press press) { return menu_.ui().move_in_row(press, card); });
  // The row already has its computed height, so the list can be laid out and scrolled before this
  // part is filled.
  stack(card).grow().when_seen(
      [&challenge, paid](Control& place) { add_text(place, challenge, paid); });
  Control& right = column(card, 8).pack(0.5f).least(190, 0);
  coins(
      right, [] { return 1; }, played.gold, 26)
      .anchor(0.5f, FILL);
  // Being paid goes before being locked, so a challenge that is both reads "Reclamado". Either one
  // turns the button off.
  button(right,
         paid     ? "Reclamado"
         : locked ? "Próximamente"
                  : "Jugar",
         [this, played] {
           // Starts from the player's choices for this mode and replaces what the challenge
           // decides. The handler holds its own copy of the instance, so it doesn't depend on the
           // list that the card was made from.
           RunSetup setup = chosen_setup(Mode::chal);
           setup.modifiers = {};  // challenges have their own rules
           setup.challenge = played;
           menu_.start_run(setup);
         })
      .off(paid || locked)
      .size(20)
      .least(180, 48)
      .key(played.key);
  // Fingers want to see the list from its top.
  if (!paid && !locked && first_ == TABS[tab_].key && menu_.ui().shows_focus()) first_ = played.key;
}

// The class is local to this file, so the rest of the menu gets the page through this function.
std::unique_ptr<Page> make_challenges_page(Menu& menu) {
  return std::make_unique<ChallengesPage>(menu);
}

/*
 * Builds the page where a game mode is picked, explained and started, with chosen_ as the state
 * the rest of it follows. build() sets up the controls once and hands most of them a filler;
 * show() and later changes rerun those fillers through refill(). Focusing or pressing a tile goes
 * through choose() to refresh(), which rebuilds title, rules and options, switches which panels
 * are visible and tells the preview what to show. Options write to the save or to the modifier
 * choice and then update the page. The row ids from the entry table double as control keys, so
 * focus moves and restyling find a tile by the same string it was given.
 */
#include <algorithm>

#include "content/modifiers.h"
#include "content/species.h"
#include "content/tiers.h"
#include "engine/ui/scroll.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "menu/garland.h"
#include "menu/menu.h"
#include "menu/mode_preview.h"
#include "menu/modifier_chart.h"
#include "menu/onlookers.h"
#include "menu/picking.h"
#include "menu/play_entries.h"
#include "progress/challenges.h"
#include "progress/collection.h"
#include "progress/daily.h"
#include "progress/handover.h"
#include "progress/period.h"
#include "progress/save.h"
#include "progress/tower.h"

namespace {

// The play page: a list of game modes, and the rules, preview, options and start button of the
// selected one.
class ModesPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  // The daily entry and the countdowns depend on the date, so the same rebuild that follows a
  // selection is enough here.
  void new_day() override { refresh(); }
  void step(float dt) override;
  // The id is also the tile's key, so the focus starts on the selected mode, where choose()
  // returns without rebuilding anything.
  std::string_view first_focus() const override { return row_of(chosen_).id; }

 private:
  void build_list(Control& in);
  void build_details(Control& in);
  void add_tile(Control& in, PlayEntry entry);
  void choose(PlayEntry entry);
  void refresh();
  void fill_rules(Control& in);
  Caption description() const;  // text below the preview: records and choices

  void fill_options(Control& in);
  void add_option(Control& in, Caption text, Callback press);
  void add_start_floor(Control& in);
  void add_picker(Control& in, Caption text, Caption hint, Picking picking);
  void add_modifiers(Control& in);

  void go_on_from_list();
  bool move_in_list(PlayEntry from, Press press);
  bool move_among_modifiers(int at, Press press);
  bool move_among_details(Press press);
  bool can_play() const;
  void play();

  PlayEntry chosen_ = PlayEntry::normal;
  // Empty means the general hint is shown; refresh() clears it, so an explanation doesn't outlast
  // a change of mode.
  std::optional<Modifier> explained_;  // the modifier whose explanation is shown
  std::unique_ptr<ModePreview> preview_;
  // Non-owning pointers into the control tree, set in build(); the other methods rely on that
  // having run first.
  Control *tiles_, *title_, *rules_, *scene_, *tag_, *chart_, *description_, *options_, *play_;
  Scroll* list_;
};

constexpr float LIST_WIDTH = 390;
constexpr Colour PAPER{0xefdcb4}, PAPER_EDGE{0xb98f56}, PAPER_TEXT{0x4a2f1b}, PAPER_DOT{0xa8573a};
// Integer division: a last stretch shorter than FLOORS_PER_RELIC adds no relic to the total.
constexpr int MAX_RELICS = TOWER_FLOORS / FLOORS_PER_RELIC;
constexpr int MODIFIER_COLUMNS = 2;

// A tile of the list, with leaves growing on the selected one.
struct ModeTile : Control {
  ModeTile(PlayEntry own, const PlayEntry& chosen) : entry(own), chosen_entry(chosen) {}
  PlayEntry entry;
  // A reference to the page's chosen_ rather than a copy, so the leaves move to the new selection
  // without the tile being told. The page must therefore outlive its tiles.
  const PlayEntry& chosen_entry;

  void paint_above(Canvas& canvas) const override {
    if (entry == chosen_entry) draw_leaves(canvas, rect());
  }
};

// Called when a tile is made and again on each refresh, so both branches set the look: a tile that
// loses the selection has to get its plain style back.
void dress(Control& tile, bool chosen) {
  Style gold = theme().main_button;
  // A change to the local copy; the theme's own main button keeps its stars.
  gold.stars = false;  // they belong to the main action
  chosen ? tile.look(gold) : tile.look(theme().button);
}

Control& sized_ribbon(Control& in, const char* sign, float icon_size, Caption text, float size) {
  return with_icon(label(in, std::move(text), size), icon(sign), icon_size)
      .look(theme().ribbon)
      .pad(10, 4, 24, 4);
}

// A seed that glows while the switch is on.
void add_lamp(Control& button) {
  auto draw = [&button, seed = picture_id("assets/ui/kernel.png")](Canvas& canvas, const Rect& r) {
    constexpr float PIXEL = 2;
    constexpr Colour WARM{0xffc04a}, SLATE{0.35f, 0.42f, 0.55f, 0.55f};
    const Picture* shown = picture(seed);
    if (!shown) return;
    if (button.is_on())
      for (float radius : {18.f, 14.f}) canvas.disc(r.centre(), radius, WARM.alpha(0.22f));
    Look look;
    if (!button.is_on()) look.tint = SLATE;
    canvas.picture(*shown, r.centre(), {4, 5}, PIXEL, 0, look);
  };
  drawn(button, draw).least(36, 36).anchor(1, 0.5f);
}

// The modifiers also tell how many are on: they change every run until they are switched off.
Caption title_of(PlayEntry entry) {
  // Copied into a string so that the returned caption owns its text.
  const std::string title(row_of(entry).title);
  if (entry != PlayEntry::mods) return title;
  // A callable instead of fixed text: the count is read whenever the caption is evaluated. With
  // three modifiers on, the title is followed by "(3)"; with none, it stands alone.
  return [title] {
    const int count = chosen_modifiers().size();
    return count ? Caption("%s  (%d)", title, count) : title;
  };
}

std::string name_of_species(int number) {
  return playable_species(number).name;
}

std::string names_of_team() {
  std::string names;
  // The separator goes before each name but the first, so one name has no comma and an empty team
  // gives an empty string.
  for (int number : team_list()) names += (names.empty() ? "" : ", ") + name_of_species(number);
  return names;
}

std::string description_of_today() {
  // Read once, so that species, rule and the check of the record below refer to the same day even
  // if the date changes meanwhile.
  const int day = daily_seed();
  std::string text(fill(t("Hoy: %s con la regla «%s» (misma para todos). +25%% de monedas."),
                        name_of_species(daily_species(day)), t(name_of(daily_mod(day)))));
  const DailyBest& best = saved().daily;
  // The saved record holds a single day. If its date is another one, its time belongs to an
  // earlier challenge and must not be shown as today's.
  if (best.date != day) return text + "  " + std::string(t("Aún no lo has jugado hoy."));
  return text + "  " + std::string(fill(t("Tu mejor tiempo de hoy: %s"), clock_text(best.best)));
}

}  // namespace

void ModesPage::build(Control& in) {
  // Made before the controls, since the scene's drawing callback and step() use it without
  // checking for null.
  preview_ = std::make_unique<ModePreview>();
  add_onlookers(in, 1);
  Control& frame = stack(in).look(theme().frame);
  Control& all = column(frame, 8).pad(14, 10, 14, 40);
  Control& head = row(all, 10);
  sized_ribbon(head, "ball", 32, "Elige un modo", 30);
  vine(head);
  Control& both = row(all, 12).grow();
  build_list(both);
  build_details(both);
  sprouts(frame);
}

// ---- The list

void ModesPage::build_list(Control& in) {
  list_ = &scroll(in, 8);
  list_->fade_into(theme().frame).grow(0).least(LIST_WIDTH, 0);
  tiles_ = &column(*list_, 8).pad(8, 8, 34, 30).no_sideways_stick();
  // Headings come from comparing neighbours: a ribbon is added where the group differs from the
  // previous row's. Entries of one group must therefore be adjacent in PlayEntry, or their heading
  // would appear twice. Leading entries with an empty group get no heading.
  tiles_->filled_by([this](Control& tiles) {
    std::string_view group;
    for (int i = 0; i < PLAY_ENTRY_COUNT; ++i) {
      const PlayEntryRow& row = row_of(PlayEntry(i));
      if (row.group != group)
        sized_ribbon(tiles, "ball", 16, std::string(row.group), 20).anchor(0, FILL);
      group = row.group;
      add_tile(tiles, PlayEntry(i));
    }
  });
}

void ModesPage::add_tile(Control& in, PlayEntry entry) {
  const PlayEntryRow& row = row_of(entry);
  // Passes the member chosen_ itself, because the tile keeps a reference to it.
  Control& tile = with_icon(in.add<ModeTile>(entry, chosen_), icon(row.icon), 32);
  dress(tile, entry == chosen_);
  tile.text(title_of(entry)).pad(14, 8).least(0, 58).key(std::string(row.id));
  // Moving the focus through the list is enough to select a mode, so its rules and preview can be
  // looked at without pressing.
  tile.on_focus([this, entry] { choose(entry); });
  // Selects first, because go_on_from_list() looks at the options and start button that refresh()
  // has just set up for this entry. If focus had already selected the tile, choose() does nothing
  // and the press just moves on.
  tile.press([this, entry] {
    choose(entry);
    go_on_from_list();
    if (menu_.ui().shows_focus()) menu_.ui().ignore_double_tap();
  });
  tile.on_move([this, entry](Press press) { return move_in_list(entry, press); });
}

void ModesPage::choose(PlayEntry entry) {
  // Focus and press both arrive here for the same tile; without this, the second would rebuild the
  // options and drop the explanation shown.
  if (entry == chosen_) return;
  chosen_ = entry;
  refresh();
}

// Brings the whole details side in line with chosen_ and the save. Modifiers are the special case:
// the chart replaces the preview's tag, the options take the spare height instead of the scene,
// and rules and start button are hidden.
void ModesPage::refresh() {
  for (int i = 0; i < PLAY_ENTRY_COUNT; ++i)
    if (Control* tile = tiles_->find(std::string(row_of(PlayEntry(i)).id)))
      dress(*tile, PlayEntry(i) == chosen_);
  const bool modifiers = chosen_ == PlayEntry::mods;
  // Must come before description() below, which would otherwise still return the text of the old
  // modifier.
  explained_.reset();
  title_->refill();
  rules_->refill();
  options_->refill();
  chart_->show(modifiers);
  tag_->show(!modifiers);
  rules_->show(!modifiers);  // they stand in the list of modifiers
  scene_->grow(modifiers ? 0 : 1);
  // Needs the refill above: count() has to see the new options, so that a mode without any leaves
  // no empty column.
  options_->grow(modifiers ? 1 : 0).show(options_->count() > 0);
  description_->text(description()).show(chosen_ != PlayEntry::normal);
  // Off applies to the team mode with fewer than two owned creatures; the description then tells
  // why.
  play_->show(!modifiers).off(!can_play());
  play_->text(row_of(chosen_).challenges ? "Ver retos" : "Jugar");
  preview_->show(chosen_);
}

// ---- Details of the selected mode

void ModesPage::build_details(Control& in) {
  Control& details = column(in, 8).grow();
  title_ = &stack(details).filled_by([this](Control& place) {
    const PlayEntryRow& row = row_of(chosen_);
    Control& line = ::row(place, 10).look(theme().ribbon).pad(12, 4, 16, 4);
    with_icon(label(line, std::string(row.title), 28), icon(row.icon), 32).grow();
    with_icon(stack(line), icon("set_stripes_dim"), 32).fade(0.4f);
  });
  rules_ = &stack(details).filled_by([this](Control& place) { fill_rules(place); });

  scene_ = &stack(details).look(theme().panel).pad(3);
  // Looks up preview_ at each drawing; its time and size are kept up to date by step().
  drawn(*scene_, [this](Canvas& canvas, const Rect& r) { preview_->draw(canvas, r); });
  tag_ = &label(*scene_, "Vista previa", 18).outlined(2).fade(0.8f).pad(8, 4).anchor(1, 1);
  chart_ = &stack(*scene_).filled_by([this](Control& place) {
    constexpr float CREATURES_WIDTH = 190;
    add_modifier_chart(place, menu_.is_narrow() ? 0 : CREATURES_WIDTH);
  });

  description_ = &label(details, "", 18).raw().colour(SECOND_TEXT).wrap();
  options_ = &column(details).filled_by([this](Control& options) { fill_options(options); });
  // Tints the icon with the button's text colour, so that both match.
  Look dark;
  dark.tint = theme().main_button.text;
  play_ = &button(details, "Jugar", [this] { play(); })
               .picture({icon("set_play").picture, dark}, 32, 32)
               .look(theme().main_button)
               .size(30)
               .least(0, 60)
               .key("play");
  details.on_move([this](Press press) { return move_among_details(press); });
}

// Fills a stack with a sheet of paper and a tab over its upper right corner. Used both for rules_
// and, in the modifiers mode, for the end of the scrolling list. The paper starts 12 units lower,
// which lets the tab stick out above it.
void ModesPage::fill_rules(Control& in) {
  Control& paper = column(stack(in).pad(0, 12, 0, 0), 2)
                       .look({.fill = PAPER,
                              .border = PAPER_EDGE,
                              .width = 2,
                              .radius = 4,
                              .outline = 2,
                              .shadow = 4,
                              .text = PAPER_TEXT,
                              .text_shadow = Colour(0, 0, 0, 0)})
                       .pad(18, 10, 18, 8);
  // Grows with the text size, as the tab's label does: at 1.5 the first line keeps 165 units free.
  const float beside_tab = 110 * ui_context().text_size;  // only the first line is as high as that
  for (std::string_view rule : row_of(chosen_).rules) {
    // The row is added to the paper before the padding is worked out, so the count is already 1
    // for the first rule. Later rules see 2 or more and use the full width.
    Control& line = row(paper, 10).pad(0, 0, paper.count() == 1 ? beside_tab : 0, 0);
    drawn(line, [](Canvas& canvas, const Rect& r) {
      canvas.box(canvas.snap({r.x, r.y + 8, 8, 8}), PAPER_DOT);
    }).least(8, 16);
    label(line, std::string(rule), 18).wrap().grow();
  }
  // Added after the paper, so that it lies on top of it.
  with_icon(label(stack(in).pad(0, 0, 14, 0).anchor(1, 0), "Reglas", 18), icon("set_clip"), 16)
      .look(
          {.fill = PAPER_DOT, .radius = 4, .outline = 2, .text = PAPER, .text_shadow = PAPER_TEXT})
      .pad(12, 4);
}

// Text for the current mode and save. It is taken anew by refresh() and by a modifier's
// explanation, so most records need no live caption; the countdowns are the exception.
Caption ModesPage::description() const {
  using enum PlayEntry;
  // Translates the pattern first and then fills in the values, so a translation has to keep the
  // same placeholders.
  auto say = [](std::string_view text, const auto&... with) {
    return Caption(std::string(fill(t(text), with...)));
  };
  auto renewed = [say](Period period) {
    // Wraps a callable, so the remaining time is worked out when the caption is evaluated instead
    // of being frozen at the last refresh.
    return Caption([=] { return say("Se renuevan en %s", short_time(seconds_left(period))); });
  };
  switch (chosen_) {
    case normal:
      return "";
    case daily:
      return description_of_today();
    case rush:
      return say("Récord: %d jefes", saved().rush_best);
    case tower:
      return say("Mejor piso: %d · Reliquias: %d / %d", saved().tower.best, tower_relics(),
                 MAX_RELICS);
    case rifts:
      return say("Récord: %d grietas", saved().rifts_best);
    case type:
      return say("Tipo: %s", t(name_of(chosen_type())));
    case team:
      return can_play() ? say("Equipo: %s", names_of_team())
                        : say("Necesitas al menos 2 Vorlan para formar un equipo.");
    case coop:
      return say("Compañero: %s", name_of_species(coop_partner(selected_species().number)));
    case party:
      return say("Vorlan de la fiesta: %s", name_of_species(handover().party_species));
    case permanent_challenges:
      return say("Completados: %d / %d", permanent_challenges_paid(), int(all_challenges().size()));
    case daily_challenges:
      return renewed(Period::day);
    case weekly_challenges:
      return renewed(Period::week);
    case mods:
      return explained_ ? say(text_of(*explained_))
                        : say("Toca un modificador para activarlo. Se suman todos.");
  }
  return "";
}

// ---- Options

void ModesPage::fill_options(Control& in) {
  // Modes that add nothing here leave the column empty, and refresh() then hides it.
  switch (chosen_) {
    case PlayEntry::tower:
      return add_start_floor(in);
    case PlayEntry::type:
      // Steps to the following type and from the last one back to the first. The type is read when
      // pressed, while the caption is renewed by the refresh after it.
      return add_option(in, {"Cambiar tipo: %s", name_of(chosen_type())}, [] {
        auto now = std::find(GOAL_TYPES.begin(), GOAL_TYPES.end(), chosen_type());
        change_save().mode_type = id_of(++now == GOAL_TYPES.end() ? GOAL_TYPES.front() : *now);
      });
    case PlayEntry::team:
      // Without two owned creatures there is no team to pick; the description explains it instead.
      if (!can_play()) return;
      return add_picker(in, "Elegir equipo (hasta 3)", "Toca hasta 3 Vorlan tuyos para el equipo",
                        Picking::team);
    case PlayEntry::coop:
      return add_picker(in, "Elegir compañero", "Toca el Vorlan que será tu compañero",
                        Picking::coop);
    case PlayEntry::party:
      return add_picker(in, "Elegir Vorlan de la fiesta", "Toca un Vorlan para la fiesta",
                        Picking::party);
    case PlayEntry::mods:
      return add_modifiers(in);
    default:
      return;
  }
}

// Runs the choice first and refreshes afterwards, so that caption, description, start button and
// preview show the new state. Callers just have to store their choice.
void ModesPage::add_option(Control& in, Caption text, Callback press) {
  button(in, std::move(text),
         [this, press = std::move(press)] {
           press();
           refresh();
         })
      .size(20)
      .least(0, 48)
      .key("option");
}

void ModesPage::add_start_floor(Control& in) {
  const std::vector<int> floors = tower_starts();
  // A single starting floor leaves nothing to choose.
  if (floors.size() == 1) return;
  const auto now = std::find(floors.begin(), floors.end(), tower_start());
  // The next floor in the list, or the first one after the last or if the saved floor isn't in it.
  // With floors 1, 11 and 21, a start at 11 leads to 21, and 21 leads to 1. It is fixed when the
  // button is made, which works because each press rebuilds the button.
  const int next = now == floors.end() || now + 1 == floors.end() ? floors.front() : now[1];
  add_option(in, {"Piso inicial: %d", tower_start()}, [next] { change_save().tower_start = next; });
}

void ModesPage::add_picker(Control& in, Caption text, Caption hint, Picking picking) {
  add_option(in, std::move(text), [this, hint, picking] {
    menu_.pick(picking);
    menu_.toast(hint);
  });
}

void ModesPage::add_modifiers(Control& in) {
  Scroll& list = scroll(in);
  list.fade_into(theme().frame).grow();
  Control& all = grid(list, MODIFIER_COLUMNS, 8).pad(4, 6, 34, 8);
  for (int i = 0; i < MODIFIER_COUNT; ++i) {
    const Modifier modifier = Modifier(i);
    // Changes just the description, so it can run on pointing, focus and press without rebuilding
    // the list under the player.
    auto explain = [this, modifier] {
      explained_ = modifier;
      description_->text(description());
    };
    const bool on = chosen_modifiers().has(modifier),
               is_last = i + MODIFIER_COLUMNS >= MODIFIER_COUNT;
    Control& one = with_icon(button(all, std::string(name_of(modifier)), {}), sign_of(modifier), 32)
                       .align(Align::left)
                       .size(18)
                       .least(0, 48)
                       .on(on)
                       .key(std::string(id_of(modifier)))
                       .on_point(explain)
                       .on_move([this, i](Press press) { return move_among_modifiers(i, press); });
    add_lamp(one);
    one.on_focus([this, explain, is_last, &list] {
      if (!menu_.ui().shows_focus()) return;  // no finger has asked for it
      explain();
      // The rules can't take the focus themselves, so reaching the end of a column has to bring
      // them into view.
      if (is_last) list.scroll_to(list.furthest());  // the rules below it
    });
    // Updates the parts by hand instead of calling refresh(), which would rebuild this list and
    // clear the explanation. The choice is stored first, because the chart and the preview are
    // renewed from it.
    one.press([this, modifier, explain, &one] {
      choose_modifier(modifier, !one.is_on());
      one.on(!one.is_on());
      explain();
      chart_->refill();
      preview_->show(chosen_);
    });
  }
  // rules_ is hidden in this mode, so the rules follow the switches in the same scrolling area.
  fill_rules(stack(list).pad(0, 0, 34, 0));
}

// ---- Focus

// Moves the focus to the most likely next control.
void ModesPage::go_on_from_list() {
  const std::vector<Control*> options = focusables(*options_);
  if (play_->shown() && play_->takes_focus())
    menu_.ui().focus(play_);
  else if (!options.empty())
    menu_.ui().focus(options.front());
}

// Wraps around at the ends of the list.
bool ModesPage::move_in_list(PlayEntry from, Press press) {
  if (press == Press::right) return go_on_from_list(), true;
  // Left counts as handled although nothing moves; other presses are left to the caller.
  if (press != Press::up && press != Press::down) return press == Press::left;
  // A step up is written as count - 1 forwards, which keeps the sum from going negative: with 13
  // entries, up from 0 gives (0 + 12) % 13 = 12.
  const int way = press == Press::down ? 1 : PLAY_ENTRY_COUNT - 1;
  const PlayEntry to = PlayEntry((int(from) + way) % PLAY_ENTRY_COUNT);
  // Focusing the tile also selects its mode, through its focus callback.
  return menu_.ui().focus_key(*tiles_, std::string(row_of(to).id));
}

// Up and down stay in their column, and left leads back to the list.
bool ModesPage::move_among_modifiers(int at, Press press) {
  auto focus = [this](Modifier modifier) {
    return menu_.ui().focus_key(*options_, std::string(id_of(modifier)));
  };
  const int column = at % MODIFIER_COLUMNS;
  if (press == Press::left && column == 0)
    return menu_.ui().focus_key(*tiles_, std::string(row_of(chosen_).id));
  // Sideways moves between the columns are not handled here.
  if (press != Press::up && press != Press::down) return false;
  int to = at + (press == Press::down ? MODIFIER_COLUMNS : -MODIFIER_COLUMNS);
  // Past the end, back to the top of the same column: with 9 modifiers, down from 7 gives 9 and so
  // 1.
  if (to >= MODIFIER_COUNT) to = column;
  // Above the top, to the lowest one in the same column, adding as many whole rows as fit. With 9
  // modifiers, up from 0 gives 0 + 8 / 2 * 2 = 8, and up from 1 gives 1 + 7 / 2 * 2 = 7.
  if (to < 0) to = at + (MODIFIER_COUNT - 1 - at) / MODIFIER_COLUMNS * MODIFIER_COLUMNS;
  return focus(Modifier(to));
}

// Up and down move between the options and the start button, and left leads to the selected mode.
// Nothing else does: the focus would select another one.
bool ModesPage::move_among_details(Press press) {
  // The switches of the modifiers have their own handler, and returning true here would swallow
  // the sideways moves it leaves open.
  if (chosen_ == PlayEntry::mods || !is_direction(press)) return false;
  Ui& ui = menu_.ui();
  const std::vector<Control*> options = focusables(*options_);
  const bool on_play = ui.focus() == play_;
  if (press == Press::left)
    ui.focus_key(*tiles_, std::string(row_of(chosen_).id));
  else if (press == Press::up && on_play && !options.empty())
    ui.focus(options.front());
  else if (press == Press::down && !on_play && play_->takes_focus())
    ui.focus(play_);
  // Reports directions as handled even if no branch applied, such as down while the start button
  // can't take the focus.
  return true;
}

// ---- As a page

void ModesPage::show() {
  // Comes before the refresh, which shows the starting floor in an option.
  correct_tower_start();
  // Coming from the main page starts afresh; coming back from elsewhere, such as picking a
  // creature, keeps the mode.
  if (menu_.came_from() == PageId::main) chosen_ = PlayEntry::normal;
  tiles_->refill();
  refresh();
}

void ModesPage::step(float dt) {
  // Uses the scene's current size, which changes between modes as refresh() gives the spare height
  // to the scene or to the options.
  preview_->step(dt, scene_->rect().size());
}

bool ModesPage::can_play() const {
  return chosen_ != PlayEntry::team || owned_count() >= 2;
}

void ModesPage::play() {
  const PlayEntryRow& row = row_of(chosen_);
  // The entry's row decides what starting means: a mode begins a run with the current choices, a
  // challenge entry opens the page with its list.
  if (row.mode) menu_.start_run(chosen_setup(*row.mode));
  if (row.challenges) menu_.go_to(PageId::challenges, int(*row.challenges));
}

std::unique_ptr<Page> make_modes_page(Menu& menu) {
  return std::make_unique<ModesPage>(menu);
}

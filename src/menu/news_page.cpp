/*
 * Shows the versions on the left and the notes of the chosen one on the right. `build` only
 * registers `fill`, which creates both columns and ends with `read`; from then on clicks and the
 * arrow keys go through `read`, which marks the button and rebuilds the text. `version_` indexes
 * both `patch_notes()` and the children of `versions_`, so the list must hold exactly one button
 * for each note, in the same order.
 */
#include <algorithm>

#include "content/patch_notes.h"
#include "content/roles.h"
#include "engine/ui/scroll.h"
#include "kit/dates.h"
#include "kit/fonts.h"
#include "kit/icons.h"
#include "kit/titles.h"
#include "menu/article.h"
#include "menu/menu.h"
#include "stage/dawn.h"

namespace {

// The news page: patch notes of each version. It opens automatically once after an update.
class NewsPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  std::string_view first_focus() const override { return "v0"; }

 private:
  void fill(Control& in);
  void fill_versions(Control& in);
  void read(int version);
  bool move(Press press);

  int version_ = 0;  // index of the version, newest first
  // These point to controls made in `build` and `fill`, and are null before.
  Control *page_ = nullptr, *versions_ = nullptr;
  Scroll* notes_ = nullptr;
};

constexpr Colour ADDED{0xc9404e}, CHANGED{0x2f9a5a}, FIXED{0x2f7fd0}, DATE_TEXT{0xfff0a8};

// The game's name in animated letters of the logo.
class Headline : public Control {
 public:
  explicit Headline(std::string text) : text_(std::move(text)) {}
  void step(float dt) override { age_ += dt; }

 private:
  void paint(Canvas& canvas, const ControlState&) const override {
    const Rect r = rect();
    TextStyle style = fitted_text(text_, text_size(44), GOLD_TEXT, r.w);
    style.outline = 2;
    style.outline_colour = Colour(0x5a2a10);
    // The x passed is the middle that the text has when it starts at the left edge of the control.
    draw_title(canvas, style, {r.x + text_width(style, text_) / 2, r.y}, text_, age_);
  }

  std::string text_;
  float age_ = 0;
};

// The starters of the first region watch the sunrise.
std::vector<Creature> early_risers() {
  std::vector<Creature> all;
  // The second starter comes first, so the first one ends up in the middle. A number without a
  // species is left out, which makes the group smaller.
  for (size_t i : {1, 0, 2})
    if (const Species* species = find_species(roles().starters[i]))
      all.push_back(make_creature(*species));
  return all;
}

void add_hero(Control& in, const PatchNote& note) {
  Control& hero = stack(in).least(0, 150);
  dawn(hero, early_risers(), {0.78f, 0.88f, 0.945f});
  Control& texts = column(hero, 2).pad(20, 10, 270, 10);
  // untranslated: the name and its version
  texts.add<Headline>("Brambleroam V" + std::string(note.version)).least(0, text_size(50));
  filler(texts);
  label(texts, std::string(note.title)).outlined(2).wrap();
  // The label keeps a reference to the note, which therefore has to outlive it; `read` passes an
  // element of `patch_notes()`, not a local copy.
  label(texts, [&note] { return Caption(written_date(note.date)); })
      .raw()
      .size(20)
      .colour(DATE_TEXT)
      .outlined(2);
}

struct Section {
  const char *title, *icon;
  Colour colour;
  // A reference, not a copy: a `Section` is meant to live only for the call of `add_section`.
  const std::vector<std::string_view>& lines;
};

void add_section(Control& in, const Section& section) {
  // Without lines the tab is left out too, so a version without fixes has no empty "Arreglos" box.
  if (section.lines.empty()) return;
  constexpr float BORDER_WIDTH = 3, TAB_HEIGHT = 40;
  Control& both = stack(in);
  // The panel starts half a tab, 20 units, below the top, so that the tab straddles its upper
  // edge. The inner padding of 20 + 12 leaves 12 units between the tab and the first line.
  Control& lines = column(stack(both).pad(0, TAB_HEIGHT / 2, 0, 0), 8)
                       .look({.fill = darker(section.colour, 0.28f),
                              .border = section.colour,
                              .width = BORDER_WIDTH,
                              .radius = 9,
                              .outline = 2})
                       .pad(16, TAB_HEIGHT / 2 + 12, 16, 14);
  for (std::string_view text : section.lines) {
    Control& line = row(lines, 10);
    with_icon(stack(line), icon("ball"), 16).anchor(0, 0).pad(0, 6, 0, 0);
    label(line, std::string(text), 20).wrap().grow();
  }
  // A copy, so that the section's colours don't change the shared theme.
  Style tab = theme().ribbon;
  tab.fill = section.colour;
  tab.border = lighter(section.colour, 0.3f);
  tab.radius = 6;
  with_icon(label(stack(both).pad(14, 0, 0, 0), section.title), icon(section.icon), 16)
      .look(tab)
      .pad(14, 4)
      .least(0, TAB_HEIGHT)
      .anchor(0, 0);
}

}  // namespace

void NewsPage::build(Control& in) {
  page_ = &stack(in).filled_by([this](Control& page) { fill(page); });
}

// Always starts with the newest version.
void NewsPage::show() {
  // Before the first `fill` there is no article to write into. Nothing is lost then, as `version_`
  // is still 0 and `fill` reads it.
  if (notes_) read(0);
}

void NewsPage::fill(Control& in) {
  // The places below are in units of this area, with gaps of 14: the left column ends at 240, the
  // right one starts at 254, and 254 + 978 gives the full 1232.
  in.sketch(PAGE_AREA.x, PAGE_AREA.y);
  Style banner = theme().danger_button;
  banner.foot = 0;
  with_icon(label(in, "Novedades", 33), icon("ball"), 32)
      .look(banner)
      .pad(14, 0)
      .spot({0, 0, 240, 52});
  label(in, "Consulta las últimas actualizaciones, cambios y contenido nuevo.")
      .look(theme().panel)
      .colour(SECOND_TEXT)
      .pad(18, 4)
      .spot({254, 0, 978, 52});

  Control& left = column(in).look(theme().panel).pad(2, 4).spot({0, 66, 240, 496});
  Scroll& list = scroll(left);
  list.fade_into(theme().panel);
  versions_ = &column(list, 7).on_move([this](Press press) { return move(press); });
  fill_versions(*versions_);
  button(in, "Cerrar", [this] { menu_.go_home(); })
      .look(theme().danger_button)
      .spot({0, 576, 240, 54})
      .key("close");

  Control& right = column(in).look(theme().panel).pad(2, 4).spot({254, 66, 978, 564});
  // Takes a function instead of a control, because the button that belongs to the text changes
  // with `version_`.
  notes_ = &article(right, menu_.ui(), [this] { return &versions_->child(version_); });
  notes_->fade_into(theme().panel);
  // Has to come after both columns exist, since it uses `versions_` and `notes_`. A refill keeps
  // the chosen version.
  read(version_);
}

void NewsPage::fill_versions(Control& in) {
  for (int i = 0; i < int(patch_notes().size()); ++i) {
    Control& version = button(in, "", [this, i] { read(i); }).quiet();
    // The newest version gets the key "v0", which `first_focus` asks for.
    version.arrange(Arrange::row, 4, 0).pad(8, 6).least(0, 54).key("v" + std::to_string(i));
    const std::string name = "v" + std::string(patch_notes()[size_t(i)].version);
    with_icon(label(version, name), icon("ball"), 16).raw().grow();
    // Only the newest version carries the badge.
    if (i) continue;
    Style badge = theme().danger_button;
    badge.foot = 0;
    badge.shadow = 2;
    label(version, "¡NUEVO!", 18).look(badge).pad(9, 3).anchor(FILL, 0.5f);
  }
}

// Needs a valid index and a filled page. Every button's look is set again, which also clears the
// mark of the previous choice.
void NewsPage::read(int version) {
  version_ = version;
  for (int i = 0; i < versions_->count(); ++i)
    versions_->child(i).look(i == version ? theme().main_button : theme().button);
  const PatchNote& note = patch_notes()[size_t(version)];
  // The old hero and sections must go first, because the new ones are appended. The scroll
  // position is reset at the end, so that each version starts at its top.
  notes_->clear();
  add_hero(*notes_, note);
  add_section(*notes_, {"Nuevo", "star", ADDED, note.added});
  add_section(*notes_, {"Cambios", "up", CHANGED, note.changed});
  add_section(*notes_, {"Arreglos", "gear", FIXED, note.fixed});
  notes_->scroll_to(0);
}

// Up and down select a version, right leads into its text.
bool NewsPage::move(Press press) {
  if (press == Press::right) menu_.ui().focus(notes_);
  // Right has been dealt with above and counts as handled; left is reported as not handled.
  if (press != Press::up && press != Press::down) return press == Press::right;
  // At either end the clamp keeps the same version, and the press still counts as handled, so up
  // on the newest one doesn't leave the list.
  read(std::clamp(version_ + (press == Press::down ? 1 : -1), 0, versions_->count() - 1));
  Control& chosen = versions_->child(version_);
  // `read` changes only looks and text, so the focus has to follow separately and be scrolled into
  // view.
  menu_.ui().focus(&chosen);
  menu_.ui().reveal(chosen);
  return true;
}

std::unique_ptr<Page> make_news_page(Menu& menu) {
  return std::make_unique<NewsPage>(menu);
}

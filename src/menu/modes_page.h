#pragma once

// The play page: a list of game modes, and the rules, preview, options and start button of the
// selected one.

#include "content/modifiers.h"
#include "menu/mode_preview.h"
#include "menu/page.h"
#include "menu/picking.h"
#include "menu/play_entries.h"

class Scroll;

class ModesPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void new_day() override { refresh(); }
  void leave() override;
  void step(float dt) override;
  std::string_view first_focus() const override { return row_of(chosen_).id; }

 private:
  void build_list(Control& in);
  void build_details(Control& in);
  void add_tile(Control& in, PlayEntry entry);
  void choose(PlayEntry entry);
  void refresh();
  void fill_rules(Control& in);
  Caption told() const;  // text below the preview: records and choices

  void fill_options(Control& in);
  void add_option(Control& in, Caption text, Callback press);
  void add_start_floor(Control& in);
  void add_picker(Control& in, Caption text, Caption told, Picking picking);
  void add_modifiers(Control& in);

  void go_on_from_list();
  bool move_in_list(PlayEntry from, Press press);
  bool move_among_modifiers(int at, Press press);
  bool move_among_details(Press press);
  bool can_play() const;
  void play();

  PlayEntry chosen_ = PlayEntry::normal;
  std::optional<Modifier> explained_;  // the modifier whose explanation is shown
  std::unique_ptr<ModePreview> preview_;
  Control *tiles_, *title_, *rules_, *scene_, *tag_, *chart_, *told_, *options_, *play_;
  Scroll* list_;
};

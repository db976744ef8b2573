/*
 * Builds the recurring pieces of a settings page from the theme's looks: a panel with a scrolling
 * list, headings, notes, and rows with a name, a description and room for a control. Callers fill
 * the list that settings_body returns. The row that setting returns is the inner one, so what is
 * added to it stands beside the texts.
 */
#include "menu/settings/rows.h"

#include "kit/icons.h"
#include "kit/options.h"

SettingsBody settings_body(Control& in) {
  Style style = theme().panel;
  style.fill = darker(theme().frame.fill, 0.88f);
  style.shadow = 0;
  Control& panel = row(in, 12).look(style).pad(12, 10, 10, 30);
  Scroll& list = scroll(panel, 8);
  // Fading into the panel's own fill makes rows dissolve at the edges instead of being cut off.
  list.fade_into(style.fill).grow();
  return {list, panel};
}

void section(Control& in, const char* sign, const Caption& title) {
  with_icon(label(in, title, 24), icon(sign), 32).colour(GOLD_TEXT).pad(4, 6, 4, 0);
}

Control& note(Control& in, const Caption& text) {
  return label(in, text, 18).wrap().colour(SECOND_TEXT).pad(6, 0);
}

Control& setting(Control& in, const Caption& name, const Caption& about) {
  Control& all = row(in, 14).look(theme().row).pad(14, 8).least(0, 64);
  Control& texts = column(all, 2).pack(0.5f).grow();
  label(texts, name, 22).wrap();
  if (!about.text().empty()) label(texts, about, 18).wrap().colour(SECOND_TEXT);
  return row(all, 8).anchor(FILL, 0.5f);
}

void switch_row(Control& list, const char* name, const char* about, bool SettingsRecord::*on,
                Callback changed) {
  yes_or_no(setting(list, name, about), on, std::move(changed)).least(64, 48).key(name);
}

// The tint is taken from the button's look during this call, so the look has to be set first.
Control& with_sign(Control& button, const char* sign) {
  const Icon& drawn = icon(sign);
  Look look;
  look.tint = button.look().text;
  Vec2 size = size_of(drawn, 32);
  return button.picture({drawn.picture, look}, size.x, size.y);
}

Control& value_pill(Control& in, const Caption& value) {
  return label(in, value, 20)
      .raw()
      .look(theme().pill)
      .align(Align::centre)
      .pad(10, 8)
      .least(96, 44)
      .anchor(FILL, 0.5f);
}

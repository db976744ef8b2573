#pragma once

// Opens the menu, and uses it with keys, gamepad buttons and touches.

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/window.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/player.h"
#include "stage/backdrop.h"

struct Visitor : NewPlayer {
  static constexpr float FRAME = 1 / 60.f;
  // Seconds after which a press isn't taken for the second half of a double one.
  static constexpr float PAUSE = Ui::DOUBLE_TAP_SECONDS + FRAME;

  Visitor() { view() = {}; }
  void open(PageId page, MenuExits exits = {}) {
    menu = std::make_unique<Menu>(std::move(exits), page, std::make_unique<Backdrop>(1, false));
    wait(0);
  }
  void wait(float seconds) {
    do menu->step(std::clamp(seconds, 0.f, FRAME));
    while ((seconds -= FRAME) > 0);
  }

  // As in files of events: "key_down Return".
  void press(const std::string& event) {
    const WrittenEvents written = read_events("0 " + event);
    ASSERT_EQ(written.fault, "");
    menu->take(written.events[0].event);
    wait(FRAME);
  }
  void press_button(int button) {
    Event event = of_kind(EventKind::pad_down);
    event.button = button;
    menu->take(event);
    wait(FRAME);
    event.kind = EventKind::pad_up;
    menu->take(event);
  }
  void press_control(const std::string& key) {
    ASSERT_TRUE(menu->ui().focus_key(menu->ui().front(), key)) << key;
    ASSERT_EQ(focus(), key);
    wait(PAUSE);
    press("key_down Return");
  }
  Control* find(const std::string& key) const { return menu->ui().root().find(key); }
  // Without a finger, and wherever it is.
  void click(const std::string& key) {
    ASSERT_TRUE(find(key)) << key;
    find(key)->click();
    wait(FRAME);
  }
  std::string focus() const {
    const Control* control = menu->ui().focus();
    return control ? control->key() : "";
  }
  bool shows(const std::string& key) const {
    const Control* control = menu->ui().front().find(key);
    return control && control->shown();
  }
  // Whether a control has this text, before it is translated.
  bool says(std::string_view text) const { return says(menu->ui().root(), text); }
  static bool says(const Control& in, std::string_view text) {
    if (in.text() == text) return true;
    for (int i = 0; i < in.count(); ++i)
      if (says(in.child(i), text)) return true;
    return false;
  }

  std::unique_ptr<Menu> menu;
};

// Has the creature that players get when nothing else is known.
struct OwningVisitor : Visitor {
  OwningVisitor() { add_owned(roles().default_species); }
};

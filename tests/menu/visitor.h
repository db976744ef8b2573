#pragma once

// Navigates the menu with keys, gamepad buttons and touches.

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/window.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/player.h"
#include "stage/backdrop.h"

struct Visitor : NewPlayer {
  Visitor() {
    view() = {};
    add_owned(roles().default_species);
  }
  void open(PageId page) {
    menu = std::make_unique<Menu>(MenuExits(), page, std::make_unique<Backdrop>(1, false));
    wait(0);
  }
  void wait(float seconds) { menu->step(seconds); }

  // As in files of events: "key_down Return".
  void press(const std::string& event) {
    const WrittenEvents written = read_events("0 " + event);
    ASSERT_EQ(written.fault, "");
    menu->take(written.events[0].event);
    wait(1 / 60.f);
  }
  void press_button(int button) {
    Event event = of_kind(EventKind::pad_down);
    event.button = button;
    menu->take(event);
    wait(1 / 60.f);
    event.kind = EventKind::pad_up;
    menu->take(event);
  }
  void press_control(const std::string& key) {
    ASSERT_TRUE(menu->ui().focus_key(menu->ui().front(), key)) << key;
    ASSERT_EQ(focus(), key);
    press("key_down Return");
  }
  std::string focus() const {
    const Control* control = menu->ui().focus();
    return control ? control->key() : "";
  }
  bool shows(const std::string& key) const {
    const Control* control = menu->ui().front().find(key);
    return control && control->shown();
  }

  std::unique_ptr<Menu> menu;
};

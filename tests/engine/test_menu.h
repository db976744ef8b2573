#pragma once

// A menu that tests operate with written events.

#include <gtest/gtest.h>

#include "engine/event.h"
#include "engine/text.h"
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/window.h"

class Menu : public testing::Test {
 protected:
  void SetUp() override {
    view() = {};
    ui_context() = {};
  }
  void TearDown() override { set_faces({}); }

  // A button at exactly this place; presses are counted in `pressed`.
  Control& at(const Rect& r, Control* in = nullptr) {
    Control& b = button(in ? *in : ui.root(), "", [this] { ++pressed; });
    return b.spot(r);
  }
  // Written as for trial runs, without the times.
  bool play(const std::string& lines) {
    std::string timed;
    for (size_t from = 0; from < lines.size();) {
      size_t end = std::min(lines.find('\n', from), lines.size());
      timed += "0 " + lines.substr(from, end - from) + "\n";
      from = end + 1;
    }
    WrittenEvents written = read_events(timed);
    EXPECT_EQ(written.fault, "");
    bool taken = false;
    for (const TimedEvent& e : written.events) taken = ui.take(e.event);
    return taken;
  }

  Ui ui;
  int pressed = 0;
};

// A list of ten buttons, 300 units high.
class ListMenu : public Menu {
 protected:
  void SetUp() override {
    Menu::SetUp();
    list = &scroll(ui.root(), 0);
    list->pad(0).spot({100, 100, 400, 300});
    for (int i = 0; i < 10; ++i) button(*list, "", [this] { ++pressed; }).least(0, 100);
  }
  Scroll* list = nullptr;
};

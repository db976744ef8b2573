#pragma once

// Checks for a newer release each time the menu opens, and offers it on the main page when no other
// pop-up is open.

#include "engine/http.h"
#include "progress/latest_release.h"

class Menu;

class UpdateOffer {
 public:
  UpdateOffer(Menu& menu, const std::string& address);
  void step();
  bool is_answered() const { return is_answered_; }

 private:
  void open();

  Menu& menu_;
  HttpGet question_;
  bool is_answered_ = false;
  std::optional<NewRelease> found_;  // found but not offered yet
};

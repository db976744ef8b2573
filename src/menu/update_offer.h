#pragma once

// Asks once whether there is a newer release of the game, and offers it as soon as the player is on
// the main page with nothing else to read.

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
  std::optional<NewRelease> found_;  // and not offered yet
};

#pragma once

// Status effects: a hit may freeze a creature, put it to sleep or set it on fire.

#include <string_view>

#include "engine/maths.h"

// Those before `burn` hold a creature for a time; burns and poison add up and keep hurting.
enum class Status : uint8_t { freeze, para, sleep, conf, charm, burn, poison, none };
constexpr int TIMED_STATUSES = int(Status::burn);

struct StatusRow {
  Status status;
  std::string_view id;
  float seconds;            // duration, before changes by bosses and items
  std::string_view shout;   // floating text over the affected creature
  std::string_view suffix;  // appended to a move's description, with its chance in percent
  Colour colour;
  std::string_view icon;  // a name for kit/icons.h
};
// Burns and poison have an id only.
const StatusRow& row_of(Status status);

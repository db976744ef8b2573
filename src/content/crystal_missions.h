#pragma once

// Crystal missions: one for each type. It unlocks the type's super move.

#include <string>

#include "content/enum_array.h"
#include "content/stat.h"

struct CrystalMission {
  Type type;
  std::string_view text;  // to be translated
  Measure measure;
  int goal;

  std::string id() const { return "crestc_" + std::string(id_of(type)); }  // in the save
};
constexpr int CRYSTAL_MISSION_COINS = 500;

extern const EnumArray<Type, CrystalMission, TYPE_COUNT> CRYSTAL_MISSIONS;

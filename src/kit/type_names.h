#pragma once

#include <string>

struct Species;

std::string type_names(const Species& species);  // "Fuego / Hada", in the player's language

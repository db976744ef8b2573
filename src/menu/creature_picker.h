#pragma once

// A pop-up with all creatures that the player owns, to choose one of them.

#include <functional>
#include <string>

class Menu;

void open_creature_picker(Menu& menu, int now, std::function<void(int)> choose);
// "Cirandoro (compañero) · 30 niveles", in the player's language.
std::string describe_creature(int species);

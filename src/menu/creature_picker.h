#pragma once

// A pop-up for choosing one of the player's creatures.

#include <functional>
#include <string>

class Menu;

void open_creature_picker(Menu& menu, int now, std::function<void(int)> choose);
// "Cirandoro (compañero) · 30 niveles", in the player's language.
std::string describe_creature(int species);

#pragma once

// The pages of the settings. Each fills the whole body.

#include <optional>

#include "engine/ui/control.h"
#include "kit/actions.h"

class Menu;

void fill_sound(Control& body);
void fill_graphics(Control& body, Menu& menu);
// `waiting`: the action that gets the next button of a gamepad that is pressed.
void fill_controls(Control& body, std::optional<Action>& waiting);
void fill_account(Control& body, Menu& menu);
void fill_about(Control& body, Menu& menu);

#pragma once

// The tabs of the settings page. Each fills the whole body.

#include <optional>

#include "engine/ui/control.h"
#include "kit/actions.h"

class Menu;

void fill_sound(Control& body);
void fill_graphics(Control& body, Menu& menu);
// `waiting` is the action that gets bound to the next gamepad button pressed.
void fill_controls(Control& body, std::optional<Action>& waiting);
void fill_account(Control& body, Menu& menu);
void fill_about(Control& body, Menu& menu);

#pragma once

// A long, scrollable text beside a list of titles. With keys or a gamepad the focus moves into it:
// up and down scroll, and left leads back to the title.

#include <functional>

class Control;
class Scroll;
class Ui;

Scroll& article(Control& in, Ui& ui, std::function<Control*()> title);

#pragma once

// A long text beside a list of titles. Who has no mouse goes into it to read on: up and down scroll
// it then, and left leads back to the title.

#include <functional>

class Control;
class Scroll;
class Ui;

Scroll& article(Control& in, Ui& ui, std::function<Control*()> title);

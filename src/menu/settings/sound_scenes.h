#pragma once

// Animated scenes beside the volume sliders: sound waves, dancers that follow the beat, a coin that
// jumps out of a chest. At volume 0 the creatures sleep.

#include "engine/ui/control.h"

Control& loudspeaker(Control& in);
Control& dancers(Control& in);
Control& treasure(Control& in);

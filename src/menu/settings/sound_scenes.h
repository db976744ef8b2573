#pragma once

// Small stages beside the volumes. Whoever stands on them hears what the player hears: waves come
// from a loudspeaker, dancers follow the beat, a coin jumps out of its chest. In silence all sleep.

#include "engine/ui/control.h"

Control& loudspeaker(Control& in);
Control& dancers(Control& in);
Control& treasure(Control& in);

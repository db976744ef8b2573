#pragma once

// The beat of the music, for whoever dances to it.

double music_beat();  // counted since the present track began, also when it is not heard

#pragma once

// The beat of the music, for animations that follow it.

double music_beat();  // beats since the current track began; also counts while muted

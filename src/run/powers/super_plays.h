#pragma once

// What happens in each of the 18 super moves, and how it looks.

#include "run/powers/super_score.h"

using Play = void(Run& run, SuperUse& use);
using Draw = void(const PixelPen& pen, const Run& run, const SuperUse& use);

// super_rushes.cpp: the player itself is the weapon.
Play stampede, flurry_of_fists, dive, drill;
Draw draw_stampede, draw_fists, draw_dive, draw_drill;

// super_circles.cpp: it reaches all around, as far as one sees.
Play whirlpool, earthquake, dragon_blades, nightfall;
Draw draw_whirlpool, draw_cracks, draw_blades, draw_night;

// super_captives.cpp: it takes hold of everyone, and ends them at once.
Play brambles, winter, crossed_minds, harvest, sweet_dreams;
Draw draw_brambles, draw_winter, draw_minds, draw_souls, draw_dreams;

// super_hunters.cpp: what it calls finds its victims by itself.
Play dance_of_flames, lightning, acid_pools, swarm, rockslide;
Draw draw_flames, draw_lightning, draw_pools, draw_swarm, draw_rockslide;

#pragma once

// The update and draw functions of the 18 super moves.

#include "run/powers/super_spec.h"

using Play = void(Run& run, SuperUse& use);
using Draw = void(const PixelPen& pen, const Run& run, const SuperUse& use);

// super_rushes.cpp: the player attacks with its own body.
Play stampede, flurry_of_fists, dive, drill;
Draw draw_stampede, draw_fists, draw_dive, draw_drill;

// super_circles.cpp: attacks on everything around the player.
Play whirlpool, earthquake, dragon_blades, nightfall;
Draw draw_whirlpool, draw_cracks, draw_blades, draw_night;

// super_captives.cpp: first hold all enemies, then finish them together.
Play brambles, winter, crossed_minds, harvest, sweet_dreams;
Draw draw_brambles, draw_winter, draw_minds, draw_souls, draw_dreams;

// super_hunters.cpp: summon things that find their targets by themselves.
Play dance_of_flames, lightning, acid_pools, swarm, rockslide;
Draw draw_flames, draw_lightning, draw_pools, draw_swarm, draw_rockslide;

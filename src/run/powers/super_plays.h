#pragma once

// The scores of the 18 super moves, and how each looks. Moments are seconds since it began.

#include "run/powers/super_score.h"

// super_rushes.cpp: the player itself is the weapon.
void stampede(Run& run, SuperUse& use);
void flurry_of_fists(Run& run, SuperUse& use);
void dive(Run& run, SuperUse& use);
void drill(Run& run, SuperUse& use);
void draw_stampede(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_fists(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_dive(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_drill(const PixelPen& pen, const Run& run, const SuperUse& use);

// super_circles.cpp: all around the player, as far as one sees.
void whirlpool(Run& run, SuperUse& use);
void earthquake(Run& run, SuperUse& use);
void dragon_blades(Run& run, SuperUse& use);
void nightfall(Run& run, SuperUse& use);
void draw_whirlpool(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_cracks(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_blades(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_night(const PixelPen& pen, const Run& run, const SuperUse& use);

// super_captives.cpp: it takes hold of everyone, and ends them at once.
void brambles(Run& run, SuperUse& use);
void winter(Run& run, SuperUse& use);
void crossed_minds(Run& run, SuperUse& use);
void harvest(Run& run, SuperUse& use);
void sweet_dreams(Run& run, SuperUse& use);
void draw_brambles(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_winter(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_minds(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_souls(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_dreams(const PixelPen& pen, const Run& run, const SuperUse& use);

// super_hunters.cpp: what it calls finds its victims by itself.
void dance_of_flames(Run& run, SuperUse& use);
void lightning(Run& run, SuperUse& use);
void acid_pools(Run& run, SuperUse& use);
void swarm(Run& run, SuperUse& use);
void rockslide(Run& run, SuperUse& use);
void draw_flames(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_lightning(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_pools(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_swarm(const PixelPen& pen, const Run& run, const SuperUse& use);
void draw_rockslide(const PixelPen& pen, const Run& run, const SuperUse& use);

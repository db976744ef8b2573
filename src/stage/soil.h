#pragma once

// Paints floor, worn earth and lakes, pixel by pixel.

#include "stage/ground_style.h"

void paint_floor(const TileSpot& spot, const GroundStyle& style, const Mottling& mottling,
                 const Parts& parts);

// Lakes and worn earth can end anywhere on a tile. Their fields hold each pixel's distance from the
// rim, negative outside, where the layer below shows.
void paint_dirt(const TileSpot& spot, const GroundStyle& style, const Mottling& mottling,
                const Field& depth);
void paint_liquid(const TileSpot& spot, const GroundStyle& style, const Mottling& mottling,
                  const Field& line);

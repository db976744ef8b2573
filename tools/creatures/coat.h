#pragma once

// Skin patterns: the colour at each point of a trunk, limb or head.

#include "creatures/relief.h"

struct Figure;

uint8_t lying_coat(const Look& look, Vec3 u, uint8_t colour);      // four legs, fish, worms
uint8_t upright_coat(const Look& look, Vec3 u, uint8_t colour);    // two legs, blobs
uint8_t face_body_coat(const Look& look, Vec3 u, uint8_t colour);  // trunk and face in one
uint8_t head_coat(const Look& look, Vec3 u, uint8_t colour);
uint8_t length_coat(const Look& look, Vec3 u, uint8_t colour);  // strokes: u.y runs along

// The printed marks: spots, specks, rings, runes, small drawings on the trunk's skin.
void print_marks(Figure& figure);

#pragma once

// Skin patterns: each function returns the colour at one point of a trunk, limb or head.

#include "creatures/relief.h"

struct Figure;

uint8_t lying_coat(const Look& look, Vec3 u, uint8_t colour);    // trunks of quads, fish and worms
uint8_t upright_coat(const Look& look, Vec3 u, uint8_t colour);  // trunks of bipeds and blobs
uint8_t face_body_coat(const Look& look, Vec3 u, uint8_t colour);  // bodies with a face on them
uint8_t head_coat(const Look& look, Vec3 u, uint8_t colour);
uint8_t length_coat(const Look& look, Vec3 u,
                    uint8_t colour);  // tails and necks: u.y runs along them

// Prints the marks that are small drawings on the trunk: spots, specks, rings and runes.
void print_marks(Figure& figure);

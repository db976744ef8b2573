/*
 * Holds closed polygons as plain corner lists, without repeating the first corner at the end. The
 * values are proportions: grow in parts.cpp passes a piece's outline to card along with its half
 * width and its length, so one shape serves many sizes. Corners must stay in order around the
 * edge, or the sides would cross. The four wings run up the front edge and down the hind edge, the
 * opposite way round from the other shapes.
 */
#pragma once

// Flat shapes that parts are cut from: x from -1 to 1 across, y from 0 at the root to 1 at the tip.

#include "engine/maths.h"

constexpr Vec2 LEAF[] = {{-.15f, 0}, {.15f, 0}, {.7f, .2f},    {1, .45f},  {.75f, .75f},
                         {.1f, 1},   {-.1f, 1}, {-.75f, .75f}, {-1, .45f}, {-.7f, .2f}};
constexpr Vec2 LONG_LEAF[] = {{-.6f, 0}, {.6f, 0},   {1, .4f},      {.95f, .75f},
                              {.35f, 1}, {-.35f, 1}, {-.95f, .75f}, {-1, .4f}};
// The base starts slightly below the root, so it overlaps what it grows from. The tip is blunt: at
// a half width of 5 pixels it is still 1.2 wide.
constexpr Vec2 SPIKE[] = {{-1, -.05f}, {1, -.05f}, {.6f, .5f}, {.12f, 1}, {-.12f, 1}, {-.6f, .5f}};
constexpr Vec2 TRIANGLE[] = {{-1, -.1f}, {1, -.1f},  {.85f, .4f},
                             {.25f, 1},  {-.25f, 1}, {-.85f, .4f}};
constexpr Vec2 BAT_EAR[] = {{-.7f, -.1f}, {.9f, -.1f}, {1, .4f},
                            {.55f, 1.0f}, {.1f, .85f}, {-.8f, .5f}};
// Lopsided on purpose of movement: grow flips the half width in odd frames, which would not show
// on a symmetrical outline.
constexpr Vec2 FLAME_SHAPE[] = {{-.5f, 0},     {.5f, 0},      {.95f, .2f},   {1, .42f},
                                {.62f, .62f},  {.42f, .84f},  {.3f, 1.08f},  {-.18f, 1.08f},
                                {-.26f, .82f}, {-.62f, .66f}, {-.95f, .42f}, {-.9f, .18f}};
constexpr Vec2 BOLT[] = {{-.5f, 0},    {.2f, 0},      {.0f, .32f},   {.7f, .32f},
                         {.1f, .68f},  {.9f, .68f},   {-.3f, 1.05f}, {-.1f, .75f},
                         {-.8f, .75f}, {-.35f, .42f}, {-.9f, .42f}};
constexpr Vec2 PETAL[] = {{-.4f, 0}, {.4f, 0},  {.95f, .5f},  {.8f, .85f},
                          {.3f, 1},  {-.3f, 1}, {-.8f, .85f}, {-.95f, .5f}};
constexpr Vec2 FEATHER[] = {{-.3f, 0},  {.3f, 0},     {.75f, .35f}, {1, .7f},     {.6f, .95f},
                            {0, 1.05f}, {-.6f, .95f}, {-1, .7f},    {-.75f, .35f}};
// Three notches between four points make this concave, so it cannot be filled as if it were
// convex.
constexpr Vec2 WEB[] = {{-.3f, 0},   {.3f, 0},  {1, .85f},   {.5f, .75f}, {.3f, 1},
                        {-.1f, .8f}, {-.5f, 1}, {-.6f, .7f}, {-1, .75f}};
constexpr Vec2 PLATE[] = {{-.6f, -.1f}, {.6f, -.1f}, {1, .4f}, {.1f, 1}, {-.1f, 1}, {-1, .4f}};
constexpr Vec2 FORK[] = {{-.3f, 0}, {.3f, 0},      {.7f, .4f}, {1, 1},     {.45f, .85f},
                         {0, .55f}, {-.45f, .85f}, {-1, 1},    {-.7f, .4f}};
constexpr Vec2 CROWN_SHAPE[] = {{-.9f, 0},  {.9f, 0},    {1, .95f}, {.5f, .5f},
                                {0, 1.05f}, {-.5f, .5f}, {-1, .95f}};
constexpr Vec2 SAIL[] = {{-1, 0},      {1, 0},       {.95f, .35f}, {.7f, .5f},
                         {.55f, .85f}, {.25f, .78f}, {0, 1},       {-.3f, .78f},
                         {-.6f, .8f},  {-.7f, .45f}, {-.95f, .3f}};
// Horns up.
constexpr Vec2 CRESCENT[] = {{-.72f, 1},   {-1, .6f},   {-.85f, .2f}, {-.35f, 0},
                             {.35f, 0},    {.85f, .2f}, {1, .6f},     {.72f, 1},
                             {.66f, .66f}, {.4f, .42f}, {-.4f, .42f}, {-.66f, .66f}};

// Regular when the half width is about .433 of the length; other proportions stretch it.
constexpr Vec2 HEXAGON[] = {{0, 0}, {1, .25f}, {1, .75f}, {0, 1}, {-1, .75f}, {-1, .25f}};
// The cut corners scale with the piece: with a half width of 5 and a length of 20 they take one
// pixel each way.
constexpr Vec2 BOARD[] = {{-1, .05f}, {-.8f, 0}, {.8f, 0},  {1, .05f},
                          {1, .95f},  {.8f, 1},  {-.8f, 1}, {-1, .95f}};
// A sail bellies at its foot; a standard ends in two tails.
constexpr Vec2 CLOTH[] = {{-1, 0}, {-.5f, .12f}, {.5f, .12f}, {1, 0}, {.82f, 1}, {-.82f, 1}};
constexpr Vec2 PENNANT[] = {{-1, 0}, {1, 0}, {1, 1}, {0, .8f}, {-1, 1}};

// Wings: the hind edge is at x = 1, the tip at y = 1.
constexpr Vec2 BAT_WING[] = {{-.35f, 0},  {-.75f, .35f}, {-.6f, .7f}, {-.2f, 1.02f},
                             {.05f, .8f}, {.6f, .92f},   {.5f, .6f},  {1, .62f},
                             {.7f, .3f},  {.85f, .05f},  {.3f, 0}};
// The hind edge descends in steps, like the ends of feathers. Only the hind side has them, so the
// left and right wing need mirrored frames.
constexpr Vec2 BIRD_WING[] = {{-.3f, 0},   {-.75f, .3f}, {-.7f, .7f}, {-.35f, 1},  {.1f, 1.02f},
                              {.2f, .88f}, {.5f, .92f},  {.5f, .74f}, {.8f, .74f}, {.75f, .52f},
                              {1, .48f},   {.85f, .2f},  {.45f, 0}};
constexpr Vec2 MOTH_WING[] = {{-.2f, 0},    {-.85f, .45f}, {-.9f, .9f}, {-.3f, 1.02f}, {.25f, .9f},
                              {.35f, .66f}, {.85f, .7f},   {1, .35f},   {.7f, .05f},   {.2f, 0}};
// Symmetrical about x = 0, unlike the other wings, so mirroring leaves the outline unchanged.
constexpr Vec2 BUG_WING[] = {{-.2f, 0}, {-.8f, .4f}, {-.9f, .75f}, {-.4f, 1},
                             {.4f, 1},  {.9f, .75f}, {.8f, .4f},   {.2f, 0}};

/*
 * Supplies what all super moves share: one row per type with its numbers and its pair of
 * functions, and a few helpers that those functions call. super_spec_of finds a row directly by
 * type, and the row's `play` and `draw` then do the work of the move. The helpers choose a target,
 * heal by a share of full health, and set the layer for what is drawn next. The table is constant,
 * so references to its rows stay valid as long as the program runs.
 */
#include "content/enum_array.h"
#include "kit/colours.h"
#include "run/powers/super_spec.h"

#include "run/combat/targets.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/powers/super_plays.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/layers.h"

namespace {

using enum Status;

// Hits are: damage factor, knockback, side effects.
constexpr EnumArray<Type, SuperSpec, TYPE_COUNT> SPECS = {{
    {Type::normal, 2.9f, 520, {1.5f, 280}, {1.4f, 450}, 0, stampede, draw_stampede},
    {Type::fire, 4.2f, 460, {1.15f, 160}, {}, 0, dance_of_flames, draw_flames},
    {Type::water, 3.6f, 540, {0.38f}, {2.2f, 700}, 0, whirlpool, draw_whirlpool},
    {Type::electric, 3.6f, 560, {1.1f, 150, {.status = para}}, {}, 0, lightning, draw_lightning},
    {Type::grass, 3.6f, 600, {0.5f}, {1.8f, 120}, 0.25f, brambles, draw_brambles},
    {Type::ice, 3.8f, 760, {}, {2.6f, 120}, 0, winter, draw_winter},
    {Type::fighting, 3.2f, 560, {0.4f, 40}, {4, 650}, 0, flurry_of_fists, draw_fists},
    {Type::poison,
     4.2f,
     520,
     {0.38f, 0, {.poison = 2, .slow = 0.3f}},
     {},
     0,
     acid_pools,
     draw_pools},
    {Type::ground, 3.4f, 600, {2.6f, 0, {.slow = 0.6f}}, {}, 0, earthquake, draw_cracks},
    {Type::flying, 2.8f, 560, {}, {4.2f, 760}, 0, dive, draw_dive},
    {Type::psychic, 3.6f, 560, {0.28f}, {0.9f, 0, {.status = conf}}, 0, crossed_minds, draw_minds},
    {Type::bug, 3.9f, 800, {0.7f, 90, {.poison = 1, .slow = 0.4f}}, {}, 0, swarm, draw_swarm},
    {Type::rock, 4.0f, 560, {1.3f, 380}, {}, 0, rockslide, draw_rockslide},
    {Type::ghost, 3.8f, 560, {0.22f}, {1.1f}, 0.18f, harvest, draw_souls},
    {Type::dragon, 3.8f, 540, {0.75f, 140}, {}, 0, dragon_blades, draw_blades},
    {Type::dark, 3.6f, 580, {0.5f, 0, {.slow = 0.5f}}, {3, 450}, 0, nightfall, draw_night},
    {Type::steel, 3.0f, 560, {0.5f, 160}, {2.4f, 520}, 0, drill, draw_drill},
    {Type::fairy, 3.6f, 620, {2, 80}, {}, 0.2f, sweet_dreams, draw_dreams},
}};
// Rows are found by position, so one out of order would give a type the move of another. This
// stops the build instead.
static_assert(in_order(SPECS, &SuperSpec::type));

}  // namespace

// `Type::none` has no row, so ask only for a real type.
const SuperSpec& super_spec_of(Type type) {
  return SPECS[type];
}

Vec2 some_target(Run& run, const SuperUse& use, float reach) {
  Targets nearby = nearest(run, 10, use.centre, reach);
  if (!nearby.empty()) return nearby[run.rng.below(nearby.count)].body.at;
  // Keeps some distance from the centre: a reach of 300 gives a place between 40 and 210 pixels
  // away.
  return use.centre + run.rng.in_ring(40, 0.7f * reach);
}

// The share is of full health, not of what is missing: 0.25 of 200 is 50.
void heal_part(Run& run, float share) {
  heal_real(run, run.player->health.max() * double(share));
}

void tell_healed(Run& run, float share) {
  // A move that has healed nothing shows no number.
  if (share > 0)
    float_number(run, run.player->body.head(8), run.player->health.max() * double(share), MINT, 22,
                 '+');
}

void lie_on_ground(const PixelPen& pen) {
  pen.canvas.place({ORDER_WORLD, LAYER_MARKS});
}

// `foot` is the sorting position within the layer, which lets an effect stand in front of one
// creature and behind another.
void stand_at(const PixelPen& pen, float foot) {
  pen.canvas.place({ORDER_WORLD, LAYER_WORLD, foot});
}

void fly_over(const PixelPen& pen) {
  pen.canvas.place({ORDER_SUPER_MOVE});
}

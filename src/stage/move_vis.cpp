/*
 * Resolves a move, or a bare type, to the sprites and colours that it is shown with. Exceptions
 * are kept per move in a table that is fixed at compile time, and everything general comes from
 * the type: vis_of looks up the row by number, completes `proj` and `pal`, and applies the shiny
 * colours to the finished palette. Nothing is cached or changed between calls, so they may come in
 * any order. TYPE_SHAPES and ROWS are private to this file; editing them leaves the results of
 * look_of in move_look.cpp as they are.
 */
#include "stage/move_vis.h"

#include "content/enum_array.h"
#include "content/moves.h"

namespace {

using enum EffectShape;

// The default projectile of each type.
constexpr EnumArray<Type, EffectShape, TYPE_COUNT + 1> TYPE_SHAPES =
    by_id<Type, EffectShape>({{Type::normal, star},
                              {Type::fire, fire},
                              {Type::water, drop},
                              {Type::electric, bolt},
                              {Type::grass, leaf},
                              {Type::ice, shard},
                              {Type::fighting, ball},
                              {Type::poison, blob},
                              {Type::ground, blob},
                              {Type::flying, wind},
                              {Type::psychic, ring},
                              {Type::bug, needle},
                              {Type::rock, rock},
                              {Type::ghost, shadow},
                              {Type::dragon, fire},
                              {Type::dark, crescent},
                              {Type::steel, shard},
                              {Type::fairy, star},
                              {Type::none, ball}});

// The unnamed namespace matters here: move_look.cpp has a different struct of the same name, and
// two such types with external linkage would break the rule of one definition per program.
struct Row {
  // Gives the row its identity for the check after the table. Inserting a move therefore means
  // inserting its row at the same position, not at the end.
  MoveId move;
  // Holds only what departs from the defaults. "fire-trail" sets `proj` and `aura` and leaves its
  // palette to the type. Since `using enum` brings in the names of EffectShape alone, a plain
  // `fire` is a shape, while types and trails need their prefix.
  MoveVis vis;
};

// Without a palette the move's type decides.
// clang-format off
constexpr Row ROWS[MOVE_COUNT] = {
    {"normal-shove", {.melee = impact}},
    {"normal-dash", {.proj = streak}},
    {"normal-might-stance", {.pal = palette_of(Type::fighting), .buff = arrow}},
    {"normal-haste-stance", {.pal = palette_of(Type::flying), .buff = arrow}},
    {"normal-guard-stance", {.pal = palette_of(Type::steel), .buff = arrow}},
    {"fire-bolt", {.proj = fire, .trail = Trail::ember}},
    {"fire-spray", {.proj = fire, .trail = Trail::ember, .beam = fire}},
    {"fire-orbit", {.proj = fire, .trail = Trail::ember}},
    {"fire-nova", {.proj = fire, .trail = Trail::ember}},
    {"water-bolt", {.proj = drop, .trail = Trail::drip}},
    {"water-nova", {.proj = bubble}},
    {"water-jet", {.beam = drop}},
    {"water-mend-stance", {.buff = bubble}},
    {"grass-tendril", {.melee = vine}},
    {"grass-glaive", {.proj = leaf}},
    {"grass-orbit", {.proj = leaf}},
    {"grass-root-snare", {.aura = heart, .inward = true}},
    {"electric-dart", {.proj = bolt, .trail = Trail::spark}},
    {"electric-field", {.aura = bolt}},
    {"electric-chain", {.beam = lightning}},
    {"psychic-seeker", {.proj = ring}},
    {"psychic-ray", {.beam = ring}},
    {"psychic-nova", {.proj = ring}},
    {"psychic-lull", {.aura = ring}},
    {"psychic-sleep-feast", {.aura = heart, .inward = true}},
    {"poison-glob", {.proj = blob, .trail = Trail::bubbles}},
    {"ground-nova", {.proj = blob, .trail = Trail::dirt}},
    {"flying-orbit", {.proj = wind}},
    {"flying-sweep", {.melee = feather}},
    {"normal-crush", {.melee = fist}},
    {"normal-shout", {.proj = note}},
    {"poison-needle", {.proj = needle}},
    {"poison-trail", {.aura = bubble, .rise = true}},
    {"ground-tremor", {.aura = rock, .rise = true}},
    {"bug-nip", {.melee = pincer}},
    {"bug-snare", {.proj = web}},
    {"bug-hum", {.aura = note}},
    {"rock-hurl", {.proj = rock, .trail = Trail::dirt}},
    {"rock-skyfall", {.proj = rock, .trail = Trail::dirt}},
    {"ice-ray", {.beam = shard}},
    {"ice-chill-field", {.aura = grain}},
    {"fighting-blow", {.melee = chop}},
    {"fighting-homing-orb", {.proj = ball, .pal = Palette::aura, .trail = Trail::spark}},
    {"ghost-grasp", {.melee = blob}},
    {"ghost-orb", {.proj = shadow, .trail = Trail::wisp}},
    {"dragon-flame-ray", {.beam = fire}},
    {"dragon-might-stance", {.buff = arrow}},
    {"fairy-nova", {.proj = star}},
    {"fairy-glow-field", {.aura = star}},
    {"steel-talon", {.melee = claw}},
    {"steel-wide-ray", {.beam = cannon}},
    {"dark-snap", {.melee = jaws}},
    {"dark-nova", {.proj = crescent}},
    {"dark-umbra-field", {.aura = shadow, .rise = true}},
    {"ground-glaive", {.proj = bone}},
    {"psychic-glaive", {.proj = crescent}},
    {"ground-caltrops", {.proj = rockspike}},
    {"poison-mine", {.proj = fang, .flip = true}},
    {"ice-skyfall", {.proj = iceball}},
    {"steel-skyfall", {.proj = fist, .trail = Trail::spark}},
    {"fire-sentry", {.proj = pyre, .pal = palette_of(Type::ghost), .trail = Trail::wisp}},
    {"normal-decoy", {.proj = star}},
    {"flying-dive-dash", {.proj = wind}},
    {"fire-trail", {.proj = fire, .aura = fire}},
    {"water-spray", {.proj = bubble}},
    {"ghost-malice-chain", {.proj = shadow, .beam = shadow}},
    {"electric-split-orb", {.proj = orbelec, .trail = Trail::spark}},
    {"electric-snare-ring", {.proj = mesh}},
    {"electric-zigzag-dash", {.proj = beak, .trail = Trail::spark}},
    {"electric-charged-ray", {.proj = cannon, .beam = cannon}},
    {"electric-stun-waves", {.proj = twinring}},
    {"dragon-volley", {.proj = dart}},
    {"dragon-spray", {.proj = chevron}},
    {"dragon-spiral-nova", {.proj = rune}},
    {"dragon-rampage", {.aura = rune, .rise = true}},
    {"fairy-trio-ray", {.proj = cannon, .beam = cannon}},
    {"fairy-flurry", {.melee = slashx}},
    {"fighting-heel-drop", {.proj = axeslash, .melee = kick}},
    {"fighting-leap", {.proj = kick}},
    {"fighting-double-smash", {.melee = fist}},
    {"fighting-thrust", {.proj = blade, .melee = slashx}},
    {"fire-dash", {.proj = kick, .trail = Trail::ember}},
    {"fire-lava-burst", {.proj = lava, .trail = Trail::ember}},
    {"fire-whirl", {.melee = slashx}},
    {"fire-cinder-pools", {.aura = lava, .rise = true}},
    {"fire-curl-bolt", {.proj = pyre, .trail = Trail::wisp}},
    {"flying-loop-glaive", {.proj = airx}},
    {"flying-lane-blades", {.proj = airx}},
    {"flying-quick-mend", {.buff = feather}},
    {"ghost-procession", {.proj = pyre, .trail = Trail::ember}},
    {"ghost-glaive", {.proj = bone}},
    {"grass-sapper", {.proj = seed}},
    {"grass-sweep-ray", {.proj = sun, .beam = sun}},
    {"poison-lob", {.proj = bomb, .trail = Trail::bubbles}},
    {"poison-twin-cut", {.melee = xmark}},
    {"poison-stab-dash", {.proj = fang}},
    {"poison-mire-wall", {.proj = bomb}},
    {"ground-bore-dash", {.proj = drill, .trail = Trail::dirt}},
    {"ground-hot-mounds", {.proj = grain, .trail = Trail::ember}},
    {"ground-dice-tremor", {.aura = grain, .rise = true}},
    {"ice-pulse-ray", {.proj = flake, .beam = flake}},
    {"ice-shatter-bolt", {.proj = flake}},
    {"ice-bounce-orb", {.proj = iceball}},
    {"ice-closing-ring", {.aura = flake, .rise = true}},
    {"ice-maul", {.melee = hammer}},
    {"ice-converge", {.proj = icicle}},
    {"normal-bounce-bomb", {.proj = bomb}},
    {"normal-slow-mend", {.buff = plus}},
    {"normal-coin-toss", {.proj = coin}},
    {"normal-rake", {.melee = slashx}},
    {"dark-blink-strike", {.proj = fist}},
    {"psychic-fog-burst", {.proj = mistorb}},
    {"psychic-lock-bolt", {.proj = twinring}},
    {"psychic-cross-rays", {.proj = twinring, .beam = twinring}},
    {"rock-hidden-mine", {.proj = rockspike}},
    {"rock-cleave", {.proj = axeslash, .melee = kick}},
    {"rock-pillar-spiral", {.proj = pillar}},
    {"steel-hook", {.proj = anchor}},
    {"steel-greatsword", {.proj = blade, .melee = slashx}},
    {"normal-titan-ray", {.proj = cannon, .beam = cannon}},
    {"water-pincer", {.melee = pincer}},
    {"water-ink-shot", {.proj = ink, .trail = Trail::drip}},
    {"water-eddy", {.proj = swirl}},
};
// clang-format on
static_assert(
    [] {
      // The loop is evaluated by the compiler and costs nothing in play. It stops at the first row
      // out of place: were "fire-bolt" listed one line too early, its index would be 4 while its
      // move says 5.
      for (int i = 0; i < MOVE_COUNT; ++i)
        if (ROWS[i].move.row() != i) return false;
      // With all rows in place, an index taken from a move finds that very move's row.
      return true;
    }(),
    "in the order of the moves");

}  // namespace

// Two fields may be replaced on the way, `proj` and `pal`; the others are returned as the row has
// them. Whoever reads `beam`, `melee`, `aura` or `buff` must therefore expect `none`, but `proj`
// is set in each result.
MoveVis vis_of(MoveId move, bool shiny) {
  // Taken by value, so that completing it doesn't touch the shared row. The index isn't checked
  // against MOVE_COUNT.
  MoveVis vis = ROWS[move.row()].vis;
  // Needed for both defaults below, and read from the move's data so that a change of type there
  // also changes the look of rows that leave it open.
  Type type = row_of(move).type;
  // "dragon-might-stance" has only a buff; if its type is dragon, it receives `fire` here, as
  // TYPE_SHAPES gives dragons that projectile. "dragon-volley" brings its own `dart` and skips
  // this.
  if (vis.proj == none) vis.proj = TYPE_SHAPES[type];
  // "fire-sentry" asks for the colours of Type::ghost and keeps them, while its neighbour
  // "normal-decoy" names none and is coloured by its type. Naming Palette{} in a row would have
  // the same effect as leaving it out.
  if (vis.pal == Palette{}) vis.pal = palette_of(type);
  // Works on the final palette, so that both a row's own colours and those of the type have a
  // shiny variant. Without the `::` the name would mean the bool.
  if (shiny) vis.pal = ::shiny(vis.pal);
  return vis;
}

// No row is consulted, so a shot of Type::fire gets the shape `fire` but not the embers that
// "fire-bolt" trails.
MoveVis vis_of(Type type) {
  // The fields that aren't named keep their defaults.
  return {.proj = TYPE_SHAPES[type], .pal = palette_of(type)};
}

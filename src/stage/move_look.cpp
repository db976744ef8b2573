/*
 * Answers what a move or an enemy's shot looks like. A move's row in a constant table holds what
 * is special about it; the lookup copies that row and then fills in a missing shape and palette
 * from the move's type, and last of all recolours it if it is shiny. A shot without a move gets
 * the type's defaults alone. The table is indexed by the move's row number without a search, which
 * works only as long as both have the same order, so the compiler checks that.
 */
#include "stage/move_look.h"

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

// One line of the table. It is written sparsely: what a row leaves out keeps the default from
// MoveLook, and only the shape and the palette are filled in later. A missing beam, melee, aura or
// buff stays `none`.
struct Row {
  // Not read by look_of, which goes by position alone. It names the row for the reader and lets
  // the check below compare that position with the move's own number.
  MoveId move;
  // Designated initializers must follow the order in which MoveLook declares its fields, so
  // `.trail` comes before `.beam` and `.shape` before `.palette`. A new field belongs at the
  // matching place in each row that sets it.
  MoveLook look;
};

// Without a palette the move's type decides.
// clang-format off
constexpr Row ROWS[MOVE_COUNT] = {
    {"normal-shove", {.melee = impact}},
    {"normal-dash", {.shape = streak}},
    {"normal-might-stance", {.palette = palette_of(Type::fighting), .buff = arrow}},
    {"normal-haste-stance", {.palette = palette_of(Type::flying), .buff = arrow}},
    {"normal-guard-stance", {.palette = palette_of(Type::steel), .buff = arrow}},
    {"fire-bolt", {.shape = fire, .trail = Trail::ember}},
    {"fire-spray", {.shape = fire, .trail = Trail::ember, .beam = fire}},
    {"fire-orbit", {.shape = fire, .trail = Trail::ember}},
    {"fire-nova", {.shape = fire, .trail = Trail::ember}},
    {"water-bolt", {.shape = drop, .trail = Trail::drip}},
    {"water-nova", {.shape = bubble}},
    {"water-jet", {.beam = drop}},
    {"water-mend-stance", {.buff = bubble}},
    {"grass-tendril", {.melee = vine}},
    {"grass-glaive", {.shape = leaf}},
    {"grass-orbit", {.shape = leaf}},
    {"grass-root-snare", {.aura = heart, .inward = true}},
    {"electric-dart", {.shape = bolt, .trail = Trail::spark}},
    {"electric-field", {.aura = bolt}},
    {"electric-chain", {.beam = lightning}},
    {"psychic-seeker", {.shape = ring}},
    {"psychic-ray", {.beam = ring}},
    {"psychic-nova", {.shape = ring}},
    {"psychic-lull", {.aura = ring}},
    {"psychic-sleep-feast", {.aura = heart, .inward = true}},
    {"poison-glob", {.shape = blob, .trail = Trail::bubbles}},
    {"ground-nova", {.shape = blob, .trail = Trail::dirt}},
    {"flying-orbit", {.shape = wind}},
    {"flying-sweep", {.melee = feather}},
    {"normal-crush", {.melee = fist}},
    {"normal-shout", {.shape = note}},
    {"poison-needle", {.shape = needle}},
    {"poison-trail", {.aura = bubble, .rise = true}},
    {"ground-tremor", {.aura = rock, .rise = true}},
    {"bug-nip", {.melee = pincer}},
    {"bug-snare", {.shape = web}},
    {"bug-hum", {.aura = note}},
    {"rock-hurl", {.shape = rock, .trail = Trail::dirt}},
    {"rock-skyfall", {.shape = rock, .trail = Trail::dirt}},
    {"ice-ray", {.beam = shard}},
    {"ice-chill-field", {.aura = grain}},
    {"fighting-blow", {.melee = chop}},
    {"fighting-homing-orb", {.shape = ball, .palette = Palette::aura, .trail = Trail::spark}},
    {"ghost-grasp", {.melee = blob}},
    {"ghost-orb", {.shape = shadow, .trail = Trail::wisp}},
    {"dragon-flame-ray", {.beam = fire}},
    {"dragon-might-stance", {.buff = arrow}},
    {"fairy-nova", {.shape = star}},
    {"fairy-glow-field", {.aura = star}},
    {"steel-talon", {.melee = claw}},
    {"steel-wide-ray", {.beam = cannon}},
    {"dark-snap", {.melee = jaws}},
    {"dark-nova", {.shape = crescent}},
    {"dark-umbra-field", {.aura = shadow, .rise = true}},
    {"ground-glaive", {.shape = bone}},
    {"psychic-glaive", {.shape = crescent}},
    {"ground-caltrops", {.shape = rockspike}},
    {"poison-mine", {.shape = fang, .flip = true}},
    {"ice-skyfall", {.shape = iceball}},
    {"steel-skyfall", {.shape = fist, .trail = Trail::spark}},
    {"fire-sentry", {.shape = pyre, .palette = palette_of(Type::ghost), .trail = Trail::wisp}},
    {"normal-decoy", {.shape = star}},
    {"flying-dive-dash", {.shape = wind}},
    {"fire-trail", {.shape = fire, .aura = fire}},
    {"water-spray", {.shape = bubble}},
    {"ghost-malice-chain", {.shape = shadow, .beam = shadow}},
    {"electric-split-orb", {.shape = orbelec, .trail = Trail::spark}},
    {"electric-snare-ring", {.shape = mesh}},
    {"electric-zigzag-dash", {.shape = beak, .trail = Trail::spark}},
    {"electric-charged-ray", {.shape = cannon, .beam = cannon}},
    {"electric-stun-waves", {.shape = twinring}},
    {"dragon-volley", {.shape = dart}},
    {"dragon-spray", {.shape = chevron}},
    {"dragon-spiral-nova", {.shape = rune}},
    {"dragon-rampage", {.aura = rune, .rise = true}},
    {"fairy-trio-ray", {.shape = cannon, .beam = cannon}},
    {"fairy-flurry", {.melee = slashx}},
    {"fighting-heel-drop", {.shape = axeslash, .melee = kick}},
    {"fighting-leap", {.shape = kick}},
    {"fighting-double-smash", {.melee = fist}},
    {"fighting-thrust", {.shape = blade, .melee = slashx}},
    {"fire-dash", {.shape = kick, .trail = Trail::ember}},
    {"fire-lava-burst", {.shape = lava, .trail = Trail::ember}},
    {"fire-whirl", {.melee = slashx}},
    {"fire-cinder-pools", {.aura = lava, .rise = true}},
    {"fire-curl-bolt", {.shape = pyre, .trail = Trail::wisp}},
    {"flying-loop-glaive", {.shape = airx}},
    {"flying-lane-blades", {.shape = airx}},
    {"flying-quick-mend", {.buff = feather}},
    {"ghost-procession", {.shape = pyre, .trail = Trail::ember}},
    {"ghost-glaive", {.shape = bone}},
    {"grass-sapper", {.shape = seed}},
    {"grass-sweep-ray", {.shape = sun, .beam = sun}},
    {"poison-lob", {.shape = bomb, .trail = Trail::bubbles}},
    {"poison-twin-cut", {.melee = xmark}},
    {"poison-stab-dash", {.shape = fang}},
    {"poison-mire-wall", {.shape = bomb}},
    {"ground-bore-dash", {.shape = drill, .trail = Trail::dirt}},
    {"ground-hot-mounds", {.shape = grain, .trail = Trail::ember}},
    {"ground-dice-tremor", {.aura = grain, .rise = true}},
    {"ice-pulse-ray", {.shape = flake, .beam = flake}},
    {"ice-shatter-bolt", {.shape = flake}},
    {"ice-bounce-orb", {.shape = iceball}},
    {"ice-closing-ring", {.aura = flake, .rise = true}},
    {"ice-maul", {.melee = hammer}},
    {"ice-converge", {.shape = icicle}},
    {"normal-bounce-bomb", {.shape = bomb}},
    {"normal-slow-mend", {.buff = plus}},
    {"normal-coin-toss", {.shape = coin}},
    {"normal-rake", {.melee = slashx}},
    {"dark-blink-strike", {.shape = fist}},
    {"psychic-fog-burst", {.shape = mistorb}},
    {"psychic-lock-bolt", {.shape = twinring}},
    {"psychic-cross-rays", {.shape = twinring, .beam = twinring}},
    {"rock-hidden-mine", {.shape = rockspike}},
    {"rock-cleave", {.shape = axeslash, .melee = kick}},
    {"rock-pillar-spiral", {.shape = pillar}},
    {"steel-hook", {.shape = anchor}},
    {"steel-greatsword", {.shape = blade, .melee = slashx}},
    {"normal-titan-ray", {.shape = cannon, .beam = cannon}},
    {"water-pincer", {.melee = pincer}},
    {"water-ink-shot", {.shape = ink, .trail = Trail::drip}},
    {"water-eddy", {.shape = swirl}},
};
// clang-format on
static_assert(
    [] {
      // Runs during compilation. If the first two rows were swapped, ROWS[0].move.row() would be 1
      // instead of 0 and the build would stop; without the check both moves would quietly take on
      // each other's look.
      for (int i = 0; i < MOVE_COUNT; ++i)
        if (ROWS[i].move.row() != i) return false;
      // Reached only when each index equals its move's number, which is what look_of relies on.
      return true;
    }(),
    "in the order of the moves");

}  // namespace

// The result has a shape even for moves that only strike or glow, such as "normal-shove", so a
// shape doesn't tell whether the move shoots anything. `move` has to be a valid one, as its number
// is used as an index unchecked.
MoveLook look_of(MoveId move, bool shiny) {
  // A copy, since the table is constant and the changes below apply to this call only.
  MoveLook look = ROWS[move.row()].look;
  // Comes from the table of moves, not from the first word of the name.
  Type type = row_of(move).type;
  // "water-jet" sets only a beam, so it gets its shape here: `drop` if its type is water. No entry
  // of TYPE_SHAPES is `none`, so one step is enough. A row can't ask for having no shape, because
  // `none` means that it left the choice to the type.
  if (look.shape == none) look.shape = TYPE_SHAPES[type];
  // Palette{} stands for "not set" in the same way. "normal-might-stance" names the palette of
  // Type::fighting and therefore keeps it, whatever its own type is.
  if (look.palette == Palette{}) look.palette = palette_of(type);
  // Has to come after the default: a palette changed earlier might no longer equal Palette{}, and
  // one filled in later would miss the change. The parameter hides the function of the same name,
  // hence the `::`.
  if (shiny) look.palette = ::shiny(look.palette);
  return look;
}

// For shots that belong to no move: they have neither trail nor beam and are never shiny.
// Type::none is allowed as far as the shape goes and gives a `ball`.
MoveLook look_of(Type type) {
  return {.shape = TYPE_SHAPES[type], .palette = palette_of(type)};
}

/*
 * Builds the whole move table at compile time from fifteen small tables, one for each kind of
 * move. A row there holds a move id, one number for each column of its kind and a few optional
 * extras. Catalogue walks the tables and writes each row to the slot that the id's row number
 * names, so the order of rows within a table doesn't matter. The result becomes MOVES, which the
 * rest of the game reads by MoveId. The functions at the end turn kinds, types and id texts into
 * ids by looking them up in constant tables, and nothing here changes at run time.
 */
#include "content/moves.h"

#include "content/enum_array.h"

namespace {

using enum Num;
using enum Pattern;
using Status::charm, Status::conf, Status::freeze, Status::para, Status::sleep;

// Optional properties of a move: a number, a pattern, a status with its chance, a buff.
struct Extra {
  // The default value must stay 0, because Catalogue::take skips a number whose value is 0. A bare
  // `whirl` leaves number = dmg and value = 0, so fire-whirl keeps the 38 damage from its column.
  Num number = dmg;
  float value = 0;
  // Plain `none` means Pattern::none, as the whole of Pattern is in scope; the empty values of
  // Status and Buff need their prefix. Buff::heal needs its prefix too, since plain `heal` is a
  // Num.
  Pattern pattern = none;
  Status status = Status::none;
  Buff buff = Buff::none;

  constexpr Extra() = default;
  // No constructor is explicit, so a table can write {knock, 120}, `whirl` or Buff::atk where an
  // Extra is expected. The type of the first word picks the constructor.
  constexpr Extra(Num n, double v) : number(n), value(float(v)) {}
  // {para, 0.2} arrives here and becomes status para with status_chance = 0.2. Burn, poison and
  // slow are numbers in these tables, so {burn, 1} takes the constructor above and leaves the
  // status alone.
  constexpr Extra(Status s, double chance)
      : number(status_chance), value(float(chance)), status(s) {}
  constexpr Extra(Pattern p) : pattern(p) {}
  constexpr Extra(Buff b) : buff(b) {}
};

// The number of columns is part of the type, so a row with too many numbers doesn't compile. A row
// with too few does compile, and its last columns become 0. Extras that a row leaves out keep
// their defaults, which change nothing in the move.
template <size_t columns>
struct Line {
  MoveId id;
  float numbers[columns];
  Extra extras[5] = {};
};

// Every move of a kind needs all columns of the kind, because upgrades multiply them.
// clang-format off

constexpr Num MELEE_COLUMNS[] = {cd, dmg, radius, arc, iframes};
// The arc is the full angle: the 1.90 radians of normal-shove are about 109 degrees, some 54 to
// either side.
constexpr Line<5> MELEE[] = {
    {"normal-shove",          {0.55, 22,  78, 1.90, 0.20}, {{knock, 120}}},
    {"grass-tendril",         {0.62, 24, 118, 1.50, 0.18}, {{knock,  60}}},
    {"flying-sweep",          {0.58, 20, 105, 2.60, 0.20}, {{knock,  90}}},
    {"normal-crush",          {1.00, 46,  92, 2.20, 0.30}, {{knock, 150}}},
    {"bug-nip",               {0.42, 17,  60, 1.80, 0.18}, {{knock,  40}}},
    {"fighting-blow",         {0.48, 24,  72, 1.60, 0.20}, {{knock,  80}}},
    {"ghost-grasp",           {0.70, 26,  96, 1.80, 0.25}, {{para, 0.2}, {slow, 0.4}}},
    {"steel-talon",           {0.50, 25,  76, 1.70, 0.20}, {{knock,  50}}},
    {"dark-snap",             {0.60, 30,  70, 1.60, 0.20}, {{knock,  60}}},
    {"fairy-flurry",          {0.90, 18,  92, 1.50, 0.25}, {flurry, {knock,  40}, {charm, 0.4}}},
    {"fighting-heel-drop",    {0.85, 40,  80, 2.00, 0.30}, {heel_drop, {knock, 110}}},
    {"fighting-double-smash", {0.95, 30,  84, 2.20, 0.30},
     {double_smash, {knock, 130}, {slow, 0.4}}},
    {"fighting-thrust",       {0.70, 34, 170, 1.50, 0.20}, {long_thrust, {knock,  70}}},
    {"fire-whirl",            {0.75, 38,  98, 1.60, 0.25}, {whirl, {knock,  50}, {burn, 1}}},
    {"poison-twin-cut",       {0.80, 20, 100, 1.60, 0.20}, {crossed_cuts, {poison, 2}}},
    {"ice-maul",              {1.00, 36,  88, 2.30, 0.35}, {maul, {knock, 140}, {slow, 0.5}}},
    {"normal-rake",           {0.60, 19,  96, 1.50, 0.20}, {three_claws, {knock,  60}}},
    {"rock-cleave",           {0.90, 34,  94, 2.10, 0.30}, {cleave, {knock, 100}}},
    {"steel-greatsword",      {1.00, 50, 116, 2.75, 0.40}, {greatsword, {knock, 120}}},
    {"water-pincer",          {0.65, 28,  90, 2.40, 0.25}, {pincer, {knock,  80}}},
};

constexpr Num PROJECTILE_COLUMNS[] = {cd, dmg, speed, count, spread, pierce, life, size};
// Reach has no column, it follows from speed and life: fire-bolt flies 310 px/s for 1.6 s, so 496
// px. Whoever changes one of the two changes the reach as well.
constexpr Line<8> PROJECTILES[] = {
    {"fire-bolt",           {0.52, 18, 310, 1, 0.12, 0, 1.6,  7}, {{burn, 1}}},
    {"water-bolt",          {0.50, 17, 330, 1, 0.12, 1, 1.5,  7}},
    {"electric-dart",       {0.34, 11, 480, 1, 0.10, 0, 1.1,  4}, {{para, 0.18}}},
    {"psychic-seeker",      {0.58, 20, 260, 1, 0.20, 0, 2.2,  7}, {{homing, 2}, {conf, 0.14}}},
    {"poison-glob",         {0.70, 19, 250, 1, 0.16, 0, 1.5,  9}, {{poison, 1}}},
    {"poison-needle",       {0.40,  8, 430, 2, 0.08, 1, 1.0,  4}, {{poison, 1}}},
    {"rock-hurl",           {1.00, 32, 260, 1, 0.15, 2, 1.6, 11}, {{knock, 90}}},
    {"fighting-homing-orb", {0.80, 24, 270, 1, 0.20, 0, 1.9,  9}, {{homing, 4}}},
    {"ghost-orb",           {0.85, 20, 230, 1, 0.15, 4, 1.8, 10}},
    {"electric-split-orb",  {1.10, 26, 260, 1, 0.15, 0, 1.6, 11}, {splitting_orb, {para, 0.3}}},
    {"fire-curl-bolt",      {0.90, 13, 280, 1, 0.12, 1, 1.5,  8},
     {curving_flames, {burn, 1}, {slow, 0.2}}},
    {"ice-shatter-bolt",    {1.20, 30, 300, 1, 0.12, 0, 1.4,  8}, {shatter, {freeze, 0.12}}},
    {"ice-bounce-orb",      {0.85, 16, 300, 1, 0.15, 0, 1.6,  9},
     {bouncing_orb, {slow, 0.4}, {knock, 60}}},
    {"normal-coin-toss",    {0.80, 14, 340, 1, 0.20, 0, 1.0,  5}, {coins, {coin, 1}}},
    {"psychic-lock-bolt",   {1.10, 21, 300, 1, 0.20, 0, 2.0,  6}, {lock_on, {homing, 3}}},
    {"water-ink-shot",      {0.95, 22, 290, 1, 0.12, 1, 1.3,  8}, {ink, {slow, 0.35}}},
};

constexpr Num AURA_COLUMNS[] = {cd, dmg, radius};
// The {sleep, 0} of psychic-sleep-feast sets the status to sleep but leaves its chance at 0,
// because a value of 0 is never written.
constexpr Line<3> AURAS[] = {
    {"grass-root-snare",    {0.70, 11,  96}, {{sleep, 0.06}}},
    {"electric-field",      {0.45,  7,  90}, {{para, 0.07}}},
    {"psychic-lull",        {3.20,  5, 130}, {{sleep, 0.3}}},
    {"psychic-sleep-feast", {0.70, 46, 150}, {{dream, 1}, {heal, 0.012}, {sleep, 0}}},
    {"ground-tremor",       {1.10, 20, 104}, {{slow, 0.35}}},
    {"bug-hum",             {0.50,  8,  66}},
    {"ice-chill-field",     {0.60,  8, 100}, {{slow, 0.45}, {freeze, 0.07}}},
    {"fairy-glow-field",    {1.60, 14,  88}, {{charm, 0.4}}},
    {"dark-umbra-field",    {0.80, 13, 108}, {{sleep, 0.08}}},
    {"dragon-rampage",      {1.40, 28, 120}, {rampage, {recoil, 0.004}}},
    {"fire-cinder-pools",   {2.60,  7, 110}, {pools, {burn, 1}}},
    {"ground-dice-tremor",  {1.50, 24, 118}, {dice_tremor, {slow, 0.3}}},
    {"ice-closing-ring",    {1.20, 19, 130}, {closing_in, {slow, 0.4}, {freeze, 0.06}}},
};

constexpr Num NOVA_COLUMNS[] = {cd, dmg, speed, count, pierce, life, size};
// Novas have no radius column, so electric-stun-waves brings its radius as an extra; it is 0 for
// the other novas.
constexpr Line<7> NOVAS[] = {
    {"fire-nova",           {1.30, 14, 230, 10, 0, 1.0, 8}, {{burn, 1}}},
    {"water-nova",          {1.10, 13, 230,  9, 1, 1.2, 8}, {{slow, 0.45}}},
    {"psychic-nova",        {1.50, 11, 210,  8, 1, 1.6, 8}, {{homing, 1}, {conf, 0.1}}},
    {"ground-nova",         {1.00, 15, 200,  9, 1, 1.0, 9}, {{slow, 0.4}}},
    {"normal-shout",        {1.40, 16, 260,  8, 0, 0.9, 9}},
    {"fairy-nova",          {1.40, 10, 220,  8, 0, 1.2, 8}, {{charm, 0.4}}},
    {"dark-nova",           {1.20, 14, 240,  9, 1, 1.1, 8}},
    {"dragon-spiral-nova",  {1.60, 15, 270, 12, 1, 1.0, 7}, {spiral}},
    {"electric-stun-waves", {1.50,  6, 250,  8, 2, 1.0, 7},
     {three_pulses, {para, 0.5}, {radius, 140}}},
    {"poison-mire-wall",    {1.60, 15, 190,  7, 2, 1.4, 9}, {wall_of_mud, {poison, 1}}},
    {"psychic-fog-burst",   {2.00, 12, 200,  8, 0, 1.4, 8}, {fog, {conf, 0.15}, {slow, 0.3}}},
};

constexpr Num BEAM_COLUMNS[] = {cd, dmg, radius, width};
constexpr Line<4> BEAMS[] = {
    {"water-jet",            {1.00, 32, 210, 34}},
    {"psychic-ray",          {1.20, 36, 240, 32}, {{conf, 0.12}}},
    {"ice-ray",              {1.05, 28, 230, 30}, {{slow, 0.7}, {freeze, 0.15}}},
    {"dragon-flame-ray",     {1.20, 40, 220, 38}},
    {"steel-wide-ray",       {1.50, 46, 190, 44}},
    {"electric-charged-ray", {2.00, 56, 270, 36}, {charged_ray, {para, 0.6}}},
    {"fairy-trio-ray",       {1.80, 42, 230, 38}, {three_rays, {charm, 0.4}}},
    {"grass-sweep-ray",      {2.40, 54, 250, 40}, {sweeping_ray}},
    {"ice-pulse-ray",        {1.00, 17, 230, 30}, {following_ray, {slow, 0.5}, {freeze, 0.15}}},
    {"psychic-cross-rays",   {1.50, 46, 240, 34}, {cross_of_rays, {conf, 0.15}}},
    {"normal-titan-ray",     {2.00, 60, 290, 44}, {rooted_ray}},
};

constexpr Num DASH_COLUMNS[] = {cd, dmg, radius, width};
// Here iframes are an extra, while melee has a column for them. A dash that doesn't list them,
// such as fire-dash, has 0.
constexpr Line<4> DASHES[] = {
    {"normal-dash",          {0.70, 28, 110, 36}, {{knock, 130}, {iframes, 0.6}}},
    {"flying-dive-dash",     {0.80, 32, 130, 38}, {{knock,  90}, {iframes, 0.8}}},
    {"electric-zigzag-dash", {0.75, 26, 120, 30}, {zigzag, {knock,  50}, {para, 0.2}}},
    {"fighting-leap",        {0.90, 38, 115, 40}, {leaping_kick, {knock, 110}}},
    {"fire-dash",            {0.80, 26, 118, 36}, {burning_path, {knock,  40}, {burn, 1}}},
    {"poison-stab-dash",     {0.60, 18,  95, 30}, {three_jabs, {poison, 1}}},
    {"ground-bore-dash",     {0.90, 24, 125, 32}, {drill_dash}},
    {"dark-blink-strike",    {0.85, 34, 100, 34}, {blink, {knock,  70}, {iframes, 0.7}}},
};

constexpr Num BUFF_COLUMNS[] = {cd, amount, dur, stacks};
// For the moves that stack, cd * (stacks - 1) stays below dur, so the full stack can be reached
// before the first one runs out. Normal-haste-stance casts at 0, 1.8 and 3.6 s, and its first
// stack lasts until 5 s. At its full 5 stacks, normal-might-stance gives 5 * 0.100 = 0.5. Buffs
// have no dmg column, so their damage is 0.
constexpr Line<4> BUFFS[] = {
    {"normal-might-stance", {0.85, 0.100, 7, 5}, {Buff::atk}},
    {"normal-haste-stance", {1.80, 0.080, 5, 3}, {Buff::spd}},
    {"normal-guard-stance", {1.60, 0.070, 5, 2}, {Buff::def}},
    {"water-mend-stance",   {2.50, 1.600, 8, 1}, {Buff::regen}},
    {"dragon-might-stance", {0.70, 0.085, 8, 5}, {Buff::atk}},
    {"flying-quick-mend",   {3.50, 0.140, 1, 1}, {Buff::heal, {iframes, 0.9}}},
    {"normal-slow-mend",    {3.50, 0.200, 4, 1}, {Buff::heal, Pattern::slow_mend}},
};

constexpr Num CONE_COLUMNS[] = {cd, dmg, count, arc, speed, life, size};
// Count and arc stand before speed here, unlike in the nova table, which also has seven columns.
// Don't copy rows between the two without sorting their numbers.
constexpr Line<7> CONES[] = {
    {"fire-spray",         {0.70,  6, 5, 0.80, 360, 0.45, 7}, {{pierce, 1}, {burn, 1}}},
    {"water-spray",        {0.60,  7, 5, 0.90, 380, 0.50, 6}, {{slow, 0.3}}},
    {"dragon-volley",      {0.90, 11, 4, 0.60, 420, 0.70, 5}, {volley, {pierce, 1}}},
    {"dragon-spray",       {0.80, 13, 8, 1.45, 400, 0.50, 7}, {sweep, {pierce, 1}, {para, 0.1}}},
    {"flying-lane-blades", {0.75, 16, 5, 0.35, 440, 0.55, 6}, {lanes, {pierce, 2}, {knock, 40}}},
    {"ice-converge",       {0.90,  8, 5, 1.20, 460, 0.58, 6}, {converge, {pierce, 2}, {slow, 0.3}}},
    {"rock-pillar-spiral", {0.90, 16, 6, 1.00, 340, 0.42, 8}, {ring_of_pillars, {pierce, 1}}},
};

constexpr Num BOOMERANG_COLUMNS[] = {cd, dmg, speed, count, radius, size};
// Only the rows without a pattern give a spread; those with one leave it at 0.
constexpr Line<6> BOOMERANGS[] = {
    {"grass-glaive",       {0.80, 15, 320, 1, 210,  8}, {{spread, 0.50}}},
    {"ground-glaive",      {1.10, 19, 300, 1, 200, 10}, {{spread, 0.60}, {knock, 80}}},
    {"psychic-glaive",     {1.00, 11, 340, 2, 220,  6}, {{spread, 0.45}}},
    {"flying-loop-glaive", {1.20, 14, 360, 2, 220,  7}, {two_loops, {knock, 40}}},
    {"ghost-glaive",       {1.30,  9, 310, 2, 215,  8}, {bones, {knock, 60}}},
    {"steel-hook",         {1.20, 26, 290, 1, 230, 11}, {hook}},
};

constexpr Num METEOR_COLUMNS[] = {cd, dmg, count, radius};
constexpr Line<4> METEORS[] = {
    {"rock-skyfall",       {1.30, 26, 3, 48}, {{knock, 70}}},
    {"ice-skyfall",        {1.20, 18, 4, 40}, {{slow, 0.4}, {freeze, 0.12}}},
    {"steel-skyfall",      {1.50, 34, 2, 52}, {{knock, 80}}},
    {"fire-lava-burst",    {1.60, 28, 2, 62}, {volcano, {knock, 60}, {burn, 1}}},
    {"poison-lob",         {1.50, 20, 3, 44}, {lobbed_puddles, {poison, 1}}},
    {"normal-bounce-bomb", {1.40, 24, 3, 54}, {bouncing_bomb, {knock, 50}}},
};

constexpr Num MINE_COLUMNS[] = {cd, dmg, count, radius, dur};
// In each row dur is longer than cd, so mines of earlier casts can still lie there when new ones
// are laid: bug-snare casts every 1.5 s and its mines last 8 s.
constexpr Line<5> MINES[] = {
    {"bug-snare",           {1.50, 11, 2, 60, 8}, {{slow, 0.6}}},
    {"ground-caltrops",     {1.10, 15, 3, 56, 7}},
    {"poison-mine",         {1.40, 14, 2, 58, 8}, {{poison, 2}}},
    {"electric-snare-ring", {2.60, 16, 3, 56, 7}, {ring_of_mines, {slow, 0.5}, {para, 0.25}}},
    {"rock-hidden-mine",    {1.80, 22, 3, 60, 9}, {hidden_mines}},
};

constexpr Num ORBIT_COLUMNS[] = {cd, dmg, count, radius, speed, size};
// The speed is in radians, so fire-orbit needs 6.28 / 2.6 = 2.4 s for a full turn, and with 3 orbs
// one passes a given spot about every 0.8 s. That is longer than its cd of 0.28 s, which therefore
// matters for enemies that stay in touch with an orb.
constexpr Line<6> ORBITS[] = {
    {"fire-orbit",       {0.28, 16, 3, 66, 2.6, 8}, {{burn, 1}}},
    {"grass-orbit",      {0.26, 18, 3, 62, 2.8, 8}},
    {"flying-orbit",     {0.30, 22, 3, 80, 2.2, 8}, {{knock, 160}}},
    {"ghost-procession", {0.30, 14, 4, 74, 2.4, 9}, {{burn, 1}, {pulse, 0.35}}},
};

constexpr Num TRAIL_COLUMNS[] = {cd, dmg, radius, dur};
// The ratio of dur to cd decides how thick a trail is: poison-trail casts ten times (3.0 / 0.30)
// while one puddle lasts, ground-hot-mounds hardly more than once (3.0 / 2.40).
constexpr Line<4> TRAILS[] = {
    {"poison-trail",      {0.30,  6, 28, 3.0}, {{poison, 1}}},
    {"fire-trail",        {0.28,  8, 26, 2.6}, {{burn, 1}}},
    {"ground-hot-mounds", {2.40, 10, 48, 3.0}, {hot_mounds, {burn, 1}}},
    {"water-eddy",        {2.20,  9, 68, 3.0}, {eddy, {slow, 0.6}}},
};

constexpr Num TURRET_COLUMNS[] = {cd, dmg, rate, dur, count, range, speed, size};
// A lower rate means faster fire, as it is the pause between shots. Fire-sentry has time for about
// 6 / 0.55 = 10 shots before it goes, and the next one is ready after 3.5 s, while the first still
// stands.
constexpr Line<8> TURRETS[] = {
    {"fire-sentry",  {3.50, 15, 0.55, 6, 1, 300, 300, 7}, {{burn, 1}}},
    {"normal-decoy", {3.00, 10, 0.40, 6, 2, 280, 320, 6}},
    {"grass-sapper", {4.00, 13, 0.60, 6, 1, 280, 280, 6}, {leech}},
};

constexpr Num CHAIN_COLUMNS[] = {cd, dmg, count, radius};
// Against an enemy with a status, ghost-malice-chain hits for 17 * 1.7 = 28.9, more than the 21 of
// electric-chain; otherwise it is the weaker of the two.
constexpr Line<4> CHAINS[] = {
    {"electric-chain",     {0.95, 21, 4, 140}, {{para, 0.15}}},
    {"ghost-malice-chain", {0.90, 17, 4, 150}, {{malice, 1.7}}},
};

// clang-format on

constexpr Type type_of(std::string_view move_id) {
  // The first type whose id begins the move id wins, so renaming a move can change its type. The
  // hyphen isn't compared: if one type id began with another, the longer one would have to come
  // first in the enum.
  for (int i = 0; i < TYPE_COUNT; ++i)
    if (move_id.starts_with(id_of(Type(i)))) return Type(i);
  return Type::none;
}

// Moves are stored by their row number, not in the order of the tables. A move that no table lists
// keeps the default values of Move, with Type::none and no numbers.
struct Catalogue {
  std::array<Move, MOVE_COUNT> moves = {};

  // The compiler takes `columns` from both arguments and rejects a column list and a table of
  // different widths. It compares only the widths: CONES with NOVA_COLUMNS would compile too, and
  // put the 5 bullets of fire-spray into speed.
  template <size_t columns, size_t rows>
  constexpr void take(MoveKind kind, const Num (&column)[columns],
                      const Line<columns> (&row)[rows]) {
    for (const Line<columns>& line : row) {
      Move& move = moves[size_t(line.id.row())];
      move.id = line.id;
      move.type = type_of(id_of(line.id));
      move.kind = kind;
      for (size_t i = 0; i < columns; ++i) move.numbers[column[i]] = line.numbers[i];
      // Extras come after the columns, so an extra that names a column of its kind replaces that
      // number. Later extras also win over earlier ones, which leaves a move with one pattern, one
      // status and one buff at most.
      for (const Extra& extra : line.extras) {
        // A value of 0 means that the extra has no number. Without this test each bare pattern,
        // and each unused extra, would set dmg to 0.
        if (extra.value != 0) move.numbers[extra.number] = extra.value;
        if (extra.pattern != none) move.pattern = extra.pattern;
        if (extra.status != Status::none) move.status = extra.status;
        if (extra.buff != Buff::none) move.buff = extra.buff;
      }
    }
  }

  // A new kind needs a call here, besides its columns, its table, its id in KIND_IDS and a higher
  // MOVE_KINDS.
  constexpr Catalogue() {
    take(MoveKind::melee, MELEE_COLUMNS, MELEE);
    take(MoveKind::projectile, PROJECTILE_COLUMNS, PROJECTILES);
    take(MoveKind::aura, AURA_COLUMNS, AURAS);
    take(MoveKind::nova, NOVA_COLUMNS, NOVAS);
    take(MoveKind::beam, BEAM_COLUMNS, BEAMS);
    take(MoveKind::dash, DASH_COLUMNS, DASHES);
    take(MoveKind::buff, BUFF_COLUMNS, BUFFS);
    take(MoveKind::cone, CONE_COLUMNS, CONES);
    take(MoveKind::boomerang, BOOMERANG_COLUMNS, BOOMERANGS);
    take(MoveKind::meteor, METEOR_COLUMNS, METEORS);
    take(MoveKind::mine, MINE_COLUMNS, MINES);
    take(MoveKind::orbit, ORBIT_COLUMNS, ORBITS);
    take(MoveKind::trail, TRAIL_COLUMNS, TRAILS);
    take(MoveKind::turret, TURRET_COLUMNS, TURRETS);
    take(MoveKind::chain, CHAIN_COLUMNS, CHAINS);
  }
};

constexpr EnumArray<MoveKind, std::string_view, MOVE_KINDS> KIND_IDS =
    by_id<MoveKind, std::string_view>({{MoveKind::melee, "melee"},
                                       {MoveKind::projectile, "projectile"},
                                       {MoveKind::aura, "aura"},
                                       {MoveKind::nova, "nova"},
                                       {MoveKind::beam, "beam"},
                                       {MoveKind::dash, "dash"},
                                       {MoveKind::buff, "buff"},
                                       {MoveKind::cone, "cone"},
                                       {MoveKind::boomerang, "boomerang"},
                                       {MoveKind::meteor, "meteor"},
                                       {MoveKind::mine, "mine"},
                                       {MoveKind::orbit, "orbit"},
                                       {MoveKind::trail, "trail"},
                                       {MoveKind::turret, "turret"},
                                       {MoveKind::chain, "chain"}});

// The ids are turned into MoveId while compiling. Type::none has no entry, so start_move has to
// deal with it before it looks here.
constexpr EnumArray<Type, MoveId, TYPE_COUNT> START_MOVES =
    by_id<Type, MoveId>({{Type::normal, "normal-shove"},
                         {Type::fire, "fire-bolt"},
                         {Type::water, "water-bolt"},
                         {Type::electric, "electric-dart"},
                         {Type::grass, "grass-tendril"},
                         {Type::ice, "ice-ray"},
                         {Type::fighting, "fighting-blow"},
                         {Type::poison, "poison-glob"},
                         {Type::ground, "ground-nova"},
                         {Type::flying, "flying-orbit"},
                         {Type::psychic, "psychic-seeker"},
                         {Type::bug, "bug-nip"},
                         {Type::rock, "rock-hurl"},
                         {Type::ghost, "ghost-orb"},
                         {Type::dragon, "dragon-flame-ray"},
                         {Type::dark, "dark-snap"},
                         {Type::steel, "steel-talon"},
                         {Type::fairy, "fairy-nova"}});

}  // namespace

// The `extern` declaration in the header makes this visible to other files; a constexpr variable
// would otherwise be private to this one. As a compile-time constant it is ready before any code
// runs, so start-up code elsewhere may read it.
constexpr std::array<Move, MOVE_COUNT> MOVES = Catalogue().moves;

std::string_view id_of(MoveKind kind) {
  return KIND_IDS[kind];
}

MoveId start_move(Type type) {
  // A creature without a type starts with normal-shove.
  return type == Type::none ? START_MOVES[Type::normal] : START_MOVES[type];
}

MoveId find_move(std::string_view id) {
  // The position in MOVE_IDS is also the row of the move, so MoveId::at can use it directly. Only
  // an exact match counts. An unknown id gives a default MoveId and no error, so callers with text
  // from elsewhere must expect that.
  for (int i = 0; i < MOVE_COUNT; ++i)
    if (MOVE_IDS[size_t(i)] == id) return MoveId::at(i);
  return {};
}

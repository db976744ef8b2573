/*
 * Works out how a move grows: the upgrade each level brings, the numbers that result, its
 * evolutions and its knockback. Each kind of move has a ladder of four steps and an evolution.
 * step_from() picks the ladder's step if the move can use all of it, else the first replacement
 * that fits, else a plain damage step. next_step() and evolution_of() both go through it, and
 * numbers_at() replays the steps from level 1 with apply(). The tables are constant, so the
 * references and pointers returned stay valid while the program runs.
 */
#include "content/growth.h"

#include <algorithm>

#include "content/enum_array.h"
#include "content/enum_set.h"

namespace {

using enum Num;

// clang-format off

struct Ladder {
  // Must match the row's place in LADDERS, which is checked below the table.
  MoveKind kind;
  // steps[0] leads from level 1 to 2, steps[3] from level 4 to 5.
  Step steps[TOP_LEVEL - 1];
  // step_from() returns it for level 5. numbers_at() leaves it out for levels up to 5.
  Step evolution;
};

constexpr EnumArray<MoveKind, Ladder, MOVE_KINDS> LADDERS = {{
    {MoveKind::melee,
     {{"+40% daño",                        {{dmg, 1.4}}},
      {"+25% alcance",                     {{radius, 1.25}}},
      {"-25% recarga",                     {{cd, 0.75}}},
      {"Golpea en 360° y +50% daño",       {{arc, 9}, {dmg, 1.5}}}},
      {"×%s daño, más alcance y golpea en 360°", {{dmg, 1.9}, {radius, 1.3}, {arc, 9}}}},
    {MoveKind::projectile,
     {{"+1 proyectil",                     {{count, 1}, {spread, 1.4}}},
      {"+45% daño",                        {{dmg, 1.45}}},
      {"-25% recarga",                     {{cd, 0.75}}},
      {"+1 proyectil y +1 perforación",    {{count, 1}, {pierce, 1}, {spread, 1.2}}}},
      {"×%s daño, +2 proyectiles, +2 perforación y más grandes",
       {{dmg, 1.8}, {count, 2}, {pierce, 2}, {size, 1.3}, {spread, 1.1}}}},
    {MoveKind::aura,
     {{"+30% radio",                       {{radius, 1.3}}},
      {"+45% daño",                        {{dmg, 1.45}}},
      {"Golpea un 40% más a menudo",       {{cd, 0.7}}},
      {"+30% radio y +50% daño",           {{radius, 1.3}, {dmg, 1.5}}}},
      {"×%s daño y un 35% más de radio",   {{dmg, 1.8}, {radius, 1.35}}}},
    {MoveKind::nova,
     {{"+4 proyectiles",                   {{count, 4}}},
      {"+40% daño",                        {{dmg, 1.4}}},
      {"-25% recarga",                     {{cd, 0.75}}},
      {"+4 proyectiles y +1 perforación",  {{count, 4}, {pierce, 1}}}},
      {"+6 proyectiles, ×%s daño y +1 perforación", {{count, 6}, {dmg, 1.6}, {pierce, 1}}}},
    {MoveKind::beam,
     {{"+45% daño",                        {{dmg, 1.45}}},
      {"+30% alcance y grosor",            {{radius, 1.3}, {width, 1.3}}},
      {"-25% recarga",                     {{cd, 0.75}}},
      {"+50% daño",                        {{dmg, 1.5}}}},
      {"×%s daño, rayo un 50% más grueso y más largo",
       {{dmg, 1.8}, {width, 1.5}, {radius, 1.2}, {cd, 0.85}}}},
    {MoveKind::dash,
     {{"+40% daño",                        {{dmg, 1.4}}},
      {"+30% distancia",                   {{radius, 1.3}}},
      {"-25% recarga",                     {{cd, 0.75}}},
      {"+60% daño y más ancho",            {{dmg, 1.6}, {width, 1.4}}}},
      {"×%s daño, más distancia y menos recarga", {{dmg, 1.9}, {radius, 1.25}, {cd, 0.8}}}},
    {MoveKind::buff,
     {{"+1 acumulación máxima",            {{stacks, 1}}},
      {"+40% potencia",                    {{amount, 1.4}}},
      {"+50% duración",                    {{dur, 1.5}}},
      {"+1 acumulación y +40% potencia",   {{stacks, 1}, {amount, 1.4}}}},
      {"×1,6 de efecto",                   {{amount, 1.6}}}},
    {MoveKind::cone,
     {{"+3 disparos",                      {{count, 3}}},
      {"+40% daño",                        {{dmg, 1.4}}},
      {"+30% alcance",                     {{life, 1.3}}},
      {"+3 disparos y +1 perforación",     {{count, 3}, {pierce, 1}}}},
      {"×%s daño, +4 disparos y +1 perforación", {{dmg, 1.7}, {count, 4}, {pierce, 1}}}},
    {MoveKind::boomerang,
     {{"+1 bumerán",                       {{count, 1}}},
      {"+45% daño",                        {{dmg, 1.45}}},
      {"+30% alcance",                     {{radius, 1.3}}},
      {"+1 bumerán y +40% daño",           {{count, 1}, {dmg, 1.4}}}},
      {"×%s daño, +1 bumerán y más alcance",
       {{dmg, 1.8}, {count, 1}, {radius, 1.2}, {size, 1.2}}}},
    {MoveKind::meteor,
     {{"+1 meteoro",                       {{count, 1}}},
      {"+45% daño",                        {{dmg, 1.45}}},
      {"+30% radio",                       {{radius, 1.3}}},
      {"+2 meteoros y -20% recarga",       {{count, 2}, {cd, 0.8}}}},
      {"×%s daño, +2 meteoros y más radio", {{dmg, 1.7}, {count, 2}, {radius, 1.2}}}},
    {MoveKind::mine,
     {{"+1 mina",                          {{count, 1}}},
      {"+50% daño",                        {{dmg, 1.5}}},
      {"+30% radio de explosión",          {{radius, 1.3}}},
      {"+1 mina y -25% recarga",           {{count, 1}, {cd, 0.75}}}},
      {"×%s daño, +2 minas y explosión más grande", {{dmg, 1.8}, {count, 2}, {radius, 1.25}}}},
    {MoveKind::orbit,
     {{"+1 orbe",                          {{count, 1}}},
      {"+55% daño",                        {{dmg, 1.55}}},
      {"+25% radio y gira más rápido",     {{radius, 1.25}, {speed, 1.35}}},
      {"+1 orbe y +55% daño",              {{count, 1}, {dmg, 1.55}}}},
      {"+2 orbes, ×%s daño y más radio",   {{count, 2}, {dmg, 1.7}, {radius, 1.15}}}},
    {MoveKind::trail,
     {{"+40% daño",                        {{dmg, 1.4}}},
      {"+40% duración",                    {{dur, 1.4}}},
      {"Charcos un 30% más grandes",       {{radius, 1.3}}},
      {"+50% daño y +30% radio",           {{dmg, 1.5}, {radius, 1.3}}}},
      {"×%s daño, charcos más grandes y duraderos", {{dmg, 1.8}, {radius, 1.25}, {dur, 1.3}}}},
    {MoveKind::turret,
     {{"+50% daño",                        {{dmg, 1.5}}},
      {"Dispara un 35% más rápido",        {{rate, 0.74}}},
      {"+1 a la vez",                      {{count, 1}}},
      {"+50% duración y +40% daño",        {{dur, 1.5}, {dmg, 1.4}}}},
      {"×%s daño, +1 a la vez y dispara más rápido", {{dmg, 1.8}, {count, 1}, {rate, 0.8}}}},
    {MoveKind::chain,
     {{"+2 saltos",                        {{count, 2}}},
      {"+45% daño",                        {{dmg, 1.45}}},
      {"-25% recarga",                     {{cd, 0.75}}},
      {"+2 saltos y +40% daño",            {{count, 2}, {dmg, 1.4}}}},
      {"×%s daño y +3 saltos",             {{dmg, 1.7}, {count, 3}, {radius, 1.2}}}},
}};

// step_from() indexes the table by kind, so a row out of place would give moves the upgrades of
// another kind. This stops the build instead.
static_assert(in_order(LADDERS, &Ladder::kind));

// Numbers that certain patterns and healing moves don't use. The test GrowthInARun names what is
// missing here.
struct UnusedNumbers { Pattern pattern; EnumSet<Num> numbers; };
// uses() stops at the first row of a pattern, so all unused numbers of a pattern belong in one
// row. A pattern without a row counts as using everything, apart from the rule for healing moves.
// If a number is left out here, a step can be offered although the pattern ignores part of it.
constexpr UnusedNumbers UNUSED_NUMBERS[] = {
    {Pattern::flurry,           {arc}},
    {Pattern::heel_drop,        {arc, radius}},
    {Pattern::long_thrust,      {arc}},
    {Pattern::whirl,            {arc}},
    {Pattern::crossed_cuts,     {arc, radius}},
    {Pattern::three_claws,      {arc}},
    {Pattern::pincer,           {arc}},
    {Pattern::splitting_orb,    {count, spread, pierce}},
    {Pattern::curving_flames,   {count, spread}},
    {Pattern::shatter,          {count, spread, pierce, size}},
    {Pattern::bouncing_orb,     {count, spread, pierce}},
    {Pattern::coins,            {count, spread, pierce, size}},
    {Pattern::lock_on,          {count, spread, pierce, size}},
    {Pattern::ink,              {count, spread}},
    {Pattern::spiral,           {count}},
    {Pattern::three_pulses,     {count, pierce}},
    {Pattern::wall_of_mud,      {count, pierce}},
    {Pattern::fog,              {count, pierce}},
    {Pattern::leaping_kick,     {width}},
    {Pattern::three_jabs,       {width}},
    {Pattern::blink,            {width}},
    {Pattern::slow_mend,        {stacks, dur}},
    {Pattern::sweep,            {count}},
    {Pattern::lanes,            {count}},
    {Pattern::converge,         {count, life}},
    {Pattern::ring_of_pillars,  {count, life, pierce}},
    {Pattern::two_loops,        {count, radius}},
    {Pattern::bones,            {count, radius, size}},
    {Pattern::hook,             {count, size}},
    {Pattern::volcano,          {count}},
    {Pattern::bouncing_bomb,    {count}},
    {Pattern::ring_of_mines,    {count}},
    {Pattern::hot_mounds,       {dur}},
    {Pattern::leech,            {rate}},
};

// Replacement upgrades (level 5 is the evolution) for moves that can't use all numbers of their
// kind's upgrade: the first row that they can use completely.
constexpr struct { MoveKind kind; int level; Step step; } REPLACEMENT_STEPS[] = {
    {MoveKind::melee,      4, {"+50% daño",                    {{dmg, 1.5}}}},
    {MoveKind::melee,      5, {"×%s daño y más alcance",       {{dmg, 1.9}, {radius, 1.3}}}},
    {MoveKind::melee,      5, {"×%s daño",                     {{dmg, 1.9}}}},
    {MoveKind::projectile, 4, {"+1 perforación",               {{pierce, 1}}}},
    {MoveKind::projectile, 5, {"×%s daño, +2 perforación y más grandes",
                               {{dmg, 1.8}, {pierce, 2}, {size, 1.3}}}},
    {MoveKind::projectile, 5, {"×%s daño y más grandes",       {{dmg, 1.8}, {size, 1.3}}}},
    {MoveKind::projectile, 5, {"×%s daño",                     {{dmg, 1.8}}}},
    {MoveKind::nova,       4, {"+1 perforación",               {{pierce, 1}}}},
    {MoveKind::nova,       5, {"×%s daño y +1 perforación",    {{dmg, 1.6}, {pierce, 1}}}},
    {MoveKind::nova,       5, {"×%s daño",                     {{dmg, 1.6}}}},
    {MoveKind::dash,       4, {"+60% daño",                    {{dmg, 1.6}}}},
    {MoveKind::cone,       4, {"+1 perforación",               {{pierce, 1}}}},
    {MoveKind::cone,       5, {"×%s daño y +1 perforación",    {{dmg, 1.7}, {pierce, 1}}}},
    {MoveKind::cone,       5, {"×%s daño",                     {{dmg, 1.7}}}},
    {MoveKind::boomerang,  4, {"+40% daño",                    {{dmg, 1.4}}}},
    {MoveKind::boomerang,  5, {"×%s daño y más alcance",       {{dmg, 1.8}, {radius, 1.2}}}},
    {MoveKind::boomerang,  5, {"×%s daño y más grandes",       {{dmg, 1.8}, {size, 1.2}}}},
    {MoveKind::boomerang,  5, {"×%s daño",                     {{dmg, 1.8}}}},
    {MoveKind::meteor,     4, {"-20% recarga",                 {{cd, 0.8}}}},
    {MoveKind::meteor,     5, {"×%s daño y más radio",         {{dmg, 1.7}, {radius, 1.2}}}},
    {MoveKind::mine,       4, {"-25% recarga",                 {{cd, 0.75}}}},
    {MoveKind::mine,       5, {"×%s daño y explosión más grande",  {{dmg, 1.8}, {radius, 1.25}}}},
    {MoveKind::trail,      5, {"×%s daño y charcos más grandes",   {{dmg, 1.8}, {radius, 1.25}}}},
    {MoveKind::turret,     5, {"×%s daño y +1 a la vez",       {{dmg, 1.8}, {count, 1}}}},
};

// Added to the kind's evolution.
constexpr struct { MoveId move; Mods mods; } EVOLUTION_EXTRAS[] = {
    {"normal-might-stance", {{dmg, 20}, {stacks, 2}}},
    {"normal-haste-stance", {{dmg, 18}, {stacks, 2}}},
    {"normal-guard-stance", {{dmg, 16}, {stacks, 2}}},
    {"water-mend-stance",   {{dmg, 14}, {stacks, 1}}},
    {"dragon-might-stance", {{dmg, 22}, {stacks, 2}}},
    {"psychic-seeker",      {{dmg, 1.6}}},
    {"rock-hurl",           {{dmg, 1.6}, {knock, 30}}},
    {"ghost-orb",           {{dmg, 1.3}}},
    {"fairy-nova",          {{dmg, 1.5}}},
    {"flying-orbit",        {{dmg, 1.6}}},
    {"water-bolt",          {{burn, 1}, {burn_chance, 0.3}}},
};

// Card texts of moves that attack in a new way once evolved.
constexpr struct { MoveId move; std::string_view text; } EVOLUTION_TEXTS[] = {
    {"dragon-flame-ray", "El rayo se convierte en una lluvia de tres meteoros enormes."},
    {"poison-mine",      "En vez de minas, disparas un abanico de perdigones venenosos."},
    {"ice-chill-field",  "Un viento helado sopla sin parar hacia donde apuntas: frena y congela."},
    {"fighting-blow",    "Tortas sin pausa, pero solo a lo que tienes delante."},
};

// These rows are handed out as they stand: no replacement is looked up and no extras are added, so
// each row should name numbers that its move really uses. "flying-orbit" fills all five places of
// Mods, and a sixth mod would not compile in this constant table.
constexpr struct { MoveId move; Evolution evolution; } OTHER_EVOLUTIONS[] = {
    {"flying-orbit",
     {"Ojo del Vendaval", "+2 orbes, ×%s daño, orbes mucho más grandes y el doble de empuje",
      {{count, 2}, {dmg, 1.5}, {size, 1.5}, {radius, 1.2}, {knock, 320}}, {}}},
    {"fire-orbit",
     {"Corona de Sol", "+2 orbes, ×%s daño, orbes y anillo mucho más grandes",
      {{count, 2}, {dmg, 1.4}, {size, 1.5}, {radius, 1.25}}, {}}},
    {"grass-orbit",
     {"Ciclón del Bosque", "+2 orbes, ×%s daño, orbes y ciclón mucho más grandes",
      {{count, 2}, {dmg, 1.4}, {size, 1.5}, {radius, 1.25}}, {}}},
    {"ground-tremor",
     {"Falla Abierta", "×%s daño, área ×1,6 y frena más a los enemigos",
      {{dmg, 1.5}, {radius, 1.6}, {slow, 0.5}}, {}}},
    {"electric-field",
     {"Cielo Cargado", "×%s daño, área ×1,6 y más probabilidad de paralizar",
      {{dmg, 1.5}, {radius, 1.6}, {status_chance, 0.12}}, {}}},
    {"fire-spray",
     {"Barbacoa Total", "+4 llamas, ×%s daño y llamas mucho más grandes",
      {{dmg, 1.4}, {size, 1.8}, {count, 4}}, {}}},
    {"poison-trail",
     {"Marisma sin Fondo", "×%s daño, charcos enormes y mucho más duraderos",
      {{dmg, 2}, {radius, 1.8}, {dur, 1.5}}, {}}},
    {"fire-trail",
     {"Alfombra Roja", "×%s daño, rastro de llamas enorme y mucho más duradero",
      {{dmg, 2}, {radius, 1.8}, {dur, 1.5}}, {}}},
    {"grass-glaive",
     {"Hoja de Platanera", "+1 hoja, ×%s daño y hojas mucho más grandes",
      {{dmg, 1.5}, {size, 1.8}, {count, 1}}, {}}},
};

// Knockback in px/s: at level 1, and at level 2, from which it grows by half of that with each
// level.
constexpr struct { MoveId move; float first, step; } KNOCK_ROWS[] = {
    {"fire-nova",            0, 200},
    {"water-nova",           0, 150},
    {"psychic-nova",         0, 150},
    {"ground-nova",          0, 180},
    {"normal-shout",         0, 260},
    {"fairy-nova",           0, 150},
    {"dark-nova",            0, 170},
    {"ground-tremor",        0, 200},
    {"bug-hum",              0, 140},
    {"water-jet",            0, 180},
    {"fire-spray",          45, 120},
    {"water-spray",          0, 100},
    {"water-bolt",           0,  60},
    {"ghost-orb",            0,  70},
    {"fighting-homing-orb",  0,  90},
    {"steel-skyfall",        0,  90},
    {"ice-skyfall",          0,  60},
    {"grass-glaive",         0,  60},
    {"fire-orbit",           0,  70},
    {"grass-orbit",          0,  70},
};

// clang-format on

struct Knock {
  // A step of 0 marks a move without knockback values of its own.
  float first = 0, step = 0;
};

// Indexed by move, because it is needed for every hit.
constexpr std::array<Knock, MOVE_COUNT> KNOCKS = [] {
  // The defaults of Knock set every move to 0, so moves without a row in KNOCK_ROWS count as
  // having no ladder.
  std::array<Knock, MOVE_COUNT> all;
  // Runs at compile time, so the moves' ids must resolve to their rows there too. knock_of() looks
  // up by the same index.
  for (auto& row : KNOCK_ROWS) all[size_t(row.move.row())] = {row.first, row.step};
  return all;
}();

// One unused number is enough to refuse the whole step, because its text would promise a gain that
// the move doesn't get. A step without mods would pass.
bool takes_effect(const Step& step, const Move& move) {
  return std::ranges::all_of(step.mods, [&](const Mod& mod) { return uses(move, mod.number); });
}

// The first upgrade that only increases damage, or the buff.
const Step& damage_step(const Ladder& ladder) {
  // Looking at the first mod is enough, because in each ladder the first step found this way has
  // no other mods. Melee gives "+40% daño", projectiles skip their first step and give "+45%
  // daño", and buffs give "+40% potencia".
  for (const Step& step : ladder.steps)
    if (step.mods.begin()->number == dmg || step.mods.begin()->number == amount) return step;
  // Not reached with the present ladders, since each has a step that begins with damage or
  // potency. A new ladder without one would end here.
  return ladder.evolution;
}

// `level` 5: the evolution.
const Step& step_from(const Move& move, int level) {
  // The kind chooses the ladder, while the pattern and the buff decide through uses() how much of
  // it the move can take.
  const Ladder& ladder = LADDERS[move.kind];
  // `level` must be at least 1, as 0 would read before the first step.
  const Step& whole = level < TOP_LEVEL ? ladder.steps[level - 1] : ladder.evolution;
  if (takes_effect(whole, move)) return whole;
  // The first fitting row wins, so rows for the same kind and level must go from the richest to
  // the plainest. A melee move without `arc` gets damage and reach at level 5. One that also lacks
  // `radius` fails that row and gets the next, with damage alone.
  for (auto& part : REPLACEMENT_STEPS)
    if (part.kind == move.kind && part.level == level && takes_effect(part.step, move))
      return part.step;
  // Can repeat a step the move already had. A melee move without `radius` has no replacement at
  // level 2, so it gets "+40% daño" twice, in all 1.4 * 1.4 = 1.96 times the damage at level 3.
  return damage_step(ladder);
}

}  // namespace

// Changes `numbers` in place, mod by mod, so calls add up: applying 1.4 and then 1.5 to the damage
// gives 2.1 times the damage.
void apply(MoveNumbers& numbers, const Mods& mods) {
  for (auto [number, value] : mods) {
    float& n = numbers[number];
    // The comparisons rely on the order of Num: factors first, up to `rate`, then the added
    // numbers up to `stacks`. Moving or inserting a value there changes how it is applied. The
    // test for 0 lets a mod give a move something new: `dmg` 20 on a move without damage sets it
    // to 20, while a damage of 10 with 1.4 becomes 14.
    if (number <= rate)
      n = n != 0 ? n * value : value;
    else if (number <= stacks)
      n += value;
    else
      n = value;
  }
}

bool uses(const Move& move, Num number) {
  // A pattern's row decides alone and the rule for healing below is then skipped. That is why the
  // row of `slow_mend` names `stacks` and `dur` itself.
  for (const UnusedNumbers& row : UNUSED_NUMBERS)
    if (row.pattern == move.pattern) return !row.numbers.has(number);
  // Healing has no use for stacks or duration, so steps 1, 3 and 4 of the buff ladder all fall
  // back to "+40% potencia". At level 5 such a move has 1.4 * 1.4 * 1.4 * 1.4 = 3.84 times its
  // potency.
  return move.buff != Buff::heal || (number != stacks && number != dur);
}

const Step& next_step(MoveId move, int level) {
  return step_from(row_of(move), level);
}

MoveNumbers numbers_at(MoveId move, int level) {
  // A copy, so that the move's own row keeps the numbers of level 1.
  MoveNumbers numbers = row_of(move).numbers;
  // Level 1 applies nothing and level 5 applies four steps. Each step is chosen anew for the move,
  // so replacements count here just as on the cards. The evolution's mods have to be applied on
  // top.
  for (int i = 1; i < level; ++i) apply(numbers, next_step(move, i).mods);
  return numbers;
}

Evolution evolution_of(MoveId move) {
  // TOP_LEVEL selects the evolution, or its replacement if the move can't use all of it.
  const Step& step = step_from(row_of(move), TOP_LEVEL);
  Evolution evolution = {evolved_name_of(move), step.text, step.mods, {}};
  // Extras go into `more` and leave the kind's mods alone. They aren't checked with uses(), so a
  // row must suit its move.
  for (auto& row : EVOLUTION_EXTRAS)
    if (row.move == move) evolution.more = row.mods;
  // Swaps the text alone: the mods stay those of the step chosen above.
  for (auto& row : EVOLUTION_TEXTS)
    if (row.move == move) evolution.text = row.text;
  return evolution;
}

double damage_factor(const Evolution& evolution) {
  // Stays 1 if no mod touches the damage. Factors from both lists multiply: 1.8 in the evolution
  // and 1.6 in the extras give 2.88. A `dmg` meant as a starting value for a move without damage
  // is counted as a factor as well.
  double factor = 1;
  for (const Mods* mods : {&evolution.mods, &evolution.more})
    for (const Mod& mod : *mods)
      if (mod.number == dmg) factor *= double(mod.value);
  return factor;
}

const Evolution* other_evolution_of(MoveId move) {
  // The pointer leads into the constant table, so the caller must not free it.
  for (auto& row : OTHER_EVOLUTIONS)
    if (row.move == move) return &row.evolution;
  return nullptr;
}

float knock_of(MoveId move, int level, bool evolved, float own) {
  // Moves without a ladder ignore `evolved`. Orbits still gain half of `own` with each level, so
  // 100 becomes 300 at level 5, and other kinds keep `own` at all levels.
  if (!has_knock_ladder(move))
    return row_of(move).kind == MoveKind::orbit ? own * (1 + 0.5f * float(level - 1)) : own;
  Knock knock = KNOCKS[size_t(move.row())];
  // `own` is left out at level 1 and added from level 2. With an `own` of 0, "fire-nova" pushes
  // with 0, 200, 300, 400 and 500 at levels 1 to 5, and "fire-spray" with 45, 120, 180, 240 and
  // 300.
  float push = level < 2 ? knock.first : knock.step * (1 + 0.5f * float(level - 2)) + own;
  // The factor covers `own` too: 500 at level 5 becomes 750 once evolved.
  return evolved ? push * 1.5f : push;
}

bool has_knock_ladder(MoveId move) {
  // Tests `step` and not `first`, which is 0 even for most moves that have a ladder. Every row of
  // KNOCK_ROWS therefore needs a step other than 0.
  return KNOCKS[size_t(move.row())].step != 0;
}

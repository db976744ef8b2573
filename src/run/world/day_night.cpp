/*
 * Turns run time into an hour, and the hour into a phase and a light. update_day_night compares
 * the phase with that of the frame before, to reward a night survived, and announces it when there
 * is room. The drawing functions ask for the light anew each time and fade it by place, so they
 * keep no state. Halloween overrides the hour in both phase and light; inside a visit the light is
 * that of day.
 */
#include "run/world/day_night.h"

#include <utility>

#include "content/enum_array.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/contains.h"
#include "kit/language.h"
#include "run/draw_order.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/halloween.h"
#include "run/world/veil.h"
#include "run/world/visit.h"
#include "stage/layers.h"

namespace {

// A whole day thus takes 480 seconds.
constexpr double HOUR_SECONDS = 20;  // of play

struct PhaseRow {
  DayPhase phase;
  float until;  // o'clock
  const char* announcement;
  float night_species, day_species;  // factor on the frequency of species
};
// day_phase walks these in order, so each must end later after the morning than the one before it.
constexpr EnumArray<DayPhase, PhaseRow, 4> PHASES = {{
    {DayPhase::day, 17, "Amanece: es de día.", 1, 2},
    {DayPhase::dusk, 20, "Atardece…", 1.4f, 1},
    {DayPhase::night, 5, "Cae la noche.", 2.2f, 1},
    {DayPhase::dawn, MORNING, "Se acerca el amanecer.", 1, 1.4f},
}};
static_assert(in_order(PHASES, &PhaseRow::phase));

// The light is interpolated between these.
constexpr Colour DAY{1, 1, 1, 0}, DUSK{0.95f, 0.5f, 0.25f, 0.2f}, NIGHT{0.06f, 0.09f, 0.28f, 0.4f},
    DAWN{1, 0.72f, 0.62f, 0.14f}, HALLOWEEN{0.07f, 0.04f, 0.24f, 0.52f};
constexpr struct {
  float hours;  // since the morning
  Colour light;
} LIGHTS[] = {{0, DAY},       {8, DAY},   {10, DUSK}, {11.5f, DUSK}, {13.25f, NIGHT},
              {20.5f, NIGHT}, {22, DAWN}, {23, DAWN}, {24, DAY}};

float since_morning(float hour) {
  // The 24 keeps hours before the morning positive: one hour before it gives 23, not -1.
  return std::fmod(hour - MORNING + 24, 24.f);
}

float hour_now(const Run& run) {
  if (!mode_of(run).day_night) return MORNING;
  // From a start at 8, second 100 is 5 hours later: 13 o'clock.
  return float(std::fmod(double(run.day_night->start_hour) + run.run_time / HOUR_SECONDS, 24));
}

// Its alpha is the strength.
Colour light_at_hour(float hour) {
  float hours = since_morning(hour);
  // Starts at 1 so that there is an entry before it, and stops in time because hours stays below
  // the 24 of the last entry. At 9 hours the light is halfway between DAY and DUSK.
  int next = 1;
  while (hours > LIGHTS[next].hours) ++next;
  auto &from = LIGHTS[next - 1], &to = LIGHTS[next];
  return mix(from.light, to.light, (hours - from.hours) / (to.hours - from.hours));
}

// Shares of the light's strength. The ground gets both, which make the whole of it, and creatures
// stand out from it.
constexpr float GROUND_SHARE = 0.65f, CREATURE_SHARE = 0.45f;

struct Light {
  explicit Light(const Run& run)
      : colour(is_inside(run)      ? DAY
               : run.halloween->on ? HALLOWEEN
                                   : light_at_hour(hour_now(run))),
        player(seen_player(run).at) {}

  // Weaker around the player.
  Colour at(Vec2 place, float share) const {
    constexpr float LANTERN_RADIUS = 230;  // pixels
    constexpr float LANTERN_SHARE = 0.5f;  // of the dark, which it takes away
    // 1 at the player, 0.5 at 115 pixels, and 0 from 230 on.
    const float near = std::max(0.f, 1 - distance(place, player) / LANTERN_RADIUS);
    return colour.faded(share * (1 - LANTERN_SHARE * smooth(near)));
  }

  Colour colour;
  Vec2 player;
};

// Announces the phase once the line at the top is free and the player is outside.
void tell(Run& run, DayPhase phase) {
  if (run.halloween->on || run.day_night->announced == phase || !said(run).empty() ||
      is_inside(run))
    return;
  // Set only once the words are really said; until then update_day_night tries again in each
  // frame.
  run.day_night->announced = phase;
  say(run, t(PHASES[phase].announcement), 2.2f);
}

}  // namespace

void set_hour(Run& run, float hour) {
  // Solves hour_now for the start: after 30 hours of play, 5 o'clock needs 5 - 6 + 24 = 23, and 23
  // + 30 = 53 is 5 again. The added 24 keeps it from going negative.
  run.day_night->start_hour = hour - float(std::fmod(run.run_time / HOUR_SECONDS, 24)) + 24;
  // Both are set to the new phase, so the jump itself is neither announced nor rewarded as a night
  // survived.
  run.day_night->seen = run.day_night->announced = day_phase(run);
}

void update_day_night(Run& run) {
  DayPhase now = day_phase(run), before = std::exchange(run.day_night->seen, now);
  if (before == DayPhase::night && now == DayPhase::dawn && !has_ended(run))
    happened(run, Deed::night_survived);
  tell(run, now);
}

DayPhase day_phase(const Run& run) {
  if (run.halloween->on) return DayPhase::night;
  float hours = since_morning(hour_now(run));
  // An hour equal to `until` belongs to the next phase. The limit of 3 is needed because dawn ends
  // at MORNING, which counts as 0 hours and would always be passed.
  int phase = 0;
  while (phase < 3 && hours >= since_morning(PHASES[DayPhase(phase)].until)) ++phase;
  return DayPhase(phase);
}

float at_this_hour(const Run& run, const Species& species) {
  if (!mode_of(run).day_night) return 1;
  const PhaseRow& phase = PHASES[day_phase(run)];
  // Night is asked first, so a species in both lists gets the night factor, even by day.
  if (contains(roles().night, species.number)) return phase.night_species;
  return contains(roles().day, species.number) ? phase.day_species : 1;
}

Colour tint_of_ground(const Run& run, Vec2 at) {
  const Colour light = Light(run).at(at, GROUND_SHARE);
  // The light's alpha serves as the mixing weight here, so its colour goes in opaque.
  return mix(Colour(), light.alpha(1), light.a);
}

// Glowing effects are drawn later and keep their full brightness.
void draw_light(Canvas& canvas, const Run& run, const Rect& seen) {
  const Light light(run);
  // Skips both veils when there is nothing to darken, as in full day or inside.
  if (light.colour.a <= 0) return;
  auto cover = [&](Layer layer, float share) {
    canvas.place({ORDER_WORLD, layer, IN_FRONT});
    draw_veil(canvas, seen, [&](Vec2 at) { return light.at(at, share); });
  };
  cover(LAYER_FLOOR, GROUND_SHARE);
  cover(LAYER_WORLD, CREATURE_SHARE);
}

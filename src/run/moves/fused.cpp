/*
 * Turns each fused move's cooldown into attacks and keeps their pieces running. begin_attack fixes
 * damage and cooldown from the two parts; update_attack counts the wait down, then starts the
 * recipe's first step at once and schedules the second. The begin overloads put pieces into
 * run.fused->pieces, where update_pieces ages them and removes those whose act returns false, and
 * draw_pieces hands them to their draw. The other functions help the kinds of attacks to aim,
 * choose targets, heal and draw.
 */
#include "run/moves/fused.h"

#include "kit/sounds.h"
#include "run/camera.h"
#include "run/countdown.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/effect_sprites.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/strokes.h"

namespace fused {
namespace {

constexpr float PARTS_FACTOR = 0.5f * 1.3f;  // on the sum of the parts' damage
constexpr float HEALING_PART_DAMAGE = 10;    // of a part that only heals
constexpr float FIRST_DELAY = 0.8f;          // seconds from the fusion to the first attack
constexpr float START_RANGE = 460;           // pixels; it begins with an enemy this near
constexpr float RETARGET_INTERVAL = 0.25f;   // seconds
constexpr float PUSH_SPEED = 70;
constexpr int MAX_PIECES = 40;        // with more of them no new attack begins
constexpr float TURN_SHARPNESS = 10;  // how quickly the front follows the player's aim

// std::visit needs an overload for the empty alternative too; a step without a kind begins
// nothing.
void begin(Run&, PlayerMove&, std::monostate) {}

void begin(Run& run, PlayerMove& move, const Step& step) {
  // The spec goes on by reference because pieces such as Orb and Whirl keep its address, so the
  // step must outlive them.
  std::visit([&](const auto& spec) { begin(run, move, spec); }, step.kind);
}

void start_steps(Run& run, PlayerMove& fused) {
  // The wait is already restarted here, so an attack skipped with 41 pieces alive is put off by a
  // whole cooldown.
  if (run.fused->pieces.alive() > MAX_PIECES) return;
  // Cleared before the first step only, so the second can still use what the first recorded, such
  // as marks.
  run.fused->shared = {};
  const Recipe& recipe = recipe_of(fused);
  begin(run, fused, recipe.first);
  later(run, recipe.second.after,
        [&fused, &recipe](Run& then) { begin(then, fused, recipe.second); });
  shake(run, 4);
  play(Sfx::signature);
}

}  // namespace

const Recipe& recipe_of(const PlayerMove& fused) {
  // The distance from the start of FUSIONS is the index, so RECIPES must keep the same order: the
  // fusion at position 3 gets RECIPES[3].
  return fused.fusion ? RECIPES[size_t(fused.fusion - FUSIONS.data())] : PLAIN_RECIPE;
}

void begin_attack(PlayerMove& fused) {
  const Recipe& recipe = recipe_of(fused);
  float both = 0;
  // Parts with 30 and 0 damage count as 30 + 10 = 40, which gives 26 before the recipe's power.
  for (const PlayerMove* part : fused.parts)
    both += part->numbers[Num::dmg] > 0 ? part->numbers[Num::dmg] : HEALING_PART_DAMAGE;
  fused.numbers = {};
  fused.numbers[Num::dmg] = both * PARTS_FACTOR * recipe.power;
  fused.numbers[Num::cd] = recipe.cooldown;
  fused.wait = FIRST_DELAY;
}

void update_attack(Run& run, PlayerMove& fused, float dt) {
  if ((fused.wait -= dt) > 0) return;
  // Without an enemy in range it looks again soon instead of spending the cooldown.
  if (needs_enemies(fused) && run.player->target_far > START_RANGE) {
    fused.wait = RETARGET_INTERVAL;
    return;
  }
  restart_timer(fused.wait, fused.numbers[Num::cd] * cooldown_factor(run));
  start_steps(run, fused);
}

bool needs_enemies(const PlayerMove& fused) {
  // Only the first step counts, even if the second one strikes.
  return !std::holds_alternative<Sanctuary>(recipe_of(fused).first.kind);
}

void update_pieces(Run& run, float dt) {
  float& front = run.fused->front;
  // Closes about 15% of the gap in a frame at 60 frames a second, and the wrapped difference makes
  // it turn the short way round.
  front += wrap_angle(run.player->aim - front) * (1 - std::exp(-TURN_SHARPNESS * dt));
  // The pool must bear changes during this loop: a wave front adds thorns from its act and goes on
  // using its own piece.
  run.fused->pieces.each([&](Piece& piece) {
    piece.age += dt;
    if (!std::visit([&](auto& what) { return act(run, piece, what, dt); }, piece.what))
      run.fused->pieces.remove(piece);
  });
}

Blow blow(Run& run, PlayerMove& fused, float share) {
  return {.move = &fused,
          .kind = MoveKind::nova,
          .type = row_of(fused.id).type,
          .damage = fused.numbers[Num::dmg] * attack_power(run) * share,
          .push = PUSH_SPEED,
          .effects = recipe_of(fused).effects,
          .colour = colour_of(run, fused)};
}

Palette palette(const Run& run, const Motif& motif) {
  Palette usual = palette_of(motif.type);
  return run.player->body.shiny ? shiny(usual) : usual;
}

MoveLook look(const Run& run, const PlayerMove& fused) {
  Motif motif = std::visit(
      [](const auto& spec) {
        // std::monostate has no motif, so a recipe that starts with it gets an empty one.
        if constexpr (requires { spec.motif; })
          return spec.motif;
        else
          return Motif();
      },
      recipe_of(fused).first.kind);
  return {.shape = motif.shape, .palette = palette(run, motif)};
}

// --- For the kinds of attacks

Piece& add(Run& run, PlayerMove& move, Vec2 at, const decltype(Piece::what)& what) {
  // Keeps the address of the move, which must therefore outlive the piece.
  return run.fused->pieces.add({.move = &move, .at = at, .what = what});
}

Vec2 ahead(const Run& run, float far) {
  return run.player->body.at + from_angle(run.fused->front) * far;
}

Vec2 around(Run& run, float least, float most) {
  Vec2 way = from_angle(run.rng.range(0, TAU));
  return way * run.rng.range(least, most);
}

Vec2 crowd(Run& run, float else_ahead) {
  constexpr float GROUP_RADIUS = 110;
  return densest(run, run.player->body.at, TARGET_RANGE, GROUP_RADIUS, ahead(run, else_ahead));
}

Targets some_near(Run& run, int most, float reach) {
  return some(run, most, run.player->body.at, reach);
}

Vec2 place_of(Run& run, const Targets& targets, int turn) {
  // The targets must not be empty, as their count is the divisor. They repeat when there are more
  // turns: with 3 targets, turn 4 gives the second.
  return targets[turn % targets.count].body.at + Vec2{run.rng.range(-12, 12), run.rng.range(-8, 8)};
}

void pull(Run& run, Enemy& enemy, Vec2 to, float by, float boss_share) {
  // `by` is the distance for this call, so steady pulls pass speed times dt; a negative one pushes
  // away.
  shift(run, enemy, direction(to - enemy.body.at) * by * (enemy.boss ? boss_share : 1));
}

void heal_for_each(Run& run, int struck) {
  constexpr double HEALING_SHARE = 0.004;  // of full health, for each
  constexpr int MAX_HEALING_HITS = 6;
  // The cap limits one call to 6 * 0.4% = 2.4% of full health, even with 10 enemies struck.
  if (struck > 0)
    heal_real(run, run.player->health.max() * HEALING_SHARE * std::min(struck, MAX_HEALING_HITS));
}

// --- Drawing

void Brush::on_ground() const {
  canvas.place({ORDER_WORLD, LAYER_MARKS});
}

void Brush::at_foot(float foot) const {
  canvas.place({ORDER_WORLD, LAYER_WORLD, foot});
}

void Brush::in_air() const {
  canvas.place({ORDER_WORLD, LAYER_EFFECTS});
}

Palette Brush::palette(const Motif& motif) const {
  return fused::palette(run, motif);
}

void Brush::sprite(const Motif& motif, Vec2 at, float scale, float angle, float age,
                   float alpha) const {
  constexpr float FRAMES_PER_SECOND = 10;
  draw_effect(canvas, at,
              {.shape = motif.shape,
               .palette = palette(motif),
               .frame = int(FRAMES_PER_SECOND * age),
               .angle = flying_angle(motif.shape, angle, age),
               .scale = scale,
               .alpha = alpha});
}

void Brush::standing(const Motif& motif, Vec2 foot, float scale, float out, float age) const {
  // The canvas stays at this foot afterwards, so choose a place again before drawing anything
  // else.
  at_foot(foot.y);
  draw_grown(
      canvas, foot,
      {.shape = motif.shape, .palette = palette(motif), .frame = int(8 * age), .scale = scale},
      out);
}

void Brush::tail(const Motif& motif, Vec2 head, Vec2 back, float width) const {
  constexpr int PARTS = 7;
  constexpr Tone TONES[] = {Tone::white,  Tone::light, Tone::light, Tone::middle,
                            Tone::middle, Tone::dark,  Tone::dark};
  // From the end to the head, so the wider and brighter discs cover the others. The last disc has
  // a seventh of the width.
  for (int i = PARTS; i-- > 0;) {
    float part = float(i) / PARTS;
    draw_pixel_disc(canvas, head + back * part, width * (1 - part),
                    tone_of(palette(motif), TONES[i]).alpha(0.9f - 0.5f * part));
  }
}

void Brush::ring(Vec2 at, float radius, Colour colour, float width) const {
  draw_ring(pen, {.at = at, .from = radius, .to = radius, .colour = colour, .width = width});
}

void draw_pieces(Canvas& canvas, const Run& run, const Rect& seen) {
  if (run.fused->pieces.alive() == 0) return;
  Brush brush{run, canvas, PixelPen(canvas, seen)};
  run.fused->pieces.each([&](const Piece& piece) {
    // The piece before may have left the canvas on the ground or at a foot.
    brush.in_air();
    std::visit([&](const auto& what) { draw(brush, piece, what); }, piece.what);
  });
}

}  // namespace fused

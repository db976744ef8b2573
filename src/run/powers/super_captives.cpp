// Super moves that hold all enemies around and then finish them together.

#include "engine/random.h"
#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/powers/super_plays.h"
#include "run/run.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"

namespace {

// Shared by the moves and their drawing, which switches pictures at the same moment, so both must
// use this value.
constexpr float FINAL_HIT_TIME = 2.9f;  // seconds after the start
// Limits the effects only: enemies beyond this number are still hit and counted.
constexpr int MAX_BLASTS = 30;          // that are drawn

// Enemies exactly at the edge of the reach are included.
template <class Do>
void each_near(Run& run, Vec2 at, float reach, Do act) {
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, at) <= reach) act(enemy);
  });
}

// Scales a sprite to the size of the held creature.
float size_on(const Creature& body) {
  // A creature 56 pixels high or less gets 1.2, and one of 112 gets 2.4.
  return std::max(1.2f, 1.2f * body.body_height / 56);
}

}  // namespace

// --- Grass: brambles grow over all enemies, squeeze them, and bloom.

void brambles(Run& run, SuperUse& use) {
  // Captives are chosen once, at 0.2 seconds. Enemies that arrive later are neither held nor hit,
  // and the cages in `use.objects` carry the choice through the later steps and into
  // draw_brambles.
  if (use.passes(0.2f)) {
    run.particles->ring(use.centre, 20, use.spec->reach, use.might.tone(Tone::light), 0.6f, 5);
    each_near(run, use.centre, use.spec->reach, [&](Enemy& enemy) {
      // Keeps a handle instead of a pointer, because the enemy may be gone before the later
      // squeezes.
      use.add({.enemy = run.enemies->alive.handle(enemy),
               .starts = use.t,
               .ends = use.spec->duration,
               .look = run.fx_rng.below(1000)});
    });
  }
  // Looks each captive up again and skips those that no longer exist.
  auto each_captive = [&](auto act) {
    for (SuperObject& cage : use.objects)
      if (Enemy* enemy = run.enemies->alive.get(cage.enemy)) act(*enemy);
  };
  for (float squeezes : {0.9f, 1.5f, 2.1f})
    if (use.passes(squeezes))
      each_captive([&](Enemy& enemy) {
        run.particles->burst(enemy.body.body(), use.might.tone(Tone::light), 5, 90);
        hit(run, use.might, enemy, use.spec->blow, use.centre);
      });
  if (use.passes(FINAL_HIT_TIME)) {
    int captives = 0;
    each_captive([&](Enemy& enemy) {
      // The counter goes on past the limit of blasts, because the healing below depends on the
      // full number of captives.
      if (++captives <= MAX_BLASTS) show_blast(run, use.might, enemy.body.at, 80, 1.5f);
      hit(run, use.might, enemy, use.spec->last, use.centre);
    });
    // Each captive is worth 2% of health, so 5 give 10% unless the move's maximum is lower.
    float healing = std::min(use.spec->max_healing, 0.02f * float(captives));
    heal_part(run, healing);
    tell_healed(run, healing);
  }
  // Renewed each frame for a quarter of a second, so the hold wears off by itself soon after the
  // final hit.
  if (use.t < FINAL_HIT_TIME) each_captive([](Enemy& enemy) { add_slow(enemy, 0.97f, 0.25f); });
}

void draw_brambles(const PixelPen& pen, const Run& run, const SuperUse& use) {
  for (const SuperObject& cage : use.objects) {
    const Enemy* enemy = run.enemies->alive.get(cage.enemy);
    if (!enemy) continue;
    const Creature& body = enemy->body;
    float age = use.t - cage.starts, size = size_on(body);
    // Sorted just in front of the creature's feet, so that the brambles cover it.
    stand_at(pen, body.at.y + 1);
    draw_effect(pen.canvas, body.at - Vec2{0, 20 * size},
                {.shape = EffectShape::bramble,
                 .palette = use.might.palette(),
                 .frame = std::min(2, int(age / 0.12f)),
                 .scale = size});
    // Blossoms open half a second before the final hit, at 2.4 seconds.
    float blooms = use.t - FINAL_HIT_TIME + 0.5f;
    if (blooms > 0)
      draw_effect(pen.canvas, body.at - Vec2{0, 30 * size},
                  {.shape = EffectShape::blossom,
                   .palette = palette_of(cage.look % 2 ? Type::fairy : Type::psychic),
                   .frame = std::min(2, int(blooms / 0.16f)),
                   .scale = size});
  }
}

// --- Ice: all enemies freeze, and the ice shatters in one blow.

void winter(Run& run, SuperUse& use) {
  // The freeze status is the only record of who was caught. The shattering and the drawing both
  // look for it, so an enemy frozen by other means is treated alike.
  if (use.passes(0.2f)) {
    run.particles->ring(use.centre, 20, use.spec->reach, use.might.tone(Tone::white), 0.7f, 10);
    each_near(run, use.centre, use.spec->reach,
              [&](Enemy& enemy) { afflict(run, enemy, Status::freeze, 2.4f); });
  }
  if (!use.passes(FINAL_HIT_TIME)) return;
  run.particles->ring(use.centre, 20, 800, {}, 0.5f, 10);
  int broken = 0;
  // Searches 800 pixels instead of the move's reach, so that frozen enemies farther out shatter
  // too.
  each_near(run, use.centre, 800, [&](Enemy& enemy) {
    if (!enemy.ailments.has(Status::freeze)) return;
    // The ice goes before the hit, so the blow meets an enemy that is no longer frozen.
    thaw(enemy);
    if (++broken <= MAX_BLASTS) {
      show_blast(run, use.might, enemy.body.at, 70, 1);
      fling(run, use.might, EffectShape::shard, enemy.body.body(),
            {.count = 5, .from = 20, .speed = 260, .scale = 1.5f});
    }
    hit(run, use.might, enemy, use.spec->last, use.centre);
  });
  shake(run, 10);
}

// Draws from the ground upwards: the frost, then the ice blocks among the creatures, then the snow
// above them.
void draw_winter(const PixelPen& pen, const Run& run, const SuperUse& use) {
  lie_on_ground(pen);
  // The frost starts with the freeze at 0.2 seconds and takes 0.7 seconds to reach its full
  // radius.
  float grown = std::clamp((use.t - 0.2f) / 0.7f, 0.f, 1.f) * use.spec->reach;
  float left = stepped_alpha(std::min(1.f, (use.spec->duration - use.t) / 0.7f));
  draw_band(pen, use.centre, 0, grown, use.might.tone(Tone::white).alpha(0.3f * left));
  draw_band(pen, use.centre, 0, 0.8f * grown, use.might.tone(Tone::light).alpha(0.25f * left));
  // After the shattering only the fading frost remains.
  if (use.t > FINAL_HIT_TIME) return;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (!enemy.ailments.has(Status::freeze) || !pen.near.has(enemy.body.at)) return;
    float size = size_on(enemy.body);
    stand_at(pen, enemy.body.at.y + 1);
    draw_effect(pen.canvas, enemy.body.at - Vec2{0, 26 * size},
                {.shape = EffectShape::iceblock, .palette = use.might.palette(), .scale = size});
  });
  fly_over(pen);
  constexpr int FLAKES = 40;
  for (int i = 0; i < FLAKES; ++i) {
    // Fixed for each flake, so it keeps its column, speed and size from frame to frame.
    auto chance = [&](int salt) { return float(hash_unit(i, salt, 9)); };
    float wide = float(pen.columns.to - pen.columns.from),
          high = float(pen.rows.to - pen.rows.from);
    // The sideways drift can be negative. Adding one width keeps the value above 0, since fmod
    // would otherwise return a negative place.
    float x = std::fmod(chance(1) * wide + 12 * use.t * (chance(2) - 0.5f) + wide, wide);
    float y = std::fmod(chance(3) * high + (40 + 40 * chance(4)) * use.t, high);
    int size = 1 + int(2 * chance(5));
    pen.box(pen.columns.from + int(x), pen.rows.from + int(y), size, size, Colour(0xffffff, 0.9f));
  }
}

// --- Psychic: enemies attack each other.

void crossed_minds(Run& run, SuperUse& use) {
  // Waves come at 0.2, 0.6 and so on up to 2.2 seconds. Each looks for enemies afresh, so those
  // who walk in later are caught by the next one. The confusion is given for longer than the 0.4
  // seconds between waves.
  for (int wave = 0; wave < 6; ++wave)
    if (use.passes(0.2f + 0.4f * float(wave)))
      each_near(run, use.centre, use.spec->reach, [&](Enemy& enemy) {
        afflict(run, enemy, Status::conf, 1.6f);
        hit(run, use.might, enemy, use.spec->blow, use.centre);
      });
  if (!use.passes(FINAL_HIT_TIME)) return;
  show_blast(run, use.might, use.centre, 330, 6);
  hit_all(run, use.might, disc(use.centre, use.spec->reach), use.spec->last, 0);
}

void draw_minds(const PixelPen& pen, const Run& run, const SuperUse& use) {
  lie_on_ground(pen);
  float left = stepped_alpha(std::min(1.f, (use.spec->duration - use.t) / 0.6f));
  // Spreads to the full reach in half a second.
  float grown = use.spec->reach * std::min(1.f, 2 * use.t);
  draw_band(pen, use.centre, 0, grown, Colour(0x3d1158, 0.5f * left));
  constexpr float BAND_SPACING = 88;  // pixels
  // The innermost ring starts again from 0 once it has moved one spacing. By then each ring stands
  // where the next one began, so the flow outwards looks unbroken.
  for (float r = std::fmod(150 * use.t, BAND_SPACING); r < grown; r += BAND_SPACING)
    draw_band(pen, use.centre, std::max(0.f, r - 20), r,
              use.might.tone(Tone::middle).alpha(0.5f * left));

  // Draws a thought flying from each enemy to its neighbour.
  fly_over(pen);
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (!enemy.ailments.has(Status::conf) || !pen.near.has(enemy.body.at)) return;
    const Enemy* other = nullptr;
    // Compares squared distances, so only neighbours within 220 pixels count. `least` shrinks with
    // each closer one, which leaves the nearest.
    float least = 220 * 220;
    run.enemies->alive.each([&](const Enemy& next) {
      float far = distance2(next.body.at, enemy.body.at);
      if (&next != &enemy && far < least) other = &next, least = far;
    });
    Vec2 from = enemy.head(8);
    draw_effect(
        pen.canvas, from,
        {.shape = EffectShape::swirl, .palette = use.might.palette(), .frame = int(9 * use.t)});
    // Leaves only this enemy's turn: one without a neighbour keeps its swirl but sends no thought.
    if (!other) return;
    Vec2 by = other->head(8) - from;
    float seconds = 0.45f, part = std::fmod(use.t / seconds, 1.f);
    // Steps about 2.4 pixels along the line. The lower bound of 3 avoids a division by zero when
    // both heads are at the same place.
    for (float k = 0; k < 1; k += 2.4f / std::max(3.f, length(by))) {
      // Bends the line into an arch, 80 * 0.5 * 0.5 = 20 pixels high at its middle.
      Vec2 dot = from + by * k - Vec2{0, 80 * k * (1 - k)};
      // Dots near the travelling point are drawn larger and whiter. The point crosses the whole
      // line every 0.45 seconds.
      bool thought = std::abs(k - part) < 0.12f;
      pen.box(pixel_at(dot.x), pixel_at(dot.y) - thought, 1 + thought, 1 + 2 * thought,
              use.might.tone(thought ? Tone::white : Tone::light).alpha(thought ? 1 : 0.7f));
    }
  });
}

// --- Ghost: souls are drawn out of the enemies and heal the player.

void harvest(Run& run, SuperUse& use) {
  constexpr float HEALING_PER_SOUL = 0.006f;  // of full health
  constexpr int MAX_SOULS = 14;               // that are drawn in each wave
  // Waves run from 0.3 to 2.75 seconds and are centred on where the player is by then, while the
  // closing blast stays at the move's centre.
  for (int wave = 0; wave < 8; ++wave) {
    if (!use.passes(0.3f + 0.35f * float(wave))) continue;
    int souls = 0;
    each_near(run, player_at(run), use.spec->reach, [&](Enemy& enemy) {
      // Souls leave 0.02 seconds apart and remember their starting place, so they fly on even if
      // the enemy dies.
      if (++souls <= MAX_SOULS)
        use.add({.from = enemy.body.body(),
                 .starts = use.t + 0.02f * float(souls),
                 .ends = use.t + 0.02f * float(souls) + 0.75f,
                 .look = run.fx_rng.below(1000)});
      // The limit is tested before a portion is added, so the total can pass it by less than one
      // portion. The sum is kept for the message at the end.
      if (use.healed < use.spec->max_healing) {
        use.healed += HEALING_PER_SOUL;
        heal_part(run, HEALING_PER_SOUL);
      }
      // Works on a copy, so the move's own blow stays unchanged for the next enemy.
      Smash drains = use.spec->blow;
      // Adds 7% of the enemy's health, turned into a factor on the damage. With 1000 health and a
      // damage of 50, that is 70 / 50 = 1.4. The damage must not be 0.
      drains.factor += float(0.07 * enemy.health.hp()) / use.might.damage;
      hit(run, use.might, enemy, drains, player_at(run));
    });
  }
  if (!use.passes(3.2f)) return;
  tell_healed(run, use.healed);
  show_blast(run, use.might, use.centre, 360, 8);
  hit_all(run, use.might, disc(use.centre, use.spec->reach), use.spec->last);
}

void draw_souls(const PixelPen& pen, const Run& run, const SuperUse& use) {
  fly_over(pen);
  // Read each frame, so the end of the path follows the player.
  Vec2 to = run.player->body.body();
  for (const SuperObject& soul : use.objects) {
    float part = (use.t - soul.starts) / (soul.ends - soul.starts);
    // Souls wait in the list before their start and after their arrival, and are not drawn then.
    if (part < 0 || part > 1) continue;
    // `across` is as long as the path itself, so the sideways bend grows with the distance.
    Vec2 by = to - soul.from, across{-by.y, by.x};
    // Squaring makes the soul leave slowly and arrive fast.
    float aside = (float(hash_unit(soul.look, 1, 2)) - 0.5f) * 0.9f, eased = part * part;
    auto place = [&](float k) {
      return soul.from + by * k + across * (aside * k * (1 - k)) - Vec2{0, 40 * std::sin(PI * k)};
    };
    for (int i = 1; i < 6; ++i) {
      // The tail lies on the same path a little earlier. The clamp keeps it from reaching back
      // beyond the enemy.
      Vec2 tail = place(std::max(0.f, eased - 0.035f * float(i)));
      pen.box(pixel_at(tail.x), pixel_at(tail.y), 3 - i / 3, 3 - i / 3,
              use.might.tone(Tone::light).alpha(0.6f - 0.1f * float(i)));
    }
    draw_effect(pen.canvas, place(eased),
                {.shape = EffectShape::soul,
                 .palette = use.might.palette(),
                 .frame = int(10 * use.t) + soul.look,
                 .scale = 1.2f});
  }
}

// --- Fairy: all enemies sleep, and the player eats their dreams, then releases them in a blast.

constexpr float BLAST_DELAY = 0.45f;  // seconds from the last bite to the blast

// The player is healed in small bites during the sleep and once more for each dream eaten. The
// damage falls at the bite, and the blast 0.45 seconds later is only shown.
void sweet_dreams(Run& run, SuperUse& use) {
  if (use.passes(0.2f)) {
    run.particles->ring(use.centre, 20, use.spec->reach, use.might.tone(Tone::light), 0.7f, 7);
    each_near(run, use.centre, use.spec->reach,
              [&](Enemy& enemy) { afflict(run, enemy, Status::sleep, 1.5f); });
  }
  // These portions of 1.2% are not counted towards the move's maximum, which limits only the
  // healing at the final bite.
  if (use.t > 0.3f && use.t < 2.8f && use.every(0.25f)) heal_part(run, 0.012f);
  // Stands before the return below, which ends every frame except that of the bite and would skip
  // this later step.
  if (use.passes(FINAL_HIT_TIME + BLAST_DELAY)) {
    fling(run, use.might, EffectShape::star, player_at(run),
          {.count = 30, .speed = 640, .life = 0.7f, .scale = 2});
    run.particles->ring(player_at(run), 20, 460, {}, 0.5f, 9);
    show_blast(run, use.might, player_at(run), 400, 12);
  }
  if (!use.passes(FINAL_HIT_TIME)) return;
  int eaten = 0;
  // Reaches 20 pixels farther than the sleep did, so that sleepers pushed slightly outwards still
  // count.
  each_near(run, use.centre, use.spec->reach + 20, [&](Enemy& enemy) {
    if (!enemy.ailments.has(Status::sleep)) return;
    if (++eaten <= MAX_BLASTS)
      use.add({.from = enemy.head(16), .starts = use.t, .ends = use.t + BLAST_DELAY});
    hit(run, use.might, enemy, use.spec->blow, use.centre);
  });
  float healing = std::min(use.spec->max_healing, 0.012f * float(eaten));
  heal_part(run, healing);
  tell_healed(run, healing);
}

void draw_dreams(const PixelPen& pen, const Run& run, const SuperUse& use) {
  fly_over(pen);
  auto dream = [&](Vec2 at, float size) {
    draw_effect(pen.canvas, at,
                {.shape = EffectShape::dream,
                 .palette = use.might.palette(),
                 .frame = int(3 * use.t),
                 .scale = size});
  };
  constexpr float RISING_SECONDS = 0.9f;  // before the dreams are eaten
  // Until the bite, dreams hover over the sleepers. From then on the objects added by sweet_dreams
  // take over and fly to the player.
  if (use.t > FINAL_HIT_TIME - RISING_SECONDS && use.t < FINAL_HIT_TIME)
    run.enemies->alive.each([&](const Enemy& enemy) {
      if (enemy.ailments.has(Status::sleep) && pen.near.has(enemy.body.at))
        dream(enemy.head(18 + 3 * std::sin(enemy.body.bob)), 1.2f);
    });
  for (const SuperObject& eaten : use.objects) {
    float part = (use.t - eaten.starts) / (eaten.ends - eaten.starts);
    if (part <= 1) dream(mix(eaten.from, run.player->body.body(), part * part), 1.2f);
  }
  constexpr int STARS = 26;
  for (int i = 0; i < STARS && use.t < 3.2f; ++i) {
    auto chance = [&](int salt) { return float(hash_unit(i, salt, 4)); };
    // Each star falls for about 1.4 seconds and then starts again at the top, with its own offset
    // in the cycle.
    float falls = std::fmod(0.7f * use.t + chance(1), 1.f);
    Vec2 at = use.centre + Vec2{840 * (chance(2) - 0.5f) - 60 * falls,
                                640 * (chance(3) - 0.5f) - 200 * (1 - falls)};
    draw_effect(pen.canvas, at,
                {.shape = EffectShape::star,
                 .palette = use.might.palette(),
                 .frame = i + int(8 * use.t),
                 .alpha = stepped_alpha(1.2f - falls)});
  }
}

// Super moves in which the player attacks with its own body. Rushes collide with obstacles and
// slide along them.

#include "run/camera.h"
#include "run/combat/targets.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/powers/super_plays.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"

namespace {

// Heads from the player to `to`. If the player already stands there, the direction is zero and the
// rush goes right instead, so it always has a way to go. Clearing `struck` lets a new rush hit the
// enemies of the previous one again. The player stays `carried` until rush() has used up
// `rush_left`.
void start_rush(Run& run, SuperUse& use, Vec2 to, float far, float speed) {
  Vec2 way = direction(to - player_at(run));
  use.rush_way = way == Vec2{} ? Vec2{1, 0} : way;
  use.rush_left = far;
  use.rush_speed = speed;
  use.motion = SuperUse::carried;
  use.struck.clear();
}

// Continues a rush; false if there is none. Hits each enemy once until `use.struck` is cleared.
bool rush(Run& run, SuperUse& use, float half_width, const Smash& smash) {
  if (use.rush_left <= 0) return false;
  Vec2 from = player_at(run);
  // The last step is cut to what is left, so a rush never goes farther than planned. At speed 1250
  // and 0.02 s a step is 25 pixels, or 10 if only 10 are left.
  float step = std::min(use.rush_speed * use.dt(), use.rush_left);
  carry_player(run, use.rush_way * step, use.dt());
  // Subtracts the planned step, not the way really covered, so a rush that is stuck at an obstacle
  // still comes to its end.
  use.rush_left -= step;
  if (use.rush_left <= 0) use.motion = SuperUse::walking;
  // The strip reaches from the old position to the one really reached, so nobody is skipped in a
  // long frame and nobody behind an obstacle is hit by a step that wasn't made. It comes after the
  // change of motion, so the last step hits too.
  hit_all(run, use.might,
          strip(from, angle(use.rush_way), distance(from, player_at(run)), 2 * half_width), smash,
          0.5f, &use.struck);
  return true;
}

// Over everything, in an arc, from one place to another.
void leap_along(Run& run, const SuperUse& use, float part, float height) {
  // Callers pass a share of elapsed time, which may lie outside 0 to 1 in the first or last frame.
  part = std::clamp(part, 0.f, 1.f);
  move_player(run, mix(use.leap_from, use.destination, smooth(part)), 1);
  // A parabola that is 0 at both ends and `height` in the middle: with height 60, a quarter of the
  // way gives 4 * 60 * 0.25 * 0.75 = 45.
  lift_player(run, 4 * height * part * (1 - part));
}

}  // namespace

// --- Normal: a stampede of copies of the creature.

void stampede(Run& run, SuperUse& use) {
  constexpr float MAX_DISTANCE = 470, MIN_DISTANCE = 160;  // pixels
  constexpr float OVERSHOOT = 50;                          // past its target
  // A rush of at most 470 pixels at speed 1250 takes under 0.4 s, so each one is over before the
  // next begins 0.8 s later, and the player can walk in between.
  for (float starts : {0.15f, 0.95f, 1.75f})
    if (use.passes(starts)) {
      Vec2 to = some_target(run, use, use.spec->reach);
      // A target 60 pixels away gives 110, which is raised to 160; one at 450 gives 500, which is
      // cut to 470.
      float far = std::clamp(distance(to, player_at(run)) + OVERSHOOT, MIN_DISTANCE, MAX_DISTANCE);
      start_rush(run, use, to, far, 1250);
    }
  // Must be called in every frame to move the rush on. It returns false between rushes, so the
  // screen shakes only while one is under way.
  if (rush(run, use, 78, use.spec->blow)) shake(run, 3);
  if (use.passes(2.5f)) {
    show_blast(run, use.might, player_at(run), 260, 8);
    run.particles->ring(player_at(run), 30, 300, {}, 0.4f, 5);
    hit_all(run, use.might, disc(player_at(run), 260), use.spec->last);
  }
}

void draw_stampede(const PixelPen& pen, const Run& run, const SuperUse& use) {
  if (use.rush_left <= 0) return;
  fly_over(pen);
  constexpr int ROWS = 5;
  const float SPACING = 46;  // pixels
  Vec2 way = use.rush_way, across{-way.y, way.x};
  constexpr float FRAMES_PER_SECOND = 12;
  Creature other = run.player->body;
  const Vec2 front = other.at;
  // At least 1, because the frame number below is taken modulo this count.
  const int frames = std::max(1, int(other.sheet(Clip::walk).frames)),
            frame = int(FRAMES_PER_SECOND * use.t);
  other.once = false;
  other.clip = Clip::walk;
  other.flash = 0.35f;
  // From the back row to the front. Row n has n + 1 copies, so rows 5 to 1 make 20 in a wedge
  // behind the player.
  for (int row = ROWS; row > 0; --row)
    for (int i = 0; i <= row; ++i) {
      // Centres each row on the rush: row 2 stands at -46, 0 and 46 pixels. `sways` doesn't depend
      // on time; it is a fixed shift of up to 6 pixels that makes the rows uneven.
      float aside = (float(i) - 0.5f * float(row)) * SPACING,
            sways = 6 * std::sin(float(7 * i + row));
      other.at = front + across * aside - way * (SPACING * 0.8f * float(row) + sways);
      // Neighbours are offset by a frame so that they don't all step in unison.
      other.frame = (frame + i + row) % frames;
      // Fades towards the back, from 0.9 in row 1 to 0.3 in row 5.
      other.tint = use.might.tone(Tone::white).alpha(1.05f - 0.15f * float(row));
      draw_creature(pen.canvas, other);
      // Runs from 0 to 1 five times a second, at a different phase for neighbouring copies.
      // Meanwhile the dust drifts back and up, grows and fades out.
      float puff = std::fmod(5 * use.t + 0.4f * float(i + row), 1.f);
      draw_pixel_disc(pen.canvas, other.at - way * (30 * puff) - Vec2{0, 12 * puff}, 6 + 10 * puff,
                      use.might.tone(Tone::light).alpha(0.6f * (1 - puff)));
    }
}

// --- Fighting: a flurry of fists on the strongest enemy, and a final hook that hits everything
// around it.

constexpr Vec2 BESIDE_VICTIM{-48, 8};

void leap_at_strongest(Run& run, SuperUse& use) {
  // Goes by full health, not by what is left of it. A boss counts tenfold, so one with 500
  // outweighs a common enemy with 4000.
  auto weight = [](const Enemy& enemy) { return enemy.health.max() * (enemy.boss ? 10 : 1); };
  Enemy* strongest = nullptr;
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, use.centre) > use.spec->reach) return;
    if (!strongest || weight(enemy) > weight(*strongest)) strongest = &enemy;
  });
  // With nobody in reach, the player stays on the ground and `victim` stays empty; the fists then
  // look for a target themselves.
  if (!strongest) return;
  // Kept as a handle, not a pointer, because the victim can fall before the later blows look it
  // up.
  use.victim = run.enemies->alive.handle(*strongest);
  use.leap_from = player_at(run);
  use.destination =
      free_spot(run, strongest->body.at + BESIDE_VICTIM, run.player->body.radius * BODY_SHARE);
  use.motion = SuperUse::aloft;
}

// A wall of fists, at the victim or whoever is near once that has fallen.
void strike_with_fists(Run& run, SuperUse& use) {
  constexpr int FISTS = 8;
  constexpr float WALL_HALF_WIDTH = 130;
  Enemy* enemy = run.enemies->alive.get(use.victim);
  if (!enemy) {
    // The flurry moves on to the nearest enemy within 400 pixels. If there is none, the handle is
    // emptied and the fists only punch the air at a random place.
    enemy = nearest(run, player_at(run), 400);
    use.victim = enemy ? run.enemies->alive.handle(*enemy) : Handle<Enemy>();
  }
  Vec2 at = enemy ? enemy->body.body() : some_target(run, use, 300);
  Vec2 way = direction(at - run.player->body.body()), across{-way.y, way.x};
  for (int fist = 0; fist < FISTS; ++fist) {
    // Each fist gets its own eighth of the wall, 32.5 pixels wide, and a random place in it, so
    // the wall has no large gaps. Fist 0 with a random 0.5 lands at 130 * (0.125 - 1), about -114.
    float aside = WALL_HALF_WIDTH * (2 * (float(fist) + run.fx_rng.range(0, 1)) / FISTS - 1);
    float starts = use.t + run.fx_rng.range(0, 0.08f);
    use.add({.at = at + across * aside + way * run.fx_rng.range(-10, 0.8f * WALL_HALF_WIDTH),
             .angle = angle(way) + 0.3f * aside / WALL_HALF_WIDTH,
             .starts = starts,
             .ends = starts + 0.2f});
  }
  run.particles->burst(at, use.might.tone(Tone::light), 6, 160);
  shake(run, 3);
  // The fists added above are only drawn. The damage is this one hit per wall, and only the victim
  // takes it.
  if (enemy) hit(run, use.might, *enemy, use.spec->blow, player_at(run));
}

// `look` = 1 tells draw_fists to draw this one as the hook, and the angle points it upwards. The
// victim takes the final blow first and then counts among everyone in the disc as well.
void strike_hook(Run& run, SuperUse& use, Enemy* enemy) {
  Vec2 at = enemy ? enemy->body.at : player_at(run);
  use.add({.at = at, .angle = -PI / 2, .starts = use.t, .ends = use.t + 0.5f, .look = 1});
  show_blast(run, use.might, at, 220, 12);
  if (enemy) hit(run, use.might, *enemy, use.spec->last, player_at(run));
  hit_all(run, use.might, disc(at, 190), {.factor = 1, .push = 500});
}

void flurry_of_fists(Run& run, SuperUse& use) {
  constexpr float FIRST_BLOW_TIME = 0.35f, HOOK_TIME = 2.5f;  // seconds after the start
  constexpr float BLOW_INTERVAL = 0.085f;
  constexpr int BLOWS = 22;
  // `passes` needs `before` to be less than the moment, so a step at exactly 0 would never happen.
  if (use.passes(0.05f)) leap_at_strongest(run, use);
  if (use.t < FIRST_BLOW_TIME) {
    // The leap lasts from 0.05 to 0.33 s and so is over just before the first blow.
    if (use.motion == SuperUse::aloft) leap_along(run, use, (use.t - 0.05f) / 0.28f, 60);
    return;
  }
  // The last frame of the leap may have left the player slightly above the ground, so the height
  // is reset here.
  if (use.motion == SuperUse::aloft) use.motion = SuperUse::carried, lift_player(run, 0);

  // Checks every blow's own time, so a slow frame that spans several of them strikes for each. The
  // last one comes at 0.35 + 21 * 0.085, about 2.14 s, well before the hook.
  for (int i = 0; i < BLOWS; ++i)
    if (use.passes(FIRST_BLOW_TIME + BLOW_INTERVAL * float(i))) strike_with_fists(run, use);
  // Looked up only after the blows, since these may have felled the victim or picked another.
  Enemy* enemy = run.enemies->alive.get(use.victim);
  if (use.passes(HOOK_TIME)) strike_hook(run, use, enemy);

  bool holds = enemy && use.t < HOOK_TIME + 0.4f;
  use.motion = holds ? SuperUse::carried : SuperUse::walking;
  if (!holds) return;
  // Closes a share of the gap in each frame, 0.2 of it at 60 frames a second. The limit of 1
  // prevents overshooting when a frame takes longer than 1/12 s.
  carry_player(run,
               (enemy->body.at + BESIDE_VICTIM - player_at(run)) * std::min(1.f, 12 * use.dt()),
               use.dt());
  face(run.player->body, angle(enemy->body.at - player_at(run)));
  // Halves the knockback every 1/60 s whatever the frame rate; a frame of 1/30 s leaves a quarter.
  enemy->push *= std::pow(0.5f, 60 * use.dt());  // keeps it from flying out of the fists
}

void draw_fists(const PixelPen& pen, const Run&, const SuperUse& use) {
  fly_over(pen);
  for (const SuperObject& fist : use.objects) {
    float part = (use.t - fist.starts) / (fist.ends - fist.starts);
    // Fists start up to 0.08 s after they are added and stay invisible until then.
    if (part < 0) continue;
    Vec2 way = from_angle(fist.angle);
    // Both kinds finish their thrust after 40% of their time. The hook rises past its target,
    // while the others start 90 pixels behind theirs and stop on it.
    if (fist.look)  // the hook, from below
      draw_effect(pen.canvas, fist.at + way * (130 * std::min(1.f, 2.5f * part) - 20),
                  {.shape = EffectShape::punch,
                   .palette = use.might.palette(),
                   .angle = fist.angle,
                   .scale = 3.2f,
                   .alpha = stepped_alpha(1.3f - part)});
    else
      draw_effect(pen.canvas, fist.at - way * (90 * (1 - std::min(1.f, 2.5f * part))),
                  {.shape = EffectShape::punch,
                   .palette = use.might.palette(),
                   .angle = fist.angle,
                   .scale = 1.2f});
  }
}

// --- Flying: takes off, then dives at the largest group of enemies.

void dive(Run& run, SuperUse& use) {
  constexpr float TAKEOFF_TIME = 0.1f, LANDING_TIME = 1.5f;  // seconds after the start
  if (use.passes(TAKEOFF_TIME)) {
    run.particles->ring(player_at(run), 10, 90, use.might.tone(Tone::white), 0.4f, 5);
    fling(run, use.might, EffectShape::wind, player_at(run),
          {.count = 12, .from = 20, .speed = 380});
    Vec2 anywhere = use.centre + from_angle(run.rng.range(0, TAU)) * 220;
    Vec2 to = densest(run, use.centre, use.spec->reach, 160, anywhere);
    use.leap_from = player_at(run);
    use.destination = free_spot(run, to, run.player->body.radius * BODY_SHARE);
    use.motion = SuperUse::aloft;
  }
  // Skips the rest both before the takeoff and after the landing, which sets `walking`.
  if (use.motion != SuperUse::aloft) return;
  // Only moves the player over the ground. It also sets the height to 0, so the dive's own height
  // has to be set after it.
  leap_along(run, use, (use.t - TAKEOFF_TIME) / (LANDING_TIME - TAKEOFF_TIME), 0);
  constexpr float FLIGHT_HEIGHT = 560;
  // The smaller of climb and descent counts: full height is reached 0.35 s after the takeoff and
  // left 0.14 s before the landing. At 1.43 s the descent gives 0.07 / 0.14, half the height.
  float up = std::min((use.t - TAKEOFF_TIME) / 0.35f, (LANDING_TIME - use.t) / 0.14f);
  lift_player(run, FLIGHT_HEIGHT * std::clamp(up, 0.f, 1.f));
  if (!use.passes(LANDING_TIME)) return;
  use.motion = SuperUse::walking;
  lift_player(run, 0);
  run.particles->ring(player_at(run), 20, 380, use.might.tone(Tone::white), 0.6f, 9);
  fling(run, use.might, EffectShape::wind, player_at(run),
        {.count = 24, .speed = 620, .life = 0.6f, .scale = 2});
  fling(run, use.might, EffectShape::feather, player_at(run),
        {.count = 10, .speed = 240, .life = 0.9f});
  show_blast(run, use.might, player_at(run), 320, 14);
  hit_all(run, use.might, disc(player_at(run), 320), use.spec->last);
}

void draw_dive(const PixelPen& pen, const Run& run, const SuperUse& use) {
  if (use.motion != SuperUse::aloft) return;
  lie_on_ground(pen);
  // Its shadow moves over the ground and grows during the dive.
  Creature shadow = run.player->body;
  shadow.lift = 0;
  shadow.size *= 1.4f + use.t;
  shadow.tint = {0, 0, 0, 0.55f};
  shadow.pool = {0, 0, 0, 0};
  shadow.at.y += shadow.body_height / 2;
  draw_creature(pen.canvas, shadow);
  Vec2 to = use.destination;
  for (int i = 0; i < 3; ++i) {
    // Three rings, a third of a cycle apart, shrink from 190 to 40 pixels twice a second and grow
    // more opaque as they close in on the landing place.
    float closes = std::fmod(2 * use.t + float(i) / 3, 1.f);
    float far = 190 - 150 * closes;
    draw_band(pen, to, far - 5, far, use.might.tone(Tone::white).alpha(0.6f * closes));
  }
  // The air is drawn up there.
  constexpr int GUSTS = 26;
  for (int i = 0; i < GUSTS; ++i) {
    float up = float(i) / GUSTS, way = 11 * use.t + 2.4f * float(i);
    Vec2 at = to + Vec2{std::cos(way), 0.45f * std::sin(way)} * (34 + 90 * up) - Vec2{0, 210 * up};
    // Gusts on the near half of their circle are sorted in front of the landing place and those on
    // the far half behind it, so the whirl seems to go around it.
    stand_at(pen, std::sin(way) > 0 ? to.y + 40 : to.y - 40);
    draw_effect(pen.canvas, at,
                {.shape = i % 5 ? EffectShape::wind : EffectShape::feather,
                 .palette = use.might.palette(),
                 .frame = i,
                 .angle = way,
                 .scale = i % 5 ? 1.2f + up : 1.2f,
                 .alpha = stepped_alpha(std::min(1.f, 2 * use.t - 0.4f))});
  }
}

// --- Steel: drills back and forth through the largest group, and explodes there.

constexpr float START_TIME = 0.2f, EXPLOSION_TIME = 2.2f;  // seconds after the start

void drill(Run& run, SuperUse& use) {
  constexpr float TOTAL_DISTANCE = 900;  // pixels in all
  constexpr float OVERSHOOT = 150;       // pixels past a crowd before it turns
  // Each turn passes on the distance that is left, so turning never lengthens the drill's total
  // way. `destination` is not where the rush ends but the mark from which the overshoot is
  // measured.
  auto aim_at_crowd = [&](float far) {
    Vec2 anywhere = use.centre + from_angle(run.player->aim) * 220;
    Vec2 to = densest(run, use.centre, use.spec->reach, 160, anywhere);
    start_rush(run, use, to, far, 640);
    use.destination = to;
  };
  if (use.passes(START_TIME)) aim_at_crowd(TOTAL_DISTANCE);
  // The dot product is how far the player has passed the crowd along its way, negative before it
  // gets there. With 150 pixels or less to go, it no longer turns.
  if (use.rush_left > OVERSHOOT && dot(player_at(run) - use.destination, use.rush_way) > OVERSHOOT)
    aim_at_crowd(use.rush_left);
  // Lets the drill hit the same enemies again about eight times a second.
  if (use.every(0.12f)) use.struck.clear();
  Smash smash = use.spec->blow;
  // Grows from 0.7 at the start to 2 when the distance is used up, so a blow of factor 0.5 rises
  // from 0.35 to 1.
  smash.factor *= 0.7f + 1.3f * (1 - use.rush_left / TOTAL_DISTANCE);  // stronger over time
  if (rush(run, use, 62, smash)) {
    run.particles->burst(player_at(run) + use.rush_way * 40, use.might.tone(Tone::white), 6, 200);
    shake(run, 3);
  } else if (use.t >= START_TIME && use.t < EXPLOSION_TIME) {  // into the ground
    // 900 pixels at speed 640 take about 1.4 s, so the drill stops before it explodes. Until then
    // draw_drill reads this direction and points the auger down.
    use.rush_way = {0, 1};
    // rush() has set `walking` at its end; this holds the player in place until the explosion.
    use.motion = SuperUse::carried;
  }
  if (use.passes(EXPLOSION_TIME)) {
    use.rush_left = 0;
    use.motion = SuperUse::walking;
    fling(run, use.might, EffectShape::shard, player_at(run),
          {.count = 24, .speed = 560, .scale = 2});
    show_blast(run, use.might, player_at(run), 260, 10);
    hit_all(run, use.might, disc(player_at(run), 260), use.spec->last);
  }
}

void draw_drill(const PixelPen& pen, const Run& run, const SuperUse& use) {
  if (use.t < START_TIME || use.t > EXPLOSION_TIME) return;
  fly_over(pen);
  Vec2 at = run.player->body.at - Vec2{0, run.player->body.body_height / 3};
  draw_effect(pen.canvas, at + use.rush_way * 52,
              {.shape = EffectShape::auger,
               .palette = use.might.palette(),
               .frame = int(24 * use.t),
               .angle = angle(use.rush_way),
               .scale = 2});
}

/*
 * Decides the colour of a point on a body from the marks in its look, and prints small drawings
 * onto finished bodies. The coat functions keep no state: they take a point in the shape's own
 * axes and the colour it has so far, and hand back that colour or a replacement. Lying and upright
 * trunks map their axes onto one shared set of trunk rules. print_marks works on a whole figure
 * instead, so trunk and skull must be set before it runs.
 */
#include "creatures/coat.h"

#include <cmath>
#include <span>
#include <vector>

#include "creatures/figure.h"
#include "creatures/letters.h"

namespace {

// The floor keeps the pattern running through zero: place -.1 with period .5 gives -.2 + 1 = .8,
// not -.2. With place .7 the fraction is .4, so a share of .45 still counts as inside.
bool every(float place, float period, float share) {
  return place / period - std::floor(place / period) < share;
}

// The trunk's own axes, whichever way it stands: side, from tail (-1) to neck (1), belly to back.
uint8_t trunk_coat(const Look& look, float side, float along, float back, uint8_t colour) {
  // Most marks use the distance from the middle line, which makes them alike on both flanks; HALF
  // needs the sign.
  float aside = std::abs(side);
  if (look.has(HALF) && side > 0) colour = SECOND;
  if (look.has(DIP) && along < -.25f) colour = SECOND;
  // Where marks overlap, the later line wins. Here the coloured bands run from -.12 to about .16
  // along the trunk, and the next starts at .50.
  if (look.has(BANDS) && every(along + .12f, .62f, .45f)) colour = SECOND;
  if (look.has(STRIPES) && back > -.15f && every(along + aside * .3f, .55f, .40f)) colour = SECOND;
  if (look.has(SADDLE) && back > .35f && std::abs(along) < .55f) colour = SECOND;
  if (look.has(CHEVRON) && back > 0 && every(along + aside * .9f, .72f, .38f)) colour = SECOND;
  if (look.has(DORSAL) && back > .2f && aside < .24f) colour = SECOND;
  if (look.has(RUMP) && along < -.72f) colour = SECOND;
  // Scutes set a colour in both cases, so they replace whatever lay below; BELLY, tested later,
  // still covers them further down.
  if (look.has(SCUTES) && back < -.1f && aside < .72f)
    colour = every(along, .4f, .5f) ? SECOND : HORN;
  if (look.has(BELLY) && back < -.28f && aside < .80f) colour = SECOND;
  return colour;
}

}  // namespace

// Towards the tail the height is raised by up to .45, so the belly colour shrinks there: at u.y =
// -1 it needs u.z below -.73 instead of -.28.
uint8_t lying_coat(const Look& look, Vec3 u, uint8_t colour) {
  return trunk_coat(look, u.x, u.y, u.z + std::max(0.0f, -.45f * u.y), colour);
}

// A standing trunk has its length along z and its back towards negative y, so the belly colour
// lands on the front, where u.y is above .28.
uint8_t upright_coat(const Look& look, Vec3 u, uint8_t colour) {
  return trunk_coat(look, u.x, u.z, -u.y, colour);
}

// Returns at the first match, so here the earlier mark wins, unlike on trunks.
uint8_t length_coat(const Look& look, Vec3 u, uint8_t colour) {
  if (look.has(BANDS) && every(u.y + .1f, .5f, .45f)) return SECOND;
  if (look.has(STRIPES) && u.z > -.2f && every(u.y, .45f, .42f)) return SECOND;
  if (look.has(CHEVRON) && u.z > 0 && every(u.y + std::abs(u.x) * .3f, .5f, .4f)) return SECOND;
  if (look.has(BELLY) && u.z < -.35f) return SECOND;
  return colour;
}

uint8_t head_coat(const Look& look, Vec3 u, uint8_t colour) {
  float aside = std::abs(u.x);
  if (look.has(BONE) && u.y > .25f && u.z > -.55f) colour = HORN;
  if (look.has(CAP) && u.z > .42f) colour = SECOND;
  // Below the middle the gap in the mask widens: .12 to either side at u.z = 0, but .32 at u.z =
  // -.4.
  if (look.has(MASK) && u.y > .1f && u.z < .30f && aside > .12f - .5f * std::min(0.0f, u.z))
    colour = SECOND;
  if (look.has(CHEEKS) && u.z < -.05f && u.y > -.2f && aside > .34f) colour = SECOND;
  if (look.has(BLAZE) && u.y > -.3f && u.z > -.2f && aside < .20f) colour = SECOND;
  if (look.has(BANDIT) && u.y > -.1f && std::abs(u.z + .08f) < .30f) colour = ACCENT;
  // The shift of .14 is half a stripe's width, which centres one stripe on the forehead, from -.14
  // to .14.
  if (look.has(FACE_STRIPES) && u.z > .30f && every(u.x + .14f, .56f, .5f)) colour = SECOND;
  return colour;
}

// The trunk's marks come first, so the head's marks win where both apply.
uint8_t face_body_coat(const Look& look, Vec3 u, uint8_t colour) {
  return head_coat(look, u, upright_coat(look, u, colour));
}

namespace {

// Where drawings sit: side, along (tail to neck), belly to back, as for the other marks.
constexpr Vec3 PLACES[] = {{0, .05f, 1},        {.62f, .45f, .62f},   {-.62f, .45f, .62f},
                           {.66f, -.35f, .62f}, {-.66f, -.35f, .62f}, {0, -.72f, .68f},
                           {0, .74f, .62f},     {.98f, .08f, .05f},   {-.98f, .08f, .05f},
                           {.82f, -.55f, .0f},  {-.82f, -.55f, .0f},  {.72f, .68f, -.1f},
                           {-.72f, .68f, -.1f}};

// On a head they leave the face free.
constexpr Vec3 CROWN_PLACES[] = {{0, -.1f, 1},        {.62f, -.25f, .7f},   {-.62f, -.25f, .7f},
                                 {0, -.85f, .5f},     {.75f, -.65f, .1f},   {-.75f, -.65f, .1f},
                                 {.96f, .05f, -.05f}, {-.96f, .05f, -.05f}, {0, -.95f, -.25f}};

struct Drawing {
  Mark mark;
  Rows rows[3];  // taken in turn
};
const std::vector<Drawing> DRAWINGS = {
    {SPOTS, {{"xx", "xx"}, {".x.", "xxx", "xx."}, {"xx", "xx"}}},
    {SPECKS, {{"xx"}, {"x", "x"}, {"xx"}}},
    {RINGS, {{".xx.", "x..x", ".xx."}, {".x.", "x.x", ".x."}, {".xx.", "x..x", ".xx."}}},
    {RUNES, {{"x.x", "xx.", "x.x"}, {"xxx", ".x.", ".xx"}, {"x..", "xxx", "..x"}}},
};

// Treats the body as an ellipsoid: multiplying by the half sizes gives the point on its surface,
// dividing by them the direction in which the surface faces there.
void print_on(Figure& figure, const Drawing& drawing, const Frame& frame, Vec3 half, uint8_t group,
              std::span<const Vec3> places) {
  int turn = 0;
  for (Vec3 u : places) {
    // The turn advances before hidden places are skipped, so a place keeps its pattern when the
    // creature turns.
    const auto& rows = drawing.rows[turn++ % 3];
    u = direction(u);
    Vec3 out = direction(frame.way({u.x / half.x, u.y / half.y, u.z / half.z}));
    if (out.y * .9f + out.z * .42f < .30f) continue;  // round the edge
    Vec2 at =
        figure.relief.project(frame.place({u.x * half.x, u.y * half.y, u.z * half.z})) + frame.snap;
    // The first row sets the width for the whole pattern, so rows must be equally long.
    int h = int(rows.size()), w = int(rows[0].size());
    int left = int(std::lround(at.x - float(w) / 2)), top = int(std::lround(at.y - float(h) / 2));
    const int detail = figure.relief.detail;
    const Rows large = enlarged(rows, detail);
    for (int y = 0; y < h * detail; ++y)
      for (int x = 0; x < w * detail; ++x)
        if (large[size_t(y)][size_t(x)] == 'x')
          figure.relief.dye(left * detail + x, top * detail + y, ACCENT, group);
  }
}

}  // namespace

void print_marks(Figure& figure) {
  const Trunk& trunk = figure.trunk;
  const Skull& skull = figure.skull;
  std::vector<Vec3> places(std::begin(PLACES), std::end(PLACES));
  // The reverse of the mapping in upright_coat: {0, .05, 1}, the middle of the back, becomes {0,
  // -1, .05}.
  if (trunk.upright)
    for (Vec3& p : places) p = {p.x, -p.z, p.y};
  // Beside the eyes of a face on the body they would look like more eyes.
  if (skull.group == trunk.group) std::erase_if(places, [](Vec3 p) { return p.y > .3f; });
  for (const Drawing& drawing : DRAWINGS) {
    if (!figure.look.has(drawing.mark)) continue;
    print_on(figure, drawing, trunk.frame, trunk.half, trunk.group, places);
    // A shared group means that the face is on the trunk, which has its drawings already.
    if (skull.group != trunk.group)
      print_on(figure, drawing, skull.frame, skull.half, skull.group, CROWN_PLACES);
  }
}

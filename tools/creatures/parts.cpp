#include "creatures/parts.h"

#include <algorithm>

#include "creatures/face.h"

namespace {

// Where parts on a skull turn less than the skull itself, so that a profile shows both horns.
float held_back(const Figure& figure) {
  struct {
    float away, back;
  } constexpr TABLE[] = {{0, 0}, {45, 6}, {90, 26}, {135, 8}, {180, 0}};
  for (int i = 1; i < 5; ++i)
    if (figure.away() <= TABLE[i].away)
      return mix(TABLE[i - 1].back, TABLE[i].back, (figure.away() - TABLE[i - 1].away) / 45);
  return 0;
}

Stuff part_stuff(const Figure& figure, Wear wear, uint8_t usual_colour, uint8_t group) {
  const Part& part = figure.look[wear];
  Stuff stuff = figure.stuff(MAIN, group);
  stuff.colour = usual_colour;
  if (part.colour >= 0) stuff.colour = role(part.colour);
  if (wear == HORNS && figure.look[HORN_GLOSS]) stuff.matter = Matter(figure.look[HORN_GLOSS]);
  return stuff;
}

// What is worn grows with the creature, but ever more slowly: a frame holds so much.
float worn_size(const Figure& figure, Wear wear) {
  constexpr float EXCESS_FACTOR = .4f;
  const float free = figure.look.stage == LEGENDARY ? 1.7f : 1.25f;
  float size = figure.look[wear].size * part_scale(figure.look);
  return figure.look.grown * (size <= free ? size : free + (size - free) * EXCESS_FACTOR);
}

Frame mirrored(Frame frame) {
  frame.side = -frame.side;
  return frame;
}

// 1 seen right from the side, 0 from half turned on.
float in_profile(const Figure& figure) {
  return std::clamp(1 - std::abs(figure.away() - 90) / 45, 0.0f, 1.0f);
}

// Where parts sit on a skull. They turn with it, but not quite as far. What stands out to the sides
// keeps clear of the views that would show it as a pole.
Frame crown(const Figure& figure, float place = 0) {
  constexpr float SIDEWAYS_PLACE = 45, BACK_TURN = 28, FORWARD_TURN = 30;  // degrees
  float back = held_back(figure);
  if (place > SIDEWAYS_PLACE) {
    float half_away = std::clamp(1 - std::abs(figure.away() - 135) / 45, 0.0f, 1.0f);
    back += BACK_TURN * in_profile(figure) - FORWARD_TURN * half_away;
  }
  return figure.skull.frame.turned(-figure.toward() * degrees(back));
}

// A point of the skull, so many degrees from its top to the side.
Vec3 on_skull(const Skull& skull, float from_top, float out, float up) {
  float a = degrees(from_top);
  return {std::sin(a) * skull.half.x * out, -.12f * skull.half.y, std::cos(a) * skull.half.z * up};
}

void wear_ears(Figure& figure, const PartKind<EarWay>& kind) {
  Stuff stuff = part_stuff(figure, EARS, MAIN, EAR);
  // Ears of the head's colour belong to its mass.
  if (stuff.colour == MAIN && kind.way.place < 50) stuff.group = figure.skull.group;
  float size = figure.look.grown * figure.look[EARS].size *
               std::max(1.0f, part_scale(figure.look));  // cubs have large ears
  Vec3 at = on_skull(figure.skull, kind.way.place, .92f, .88f);
  constexpr float FOLDED_ANGLE = 60;
  for (float side : {1.0f, -1.0f}) {
    Frame root =
        crown(figure, kind.way.broad ? kind.way.place : 0).moved({at.x * side, at.y, at.z});
    if (side < 0) root = mirrored(root);
    // In profile broad ears lie flat on the head.
    if (kind.way.broad) root = root.turned(degrees(FOLDED_ANGLE * in_profile(figure)));
    grow(figure, root, kind.pieces, size, stuff);
  }
}

void wear_horns(Figure& figure, const PartKind<HornWay>& kind) {
  const Skull& skull = figure.skull;
  Vec3 at = on_skull(skull, kind.way.place, .9f, 1);
  if (kind.way.snout) {
    Vec3 half = skull.snout_half;  // one on the ridge, two at the corners of the mouth
    at = skull.snout + (kind.way.count == 1 ? Vec3{0, half.y * .3f, half.z * .8f}
                                            : Vec3{half.x * .8f, half.y * .3f, -half.z * .2f});
  }
  Stuff stuff = part_stuff(figure, HORNS, kind.way.colour, HORN_GROUP);
  for (int i = 0; i < kind.way.count; ++i) {
    Frame root = crown(figure, kind.way.place).moved({i ? -at.x : at.x, at.y, at.z});
    grow(figure, i ? mirrored(root) : root, kind.pieces, worn_size(figure, HORNS), stuff);
  }
}

void wear_crest(Figure& figure, const PartKind<CrestWay>& kind) {
  Vec3 half = figure.skull.half;
  Frame root = crown(figure).moved({0, kind.way.behind ? -.35f * half.y : 0, half.z * .95f});
  // Seen from the side a flower would be a stalk.
  if (kind.way.open && !figure.from_behind()) root = root.turned(-.7f * degrees(figure.facing));
  grow(figure, root, kind.pieces, worn_size(figure, CREST),
       part_stuff(figure, CREST, kind.way.colour, CREST_GROUP));
}

// Points of the back from neck (0) to rump (1), with up pointing out of it.
Frame on_back(const Trunk& trunk, float t) {
  float a = degrees(trunk.upright ? mix(62.0f, 148.0f, t) : mix(48.0f, 150.0f, t));
  Vec3 half = trunk.half, at{0, half.y * std::cos(a), half.z * std::sin(a)};
  Vec3 out = direction(Vec3{0, at.y / (half.y * half.y), at.z / (half.z * half.z)});
  // Halfway between out of the skin and straight up looks like grown.
  return trunk.frame.moved(at).bowed(std::atan2(out.y, out.z) * .7f);
}

// Nearer to the viewer, at the same place of the screen.
Frame brought_near(const Figure& figure, Frame frame, float by) {
  frame.at = frame.at + Vec3{0, by, by * figure.relief.project({0, 1, 0}).y};
  return frame;
}

// Hard things keep their shape when the creature collapses: they topple, away from the head.
Frame toppled(const Figure& figure, Frame frame) {
  constexpr float TOPPLING_ANGLE = 40;
  float a = -figure.toward() * degrees(TOPPLING_ANGLE) * figure.pose.fall, c = std::cos(a),
        s = std::sin(a);
  frame = frame.unstretched();
  for (Vec3* axis : {&frame.side, &frame.ahead, &frame.up})
    *axis = {axis->x * c + axis->z * s, axis->y, axis->z * c - axis->x * s};
  return frame;
}

// Where a thing stands that is carried: on a level back, behind the shoulders of an upright one.
Frame carried_at(const Figure& figure) {
  const Trunk& trunk = figure.trunk;
  Vec3 half = trunk.half;
  Frame root = toppled(figure, figure.root);
  root.snap = trunk.frame.snap;
  root.at = trunk.frame.place(trunk.upright ? Vec3{0, -half.y, -.1f * half.z}
                                            : Vec3{0, -.15f * half.y, .7f * half.z});
  return root;
}

void wear_back(Figure& figure, const PartKind<BackWay>& kind) {
  constexpr float BEFORE_HAUNCHES = .45f;  // of the trunk's length
  constexpr float BEYOND_HEAD = 30, HALO_RISE = 5;
  const Trunk& trunk = figure.trunk;
  Stuff stuff = part_stuff(figure, BACK, kind.way.colour, BACK_GROUP);
  float size = figure.look[BACK].size;
  float near = (kind.way.shines ? -BEYOND_HEAD : BEFORE_HAUNCHES * trunk.half.y) * figure.behind();
  if (kind.way.stands) {
    Frame root = brought_near(figure, carried_at(figure), near);
    if (kind.way.open) root = root.turned(-.6f * in_profile(figure) * degrees(figure.facing));
    grow(figure, root, kind.pieces, worn_size(figure, BACK), stuff);
    return;
  }
  if (kind.way.fits) {
    Frame frame = brought_near(figure, trunk.frame, near);
    if (kind.way.hides) frame = toppled(figure, frame);
    Vec3 half = trunk.half;
    if (trunk.upright) {  // what lies on a back hangs on an upright one
      frame = frame.bowed(degrees(-72));
      half = {half.x, half.z, half.y};
    }
    grow(figure, frame.stretched(half), kind.pieces, size, stuff);
    return;
  }
  for (int i = 0; i < kind.way.count; ++i) {
    float t = (float(i) + .5f) / float(kind.way.count);
    float middle = 1 - .35f * std::abs(2 * t - .9f);  // largest before the middle
    Frame root = on_back(trunk, t);
    // A disc that stands upright would be a line from the side.
    if (kind.way.open) root = root.turned(-.6f * in_profile(figure) * degrees(figure.facing));
    if (kind.way.shines) {
      root = brought_near(figure, root, near);
      root.at.z += HALO_RISE * figure.behind();  // around the head, which rises too
    }
    grow(figure, root, kind.pieces, figure.look.grown * size * part_scale(figure.look) * middle,
         stuff);
  }
}

void wear_collar(Figure& figure, const PartKind<CollarWay>& kind) {
  const Trunk& trunk = figure.trunk;
  Vec3 to_head = figure.skull.frame.at - trunk.frame.at;
  Frame neck = trunk.frame;
  neck.at = trunk.frame.at + to_head * (trunk.upright ? .38f : trunk.collar);
  // A face on the body has its collar below it.
  if (length(to_head) < 1) neck.at = trunk.frame.place({0, 0, -trunk.half.z * .5f});
  float radius = std::min(trunk.half.x, figure.skull.half.x) * .92f;
  Stuff stuff = part_stuff(figure, COLLAR, kind.way.colour, COLLAR_GROUP);
  if (stuff.colour == MAIN) stuff.group = trunk.group;  // thick fur has no line within
  for (int i = 0; i < kind.way.count; ++i) {
    float a = TAU * float(i) / float(kind.way.count);
    Frame root = neck.turned(a).moved({0, radius, 0}).bowed(degrees(118));
    grow(figure, root, kind.pieces, worn_size(figure, COLLAR), stuff);
  }
}

void wear_tail(Figure& figure, const PartKind<TailWay>& kind) {
  const Trunk& trunk = figure.trunk;
  const Pose& pose = figure.pose;
  Vec3 at = trunk.upright ? Vec3{0, -trunk.half.y * .85f, -trunk.half.z * .55f}
                          : Vec3{0, -trunk.half.y * .88f, trunk.half.z * .15f};
  // Keeps the tail above the ground when the creature rears up.
  float level = std::max(0.0f, -.85f * figure.look[LEAN]);
  Frame root =
      trunk.frame.moved(at).bowed(degrees(level + 70 * pose.tail)).turned(degrees(-14 * pose.sway));
  float size = worn_size(figure, TAIL);
  // Seen from behind a tail would lie on the back like a strap: there it swings out to a side. So
  // it does from ahead behind a flat body, where it would stand on the head.
  float behind = std::clamp((figure.away() - 150) / 30, 0.0f, 1.0f);
  if (figure.look.plan->turning == Turning::FLAT) behind += std::max(0.0f, 1 - figure.away() / 30);
  if (!kind.way.upright && behind > 0)
    root = root.moved({-.65f * trunk.half.x * behind * figure.toward(), 0, 0})
               .turned(degrees(66 * behind * figure.toward()));
  if (pose.tail_length != 1) root = root.stretched({1, pose.tail_length, pose.tail_length});
  grow(figure, root, kind.pieces, size,
       part_stuff(figure, TAIL, kind.way.colour,
                  kind.way.flush ? trunk.group : uint8_t(TAIL_GROUP)));
}

void wear_wings(Figure& figure, const PartKind<WingWay>& kind) {
  const Trunk& trunk = figure.trunk;
  // How far they are swept back, so that none hides the body and none is seen edge-on.
  struct {
    float away, near, far;
  } constexpr SWEEP[] = {{0, 7, 7}, {45, 58, 6}, {90, 72, 66}, {135, 24, 30}, {181, 7, 7}};
  int i = 1;
  while (i < 4 && figure.away() > SWEEP[i].away) ++i;
  float t = (figure.away() - SWEEP[i - 1].away) / 45;
  float near = mix(SWEEP[i - 1].near, SWEEP[i].near, t),
        far = mix(SWEEP[i - 1].far, SWEEP[i].far, t);

  Vec3 half = trunk.half;
  Vec3 at = trunk.upright ? Vec3{half.x * .6f, -half.y * .55f, half.z * .45f}
                          : Vec3{half.x * .6f, half.y * .3f, half.z * .7f};
  Stuff stuff = part_stuff(figure, WING, kind.way.colour, WING_GROUP);
  for (float side : {1.0f, -1.0f}) {
    Frame root = trunk.frame.moved({at.x * side, at.y, at.z});
    if (side < 0) root = mirrored(root);
    root = root.turned(degrees(side * figure.facing > 0 ? far : near))
               .tilted(degrees(62 - 44 * figure.pose.wings));
    grow(figure, root, kind.pieces, worn_size(figure, WING),
         stuff.of(figure.is_far(side) ? WING_FAR : WING_GROUP));
  }
}

}  // namespace

std::vector<Named<int>> part_words(Wear wear) {
  std::vector<Named<int>> words;
  auto add = [&](const auto& kinds) {
    for (const auto& kind : kinds) words.push_back({kind.name, int(words.size())});
  };
  if (wear == EARS) add(EAR_KINDS);
  if (wear == HORNS) add(HORN_KINDS);
  if (wear == CREST) add(CREST_KINDS);
  if (wear == BACK) add(BACK_KINDS);
  if (wear == TAIL) add(TAIL_KINDS);
  if (wear == COLLAR) add(COLLAR_KINDS);
  if (wear == WING) add(WING_KINDS);
  return words;
}

float part_scale(const Look& look) {
  constexpr float SCALE_BY_STAGE[] = {.82f, 1, 1.2f, 1.6f};
  return SCALE_BY_STAGE[look.stage - 1];
}

bool carries_much(const Look& look) {
  if (!look[BACK]) return false;
  const BackWay& way = BACK_KINDS[size_t(look[BACK].kind)].way;
  return way.stands || way.hides;
}

bool has_stalks(const Look& look) {
  if (!look[HORNS]) return false;
  const std::vector<Piece>& pieces = HORN_KINDS[size_t(look[HORNS].kind)].pieces;
  return std::any_of(pieces.begin(), pieces.end(),
                     [](const Piece& p) { return p.kind == Piece::EYEBALL; });
}

void grow(Figure& figure, const Frame& root, const std::vector<Piece>& pieces, float size,
          const Stuff& own) {
  for (const Piece& piece : pieces) {
    Stuff stuff = own;
    if (piece.colour) stuff.colour = piece.colour;
    if (piece.matter != FUR) stuff.matter = piece.matter;
    stuff.darker = uint8_t(stuff.darker + piece.darker);
    Frame frame = root.moved(piece.at * size);
    if (piece.side != 0) frame = frame.tilted(degrees(piece.side));
    if (piece.back != 0) frame = frame.bowed(degrees(-piece.back));
    Vec3 half = piece.size * size;
    switch (piece.kind) {
      case Piece::CARD: {
        float spin = degrees(piece.spin);
        if (piece.matter == FLAME) {  // flames lick to one side, then to the other
          half.x *= figure.pose.flicker % 2 ? -1.0f : 1.0f;
          half.z *= figure.pose.flicker % 3 == 1 ? 1.14f : 1.0f;
        }
        CardForm form;
        // The inside of an ear shows from ahead only.
        if (piece.inner > 0 && !figure.from_behind()) {
          form.inner = piece.inner;
          form.inner_colour = piece.inner_colour;
          if (figure.look[INNER]) form.inner_colour = role(figure.look[INNER]);
          if (form.inner_colour == stuff.colour) form.inner_colour = ACCENT;
        }
        card(figure.relief, frame, {}, {0, 0, half.z},
             {half.x * std::cos(spin), half.x * std::sin(spin), 0}, piece.outline, stuff, form);
        break;
      }
      case Piece::BALL:
        ball(figure.relief, frame, {}, half, stuff);
        break;
      case Piece::STONE:
        stuff.cap = piece.inner_colour, stuff.cap_from = piece.inner;
        stone(figure.relief, frame, {}, half, piece.planes, stuff);
        break;
      case Piece::STROKE: {
        std::vector<Knot> knots = piece.knots;
        float thick = std::sqrt(size);  // long horns are not fat
        float unit = length(root.side);
        for (Knot& knot : knots) knot.at = knot.at * size, knot.r *= thick * unit;
        stroke(figure.relief, frame, knots, stuff);
        break;
      }
      case Piece::FEELER: {
        feeler(figure.relief, root, piece.at * size, half, stuff);
        break;
      }
      case Piece::EYEBALL: {
        Spot spot = ball(figure.relief, frame, {}, half, stuff);
        if (!figure.from_behind()) {
          int ahead = int(std::lround(figure.toward() * std::min(figure.away(), 60.0f) / 40));
          print(figure, spot.left + spot.w / 2 - 1 + ahead, spot.top + spot.h / 2 - 1,
                {"kk", "kk", "kk"}, false, stuff.group);
        }
        break;
      }
    }
  }
}

namespace {

template <class Way>
void put_on(Figure& figure, Wear wear, const std::vector<PartKind<Way>>& kinds,
            void (*wear_it)(Figure&, const PartKind<Way>&)) {
  if (const Part& part = figure.look[wear]) wear_it(figure, kinds[size_t(part.kind)]);
}

}  // namespace

void dress_head(Figure& figure) {
  put_on(figure, EARS, EAR_KINDS, wear_ears);
  put_on(figure, HORNS, HORN_KINDS, wear_horns);
  put_on(figure, CREST, CREST_KINDS, wear_crest);
}

void dress(Figure& figure) {
  put_on(figure, BACK, BACK_KINDS, wear_back);
  put_on(figure, COLLAR, COLLAR_KINDS, wear_collar);
  put_on(figure, TAIL, TAIL_KINDS, wear_tail);
  put_on(figure, WING, WING_KINDS, wear_wings);
  dress_head(figure);
}

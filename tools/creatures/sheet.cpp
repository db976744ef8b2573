#include "creatures/sheet.h"

#include <algorithm>
#include <sstream>

#include "creatures/palette_png.h"

namespace {

constexpr int MIN_FRAME_SIDE = 24;

int largest_frame(const Look& look) {  // in units
  return look.stage == LEGENDARY ? 64 : 48;
}

// The part of a plate that is painted, measured from the foot.
Box painted(const Plate& plate) {
  Box box;
  for (int y = 0; y < plate.h; ++y)
    for (int x = 0; x < plate.w; ++x)
      if (plate.at(x, y)) box.add(x - plate.foot_x, y - plate.foot_y);
  return box;
}

struct Frames {
  std::vector<Plate> plates;  // direction by direction
  std::vector<Box> boxes;
  Box all;
};

Frames paint_clip(const Look& look, Relief& relief, ClipId clip) {
  Frames frames;
  for (int direction = 0; direction < DIRECTIONS; ++direction)
    for (int i = 0; i < CLIPS[clip].frames(); ++i) {
      frames.plates.push_back(paint(look, relief, clip, i, direction));
      frames.boxes.push_back(painted(frames.plates.back()));
      frames.all.add(frames.boxes.back());
    }
  return frames;
}

// A range of at least the smallest and at most the largest frame around what is painted. Too large
// a range keeps the feet's place as good as it can; single frames are then pushed into it.
void fit(int& from, int& to, int largest) {
  if (to - from > largest) {
    int over = to - from - largest;
    int before = std::clamp(over * -from / std::max(1, to - from), 0, over);
    from += before;
    to = from + largest;
  }
  while (to - from < MIN_FRAME_SIDE) {
    if ((to - from) % 2)
      --from;
    else
      ++to;
  }
}

int push_inside(int from, int to, int low, int high) {
  if (from < low) return low - from;
  return to > high ? high - to : 0;
}

ClipSheet make_sheet(const Frames& frames, int columns, int largest, const Colouring& own,
                     const Colouring& other) {
  Box cell = frames.all;
  fit(cell.left, cell.right, largest);
  // Only the feet's side grows: the top tells the game how tall the creature is.
  if (cell.h() < MIN_FRAME_SIDE)
    cell.bottom = cell.top + MIN_FRAME_SIDE;
  else
    fit(cell.top, cell.bottom, largest);

  ClipSheet sheet{cell.w(), cell.h(), -cell.left, -cell.top, {}, {}};
  int width = columns * sheet.w, height = DIRECTIONS * sheet.h;
  std::vector<Ink> inks(size_t(width * height));
  for (size_t i = 0; i < frames.plates.size(); ++i) {
    const Plate& plate = frames.plates[i];
    const Box& box = frames.boxes[i];
    int dx = push_inside(box.left, box.right, cell.left, cell.right);
    int dy = push_inside(box.top, box.bottom, cell.top, cell.bottom);
    int left = int(i) % columns * sheet.w, top = int(i) / columns * sheet.h;
    for (int y = box.top; y < box.bottom; ++y)
      for (int x = box.left; x < box.right; ++x) {
        int to_x = x + dx - cell.left, to_y = y + dy - cell.top;
        if (to_x < 0 || to_y < 0 || to_x >= sheet.w || to_y >= sheet.h) continue;
        inks[size_t((top + to_y) * width + left + to_x)] =
            plate.at(x + plate.foot_x, y + plate.foot_y);
      }
  }
  PalettePngs pngs = write_palette_pngs(width, height, inks, own, other);
  sheet.png = std::move(pngs.first), sheet.other_png = std::move(pngs.second);
  return sheet;
}

// The longest side of frame that a clip needs. A creature at rest is never pushed about, so all its
// sides share one frame; a leap may be pushed back into it.
int side_needed(const Frames& frames, ClipId clip) {
  if (clip == IDLE || clip == WALK) return std::max(frames.all.w(), frames.all.h());
  int most = 0;
  for (const Box& box : frames.boxes) most = std::max({most, box.w(), box.h()});
  return most;
}

Look resized(Look look, float body, float worn) {
  for (int i = 0; i < LENGTHS; ++i) look.number[size_t(i)] *= body;
  for (Part& part : look.parts) part.size *= worn * body;
  return look;
}

struct Painted {
  Look look;
  std::vector<Frames> clips;  // up to the first that is too large
  float held = 1;             // the share of that one's longest side that its frame holds
};

Painted paint_clips(const Look& look, Relief& relief) {
  const int largest = largest_frame(look);
  Painted painted{look, {}};
  for (int clip = 0; clip < CLIP_COUNT && painted.held == 1; ++clip) {
    painted.clips.push_back(paint_clip(look, relief, ClipId(clip)));
    int needed = side_needed(painted.clips.back(), ClipId(clip));
    if (needed > largest) painted.held = float(largest) / float(needed);
  }
  return painted;
}

struct Fitted {
  Painted painted;
  float body = 1;  // its share that is left
};

// Makes the body smaller only as far as it is too large by itself. Then what is worn gives way: a
// legend keeps its body.
Fitted fit_into_frames(const Look& look, Relief& relief) {
  constexpr int MAX_ATTEMPTS = 12;
  constexpr float SAFETY_FACTOR = .98f, MIN_WORN_SIZE = .65f, HARDLY_WORN = .02f;
  Fitted fitted{paint_clips(look, relief)};
  if (fitted.painted.held == 1) return fitted;

  float& body = fitted.body;
  float worn = 1, held = 0;
  for (int i = 0; i < MAX_ATTEMPTS && held < 1; ++i) {
    held = paint_clips(resized(look, body, HARDLY_WORN), relief).held;
    if (held < 1) body *= held * SAFETY_FACTOR;
  }
  if (body < 1) fitted.painted = paint_clips(resized(look, body, worn), relief);
  for (int i = 1; i < MAX_ATTEMPTS && fitted.painted.held < 1; ++i) {
    (worn > MIN_WORN_SIZE ? worn : body) *= fitted.painted.held * SAFETY_FACTOR;
    fitted.painted = paint_clips(resized(look, body, worn), relief);
  }
  return fitted;
}

int find_face(const Look& look, Relief& relief) {
  Pose pose = pose_of(look, IDLE, 0);
  Figure figure{look, pose, relief, false, 0, {}, {}, {}, {}};
  shape_figure(figure, 0);
  return -(figure.skull.spot.top + figure.skull.spot.h / 2);
}

}  // namespace

Plate paint(const Look& look, Relief& relief, ClipId clip, int frame, int direction) {
  Pose pose = pose_of(look, clip, frame);
  Figure figure{look, pose, relief, false, 0, {}, {}, {}, {}};
  shape_figure(figure, direction);
  return finish(figure);
}

Look fitted(const Look& look, Relief& relief) {
  return fit_into_frames(look, relief).painted.look;
}

SpeciesSheets paint_species(const Look& look, Relief& relief) {
  auto [painted, body] = fit_into_frames(look, relief);
  SpeciesSheets sheets;
  sheets.look = painted.look;
  sheets.shrunk = body * painted.held;
  sheets.fits = painted.held == 1;
  sheets.face = find_face(painted.look, relief);
  Colouring own = colour_of(look, false), other = colour_of(look, true);
  for (size_t i = 0; i < painted.clips.size(); ++i)
    sheets.clips.push_back(
        make_sheet(painted.clips[i], CLIPS[i].frames(), largest_frame(look), own, other));
  return sheets;
}

Look enlarged(Look look, const Larger& larger) {
  const float by = float(larger.percent) / 100 / float(larger.detail);
  for (int i = 0; i < LENGTHS; ++i) look.number[size_t(i)] *= by;
  look.number[HOVER] *= by, look.number[SPRAWL] *= by;
  look.grown = by;
  return look;
}

void paint_larger(SpeciesSheets& sheets) {
  // Bosses are all of about one height, and only legends come to the last judgment.
  constexpr int MAX_DOUBLED_HEIGHT = 33;
  const Look& look = sheets.look;
  Colouring own = colour_of(look, false);
  for (size_t i = 0; i < std::size(LARGER); ++i) {
    const Larger& larger = LARGER[i];
    if (larger.percent >= 200 && look.stage != LEGENDARY &&
        sheets.clips[IDLE].foot_y > MAX_DOUBLED_HEIGHT)
      continue;
    Relief relief(larger.detail);
    const Look grown = enlarged(look, larger);
    const int largest = largest_frame(look) * larger.percent / 100;
    for (int clip = 0; clip < CLIP_COUNT; ++clip)
      sheets.larger[i].push_back(clip == HURT
                                     ? ClipSheet{}  // larger creatures never use this clip
                                     : make_sheet(paint_clip(grown, relief, ClipId(clip)),
                                                  CLIPS[size_t(clip)].frames(), largest, own, own));
  }
}

namespace {

// Width, height and foot of each; frames and times are those of the usual size.
void write_larger(std::ostream& out, const SpeciesSheets& sheets) {
  out << ",\"l\":{";
  const char* between_sizes = "";
  for (size_t i = 0; i < std::size(LARGER); ++i) {
    const std::vector<ClipSheet>& larger = sheets.larger[i];
    if (larger.empty()) continue;
    out << between_sizes << '"' << LARGER[i].percent << "\":{";
    between_sizes = ",";
    const char* between = "";
    for (size_t clip = 0; clip < larger.size(); ++clip) {
      const ClipSheet& sheet = larger[clip];
      if (sheet.png.empty()) continue;
      out << between << '"' << CLIPS[clip].name << "\":[" << sheet.w << ',' << sheet.h << ','
          << sheet.foot_x << ',' << sheet.foot_y << ']';
      between = ",";
    }
    out << '}';
  }
  out << '}';
}

}  // namespace

std::string sprite_meta(const Look& look, const SpeciesSheets& sheets) {
  std::ostringstream out;
  out << "{\"a\":{";
  for (size_t i = 0; i < sheets.clips.size(); ++i) {
    const ClipSheet& sheet = sheets.clips[i];
    out << (i ? "," : "") << '"' << CLIPS[i].name << "\":{\"w\":" << sheet.w << ",\"h\":" << sheet.h
        << ",\"n\":" << CLIPS[i].frames() << ",\"ax\":" << sheet.foot_x
        << ",\"ay\":" << sheet.foot_y << ",\"d\":[";
    std::vector<int> ticks = ticks_of(look, ClipId(i));
    for (size_t j = 0; j < ticks.size(); ++j) out << (j ? "," : "") << ticks[j];
    out << "]}";
  }
  int width = sheets.clips[IDLE].w, shadow = width < 27 ? 0 : width < 38 ? 1 : width < 52 ? 2 : 3;
  // In half of a round each foot goes back over the ground as far as it swings.
  int step = int(std::lround(4 * swing_of(look)));
  out << '}';
  write_larger(out, sheets);
  out << (look[HOVER] > 0 ? ",\"hv\":1" : "") << ",\"st\":" << step << ",\"s\":" << shadow
      << ",\"f\":" << sheets.face << ",\"sh\":1}";
  return out.str();
}

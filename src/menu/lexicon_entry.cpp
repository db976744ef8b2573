/*
 * Draws lexicon entries in two forms: a small tile with a disc, and a full article with a lit
 * stage, text, figures and a chain of moves. Both use the same drawing routine, which takes an
 * icon, a species or a painting, in that order. An entry with none of them gets a question mark,
 * and one that hasn't been found yet is tinted. The controls keep copies of the picture data, but
 * its icon is a pointer and must outlive them.
 */
#include "menu/lexicon_entry.h"

#include "content/species.h"
#include "kit/fonts.h"
#include "kit/panes.h"
#include "kit/titles.h"
#include "stage/portrait.h"

namespace {

constexpr float PAINTING_SIZE = 24;  // pixels
constexpr Colour UNKNOWN_TEXT{0x8fa3c4}, UNFOUND_TINT{0.62f, 0.66f, 0.78f, 0.85f},
    UNKNOWN_LIGHT{0x4c52b8};

// The first source that is present wins. A species that can't be found falls through to the
// painting, and if that is missing too, nothing is drawn.
void draw(Canvas& canvas, const LexiconPicture& shown, const Rect& r, Colour tint) {
  if (shown.icon) {
    // At least doubled, because single pixels would look too small.
    const float twice = 2 * shown.icon->side;
    // The icon may grow past the rectangle: one with a side of 32 is drawn at 64 even in a box of
    // 48.
    return draw_icon(canvas, *shown.icon, r.centre(), std::max(r.w, twice), tint);
  }
  if (const Species* species = find_species(shown.species)) {
    constexpr float FACE_SIZE = 32;
    if (r.w <= FACE_SIZE) return draw_portrait(canvas, make_creature(*species), r, 2, tint);
    // Whole scales only: the 48 units of a tile give 2, the 96 of the stage give 4. The foot then
    // moves down with the scale, by 22 or 44 units, so that the body is placed about the centre.
    const float scale = r.w < 96 ? 2 : 4;
    const Vec2 foot = r.centre() + Vec2{0, 11 * scale};
    return draw_standing(canvas, make_creature(*species), foot, {1e3f, 1e3f}, scale);
  }
  const Picture* painting = shown.painting ? picture(shown.painting) : nullptr;
  const Vec2 middle{PAINTING_SIZE / 2, PAINTING_SIZE / 2};
  // Rounded down to a whole multiple, so that all pixels have the same size: 96 / 24 gives 4 and
  // 60 / 24 gives 2. It never falls below 1, even in a box smaller than the painting.
  float scale = std::max(1.f, std::floor(r.w / PAINTING_SIZE));
  if (painting) canvas.picture(*painting, r.centre(), middle, scale, 0, {.part = {}, .tint = tint});
}

bool is_empty(const LexiconPicture& shown) {
  return !shown.icon && !shown.species && !shown.painting;
}

// An icon has its own colour and a species takes that of its first type. A painting has neither,
// so the panel's border colour stands in.
Colour light_of(const LexiconPicture& shown) {
  if (shown.icon) return colour_of(*shown.icon);
  const Species* species = find_species(shown.species);
  return species ? colour_of(species->types[0]) : theme().panel.border;
}

// The picture of an article, in front of rays in its colour.
class Stage : public Control {
 public:
  // The entry's own type decides the light; the picture is asked only if there is none. The colour
  // is worked out once, as it doesn't change while the article is open.
  explicit Stage(const LexiconEntry& entry)
      : shown_(entry.picture),
        light_(entry.type == Type::none ? light_of(entry.picture) : colour_of(entry.type)),
        found_(entry.found) {}
  void step(float dt) override { time_ += dt; }

 private:
  void paint(Canvas& canvas, const ControlState&) const override {
    constexpr int BANDS = 6;
    constexpr float BORDER_WIDTH = 3, PICTURE_SIZE = 96;
    const Rect r = rect();
    const bool known = !is_empty(shown_);
    // An entry that isn't found, or has no picture, gets the same neutral light, so its colour
    // doesn't give the type away.
    const Colour light = known && found_ ? light_ : UNKNOWN_LIGHT;
    paint_box(canvas, r,
              {.fill = OUTLINE,
               .border = mix(light, {1, 1, 1}, 0.3f),
               .width = BORDER_WIDTH,
               .radius = 0,
               .outline = 2});
    const Rect in = canvas.snap(r.grown(-BORDER_WIDTH));
    // Rays and sparks may reach past the box, so they are clipped to the inside of the border. The
    // pop at the end must match this push, so don't return in between.
    canvas.push_clip(in);
    for (int i = 0; i < BANDS; ++i)
      canvas.box(canvas.snap({in.x, in.y + in.h * float(i) / BANDS, in.w, in.h / BANDS}),
                 darker(light, 0.62f - 0.07f * float(i)).alpha(1));
    // The rays turn in steps: 1/144 of a turn, or 2.5 degrees, twice a second. A full turn takes
    // 72 seconds.
    draw_rays(canvas, in.centre(), in.w, 0.12f, std::floor(time_ * 2) * TAU / 144,
              lighter(light, 0.3f).alpha(0.16f));
    const Rect middle{in.centre().x - PICTURE_SIZE / 2, in.centre().y - PICTURE_SIZE / 2,
                      PICTURE_SIZE, PICTURE_SIZE};
    if (known) {
      draw(canvas, shown_, middle, found_ ? Colour() : UNFOUND_TINT);
    } else {
      canvas.line_in({.size = 66, .colour = GOLD_TEXT, .align = Align::centre, .outline = 4},
                     middle, "?");
    }
    draw_sparks(canvas, in);
    canvas.pop_clip();
  }

  // Short sparks at changing places.
  void draw_sparks(Canvas& canvas, const Rect& r) const {
    constexpr Vec2 PLACES[] = {{0.16f, 0.22f}, {0.84f, 0.74f}, {0.78f, 0.2f}, {0.22f, 0.78f}};
    constexpr float SPARK_SECONDS = 1.2f, SPARK_RADIUS = 8;
    // Two places are lit at once: the current one shrinks while the next one grows. At 3 seconds
    // `turn` is 2 and `age` 0.6 / 1.2 = 0.5, so places 2 and 3 both have a radius of 4. When the
    // turn changes, the grown spark becomes the shrinking one at full size, so there is no jump.
    int turn = int(time_ / SPARK_SECONDS);
    float age = std::fmod(time_, SPARK_SECONDS) / SPARK_SECONDS;
    for (int i : {turn % 4, (turn + 1) % 4}) {
      float grown = i == turn % 4 ? 1 - age : age;
      Vec2 at = r.at() + Vec2{r.w * PLACES[i].x, r.h * PLACES[i].y};
      // Rounded to even radii, so the spark grows in steps of 2 units.
      paint_star(canvas, at, std::round(SPARK_RADIUS * grown / 2) * 2,
                 Colour(0xffffff).alpha(0.9f));
    }
  }

  LexiconPicture shown_;
  Colour light_;
  bool found_;
  float time_ = 0;
};

void add_figures(Control& in, const LexiconEntry& entry) {
  Control& boxes = grid(in, 2, 8);
  for (const auto& [name, value] : entry.figures) {
    Control& box = column(boxes, 0).look(theme().field).pad(10, 5);
    label(box, name, 18).raw().colour(CAPTION_TEXT);
    label(box, value).raw();
  }
}

// Shows either the two moves of a fusion, or the evolutions of a move.
void add_chain(Control& in, const LexiconEntry& entry, bool evolves) {
  section_title(in, evolves ? "Evolución" : "Receta");
  constexpr float MOVE_WIDTH = 108;  // two of them stand side by side
  Control& all = flow(in, 8).pack(0.5f);
  for (size_t i = 0; i < entry.chain.size(); ++i) {
    Control& link = row(all, 8).anchor(0, 0);  // keeps an arrow and its move on the same line
    // Each sign stands before its move, so the first has none. Three moves of a recipe read "A + B
    // = C", since the last one is the result; evolutions read "A → B → C".
    const char* sign = evolves ? "→" : i + 1 == entry.chain.size() ? "=" : "+";
    if (i) label(link, sign, 26).raw().colour(GOLD_TEXT).anchor(0, 0.3f);
    const auto& [icon, name] = entry.chain[i];
    Control& move = label(link, name, 18).raw().wrap().align(Align::centre).least(MOVE_WIDTH, 0);
    // The icon is dereferenced without a test, so every link of a chain needs one.
    with_icon(move, *icon, 48).above();
  }
}

// A decorative bramble at the end of the article.
void add_twig(Control& in) {
  drawn(in, [](Canvas& canvas, const Rect& r) {
    constexpr float HEIGHT = 40, SIDE_WIDTH = 48, MIDDLE_WIDTH = 256;
    // The control takes whatever height is left over, which may be too little. The twig is then
    // left out rather than drawn over the text above it.
    if (r.h < HEIGHT) return;
    float x = r.centre().x - MIDDLE_WIDTH / 2 - SIDE_WIDTH;
    for (auto [piece, width] :
         {std::pair{"_left", SIDE_WIDTH}, {"", MIDDLE_WIDTH}, {"_right", SIDE_WIDTH}}) {
      if (const Picture* twig = picture(picture_id("assets/ui/twig" + std::string(piece) + ".png")))
        canvas.picture(*twig, Rect{x, r.bottom() - HEIGHT, width, HEIGHT});
      // Moves on even if a picture is missing, so the other pieces keep their places in the total
      // width of 352 units.
      x += width;
    }
  }).grow();
}

}  // namespace

Control& lexicon_picture(Control& in, const LexiconPicture& shown, float size) {
  // Captures a copy, because the drawing happens after this call, when the caller's picture may be
  // gone.
  return drawn(in, [shown](Canvas& canvas, const Rect& r) { draw(canvas, shown, r, {}); })
      .least(size, size)
      .anchor(0.5f, 0.5f);
}

void fill_tile(Control& tile, const LexiconEntry& entry) {
  constexpr float DISC_SIZE = 56, PICTURE_SIZE = 48;
  const bool known = !is_empty(entry.picture);
  // An entry that isn't found gets the plain border colour, so the disc doesn't reveal its type
  // either.
  const Colour light = known && entry.found ? light_of(entry.picture) : theme().panel.border;
  auto show = [known, light = light.alpha(known ? 0.35f : 0.16f), shown = entry.picture,
               tint = entry.found ? Colour() : UNFOUND_TINT](Canvas& canvas, const Rect& r) {
    const Rect disc{r.centre().x - DISC_SIZE / 2, r.y, DISC_SIZE, DISC_SIZE};
    paint_box(canvas, disc, {.fill = light, .radius = DISC_SIZE / 2});
    // Grown by (48 - 56) / 2 = -4 on each side, which leaves a picture of 48 units inside the
    // disc.
    if (known) return draw(canvas, shown, disc.grown((PICTURE_SIZE - DISC_SIZE) / 2), tint);
    canvas.line_in({.size = 33, .colour = UNKNOWN_TEXT, .align = Align::centre}, disc, "?");
  };
  drawn(tile, show).least(DISC_SIZE, DISC_SIZE);
  Control& name = label(tile, entry.name, 18).raw().wrap().align(Align::centre).grow();
  if (!entry.found) name.colour(UNKNOWN_TEXT);
}

// The parts are added from top to bottom, and empty ones are skipped so that no bare boxes or
// titles appear. The tab matters only for the chain: moves show evolutions, the others a recipe.
void fill_article(Control& in, const LexiconEntry& entry, LexiconTab tab) {
  Control& head = column(in, 2);
  label(head, entry.name, 33).raw().wrap().colour(GOLD_TEXT);
  if (!entry.subtitle.empty()) label(head, entry.subtitle, 18).raw().wrap().colour(entry.colour);
  in.add<Stage>(entry).least(0, 128);
  label(in, entry.text, 20).raw().wrap().look(theme().field).pad(12, 10);
  if (!entry.figures.empty()) add_figures(in, entry);
  if (!entry.chain.empty()) add_chain(in, entry, tab == LexiconTab::move);
  // Must stay last, since it fills the space that the other parts leave.
  add_twig(in);
}

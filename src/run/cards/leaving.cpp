/*
 * Draws cards that have been answered while they leave the screen. Everything is derived from the
 * age of a LeavingCards entry, which update_leaving advances until it removes the entry, so the
 * drawing functions keep no state of their own. The unchosen cards drop and fade; the chosen one
 * flashes, closes around its picture and flies to its home, where a landing flash follows. Cards
 * are drawn under the layout's scale, but the flight path, seeds and landing use units of the
 * screen.
 */
#include "run/cards/leaving.h"

#include <algorithm>

#include "engine/ui/style.h"
#include "kit/titles.h"
#include "run/cards/cards.h"
#include "run/cards/draw_cards.h"
#include "run/hud/parts.h"
#include "run/player/moves.h"
#include "run/run.h"

namespace {

// On the clock of an entry, the flash ends at 0.08, the closing at 0.22, the flight lasts from
// 0.15 to 0.45 and the landing ends at 0.65.
constexpr float FLASH_SECONDS = 0.08f, CLOSING_SECONDS = 0.14f, FLIGHT_SECONDS = 0.3f,
                LANDING_SECONDS = 0.2f, DROP_SECONDS = 0.2f;
// The chosen card begins to fly while it still closes.
constexpr float FLIGHT_START = FLASH_SECONDS + CLOSING_SECONDS / 2,
                ARRIVAL = FLIGHT_START + FLIGHT_SECONDS;
// The last seed trails the picture by 12 * 0.012 = 0.144 seconds. This has to stay below
// LANDING_SECONDS, or the entry would be removed with seeds still in the air.
constexpr int SEED_COUNT = 12;
constexpr float SEED_INTERVAL = 0.012f;  // seconds

// Stays at 0 before a phase begins and at 1 after it has ended, so callers can pass times outside
// it.
float share_of(float since, float all) {
  return std::clamp(since / all, 0.f, 1.f);
}

// Accelerates towards the target on a curve that differs for every seed.
Vec2 along(Vec2 from, Vec2 to, float share, float bow) {
  // The sideways vector is as long as the way itself, so the bow is a share of the distance: 0.025
  // over 400 units swings out by 10 halfway. The sine is zero at both ends, so every path still
  // meets its start and target.
  Vec2 way = to - from, across{-way.y, way.x};
  float eased = share * share * (3 - 2 * share);
  return from + way * eased + across * (bow * std::sin(share * PI));
}

void draw_seed(Canvas& canvas, Vec2 at) {
  // The two crossed boxes form a dark outline without corners; the fill and its highlight go on
  // top.
  canvas.box(canvas.snap({at.x - 4, at.y - 6, 8, 12}), INK);
  canvas.box(canvas.snap({at.x - 6, at.y - 4, 12, 8}), INK);
  canvas.box(canvas.snap({at.x - 4, at.y - 4, 8, 8}), Colour(0xf6a623));
  canvas.box(canvas.snap({at.x - 4, at.y - 4, 4, 4}), Colour(0xffe08a));
}

void draw_seeds(Canvas& canvas, Vec2 from, Vec2 to, float since) {
  // Counts down so that the leading seeds are drawn over those behind them. Odd and even seeds bow
  // to opposite sides, and later ones swing wider.
  for (int i = SEED_COUNT; i > 0; --i) {
    float share = (since - float(i) * SEED_INTERVAL) / FLIGHT_SECONDS;
    float bow = 0.025f * float(i % 2 ? i : -i);
    if (share > 0 && share < 1) draw_seed(canvas, along(from, to, share, bow));
  }
}

Rect rect_between(const Rect& from, const Rect& to, float share) {
  Vec2 at = mix(from.at(), to.at(), share), size = mix(from.size(), to.size(), share);
  return {at.x, at.y, size.x, size.y};
}

// A flash that fades in four steps, with the text below still readable.
void shine(Canvas& canvas, const Rect& r, Colour colour, float share) {
  canvas.push();
  canvas.set_glow(true);
  canvas.box(canvas.snap(r), lighter(colour, 0.3f).alpha(0.5f * stepped_fade(1 - share)));
  canvas.pop();
}

// Its letters fade before its border closes around the picture.
void draw_closing(Canvas& canvas, const LeavingCards& leaving, const Rect& emblem) {
  constexpr float JUMP_HEIGHT = 6;
  const CardLayout& l = leaving.layout;
  const Card& chosen = leaving.offer.cards[size_t(leaving.chosen)];
  float closed = share_of(leaving.age - FLASH_SECONDS, CLOSING_SECONDS);
  Rect card = l.card(leaving.chosen).moved({0, -JUMP_HEIGHT}),
       seen = rect_between(card, emblem, closed);
  // The clip is pushed and popped under the same condition; the early return below skips the pop
  // when there was no push.
  if (closed > 0) canvas.push_clip(seen);
  draw_card(canvas, l, chosen, leaving.chosen, card,
            {.age = 1 + leaving.age,
             .letters = stepped_fade(1 - share_of(leaving.age, FLASH_SECONDS)),
             .chosen = true});
  shine(canvas, seen, light_of(chosen), share_of(leaving.age, FLASH_SECONDS + CLOSING_SECONDS));
  if (closed <= 0) return;
  canvas.pop_clip();
  canvas.frame(canvas.snap(seen.grown(3)), 3, OUTLINE);
  canvas.frame(canvas.snap(seen), 4, GOLD_TEXT);
}

void draw_landing(Canvas& canvas, const Rect& home, Colour colour, float since) {
  float share = share_of(since, LANDING_SECONDS);
  // Unlike the other phases this one must check for a negative time, since share_of would turn it
  // into 0 and show the flash at full strength before the arrival.
  if (since < 0 || share >= 1) return;
  shine(canvas, home, colour, share);
  paint_stars(canvas, home, theme().focus, share);
}

void draw_chosen(Canvas& canvas, const LeavingCards& leaving) {
  const CardLayout& l = leaving.layout;
  const Card& chosen = leaving.offer.cards[size_t(leaving.chosen)];
  Rect emblem = emblem_of(l, l.card(leaving.chosen));
  Vec2 from = l.on_screen(emblem).centre(), to = leaving.home.centre();
  float since = leaving.age - FLIGHT_START, share = share_of(since, FLIGHT_SECONDS);
  draw_seeds(canvas, from, to, since);
  if (share < 1) {
    Vec2 at = along(from, to, share, 0);
    canvas.push();
    // Until the flight starts, the point on the path equals its origin, and this is the layout's
    // ordinary offset. Later it adds the distance flown.
    canvas.move(l.free.at() + at - from);
    canvas.scale(l.scale);
    if (leaving.age < FLASH_SECONDS + CLOSING_SECONDS)
      draw_closing(canvas, leaving, emblem);
    else
      draw_emblem(canvas, chosen, emblem);
    canvas.pop();
  }
  draw_landing(canvas, leaving.home, light_of(chosen), leaving.age - ARRIVAL);
}

// Cards next to the chosen one drop first.
void draw_dropping(Canvas& canvas, const LeavingCards& leaving, bool with_headline) {
  constexpr float NEIGHBOUR_DELAY = 0.02f, ACCELERATION = 1800;  // seconds; units a second squared
  const CardLayout& l = leaving.layout;
  // A card d places from the chosen one waits 0.02 * (d - 1) seconds and then drops for 0.2, so
  // this limit covers cards up to 11 places away.
  if (leaving.age > 2 * DROP_SECONDS) return;
  canvas.push();
  canvas.move(l.free.at());
  canvas.scale(l.scale);
  // The inner push keeps the headline's fade from applying to the cards.
  canvas.push();
  canvas.set_fade(stepped_fade(1 - leaving.age / DROP_SECONDS));
  if (with_headline) draw_question(canvas, l, leaving.offer, 1 + leaving.age);
  canvas.pop();
  for (int i = 0; i < l.count; ++i) {
    if (i == leaving.chosen) continue;
    float since = leaving.age;
    if (leaving.chosen >= 0) since -= NEIGHBOUR_DELAY * float(std::abs(i - leaving.chosen) - 1);
    // A card that still waits rests in place, fully visible. Without a chosen card there are no
    // delays and all drop together.
    since = std::max(since, 0.f);
    if (since >= DROP_SECONDS) continue;
    canvas.push();
    canvas.set_fade(stepped_fade(1 - since / DROP_SECONDS));
    draw_card(canvas, l, leaving.offer.cards[size_t(i)], i,
              l.card(i).moved({0, ACCELERATION * since * since}), {.age = 1 + leaving.age});
    canvas.pop();
  }
  canvas.pop();
}

}  // namespace

// Later matches override earlier ones: the player, then the row of boosts, then the icon's own
// place if it has one, and last the slot that holds the card's move.
Rect home_of(const Run& run, const Card& card) {
  HudLayout hud = lay_out(run);
  Rect home = hud.player;
  if (card.kind == CardKind::boost) home = place_of_boosts(run, hud);
  if (card.icon && card.kind != CardKind::healing)  // that is seen on the player's health
    if (Rect place = place_in_lists(run, hud, *card.icon); place.w > 0) home = place;
  const auto& slots = run.slots->all;
  auto is_it = [&](const PlayerMove* move) { return move->id == card.move; };
  for (size_t i = 0; card.move && i < slots.size(); ++i)
    if (std::any_of(slots[i].begin(), slots[i].end(), is_it)) home = hud.place_of_slot(int(i));
  return {home.x * hud.scale, home.y * hud.scale, home.w * hud.scale, home.h * hud.scale};
}

// Counts only cards that bring something new, since levels and evolutions belong to moves that the
// player already has. Icons are compared by address, so the caller must pass the same object that
// the card points to.
bool is_on_its_way(const Run& run, const Icon& icon) {
  return std::any_of(
      run.cards->leaving.begin(), run.cards->leaving.end(), [&](const auto& leaving) {
        if (leaving.chosen < 0 || leaving.age >= ARRIVAL) return false;
        const Card& card = leaving.offer.cards[size_t(leaving.chosen)];
        const bool is_new = card.kind == CardKind::new_move || card.kind == CardKind::item ||
                            (card.kind == CardKind::boost && card.level == 0);
        return is_new && card.icon == &icon;
      });
}

void update_leaving(std::vector<LeavingCards>& all, float dt) {
  for (LeavingCards& leaving : all) leaving.age += dt;
  std::erase_if(
      all, [](const LeavingCards& leaving) { return leaving.age > ARRIVAL + LANDING_SECONDS; });
}

// The chosen card comes last so that it passes over the dropping ones. Without the check, -1 would
// be used as an index.
void draw_leaving(Canvas& canvas, const LeavingCards& leaving, bool with_headline) {
  draw_dropping(canvas, leaving, with_headline);
  if (leaving.chosen >= 0) draw_chosen(canvas, leaving);
}

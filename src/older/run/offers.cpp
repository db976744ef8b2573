/*
 * Puts together the cards that the player chooses from, and carries out the chosen one. For a
 * gained level, draw_offer fills a pool with new moves, evolutions, move levels and boosts, then
 * draws from it by weight; found items get an offer of their own. The cards wait in scene.cards
 * until take_card applies one, or until draw_anew or ban_card deals others. Cards for held moves
 * point at the PlayerMove itself, so those moves must stay where they are while the cards are
 * open. Draws come from the random numbers of the run.
 */
#include "older/run/offers.h"

#include <algorithm>

#include "content/enum_array.h"
#include "engine/contains.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "older/run/needs.h"
#include "older/run/scene.h"
#include "progress/move_choices.h"
#include "run/camera.h"
#include "run/floaters.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "stage/particles.h"

namespace older {

namespace {

constexpr size_t MAX_CARDS = 3;
constexpr Colour PLAIN{0x8fa3c4};

// In the order in which they are drawn.
constexpr std::array BOOSTS = {Boost::hp,    Boost::atk,    Boost::spd, Boost::cd,  Boost::def,
                               Boost::regen, Boost::magnet, Boost::xp,  Boost::heal};
// All other items can be held, but have no effect.
constexpr HeldItem ITEMS_WITH_EFFECT[] = {
    HeldItem::tablescraps, HeldItem::lockedband, HeldItem::hastetoken, HeldItem::brinkband,
    HeldItem::drainchime,  HeldItem::studystone, HeldItem::painprism,  HeldItem::sprintwrap,
    HeldItem::spikedhelm,  HeldItem::bulwarkcoat};

// Ready to evolve as far as its level goes. Once evolved it no longer counts, which keeps an
// evolution from being offered twice.
bool is_grown(const PlayerMove& move) {
  return !move.evolved && move.level >= TOP_LEVEL;
}

std::string_view name_within(const Scene& scene, std::string_view name) {
  return scene.revision.translate_move_names ? t(name) : name;
}

template <class Do>
void each_held(const Scene& scene, Do act) {
  // The front of a slot stands for the whole slot, so no slot may be empty.
  for (const auto& slot : scene.run.slots->all) act(*slot.front());
}

// ---- What there is to choose from

void add_new_moves(Scene& scene, std::vector<Card>& pool) {
  constexpr size_t MAX_MOVES = 6;
  constexpr int MAX_BUFFS = 2;
  if (int(scene.run.slots->all.size()) >= USUAL_SLOTS) return;
  // A copy of the banned moves, to which the held ones are added, so that neither can come up as
  // new.
  std::vector<MoveId> out = scene.run.moves->banned;
  int buffs = 0;
  each_held(scene, [&](const PlayerMove& move) {
    out.push_back(move.id);
    buffs += row_of(move.id).kind == MoveKind::buff;
  });
  std::vector<const Move*> fitting = suitable_moves(scene);
  std::erase_if(fitting, [&](const Move* move) {
    // With two buffs held, further buffs are left out, while other kinds still come through.
    return contains(out, move->id) || (move->kind == MoveKind::buff && buffs >= MAX_BUFFS);
  });
  // Shuffling before the cut makes the six a random choice; otherwise the first moves of the table
  // would win each time. The min matters too, since resize would fill a short list up with null
  // pointers.
  scene.run.rng.shuffle(fitting);
  fitting.resize(std::min(fitting.size(), MAX_MOVES));
  for (const Move* move : fitting)
    pool.push_back({.kind = CardKind::new_move,
                    .id = move->id,
                    .weight = 10,
                    .title = std::string(name_of(move->id)),
                    .description = std::string(description_of(move->id)),
                    .tag = std::string(name_of(move->type)),
                    .icon = &icon_of(move->id),
                    .colour = colour_of(move->type)});
}

void add_evolutions(Scene& scene, std::vector<Card>& pool) {
  each_held(scene, [&](PlayerMove& move) {
    // The level alone isn't enough: a grown "normal-dash" gets no card here until Boost::spd has
    // at least one level. Until then add_boosts offers that boost instead.
    if (!is_grown(move) || boost_level(scene.run, needed_by(move.id)) == 0) return;
    Evolution evolution = evolution_of(move.id);
    evolution.more = {};  // came later
    pool.push_back(
        {.kind = CardKind::evolution,
         .move = &move,
         .weight = 40,
         .title =
             fill("%s > %s", name_within(scene, move.name), name_within(scene, evolution.name)),
         .description = fill(on_card(scene.revision, evolution.text), damage_factor(evolution)),
         .tag = "EVOLUCIÓN",
         .icon = &icon_of(move.id),
         .colour = GOLD});
  });
}

void add_move_levels(Scene& scene, std::vector<Card>& pool) {
  each_held(scene, [&](PlayerMove& move) {
    // A move at level 3 shows "3 > 4". At the top level it drops out here, and add_evolutions or
    // add_boosts takes over.
    if (move.level < TOP_LEVEL)
      pool.push_back({.kind = CardKind::move_level,
                      .move = &move,
                      .weight = 8,
                      .title = move.name,
                      .description = std::string(next_step(move.id, move.level).text),
                      .tag = fill(t("Nv.%d > %d"), move.level, move.level + 1),
                      .icon = &icon_of(move.id, move.evolved),
                      .colour = colour_of(row_of(move.id).type)});
  });
}

// The kind is left at the default of Card, and apply_card raises the boost only if that is
// CardKind::boost.
Card card_of(Boost boost, float weight) {
  const BoostRow& row = row_of(boost);
  return {.boost = boost,
          .weight = weight,
          .title = std::string(row.name),
          .description = std::string(row.description),
          .tag = "Mejora",
          .icon = &icon_of(boost),
          .colour = PLAIN};
}

// Five by chance, and all that a grown move needs to evolve.
void add_boosts(Scene& scene, std::vector<Card>& pool) {
  constexpr size_t MAX_OTHERS = 5;
  // For each boost, a grown move that is held up by the lack of it. If two moves wait for the same
  // boost, the later slot replaces the earlier, so the boost still gets a single card.
  EnumArray<Boost, const PlayerMove*, BOOST_COUNT> waiting{};
  each_held(scene, [&](const PlayerMove& move) {
    if (is_grown(move) && boost_level(scene.run, needed_by(move.id)) == 0)
      waiting[needed_by(move.id)] = &move;
  });
  std::vector<Boost> others;
  // Boosts with a waiting move are kept out, because they get their own card below and would
  // otherwise be in the pool twice. Boosts at their maximum are left out as well.
  for (Boost boost : BOOSTS)
    if (!waiting[boost] && boost_level(scene.run, boost) < row_of(boost).max)
      others.push_back(boost);
  scene.run.rng.shuffle(others);
  others.resize(std::min(others.size(), MAX_OTHERS));
  // With full slots add_new_moves adds nothing, and ordinary boosts weigh 7 instead of 4.
  const bool full = int(scene.run.slots->all.size()) >= USUAL_SLOTS;
  for (Boost boost : others) pool.push_back(card_of(boost, full ? 7 : 4));
  // These are exempt from the limit of five and weigh 14, twice as much as an ordinary boost with
  // full slots.
  for (Boost boost : BOOSTS) {
    if (!waiting[boost]) continue;
    Card card = card_of(boost, 14);
    card.tag = std::string(t("Evoluciona ")).append(name_within(scene, waiting[boost]->name));
    card.colour = GOLD;
    pool.push_back(std::move(card));
  }
}

// The pool must not be empty. The card is moved out before erase, which closes the gap and would
// leave the reference on another card; its distance from the start of the pool gives the place to
// erase. So no card is drawn twice for one offer.
Card draw_one(std::vector<Card>& pool, Random& chance) {
  Card& drawn = chance.weighted(pool, &Card::weight);
  Card card = std::move(drawn);
  pool.erase(pool.begin() + (&drawn - pool.data()));
  return card;
}

// ---- What a card brings

// It is put to use at once.
void learn_new(Scene& scene, MoveId id) {
  PlayerMove& move = new_move(scene.run, id);
  if (!learn(scene.run, move)) return;
  const auto& slots = scene.run.slots->all;
  // learn has put the move at the front of a slot, and the position of that slot is what
  // set_active needs.
  const auto own = std::find_if(slots.begin(), slots.end(),
                                [&](const auto& slot) { return slot.front() == &move; });
  set_active(scene.run, int(own - slots.begin()));
}

void evolve_move(Scene& scene, PlayerMove& move) {
  const Evolution evolution = evolution_of(move.id);
  apply(move.numbers, evolution.mods);
  move.name = evolution.name;
  move.evolved = true;
  scene.run.particles->ring(scene.run.player->body.at, 8, 120, GOLD, 0.8f);
  shake(scene.run, 6);
}

void hold_item(Scene& scene, HeldItem item) {
  // scene.item remembers what is held even if it has no effect, so that offer_item can show it and
  // leave it out of the new ones. The build gets HeldItem::none in that case.
  scene.item = item;
  scene.run.build->items[0] = contains(ITEMS_WITH_EFFECT, item) ? item : HeldItem::none;
  float_text(scene.run, scene.run.player->body.head(8), t(row_of(item).name), PINK, 22);
}

void apply_card(Scene& scene, const Card& card) {
  switch (card.kind) {
    case CardKind::new_move:
      return learn_new(scene, card.id);
    case CardKind::evolution:
      return evolve_move(scene, *card.move);
    case CardKind::move_level:
      return level_up_move(*card.move);
    case CardKind::boost:
      return raise_boost(scene.run, card.boost);
    case CardKind::take_item:
      return hold_item(scene, card.item);
    case CardKind::keep_item:
      return;
  }
}

}  // namespace

std::vector<const Move*> suitable_moves(const Scene& scene) {
  // The pointers lead into MOVES and keep its order, so callers may compare and shuffle them but
  // don't own them.
  std::vector<const Move*> suitable;
  for (const Move& move : MOVES)
    if (move.type == Type::normal || scene.played.has(move.type)) suitable.push_back(&move);
  return suitable;
}

std::vector<Card> draw_offer(Scene& scene) {
  std::vector<Card> pool, offer;
  add_new_moves(scene, pool);
  add_evolutions(scene, pool);
  add_move_levels(scene, pool);
  add_boosts(scene, pool);
  // One ready evolution is certain to be offered, without a draw. If two are ready, the one in the
  // earlier slot is taken, and the other stays in the pool with its weight of 40.
  auto ready = std::find_if(pool.begin(), pool.end(),
                            [](const Card& card) { return card.kind == CardKind::evolution; });
  if (ready != pool.end()) {
    offer.push_back(std::move(*ready));
    pool.erase(ready);
  }
  while (offer.size() < MAX_CARDS && !pool.empty()) offer.push_back(draw_one(pool, scene.run.rng));
  // Can hold fewer than three cards, or none, if the pool runs dry. The callers have to deal with
  // an empty offer.
  return offer;
}

void offer_level(Scene& scene) {
  std::vector<Card> offer = draw_offer(scene);
  if (offer.empty()) {
    // Nothing is left to choose, so the waiting levels are given up.
    scene.pending_levels = 0;
    return;
  }
  play(Sfx::levelup);
  show_cards(scene.cards, std::move(offer),
             fill(t("Nivel %d - elige una mejora"), scene.run.player->level), "¡Subes de nivel!",
             true);
}

void offer_item(Scene& scene) {
  std::vector<HeldItem> others;
  // Leaves out the held item, so the new card can't show the same one as the card for keeping it.
  for (int i = 0; i < HELD_ITEMS; ++i)
    if (HeldItem(i) != scene.item) others.push_back(HeldItem(i));
  auto card_of_item = [](HeldItem item, CardKind kind, const char* tag, Colour colour) {
    const HeldItemRow& row = row_of(item);
    return Card{.kind = kind,
                .item = item,
                .title = std::string(row.name),
                .description = std::string(row.description),
                .tag = tag,
                .icon = &icon_of(item),
                .colour = colour};
  };
  std::vector<Card> offer = {
      card_of_item(scene.run.rng.pick(others), CardKind::take_item, "Objeto nuevo", PINK)};
  if (scene.item != HeldItem::none)
    offer.push_back(card_of_item(scene.item, CardKind::keep_item, "Quedarte con el tuyo", PLAIN));
  show_cards(scene.cards, std::move(offer), "Solo puedes llevar uno: elige con cuál quedarte",
             "Has encontrado un objeto", false);
}

void take_card(Scene& scene, int card) {
  // A copy, so that the card stays intact whatever happens to scene.cards while it is applied.
  const Card taken = scene.cards.all[size_t(card)];
  scene.cards.open = false;
  apply_card(scene, taken);
  // Relies on take_item and keep_item coming after the other kinds in CardKind. An item was found,
  // not earned by a level, so it must not use up a pending one.
  if (taken.kind >= CardKind::take_item) return;
  play(Sfx::confirm);
  scene.pending_levels = std::max(0, scene.pending_levels - 1);
}

void draw_anew(Scene& scene) {
  std::vector<Card> offer = draw_offer(scene);
  // Returns before the reroll is paid for, so a redraw that yields nothing costs nothing.
  if (offer.empty()) return;
  --scene.cards.rerolls;
  deal(scene.cards, std::move(offer));
}

void ban_card(Scene& scene, int card) {
  // Only cards for new moves carry an id, so the card must be one of these. The ban has to be
  // entered before draw_offer runs, which reads the list to leave the move out.
  scene.run.moves->banned.push_back(scene.cards.all[size_t(card)].id);
  --scene.cards.bans_left;
  if (std::vector<Card> offer = draw_offer(scene); !offer.empty())
    deal(scene.cards, std::move(offer));
}

}  // namespace older

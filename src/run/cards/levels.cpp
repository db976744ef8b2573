/*
 * Builds the choice that follows a level. All possible cards go into a weighted pool, from which
 * up to three are drawn without repeats; each carries a closure that applies it once it is taken.
 * If the drawn cards hold no real upgrade, they are dropped and a random small bonus is given at
 * once instead. The random draws change the run's generator, even when the cards are not shown in
 * the end.
 */
#include "run/cards/levels.h"

#include <algorithm>

#include "engine/contains.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/move_choices.h"
#include "run/cards/cards.h"
#include "run/challenge.h"
#include "run/combat/look.h"
#include "run/floaters.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

using Pool = std::vector<Card>;

constexpr size_t SHOWN_CARDS = 3;
// These are relative to the other cards in the pool and need not add up to anything. Boosts count
// for less while a slot is free, so that new moves have a better chance beside them.
constexpr float EVOLUTION_WEIGHT = 40, NEW_MOVE_WEIGHT = 10, MOVE_LEVEL_WEIGHT = 8,
                BOOST_WEIGHT = 7, BOOST_WEIGHT_BESIDE_MOVES = 4;

// --- New moves

// Counts the parts of fused moves instead of the fused move.
std::vector<const PlayerMove*> known_moves(const Run& run) {
  // A first part that is set marks a fused move. Its parts are then all added unchecked, so none
  // of them may be null.
  std::vector<const PlayerMove*> known;
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot)
      if (move->parts[0])
        known.insert(known.end(), move->parts.begin(), move->parts.end());
      else
        known.push_back(move);
  return known;
}

bool is_buff(MoveId move) {
  return row_of(move).kind == MoveKind::buff;
}

// Usually the species decides what can be learned; when the run asks for many types, every
// playable move is open.
std::vector<MoveId> learnable_moves(const Run& run) {
  if (!asks_for_many_types(run)) return move_pool(run.player->body.species->number);
  std::vector<MoveId> all;
  for (const Move& move : MOVES)
    if (playable(move.id)) all.push_back(move.id);
  return all;
}

std::vector<MoveId> new_moves(const Run& run) {
  constexpr int MAX_BUFFS = 2;
  // Starts as a copy of the banned moves, so one lookup rules out both those and the known ones.
  // Parts of fused moves count as known here, and also towards the limit of buffs.
  std::vector<MoveId> taken = run.moves->banned;
  int buffs = 0;
  for (const PlayerMove* move : known_moves(run)) {
    taken.push_back(move->id);
    buffs += is_buff(move->id);
  }
  std::vector<MoveId> pool = learnable_moves(run);
  std::erase_if(pool, [&](MoveId move) {
    return (is_buff(move) && buffs >= MAX_BUFFS) || contains(taken, move);
  });
  return pool;
}

// The description, including the chance of its status, and whether it leaves the fighting to
// others.
std::string text_of(const Move& move) {
  std::string text(t(description_of(move.id)));
  const StatusRow& status = row_of(move.status);
  // The chance is stored as a fraction and shown as a whole percentage: 0.15 becomes 15.
  if (!status.suffix.empty() && move.numbers[Num::status_chance] > 0)
    add_sentence(text, fill(t(status.suffix), std::lround(move.numbers[Num::status_chance] * 100)));
  if (is_buff(move.id)) add_sentence(text, t("No ataca: úsalo y cambia a otro movimiento."));
  return text;
}

// Moves of the creature's own types are preferred to those that everyone can learn.
void add_new_moves(Run& run, Pool& pool) {
  constexpr size_t MAX_NEW_MOVES = 6;
  constexpr float NORMAL_TYPE_FACTOR = 0.15f;  // how likely they are
  struct Lot {
    float drawn;
    MoveId move;
  };
  std::vector<Lot> lots;
  for (MoveId move : new_moves(run)) {
    float likely = row_of(move).type == Type::normal ? NORMAL_TYPE_FACTOR : 1;
    // A weighted draw without repeats: each move gets a random number raised to 1 / likely, and
    // the highest results win. A draw of 0.5 stays 0.5 for most types but falls to about 0.01 for
    // a normal one. The lower bound keeps a draw of zero from wiping out that difference.
    lots.push_back({std::pow(std::max(run.rng.unit(), 0.0001f), 1 / likely), move});
  }
  std::sort(lots.begin(), lots.end(), [](Lot a, Lot b) { return a.drawn > b.drawn; });
  if (lots.size() > MAX_NEW_MOVES) lots.resize(MAX_NEW_MOVES);
  for (auto [drawn, id] : lots) {
    const Move& move = row_of(id);
    // The id is captured by value, and the move itself is created only when the card is taken.
    pool.push_back({.kind = CardKind::new_move,
                    .tag = std::string(t(name_of(move.type))),
                    .title = std::string(t(name_of(id))),
                    .text = text_of(move),
                    .icon = &icon_of(id),
                    .colour = colour_of(move.type),
                    .take = [id = id](Run& r) { learn(r, new_move(r, id)); },
                    .weight = NEW_MOVE_WEIGHT,
                    .move = id});
  }
}

// --- What is there already

// Skips fused moves, which have no more levels.
template <class Do>
void each_growing(const Run& run, Do act) {
  // The slots hold pointers, so the callback gets a move that it can change although the run is
  // const.
  for (const auto& slot : run.slots->all)
    for (PlayerMove* move : slot)
      if (!move->parts[0]) act(*move);
}

// Which evolutions are open is decided by evolution_choices; a move with none adds no card. The
// closure keeps a reference to the player's move itself, so that move has to exist for as long as
// the card can be taken.
void add_evolutions(const Run& run, Pool& pool) {
  each_growing(run, [&](PlayerMove& move) {
    for (const EvolutionChoice& choice : evolution_choices(move))
      pool.push_back({.kind = CardKind::evolution,
                      .tag = std::string(t("EVOLUCIÓN")),
                      .title = fill("%s > %s", t(move.name), t(choice.name)),
                      .text = choice.text,
                      .icon = &icon_of(move.id, true),
                      .colour = GOLD,
                      .take = [&move, alt = choice.alt](Run& r) { evolve(r, move, alt); },
                      .weight = EVOLUTION_WEIGHT,
                      .move = move.id});
  });
}

void add_move_levels(const Run& run, Pool& pool) {
  each_growing(run, [&](PlayerMove& move) {
    // Besides leaving out finished moves, this keeps next_step from being asked for a step beyond
    // the top level.
    if (move.level >= TOP_LEVEL) return;
    pool.push_back({.kind = CardKind::move_level,
                    .tag = fill(t("Nv.%d > %d"), move.level, move.level + 1),
                    .title = std::string(t(move.name)),
                    .text = std::string(t(next_step(move.id, move.level).text)),
                    .icon = &icon_of(move.id),
                    .colour = colour_of(run, move),
                    .take = [&move](Run&) { level_up_move(move); },
                    .weight = MOVE_LEVEL_WEIGHT,
                    .move = move.id,
                    .level = move.level,
                    .max_level = TOP_LEVEL});
  });
}

void add_boosts(Run& run, float weight, Pool& pool) {
  constexpr size_t MAX_BOOSTS = 5;
  std::vector<Boost> open;
  for (int i = 0; i < BOOST_COUNT; ++i)
    if (boost_level(run, Boost(i)) < row_of(Boost(i)).max) open.push_back(Boost(i));
  // Shuffling before the cut gives each open boost the same chance to be among the five.
  run.rng.shuffle(open);
  open.resize(std::min(open.size(), MAX_BOOSTS));
  for (Boost boost : open) {
    const BoostRow& row = row_of(boost);
    // Healing gets its own kind so that is_upgrade can tell it apart, and a maximum of 0 so that
    // its card leaves no room for level marks.
    pool.push_back({.kind = boost == Boost::heal ? CardKind::healing : CardKind::boost,
                    .tag = std::string(t("Mejora")),
                    .title = std::string(t(row.name)),
                    .text = std::string(t(row.description)),
                    .icon = &icon_of(boost),
                    .colour = Colour(0x8fa3c4),
                    .light = colour_of(icon_of(boost)),
                    .take = [boost](Run& r) { raise_boost(r, boost); },
                    .weight = weight,
                    .boost = boost,
                    .level = boost_level(run, boost),
                    .max_level = boost == Boost::heal ? 0 : row.max});
  }
}

// --- The draw

bool is_upgrade(const Card& card) {
  return card.kind != CardKind::new_move && card.kind != CardKind::healing;
}

// If more is possible, new moves and healing alone are not worth interrupting the run.
bool is_worth_a_choice(const Run& run, const std::vector<Card>& cards) {
  // Under this rule the upgrades have been removed from the pool, so waiting for one would mean
  // that the player is never asked. Without it, three new moves alone lead to the small bonus.
  return has_rule(run, ChallengeRule::no_upgrade) ||
         std::any_of(cards.begin(), cards.end(), is_upgrade);
}

Card take_out(Pool& pool, Pool::iterator card) {
  // The card has to be moved out first, because erasing invalidates the iterator.
  Card taken = std::move(*card);
  pool.erase(card);
  return taken;
}

Card draw_one(Random& chance, Pool& pool) {
  // The result refers to an element inside the pool, so its distance from the start of the data is
  // its index. The pool must not be empty.
  const Card& drawn = chance.weighted(pool, &Card::weight);
  return take_out(pool, pool.begin() + (&drawn - pool.data()));
}

std::vector<Card> draw_cards_of_level(Run& run) {
  // A fused move takes up one slot here, although known_moves counts its parts.
  bool free_slot = int(run.slots->all.size()) < slot_limit(run);
  Pool pool, drawn;
  if (free_slot) add_new_moves(run, pool);
  if (!has_rule(run, ChallengeRule::no_evo)) add_evolutions(run, pool);
  add_move_levels(run, pool);
  add_boosts(run, free_slot ? BOOST_WEIGHT_BESIDE_MOVES : BOOST_WEIGHT, pool);
  // Leaves new moves and healing. It has to run before the search for an evolution, or one could
  // still be put first.
  if (has_rule(run, ChallengeRule::no_upgrade)) std::erase_if(pool, is_upgrade);
  // The first possible evolution is always offered.
  auto ready = std::find_if(pool.begin(), pool.end(),
                            [](const Card& card) { return card.kind == CardKind::evolution; });
  // Takes one of the three places ahead of the draw. Further evolutions stay in the pool and can
  // still be drawn by weight.
  if (ready != pool.end()) drawn.push_back(take_out(pool, ready));
  while (drawn.size() < SHOWN_CARDS && !pool.empty()) drawn.push_back(draw_one(run.rng, pool));
  return drawn;
}

void show(Run& run, std::vector<Card> cards, float wait) {
  // Draws a fresh set and shows it without a wait. The count is raised first, so the new offer
  // already shows one exchange less.
  auto exchange = [](Run& r) {
    ++r.cards->rerolls;
    show(r, draw_cards_of_level(r), 0);
  };
  Offer offer{.headline = std::string(t("¡Subes de nivel!")),
              .title = fill(t("Nivel %d - elige una mejora"), run.player->level),
              .cards = std::move(cards)};
  // The count of exchanges is kept in the run and not in the offer: with a perk of 2 and one used,
  // the button shows 1, and after that it is gone.
  if (int left = run.build->perks.rerolls - run.cards->rerolls; left > 0)
    offer.buttons = {{OfferAction::change, fill(t("Cambiar (%d)"), left), exchange}};
  ask(run, std::move(offer), wait);
}

// --- Instead of a choice

void give_small_bonus(Run& run) {
  // Applied at once, without a card; the floating text tells the player which bonus it was.
  const SmallBonusRow& row = row_of(SmallBonus(run.rng.below(SMALL_BONUS_COUNT)));
  add_small_bonus(run, row.bonus);
  const Creature& body = run.player->body;
  play(Sfx::levelup);
  run.particles->ring(body.at, 8, 120, Colour(0x4f9cf0), 0.6f);
  float_text(run, body.head(22), fill(t("Mejora al azar: %s"), t(row.text)), SKY, LOUD_TEXT);
}

}  // namespace

// Returns true on every path, whether it asked, gave a bonus or had nothing to offer.
bool offer_level(Run& run) {
  std::vector<Card> cards = draw_cards_of_level(run);
  if (cards.empty()) return true;  // nothing left to offer
  if (is_worth_a_choice(run, cards)) {
    play(Sfx::levelup);
    show(run, std::move(cards), CARD_INPUT_DELAY);
  } else {
    give_small_bonus(run);
  }
  return true;
}

/*
 * Offers the choices between two floors of the tower as cards: a way to rest, and a pact with a
 * price. Each card carries the action that runs when it is taken, so these functions only build an
 * offer and hand it to ask. By then the tower's floor is already the next one, which is why the
 * headline of the rest subtracts one. Both functions need a run with a tower.
 */
#include "run/tower/rest.h"

#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "run/cards/cards.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/pacts.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/tower/tower.h"

namespace {

constexpr Colour HEAL_COLOUR = GREEN, TRAINING_COLOUR = GOLD, SHIELD_COLOUR = SKY;
constexpr Colour RISK_COLOUR{0xff5b8a}, LEGENDARY_COLOUR = GOLD, NO_RISK_COLOUR{0x8fa3c4};
// The shield card's text spells out 35%, so the two must change together.
constexpr double SHIELD_SHARE = 0.35;  // of the player's full health
constexpr int MAX_RISKS = 6;           // in a climb
constexpr size_t SHOWN_PACTS = 3;
constexpr float LEGEND_CHANCE = 0.01f;

// Rests heal less on high floors.
double healed_by_rest(const Run& run) {
  // Compared with the floor ahead: after beating floor 20 a rest still heals 0.4, after floor 21
  // only 0.25.
  constexpr int LAST_LOW_FLOOR = 21;
  return run.tower->floor <= LAST_LOW_FLOOR ? 0.4 : 0.25;
}

// Translates tag and title itself, whereas the text must arrive translated, since some texts have
// numbers filled in first.
Card rest_card(std::string_view icon_name, std::string_view title, std::string text,
               std::string_view tag, Colour colour, SmallCall<Run&> take) {
  return {.kind = CardKind::rest,
          .tag = std::string(t(tag)),
          .title = std::string(t(title)),
          .text = std::move(text),
          .icon = &icon(icon_name),
          .colour = colour,
          .take = take};
}

// Has the signature of a card's action, so that the card without a pact can use it directly.
void go_on(Run& run) {
  say(run, fill(t("Piso %d"), run.tower->floor), 2);
}

// Sealed pacts are left out, so none is offered twice in a climb.
std::vector<Pact> open_pacts(const Run& run, bool legendary) {
  std::vector<Pact> open;
  for (int i = 0; i < PACT_COUNT; ++i)
    if (is_legendary(Pact(i)) == legendary && !has_pact(run, Pact(i))) open.push_back(Pact(i));
  return open;
}

// Now and then one of them is legendary.
std::vector<Pact> draw_pacts(Run& run) {
  std::vector<Pact> drawn = open_pacts(run, false), legends = open_pacts(run, true);
  run.rng.shuffle(drawn);
  // Shuffled first, so cutting the list to three leaves a random selection. At the limit of risks
  // no ordinary pact remains.
  drawn.resize(risks_taken(run) < MAX_RISKS ? std::min(drawn.size(), SHOWN_PACTS) : 0);
  if (legends.empty() || !run.rng.chance(LEGEND_CHANCE)) return drawn;
  // A legendary pact replaces a drawn one. If none was drawn, this placeholder gives it a place,
  // so it can still turn up at the limit of risks.
  if (drawn.empty()) drawn.push_back({});
  run.rng.pick(drawn) = run.rng.pick(legends);
  return drawn;
}

Card pact_card(Pact pact) {
  const PactRow& row = row_of(pact);
  bool legendary = is_legendary(pact);
  return {.kind = CardKind::pact,
          .tag = std::string(t(legendary ? "Legendaria" : "Riesgo")),
          .title = std::string(t(row.name)),
          .text = std::string(t(row.description)),
          .icon = &icon(row.icon),
          .colour = legendary ? LEGENDARY_COLOUR : RISK_COLOUR,
          .take =
              [pact](Run& r) {
                // The pact is captured by value because the card is taken long after this function
                // has returned.
                seal(r, pact);
                go_on(r);
              },
          .paper = legendary                ? CardPaper::gold
                   : pact == Pact::contract ? CardPaper::contract
                                            : CardPaper::plain};
}

Card no_pact_card() {
  return {.kind = CardKind::keep,
          .tag = std::string(t("Seguir")),
          .title = std::string(t("Sin riesgos")),
          .text = std::string(t("Sigues sin tomar ningún pacto. Dura toda la partida.")),
          .icon = &icon("r_skip"),
          .colour = NO_RISK_COLOUR,
          .take = go_on};
}

}  // namespace

bool offer_rest(Run& run) {
  double healed = healed_by_rest(run);
  // Only for the text, which shows the share as healing_share reports it for this run. The card
  // passes the plain share on to heal_share.
  double shown = healing_share(run, healed);
  ask(run, {.headline = fill(t("Piso %d superado"), run.tower->floor - 1),
            .title = std::string(t("Elige cómo descansar")),
            .cards = {rest_card("r_rest", "Descanso",
                                fill(t("Recuperas el %d%% de tu vida."), std::lround(100 * shown)),
                                "Cura", HEAL_COLOUR, [healed](Run& r) { heal_share(r, healed); }),
                      rest_card("r_train", "Entrenamiento",
                                std::string(t("Obtienes una mejora extra ahora mismo.")), "Mejora",
                                TRAINING_COLOUR, [](Run& r) { owe(r, Choice::level); }),
                      rest_card("r_shield", "Escudo",
                                std::string(t("Un escudo del 35% de tu vida absorbe el daño del "
                                              "siguiente piso.")),
                                "Defensa", SHIELD_COLOUR, [](Run& r) {
                                  // Worked out when the card is taken, from full and not current
                                  // health: 200 gives a shield of 70.
                                  add_shield(r, float(r.player->health.max() * SHIELD_SHARE));
                                })}});
  return true;
}

bool offer_pact(Run& run) {
  std::vector<Pact> drawn = draw_pacts(run);
  // With nothing to choose there is no offer, and the floor is announced right away, as it would
  // be after a choice.
  if (drawn.empty()) {
    go_on(run);
    return true;
  }
  Offer offer{.headline = std::string(t("Cartas de riesgo")),
              .title = std::string(t("Un pacto: gran poder, a cambio de un coste"))};
  for (Pact pact : drawn) offer.cards.push_back(pact_card(pact));
  // Comes last and is always there, so nobody is forced into a pact.
  offer.cards.push_back(no_pact_card());
  ask(run, std::move(offer));
  return true;
}

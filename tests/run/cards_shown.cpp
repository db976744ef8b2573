// How cards take presses, and that everything on them can be read.

#include "engine/ui/ui.h"
#include "engine/window.h"
#include "kit/fonts.h"
#include "kit/icons.h"
#include "run/cards.h"
#include "run/cards/layout.h"
#include "run/ending.h"
#include "run/hud/layout.h"
#include "run/player/stats.h"

class CardsShown : public CardsTest {
 protected:
  // The view and the text size are shared beyond one run. Resetting them here also covers a test
  // that stopped early, so the next one starts with the usual sizes.
  ~CardsShown() override {
    view() = {};
    set_text_size(0);
  }
  // Several that do nothing but tell which was taken.
  void show(int count) {
    // Each card writes its number, counted from one, into setup.day. Zero is written before asking
    // and so means that nothing was taken.
    Offer offer{.headline = "a", .title = "b"};
    for (int i = 0; i < count; ++i)
      offer.cards.push_back(
          {.title = std::to_string(i + 1), .take = [i](Run& r) { r.setup.day = i + 1; }});
    run->setup.day = 0;
    ask(*run, std::move(offer));
  }
  int taken() { return run->setup.day; }
  void touch(Vec2 at) {
    send("touch_down " + std::to_string(int(at.x)) + " " + std::to_string(int(at.y)));
  }
};

TEST_F(CardsShown, TakeNoPressUntilTheyHaveBeenSeen) {
  show(3);
  CardLayout layout = card_layout(run->cards->offer);
  play(0.6f);
  for (const char* press : {"key_down 1", "key_down Space", "touch_down 640 400", "pad_down 0"})
    send(press);
  EXPECT_TRUE(asks());
  run->paused = true;  // and once more after a pause
  // Time spent paused doesn't count as waiting, and the wait begins anew afterwards. Otherwise 0.6
  // seconds before and 0.6 after would add up to enough, and key 1 would take a card. Only 0.2
  // more, 0.8 without a break, open the cards to presses.
  play(1);
  run->paused = false;
  play(0.6f);
  send("key_down 1");
  EXPECT_TRUE(asks());
  play(0.2f);
  touch(layout.on_screen(layout.card(1)).centre());
  EXPECT_EQ(taken(), 2);
}

TEST_F(CardsShown, AnswerToKeysAndPads) {
  struct Case {
    const char* events;
    int taken;
  };
  // The first card is selected at the start, and the selection wraps: three steps right end on 1
  // again, one step left on 3. A stick held at 0.9, 0.8, 0.9 is one step and gives 2; falling back
  // to 0.1 in between makes it two steps and gives 3. If another pad's stick falls back, the first
  // one still counts as held. Key 4 has no card, and the last row finds no button to press, so
  // both take nothing.
  const Case cases[] = {
      {"key_down 3", 3},
      {"key_down 4", 0},
      {"key_down Right\nkey_down D\nkey_down Right\nkey_down Space", 1},
      {"key_down A\nkey_down E", 3},
      {"pad_down 10\npad_down 0", 2},
      {"pad_down 13\npad_down 0", 3},
      {"pad_axis 0 0.9\npad_axis 0 0.8\npad_axis 0 0.9\npad_down 0", 2},
      {"pad_axis 0 0.9\npad_axis 0 0.1\npad_axis 0 0.9\npad_down 0", 3},
      {"pad_axis 0 0.9\npad_axis 0 0.1 pad 1\npad_axis 0 0.8\npad_down 0", 2},
      {"back\nkey_down Escape\nkey_down R\nkey_down X", 0},
  };
  for (const Case& test : cases) {
    show(3);
    play(0.8f);
    // A stick left tilted by the case before would count as held and swallow the first step of
    // this one.
    send("pad_axis 0 0");
    send(test.events);
    EXPECT_EQ(taken(), test.taken) << test.events;
    EXPECT_FALSE(run->paused);
    send("pad_axis 0 0");
  }
}

TEST_F(CardsShown, KeepTheSecondOfTwoQuickPressesOutOfTheFight) {
  run->slots->all.push_back({&new_move(*run, "fire-nova")});
  // The quick round must go first: the slow one leaves slot 1 active, and then a swallowed press
  // couldn't be told from one that worked.
  for (bool quick : {true, false}) {
    show(3);
    play(0.8f);
    send("key_down 2\nkey_up 2");
    EXPECT_EQ(taken(), 2);
    // The same key picks a card and switches slots. After 0.3 seconds it still does nothing, after
    // 0.5 it switches.
    play(quick ? 0.3f : 0.5f);
    send("key_down 2\nkey_up 2");
    EXPECT_EQ(run->slots->active, quick ? 0 : 1);
  }
}

TEST_F(CardsShown, HoldTheRunButNotItsLooks) {
  player().body.flash = 1;
  show(1);
  double time = run->run_time;
  play(1);
  // Compared exactly, since not even a part of a step may pass while cards are shown.
  EXPECT_EQ(run->run_time, time);
  send("key_down 1");
  play(0.1f);
  EXPECT_GT(run->run_time, time);

  show(1);
  give_up(*run);
  EXPECT_FALSE(is_choosing(*run));
}

TEST_F(CardsShown, FlyToWhereTheyWillBeFoundWhileTheFightGoesOnSlowly) {
  MoveId move = "fire-orbit";
  auto learns = [](Run& r) { learn(r, new_move(r, find_move("fire-orbit"))); };
  ask(*run, {.cards = {{.icon = &icon_of(move), .take = learns, .move = move}}});
  play(1);
  double time = run->run_time;
  send("key_down 1");
  ASSERT_EQ(run->cards->leaving.size(), 1u);
  HudLayout hud = lay_out(*run);
  // The move is learned as soon as the card is taken, before the card arrives, so the last slot is
  // already the new one and must be the card's home.
  int slot = int(run->slots->all.size()) - 1;
  EXPECT_EQ(run->cards->leaving[0].home, hud.place_of_slot(slot));
  play(0.3f);
  EXPECT_LT(run->run_time - time, 0.1) << "the thumb still lies on the card";
  play(0.5f);
  time = run->run_time;
  // Full speed is back by now: 0.2 seconds played are 0.2 seconds of the run, where the first 0.3
  // after the press gave less than 0.1.
  play(0.2f);
  EXPECT_NEAR(run->run_time - time, 0.2, 0.01);
  EXPECT_TRUE(run->cards->leaving.empty());
}

// Large letters leave the list no room for names: only pictures, from the right.
TEST_F(CardsShown, FillThePlaceInTheListOnceTheyArrive) {
  for (int letters : {0, 2}) {
    set_text_size(letters);
    const Icon& sign = icon_of(Boost::atk);
    ask(*run, {.cards = {{.kind = CardKind::boost, .icon = &sign, .take = [](Run& r) {
                            // Emptied first, so that in both rounds the list holds this one boost
                            // and the home is comparable.
                            r.build->boosts = {};
                            raise_boost(r, Boost::atk);
                          }}}});
    play(1);
    send("key_down 1");
    const HudLayout hud = lay_out(*run);
    const Rect home = run->cards->leaving.at(0).home;
    EXPECT_EQ(hud.low, letters == 2);
    EXPECT_LE(home.right(), hud.boosts.right() * hud.scale);
    // The home is in screen units and the list in layout units, hence the scale. The right edges
    // may differ by less than 10 layout units.
    EXPECT_GT(home.right(), (hud.boosts.right() - 10) * hud.scale);
    EXPECT_LT(home.w, (hud.low ? 50 : 180) * hud.scale);
    EXPECT_TRUE(is_on_its_way(*run, sign));
    play(0.5f);
    EXPECT_FALSE(is_on_its_way(*run, sign));
    // Lets the rest of the departure end before the next round asks.
    play(0.5f);
  }
}

// Languages are longer than ours, letters larger, and phones smaller.
TEST_F(CardsShown, CanBeReadToTheLastWord) {
  // Appends the text again up to the first space from its middle on: "one two three four" gains
  // "one two three". Without such a space the whole text is doubled, so "Mejora" becomes "Mejora
  // Mejora".
  auto longer = [](std::string_view text) {
    return std::string(text) + " " + std::string(text.substr(0, text.find(' ', text.size() / 2)));
  };
  std::vector<Card> all;
  auto add = [&](std::string_view tag, std::string_view title, std::string_view text) {
    all.push_back(
        {.tag = longer(tag), .title = longer(title), .text = longer(text), .max_level = 5});
  };
  for (int i = 0; i < BOOST_COUNT; ++i)
    add("Mejora", row_of(Boost(i)).name, row_of(Boost(i)).description);
  for (int i = 0; i < HELD_ITEMS; ++i)
    add("Sustituye: Trébol de Tres Hojas", row_of(HeldItem(i)).name,
        row_of(HeldItem(i)).description);
  for (const Move& move : MOVES) {
    std::string title =
        std::string(name_of(move.id)) + " > " + std::string(evolved_name_of(move.id));
    add("EVOLUCIÓN", title, evolution_of(move.id).text);
    add(name_of(move.type), name_of(move.id), description_of(move.id));
  }

  use_fonts_of("es");
  set_text_size(2);
  struct Case {
    View view;
    int cards;
    float letters;  // at least as large a share of what the player wants
  };
  const Case cases[] = {{{1280, 720, 1, {}}, 3, 0.9f},
                        {{1280, 720, 1, {}}, 4, 0.8f},
                        {{1280, 720, 1, {}}, 6, 0.5f},
                        {{2532, 1170, 1.4f, {47, 0, 47, 21}}, 3, 0.9f},
                        {{1334, 750, 1, {44, 0, 44, 21}}, 4, 0.8f}};
  for (const Case& test : cases) {
    view() = test.view;
    Rect safe = view().safe_area();
    // Goes through the cards in full groups. A remainder too small for one is left out: ten cards
    // in groups of four would leave the last two untested.
    for (size_t i = 0; i + size_t(test.cards) <= all.size(); i += size_t(test.cards)) {
      Offer offer{.cards = {all.begin() + long(i), all.begin() + long(i) + test.cards},
                  .buttons = {{OfferAction::skip, "Skip", {}}}};
      CardLayout l = card_layout(offer);
      EXPECT_GE(l.letters, test.letters - 0.01f) << all[i].title;
      Rect first = l.on_screen(l.card(0)), last = l.on_screen(l.card(test.cards - 1));
      EXPECT_GE(first.x, safe.x);
      EXPECT_LE(last.right(), safe.right());
      EXPECT_GE(first.y, safe.y + 90 * l.scale);
      EXPECT_LE(first.bottom(), l.on_screen(l.buttons[0]).y);
      for (const Card& card : offer.cards) {
        // Height and width are summed in layout units, before on_screen scales them. The lines
        // must be counted with the same inner width, without the padding on both sides, that the
        // card has for its letters.
        float room = l.first.w - 2 * CARD_PADDING, high = l.strip + l.picture + foot_of(card);
        TextStyle title = l.style(NAME_LETTERS), text = l.style(CARD_LETTERS);
        high += float(l.lines(title, card.title, room).size()) * l.line(title) +
                float(l.lines(text, card.text, room).size()) * l.line(text);
        EXPECT_LT(high, l.first.h) << card.title << " on " << test.cards;
      }
    }
  }
}

/*
 * Plays whole runs of the older game and checks the rules in which its revisions differ from each
 * other or from the current game. The fixture builds a play screen for a named revision, and tests
 * reach through its scene into the run, the cards and the world. Time passes only through step(),
 * so minutes of play are computed at once in steps of a twentieth of a second. Tests often set a
 * state directly, such as pending levels or a cleared field, and then let one frame react to it.
 */
#include "content/species.h"
#include "engine/text.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "older/run/finds.h"
#include "older/run/offers.h"
#include "older/run/play_screen.h"
#include "older/run/spawner.h"
#include "progress/player.h"
#include "run/combat/shots.h"
#include "run/enemies/enemy.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/player/stats.h"
#include "run/stick.h"

namespace older {
namespace {

constexpr float FRAME = 1 / 20.f;

struct OlderRun : NewPlayer {
  // Replaces any run before it. The callback notes that the player left, which otherwise only the
  // menu would learn.
  void begin(std::string_view revision, int species = 7) {
    left = false;
    screen =
        std::make_unique<PlayScreen>(*find_revision(revision), species, 1, [this] { left = true; });
  }
  Scene& scene() { return screen->scene(); }
  Player& player() { return *scene().run.player; }

  // Alternates between walking and fighting, takes any card, and can't be defeated.
  void play_on(double until) {
    double seen = 0;
    // Goes by the run's own clock, which may stand still while cards are open, and not by the
    // number of steps.
    while (scene().run.run_time < until) {
      player().health.begin(5000);
      // Of every nine seconds it walks for three and stands for six: at second 11 the remainder is
      // 2, so it walks, and at 13 it is 4, so it stands.
      scene().run.stick->axis = int(scene().run.run_time) % 9 < 3 ? Vec2{1, 0.2f} : Vec2{};
      if (scene().cards.open) take_card(scene(), int(scene().cards.all.size()) - 1);
      screen->step(FRAME);
      // Draws about once in ten seconds of the run, which is enough to exercise drawing without
      // slowing the test.
      if (scene().run.run_time < seen) continue;
      seen += 10;
      canvas.begin(1280, 720, 1, {});
      screen->draw(canvas);
    }
  }

  void press(const std::string& key) {
    screen->take(read_events("0 key_down " + key).events[0].event);
  }
  void wait(float seconds) {
    // Whole frames only: wait(FRAME) is exactly one step, and a shorter time still takes one.
    for (float t = 0; t < seconds; t += FRAME) screen->step(FRAME);
  }

  bool left = false;
  std::unique_ptr<PlayScreen> screen;
  Canvas canvas;
};

// Finds the first lava pond in the chunks at hand, or null. The pointer leads into the world and
// holds only as long as that chunk does.
const Pond* lava_in(const World& world) {
  for (const auto& [spot, chunk] : world.chunks)
    for (const Pond& pond : chunk.ponds)
      if (pond.liquid == Liquid::lava) return &pond;
  return nullptr;
}

TEST_F(OlderRun, LastsAsLongAsTheCreatureStands) {
  for (const char* revision : {"e15", "e16", "e14"}) {
    begin(revision);
    EXPECT_EQ(player().xp_next, 62);  // first levels were no easier than others
    for (int i = 0; i < 10; ++i) raise_boost(scene().run, Boost::atk);
    play_on(60);
    EXPECT_GT(scene().won.kills, 10) << revision;
  }
  // Goes on with the run of the last revision in the loop. Lava must be absent just before twelve
  // minutes and present by 930 seconds.
  play_on(719);
  EXPECT_FALSE(lava_in(scene().world));
  play_on(930);
  EXPECT_EQ(scene().run.spawner->bosses, 5);
  EXPECT_GT(scene().won.kills, 20);
  EXPECT_GT(player().level, 1);

  const Pond* lava = lava_in(scene().world);
  ASSERT_TRUE(lava);
  // Leaves lava as the only cause of harm: no enemies, no open cards to hold up the step, the
  // player standing in the pond, and its timer at zero so that it burns in this very frame.
  scene().run.enemies->alive.clear();
  scene().cards.open = false;
  player().body.at = lava->at;
  const double lost = player().health.lost();
  scene().run.stick->axis = {};
  scene().world.lava_t = 0;
  screen->step(FRAME);
  // 3.5% of 5000 is 175, and the tolerance admits 115 to 235.
  EXPECT_NEAR(player().health.lost() - lost, 0.035 * 5000, 60);  // softened by what was learned

  while (!has_ended(scene().run)) {
    player().health.begin(1, 5000);
    scene().cards.open = false;
    screen->step(FRAME);
  }
  // Read after the end but before the wait, in which the reward is paid out.
  const int coins = saved().coins;
  wait(3);
  // Three runs were begun, but the two that were simply replaced don't count.
  EXPECT_EQ(saved().stats[Stat::runs], 1);
  EXPECT_EQ(saved().stats[Stat::kills], scene().won.kills);
  const RunSummary& last = *handover().last_run;
  // In whole numbers, 930 / 6 is 155.
  EXPECT_GT(last.coins, 930 / 6);
  EXPECT_EQ(saved().coins, coins + last.coins);  // and nothing for the goals of the current game
  press("Q");
  EXPECT_FALSE(left);
  press("Space");
  EXPECT_TRUE(left);
}

// Of two grown moves one can evolve, and the other still waits for what it needs. Each revision
// says so in its own letters and words.
TEST_F(OlderRun, OffersEvolutionsInItsOwnWords) {
  struct Row {
    const char *revision, *title, *tag;
    bool translates;
  };
  constexpr Row ROWS[] = {{"e14", "Brasa Viva > Corazón de Fragua", "Evolves Quemar Rueda", false},
                          {"e15", "Brasa Viva > Corazón de Fragua", "Evolves Quemar Rueda", true},
                          {"e16", "Live Coal > Forge Heart", "Evolves Burn Rubber", true}};
  std::vector<float> widths;
  for (const Row& row : ROWS) {
    change_save().settings.language = "en";
    begin(row.revision);
    ::Run& run = scene().run;
    // Both moves are fully grown. The attack boost below completes the first, while the second
    // still lacks speed, which is why a speed card carries its tag.
    run.slots->all = {{&new_move(run, "fire-bolt", TOP_LEVEL)},
                      {&new_move(run, "fire-dash", TOP_LEVEL)}};
    raise_boost(run, Boost::atk);
    const std::vector<Card> offer = draw_offer(scene());
    ASSERT_EQ(offer.size(), 3u);
    EXPECT_EQ(offer[0].kind, CardKind::evolution);
    EXPECT_EQ(on_card(scene().revision, offer[0].title), row.title) << row.revision;
    const std::string_view description = on_card(scene().revision, offer[0].description);
    EXPECT_EQ(description.find("×1.8 damage") != description.npos, row.translates) << description;
    EXPECT_EQ(t(offer[0].tag), "EVOLUTION");
    // The same word measured in the letters now in use. Below, e14 has to differ from e15, while
    // e15 and e16 agree.
    widths.push_back(text_width({}, "Brambleroam"));

    std::string tag;
    // Offers are drawn at random, so this repeats until one contains the speed boost.
    while (tag.empty())
      for (const Card& card : draw_offer(scene()))
        if (card.kind == CardKind::boost && card.boost == Boost::spd) tag = t(card.tag);
    EXPECT_EQ(tag, row.tag) << row.revision;

    scene().cards.all = offer;
    take_card(scene(), 0);
    // Names stay in Spanish in the data whatever the revision shows; only on_card() turns them
    // into its words.
    EXPECT_EQ(run.slots->all[0].front()->name, "Corazón de Fragua");
  }
  EXPECT_NE(widths[0], widths[1]);
  EXPECT_EQ(widths[1], widths[2]);
}

TEST_F(OlderRun, IsCountedAtTheNextStartWhenTheGameIsKilledOrClosed) {
  begin("e16");
  scene().run.run_time = 75;
  scene().pending_levels = 1;
  // The pending level opens the cards in this frame, and the run is left standing there.
  wait(FRAME);
  ASSERT_TRUE(scene().cards.open);
  // The first round loads the save as if the game had been killed with the cards open. The quit
  // event at its end then stores the run again, so the second round counts it once more as a
  // closed game.
  for (int runs : {1, 2}) {
    finish_save();
    load_save();
    settle_stored_run();
    EXPECT_EQ(saved().stats[Stat::runs], runs);
    EXPECT_EQ(handover().last_run->time, 75);
    EXPECT_FALSE(handover().last_run->run.reaches_goals);
    screen->take(of_kind(EventKind::quit));
  }
}

TEST_F(OlderRun, HoldsAnyItemButOnlyTenHaveAnEffect) {
  begin("e14");
  int acting = 0;
  for (int i = 0; i < HELD_ITEMS; ++i) {
    scene().cards.all = {{.kind = CardKind::take_item, .item = HeldItem(i)}};
    take_card(scene(), 0);
    EXPECT_EQ(scene().item, HeldItem(i));
    // An item without effect in this game is held by the scene, but the build's first place stays
    // empty. The comparison adds 1 for each that does act.
    acting += scene().run.build->items[0] != HeldItem::none;
  }
  EXPECT_EQ(acting, 10);
}

TEST_F(OlderRun, OffersAllThatIsCollectedAtOnce) {
  begin("e14");
  scene().run.enemies->alive.clear();
  const Vec2 here = player().body.at;
  for (int i = 0; i < 2; ++i) drop(scene(), here, PickupKind::item);
  // Exactly what the next level costs, dropped on the same spot as the two items, so that three
  // offers fall due together.
  drop(scene(), here, PickupKind::xp, player().xp_next);
  int items = 0, levels = 0;
  // Nine frames leave room for the three offers to open one after another, each closed by taking
  // its first card.
  for (int frame = 0; frame < 9; ++frame) {
    wait(FRAME);
    if (!scene().cards.open) continue;
    ++(scene().cards.of_level ? levels : items);
    take_card(scene(), 0);
  }
  EXPECT_EQ(items, 2);
  EXPECT_EQ(levels, 1);
}

TEST_F(OlderRun, BansNothingButNewMoves) {
  begin("e14");
  Cards& cards = scene().cards;
  cards.bans_left = 1;
  scene().pending_levels = 1;
  const Card boost{.kind = CardKind::boost, .title = "boost", .icon = &icon("star")};
  const Card move{.kind = CardKind::new_move, .id = MOVES.front().id, .icon = &icon("star")};
  show_cards(cards, {boost, move}, "", "", true);
  press("B");
  EXPECT_FALSE(cards.banning);  // too soon after they came
  wait(0.5f);
  press("B");
  // Card 1 is a boost, so it is refused and the choice of a ban goes on. Card 2 is a new move and
  // uses up the single ban.
  press("1");
  EXPECT_TRUE(cards.open && cards.banning);
  press("2");
  EXPECT_EQ(scene().run.moves->banned, std::vector{move.id});
  EXPECT_EQ(cards.bans_left, 0);
  EXPECT_TRUE(cards.open && !cards.banning);
  EXPECT_EQ(scene().pending_levels, 1);  // still to be chosen
  // Draws are random, so 50 offers make it unlikely that the banned move is missing by chance.
  for (int i = 0; i < 50; ++i)
    for (const Card& card : draw_offer(scene()))
      EXPECT_FALSE(card.kind == CardKind::new_move && card.id == move.id);
}

// It chooses moves only in the current game.
TEST_F(OlderRun, WalksByDpad) {
  begin("e14");
  // With a second move to switch to, a dpad that chose moves would change the active slot from 0.
  learn(scene().run, new_move(scene().run, "fire-dash"));
  const Vec2 here = player().body.at;
  // In SDL's numbering button 14 is the dpad's right, held until the pad_up below.
  screen->take(read_events("0 pad_down 14").events[0].event);
  wait(0.2f);
  EXPECT_GT(player().body.at.x, here.x + 5);
  EXPECT_EQ(scene().run.slots->active, 0);
  screen->take(read_events("0 pad_up 14").events[0].event);
  wait(FRAME);
  EXPECT_EQ(player().velocity, Vec2{});
}

TEST_F(OlderRun, LetsNobodyBeOutrun) {
  begin("e14");
  const Vec2 here = player().body.at;
  // Placed 3000 behind a player who walks away from it. One frame later the same enemy is ahead
  // and less than 1000 away: it was moved and not replaced, or the reference would be of no use.
  const Enemy& enemy =
      place_enemy(scene(), scene().run.roster->tiers[0].cast.front(), here - Vec2{3000, 0});
  scene().run.stick->axis = {1, 0};
  wait(FRAME);
  EXPECT_GT(enemy.body.at.x, here.x);
  EXPECT_LT(distance(enemy.body.at, here), 1000);
}

// What the player has set off strikes wild creatures too, and no pause holds that up.
TEST_F(OlderRun, LetsBombTrapsGoOffTwice) {
  begin("e14");
  const Vec2 here = player().body.at;
  scene().run.enemies->alive.clear();
  const EnemyDef& def = scene().run.roster->tiers[0].cast.front();
  const Enemy& enemy = place_enemy(scene(), def, here + Vec2{60, 0}, {.health = 100});
  // The trap lies under the player, whose own chunk is sure to be there for at().
  scene().world.chunks.at(chunk_at(here)).props.push_back({.kind = PropKind::trap, .at = here});
  wait(FRAME);
  // Pauses after the trap was set off. During this second the wild creature still loses about 36
  // of its 100, while the player's share comes only once the pause has ended.
  press("P");
  wait(1);
  EXPECT_NEAR(enemy.health.lost(), 36, 1);
  EXPECT_EQ(player().health.lost(), 0);
  press("P");
  wait(1);
  EXPECT_GT(player().health.lost(), 0);
}

}  // namespace
}  // namespace older

/*
 * Checks the display over the run: that its parts fit and stay readable on many screens, that
 * touches reach the right button, and that lessons, marks, prices and the explored map follow what
 * happens. Most tests start a run, set the view or the run's state, play on and ask lay_out() or
 * run->hud. Layout rectangles are in the display's own units and become screen pixels by
 * layout.scale. View, text size, language and input device are shared by the whole program, so
 * they are set before lay_out() is called.
 */
#include "run/hud/hud.h"
#include "content/fusions.h"
#include "content/growth.h"
#include "content/translations.h"
#include "engine/text.h"
#include "kit/fonts.h"
#include "kit/input_device.h"
#include "kit/language.h"
#include "progress/collection.h"
#include "run/camera.h"
#include "run/cards/cards.h"
#include "run/hud/free_space.h"
#include "run/hud/layout.h"
#include "run/hud/lessons.h"
#include "run/hud/parts.h"
#include "run/owed.h"
#include "run/player/purse.h"
#include "run/player/slots.h"
#include "run/player/team.h"
#include "run/results/deeds.h"
#include "run/stick.h"
#include "run/trial.h"
#include "run/world/paid_chests.h"
#include "stage/world.h"

class HudTest : public RunTest {
 protected:
  // These outlive a run, so the usual values are put back for the tests that follow.
  ~HudTest() override {
    view() = {};
    set_text_size(0);
    set_language("es");
  }
  void touch(const Rect& r) {
    HudLayout layout = lay_out(*run);
    // Touches are sent in screen pixels, hence the scale.
    Vec2 at = r.centre() * layout.scale;
    send("touch_down " + std::to_string(at.x) + " " + std::to_string(at.y) + "\ntouch_up 0 0");
  }
};

TEST_F(HudTest, HasRoomForAllOnEveryScreen) {
  // The margins shrink as the interface grows: 87 becomes 73 at 1.2 and 62 at 1.4.
  const View VIEWS[] = {{1280, 720, 1, {}},
                        {2532, 1170, 1, {87, 0, 87, 39}},  // notches and round corners
                        {2532, 1170, 1.2f, {73, 0, 73, 33}},
                        {2532, 1170, 1.4f, {62, 0, 62, 28}},
                        {2532, 1170, 1.4f, {62, 0, 0, 0}},
                        {1334, 750, 1.4f, {}},
                        {2048, 1536, 1, {0, 24, 0, 20}},
                        {1280, 720, 0.6f, {}}};
  auto check = [&](const View& v, int letters, InputDevice device) {
    view() = v;
    set_text_size(letters);
    use_input_device(device);
    HudLayout l = lay_out(*run);
    SCOPED_TRACE(std::to_string(v.pixel_w) + " x " + std::to_string(v.interface_scale) +
                 ", letters " + std::to_string(letters) + ", device " +
                 std::to_string(int(device)));
    // The middle is kept clear as well, where the creature is seen.
    const Rect creature{l.size.x / 2 - 60, l.size.y / 2 - 60, 120, 100};
    std::vector<Rect> parts = {l.player, l.map,      l.items,  l.clock,  l.note,
                               l.pause,  l.counters, l.boosts, creature, l.title};
    // Goals may move buttons into the corner, which only a team uses.
    const bool has_goals = l.goals.h > 0;
    if (has_goals) parts.push_back(l.goals);
    const bool has_giant_form = saved().stats[Stat::dens_won] > 0;
    // has_goals serves as the first index: with goals the count starts at 1 and leaves the corner
    // out. The third place matters only if there is a giant form.
    for (int i = has_goals; i < THUMB_PLACES; ++i)
      if (has_giant_form || ThumbPlace(i) != ThumbPlace::third)
        parts.push_back(l.thumb[ThumbPlace(i)]);
    if (run->team) parts.insert(parts.end(), l.team.begin(), l.team.end());
    for (int slot = 0; slot < 6; ++slot) parts.push_back(l.place_of_slot(slot));

    // A tenth more, so that rounding at the very edge isn't taken for an overlap.
    const Rect safe = v.safe_area().grown(0.1f);
    for (size_t a = 0; a < parts.size(); ++a) {
      const Rect& part = parts[a];
      EXPECT_TRUE(safe.has(part.at() * l.scale)) << a;
      EXPECT_TRUE(safe.has(Vec2{part.right(), part.bottom()} * l.scale)) << a;
      for (size_t b = 0; b < a; ++b) EXPECT_FALSE(part.meets(parts[b])) << a << " " << b;
    }
    EXPECT_GE(l.boosts.h, 40) << "a row of pictures";
    // Without the giant form its place is free, and the boosts reach as far right as the goals.
    EXPECT_TRUE(has_giant_form || l.boosts.right() == l.goals.right());
    for (const Rect& button : {l.pause, l.slot, l.thumb[ThumbPlace::corner], l.team[0]})
      EXPECT_GE(std::min(button.w, button.h) * l.scale, 48);
  };
  set_language("es");
  setup.challenge = {"p", 30};  // whose goals take the most lines
  struct Case {
    Mode mode;
    int dens_won;
  };
  // With 2 sides, 8 views, 3 sizes of letters and 2 devices, the 4 cases make 384 layouts.
  for (Case c : {Case{Mode::normal, 1}, {Mode::team, 1}, {Mode::chal, 1}, {Mode::chal, 0}})
    for (int side : {0, 1}) {
      begin(c.mode);
      // Set after begin(), while lay_out() is called later and so sees it.
      change_save().stats[Stat::dens_won] = c.dens_won;
      for (int i = 0; i < 5; ++i) run->slots->all.push_back(run->slots->all[0]);
      change_save().settings.action_side = side;
      for (const View& v : VIEWS)
        for (int letters : {0, 1, 2})
          for (InputDevice device : {InputDevice::keys, InputDevice::touch})
            check(v, letters, device);
    }
}

// Also in languages whose words are longer.
TEST_F(HudTest, CutsNoMovesNameOff) {
  begin();
  for (int i = 0; i < 5; ++i) run->slots->all.push_back(run->slots->all[0]);
  std::vector<std::string_view> names;
  use_input_device(InputDevice::touch);  // whose letters are the largest
  for (int i = 0; i < MOVE_COUNT; ++i)
    for (std::string_view name : {name_of(MoveId::at(i)), evolved_name_of(MoveId::at(i))})
      names.push_back(name);
  for (const Fusion& fusion : FUSIONS) names.push_back(fusion.name);
  auto check = [&](std::string name) {
    const HudLayout l = lay_out(*run);
    const MoveName place = name_in_slot(l, l.slot, name);
    // Wrapped at the real size on the screen, and compared with the place in the same pixels.
    const TextStyle style{.size = place.letters * l.scale};
    const float high =
        float(wrap_text(style, name, place.r.w * l.scale).size()) * line_height(style);
    EXPECT_LE(high, place.r.h * l.scale + 0.1f) << name;
    // The top 20 of the slot belong to something other than the name.
    EXPECT_GE(place.r.y, l.slot.y + 20) << name;
  };
  for (const View& v : {View{1334, 750, 1, {}}, View{1688, 780, 1, {}}, View{2532, 1170, 1, {}}})
    for (int letters : {0, 1, 2})
      for (const Language& language : LANGUAGES) {
        if (!is_translated(language.code)) continue;
        view() = v;
        set_text_size(letters);
        set_language(language.code);
        for (std::string_view name : names) {
          std::string longer(t(name));
          check(longer);
          // Doubles every second character if it is a letter, so "Corro" becomes "Coorrro", to
          // stand for a longer language. Going backwards keeps the positions still to come from
          // shifting.
          for (size_t at = longer.size(); at > 0; --at)
            if (at % 2 == 0 && std::isalpha(uint8_t(longer[at - 1])))
              longer.insert(at - 1, 1, longer[at - 1]);
          check(longer);
        }
      }
}

TEST(MoveNames, AreLargeInScriptsOfManyDots) {
  set_faces({"fonts/PixelifySansFix.ttf", "fonts/NotoCJK_ja.otf"});
  const Rect slot{0, 0, 96, 76};
  const float latin = name_in_slot(HudLayout(), slot, "Corro de Brasas").letters;
  for (const char* name : {"火の輪", "焚き火の夜の踊り"})
    EXPECT_GT(name_in_slot(HudLayout(), slot, name).letters, latin) << name;
}

TEST(FreeSpaceTest, MovesWhoComesLaterAsLittleAsPossible) {
  FreeSpace space({0, 0, 200, 100});
  const Rect wish{20, 20, 40, 10};
  EXPECT_EQ(space.find(wish, 1), wish);
  space.take({0, 0, 100, 25});
  // The wish overlaps the taken part by 5, and going down 5 is shorter than going 80 to the right.
  // Touching edges are allowed.
  EXPECT_EQ(space.find(wish, 50), (Rect{20, 25, 40, 10}));
  space.take({10, 25, 80, 75});
  // The nearest gap is now at 90, 25, which is 70 to the right and 5 down and so beyond the 50
  // allowed. Without a limit it is found.
  EXPECT_EQ(space.find(wish, 50), std::nullopt);
  EXPECT_EQ(space.find(wish, INFINITY), (Rect{90, 25, 40, 10}));
  EXPECT_EQ(space.find({150, 95, 40, 10}, 50), (Rect{150, 90, 40, 10})) << "all of it is in sight";
  // To the right only 100 are free in width, so 120 fit nowhere, however far it may move.
  EXPECT_EQ(space.find({0, 0, 120, 80}, INFINITY), std::nullopt);
}

TEST_F(HudTest, ShowsAFewTimesHowToChangeTheMove) {
  begin();
  // As if the player had walked enough already, so that no lesson on walking comes first.
  run->hud->walked = 1000;
  run->slots->all.push_back({&new_move(*run, "water-nova")});
  // Tells for how long the lesson was in sight during these seconds. A new enemy replaces a fallen
  // one, so that there is always somebody to fight.
  auto shown = [&](int seconds) {
    const float before = run->hud->lesson_t;
    for (int i = 0; i < 10 * seconds; ++i) {
      if (run->enemies->alive.alive() == 0) dummy({200, 0});
      play(0.1f);
    }
    return run->hud->lesson_t - before;
  };
  owe(*run, Choice::level);
  open_offer(*run);
  play(10);  // the lesson waits while the cards are read
  run->cards->offer = {};
  EXPECT_NEAR(shown(10), 6, 1);
  EXPECT_NEAR(shown(200), 18, 1);
  run->slots->all.push_back({&new_move(*run, "grass-glaive")});
  // 6 + 18 = 24 seconds are all there is; a further move doesn't start the lesson anew.
  EXPECT_EQ(shown(20), 0);
}

TEST_F(HudTest, AnswersToTheThumb) {
  for (int number : {10, 11, 12}) add_owned(number);
  // Ownership and team have to be in the save before the run begins with them.
  change_save().team = {10, 11, 12};
  begin(Mode::team);
  run->slots->all.push_back({&new_move(*run, "water-nova")});
  touch(lay_out(*run).place_of_slot(1));
  EXPECT_EQ(run->slots->active, 1);
  touch(lay_out(*run).team[2]);
  EXPECT_EQ(run->team->active, 2);
  EXPECT_LT(run->stick->finger, 0);  // a button is no stick
  touch(lay_out(*run).pause);
  EXPECT_TRUE(run->paused);
}

TEST_F(HudTest, KeepsLostHealthInSightForAMoment) {
  begin();
  play(0.1f);
  hurt_player(*run, {40});
  play(0.2f);
  // The old share waits at first, then sinks and reaches the real one, 0.6, within 0.75 seconds of
  // the hit.
  EXPECT_FLOAT_EQ(run->hud->share_before, 1);
  play(0.25f);
  EXPECT_GT(run->hud->share_before, 0.65f);
  EXPECT_LT(run->hud->share_before, 0.95f);
  play(0.3f);
  EXPECT_FLOAT_EQ(run->hud->share_before, float(player().health.share()));
  // The share falls here too, but that mustn't look like a blow, so the count of hits stays at 1.
  replace_health(*run, 0.1, 80);  // by another creature, which hasn't been hit
  play(0.1f);
  EXPECT_EQ(run->hud->hit_count, 1);
}

TEST_F(HudTest, TellsOfOtherMovesWhenOneAloneIsTooWeak) {
  change_save().stats[Stat::runs] = 9;  // the player is no newcomer
  begin();
  learn(*run, new_move(*run, "water-nova"));
  dummy({150, 0}).health.begin(1e9);
  auto teaches_after = [&](float seconds) {
    play(seconds);
    return teaches_to_switch(*run);
  };
  EXPECT_FALSE(teaches_after(10));
  EXPECT_TRUE(teaches_after(5));
  // A felled creature shows that the move is strong enough and starts the wait over, so 10 seconds
  // are too few again.
  happened(*run, Deed::creature_felled);
  EXPECT_FALSE(teaches_after(10));
  // Switches there and back with a frame in between, since the display has to see each change.
  // Otherwise the next 5 seconds would complete the 15 and bring the lesson back.
  for (int slot : {1, 0}) {
    run->slots->active = slot;
    play(0.1f);
  }
  EXPECT_FALSE(teaches_after(5));  // not shown once it is learned
}

TEST_F(HudTest, TellsAtOnceWhenTheChosenMoveNeverAttacks) {
  change_save().stats[Stat::runs] = 9;  // the player is no newcomer
  begin();
  learn(*run, new_move(*run, "normal-might-stance"));
  dummy({150, 0}).health.begin(1e9);
  play(14);
  EXPECT_FALSE(teaches_to_switch(*run)) << "the other one would be no help";
  run->hud->felled.since = 0;
  // The second slot holds the stance that was just learned, so the first move would now be a help
  // and 4 seconds are enough.
  run->slots->active = 1;
  play(4);
  EXPECT_TRUE(teaches_to_switch(*run));
}

TEST_F(HudTest, ClockHidesNoBoss) {
  begin();
  view() = {1280, 720, 1, {}};
  for (bool boss : {true, false}) {
    Enemy& enemy = dummy({}, Type::normal, Type::none, boss);
    EXPECT_EQ(clock_fade(*run, lay_out(*run)), 1);
    float clearest = 1;
    // Moves the enemy up from the player in steps of 10 so that it passes behind the clock, and
    // keeps the lowest value met on the way.
    for (float up = 0; up < 400; up += 10) {
      enemy.body.at = player().body.at - Vec2{0, up};
      clearest = std::min(clearest, clock_fade(*run, lay_out(*run)));
    }
    EXPECT_EQ(clearest < 0.5f, boss);
    // The boss must be gone before the round with a common enemy.
    run->enemies->alive.clear();
  }
}

TEST_F(HudTest, TurnsToWhoeverComesWithoutLosingThePlayer) {
  begin();
  const Vec2 middle = on_screen(*run, player().body.at);
  for (float way = 0; way < TAU; way += PI / 4) {
    pan_toward(*run, player().body.at + from_angle(way) * 500, 1);
    play(0.6f);
    const Vec2 seen = on_screen(*run, player().body.at), shift = seen - middle;
    // The player has to appear shifted against the direction looked to, by more than 50 pixels,
    // yet still within the free part of the screen.
    EXPECT_LT(dot(shift, from_angle(way)), -50) << "there is more to see on that side";
    EXPECT_TRUE(lay_out(*run).free.has(seen / lay_out(*run).scale)) << way;
    // A sudden jump of 300 must not show: the camera goes along and keeps the shift.
    player().body.at += from_angle(way) * 300;
    play(0.02f);
    EXPECT_LT(distance(on_screen(*run, player().body.at), seen), 5);
    // Gives the camera time to come back, as each direction is compared with the same middle.
    play(1);
  }
}

TEST_F(HudTest, NamesWhatItPointsToOnlyAtFirst) {
  begin();
  const Mark rift{.at = player().body.at + Vec2{0, 10 * TILE},
                  .reach = Mark::edge,
                  .sign = &icon("rift"),
                  .text = fill("a rift"),
                  .left = 40};
  run->hud->marks = {rift};
  EXPECT_EQ(words_of(*run, rift, false), "a rift");
  // After 4 seconds in sight the name gives way to the distance, where ten tiles are 10 m.
  for (int i = 0; i < 40; ++i) update_pointers(*run->hud, 0.1f);
  EXPECT_EQ(words_of(*run, rift, false), "10 m");
  EXPECT_EQ(words_of(*run, rift, true), "");
  Mark closing = rift;
  // The time left appears only when it is short; with 40 seconds there was none.
  closing.left = 9.5f;
  EXPECT_EQ(words_of(*run, closing, false), "10 m · 10 s");
  run->hud->marks.clear();
  // An update without the mark makes the display forget that it was named.
  update_pointers(*run->hud, 0.1f);
  EXPECT_EQ(words_of(*run, rift, false), "a rift") << "another one has opened";
}

TEST_F(HudTest, PointsOnlyToTheNearestBosses) {
  begin();
  for (int i = 1; i <= 9; ++i) dummy({float(100 * i), 0}, Type::normal, Type::none, true);
  std::vector<Mark> marks;
  mark_all_else(*run, marks);
  for (const Mark& mark : marks)
    EXPECT_EQ(mark.reach == Mark::edge, mark.at.x - player().body.at.x < 350);
  EXPECT_EQ(marks.size(), 9u);
}

TEST_F(HudTest, SellsTheChestBeforeThePlayer) {
  begin();
  Prop* chest = nullptr;
  run->world->props.each([&](Prop& prop) {
    if (prop.kind == PropKind::chest) chest = &prop;
  });
  ASSERT_TRUE(chest);
  chest->chest = Chest::paid;
  player().body.at = chest->at + Vec2{30, 0};
  play(0.02f);
  ASSERT_TRUE(run->hud->prompt);
  EXPECT_EQ(run->hud->prompt->label, "20");

  // One coin short of the price, so the key must neither open the chest nor take anything.
  run->purse->coins = 19;
  send("key_down Space");
  EXPECT_FALSE(chest->used);
  run->purse->coins = 30;
  run->purse->spheres = MAX_SPHERES;  // so that it holds a level
  touch(lay_out(*run).thumb[ThumbPlace::inner]);
  // 30 - 20 = 10, after which the next chest costs more, 35.
  EXPECT_EQ(run->purse->coins, 10);
  EXPECT_EQ(player().level, 2);
  EXPECT_EQ(paid_cost(*run), 35);
  play(0.02f);
  EXPECT_FALSE(run->hud->prompt);
}

TEST_F(HudTest, RemembersTheGroundThatWasSeen) {
  Ground ground(3);
  ExploredMap map;
  update_explored_map(map, ground, {});
  auto colour = [&](Tile tile) {
    // The picture has the map's middle tile at its centre, so a tile is found by its offset from
    // there plus half the width.
    Tile off{tile.x - map.middle.x + ExploredMap::TILES / 2,
             tile.y - map.middle.y + ExploredMap::TILES / 2};
    return map.picture.pixels().at(off.x * ExploredMap::PIXELS_PER_TILE,
                                   off.y * ExploredMap::PIXELS_PER_TILE);
  };
  const Rgba unknown = colour({SIGHT_RADIUS + 4, 0}), start = colour({0, 0});
  EXPECT_NE(unknown, start);
  // Walks 20 tiles sideways, which brings the tile to the right into sight but not the one below
  // the start.
  for (int x = 1; x <= 20; ++x) update_explored_map(map, ground, {float(x) * TILE, 0});
  EXPECT_NE(colour({SIGHT_RADIUS + 4, 0}), unknown);
  EXPECT_EQ(colour({0, 0}), start);
  EXPECT_EQ(colour({0, SIGHT_RADIUS + 4}), unknown);

  // A picture that moved along is the same as a new one.
  ExploredMap fresh;
  // Only the memory of what was seen is copied, so the picture has to be painted from nothing.
  fresh.seen = map.seen;
  update_explored_map(fresh, ground, {20 * TILE, 0});
  EXPECT_EQ(fresh.picture.pixels().data, map.picture.pixels().data);

  ground.set_biome(4, true);
  // A changed ground need not show at once; the map gets as many updates as it has tiles across to
  // repaint itself. What was never seen must stay hidden even then.
  for (int i = 0; i < ExploredMap::TILES; ++i) update_explored_map(map, ground, {20 * TILE, 0});
  EXPECT_NE(colour({0, 0}), start);
  EXPECT_EQ(colour({0, SIGHT_RADIUS + 4}), unknown);
}

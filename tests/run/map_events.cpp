/*
 * Checks when map events come and in which modes, which of them hold others up, what the minimap
 * shows beside a boss and where events find ground. For the first three, wait_for gives the run a
 * fresh event state in which a single event is due. Time is then driven through update_map_events,
 * either in steps along the run's clock or by comes_now, which cuts the wait short. The run itself
 * stays the same between cases, so its clock has to be set by the test.
 */
#include "run/events/map_events.h"

#include "run/events/labs.h"
#include "run/events/meteor.h"
#include "run/events/rifts.h"
#include "run/events/secrets.h"
#include "run/events/supplies.h"
#include "run/marks.h"
#include "run/trial.h"
#include "stage/world.h"

namespace {

using enum MapEvent;

struct MapEventsTest : RunTest {
  static constexpr float NEVER = 1e9f;

  // As if nothing had come yet, and only this one would.
  void wait_for(MapEvent event) {
    // A boss left by the case before would hold every event back.
    run->enemies->alive.clear();
    run->map_events = std::make_unique<MapEvents>();
    MapEvents& events = *run->map_events;
    // The wait drawn for a new run is kept, as its range is what the first test measures.
    float first = events.waits[event];
    events.waits.fill(NEVER);
    events.waits[event] = first;
    // Rifts and supplies have timers of their own besides the common waits, so these must be
    // stopped separately.
    if (event != rift) events.rifts->next_t = NEVER;
    if (event != supplies) events.supplies->waits.fill(NEVER);
    events.meteors->in_this_run = true;  // few runs have any
    events.labs->here = Labs::some;
  }
  bool came(MapEvent event) {
    // A secret is known by what lies in its list, the other events by is_on.
    return event == secret ? !run->map_events->secrets->all.empty() : is_on(*run, event);
  }
  // Its time has come. There may be no place for it at once.
  bool comes_now(MapEvent event) {
    // The wait is zeroed before each try, as a failed one may have set it anew. If nine tries
    // bring nothing, the event counts as held up.
    for (int i = 0; i < 9 && !came(event); ++i) {
      (event == supplies ? run->map_events->supplies->waits.back()
                         : run->map_events->waits[event]) = 0;
      update_map_events(*run, 0.01f);
    }
    return came(event);
  }
};

TEST_F(MapEventsTest, ComeInTheirMinuteWhereTheyBelong) {
  constexpr EnumSet<Mode> NORMAL{Mode::normal},
      WILD{Mode::normal, Mode::type, Mode::daily, Mode::coop},
      RIFTS{Mode::normal, Mode::type,  Mode::daily, Mode::coop,
            Mode::rifts,  Mode::party, Mode::team,  Mode::chal},
      ALL{Mode::normal, Mode::type, Mode::daily, Mode::coop, Mode::rifts,
          Mode::party,  Mode::team, Mode::chal,  Mode::rush, Mode::tower};
  struct Case {
    // The event may come from the first second to the last, both included, and only in these
    // modes.
    MapEvent event;
    float from, until;  // seconds
    EnumSet<Mode> modes;
  };
  const Case CASES[] = {{merchant, 210, 270, WILD}, {rescue, 200, 260, WILD},
                        {alpha, 360, 420, WILD},    {cave, 240, 300, WILD},
                        {invasion, 420, 480, WILD}, {secret, 150, 210, WILD},
                        {meteor, 420, 480, NORMAL}, {lab, 360, 420, NORMAL},
                        {rift, 75, 240, RIFTS},     {supplies, 150, 390, ALL}};
  setup.challenge.id = 66;  // any; without one its mode is an ordinary run
  for (int mode = 0; mode < MODE_COUNT; ++mode) {
    begin(Mode(mode));
    run->director->done.fill(true);  // one of them is the first rift
    for (const Case& c : CASES) {
      SCOPED_TRACE(std::string(id_of(Mode(mode))) + " " + std::to_string(int(c.event)));
      wait_for(c.event);
      // The clock moves on after each update and so equals the time handed out: 42 steps make 210,
      // the earliest moment for the merchant. The loop ends at 500, past the latest window, so
      // what hasn't come by then doesn't belong to the mode.
      constexpr float STEP = 5;
      for (run->run_time = 0; run->run_time < 500 && !came(c.event); run->run_time += STEP)
        update_map_events(*run, STEP);
      EXPECT_EQ(came(c.event), c.modes.has(Mode(mode)));
      if (!came(c.event)) continue;
      EXPECT_GE(run->run_time, c.from);
      EXPECT_LE(run->run_time, c.until);
    }
  }
}

TEST_F(MapEventsTest, WaitForEachOther) {
  struct Case {
    MapEvent on;
    EnumSet<MapEvent> waiting;
  };
  // While the first event is on, those in its set stay away and the others tried below must come.
  // This isn't mutual: a rescue waits for the merchant, but the merchant comes during a rescue.
  const Case CASES[] = {{supplies, {merchant, rescue, alpha, cave, invasion, meteor}},
                        {merchant, {rescue, alpha, cave, invasion}},
                        {rescue, {alpha, cave, invasion, meteor, lab}},
                        {alpha, {cave, invasion, meteor, lab}},
                        {cave, {invasion, meteor, lab}},
                        {invasion, {cave, meteor, lab, secret}},
                        {meteor, {lab}},
                        {lab, {meteor}}};
  begin();
  // Later than every window of the test above, so no event is held back for being early.
  run->run_time = 600;
  for (const Case& c : CASES)
    for (MapEvent other : {merchant, rescue, alpha, cave, invasion, meteor, lab, secret}) {
      if (other == c.on) continue;
      SCOPED_TRACE(std::to_string(int(other)) + " during " + std::to_string(int(c.on)));
      // Set up anew for each pair, or the event tried before would still be on and hold up the
      // next.
      wait_for(c.on);
      ASSERT_TRUE(comes_now(c.on));
      EXPECT_EQ(comes_now(other), !c.waiting.has(other));
    }

  for (int i = 0; i < MAP_EVENT_COUNT; ++i) {
    wait_for(MapEvent(i));
    dummy({300, 0}, Type::normal, Type::none, true);  // a boss comes before all
    EXPECT_FALSE(comes_now(MapEvent(i))) << i;
  }
}

TEST_F(MapEventsTest, WaitOnTheMinimapWhileABossLives) {
  begin();
  run->run_time = 600;
  // Collects the marks afresh on each call, so the counts before and after the boss can be
  // compared.
  auto marks = [&] {
    std::vector<Mark> all;
    mark_all_else(*run, all);
    return all;
  };
  for (MapEvent event : {supplies, merchant, rescue, alpha, cave, meteor, lab}) {
    SCOPED_TRACE(int(event));
    wait_for(event);
    ASSERT_TRUE(comes_now(event));
    play(2.5f);  // the merchant has to arrive
    const size_t before = marks().size();
    EXPECT_GE(before, 1u);
    dummy({600, 0}, Type::normal, Type::none, true);
    play(0.5f);
    // The event keeps its mark and the boss adds one. Only the boss's may have the reach of the
    // edge, which the next line checks.
    EXPECT_EQ(marks().size(), before + 1);
    EXPECT_EQ(std::ranges::count(marks(), Mark::edge, &Mark::reach), 1) << "only the boss";
  }
}

TEST_F(MapEventsTest, FindDryFreeGroundAwayFromAllThatIsFound) {
  begin();
  int found = 0;
  // Each search may fail and give nothing. Such tries are skipped, and the count at the end makes
  // sure that more than 150 of 200 succeed, so the checks inside really ran.
  for (int i = 0; i < 200; ++i) {
    std::optional<Vec2> at = find_event_spot(*run, 300, 460);
    if (!at) continue;
    ++found;
    float far = distance(*at, player().body.at);
    // One unit of room on either side of 300 and 460 for rounding.
    EXPECT_TRUE(far > 299 && far < 461) << far;
    EXPECT_FALSE(run->world->is_blocked(*at, 26));
    run->world->props.each([&](const Prop& prop) {
      // Ordinary props may be nearer; the 110 hold for special ones only.
      EXPECT_TRUE(!prop.is_special() || distance(prop.at, *at) >= 110);
    });
  }
  EXPECT_GT(found, 150);
}

}  // namespace

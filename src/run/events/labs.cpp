/*
 * Runs the abandoned laboratories from their appearance to their despawning. open_labs rolls once
 * whether the run has any, then places three houses or none. update_labs lets the player enter one
 * with either the SEARCH or the CHAMBER callbacks, and came_out writes the result back to the Lab
 * that `entered` names. When all papers are found, the last house becomes the boss's chamber or
 * everything fades. While fade_t is positive nobody can enter, and at its end `all` is emptied.
 */
#include "run/events/labs.h"

#include "kit/language.h"
#include "run/camera.h"
#include "run/enemies/spawner.h"
#include "run/events/lab_boss.h"
#include "run/events/map_events.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/lab.h"
#include "stage/particles.h"
#include "stage/scenery.h"
#include "stage/world.h"

namespace {

constexpr float LAB_RUN_CHANCE = 0.1f;
constexpr float EARLIEST = 360, LATEST = 660;  // seconds of a run
constexpr float NEAREST = 420, FARTHEST = 820, MIN_SPACING = 320, LAB_RADIUS = 60;  // pixels
constexpr size_t LAB_COUNT = 3;
// From the threshold to the player's feet: a shut laboratory opens again outside the second one.
constexpr float ENTRY_RADIUS = 56, REOPENING_RADIUS = 76;
// Added to the player's position before measuring to the threshold. At the same x, a player at
// lab.at + (0, 22) is 56 pixels away and enters; beyond lab.at + (0, 42) the distance passes 76
// and the door reopens.
constexpr Vec2 FEET{0, 34};
constexpr Rect WALLS{-125, -112, 250, 86}, CLEARED_AREA{-155, -130, 310, 170};
constexpr float FADE_SECONDS = 8;
constexpr float BOSS_CHANCE = 0.7f;
constexpr Colour PAPER{0xffe9a8}, VIOLET{0xc26bff};

// Waking the boss makes a searched laboratory count as unfinished again, so it can be entered and
// is marked, though its papers stay found.
bool is_over(const Lab& lab) {
  return !lab.chamber && lab.found >= PAPERS_IN_LAB;
}

int papers_found(const Labs& labs) {
  int sum = 0;
  for (const Lab& lab : labs.all) sum += lab.found;
  return sum;
}

LabHouse look_of(const Labs& labs, const Lab& lab) {
  if (labs.fade_t > 0 || is_over(lab)) return LabHouse::empty;
  return lab.chamber ? LabHouse::chamber : LabHouse::calls;
}

// Replaces the room to suit the present `chamber` and `found`, so call it after changing either.
// The lab must be an element of labs->all, since its number comes from its address.
void furnish(Run& run, Lab& lab) {
  int number = int(&lab - run.map_events->labs->all.data());
  lab.room = std::make_shared<Room>(
      lab.chamber ? make_chamber() : make_lab(number, PAPERS_IN_LAB - lab.found, run.rng));
}

// --- Inside

void begin_search(Run& run) {
  // end_search adds this to the laboratory's own count, so papers of an earlier visit must not
  // remain in it.
  run.map_events->labs->found = 0;
  say(run, t("Laboratorio abandonado: busca las notas de investigación."), 3);
  play(Sfx::rift);
}

void take_papers(Run& run, Room& room) {
  constexpr float REACH = 36;
  Labs& labs = *run.map_events->labs;
  for (Beacon& paper : papers(room)) {
    if (!paper.lit || distance(paper.at, player_at(run)) > REACH) continue;
    paper.lit = false;
    ++labs.found;
    run.particles->burst(paper.at, PAPER, 18, 140);
    play(Sfx::shinyGet);
    // Papers of this visit reach Lab::found only in end_search, so both are summed: one laboratory
    // emptied and one paper here show 2 + 1 = 3 of 6.
    say(run, fill(t("Nota de investigación %d/6"), papers_found(labs) + labs.found), 2.4f);
  }
}

void search(Run& run, float) {
  Room& room = *run.visit->room;
  if (run.visit->stage != Visit::active) return;
  take_papers(run, room);
  if (papers_left(room) == 0 && !is_exit_lit(room)) {
    light_exit(room);
    say(run, t("Laboratorio explorado. Sal por la puerta."));
  }
  if (is_at_exit(room, player_at(run))) win_visit(run, 0.4f);
}

void finish(Run& run) {
  run.map_events->labs->fade_t = FADE_SECONDS;
}

// Reached once all three are over. With a chance of 0.7 the last one in the list, not the one just
// left, becomes the chamber; otherwise a reward drops and the fade begins.
void put_papers_together(Run& run) {
  Labs& labs = *run.map_events->labs;
  const bool wakes = run.rng.chance(BOSS_CHANCE);
  headline(run,
           {.title = std::string(t("¡Notas completas!")),
            .line = std::string(
                wakes ? t("¡Un experimento oculto se ha reactivado! Vuelve al último laboratorio.")
                      : t("Los laboratorios estaban vacíos… esta vez no había nada más.")),
            .colour = VIOLET,
            .seconds = 5.5f,
            .banner = picture_id("assets/world/lab/dialog.png")});
  if (wakes) {
    Lab& last = labs.all.back();
    last.chamber = true;
    return furnish(run, last);
  }
  drop(run, PickupKind::ticket, player_at(run));
  scatter(run, PickupKind::coin, player_at(run), 30, 5, {60, 40});
  finish(run);
}

void end_search(Run& run, bool) {
  Labs& labs = *run.map_events->labs;
  Lab& lab = labs.all[labs.entered];
  lab.found += labs.found;
  // Without this, a player who comes out within ENTRY_RADIUS would be taken straight back in.
  lab.shut = true;
  if (!is_over(lab)) furnish(run, lab);
  if (std::all_of(labs.all.begin(), labs.all.end(), is_over)) put_papers_together(run);
}

void mark_beacons(const Run& run, std::vector<Mark>& marks) {
  for (const Beacon& beacon : run.visit->room->beacons)
    if (beacon.lit) marks.push_back({.at = beacon.at, .sign = &icon("book"), .pulses = true});
}

constexpr Interior SEARCH{.expulsion_text = "La cueva os ha expulsado…",
                          .begin = begin_search,
                          .update = search,
                          .came_out = end_search,
                          .mark = mark_beacons};

// A beaten or vanished boss starts the fade. Otherwise the chamber gets a new room and can be
// tried again after the player has walked away.
void end_chamber(Run& run, bool) {
  Labs& labs = *run.map_events->labs;
  if (is_chamber_over(run)) return finish(run);
  Lab& lab = labs.all[labs.entered];
  lab.shut = true;
  furnish(run, lab);
}

constexpr Interior CHAMBER{.expulsion_text = "La cueva os ha expulsado…",
                           .begin = begin_chamber,
                           .update = update_chamber,
                           .came_out = end_chamber,
                           .draw = draw_chamber,
                           .mark = mark_beacons};

// Being far enough to lift `shut` is too far to enter, so going back in takes a new approach. The
// room is prepared from 820 pixels on, well before the door is reached.
void enter_when_close(Run& run, size_t number) {
  Labs& labs = *run.map_events->labs;
  Lab& lab = labs.all[number];
  float far = distance(player_at(run) + FEET, lab.at);
  if (far > REOPENING_RADIUS) lab.shut = false;
  if (far < FARTHEST) prepare(*lab.room);
  if (lab.shut || is_over(lab) || far > ENTRY_RADIUS || boss_alive(run) || !can_enter(run)) return;
  labs.entered = number;
  enter(run, lab.chamber ? CHAMBER : SEARCH, lab.room, LAB_ENTRY);
}

// Places all three laboratories, the first one at the given position if there is one.
bool place_labs(Run& run) {
  constexpr int TRIES = 24;
  std::vector<Lab>& all = run.map_events->labs->all;
  auto is_apart = [&](Vec2 at) {
    return std::all_of(all.begin(), all.end(),
                       [&](const Lab& lab) { return distance(lab.at, at) >= MIN_SPACING; });
  };
  for (int tries = 0; all.size() < LAB_COUNT && tries < TRIES * int(LAB_COUNT); ++tries) {
    std::optional<Vec2> at = find_event_spot(run, NEAREST, FARTHEST, 1);
    // find_event_spot tests only 26 pixels around the spot, too little for a house, and keeps
    // laboratories just 110 + 60 = 170 pixels apart, hence the two further tests.
    if (at && is_apart(*at) && !blocked(run, *at, LAB_RADIUS)) all.push_back({.at = *at});
  }
  // All or none: the texts count to 3 laboratories and 6 papers, which fewer houses could not
  // fill.
  if (all.size() < LAB_COUNT) all.clear();
  for (Lab& lab : all) {
    furnish(run, lab);
    run.world->clear(CLEARED_AREA.moved(lab.at));
  }
  return !all.empty();
}

}  // namespace

Labs::Labs() = default;
Labs::~Labs() = default;

// The roll is made at the first try and kept, so later tries don't raise the chance. If placing
// fails, `here` stays at some, and schedule tries again after 20 seconds.
bool open_labs(Run& run) {
  Labs& labs = *run.map_events->labs;
  if (labs.here == Labs::unknown) {
    labs.here = run.rng.chance(LAB_RUN_CHANCE) ? Labs::some : Labs::none;
    labs.earliest = double(run.rng.range(EARLIEST, LATEST));
  }
  if (labs.here == Labs::none || run.run_time < labs.earliest || !place_labs(run)) return false;
  labs.here = Labs::none;  // only once in a run
  say(run, t("¡Laboratorios abandonados detectados! Busca las notas de investigación."), 3.6f);
  play(Sfx::rift);
  return true;
}

void bring_labs(Run& run) {
  constexpr Vec2 AHEAD{0, -190};
  Labs& labs = *run.map_events->labs;
  labs.here = Labs::some;
  labs.earliest = 0;
  if (!open_labs(run)) return;
  labs.all.front().at = free_spot(run, player_at(run) + AHEAD, LAB_RADIUS);
  run.world->clear(CLEARED_AREA.moved(labs.all.front().at));
}

// Builds the state that a finished search leaves behind. The boss belongs to the last laboratory,
// but bring_labs put the first one near the player, so they swap places; the ground at both is
// already cleared.
void bring_chamber(Run& run) {
  bring_labs(run);
  Labs& labs = *run.map_events->labs;
  if (labs.all.empty()) return;
  for (Lab& lab : labs.all) lab.found = PAPERS_IN_LAB;
  std::swap(labs.all.front().at, labs.all.back().at);
  labs.all.back().chamber = true;
  furnish(run, labs.all.back());
}

bool are_labs_here(const Run& run) {
  return !run.map_events->labs->all.empty();
}

// Until the fade ends and the list is emptied, are_labs_here stays true, so an event that excludes
// lab, such as the meteor, still waits.
void update_labs(Run& run, float dt) {
  Labs& labs = *run.map_events->labs;
  if (labs.fade_t > 0) {
    if ((labs.fade_t -= dt) <= 0) labs.all.clear();
    return;
  }
  for (size_t i = 0; i < labs.all.size(); ++i) enter_when_close(run, i);
}

void draw_labs(Canvas& canvas, const Run& run) {
  const Labs& labs = *run.map_events->labs;
  Rect seen = in_sight(run).grown(250);
  for (size_t i = 0; i < labs.all.size(); ++i)
    if (seen.has(labs.all[i].at))
      draw_lab_house(canvas, labs.all[i].at, int(i), look_of(labs, labs.all[i]),
                     float(run.run_time));
}

// A house is in front of the creature if its threshold, less LAB_DEPTH, still has the larger y.
void draw_labs_before(Canvas& canvas, const Run& run, const Creature& behind) {
  const Labs& labs = *run.map_events->labs;
  for (size_t i = 0; i < labs.all.size(); ++i)
    if (labs.all[i].at.y - LAB_DEPTH > behind.at.y)
      draw_veiled(canvas, behind, [&] {
        draw_lab_walls(canvas, labs.all[i].at, int(i), look_of(labs, labs.all[i]));
      });
}

bool has_lab_near(const Run& run, Vec2 at, float far) {
  const std::vector<Lab>& all = run.map_events->labs->all;
  return std::any_of(all.begin(), all.end(),
                     [&](const Lab& lab) { return distance(lab.at, at) < far + LAB_RADIUS; });
}

Vec2 push_from_labs(const Run& run, Vec2 at, float radius) {
  for (const Lab& lab : run.map_events->labs->all) at = push_rect(at, radius, WALLS.moved(lab.at));
  return at;
}

// Marks one laboratory, the nearest that isn't over. Once a chamber is woken the other two are
// over, so the mark leads to it.
void mark_labs(const Run& run, std::vector<Mark>& marks) {
  const Labs& labs = *run.map_events->labs;
  if (labs.all.empty() || labs.fade_t > 0) return;
  const Lab* nearest = nullptr;
  auto far = [&](const Lab& lab) { return distance(lab.at, player_at(run)); };
  for (const Lab& lab : labs.all)
    if (!is_over(lab) && (!nearest || far(lab) < far(*nearest))) nearest = &lab;
  if (!nearest) return;
  int number = int(nearest - labs.all.data()) + 1;
  marks.push_back({.at = nearest->at,
                   .reach = Mark::edge,
                   .colour = nearest->chamber ? VIOLET : PAPER,
                   .sign = &icon("book"),
                   .text = nearest->chamber
                               ? fill("%s", t("Cámara reactivada"))
                               : fill(t("Laboratorio %d/3  %d/6"), number, papers_found(labs)),
                   .arrow = 200,
                   .pulses = !nearest->shut});
}

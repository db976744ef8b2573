/*
 * Shows one creature in detail: a portrait walking in a meadow, its name, the facts about it and a
 * button to choose it. The constructor builds the fixed parts and gives the others functions that
 * fill them from species_. show() changes the species, and refill() updates the portrait and runs
 * those functions again. step() animates the portrait, and walk() lets the player read and move
 * through the parts without a pointer. For a creature that isn't owned, the portrait is a
 * silhouette and the facts say where to get it.
 */
#include "menu/dex_detail.h"

#include <algorithm>
#include <cmath>

#include "content/abilities.h"
#include "content/rarities.h"
#include "content/super_moves.h"
#include "engine/ui/scroll.h"
#include "engine/ui/values.h"
#include "engine/utf8.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "menu/dex_list.h"
#include "menu/meadow.h"
#include "menu/menu.h"
#include "menu/signs.h"
#include "progress/collection.h"
#include "progress/move_choices.h"
#include "progress/save.h"
#include "progress/super_moves.h"

namespace {

// Where the screen is low, the portrait leaves the facts their room.
constexpr float PORTRAIT_HEIGHT = 230, HEIGHT_BELOW_PORTRAIT = 490, NARROW_HEIGHT_BELOW = 502;
constexpr Colour HEALTH_COLOUR{0xff6b7a}, SPEED_COLOUR{0x6bd66b}, ATTACK_COLOUR{0xffb86b};

// The values start at 1, so the bars never divide by zero.
struct MaxStats {
  float health = 1, speed = 1, attack = 1;
};

// Looks through all species once, at the first call, and keeps the result. A bar shows a share of
// the best value: a health of 60 fills half of it where the highest is 120.
const MaxStats& max_stats() {
  static const MaxStats found = [] {
    MaxStats max_stats;
    for (const Species& s : all_species()) {
      max_stats.health = std::max(max_stats.health, s.health);
      max_stats.speed = std::max(max_stats.speed, s.speed);
      max_stats.attack = std::max(max_stats.attack, s.attack);
    }
    return max_stats;
  }();
  return found;
}

Control& fact(Control& in) {
  return column(in, 2).look(theme().panel).pad(12, 6);
}

// Returns the label and not the line, so callers can colour or wrap the text. The icon has a stack
// of its own and keeps its size while the label grows.
Control& line_with_icon(Control& in, const Icon& icon, const Caption& text, float size = 32) {
  Control& line = row(in, 10);
  with_icon(stack(line), icon, size).anchor(FILL, 0.5f);
  return label(line, text, 20).anchor(FILL, 0.5f).grow();
}

// Adds four cells to a table with four columns, so each call makes exactly one row. A cell more or
// less would shift the rows after it.
void stat_bar(Control& in, const char* sign, const Caption& name, float part, Colour colour,
              const Caption& value) {
  with_icon(stack(in), icon(sign), 16).anchor(FILL, 0.5f);
  label(in, name, 20).anchor(FILL, 0.5f);
  bar(in, part, colour).anchor(FILL, 0.5f).grow();
  label(in, value, 20).raw().align(Align::right).anchor(FILL, 0.5f);
}

}  // namespace

Control& heart(Control& in, int species, float size) {
  return drawn(in,
               [species, size](Canvas& canvas, const Rect& r) {
                 constexpr Colour FAVOURITE_TINT{1, 1, 1}, OTHER_TINT{0.25f, 0.32f, 0.55f, 0.9f};
                 // Read while drawing, so the tint follows a press without a refill.
                 bool loved = saved().favourites.contains(species);
                 draw_icon(canvas, icon("heart"), r.centre(), size,
                           loved ? FAVOURITE_TINT : OTHER_TINT);
               })
      .press([species] {
        std::set<int>& loved = change_save().favourites;
        // A toggle: erase() returns 0 if the creature wasn't a favourite, and then it is added.
        if (!loved.erase(species)) loved.insert(species);
        play(Sfx::click);
      })
      .quiet()
      .least(48, 48);
}

// Starts with the selected creature, so species_ is never null. The functions given to the
// controls keep a pointer to this object, which must therefore stay in place while they exist.
DexDetail::DexDetail(Menu& menu, Control& in, DexDetailExits exits)
    : menu_(menu), exits_(std::move(exits)), species_(&selected_species()) {
  scene_ = &stack(in);
  Control& scene = *scene_;
  // Asks through species_ instead of taking a colour, so the meadow can follow show().
  meadow(scene, [this] { return colour_of(species_->types[0]); });
  preview_ = &preview(scene, *species_);
  with_icon(stack(scene).pad(10, 8), icon("ball"), 48).anchor(0, 0);
  badge_ = &stack(scene).pad(8).anchor(1, 0);
  // The arrows have a layer of their own, so that fit() can push them down without moving the
  // portrait or the badge.
  arrows_ = &stack(scene);
  for (int way : {-1, 1})
    button(stack(*arrows_).pad(4, 0).anchor(way < 0 ? 0.f : 1.f, 0.5f),
           way < 0 ? signs::BACK : signs::ON, [this, way] { exits_.step(way); })
        .pad(4)
        .least(48, 52)
        .key(way < 0 ? "previous" : "next");
  name_ = &row(in, 4).look(theme().ribbon).pad(12, 0).least(0, 50);
  list_ = &scroll(in).fade_into(theme().frame);
  list_->pad(4, 4, 28, 4);
  facts_ = &column(*list_, 6);
  footer_ = &stack(in);
  badge_->filled_by([this](Control& badge) {
    if (!owns(species_->number)) return;
    Style frame = theme().panel;
    frame.border = colour_of(species_->types[0]);
    Control& types = column(badge, 2).look(frame).pad(10, 6);
    Control& icons = row(types, 6).pack(0.5f);
    for (Type type : species_->types)
      if (type != Type::none) with_icon(stack(icons), icon_of(type), 32);
    label(types, upper_case(t(name_of(species_->types[0]))), 18).raw().align(Align::centre);
  });
  name_->filled_by([this](Control& name) { fill_name(name); });
  facts_->filled_by([this](Control& facts) { fill_facts(facts); });
  footer_->filled_by([this](Control& footer) { fill_footer(footer); });
}

void DexDetail::fit() {
  // On a wide screen with a safe height of 700, the portrait gets 700 - 490 = 210 and the arrows
  // move down by the 20 it lost. From 720 on it has its full 230 and the arrows aren't moved.
  const float below = menu_.is_narrow() ? NARROW_HEIGHT_BELOW : HEIGHT_BELOW_PORTRAIT;
  const float height = std::min(PORTRAIT_HEIGHT, menu_.ui().safe_area().h - below);
  scene_->least(0, height);
  arrows_->pad(0, PORTRAIT_HEIGHT - height, 0, 0);  // below the badge
}

void DexDetail::show(const Species& species) {
  // Showing the same species again keeps the player's place in the facts and the portrait's walk.
  // The comparison is by address, and the pointer is kept, so the species must outlive this
  // object.
  if (species_ != &species) {
    list_->scroll_to(0);
    walk_ = rest_t_ = 0;
  }
  species_ = &species;
  refill();
}

void DexDetail::refill() {
  // Ownership and the shiny setting are read again here, so a refill is enough after either has
  // changed.
  preview_->set(*species_, {.shiny = shows_shiny(*species_),
                            .silhouette = !owns(species_->number),
                            .scale = 6,
                            .feet = MEADOW_FEET});
  for (Control* part : {badge_, name_, facts_, footer_}) part->refill();
}

// The preview walks in a circle, and stops in front, facing the player.
void DexDetail::step(float dt) {
  constexpr float RADIUS = 22, FLATNESS = 0.36f, WALKING_SPEED = 42;  // world pixels
  constexpr float LOOKING_SECONDS = 2.4f;
  Creature& creature = preview_->creature();
  // While it rests, isn't owned or isn't loaded yet, the creature stands still and faces the
  // player. The progress of the walk is kept, so it goes on from the same place.
  if (!owns(species_->number) || rest_t_ > 0 || !is_loaded(creature)) {
    rest_t_ = std::max(0.f, rest_t_ - dt);
    creature.facing = 0;
    move_legs(creature, false, 0, dt);
    return;
  }
  // The angle that matches the walking speed: one round takes about 2π × 22 / 42 = 3.3 seconds.
  // The legs below get the same distance, WALKING_SPEED * dt, so they keep pace with the ground.
  float by = WALKING_SPEED / RADIUS * dt;
  walk_ += by;
  if (walk_ >= TAU) {
    // Exactly zero, without the part that went past the full circle, so it rests at the starting
    // point {0, 0}.
    walk_ = 0;
    rest_t_ = LOOKING_SECONDS;
  }
  // Starts in front and goes left around the back.
  creature.at = {-RADIUS * std::sin(walk_), RADIUS * FLATNESS * (std::cos(walk_) - 1)};
  // The direction is the derivative of the position above, so the creature looks where it is
  // going. At the start that is straight left; halfway round, at {0, -15.84}, it is right. A
  // change to the path must be made in both lines.
  face(creature, std::atan2(-FLATNESS * std::sin(walk_), -std::cos(walk_)));
  move_legs(creature, true, WALKING_SPEED * dt, dt);
}

// Prefers the button in the footer, then the facts, then the name. Returns null if none of them
// has a control that can take the focus.
Control* DexDetail::first_choice() const {
  for (const Control* part : {footer_, facts_, name_})
    if (std::vector<Control*> choices = focusables(*part); !choices.empty()) return choices.front();
  return nullptr;
}

void DexDetail::walk(Press press) {
  constexpr float SCROLL_STEP = 130;
  Ui& ui = menu_.ui();
  const Control* from = ui.focus();
  const bool down = press == Press::down;
  // Text can't take the focus, so the facts are scrolled instead while the focus is in or next to
  // them. Going down from the footer leads away from them and doesn't scroll.
  const bool reads =
      from->inside(*name_) || from->inside(*facts_) || (!down && from->inside(*footer_));
  auto lies_ahead = [&](const Control* choice) {
    const float by = choice->rect().y - from->rect().y;
    return down ? by > 0 : by < 0;
  };
  // Scrolls only if the facts have no control further on in that direction. When scroll_by()
  // reports that nothing moved, the end is reached and the focus moves on. An example is the heart
  // in the name: pressing down reads the facts to their end before it reaches the footer.
  if (reads && std::ranges::none_of(focusables(*facts_), lies_ahead) &&
      list_->scroll_by(down ? SCROLL_STEP : -SCROLL_STEP))
    return;
  // The candidates come from the parent of the name, so they include the arrows over the portrait
  // as well.
  ui.move_focus(press, focusables(*name_->parent()));
}

void DexDetail::fill_name(Control& in) {
  bool owned = owns(species_->number);
  const std::string_view seed = owned ? rarity_row(species_->rarity).icon : "ball";
  with_icon(stack(in), icon(seed), 32).anchor(FILL, 0.5f);
  label(in, dex_number(*species_) + "  " + (owned ? species_->name : "???"), 24)
      .raw()
      .colour(GOLD_TEXT)
      .anchor(FILL, 0.5f)
      .grow();
  if (!owned) return;
  bool selected = species_->number == selected_species().number;
  with_icon(stack(in), icon(selected ? "star" : "starDim"), 32).anchor(FILL, 0.5f);
  heart(in, species_->number, 32).anchor(FILL, 0.5f).key("heart");
}

void DexDetail::fill_facts(Control& in) {
  const Species& s = *species_;
  // What follows relies on this return, such as the lookup in saved().owned, which expects an
  // entry.
  if (!owns(s.number)) {
    label(fact(in),
          {"Aún no lo tienes. Consíguelo en el Gacha (región %d · %s).", s.region,
           REGION_NAMES[size_t(s.region - 1)]},
          20)
        .wrap();
    return;
  }
  Control& stats = table(fact(in), 4).arrange(Arrange::table, 10, 2, 4);
  stat_bar(stats, "heart", "PS", s.health / max_stats().health, HEALTH_COLOUR,
           {"%d", int(s.health)});
  stat_bar(stats, "boot", "Velocidad", s.speed / max_stats().speed, SPEED_COLOUR,
           {"%d", int(s.speed)});
  stat_bar(stats, "fist", "Ataque", s.attack / max_stats().attack, ATTACK_COLOUR,
           {"x%.2f", s.attack});

  Control& ability = fact(in);
  line_with_icon(ability, icon_of(s.types[0]), {"Habilidad: %s", s.ability->name})
      .colour(GOLD_TEXT)
      .wrap();
  label(ability, std::string(s.ability->description), 18).colour(SECOND_TEXT).wrap();

  Control& first = row(fact(in), 10);
  label(first, "Movimiento inicial", 18).colour(CAPTION_TEXT).anchor(FILL, 0.5f);
  MoveId start = start_move_of(s.number);
  line_with_icon(stack(first).grow(), icon_of(start), std::string(name_of(start)));

  fill_super_move(fact(in));

  std::array<MoveId, BOUND_SLOTS> bound = bound_moves(s.number);
  // Checked before the panel is made, so a creature without equipped moves doesn't get an empty
  // one. The loop then skips the empty slots.
  if (std::any_of(bound.begin(), bound.end(), [](MoveId move) { return bool(move); })) {
    Control& moves = fact(in);
    label(moves, "Movimientos equipados", 18).colour(CAPTION_TEXT);
    for (MoveId move : bound)
      if (move) line_with_icon(moves, icon_of(move), std::string(name_of(move)));
  }

  const RarityRow& rarity = rarity_row(s.rarity);
  Control& rare = row(fact(in), 8);
  line_with_icon(stack(rare).grow(), icon(s.rarity == RARITY_COUNT ? "shiny" : "star"),
                 {"Rareza: %s", rarity.name})
      .colour(rarity.colour);
  const OwnedEntry& entry = saved().owned.at(s.number);
  label(rare, {"Tenido: x%d", entry.copies}, 20).anchor(FILL, 0.5f);
  if (entry.shiny)
    check(in, "Usar versión shiny ✨", saved().shiny_on, [this](bool on) {
      // One setting for every creature, not for this one alone. The handler refills nothing itself
      // and reports the change through exits_.
      change_save().shiny_on = on;
      exits_.changed();
    }).key("shiny");
}

void DexDetail::fill_super_move(Control& in) {
  const int number = species_->number;
  std::vector<Type> unlocked = unlocked_super_moves(number);
  if (unlocked.empty()) {
    label(in, {"Movimiento Crest: bloqueado (derrota %d Vorlan de su tipo)", SUPER_MOVE_KILLS}, 18)
        .colour(CAPTION_TEXT)
        .wrap();
    return;
  }
  Type now = super_move_type_for(number);
  line_with_icon(in, crystal_of(now), {"Movimiento Crest: %s", super_move_of(now).name}, 48).wrap();
  // With a single unlocked type there is nothing to switch to.
  if (unlocked.size() < 2) return;
  button(in, "Cambiar movimiento Crest",
         [this, number, unlocked, now] {
           // Takes the other one of the first two: with {A, B}, A leads to B and B back to A. The
           // refill makes a new button that holds the new current type, so the next press switches
           // back.
           Type other = unlocked[unlocked[0] == now ? 1 : 0];
           change_save().super_move_types[number] = id_of(other);
           refill();
         })
      .size(20)
      .key("crest");
}

void DexDetail::fill_footer(Control& in) {
  // The control stays the same across refills, so its visibility is set each time: hidden first,
  // and shown again if the creature is owned and the menu isn't open for picking.
  in.hide();
  if (!owns(species_->number) || menu_.picking() != Picking::none) return;
  in.show();
  bool selected = species_->number == selected_species().number;
  button(in, selected ? "✔ Es tu compañero" : "Elegir",
         [this] {
           // Selects first and reports afterwards, so whoever handles changed() already finds the
           // new companion.
           menu_.select_creature(*species_);
           exits_.changed();
         })
      .look(theme().main_button)
      .size(26)
      .off(selected)
      .key("choose");
}

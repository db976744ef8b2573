/*
 * Ties the label, format and icon of a stat to a small function that computes it from the run on
 * request. No result is stored here, so a reader has to call `of` again to see a change.
 */
#include "run/hud/creature_values.h"

#include <cmath>

#include "content/species.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"

namespace {

// Takes a share where 1 is 100 %. A float share can land just below a whole number: 0.29f gives
// 28.9999992, which would lose a percent if it were cut instead of rounded.
double percent(float share) {
  return std::round(100 * double(share));
}

constexpr CreatureValue VALUES[] = {
    {"Daño", "%d%%", "fist",
     [](const Run& run) { return percent(attack_power(run) / run.player->body.species->attack); }},
    {"Velocidad", "%d", "boot",
     [](const Run& run) { return std::round(double(walking_speed(run))); }},
    {"Recarga", "%d%%", "clock",
     [](const Run& run) { return percent(1 / own_cooldown_factor(run)); }},
    {"Defensa", "%d%%", "shield", [](const Run& run) { return percent(damage_reduction(run)); }},
    {"Regeneración", "%.1f/s", "sprout", [](const Run& run) { return double(regen(run)); }},
    {"Imán", "%d", "magnet", [](const Run& run) { return std::round(double(magnet(run))); }},
    {"Experiencia", "x%.2f", "book", [](const Run& run) { return double(xp_factor(run)); }},
    {"Tamaño", "%d%%", "size", [](const Run& run) { return percent(size_factor(run)); }},
    {"Prob. de crítico", "%d%%", "lens", [](const Run& run) { return percent(crit_chance(run)); }},
    {"Daño crítico", "x%.2f", "edge", [](const Run& run) { return double(crit_damage(run)); }},
    {"Robo de vida", "%d%%", "fang", [](const Run& run) { return percent(life_steal(run)); }},
    {"Golpe doble", "%d%%", "doublestrike",
     [](const Run& run) { return percent(double_strike_chance(run)); }},
    {"Proyectiles extra", "+%d", "cards",
     [](const Run& run) { return double(extra_bullets(run)); }},
    {"Perforación extra", "+%d", "pierce",
     [](const Run& run) { return double(extra_pierce(run)); }},
    {"Potencia de estados", "x%.2f", "amp",
     [](const Run& run) { return double(status_factor(run)); }},
    {"Vorlanedas finales", "x%.2f", "treasure",
     [](const Run& run) { return double(coin_boost(run)); }},
};

}  // namespace

// The table has static storage, so the span stays valid.
std::span<const CreatureValue> creature_values() {
  return VALUES;
}

#include "run/hud/creature_values.h"

#include <cmath>

#include "run/player/stats.h"

namespace {

double percent(float share) {
  return std::round(100 * double(share));
}

constexpr CreatureValue VALUES[] = {
    {"Daño", "%d%%", "fist", [](const Run& run) { return percent(atk(run) / base_atk(run)); }},
    {"Velocidad", "%d", "boot", [](const Run& run) { return std::round(double(spd(run))); }},
    {"Recarga", "%d%%", "clock", [](const Run& run) { return percent(1 / cd_mul_raw(run)); }},
    {"Defensa", "%d%%", "shield", [](const Run& run) { return percent(reduction(run)); }},
    {"Regeneración", "%.1f/s", "sprout", [](const Run& run) { return double(regen(run)); }},
    {"Imán", "%d", "magnet", [](const Run& run) { return std::round(double(magnet(run))); }},
    {"Experiencia", "x%.2f", "book", [](const Run& run) { return double(xp_mul(run)); }},
    {"Tamaño", "%d%%", "size", [](const Run& run) { return percent(size_k(run)); }},
    {"Prob. de crítico", "%d%%", "lens", [](const Run& run) { return percent(crit_p(run)); }},
    {"Daño crítico", "x%.2f", "edge", [](const Run& run) { return double(edge_mul(run)); }},
    {"Robo de vida", "%d%%", "fang", [](const Run& run) { return percent(fang_pct(run)); }},
    {"Golpe doble", "%d%%", "doublestrike", [](const Run& run) { return percent(dstrike_p(run)); }},
    {"Proyectiles extra", "+%d", "cards", [](const Run& run) { return double(mult_extra(run)); }},
    {"Perforación extra", "+%d", "pierce",
     [](const Run& run) { return double(pierce_extra(run)); }},
    {"Potencia de estados", "x%.2f", "amp", [](const Run& run) { return double(amp_k(run)); }},
    {"Vorlanedas finales", "x%.2f", "treasure",
     [](const Run& run) { return double(treasure_k(run)); }},
};

}  // namespace

std::span<const CreatureValue> creature_values() {
  return VALUES;
}

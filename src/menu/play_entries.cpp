#include "menu/play_entries.h"

namespace {

constexpr std::string_view PERMANENT[] = {"100 retos de 10 minutos como máximo.",
                                          "Cada uno da su premio una sola vez.",
                                          "Los más difíciles dan Dozodaro Coin Dorada."};
constexpr std::string_view DAILY[] = {"3 retos nuevos cada día.",
                                      "Cada uno da 1 Dozodaro Coin la primera vez."};
constexpr std::string_view WEEKLY[] = {"5 retos nuevos cada semana.",
                                       "Uno es de nivel Experto y da Dozodaro Coin Dorada."};
constexpr std::string_view MODIFIERS[] = {
    "Cambian las reglas de la partida para ganar más monedas.",
    "+25% de monedas por cada modificador activo.",
    "No se aplican al Desafío diario ni al Modo Fiesta."};

PlayEntryRow mode_row(Mode mode, const char* icon, std::string_view group) {
  return {id_of(mode), icon, group, name_of(mode), rules_of(mode)};
}

}  // namespace

const PlayEntryRow& row_of(PlayEntry entry) {
  constexpr std::string_view CLASSICS = "Clásicos", VARIANTS = "Variantes", CHALLENGES = "Retos",
                             SETTINGS = "Ajustes";
  static const PlayEntryRow ROWS[PLAY_ENTRY_COUNT] = {
      mode_row(Mode::normal, "flag", CLASSICS),
      mode_row(Mode::daily, "m_daily", CLASSICS),
      mode_row(Mode::rush, "m_rush", CLASSICS),
      mode_row(Mode::tower, "m_tower", CLASSICS),
      mode_row(Mode::rifts, "m_clock", CLASSICS),
      mode_row(Mode::type, "m_type", VARIANTS),
      mode_row(Mode::team, "m_team", VARIANTS),
      mode_row(Mode::coop, "m_coop", VARIANTS),
      mode_row(Mode::party, "m_party", VARIANTS),
      {"chal_p", "capsule_coin", CHALLENGES, "Retos permanentes", PERMANENT},
      {"chal_d", "capsule_coin", CHALLENGES, "Retos diarios", DAILY},
      {"chal_w", "gold_capsule_coin", CHALLENGES, "Retos semanales", WEEKLY},
      {"mods", "m_horde", SETTINGS, "Modificadores", MODIFIERS},
  };
  return ROWS[size_t(entry)];
}

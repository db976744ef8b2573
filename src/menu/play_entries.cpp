/*
 * Builds the table behind the play page once, on the first call of `row_of`, and hands out
 * references into it. Mode rows take their id, title and rules from the mode itself, while the
 * challenge and modifier rows bring their own texts from here.
 */
#include "menu/play_entries.h"

#include "content/enum_array.h"

namespace {

// The rows keep spans over these arrays instead of copies, so the arrays have to live as long as
// the table. Local arrays without `static` would leave the spans dangling.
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

PlayEntryRow mode_row(PlayEntry entry, Mode mode, const char* icon, std::string_view group) {
  return {entry, id_of(mode), icon, group, name_of(mode), rules_of(mode), mode};
}

// The `{}` leaves `mode` empty so that `tab` lands in `challenges`. A row thus has either a mode
// to start or a list to open; the `mods` row has neither.
PlayEntryRow challenge_row(PlayEntry entry, ChallengeTab tab, std::string_view id, const char* icon,
                           std::string_view title, std::span<const std::string_view> rules) {
  return {entry, id, icon, "Retos", title, rules, {}, tab};
}

}  // namespace

const PlayEntryRow& row_of(PlayEntry entry) {
  using enum PlayEntry;
  constexpr std::string_view CLASSICS = "Clásicos", VARIANTS = "Variantes";
  // Rows are found by position, not by their `entry` field, so they must stand in the order of
  // `PlayEntry`. Being static, the table keeps the returned references valid.
  static const EnumArray<PlayEntry, PlayEntryRow, PLAY_ENTRY_COUNT> ROWS = {{
      mode_row(normal, Mode::normal, "flag", CLASSICS),
      mode_row(daily, Mode::daily, "m_daily", CLASSICS),
      mode_row(rush, Mode::rush, "m_rush", CLASSICS),
      mode_row(tower, Mode::tower, "m_tower", CLASSICS),
      mode_row(rifts, Mode::rifts, "m_clock", CLASSICS),
      mode_row(type, Mode::type, "m_type", VARIANTS),
      mode_row(team, Mode::team, "m_team", VARIANTS),
      mode_row(coop, Mode::coop, "m_coop", VARIANTS),
      mode_row(party, Mode::party, "m_party", VARIANTS),
      challenge_row(permanent_challenges, ChallengeTab::permanent, "permanent_challenges",
                    "capsule_coin", "Retos permanentes", PERMANENT),
      challenge_row(daily_challenges, ChallengeTab::daily, "daily_challenges", "capsule_coin",
                    "Retos diarios", DAILY),
      challenge_row(weekly_challenges, ChallengeTab::weekly, "weekly_challenges",
                    "gold_capsule_coin", "Retos semanales", WEEKLY),
      {mods, "mods", "m_horde", "Ajustes", "Modificadores", MODIFIERS},
  }};
  return ROWS[entry];
}

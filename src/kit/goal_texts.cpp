/*
 * Fills translated templates with the names and numbers of achievements, missions and crystals.
 * notice_of hands an announcement to the overload of notice for its kind, which builds the lines
 * and the medal's tier and takes the goal's own wording from name_of or text_of.
 */
#include "kit/goal_texts.h"

#include "content/missions.h"
#include "content/species.h"
#include "content/super_moves.h"
#include "kit/language.h"
#include "kit/numbers.h"

namespace {

Filled fill_with_subject(std::string_view text, const Achievement& achievement) {
  // One value goes into the text: the species if there is one, else the type, else the goal's
  // number. A species name is inserted untranslated.
  if (achievement.species) return fill(t(text), achievement.species->name);
  if (achievement.type != Type::none) return fill(t(text), t(name_of(achievement.type)));
  return fill(t(text), achievement.goal);
}

GoalNotice notice(const Achievement* earned) {
  GoalNotice notice{fill(t("¡Logro: %s!"), name_of(*earned)), {}, earned->tier};
  if (!earned->title.empty()) notice.sub = fill(t("Nuevo título: %s"), t(earned->title));
  return notice;
}

GoalNotice notice(const CrystalMission* done) {
  return {fill(t("¡Cristal Crest: %s!"), t(super_move_of(done->type).name)), {}, 3};
}

GoalNotice notice(const MissionRecord& complete) {
  return {fill(t("Misión completada: %s"), text_of(complete)),
          fill(t("Recoge el premio en Misiones")), 2};
}

}  // namespace

Filled name_of(const Achievement& achievement) {
  return fill_with_subject(achievement.name, achievement);
}

Filled description_of(const Achievement& achievement) {
  return fill_with_subject(achievement.description, achievement);
}

Filled text_of(const MissionRecord& mission) {
  if (!mission.mission) return fill("%s", mission.id);
  // The singular wording needs both a goal of 1 and a text written for it.
  const bool once = mission.goal == 1 && !mission.mission->one.empty();
  const std::string_view type = mission.type == Type::none ? "" : name_of(mission.type);
  return fill(t(once ? mission.mission->one : mission.mission->text), grouped(mission.goal),
              t(type));
}

GoalNotice notice_of(const Announcement& announcement) {
  // A new kind of announcement doesn't compile until it has its own notice().
  return std::visit([](const auto& reached) { return notice(reached); }, announcement);
}

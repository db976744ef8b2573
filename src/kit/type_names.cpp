/*
 * Joins a species' translated type names, leaving out the second if it has none.
 */
#include "kit/type_names.h"

#include "content/species.h"
#include "kit/language.h"

std::string type_names(const Species& species) {
  std::string names(t(name_of(species.types[0])));
  if (species.types[1] != Type::none) names.append(" / ").append(t(name_of(species.types[1])));
  return names;
}

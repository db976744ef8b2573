/*
 * Tells from run.visit alone whether a visit is under way.
 */
#include "run/visits/visit.h"

#include "run/run.h"

bool is_inside(const Run& run) {
  return bool(run.visit);
}

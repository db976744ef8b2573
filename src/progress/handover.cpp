/*
 * Holds the one shared `Handover`, built on the first call.
 */
#include "progress/handover.h"

Handover& handover() {
  static Handover the_handover;
  return the_handover;
}

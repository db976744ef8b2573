/*
 * Fills the release data once, on the first call, and shares that one changeable object.
 */
#include "content/release.h"

Release& release() {
  static Release here{.version = GAME_VERSION,
                      .latest = LATEST_RELEASE,
                      .releases_page = RELEASES_PAGE,
                      .source_page = SOURCE_PAGE,
                      .donations_page = DONATIONS_PAGE};
  return here;
}

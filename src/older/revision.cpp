/*
 * Finds a revision by its id and gives the interface that revision's fonts, colours and text
 * shadows.
 */
#include "older/revision.h"

#include <algorithm>

#include "engine/text.h"
#include "engine/ui/style.h"
#include "engine/ui/ui.h"
#include "kit/language.h"
#include "older/menu/palette.h"

namespace older {

namespace {

Style box_style(Colour fill, Colour border, float width, float radius) {
  return {.fill = fill, .border = border, .width = width, .radius = radius};
}

// Starts from a fresh theme, so nothing of an earlier look remains. Field and frame are copies of
// button and panel, which is why the loop at the end has to name all of them.
void dress_boxes(bool text_shadows) {
  UiTheme& now = theme();
  now = UiTheme();
  Style button = box_style(BUTTON, Colour(0x6f8be0), 2, 8);
  button.off_fill = Colour(0x222c4a);
  button.off_border = Colour(0x3a456a);
  now.button = now.field = button;
  now.panel = now.frame = box_style(PANEL, Colour(), 3, 10);
  now.pill = box_style(Colour(0, 0, 0, 0.55f), Colour(), 2, 22);
  now.bar = box_style(Colour(0x101a3e), {0, 0, 0, 0}, 0, 4);
  now.focus = GOLD_TEXT;
  if (text_shadows) return;
  for (ThemeStyle* style : {&now.button, &now.field, &now.panel, &now.frame, &now.pill})
    style->text_shadow = {0, 0, 0, 0};
}

}  // namespace

const Revision* find_revision(std::string_view id) {
  auto found = std::find_if(REVISIONS.begin(), REVISIONS.end(),
                            [&](const Revision& revision) { return revision.id == id; });
  return found == REVISIONS.end() ? nullptr : found;
}

// The language comes first, as it would otherwise undo the fonts and theme set after it; the menus
// are refreshed last, when both are in place.
void dress(const Revision& revision) {
  apply_language();
  if (!revision.pixel_font) set_faces({"fonts/Inter_vi.otf", "fonts/PixelifySansFix.ttf"});
  dress_boxes(revision.pixel_font);
  refresh_menus();
}

}  // namespace older

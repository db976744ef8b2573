/*
 * Fills the settings tab about the game itself, from a title scene down to the outside links. The
 * scene, the version line and the note stand in the list one after another, then the credits lie
 * in a stack with the studio, so text and creature share one box. Captions that depend on language
 * or platform are passed as functions, and the library list follows the platform's name. Buttons
 * that open an address are added where the release has one.
 */
#include <SDL_platform.h>

#include "content/release.h"
#include "engine/device.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "menu/menu.h"
#include "menu/settings/actor.h"
#include "menu/settings/rows.h"
#include "menu/settings/tabs.h"
#include "progress/collection.h"
#include "stage/dawn.h"
#include "stage/preview.h"

namespace {

constexpr const char* CREDITS[] = {
    "• Juego: el equipo de Brambleroam.",
    "• Criaturas: dibujadas para este juego por su propio programa de pintura.",
    "• Datos de las especies: escritos para este juego.",
    "• Música y sonidos: compuestos para este juego.",
    "• Fuentes: Pixelify Sans, Inter y Noto, con licencia OFL."};

// untranslated: names of systems
std::string_view platform() {
  // The web build is renamed here, and libraries() compares against the new name, so "Web" must
  // stay the same in both.
  std::string_view name = SDL_GetPlatform();
  return name == "Emscripten" ? "Web" : name;
}

// untranslated: names
std::string_view libraries() {
  if (platform() == "Web")
    return "SDL, FreeType, libpng, zlib, Ogg, Vorbis, JSON for Modern C++, libc++, musl, "
           "Emscripten";
  return "SDL, FreeType, libpng, zlib, Ogg, Vorbis, JSON for Modern C++, OpenAL Soft, libcurl";
}

// The studio, where a creature looks at its own portrait.
void add_studio(Control& in) {
  constexpr Vec2 SIZE{360, 186};
  Control& place = stack(in).least(SIZE.x, SIZE.y).anchor(1, 1);
  picture(place, {picture_id("assets/ui/about_credits.png")}, SIZE.x, SIZE.y).anchor(1, 1);
  Preview& model = preview(place, selected_species(), {.scale = ACTOR_PIXEL, .feet = 0.87f});
  model.spot({0, 0, 200, SIZE.y});
  model.creature().facing = 2;  // to the right
}

void credits(Control& list) {
  constexpr std::string_view BULLET = "• ";
  Control& whole = stack(list).look(theme().row);
  add_studio(whole);
  constexpr float STUDIO_WIDTH = 350;  // of its lawn, from the right
  // The box lies over the studio in the same stack, so its right padding keeps the text off the
  // creature's side.
  Control& box = column(whole, 4).pad(14, 10, STUDIO_WIDTH, 10);
  with_icon(label(box, "Créditos", 22), icon("ball"), 16).colour(GOLD_TEXT);
  for (const char* line : CREDITS) {
    // The bullet is cut after translation, by its length in bytes (four in UTF-8, space included).
    // Each translated line must therefore begin with the same bullet, or its first letters are
    // lost; a text shorter than that makes substr throw.
    auto text = [=] { return Caption(std::string(t(line)).substr(BULLET.size())); };
    with_icon(label(box, text, 18), icon("ball"), 16).raw().wrap();
  }
  with_icon(label(box, Caption("Bibliotecas: %s.", libraries()), 18), icon("ball"), 16).wrap();
}

}  // namespace

void fill_about(Control& body, Menu& menu) {
  Control& list = settings_body(body).list;
  const std::vector<Creature> cast = make_cast(2);
  // The scene grows with its cast but keeps a height of at least 130.
  dawn(stack(list), cast).least(0, std::max(130.f, height_of_dawn(cast)));

  Control& line = row(list, 14).pack(0.5f);
  label(line, "Un juego del equipo de Brambleroam", 22);
  label(
      line, [] { return Caption("%s %s · %s", "Versión", release().version, platform()); }, 18)
      .look(theme().pill)
      .pad(14, 6);

  note(list,
       "Brambleroam es un juego gratuito y sin ánimo de lucro, sin anuncios ni compras. Sus "
       "criaturas, dibujos y sonidos se han hecho para él.")
      .look(theme().row)
      .pad(14, 10);
  credits(list);

  Control& ways = flow(list, 12).pack(0.5f);
  button(ways, "Vorladex", [&menu] { menu.go_to(PageId::dex); }).least(220, 52).key("dex");
  if (!licences_address().empty())
    button(ways, "Licencias", [] { open_address(licences_address()); })
        .least(220, 52)
        .key("licences");
  if (!release().source_page.empty())
    button(ways, "Mi repositorio en GitHub", [] { open_address(release().source_page); })
        .least(280, 52)
        .key("source");
}

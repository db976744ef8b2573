#include "content/modifiers.h"

namespace {

struct Row {
  std::string_view id, name, text;
};

constexpr Row rows[modifier_count] = {
    {"fast", "Veloces", "Los enemigos corren un 40% más rápido."},
    {"horde", "Horda", "Casi el doble de enemigos."},
    {"tank", "Resistentes", "Los enemigos tienen un 60% más de vida."},
    {"hard", "Golpes duros", "Los enemigos hacen un 50% más de daño."},
    {"frail", "Frágil", "Tu vida máxima se reduce a la mitad."},
    {"nohealing", "Sin curación", "No recuperas vida (solo la que te da subir de Vida)."},
    {"slow", "Pesado", "Te mueves un 20% más lento."},
    {"brainy", "Mente brillante",
     "Ganas un 50% más de experiencia, pero los enemigos tienen un 25% más de vida."},
    {"glass", "Cañón de cristal", "Haces un 50% más de daño, pero los enemigos hacen el doble."},
    {"rich", "Fiebre del oro",
     "Las monedas valen el doble, pero los enemigos tienen un 30% más de vida."},
    {"plague", "Plaga", "Aparecen 2,5 veces más enemigos, pero con un 35% menos de vida."},
};

}  // namespace

std::string_view id_of(Modifier modifier) {
  return rows[int(modifier)].id;
}
std::string_view name_of(Modifier modifier) {
  return rows[int(modifier)].name;
}
std::string_view text_of(Modifier modifier) {
  return rows[int(modifier)].text;
}

std::optional<Modifier> find_modifier(std::string_view id) {
  for (int i = 0; i < modifier_count; i++)
    if (rows[i].id == id) return Modifier(i);
  return {};
}

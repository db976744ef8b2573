/*
 * Draws one screen full of sample texts, to judge by eye how glyphs, sizes, shadows and outlines
 * come out. The left column has a sentence per language, the right one has look-alike characters
 * in many sizes and the player's text sizes, and a green band below shows outlined text and large
 * headings. All positions are fixed numbers, so a new row in one block can run into the block
 * below it.
 */
#include "content/languages.h"
#include "kit/fonts.h"
#include "playtest/sheets.h"

namespace {

constexpr Colour PAPER{0x12225c}, MEADOW{0x6a9f55}, GOLD{0xffd33d}, PALE{0x9fb4dc};

struct Sample {
  const char *language, *text;
};
constexpr Sample SAMPLES[] = {
    {"en", "Quick! The brown fox jumps over a lazy beetle, with 5 of 8 seeds."},
    {"es_419", "¿Vieron al pingüino? ¡Corrió más rápido que el ñandú! ×1,8"},
    {"es", "¡El pingüino soñó con «Égida»! ¿Volvéis al camión? Sí: +25%"},
    {"fr", "Où va l'été ? Ça brûle, Noël, mais mon cœur préfère août à jamais."},
    {"it", "Perché no? È già più forte di così, però la città è là. 1.ª, 2.º"},
    {"pt_BR", "Não há coração sem três ações: a avó põe água à mesa do avô."},
    {"pt_PT", "Às vezes o pinguim põe à prova a força dos irmãos. ÃÕÇ"},
    {"ru", "Съешь ещё этих мягких булок, да выпей чаю! ОБЪЁМ ПЛЮЩА: 3 из 8"},
    {"ja", "森の奥で、小さな種が光っている。レベル25、体力184！"},
    {"zh_CN", "森林深处，一颗小小的种子正在发光。等级25，体力184！"},
    {"zh_HK", "森林深處有粒細細嘅種子喺度發光，你睇唔睇到？等級25"},
    {"vi", "Trong rừng sâu, một hạt giống nhỏ đang tỏa sáng. Cấp 25, máu 184/220"},
};

// Compares the counts alone, so a wrong or repeated language code in the table still compiles.
static_assert(std::size(SAMPLES) == LANGUAGES.size(), "a language lacks its sample");

constexpr const char* MISREAD = "0O 1Il| 2Z 3З 4Ч 5S 6Gб 8B 9g";

void write(Canvas& canvas, float size, Vec2 at, std::string_view text, Colour colour = {}) {
  canvas.text({.size = size, .colour = colour, .shadow = {2, 2}}, at, text);
}

// Every language at the usual size, and small.
void draw_languages(Canvas& canvas, float x, float y) {
  for (const Sample& sample : SAMPLES) {
    // The fonts are chosen per language and have to be set before its sample is drawn.
    use_fonts_of(sample.language);
    write(canvas, 22, {x, y}, sample.text);
    canvas.text({.size = 11, .colour = PALE}, {x, y + 27}, sample.text);
    // Twelve samples of 43 each, starting at 8, end at 524, above the band that starts at 560.
    y += 43;
  }
  // The blocks drawn after this one don't choose fonts themselves, so they would otherwise get
  // those of the last sample.
  use_fonts_of("en");
}

// Digits beside similar letters, in all sizes that the game uses.
void draw_sizes(Canvas& canvas, float x, float y) {
  for (int size : {7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 20, 22, 24, 26}) {
    TextStyle style{.size = float(size), .shadow = {1, 1}};
    canvas.text({.size = 11, .colour = GOLD, .align = Align::right}, {x - 8, y},
                std::to_string(size));
    canvas.text(style, {x, y}, MISREAD);
    y += line_height(style) + 3;
  }
}

void draw_wishes(Canvas& canvas, float x, float y) {
  for (const TextSize& wish : TEXT_SIZES) {
    // The factor applies to the usual size of 22 and the result is rounded to a whole size: 1.2
    // would give 26.4 and so 26.
    float size = std::round(22 * wish.factor);
    write(canvas, size, {x, y}, wish.name);
    write(canvas, size, {x + 170, y}, "Daño +4%");
    y += size * 1.4f;
  }
  write(canvas, 22, {x, y + 8}, "◀ ▶ ▾ → … • · × « » — ✓ ✔ ✕ ✨");
  write(canvas, 22, {x, y + 38}, "⚠ ♥ ∞ ★ ¡ ¿ ª º € ° № ← ↑ ↓ ± ≥");
}

// Outlined text as in the world.
void draw_outlined(Canvas& canvas, float y) {
  canvas.box({0, y, canvas.size().x, canvas.size().y - y}, MEADOW);
  // Adds the top of the band to the position, so these calls give places within the band. The
  // calls below that don't use it add y themselves.
  auto outlined = [&](float size, Vec2 at, const char* text) {
    canvas.text({.size = size, .outline = 2}, at + Vec2{0, y}, text);
  };
  outlined(22, {16, 8}, "¡Se acerca una tormenta! 47 126 +4");
  outlined(16, {16, 40}, "GRIETA · 64 m · 41 s");
  outlined(11, {16, 66}, "GRIETA · 64 m · 41 s");
  outlined(33, {16, 92}, "12:47");
  outlined(44, {140, 80}, "0:38");
  canvas.text({.size = 55, .colour = GOLD, .outline = 4, .outline_colour = Colour(0x7a3a10)},
              {290, y + 62}, "¡RÉCORD! 25");
  write(canvas, 33, {640, y + 8}, "Objetos equipados 3/8");
  write(canvas, 44, {640, y + 44}, "Elige un compañero");
  write(canvas, 55, {640, y + 90}, "Nueva evolución");
}

struct TextSheet : SheetScreen {
  void draw(Canvas& canvas) const override {
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, PAPER);
    draw_languages(canvas, 16, 8);
    draw_sizes(canvas, 830, 8);
    draw_wishes(canvas, 830, 368);
    draw_outlined(canvas, 560);
  }
};

}  // namespace

std::unique_ptr<Screen> text_sheet() {
  return std::make_unique<TextSheet>();
}

#include "playtest/controls.h"

#include "engine/ui/field.h"
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/ui/values.h"

namespace {

constexpr Colour BACKGROUND{0x12225c};

// A seed in rows of letters, so that buttons have something to show.
Pixels seed_pixels() {
  struct Ink {
    char letter;
    Rgba colour;
  };
  constexpr Ink INKS[] = {{'#', {27, 21, 40, 255}},   {'g', {111, 210, 74, 255}},
                          {'d', {47, 138, 61, 255}},  {'o', {240, 163, 30, 255}},
                          {'y', {255, 211, 61, 255}}, {'w', {255, 243, 176, 255}},
                          {'b', {176, 98, 22, 255}}};
  constexpr const char* ROWS[] = {"....##..##......", "...#gg##gd#.....", "...#ggggdd#.....",
                                  "....#ggdd#......", "...##gdd##......", "..#yyyyyoo#.....",
                                  ".#ywwyyyooo#....", ".#ywyyyo##o#....", ".#yyyy##oob#....",
                                  ".#yy##ooobb#....", ".#o#ooooobb#....", ".#oooooobbb#....",
                                  "..#ooobbbb#.....", "...#obbbb#......", "....####........"};
  Pixels pixels(12, 15);
  for (int y = 0; y < 15; ++y) {
    for (int x = 0; x < 12; ++x) {
      for (const Ink& ink : INKS) {
        if (ROWS[y][x] == ink.letter) pixels.at(x, y) = ink.colour;
      }
    }
  }
  return pixels;
}

// Shows one state and stays in it.
struct Frozen : Control {
  Mood mood;
  void paint(Canvas& canvas, const Mood&) const override { Control::paint(canvas, mood); }
};

class Controls : public Screen {
 public:
  Controls() : seed_(seed_pixels()) {
    Control& page = column(ui_.root(), 10).keep_safe().pad(14, 12, 14, 12);
    header(page);
    Control& body = row(page, 14).grow();
    Control& left = column(body, 10).grow(1.2f);
    states(left);
    boxes(left);
    values(left);
    collection(column(body, 8).grow());
    question();
    ui_.open();
  }

  bool take(const Event& event) override { return ui_.take(event); }
  void step(float dt) override { ui_.step(dt); }
  void draw(Canvas& canvas) const override {
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, BACKGROUND);
    ui_.draw(canvas);
  }

 private:
  void header(Control& page) {
    Control& head = row(page, 14);
    label(head, "Controles", 33).look(dress().ribbon).picture(seed_, 30, 30).pad(14, 4, 30, 6);
    filler(head);
    tabs(head, {"Normal", "Grande", "Muy grande"}, 0, [](int i) {
      constexpr float SIZES[] = {1, 1.15f, 1.3f};
      ui_help().text_size = SIZES[i];
      ++ui_help().edition;
    });
    button(head, "Cerrar", [this] { question_->hide(false); })
        .look(dress().danger_button)
        .least(140, 0);
  }

  void states(Control& in) {
    Control& all = grid(in, 5, 14);
    Mood pressed{.pressed = true, .sunk = 3};
    Mood off{.off = true};
    const Mood moods[] = {{}, {.hovered = true}, pressed, {.focused = true}, off};
    struct Kind {
      const char* name;
      const Style& style;
    };
    for (const Kind& kind : {Kind{"Jugar", dress().main_button}, Kind{"Mejoras", dress().button},
                             Kind{"Cerrar", dress().danger_button}}) {
      for (const Mood& mood : moods) {
        Frozen& shown = all.add<Frozen>();
        shown.mood = mood;
        shown.look(kind.style).text(kind.name).align(Align::centre).pad(8).least(0, 50);
        shown.off(mood.off);
      }
    }
  }

  void boxes(Control& in) {
    Control& all = row(in, 12);
    struct Kind {
      const char* name;
      const Style& style;
    };
    for (const Kind& kind :
         {Kind{"Marco", dress().frame}, Kind{"Panel", dress().panel}, Kind{"Fila", dress().row},
          Kind{"Cinta", dress().ribbon}, Kind{"1284", dress().pill}}) {
      label(all, kind.name).look(kind.style).align(Align::centre).pad(14, 12).grow();
    }
  }

  void values(Control& in) {
    Control& list = column(in, 8).look(dress().panel).pad(14).grow();
    Control& volume = row(list, 12);
    label(volume, "Volumen general").at(0, 0.5f);
    Control* percent = nullptr;
    slider(volume, 0, 100, 5, 80,
           [this](float v) { percent_->text(std::to_string(int(v)) + "%"); });
    percent = &label(volume, "80%").raw().look(dress().pill).align(Align::centre);
    percent->pad(10, 4).least(84, 0).at(0, 0.5f);
    percent_ = percent;

    Control& choice = row(list, 12);
    dropdown(choice, {{"Número (asc.)"}, {"Número (desc.)"}, {"Nombre (A-Z)"}, {"Rareza"}}, 0, {})
        .grow();
    check(choice, "Solo los míos", true, {});
    button(choice, seed_, 32, [] {}).hint("Solo un botón con un dibujo");
    field(list, "Buscar Vorlan…", {});

    struct Level {
      float value;
      uint32_t colour;
    };
    Control& bars = row(list, 12);
    for (Level l : {Level{0.85f, 0x5fe08a}, Level{0.45f, 0xffd33d}, Level{0.2f, 0xff6b7a},
                    Level{0.62f, 0x7fe0ff}}) {
      bar(bars, l.value, Colour(l.colour)).grow();
    }
    Control& lamps = row(list, 12);
    for (const char* name : {"Veloces", "Resistentes", "Horda"}) {
      Control& lamp = button(lamps, name, {});
      lamp.align(Align::left).picture(seed_, 30, 30).grow();
      lamp.press([&lamp] { lamp.on(!lamp.is_on()); });
    }
    label(list,
          "Un texto largo se parte en líneas y ocupa el sitio que necesita, también cuando el "
          "jugador quiere letras más grandes.",
          22)
        .wrap()
        .colour(SECOND_TEXT);
  }

  void collection(Control& in) {
    Control& frame = column(in, 8).look(dress().frame).pad(12).grow().rise();
    label(frame, "540 cartas", 22).colour(GOLD_TEXT);
    Scroll& list = scroll(frame, 8);
    list.fade_into(dress().frame.fill).arrange(Arrange::grid, 8, 8, 4);
    for (int i = 1; i <= 540; ++i) {
      Control& card = button(list, "", [] {});
      card.look(dress().panel)
          .rise(std::min(i, 8))
          .least(0, 112)
          .pad(6)
          .when_seen([this, i](Control& c) {
            Control& inside = column(c, 2);
            picture(inside, seed_, 60, 60).grow();
            label(inside, "#" + std::to_string(i), 22).raw().align(Align::centre);
          });
    }
  }

  void question() {
    question_ = &pop_up(ui_.root(), [this] { question_->hide(); });
    Control& box = column(*question_, 14).rise().look(dress().frame).pad(24).at(0.5f, 0.5f);
    label(box, "¿Seguro?", 33).colour(GOLD_TEXT).align(Align::centre);
    label(box, "Solo se puede usar lo que está delante.", 22).colour(SECOND_TEXT);
    Control& answers = row(box, 12);
    button(answers, "Sí", [this] { question_->hide(); }).look(dress().main_button).grow();
    button(answers, "No", [this] { question_->hide(); }).grow();
  }

  Picture seed_;
  Ui ui_;
  Control* percent_ = nullptr;
  Control* question_ = nullptr;
};

}  // namespace

std::unique_ptr<Screen> controls_screen() {
  return std::make_unique<Controls>();
}

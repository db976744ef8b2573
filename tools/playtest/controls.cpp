/*
 * Builds one page from the controls of the UI, to look at and to try out. The constructor adds the
 * samples to a scrolling column in the order in which they appear, puts a long list of cards
 * beside it, adds the pop-up question and then opens the UI. From then on events go to `ui_`
 * alone, while `step` also moves the small world and the creature that one of the samples draws.
 * Callbacks keep `this` or references to controls, so the screen has to stay at its address and
 * the controls have to live as long as their callbacks.
 */
#include "playtest/controls.h"

#include "engine/ui/field.h"
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/ui/values.h"
#include "kit/fonts.h"
#include "progress/save.h"
#include "stage/camera.h"
#include "stage/creature.h"
#include "stage/layers.h"
#include "stage/scenery.h"

namespace {

constexpr Colour BACKGROUND{0x12225c};

// A quiet wood at night, in steps of four units.
void paint_backdrop(Canvas& canvas) {
  Vec2 size = canvas.size();
  canvas.box({0, 0, size.x, size.y}, BACKGROUND);
  // The first layer is the far one: its ground lies 28 units higher and its trees are taller, so
  // they show above the near layer that is painted over it.
  for (int layer = 0; layer < 2; ++layer) {
    Colour colour = layer ? Colour(0x0f1c52) : Colour(0x172a70);
    float ground = size.y - (layer ? 0 : 28), wide = layer ? 72 : 104;
    // Trees stand centred on `x`, so the row runs on past the right edge, where half of a tree may
    // still be seen.
    for (int tree = 0; float(tree) * wide < size.x + wide; ++tree) {
      // `tree * 7 % 3` gives 0, 1, 2 and again 0, so near trees are 60, 84 and 108 high in turn,
      // without any random numbers that would change from frame to frame.
      float x = float(tree) * wide, high = 60 + float(tree * 7 % 3) * 24 + (layer ? 0 : 40);
      for (float up = 0; up < high; up += 4) {
        // Rounds the half width to steps of four and keeps at least 4 at the top. At the foot of a
        // near tree, 72 * 0.11 rounds to 8, which gives 36: the tree is 72 wide and just touches
        // its neighbours.
        float half = std::round((high - up) / high * wide * 0.11f) * 4 + 4;
        canvas.box({x - half, ground - up - 4, 2 * half, 4}, colour);
      }
    }
    canvas.box({0, ground, size.x, size.y - ground}, colour);
  }
}

// Shows one state and stays in it.
struct Frozen : Control {
  ControlState state;
  // Drops the state that the UI passes in, so the mouse and the focus can't change what is shown.
  void paint(Canvas& canvas, const ControlState&) const override { Control::paint(canvas, state); }
};

class Controls : public Screen {
 public:
  Controls() {
    Control& page = column(ui_.root(), 8).keep_safe().pad(14, 12, 14, 12);
    header(page);
    Control& body = row(page, 14).grow();
    Scroll& left = scroll(column(body).look(theme().panel).pad(6).grow(1.4f), 10);
    left.fade_into(theme().panel);
    states(left);
    prices(left);
    boxes(left);
    values(left);
    world(left);
    choices(left);
    switches(left);
    numbers(left);
    texts(left);
    collection(column(body).grow());
    // `question_` is null until here. The button in the header was made earlier, but reads the
    // pointer only when it is pressed.
    question();
    ui_.open();
  }

  bool take(const Event& event) override { return ui_.take(event); }
  void step(float dt) override {
    // The UI and the world advance separately, because the world is only a drawing to the UI.
    ui_.step(dt);
    world_.follow(MEADOW, dt);
    step_creature(creature_, dt);
  }
  void draw(Canvas& canvas) const override {
    paint_backdrop(canvas);
    ui_.draw(canvas);
  }

 private:
  void header(Control& page) {
    Control& head = row(page, 14);
    label(head, "Controles", 33).look(theme().ribbon).picture(seed_, 32, 32).pad(14, 4, 34, 6);
    filler(head);
    // Starts at the text size in the save and hands the choice to `set_text_size`, so the whole
    // page can be seen in each size.
    tabs(head, {"Normal", "Grande", "Muy grande"}, saved().settings.text_size, set_text_size);
    button(head, "Cerrar", [this] { question_->show(); }).look(theme().danger_button).least(140, 0);
  }

  static void title(Control& in, const char* text) { label(in, text).colour(GOLD_TEXT); }

  void states(Control& in) {
    title(in, "Botones: en reposo, con ratón, pulsado, con foco, apagado");
    const ControlState states[] = {
        {}, {.hovered = true}, {.pressed = true, .sunk = 3}, {.focused = true}, {.off = true}};
    struct Kind {
      const char* name;
      const ThemeStyle& style;
    };
    // Five columns for five states, so each kind of button fills one row. Another state needs
    // another column.
    Control& all = grid(in, 5, 16);
    for (const Kind& kind : {Kind{"Jugar", theme().main_button}, Kind{"Mejoras", theme().button},
                             Kind{"Cerrar", theme().danger_button}}) {
      for (const ControlState& state : states) {
        Frozen& shown = all.add<Frozen>();
        shown.state = state;
        // The control is also really switched off, not just painted that way.
        shown.off(state.off).look(kind.style).text(kind.name);
        shown.align(Align::centre).pad(8).least(0, 50);
      }
    }
  }

  // All that is written on a button is pale while it can't be pressed.
  void prices(Control& in) {
    title(in, "Contenidos: claros, sobre oro, apagados");
    Control& all = grid(in, 3, 16);
    for (int i = 0; i < 3; ++i) {
      // The button has no text of its own; its labels are children in a column. The three cases
      // are a plain button, one in the main style and one that is off.
      Control& one = button(all, "", [] {}).off(i == 2);
      if (i == 1) one.look(theme().main_button);
      one.hint(i == 2 ? "Te faltan 120 monedas" : "Mejora a tu Vorlan para siempre");
      Control& texts = column(one).anchor(0.5f, 0.5f);
      label(texts, "Mejorar").align(Align::centre);
      label(texts, "450", 18).raw().picture(seed_, 16, 16).align(Align::centre);
    }
  }

  void boxes(Control& in) {
    title(in, "Cajas: marco, panel, fila, cinta, píldora");
    Control& all = row(in, 16);
    const UiTheme& t = theme();
    for (const ThemeStyle* style : {&t.frame, &t.panel, &t.row, &t.ribbon, &t.pill}) {
      // These boxes are empty, so without a least height there would be nothing to give them one.
      all.add().look(*style).least(0, 48).grow();
    }
  }

  void values(Control& in) {
    title(in, "Valores");
    Control& volume = row(in, 12).look(theme().row).pad(14, 6);
    label(volume, "Volumen");
    Slider& level = slider(volume, 0, 100, 5, 80, {}).knob(seed_);
    // The caption is a function that reads the slider, so it shows the current value and not the
    // one from the time of building. It holds a reference to `level`, so the slider mustn't be
    // removed without this label.
    label(volume, [&level] { return Caption("%d%%", int(level.value())); })
        .raw()
        .look(theme().pill)
        .align(Align::centre)
        .pad(10, 4)
        .least(84, 0)
        .anchor(0, 0.5f);

    struct Level {
      float value;
      uint32_t colour;
    };
    Control& bars = row(in, 12);
    for (Level l : {Level{0.85f, 0x5fe08a}, Level{0.45f, 0xffd33d}, Level{0.2f, 0xff6b7a},
                    Level{0.62f, 0x7fe0ff}}) {
      bar(bars, l.value, Colour(l.colour)).grow();
    }
  }

  // With its own order of things, under whatever lies over the panel.
  void world(Control& in) {
    world_.ground.set_biome(0, true);
    world_.fill(MEADOW);
    creature_.at = MEADOW;
    // Only stored here and run when the control is drawn. By then `step` has moved the world and
    // the creature, and the members are read as they are at that moment.
    auto show = [this](Canvas& canvas, const Rect& r) {
      canvas.push_view(r);
      Camera camera{MEADOW, 1};
      // Looks at the place where the creature stands. `fill`, `follow` and the creature use the
      // same point, so moving only one of them would take the creature out of the picture.
      camera.look(canvas);
      draw_world(canvas, world_, camera.view(canvas));
      canvas.place({0, LAYER_WORLD, creature_.at.y});
      draw_creature(canvas, creature_);
      canvas.pop();
      // Undone in reverse order, so that the controls drawn next aren't left with the view of this
      // window.
      canvas.pop_view();
    };
    Control& window = drawn(in, show).look(theme().panel).pad(6).least(0, 150);
    label(window, "Un trozo del mundo").outlined(2).anchor(0.5f, 1);
  }

  void choices(Control& in) {
    Control& line = row(in, 12);
    dropdown(line, {{"Número (asc.)"}, {"Número (desc.)"}, {"Nombre (A-Z)"}, {"Rareza"}}, 0, {})
        .grow();
    check(line, "Solo los míos", true, {});
    button(line, seed_, 32, [] {}).hint("Un botón que solo tiene dibujo");
    // Eighteen buttons, so that there is something to scroll sideways.
    Scroll& strip = scroll_sideways(in, 8);
    for (int i = 1; i <= 18; ++i) {
      button(strip, {"Región %d", i}, [] {}).least(0, 44);
    }
  }

  // The chosen ones stay down, and their seed is lit.
  void switches(Control& in) {
    title(in, "Interruptores");
    Control& all = grid(in, 2, 8);
    for (const char* name : {"Veloces", "Resistentes", "Horda", "Frágil"}) {
      Control& button_ = button(all, name, [] {}).align(Align::left);
      Control& lamp = picture(button_, seed_, 32, 32).anchor(1, 0.5f).fade(0.35f);
      // Toggles first and then reads the new state for the lamp; the other way round the lamp
      // would show the opposite. Both controls are captured by reference, and the lamp is a child
      // of the button.
      button_.press([&button_, &lamp] {
        button_.on(!button_.is_on());
        lamp.fade(button_.is_on() ? 1 : 0.35f);
      });
    }
  }

  // Each column is as wide as its longest entry, and the names take the rest.
  static void numbers(Control& in) {
    title(in, "Una tabla");
    Control& all = table(in, 3, 12).look(theme().row).pad(14, 8);
    for (const char* row : {"Bosque", "Ruinas del norte", "Mar"}) {
      label(all, row).grow();
      label(all, "12:47").raw().colour(SECOND_TEXT);
      // Figures of different lengths to test the alignment: "Mar" has 3 letters and gives 3702,
      // "Ruinas del norte" has 16 and gives 19744.
      label(all, {"%d", int(std::string_view(row).size()) * 1234}).raw().align(Align::right);
    }
  }

  static void texts(Control& in) {
    title(in, "Textos");
    Control& narrow = row(in, 12);
    for (const char* text : {"Experiencia extraordinariamente larga", "Una más corta"})
      label(stack(narrow).look(theme().row).pad(8).least(220, 0), text).wrap();
    // Takes at most 16 characters and does nothing with them.
    field(in, "Buscar Vorlan…", {}).limit(16);
    label(in,
          "Un texto largo se parte en líneas y ocupa el sitio que necesita, también cuando el "
          "jugador quiere letras más grandes.")
        .wrap()
        .colour(SECOND_TEXT);
  }

  // Long lists open at once, because only the cards that are seen get their pictures.
  void collection(Control& in) {
    Control& frame = column(in, 4).look(theme().frame).pad(12).grow().rise();
    title(frame, "540 cartas");
    Scroll& list = scroll(frame);
    list.fade_into(theme().frame).arrange(Arrange::grid, 8, 8, 3);
    for (int i = 1; i <= 540; ++i) {
      Control& card = button(list, "", [] {});
      // The number for `rise` stops at 8, so card 540 gets the same as card 8 and it doesn't grow
      // with the list.
      card.look(theme().panel).least(0, 112).pad(6).rise(std::min(i, 8));
      // `i` is captured by value, because the loop is long over when a card is first seen.
      card.when_seen([this, i](Control& c) {
        c.picture(seed_, 64, 64).above().raw().text({"#%d", i});
      });
    }
  }

  void question() {
    // Captures `this` and not the pop-up, which doesn't exist yet while its own callback is being
    // made.
    question_ = &pop_up(ui_.root(), [this] { question_->hide(); });
    Control& box = column(*question_, 14).look(theme().frame).pad(24).anchor(0.5f, 0.5f).rise();
    label(box, "¿Seguro?", 33).colour(GOLD_TEXT).align(Align::centre);
    label(box, "Solo se puede usar lo que está delante.").colour(SECOND_TEXT);
    Control& answers = row(box, 12);
    // Both answers just close the question, since this page has nothing to confirm.
    button(answers, "Sí", [this] { question_->hide(); }).look(theme().main_button).grow();
    button(answers, "No", [this] { question_->hide(); }).grow();
  }

  static constexpr Vec2 MEADOW{700, 300};
  World world_{7};
  Creature creature_ = make_creature(all_species()[0]);
  Image seed_{picture_id("assets/ui/emblem.png")};
  // Declared after the world, the creature and the picture, so it is destroyed before them and its
  // callbacks never outlive what they use.
  Ui ui_;
  // Points to a control inside `ui_` and doesn't own it.
  Control* question_ = nullptr;
};

}  // namespace

std::unique_ptr<Screen> controls_screen() {
  return std::make_unique<Controls>();
}

/*
 * Builds the donation page: scrolling texts on the left, below them a button that opens the
 * donations address, and a dawn scene with creatures on the right. build() lays out the controls
 * and gives add_scene() to the scene as its filler; show() refills the scene, so that it has the
 * creature selected at that time. The donate button has the first focus, and therefore passes up
 * and down on to the texts.
 */
#include "content/release.h"
#include "content/roles.h"
#include "engine/device.h"
#include "engine/ui/scroll.h"
#include "kit/icons.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "stage/dawn.h"

namespace {

// The page that asks for voluntary donations. Nothing in the game depends on them.
class SupportPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override { scene_->refill(); }
  std::string_view first_focus() const override { return "donate"; }

 private:
  // Set by build(). show() uses it without a check, so build() has to come first.
  Control* scene_ = nullptr;  // with the player's creature
};

constexpr Colour ROSE{0xffc2cf};

// Hearts that rise from the creatures.
class Hearts : public Control {
 public:
  explicit Hearts(std::vector<float> places) : places_(std::move(places)) {}
  void step(float dt) override { time_ += dt; }

 private:
  void paint(Canvas& canvas, const ControlState&) const override {
    constexpr float RISE_SECONDS = 2.4f, RISE_HEIGHT = 96, ABOVE_FOOT = 78, GRID = 3,
                    FIRST_HEART_DELAY = 6;
    const Rect r = rect();
    for (size_t i = 0; i < places_.size(); ++i) {
      // The hearts start 6, 6.8 and 7.6 seconds after the control's clock. Three starts 0.8 apart
      // share the 2.4 seconds of a rise evenly.
      float since = time_ - FIRST_HEART_DELAY - 0.8f * float(i);
      if (since < 0) continue;
      float way = std::fmod(since, RISE_SECONDS) / RISE_SECONDS;
      Vec2 at{r.x + r.w * places_[i] + 9 * std::sin(way * 5),
              meadow_of_dawn(r) - ABOVE_FOOT - way * RISE_HEIGHT};
      at = {std::round(at.x / GRID) * GRID, std::round(at.y / GRID) * GRID};
      // Fades in four steps: at way 0.3, ceil(2.8) / 4 gives 0.75. As way stays below 1, the
      // faintest step is 0.25.
      draw_icon(canvas, icon("heart"), at, 32, Colour(1, 1, 1, std::ceil(4 - 4 * way) / 4));
    }
  }

  std::vector<float> places_;
  float time_ = 0;
};

void add_scene(Control& in) {
  const std::vector<float> places{0.3f, 0.62f, 0.8f};
  std::vector<Creature> friends{make_creature(selected_species())};
  // The selected creature has the first place, and up to two starters join it. One that is
  // selected already or can't be found is left out, which is why three are tried: with starters[2]
  // selected, [1] and [0] stand beside it.
  for (int starter : {roles().starters[2], roles().starters[1], roles().starters[0]}) {
    const Species* species = find_species(starter);
    if (species && species != friends[0].species && friends.size() < places.size())
      friends.push_back(make_creature(*species));
  }
  dawn(in, friends, places);
  in.add<Hearts>(places);
}

void add_section(Control& in, const char* title, const char* sign, const char* text,
                 Colour colour) {
  // A copy, so the new radius doesn't get into the theme.
  Style tab = theme().ribbon;
  tab.radius = 6;
  with_icon(label(in, title), icon(sign), 32)
      .colour(GOLD_TEXT)
      .look(tab)
      .pad(12, 4)
      .anchor(0, FILL);
  label(in, text).wrap().colour(colour);
}

}  // namespace

void SupportPage::build(Control& in) {
  Control& page = stack(in).look(theme().frame).sketch(PAGE_AREA.x, PAGE_AREA.y);
  scene_ = &stack(page).spot({620, 6, 606, 618}).filled_by(add_scene);
  button(page, "Cerrar", [this] { menu_.go_home(); })
      .look(theme().danger_button)
      .spot({1026, 18, 186, 56});

  Control& left = column(page, 10).spot({18, 16, 588, 598});
  Style banner = theme().ribbon;
  banner.fill = Colour(0x8a4f34);
  banner.border = Colour(0xd9a06c);
  with_icon(label(left, "Apoyar el proyecto", 33), icon("ball"), 32)
      .look(banner)
      .pad(18, 6)
      .anchor(0, FILL);

  Scroll& texts = scroll(left, 10);
  texts.fade_into(theme().frame);
  label(texts,
        "Brambleroam es y seguirá siendo gratis, sin anuncios ni compras. Si quieres que haga "
        "posible tener modo multijugador o jugar en línea, puedes hacer una donación voluntaria: "
        "todo el dinero va a los gastos del proyecto, nada más.")
      .wrap();
  with_icon(label(texts, "Donar no da ninguna ventaja en el juego."), icon("heart"), 32)
      .wrap()
      .look(theme().field)
      .pad(12, 8);
  add_section(texts, "Para qué servirían los servidores", "m_coop",
              "Los servidores ayudarían mucho a subir todo esto a una nube para que los jugadores "
              "puedan guardar sus partidas y jugar en línea, y permitirían desarrollar modos "
              "multijugador.",
              {});
  add_section(
      texts, "Planes a futuro", "contract",
      "Si apoyan el proyecto, desarrollaré todo eso. Ahora mismo no puedo hacerlo por falta "
      "de fondos.",
      GOLD_TEXT);

  Style donate = theme().danger_button;
  donate.border = ROSE;
  // The address is read at the press, not when the page is built. The key must stay the one that
  // first_focus() returns.
  with_icon(button(left, "Donar en Ko-fi", [] { open_address(release().donations_page); }),
            icon("heart"), 32)
      .look(donate)
      .size(28)
      .least(320, 64)
      .anchor(0.5f, FILL)
      .key("donate")
      .on_move([&texts](Press press) {  // scrolls the text with keys
        // Other presses are declined; for up and down the answer is that of scroll_by(). The
        // button keeps a reference to the texts, so they must live as long as it does.
        constexpr float SCROLL_STEP = 130;
        if (press != Press::up && press != Press::down) return false;
        return texts.scroll_by(press == Press::up ? -SCROLL_STEP : SCROLL_STEP);
      });
}

// The class above is local to this file, so callers get it, and own it, as a plain Page.
std::unique_ptr<Page> make_support_page(Menu& menu) {
  return std::make_unique<SupportPage>(menu);
}

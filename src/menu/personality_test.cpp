#include <algorithm>
#include <cmath>
#include <numeric>

#include "content/roles.h"
#include "engine/contains.h"
#include "engine/ui/scroll.h"
#include "engine/window.h"
#include "kit/actions.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "kit/type_names.h"
#include "menu/garland.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/personality_score.h"
#include "progress/save.h"
#include "stage/backdrop.h"
#include "stage/creature.h"

namespace {

// The personality test of the first start: eight questions decide which starter fits the player.
// Starters watch from the grass, come nearer or leave with each answer, and the best match becomes
// the first creature.
class PersonalityTest : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void hide() override;
  void step(float dt) override;
  bool take(const Event& event) override;

 private:
  enum class Stage : uint8_t { welcome, question, offer, all_starters };

  void turn_to(Stage stage);
  void fill(Control& in);
  void fill_welcome(Control& in);
  void fill_question(Control& in);
  void fill_offer(Control& in);
  void fill_all_starters(Control& in);
  void answer(const Answer& answer);
  void accept(int starter);
  bool accepts_presses() const;

  void call_onlookers();
  void gather_in_window();
  void fetch_starters();
  void draw_meadow(Canvas& canvas, const Rect& r, float zoom) const;
  void draw_meeting(Canvas& canvas, const Rect& r) const;
  void draw_buds(Canvas& canvas, const Rect& r) const;

  Control* box_ = nullptr;
  Stage stage_ = Stage::welcome;
  int question_ = 0;
  PersonalityScore score_;
  int offered_ = -1;              // none before the last answer
  float time_ = 0, stage_t_ = 0;  // seconds, and since the last step
  bool stepped_out_ = false;

  std::vector<int> shuffled_starters_;  // all starters, in the order that breaks ties
  std::array<int, 8> seats_{};          // the starter on each seat; -1 for none
  size_t fetched_ = 0;                  // how many of the starters' sprites have been requested
  std::vector<Creature> starters_;
};

constexpr const char* FIRST_KEY = "first";  // where the focus begins at each step
// Seconds for which presses are ignored, so that a double tap doesn't answer the next question.
constexpr float PRESS_DELAY = 0.3f, OFFER_PRESS_DELAY = 0.7f;
constexpr float STEP_OUT_DELAY = 0.9f;  // seconds after the last answer

// Units for each pixel of the meadow that the panel's window shows.
constexpr float FAR_ZOOM = 3, CLOSE_ZOOM = 5;

constexpr float PANEL_WIDTH = 872, PANEL_HEIGHT = 434, OFFER_WIDTH = 900;

// A place of an onlooker, relative to the centre of the screen. At the sides, x goes from 0 at the
// panel's edge to 1 at the screen's edge.
struct Seat {
  int side;  // -1 left, 1 right, 0 over or under the panel
  float x, y;
};
constexpr std::array<Seat, 8> SEATS = {{{-1, 0.3f, 40},
                                        {1, 0.3f, -30},
                                        {-1, 0.35f, 190},
                                        {1, 0.35f, 150},
                                        {0, -250, 300},
                                        {0, 260, 306},
                                        {-1, 0.4f, -130},
                                        {1, 0.4f, 290}}};

Vec2 place_of(const Seat& seat, bool near) {
  const float half = view().size().x / 2, edge = PANEL_WIDTH / 2 + 20;
  if (!seat.side) return {seat.x, near ? seat.y : seat.y + 30};
  const float beyond = (half - edge) * (near ? seat.x : seat.x + 0.4f);
  return {float(seat.side) * (edge + beyond), seat.y};
}

const Species& species_of(int starter) {
  return playable_species(roles().starters[size_t(starter)]);
}

// The effect when the starter jumps out of the grass: flying leaves and stars.
void draw_burst(Canvas& canvas, Vec2 from, float age) {
  constexpr float BURST_SECONDS = 1.3f, GRAVITY = 520, PIXEL = 3;
  static const PictureId leaves[] = {picture_id("assets/ui/leaf_left.png"),
                                     picture_id("assets/ui/leaf_right.png")};
  if (age < 0 || age > BURST_SECONDS) return;
  canvas.push();
  canvas.set_fade(std::min(1.f, 3 * (BURST_SECONDS - age)));
  for (int i = 0; i < 12; ++i) {
    const Vec2 speed{46 * (float(i) - 5.5f), -250 - 45 * float(i * 5 % 7)};
    const Vec2 at = from + speed * age + Vec2{0, GRAVITY * age * age / 2};
    if (const Picture* leaf = picture(leaves[i % 2])) canvas.picture(*leaf, at, {7, 5}, PIXEL);
    if (i % 2) continue;
    const Vec2 star = from + from_angle(TAU * float(i) / 12 + 0.3f) * (60 + 150 * age);
    paint_star(canvas, star, 10, Colour(0xfff6c8));
  }
  canvas.pop();
}

}  // namespace

void PersonalityTest::build(Control& in) {
  for (int i = 0; i < STARTER_COUNT; ++i) starters_.push_back(make_creature(species_of(i)));
  box_ = &stack(in).filled_by([this](Control& box) { fill(box); });
}

void PersonalityTest::show() {
  score_ = {};
  seats_.fill(-1);
  shuffled_starters_.resize(size_t(STARTER_COUNT));
  std::iota(shuffled_starters_.begin(), shuffled_starters_.end(), 0);
  menu_.random().shuffle(shuffled_starters_);
  if (menu_.backdrop()) menu_.backdrop()->open_scene({PANEL_WIDTH, PANEL_HEIGHT});
  offered_ = -1;
  question_ = 0;
  turn_to(Stage::welcome);
}

void PersonalityTest::hide() {
  if (menu_.backdrop()) menu_.backdrop()->close_scene();
}

void PersonalityTest::turn_to(Stage stage) {
  stage_ = stage;
  stage_t_ = 0;
  box_->refill();
  menu_.ui().open();
  menu_.ui().ignore_double_tap(PRESS_DELAY);
  menu_.ui().focus_key(*box_, FIRST_KEY);
}

bool PersonalityTest::accepts_presses() const {
  return stage_t_ >= (stage_ == Stage::offer ? OFFER_PRESS_DELAY : PRESS_DELAY);
}

void PersonalityTest::step(float dt) {
  time_ += dt;
  stage_t_ += dt;
  if (stage_ == Stage::all_starters)
    for (Creature& one : starters_) step_creature(one, dt);
  fetch_starters();
  if (stage_ == Stage::welcome && seats_[0] < 0 && time_ > 0.1f) {
    call_onlookers();
    gather_in_window();
  }
  if (stage_ != Stage::offer || stepped_out_ || stage_t_ < STEP_OUT_DELAY) return;
  stepped_out_ = true;
  if (menu_.backdrop()) menu_.backdrop()->step_out(species_of(offered_));
  play(Sfx::grass);
  play(Sfx::reveal3);
}

// Loads the starters' sprites one after another, in the order in which they may be seen, because
// downloads take a while in a browser.
void PersonalityTest::fetch_starters() {
  if (fetched_ == shuffled_starters_.size()) return;
  if (fetched_ && !is_downloaded(species_of(shuffled_starters_[fetched_ - 1]))) return;
  want_pictures(species_of(shuffled_starters_[fetched_++]));
}

// ---- Onlookers

// The best matches so far watch, with the first one closest.
void PersonalityTest::call_onlookers() {
  Backdrop* backdrop = menu_.backdrop();
  if (!backdrop) return;
  std::vector<int> ranked = shuffled_starters_;
  std::stable_sort(ranked.begin(), ranked.end(),
                   [&](int a, int b) { return score_.fit(a) > score_.fit(b); });
  const size_t come = std::min(seats_.size(), size_t(4 + question_));  // more with every answer
  ranked.resize(come);
  auto rank = [&](int starter) { return std::find(ranked.begin(), ranked.end(), starter); };
  for (int& one : seats_)
    if (one >= 0 && rank(one) == ranked.end()) {
      backdrop->send_away(species_of(one));
      one = -1;
    }
  for (int one : ranked)
    if (!contains(seats_, one)) *std::find(seats_.begin(), seats_.end(), -1) = one;
  for (size_t i = 0; i < seats_.size(); ++i)
    if (seats_[i] >= 0) {
      const bool near = question_ > 0 && rank(seats_[i]) - ranked.begin() < 4;
      backdrop->call(species_of(seats_[i]), place_of(SEATS[i], near));
    }
}

// The onlookers walk into what the window shows. They leave its middle to the offered starter, and
// each stays on the side from which it comes, so that none walks in front of that one. One ground
// pixel is 3 units here.
void PersonalityTest::gather_in_window() {
  Backdrop* backdrop = menu_.backdrop();
  if (!backdrop) return;
  // Left and right take turns, as among the seats.
  constexpr Vec2 PLACES[] = {{-130, -18}, {136, -26}, {-212, 26}, {206, 20}};
  const Vec2 shift{0, stage_ == Stage::welcome ? -30.f : 0.f};  // its window is lower
  size_t next[] = {0, 1};
  for (size_t i = 0; i < seats_.size(); ++i) {
    const int one = seats_[i];
    if (one < 0 || one == offered_) continue;
    size_t& place = next[i % 2];
    if (place < std::size(PLACES)) {
      backdrop->call(species_of(one), PLACES[place] + shift);
      place += 2;
    } else {
      backdrop->send_away(species_of(one));
    }
  }
}

// ---- Questions

void PersonalityTest::answer(const Answer& answer) {
  score_.add(answer);
  if (++question_ < int(personality_test().size())) {
    turn_to(Stage::question);
    return call_onlookers();
  }
  const std::vector<int> best = score_.best_starters();
  offered_ = best[size_t(menu_.random().below(int(best.size())))];
  want_pictures(species_of(offered_));
  stepped_out_ = false;
  if (menu_.backdrop()) menu_.backdrop()->send_away(species_of(offered_));
  gather_in_window();
  turn_to(Stage::offer);
}

void PersonalityTest::accept(int starter) {
  const Species& species = species_of(starter);
  add_owned(species.number);
  change_save().selected = species.number;
  play(Sfx::legend);
  menu_.go_to(PageId::main);
  menu_.toast({"¡%s se une a tu equipo!", species.name});
}

// The number keys choose an answer, as they choose a card in a run.
bool PersonalityTest::take(const Event& event) {
  if (stage_ != Stage::question || event.kind != EventKind::key_down) return false;
  const auto& answers = personality_test()[size_t(question_)].answers;
  for (int i = 0; i < int(std::size(answers)); ++i)
    if (asks_for(event, Action(int(Action::slot1) + i))) {
      if (accepts_presses()) answer(answers[size_t(i)]);
      return true;
    }
  return false;
}

// ---- Drawing

void PersonalityTest::fill(Control& in) {
  constexpr float BRAMBLE_HEIGHT = 60;  // half of it lies on the panel
  const bool wide = stage_ == Stage::offer || stage_ == Stage::all_starters;
  Control& holder = stack(in)
                        .least(wide ? OFFER_WIDTH : PANEL_WIDTH, PANEL_HEIGHT)
                        .anchor(0.5f, wide ? FILL : 0.5f);
  Control& panel = column(stack(holder).pad(0, BRAMBLE_HEIGHT / 2, 0, 0), 8)
                       .look(theme().frame)
                       .pad(24, BRAMBLE_HEIGHT / 2, 24, 20);
  switch (stage_) {
    case Stage::welcome:
      fill_welcome(panel);
      break;
    case Stage::question:
      fill_question(panel);
      break;
    case Stage::offer:
      fill_offer(panel);
      break;
    case Stage::all_starters:
      fill_all_starters(panel);
      break;
  }
  Control& bramble = row(holder).least(0, BRAMBLE_HEIGHT).anchor(FILL, 0);
  vine(bramble);
  drawn(holder, [this](Canvas& canvas, const Rect& r) { draw_buds(canvas, r); });
}

void PersonalityTest::fill_welcome(Control& in) {
  in.pack(0.5f);
  label(in, "¡Bienvenido a Brambleroam!", 36).colour(GOLD_TEXT).align(Align::centre);
  drawn(stack(in).look(theme().panel).pad(3).grow(),
        [this](Canvas& canvas, const Rect& r) { draw_meadow(canvas, r, FAR_ZOOM); });
  label(in,
        "Unas preguntas decidirán tu personalidad y tu compañero.\n"
        "Puedes aceptar el resultado o elegir otro Vorlan inicial.",
        22)
      .wrap()
      .align(Align::centre);
  button(in, "Empezar el test",
         [this] {
           if (!accepts_presses()) return;
           turn_to(Stage::question);
           call_onlookers();
         })
      .look(theme().main_button)
      .size(24)
      .least(360, 60)
      .anchor(0.5f, 0)
      .key(FIRST_KEY);
}

void PersonalityTest::fill_question(Control& in) {
  const auto questions = personality_test();
  const Question& question = questions[size_t(question_)];
  label(in, {"Pregunta %d / %d", question_ + 1, int(questions.size())}, 20)
      .colour(SECOND_TEXT)
      .align(Align::centre);
  label(in, std::string(question.text), 30).wrap().align(Align::centre);
  filler(in);
  int turn = 0;
  for (const Answer& one : question.answers) {
    Control& choice = button(in, std::string(one.text),
                             [this, &one] {
                               if (accepts_presses()) answer(one);
                             })
                          .align(Align::left)
                          .wrap()
                          .pad(26, 8)
                          .least(0, 56)
                          .rise(turn);
    choice.key(turn++ ? "answer" + std::to_string(turn) : FIRST_KEY);
  }
}

void PersonalityTest::fill_offer(Control& in) {
  const TraitRow& trait = row_of(score_.strongest());
  const Species& species = species_of(offered_);
  label(in, {"Tu personalidad: %s", trait.name}, 34).colour(GOLD_TEXT).align(Align::centre);
  label(in, std::string(trait.description), 22).wrap().colour(SECOND_TEXT).align(Align::centre);
  Control& window = stack(in).look(theme().panel).pad(3).grow().least(0, 200);
  drawn(window, [this](Canvas& canvas, const Rect& r) { draw_meeting(canvas, r); });
  label(in, {"Tu compañero: %s (%s)", species.name, type_names(species)}, 28).align(Align::centre);
  Control& ways = grid(in, 2, 10);
  button(ways, "¡Aceptar!",
         [this] {
           if (accepts_presses()) accept(offered_);
         })
      .look(theme().main_button)
      .size(24)
      .least(0, 58)
      .key(FIRST_KEY);
  button(ways, "Elegir otro",
         [this] {
           if (accepts_presses()) turn_to(Stage::all_starters);
         })
      .size(24)
      .least(0, 58);
}

void PersonalityTest::fill_all_starters(Control& in) {
  constexpr float PIXEL = 3;
  label(in, "Elige a tu compañero", 32).colour(GOLD_TEXT).align(Align::centre);
  Control& list = scroll(in).fade_into(theme().frame).arrange(Arrange::grid, 8, 8, 6).grow();
  for (int i = 0; i < STARTER_COUNT; ++i) {
    Control& choice = button(list, "",
                             [this, i] {
                               if (accepts_presses()) accept(i);
                             })
                          .arrange(Arrange::column, 0, 0)
                          .pad(4, 6)
                          .least(120, 116)
                          .key(i ? std::to_string(i) : FIRST_KEY);
    drawn(choice, [this, i](Canvas& canvas, const Rect& r) {
      Vec2 sign{r.x + 16, r.y + 15};
      for (Type type : species_of(i).types) {
        if (type != Type::none) draw_icon(canvas, icon_of(type), sign, 32);
        sign.y += 34;
      }
      draw_creature(canvas, starters_[size_t(i)], {std::round(r.centre().x), r.bottom() - 6},
                    PIXEL);
    }).least(0, 84);
    label(choice, species_of(i).name, 18).raw().align(Align::centre);
  }
}

// The zoom is rounded to whole device pixels.
void PersonalityTest::draw_meadow(Canvas& canvas, const Rect& r, float zoom) const {
  if (!menu_.backdrop()) return;
  const float pixels = std::max(1.f, std::round(zoom / canvas.pixel()));
  menu_.backdrop()->draw_close(canvas, r, pixels * canvas.pixel());
}

// The camera zooms in in two steps, and the offered starter hops out of the grass.
void PersonalityTest::draw_meeting(Canvas& canvas, const Rect& r) const {
  draw_meadow(canvas, r, std::min(CLOSE_ZOOM, FAR_ZOOM + std::floor(stage_t_ / 0.3f)));
  canvas.push_view(r);
  draw_burst(canvas, {r.w / 2, r.h * 0.6f}, stage_t_ - STEP_OUT_DELAY);
  canvas.pop_view();
}

// One bud opens with each answer.
void PersonalityTest::draw_buds(Canvas& canvas, const Rect& r) const {
  constexpr float PIXEL = 3, BUD_FRAME_SECONDS = 0.12f, BUD_Y = 30;
  static const PictureId buds[] = {
      picture_id("assets/ui/bud_0.png"), picture_id("assets/ui/bud_1.png"),
      picture_id("assets/ui/bud_2.png"), picture_id("assets/ui/bud_3.png")};
  const int all = int(personality_test().size());
  const int answered = stage_ == Stage::welcome ? 0 : question_;
  for (int i = 0; i < all; ++i) {
    const int opened = i + 1 < answered ? 3 : std::min(3, int(stage_t_ / BUD_FRAME_SECONDS));
    const Vec2 at{r.x + r.w * (float(i) + 0.5f) / float(all), r.y + BUD_Y};
    if (const Picture* bud = picture(buds[i < answered ? opened : 0]))
      canvas.picture(*bud, at, {4.5f, 4.5f}, PIXEL);
  }
}

std::unique_ptr<Page> make_personality_test(Menu& menu) {
  return std::make_unique<PersonalityTest>(menu);
}

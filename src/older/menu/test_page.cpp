// The personality test: eight questions choose the first creature.

#include "content/species.h"
#include "engine/ui/scroll.h"
#include "engine/ui/style.h"
#include "kit/type_names.h"
#include "older/menu/menu.h"
#include "older/menu/widgets.h"
#include "progress/collection.h"
#include "progress/personality_score.h"
#include "progress/save.h"

namespace older {

namespace {

// `starter` is an index into the list of starters, not a species number.
const Species& species_of(int starter) {
  return playable_species(roles().starters[size_t(starter)]);
}

// Goes from the welcome through the questions to an offer, and from there, if the player declines,
// to the list of all starters. Each change of stage goes through turn_to(), which rebuilds the
// page, and accept() is the one way out to the main page.
class TestPage : public Page {
 public:
  using Page::Page;

  // The page outlives a visit, so the test has to begin anew here. `offered_` needs no reset,
  // because answer() sets it before the offer is shown.
  void open() override {
    score_ = {};
    question_ = 0;
    stage_ = Stage::welcome;
  }

  void fill(Control& in) override {
    Control& panel = column(in, 10).look(theme().panel).pad(14, 8).least(820, 0).anchor(0.5f, 0.5f);
    switch (stage_) {
      case Stage::welcome:
        return fill_welcome(panel);
      case Stage::question:
        return fill_question(panel);
      case Stage::offer:
        return fill_offer(panel);
      case Stage::all_starters:
        return fill_all_starters(panel);
    }
  }

 private:
  enum class Stage : uint8_t { welcome, question, offer, all_starters };

  // A double press doesn't answer the next question, too.
  void turn_to(Stage stage) {
    // The offer waits longer, 0.7 seconds, so that hurried presses on the answers don't accept a
    // creature unseen.
    constexpr float PRESS_DELAY = 0.3f, OFFER_PRESS_DELAY = 0.7f;  // seconds
    stage_ = stage;
    // Builds the new stage's controls first, since the focus can only go to one that exists.
    menu_.refresh();
    Control& root =
        menu_.ui().root().ignore_presses(stage == Stage::offer ? OFFER_PRESS_DELAY : PRESS_DELAY);
    menu_.ui().focus_key(root, FIRST);
  }

  void answer(const Answer& answer) {
    score_.add(answer);
    // Counts on before comparing. With eight questions the seventh answer makes it 7 and shows the
    // last question; the eighth makes it 8, which must not reach fill_question(), as that would
    // read past the end.
    if (++question_ < int(personality_test().size())) return turn_to(Stage::question);
    const std::vector<int> best = score_.best_starters();
    // Several starters can share the best score, and then chance decides among them.
    offered_ = best[size_t(menu_.chance().below(int(best.size())))];
    turn_to(Stage::offer);
  }

  // Takes an index into the starters, from the offer or from the full list.
  void accept(int starter) {
    const Species& species = species_of(starter);
    // Owned before it is selected, because the main page calls select_owned_species() as it opens.
    add_owned(species.number);
    change_save().selected = species.number;
    // The toast may come before the change of page, as show() closes pop-ups but leaves the toast
    // alone.
    menu_.toast({"¡%s se une a tu equipo!", species.name});
    menu_.show(PageId::main);
  }

  void fill_welcome(Control& in) {
    label(in, "¡Bienvenido a Brambleroam!", 36).colour(GOLD_TEXT);
    label(in,
          "Unas preguntas decidirán tu personalidad y tu compañero.\n"
          "Puedes aceptar el resultado o elegir otro Vorlan inicial.",
          24)
        .wrap();
    button(in, "Empezar el test", [this] { turn_to(Stage::question); }).least(0, 60).key(FIRST);
  }

  void fill_question(Control& in) {
    const auto questions = personality_test();
    const Question& question = questions[size_t(question_)];
    label(in, {"Pregunta %d / %d", question_ + 1, int(questions.size())}, 20)
        .colour(Colour(0x9fb4f0));
    label(in, std::string(question.text), 30).wrap();
    // The exchange hands FIRST to the first answer and leaves an empty key for the rest, so the
    // focus starts at the top.
    const char* key = FIRST;
    for (const Answer& one : question.answers) {
      // The press keeps a reference to the answer and not a copy, so the questions must outlast
      // the button.
      button(in, std::string(one.text), [this, &one] { answer(one); })
          .align(Align::left)
          .least(0, 56)
          .key(std::exchange(key, ""));
    }
  }

  void fill_offer(Control& in) {
    const TraitRow& trait = row_of(score_.strongest());
    const Species& species = species_of(offered_);
    label(in, {"Tu personalidad: %s", trait.name}, 34).colour(GOLD_TEXT);
    label(in, std::string(trait.description)).wrap().colour(SECOND_TEXT);
    preview(in, species, {.scale = 5}).least(0, 220);
    label(in, {"Tu compañero: %s (%s)", species.name, type_names(species)}, 28)
        .align(Align::centre);
    Control& ways = grid(in, 2, 10);
    // `offered_` is read at the press, and it doesn't change while the offer is on show.
    button(ways, "¡Aceptar!", [this] { accept(offered_); }).least(0, 58).key(FIRST);
    // Nothing has been saved at this point, so declining has nothing to undo.
    button(ways, "Elegir otro", [this] { turn_to(Stage::all_starters); }).least(0, 58);
  }

  void fill_all_starters(Control& in) {
    label(in, "Elige a tu compañero", 32).colour(GOLD_TEXT);
    Control& list = grid(in, 6, 8);
    // The loop's index is what accept() expects, so the buttons must follow the order of the
    // starters. Index 0 gets the key FIRST and the others their number.
    for (int i = 0; i < STARTER_COUNT; ++i) {
      // The button has no text of its own; picture and name are added to it as a column.
      Control& choice = button(list, "", [this, i] { accept(i); })
                            .arrange(Arrange::column, 0, 0)
                            .pad(4, 4)
                            .least(120, 100)
                            .key(i ? std::to_string(i) : FIRST);
      first_frame(choice, species_of(i), {56, 60}, first_frame_scale(species_of(i), {64, 64}, 3));
      label(choice, species_of(i).name, 14).raw().align(Align::centre);
    }
  }

  Stage stage_ = Stage::welcome;
  PersonalityScore score_;
  int question_ = 0, offered_ = 0;
};

}  // namespace

std::unique_ptr<Page> make_test_page(Menu& menu) {
  return std::make_unique<TestPage>(menu);
}

}  // namespace older

/*
 * Checks the settings page: switches and sliders, languages, gamepad buttons, and moving or
 * erasing a save. The fixture opens a real window and the kit before the menu, and closes them in
 * reverse. Its restart exit only notes the page, so a test can tell whether the game would have
 * started again. Copying, pasting and erasing act on the shared save, and the last two need a
 * second press within a certain span of time.
 */
#include <SDL_clipboard.h>
#include <SDL_gamecontroller.h>

#include "content/translations.h"
#include "engine/ui/values.h"
#include "kit/actions.h"
#include "kit/kit.h"
#include "kit/language.h"
#include "menu/visitor.h"

namespace {

struct SettingsTest : OwningVisitor {
  SettingsTest() {
    EXPECT_TRUE(open_window({"test", 64, 64, true, false})) << window_fault();
    view() = {};
    open_kit();
    open();
  }
  // Builds a new menu on the settings page, as a restart would. It leaves the noted page as it
  // was.
  void open() {
    MenuExits exits;
    exits.restart = [this](PageId page) { restarted = page; };
    Visitor::open(PageId::settings, std::move(exits));
  }
  ~SettingsTest() override {
    // The menu belongs to the base class and would otherwise outlive this destructor's body, so it
    // is destroyed here while the kit and the window still exist.
    menu.reset();
    close_kit();
    close_window();
    view() = {};
  }

  // Differs from the base class in two ways: it lets a frame pass, which also counts towards the
  // timing of double presses, and it throws where the other returns null. The language test relies
  // on the exception.
  Control& find(const std::string& key) {
    menu->step(1 / 60.f);  // what changed is filled anew
    Control* found = Visitor::find(key);
    if (!found) throw std::runtime_error("no control " + key);
    return *found;
  }
  void click(const std::string& key) { find(key).click(); }
  void press(EventKind kind, int button = 0) {
    Event event = of_kind(kind);
    event.button = button;
    menu->take(event);
  }

  std::optional<PageId> restarted;
};

}  // namespace

TEST_F(SettingsTest, KeepWhatIsChanged) {
  // A reference into the live save, so it shows each change at once, and after loading what was
  // read back.
  const SettingsRecord& now = saved().settings;
  dynamic_cast<Slider&>(find("Música")).set(35);
  click("silence");
  EXPECT_EQ(now.music, 35);
  EXPECT_TRUE(now.mute);
  click("silence");
  EXPECT_FALSE(now.mute);

  click("graphics");
  struct Switch {
    const char* key;
    bool SettingsRecord::*on;
  };
  for (const Switch& one : {Switch{"Números de daño", &SettingsRecord::damage_numbers},
                            {"Vibración", &SettingsRecord::vibration},
                            {"Mostrar FPS", &SettingsRecord::fps_shown},
                            {"Caja de estadísticas", &SettingsRecord::stats_shown},
                            {"Bonus mono-tipo (+20%)", &SettingsRecord::single_type_bonus},
                            {"Dificultad adaptativa", &SettingsRecord::adaptive}}) {
    // Compares with the value before the click, so the check holds whether a switch is on or off
    // by default.
    bool before = now.*one.on;
    click(one.key);
    EXPECT_NE(now.*one.on, before) << one.key;
  }
  finish_save();
  load_save();
  EXPECT_EQ(now.music, 35);
  EXPECT_TRUE(now.fps_shown);
}

TEST_F(SettingsTest, OfferOnlyLanguagesThatHaveTheirTexts) {
  click("graphics");
  for (const Language& known : LANGUAGES) {
    const std::string code(known.code);
    if (is_translated(code))
      find(code);
    else
      EXPECT_THROW(find(code), std::runtime_error) << code;
  }
  click("en");
  EXPECT_FALSE(restarted) << "it is spoken already";
  click("es");
  EXPECT_EQ(language(), "es");
  EXPECT_EQ(restarted, PageId::settings);
  // The new menu has to come back on the tab where the language was chosen, with the focus on it.
  open();
  ASSERT_TRUE(menu->ui().focus()) << "on the same tab";
  EXPECT_EQ(menu->ui().focus()->key(), "es");
}

TEST_F(SettingsTest, KeepTheFocusWhileAnActionWaitsForItsButton) {
  click("controls");
  menu->ui().focus_key(menu->ui().root(), "button0");
  // Axis 1 is the stick's vertical one. Held down, it would move the focus on during the waits
  // below if the page followed it while an action waits for a button.
  Visitor::press("pad_axis 1 1");  // and the stick stays there
  const std::string action = focus();
  EXPECT_NE(action, "button0");
  press_button(button_of(Action::confirm));
  wait(1);
  EXPECT_EQ(focus(), action);
  press_button(SDL_CONTROLLER_BUTTON_Y);
  wait(1);
  EXPECT_EQ(focus(), action);
}

TEST_F(SettingsTest, ExchangeTheButtonsOfTwoActions) {
  const int before = button_of(Action::prev), wanted = button_of(Action::confirm);
  click("controls");
  click("button0");
  // The trigger is refused without ending the waiting, so the next button is still taken for the
  // action.
  press(EventKind::pad_down, RIGHT_TRIGGER);  // can't be given away
  press(EventKind::pad_down, wanted);
  // Since confirm already had this button, it gets the former one of prev in exchange, and no
  // action is left without a button.
  EXPECT_EQ(button_of(Action::prev), wanted);
  EXPECT_EQ(button_of(Action::confirm), before);
  press(EventKind::pad_down, SDL_CONTROLLER_BUTTON_Y);  // nothing waits any more
  EXPECT_EQ(button_of(Action::prev), wanted);

  click("button0");
  press(EventKind::back);
  EXPECT_EQ(menu->current(), PageId::settings) << "that only ended the waiting";
  click("reset");
  EXPECT_EQ(button_of(Action::prev), before);
}

TEST_F(SettingsTest, TakeASaveOnlyFromAValidCodeAndASecondPress) {
  change_save().coins = 4321;
  click("account");
  click("copy");
  char* copied = SDL_GetClipboardText();
  const std::string code = copied;
  // SDL hands out a copy that belongs to the caller, hence the string above and the release here.
  SDL_free(copied);
  change_save().coins = 5;
  // Empty, meaningless, cut short, and one character more than 8 MiB (8,388,609). Each is pasted
  // twice with the pause that would confirm a valid code, and the coins must stay at 5.
  for (const std::string& broken : {std::string(), std::string("no code"), code.substr(0, 40),
                                    std::string((size_t(8) << 20) + 1, 'A')}) {
    SDL_SetClipboardText(broken.c_str());
    click("paste");
    menu->step(0.8f);
    click("paste");
    EXPECT_FALSE(restarted);
    EXPECT_EQ(saved().coins, 5);
  }
  SDL_SetClipboardText(code.c_str());
  // With the frame in find(), the taps are about 0.22 seconds apart. Together they last longer
  // than the 0.8 that suffices below, so the pause has to count from the latest tap and not from
  // the first.
  for (int i = 0; i < 6; ++i) {
    click("paste");
    menu->step(0.2f);
  }
  EXPECT_FALSE(restarted) << "quick taps are one";
  menu->step(0.8f);
  click("paste");
  EXPECT_EQ(restarted, PageId::settings);
  EXPECT_EQ(saved().coins, 4321);
}

TEST_F(SettingsTest, EraseAllButThemselves) {
  change_save().coins = 4321;
  change_save().settings.music = 15;
  click("account");
  click("erase");
  // A pop-up in between withdraws the question, so the next press asks it again although the time
  // would fit.
  menu->open_pop_up();  // such as a capsule's result
  menu->step(0.8f);
  menu->close_pop_up();
  click("erase");
  EXPECT_FALSE(restarted) << "nobody remembers the question";
  // After 5.1 seconds the question has lapsed; after 0.8 it still stands.
  menu->step(5.1f);
  click("erase");
  EXPECT_FALSE(restarted) << "a press that comes late only asks again";
  menu->step(0.8f);
  // The temporary Ui dies at the end of this statement, with its three reports unread. Erasing
  // must drop them as well, or the toasts of the next Ui would show them to a new player.
  Ui().root().add<GoalToasts>(std::vector<Toast>(3));  // a report that was closed
  click("erase");
  EXPECT_EQ(restarted, PageId::personality_test);
  Ui next;
  const GoalToasts& toasts = next.root().add<GoalToasts>();
  next.step(0.1f);
  EXPECT_TRUE(toasts.is_empty());
  // Compared with a fresh save and not with zero, so the test holds whatever a new player starts
  // with.
  EXPECT_EQ(saved().coins, Save().coins);
  EXPECT_EQ(owned_count(), 0);
  EXPECT_EQ(saved().settings.music, 15);
}

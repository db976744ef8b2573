/*
 * Lets the player spend coins and keeps the result hidden until the machine has shown it. insert()
 * gets the moves at once and holds them in `won_`; while that isn't empty, the page shows the old
 * number of coins, draws the new moves as locked and takes no other coin. step_always() waits for
 * the end of the animation, then show_won() empties `won_` and opens the pop-up, and closing that
 * refills the page.
 */
#include <algorithm>
#include <utility>

#include "content/moves.h"
#include "engine/contains.h"
#include "engine/ui/scroll.h"
#include "kit/icons.h"
#include "kit/numbers.h"
#include "menu/capsule_machine.h"
#include "menu/capsule_result.h"
#include "menu/menu.h"
#include "progress/capsules.h"
#include "progress/move_choices.h"
#include "progress/save.h"

namespace {

// The page of the capsule machine, with the player's coins and a disc for each move in it.
class CapsulePage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void step_always(float dt) override;
  bool back() override;
  // The key of the first row in COINS; the two must match.
  std::string_view first_focus() const override { return "coin"; }

 private:
  void fill(Control& info);
  void add_coins(Control& in);
  void add_moves(Control& in);
  void insert(CapsuleCoin coin);
  void show_won();
  // False for moves that are still on their way out of the machine.
  bool is_shown(MoveId move) const;
  int coins_shown(CapsuleCoin coin) const;

  CapsuleMachine* machine_ = nullptr;
  Control *info_ = nullptr, *pumpkins_ = nullptr;
  bool has_inserted_ = false;  // since the page was opened
  std::vector<MoveId> won_;    // moves from the capsule that is being released
  // Never null, because add_coins() reads its first character.
  const char* refusal_ = "";
};

constexpr Colour PUMPKIN_TEXT{0xffb347}, HALLOWEEN_TEXT{0xffd9a0}, COINS_TEXT{0x9fd0ff},
    WARNING_TEXT{0xff9a8a};

struct CoinRow {
  CapsuleCoin coin;
  const char *icon, *use, *key;
};
constexpr CoinRow COINS[] = {
    {CapsuleCoin::common, "capsule_coin", "Usar Dozodaro Coin  (1 movimiento)", "coin"},
    {CapsuleCoin::gold, "gold_capsule_coin", "Usar Dozodaro Coin dorada  (2 movimientos)", "gold"},
};

}  // namespace

void CapsulePage::build(Control& in) {
  Control& both = row(in, 18);
  machine_ = &both.add<CapsuleMachine>();
  machine_->look(theme().panel).least(530, 0).grow().key("machine");
  Control& panel = stack(both).look(theme().panel).pad(18, 12).grow(1.25f);
  pumpkins_ = &row(panel, 14).anchor(1, 1);
  for (int i = 0; i < 3; ++i) with_icon(pumpkins_->add(), icon("hw_pumpkin"), 48);
  Scroll& list = scroll(panel, 10).fade_into(theme().panel);
  info_ = &column(list, 10).pad(0, 0, 6, 4);
  won_ = unopened_capsule();  // before the last run
  // The coin of such a capsule is judged by its number of moves: two mean gold. play() isn't
  // called, so step_always() shows the result without an animation.
  machine_->insert(won_.size() > 1 ? CapsuleCoin::gold : CapsuleCoin::common);
  // fill() uses `machine_`, `pumpkins_` and `won_`, so all three are set before this.
  info_->filled_by([this](Control& info) { fill(info); });
}

void CapsulePage::show() {
  refusal_ = "";
  has_inserted_ = false;
  info_->refill();
}

void CapsulePage::step_always(float dt) {
  machine_->play_on(dt);
  // Checked again at each step, so the result waits until another pop-up has closed or the menu
  // has finished preparing a run.
  if (!won_.empty() && !machine_->is_playing() && !menu_.has_pop_up() && !menu_.prepares_run())
    show_won();
}

bool CapsulePage::back() {
  // While a capsule is on its way, going back only speeds it up and the page stays open.
  if (!machine_->is_playing()) return false;
  machine_->hurry();
  return true;
}

bool CapsulePage::is_shown(MoveId move) const {
  return playable(move) && !contains(won_, move);
}

int CapsulePage::coins_shown(CapsuleCoin coin) const {
  // The comparison adds 1 for the coin in the machine. With 3 common coins, one is spent at once
  // and 2 are left, but the page shows 3 until the pop-up closes.
  return capsule_coins(coin) + (!won_.empty() && coin == machine_->inserted());
}

void CapsulePage::fill(Control& info) {
  // Read at each refill, so a change of the setting reaches the machine, the pumpkins and the
  // texts together.
  const bool halloween = saved().settings.halloween;
  machine_->set_pumpkin(halloween);
  pumpkins_->show(halloween);
  label(info, halloween ? "Máquina Calabaza" : "Máquina Scrivel Dozodaro", 33)
      .colour(halloween ? PUMPKIN_TEXT : GOLD_TEXT);
  label(info,
        "Inserta una Dozodaro Coin y gira la palanca: te sale una cápsula con un movimiento nuevo. "
        "La moneda dorada da 2 movimientos.",
        20)
      .colour(SECOND_TEXT)
      .wrap();
  if (halloween)
    label(info,
          "Modo Halloween: la máquina calabaza solo da movimientos de tipo Veneno y Fantasma.", 20)
        .colour(HALLOWEEN_TEXT)
        .wrap();
  add_coins(info);
  add_moves(info);
}

void CapsulePage::add_coins(Control& in) {
  Control& owned = row(in, 22);
  for (const CoinRow& row : COINS)
    with_icon(label(owned, {"×%d", grouped(coins_shown(row.coin))}, 28), icon(row.icon), 32)
        .raw()
        .colour(row.coin == CapsuleCoin::gold ? GOLD_TEXT : COINS_TEXT);

  const bool waits = !won_.empty();
  bool first = true;
  for (const CoinRow& row : COINS) {
    const bool usable = !waits && can_insert(row.coin);
    // `row` is an entry of COINS, which lives as long as the program, so the callback can keep a
    // reference to it.
    Control& use =
        with_icon(button(in, row.use, [this, &row] { insert(row.coin); }), icon(row.icon), 32)
            .align(Align::left)
            .wrap()
            .off(!usable)
            .least(0, 54)
            .holds_focus(has_inserted_ && row.coin == machine_->inserted())
            .key(row.key);
    // Only the first usable button stands out. exchange() isn't reached for an unusable one, so
    // with golden coins alone the second button gets the look.
    if (usable && std::exchange(first, false)) use.look(theme().main_button);
  }

  // One message at most: having no coins comes before an empty machine, and both replace a
  // refusal. Neither appears while a capsule waits, as it would give the result away.
  const char* message = refusal_;
  const int left = int(capsule_moves().size()) - capsules_drawn();
  if (!waits && !capsule_coins(CapsuleCoin::common) && !capsule_coins(CapsuleCoin::gold))
    message = "No tienes Dozodaro Coins. Consíguelas superando retos.";
  else if (!waits && !left)
    message = saved().settings.halloween
                  ? "¡Ya tienes todos los movimientos Veneno y Fantasma de la máquina!"
                  : "¡Ya desbloqueaste todos los movimientos de la máquina!";
  if (*message) label(in, message, 20).colour(WARNING_TEXT).wrap();
}

void CapsulePage::add_moves(Control& in) {
  const std::vector<MoveId> moves = capsule_moves();
  auto shown = std::count_if(moves.begin(), moves.end(), [this](MoveId m) { return is_shown(m); });
  label(in, {"Movimientos desbloqueados: %d / %d", shown, moves.size()}, 22).colour(GOLD_TEXT);
  const bool few = saved().settings.halloween;
  Control& discs = flow(in, few ? 30 : 4);
  for (MoveId move : moves) {
    const bool open = is_shown(move);
    // Type::none draws the locked disc. Locked moves get no hint either, so neither their type nor
    // their name is shown.
    Control& disc = move_disc(discs, open ? row_of(move).type : Type::none, few ? 68 : 46);
    if (open) disc.hint(std::string(name_of(move)));
  }
}

// The coin is spent and the moves are saved before the animation starts.
void CapsulePage::insert(CapsuleCoin coin) {
  // A second coin would overwrite `won_` before its moves were shown.
  if (machine_->is_playing() || !won_.empty() || menu_.has_just_opened()) return;
  has_inserted_ = true;
  won_ = insert_coin(coin, menu_.random());
  machine_->insert(coin);
  refusal_ = won_.empty() ? "No se pudo usar la moneda." : "";
  // Runs with `won_` already set, so the buttons go off while the coins and moves look unchanged.
  info_->refill();
  if (won_.empty()) return;
  std::vector<Type> types;
  for (MoveId move : won_) types.push_back(row_of(move).type);
  machine_->play(std::move(types));
  // Has to follow play(), because the machine takes the focus only while it is playing.
  menu_.ui().focus(machine_);
}

void CapsulePage::show_won() {
  // Emptied before anything else: otherwise step_always() would show the same capsule again, and
  // the refill on closing would still hide its moves.
  const std::vector<MoveId> won = std::exchange(won_, {});
  capsule_was_opened();
  auto closed = [this] {
    info_->refill();
    // The focus is moved only if this page is still the current one. It goes to the button of the
    // coin that was used, found after the refill.
    if (menu_.current() != PageId::capsules) return;
    for (const CoinRow& row : COINS)
      if (row.coin == machine_->inserted()) menu_.ui().focus_key(*info_, row.key);
  };
  Control& pop_up = menu_.open_pop_up(closed).ignore_presses();
  show_capsule(pop_up, won, machine_->capsule_colour(), [this] { menu_.close_pop_up(); });
  menu_.ui().focus_key(pop_up, "accept");
}

std::unique_ptr<Page> make_capsule_page(Menu& menu) {
  return std::make_unique<CapsulePage>(menu);
}

/*
 * Shows the same sunrise control five times on one page, with no, one or two creatures, to compare
 * its layout across sizes. The page is built once in the constructor; later the screen only passes
 * steps and drawing on to its Ui.
 */
#include "content/roles.h"
#include "engine/ui/ui.h"
#include "playtest/sheets.h"
#include "stage/dawn.h"

namespace {

// The sunrise as in the summary, as a banner, and as a full screen.
class DawnSheet : public Screen {
 public:
  explicit DawnSheet(int species) {
    std::vector<Creature> both;
    // A species of 0 gives the second starter instead.
    for (int number : {species ? species : roles().starters[1], roles().menu_backdrop[2]})
      both.push_back(make_creature(*find_species(number)));
    Control& page = stack(ui_.root());
    dawn(page).spot({0, 0, 1280, 720});
    dawn(page, both).spot({20, 20, 360, 288});
    dawn(page, {both[0]}).spot({400, 20, 300, 288});
    dawn(page, both).spot({720, 20, 540, 420});
    dawn(page).spot({20, 540, 986, 156});
    ui_.open();
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override { ui_.step(dt); }
  void draw(Canvas& canvas) const override { ui_.draw(canvas); }

 private:
  Ui ui_;
};

}  // namespace

std::unique_ptr<Screen> dawn_sheet(int species) {
  return std::make_unique<DawnSheet>(species);
}

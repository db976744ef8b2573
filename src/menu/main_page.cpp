#include "menu/main_page.h"

#include "content/species.h"
#include "menu/menu.h"
#include "progress/collection.h"

void MainPage::build(Control& in) {
  Control& ways = column(in, 6).at(1, 0.5f);
  button(ways, "Jugar",
         [this] {
           RunSetup setup;
           setup.dex = selected_species().number;
           menu_.play(setup);
         })
      .look(theme().main_button)
      .least(330, 54)
      .key("modes");
}

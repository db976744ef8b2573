// How creatures are made to fit the frames of their sheets.

#include <gtest/gtest.h>

#include "creatures/sheet.h"

TEST(Frames, TakeFromWhatIsTooLarge) {
  struct Case {
    const char* look;
    bool body, worn;  // shrink
  };
  const Case cases[] = {
      {"golem st=3 bw=16 horn=nub", true, false},
      {"golem st=3 bw=16", true, false},
      {"fox st=3 tail=comet:1.2", false, true},
      {"fox st=1 horn=nub", false, false},
  };
  Relief relief;
  for (const Case& c : cases) {
    Look look = read_look(std::string(c.look) + " col=night/lilac/lemon/bone");
    Look fit = fitted(look, relief);
    // Below 1 when the body was shrunk to fit.
    float body = fit[BW] / look[BW];
    EXPECT_EQ(body < 1, c.body) << c.look;
    for (size_t i = 0; i < WEARS; ++i) {
      if (!look.parts[i]) continue;
      // A part shrinks along with the body, so it counts as shrunk itself only if it lost more
      // than the body did. The .999 leaves room for rounding.
      EXPECT_EQ(fit.parts[i].size / look.parts[i].size < body * .999f, c.worn) << c.look;
    }
    // The look is given as it was, not as fitted: painting has to make it fit by itself.
    EXPECT_TRUE(paint_species(look, relief).fits) << c.look;
  }
}

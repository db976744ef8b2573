/*
 * Answers the query for the newest release from a local server, and follows the offer from the
 * reply to its pop-up. The offer advances only through step(), so the test calls it in loops until
 * the request and then the reply have come.
 */
#include "menu/update_offer.h"

#include "content/release.h"
#include "engine/server.h"
#include "menu/visitor.h"

namespace {

struct UpdateOfferTest : Visitor {
  UpdateOfferTest() {
    release().releases_page = "https://example.org/all";
    open(PageId::news);
  }
  ~UpdateOfferTest() override { release() = usual; }

  // Copied before the constructor's body changes the shared release data, so that the destructor
  // can put it back for other tests.
  const Release usual = release();
};

}  // namespace

TEST_F(UpdateOfferTest, WaitsForTheMainPageAndComesOnce) {
  const std::string reply = R"({"tag_name":"v99.1"})";
  Server server([&](int to) {
    say(to,
        "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(reply.size()) + "\r\n\r\n" + reply);
  });
  UpdateOffer offer(*menu, server.address());
  while (!server.is_asked) offer.step();
  const std::string asked = server.heard();
  EXPECT_NE(asked.find("User-Agent: BrambleroamMobile\r\n"), std::string::npos);
  EXPECT_NE(asked.find("Accept: application/vnd.github+json\r\n"), std::string::npos);
  while (!offer.is_answered()) offer.step();
  offer.step();
  EXPECT_FALSE(menu->has_pop_up()) << "the player reads the news";
  // Not marked as seen while it is held back, or it would be lost for good.
  EXPECT_EQ(saved().update_seen, "");

  menu->go_to(PageId::main);
  offer.step();
  ASSERT_TRUE(menu->has_pop_up());
  EXPECT_EQ(saved().update_seen, "v99.1");
  Control* first = menu->ui().focus();
  ASSERT_TRUE(first);
  menu->ui().take_press(Press::up);
  EXPECT_NE(menu->ui().focus(), first);
  menu->ui().take_press(Press::right);
  EXPECT_EQ(menu->ui().focus(), first);
  menu->step(1);
  menu->take(of_kind(EventKind::back));
  EXPECT_FALSE(menu->has_pop_up());
  // Closed once, it doesn't return, though the main page is still open.
  offer.step();
  EXPECT_FALSE(menu->has_pop_up());
}

#include <algorithm>

#include "core/Tables.h"
#include "game/Screens.h"
#include "support/ClubTest.h"

namespace club {
namespace {

struct ScoutsTest : ClubTest {
  ScoutsTest() { server.on("player/homeEvent", {}); }  // this reply would contain the grounds
  void enter() {
    open(Home);
    go(Scouts);
    waitUntilIdle();
  }
};

TEST_F(ScoutsTest, FootballersAreListedByTheScoutLevelTheyRequire) {
  enter();
  EXPECT_EQ(requestCount("build/info"), 1) << "nobody had asked for the grounds yet";
  EXPECT_EQ(c.text("players/0/titleText"), "Scout Agency Lv.1");
  EXPECT_FALSE(c.isVisible("players/0/unlockObj"));
  EXPECT_EQ(c.find("players/1/content")->children().size(), 6U);
  size_t ofFirst = 0;
  for (const auto& [cid, row] : tables()["Card"].entries()) ofFirst += row["transferCondition"] == "1";
  const std::string next = std::to_string(1 + (ofFirst + 5) / 6);
  c.drag("players", {0, 3800});
  EXPECT_EQ(c.text("players/" + next + "/titleText"), "Scout Agency Lv.2");
  EXPECT_TRUE(c.isVisible("players/" + next + "/unlockObj"));
  tap("btnClose");
  enter();
  EXPECT_EQ(requestCount("build/info"), 1);
}

TEST_F(ScoutsTest, ClosingACardRestoresTheListsScrollPosition) {
  enter();
  c.drag("players", {0, 1200});
  tap("players/6/content/0");
  EXPECT_EQ(scenes().getTopCtrl()->path, CardDetail.path);
  scenes().clearSceneCache();  // forces the screen to be rebuilt
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("players/6/content/0"));
}

TEST_F(ScoutsTest, AFootballerIsListedOnceEvenIfThePlayerOwnsTwoCopies) {
  const auto bestOf = [](const char* condition) {
    for (const auto& [cid, row] : tables()["Card"].entries())
      if (row["quality"] == 7 && row["transferCondition"] == condition) return row;
    return Value();
  };
  const Value late = bestOf("condition"), never = bestOf("none");
  for (const Value& card : {late, late, never}) club.card(card["ID"].text(), {.upgrade = 4});
  logInAgain();
  enter();
  tap("btnExtra");
  EXPECT_EQ(c.text("players/0/cname"), late["name2"].text());
  std::vector<std::string> names;
  for (const auto& cell : c.find("players/0")->parent()->children())
    names.push_back(dynamic_cast<const Text&>(*cell->find("cname")).text());
  EXPECT_EQ(std::ranges::count(names, never["name2"].text()), 0);
  EXPECT_EQ(std::ranges::count(names, late["name2"].text()), 1) << "both copies are the same footballer";
}

}  // namespace
}  // namespace club

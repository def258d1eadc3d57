// The lucky wheel
#include <set>
#include <string>

#include "core/Tables.h"
#include "trial/ModeTest.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

using WheelTest = ModeTest;

TEST_F(WheelTest, TheLuckyWheelOffersEveryTopFootballerInTurn) {
  ask(server, "player");  // creates the wheel
  std::set<std::string> seen;
  size_t players = 0;
  for (const auto& [cid, row] : tables()["Card"].entries())
    players += row["quality"] == 6 && row["valid"] == 1;
  for (size_t drawn = 0; 2 * drawn < players; ++drawn) {
    club.modeState("wheel").set("drawn", drawn);
    const Value offers = findActivity(club, "LuckWheel")["luckWheel"]["store"]["list"];
    for (const int superior : {0, 1}) seen.insert(offers[superior]["cid"].text());
  }
  EXPECT_EQ(seen.size(), players);
}

}  // namespace
}  // namespace club

// The World Boss event
#include "core/Tables.h"
#include "trial/Matches.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using WorldBossTest = ModeTest;

TEST_F(WorldBossTest, AWorldBossMatchIsPlayedAgainstTheSelectedClub) {
  for (const Value& boss : ask(server, "activity/worldBossNPCInfo").val["npcInfo"].items()) {
    const Value match = ask(server, "activity/worldBossMatch", {{"opponentId", boss["opponentId"]}}).val;
    EXPECT_EQ(match["opponent"]["teamName"], tables()["TeamTotal"][boss["opponentName"]]["teamName"]);
    const double power = boss["recommendPower"].num();
    EXPECT_NEAR(totalPowerOf(match["opponent"]), power, power * 0.1);
  }
}

}  // namespace
}  // namespace club

// Sponsor tours
#include "trial/Managers.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using EscortsTest = ModeTest;

TEST_F(EscortsTest, AGuardsGoalsCanSaveASponsorTourFromARaider) {
  const Value road = club.modeState("escorts");
  const auto paid = [&](bool guarded) {
    ask(server, "transport/sign");
    if (guarded) road["tours"][0].set("guard", managerPid(20));
    ask(server, "transport/start");
    road.set("arrived", 1);
    c.host().time.unixTime += 31 * 60;
    const double had = club.info["m"].num();
    EXPECT_EQ(ask(server, "transport/receive").refusal, "");
    return club.info["m"].num() - had;
  };
  planResult(club, 1, 2);
  const double alone = paid(false);
  planResult(club, 2, 0);
  planResult(club, 1, 2);
  EXPECT_EQ(paid(true), alone / 9 * 10);
  const Value raid = ask(server, "transport/battleLog").val["battle"][0];
  EXPECT_EQ(raid["expressGuardScore"], 2);
  EXPECT_FALSE(raid.has("robberyReward"));
}

TEST_F(EscortsTest, ARaidHasTheSelectedWeather) {
  EXPECT_EQ(ask(server, "build/setMatchWeatherTech", {{"matchType", "Transport"}, {"type", "Rain"}}).refusal,
            "");
  const Value tour = ask(server, "transport/index").val["express"][0];
  const Value match = ask(server, "transport/battle", {{"transportPlayerId", tour["pid"]}}).val["matchData"];
  EXPECT_EQ(match["baseInfo"]["weatherTech"], "Rain");
}

}  // namespace
}  // namespace club

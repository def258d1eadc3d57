// The Power Target event
#include <utility>

#include "libs/Durations.h"
#include "trial/ModeTest.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

using PowerTargetTest = ModeTest;

TEST_F(PowerTargetTest, AWinDoesNotCountIfTheEventRestartsDuringTheMatch) {
  constexpr const char* target = "PowerTarget";
  ask(server, "player");
  for (const auto& [rival, later] : {std::pair{6, 0.0}, {7, 2 * secondsPerMinute}}) {
    c.host().time.unixTime = latestActivityPeriod(club, target).endsAt - secondsPerMinute;
    EXPECT_EQ(ask(server, "activity/activityTimeLimitChallengeFight", {{"subId", rival}}).refusal, "");
    c.host().time.unixTime += later;
    planResult(club, 1, 0);
    EXPECT_EQ(ask(server, "match/match").refusal, "");
    const double had = club.info["d"].num();
    ask(server, "activity/activityTimeLimitChallengeReceiveReward", {{"type", target}, {"id", rival}});
    EXPECT_EQ(club.info["d"].num() > had, later == 0);
  }
}

}  // namespace
}  // namespace club

// Drills and quizzes
#include "libs/Durations.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using TrainingTest = ModeTest;

TEST_F(TrainingTest, SkillsLearntInDrillsCountTowardsTheSkillEvent) {
  const auto raised = [&] {
    for (const Value& event : ask(server, "activity/activityList").val["list"].items())
      if (event["type"] == "SkillReward") return event["list"][2]["value"].num();
    return -1.0;
  };
  constexpr const char* tackling = "301";
  double learned = 0;
  for (const Value& card : club.player["cards"].items()) {
    const RequestResult drill =
        ask(server, "littleGame/sweep", {{"gameID", tackling}, {"pcid", card["pcid"]}});
    learned += static_cast<double>(drill.val["reward"].size());
  }
  EXPECT_GT(learned, 0);
  EXPECT_EQ(raised(), learned);
}

TEST_F(TrainingTest, ThePlayerCanFinishAQuizAfterTheComputerHasSlept) {
  for (const Value& card : club.player["cards"].items())
    if (ask(server, "littleGame/beginAnswer", {{"pcid", card["pcid"]}}).refusal.empty()) break;
  for (int question = 0; question < 10; ++question) {
    const RequestResult judged =
        ask(server, "littleGame/answer",
            {{"id", question}, {"result", 0}, {"useTime", question == 4 ? 9 * secondsPerHour : 5}});
    EXPECT_EQ(judged.refusal, "");
    EXPECT_EQ(judged.val["settlement"].isRecord(), question == 9);
  }
}

}  // namespace
}  // namespace club

#include <gmock/gmock.h>

#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/match/PlayMatch.h"
#include "support/ClubTest.h"
#include "support/MatchStage.h"
#include "terminal/Leaving.h"
#include "trial/Matches.h"

namespace club::terminal {
namespace {

struct MatchLeft : match::MatchStage {};

TEST_F(MatchLeft, CostsItsTryFromItsBeginning) {
  c.open(Bag);
  for (const char* type : {match::MatchType::PEAK, match::MatchType::LADDER}) {
    const Value record = sides::storyMatch(tables(), "Q101", 3, 5);
    record["baseInfo"].set("matchType", type);
    EXPECT_EQ(lossOnLeaving(), "");
    launch([record]() -> Task<> { co_await match::playMatch(record); });
    for (int second = 0; second < 20; ++second) {
      c.seconds(1);
      ASSERT_THAT(lossOnLeaving(), testing::HasSubstr("The try that it took is gone.")) << second;
    }
    scene().finishMatch(match::MatchEnd::Skip);
    c.seconds(5);
  }
}

struct SeriesLeft : ClubTest {};

TEST_F(SeriesLeft, CostsItsChallengeUntilTheLastGame) {
  const auto waitFor = [&](const char* button) {
    for (int second = 0; second < 60 && !c.has(button); ++second) c.seconds(1);
  };
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_EQ(lossOnLeaving(), "");
  setNextResult(club, 1, 0);
  c.tapNow("slots/0/btnChallenge");
  waitFor("skip");
  c.tapNow("skip");
  for (const char* next : {"btnContinue", "sweepBtn"}) {  // the result of the first game, and then its board
    waitFor(next);
    EXPECT_THAT(lossOnLeaving(), testing::HasSubstr("The challenge that it took is gone")) << c.tree();
    tap(next);
  }
  while (c.has("sweepBtn")) tap("sweepBtn");
  EXPECT_EQ(lossOnLeaving(), "");
}

struct LineUpLeft : ClubTest {};

TEST_F(LineUpLeft, CostsItsChangesUntilTheyAreSaved) {
  open(LineUp);
  EXPECT_EQ(lossOnLeaving(), "");
  c.drop("2", "27", 0.4);
  EXPECT_THAT(lossOnLeaving(), testing::HasSubstr("Its changes are gone"));
  tap("saveBtn");
  EXPECT_EQ(lossOnLeaving(), "");
}

struct QuizLeft : ClubTest {};

TEST_F(QuizLeft, CostsItsTryUntilTheLastAnswer) {
  const Value question = {{"desc", "Who?"}, {"option", Value::list({"He", "She"})}};
  server.on("littleGame/beginAnswer", {.val = {{"qlist", Value::list({question})}}});
  server.on("littleGame/answer", {.val = {{"answer", 0}, {"settlement", {{"correctCnt", 1}}}}});
  open(training::BrainQuiz, 1);
  EXPECT_EQ(lossOnLeaving(), "");
  tap("btnStart");
  EXPECT_THAT(lossOnLeaving(), testing::HasSubstr("The try that it took is gone"));
  tap("btn1");
  c.seconds(2);
  EXPECT_EQ(lossOnLeaving(), "");
}

}  // namespace
}  // namespace club::terminal

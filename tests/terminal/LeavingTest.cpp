#include <gmock/gmock.h>

#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/match/PlayMatch.h"
#include "game/requests/Shared.h"
#include "support/ClubTest.h"
#include "support/MatchStage.h"
#include "tessel/ExitWarning.h"
#include "trial/Matches.h"

namespace club::terminal {
namespace {

struct LeavingAMatch : match::MatchStage {};

TEST_F(LeavingAMatch, WarnsThroughoutTheMatchThatTheAttemptWillBeLost) {
  c.open(Bag);
  for (const char* type : {match::MatchType::PEAK, match::MatchType::LADDER}) {
    const Value record = sides::makeStoryMatchSetup(tables(), "Q101", 3, 5);
    record["baseInfo"].set("matchType", type);
    EXPECT_EQ(exitWarning(), "");
    launch([record]() -> Task<> { co_await match::playMatch(record); });
    for (int second = 0; second < 20; ++second) {
      c.seconds(1);
      ASSERT_EQ(exitWarning(), "exit_unfinished_match_attempt") << second;
    }
    server.once(req::matchOver.path, {.fault = ConnectionFault::RequestLost});
    scene().finishMatch(match::MatchEndReason::Skip);
    c.seconds(5);
    EXPECT_EQ(exitWarning(), "exit_unfinished_match_attempt") << "the server has no result yet\n" << c.tree();
    c.tap("button1");  // sends the result again
    c.seconds(5);
    EXPECT_EQ(exitWarning(), "") << c.tree();
  }
}

struct LeavingASeries : ClubTest {
  void waitFor(const char* button) {
    for (int second = 0; second < 60 && !c.has(button); ++second) c.seconds(1);
  }
  // Plays the first match, and expects this warning between its result and the next match.
  void playFirstMatch(const char* begin, const char* next, const std::string& warning) {
    EXPECT_EQ(exitWarning(), "");
    planResult(club, 1, 0);
    c.tapNow(begin);
    waitFor("skip");
    c.tapNow("skip");
    for (const char* button : {"btnContinue", next}) {
      waitFor(button);
      EXPECT_EQ(exitWarning(), warning) << c.tree();
      if (button != next) tap(button);
    }
  }
};

TEST_F(LeavingASeries, GivesNoWarningIfTheSeriesCanBeResumed) {
  open(PeakSeries);
  tap("fireBtn");
  playFirstMatch("slots/0/btnChallenge", "sweepBtn", "");
}

TEST_F(LeavingASeries, WarnsThatAChallengeWillBeLostIfItCannotBeResumed) {
  const Value info = server.ask("peak/info").clone();
  info.take("keepsSeries");
  server.on("peak/info", {.val = info});
  open(PeakSeries);
  tap("fireBtn");
  playFirstMatch("slots/0/btnChallenge", "sweepBtn",
                 "This series isn't over. If you leave, you forfeit the challenge.");
  for (const char* button : {"sweepBtn", "button2", "sweepBtn", "button2"}) tap(button);  // forfeits
  EXPECT_EQ(exitWarning(), "");
}

TEST_F(LeavingASeries, WarnsThatARaidWillBeLostIfItCannotBeResumed) {
  open(Escorts);
  const Value owner = club.modeState("escorts")["map"][1]["pid"],
              tour = server.ask("transport/express", {{"expressPlayerId", owner}}).clone();
  tour.take("keepsRaids");
  server.on("transport/express", {.val = tour});
  tap("skyRect/2");  // a tour with a guard
  playFirstMatch("robberyBtn", "handBtn", "This raid isn't over. You get no reward if you leave.");
}

TEST_F(LeavingASeries, DoesNotMentionTheAttemptIfAnInterruptedMatchCostsNone) {
  const Value record = sides::makeStoryMatchSetup(tables(), "Q101", 3, 5);
  record["baseInfo"].set("matchType", match::MatchType::LADDER);
  beginMatch(club, server, record, [](const PlayedMatch&) { return Value::record(); });
  launch([record]() -> Task<> { co_await match::playMatch(record); });
  waitFor("skip");
  EXPECT_EQ(exitWarning(), "This match won't count if you leave now.");
}

struct LeavingTheLineUp : ClubTest {};

TEST_F(LeavingTheLineUp, WarnsAboutUnsavedChanges) {
  open(LineUp);
  EXPECT_EQ(exitWarning(), "");
  c.drop("2", "27", 0.4);
  EXPECT_THAT(exitWarning(), testing::HasSubstr("you lose your changes"));
  tap("saveBtn");
  EXPECT_EQ(exitWarning(), "");
}

struct LeavingAQuiz : ClubTest {};

TEST_F(LeavingAQuiz, WarnsThatAnUnfinishedAttemptWillBeLost) {
  const Value question = {{"desc", "Who?"}, {"option", Value::list({"He", "She"})}};
  server.on("littleGame/beginAnswer", {.val = {{"qlist", Value::list({question})}}});
  server.on("littleGame/answer", {.val = {{"answer", 0}, {"settlement", {{"correctCnt", 1}}}}});
  open(training::BrainQuiz, 1);
  EXPECT_EQ(exitWarning(), "");
  tap("btnStart");
  EXPECT_THAT(exitWarning(), testing::HasSubstr("you lose the attempt"));
  tap("btn1");
  c.seconds(2);
  EXPECT_EQ(exitWarning(), "");
}

}  // namespace
}  // namespace club::terminal

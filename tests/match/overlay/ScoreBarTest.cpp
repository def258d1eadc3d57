#include "host/ClarifiedText.h"
#include "match/overlay/MatchPanel.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct ScoreBar : MatchStage {};

}  // namespace

TEST_F(ScoreBar, ShowsTheScoreTheMatchClockAndAddedTime) {
  scene();
  EXPECT_FALSE(c.isVisible("teamScore"));
  kickOff().stoppageTime = 6;
  keyFrame(60, MatchState::TimedKickOff).playerScore = 1;
  keyFrame(61, MatchState::NormalPlayOn).stoppageTime = 6;
  frame(200);

  c.seconds(45);
  EXPECT_EQ(c.text("teamScore/time"), "22 : 30") << c.tree();
  EXPECT_EQ(c.text("teamScore/score"), "0 - 0");
  EXPECT_FALSE(c.isVisible("addTimeBar"));
  c.seconds(15.5);
  EXPECT_EQ(c.text("teamScore/score"), "1 - 0");
  c.seconds(35);
  EXPECT_EQ(c.text("teamScore/time"), "45 : 00");
  EXPECT_EQ(c.text("addTimeText"), "+03 : 00");
  EXPECT_EQ(dynamic_cast<ClarifiedText&>(*c.find("addTimeText")).terminalText(), "3:00");
  EXPECT_TRUE(c.isVisible("addTimeBar"));
}

TEST_F(ScoreBar, ShowsNoAddedTimeIfThereIsNone) {
  kickOff();
  frame(200);
  c.seconds(92);
  EXPECT_EQ(c.text("teamScore/time"), "45 : 00");
  EXPECT_FALSE(c.isVisible("addTimeBar"));
}

TEST_F(ScoreBar, TheClockJumpsToNinetyMinutesIfTheMatchEndsEarly) {
  server.on("match/match", {.delay = 100});
  kickOff().stage = playback::MatchStage::SecondHalf;
  keyFrame(2, MatchState::GameOver).stage = playback::MatchStage::GameOver;
  c.seconds(1);
  EXPECT_EQ(c.text("teamScore/time"), "45 : 00");
  c.seconds(2);
  EXPECT_EQ(c.text("teamScore/time"), "90 : 00");
}

TEST_F(ScoreBar, DisappearsWhenTheMatchEnds) {
  server.on("match/match", {.delay = 100});
  kickOff();
  frame(100);
  c.seconds(1);
  EXPECT_TRUE(c.isVisible("teamScore"));
  scene().playback.notify(&MatchListener::onGameOver);
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("teamScore"));
}

TEST_F(ScoreBar, AGoalPanelWithTheNewScoreBrieflyReplacesTheBar) {
  kickOff();
  keyFrame(2, MatchState::TimedKickOff).playerScore = 1;
  keyFrame(3, MatchState::NormalPlayOn).playerScore = 1;
  frame(100);
  c.seconds(1.5);
  int told = 0;
  Scope listening{&scene()};
  listening.on(ShowPlayerGoalPanel, [&] { ++told; });
  scene().playback.live.shooter = {9};
  scene().playback.notify(&MatchListener::onShootBallFlyEnd, ShootResult::Goal);
  EXPECT_EQ(c.text("scoreBarGoal/scoreText"), "1 - 0") << "the bar must already include the new goal";
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("lightEffect"));
  EXPECT_EQ(c.text("scoreBarGoal/scoreText"), "1 - 0");
  c.seconds(3);
  EXPECT_EQ(told, 1);
  EXPECT_FALSE(c.isVisible("scoreBarGoal"));
  EXPECT_TRUE(c.isVisible("lightEffect"));
}

TEST_F(ScoreBar, RemindsThePlayerOfTheStagesObjective) {
  kickOff();
  frame(100);
  c.seconds(1);
  EXPECT_EQ(c.text("specialInfo"), tables()["QuestTeam"]["Q101"]["showInfo"].text());
  EXPECT_TRUE(c.isVisible("specialObj"));
  c.seconds(3);
  EXPECT_FALSE(c.isVisible("specialObj"));
  c.seconds(27);
  EXPECT_TRUE(c.isVisible("specialObj"));  // at 15 minutes
}

TEST_F(ScoreBar, ShowsNoObjectiveIfTheStageIsUnknown) {
  info->context = {};  // as in a stored match
  kickOff();
  frame(100);
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("specialObj"));
}

}  // namespace club::match

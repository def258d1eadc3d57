// Features that involve several parts of the display: replays, the tip to skip a match, and marks on the pitch.
#include "host/Prop.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct Display : MatchStage {
  Display() { skipsReplays = false; }
  void replay(MatchState from) {
    kickOff();
    for (int second = 1; second < 60; ++second) frame(second);
    c.seconds(1);
    scene().playbackManager.startRecording(1, 5, from);
    c.seconds(5);
    KeyFrame goal{.time = 6, .matchEvent = MatchState::TimedKickOff};
    scene().playbackManager.stopRecording(goal, true, {14});
    scene().playbackManager.startPlayback();
    c.frames(3);
  }
  void untilItsEnd() {
    while (scene().playback.replays.isPlaying()) c.frames();
  }
  Vec3 placeOf(const char* mark) { return dynamic_cast<Prop&>(*c.find(mark)).worldPosition; }
};

}  // namespace

TEST_F(Display, ABannerMarksTheStartAndEndOfAReplay) {
  replay(MatchState::CornerKick);
  EXPECT_TRUE(c.isVisible("matchBreak")) << c.tree();
  EXPECT_EQ(c.host().time.scale, 0) << "the set piece must wait for the banner";
  for (const char* inTheWay : {"teamScore", "noteMenu", "playerName"}) EXPECT_FALSE(c.isVisible(inTheWay));
  c.seconds(1.5);
  EXPECT_FALSE(c.isVisible("matchBreak"));
  EXPECT_EQ(c.host().time.scale, 1);
  scene().playback.notify(&MatchListener::onBallOwnerChange, Slot{4});
  for (const char* ofTheMatch : {"playerName", "EffectSelect"}) EXPECT_FALSE(c.isVisible(ofTheMatch));

  untilItsEnd();
  EXPECT_TRUE(c.isVisible("matchBreak"));
  EXPECT_TRUE(c.isVisible("noteMenu"));
  EXPECT_FALSE(c.isVisible("teamScore"));
  c.seconds(1.5);
  EXPECT_TRUE(c.isVisible("teamScore"));
  EXPECT_FALSE(c.isVisible("matchBreak"));
}

TEST_F(Display, ATapEndsAReplay) {
  replay(MatchState::ThrowIn);
  c.seconds(1.5);
  EXPECT_TRUE(scene().playback.replays.isPlaying());
  c.tap("FightMenu");
  c.seconds(0.6);
  EXPECT_FALSE(scene().playback.replays.isPlaying());
}

TEST_F(Display, CutScenesCannotBeSkippedAfterTheMatchHasEnded) {
  server.on("match/match", {.val = {{"matchType", "quest"}}});
  skipsCutScenes = false;
  kickOff();
  for (int i = 0; i < 10 && !scene().deadBallScenes.canSkipScene(); ++i) c.seconds(1);
  ASSERT_TRUE(scene().display->accepts(View::Click));
  scene().finishMatch(MatchEndReason::Skip);
  c.seconds(3);
  ASSERT_TRUE(c.isVisible("settlementSystem"));
  EXPECT_FALSE(scene().display->accepts(View::Click));
}

TEST_F(Display, TheScoreBarStaysHiddenAfterAShootOutReplay) {
  replay(MatchState::PenaltyShootOutKick);
  scene().playback.live.inPenaltyShootOut = true;
  untilItsEnd();
  c.seconds(1.5);
  EXPECT_TRUE(c.isVisible("noteMenu"));
  EXPECT_FALSE(c.isVisible("teamScore"));
}

TEST_F(Display, TheTipToSkipTheMatchAppearsOnceWhenThePlayerLeadsByTwoGoals) {
  kickOff();
  const int scores[][2] = {{1, 0}, {3, 0}, {2, 0}, {3, 1}};
  for (int i = 0; i < 4; ++i) {
    KeyFrame& restart = keyFrame(10 * (i + 1), MatchState::ThrowIn);
    restart.playerScore = scores[i][0], restart.opponentScore = scores[i][1];
    KeyFrame& next = keyFrame(10 * (i + 1) + 1, MatchState::NormalPlayOn);
    next.playerScore = scores[i][0], next.opponentScore = scores[i][1];
  }
  frame(100);
  c.seconds(22);
  EXPECT_THROW(c.find("txtDialog"), std::runtime_error) << "the tip must appear only with a lead of two";
  c.seconds(10);
  EXPECT_EQ(c.text("txtDialog"), "skip_match_guide") << c.tree();
  EXPECT_FALSE(c.isVisible("guideArrow"));
  c.tap("btnContinue");
  EXPECT_TRUE(c.isVisible("guideArrow"));
  c.seconds(10);
  EXPECT_THROW(c.find("txtDialog"), std::runtime_error);
}

TEST_F(Display, TheTipToSkipTheMatchDisappearsWhenAShotIsTaken) {
  kickOff();
  keyFrame(1, MatchState::ThrowIn).playerScore = 2;
  frame(100);
  c.seconds(2);
  EXPECT_TRUE(c.isVisible("txtDialog")) << c.tree();
  scene().playback.notify(&MatchListener::onShootStart,
                          Action{.slot = {14}, .type = ActionType::Shoot, .shot = Shot{.shooter = {14}}});
  c.frames();
  EXPECT_FALSE(c.isVisible("txtDialog"));
}

TEST_F(Display, ShowsTheGoalAnimationOnlyAtNormalSpeedAndForThePlayersTeam) {
  kickOff();
  frame(100);
  c.seconds(1);
  const auto isCelebrated = [&](Slot scorer) {
    scene().playback.live.shooter = scorer;
    scene().playback.notify(&MatchListener::onShootBallFlyEnd, ShootResult::Goal);
    c.frames();
    return scene().display->find("goalAnimation") != nullptr;
  };
  EXPECT_TRUE(isCelebrated({9}));
  scene().playback.notify(&MatchListener::onStopGoalAnimation);
  c.frames();
  EXPECT_FALSE(scene().display->find("goalAnimation"));
  EXPECT_TRUE(isCelebrated({9}));
  c.seconds(3.1);
  EXPECT_FALSE(scene().display->find("goalAnimation")) << "must end by itself";
  EXPECT_FALSE(isCelebrated({14}));
  scene().playback.startFastForward(1.5);
  EXPECT_FALSE(isCelebrated({9}));
}

TEST_F(Display, MarksTheBallCarrierAndSkillEffectsOnThePitch) {
  kickOff();
  frame(2).poses[Slot{4}].position = {7, 0, 3};
  frame(100);
  c.seconds(3);
  const Playback& playback = scene().playback;
  playback.notify(&MatchListener::onBallOwnerChange, Slot{4});
  c.frames();
  EXPECT_TRUE(c.isVisible("EffectSelect"));
  EXPECT_EQ(placeOf("EffectSelect").x, playback.characters[Slot{4}].pose.position.x);
  playback.notify(&MatchListener::onBallOwnerChange, Slot{});
  EXPECT_FALSE(c.isVisible("EffectSelect"));

  const auto begins = [&](const char* skill, double value) {
    playback.notify(&MatchListener::onAthleteBuff,
                    BuffChange{.athleteId = {5}, .onfieldId = {5}, .skillId = skill, .value = value});
    c.frames();
  };
  begins("A01", 0.1);
  EXPECT_THROW(c.find("PlayerBuff"), std::runtime_error) << "skill A01 must show no effect";
  begins("A07", 0.1);
  EXPECT_TRUE(c.isVisible("PlayerBuff"));
  begins("A08", 0);
  EXPECT_TRUE(c.isVisible("PlayerDebuff"));
  c.seconds(1);
  EXPECT_THROW(c.find("PlayerBuff"), std::runtime_error);
}

}  // namespace club::match

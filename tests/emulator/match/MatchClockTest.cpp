#include <gtest/gtest.h>

#include "emulator/Initializer.h"
#include "emulator/TestMatch.h"
#include "emulator/match/MatchClock.h"

namespace emulator {
namespace {

// Returns a match in open play, `left` before the planned end of the first half.
std::unique_ptr<Match> beforeHalfTime(Time left) {
  auto match = testMatchInPlay();
  match->isFrozen = false;
  match->frozenType = FrozenType::Init;
  match->actualTime = getStageEndTime(*match, MatchStage::FirstHalf) - left - 1;
  return match;
}

}  // namespace

TEST(MatchClock, TheRefereeWaitsBrieflyForAQuietMomentToEndAHalf) {
  struct Case {
    Time left;
    bool isCalm, isShot, ends;
  };
  const Case cases[] = {
      {1, true, false, false},        {0, true, false, true},      {0, false, false, false},
      {-29.9_s, false, false, false}, {-30_s, false, false, true}, {-30_s, false, true, false},
      {-60_s, false, true, true},  // the limit ends the half in any case
  };
  for (const Case& c : cases) {
    const auto match = beforeHalfTime(c.left);
    match->canBeEndedNow = c.isCalm;
    if (c.isShot) match->ball.nextTask = ShootAndSaveTask{};
    EXPECT_EQ(canStageEnd(*match), c.ends) << seconds(c.left) << " s left";
  }
}

TEST(MatchClock, TheTeamsChangeEndsAtHalfTime) {
  const auto match = beforeHalfTime(0);
  match->canBeEndedNow = true;
  EXPECT_TRUE(endStageIfDue(*match));
  EXPECT_EQ(match->stage, MatchStage::SecondHalf);
  EXPECT_EQ(match->attackTeam, &match->opponentTeam);
  EXPECT_EQ(match->playerTeam.sign, -1);
  EXPECT_NEAR(getActualDisplayTime(*match), 45, 0.051);
}

TEST(MatchClock, TheMatchTypeDecidesWhetherADrawLeadsToExtraTimeOrPenalties) {
  const std::pair<int, MatchState> cases[] = {{0, MatchState::PenaltyShootOutKick},
                                              {1, MatchState::NontimedKickOff},
                                              {2, MatchState::GameOver},
                                              {4, MatchState::NontimedKickOff},
                                              {5, MatchState::NontimedKickOff}};
  for (const auto& [matchTime, state] : cases) {
    Initializer initializer = exampleInitializer(1);
    initializer.baseInfo.matchTime = matchTime;
    const auto match = makeMatch(initializer);
    match->stage = MatchStage::SecondHalf;
    match->actualTime = getStageEndTime(*match, MatchStage::SecondHalf);
    match->canBeEndedNow = true;
    EXPECT_TRUE(endStageIfDue(*match));
    EXPECT_EQ(match->state, state) << matchTime;
  }
}

// The dribbler may have carried the ball over the line before the foul.
TEST(MatchClock, AFoulJustOverTheTouchLineLeadsToAFreeKickNotAThrowIn) {
  const auto match = testMatchInPlay();
  match->ball.owner->position = {field::halfWidth + 1, 20};
  match->ball.nextTask = FoulTask{.destMatchState = MatchState::WingDirectFreeKick};
  match->isFoulFrame = true;
  nextKeyFrame(*match);
  EXPECT_EQ(match->state, MatchState::WingDirectFreeKick);
  EXPECT_FALSE(match->ballOutOfField);
}

// No athlete acts in the frame of a restart, and outputs of the last frame must not be sent again.
TEST(MatchClock, ARestartDoesNotRepeatThePreviousFramesEvents) {
  const auto match = testMatchInPlay();
  Athlete& athlete = *match->attackTeam->athletes[3];
  athlete.outputs.skills.push_back({.id = SkillId::ThroughBall});
  match->attackTeam->outputIsManualOperateEnded = true;
  match->ballOutOfField = true;
  match->ballOutResetType = BallOutResetType::ThrowIn;
  nextKeyFrame(*match);
  EXPECT_EQ(match->state, MatchState::ThrowIn);
  EXPECT_TRUE(athlete.outputs.skills.empty());
  EXPECT_FALSE(match->attackTeam->outputIsManualOperateEnded);
}

}  // namespace emulator

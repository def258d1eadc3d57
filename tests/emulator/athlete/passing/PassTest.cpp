#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "emulator/TestMatch.h"
#include "emulator/athlete/Choice.h"
#include "emulator/athlete/duels/Intercept.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/Offside.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/passing/Receive.h"
#include "emulator/athlete/passing/ThrowInTarget.h"
#include "emulator/match/BallPlay.h"
#include "emulator/skills/Buffs.h"

namespace emulator {
namespace {

// A passer and a teammate alone in midfield. Positions are for an attack on the north goal.
struct Passing : testing::Test {
  std::unique_ptr<Match> match = testMatchInPlay();
  Team& team = *match->attackTeam;
  Athlete &passer = *team.athletes[5], &receiver = *team.athletes[6];
  Athlete& opponent = *team.enemyTeam->athletes[5];

  Passing() {
    forEachAthlete(*match, [&](Athlete& athlete) {
      stopAnimation(athlete, true);
      athlete.clips = {};
      athlete.moveStatus = MoveStatus::None;
      athlete.lastMoveDirection = {};
      place(athlete, {athlete.team == &team ? -36.0 : 36.0, -54});
    });
    place(passer, {0, 0});
    place(receiver, {0, 15});
    receiver.isSideAthlete = false;  // so he receives the ball at his feet
    setOwner(match->ball, passer);
  }

  Vec2 at(Vec2 told) const { return told * -team.sign; }
  void place(Athlete& athlete, Vec2 told) {
    athlete.position = athlete.targetPosition = at(told);
    athlete.bodyDirection = at({0, 1});
  }
  void choose(Vec2 target, PassType type) {
    setPassAction(passer, {.targetAthlete = &receiver, .targetPosition = at(target), .type = type});
  }
  double score() { return selectBestPassTargetForOneAthlete(passer, receiver).score; }
};

}  // namespace

TEST_F(Passing, ANearbyOpponentMakesAPassLessAttractive) {
  const double alone = score();
  EXPECT_GT(alone, 1);  // it gains ground
  place(opponent, {4, 20});
  const double pressed = score();
  EXPECT_GT(pressed, 0);
  EXPECT_LT(pressed, alone);
}

TEST_F(Passing, ImpossiblePassesScoreBelowZero) {
  place(receiver, {0, -54});  // too far, or too close to the goal line
  EXPECT_LT(score(), 0);
  place(receiver, {0, 12});  // too close for a high pass over an opponent
  EXPECT_GT(score(), 0);
  place(opponent, {0, 3});
  EXPECT_LT(score(), 0);
}

TEST_F(Passing, OffersTheThreeBestReceiversStartingWithTheBest) {
  place(*team.athletes[7], {12, -6});
  place(*team.athletes[8], {-12, 8});
  place(*team.athletes[9], {-10, -8});
  calculatePass(passer);
  const auto& offered = passer.decision.candidatePassActions;
  ASSERT_EQ(offered.size(), 3u);
  std::vector<double> scores;
  for (Athlete* each : team.athletes)
    if (each != &passer) scores.push_back(selectBestPassTargetForOneAthlete(passer, *each).score);
  std::ranges::sort(scores, std::greater());
  for (size_t i = 0; i < 3; ++i) EXPECT_EQ(offered[i].weight, scores[i]);
  EXPECT_GT(scores[3], 0) << "there must be a fourth possible receiver";
  for (const auto& [pass, weight] : offered) EXPECT_NE(pass.targetAthlete, &passer);
}

TEST_F(Passing, ADribbleIsPreferredToAnEquallyGoodPass) {
  Decision& decision = passer.decision;
  decision.candidateDribbleActions = {{DribbleAction{}, -1}};
  decision.candidatePassActions = {{PassAction{}, -1}};
  decision.candidateShootActions = {};
  chooseDPS(passer);
  EXPECT_TRUE(decision.chosen<DribbleAction>());
  decision.candidatePassActions[0].weight = -0.9;
  chooseDPS(passer);
  EXPECT_TRUE(decision.chosen<PassAction>());
}

// The ball is beyond the touch line, so no clip can play the pass.
TEST_F(Passing, ThePasserGivesUpOnAPassThatStaysImpossible) {
  place(passer, {36.9, 0});
  passer.bodyDirection = at({1, 0});
  passer.clips.current = {.clip = &clip(clipsWithTag(Tag::StayCatch)[0])};
  passer.clips.hasCurrentClip = true;
  passer.decision.prePassDribbleCount = 1;  // from an earlier possession, so they don't count
  int dribbles = 0;
  for (; dribbles < 10; ++dribbles) {
    choose({0, 15}, PassType::Ground);
    adjustDPS(passer);
    const auto* dribble = passer.decision.chosen<DribbleAction>();
    if (!dribble) break;
    passer.clips.current = {.clip = dribble->clip, .label = dribble->label};
  }
  EXPECT_EQ(dribbles, 2);
}

// The receiver has reached the end of his run, so all targets along the run are at his feet.
TEST_F(Passing, ARunnerWhoHasStoppedReceivesTheBallAtHisFeet) {
  place(passer, {0, 30});
  place(receiver, {0, 49.9});  // any farther is too close to the goal line
  receiver.moveStatus = MoveStatus::RunningForward;
  const ScoredPass best = selectBestPassTargetForOneAthlete(passer, receiver);
  EXPECT_GT(best.score, 0);
  EXPECT_EQ(best.pass.targetPosition, receiver.position);
  EXPECT_FALSE(best.pass.isLeadPass);
}

TEST_F(Passing, ThePassersClipMatchesTheLengthAndHeightOfThePass) {
  struct Case {
    Vec2 from, target;
    PassType type;
    bool isManual;
    Tag tag;
  };
  for (const Case& c : {Case{{0, 0}, {0, 6.9}, PassType::Ground, false, Tag::PassShort},
                        {{0, 0}, {0, 7}, PassType::Ground, false, Tag::PassLong},
                        {{0, 0}, {0, 14.9}, PassType::Ground, true, Tag::ManualOperatePassShort},
                        {{0, 0}, {0, 15}, PassType::Ground, true, Tag::ManualOperatePassLong},
                        {{0, 0}, {0, 39.9}, PassType::High, false, Tag::HighPassShort},
                        {{0, 0}, {0, 40}, PassType::High, false, Tag::HighPassLong},
                        {{25, 40}, {0, 45}, PassType::High, false, Tag::CrossPass}}) {
    place(passer, c.from);
    EXPECT_EQ(getPassAnimationTypeCore(passer, at(c.target), c.type, c.isManual), c.tag) << tagName(c.tag);
  }
}

TEST_F(Passing, TheReceiverArrivesBeforeTheBall) {
  choose({0, 15}, PassType::Ground);
  selectPassAnimation(passer);
  startPass(passer);
  updateOutputPassActionStatus(passer);
  const PassTask* task = match->ball.taskAs<PassTask>();
  ASSERT_TRUE(task);
  EXPECT_EQ(task->receiver, &receiver);
  while (!isBallOut(passer, match->currentTime)) match->currentTime = match->nextTime++;
  passBall(passer);
  EXPECT_EQ(match->ball.owner, nullptr);
  const Time landing = match->ball.flight.startTime + match->ball.flight.duration;
  EXPECT_LE(task->receiverArriveTime, landing);
  EXPECT_EQ(predictPosition(match->ball, landing), at({0, 15}));
}

TEST_F(Passing, AReceiverIsOffsideOnlyBeyondTheOffsideLineAndAheadOfThePasser) {
  struct Case {
    double receiver, passer, tolerance;
    bool isOffside;
  };
  team.offsideLine = at({0, 20}).y;
  for (const Case& c : {Case{19, 0, 0, false},
                        {20.5, 0, 0, true},
                        {20.9, 0, 1, false},
                        {21.1, 0, 1, true},
                        {25, 25, 0, false},
                        {25, 30, 0, false}}) {
    place(receiver, {0, c.receiver});
    place(passer, {5, c.passer});
    receiver.decision.willBeOffside = false;
    EXPECT_EQ(judgeOffside(passer, receiver, c.tolerance), c.isOffside) << c.receiver;
    EXPECT_EQ(receiver.decision.willBeOffside, c.isOffside) << c.receiver;
  }
}

TEST_F(Passing, TheOffsideRuleIsMoreLenientForManualPassesSkillsAndWingers) {
  struct Case {
    bool isManual, toSideForward;
    SkillId skill;
    double tolerance;
  };
  team.offsideLine = at({0, 12}).y;
  for (const Case& c : {Case{false, false, SkillId::None, 0},
                        {true, false, SkillId::None, 1},
                        {false, true, SkillId::None, 1},
                        {false, false, SkillId::ThroughBall, 2},
                        {false, false, SkillId::OverHeadBall, 2.5}}) {
    for (const bool isBeyond : {false, true}) {
      removeBuffs(passer, SkillId::ThroughBall);
      if (c.skill != SkillId::None) {
        addSkill(passer, c.skill, 10);
        addBuff(passer, c.skill, passer);
      }
      receiver.role = Role(c.toSideForward ? 1 : 2);
      place(receiver, {0, 12 + c.tolerance + (isBeyond ? 0.1 : -0.1)});
      passer.manual.inManualOperating = c.isManual;
      choose({0, 15}, PassType::Ground);
      setOwner(match->ball, passer);
      selectPassAnimation(passer);
      startPass(passer);
      updateOutputPassActionStatus(passer);
      receiver.decision.willBeOffside = false;
      passBall(passer);
      EXPECT_EQ(receiver.decision.willBeOffside, isBeyond) << c.tolerance << " m";
    }
  }
}

// The receiver's clip may touch the ball 0.3 s early.
TEST_F(Passing, CrossesHaveARealisticSpeed) {
  for (const double length : {16.0, 24.0, 32.0}) {
    place(passer, {length, 40});
    place(receiver, {0, 44});
    setPassAction(passer, {.targetAthlete = &receiver,
                           .targetPosition = at({0, 46}),
                           .type = PassType::High,
                           .isLeadPass = true,
                           .isCrossLow = true});
    selectPassAnimation(passer);
    startPass(passer);
    const double seen = seconds(passer.decision.realPassInfo.ballFlyDuration) - 0.3;
    EXPECT_LT(dist(passer.position, at({0, 46})) / seen, 38) << length;
  }
}

TEST_F(Passing, AThrowInIsSlowerThanAKick) {
  choose({0, 15}, PassType::High);
  selectPassAnimation(passer);
  startPass(passer);
  EXPECT_GT(passer.decision.realPassInfo.ballFlySpeed, 12);
  match->frozenType = FrozenType::ThrowIn;
  startPass(passer);
  EXPECT_EQ(passer.decision.realPassInfo.ballFlySpeed, 8);
}

TEST_F(Passing, TheSuccessChanceShownForAPassIsNeverTooHigh) {
  place(opponent, {0.5, 8});
  choose({0, 15}, PassType::Ground);
  selectPassAnimation(passer);
  startPass(passer);
  judgeIntercept(passer);
  EXPECT_LT(passer.decision.passSuccessProbability, 1);

  passer.decision.selectedIntercept.reset();
  passer.manual.successProbability = 0.999;
  judgeIntercept(passer);
  EXPECT_EQ(passer.decision.passSuccessProbability, 0.999);
  EXPECT_FALSE(passer.decision.selectedIntercept);
}

TEST_F(Passing, TheReceiversClipDependsOnThePassHeightAndNearbyOpponents) {
  struct Case {
    double depth;
    PassType flight;
    bool isLead, isDefended;
    Tag tag;
  };
  for (const Case& c : {Case{0, PassType::Ground, false, false, Tag::StayCatchGroundNoDef},
                        {25, PassType::Ground, false, false, Tag::StayCatchGroundNoDefFront},
                        {-10, PassType::Ground, false, false, Tag::StayCatchGroundNoDefBack},
                        {25, PassType::Ground, false, true, Tag::StayCatchGroundDef},
                        {0, PassType::High, false, true, Tag::StayCatchHighDef},
                        {0, PassType::High, false, false, Tag::StayCatchHighNoDef},
                        {0, PassType::High, true, true, Tag::MoveCatchHigh},
                        {0, PassType::Ground, true, true, Tag::MoveCatchGround}}) {
    place(receiver, {0, c.depth});
    place(opponent, {0, c.depth + (c.isDefended ? 3 : 3.1)});
    EXPECT_EQ(getBestCatchAnimationType(receiver, c.flight, c.isLead, false), c.tag) << tagName(c.tag);
  }
  EXPECT_EQ(getBestCatchAnimationType(receiver, PassType::Ground, false, true), Tag::Intercept);
  EXPECT_FALSE(receiver.graspBall);
  Athlete& goalkeeper = team.goalkeeper();
  place(goalkeeper, {0, -50});
  EXPECT_EQ(getBestCatchAnimationType(goalkeeper, PassType::High, false, true), Tag::InterceptHighGK);
  EXPECT_TRUE(goalkeeper.graspBall);
}

TEST_F(Passing, AThrowInGoesToANearbyTeammate) {
  match->ball.outOfFieldPoint = at({37, 0});
  for (Athlete* athlete : team.athletes) place(*athlete, {0, 0});
  place(passer, {37, 0});
  // Near, but goalkeepers don't leave their goal for a throw-in
  const Vec2 home = team.goalkeeper().position = at({36, 0});
  for (int i = 0; i < 20; ++i) {
    const PassAction pass = getThrowInTarget(passer);
    EXPECT_NE(pass.targetAthlete, &passer);
    EXPECT_FALSE(pass.targetAthlete->isGoalkeeper());
    EXPECT_TRUE(field::isInside(pass.targetPosition));
    const double distance = dist(pass.targetPosition, match->ball.outOfFieldPoint);
    EXPECT_TRUE(distance > 7.4 && distance < 15.1) << distance;
  }
  EXPECT_EQ(team.goalkeeper().position, home);
}

}  // namespace emulator

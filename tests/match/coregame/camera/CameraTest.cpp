// The camera during set pieces, open play, shots, choices and replays.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <ostream>
#include <set>

#include "match/coregame/camera/CameraCtrlCore.h"
#include "support/Client.h"
#include "support/MatchOnScreen.h"

namespace club::match {
namespace {

using namespace playback;
using enum MatchState;
using testing::AnyOf;
using testing::Each;

MATCHER_P(Near, point, "") { return length(arg - point) < 0.1; }

constexpr Slot striker{9};

struct CameraTest : testing::Test {
  Client client;
  MatchOnScreen match;
  Playback& screen = match.screen();
  WorldCamera& seen = screen.camera;
  PlaybackManager replays{screen, match, false};
  CameraCtrlCore director{screen, replays, false};

  CameraTest() { attackTo(-1); }
  void attackTo(int end) {  // direction of the player's attack; -1 is to the right for the main camera
    screen.live.keyFrame.isPlayerOnNorth = end < 0;
    screen.live.ballHandler = striker;
  }
  void ballAt(Vec3 place) { screen.ball.place(place); }
  void restart(MatchState event, Vec3 ball = {}) {
    ballAt(ball);
    director.setCameraByMatchEvent(event, striker);
    seen.advance(0.01);
  }
  void openPlay(Vec3 camera, Vec3 lookAt = {}) {
    restart(ThrowIn);
    for (int held = 0; held < 3; ++held) director.onBallActionStart({});
    seen.reset();
    seen.place(camera, lookAt);
  }
  static BallAction way(Vec3 start, Vec3 end, double seconds = 1) {
    return {.startTime = 0, .endTime = seconds, .start = start, .end = end};
  }
};

}  // namespace

TEST_F(CameraTest, AQueuedMoveEndsEvenIfTheOneBeforeItHadNoEnd) {
  CameraMove move;
  move.duration = 1;
  seen.startOpenEnded(move);
  seen.enqueue(move);
  seen.advance(1.5);
  EXPECT_FALSE(seen.isMoveOpenEnded);
  seen.advance(1);
  EXPECT_FALSE(seen.isMoving);
}

// ---- Set pieces ----

TEST_F(CameraTest, EachSetPieceHasItsOwnCameraAngle) {
  struct Case {
    MatchState event;
    Vec3 ball, position, lookAt;
    double seconds;
  };
  for (const Case& c : {
           Case{TimedKickOff, {}, {-80, 20, 0}, {}, 5},
           Case{PenaltyKick, {0, 0.1, -44}, {0, 3, -29}, {0, 0.7, -49.5}, 5},
           Case{PenaltyShootOutKick, {0, 0.1, -44}, {0, 9.31, -20}, {0, 1.05, -48.45}, 15},
           Case{CenterDirectFreeKick, {10, 0.11, -30}, {18.9, 5.5, -7.7}, {5, 0.755, -42.5}, 3},
           Case{WingDirectFreeKick, {30, 0.11, -44}, {54, 5.5, -44}, {15, 0.055, -44}, 3},
           Case{IndirectFreeKick, {10, 0.11, -20}, {-45, 14, -20}, {9.48, 0.11, -27.5}, 1},
           Case{ThrowIn, {-34, 0, 10}, {-65, 14, 10}, {-30, 0, 10}, 2},
       }) {
    restart(c.event, c.ball);
    EXPECT_THAT(seen.position, Near(c.position));
    EXPECT_THAT(seen.lookAt, Near(c.lookAt));
    EXPECT_EQ(seen.move.duration, c.seconds);
    EXPECT_EQ(seen.fieldOfView, 18);
  }
  attackTo(1);
  restart(PenaltyKick);
  EXPECT_THAT(seen.position, Near(Vec3{0, 3, 29}));
}

TEST_F(CameraTest, EachGoalKickOrCornerIsShownFromOneOfTwoAngles) {
  int behindGoal = 0;
  for (int i = 0; i < 400; ++i) {
    restart(GoalKick, {0, 0.1, 50});
    behindGoal += director.broadcastSpot() == BroadcastSpot::BaseLineSpot;
  }
  EXPECT_THAT(seen.position, AnyOf(Near(Vec3{0, 15, 67}), Near(Vec3{-55, 14, 25})));
  EXPECT_NEAR(behindGoal, 300, 40);
  for (int i = 0; i < 10; ++i) {
    restart(CornerKick, {34, 0.11, -55});
    EXPECT_THAT(seen.position, AnyOf(Near(Vec3{48.9, 3.2, -60.7}), Near(Vec3{-35, 15, -22.6})));
  }
}

TEST_F(CameraTest, ReturnsToTheMainCameraAfterASetPiece) {
  restart(PenaltyKick);
  ballAt({4, 0, 0});
  const BallAction underWay = way({}, {10, 0, 0}, 2);
  director.checkBroadcastSpotSwitch(underWay);
  EXPECT_EQ(director.broadcastSpot(), BroadcastSpot::Special);
  seen.advance(5.1);
  director.checkBroadcastSpotSwitch(underWay);
  EXPECT_EQ(director.broadcastSpot(), BroadcastSpot::MainSpot);
  EXPECT_NEAR(seen.move.duration, 1.2, 1e-6);
  EXPECT_THAT(seen.move.toPosition, Near(Vec3{-45, 14, 0}));
}

TEST_F(CameraTest, InScriptedMatchesTheKickOffCameraPointsAtTheAthleteWithTheBall) {
  CameraCtrlCore scripted(screen, replays, true);
  screen.characters[striker].pose.position = {5, 0, 7};
  scripted.setCameraByMatchEvent(TimedKickOff, striker);
  EXPECT_EQ(seen.position, (Vec3{-50, 14, 0}));
  EXPECT_EQ(seen.lookAt, (Vec3{5, 0, 7}));
  scripted.onBallActionStart(way({}, {30, 0, 30}));  // the ball is followed at once
  EXPECT_TRUE(seen.isMoving);
}

// ---- Open play ----

TEST_F(CameraTest, KeepsTheKickOffViewForTheBallsFirstThreeMovements) {
  restart(TimedKickOff);
  for (int ways = 1; ways <= 3; ++ways) {
    director.onBallActionStart(way({}, {20, 0, 40}));
    EXPECT_EQ(seen.move.duration, 5) << ways;
  }
  director.onBallActionStart(way({}, {20, 0, 40}));
  EXPECT_EQ(seen.move.duration, 1);
}

TEST_F(CameraTest, TheMainCameraStaysInPlaceUntilTheBallIsTooFarAway) {
  struct Case {
    Vec3 camera, ball, position;
  };
  for (const Case& c : {
           Case{{-45, 14, -20}, {12, 0.11, -25}, {-45, 14, -20}},
           Case{{-45, 14, -20}, {20, 0.11, -35}, {-35, 14, -25}},
           Case{{-62, 9, 3}, {-7, 0.11, 6}, {-62, 9, 3}},
       }) {
    openPlay(c.camera);
    director.onBallActionStart(way({}, c.ball));
    EXPECT_EQ(seen.move.toPosition, c.position);
  }
}

// The camera moves until the attack has space in front of the ball, and then stops.
TEST_F(CameraTest, ShowsMorePitchAheadOfTheAttackThanBehindIt) {
  for (const int end : {-1, 1}) {
    attackTo(end);
    openPlay({-55, 14, 0});
    const Vec3 ball{0, 0.1, 8};
    director.onBallActionStart(way({}, ball));
    seen.advance(1);
    const double across = seen.project(ball).x;
    EXPECT_NEAR(across, end < 0 ? 0.25 : 0.75, 0.03);
    const Vec3 lookAt = seen.lookAt;
    director.onBallActionStart(way(ball, ball + Vec3{0, 0, 0.5}));
    EXPECT_EQ(seen.move.toLookAt, lookAt);
  }
}

TEST_F(CameraTest, IgnoresShortBallMovements) {
  const auto isFollowed = [&](const BallAction& action) {
    openPlay({-45, 14, -20});
    director.onBallActionStart(action);
    return seen.isMoving;
  };
  EXPECT_FALSE(isFollowed(way({}, {0, 0, 30}, 0.2)));
  EXPECT_TRUE(isFollowed(way({}, {0, 0, 30}, 0.201)));
  EXPECT_FALSE(isFollowed(way({38, 0.11, 10}, {38, 0.11, 13})));
  EXPECT_TRUE(isFollowed(way({38, 0.11, 10}, {38, 0.11, 16})));
  EXPECT_TRUE(isFollowed(way({30, 0.11, 10}, {30, 0.11, 13})));
}

// ---- Shots and choices ----

TEST_F(CameraTest, AShotIsShownFromBehindTheShooter) {
  director.onShootViewStart({0, 0, -35}, {0, 0.11, -35});
  seen.advance(1);
  EXPECT_THAT(seen.position, Near(Vec3{0, 10.5, -11.8}));
  EXPECT_THAT(seen.lookAt, Near(Vec3{0, 0.964, -42.3}));
  director.onShootViewEnd();
  seen.advance(1);
  EXPECT_THAT(seen.position, Near(Vec3{0, 10, 8.2}));
  EXPECT_EQ(seen.lookAt, (Vec3{0, 1.4, -55}));

  screen.live.inPenaltyShootOut = true;
  director.onShootViewStart({}, {});
  EXPECT_FALSE(seen.isMoveOpenEnded);
}

TEST_F(CameraTest, ThePlayerCanTurnTheViewWhileChoosingAnAction) {
  const auto choose = [&](Vec3 player, bool isShootEnabled) {
    OfferedActions offer{.passList = {{.target = 2}, {.target = 3}}, .isShootEnabled = isShootEnabled};
    director.onManualOperateViewStart(player, {.slot = striker, .offer = offer});
    seen.advance(0.7);
  };
  choose({10, 0, -30}, true);  // nobody is in front of him
  EXPECT_THAT(seen.position, Near(Vec3{23.4, 14.5, 3.43}));
  EXPECT_THAT(seen.lookAt, Near(Vec3{5.18, 0.675, -42.1}));

  const Vec3 player{0, 0, -30};
  screen.characters[Slot{1}].pose.position = {5, 0, -40};
  screen.characters[Slot{2}].pose.position = {-10, 0, -20};  // behind him
  for (const bool isShootEnabled : {true, false}) {
    choose(player, isShootEnabled);
    const Vec3 centre = isShootEnabled ? Vec3{2.5, 0.7, -47.5} : Vec3{3.5, 0.42, -44.5};
    EXPECT_THAT(seen.lookAt, Near(player + unit(centre - player) * 12));
  }

  const Vec3 ahead = seen.lookAt - player;
  director.onFingerRotate(-100);
  seen.advance(0.01);
  EXPECT_THAT(seen.lookAt - player, Near(turned(ahead, 8)));
  for (int i = 0; i < 40; ++i) director.onFingerRotate(-100);
  seen.advance(0.01);
  EXPECT_THAT(seen.lookAt - player, Near(turned(ahead, 150)));
  director.onFingerRotate(100);
  seen.advance(0.01);
  EXPECT_THAT(seen.lookAt - player, Near(turned(ahead, 142)));

  director.onManualOperateViewDribble(way({0, 0, -30}, {0, 0, -35}, 0.6));
  EXPECT_THAT(seen.move.toPosition, Near(Vec3{0, 3, -13}));
  EXPECT_EQ(seen.move.duration, 0.3);
  EXPECT_FALSE(seen.isMoveOpenEnded);
}

// ---- Replays ----

TEST_F(CameraTest, AReplayNeverRepeatsACameraAngle) {
  ballAt({34, 0.1, -54});
  for (int replay = 0; replay < 5; ++replay) {
    director.initPlaybackClip({});
    std::set<std::pair<double, double>> places;
    for (int loop = 0; loop < 3; ++loop) {
      director.setPlayBackCameraByMatchEvent(CornerKick, striker);
      seen.advance(0.01);
      places.insert({seen.position.x, seen.position.z});
    }
    EXPECT_EQ(places.size(), 3u);
  }
}

TEST_F(CameraTest, OpenPlayReplaysAvoidCamerasTooCloseToTheBall) {
  for (const double z : {-30.0, 20.0}) {
    ballAt({5, 0.1, z});
    director.initPlaybackClip({});
    std::set<std::pair<double, double>> places;
    for (int loop = 0; loop < 7; ++loop) {
      director.setNormalPlayBackBroadcast();
      seen.advance(0.01);
      places.insert({seen.position.x, seen.position.z});
      director.onBallHitGoalNet();
      EXPECT_EQ(seen.isShaking, director.broadcastSpot() == BroadcastSpot::PlayBackGoalView);
    }
    EXPECT_EQ(places.size(), z < 0 ? 7u : 6u);
  }
}

TEST_F(CameraTest, AReplayStartsFromANewAngleEvenIfTheBallIsAlreadyMoving) {
  const Vec3 before{7, 7, 7};
  openPlay(before);
  director.setNormalPlayBackBroadcast();
  director.onBallActionStart(way({}, {0, 1, -55}));
  seen.advance(0.01);
  EXPECT_GT(length(seen.position - before), 1);
}

TEST_F(CameraTest, TheReplayCameraFollowsTheBall) {
  director.setPlayBackCameraByMatchEvent(PenaltyKick, striker);
  seen.advance(0.01);
  EXPECT_THAT(seen.position, AnyOf(Near(Vec3{30, 10, -10}), Near(Vec3{-30, 10, -10})));
  EXPECT_EQ(seen.fieldOfView, 12);
  openPlay({});
  director.setPlayBackCameraByMatchEvent(PenaltyKick, striker);
  client.host().time.scale = 0.5;
  director.onBallActionStart(way({}, {0, 1, -55}, 1.5));
  EXPECT_NEAR(seen.move.duration, 1, 1e-9);
  EXPECT_EQ(seen.move.toLookAt, (Vec3{0, 1, -55}));
}

}  // namespace club::match

// The named values of a match on screen. The simulator numbers some of them differently: convert by name, as
// `Convert.h` does, never by a cast.
#pragma once

#include "emulator/state/Enumerations.h"

namespace club::playback {

enum class MatchEventType {
  Invalid,
  PrepareToKickOff,
  NontimedKickOff,  // begins a period
  TimedKickOff,     // after a goal
  NormalPlayOn,     // open play goes on
  PenaltyKick,
  CenterDirectFreeKick,
  WingDirectFreeKick,
  IndirectFreeKick,
  Substitution,
  ThrowIn,
  GoalKick,
  CornerKick,
  PenaltyShootOut,
  GameOver,
  PenaltyShootOutKick,
};

enum class MatchStage {
  None,
  FirstHalf,
  SecondHalf,
  FirstOverTime,
  SecondOverTime,
  PenaltyShootOut,
  GameOver,
};

enum class MatchBreakReason { Invalid, Offside, Foul };
enum class PenaltyShootOutScore { Idle, Goal, Miss };

// What an athlete does.
enum class ActionType {
  None,
  Move,
  Dribble,
  Pass,
  Shoot,
  Intercept,
  Steal,
  Save,
  Catch,
  PostShoot,      // the shot as it was struck, after the player's touch
  ManualOperate,  // he waits for the player's choice
};
using emulator::ManualOperateType;  // Invalid, Auto, Pass, Dribble, Shoot
using emulator::ShootAnimationType;

enum class ShootResult { Goal, Catched, Bounced, Miss };

// What the ball does.
enum class BallActionType {
  Dribble,
  Prepass,  // rolls on to the foot that will pass it
  Pass,
  Shoot,
};
enum class BallPassType {
  PassSimulatedDribble,
  UnloadBall,
  Lob,
  PassGroundStraight,
  PassAirStraight,
  PassRainbow,
  PassRainbowInCurve,
  PassRainbowOutCurve,
  PassBounceOnce,
  DoubleHandsThrow,
  HeaderPass,
};
enum class GoalCollider { Invalid, Back, Side, Up, AdBoard };

// What is on air.
enum class BroadcastSpot {
  MainSpot,
  LeftSideSpot,
  RightSideSpot,
  BaseLineSpot,
  Special,
  PlayBackNormal,
  PlayBackSpecial,
  PlayBackGoalView,
};
enum class PlaybackClipType {
  Goal_Ordinary,
  Goal_ThroughPassAssist,
  Goal_OverheadPassAssist,
  Goal_HeaderPassAssist,
  Goal_DirectFreeKick,
  Goal_Penalty,
  Goal_CornerKick,
  Offside,
};

}  // namespace club::playback

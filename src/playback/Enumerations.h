// Enumerations for a match on screen. Some numbers differ from those in the simulator's enumerations, so
// never cast them: `Convert.h` converts them.
#pragma once

#include "emulator/state/Enumerations.h"

namespace club::playback {

enum class MatchEventType {
  Invalid,
  PrepareToKickOff,
  NontimedKickOff,  // at the start of a period
  TimedKickOff,     // after a goal
  NormalPlayOn,     // open play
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
  PostShoot,
  ManualOperate,
};
using emulator::ManualOperateType;
using emulator::ShootAnimationType;

enum class ShootResult { Goal, Catched, Bounced, Miss };

enum class BallActionType {
  Dribble,
  Prepass,  // a touch that prepares a pass or a shot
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

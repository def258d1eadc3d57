// Enumerations for a match on screen
#pragma once

#include "emulator/state/Enumerations.h"

namespace club::playback {

using emulator::BreakReason;
using emulator::ManualOperateType;
using emulator::MatchStage;
using emulator::MatchState;
using emulator::PenaltyShootOutKickState;
using emulator::ShootAnimationType;
using emulator::ShootResult;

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

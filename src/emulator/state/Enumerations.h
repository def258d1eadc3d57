// Enumerations for the state and events of matches, teams, athletes and the ball
#pragma once

#include <cstdint>

namespace emulator {

// ---- Match ----

enum class MatchState : std::uint8_t {
  PrepareToKickOff,
  NontimedKickOff,
  TimedKickOff,
  NormalPlayOn,
  PenaltyKick,
  CenterDirectFreeKick,
  WingDirectFreeKick,
  IndirectFreeKick,
  ThrowIn,
  GoalKick,
  CornerKick,
  PenaltyShootOutKick,
  Substitution,     // not used
  PenaltyShootOut,  // not used
  GameOver,
};

enum class MatchStage : std::uint8_t {
  None,
  FirstHalf,
  SecondHalf,
  FirstOvertime,
  SecondOvertime,
  PenaltyShootOut,
  GameOver,
};

// The set piece being prepared
enum class FrozenType : std::uint8_t {
  Init,  // none
  KickOff,
  CornerKick,
  WingDirectFreeKick,
  CenterDirectFreeKick,
  IndirectFreeKick,
  ThrowIn,
  PenaltyKick,
};

enum class BallOutResetType : std::uint8_t { Invalid, Goal, OwnGoal, CornerKick, GoalKick, ThrowIn };

enum class BreakReason : std::uint8_t { None, Foul, Offside };

// ---- Team ----

enum class TeamRole : std::uint8_t { Attack, Defend };
enum class TeamState : std::uint8_t { Idle, Attack, Defend };
enum class Venue : std::uint8_t { Home, Away, Neutral };
enum class ScoreState : std::uint8_t { Lag, Draw, Lead };
constexpr ScoreState scoreStateFor(int score, int enemyScore) {
  return score > enemyScore ? ScoreState::Lead : score < enemyScore ? ScoreState::Lag : ScoreState::Draw;
}
enum class PenaltyShootOutKickState : std::uint8_t { Idle = 0, Goal = 1, Miss = 2 };

// ---- Athlete ----

enum class UpComingAction : std::uint8_t {
  None,
  PreKickOff,
  KickOff,
  KickOffPass2,
  GoalKick,
  IndirectFreeKick,
  CenterDirectFreeKick,
  WingDirectFreeKick,
  ThrowIn,
  CornerKick,
  PenaltyKick,
};

enum class MoveStatus : std::uint8_t {
  None = 0,
  AttackKeepFormation = 1,
  Reinforce = 2,
  RunningForward = 3,
  OffTheBall = 4,
  NormalCatch = 5,
  ReinforceCatch = 6,
  RunningForwardCatch = 7,
  OffTheBallCatch = 8,
  RunningForwardAfterPass = 9,
  CounterRunningForward = 10,
  DefendKeepFormation = 101,
  MarkHandler = 102,
  MarkNonHandler = 103,
  MarkCatcher = 104,
  BackToDefendArea = 105,
  AssistMarkHandler = 106,  // helps to mark the athlete with the ball
  MarkHighLeadPassCatcher = 107,
  MarkGroundLeadPassCatcher = 108,
};

enum class MovePriority : std::uint8_t { toward = 1, speed = 2 };

enum class CatchType : std::uint8_t {
  None = 0,
  VolleyShoot = 1,
  NormalVolleyShoot = 2,
  PowerfulHeader = 3,
  NormalHeader = 4,
  OffTheBall = 5,
  CatchPass = 6,
  InterceptCatchPass = 7,
  CatchCrossPass = 8,
};

constexpr bool isHeader(CatchType type) {
  return type == CatchType::PowerfulHeader || type == CatchType::NormalHeader;
}
constexpr bool isVolley(CatchType type) {
  return type == CatchType::VolleyShoot || type == CatchType::NormalVolleyShoot;
}
constexpr bool isFirstTimeShot(CatchType type) {
  return type >= CatchType::VolleyShoot && type <= CatchType::OffTheBall;
}
constexpr bool isFirstTimePass(CatchType type) { return type >= CatchType::CatchPass; }

enum class InterceptType : std::uint8_t {
  Normal = 0,
  AccurateAnticipation = 1,
  FlakTower = 2,
  AirDominator = 3,
  Poacher = 4,
};

enum class ManualOperateType : std::int8_t { Invalid = -1, Auto = 0, Pass = 1, Dribble = 2, Shoot = 3 };

// ---- Ball ----

enum class PassType : std::uint8_t { Ground, High };
enum class Objective : std::uint8_t { Free, Pass, Shoot };
enum class ShootResult : std::uint8_t { Goal, Caught, Bounced, Miss };
enum class ShootAnimationType : std::uint8_t {
  normalShoot = 0,
  header = 1,
  volleyShoot = 2,
  offTheBallGround = 3
};
enum class PassBodyPart : std::uint8_t { None = 0, Foot = 1, Hand = 2, Head = 3 };

enum class BallOutput : std::uint8_t {
  Silent,  // not reported
  None,
  PassGround,
  PassHigh,
  Shoot,
  Dribble,
  Save,
  Internal,
  ShootPause,
};

}  // namespace emulator

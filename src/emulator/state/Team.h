// The state of a team during a match
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "emulator/formations/Formation.h"
#include "emulator/libs/Time.h"
#include "emulator/pitch/Field.h"
#include "emulator/state/Athlete.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/MatchRecord.h"
#include "emulator/state/Talent.h"

namespace emulator {

struct Match;

inline constexpr int teamSize = 11;

struct GoalEvent {
  double time = 0;  // match minutes
  const Athlete* striker = nullptr;
  Role strikerPos = Role::None;
  FrozenType reason = FrozenType::Init;
  SkillId skill = SkillId::None;
  std::string_view touch{};
  const Athlete* assister = nullptr;
  Role assisterPos = Role::None;
};

struct TeamStatistics {
  int shootTimes = 0, shootOnGoalTimes = 0;
  int interceptTimes = 0, stealTimes = 0, foulTimes = 0;
  int dribbleTimes = 0, mayBeStolenDribbleTimes = 0;
  int passTimes = 0, highPassTimes = 0, leadPassTimes = 0, highLeadPassTimes = 0,
      mayBeInterceptedPassTimes = 0;
  int cornerTimes = 0;                                      // corner kicks awarded
  int cornerKickTimes = 0, interceptedCornerKickTimes = 0;  // corner kicks taken
  int offsideTimes = 0;
  int manualOperateEnterTimes = 0, manualOperateTriggerTimes = 0;
  int possession = 0;  // frames
};

struct OffTheBallTarget {
  Vec2 position{};
  Athlete* bestAthlete = nullptr;
};

struct Team {
  // ---- Identity ----
  Match* match = nullptr;
  Team* enemyTeam = nullptr;
  bool isPlayerTeam = false;
  std::string name = "untitled_team";
  TeamRole role = TeamRole::Attack;
  TeamState state = TeamState::Idle;  // like `role`, but `Idle` until the first kick-off
  Venue side = Venue::Home;
  // 1 if the team defends the north goal, -1 if it defends the south goal
  int sign = 1;
  const Formation* formation = nullptr;
  CaptainAndTakers takers{};
  Tactics tactics{};
  StaffBonus staff{};
  double power = 0;

  // ---- Athletes ----
  std::array<Athlete, maxSquadSize> squad;  // in the TeamRecord's order; only the first `squadSize` are used
  int squadSize = 0;
  std::array<Athlete*, teamSize> athletes{};  // on the pitch, goalkeeper first
  Athlete* captainPlayer = nullptr;
  Athlete* cornerKickPlayer = nullptr;
  Athlete* penaltyKickPlayer = nullptr;
  Athlete* freeKickShootPlayer = nullptr;
  Athlete* freeKickPassPlayer = nullptr;
  Athlete* kickOffPlayer = nullptr;
  Athlete* kickOffPassTargetPlayer = nullptr;
  Athlete* leftSideThrowInPlayer = nullptr;
  Athlete* rightSideThrowInPlayer = nullptr;
  FixedVec<Athlete*, teamSize> rankedPenaltyShootOutAthletes{};
  int dcCount = 0;  // number of central defenders (DC)
  Athlete* bestAttackDc = nullptr;
  FixedVec<Athlete*, teamSize> centerDirectFreeKickWall{}, wingDirectFreeKickWall{};
  FixedVec<Athlete*, teamSize> blockAthletes{};
  bool isCaptainChanged = false, hasSubstituted = false;

  // ---- Shared positions and runs; see TeamLines.h and TeamRuns.h ----
  Athlete* enemyAthleteWithBall = nullptr;
  Athlete* nearestAthleteToMarkEnemyAthleteWithBall = nullptr;
  Athlete* nearestAthleteToFillInEnemyAthleteWithBall = nullptr;
  Athlete* nearestAthleteToCoverEnemyAthleteWithBall = nullptr;
  double offsideLine = 0, backLine = 0, predictedBackLine = 0;
  // Runs behind the defence
  OffTheBallTarget leftTarget, centerTarget, rightTarget;
  Athlete* leftRunnerNearBall = nullptr;
  Athlete* centerRunnerNearBall = nullptr;
  Athlete* rightRunnerNearBall = nullptr;
  Athlete* latestPassAthlete = nullptr;
  int continuousCatchPassCount = 0;

  // ---- Score ----
  int score = 0, previousScore = 0, shootOutScore = 0, shootOutAttempts = 0;
  FixedVec<PenaltyShootOutKickState, 5> penaltyShootOutResultsQueue{};
  ScoreState scoreState = ScoreState::Draw;
  bool isFirstGoalTeam = false;
  int penaltyShootOutXsign = 1;  // the team waits east (1) or west (-1) of the centre spot
  FixedVec<GoalEvent, 64> event{};
  TeamStatistics stats;

  // ---- Skills, coach talents and manual control; see TeamSkills.h ----
  FixedVec<Talent, talentCount> coachSkills{};
  TalentId lastCoachSkillId = TalentId::None;
  int catenaccioCount = 0;
  bool hasJudgedSignalFireTurret = false;
  bool isStolenInOwnArea = false;
  bool inManualOperating = false;
  int manualOperateTimes = 0;
  Time manualOperateRemainingCoolDown = 0;
  bool outputIsManualOperateEnded = false;
  bool isDeployed = false;  // the user has just changed the tactics or the line-up

  field::Goal goal() const { return field::goalAtEnd(sign); }
  field::Goal targetGoal() const { return field::goalAtEnd(-sign); }
  Vec2 forward() const { return {0, -1.0 * sign}; }
  double depth(Vec2 point) const { return -sign * point.y; }  // metres past the halfway line

  bool isAttackRole() const { return role == TeamRole::Attack; }
  bool isDefendRole() const { return role == TeamRole::Defend; }
  Athlete& goalkeeper() const { return *athletes[0]; }
};

}  // namespace emulator

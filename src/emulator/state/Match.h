// The state of a match
#pragma once

#include <cstdint>

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Time.h"
#include "emulator/libs/rng.h"
#include "emulator/libs/selector.h"
#include "emulator/state/Ball.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/MatchRecord.h"
#include "emulator/state/Team.h"

namespace emulator {

struct LogSink;

struct Match {
  explicit Match(std::uint64_t randSeed);
  Match(const Match&) = delete;  // athletes, teams and ball contain pointers to the match
  Match& operator=(const Match&) = delete;

  Rng rng;

  // ---- Clock ----
  Time totalTime = 180_s;  // 90 match minutes; one minute takes 2 s
  Time overTime = 60_s;
  bool hasOverTime = false, hasPenaltyShootOut = true;
  bool hasPreviousMatch = false;
  Time currentTime = 0;
  Time nextTime = 1;
  Time actualTime = 0;  // counted from minute 0, even if the match starts later
  int frameCount = 0;
  MatchStage stage = MatchStage::None;
  bool canBeEndedNow = false;
  Time firstHalfStoppageTime = 0, secondHalfStoppageTime = 0;
  // How much later than planned each stage ended
  Time firstHalfDeltaTime = 0, secondHalfDeltaTime = 0, firstOvertimeDeltaTime = 0,
       secondOverTimeDeltaTime = 0;
  Time displayTimeOffset = 0, displayStoppageTime = 0;  // the screen shows `currentTime - displayTimeOffset`
  Time initialDisplayTimeOffset = 0;                    // `displayTimeOffset` at the start of the match

  // ---- Teams ----
  Ball ball;
  Team playerTeam, opponentTeam;
  Team* kickOffTeam = nullptr;
  Team* nonKickOffTeam = nullptr;
  Team* attackTeam = nullptr;  // in possession
  Team* defenseTeam = nullptr;

  // ---- State ----
  MatchState state = MatchState::PrepareToKickOff;
  bool isFrozen = false;  // a set piece is being prepared
  FrozenType frozenType = FrozenType::Init;

  // ---- Goals and restarts ----
  bool isGoal = false;  // the current shot will be a goal
  bool ballOutOfField = false;
  Time ballOutOfFieldCountDown = 0;
  BallOutResetType ballOutResetType = BallOutResetType::Invalid;
  bool ignoresBallOutOfField = false;
  Vec2 foulPosition;
  bool isFoulFrame = false;
  int foulOnfieldId = 0;
  BreakReason breakReason = BreakReason::None;
  Vec2 indirectFreeKickPosition;
  Athlete* indirectFreeKickTaker = nullptr;
  std::optional<PassAction> throwInTarget;
  FixedVec<selector::WeightedItem<Athlete*>, 4> candidateCornerKickTargets,
      candidateWingDirectFreeKickTargets;
  Athlete* cornerKickDefender = nullptr;
  Athlete* wingDirectFreeKickDefender = nullptr;
  Time stealCoolDownTime = 0;
  Time ballLooseSince = 0;  // after a while, the nearest athlete gets the ball

  // ---- Penalty shoot-out ----
  bool isInPenaltyShootOut = false;
  Team* lastPenaltyShootOutTeam = nullptr;
  bool willJudgePenaltyShootOutKickAfterGrasp = false;

  // ---- Skills ----
  std::uint32_t buffId = 0;
  std::uint64_t skillsWeakenedByWeather = 0;
  int weatherEffectSkillDecrease = 0;  // levels
  Abilities grassTechEffect;
  Athlete* shootAthleteForAfterShootSkills = nullptr;
  Vec2 shootAthletePosition;
  Athlete* attackAssister = nullptr;
  bool hasFirstGoal = false;

  // ---- User ----
  bool allowManualOperation = true;
  QuestCondition questCondition;
  int validKey = 0;

  // ---- For developers ----
  Time firstManualOperateTime = 180_s;
  int turnAdjustTimes = 0, shootAdjustTimes = 0;
  int errorCount = 0;
  int looseBallRescueCount = 0;
  LogSink* log = nullptr;
};

static_assert(sizeof(Match) < 256 * 1024);

// ---- Short access from an athlete ----

inline Time now(const Athlete& athlete) { return athlete.match->currentTime; }
inline Time nextTime(const Athlete& athlete) { return athlete.match->nextTime; }
inline Rng& rng(const Athlete& athlete) { return athlete.match->rng; }
inline Ball& ball(const Athlete& athlete) { return athlete.match->ball; }
inline int sign(const Athlete& athlete) { return athlete.team->sign; }
inline Vec2 enemyGoal(const Athlete& athlete) { return athlete.team->targetGoal().center; }
inline Vec2 ownGoal(const Athlete& athlete) { return athlete.team->goal().center; }

// `offset` is relative to the athlete: x to his right, y ahead.
inline Vec2 positionAtOffset(const Athlete& athlete, Vec2 offset) {
  return athlete.position + vyrotate(offset, athlete.bodyDirection);
}

inline void face(Athlete& athlete, Vec2 point) {
  const Vec2 direction = norm(point - athlete.position);
  if (direction != Vec2{}) athlete.bodyDirection = direction;
}

// The loops read the teams again for each athlete, because `visit` may swap them.
template <class Visit>
void forEachAthlete(Match& match, Visit visit) {
  for (int i = 0; i < teamSize; ++i) visit(*match.attackTeam->athletes[static_cast<std::size_t>(i)]);
  for (int i = 0; i < teamSize; ++i) visit(*match.defenseTeam->athletes[static_cast<std::size_t>(i)]);
}

}  // namespace emulator

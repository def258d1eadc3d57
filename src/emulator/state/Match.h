// A match: everything that changes while it is played, in one piece. Any number of matches run side by side;
// they share only tables that never change. A source file that works on the match includes this header and so
// sees all of its state.
#pragma once

#include <array>
#include <cstdint>

#include "emulator/libs/SmallVec.h"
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
  Match(const Match&) = delete;  // athletes, teams and ball point into it
  Match& operator=(const Match&) = delete;

  Rng rng;

  // ---- Clock ----
  Time totalTime = 180_s;  // 90 match minutes: one is 2 s
  Time overTime = 60_s;
  bool hasOverTime = false, hasPenaltyShootOut = true;
  bool hasPreviousMatch = false;  // the second leg of a tie
  Time currentTime = 0;           // of the frame being computed
  Time nextTime = 1;
  Time actualTime = 0;  // the match clock; a quest may start late
  int frameCount = 0;
  Stage stage = Stage::None;
  bool canBeEndedNow = false;
  Time firstHalfStoppageTime = 0, secondHalfStoppageTime = 0;
  Time firstHalfDeltaTime = 0, secondHalfDeltaTime = 0, firstOvertimeDeltaTime = 0,
       secondOverTimeDeltaTime = 0;
  Time displayTimeOffset = 0, displayStoppageTime = 0;
  Time firstDisplayTimeOffset = 0;  // at the first kick-off

  // ---- Who plays ----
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
  bool isGoal = false;  // the ball in flight is a goal
  bool ballOutOfField = false;
  Time ballOutOfFieldCountDown = 0;
  BallOutResetType ballOutResetType = BallOutResetType::Invalid;
  bool noNeedJudgeBallOutOfField = false;
  Vec2 foulPosition;
  bool isFoulFrame = false;
  int foulOnfieldId = 0;
  BreakReason breakReason = BreakReason::None;
  Vec2 indirectFreeKickPosition;
  Athlete* indirectFreeKickOffAthlete = nullptr;
  std::optional<PassAction> throwInTarget;
  SmallVec<selector::Weighted<Athlete*>, 4> candidateCornerKickTargets, candidateWingDirectFreeKickTargets;
  Athlete* cornerKickDefender = nullptr;  // marks the target of the kick
  Athlete* wingDirectFreeKickDefender = nullptr;
  Time stealCoolDownTime = 0;

  // ---- Penalty shoot-out ----
  bool isInPenaltyShootOut = false;
  Team* lastPenaltyShootOutTeam = nullptr;
  bool willJudgePenaltyShootOutKickAfterGrasp = false;

  // ---- Skills ----
  std::uint32_t buffId = 0;
  std::uint64_t weatherEffectSkills = 0;  // one bit a skill
  int weatherEffectSkillDecrease = 0;     // levels
  Abilities grassTechEffect;              // fraction of the base ability that it takes from the away side
  Athlete* shootAthleteForAfterShootSkills = nullptr;
  Vec2 shootAthletePosition;
  Athlete* attackAssister = nullptr;
  bool hasFirstGoal = false;

  // ---- User ----
  bool allowManualOperation = true;
  QuestCondition questCondition;
  int validKey = 0;  // proves a submitted result

  // ---- For developers ----
  Time firstManualOperateTime = 180_s;
  int turnAdjustTimes = 0, shootAdjustTimes = 0;
  int errorCount = 0;            // things that can't be, see MatchLog.h; tests expect none
  Time ballLooseSince = 0;       // since when nobody has had the ball or been on the way to it
  int looseBallRescueCount = 0;  // how often it had to be given to the nearest athlete; tests expect none
  LogSink* log = nullptr;
};

// A match is small enough to live on a thread's stack, and cheap to set up.
static_assert(sizeof(Match) < 256 * 1024);

// ---- Short ways from an athlete to what he needs ----

inline Time now(const Athlete& athlete) { return athlete.match->currentTime; }
inline Time next(const Athlete& athlete) { return athlete.match->nextTime; }
inline Rng& rng(const Athlete& athlete) { return athlete.match->rng; }
inline Ball& ball(const Athlete& athlete) { return athlete.match->ball; }
inline int sign(const Athlete& athlete) { return athlete.team->sign; }
inline Vec2 enemyGoal(const Athlete& athlete) { return athlete.team->attackedGoal().center; }
inline Vec2 ownGoal(const Athlete& athlete) { return athlete.team->goal().center; }

// A point told from an athlete's pose (x to his right, y ahead) in pitch coordinates.
inline Vec2 toPitch(const Athlete& athlete, Vec2 offset) {
  return athlete.position + vyrotate(offset, athlete.bodyDirection);
}

// Turns him on the spot.
inline void face(Athlete& athlete, Vec2 point) {
  const Vec2 direction = norm(point - athlete.position);
  if (direction != Vec2{}) athlete.bodyDirection = direction;
}

// The athletes on the pitch in the order in which everything visits them: the attacking side's slots, then
// the defending side's. The sides are looked up anew at every step.
template <class Visit>
void forAllAthletes(Match& match, Visit visit) {
  for (int i = 0; i < slotCount; ++i) visit(*match.attackTeam->athletes[static_cast<std::size_t>(i)]);
  for (int i = 0; i < slotCount; ++i) visit(*match.defenseTeam->athletes[static_cast<std::size_t>(i)]);
}

}  // namespace emulator

// An athlete's options, and the action that he has selected
#pragma once

#include <optional>

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Time.h"
#include "emulator/state/Action.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct PassArrival {
  Time arriveTime = 0;
  Vec2 startCatchPosition{};
  Time ballFlyDuration = 0;
  double ballFlySpeed = 0;  // on arrival
};

struct InterceptCandidate {
  Athlete* athlete = nullptr;
  Vec2 interceptPosition{};
  bool isCornerKick = false;
  bool isCrossLow = false;
};

struct BreakThroughClip {
  const Clip* clip = nullptr;
  const BreakThroughRow* config = nullptr;
};

struct BeatenDefenderReaction {
  Time startTime = 0;
  Time delay = 0;
  const Clip* defendAnimation = nullptr;
  Athlete* targetAthlete = nullptr;
};

struct Decision {
  ChosenAction chosenDPSAction{};  // a dribble, pass or shot
  FixedVec<Candidate<DribbleAction>, 3> candidateDribbleActions{};
  FixedVec<Candidate<PassAction>, 3> candidatePassActions{};
  FixedVec<Candidate<ShootAction>, 1> candidateShootActions{};

  FrozenType lastShotSetPiece = FrozenType::Init;
  SkillId lastShotSkill = SkillId::None;
  bool lastShotWasHeader = false;

  // Dribbling
  Athlete* stealAthlete = nullptr;
  Athlete* foulAthlete = nullptr;
  double dribbleSuccessProbability = 1;
  Athlete* candidateEnemyForBreakThrough = nullptr;
  FixedVec<BreakThroughClip, 32> candidateBreakThroughAnimations{};
  bool isEncounteringSlidingTackle = false;
  SkillId selectedSkillName = SkillId::None;

  // Passing
  std::optional<PassAction> throughBallAction{}, overHeadBallAction{}, crossLowAction{};
  std::optional<PassAction> kickOffPassTarget{};
  SkillId passSkillName = SkillId::None;
  int prePassDribbleCount = 0;
  PassArrival realPassInfo{};
  double passSuccessProbability = 1;
  std::optional<InterceptCandidate> selectedIntercept{};

  // Receiving the ball
  CatchType catchType = CatchType::None;
  bool willBeOffside = false;   // offside when the pass is played
  bool isOffsideCatch = false;  // he has also received the ball
  InterceptType interceptType = InterceptType::Normal;
  bool isRationalIntercept = false, isPoacherSteal = false, isRationalSteal = false;
  bool hasWonBallWithoutCounterAttack = false;

  // Shooting
  bool isCalmShoot = false, isHeavyGunner = false;

  // Pending duels with opponents
  bool shouldBlock = false;
  Athlete* blockEnemy = nullptr;
  bool shouldContestHeader = false;
  std::optional<BeatenDefenderReaction> breakThroughDefendInfo{};

  template <class Action>
  Action* chosen() {
    return std::get_if<Action>(&chosenDPSAction);
  }
  template <class Action>
  const Action* chosen() const {
    return std::get_if<Action>(&chosenDPSAction);
  }
};

}  // namespace emulator

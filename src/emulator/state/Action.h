// The actions of athletes, such as dribbles, passes and shots
#pragma once

#include <optional>
#include <variant>

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/ClipQueue.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;
struct BreakThroughRow;

// ---- Decisions ----

struct DribbleAction {
  const Clip* clip = nullptr;
  ClipLabel label = emulator::label(Tag::Dribble);
  bool isCutting = false;
  const BreakThroughRow* breakThrough = nullptr;
  Athlete* beaten = nullptr;
};

struct PassAction {
  Athlete* targetAthlete = nullptr;
  Vec2 targetPosition{};
  PassType type = PassType::Ground;
  bool isLeadPass = false;  // into the space ahead of the receiver
  bool isCrossLow = false;
  bool isShowingBallEffect = false;
  bool isManualPass = false;
};

struct ShootAction {
  bool isBeingPrepared = false;
  Vec2 startPosition{};
  Vec2 targetPosition{};                         // on the goal line; outside the posts if the shot goes wide
  std::optional<double> targetPositionHeight{};  // m
  std::optional<Vec2> controlPoint{};            // set by the user to curve the shot
  Vec2 controlPosition{};                        // `controlPoint`, or the middle of a straight shot
  double flyDuration = 0;
  Time saveTime = 0;
  Vec2 savePosition{};
  Athlete* saver = nullptr;

  double shootAbility = 0;
  double goalProbability = 0, bounceProbability = 0;
  double saveRate = 0;
  ShootResult shootResult = ShootResult::Goal;
  bool isGoal = false, isSaved = false, isBounced = false, isShootWide = false;

  bool isCandidateImpactWave = false;
  bool isHandingEffect = false, isZeroErrorEffect = false, isGodReactionEffect = false;
  bool isLegendaryGoalkeeperEffect = false, isTigerShoot = false;

  ShootAnimationType shootAnimationType = ShootAnimationType::normalShoot;
  FrozenType reason = FrozenType::Init;  // the set piece from which the shot is taken
  SkillId skill = SkillId::None;
};

using ChosenAction = std::variant<std::monostate, DribbleAction, PassAction, ShootAction>;

template <class Action>
struct Candidate {
  Action key{};
  double weight = 0;
};

// ---- Options for the user ----

struct ManualDribbleOption {
  int index = 0;
  const Clip* clip = nullptr;
  const BreakThroughRow* breakThrough = nullptr;
  Vec2 targetPosition{};
  double successProbability = 0;
  SkillId skill = SkillId::None;
};

struct ManualPassOption {
  int onfieldId = 0;  // of the receiver
  PassAction pass{};
  const Clip* clip = nullptr;
  double successProbability = 0;
  SkillId skill = SkillId::None;
};

struct OfferedActions {
  FixedVec<ManualDribbleOption, 2> dribbleList{};
  FixedVec<ManualPassOption, 3> passList{};
  SkillId longShotSkill = SkillId::None;
  bool isShootEnabled = false;
  int manualOperateTimes = 0;
};

// ---- Events: the action that started in this frame ----

namespace output {

struct Catch {};
struct Intercept {};
struct Steal {};
struct Foul {};
struct ShootPause {};
struct ManualOperate {};

struct Save {
  Vec2 savePosition{};
  double savePositionHeight = 0;
  ShootResult shootResult = ShootResult::Goal;
};

struct Dribble {
  double successProbability = 1;
  const Athlete* stealAthlete = nullptr;
  const Athlete* foulAthlete = nullptr;
};

struct Pass {
  const Athlete* targetAthlete = nullptr;
  Vec2 targetPosition{};
  PassType type = PassType::Ground;
  Time duration = 0;
  bool isShowingBallEffect = false;
  double successProbability = 1;
  const Athlete* interceptAthlete = nullptr;
  PassBodyPart passBodyPartType = PassBodyPart::None;
};

}  // namespace output

using OutputAction = std::variant<std::monostate, output::Catch, output::Intercept, output::Steal,
                                  output::Foul, output::ShootPause, output::ManualOperate, output::Save,
                                  output::Dribble, output::Pass, ShootAction>;

}  // namespace emulator

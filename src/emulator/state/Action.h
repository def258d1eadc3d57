// An athlete's decisions with the ball, and the events that the host receives when an action starts
#pragma once

#include <optional>
#include <variant>

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/ClipEntry.h"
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
  // Only for a break-through: the reaction of the beaten defender
  const BreakThroughRow* breakThrough = nullptr;
  Athlete* beaten = nullptr;  // a break-through only
};

struct PassAction {
  Athlete* targetAthlete = nullptr;
  Vec2 targetPosition{};
  PassType type = PassType::Ground;
  bool isLeadPass = false;  // into the space ahead of the receiver
  bool isCrossLow = false;
  bool isShowingBallEffect = false;
  bool isManualPass = false;  // selected by the user
};

struct ShootAction {
  bool isPreShoot = false;  // the assessment at the start of the shot
  Vec2 startPosition{};
  Vec2 targetPosition{};                         // on the goal line, or beside the goal
  std::optional<double> targetPositionHeight{};  // m
  std::optional<Vec2> controlPoint{};            // control point of the user's curve
  Vec2 controlPosition{};                        // the control point that is used
  double flyDuration = 0;                        // s; a save may change it to a value between two frames
  Time saveTime = 0;
  Vec2 savePosition{};
  Athlete* saver = nullptr;

  double shootAbility = 0;
  double goalProbability = 0, bounceProbability = 0;
  double saveRate = 0;  // the goalkeeper's part of the chance
  ShootResult shootResult = ShootResult::goal;
  bool isGoal = false, isSaved = false, isBounced = false, isShootWide = false;

  bool isCandidateImpactWave = false;
  bool isHandingEffect = false, isZeroErrorEffect = false, isGodReactionEffect = false;
  bool isLegendaryGoalkeeperEffect = false, isTigerShoot = false;

  ShootAnimationType shootAnimationType = ShootAnimationType::normalShoot;
  FrozenType reason = FrozenType::Init;  // the set piece of the shot
  SkillId skill = SkillId::None;         // the skill that influenced the shot
};

// The selected action
using ChosenAction = std::variant<std::monostate, DribbleAction, PassAction, ShootAction>;

template <class Action>
struct Candidate {
  Action key{};
  double weight = 0;
};

// ---- Options for the user ----

struct ManualDribbleOption {
  int index = 0;  // 1 or 2; the user's answer contains it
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

struct ManualOperateAction {
  SmallVec<ManualDribbleOption, 2> dribbleList{};
  SmallVec<ManualPassOption, 3> passList{};
  SkillId shootEnabledSkill = SkillId::None;  // allows a shot from anywhere
  bool isShootEnabled = false;
  int manualOperateTimes = 0;  // number of this decision in its series, from 1
};

// ---- Events: the action that started in this frame ----

namespace output {

struct Catch {};
struct Intercept {};
struct Steal {};
struct Foul {};
struct ShootPause {};     // the athlete waits for a touch shot
struct ManualOperate {};  // `manual.offer` of the athlete contains the options

struct Save {
  Vec2 savePosition{};
  double savePositionHeight = 0;
  ShootResult shootResult = ShootResult::goal;
};

struct Dribble {
  double successProbability = 1;
  const Athlete* stealAthlete = nullptr;  // null without a steal
  Vec2 stealPosition{};
  Time stealDuration = 0;
  const Athlete* foulAthlete = nullptr;  // null without a foul
  Vec2 foulPosition{};
  Time foulDuration = 0;
};

struct Pass {
  const Athlete* targetAthlete = nullptr;
  Vec2 targetPosition{};  // start of the catch
  PassType type = PassType::Ground;
  Time duration = 0;
  bool isShowingBallEffect = false;
  double successProbability = 1;
  const Athlete* interceptAthlete = nullptr;  // null without an interception
  Vec2 interceptPosition{};
  Time interceptDuration = 0;
  PassBodyPart passBodyPartType = PassBodyPart::None;
};

}  // namespace output

// A shot sends its whole record twice: as the assessment, and when the ball is struck.
using OutputAction = std::variant<std::monostate, output::Catch, output::Intercept, output::Steal,
                                  output::Foul, output::ShootPause, output::ManualOperate, output::Save,
                                  output::Dribble, output::Pass, ShootAction>;

}  // namespace emulator

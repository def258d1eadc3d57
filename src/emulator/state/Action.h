// What an athlete decides to do with the ball, and what the host is told about an action when it starts.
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
  const BreakThroughRow* breakThrough = nullptr;  // a break-through only: how the beaten defender answers
  Athlete* beaten = nullptr;                      // a break-through only
};

struct PassAction {
  Athlete* targetAthlete = nullptr;
  Vec2 targetPosition{};
  PassType type = PassType::Ground;
  bool isLeadPass = false;  // into the space ahead of the receiver
  bool isCrossLow = false;
  bool isShowingBallEffect = false;
  bool isManualPass = false;  // chosen while the athlete was in manual operation
};

struct ShootAction {
  bool isPreShoot = false;  // still the assessment made when the shot began
  Vec2 startPosition{};
  Vec2 targetPosition{};                         // on the goal line, or beside the goal for a wide shot
  std::optional<double> targetPositionHeight{};  // m
  std::optional<Vec2> controlPoint{};            // of a touch shot's curve
  Vec2 controlPosition{};                        // the control point that was used
  double flyDuration = 0;                        // s; a save may stretch it off the grid of frames
  Time saveTime = 0;
  Vec2 savePosition{};
  Athlete* saver = nullptr;

  double shootAbility = 0;
  double goalProbability = 0, bounceProbability = 0;
  double saveRate = 0;  // the goalkeeper's own part in it
  ShootResult shootResult = ShootResult::goal;
  bool isGoal = false, isSaved = false, isBounced = false, isShootWide = false;

  bool isCandidateImpactWave = false;
  bool isHandingEffect = false, isZeroErrorEffect = false, isGodReactionEffect = false;
  bool isLegendaryGoalkeeperEffect = false, isTigerShoot = false;

  ShootAnimationType shootAnimationType = ShootAnimationType::normalShoot;
  FrozenType reason = FrozenType::Init;  // the set piece from which the shot was taken
  SkillId skill = SkillId::None;         // the skill that shaped the shot
};

// The action that the athlete carries out.
using ChosenAction = std::variant<std::monostate, DribbleAction, PassAction, ShootAction>;

template <class Action>
struct Candidate {
  Action key{};
  double weight = 0;
};

// ---- What the user is offered ----

struct ManualDribbleOption {
  int index = 0;  // 1 or 2; the user's answer sends it back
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
  int manualOperateTimes = 0;  // the number of this decision in its chain, from 1
};

// ---- Output records: the action that started in this frame ----

namespace output {

struct Catch {};
struct Intercept {};
struct Steal {};
struct Foul {};
struct ShootPause {};     // the athlete waits for a touch shot
struct ManualOperate {};  // the options are the athlete's `manual.offer`

struct Save {
  Vec2 savePosition{};
  double savePositionHeight = 0;
  ShootResult shootResult = ShootResult::goal;
};

struct Dribble {
  double successProbability = 1;
  const Athlete* stealAthlete = nullptr;  // null when no steal was decided
  Vec2 stealPosition{};
  Time stealDuration = 0;
  const Athlete* foulAthlete = nullptr;  // null when no foul was decided
  Vec2 foulPosition{};
  Time foulDuration = 0;
};

struct Pass {
  const Athlete* targetAthlete = nullptr;
  Vec2 targetPosition{};  // where the catch starts
  PassType type = PassType::Ground;
  Time duration = 0;
  bool isShowingBallEffect = false;
  double successProbability = 1;
  const Athlete* interceptAthlete = nullptr;  // null when no interception was decided
  Vec2 interceptPosition{};
  Time interceptDuration = 0;
  PassBodyPart passBodyPartType = PassBodyPart::None;
};

}  // namespace output

// A shot sends its whole record, once as the assessment and once when it is struck.
using OutputAction = std::variant<std::monostate, output::Catch, output::Intercept, output::Steal,
                                  output::Foul, output::ShootPause, output::ManualOperate, output::Save,
                                  output::Dribble, output::Pass, ShootAction>;

}  // namespace emulator

// The ball's next event, such as a pass or a tackle
#pragma once

#include <optional>
#include <variant>

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"
#include "emulator/state/ClipQueue.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct CatchChoice {
  const Clip* clip = nullptr;
  ClipLabel label = ClipLabel::None;
  std::optional<PassAction> passAction{};
};

struct StealTask {
  Athlete* stealer = nullptr;
  Time stealTime = 0;
  ClipStart stealAnimation{};
  double bounceProbability = 0;  // tackled balls don't bounce away yet
  bool isDiving = false;
};

struct FoulTask {
  Athlete* fouler = nullptr;
  Time foulTime = 0;
  Vec2 foulPosition{};
  ClipStart foulAnimation{};
  MatchState destMatchState = MatchState::CenterDirectFreeKick;
  double bounceProbability = 0;  // tackled balls don't bounce away yet
  bool isDiving = false;
};

struct PassTask {
  PassType type = PassType::Ground;
  Athlete* passer = nullptr;
  Athlete* receiver = nullptr;
  Vec2 receiverArrivePosition{};
  Time receiverArriveTime = 0;  // when the receiver meets the ball
  Time receiveTime = 0;         // when he controls the ball, which depends on his clip
  Vec2 targetPosition{};
  std::optional<CatchChoice> catchAnimation{};
  bool isLeadPass = false;
  bool ignoresOffside = false;
  FrozenType frozenType = FrozenType::Init;
  SkillId skillName = SkillId::None;
};

struct PassAndInterceptTask : PassTask {
  Athlete* interceptor = nullptr;
  Time interceptorArriveTime = 0;
  Vec2 interceptPosition{};
};

struct ShootAndSaveTask {
  Athlete* saver = nullptr;
  Time saveTime = 0;
  Time flyDuration = 0;  // until the goalkeeper touches the ball
  Vec2 startPosition{}, savePosition{};
  bool isGoal = false, isSaved = false, isBounced = false;
  ShootResult shootResult = ShootResult::Goal;
  const Clip* saveAnimation = nullptr;
  double outputFlyDuration = 0;  // the whole flight to the target, in seconds
  double savePositionHeight = 0, targetPositionHeight = 0;
  Vec2 controlPosition{};
};

using BallTask =
    std::variant<std::monostate, StealTask, FoulTask, PassTask, PassAndInterceptTask, ShootAndSaveTask>;

}  // namespace emulator

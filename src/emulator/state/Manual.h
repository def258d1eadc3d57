// The options for the user when an athlete has the ball, and the user's selection
#pragma once

#include <optional>

#include "emulator/state/Action.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Manual {
  ManualOperateAction offer;  // options stay available until the selected action has been executed
  bool inManualOperating = false;
  ManualOperateType type = ManualOperateType::Invalid;
  SkillId skillId = SkillId::None;  // set if the user has selected a skill's option
  SkillId shootEnabledSkillId = SkillId::None;
  // The probability that the user has seen; the real one must not be worse
  std::optional<double> successProbability;
  bool isFollowedDribble = false;  // the short dribble after receiving a pass that the user selected

  // Clips of the options, which are used if the user selects them
  const Clip* passAnimation = nullptr;
  const Clip* divingAnimation = nullptr;
  const Clip* metronomeAnimation = nullptr;
};

}  // namespace emulator

// The actions that the user can select for an athlete, and the selected action
#pragma once

#include <optional>

#include "emulator/state/Action.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Manual {
  ManualOptions offer;  // kept until the selected action has been executed
  bool inManualOperating = false;
  ManualOperateType type = ManualOperateType::Invalid;
  SkillId skillId = SkillId::None;
  SkillId shootEnabledSkillId = SkillId::None;
  // Shown to the user, so the actual chance must not be lower.
  std::optional<double> successProbability;
  bool isFollowUpDribble = false;

  // The shown chances of success were computed for these clips, so the selected action must use its clip.
  const Clip* passAnimation = nullptr;
  const Clip* divingAnimation = nullptr;
  const Clip* metronomeAnimation = nullptr;
};

}  // namespace emulator

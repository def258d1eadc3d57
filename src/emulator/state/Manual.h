// The actions that the user can select for an athlete, and the selected action
#pragma once

#include <optional>

#include "emulator/state/Action.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Manual {
  OfferedActions offer;
  bool inManualOperating = false;
  ManualOperateType type = ManualOperateType::Invalid;
  SkillId skillId = SkillId::None;              // of the selected action
  SkillId shootEnabledSkillId = SkillId::None;  // `HeavyGunner` if it allows a long shot
  std::optional<double> successProbability;     // as shown to the user
  bool isDribblingAfterManualPass = false;
  const Clip* passAnimation = nullptr;
  const Clip* divingDribbleAnimation = nullptr;
  const Clip* metronomeDribbleAnimation = nullptr;
};

}  // namespace emulator

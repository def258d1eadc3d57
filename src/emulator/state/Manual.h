// What the user is offered to decide for an athlete with the ball, and what he chose: state only.
#pragma once

#include <optional>

#include "emulator/state/Action.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Manual {
  ManualOperateAction offer;  // its options stay while the user chooses and the choice is carried out
  bool inManualOperating = false;
  ManualOperateType type = ManualOperateType::Invalid;
  SkillId skillId = SkillId::None;  // chosen with a skill's option
  SkillId shootEnabledSkillId = SkillId::None;
  std::optional<double> successProbability;  // as shown; the real chance is kept within it
  bool isFollowedDribble = false;            // the short dribble after receiving a manual pass

  // The clips shown with the options, to be used when they are chosen.
  const Clip* passAnimation = nullptr;
  const Clip* divingAnimation = nullptr;
  const Clip* metronomeAnimation = nullptr;
};

}  // namespace emulator

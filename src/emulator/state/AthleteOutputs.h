// An athlete's events in the current frame, such as a pass or a skill
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/libs/FixedVec.h"
#include "emulator/state/Action.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct SkillCast {
  SkillId id = SkillId::None;
  std::int8_t target = 0;       // on-field id minus 1; 0 for no target, because goalkeepers are never targets
  std::int16_t parameter1 = 0;  // in percent
};

struct AthleteOutputs {
  OutputAction action{};
  FixedVec<SkillCast, 32> skills{};

  std::optional<double> interceptRate{}, stealRate{}, influenceRate{}, saveRate{};

  template <class Action>
  bool is() const {
    return std::holds_alternative<Action>(action);
  }
  bool hasAction() const { return action.index() != 0; }
  // Only the first action of a frame is published.
  void publish(const OutputAction& newAction) {
    if (!hasAction()) action = newAction;
  }
};

}  // namespace emulator

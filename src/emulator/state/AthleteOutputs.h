// An athlete's events in the current frame: his new action, the skills that fired, and chances of success
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/libs/FixedVec.h"
#include "emulator/state/Action.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct SkillCast {
  SkillId id = SkillId::None;
  std::int8_t target = 0;       // the target's on-field id minus 1, or 0 without a target
  std::int16_t parameter1 = 0;  // a ratio or probability, in percent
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
  void publish(const OutputAction& started) {
    if (!hasAction()) action = started;
  }
};

}  // namespace emulator

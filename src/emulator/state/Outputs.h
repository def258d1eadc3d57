// The output of an athlete for the host after a frame. The next frame starts with an empty output.
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/libs/SmallVec.h"
#include "emulator/state/Action.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct SkillCast {
  SkillId id = SkillId::None;
  std::int8_t target = 0;       // slot of the targeted athlete: his on-field id less 1
  std::int16_t parameter1 = 0;  // a ratio or probability as a whole percentage
};

struct Outputs {
  OutputAction action{};
  SmallVec<SkillCast, 32> skills{};

  // Chances shown beside the athlete.
  std::optional<double> interceptRate{}, stealRate{}, influenceRate{}, saveRate{};

  template <class Action>
  bool is() const {
    return std::holds_alternative<Action>(action);
  }
  bool hasAction() const { return action.index() != 0; }
  // Only the first action of a frame is published.
  void publish(const OutputAction& started) {
    if (!hasAction()) action = started;
  }
};

}  // namespace emulator

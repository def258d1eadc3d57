// What an athlete sends to the host after a frame. Cleared at the start of the next one.
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/libs/SmallVec.h"
#include "emulator/state/Action.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct SkillCast {
  SkillId id = SkillId::None;
  std::int8_t target = 0;       // slot of the athlete it is aimed at, his on-field id less 1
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
  // The first action of a frame wins, so most steps that start one publish it only when this is still free.
  void publish(const OutputAction& started) {
    if (!hasAction()) action = started;
  }
};

}  // namespace emulator

// A coach talent of a side and what it remembers: state only.
#pragma once

#include <cstdint>

#include "emulator/Time.h"
#include "emulator/skills/SkillId.h"

namespace emulator {

struct Talent {
  enum class ScoreStatus : std::uint8_t { Draw, Leader, Laggard };

  TalentId id = TalentId::None;
  ScoreStatus scoreStatus = ScoreStatus::Draw;
  bool hasFired = false;
  double multiplier = 1;  // of the abilities that it changes, as things stand
  int count = 0;          // periods or goals that it has counted
  Time skillStartTime = -1;
};

}  // namespace emulator

// A coach talent of a side and what it remembers: state only.
#pragma once

#include <cstdint>

#include "emulator/libs/Time.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Talent {
  enum class ScoreStatus : std::uint8_t { Draw, Leader, Laggard };

  TalentId id = TalentId::None;
  ScoreStatus scoreStatus = ScoreStatus::Draw;
  bool hasFired = false;
  double attack = 1, defence = 1;  // factors on the carriers' abilities, as things stand
  int count = 0;                   // periods or goals that it has counted
  Time skillStartTime = -1;
};

}  // namespace emulator

#pragma once

#include <cstdint>

#include "emulator/libs/Time.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Talent {
  enum class ScoreStatus : std::uint8_t { Draw, Leader, Laggard };

  TalentId id = TalentId::None;
  ScoreStatus scoreStatus = ScoreStatus::Draw;
  bool isUsedUp = false;
  double attack = 1, defence = 1;
  int count = 0;
  Time skillStartTime = -1;
};

}  // namespace emulator

// A coach's talent and its state during a match
#pragma once

#include <cstdint>

#include "emulator/libs/Time.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Talent {
  enum class ScoreStatus : std::uint8_t { Draw, Leader, Laggard };

  TalentId id = TalentId::None;
  ScoreStatus scoreStatus = ScoreStatus::Draw;
  bool hasTriggered = false;
  double attack = 1, defence = 1;  // current factors on the abilities of the athletes on the pitch
  int count = 0;                   // number of periods or goals so far, for talents that grow
  Time skillStartTime = -1;
};

}  // namespace emulator

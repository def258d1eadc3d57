// The state of a coach's talent during a match
#pragma once

#include "emulator/libs/Time.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Talent {
  TalentId id = TalentId::None;
  ScoreState scoreStatus = ScoreState::Draw;  // after the last event that this talent has handled
  bool isUsedUp = false;
  double attack = 1, defence = 1;  // factors for the athletes' abilities
  int count = 0;                   // how often the factors have grown
  Time skillStartTime = -1;
};

}  // namespace emulator

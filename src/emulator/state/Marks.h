// Links between an athlete and his markers. Change them only with the functions in `athlete/Marking.h`.
#pragma once

#include "emulator/libs/FixedVec.h"

namespace emulator {

struct Athlete;

struct Marks {
  Athlete* marking = nullptr;
  FixedVec<Athlete*, 11> markedBy;  // earliest marker first
  Athlete* covering = nullptr;
  FixedVec<Athlete*, 11> coveredBy;
  Athlete* closing = nullptr;
  Athlete* closedBy = nullptr;
  Athlete* fillingIn = nullptr;
  Athlete* filledInBy = nullptr;
};

}  // namespace emulator

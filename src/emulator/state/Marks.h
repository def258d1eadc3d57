// Links between an athlete and the opponents who mark, cover or close him down. Change them only through
// athlete/Marking.h, which updates both athletes.
#pragma once

#include "emulator/libs/FixedVec.h"

namespace emulator {

struct Athlete;

struct Marks {
  Athlete* marking = nullptr;
  FixedVec<Athlete*, 11> markedBy;  // earliest marker first
  Athlete* covering = nullptr;
  FixedVec<Athlete*, 11> coveredBy;
  Athlete* closing = nullptr;  // one to one
  Athlete* closedBy = nullptr;
  Athlete* fillingIn = nullptr;  // one to one
  Athlete* filledInBy = nullptr;
};

}  // namespace emulator

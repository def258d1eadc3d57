// Who marks, covers, closes down and fills in on whom. Change them only through athlete/Marking.h, which
// keeps both ends of a relation in step.
#pragma once

#include "emulator/libs/SmallVec.h"

namespace emulator {

struct Athlete;

struct Marks {
  Athlete* marking = nullptr;
  SmallVec<Athlete*, 11> markedBy;  // in the order in which they started
  Athlete* covering = nullptr;
  SmallVec<Athlete*, 11> coveredBy;
  Athlete* closing = nullptr;  // one to one
  Athlete* closedBy = nullptr;
  Athlete* fillingIn = nullptr;  // one to one
  Athlete* filledInBy = nullptr;
};

}  // namespace emulator

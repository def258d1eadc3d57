// Whom an athlete marks, covers or closes down, and which opponents do this to him. Change this only through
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
  Athlete* closing = nullptr;  // at most one athlete closes down each opponent
  Athlete* closedBy = nullptr;
  Athlete* fillingIn = nullptr;  // at most one athlete per opponent
  Athlete* filledInBy = nullptr;
};

}  // namespace emulator

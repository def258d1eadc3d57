// Who marks, covers, closes down and fills in on whom. Change them only through these operations, which keep
// both ends of a relation in step.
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

// Null ends the relation.
void setMark(Athlete& athlete, Athlete* target);
void setCover(Athlete& athlete, Athlete* target);
void setClosingDown(Athlete& athlete, Athlete* target);
void setFillingIn(Athlete& athlete, Athlete* target);

bool isNotMarked(const Athlete& athlete);
bool isMarkedBy(const Athlete& athlete, const Athlete& marker);

// All of an athlete's relations, in both directions: for stoppages and for athletes who leave the pitch.
void clearMarks(Athlete& athlete);

}  // namespace emulator

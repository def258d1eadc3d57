// Records which opponent each defender marks, covers or closes down.
#pragma once

namespace emulator {

struct Athlete;

// A null `target` ends the assignment.
void setMark(Athlete& athlete, Athlete* target);
void setCover(Athlete& athlete, Athlete* target);
void setClosingDown(Athlete& athlete, Athlete* target);
void setFillingIn(Athlete& athlete, Athlete* target);

bool isNotMarked(const Athlete& athlete);
bool isMarkedBy(const Athlete& athlete, const Athlete& marker);

void removeFromMarking(Athlete& athlete);

}  // namespace emulator

// Records which opponent each defender marks, covers or closes down. If the ball owner gets past the defender who
// closes him down, a second defender fills in.
#pragma once

namespace emulator {

struct Athlete;

// A null `target` ends the assignment.
void setMark(Athlete& athlete, Athlete* target);
void setCover(Athlete& athlete, Athlete* target);
void setClosingDown(Athlete& athlete, Athlete* target);
void setFillingIn(Athlete& athlete, Athlete* target);

void removeFromMarking(Athlete& athlete);

}  // namespace emulator

#include "emulator/athlete/Marks.h"

#include "emulator/Match.h"

namespace emulator {

void setMark(Athlete&, Athlete*) {}                             // TODO(P3)
void setCover(Athlete&, Athlete*) {}                            // TODO(P3)
void setClosingDown(Athlete&, Athlete*) {}                      // TODO(P3)
void setFillingIn(Athlete&, Athlete*) {}                        // TODO(P3)
bool isNotMarked(const Athlete&) { return {}; }                 // TODO(P3)
bool isMarkedBy(const Athlete&, const Athlete&) { return {}; }  // TODO(P3)
void clearMarks(Athlete&) {}                                    // TODO(P3)

}  // namespace emulator

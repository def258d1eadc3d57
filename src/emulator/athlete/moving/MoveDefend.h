// The movement of athletes while their team defends
#pragma once

namespace emulator {

struct Athlete;

void nonGkMoveDefendDecide(Athlete& athlete);
void gkMoveDefendDecide(Athlete& athlete);
void frozenDefend(Athlete& athlete);

}  // namespace emulator

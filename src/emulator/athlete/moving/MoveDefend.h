// The movement of athletes while their team defends
#pragma once

namespace emulator {

struct Athlete;

void decideDefensiveMove(Athlete& athlete);
void decideGoalkeeperDefensiveMove(Athlete& athlete);
void frozenDefend(Athlete& athlete);

}  // namespace emulator

#include "emulator/athlete/BodyTest.h"
#include "emulator/athlete/moving/MoveAttack.h"

namespace emulator {
namespace {

using MoveAttack = BodyTest;

}  // namespace

TEST_F(MoveAttack, TwoCounterAttackersSpreadOut) {
  Athlete& other = *athlete.team->athletes[6];
  for (Athlete* runner : {&athlete, &other}) {
    runner->clips = {};
    runner->position = {0, 0};
    runner->area.center = {0, -20.0 * athlete.team->sign};
    runner->moveStatus = MoveStatus::CounterRunningForward;
  }
  match->isFrozen = false;
  athlete.team->offsideLine = -50.0 * athlete.team->sign;
  for (int i = 0; i < 15; ++i) {
    frame([&] { decideAttackingMove(athlete); });
    playAnimation(other);
    decideAttackingMove(other);
    adjustCurrentAnimation(other);
  }
  EXPECT_GT(athlete.team->depth(athlete.position), 3);
  EXPECT_GT(std::abs(athlete.position.x - other.position.x), 1);
}

}  // namespace emulator

// One athlete whose frames a test plays one by one. The rest of the match stands still.
#pragma once

#include <gtest/gtest.h>

#include "emulator/TestMatch.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/Playback.h"

namespace emulator {

class BodyTest : public testing::Test {
 protected:
  BodyTest() {
    for (Athlete* each : match->defenseTeam->athletes) each->clips = {};
    athlete.clips = {};
    athlete.lastMoveDirection = {};
    place({0, 0}, {0, 1});
  }

  void place(Vec2 position, Vec2 facing) { athlete.position = position, athlete.bodyDirection = facing; }

  // Plays one frame: the athlete moves and decides, and his next clip starts.
  template <class Decide>
  void frame(Decide decide) {
    match->currentTime = match->nextTime++;
    playAnimation(athlete);
    decide();
    adjustCurrentAnimation(athlete);
  }
  void frames(int count) {
    while (count-- > 0) frame([] {});
  }

  const std::unique_ptr<Match> match = testMatchInPlay();
  Athlete& athlete = *match->attackTeam->athletes[5];
};

}  // namespace emulator

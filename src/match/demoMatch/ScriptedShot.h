// A shot with a fixed result: the ball's flight and the goalkeeper's dive.
#pragma once

#include <optional>

#include "emulator/athlete/shooting/SaveMath.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

// Times are relative to the kick.
struct ScriptedShot {
  playback::Shot shot;
  std::optional<playback::Action> save{};
  std::optional<playback::BallTouch> keeperTouch{};
};

emulator::ShotPath toShotPath(const playback::Shot& shot);
ScriptedShot makeShotWithDive(playback::Slot goalkeeper, playback::Vec3 keeperPosition, playback::Shot shot);

}  // namespace club::demoMatch

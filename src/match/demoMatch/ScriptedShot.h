// A shot with a fixed result: the flight of the ball, and the goalkeeper's dive. The goalkeeper is positioned
// so that his hands meet the ball, or just miss the ball.
#pragma once

#include <optional>

#include "emulator/athlete/shooting/SaveMath.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

// Times are relative to the kick.
struct ScriptedShot {
  playback::Shot shot;
  std::optional<playback::Action> save{};
  std::optional<playback::BallTouch> saved{};  // set if the goalkeeper touches the ball
};

emulator::ShotPath toShotPath(const playback::Shot& shot);
ScriptedShot makeSavedShot(playback::Slot goalkeeper, playback::Vec3 standing, playback::Shot shot);

}  // namespace club::demoMatch

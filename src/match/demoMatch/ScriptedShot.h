// A shot whose end is written beforehand: how the ball flies, and how the goalkeeper goes for it. He is
// placed so that his hands, or the air beside them, meet the ball.
#pragma once

#include <optional>

#include "emulator/athlete/shooting/SaveMath.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

// Times count from the moment in which the ball is struck.
struct ScriptedShot {
  playback::Shot shot;
  std::optional<playback::Action> save{};
  std::optional<playback::BallTouch> saved{};  // he touches it
};

emulator::ShotPath pathOf(const playback::Shot& shot);
ScriptedShot savedBy(playback::Slot goalkeeper, playback::Vec3 standing, playback::Shot shot);

}  // namespace club::demoMatch

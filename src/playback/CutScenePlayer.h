// Plays cut scenes while the match is stopped, then returns to the match.
#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "playback/MatchFrame.h"

namespace club::playback {

// The engine places the characters according to these values.
struct CharacterAction {
  Slot id;
  std::string action;
  emulator::Vec2 position;  // relative to the scene, or to the pitch if `isSupportRole` is true
  double rotation = 0;
  bool isSupportRole = false;
};

enum class SceneProp { None, Ball, Flag, Board };

struct DeadBallScene {
  std::string name;
  emulator::Vec2 scenePosition;
  double sceneRotation = 0;
  std::vector<CharacterAction> characterActions;
  std::string cameraClip;
  SceneProp prop = SceneProp::None;
  double seconds = 3;
  double delay = 0;  // seconds after the end of the previous scene
  bool allowSkip = false;
};

class Listeners;

class CutScenePlayer {
 public:
  explicit CutScenePlayer(Listeners& listeners) : listeners_(listeners) {}

  void addScene(DeadBallScene scene);
  void restoreNormalMatchInSeconds(double delay);
  const DeadBallScene* currentScene() const { return isScenePlaying_ ? &scenes_.front() : nullptr; }
  bool isIdle() const { return scenes_.empty(); }
  bool isEnding() const { return secondsUntilMatchResumes_.has_value(); }

  void advance(double seconds);

 private:
  Listeners& listeners_;
  std::deque<DeadBallScene> scenes_;
  bool isScenePlaying_ = false;
  double timeSinceLastScene_ = 0;
  std::optional<double> secondsUntilMatchResumes_;

  void end();
};

}  // namespace club::playback

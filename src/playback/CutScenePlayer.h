// Plays the cut scenes of a dead ball one after the other, each as long as its row says.
#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "playback/MatchFrame.h"

namespace club::playback {

struct CharacterAction {
  Slot id;
  std::string action;       // the clip
  emulator::Vec2 position;  // of the cast from the scene, of all others on the pitch
  double rotation = 0;
  bool isSupportRole = false;
};

// What moves in a scene besides the characters, with a clip of its own.
enum class SceneProp { None, Ball, Flag, Board };

struct DeadBallScene {
  std::string name;
  emulator::Vec2 scenePosition;
  double sceneRotation = 0;
  std::vector<CharacterAction> characterActions;
  std::string cameraAction;  // the clip of camera and prop
  SceneProp prop = SceneProp::None;
  double seconds = 3;
  double delay = 0;  // before it starts
  bool allowSkip = false;
};

class Listeners;

class CutScenePlayer {
 public:
  explicit CutScenePlayer(Listeners& listeners) : listeners_(listeners) {}

  void addScene(DeadBallScene scene);
  void restoreNormalMatchInSeconds(double delay);  // and drop what is left
  const DeadBallScene* playing() const { return hasStarted_ ? &scenes_.front() : nullptr; }
  bool idle() const { return scenes_.empty(); }
  bool isEnding() const { return restoreIn_.has_value(); }

  void advance(double seconds);

 private:
  Listeners& listeners_;
  std::deque<DeadBallScene> scenes_;
  bool hasStarted_ = false;  // the one in front
  double time_ = 0;          // since it came to the front
  std::optional<double> restoreIn_;

  void end();
};

}  // namespace club::playback

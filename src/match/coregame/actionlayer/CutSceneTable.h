// The cut scenes of a match, with their characters and animations.
#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "playback/CutScenePlayer.h"

namespace club::match {

enum class CharacterType {
  Any,
  Hero,
  Player,
  Opponent,
  OpponentGoalkeeper,
  ComingOn,
  GoingOff,
  PlayerCaptain,
  OpponentCaptain,
  Referee,
  AssistantReferee,
  FourthOfficial,
  PlayerGoalkeeper,
  PlayerOutfielder,
  OpponentOutfielder,
};

struct SceneRole {
  CharacterType characterType;
  emulator::Vec2 position;
  bool interact = false;  // touches another character, so both must have the same height
};

struct CutScene {
  std::string_view clip;
  double seconds;
  // Yaw of the scene in each quarter of the pitch, in degrees: (+x, +z), (-x, +z), (-x, -z), (+x, -z)
  std::array<double, 4> rotations;
  std::vector<SceneRole> characterActions;
  playback::SceneProp prop = playback::SceneProp::None;
  bool turnsToGoal = false;  // replaces `rotations`

  std::string clipForRole(size_t role) const;
};

enum class BystanderAction {
  Stand,
  Watch,
  Goal,  // one team cheers, and the other team looks at its goalkeeper
};

struct SceneVariants {
  std::string_view name;
  BystanderAction bystanderAction;
  std::vector<CutScene> variants;
};

const SceneVariants& sceneVariants(std::string_view name);
std::span<const SceneVariants> allCutScenes();

// ---- Clips for characters without a role ----

using ClipNames = std::vector<std::string_view>;
extern const ClipNames standAction, goalAction, loseGoalAction;
extern const ClipNames exitAction, exitActionWin, exitActionDraw, exitActionLose;

}  // namespace club::match

// The cut scenes: who takes part, where he stands, and what everybody else does meanwhile. A line a variant,
// in CutSceneTable.cpp; which of them is shown when stands in Occasions.cpp.
//
// All clips of a variant are named after it: "Z003" moves the camera and what else moves, "Z003_1" and
// "Z003_2" its characters, and a single character plays "Z003", too.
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
  Hero,  // whom the event is about
  Player,
  Opponent,
  OpponentGoalkeeper,
  Upper,   // comes on
  Downer,  // goes off
  PlayerCaptain,
  OpponentCaptain,
  Referee,
  AssistantReferee,
  FourthOfficial,
  PlayerGoalkeeper,
  PlayerNoneGK,
  OpponentNoneGK,
};

struct SceneRole {
  CharacterType characterType;
  emulator::Vec2 position;  // from the scene's
  bool interact = false;    // touches another one, so both get one height
};

struct CutScene {
  std::string_view clip;
  double seconds;
  // Yaw, by where on the pitch it plays: (+x, +z), (-x, +z), (-x, -z), (+x, -z)
  std::array<double, 4> rotations;
  std::vector<SceneRole> characterActions;
  playback::SceneProp prop = playback::SceneProp::None;

  std::string actionOf(size_t role) const;
};

// What those do who stand around.
enum class Bystanders {
  Stand,
  Watch,  // and look at the scene
  Goal,   // one side cheers, the other looks at its goalkeeper
};

struct SceneVariants {
  std::string_view name;
  Bystanders bystanders;
  std::vector<CutScene> variants;
};

const SceneVariants& sceneVariants(std::string_view name);
std::span<const SceneVariants> allCutScenes();

// ---- ClipNames for those without a part ----

using ClipNames = std::vector<std::string_view>;
extern const ClipNames standAction, goalAction, loseGoalAction;
extern const ClipNames exitAction, exitActionWin, exitActionDraw, exitActionLose;  // off the pitch

}  // namespace club::match

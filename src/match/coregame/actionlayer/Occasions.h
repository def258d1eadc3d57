// Chooses the cut scenes of a match.
#pragma once

#include <span>
#include <string_view>

#include "match/coregame/actionlayer/DeadBall.h"

namespace club::match {

struct PlannedScene {
  enum class Others { ByChance, NextToHero, NextToPlace };

  std::string_view scene;
  playback::Vec3 (*position)(const DeadBall& deadBall);
  Others others = Others::ByChance;
  playback::Slot (*hero)(const DeadBall& deadBall) = nullptr;
  bool applyActionToRest = false;  // true if the other athletes react to the scene
};

std::span<const PlannedScene> scenesAtStoppage(const DeadBall& deadBall);
std::span<const PlannedScene> scenesBeforeRestart(const DeadBall& deadBall);
std::span<const PlannedScene> scenesAfterShootOut(const DeadBall& deadBall);
extern const PlannedScene substitutionScene;

}  // namespace club::match

// Plans the cut scenes for each occasion: stoppages, restarts, substitutions and the end of a shoot-out.
#pragma once

#include <span>
#include <string_view>

#include "match/coregame/actionlayer/DeadBall.h"

namespace club::match {

struct PlannedScene {
  enum class Others { ByChance, NextToHero, NextToPlace };

  std::string_view scene;
  playback::Vec3 (*place)(const DeadBall& now);
  Others others = Others::ByChance;
  playback::Slot (*hero)(const DeadBall& now) = nullptr;
  bool applyActionToRest = false;
};

std::span<const PlannedScene> scenesAtStoppage(const DeadBall& now);
std::span<const PlannedScene> scenesBeforeRestart(const DeadBall& now);
std::span<const PlannedScene> scenesAfterShootOut(const DeadBall& now);
extern const PlannedScene substitutionScene;

}  // namespace club::match

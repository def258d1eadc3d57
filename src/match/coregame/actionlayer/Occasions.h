// Which cut scenes are shown when, where on the pitch, and with whom.
#pragma once

#include <span>
#include <string_view>

#include "match/coregame/actionlayer/DeadBall.h"

namespace club::match {

// One scene, or several in a row.
struct Act {
  enum class Others { ByChance, NextToHero, NextToPlace };

  std::string_view scene;
  playback::Vec3 (*place)(const DeadBall& now);
  Others others = Others::ByChance;  // in the open roles
  playback::Slot (*hero)(const DeadBall& now) = nullptr;
  bool applyActionToRest = false;  // all others do something, too
};

// Empty when there is nothing to see.
std::span<const Act> actsAtStop(const DeadBall& now);
std::span<const Act> actsBeforeRestart(const DeadBall& now);
std::span<const Act> actsAfterShootOut(const DeadBall& now);
extern const Act substitutionAct;

}  // namespace club::match

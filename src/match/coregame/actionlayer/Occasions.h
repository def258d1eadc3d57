// Selects cut scenes: when they are shown, where on the pitch, and with whom.
#pragma once

#include <span>
#include <string_view>

#include "match/coregame/actionlayer/DeadBall.h"

namespace club::match {

// One of the cut scenes that are shown in a row
struct Act {
  enum class Others { ByChance, NextToHero, NextToPlace };

  std::string_view scene;
  playback::Vec3 (*place)(const DeadBall& now);
  Others others = Others::ByChance;  // athletes who get the open roles
  playback::Slot (*hero)(const DeadBall& now) = nullptr;
  bool applyActionToRest = false;  // whether athletes without a role act, too
};

// Return the scenes in their order, or nothing if there is nothing to show.
std::span<const Act> actsAtStoppage(const DeadBall& now);
std::span<const Act> actsBeforeRestart(const DeadBall& now);
std::span<const Act> actsAfterShootOut(const DeadBall& now);
extern const Act substitutionAct;

}  // namespace club::match

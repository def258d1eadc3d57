// Selects the cut scenes: the occasion, the position on the pitch, and the characters.
#pragma once

#include <span>
#include <string_view>

#include "match/coregame/actionlayer/DeadBall.h"

namespace club::match {

// One of several cut scenes that are shown in a row
struct Act {
  enum class Others { ByChance, NextToHero, NextToPlace };

  std::string_view scene;
  playback::Vec3 (*place)(const DeadBall& now);
  Others others = Others::ByChance;  // selects athletes for the open roles
  playback::Slot (*hero)(const DeadBall& now) = nullptr;
  bool applyActionToRest = false;  // true if athletes without a role also move
};

// These functions return the scenes in their order, or nothing if no scene is needed.
std::span<const Act> actsAtStoppage(const DeadBall& now);
std::span<const Act> actsBeforeRestart(const DeadBall& now);
std::span<const Act> actsAfterShootOut(const DeadBall& now);
extern const Act substitutionAct;

}  // namespace club::match

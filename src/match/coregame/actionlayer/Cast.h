// Assigns characters to the roles of a cut scene.
#pragma once

#include <optional>

#include "match/coregame/actionlayer/CutSceneTable.h"

namespace club::match {

struct FixedCast {
  playback::Slot hero{};
  playback::Slot comingOn{}, goingOff{};  // in a substitution
  playback::Slot playerCaptain = playback::playerGoalkeeper, opponentCaptain = playback::opponentGoalkeeper;
};

// Prefers the athletes closest to `nextTo`.
std::vector<playback::Slot> assignRoles(const std::vector<SceneRole>& roles, const FixedCast& fixedCast,
                                        const playback::PerSlot<playback::Vec3>& positions,
                                        std::optional<playback::Vec3> nextTo);

}  // namespace club::match

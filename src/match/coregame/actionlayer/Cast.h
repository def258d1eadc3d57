// Assigns characters to the roles of a cut scene. Nobody gets two roles.
#pragma once

#include <optional>

#include "match/coregame/actionlayer/CutSceneTable.h"
#include "match/coregame/actionlayer/DeadBall.h"

namespace club::match {

// The characters whose roles are already known
struct CastList {
  playback::Slot hero{}, upper{}, downer{};
  playback::Slot playerCaptain = playback::playerGoalkeeper, opponentCaptain = playback::opponentGoalkeeper;
};

// Returns a character for each role, or nobody if there are too few athletes. Open roles go to the athletes
// closest to `nextTo`, or to random athletes if `nextTo` is empty.
std::vector<playback::Slot> getCharacterIds(const std::vector<SceneRole>& roles, const CastList& given,
                                            const playback::PerSlot<playback::Vec3>& places,
                                            std::optional<playback::Vec3> nextTo);

}  // namespace club::match

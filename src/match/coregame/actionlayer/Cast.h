// Finds the characters for the roles of a cut scene. Nobody gets two roles.
#pragma once

#include <optional>

#include "match/coregame/actionlayer/CutSceneTable.h"
#include "match/coregame/actionlayer/DeadBall.h"

namespace club::match {

// Who is given.
struct CastList {
  playback::Slot hero{}, upper{}, downer{};
  playback::Slot playerCaptain = playback::ownGoalkeeper, opponentCaptain = playback::opponentGoalkeeper;
};

// One character a role, nobody where too few are left. The others are those next to a point, or, without
// one, come by chance.
std::vector<playback::Slot> getCharacterIds(const std::vector<SceneRole>& roles, const CastList& given,
                                            const playback::PerSlot<playback::Vec3>& places,
                                            std::optional<playback::Vec3> nextTo);

}  // namespace club::match

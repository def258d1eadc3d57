// The current state of the match on screen
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct LiveMatch {
  KeyFrame keyFrame;
  MatchState previousEvent = MatchState::PrepareToKickOff;
  std::optional<int> hashKey{};
  bool inPenaltyShootOut = false;

  double time = 0;
  Slot ballOwner;
  Slot ballHandler;  // the last athlete who had the ball
  Slot shooter;

  AthleteId athleteIdAt(Slot slot) const {
    return slot.isAthlete() ? keyFrame.toAthleteId[slot] : AthleteId{};
  }
  Slot slotOf(AthleteId athlete) const {
    for (const Slot slot : athleteSlots)
      if (keyFrame.toAthleteId[slot] == athlete) return slot;
    return {};
  }
  // Returns true if the team that last had the ball attacks the goal on the right.
  bool isFromLeftToRight() const { return ballHandler.isInPlayerTeam() == keyFrame.isPlayerOnNorth; }
};

}  // namespace club::playback

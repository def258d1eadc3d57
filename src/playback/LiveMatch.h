// The current state of the match on screen. The playback updates it before calling the listeners.
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct LiveMatch {
  // The latest key frame: the score, the stage, the statistics, and who is in each slot
  KeyFrame last;
  MatchEventType previousEvent = MatchEventType::Invalid;
  // Proves to the server that the result is correct; set at the end of the match
  std::optional<int> hashKey{};
  bool inPenaltyShootOut = false;  // true from the first kick of the shoot-out onwards
  // Kickers of both teams, in the order of their kicks
  std::vector<AthleteId> playerPenaltyShootOutIds, opponentPenaltyShootOutIds;

  double time = 0;   // in seconds since kick-off
  Slot ballOwner;    // nobody during a pass or a shot
  Slot ballHandler;  // the last athlete who had the ball
  Slot shooter;      // who took the last shot

  AthleteId athleteIdAt(Slot slot) const { return slot.plays() ? last.toAthleteId[slot] : AthleteId{}; }
  Slot slotOf(AthleteId athlete) const {
    for (const Slot slot : allSlots)
      if (last.toAthleteId[slot] == athlete) return slot;
    return {};
  }
  // True if the current attack goes towards z = -55, which is to the right for the main cameras.
  bool isFromLeftToRight() const { return ballHandler.isInPlayerTeam() == last.isPlayerOnNorth; }
};

}  // namespace club::playback

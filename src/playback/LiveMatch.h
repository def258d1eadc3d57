// The current facts about the match on screen. The playback updates these facts before it calls the
// listeners.
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct LiveMatch {
  KeyFrame last;  // the latest key frame: score, stage, statistics, and the athlete in each slot
  MatchEventType previousEvent = MatchEventType::Invalid;
  std::optional<int> hashKey{};    // proves the result; set at the end of the match
  bool inPenaltyShootOut = false;  // true from the first kick on
  std::vector<AthleteId> playerPenaltyShootOutIds, opponentPenaltyShootOutIds;  // in the order of their kicks

  double time = 0;   // seconds since kick-off, as shown
  Slot ballOwner;    // nobody during a pass or a shot
  Slot ballHandler;  // the last athlete who had the ball
  Slot shooter;      // of the last shot

  AthleteId athleteIdAt(Slot slot) const { return slot.plays() ? last.toAthleteId[slot] : AthleteId{}; }
  Slot slotOf(AthleteId athlete) const {
    for (const Slot slot : allSlots)
      if (last.toAthleteId[slot] == athlete) return slot;
    return {};
  }
  // Whether the current attack goes towards the goal at z = -55, which is to the right for the main cameras.
  bool isFromLeftToRight() const { return ballHandler.isInPlayerTeam() == last.isPlayerOnNorth; }
};

}  // namespace club::playback

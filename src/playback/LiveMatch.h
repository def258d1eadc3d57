// The facts of the match on screen. The playback fills them in before it tells anybody, and they end with it.
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct LiveMatch {
  KeyFrame last;  // the last key frame played: score, stage, statistics, who stands where
  MatchEventType previousEvent = MatchEventType::Invalid;
  std::optional<int> hashKey{};    // proves the result, once the match is over
  bool inPenaltyShootOut = false;  // from the first kick on
  std::vector<AthleteId> playerPenaltyShootOutIds, opponentPenaltyShootOutIds;  // in the order of their kicks

  double time = 0;   // s since kick-off, as shown
  Slot ballOwner;    // nobody while it flies
  Slot ballHandler;  // who had it last
  Slot shooter;      // of the last shot

  AthleteId athleteAt(Slot slot) const { return slot.plays() ? last.toAthleteId[slot] : AthleteId{}; }
  Slot slotOf(AthleteId athlete) const {
    for (const Slot slot : allSlots)
      if (last.toAthleteId[slot] == athlete) return slot;
    return {};
  }
  // The attack under way goes toward the goal at z = -55, to the right for the main cameras.
  bool isFromLeftToRight() const { return ballHandler.isOwn() == last.isPlayerOnNorth; }
};

}  // namespace club::playback

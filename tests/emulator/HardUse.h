// Plays the beginning of a match from any record, for the fuzzer and for the test that replays its finds.
#pragma once

#include <stdexcept>

#include "emulator/Initializer.h"
#include "emulator/Watch.h"
#include "emulator/match/MatchOperations.h"

namespace emulator {

// True when the user may act, and sometimes when he may not.
inline bool isOccasion(const Match& match) {
  constexpr int interval = 50, firstFrame = 7;
  if (match.state != MatchState::NormalPlayOn || match.frameCount % interval == firstFrame) return true;
  for (const Athlete* athlete : match.playerTeam.athletes) {
    if (athlete->outputs.is<output::ShootPause>() || athlete->outputs.is<output::ManualOperate>())
      return true;
  }
  return false;
}

// Rejects records that can't be played. Throws std::logic_error if an accepted match goes wrong. Applies all
// operations of the record at every chance.
inline void playHard(std::string_view json, int frames) {
  Initializer initializer;
  std::unique_ptr<Match> match;
  try {
    initializer = parseInitializer(json);
    match = makeMatch(initializer);
  } catch (const InvalidInput&) {
    return;
  }
  Watch watch(*match);
  while (match->state != MatchState::GameOver && match->frameCount < frames) {
    if (isOccasion(*match)) {
      for (const auto& [frame, operation] : initializer.ops) applyOperation(*match, operation);
    }
    nextKeyFrame(*match);
    if (const std::string complaint = watch.complaint(); !complaint.empty())
      throw std::logic_error(complaint);
  }
}

}  // namespace emulator

// The facts about a stoppage that determine its cut scenes.
#pragma once

#include "playback/LiveMatch.h"

namespace club::match {

struct DeadBall {
  playback::KeyFrame frame;
  playback::MatchState previousEvent = playback::MatchState::PrepareToKickOff;

  playback::PerSlot<playback::Vec3> positions{};
  playback::Vec3 ball;
  playback::Slot taker;

  // ---- The last touches ----
  playback::Slot ballHandler, shooter;
  playback::Vec3 shotPosition;
  bool inShooting = false;
  bool hasKeeperCaughtBall = false;
  playback::MatchState shootCauseEvent = playback::MatchState::PrepareToKickOff;  // how the attack began
  double goalProbability = 0;

  int shootOutKickNumber = 0;  // of the next kick, counting both teams' kicks

  bool isPlayerAhead() const { return frame.playerScore > frame.opponentScore; }
  bool isPlayerBehind() const { return frame.playerScore < frame.opponentScore; }
  bool isLevel() const { return frame.playerScore == frame.opponentScore; }
  playback::Vec3 positionOf(playback::Slot slot) const { return slot.isAthlete() ? positions[slot] : ball; }
};

}  // namespace club::match

// What is known when the ball is dead: which cut scene follows, where it plays and with whom depends on it.
#pragma once

#include "playback/LiveMatch.h"

namespace club::match {

struct DeadBall {
  playback::KeyFrame frame;  // the stop, or the restart that is about to be played
  playback::MatchEventType previousEvent = playback::MatchEventType::Invalid;

  // Where everybody and the ball are, or will be at the restart
  playback::PerSlot<playback::Vec3> places{};
  playback::Vec3 ball;
  playback::Slot taker;  // of the restart

  // The last ball contacts
  playback::Slot ballHandler, shooter;
  playback::Vec3 shooterPosition;  // when he shot
  bool inShooting = false;         // his shot has led to this
  bool isAfterSave = false;        // a goalkeeper has caught the ball since the last restart
  playback::MatchEventType shootCauseEvent = playback::MatchEventType::Invalid;
  double goalProbability = 0;

  int shootOutKicks = 0;  // of both sides, with the one that is coming

  bool isPlayerAhead() const { return frame.playerScore > frame.opponentScore; }
  bool isPlayerBehind() const { return frame.playerScore < frame.opponentScore; }
  bool isLevel() const { return frame.playerScore == frame.opponentScore; }
  playback::Vec3 positionOf(playback::Slot slot) const { return slot.plays() ? places[slot] : ball; }
};

}  // namespace club::match

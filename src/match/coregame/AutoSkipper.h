// Skips cut scenes and automatic replays when the game runs without graphics.
#pragma once

#include "match/coregame/PlaybackManager.h"

namespace club::match {

class AutoSkipper : public playback::MatchListener {
 public:
  AutoSkipper(playback::Playback& playback, const PlaybackManager& playbackManager)
      : playback_(playback), playbackManager_(playbackManager) {}

  void onDeadBallTime() override {
    // The bar with the last penalty stays on screen only until the scenes end.
    constexpr double timeToReadShootOut = 4;  // in seconds
    const playback::LiveMatch& live = playback_.live;
    const bool isShootOutOver =
        live.inPenaltyShootOut && live.keyFrame.matchEvent == playback::MatchState::GameOver;
    playback_.cutScenes.restoreNormalMatchInSeconds(isShootOutOver ? timeToReadShootOut : 0);
  }
  void initPlaybackClip(const playback::ReplaySummary&) override {
    if (!playbackManager_.isPlaybackMatchHighlights()) playback_.replays.stop(0, true);
  }

 private:
  playback::Playback& playback_;
  const PlaybackManager& playbackManager_;
};

}  // namespace club::match

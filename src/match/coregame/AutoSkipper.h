// Skips cut scenes and automatic replays when the game runs without graphics.
#pragma once

#include "match/coregame/PlaybackManager.h"

namespace club::match {

class AutoSkipper : public playback::MatchListener {
 public:
  AutoSkipper(playback::Playback& playback, const PlaybackManager& replayManager)
      : playback_(playback), replayManager_(replayManager) {}

  void onDeadBallTime() override { playback_.cutScenes.restoreNormalMatchInSeconds(0); }
  void initPlaybackClip(const playback::ReplaySummary&) override {
    if (!replayManager_.isPlaybackMatchHighlights()) playback_.replays.stop(0, true);
  }

 private:
  playback::Playback& playback_;
  const PlaybackManager& replayManager_;
};

}  // namespace club::match

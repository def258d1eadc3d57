// Skips cut scenes and replays on hosts without graphics. Keeps highlights, because the player asked for
// them.
#pragma once

#include "match/coregame/PlaybackManager.h"

namespace club::match {

class CutSceneSkipper : public playback::MatchListener {
 public:
  CutSceneSkipper(playback::Playback& playback, const PlaybackManager& replays)
      : playback_(playback), replays_(replays) {}

  void onDeadBallTime() override { playback_.cutScenes.restoreNormalMatchInSeconds(0); }
  void initPlaybackClip(const playback::PlaybackClip&) override {
    if (!replays_.isPlaybackMatchHighlights()) playback_.replays.stop(0, true);
  }

 private:
  playback::Playback& playback_;
  const PlaybackManager& replays_;
};

}  // namespace club::match

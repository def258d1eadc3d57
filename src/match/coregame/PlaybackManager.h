// Records and shows the replays of a match.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "playback/GameSpeed.h"
#include "playback/Playback.h"

namespace club::match {

struct MatchHighlight {
  playback::AthleteId goalPlayer;
  int goalCount = 0;
  double goalTime = 0;  // in simulated seconds
  bool isFromLeftToRight = false;
};

playback::PlaybackClipType clipTypeOf(const playback::ReplaySummary& clip, playback::MatchState endEvent);

class PlaybackManager : public playback::MatchListener {
 public:
  PlaybackManager(playback::Playback& playback, playback::MatchDirector& director, bool isDemoMatch)
      : playback_(playback), director_(director), isDemoMatch_(isDemoMatch) {}

  void startRecording(double startTime, double length, playback::MatchState startEvent);
  void stopRecording(const playback::KeyFrame& frame, bool inShooting, playback::Slot shooter);

  void startPlayback();
  void skipPlayback();
  bool canSkipReplay() const { return isReplayRunning_; }

  // Shows a banner, and must call `onMatchBreakAnimEnd` afterwards. The replay is paused until then.
  std::function<void()> showMatchBreak;
  void onMatchBreakAnimEnd() { bannerPause_.end(); }

  void startSlowMotion() { slowMotion_ = playback::gameSpeed().slowDownTo(0.5); }
  void endSlowMotion() { slowMotion_.end(); }

  // ---- Highlights ----

  const std::vector<MatchHighlight>& getMatchHighlightsData() const { return highlights_; }
  // `positions` are 1-based indexes into the list of highlights.
  void startPlaybackMatchHighlights(std::vector<int> positions);
  bool isPlaybackMatchHighlights() const { return !selectedHighlightNumbers_.empty(); }
  bool isFromLeftToRight() const;

  // ---- MatchListener ----

  void initPlaybackClip(const playback::ReplaySummary& clip) override;
  void onShootBallFlyEnd(playback::ShootResult result) override;
  void onShootBallEnds(const playback::ShotFlight& shot) override;
  void onSaveBounceFreeFly(playback::Vec3 ball, const playback::Action& save) override;
  void onPlaybackOutOfFrames() override { endCurrentLoop(); }
  void onPlaybackClipEnds() override;
  void onPlaybackEnds() override;

 private:
  playback::Playback& playback_;
  playback::MatchDirector& director_;
  bool isDemoMatch_;

  playback::MatchState endEvent_ = playback::MatchState::PrepareToKickOff;
  bool endedWithShot_ = false;
  std::optional<double> ballEnteredGoalAt_;
  playback::Slot shooter_;

  playback::ReplaySummary clip_;
  playback::PlaybackClipType clipType_ = playback::PlaybackClipType::Goal_Ordinary;
  int plannedLoopCount_ = 0, startedLoopCount_ = 0;
  bool isReplayRunning_ = false;
  playback::GameSpeed::Slowdown slowMotion_, bannerPause_;

  std::vector<MatchHighlight> highlights_;
  std::vector<int> selectedHighlightNumbers_;
  size_t positionInSelection_ = 0;

  bool isGoalFromSetPiece() const;
  void startNextLoop();
  void endCurrentLoop();
};

}  // namespace club::match

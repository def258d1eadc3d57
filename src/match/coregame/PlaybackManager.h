// Replays of the 3D match: goals are replayed at once, and as highlights after the match.
//
// The cut scenes control it: they start a recording at every restart, and request a replay after a goal.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "playback/Pace.h"
#include "playback/Playback.h"

namespace club::match {

struct MatchHighlight {
  playback::AthleteId goalPlayer;
  int goalCount = 0;    // how many goals he has scored so far
  double goalTime = 0;  // in seconds, by the clock of the match
  bool isFromLeftToRight = false;
};

// What a replay shows: a set piece, or the pass before the goal.
playback::PlaybackClipType clipTypeOf(const playback::PlaybackClip& clip, playback::MatchEventType endEvent);

class PlaybackManager : public playback::MatchListener {
 public:
  PlaybackManager(playback::Playback& screen, playback::Course& course, bool isDemoMatch)
      : playback_(screen), course_(course), isDemoMatch_(isDemoMatch) {}

  void startRecording(double startTime, double length, playback::MatchEventType startEvent);
  void stopRecording(const playback::KeyFrame& frame, bool inShooting, playback::Slot shooter);

  void startPlayback();
  void skipPlayback();  // ends all loops
  bool canBeSkipped() const { return inPlayback_; }

  // The replay of a set piece is paused while the display shows its banner. Without this function, there is
  // no pause.
  std::function<void()> showMatchBreak;
  void onMatchBreakAnimEnd() { bannerPause_.end(); }

  void startSlowMotion() { slowMotion_ = playback::pace().lockSpeed(0.5); }
  void endSlowMotion() { slowMotion_.end(); }

  // ---- Highlights ----

  const std::vector<MatchHighlight>& getMatchHighlightsData() const { return highlights_; }
  // Positions in the list of highlights, from 1
  void startPlaybackMatchHighlights(std::vector<int> positions, std::function<void()> onEnd);
  bool isPlaybackMatchHighlights() const { return !selectedHighlights_.empty(); }
  bool isFromLeftToRight() const;  // direction of the attack in the replay

  // ---- Calls of the playback ----

  void initPlaybackClip(const playback::PlaybackClip& clip) override;
  void onShootBallFlyEnd(playback::ShootResult result) override;
  void onShootBallEnds(const playback::ShotFlight& shot) override;
  void onSaveBounceFreeFly(playback::Vec3 ball, const playback::Action& save) override;
  void onPlaybackClipRunsOut() override { stopPlayback(); }
  void onPlaybackClipEnds() override;
  void onPlaybackEnds() override;

 private:
  playback::Playback& playback_;
  playback::Course& course_;
  bool isDemoMatch_;

  playback::MatchEventType endEvent_ = playback::MatchEventType::Invalid;
  bool inShooting_ = false;
  std::optional<double> ballInGoalAt_;  // when the ball went in; the key frame comes later
  playback::Slot shooter_;

  playback::PlaybackClip clip_;
  playback::PlaybackClipType clipType_ = playback::PlaybackClipType::Goal_Ordinary;
  int loopCount_ = 0, playbackCount_ = 0;
  bool inPlayback_ = false;
  playback::Pace::SpeedLock slowMotion_, bannerPause_;

  std::vector<MatchHighlight> highlights_;
  std::vector<int> selectedHighlights_;
  size_t currentHighlight_ = 0;
  std::function<void()> onHighlightsEnd_;

  bool isSetPiece() const;
  void startLoop();
  void stopPlayback();
};

}  // namespace club::match

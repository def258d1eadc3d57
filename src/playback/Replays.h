// Records and replays scenes of the match, such as goals. Listeners decide when to do so.
#pragma once

#include <optional>

#include "playback/FramePlayer.h"

namespace club::playback {

class Replays {
 public:
  explicit Replays(Scene scene) : scene_(scene), framePlayer_(scene, true) {}

  // ---- Recording. Times are match time ----

  void startRecording(double startTime, double length, MatchState startEvent);
  void record(const MatchFrame& frame, const BallAction& ballAction);
  void stopRecording(bool asHighlight);
  bool isRecording() const { return isRecording_; }
  MatchState startEvent() const { return startEvent_; }

  // ---- Playing ----

  void start();
  void playHighlight(int index);
  void scheduleLoop(double fromTime);
  void stop(double delay, bool isLastLoop);
  bool isPlaying() const { return isPlaying_; }
  // Returns who had this slot when the scene was recorded, even if that athlete has since been substituted.
  AthleteId athleteIdAt(Slot slot) const { return shownRecording_.toAthleteId[slot]; }
  const FramePlayer& framePlayer() const { return framePlayer_; }

  void advance(double seconds, double realSeconds);

 private:
  struct Recording {
    ReplaySummary clip;
    std::deque<MatchFrame> frames;
    PerSlot<AthleteId> toAthleteId{};
  };
  struct Stop {
    double secondsLeft;
    bool isLastLoop;
  };

  Scene scene_;
  FramePlayer framePlayer_;
  Recording recording_;
  MatchState startEvent_ = MatchState::PrepareToKickOff;
  double maxRecordingLength_ = 0;
  bool isRecording_ = false;
  std::vector<Recording> highlights_;

  Recording shownRecording_;
  bool isPlaying_ = false, isLoopRunning_ = false, isClipAnnounced_ = false;
  std::optional<double> nextLoopFromTime_;
  std::optional<Stop> pendingStop_;
  Slot ballHandlerBeforeReplay_;

  void prepare(Recording recording);
  void beginLoop(double fromTime);
  void end(bool isLastLoop);
};

}  // namespace club::playback

// Moves the match camera.
#pragma once

#include <optional>
#include <vector>

#include "match/coregame/PlaybackManager.h"
#include "match/coregame/camera/CameraShots.h"
#include "match/coregame/camera/PlayerViews.h"

namespace club::match {

class CameraCtrlCore : public playback::MatchListener {
 public:
  CameraCtrlCore(playback::Playback& playback, const PlaybackManager& playbackManager, bool isDemoMatch);

  std::optional<playback::BroadcastSpot> broadcastSpot() const { return broadcastSpot_; }
  void modifyDefaultFov(double fieldOfView);
  void show(const CameraShot& shot);  // starts after any earlier camera moves

  // ---- MatchListener ----

  void onStart() override;
  void setCameraByMatchEvent(playback::MatchState restart, playback::Slot taker) override;
  void checkBroadcastSpotSwitch(const playback::BallAction& action) override;
  void onBallActionStart(const playback::BallAction& action) override;

  void onShootViewStart(playback::Vec3 shooter, playback::Vec3 ball) override;
  void onShootViewEnd() override;
  void onManualOperateViewStart(playback::Vec3 player, const playback::Action& action) override;
  void onFingerRotate(double movement) override;
  void onManualOperateViewDribble(const playback::BallAction& action) override;
  void onManualOperateViewPrepass(const playback::BallAction& action) override;
  void onManualOperateViewPass(const playback::BallAction& action) override;

  void initPlaybackClip(const playback::ReplaySummary&) override { usedCameras_.clear(); }
  void setPlayBackCameraByMatchEvent(playback::MatchState restart, playback::Slot taker) override;
  void setNormalPlayBackBroadcast() override;
  void onBallHitGoalNet() override;
  void onMatchHighlightsEnds() override { show(crowdCamera); }

 private:
  playback::Playback& playback_;
  playback::WorldCamera& camera_;
  const PlaybackManager& playbackManager_;
  const bool isDemoMatch_;

  double defaultFieldOfView_ = playback::usualFieldOfView;
  std::optional<playback::BroadcastSpot> broadcastSpot_;
  int ballActionsToIgnore_ = 3;
  std::optional<DecisionCamera> decisionCamera_;
  playback::Vec3 targetGoal_;
  std::vector<size_t> usedCameras_;  // indexes, which all lists of cameras share

  playback::Vec3 goalUnderAttack() const;
  Situation situation(playback::Vec3 goal) const;

  void reset();
  void show(const CameraShot& shot, const Situation& now);
  void showUnusedCamera(std::span<const CameraShot> cameras, const Situation& now);

  double toRealSeconds(double matchSeconds) const;
  playback::CameraMove moveTo(CameraPose pose, double seconds) const;
  void panTo(playback::Vec3 point, double seconds);
  void followBall(const playback::BallAction& action);
  void returnToMainSpot(const playback::BallAction& action);
};

}  // namespace club::match

#include "match/coregame/PlaybackManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace club::match {

using namespace playback;

namespace {

constexpr int maxLoopCount = 3;  // the third loop is slow, and may start shortly before the shot
constexpr double secondsBeforeShot = 2;
constexpr double minThroughPassLength = 20;             // in metres
constexpr double minOverheadPassLength = 30;            // in metres
constexpr double skipDelay = 0.5, demoSkipDelay = 0.1;  // in seconds

bool isOverhead(BallPassType type) {
  return type == BallPassType::PassAirStraight || type == BallPassType::PassRainbow ||
         type == BallPassType::PassRainbowInCurve || type == BallPassType::PassRainbowOutCurve;
}

}  // namespace

PlaybackClipType clipTypeOf(const ReplaySummary& clip, MatchState endEvent) {
  if (endEvent == MatchState::IndirectFreeKick) return PlaybackClipType::Offside;
  switch (clip.startEvent) {
    case MatchState::CenterDirectFreeKick: return PlaybackClipType::Goal_DirectFreeKick;
    case MatchState::PenaltyKick:
    case MatchState::PenaltyShootOutKick: return PlaybackClipType::Goal_Penalty;
    case MatchState::CornerKick: return PlaybackClipType::Goal_CornerKick;
    default: break;
  }
  if (!clip.lastPass) return PlaybackClipType::Goal_Ordinary;
  const PassFlight& pass = *clip.lastPass;
  const double lengthAlongPitch = std::abs(pass.startPosition.z - pass.endPosition.z);
  if (pass.passType == BallPassType::PassGroundStraight && lengthAlongPitch >= minThroughPassLength)
    return PlaybackClipType::Goal_ThroughPassAssist;
  if (pass.passType == BallPassType::HeaderPass) return PlaybackClipType::Goal_HeaderPassAssist;
  const bool isLong = sqrDistanceOnGround(pass.startPosition, pass.endPosition) >=
                      minOverheadPassLength * minOverheadPassLength;
  return isOverhead(pass.passType) && isLong ? PlaybackClipType::Goal_OverheadPassAssist
                                             : PlaybackClipType::Goal_Ordinary;
}

// ---- Recording ----

void PlaybackManager::startRecording(double startTime, double length, MatchState startEvent) {
  ballEnteredGoalAt_.reset();
  playback_.replays.startRecording(startTime, length, startEvent);
}

void PlaybackManager::stopRecording(const KeyFrame& frame, bool inShooting, Slot shooter) {
  const MatchState startEvent = playback_.replays.startEvent();
  endEvent_ = frame.matchEvent;
  endedWithShot_ = inShooting;
  shooter_ = shooter;
  const bool isHighlight =
      !isDemoMatch_ && endEvent_ == MatchState::TimedKickOff && startEvent != MatchState::PenaltyShootOutKick;
  playback_.replays.stopRecording(isHighlight);
  if (!isHighlight) return;
  const AthleteId scorer = inShooting ? playback_.live.athleteIdAt(shooter) : frame.goalAthleteId;
  const auto earlierGoalCount = std::ranges::count(highlights_, scorer, &MatchHighlight::goalPlayer);
  highlights_.push_back({.goalPlayer = scorer,
                         .goalCount = static_cast<int>(earlierGoalCount) + 1,
                         .goalTime = ballEnteredGoalAt_.value_or(frame.time) - frame.displayTimeOffset,
                         .isFromLeftToRight = playback_.ball.position.z < 0});
}

// ---- Replays and their loops ----

void PlaybackManager::startPlayback() { playback_.replays.start(); }

bool PlaybackManager::isGoalFromSetPiece() const {
  return clipType_ == PlaybackClipType::Goal_DirectFreeKick || clipType_ == PlaybackClipType::Goal_Penalty ||
         clipType_ == PlaybackClipType::Goal_CornerKick;
}

void PlaybackManager::initPlaybackClip(const ReplaySummary& clip) {
  clip_ = clip;
  clipType_ = clipTypeOf(clip, endEvent_);
  const bool isShort = isPlaybackMatchHighlights() || !endedWithShot_ || shooter_.isOpponent() ||
                       clipType_ == PlaybackClipType::Goal_Penalty || clipType_ == PlaybackClipType::Offside;
  plannedLoopCount_ = isShort ? 1 : maxLoopCount;
  startedLoopCount_ = 0;
  isReplayRunning_ = true;
  slowMotion_.end();
  bannerPause_.end();
  startNextLoop();
}

void PlaybackManager::startNextLoop() {
  ++startedLoopCount_;
  if (startedLoopCount_ == maxLoopCount) startSlowMotion();
  const double shortenedStart = clip_.shootStartTime - secondsBeforeShot;
  const bool isShortened =
      startedLoopCount_ == maxLoopCount && shortenedStart > clip_.startTime && !isGoalFromSetPiece();
  playback_.replays.scheduleLoop(isShortened ? shortenedStart : clip_.startTime);
  const bool hasBanner =
      !isPlaybackMatchHighlights() && !isDemoMatch_ && startedLoopCount_ == 1 && isGoalFromSetPiece();
  if (hasBanner && showMatchBreak) {
    bannerPause_ = gameSpeed().slowDownTo(0);
    showMatchBreak();
  }
}

void PlaybackManager::endCurrentLoop() {
  if (!isReplayRunning_) return;
  const bool isLast = startedLoopCount_ >= plannedLoopCount_;
  isReplayRunning_ = !isLast;
  playback_.replays.stop(director_.getStopPlaybackDelay(bool(slowMotion_)), isLast);
}

void PlaybackManager::skipPlayback() {
  if (!isReplayRunning_) return;
  isReplayRunning_ = false;
  bannerPause_.end();  // otherwise, the replay would stay paused until its end
  playback_.replays.stop(isDemoMatch_ ? demoSkipDelay : skipDelay, true);
}

void PlaybackManager::onShootBallFlyEnd(ShootResult result) {
  if (result == ShootResult::Goal) ballEnteredGoalAt_ = playback_.live.time;
}

void PlaybackManager::onShootBallEnds(const ShotFlight& shot) {
  if (!playback_.replays.isPlaying()) return;
  const bool isSaved = shot.shootResult == ShootResult::Caught || shot.shootResult == ShootResult::Bounced;
  if (playback_.live.inPenaltyShootOut || !isSaved) endCurrentLoop();
}

void PlaybackManager::onSaveBounceFreeFly(Vec3, const Action&) {
  if (isDemoMatch_ && playback_.replays.isPlaying()) endCurrentLoop();
}

void PlaybackManager::onPlaybackClipEnds() {
  endSlowMotion();
  startNextLoop();
}

void PlaybackManager::onPlaybackEnds() {
  endSlowMotion();
  bannerPause_.end();
  isReplayRunning_ = false;
  if (!isPlaybackMatchHighlights()) return;
  if (++positionInSelection_ < selectedHighlightNumbers_.size())
    return playback_.replays.playHighlight(selectedHighlightNumbers_[positionInSelection_] - 1);
  selectedHighlightNumbers_.clear();
  playback_.notify(&MatchListener::onMatchHighlightsEnds);
}

// ---- Highlights ----

void PlaybackManager::startPlaybackMatchHighlights(std::vector<int> positions) {
  std::erase_if(positions, [&](int position) {
    return position < 1 || position > static_cast<int>(highlights_.size());
  });
  if (positions.empty()) return;
  selectedHighlightNumbers_ = std::move(positions);
  positionInSelection_ = 0;
  playback_.notify(&MatchListener::onMatchHighlightsStart);
  playback_.replays.playHighlight(selectedHighlightNumbers_.front() - 1);
}

bool PlaybackManager::isFromLeftToRight() const {
  if (!isPlaybackMatchHighlights()) return playback_.live.isFromLeftToRight();
  return highlights_[selectedHighlightNumbers_[positionInSelection_] - 1].isFromLeftToRight;
}

}  // namespace club::match

#include "match/coregame/camera/CameraCtrlCore.h"

#include <algorithm>

namespace club::match {

using namespace playback;
using enum BroadcastSpot;

namespace {

constexpr Vec3 goalCenters[] = {{0, 1.4, -goalLineZ}, {0, 1.4, goalLineZ}};
constexpr Vec3 mainBroadcastSpot{-50, 14, 0};

constexpr double minMovementTime = 0.2;                                // in seconds
constexpr double nearTouchlineX = 37, minMoveNearTouchline = 5;        // in metres
constexpr double maxIgnoredTouchTime = 0.1, minLongDribbleTime = 0.5;  // in seconds
constexpr double maxPausedScale = 1e-3;  // below this time scale, the match counts as paused

const std::vector<CameraMove> flyovers[] = {
    {{{0, 70, 0}, {0, 70, 0}, {}, {}, 1, 25}, {{-41, 6.34, 0}, {-41, 6.34, 0}, {3, 0, 0}, {3, 0, 0}, 1, 5}},
    {{{-41, 6.34, 0}, {-41, 6.34, 0}, {3, 0, 0}, {3, 0, 0}, 0.5, 5}},
    {{{-75, 20, 0}, {-55, 12.5, 0}, {}, {}, 0.5, 25}}};

}  // namespace

CameraCtrlCore::CameraCtrlCore(Playback& playback, const PlaybackManager& playbackManager, bool isDemoMatch)
    : playback_(playback),
      camera_(playback.camera),
      playbackManager_(playbackManager),
      isDemoMatch_(isDemoMatch) {}

void CameraCtrlCore::onStart() {
  if (isDemoMatch_) return;
  for (const CameraMove& move : pick(flyovers)) camera_.enqueue(move);
}

void CameraCtrlCore::modifyDefaultFov(double fieldOfView) {
  defaultFieldOfView_ = camera_.fieldOfView = fieldOfView;
}

// ---- Changes of the camera ----

Vec3 CameraCtrlCore::goalUnderAttack() const {
  return goalCenters[playbackManager_.isFromLeftToRight() ? 0 : 1];
}

Situation CameraCtrlCore::situation(Vec3 goal) const {
  const double halfAngle = std::atan(std::tan(usualFieldOfView / 2 / degrees) * camera_.aspect) * degrees;
  return {playback_.ball.position, goal, {defaultFieldOfView_, 2 * halfAngle, goal.z < 0}};
}

void CameraCtrlCore::show(const CameraShot& shot) { show(shot, situation(goalUnderAttack())); }

void CameraCtrlCore::show(const CameraShot& shot, const Situation& now) {
  broadcastSpot_ = shot.spot;
  // Intended: other shots don't end the pause after a kick-off.
  if (shot.ballActionsToIgnore > 0) ballActionsToIgnore_ = shot.ballActionsToIgnore;
  const CameraPose pose = shot.pose(now);
  const double fieldOfView = shot.fieldOfView > 0 ? shot.fieldOfView : defaultFieldOfView_;
  camera_.enqueue({pose.position, pose.position, pose.lookAt, pose.lookAt, shot.seconds, fieldOfView});
  camera_.advance(0);  // so that the move can start in this frame
}

void CameraCtrlCore::reset() {
  camera_.reset();
  decisionCamera_.reset();
}

void CameraCtrlCore::setCameraByMatchEvent(MatchState restart, Slot taker) {
  reset();
  targetGoal_ = goalUnderAttack();
  const auto cameras = liveCameras(restart);
  const bool isShotAtGoal = restart == MatchState::PenaltyKick || restart == MatchState::CornerKick ||
                            restart == MatchState::CenterDirectFreeKick;
  if (isDemoMatch_ && !isShotAtGoal) {
    broadcastSpot_ = MainSpot;
    ballActionsToIgnore_ = 0;
    camera_.place(mainBroadcastSpot,
                  taker ? playback_.characters[taker].pose.position : playback_.ball.position);
  } else if (!cameras.empty()) {
    show(pick(cameras));
  }
}

// ---- Replays ----

void CameraCtrlCore::setPlayBackCameraByMatchEvent(MatchState restart, Slot) {
  reset();
  const bool isShootOut = restart == MatchState::PenaltyShootOutKick;
  showUnusedCamera(replayCameras(restart), situation(isShootOut ? targetGoal_ : goalUnderAttack()));
}

void CameraCtrlCore::setNormalPlayBackBroadcast() {
  reset();
  showUnusedCamera(openPlayReplayCameras(), situation(goalUnderAttack()));
}

void CameraCtrlCore::showUnusedCamera(std::span<const CameraShot> cameras, const Situation& now) {
  std::vector<size_t> suitable, unused;
  for (size_t i = 0; i < cameras.size(); ++i)
    if (!cameras[i].isSuitable || cameras[i].isSuitable(now)) suitable.push_back(i);
  std::ranges::copy_if(suitable, std::back_inserter(unused),
                       [&](size_t i) { return std::ranges::find(usedCameras_, i) == usedCameras_.end(); });
  if (unused.empty()) {
    usedCameras_.clear();
    unused = suitable;
  }
  if (unused.empty()) return;
  usedCameras_.push_back(pick(unused));
  show(cameras[usedCameras_.back()], now);
}

void CameraCtrlCore::onBallHitGoalNet() {
  if (broadcastSpot_ == PlayBackGoalView) camera_.isShaking = true;  // the engine shakes its picture
}

// ---- Following the ball ----

CameraMove CameraCtrlCore::moveTo(CameraPose pose, double seconds) const {
  return {camera_.position, pose.position, camera_.lookAt, pose.lookAt, seconds, defaultFieldOfView_};
}

void CameraCtrlCore::panTo(Vec3 point, double seconds) {
  camera_.start({camera_.position, camera_.position, camera_.lookAt, point, seconds, camera_.fieldOfView});
}

double CameraCtrlCore::toRealSeconds(double matchSeconds) const {
  const double speed = host().time.scale * playback_.fastForwardFactor();
  return speed < maxPausedScale ? matchSeconds : matchSeconds / speed;
}

void CameraCtrlCore::onBallActionStart(const BallAction& action) {
  // The camera stays on its shot of the kick-off during the first few ball actions.
  if (!playbackManager_.isPlaybackMatchHighlights() && ballActionsToIgnore_ > 0) {
    --ballActionsToIgnore_;
    return;
  }
  const bool isShortNearTouchline =
      std::abs(action.start.x) > nearTouchlineX && length(action.end - action.start) < minMoveNearTouchline;
  if (!broadcastSpot_ || action.duration() <= minMovementTime + tolerance || isShortNearTouchline) return;

  const double seconds = toRealSeconds(action.duration());
  switch (*broadcastSpot_) {
    case MainSpot:
      if (decisionCamera_) return returnToMainSpot(action);
      return camera_.start(moveTo(situation(goalUnderAttack()).main.following(camera_, action.end), seconds));
    case PlayBackNormal: return panTo(action.end, seconds / 2);
    case PlayBackSpecial: return panTo(action.end, seconds / 3);
    case PlayBackGoalView: return panTo(camera_.lookAt, action.duration());  // stays still
    default: return;
  }
}

void CameraCtrlCore::checkBroadcastSpotSwitch(const BallAction& action) {
  const bool isOver = !camera_.isMoveOpenEnded && camera_.queuedMoves.empty() && camera_.progress() > 1;
  if (isOver && (!broadcastSpot_ || broadcastSpot_ == Special || broadcastSpot_ == BaseLineSpot))
    returnToMainSpot(action);
}

void CameraCtrlCore::returnToMainSpot(const BallAction& action) {
  const MainCamera main = situation(goalUnderAttack()).main;
  const Vec3 ball = playback_.ball.position;
  const CameraPose from = main.at(ball), to = main.at(action.end);
  const double distance = length(action.end - action.start);
  const double seconds = distance > tolerance ? length(ball - action.end) / distance * action.duration() : 1;
  camera_.start({from.position, to.position, from.lookAt, to.lookAt, seconds, defaultFieldOfView_});
  broadcastSpot_ = MainSpot;
  decisionCamera_.reset();
}

// ---- Shots and choices of the player ----

void CameraCtrlCore::onShootViewStart(Vec3 shooter, Vec3 ball) {
  if (playback_.live.inPenaltyShootOut) return;
  decisionCamera_.reset();
  broadcastSpot_ = Special;
  targetGoal_ = goalUnderAttack();
  camera_.startOpenEnded(moveTo(
      viewFromBehind(ball, targetGoal_, distanceOnGround(shooter, targetGoal_), defaultFieldOfView_), 1));
}

void CameraCtrlCore::onShootViewEnd() {
  if (playback_.live.inPenaltyShootOut) return;
  camera_.isMoveOpenEnded = false;
  if (isDemoMatch_) return;
  camera_.start(moveTo({behind(camera_.position, targetGoal_, 20, 10), targetGoal_}, 1));
}

void CameraCtrlCore::onManualOperateViewStart(Vec3 player, const Action& action) {
  targetGoal_ = goalUnderAttack();
  std::vector<Vec3> receivers;
  for (const OfferedActions::Option& pass : action.offer->passList)
    receivers.push_back(playback_.characters[slotOf(OnfieldId{pass.target})].pose.position);
  decisionCamera_ = DecisionCamera(player, targetGoal_, receivers, action.offer->isShootEnabled);
  camera_.startOpenEnded(moveTo(decisionCamera_->pose(), 0.7));
}

void CameraCtrlCore::onFingerRotate(double movement) {
  if (!decisionCamera_) return;
  decisionCamera_->turn(movement);
  camera_.move.toPosition = decisionCamera_->pose().position;
  camera_.move.toLookAt = decisionCamera_->pose().lookAt;
}

void CameraCtrlCore::followBall(const BallAction& action) {
  const Vec3 movement = action.end - action.start;
  camera_.start(moveTo({camera_.position + movement, camera_.lookAt + movement}, action.duration()));
}

void CameraCtrlCore::onManualOperateViewPrepass(const BallAction& action) {
  if (action.duration() > maxIgnoredTouchTime + tolerance) followBall(action);
}

void CameraCtrlCore::onManualOperateViewDribble(const BallAction& action) {
  if (action.duration() <= maxIgnoredTouchTime + tolerance) return;
  if (action.duration() <= minLongDribbleTime + tolerance) return followBall(action);
  camera_.start(moveTo({behind(action.end, targetGoal_, 22, 3), lerp(action.end, targetGoal_, 0.5)},
                       action.duration() / 2));
}

void CameraCtrlCore::onManualOperateViewPass(const BallAction& action) {
  camera_.start(moveTo({camera_.position + action.end - action.start, action.end}, action.duration()));
}

}  // namespace club::match

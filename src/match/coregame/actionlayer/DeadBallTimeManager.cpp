#include "match/coregame/actionlayer/DeadBallTimeManager.h"

namespace club::match {

using namespace playback;

DeadBallTimeManager::DeadBallTimeManager(Playback& screen, std::shared_ptr<MatchInfoModel> info)
    : screen_(screen), info_(std::move(info)), notStartFromBeginning_(info_->notStartFromBeginning()) {}

bool DeadBallTimeManager::inDeadBallTime() const { return !screen_.cutScenes.idle(); }

void DeadBallTimeManager::tryToSkipDeadBallTimeScene(double delay) {
  screen_.cutScenes.restoreNormalMatchInSeconds(delay);
}

void DeadBallTimeManager::onMatchEvent(const KeyFrame& frame, MatchEventType) {
  if (info_->isDemoMatch) return;
  if (frame.matchEvent == MatchEventType::NontimedKickOff) {
    screen_.tell(&MatchListener::onStartTime);
    if (frame.stage != MatchStage::FirstHalf) screen_.tell(&MatchListener::onHalfTime);
  }
  if (frame.matchEvent == MatchEventType::PenaltyShootOutKick && !frame.playerPenaltyShootOutIds.empty())
    screen_.tell(&MatchListener::onPenaltyShootOut);
  if (frame.matchEvent == MatchEventType::GameOver) screen_.tell(&MatchListener::onGameOver);
}

}  // namespace club::match

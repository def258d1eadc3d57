#include "match/overlay/MatchPanel.h"

#include "match/overlay/MatchClock.h"

namespace club::match {

Value MatchPanel::athleteRecordAt(playback::Slot slot) const {
  return match.info->athlete(liveMatch().athleteIdAt(slot));
}

std::string MatchPanel::scoreText(playback::Slot scorer) const {
  const int playerScore = liveMatch().keyFrame.playerScore + scorer.isInPlayerTeam(),
            opponentScore = liveMatch().keyFrame.opponentScore + scorer.isOpponent();
  return std::to_string(playerScore) + " - " + std::to_string(opponentScore);
}

std::string MatchPanel::minute(double time) const {
  return formatTimeForPanel(time - liveMatch().keyFrame.displayTimeOffset);
}

bool MatchPanel::shouldShowGoal(playback::ShootResult result) const {
  return result == playback::ShootResult::Goal && !liveMatch().inPenaltyShootOut && !match.info->isDemoMatch;
}

void MatchPanel::showBriefly(Animator& animator, double duration, std::function<void()> then) {
  show();
  animation_ = run([this, body = animator.sharedThis<Animator>(), duration, then]() -> Task<> {
    co_await body->play("MoveIn");
    co_await seconds(duration);
    co_await body->play("MoveOut");
    hide();
    if (then) then();
  });
}

}  // namespace club::match

#include "match/overlay/MatchPanel.h"

#include "match/overlay/MatchClock.h"

namespace club::match {

Value MatchPanel::athleteRecordAt(playback::Slot slot) const {
  return match.info->athlete(facts().athleteIdAt(slot));
}

std::string MatchPanel::scoreText(playback::Slot scorer) const {
  const int own = facts().last.playerScore + scorer.isInPlayerTeam(),
            theirs = facts().last.opponentScore + scorer.isOpponent();
  return std::to_string(own) + " - " + std::to_string(theirs);
}

std::string MatchPanel::minute(double time) const {
  return formatTimeForPanel(time - facts().last.displayTimeOffset);
}

bool MatchPanel::shouldShowGoal(playback::ShootResult result) const {
  return result == playback::ShootResult::Goal && !facts().inPenaltyShootOut && !match.info->isDemoMatch;
}

void MatchPanel::showFor(Animator& animator, double duration, std::function<void()> then) {
  show();
  animation_ = run([this, body = animator.held<Animator>(), duration, then]() -> Task<> {
    co_await body->play("MoveIn");
    co_await seconds(duration);
    co_await body->play("MoveOut");
    hide();
    if (then) then();
  });
}

}  // namespace club::match

/*
 * Looks up the athlete in a playback slot, and shows a panel for a while before hiding it again.
 */
#include "ui/match/overlay/MatchPanel.h"

namespace club::match {

Value MatchPanel::athleteAt(playback::Slot slot) const { return match.info->athlete(live().athleteAt(slot)); }

void MatchPanel::passBy(Animator& animator, double stay, std::function<void()> then) {
  show();
  // The task goes on after this call returns, so it holds the animator and copies `then`, which
  // runs once the panel is hidden.
  passing_ = run([this, body = animator.held<Animator>(), stay, then]() -> Task<> {
    co_await body->play("MoveIn");
    co_await seconds(stay);
    co_await body->play("MoveOut");
    hide();
    if (then) then();
  });
}

}  // namespace club::match

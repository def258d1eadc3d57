#include "match/coregame/SimulatedMatch.h"

#include <utility>

#include "libs/Json.h"

namespace club::match {

SimulatedMatch::SimulatedMatch(std::shared_ptr<MatchInfoModel> info)
    : simulation(toJson(info->data)), info_(std::move(info)) {}

void SimulatedMatch::onKeyFrame(const playback::KeyFrame& frame) {
  info_->updateLineUp(frame);
  // The display continues the match after a break, so that the player can change the line-up in the break.
  const bool isBreak =
      frame.matchEvent == playback::MatchState::NontimedKickOff && std::exchange(hasKickedOff_, true);
  // A restart needs no answer. The answer would go to the next stoppage, where the simulation may already wait.
  if (!isBreak && frame.matchEvent != playback::MatchState::NormalPlayOn)
    simulation.answer(playback::PromptKind::Stoppage);
}

void SimulatedMatch::onShotPrompt(const playback::Action& action) {
  if (askForShot && action.slot.isInPlayerTeam() && !info_->isReplay()) return askForShot(action);
  simulation.answer(playback::PromptKind::Shot);
}

void SimulatedMatch::onChoicePrompt(const playback::Action& action) {
  if (askForChoice && action.slot.isInPlayerTeam() && !info_->isReplay() && !info_->isAuto())
    return askForChoice(action);
  simulation.answer(playback::PromptKind::Choice);
}

}  // namespace club::match

#include "match/coregame/SimulatedMatch.h"

#include "libs/Json.h"

namespace club::match {

SimulatedMatch::SimulatedMatch(std::shared_ptr<MatchInfoModel> info)
    : simulation(toJson(info->data)), info_(std::move(info)) {}

void SimulatedMatch::onKeyFrame(const playback::KeyFrame& frame) {
  info_->updateLineUp(frame);
  // After a break, the display answers, so that the player can change the line-up in the break. The first kick-off and
  // all restarts need no answer: the answer would go to the next stoppage, where the simulation may already wait.
  if (frame.matchEvent != playback::MatchState::NontimedKickOff &&
      frame.matchEvent != playback::MatchState::NormalPlayOn)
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

#include "match/coregame/SimulatedMatch.h"

#include "libs/Json.h"

namespace club::match {

SimulatedMatch::SimulatedMatch(std::shared_ptr<MatchInfoModel> info)
    : simulation(toJson(info->data)), info_(std::move(info)) {}

void SimulatedMatch::onKeyFrame(const playback::KeyFrame& frame) {
  info_->updateLineUp(frame);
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

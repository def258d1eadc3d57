// Connects a match on screen with the simulator, which waits for the player's decisions.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "match/coregame/MatchRunner.h"
#include "playback/Simulation.h"

namespace club::match {

class SimulatedMatch : public MatchRunner {
 public:
  // Throws emulator::InvalidInput if the match can't be played.
  explicit SimulatedMatch(std::shared_ptr<MatchInfoModel> info);

  playback::Simulation simulation;

  playback::FrameSource& frames() override { return simulation; }
  void answer(playback::PromptKind kind) override { simulation.answer(kind); }
  void answer(const emulator::AimedShot& shot) override { simulation.answer(shot); }
  void answer(const emulator::ManualChoice& choice) override { simulation.answer(choice); }
  void changeTactics(const Value& tactics) override { simulation.changeTactics(tactics); }
  void changeLineUp(const Value& lineUp) override { simulation.changeLineUp(lineUp); }
  Value operations() override { return simulation.operations(); }

  void onKeyFrame(const playback::KeyFrame& frame) override;
  void onShotPrompt(const playback::Action& action) override;
  void onChoicePrompt(const playback::Action& action) override;

 private:
  std::shared_ptr<MatchInfoModel> info_;
};

}  // namespace club::match

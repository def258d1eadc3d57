// The course of a simulated match: the computer plays, and the user has a say in what his own side does.
#pragma once

#include "playback/Course.h"
#include "playback/Simulation.h"
#include "ui/match/MatchInfoModel.h"

namespace club::match {

class SimulatedMatch : public playback::Course {
 public:
  // Throws emulator::InvalidInput for a match that can't be played.
  explicit SimulatedMatch(std::shared_ptr<MatchInfoModel> info);

  playback::Simulation simulation;

  // Panels of the display, which answer the simulation later. Where there is none, the computer decides.
  std::function<void(const playback::Action&)> askForShot, askForChoice;

  void keyFrame(const playback::KeyFrame&) override { simulation.answer(playback::Ask::Stoppage); }
  void shot(const playback::Action& action) override;
  void manualOffer(const playback::Action& action) override;

 private:
  std::shared_ptr<MatchInfoModel> info_;
};

}  // namespace club::match

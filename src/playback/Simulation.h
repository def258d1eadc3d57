// Simulates a match frame by frame, a little ahead of the frame on screen. Logs everything that the player
// does during the match. A stored match repeats the logged operations, so its result is the same at any
// display speed.
//
//   Simulation match(record);  // throws emulator::InvalidInput if the match can't be played
//   for (MatchFrame& frame : match.advance(shownTime)) ...
//   match.answer(Ask::Stoppage);
#pragma once

#include <memory>
#include <string>

#include "emulator/state/MatchRecord.h"
#include "playback/MatchFrame.h"

namespace club::playback {

class Simulation : public FrameSource {
 public:
  explicit Simulation(const std::string& record);  // the match's description as JSON text
  ~Simulation() override;

  std::vector<MatchFrame> advance(double shownTime) override;

  // These functions answer the prompt for which the match is waiting. Answers to other prompts have no
  // effect. The first function lets the computer decide.
  void answer(Ask what);
  void answer(const emulator::TouchShot& shot);
  void answer(const emulator::ManualChoice& choice);

  // These functions change the player's team. Tactics apply from the next computed frame, and the latest
  // formation applies from the next stoppage. In a stored match, only the stored operations apply.
  void changeTactics(const Value& tactics);
  void changeLineUp(const Value& formation);

  bool isOver() const;       // true if all frames have been computed
  Value operations() const;  // the player's operations so far: `{frame number: operation}`

 private:
  struct Run;
  std::unique_ptr<Run> run_;
};

}  // namespace club::playback

// Simulates a match a few seconds ahead of the display. Logs the player's decisions, so that the same match
// can be simulated again later.
//
//   Simulation match(record);  // throws emulator::InvalidInput if the match can't be played
//   for (MatchFrame& frame : match.advance(shownTime)) ...
//   match.answer(PromptKind::Stoppage);
#pragma once

#include <memory>
#include <string>

#include "emulator/state/MatchRecord.h"
#include "playback/MatchFrame.h"

namespace club::playback {

class Simulation : public FrameSource {
 public:
  explicit Simulation(const std::string& matchSetup);  // the match record as JSON text
  ~Simulation() override;

  std::vector<MatchFrame> advance(double shownTime) override;

  // Answers the oldest open prompt. Answers of the wrong kind are ignored.
  void answer(PromptKind kind);  // without a decision by the player
  void answer(const emulator::AimedShot& shot);
  void answer(const emulator::ManualChoice& choice);

  void changeTactics(const Value& tactics);
  void changeLineUp(const Value& lineUp);  // takes effect at the next stoppage

  bool isOver() const;  // true if all frames have been computed
  // Returns the player's decisions: `{frame number: decision}`. If a change still waits, simulates the match until the
  // change has taken effect. The display misses these frames, so call this only after the match.
  Value operations();

 private:
  struct Run;
  std::unique_ptr<Run> run_;
};

}  // namespace club::playback

// One simulated match, frame by frame, a little ahead of what is shown. All that the user does goes through
// its log, and a stored match reads the same log: so it comes out the same, however fast the display is.
//
//   Simulation match(record);  // throws emulator::InvalidInput for one that can't be played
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
  explicit Simulation(const std::string& record);  // JSON text of the match description
  ~Simulation() override;

  std::vector<MatchFrame> advance(double shownTime) override;

  // The match goes on when what it asks first was answered; any other answer does nothing. The plain one lets
  // the computer decide.
  void answer(Ask what);
  void answer(const emulator::TouchShot& shot);
  void answer(const emulator::ManualChoice& choice);

  // What the user changes. In a stored match these do nothing, as the answers. Tactics count from the next
  // frame that is computed, the last formation record from the next stoppage.
  void changeTactics(const Value& tactics);
  void changeLineUp(const Value& formation);

  bool isOver() const;       // all is computed
  Value operations() const;  // the log so far: operations by frame number

 private:
  struct Run;
  std::unique_ptr<Run> run_;
};

}  // namespace club::playback

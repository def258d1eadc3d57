// One simulated match, frame by frame, a little ahead of what is shown. All that the user does goes through
// its log, and a stored match reads the same log: so it comes out the same, however fast the display is.
//
//   Simulation match(record);                     // throws emulator::InvalidInput for one that can't be
//   played for (MatchFrame& frame : match.advance(shown)) ... match.answer(Ask::Stoppage);
#pragma once

#include <memory>
#include <string>

#include "playback/MatchFrame.h"

namespace club::playback {

class Simulation : public FrameSource {
 public:
  explicit Simulation(const std::string& record);  // JSON, as `MatchInfoModel` gives it
  ~Simulation() override;

  std::vector<MatchFrame> advance(double shownTime) override;

  // What the user changes, as JSON. In a stored match these do nothing.
  void tactics(const std::string& json);  // counts from the next frame that is computed
  void lineUp(const std::string& json);   // from the next stoppage on; the last one counts
  // Lets the match go on. One that doesn't fit what is asked does nothing. Without JSON the computer decides.
  void answer(Ask what, const std::string& json = {});

  bool isReplay() const;
  bool isOver() const;
  std::string operationJson() const;  // the log so far: frame number to operation

 private:
  struct Run;
  std::unique_ptr<Run> run_;
};

}  // namespace club::playback

// Shows cut scenes while the ball is dead, and tells when a break, a shoot-out or the result may show.
#pragma once

#include "playback/Playback.h"
#include "ui/match/MatchInfoModel.h"

namespace club::match {

class DeadBallTimeManager : public playback::MatchListener {
 public:
  DeadBallTimeManager(playback::Playback& screen, std::shared_ptr<MatchInfoModel> info);

  bool inDeadBallTime() const;
  void tryToSkipDeadBallTimeScene(double delay = 0.5);  // if it may be skipped
  void setSkipMatchOpening() { notStartFromBeginning_ = true; }

  // ---- What the playback tells ----

  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchEventType previous) override;

 private:
  playback::Playback& screen_;
  std::shared_ptr<MatchInfoModel> info_;
  bool notStartFromBeginning_ = false;
};

}  // namespace club::match

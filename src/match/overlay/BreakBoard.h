// A board that lies over the match while it stands still. After five seconds, or when the player touches its
// button, the board goes and the match goes on.
//
//   struct HalfTime final : BreakBoard {
//     explicit HalfTime(MatchScene& scene) : BreakBoard(scene, 0.4) {}
//     void onHalfTime() override {
//       ...
//       open();
//     }
//   };
#pragma once

#include "match/overlay/MatchPanel.h"

namespace club::match {

class BreakBoard : public MatchPanel {
 public:
  BreakBoard(MatchScene& scene, double slideSeconds);
  Ui<VmButton> continueBtn{this, "continueBtn"};
  Ui<Animator> animator;

 protected:
  void open();
  virtual void showCountdown(int /*seconds*/) {}

 private:
  TaskHandle countdown_;
  Task<> countDown(Deferred<bool> over);
  Task<> closeAfter(Deferred<bool> over);
};

}  // namespace club::match

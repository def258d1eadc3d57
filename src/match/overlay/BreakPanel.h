// Base class for panels that pause the match for a few seconds
//
//   struct HalfTime final : BreakPanel {
//     explicit HalfTime(MatchScene& scene) : BreakPanel(scene, 0.4) {}
//     void onHalfTime() override {
//       ...
//       open();
//     }
//   };
#pragma once

#include "match/overlay/MatchPanel.h"

namespace club::match {

class BreakPanel : public MatchPanel {
 public:
  BreakPanel(MatchScene& scene, double slideSeconds);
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

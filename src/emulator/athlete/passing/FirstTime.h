// What an athlete does with a pass at the first touch: he shoots, crosses or passes it on.
#pragma once

#include "emulator/state/BallTask.h"

namespace emulator {

struct Athlete;

// The ball as it comes.
struct Incoming {
  PassTask& pass;
  PassType flight;
  bool isLeadPass, isInterception;
  double inAngle;  // where it comes from, as the catcher looks

  bool isHigh() const { return flight == PassType::High; }
  bool isThroughBall() const { return pass.skillName == SkillId::ThroughBall; }
};

// Stores the clip with the ball's pass, and how he takes it with him. False when he had better catch it.
bool playFirstTime(Athlete& catcher, const Incoming& ball);

}  // namespace emulator

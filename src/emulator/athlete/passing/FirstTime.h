// Decides whether an athlete plays an incoming pass with his first touch: he can shoot, cross or pass.
#pragma once

#include "emulator/state/BallTask.h"

namespace emulator {

struct Athlete;

// The incoming ball
struct IncomingBall {
  PassTask& pass;
  PassType flight;
  bool isLeadPass, isInterception;
  double inAngle;  // direction from which the ball comes, relative to the receiver

  bool isHigh() const { return flight == PassType::High; }
  bool isThroughBall() const { return pass.skillName == SkillId::ThroughBall; }
};

// Decides how the athlete plays the ball, and stores the clip with the pass. Returns false if he should
// control the ball first.
bool tryFirstTimePlay(Athlete& catcher, const IncomingBall& ball);

}  // namespace emulator

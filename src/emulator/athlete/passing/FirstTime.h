#pragma once

#include "emulator/state/BallTask.h"

namespace emulator {

struct Athlete;

struct IncomingBall {
  PassTask& pass;
  PassType flight;
  bool isLeadPass, isInterception;
  double inAngle;

  bool isHigh() const { return flight == PassType::High; }
  bool isThroughBall() const { return pass.skillName == SkillId::ThroughBall; }
};

// Selects a one-touch shot or pass, and stores its clip in `ball.pass`. Returns false if the athlete should
// control the ball first.
bool tryFirstTimePlay(Athlete& catcher, const IncomingBall& ball);

}  // namespace emulator

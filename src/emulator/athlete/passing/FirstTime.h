// Shots and passes with the first touch of the ball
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

// Stores the selected clip in `ball.pass`.
bool chooseFirstTimePlay(Athlete& catcher, const IncomingBall& ball);

}  // namespace emulator

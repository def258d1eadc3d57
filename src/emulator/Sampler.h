// Runs a match and reports each frame to callbacks.
#pragma once

#include <memory>
#include <optional>

#include "emulator/state/Match.h"

namespace emulator {

struct SamplerCallbacks {
  virtual ~SamplerCallbacks() = default;

  virtual bool needStopCallback() { return false; }
  virtual void sleepCallback() {}
  virtual void operationCallback(Match&) {}

  // `isFirstPlayFrame` is true in the first frame of open play after a stoppage.
  virtual void outputMovementFrameCallback(const Match&, bool /*isFirstPlayFrame*/) {}
  virtual void outputMatchKeyFrameCallback(Match&) {}
  virtual void outputPenaltyShootOutSequenceCallback(const Match&) {}
  virtual void outputDeployedEventCallback(double /*time*/) {}
  virtual void outputBallFrameCallback(double /*time*/, const Ball&, bool /*isFirstPlayFrame*/) {}
  virtual void outputPlayerCoachSkillFrameCallback(const Match&, const Team&) {}
  virtual void outputOpponentCoachSkillFrameCallback(const Match&, const Team&) {}
  virtual void outputPlayerTeamFrameCallback(const Match&, const Team&) {}
  virtual void outputOpponentTeamFrameCallback(const Match&, const Team&) {}
  virtual void outputPlayerKeyFrameCallback(const Athlete&, double /*time*/, bool /*isFirstPlayFrame*/) {}
  virtual void outputOpponentKeyFrameCallback(const Athlete&, double /*time*/, bool /*isFirstPlayFrame*/) {}
  virtual void outputAthleteEffectCallback(double /*time*/, const Athlete&) {}
  virtual void outputAthleteSkillCallback(double /*time*/, const Athlete&) {}
  virtual void outputAthleteBuffCallback(double /*time*/, const Athlete&) {}

  // Apply the user's decision here or in the next `operationCallback`.
  virtual void pauseOnManualOperateCallback(Match&, const Athlete&) {}
  virtual void pauseOnPreShootCallback(Match&, const Athlete&) {}
  virtual void outputLatestTimeCallback(double /*time*/) {}
  virtual void pauseCallback(Match&) {}
};

class Sampler {
 public:
  Sampler(SamplerCallbacks& callbacks, const Initializer& initializer);

  void main();
  bool step();  // computes one frame; returns false after the last frame
  Match& match() { return *match_; }

 private:
  void outputFrame();
  void outputNewState(bool isFirstPlayFrame);
  void outputTeamEvents();
  void outputAthlete(const Athlete& athlete, bool isFirstPlayFrame);
  void pauseIfInputNeeded();

  SamplerCallbacks& callbacks_;
  std::unique_ptr<Match> match_;
  std::optional<MatchState> lastState_;
};

}  // namespace emulator

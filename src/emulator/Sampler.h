// Drives one match from kick-off to the final whistle and hands every frame to the host.
#pragma once

#include <memory>
#include <optional>

#include "emulator/state/Match.h"

namespace emulator {

// The host implements what it needs. `firstPlayFrame` is true in the first frame of a spell of open play.
// Each call returns only when its work is done; the pauses return after the user's answer was applied to the
// match.
struct SamplerCallbacks {
  virtual ~SamplerCallbacks() = default;

  virtual bool needStopCallback() { return false; }
  virtual void sleepCallback() {}
  virtual void operationCallback(Match&) {}

  virtual void outputMovementFrameCallback(const Match&, bool /*firstPlayFrame*/) {}
  virtual void outputMatchKeyFrameCallback(Match&) {}  // may clear the player's side's `isDeployed`
  virtual void outputPenaltyShootOutSequenceCallBack(const Match&) {}
  virtual void outputDeployedEventCallback(double /*time*/) {}
  virtual void outputBallFrameCallback(double /*time*/, const Ball&, bool /*firstPlayFrame*/) {}
  virtual void outputPlayerCoachSkillFrameCallback(const Match&, const Team&) {}
  virtual void outputOpponentCoachSkillFrameCallback(const Match&, const Team&) {}
  virtual void outputPlayerTeamFrameCallback(const Match&, const Team&) {}
  virtual void outputOpponentTeamFrameCallback(const Match&, const Team&) {}
  virtual void outputPlayerKeyFrameCallback(const Athlete&, double /*time*/, bool /*firstPlayFrame*/) {}
  virtual void outputOpponentKeyFrameCallback(const Athlete&, double /*time*/, bool /*firstPlayFrame*/) {}
  virtual void outputAthleteEffectCallback(double /*time*/, const Athlete&) {}
  virtual void outputAthleteSkillCallback(double /*time*/, const Athlete&) {}
  virtual void outputAthleteBuffCallback(double /*time*/, const Athlete&) {}
  virtual void outputDebugInfoCallback(double /*time*/, const Athlete&) {}  // nothing sends any yet

  virtual void pauseOnManualOperateCallback(Match&, const Athlete&) {}
  virtual void pauseOnPreShootCallback(Match&, const Athlete&) {}
  virtual void outputLatestTimeCallback(double /*time*/) {}
  virtual void pauseCallback(Match&) {}
};

class Sampler {
 public:
  Sampler(SamplerCallbacks& callbacks, const Initializer& initializer);

  void main();  // runs until the match is over or the host asks to stop
  bool step();  // one frame, for a host that keeps its own time; false after the last one
  Match& match() { return *match_; }

 private:
  void outputFrame();
  void outputNewState(bool firstPlayFrame);
  void outputTeams();
  void outputAthlete(const Athlete& athlete, bool firstPlayFrame);
  void pauseForUser();

  SamplerCallbacks& callbacks_;
  std::unique_ptr<Match> match_;
  std::optional<MatchState> lastState_;  // none before the first frame
};

}  // namespace emulator

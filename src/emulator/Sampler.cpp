#include "emulator/Sampler.h"

#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/skills/Buffs.h"

namespace emulator {
namespace {

constexpr Time preparationTime = 0.2_s;  // until the first kick-off

bool isAtKeyFrame(const Athlete& athlete) {
  const QueuedClip* clip = athlete.clips.currentClip();
  const auto* shot = std::get_if<ShootAction>(&athlete.outputs.action);
  return (clip && clip->startTime == now(athlete)) || athlete.outputs.is<output::ManualOperate>() ||
         (shot && !shot->isBeingPrepared);
}

}  // namespace

Sampler::Sampler(SamplerCallbacks& callbacks, const Initializer& initializer)
    : callbacks_(callbacks), match_(makeMatch(initializer)) {}

void Sampler::main() {
  while (!callbacks_.needStopCallback()) {
    callbacks_.sleepCallback();
    if (!step()) return;
  }
}

bool Sampler::step() {
  callbacks_.operationCallback(*match_);
  nextKeyFrame(*match_);
  outputFrame();
  return match_->state != MatchState::GameOver;
}

void Sampler::outputFrame() {
  Match& match = *match_;
  const double time = seconds(match.currentTime);
  const MatchState state = match.state;
  const bool isNewState = lastState_ != state;
  const bool isFirstPlayFrame = isNewState && state == MatchState::NormalPlayOn;
  lastState_ = state;

  callbacks_.outputMovementFrameCallback(match, isFirstPlayFrame);
  if (isNewState) outputNewState(isFirstPlayFrame);
  if (match.playerTeam.isDeployed) {
    callbacks_.outputDeployedEventCallback(time);
    match.playerTeam.isDeployed = false;
  }
  if (match.ball.output != BallOutput::Silent || match.ball.nextOutput != BallOutput::Silent) {
    callbacks_.outputBallFrameCallback(time, match.ball, isFirstPlayFrame);
  }
  outputTeamEvents();
  for (const Team* team : {&match.playerTeam, &match.opponentTeam}) {
    for (const Athlete* athlete : team->athletes) outputAthlete(*athlete, isFirstPlayFrame);
  }

  pauseIfInputNeeded();
  callbacks_.outputLatestTimeCallback(time);
  if (match.currentTime > preparationTime && state != MatchState::NormalPlayOn) {
    note(match, "Emulator will be paused for %s", stateName(state));
    callbacks_.pauseCallback(match);
  }
}

void Sampler::outputNewState(bool isFirstPlayFrame) {
  Match& match = *match_;
  callbacks_.outputMatchKeyFrameCallback(match);
  // The ball is reported in every new state, but its event counts only in open play.
  BallOutput& output = match.ball.output;
  if (!isFirstPlayFrame || output == BallOutput::Silent) output = BallOutput::None;
  if (match.state == MatchState::PenaltyShootOutKick && match.attackTeam->shootOutAttempts == 1 &&
      match.defenseTeam->shootOutAttempts == 0) {
    callbacks_.outputPenaltyShootOutSequenceCallback(match);
  }
}

void Sampler::outputTeamEvents() {
  const Match& match = *match_;
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  if (player.lastCoachSkillId != TalentId::None)
    callbacks_.outputPlayerCoachSkillFrameCallback(match, player);
  if (opponent.lastCoachSkillId != TalentId::None)
    callbacks_.outputOpponentCoachSkillFrameCallback(match, opponent);
  if (player.outputIsManualOperateEnded) callbacks_.outputPlayerTeamFrameCallback(match, player);
  if (opponent.outputIsManualOperateEnded) callbacks_.outputOpponentTeamFrameCallback(match, opponent);
}

void Sampler::outputAthlete(const Athlete& athlete, bool isFirstPlayFrame) {
  const double time = seconds(now(athlete));
  const AthleteOutputs& outputs = athlete.outputs;
  if (isAtKeyFrame(athlete)) {
    if (athlete.team->isPlayerTeam) {
      callbacks_.outputPlayerKeyFrameCallback(athlete, time, isFirstPlayFrame);
    } else {
      callbacks_.outputOpponentKeyFrameCallback(athlete, time, isFirstPlayFrame);
    }
  }
  if (outputs.interceptRate || outputs.stealRate || outputs.influenceRate || outputs.saveRate) {
    callbacks_.outputAthleteEffectCallback(time, athlete);
  }
  if (!outputs.skills.empty()) callbacks_.outputAthleteSkillCallback(time, athlete);
  if (haveBuffsChanged(athlete)) callbacks_.outputAthleteBuffCallback(time, athlete);
}

// Only the athlete with the ball can need input, so at most one is found.
void Sampler::pauseIfInputNeeded() {
  const Athlete *shooter = nullptr, *decidingAthlete = nullptr;
  for (const Team* team : {&match_->playerTeam, &match_->opponentTeam}) {
    for (const Athlete* athlete : team->athletes) {
      if (athlete->outputs.is<output::ShootPause>()) shooter = athlete;
      if (athlete->outputs.is<output::ManualOperate>()) decidingAthlete = athlete;
    }
  }
  if (decidingAthlete) callbacks_.pauseOnManualOperateCallback(*match_, *decidingAthlete);
  if (shooter) callbacks_.pauseOnPreShootCallback(*match_, *shooter);
}

}  // namespace emulator

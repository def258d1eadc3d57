// Reduces a match's output to one number, so that matches can be compared.
#pragma once

#include <bit>
#include <cstdint>

#include "emulator/Sampler.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {

class MatchDigest : public SamplerCallbacks {
 public:
  std::uint64_t value = 0xcbf29ce484222325;  // a hash similar to FNV-1a

  void outputMovementFrameCallback(const Match& match, bool isFirstPlayFrame) override {
    add(match.frameCount, isFirstPlayFrame, int(match.state), int(match.stage));
    for (const Team* team : {&match.playerTeam, &match.opponentTeam}) {
      for (const Athlete* athlete : team->athletes) {
        add(athlete->id, athlete->position, athlete->bodyDirection, int(athlete->moveStatus));
      }
    }
  }
  void outputMatchKeyFrameCallback(Match& match) override {
    add(seconds(match.displayTimeOffset), match.foulOnfieldId, match.validKey);
    for (const Team* team : {&match.playerTeam, &match.opponentTeam}) {
      add(team->score, team->shootOutScore, team->stats.passTimes, getPossession(*team), getPassing(*team));
    }
  }
  void outputPenaltyShootOutSequenceCallback(const Match&) override { add(-1); }
  void outputDeployedEventCallback(double time) override { add(-2, time); }
  void outputBallFrameCallback(double time, const Ball& ball, bool) override {
    add(time, int(ball.output), ball.position, ball.height, ball.flight.startSpeed, int(ball.nextOutput),
        ball.nextPosition);
  }
  void outputPlayerCoachSkillFrameCallback(const Match&, const Team& team) override {
    add(-3, int(team.lastCoachSkillId));
  }
  void outputOpponentCoachSkillFrameCallback(const Match&, const Team& team) override {
    add(-4, int(team.lastCoachSkillId));
  }
  void outputPlayerTeamFrameCallback(const Match&, const Team&) override { add(-5); }
  void outputOpponentTeamFrameCallback(const Match&, const Team&) override { add(-6); }
  void outputPlayerKeyFrameCallback(const Athlete& athlete, double, bool) override { addAction(athlete); }
  void outputOpponentKeyFrameCallback(const Athlete& athlete, double, bool) override { addAction(athlete); }
  void outputAthleteEffectCallback(double, const Athlete& athlete) override {
    const AthleteOutputs& outputs = athlete.outputs;
    for (const auto& rate :
         {outputs.interceptRate, outputs.stealRate, outputs.influenceRate, outputs.saveRate}) {
      add(rate.value_or(-1));
    }
  }
  void outputAthleteSkillCallback(double, const Athlete& athlete) override {
    for (const SkillCast& cast : athlete.outputs.skills) {
      // Unlike its number, a skill's text id stays the same when new skills are added.
      for (const char letter : skillIdText(cast.id)) add(letter);
      add(int(cast.target), int(cast.parameter1));
    }
  }
  void outputAthleteBuffCallback(double, const Athlete& athlete) override {
    for (const Buff& buff : athlete.skill.buffs) add(int(buff.id), buff.strength, buff.isOver);
  }
  void outputLatestTimeCallback(double time) override { add(time); }

 private:
  void addAction(const Athlete& athlete) {
    const QueuedClip* clip = athlete.clips.currentClip();
    add(athlete.id, clip ? int(clip->clip->id) : -1, int(athlete.outputs.action.index()));
    if (const auto* pass = std::get_if<output::Pass>(&athlete.outputs.action)) {
      add(pass->targetPosition, seconds(pass->duration), pass->successProbability);
    }
    if (const auto* shot = std::get_if<ShootAction>(&athlete.outputs.action)) {
      add(shot->targetPosition, shot->goalProbability, shot->flyDuration, int(shot->shootResult));
    }
  }

  template <class... Values>
  void add(const Values&... values) {
    (addValue(values), ...);
  }
  void addValue(Vec2 point) { add(point.x, point.y); }
  void addValue(double number) {
    value = (value ^ std::bit_cast<std::uint64_t>(number)) * 0x100000001b3;
    value ^= value >> 32;
  }
};

}  // namespace emulator

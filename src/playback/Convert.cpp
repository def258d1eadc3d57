#include "playback/Convert.h"

#include "emulator/athlete/Core.h"
#include "emulator/libs/Time.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/team/TeamSkills.h"

namespace club::playback {
namespace {

using emulator::seconds;

constexpr double restingHeight = 0.11;  // in metres; the simulator uses 0 for a ball on the grass

std::string skillIdOf(emulator::SkillId skill) {
  return skill == emulator::SkillId::None ? "" : std::string(emulator::skillIdText(skill));
}

AthleteId idOf(const emulator::Athlete* athlete) { return {athlete ? athlete->id : 0}; }

std::vector<AthleteId> shootOutTakers(const emulator::Team& team) {
  std::vector<AthleteId> kickers;
  for (const emulator::Athlete* athlete : team.rankedPenaltyShootOutAthletes)
    kickers.push_back(idOf(athlete));
  return kickers;
}

double yawOf(emulator::Vec2 direction) { return yawToward(toVec3(direction)); }

// ---- Statistics ----

Value reasonOf(emulator::FrozenType setPiece) {
  if (setPiece == emulator::FrozenType::CenterDirectFreeKick) return "CenterDirectFreeKick";
  if (setPiece == emulator::FrozenType::PenaltyKick) return "PenaltyKick";
  return {};
}

Value goalOf(const emulator::GoalEvent& event) {
  Value goal = {{"type", "Goal"},
                {"time", event.time},
                {"striker", event.striker->id},
                {"strikerPos", emulator::number(event.strikerPos)},
                {"reason", reasonOf(event.reason)}};
  if (event.skill != emulator::SkillId::None) goal.set("skill", emulator::skillName(event.skill));
  if (!event.touch.empty()) goal.set("touch", event.touch);
  if (event.assister) {
    goal.set("assister", event.assister->id);
    goal.set("assisterPos", emulator::number(event.assisterPos));
  }
  return goal;
}

// ---- Actions ----

// A receiver who is just onside often crosses the line before the ball is kicked.
bool mayBeOffside(const emulator::Athlete& passer, const emulator::Athlete& receiver) {
  constexpr double margin = 1;  // in metres
  const emulator::Team& team = *passer.team;
  return team.depth(receiver.position) > team.depth(passer.position) &&
         getDistanceYToOffsideLine(receiver, receiver.position) < margin;
}

// Sets the type and the details of an action.
struct Details {
  const emulator::Athlete& athlete;
  Action& action;

  void operator()(std::monostate) const { action.type = ActionType::Move; }
  void operator()(const emulator::output::Catch&) const {
    action.type = ActionType::Catch;
    const emulator::Ball& ball = athlete.match->ball;
    action.pass = Pass{.targetAthlete = action.slot,
                       .startPosition = toVec3(ball.flight.startPosition),
                       .targetPosition = toVec3(ball.flight.targetPosition),
                       .isHigh = ball.flight.type == emulator::PassType::High};
  }
  void operator()(const emulator::output::Intercept&) const { action.type = ActionType::Intercept; }
  void operator()(const emulator::output::Steal&) const { action.type = ActionType::Steal; }
  void operator()(const emulator::output::Foul&) const { action.type = ActionType::Move; }
  void operator()(const emulator::output::ShootPause&) const { action.type = ActionType::Shoot; }
  void operator()(const emulator::output::ManualOperate&) const {
    action.type = ActionType::ManualOperate;
    const emulator::OfferedActions& options = athlete.manual.offer;
    OfferedActions offer{.isShootEnabled = options.isShootEnabled,
                         .shootEnabledSkillId = skillIdOf(options.longShotSkill),
                         .manualOperateTimes = options.manualOperateTimes};
    for (const auto& option : options.passList) {
      offer.passList.push_back({.target = option.onfieldId,
                                .targetPosition = toVec3(option.pass.targetPosition),
                                .successProbability = option.successProbability,
                                .mayBeOffside = mayBeOffside(athlete, *option.pass.targetAthlete),
                                .isHigh = option.pass.type == emulator::PassType::High,
                                .skillId = skillIdOf(option.skill)});
    }
    for (const auto& option : options.dribbleList) {
      offer.dribbleList.push_back({.target = option.index,
                                   .targetPosition = toVec3(option.targetPosition),
                                   .successProbability = option.successProbability,
                                   .skillId = skillIdOf(option.skill)});
    }
    action.offer = std::move(offer);
  }
  void operator()(const emulator::output::Save& save) const {
    action.type = ActionType::Save;
    action.save = Save{.savePosition = toVec3(save.savePosition, save.savePositionHeight),
                       .shootResult = save.shootResult,
                       .ikGoal = action.clip ? action.clip->saveIK : 0};
  }
  void operator()(const emulator::output::Dribble& dribble) const {
    action.type = ActionType::Dribble;
    action.dribble = Dribble{.successProbability = dribble.successProbability,
                             .stealAthlete = slotOf(dribble.stealAthlete),
                             .foulAthlete = slotOf(dribble.foulAthlete)};
  }
  void operator()(const emulator::output::Pass& pass) const {
    action.type = ActionType::Pass;
    action.pass = Pass{.targetAthlete = slotOf(pass.targetAthlete),
                       .startPosition = positionOf(athlete.match->ball),
                       .targetPosition = toVec3(pass.targetPosition),
                       .isHigh = pass.type == emulator::PassType::High,
                       .bodyPart = pass.passBodyPartType,
                       .isShowingBallEffect = pass.isShowingBallEffect,
                       .successProbability = pass.successProbability,
                       .interceptAthlete = slotOf(pass.interceptAthlete)};
  }
  void operator()(const emulator::ShootAction& shot) const {
    action.type = shot.isBeingPrepared ? ActionType::Shoot : ActionType::PostShoot;
    const auto* assessedShot = athlete.decision.chosen<emulator::ShootAction>();
    action.shot = makeShot(athlete, shot.isBeingPrepared && assessedShot ? *assessedShot : shot);
  }
};

}  // namespace

Slot slotOf(const emulator::Athlete* athlete) { return {athlete ? athlete->onfieldId - 1 : -1}; }

Pose poseOf(const emulator::Athlete& athlete) {
  return {toVec3(athlete.position), yawOf(athlete.bodyDirection)};
}

Vec3 positionOf(const emulator::Ball& ball) {
  return toVec3(ball.position, ball.height > 0 ? ball.height : restingHeight);
}

// ---- Key frames ----

KeyFrame makeKeyFrame(const emulator::Match& match) {
  const emulator::Team &player = match.playerTeam, &opponent = match.opponentTeam;
  KeyFrame frame{.time = seconds(match.currentTime),
                 .matchEvent = match.state,
                 .stage = match.stage,
                 .displayTimeOffset = seconds(match.displayTimeOffset),
                 .stoppageTime = seconds(match.displayStoppageTime),
                 .playerScore = player.score,
                 .opponentScore = opponent.score,
                 .goalAthleteId = idOf(match.ball.lastTouchAthlete),
                 .breakReason = match.breakReason,
                 .foulAthlete = slotOf(OnfieldId{match.foulOnfieldId}),
                 .isPlayerOnNorth = player.sign == 1,
                 .isDeployed = player.isDeployed,
                 .ballPosition = positionOf(match.ball),
                 .penaltyShootOutRound = match.attackTeam->shootOutAttempts,
                 .playerShootOutScore = player.shootOutScore,
                 .opponentShootOutScore = opponent.shootOutScore,
                 .playerPenaltyShootOutIds = shootOutTakers(player),
                 .opponentPenaltyShootOutIds = shootOutTakers(opponent),
                 .playerStats = statisticsOf(player),
                 .opponentStats = statisticsOf(opponent)};
  std::size_t firstKick = 0;
  for (const emulator::Team* team : {&player, &opponent}) {
    for (const emulator::Athlete* athlete : team->athletes)
      frame.toAthleteId[slotOf(athlete)] = idOf(athlete);
    for (std::size_t i = 0; i < team->penaltyShootOutResultsQueue.size(); ++i)
      frame.penaltyShootOutScore[firstKick + i] = team->penaltyShootOutResultsQueue[i];
    firstKick += frame.penaltyShootOutScore.size() / 2;
  }
  if (match.state == emulator::MatchState::GameOver) frame.hashKey = match.validKey;
  return frame;
}

Value statisticsOf(const emulator::Team& team) {
  const emulator::TeamStatistics& stats = team.stats;
  Value goals = Value::list();
  for (const emulator::GoalEvent& event : team.event) goals.push(goalOf(event));
  return {{"score", team.score},
          {"shootTimes", stats.shootTimes},
          {"shootOnGoalTimes", stats.shootOnGoalTimes},
          {"interceptTimes", stats.interceptTimes},
          {"stealTimes", stats.stealTimes},
          {"foulTimes", stats.foulTimes},
          {"passTimes", stats.passTimes},
          {"cornerTimes", stats.cornerTimes},
          {"offsideTimes", stats.offsideTimes},
          {"possession", getPossession(team)},
          {"passing", getPassing(team)},
          {"penaltyScore", team.shootOutScore},
          {"event", goals}};
}

// ---- Actions of athletes ----

Action makeAction(const emulator::Athlete& athlete) {
  Action action{.slot = slotOf(&athlete), .time = seconds(now(athlete)), .start = poseOf(athlete)};
  if (const emulator::QueuedClip* entry = athlete.clips.currentClip()) {
    const emulator::Clip& clip = *entry->clip;
    action.clip = &clip;
    action.clipOffset = seconds(now(athlete) - entry->startTime);
    action.isWithBallAction = entry->hasBall && clip.hasBallTouch();
    if (action.isWithBallAction) {
      action.firstTouch = seconds(clip.firstTouch) - action.clipOffset;
      action.lastTouch = seconds(clip.lastTouch) - action.clipOffset;
    }
  }
  std::visit(Details{athlete, action}, athlete.outputs.action);
  return action;
}

Shot makeShot(const emulator::Athlete& shooter, const emulator::ShootAction& shot) {
  return {.shooter = slotOf(&shooter),
          .startPosition = toVec3(shot.startPosition),
          .targetPosition = toVec3(shot.targetPosition, shot.targetPositionHeight.value_or(0)),
          .controlPosition = toVec3(shot.controlPosition),
          .flyDuration = shot.flyDuration,
          .shootAbility = shot.shootAbility,
          .goalProbability = shot.goalProbability,
          .shootResult = shot.shootResult,
          .shootAnimationType = shot.shootAnimationType,
          .skillId = skillIdOf(shot.skill)};
}

void addTouches(std::vector<BallTouch>& touches, const emulator::Ball& ball) {
  const double time = seconds(ball.match->currentTime);
  const Slot owner = slotOf(ball.outputOwner);
  if (ball.output != emulator::BallOutput::Silent) {
    touches.push_back({.time = time,
                       .position = positionOf(ball),
                       .kind = ball.output,
                       .curveType = ball.outputAnimation ? ball.outputAnimation->curveType : 0,
                       .owner = owner});
  }
  if (ball.nextOutput != emulator::BallOutput::Silent) {
    touches.push_back(
        {.time = time + seconds(1),
         .position = toVec3(ball.nextPosition, ball.nextHeight > 0 ? ball.nextHeight : restingHeight),
         .kind = ball.nextOutput,
         .owner = owner});
  }
}

// ---- Effects, skills and the ball ----

DefenceSuccessRates defenceSuccessRates(const emulator::Athlete& athlete) {
  const emulator::AthleteOutputs& outputs = athlete.outputs;
  return {.slot = slotOf(&athlete),
          .interceptRate = outputs.interceptRate.value_or(0),
          .stealRate = outputs.stealRate.value_or(0),
          .influenceRate = outputs.influenceRate.value_or(0),
          .saveRate = outputs.saveRate.value_or(0)};
}

void addSkillCasts(std::vector<SkillCast>& skills, const emulator::Athlete& athlete) {
  for (const emulator::SkillCast& cast : athlete.outputs.skills) {
    skills.push_back({.slot = slotOf(&athlete),
                      .skillId = skillIdOf(cast.id),
                      .target = {cast.target > 0 ? cast.target : -1},  // 0 means no target
                      .parameter1 = static_cast<double>(cast.parameter1)});
  }
}

void addBuffChanges(std::vector<BuffChange>& buffs, const emulator::Athlete& athlete) {
  const int frame = athlete.match->frameCount;
  for (const bool hasEnded : {false, true}) {
    for (const emulator::Buff& buff : athlete.skill.buffs) {
      if (hasEnded ? !emulator::endsInFrame(buff, frame) : !emulator::startsInFrame(buff, frame)) continue;
      buffs.push_back({.buffId = static_cast<int>(buff.id),
                       .athleteId = {athlete.id},
                       .onfieldId = {athlete.onfieldId},
                       .skillId = skillIdOf(buff.skill),
                       .markedSkillId = skillIdOf(buff.disabledSkill),
                       .value = emulator::abilityBonusRatio(buff),
                       .hasBuffEnded = hasEnded});
    }
  }
}

}  // namespace club::playback

#include "emulator/match/states/MatchStates.h"

#include "emulator/athlete/Core.h"
#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/Marking.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/Playback.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchScore.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamLines.h"
#include "emulator/team/TeamSkills.h"
#include "emulator/team/TeamStates.h"

namespace emulator {
namespace {

// ---- Kick-off and open play; set pieces have their own files ----

void enterNontimedKickOff(Match& match) {
  resetAthletesStates(match);
  match.attackTeam = match.kickOffTeam;
  match.defenseTeam = match.nonKickOffTeam;
  match.attackTeam->role = TeamRole::Attack;
  match.defenseTeam->role = TeamRole::Defend;
  changeState(*match.attackTeam, TeamState::Attack);
  changeState(*match.defenseTeam, TeamState::Defend);
  freeze(match, FrozenType::KickOff);
  match.cornerKickDefender = nullptr;
  match.wingDirectFreeKickDefender = nullptr;
  enterStage(*match.attackTeam);
  enterStage(*match.defenseTeam);
  judgeDefendTacticsSkill(*match.defenseTeam);
  judgeDefendTacticsSkill(*match.attackTeam);
}

void executeKickOff(Match& match) {
  match.ball.nextTask = {};
  moveToDefaultState(match);
  Athlete& taker = *match.attackTeam->kickOffPlayer;
  setOwner(match.ball, taker);
  taker.upComingAction = UpComingAction::PreKickOff;
  updateTeamsAndBall(match);
}

struct StateRow {
  const char* name;
  void (*enter)(Match&);
  void (*execute)(Match&);
};

template <FrozenType type>
void freezeAs(Match& match) {
  freeze(match, type);
}

void nothing(Match&) {}

// Must be in the order of MatchState.
constexpr StateRow states[] = {
    {"PrepareToKickOff", nothing, nothing},
    {"NontimedKickOff", enterNontimedKickOff, executeKickOff},
    {"TimedKickOff", freezeAs<FrozenType::KickOff>,
     [](Match& match) {
       executeKickOff(match);
       judgeAfterGoalSkills(match);
     }},
    {"NormalPlayOn", nothing, updateTeamsAndBall},
    {"PenaltyKick", freezeAs<FrozenType::PenaltyKick>, startPenaltyKick},
    {"CenterDirectFreeKick", freezeAs<FrozenType::CenterDirectFreeKick>, startCenterDirectFreeKick},
    {"WingDirectFreeKick", freezeAs<FrozenType::WingDirectFreeKick>, startWingDirectFreeKick},
    {"IndirectFreeKick", freezeAs<FrozenType::IndirectFreeKick>, startIndirectFreeKick},
    {"ThrowIn",
     [](Match& match) {
       freeze(match, FrozenType::ThrowIn);
       match.ignoresBallOutOfField = true;  // the thrower holds the ball outside the pitch
     },
     startThrowIn},
    {"GoalKick", nothing, startGoalKick},
    {"CornerKick", freezeAs<FrozenType::CornerKick>, startCornerKick},
    {"PenaltyShootOutKick",
     [](Match& match) {
       freeze(match, FrozenType::PenaltyKick);
       ++match.attackTeam->shootOutAttempts;
     },
     startPenaltyShootOutKick},
    {"Substitution", nothing, nothing},
    {"PenaltyShootOut", nothing, nothing},
    {"GameOver", resetAthletesStates, nothing},
};

const StateRow& rowOf(MatchState state) { return states[static_cast<int>(state)]; }

// ---- Effects of a stoppage ----

void stopPlaying(Athlete& athlete) {
  stopAnimation(athlete, true);
  athlete.clips = {};
  athlete.outputs.action = {};
  athlete.graspBall = false;
  athlete.moveStatus = MoveStatus::None;
  athlete.offTheBallCoolDown = athlete.runningForwardCoolDown = 0;
  removeFromMarking(athlete);
  clearManualOperate(athlete);

  Decision& decision = athlete.decision;
  decision.chosenDPSAction = {};
  decision.stealAthlete = decision.foulAthlete = nullptr;
  decision.selectedSkillName = SkillId::None;
  decision.catchType = CatchType::None;
  decision.willBeOffside = decision.isOffsideCatch = false;
  decision.interceptType = InterceptType::Normal;
  decision.isRationalIntercept = decision.isPoacherSteal = decision.isRationalSteal = false;
  decision.hasWonBallWithoutCounterAttack = false;
  decision.isCalmShoot = decision.isHeavyGunner = false;
  decision.shouldBlock = decision.shouldContestHeader = false;
  decision.blockEnemy = nullptr;
  decision.breakThroughDefendInfo = {};
}

void resetPlay(Match& match) {
  match.ball.nextTask = {};
  match.isGoal = false;
  match.ignoresBallOutOfField = false;
  match.isFrozen = false;
  match.frozenType = FrozenType::Init;
  clearTeamManualOperate(match.playerTeam);
  for (Team* team : {&match.playerTeam, &match.opponentTeam}) {
    team->latestPassAthlete = nullptr;
    team->continuousCatchPassCount = 0;
    team->isStolenInOwnArea = false;
  }
  forEachAthlete(match, stopPlaying);
}

// ---- A frame of open play ----

void updateOnce(Match& match, Athlete& athlete) {
  if (athlete.updatedAt == match.currentTime) return;
  athlete.updatedAt = match.currentTime;
  update(athlete);
}

// Returns the athlete who is about to play a one-touch pass, or null.
Athlete* getPassAthleteWithoutBall(Match& match) {
  if (match.ballOutOfField || !match.ball.currentPass()) return nullptr;
  Athlete* receiver = nullptr;
  forEachAthlete(match, [&](Athlete& athlete) {
    if (!receiver && isFirstTimePass(athlete.decision.catchType) &&
        hasAnimationEnded(athlete, match.nextTime)) {
      receiver = &athlete;
    }
  });
  return receiver;
}

void updateSituation(Match& match) {
  update(*match.attackTeam);
  update(*match.defenseTeam);
  forEachAthlete(match, playAnimation);

  // The defenders act last, because they react to the attackers.
  Athlete* receiver = getPassAthleteWithoutBall(match);
  if (match.ball.owner) updateOnce(match, *match.ball.owner);
  if (receiver) updateOnce(match, *receiver);
  for (Athlete* athlete : match.attackTeam->athletes) updateOnce(match, *athlete);
  judgePenaltyBoxSignalFireTurret(*match.attackTeam);

  Team& defenders = *match.defenseTeam;
  updateEnemyAthleteWithBall(defenders);
  updatePredictedBackLine(defenders);
  updateNearestAthleteToMarkEnemyAthleteWithBall(defenders);
  updateNearestAthleteToCoverEnemyAthleteWithBall(defenders);
  for (Athlete* athlete : defenders.athletes) updateOnce(match, *athlete);

  if (!match.ballOutOfField) update(match.ball, match.nextTime);
  forEachAthlete(match, adjustCurrentAnimation);
  checkTeamLeaderBuffs(match.playerTeam);
  checkTeamLeaderBuffs(match.opponentTeam);
}

}  // namespace

const char* stateName(MatchState state) { return rowOf(state).name; }

void changeState(Match& match, MatchState state) {
  if (state != MatchState::NormalPlayOn) resetPlay(match);
  match.state = state;
  rowOf(state).enter(match);
}

void executeState(Match& match) {
  const MatchState state = match.state;
  rowOf(state).execute(match);
  if (match.state != state || state == MatchState::GameOver) return;
  // Kick-offs and set pieces are prepared in one frame. Then open play starts.
  changeState(match,
              state == MatchState::PrepareToKickOff ? MatchState::NontimedKickOff : MatchState::NormalPlayOn);
}

void updateTeamsAndBall(Match& match) {
  execute(match.playerTeam);
  execute(match.opponentTeam);
  updateSituation(match);
}

void freeze(Match& match, FrozenType type) {
  match.isFrozen = true;
  match.frozenType = type;
}

}  // namespace emulator

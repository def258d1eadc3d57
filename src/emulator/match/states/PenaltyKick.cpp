// Places both teams for a penalty during the match or in a shoot-out.
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/match/states/Placing.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

void takePenalty(Match& match, Athlete& taker) {
  const Clip& kick = *selectAnimation(taker, clipsWithTag(Tag::PenaltyShoot));
  setUpKick(taker, kick, getPenaltyKickPosition(*match.attackTeam), enemyGoal(taker),
            UpComingAction::PenaltyKick);
  updateTeamsAndBall(match);
}

void lineUp(Team& team, int attackedEnd) {
  for (int i = 1; i < teamSize; ++i) {
    Athlete& athlete = *team.athletes[static_cast<std::size_t>(i)];
    athlete.position = {(i + 1.0) * team.penaltyShootOutXsign, 0};
    athlete.bodyDirection = {0, static_cast<double>(attackedEnd)};
  }
}

}  // namespace

void startPenaltyKick(Match& match) {
  const Vec2 spot = getPenaltyKickPosition(*match.attackTeam);
  const int attackedEnd = -match.attackTeam->sign;
  forEachAthlete(match, [&](Athlete& athlete) {
    place(athlete, rolePlacementOf(athlete).penaltyKick * attackedEnd, spot);
  });
  takePenalty(match, *match.attackTeam->penaltyKickPlayer);
}

void startPenaltyShootOutKick(Match& match) {
  Team &attackers = *match.attackTeam, &defenders = *match.defenseTeam;
  const Vec2 spot = getPenaltyKickPosition(attackers);
  const int attackedEnd = -attackers.sign;
  lineUp(attackers, attackedEnd);
  lineUp(defenders, attackedEnd);
  // The kicking team's goalkeeper waits off the pitch.
  Athlete &waitingGoalkeeper = attackers.goalkeeper(), &goalkeeper = defenders.goalkeeper();
  place(waitingGoalkeeper, {field::width, rolePlacementOf(waitingGoalkeeper).penaltyKick.y}, spot);
  place(goalkeeper, rolePlacementOf(goalkeeper).penaltyKick * attackedEnd, spot);

  const auto& takers = attackers.rankedPenaltyShootOutAthletes;
  match.lastPenaltyShootOutTeam = &attackers;
  takePenalty(match, *takers[static_cast<std::size_t>(attackers.shootOutAttempts - 1) % takers.size()]);
}

}  // namespace emulator

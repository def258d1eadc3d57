/*
 * Works out the areas and lines a team holds, and picks the athletes who close down, fill in and
 * cover against the opponent with the ball. The results are kept in the Team, and the later steps
 * build on them: the back line starts from the areas, the predicted line from the back line and
 * the enemy carrier, and the cover from the areas, the carrier and the predicted line. Multiplying
 * y by `team.sign` puts the team's own goal at the positive end, so the same comparisons serve
 * both teams.
 */
#include "emulator/team/TeamLines.h"

#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/state/Match.h"
#include "emulator/team/Tactics.h"

namespace emulator {
namespace {

// Each caller supplies a filter and a cost. The cost is negated because `Best` keeps the highest
// score. Returns null if no athlete passes the filter.
template <class Candidate, class Score>
Athlete* athleteWithLowest(const Team& team, Candidate isCandidate, Score score) {
  Best<Athlete*> best;
  for (Athlete* athlete : team.athletes) {
    if (isCandidate(*athlete)) best.offer(athlete, -score(*athlete));
  }
  return best.chosen.value_or(nullptr);
}

// ---- Nearest athletes ----

// Multiplies the squared distance of athletes who would have to catch up with the ball.
double behindFactor(const Athlete& athlete) { return athlete.isForward() ? 10 : 4; }

Athlete* selectNearestAthleteForClosing(const Team& team, Vec2 target) {
  return athleteWithLowest(
      team, [](const Athlete&) { return true; },
      [&](const Athlete& athlete) {
        // He is behind if the target is closer to his own goal line than he is. A midfielder 3 m
        // away and behind costs 9 * 4 = 36, as much as a goal-side teammate 6 m away; a forward
        // there costs 90.
        const bool isBehind = num::lt(athlete.position.y * team.sign, target.y * team.sign);
        return sqrdist(athlete.position, target) * (isBehind ? behindFactor(athlete) : 1);
      });
}

Athlete* selectNearestAthleteForFillingIn(const Team& team, Vec2 target, const Athlete* closingAthlete) {
  return athleteWithLowest(
      team, [&](const Athlete& athlete) { return &athlete != closingAthlete; },
      [&](const Athlete& athlete) {
        const bool isBehind = num::lt(dot3(target, team.goal().center, athlete.position), 0);
        return sqrdist(athlete.position, target) * (isBehind ? behindFactor(athlete) : 1);
      });
}

Athlete* findAthleteWithBall(const Team& team) {
  const auto found = std::ranges::find_if(team.athletes, &Athlete::hasBall);
  return found == team.athletes.end() ? nullptr : *found;
}

// ---- Areas ----

struct Mentality {
  const PerLine& factors;
  int level;
  double goalLine;

  // `level` must stay declared before `goalLine`: members are initialised in that order, and the
  // level decides which goal line is used.
  explicit Mentality(const Team& team)
      : factors(team.isAttackRole() ? tactics::attackMentality : tactics::defenseMentality),
        level(team.isAttackRole() ? team.tactics.attackMentality : team.tactics.defenseMentality),
        goalLine((tactics::movesTeamUpfield(level) ? team.targetGoal() : team.goal()).center.y) {}

  double move(double y, Role role) const {
    // Scales the distance to the goal line: with a factor of 0.85, a centre 40 m from the line
    // moves to 34 m. Both lines and levels count from 1.
    const double factor = factors[static_cast<std::size_t>(lineOf(role) - 1)][level];
    return num::clamp(goalLine + (y - goalLine) * factor, -field::halfLength, field::halfLength);
  }
};

// With two or more central defenders, the best attacker among them may go forward; a lone one has
// to stay.
bool staysBehind(const Athlete& athlete) {
  const Team& team = *athlete.team;
  return athlete.isBack() && !athlete.isSideAthlete && !(&athlete == team.bestAttackDc && team.dcCount > 1);
}

}  // namespace

Athlete* selectNearestAthlete(const Team& team, Vec2 position, std::span<Athlete* const> excluded) {
  return athleteWithLowest(
      team, [&](const Athlete& athlete) { return !contains(excluded, &athlete); },
      [&](const Athlete& athlete) { return sqrdist(athlete.position, position); });
}

void updateArea(Team& team) {
  const Ball& ball = team.match->ball;
  const Vec2 playPosition = ball.owner ? ball.position : ball.flight.targetPosition;
  const Mentality mentality(team);
  for (Athlete* athlete : team.athletes) {
    const FormationRole& formationRole = team.formation->athlete(athlete->role);
    const Area& area = (team.isAttackRole() ? formationRole.attack : formationRole.defense).area;
    Vec2 center = area.center(playPosition, team.sign);
    if (!athlete->isGoalkeeper()) {
      center.y = mentality.move(center.y, athlete->role);
      // Stops at the halfway line: with sign -1, a centre at y = 8 gives max(-8, 0) and ends at 0.
      if (staysBehind(*athlete)) center.y = team.sign * std::max(team.sign * center.y, 0.0);
    }
    athlete->area = {center, area.size / 2};
  }
}

// ---- Offside line while the team attacks; never in its own half ----

void updateOffsideLine(Team& team) {
  double deepest = 0;
  const auto reach = [&](const Athlete& athlete) {
    const double y = athlete.position.y * team.sign;
    if (num::lt(y, deepest)) deepest = y;
  };
  for (const Athlete* athlete : team.match->defenseTeam->athletes) {
    if (!athlete->isGoalkeeper()) reach(*athlete);
  }
  if (const Athlete* carrier = findAthleteWithBall(team)) reach(*carrier);
  team.offsideLine = deepest * team.sign;
}

// ---- Lines and marking while the team defends ----

void updateBackLine(Team& team) {
  const Role reference = team.formation->backLineAthleteRole;
  double deepest = 0;
  for (const Athlete* athlete : team.athletes) {
    if (athlete->role == reference) deepest = athlete->area.center.y * team.sign;
  }
  // A marker who is closer to his own goal than the reference area pulls the line back with him.
  // Markers farther upfield don't change it.
  for (const Athlete* athlete : team.athletes) {
    const double y = athlete->position.y * team.sign;
    if (athlete->marks.marking && num::gt(y, deepest)) deepest = y;
  }
  team.backLine = deepest * team.sign;
}

void updateEnemyAthleteWithBall(Team& team) {
  team.enemyAthleteWithBall = findAthleteWithBall(*team.enemyTeam);
}

// Needs `backLine` and `enemyAthleteWithBall` to be up to date. Before the final clamp, the line
// can only move from `backLine` towards the team's own goal: with sign 1, a back line at 20 and a
// carrier whose clip ends at (0, 30), it becomes 31.5.
void updatePredictedBackLine(Team& team) {
  constexpr double behindCarrier = 1.5, beforeGoalLine = 3;
  const Ball& ball = team.match->ball;
  double line = team.backLine;
  const auto reach = [&](double y) {
    if (num::gt(y * team.sign, line * team.sign)) line = y;
  };
  if (const Athlete* carrier = team.enemyAthleteWithBall) {
    const Vec2 next = positionAfterCurrentClip(*carrier);
    reach((next + norm(team.goal().center - next) * behindCarrier).y);
  } else if (!ball.isFree) {
    reach(ball.flight.targetPosition.y);
  }
  constexpr double deepest = field::halfLength - beforeGoalLine;
  team.predictedBackLine = num::clamp(line, -deepest, deepest);
}

void updateNearestAthleteToMarkEnemyAthleteWithBall(Team& team) {
  const Athlete* target = team.enemyAthleteWithBall;
  if (!target) {
    if (const auto* pass = team.match->ball.taskAs<PassTask>()) target = pass->receiver;
  }
  Athlete*& closingAthlete = team.nearestAthleteToMarkEnemyAthleteWithBall;
  // `closingAthlete` refers to the team's field, so this clears the earlier choice even if there
  // is nobody to close down.
  closingAthlete = nullptr;
  if (!target) return;
  closingAthlete = selectNearestAthleteForClosing(team, target->position + target->bodyDirection);
  if (!field::isInFillInArea(target->position, -team.sign)) return;  // nobody fills in elsewhere
  team.nearestAthleteToFillInEnemyAthleteWithBall =
      selectNearestAthleteForFillingIn(team, target->position, closingAthlete);
}

void updateNearestAthleteToCoverEnemyAthleteWithBall(Team& team) {
  Athlete*& cover = team.nearestAthleteToCoverEnemyAthleteWithBall;
  cover = nullptr;
  const Athlete* carrier = team.enemyAthleteWithBall;
  if (!carrier) return;
  const double x = positionAfterCurrentClip(*carrier).x;
  cover = athleteWithLowest(
      team,
      [&](const Athlete& athlete) {
        return num::gt(athlete.position.y * team.sign, carrier->position.y * team.sign);
      },
      [&](const Athlete& athlete) {
        // Backs cover on the predicted line, the others at the depth of their own area, and both
        // at the x the carrier is about to reach. The areas and the predicted line must therefore
        // be updated first.
        const double y = athlete.isBack() ? team.predictedBackLine : athlete.area.center.y;
        return sqrdist(athlete.position, {x, y});
      });
}

}  // namespace emulator

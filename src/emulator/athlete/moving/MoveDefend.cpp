#include "emulator/athlete/moving/MoveDefend.h"

#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/Marking.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/Stands.h"
#include "emulator/state/Match.h"
#include "emulator/team/Tactics.h"

namespace emulator {
namespace {

// ---- Goal-side of a point ----

struct Guard {
  Vec2 goalward{};
  double distance = 0;  // m from the guarded point
  // The guarded point if the defender is between it and the goal, otherwise a point closer to the goal
  Vec2 facePoint{};
};

// A defender stands closer to the point if it is near the goal. While he is still far away, he runs to a
// place farther behind the point.
Guard guardOf(const Athlete& athlete, Vec2 point) {
  const Vec2 goal = ownGoal(athlete);
  const Vec2 goalward = norm(Vec2{0.54 * point.x, goal.y} - point);
  const double distance = num::clamp(0.06 * dist(goal, point) + 0.8, 1.8, 4.5) +
                          num::clamp(0.04 * sqrdist(athlete.position, point) - 1, 0, 8);
  // The angle is 0 if the defender is between the point and the goal, and up to pi if he is on the other
  // side. It is used as a distance in metres.
  return {goalward, distance, point + goalward * angle(goalward, athlete.position - point - goalward)};
}

void markPosition(Athlete& athlete, Vec2 point) {
  const Guard guard = guardOf(athlete, point);
  startDefensiveMove(athlete, point + guard.goalward * guard.distance, guard.facePoint);
}

void holdFormation(Athlete& athlete, MoveStatus status, Vec2 point) {
  setMark(athlete, nullptr);
  athlete.moveStatus = status;
  startDefensiveMove(athlete, point);
}

Vec2 spotInLine(const Athlete& athlete) {
  const Vec2 spot = athlete.area.center;
  return {spot.x, athlete.isBack() ? athlete.team->predictedBackLine : spot.y};
}

// ---- Against the ball owner ----

void markTargetPosition(Athlete& athlete, const Athlete& carrier) {
  athlete.moveStatus = MoveStatus::MarkHandler;
  markPosition(athlete, carrier.position);
}

bool isGoalSide(const Athlete& athlete, const Athlete& carrier) {
  return num::ge(dot3(carrier.position, ownGoal(athlete), athlete.position), 0);
}

bool shouldCloseDown(const Athlete& athlete, const Athlete& carrier) {
  const Athlete* closingAthlete = carrier.marks.closedBy;
  return closingAthlete ? closingAthlete == &athlete
                        : athlete.team->nearestAthleteToMarkEnemyAthleteWithBall == &athlete;
}

// Once the ball owner has got past the first defender, a second one may step in.
bool shouldFillIn(const Athlete& athlete, const Athlete& carrier) {
  const Marks& marks = carrier.marks;
  if (!field::isInFillInArea(carrier.position, sign(carrier)) || !marks.closedBy ||
      isGoalSide(*marks.closedBy, carrier))
    return false;
  return marks.filledInBy ? marks.filledInBy == &athlete && isGoalSide(athlete, carrier)
                          : athlete.team->nearestAthleteToFillInEnemyAthleteWithBall == &athlete;
}

void assistMarkTargetPosition(Athlete& athlete, const Athlete& carrier) {
  const Guard guard = guardOf(athlete, carrier.position);
  const Vec2 base = carrier.position + guard.goalward * (guard.distance + 1);
  const Vec2 west = base + direction::left, east = base + direction::right;
  const bool isWestNearer = num::le(sqrdist(athlete.position, west), sqrdist(athlete.position, east));
  const bool goesWest = field::isInside(west) && (!field::isInside(east) || isWestNearer);
  athlete.moveStatus = MoveStatus::AssistMarkHandler;
  startDefensiveMove(athlete, goesWest ? west : east, guard.facePoint);
}

void cover(Athlete& athlete, const Athlete& carrier) {
  athlete.moveStatus = MoveStatus::MarkNonHandler;
  startDefensiveMove(athlete, {positionAfterCurrentClip(carrier).x, spotInLine(athlete).y});
}

// ---- Against the receiver of a pass ----

bool isSetPieceMarker(const Athlete& athlete) {
  return &athlete == athlete.match->cornerKickDefender ||
         &athlete == athlete.match->wingDirectFreeKickDefender;
}

const PassTask* passToMark(const Athlete& athlete) {
  const auto* pass = ball(athlete).taskAs<PassTask>();
  if (!pass || !field::isInEnemyArea(pass->targetPosition, -sign(athlete))) return nullptr;
  const bool isChosen = athlete.team->nearestAthleteToMarkEnemyAthleteWithBall == &athlete;
  return isChosen || isSetPieceMarker(athlete) ? pass : nullptr;
}

MoveStatus catcherStatus(const PassTask& pass) {
  if (pass.isLeadPass && pass.type == PassType::High &&
      (pass.skillName == SkillId::PuntKick || pass.skillName == SkillId::OverHeadBall))
    return MoveStatus::MarkHighLeadPassCatcher;
  if (pass.isLeadPass && pass.type == PassType::Ground && pass.skillName == SkillId::ThroughBall)
    return MoveStatus::MarkGroundLeadPassCatcher;
  return MoveStatus::MarkCatcher;
}

void markCatchPosition(Athlete& athlete, const PassTask& pass) {
  constexpr double aheadOfReceiver = 2;
  const Athlete& receiver = *pass.receiver;
  const MoveStatus status = catcherStatus(pass);
  athlete.moveStatus = status;
  if (!pass.isLeadPass && isSetPieceMarker(athlete))
    return startDefensiveMove(athlete, receiver.position, receiver.position);
  const bool runsOn = pass.isLeadPass && status != MoveStatus::MarkGroundLeadPassCatcher;
  markPosition(athlete, pass.targetPosition + receiver.bodyDirection * (runsOn ? aheadOfReceiver : 0));
}

// ---- Attackers without the ball ----

bool isFreeFor(const Athlete& enemy, double sqrDistance) {
  return std::ranges::all_of(enemy.marks.markedBy, [&](const Athlete* marker) {
    return num::ge(sqrdist(enemy.position, marker->position), sqrDistance);
  });
}

Athlete* manToMark(const Athlete& athlete) {
  Best<Athlete*> best;
  for (Athlete* enemy : athlete.enemyTeam->athletes) {
    if (!isInArea(athlete, enemy->position) || enemy->hasBall || enemy->isGoalkeeper()) continue;
    const double sqrDistance = sqrdist(enemy->position, athlete.position);
    if (isFreeFor(*enemy, sqrDistance)) best.offer(enemy, -sqrDistance);
  }
  return best.chosen.value_or(nullptr);
}

void markNoBallTargetPosition(Athlete& athlete, const Athlete& enemy) {
  constexpr double tightLimit = 30, looseLimit = 80;  // m
  const Guard guard = guardOf(athlete, enemy.position);
  const double distanceToGoalLine = std::abs(ownGoal(athlete).y - enemy.position.y);
  const double looseness = num::clamp((distanceToGoalLine - tightLimit) / (looseLimit - tightLimit), 0, 1);
  Vec2 point = lerp(enemy.position + guard.goalward * guard.distance, athlete.area.center, looseness);
  const double offsideLine = enemy.team->offsideLine;
  if (athlete.isBack()) {
    point.y = athlete.team->predictedBackLine;
  } else if (num::gt(sign(athlete) * point.y, sign(athlete) * offsideLine)) {
    point.y = offsideLine;
  }
  athlete.moveStatus = MoveStatus::MarkNonHandler;
  startDefensiveMove(athlete, point);
}

bool needsHelp(const Athlete& athlete, const Athlete& carrier) {
  const auto& markers = carrier.marks.markedBy;
  return isInArea(athlete, carrier.position) && !carrier.marks.filledInBy &&
         (markers.empty() || (markers.size() == 1 && markers.front() == &athlete));
}

// ---- The decision, most urgent task first ----

bool defendAgainstCarrier(Athlete& athlete, Athlete* carrier) {
  if (carrier && shouldCloseDown(athlete, *carrier)) {
    setMark(athlete, nullptr);
    setClosingDown(athlete, carrier);
  } else if (carrier && shouldFillIn(athlete, *carrier)) {
    setFillingIn(athlete, carrier);
  } else {
    setClosingDown(athlete, nullptr);
    setFillingIn(athlete, nullptr);
    return false;
  }
  markTargetPosition(athlete, *carrier);
  return true;
}

bool isBallFarAway(const Athlete& athlete) {
  const Team& team = *athlete.team;
  return num::lt(team.sign * ball(athlete).position.y, tactics::defendArea[team.tactics.defenseMentality]);
}

void defendOwnArea(Athlete& athlete, Athlete* carrier) {
  const Vec2 spot = athlete.area.center;
  if (!isInArea(athlete, athlete.position) || isBallFarAway(athlete))
    return holdFormation(athlete, MoveStatus::BackToDefendArea, spot);
  if (Athlete* enemy = manToMark(athlete)) {
    setMark(athlete, enemy);
    return markNoBallTargetPosition(athlete, *enemy);
  }
  if (carrier && needsHelp(athlete, *carrier)) {
    setMark(athlete, carrier);
    return assistMarkTargetPosition(athlete, *carrier);
  }
  if (carrier && athlete.team->nearestAthleteToCoverEnemyAthleteWithBall == &athlete) {
    setCover(athlete, carrier);
    return cover(athlete, *carrier);
  }
  setCover(athlete, nullptr);
  holdFormation(athlete, MoveStatus::DefendKeepFormation, spotInLine(athlete));
}

}  // namespace

void decideDefensiveMove(Athlete& athlete) {
  const Match& match = *athlete.match;
  if (!canStartMove(athlete)) return;
  athlete.hasBall = false;
  athlete.moveStatus = MoveStatus::None;
  athlete.team->latestPassAthlete = nullptr;  // nobody runs forward after a pass that the team has lost
  if (!isInterruptible(athlete) && !hasAnimationEnded(athlete, match.nextTime)) {
    setMark(athlete, nullptr);
    setClosingDown(athlete, nullptr);
    setFillingIn(athlete, nullptr);
    return;
  }
  if (match.ballOutOfField || match.ball.shotEndsInParry()) return openingStandAfterBallOut(athlete);

  Athlete* carrier = athlete.team->enemyAthleteWithBall;
  if (carrier && carrier->isGoalkeeper()) carrier = nullptr;
  if (defendAgainstCarrier(athlete, carrier)) return;
  if (const PassTask* pass = passToMark(athlete)) {
    setMark(athlete, pass->receiver);
    return markCatchPosition(athlete, *pass);
  }
  defendOwnArea(athlete, carrier);
}

void decideGoalkeeperDefensiveMove(Athlete& athlete) {
  constexpr double ballShare = 0.15;
  constexpr double postMargin = 0.3;
  const Match& match = *athlete.match;
  athlete.hasBall = false;
  if (match.ballOutOfField) return openingStandAfterBallOut(athlete);

  const auto* pass = match.ball.taskAs<PassTask>();
  const Vec2 playPosition = pass ? pass->targetPosition : match.ball.position;
  setMark(athlete, nullptr);
  Vec2 point = athlete.area.center;
  if (!isInArea(athlete, athlete.position)) {
    athlete.moveStatus = MoveStatus::DefendKeepFormation;
    if (canStartMove(athlete)) startDefensiveMove(athlete, point, playPosition);
    return;
  }
  constexpr double maxX = field::halfGoalWidth - postMargin;
  point.x = num::clamp(ballShare * playPosition.x, -maxX, maxX);
  Vec2 facing = norm(playPosition - point);
  if (num::gt(sign(athlete) * facing.y, 0)) {  // the goalkeeper would face his own goal line
    facing = num::eq(facing.x, 0) ? athlete.team->forward() : norm({facing.x, 0});
  }
  if (canStartMove(athlete)) startGoalkeeperMove(athlete, point, facing);
}

void frozenDefend(Athlete& athlete) {
  athlete.hasBall = false;
  if (!hasAnimationEnded(athlete, now(athlete))) return;
  const Team& team = *athlete.team;
  const FrozenType type = athlete.match->frozenType;
  const bool isInWall =
      (type == FrozenType::CenterDirectFreeKick && contains(team.centerDirectFreeKickWall, &athlete)) ||
      (type == FrozenType::WingDirectFreeKick && contains(team.wingDirectFreeKickWall, &athlete));
  if (isInWall) return wallStand(athlete);
  frozenStay(athlete);
}

}  // namespace emulator

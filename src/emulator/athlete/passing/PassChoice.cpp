// Rates all possible passes. This is the slowest step of a match, so a pass is dropped as soon as it can't
// beat the best pass or dribble.
#include "emulator/athlete/passing/PassChoice.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <ranges>

#include "emulator/athlete/Choice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/MoveAttack.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"
#include "emulator/team/Tactics.h"

namespace emulator {
namespace {

using num::sqr;

namespace avoid {
constexpr double unreasonable = -2, hasNearerEnemy = -3, hasEnemyInPassLine = -4, speedNotSatisfied = -5,
                 ballOwnerNearer = -6, nearGoalLine = -7, tooShort = -8, tooLong = -9;
}

constexpr double shortestPass = 7.5, longestPass = 50, highFrom = 25;  // m
constexpr double longestQuickPass = 15;

constexpr double opponentsLookAhead = 0.4;
// From this length in m, passes into space are played high if an opponent is in the way.
constexpr double highOverOpponentsFrom = 20;

constexpr double opponentSpeed = 7.5;  // m/s

constexpr double nearGoal = 21;  // m

constexpr double worthEach = 0.05, worthEachNearGoal = 0.1;  // score bonus per metre gained; 0.1 is 10%
constexpr double runnerFactor = 1.5;

struct PassLine {
  double length = 1;  // how far away opponents can block a pass; 1 is the length of the pass
  double cosHalf = 0;
};
// The cosines of 15 and 30 degrees, the largest angles between a pass and an opponent who blocks it
constexpr PassLine inEnemyHalf{1, 0.96592582628906831}, inOwnHalf{1.2, 0.86602540378443865};

// ---- Values that all points share ----

struct Opponent {
  Vec2 position{};
  Vec2 way{};  // from the passer to the opponent's predicted position
  double sqrWay = 0;
};

double largestTacticsBonus(const Tactics& told) {
  const double emphasis =
      std::max(tactics::sidePass[told.attackEmphasis], tactics::centerPass[told.attackEmphasis]);
  const double type = std::max({tactics::HighToF[told.passTactic], tactics::HighToOthers[told.passTactic],
                                tactics::GroundToOthers[told.passTactic]});
  return std::max(emphasis, 1.0) * std::max(type, 1.0);
}

struct Scene {
  const Athlete& passer;
  bool isBreakThrough;
  int sign = emulator::sign(passer);
  Vec2 from = passer.position;
  double toGoalLine = std::abs(from.y - enemyGoal(passer).y);
  double attackDistance = calcAttackDistance(passer, from);
  bool prefersCutting = getIsPreferCutting(passer);
  bool isInCrossArea = field::isInCrossLowArea(from, sign);
  bool isNearGoal = isCloserThan(from, enemyGoal(passer), nearGoal);
  double rolling =
      field::isInRollingArea(from, sign) ? tactics::rolling[passer.team->tactics.attackRhythm] : 1;
  double maxTacticsFactor = largestTacticsBonus(passer.team->tactics) * std::max(rolling, 1.0);
  bool isQuick = passer.decision.isInterceptOrStealBallNoCounterAttack;
  PassLine passLine = field::isInEnemyArea(from, sign) ? inEnemyHalf : inOwnHalf;
  Time untilKick = timeUntilKick(passer);
  std::array<Opponent, teamSize> opponents{};  // the goalkeeper first
};

Scene look(const Athlete& passer, bool isBreakThrough) {
  Scene scene{.passer = passer, .isBreakThrough = isBreakThrough};
  std::ranges::transform(passer.enemyTeam->athletes, scene.opponents.begin(), [&](const Athlete* enemy) {
    const Vec2 way = positionAfter(*enemy, opponentsLookAhead) - scene.from;
    return Opponent{enemy->position, way, sqrmagnitude(way)};
  });
  return scene;
}

struct Receiver {
  const Athlete& athlete;
  bool runsForward = isSideMidFieldPreferRunningForward(athlete);
};

struct Option {
  CandidatePoint point{};
  bool isCross = false, isHeader = false;
  double wide = 0, gain = 0;  // m from the passer: sideways, and towards the opponent's goal
  double sqrLength = 0, sqrRun = 0;
  PassType type = PassType::Ground;
  bool hasOpponentInWay = false;

  Vec2 target() const { return point.targetPosition; }
  bool isSteep(double share) const { return num::ge(gain, share * wide); }
};

// ---- Flaws ----

PassType getPassType(const Scene& scene, const Option& option) {
  if (option.isCross) return PassType::High;
  const double from = option.point.isLeadPass && option.isSteep(0.5)
                          ? tactics::HighLeadPassDist[scene.passer.team->tactics.passTactic]
                          : highFrom;
  return num::ge(option.sqrLength, sqr(from)) ? PassType::High : PassType::Ground;
}

// Returns a negative score for the pass's first flaw, or 0 if it has none. Ignores opponents.
double flawOf(const Scene& scene, const Athlete& receiver, const Option& option) {
  const Vec2 target = option.target();
  if (num::lt(option.sqrLength, option.sqrRun)) return avoid::ballOwnerNearer;
  if (num::gt(std::abs(target.y), maxDistanceFromHalfwayLine)) return avoid::nearGoalLine;
  if (num::lt(option.sqrLength, sqr(shortestPass))) return avoid::tooShort;
  if (num::gt(option.sqrLength, sqr(longestPass))) return avoid::tooLong;

  const bool isAcross = num::gt(option.wide, 35) && !option.isSteep(0.4);
  const bool leadsBack = option.isCross ? num::lt(scene.sign * (receiver.position.y - target.y), 0)
                                        : scene.isBreakThrough && num::lt(option.gain, 0) &&
                                              !field::isInForceShootArea(target, scene.sign);
  return isAcross || leadsBack || !field::isInsideEx(target, pitchEdgeMargin) ? avoid::unreasonable : 0;
}

bool isAimlessHighBall(const Scene& scene, const Option& option) {
  return option.type == PassType::High && !option.isSteep(0.3) &&
         !field::isInVolleyShootArea(option.target(), scene.sign) &&
         !field::isHeaderArea(option.target(), scene.sign);
}

bool hasOpponentInPassLine(const Scene& scene, const Option& option) {
  const Vec2 line = option.target() - scene.from;
  const double sqrReach = option.sqrLength * sqr(scene.passLine.length);
  const double sqrNarrow = option.sqrLength * sqr(scene.passLine.cosHalf);
  return std::ranges::any_of(scene.opponents, [&](const Opponent& opponent) {
    const double along = dot(line, opponent.way);
    return along >= 0 && num::le(opponent.sqrWay, sqrReach) &&
           num::ge(sqr(along), sqrNarrow * opponent.sqrWay);
  });
}

void chooseType(const Scene& scene, Option& option) {
  option.type = getPassType(scene, option);
  option.hasOpponentInWay = option.type == PassType::Ground && hasOpponentInPassLine(scene, option);
  if (option.hasOpponentInWay && option.point.isLeadPass &&
      num::ge(option.sqrLength, sqr(highOverOpponentsFrom))) {
    option.type = PassType::High;
  }
}

bool isOpponentThereFirst(const Scene& scene, const Option& option) {
  const auto isNearer = [&](const Opponent& opponent, double sqrDistance) {
    return num::lt(sqrdist(opponent.position, option.target()), sqrDistance);
  };
  if (option.point.isLeadPass &&
      isNearer(scene.opponents[0], std::min(option.sqrRun, sqr(goalkeeperClaimRadius))))
    return true;
  const double lead = std::sqrt(option.sqrRun) - leadPassDefenseDistance;
  if (lead <= 0) return false;
  return std::ranges::any_of(scene.opponents | std::views::drop(1),
                             [&](const Opponent& opponent) { return isNearer(opponent, sqr(lead)); });
}

double shareAfterOpponents(const Scene& scene, const Option& option, Time flight) {
  const double sqrReach = sqr((seconds(flight) + 0.1) * opponentSpeed);
  double calm = 1;
  for (const Opponent& opponent : scene.opponents) {
    const double sqrDistance = sqrdist(opponent.position, option.target());
    if (num::le(sqrDistance, sqrReach)) calm *= 1 - 1 / std::max(std::sqrt(sqrDistance) + 1, 2.0);
  }
  return calm;
}

// ---- Value of a pass ----

double tacticFactor(const Scene& scene, const Athlete& receiver, const Option& option) {
  const int level = scene.passer.team->tactics.passTactic;
  if (option.type == PassType::High && !option.isCross && num::gt(option.gain, 0.75 * option.wide) &&
      num::lt(scene.toGoalLine, 60)) {
    return receiver.isForward() ? tactics::HighToF[level] : tactics::HighToOthers[level];
  }
  const bool isShort = num::lt(option.sqrLength, sqr(20)) &&
                       field::isInShortPassArea(scene.from, scene.sign) &&
                       field::isInEnemyArea(option.target(), scene.sign);
  return isShort ? tactics::GroundToOthers[level] : 1;
}

double emphasisFactor(const Scene& scene, Vec2 target) {
  if (!num::gt(scene.toGoalLine, 20)) return 1;
  const Tactics& told = scene.passer.team->tactics;
  if (field::isInSideReceiveArea(target, scene.sign) && !field::isInSideReceiveArea(scene.from, scene.sign)) {
    const int wing = field::isInLeftCourtArea(target, scene.sign) ? 1 : 3;
    const bool isMeant = told.attackEmphasisDetail == 2 || told.attackEmphasisDetail == wing;
    return isMeant ? tactics::sidePass[told.attackEmphasis] : 1;
  }
  return num::lt(std::abs(target.x), 21) ? tactics::centerPass[told.attackEmphasis] : 1;
}

double receiverFactor(const Scene& scene, const Receiver& receiver, Vec2 target) {
  const Athlete& athlete = receiver.athlete;
  if (athlete.isCenterF() && num::lt(athlete.team->depth(target), 35)) {
    const Abilities& own = athlete.skill.init;
    const double playsOn = own.pass + own.dribble;
    return num::clamp(1.5 * playsOn / std::max(playsOn + own.shoot, 1.0), 0.75, 1);
  }
  if (athlete.isSideF() && !field::isInSideFReceiveArea(target, scene.sign)) return 0.5;
  return receiver.runsForward && field::isInSideMidFieldReceiveArea(target, scene.sign) ? runnerFactor : 1;
}

double advance(const Scene& scene, Vec2 target) {
  return scene.attackDistance - calcAttackDistance(scene.passer, target);
}

double advanceFactor(const Scene& scene, const Option& option) {
  const double metres = advance(scene, option.target());
  if (option.type == PassType::High && !scene.isInCrossArea) return std::min(worthEach * metres + 1, 1.4);
  return (scene.isNearGoal ? worthEachNearGoal : worthEach) * metres + 1;
}

bool isQuickPass(const Scene& scene, const Option& option) {
  const Athlete& passer = scene.passer;
  return scene.isQuick && num::lt(option.sqrLength, sqr(longestQuickPass)) &&
         hasAppropriatePassAnimationCore(passer, option.target(),
                                         getPassAnimationTypeCore(passer, option.target(), option.type));
}

double worthOf(const Scene& scene, const Receiver& receiver, const Option& option) {
  const double worth = emphasisFactor(scene, option.target()) *
                       tacticFactor(scene, receiver.athlete, option) *
                       receiverFactor(scene, receiver, option.target());
  const double rolling = option.type == PassType::Ground && !option.hasOpponentInWay ? scene.rolling : 1;
  return worth * rolling * (isQuickPass(scene, option) ? 100 : advanceFactor(scene, option));
}

double advanceToBeat(const Scene& scene, const Receiver& receiver, double score) {
  if (score < 0 || scene.isQuick) return -std::numeric_limits<double>::infinity();
  const double factor = score / (scene.maxTacticsFactor * (receiver.runsForward ? runnerFactor : 1));
  return (factor - 1) / (scene.isNearGoal && factor > 1 ? worthEachNearGoal : worthEach);
}

// ---- One point ----

// The score is exact only if it is higher than `toBeat`.
double scoreOf(const Scene& scene, const Receiver& receiver, Option& option, double toBeat) {
  const double flaw = flawOf(scene, receiver.athlete, option);
  if (flaw < 0 && std::max(flaw, avoid::hasNearerEnemy) <= toBeat) return toBeat;

  const bool isLost = !option.isHeader && isOpponentThereFirst(scene, option);
  if (isLost && avoid::hasNearerEnemy <= toBeat) return toBeat;

  chooseType(scene, option);
  if (isLost) return avoid::hasNearerEnemy;
  if (option.hasOpponentInWay && !option.point.isLeadPass) return avoid::hasEnemyInPassLine;

  const double mostWorth = worthOf(scene, receiver, option);
  if (!option.isHeader && mostWorth <= toBeat && toBeat >= 0) return toBeat;
  const Time flight = flightTime(scene.passer, receiver.athlete, option.point, option.type);
  const double worth = mostWorth * (option.isHeader ? headerThreatFactor(receiver.athlete, option.target())
                                                    : shareAfterOpponents(scene, option, flight));
  if (worth <= toBeat && avoid::unreasonable <= toBeat) return toBeat;
  if (!arrivesInTime(scene.passer, receiver.athlete, option.point, option.type, scene.untilKick, flight))
    return avoid::speedNotSatisfied;
  if (flaw < 0) return flaw;
  if (isAimlessHighBall(scene, option)) return avoid::unreasonable;
  return worth;
}

ScoredPass bestFor(const Scene& scene, Athlete& athlete, bool isCross, double toBeat = noMinimumScore) {
  const Receiver receiver{athlete};
  ScoredPass best{.score = toBeat};
  double leastAdvance = advanceToBeat(scene, receiver, toBeat);
  if (!scene.isInCrossArea &&
      advance(scene, athlete.position) + maxTargetDistanceFrom(athlete) <= leastAdvance)
    return best;

  std::optional<CandidatePoint> previous;
  for (const CandidatePoint& point : getCandidateTargetPositionsForOneAthlete(scene.passer, athlete)) {
    const Vec2 target = point.targetPosition;
    isCross = isCross || (scene.isInCrossArea &&
                          // If one point counts as a cross, all later points for this receiver do too.
                          isNormalCrossLow(scene.passer, target));
    if (previous == point) continue;  // if the receiver stands still, some points appear twice
    previous = point;
    const bool isHeader = isCross && !scene.prefersCutting;
    if (!isHeader && advance(scene, target) <= leastAdvance) continue;

    Option option{.point = point,
                  .isCross = isCross,
                  .isHeader = isHeader,
                  .wide = std::abs(target.x - scene.from.x),
                  .gain = scene.sign * (scene.from.y - target.y),
                  .sqrLength = sqrdist(scene.from, target),
                  .sqrRun = sqrdist(athlete.position, target)};
    const double score = scoreOf(scene, receiver, option, best.score);
    if (score <= best.score) continue;
    best = {{.targetAthlete = &athlete,
             .targetPosition = target,
             .type = option.type,
             .isLeadPass = point.isLeadPass,
             .isCrossLow = isCross},
            score};
    leastAdvance = advanceToBeat(scene, receiver, score);
  }
  return best;
}

// ---- Teammates ----

// Distant runners must be farther onside, because they will have moved up the pitch by the time the ball is
// played.
double onsideMargin(const Scene& scene, const Athlete& receiver) {
  const double sqrDistance = sqrdist(scene.from, receiver.position);
  if (scene.isInCrossArea || !isRunningForward(receiver) || num::le(sqrDistance, sqr(15))) return 0;
  return num::clamp(0.004 * sqrDistance + 0.1, 1, 2);
}

}  // namespace

void calculatePass(Athlete& athlete) {
  const auto& dribbles = athlete.decision.candidateDribbleActions;
  const double toBeat =
      dribbles.empty() || dribbles.front().weight < 0 ? noMinimumScore : dribbles.front().weight;
  auto& candidates = athlete.decision.candidatePassActions;
  candidates.clear();
  for (const ScoredPass& target : getCandidatePassTargets(athlete, toBeat))
    candidates.push_back({target.pass, target.score});
  athlete.decision.isInterceptOrStealBallNoCounterAttack = false;
}

FixedVec<ScoredPass, 3> getCandidatePassTargets(Athlete& athlete, double toBeat) {
  const Scene scene = look(athlete, isPlaying(athlete, {ClipLabel::BreakThrough}));
  FixedVec<ScoredPass, teamSize> targets;
  for (Athlete* receiver : athlete.team->athletes) {
    if (receiver != &athlete &&
        num::ge(getDistanceYToOffsideLine(athlete, receiver->position), onsideMargin(scene, *receiver))) {
      const ScoredPass target = bestFor(scene, *receiver, false, toBeat);
      if (target.score > toBeat) targets.push_back(target);
    }
  }
  FixedVec<ScoredPass, 3> best;
  for (const ScoredPass& target : selector::maxn(targets, 3, [](const ScoredPass& t) { return t.score; }))
    best.push_back(target);
  return best;
}

ScoredPass selectBestPassTargetForOneAthlete(Athlete& passer, Athlete& receiver, bool isCross,
                                             bool isBreakThrough) {
  return bestFor(look(passer, isBreakThrough), receiver, isCross);
}

bool isNormalCrossLow(const Athlete& passer, Vec2 target) {
  return field::isInCrossLowArea(passer.position, sign(passer)) &&
         field::isInCrossLowReceiveArea(target, sign(passer)) &&
         !isCloserThan(passer.position, target, minCrossDistance);
}

double headerThreatFactor(const Athlete& receiver, Vec2 target) {
  if (field::isHeaderArea(target, sign(receiver)) && getCooldownSkill(receiver, SkillId::PowerfulHeader))
    return 10;
  return receiver.isCenterF() ? 2 : 1;
}

}  // namespace emulator

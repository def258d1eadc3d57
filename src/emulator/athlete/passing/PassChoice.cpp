// Rates an athlete's possible passes.
#include "emulator/athlete/passing/PassChoice.h"

#include <algorithm>
#include <ranges>

#include "emulator/athlete/Choice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/MoveAttack.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/passing/PassPoints.h"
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

constexpr double shortestPass = 7.5, longestPass = 50, minHighPassLength = 25;  // m
constexpr double longestQuickPass = 15;

constexpr double opponentsLookAhead = 0.4;    // s
constexpr double minLengthOverOpponent = 20;  // m

constexpr double opponentSpeed = 7.5;  // m/s

constexpr double nearGoalDistance = 21;  // m

constexpr double gainBonus = 0.05, gainBonusNearGoal = 0.1;  // per metre gained
constexpr double runnerFactor = 1.5;

struct PassLine {
  double reach = 1;  // as a multiple of the pass's length
  double cosHalf = 0;
};
// The cosines of 15 and 30 degrees
constexpr PassLine inEnemyHalf{1, 0.96592582628906831}, inOwnHalf{1.2, 0.86602540378443865};

// ---- Passer, receiver and pass ----

struct Opponent {
  Vec2 position{};
  Vec2 offset{};  // from the passer to the opponent's predicted position
  double sqrDistance = 0;
};

double largestTacticsBonus(const Tactics& tactics) {
  const double emphasis =
      std::max(tactics::sidePass[tactics.attackEmphasis], tactics::centerPass[tactics.attackEmphasis]);
  const double type =
      std::max({tactics::HighToF[tactics.passTactic], tactics::HighToOthers[tactics.passTactic],
                tactics::GroundToOthers[tactics.passTactic]});
  return std::max(emphasis, 1.0) * std::max(type, 1.0);
}

struct PassContext {
  const Athlete& passer;
  bool isBreakingThrough;
  int sign = emulator::sign(passer);
  Vec2 from = passer.position;
  double toGoalLine = std::abs(from.y - enemyGoal(passer).y);
  double attackDistance = calcAttackDistance(passer, from);
  bool prefersCutting = isToldToCutInside(passer);
  bool isInCrossArea = field::isInCrossLowArea(from, sign);
  bool isNearGoal = isCloserThan(from, enemyGoal(passer), nearGoalDistance);
  double rolling =
      field::isInRollingArea(from, sign) ? tactics::rolling[passer.team->tactics.attackRhythm] : 1;
  double maxTacticsFactor = largestTacticsBonus(passer.team->tactics) * std::max(rolling, 1.0);
  bool isQuick = passer.decision.hasWonBallWithoutCounterAttack;
  PassLine passLine = field::isInEnemyArea(from, sign) ? inEnemyHalf : inOwnHalf;
  Time untilKick = timeUntilKick(passer);
  std::array<Opponent, teamSize> opponents{};  // the goalkeeper first
};

PassContext makePassContext(const Athlete& passer, bool isBreakingThrough) {
  PassContext context{.passer = passer, .isBreakingThrough = isBreakingThrough};
  std::ranges::transform(passer.enemyTeam->athletes, context.opponents.begin(), [&](const Athlete* enemy) {
    const Vec2 offset = positionAfter(*enemy, opponentsLookAhead) - context.from;
    return Opponent{enemy->position, offset, sqrmagnitude(offset)};
  });
  return context;
}

struct Receiver {
  const Athlete& athlete;
  bool runsForward = isSideMidFieldToldToRunForward(athlete);
};

struct Option {
  CandidatePoint point{};
  bool isCross = false, isHeader = false;
  double width = 0, gain = 0;  // m
  double sqrLength = 0, sqrRun = 0;
  PassType type = PassType::Ground;
  bool hasOpponentInWay = false;

  Vec2 target() const { return point.targetPosition; }
  bool isSteep(double ratio) const { return num::ge(gain, ratio * width); }
};

// ---- Flaws ----

PassType getPassType(const PassContext& context, const Option& option) {
  if (option.isCross) return PassType::High;
  const double minHighLength = option.point.isLeadPass && option.isSteep(0.5)
                                   ? tactics::HighLeadPassDist[context.passer.team->tactics.passTactic]
                                   : minHighPassLength;
  return num::ge(option.sqrLength, sqr(minHighLength)) ? PassType::High : PassType::Ground;
}

// Returns a negative score for the pass's first flaw, or 0 if it has none. Ignores opponents.
double flawOf(const PassContext& context, const Athlete& receiver, const Option& option) {
  const Vec2 target = option.target();
  if (num::lt(option.sqrLength, option.sqrRun)) return avoid::ballOwnerNearer;
  if (num::gt(std::abs(target.y), maxDistanceFromHalfwayLine)) return avoid::nearGoalLine;
  if (num::lt(option.sqrLength, sqr(shortestPass))) return avoid::tooShort;
  if (num::gt(option.sqrLength, sqr(longestPass))) return avoid::tooLong;

  const bool isAcross = num::gt(option.width, 35) && !option.isSteep(0.4);
  const bool leadsBack = option.isCross ? num::lt(context.sign * (receiver.position.y - target.y), 0)
                                        : context.isBreakingThrough && num::lt(option.gain, 0) &&
                                              !field::isInForceShootArea(target, context.sign);
  return isAcross || leadsBack || !field::isInsideWithMargin(target, pitchEdgeMargin) ? avoid::unreasonable
                                                                                      : 0;
}

bool isAimlessHighBall(const PassContext& context, const Option& option) {
  return option.type == PassType::High && !option.isSteep(0.3) &&
         !field::isInVolleyShootArea(option.target(), context.sign) &&
         !field::isInHeaderArea(option.target(), context.sign);
}

// Looks for opponents in a sector around the line of the pass. Comparing squares is faster than computing
// angles.
bool hasOpponentInPassLine(const PassContext& context, const Option& option) {
  const Vec2 line = option.target() - context.from;
  const double sqrReach = option.sqrLength * sqr(context.passLine.reach);
  const double sqrNarrow = option.sqrLength * sqr(context.passLine.cosHalf);
  return std::ranges::any_of(context.opponents, [&](const Opponent& opponent) {
    const double along = dot(line, opponent.offset);
    return along >= 0 && num::le(opponent.sqrDistance, sqrReach) &&
           num::ge(sqr(along), sqrNarrow * opponent.sqrDistance);
  });
}

void chooseType(const PassContext& context, Option& option) {
  option.type = getPassType(context, option);
  option.hasOpponentInWay = option.type == PassType::Ground && hasOpponentInPassLine(context, option);
  if (option.hasOpponentInWay && option.point.isLeadPass &&
      num::ge(option.sqrLength, sqr(minLengthOverOpponent))) {
    option.type = PassType::High;
  }
}

bool isOpponentThereFirst(const PassContext& context, const Option& option) {
  const auto isNearer = [&](const Opponent& opponent, double sqrDistance) {
    return num::lt(sqrdist(opponent.position, option.target()), sqrDistance);
  };
  if (option.point.isLeadPass &&
      isNearer(context.opponents[0], std::min(option.sqrRun, sqr(goalkeeperClaimRadius))))
    return true;
  const double maxOpponentDistance = std::sqrt(option.sqrRun) - leadPassDefenseDistance;
  if (maxOpponentDistance <= 0) return false;
  return std::ranges::any_of(context.opponents | std::views::drop(1), [&](const Opponent& opponent) {
    return isNearer(opponent, sqr(maxOpponentDistance));
  });
}

double shareAfterOpponents(const PassContext& context, const Option& option, Time flight) {
  const double sqrReach = sqr((seconds(flight) + 0.1) * opponentSpeed);
  double share = 1;
  for (const Opponent& opponent : context.opponents) {
    const double sqrDistance = sqrdist(opponent.position, option.target());
    if (num::le(sqrDistance, sqrReach)) share *= 1 - 1 / std::max(std::sqrt(sqrDistance) + 1, 2.0);
  }
  return share;
}

// ---- Value of a pass ----

double tacticFactor(const PassContext& context, const Athlete& receiver, const Option& option) {
  const int level = context.passer.team->tactics.passTactic;
  if (option.type == PassType::High && !option.isCross && num::gt(option.gain, 0.75 * option.width) &&
      num::lt(context.toGoalLine, 60)) {
    return receiver.isForward() ? tactics::HighToF[level] : tactics::HighToOthers[level];
  }
  const bool isShort = num::lt(option.sqrLength, sqr(20)) &&
                       field::isInShortPassArea(context.from, context.sign) &&
                       field::isInEnemyArea(option.target(), context.sign);
  return isShort ? tactics::GroundToOthers[level] : 1;
}

double emphasisFactor(const PassContext& context, Vec2 target) {
  if (!num::gt(context.toGoalLine, 20)) return 1;
  const Tactics& tactics = context.passer.team->tactics;
  if (field::isInSideReceiveArea(target, context.sign) &&
      !field::isInSideReceiveArea(context.from, context.sign)) {
    const int wing = field::isInLeftCourtArea(target, context.sign) ? 1 : 3;
    const bool isEmphasized = tactics.attackEmphasisDetail == 2 || tactics.attackEmphasisDetail == wing;
    return isEmphasized ? tactics::sidePass[tactics.attackEmphasis] : 1;
  }
  return num::lt(std::abs(target.x), 21) ? tactics::centerPass[tactics.attackEmphasis] : 1;
}

double receiverFactor(const PassContext& context, const Receiver& receiver, Vec2 target) {
  const Athlete& athlete = receiver.athlete;
  if (athlete.isCenterForward() && num::lt(athlete.team->depth(target), 35)) {
    const Abilities& abilities = athlete.skill.init;
    const double playmaking = abilities.pass + abilities.dribble;
    return num::clamp(1.5 * playmaking / std::max(playmaking + abilities.shoot, 1.0), 0.75, 1);
  }
  if (athlete.isSideForward() && !field::isInSideForwardReceiveArea(target, context.sign)) return 0.5;
  return receiver.runsForward && field::isInSideMidFieldReceiveArea(target, context.sign) ? runnerFactor : 1;
}

double advance(const PassContext& context, Vec2 target) {
  return context.attackDistance - calcAttackDistance(context.passer, target);
}

double advanceFactor(const PassContext& context, const Option& option) {
  const double metres = advance(context, option.target());
  if (option.type == PassType::High && !context.isInCrossArea) return std::min(gainBonus * metres + 1, 1.4);
  return (context.isNearGoal ? gainBonusNearGoal : gainBonus) * metres + 1;
}

bool isQuickPass(const PassContext& context, const Option& option) {
  const Athlete& passer = context.passer;
  return context.isQuick && num::lt(option.sqrLength, sqr(longestQuickPass)) &&
         hasAppropriatePassAnimationCore(passer, option.target(),
                                         getPassAnimationTypeCore(passer, option.target(), option.type));
}

double worthOf(const PassContext& context, const Receiver& receiver, const Option& option) {
  const double worth = emphasisFactor(context, option.target()) *
                       tacticFactor(context, receiver.athlete, option) *
                       receiverFactor(context, receiver, option.target());
  const double rolling = option.type == PassType::Ground && !option.hasOpponentInWay ? context.rolling : 1;
  return worth * rolling * (isQuickPass(context, option) ? 100 : advanceFactor(context, option));
}

// Returns the smallest advance with which a pass can beat `score`, in metres. Inverts `advanceFactor`, and
// assumes the highest values of the other factors in `worthOf`.
double advanceToBeat(const PassContext& context, const Receiver& receiver, double score) {
  if (score < 0 || context.isQuick) return noMinimumScore;
  const double factor = score / (context.maxTacticsFactor * (receiver.runsForward ? runnerFactor : 1));
  return (factor - 1) / (context.isNearGoal && factor > 1 ? gainBonusNearGoal : gainBonus);
}

// ---- One point ----

// If a pass has several faults, opponents in the way decide its score first, then the receiver's timing, then
// the flaw of the pass itself. Passes that can't beat `scoreToBeat` aren't rated exactly, to save time.
double scoreOf(const PassContext& context, const Receiver& receiver, Option& option, double scoreToBeat) {
  const double flaw = flawOf(context, receiver.athlete, option);
  if (flaw < 0 && std::max(flaw, avoid::hasNearerEnemy) <= scoreToBeat) return scoreToBeat;

  const bool isLost = !option.isHeader && isOpponentThereFirst(context, option);
  if (isLost && avoid::hasNearerEnemy <= scoreToBeat) return scoreToBeat;

  chooseType(context, option);
  if (isLost) return avoid::hasNearerEnemy;
  if (option.hasOpponentInWay && !option.point.isLeadPass) return avoid::hasEnemyInPassLine;

  const double maxWorth = worthOf(context, receiver, option);
  if (!option.isHeader && maxWorth <= scoreToBeat && scoreToBeat >= 0) return scoreToBeat;
  const Time flight = flightTime(context.passer, receiver.athlete, option.point, option.type);
  const double worth = maxWorth * (option.isHeader ? headerThreatFactor(receiver.athlete, option.target())
                                                   : shareAfterOpponents(context, option, flight));
  if (worth <= scoreToBeat && avoid::unreasonable <= scoreToBeat) return scoreToBeat;
  if (!meetsBall(context.passer, receiver.athlete, option.point, option.type, context.untilKick, flight))
    return avoid::speedNotSatisfied;
  if (flaw < 0) return flaw;
  if (isAimlessHighBall(context, option)) return avoid::unreasonable;
  return worth;
}

ScoredPass bestFor(const PassContext& context, Athlete& athlete, bool isCross,
                   double scoreToBeat = noMinimumScore) {
  const Receiver receiver{athlete};
  ScoredPass best{.score = scoreToBeat};
  double minAdvance = advanceToBeat(context, receiver, scoreToBeat);
  if (!context.isInCrossArea &&
      advance(context, athlete.position) + maxTargetDistanceFrom(athlete) <= minAdvance)
    return best;

  std::optional<CandidatePoint> previous;
  for (const CandidatePoint& point : getCandidateTargetPositionsForOneAthlete(context.passer, athlete)) {
    const Vec2 target = point.targetPosition;
    // After the first point for a cross, the receiver expects a cross at the other points, too.
    isCross = isCross || (context.isInCrossArea && isNormalCrossLow(context.passer, target));
    if (previous == point) continue;  // if the receiver stands still, some points are equal
    previous = point;
    const bool isHeader = isCross && !context.prefersCutting;
    if (!isHeader && advance(context, target) <= minAdvance) continue;

    Option option{.point = point,
                  .isCross = isCross,
                  .isHeader = isHeader,
                  .width = std::abs(target.x - context.from.x),
                  .gain = context.sign * (context.from.y - target.y),
                  .sqrLength = sqrdist(context.from, target),
                  .sqrRun = sqrdist(athlete.position, target)};
    const double score = scoreOf(context, receiver, option, best.score);
    if (score <= best.score) continue;
    best = {{.targetAthlete = &athlete,
             .targetPosition = target,
             .type = option.type,
             .isLeadPass = point.isLeadPass,
             .isCrossLow = isCross},
            score};
    minAdvance = advanceToBeat(context, receiver, score);
  }
  return best;
}

// ---- Teammates ----

// Allows for a receiver who keeps running forward until the ball is kicked.
double onsideMargin(const PassContext& context, const Athlete& receiver) {
  const double sqrDistance = sqrdist(context.from, receiver.position);
  if (context.isInCrossArea || !isRunningForward(receiver) || num::le(sqrDistance, sqr(15))) return 0;
  return num::clamp(0.004 * sqrDistance + 0.1, 1, 2);
}

}  // namespace

void calculatePass(Athlete& athlete) {
  const auto& dribbles = athlete.decision.candidateDribbleActions;
  const double scoreToBeat =
      dribbles.empty() || dribbles.front().weight < 0 ? noMinimumScore : dribbles.front().weight;
  auto& candidates = athlete.decision.candidatePassActions;
  candidates.clear();
  for (const ScoredPass& target : getCandidatePassTargets(athlete, scoreToBeat))
    candidates.push_back({target.pass, target.score});
  athlete.decision.hasWonBallWithoutCounterAttack = false;
}

FixedVec<ScoredPass, 3> getCandidatePassTargets(Athlete& athlete, double scoreToBeat) {
  const PassContext context = makePassContext(athlete, isPlaying(athlete, {ClipLabel::BreakThrough}));
  FixedVec<ScoredPass, teamSize> targets;
  for (Athlete* receiver : athlete.team->athletes) {
    if (receiver != &athlete &&
        num::ge(getDistanceYToOffsideLine(athlete, receiver->position), onsideMargin(context, *receiver))) {
      const ScoredPass target = bestFor(context, *receiver, false, scoreToBeat);
      if (target.score > scoreToBeat) targets.push_back(target);
    }
  }
  FixedVec<ScoredPass, 3> best;
  for (const ScoredPass& target : selector::maxn(targets, 3, [](const ScoredPass& t) { return t.score; }))
    best.push_back(target);
  return best;
}

ScoredPass selectBestPassTargetForOneAthlete(Athlete& passer, Athlete& receiver, bool isCross) {
  return bestFor(makePassContext(passer, false), receiver, isCross);
}

bool isNormalCrossLow(const Athlete& passer, Vec2 target) {
  return field::isInCrossLowArea(passer.position, sign(passer)) &&
         field::isInCrossLowReceiveArea(target, sign(passer)) &&
         !isCloserThan(passer.position, target, minCrossDistance);
}

double headerThreatFactor(const Athlete& receiver, Vec2 target) {
  if (field::isInHeaderArea(target, sign(receiver)) && getCooldownSkill(receiver, SkillId::PowerfulHeader))
    return 10;
  return receiver.isCenterForward() ? 2 : 1;
}

}  // namespace emulator

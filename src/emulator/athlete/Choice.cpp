#include "emulator/athlete/Choice.h"

#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double frontAngle = num::pi / 2;

// Outside a circle around a point behind the goal, only the distance to the goal line counts.
constexpr double depthBehindGoal = 18.8, sqrCircleRadius = 50.8 * 50.8;

enum class Measure { AlongPitch, StraightToGoal, None };

Measure measureOf(const Athlete& athlete) {
  const Vec2 behindGoal{0, -sign(athlete) * (field::halfLength + depthBehindGoal)};
  if (num::ge(sqrdist(athlete.position, behindGoal), sqrCircleRadius)) return Measure::AlongPitch;
  return num::ge(getDistanceToEnemyGoalLine(athlete), 0) ? Measure::StraightToGoal : Measure::None;
}

// The order matters: among equal scores, the first candidate is chosen.
template <class Visit>
void forAllCandidates(const Athlete& athlete, Visit visit) {
  for (const auto& [action, weight] : athlete.decision.candidateDribbleActions) visit(action, weight);
  for (const auto& [action, weight] : athlete.decision.candidatePassActions) visit(action, weight);
  for (const auto& [action, weight] : athlete.decision.candidateShootActions) visit(action, weight);
}

void randomlySelectCuttingAction(Athlete& athlete) {
  FixedVec<DribbleAction, 3> cuts;
  for (const auto& candidate : athlete.decision.candidateDribbleActions) {
    if (candidate.key.isCutting) cuts.push_back(candidate.key);
  }
  if (cuts.size() < 2) return;
  if (const auto cut = selector::randomSelect(cuts, rng(athlete))) athlete.decision.chosenDPSAction = *cut;
}

bool facesEnemyGoal(const Athlete& athlete) {
  return num::gt(dot(athlete.bodyDirection, enemyGoal(athlete) - athlete.position), 0);
}

// ---- Short dribbles before the selected action ----

// Prevents endless short dribbles before a pass.
constexpr int maxPrePassDribbles = 2;

void adjustPass(Athlete& athlete, const PassAction& pass) {
  int& adjustmentCount = athlete.decision.prePassDribbleCount;
  if (!isPlaying(athlete, {label(Tag::MovePassAdjust)})) adjustmentCount = 0;
  if (!hasAppropriatePassAnimation(athlete) && adjustmentCount < maxPrePassDribbles) {
    ++adjustmentCount;
    return choosePassAdjustAction(athlete);
  }
  constexpr double maxEnemyDistance = 3;
  if (pass.isCrossLow && !hasMadeRoomForCross(athlete) &&
      hasNonGkEnemyAthleteInFront(athlete, norm(pass.targetPosition - athlete.position), maxEnemyDistance,
                                  frontAngle)) {
    chooseCrossLowAdjustAction(athlete);
  }
}

void adjustShot(Athlete& athlete) {
  constexpr double maxEnemyDistance = 10;
  if (isToldToCutInside(athlete) || isPlaying(athlete, {label(Tag::ShootAdjust), label(Tag::TurnAdjust)}))
    return;
  const Vec2 toGoal = norm(enemyGoal(athlete) - athlete.position);
  if (facesEnemyGoal(athlete) && hasNonGkEnemyAthleteInFront(athlete, toGoal, maxEnemyDistance, frontAngle))
    chooseShootAdjustAction(athlete);
}

void adjustDribble(Athlete& athlete) {
  constexpr double maxEnemyDistance = 12.5;
  if (isPlaying(athlete, {label(Tag::TurnAdjust)}) ||
      !field::isInEnemyArea(athlete.position, sign(athlete))) {
    return;
  }
  const Vec2 toGoal = norm(enemyGoal(athlete) - athlete.position);
  if (facesEnemyGoal(athlete) && hasEnemyAthleteInFront(athlete, toGoal, maxEnemyDistance, frontAngle))
    chooseTurnAdjustAction(athlete);
}

}  // namespace

void chooseDPS(Athlete& athlete) {
  Best<ChosenAction> best;
  forAllCandidates(athlete, [&](const auto& action, double weight) { best.offer(action, weight); });
  athlete.decision.chosenDPSAction = best.chosen.value_or(ChosenAction{});
  if (const auto* dribble = athlete.decision.chosen<DribbleAction>(); dribble && dribble->isCutting)
    randomlySelectCuttingAction(athlete);
}

void adjustDPS(Athlete& athlete) {
  const Decision& decision = athlete.decision;
  if (const auto* pass = decision.chosen<PassAction>()) return adjustPass(athlete, *pass);
  if (decision.chosen<ShootAction>()) return adjustShot(athlete);
  if (const auto* dribble = decision.chosen<DribbleAction>(); dribble && !dribble->isCutting)
    adjustDribble(athlete);
}

FixedVec<Candidate<ChosenAction>, 7> getBestActions(const Athlete& athlete, int n) {
  FixedVec<Candidate<ChosenAction>, 7> all;
  forAllCandidates(athlete, [&](const auto& action, double weight) { all.push_back({action, weight}); });
  return selector::maxn(all, n, [](const auto& candidate) { return candidate.weight; });
}

double calcAttackDistance(const Athlete& athlete, Vec2 point, std::optional<Vec2> reference) {
  switch (measureOf(athlete)) {
    case Measure::AlongPitch: return sign(athlete) * point.y + field::halfLength;
    case Measure::StraightToGoal: return dist(point, reference.value_or(enemyGoal(athlete)));
    case Measure::None: break;
  }
  return 0;
}

}  // namespace emulator

// The dribbling skills `BreakThrough` and `Metronome`
#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/match/MatchLog.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

using BreakThroughClips = FixedVec<BreakThroughClip, 32>;

bool isWithin(double value, double lo, double hi) { return num::ge(value, lo) && num::le(value, hi); }

bool isGoodDirection(const Athlete& athlete) {
  const Vec2 attackPosition = athlete.position * -sign(athlete);
  const double facing = sangle(athlete.team->forward(), athlete.bodyDirection);
  for (const BreakThroughDirectionRow& row : breakThroughDirectionConfig()) {
    if (isWithin(attackPosition.x, row.xMin, row.xMax) && isWithin(attackPosition.y, row.yMin, row.yMax) &&
        isWithin(facing, row.angleMin, row.angleMax)) {
      return true;
    }
  }
  return false;
}

bool endsTowardGoal(const Athlete& athlete, const Clip& clip) {
  return num::lt(angle(endBodyDirection(athlete, clip), enemyGoal(athlete) - endPosition(athlete, clip)),
                 num::pi / 2);
}

BreakThroughClips fittingBreakThroughs(const Athlete& athlete, std::span<const ClipId> clips) {
  BreakThroughClips fitting;
  const Vec2 toEnemy = athlete.decision.candidateEnemyForBreakThrough->position - athlete.position;
  const double angleToEnemy = sangle(athlete.bodyDirection, toEnemy);
  for (const BreakThroughRow& row : breakThroughAnimationConfig()) {
    if (contains(clips, row.clip) && isInAngleRange(row.angleMin, row.angleMax, angleToEnemy) &&
        isWithin(sqrmagnitude(toEnemy), row.sqrdistMin, row.sqrdistMax) &&
        endsTowardGoal(athlete, clip(row.clip))) {
      fitting.push_back({&clip(row.clip), &row});
    }
  }
  return fitting;
}

}  // namespace

// `Tag::Cross` means dribbles past a defender, not crosses into the penalty area.
void setCandidateBreakThroughAnimations(Athlete& athlete) {
  auto& candidates = athlete.decision.candidateBreakThroughAnimations;
  candidates.clear();
  if (!athlete.decision.candidateEnemyForBreakThrough || !isGoodDirection(athlete)) return;
  candidates = fittingBreakThroughs(athlete, possibleNextClips(athlete, Tag::Cross));
  if (candidates.empty()) candidates = fittingBreakThroughs(athlete, clipsWithTag(Tag::Cross));
}

bool calculateBreakThrough(Athlete& athlete) {
  Decision& decision = athlete.decision;
  const auto chosen = selector::randomSelect(decision.candidateBreakThroughAnimations, rng(athlete));
  if (!decision.candidateEnemyForBreakThrough || !chosen) {
    fault(athlete, "breaks through, but past whom?");
    return false;
  }
  decision.candidateDribbleActions = {{.key = {.clip = chosen->clip,
                                               .label = ClipLabel::BreakThrough,
                                               .breakThrough = chosen->config,
                                               .beaten = decision.candidateEnemyForBreakThrough},
                                       .weight = 1}};
  return true;
}

void calculateBreakThroughDefendInfo(Athlete& athlete) {
  Decision& decision = athlete.decision;
  const DribbleAction* dribble = decision.chosen<DribbleAction>();
  if (!dribble || !dribble->beaten || decision.stealAthlete || decision.foulAthlete) return;
  dribble->beaten->decision.breakThroughDefendInfo =
      BeatenDefenderReaction{.startTime = now(athlete),
                             .delay = dribble->breakThrough->delay,
                             .defendAnimation = &clip(dribble->breakThrough->defendAnimation),
                             .targetAthlete = &athlete};
  stopAnimation(*dribble->beaten);
  decision.candidateBreakThroughAnimations.clear();
}

std::span<const ClipId> getCandidateMetronomeAnimations(const Athlete& athlete) {
  return possibleNextClipsOrAll(athlete, Tag::Metronome);
}

void calculateMetronome(Athlete& athlete) {
  const Clip* chosen = selectShownOrRandomAnimation(athlete, athlete.manual.metronomeDribbleAnimation,
                                                    getCandidateMetronomeAnimations(athlete));
  athlete.decision.candidateDribbleActions = {
      {.key = {.clip = chosen, .label = label(Tag::Metronome)}, .weight = 1}};
}

}  // namespace emulator

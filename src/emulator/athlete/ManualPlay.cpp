#include "emulator/athlete/ManualPlay.h"

#include <utility>

#include "emulator/athlete/Choice.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/duels/Intercept.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/passing/SkillPass.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double minAngleBetweenDribbles = num::pi / 3;

// ---- The option of a skill ----

void offerDribble(Athlete& athlete, const Clip& clip, SkillId skill,
                  const BreakThroughRow* breakThrough = nullptr) {
  auto& list = athlete.manual.offer.dribbleList;
  list.push_back({.index = static_cast<int>(list.size()) + 1,
                  .clip = &clip,
                  .breakThrough = breakThrough,
                  .targetPosition = endPosition(athlete, clip),
                  .successProbability = calcDribbleSuccessProbability(athlete, clip, skill),
                  .skill = skill});
}

void offerDribbleSkill(Athlete& athlete, SkillId skill) {
  Manual& manual = athlete.manual;
  if (skill == SkillId::BreakThrough) {
    auto& clips = athlete.decision.candidateBreakThroughAnimations;
    const auto picked = selector::randomSelect(clips, rng(athlete));
    if (!picked) return;
    clips = {*picked};
    offerDribble(athlete, *picked->clip, skill, picked->config);
  } else if (skill == SkillId::Diving) {
    manual.divingDribbleAnimation = selectAnimation(athlete, clipsWithTag(Tag::RapidDribble));
    if (manual.divingDribbleAnimation) offerDribble(athlete, *manual.divingDribbleAnimation, skill);
  } else if (skill == SkillId::Metronome) {
    manual.metronomeDribbleAnimation = selectAnimation(athlete, getCandidateMetronomeAnimations(athlete));
    if (manual.metronomeDribbleAnimation) offerDribble(athlete, *manual.metronomeDribbleAnimation, skill);
  }
}

void offerPass(Athlete& athlete, const PassAction& pass, Tag tag, SkillId skill = SkillId::None) {
  const Clip* kick = selectPassAnimationByTargetPosition(athlete, tag, pass.targetPosition);
  if (!kick) return;
  athlete.manual.offer.passList.push_back(
      {.onfieldId = pass.targetAthlete->onfieldId,
       .pass = pass,
       .clip = kick,
       .successProbability = calcPassSuccessProbability(athlete, *pass.targetAthlete, pass.targetPosition,
                                                        pass.type, *kick, skill),
       .skill = skill});
}

void offerPassSkill(Athlete& athlete, SkillId skill) {
  FixedVec<PassAction, 2> passes;
  if (skill == SkillId::ThroughBall) passes = getManualOperationThroughBallActions(athlete);
  if (skill == SkillId::OverHeadBall) passes = getManualOperationOverHeadBallActions(athlete);
  if (skill == SkillId::CrossLow) passes = getManualOperationCrossLowActions(athlete);
  for (const PassAction& pass : passes) {
    offerPass(athlete, pass,
              skill == SkillId::CrossLow
                  ? Tag::CrossPass
                  : getPassAnimationTypeCore(athlete, pass.targetPosition, pass.type, true),
              skill);
  }
}

// ---- Ordinary options ----

struct RankedDribble {
  const Clip* clip = nullptr;
  double score = 0;
};
using RankedDribbles = FixedVec<RankedDribble, 64>;

RankedDribbles rankDribbles(const Athlete& athlete) {
  DribbleContext context = makeDribbleContext(athlete);
  // The user's options are measured to the goal, even if the athlete prefers cutting inside.
  context.remainingDistance = calcAttackDistance(athlete, athlete.position);
  RankedDribbles ranking;
  for (const ClipId id : clipsWithTag(Tag::ManualOperateDribble)) {
    const Clip& dribble = clip(id);
    const double score =
        calculateDribbleScore(athlete, context, dribble, ClipLabel::None, endPosition(athlete, dribble))
            .score;
    if (!num::gt(score, 0)) continue;
    ranking.push_back({&dribble, score});
    // Not sorted by `std::sort`, because `num::lt` treats nearly equal scores as equal.
    for (std::size_t i = ranking.size() - 1; i > 0 && num::lt(ranking[i - 1].score, ranking[i].score); --i) {
      std::swap(ranking[i - 1], ranking[i]);
    }
  }
  return ranking;
}

void offerDribbles(Athlete& athlete) {
  auto& list = athlete.manual.offer.dribbleList;
  for (const RankedDribble& dribble : rankDribbles(athlete)) {
    if (list.size() == list.capacity()) return;
    const Vec2 toEnd = endPosition(athlete, *dribble.clip) - athlete.position;
    bool isNew = true;
    for (const ManualDribbleOption& option : list) {
      isNew &= num::ge(angle(toEnd, option.targetPosition - athlete.position), minAngleBetweenDribbles);
    }
    if (isNew) offerDribble(athlete, *dribble.clip, SkillId::None);
  }
}

bool isOffered(const OfferedActions& offer, const Athlete& receiver) {
  for (const ManualPassOption& option : offer.passList) {
    if (option.pass.targetAthlete == &receiver) return true;
  }
  return false;
}

void offerPasses(Athlete& athlete) {
  auto& list = athlete.manual.offer.passList;
  const auto tagOf = [&](const PassAction& pass) {
    return getPassAnimationTypeCore(athlete, pass.targetPosition, pass.type, true);
  };
  FixedVec<ScoredPass, teamSize> targets;
  for (Athlete* receiver : athlete.team->athletes) {
    if (receiver == &athlete || isOffered(athlete.manual.offer, *receiver)) continue;
    const ScoredPass target = selectBestPassTargetForOneAthlete(athlete, *receiver);
    if (num::gt(target.score, 0) &&
        hasAppropriatePassAnimationCore(athlete, target.pass.targetPosition, tagOf(target.pass))) {
      targets.push_back(target);
    }
  }
  const int freeSlotCount = static_cast<int>(list.capacity() - list.size());
  for (const ScoredPass& target :
       selector::maxn(targets, freeSlotCount, [](const ScoredPass& t) { return t.score; })) {
    offerPass(athlete, target.pass, tagOf(target.pass));
  }
}

}  // namespace

void calcManualOperate(Athlete& athlete) {
  if (athlete.outputs.hasAction()) return;
  Manual& manual = athlete.manual;
  manual.offer = {};

  const SkillId skill = judgeWithBallSkill(athlete);
  manual.shootEnabledSkillId = skill == SkillId::HeavyGunner ? skill : SkillId::None;
  offerDribbleSkill(athlete, skill);
  offerPassSkill(athlete, skill);
  offerDribbles(athlete);
  offerPasses(athlete);

  manual.offer.longShotSkill = manual.shootEnabledSkillId;
  manual.offer.isShootEnabled = manual.shootEnabledSkillId != SkillId::None || isInNormalShootArea(athlete);
  manual.offer.manualOperateTimes = athlete.team->manualOperateTimes + 1;
}

bool hasValidOperation(const Athlete& athlete) {
  return !athlete.manual.offer.dribbleList.empty() && !athlete.manual.offer.passList.empty();
}

void outputManualOperateAction(Athlete& athlete) {
  athlete.outputs.action = output::ManualOperate{};
  athlete.manual.inManualOperating = true;
  athlete.manual.type = ManualOperateType::Invalid;
  athlete.team->inManualOperating = true;
  ++athlete.team->manualOperateTimes;
}

const Clip* selectShownOrRandomAnimation(Athlete& athlete, const Clip*& shownClip,
                                         std::span<const ClipId> otherClips) {
  const Clip* const chosen = std::exchange(shownClip, nullptr);
  return selectAnimation(athlete, chosen ? std::span(&chosen->id, 1) : otherClips);
}

void manualDribble(Athlete& athlete, int index) {
  for (const ManualDribbleOption& option : athlete.manual.offer.dribbleList) {
    if (option.index != index) continue;
    athlete.manual.successProbability = option.successProbability;
    if (option.skill != SkillId::None) {
      athlete.manual.skillId = option.skill;
    } else {
      athlete.decision.chosenDPSAction = DribbleAction{.clip = option.clip, .label = label(Tag::Dribble)};
    }
    return;
  }
}

void clearManualOperate(Athlete& athlete) {
  athlete.manual = {};
  Team& team = *athlete.team;
  // The count stays at its maximum, so the user can't decide again until `clearTeamManualOperate` resets it.
  if (!team.inManualOperating || team.manualOperateTimes < maxManualOperateTimes) return;
  team.outputIsManualOperateEnded = true;
  team.inManualOperating = false;
  team.manualOperateRemainingCoolDown = manualOperateCoolDown;
}

}  // namespace emulator

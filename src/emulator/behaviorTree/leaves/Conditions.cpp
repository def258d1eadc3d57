#include "emulator/behaviorTree/leaves/Conditions.h"

#include "emulator/match/MatchClock.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double desperateFrom = 60, desperateUntil = 90;  // match minutes

const PassAction* chosenPass(const Athlete& athlete) { return athlete.decision.chosen<PassAction>(); }

}  // namespace

bool entryModifierExecutionCondition(Athlete& athlete) { return !athlete.skill.isEntryModifierExecuted; }
bool canCastDesperateFightCondition(Athlete& athlete) {
  if (!has(athlete.skill.availableSkills, SkillId::DesperateFight) ||
      hasBuff(athlete, SkillId::DesperateFight))
    return false;
  const double minute = getActualDisplayTime(*athlete.match);
  return num::ge(minute, desperateFrom) && num::le(minute, desperateUntil);
}
bool attackCondition(Athlete& athlete) { return athlete.team->isAttackRole(); }
bool defendCondition(Athlete& athlete) { return athlete.team->isDefendRole(); }
bool isGkCondition(Athlete& athlete) { return athlete.isGoalkeeper(); }
bool isNonGkCondition(Athlete& athlete) { return !athlete.isGoalkeeper(); }

bool isBallOnPitchCondition(Athlete& athlete) { return !athlete.match->ballOutOfField; }
bool hasBallCondition(Athlete& athlete) { return athlete.hasBall; }
bool postSavePassCondition(Athlete& athlete) { return athlete.graspBall; }

bool ballPassCondition(Athlete& athlete) { return ball(athlete).taskAs<PassTask>(); }
bool ballPassMoveToTimeCondition(Athlete& athlete) {
  const auto* pass = ball(athlete).taskAs<PassTask>();
  return pass && pass->receiverArriveTime >= nextTime(athlete);
}
bool ballInterceptMoveToTimeCondition(Athlete& athlete) {
  const auto* pass = ball(athlete).taskAs<PassAndInterceptTask>();
  return pass && pass->interceptorArriveTime >= nextTime(athlete);
}
bool ballPassReceiverCondition(Athlete& athlete) {
  const PassTask* pass = ball(athlete).currentPass();
  return pass && pass->receiver == &athlete;
}
bool ballInterceptorCondition(Athlete& athlete) {
  const auto* pass = ball(athlete).taskAs<PassAndInterceptTask>();
  return pass && pass->interceptor == &athlete;
}
bool ballSaverCondition(Athlete& athlete) {
  const auto* shot = ball(athlete).taskAs<ShootAndSaveTask>();
  return shot && shot->saver == &athlete;
}
bool ballSaveMoveToAnimationCondition(Athlete& athlete) { return !athlete.clips.queue.empty(); }
bool ballStealCondition(Athlete& athlete) {
  const auto* steal = ball(athlete).taskAs<StealTask>();
  return steal && steal->stealer == &athlete;
}
bool foulCondition(Athlete& athlete) {
  const auto* foul = ball(athlete).taskAs<FoulTask>();
  return foul && foul->fouler == &athlete;
}
bool isInvolvedInBallTaskCondition(Athlete& athlete) {
  return ballPassReceiverCondition(athlete) || ballInterceptorCondition(athlete) ||
         ballSaverCondition(athlete) || ballStealCondition(athlete) || foulCondition(athlete);
}

bool shouldBlockCondition(Athlete& athlete) { return athlete.decision.shouldBlock; }
bool isBeatenByDribblerCondition(Athlete& athlete) {
  return athlete.decision.breakThroughDefendInfo.has_value();
}
bool isWaitingForSetPieceCondition(Athlete& athlete) {
  const Match& match = *athlete.match;
  if (!match.isFrozen) return false;
  const bool marksTarget =
      (match.frozenType == FrozenType::CornerKick && match.cornerKickDefender == &athlete) ||
      (match.frozenType == FrozenType::WingDirectFreeKick && match.wingDirectFreeKickDefender == &athlete);
  return !marksTarget;
}

bool dribbleCondition(Athlete& athlete) { return athlete.decision.chosen<DribbleAction>(); }
bool passCondition(Athlete& athlete) { return chosenPass(athlete); }
bool shootCondition(Athlete& athlete) { return athlete.decision.chosen<ShootAction>(); }
bool highPassCondition(Athlete& athlete) {
  const PassAction* pass = chosenPass(athlete);
  return pass && pass->type == PassType::High;
}
bool groundPassCondition(Athlete& athlete) {
  const PassAction* pass = chosenPass(athlete);
  return pass && pass->type == PassType::Ground;
}
bool followedDribbleCondition(Athlete& athlete) { return athlete.manual.isDribblingAfterManualPass; }

bool volleyShootCondition(Athlete& athlete) { return athlete.decision.catchType == CatchType::VolleyShoot; }
bool powerfulHeaderCondition(Athlete& athlete) {
  return athlete.decision.catchType == CatchType::PowerfulHeader;
}
bool normalCatchShootCondition(Athlete& athlete) {
  const CatchType type = athlete.decision.catchType;
  return type == CatchType::NormalHeader || type == CatchType::NormalVolleyShoot ||
         type == CatchType::OffTheBall;
}
bool catchPassCondition(Athlete& athlete) { return isFirstTimePass(athlete.decision.catchType); }

}  // namespace emulator

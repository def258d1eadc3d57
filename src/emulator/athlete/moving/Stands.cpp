#include "emulator/athlete/moving/Stands.h"

#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/match/MatchLog.h"
#include "emulator/state/Match.h"

namespace emulator {

// ---- Standing ----

namespace {

constexpr double runOutSpeed = 5;

// May be called in every frame, so it must not fill the queue.
template <class Choose>
void queueStand(Athlete& athlete, Choose choose) {
  if (athlete.clips.queue.size() < 2) pushAnimation(athlete, *choose(), false);
}

void queueStand(Athlete& athlete, Tag tag) {
  queueStand(athlete, [&] { return selectAnimation(athlete, clipsWithTag(tag)); });
}

Tag frozenStand(const Athlete& athlete) {
  if (athlete.match->frozenType == FrozenType::KickOff) return Tag::OpeningStand;
  return athlete.team->isAttackRole() ? Tag::CornerStay : Tag::CornerStayDef;
}

}  // namespace

void frozenStay(Athlete& athlete) {
  if (!athlete.isGoalkeeper() || athlete.team->isAttackRole())
    return queueStand(athlete, frozenStand(athlete));
  switch (athlete.match->frozenType) {
    case FrozenType::CenterDirectFreeKick:
    case FrozenType::WingDirectFreeKick:
    case FrozenType::CornerKick: return queueStand(athlete, Tag::StandGK);
    default: break;
  }
  const Vec2 home = athlete.area.center;
  startGoalkeeperMove(athlete, home, norm(ball(athlete).position - home));
}

void wallStand(Athlete& athlete) { queueStand(athlete, Tag::WallStand); }

void openingStandAfterBallOut(Athlete& athlete) {
  static const Clip& runOut = clipNamed("P3_1");
  const QueuedClip* current = athlete.clips.currentClip();
  const bool isRunning = current && current->motion.moveType == MoveType::NonTurnForward &&
                         num::gt(current->motion.speed, runOutSpeed) && current->clip != &runOut;
  queueStand(athlete,
             [&] { return isRunning ? &runOut : selectAnimation(athlete, clipsWithTag(Tag::OpeningStand)); });
}

void stayCelebrateAfterGoal(Athlete& athlete) { queueStand(athlete, Tag::StayCelebrate); }

// ---- Blocks and duels ----

namespace {

constexpr double blockDistance = 1.5;

Vec2 strikePoint(const Athlete& enemy) {
  if (enemy.clips.queue.empty()) return enemy.targetPosition;
  const QueuedClip& kick = enemy.clips.queue.front();
  return kick.startPosition + vyrotate(lastTouchPose(*kick.clip).position, kick.startBodyDirection);
}

void jumpToward(Athlete& athlete, Tag tag, Vec2 target) {
  const Clip* nearest = nullptr;
  double minDistance = 0;
  for (const ClipId id : clipsWithTag(tag)) {
    const Clip& jump = clip(id);
    const double distance = sqrdist(positionAtOffset(athlete, jump.targetPosition()), target);
    if (!nearest || num::le(distance, minDistance)) nearest = &jump, minDistance = distance;
  }
  pushAnimation(athlete, *nearest, false, athlete.bodyDirection, true);
}

}  // namespace

void predictMoveDefendOfBlock(Athlete& athlete) {
  const Athlete* enemy = athlete.decision.blockEnemy;
  if (!enemy) return fault(athlete, "blocks nobody's shot");
  const Vec2 strike = strikePoint(*enemy);
  if (isHeader(enemy->decision.catchType)) return jumpToward(athlete, Tag::HighBlock, strike);
  jumpToward(athlete, Tag::Block, strike + norm(ownGoal(athlete) - strike) * blockDistance);
}

void selectHeadingDuelAnimation(Athlete& athlete) {
  if (const auto* pass = ball(athlete).taskAs<PassAndInterceptTask>())
    jumpToward(athlete, Tag::HighBlock, pass->interceptor->position);
}

void breakThroughDefendStay(Athlete& athlete, Vec2 direction, Time duration) {
  static const Clip &hold = clipNamed("A02"), &shortHold = clipNamed("P1_2");
  const Clip& chosen = selector::tossCoin(0.5, rng(athlete)) ? hold : shortHold;
  pushAnimation(athlete, {.clip = &chosen, .time = duration, .startBodyDirection = norm(direction)});
}

void breakThroughDefend(Athlete& athlete) {
  const auto& info = athlete.decision.breakThroughDefendInfo;
  if (!info) return fault(athlete, "answers no break-through");
  pushAnimation(athlete, *info->defendAnimation, false,
                norm(info->targetAthlete->position - athlete.position), true);
}

}  // namespace emulator

#include "emulator/behaviorTree/leaves/ManualOperation.h"

#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/match/MatchLog.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

// The user may decide only if fewer frames than this follow the last touch of the current dribble.
constexpr int maxFrameInManualOperateAnimation = 5;
constexpr int firstTimeMaxFrameInManualOperateAnimation = 10;

bool isFirstOfMatch(const Team& team) { return team.stats.manualOperateEnterTimes < 1; }

bool hasShortDribbleEnd(const Athlete& athlete) {
  const QueuedClip* entry = athlete.clips.currentClip();
  return entry && entry->isDribble &&
         entry->clip->totalFrame - entry->clip->lastTouch < (isFirstOfMatch(*athlete.team)
                                                                 ? firstTimeMaxFrameInManualOperateAnimation
                                                                 : maxFrameInManualOperateAnimation);
}

bool isPlaceForManualOperation(const Athlete& athlete) {
  const QueuedClip& entry = athlete.clips.current;
  const Vec2 lastTouch =
      entry.startPosition + vyrotate(lastTouchPose(*entry.clip).position, entry.startBodyDirection);
  const auto& area =
      isFirstOfMatch(*athlete.team) ? field::isInFirstEnterManualOperateArea : field::isInManualOperateArea;
  return area(lastTouch, sign(athlete)) &&
         !(field::isInForceShootArea(athlete.position, sign(athlete)) && isInNormalShootArea(athlete));
}

bool isTimeForManualOperation(const Athlete& athlete) {
  const Team& team = *athlete.team;
  if (!athlete.match->allowManualOperation || !team.isPlayerTeam || team.manualOperateRemainingCoolDown > 0 ||
      !hasShortDribbleEnd(athlete) || team.manualOperateTimes >= maxManualOperateTimes || !athlete.hasBall) {
    return false;
  }
  return team.inManualOperating ? !athlete.manual.isDribblingAfterManualPass
                                : isPlaceForManualOperation(athlete) && !athlete.manual.inManualOperating;
}

}  // namespace

bool manualOperateCondition(Athlete& athlete) {
  if (!isTimeForManualOperation(athlete)) return false;
  calcManualOperate(athlete);
  return hasValidOperation(athlete);
}

// The match pauses after the first call, so that the user can decide.
Result manualOperateTask(Athlete& athlete, bool) {
  Manual& manual = athlete.manual;
  if (!manual.inManualOperating) outputManualOperateAction(athlete);
  if (manual.type == ManualOperateType::Invalid) {
    manual.type = ManualOperateType::Auto;
    return Result::Running;
  }
  const Team& team = *athlete.team;
  TeamStatistics& stats = athlete.team->stats;
  if (++stats.manualOperateTriggerTimes == 1) athlete.match->firstManualOperateTime = now(athlete);
  if (team.manualOperateTimes == 1) ++stats.manualOperateEnterTimes;
  return Result::Success;
}

bool manualDPSCondition(Athlete& athlete) {
  const Manual& manual = athlete.manual;
  const bool hasChosen = manual.inManualOperating && manual.type != ManualOperateType::Invalid &&
                         manual.type != ManualOperateType::Auto;
  note(athlete, "manualDPSCondition: %s", hasChosen ? "success" : "fail");
  return hasChosen;
}

bool manualOperateSkillCondition(Athlete& athlete) { return athlete.manual.skillId != SkillId::None; }

}  // namespace emulator

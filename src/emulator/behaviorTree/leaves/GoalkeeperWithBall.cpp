#include "emulator/behaviorTree/leaves/GoalkeeperWithBall.h"

#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/duels/Intercept.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/behaviorTree/leaves/WithBall.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchRules.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

constexpr double minPostSavePassDistance = 5;
constexpr double ownGoalDepth = 45;  // m from the halfway line
constexpr double shortThrowReach = 15, longThrowReach = 30;

Athlete& drawPostSaveReceiver(Athlete& goalkeeper) {
  FixedVec<Athlete*, teamSize> candidates;
  for (Athlete* mate : goalkeeper.team->athletes) {
    if (mate != &goalkeeper && !isCloserThan(mate->position, goalkeeper.position, minPostSavePassDistance) &&
        num::lt(mate->position.y * sign(goalkeeper), ownGoalDepth)) {
      candidates.push_back(mate);
    }
  }
  if (candidates.empty()) return randomTeammate(goalkeeper);
  return **selector::randomSelect(candidates, rng(goalkeeper));
}

Tag postSavePassClips(double distance) {
  if (num::lt(distance, shortThrowReach)) return Tag::GKShortThrow;
  return num::lt(distance, longThrowReach) ? Tag::GKLongThrow : Tag::GKLongPass;
}

}  // namespace

void judgeSoulFluctuationTask(Athlete& athlete) { judgeAfterShootMissSkills(*athlete.match); }

void puntKickTask(Athlete& athlete) {
  note(athlete, "puntKickTask");
  addBuff(athlete, SkillId::PuntKick, athlete);
  athlete.clips.hasCurrentClip = false;  // so that any kick can follow
  athlete.position.y = num::clamp(athlete.position.y, -field::halfLength, field::halfLength);
  face(athlete, athlete.decision.chosen<PassAction>()->targetPosition);
  if (athlete.graspBall) {
    selectAndPushAnimation(athlete, Tag::GKLongPass, true);
  } else {
    selectPassAnimation(athlete);
  }
  startHighPass(athlete, SkillId::PuntKick);
}

Result gkStayWithBallTask(Athlete& athlete, bool isRunning) {
  if (!isRunning) {
    athlete.decision.stealAthlete = athlete.decision.foulAthlete = nullptr;
    const Clip* stay = selectAnimation(
        athlete, possibleNextClipsOrAll(athlete, Tag::GKStay),
        [&](const Clip& clip) { return field::isInside(positionAtOffset(athlete, clip.targetPosition())); });
    pushAnimation(athlete, *stay, true);
    updateOutputDribbleActionStatus(athlete);
  }
  return hasAnimationEnded(athlete, now(athlete)) ? Result::Success : Result::Running;
}

void postSavePassTask(Athlete& athlete) {
  note(athlete, "postSavePassTask");
  PassAction pass = selectBestPassTargetForOneAthlete(athlete, drawPostSaveReceiver(athlete)).pass;
  face(athlete, pass.targetPosition);
  const Tag clips = postSavePassClips(dist(athlete.position, pass.targetPosition));
  pass.type = clips == Tag::GKShortThrow ? PassType::Ground : PassType::High;
  setPassAction(athlete, pass);
  selectAndPushAnimation(athlete, clips, true);
  startPass(athlete);
  if (clips == Tag::GKLongPass) judgeIntercept(athlete);
  updateOutputPassActionStatus(athlete);
  if (clips == Tag::GKLongPass) return;
  if (auto* output = std::get_if<output::Pass>(&athlete.outputs.action))
    output->passBodyPartType = PassBodyPart::Hand;
}

}  // namespace emulator

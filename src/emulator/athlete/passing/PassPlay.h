// Plays a selected pass, from the choice of its clip to the point where the ball is caught.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;

void setPassAction(Athlete& passer, PassAction pass);
void manualPass(Athlete& passer, int receiverOnfieldId);

// ---- Clips ----
Tag getPassAnimationTypeCore(const Athlete& passer, Vec2 target, PassType type, bool isManual = false);
Tag getPassAnimationType(const Athlete& passer);
void selectPassAnimation(Athlete& passer);
void selectCrossLowAnimation(Athlete& passer);
// Returns whether any possible next clip can send the ball to the target. If there is no possible next clip,
// `fallback` checks all of the tag's clips instead.
bool hasAppropriatePassAnimationCore(const Athlete& passer, Vec2 target, Tag tag, bool fallback = false);
bool hasAppropriatePassAnimation(const Athlete& passer, bool fallback = false);

// ---- The steps of a pass, in this order ----
void startPass(Athlete& passer);
// Call `judgeIntercept` before `updateOutputPassActionStatus` if the pass can be intercepted.
struct PassDetails {
  SkillId skillName = SkillId::None;
  bool noNeedJudgeOffside = false;
};
void updateOutputPassActionStatus(Athlete& passer, const PassDetails& report = {});
void passBall(Athlete& passer);

// Computes when and where the receiver or interceptor must meet the ball.
void calcCatchAnimation(Athlete& passer, Vec2 catchPoint, Athlete& catcher, bool isInterception);

}  // namespace emulator

// Carrying out a pass: its clip, its timing, its outcome on the ball, and the release.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;

void setPassAction(Athlete& passer, PassAction pass);     // makes it the chosen one
void manualPass(Athlete& passer, int receiverOnfieldId);  // the user's choice among the options

// ---- Clips ----
Tag getPassAnimationTypeCore(const Athlete& passer, Vec2 target, PassType type, bool isManual = false);
Tag getPassAnimationType(const Athlete& passer);  // of the chosen pass
void selectPassAnimation(Athlete& passer);
void selectCrossLowAnimation(Athlete& passer);
// With the fallback, the whole tag counts when the present clip has no follow-ups of its own.
bool hasAppropriatePassAnimationCore(const Athlete& passer, Vec2 target, Tag tag, bool fallback = false);
bool hasAppropriatePassAnimation(const Athlete& passer, bool fallback = false);

// ---- One pass, in this order ----
void startPass(Athlete& passer);
// The interception is judged in between; see Intercept.h.
struct PassReport {
  SkillId skillName = SkillId::None;
  bool noNeedJudgeOffside = false;
};
void updateOutputPassActionStatus(Athlete& passer, const PassReport& report = {});
void passBall(Athlete& passer);  // in the frame in which the ball leaves the foot

// When and where the catcher, a receiver or an interceptor, has to meet the ball.
void calcCatchAnimation(Athlete& passer, Vec2 catchPoint, Athlete& catcher, bool isInterception);

}  // namespace emulator

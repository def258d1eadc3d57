// Plays a selected pass: chooses the clip, computes when the ball arrives, and kicks it.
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
void selectPassAnimation(Athlete& passer);
void selectCrossLowAnimation(Athlete& passer);
// If no clip of the tag can follow the current clip, `fallback` allows all of them.
bool hasAppropriatePassAnimationCore(const Athlete& passer, Vec2 target, Tag tag, bool fallback = false);
bool hasAppropriatePassAnimation(const Athlete& passer, bool fallback = false);

// ---- The steps of a pass, in this order ----
void startPass(Athlete& passer);
struct PassSettings {
  SkillId skillName = SkillId::None;
  bool ignoresOffside = false;
};
// Stores the pass as the ball's next task. Call `judgeIntercept` first if it can be intercepted.
void updateOutputPassActionStatus(Athlete& passer, const PassSettings& options = {});
void passBall(Athlete& passer);

// Stops `catcher`, and computes when he must reach `catchPoint` and how fast the ball flies there.
void calcCatchAnimation(Athlete& passer, Vec2 catchPoint, Athlete& catcher, bool isInterception);

}  // namespace emulator

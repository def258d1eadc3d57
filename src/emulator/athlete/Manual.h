// Decisions that the user takes for his side's ball carrier: a chain of at most three, each with a few
// options.
#pragma once

#include <optional>
#include <span>

#include "emulator/actions/Action.h"
#include "emulator/athlete/Decision.h"

namespace emulator {

inline constexpr int maxManualOperateTimes = 3;
inline constexpr Time manualOperateCoolDown = 20_s;  // after a chain

// A chain may start or go on only when the present dribble clip has fewer frames left after its last touch.
inline constexpr int maxFrameInManualOperateAnimation = 5;
inline constexpr int firstTimeMaxFrameInManualOperateAnimation = 10;

struct Manual {
  ManualOperateAction offer;  // its options stay while the user chooses and the choice is carried out
  bool inManualOperating = false;
  ManualOperateType type = ManualOperateType::Invalid;
  SkillId skillId = SkillId::None;  // chosen with a skill's option
  SkillId shootEnabledSkillId = SkillId::None;
  std::optional<double> successProbability;  // as shown; the real chance is kept within it
  bool isFollowedDribble = false;            // the short dribble after receiving a manual pass

  // The clips shown with the options, to be used when they are chosen.
  const Clip* passAnimation = nullptr;
  const Clip* divingAnimation = nullptr;
  const Clip* metronomeAnimation = nullptr;
};

// Works out the options for this moment. Draws, even when nothing comes of it.
void calcManualOperate(Athlete& athlete);
bool validOperationExist(const Athlete& athlete);  // at least one dribble and one pass
void outputManualOperateAction(Athlete& athlete);  // sends the options; the host stops for the user

// The clip that the user was shown with his option, or else one of the others. One draw.
const Clip* selectShownAnimation(Athlete& athlete, const Clip*& shown, std::span<const ClipId> others);

// Applies the user's choice of a dribble option. His pass is in PassPlay.h, his shot in Shoot.h.
void manualDribble(Athlete& athlete, int index);

void clearManualOperate(Athlete& athlete);  // leaves manual operation; may end the side's chain

}  // namespace emulator

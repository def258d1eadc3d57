// The best place to pass to, and how good that pass is.
#pragma once

#include "emulator/actions/Action.h"
#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Athlete;

struct PassTarget {
  PassAction pass{};
  double score = 0;  // negative when the pass must be avoided
};

struct CandidatePoint {
  bool isLeadPass = false;
  Vec2 targetPosition{};
};
using CandidatePoints = SmallVec<CandidatePoint, 40>;

enum class Aim : std::uint8_t { None, ThroughBall, Goal };

void calculatePass(Athlete& athlete);                               // fills his candidate passes
SmallVec<PassTarget, 3> getCandidatePassTargets(Athlete& athlete);  // best first
PassTarget selectBestPassTargetForOneAthlete(Athlete& passer, Athlete& receiver, bool isCross = false,
                                             bool isBreakThrough = false);
CandidatePoints getCandidateTargetPositionsForOneAthlete(const Athlete& passer, const Athlete& receiver,
                                                         Aim aim = Aim::None);
bool isNormalCrossLow(const Athlete& passer, Vec2 target);

// The passes of skills. When one is found it becomes the chosen pass and is kept for the skill.
bool judgeThroughBallTeammate(Athlete& passer, const Athlete* leftOut = nullptr);
bool judgeOverHeadBallTeammate(Athlete& passer, const Athlete* leftOut = nullptr);
bool judgeCrossLowTeammate(Athlete& passer, const Athlete* leftOut = nullptr);  // one draw
bool judgePuntKickTeammate(Athlete& passer);

// One or two passes of a skill to offer to the user.
SmallVec<PassAction, 2> getManualOperationThroughBallActions(Athlete& passer);
SmallVec<PassAction, 2> getManualOperationOverHeadBallActions(Athlete& passer);
SmallVec<PassAction, 2> getManualOperationCrossLowActions(Athlete& passer);

PassAction getThrowInTarget(Athlete& thrower);  // draws, and may re-place receivers

}  // namespace emulator

// Decides whether an opponent intercepts a pass.
#pragma once

#include <cstdint>

#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;
struct Clip;

enum class SetPiecePass : std::uint8_t { None, CornerKick, WingDirectFreeKick };

double getPassAbilityForCalculation(const Athlete& passer);
void judgeIntercept(Athlete& passer, SetPiecePass setPiece = SetPiecePass::None);

// These give the opponents' skills a chance to fire. Call them before `judgeIntercept`.
void judgeEnemyRationalIntercept(Athlete& passer);
void judgeFlakTower(Athlete& passer);
void judgeAirDominator(Athlete& passer);
void judgeAccurateAnticipation(Athlete& passer);

double calcPassSuccessProbability(const Athlete& passer, const Athlete& receiver, Vec2 target, PassType type,
                                  const Clip& kick, SkillId skill);

}  // namespace emulator

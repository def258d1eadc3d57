// Whether an opponent cuts out a pass. It is decided when the pass starts.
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

// The opponents' skills have their chance just before.
void judgeEnemyRationalIntercept(Athlete& passer);
void judgeFlakTower(Athlete& passer);
void judgeAirDominator(Athlete& passer);
void judgeAccurateAnticipation(Athlete& passer);

// For the options shown to the user; no draws.
double calcPassSuccessProbability(const Athlete& passer, const Athlete& receiver, Vec2 target, PassType type,
                                  const Clip& kick, SkillId skill = SkillId::None);

}  // namespace emulator

// An athlete's abilities, such as passing and shooting
#pragma once

#include <array>
#include <cstddef>

#include "emulator/libs/num.h"

namespace emulator {

struct Abilities {
  double dribble = 0, pass = 0, shoot = 0, steal = 0, intercept = 0;
  double goalkeeping = 0, anticipation = 0, commanding = 0, composure = 0, launching = 0;
};

inline constexpr std::size_t abilityCount = 10;
inline constexpr double minAbility = 1;  // not 0, because duels divide by abilities

// `abilityNames` in MatchRecord.h must have the same order.
inline constexpr std::array<double Abilities::*, abilityCount> allAbilities{
    &Abilities::dribble,   &Abilities::pass,        &Abilities::shoot,        &Abilities::steal,
    &Abilities::intercept, &Abilities::goalkeeping, &Abilities::anticipation, &Abilities::commanding,
    &Abilities::composure, &Abilities::launching,
};

struct EffectiveAbilities : Abilities {
  bool isUnblockable = false;  // true if nobody can block the athlete's shots
  // In radians; 0 is straight in front of the goal.
  double shootAngleLimit = num::pi / 3;
};

}  // namespace emulator

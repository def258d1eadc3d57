#include "sides/Strength.h"

#include <cmath>

namespace club::sides {
namespace {

constexpr double powerOfAttribute = starters / 100.0;  // because the difficulty is in percent

}  // namespace

double skillFactor(int skillNumber, int skillLv) {
  return skillLv == 0 ? 1 : 1 + skillNumber * powerPerSkillLevel * (skillLv + skillLevelOffset) / 10000.0;
}

int teamPower(const Strength& strength, int attributeSum) {
  return static_cast<int>(std::lround(powerOfAttribute * attributeSum * strength.difficulty *
                                      skillFactor(strength.skillNumber, strength.skillLv)));
}

int difficultyFor(double wantedPower, int skillNumber, int skillLv) {
  return static_cast<int>(std::lround(
      wantedPower / (powerOfAttribute * defaultAttributeSum * skillFactor(skillNumber, skillLv))));
}

}  // namespace club::sides

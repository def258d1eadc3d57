// Computes a card's strength and value.
//
//   getPower(card)
//   const CardStrength strength(card);  // faster for several values
//   strength.getAbility("pass").sum()
#pragma once

#include <span>
#include <string_view>

#include "game/card/CardMedals.h"
#include "rules/Attributes.h"

namespace club {

std::span<const std::string_view> attributeNamesOf(const CardModel& card);

struct Ability {
  double main = 0, equip = 0, train = 0;
  double sum() const { return main + equip + train; }
};

class CardStrength {
 public:
  enum class Medals { Worn, None };
  explicit CardStrength(CardModel card, Medals medals = Medals::Worn);

  Ability getAbility(std::string_view attribute) const;
  double getPower() const;
  double getPowerByAttribute(double sum) const;

 private:
  CardModel card_;
  Value upgradeGains_, equipmentGains_, trainingGains_;  // {attribute: gain}
  Value skillGains_;
  MedalEffects medalGains_;
  double levelsGained_ = 0, chemistryBonus_ = 0;
  double skillBonusBasisPoints_ = 0;

  Ability exactAbility(std::string_view attribute) const;  // before rounding
};

double getPower(const CardModel& card);
double getPowerWithoutMedals(const CardModel& card);
double getGoalkeepingPower(const CardModel& card);  // sum of the goalkeeper attributes
double getValue(const CardModel& card);

}  // namespace club

// How strong a card is, and what it is worth: by its level, upgrades, equipment, training, skills and medals,
// and by the friends that it plays with.
//
//   getPower(card)
//   const CardStrength strength(card);  // for several figures: works out once what they share
//   strength.getAbility("pass").sum()
#pragma once

#include <span>
#include <string_view>

#include "game/card/CardMedals.h"

namespace club {

inline constexpr std::string_view NormalPlayerAttribute[] = {"pass", "dribble", "shoot", "intercept",
                                                             "steal"};
inline constexpr std::string_view GoalKeeperAttribute[] = {"goalkeeping", "anticipation", "commanding",
                                                           "composure", "launching"};
std::span<const std::string_view> attributesOf(const CardModel& card);

struct Ability {
  double main = 0, equip = 0, train = 0;
  double sum() const { return main + equip + train; }
};

class CardStrength {
 public:
  enum class Medals { Worn, None };
  explicit CardStrength(CardModel card, Medals medals = Medals::Worn);

  Ability getAbility(std::string_view attribute) const;  // any of the ten
  double getPower() const;
  double getPowerByAttribute(double sum) const;  // that so much of its attributes makes

 private:
  CardModel card_;
  Value upgradeGains_, equipmentGains_, trainingGains_;  // what these add to each attribute,
  Value skills_;                                         // and what skills do
  MedalTotals medals_;
  double levelGain_ = 0, chemistryGain_ = 0;  // for each attribute
  double bonusPercent_ = 0;                   // of the skills that show in a match, in ten-thousandths

  Ability all(std::string_view attribute) const;  // before anything is rounded
};

double getPower(const CardModel& card);
double getPowerWithOutMedal(const CardModel& card);
double getPowerWithGk(const CardModel& card);     // by the attributes of a goalkeeper, whatever it plays,
double getPowerWithNotGk(const CardModel& card);  // and by all others
double getValue(const CardModel& card);

}  // namespace club

// What the screen about one card has on show, and what the server's answers to its buttons change.
#pragma once

#include "core/EventSystem.h"
#include "game/card/CardModel.h"

namespace club {

enum class CardDetailPageType { BasePage, ChemicalPage, TrainPage, AscendPage, MedalPage };

inline constexpr Event<> CardDetailModel_AddExp{"CardDetailModel_AddExp"};
inline constexpr Event<> CardDetailModel_UpdateLevelUp{"CardDetailModel_UpdateLevelUp"};
inline constexpr Event<> CardDetailModel_UpdateEquipWear{"CardDetailModel_UpdateEquipWear"};
inline constexpr Event<> CardDetailModel_UpdateSkillLevelUp{"CardDetailModel_UpdateSkillLevelUp"};

struct CardDetailModel {
  CardModel card;
  CardDetailPageType page = CardDetailPageType::BasePage;

  // Whether a card of the list that the screen leafs through is still there
  bool isExistCard(const Value& pcid) const;

  void updateLevelUp(const Value& result) const;  // {pcid, before, after, cost, isLevel} of `card/addExp`
  void updateEquipWear(const Value& worn) const;  // {slot, eid, num} each
  void updateSkillLevelUp(const Value& result) const;  // {cost, skills}
};

}  // namespace club

#include "game/card/CardDetailModel.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Records.h"
#include "game/account/Stock.h"

namespace club {

bool CardDetailModel::isExistCard(const Value& pcid) const {
  return !card.isOperable() || PlayerCardsMapModel().getCardData(pcid).isRecord();
}

void CardDetailModel::updateLevelUp(const Value& result) const {
  const Value before = result["before"], after = result["after"], cost = result["cost"];
  PlayerCardsMapModel().resetCardLevelData(result["pcid"], after["lvl"], after["exp"]);
  ItemsMapModel.resetNum(cost["id"], cost["num"]);
  announce(CardDetailModel_AddExp);
  if (after["lvl"].num() > before["lvl"].num() && result["isLevel"].truth())
    announce(CardDetailModel_UpdateLevelUp);
}

void CardDetailModel::updateEquipWear(const Value& worn) const {
  const Value all = worn.isRecord() ? listOf(worn) : worn;
  for (const Value& slot : all.items()) {
    PlayerCardsMapModel().wearEquipForCard(card.getPcid(), slot["slot"]);
    EquipsMapModel.resetNum(slot["eid"], slot["num"]);
  }
  announce(CardDetailModel_UpdateEquipWear);
}

void CardDetailModel::updateSkillLevelUp(const Value& result) const {
  PlayerCardsMapModel().resetCardSkillData(card.getPcid(), result["cost"]["curr_num"], result["skills"]);
  announce(CardDetailModel_UpdateSkillLevelUp);
}

}  // namespace club

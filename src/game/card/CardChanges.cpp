#include "game/card/CardChanges.h"

#include "core/TableConstants.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/pay/Cost.h"
#include "tessel/RequestListeners.h"

namespace club {
namespace {

constexpr const char *training = "card/advance", *smartTraining = "card/smartAdvance";

// Searches the whole reply for new amounts of items and equipment, and stores them.
void takeTotals(const Value& reply) {
  if (reply.has("num"))
    for (const CountStock* stock : {&ItemsMapModel, &EquipsMapModel, &EquipPieceMapModel})
      if (reply.has(stock->id)) stock->setNum(reply[stock->id], reply["num"]);
  for (const auto& [part, value] : reply.entries()) takeTotals(value);
  for (const Value& entry : reply.items()) takeTotals(entry);
}

void takeLevel(const Reply& reply) {
  const Value after = reply.val["after"];
  PlayerCardsMapModel().resetCardLevelData(reply.val["pcid"], after["lvl"], after["exp"]);
}

void takeSkills(const Reply& reply) {
  if (reply.val["cost"]["type"] != reply.body["costType"]) return;
  PlayerCardsMapModel().resetCardSkillData(reply.body["pcid"], 0, reply.val["skills"]);
}

void takeFreeTries(const Reply& reply) {
  const Value card = PlayerCardsMapModel().getCardData(reply.body["pcid"]);
  if (card.isRecord() && reply.val.has("freeAdvance")) card.set("freeAdvance", reply.val["freeAdvance"]);
}

void takeMedalsBack(const Reply& unloaded) {
  for (const Value& medal : unloaded.val["medal"].items()) PlayerMedalsMapModel.resetData(medal);
}

Value skillCost(const Reply& reply) {
  const Value cost = reply.val["cost"];
  if (cost["type"] != reply.body["costType"]) return {};
  if (cost["type"] == "d") return cost;
  return {{"id", CommonConstants::SkillItemId}, {"num", cost["curr_num"]}};
}
COSTS({"card/skillLvlUp", skillCost, true});

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply["card/addExp"].push_back(takeLevel);
  on.reply["card/skillLvlUp"].push_back(takeSkills);
  for (const char* path :
       {"card/upgradeEquips", "card/upgradeEquipsDirect", "card/quickUpgrade", "equip/incorporate",
        "card/upgrade", "card/ascend", training, "card/advanceConfirm", smartTraining, "medal/unload"})
    on.reply[path].push_back(applyCardReply);
  on.reply[training].push_back(takeFreeTries);
  on.reply["medal/unload"].push_back(takeMedalsBack);
});

}  // namespace

void applyCardReply(const Reply& reply) {
  const PlayerCardsMapModel cards;
  for (const auto& [part, value] : reply.val.entries())
    if (part != "card") takeTotals(value);
  // The card in a `training` reply is a preview, which the player can still decline.
  if (reply.path != training && reply.val["card"].isRecord()) cards.resetCardData(reply.val["card"]);
  if (reply.val.has("delCard")) cards.removeCardData(Value::list({reply.val["delCard"]}));
}

}  // namespace club

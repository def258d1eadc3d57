#include "game/card/CardChanges.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/pay/Cost.h"
#include "rules/TableConstants.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

constexpr const char *trainingPath = "card/advance", *smartTrainingPath = "card/smartAdvance";

// Stores new amounts of items and equipment, wherever `reply` contains them.
void storeTotals(const Value& reply) {
  if (reply.has("num"))
    for (const CountStock* stock : {&ItemsMapModel, &EquipsMapModel, &EquipPieceMapModel})
      if (reply.has(stock->id)) stock->setNum(reply[stock->id], reply["num"]);
  for (const auto& [part, value] : reply.entries()) storeTotals(value);
  for (const Value& entry : reply.items()) storeTotals(entry);
}

void storeLevel(const Reply& reply) {
  const Value after = reply.val["after"];
  PlayerCardsMapModel().resetCardLevelData(reply.val["pcid"], after["lvl"], after["exp"]);
}

// A new skill level uses up all skill points. Ignores a reply that charges another currency than the player has
// selected.
void storeSkills(const Reply& reply) {
  if (reply.val["cost"]["type"] != reply.body["costType"]) return;
  PlayerCardsMapModel().resetCardSkillData(reply.body["pcid"], 0, reply.val["skills"]);
}

void storeFreeAttempts(const Reply& reply) {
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
COSTS({.path = "card/skillLvlUp", .costOf = skillCost, .ignoresReplyCost = true});

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply["card/addExp"].push_back(storeLevel);
  on.reply["card/skillLvlUp"].push_back(storeSkills);
  for (const char* path : {"card/upgradeEquips", "card/upgradeEquipsDirect", "card/quickUpgrade",
                           "equip/incorporate", "card/upgrade", "card/ascend", trainingPath,
                           "card/advanceConfirm", smartTrainingPath, "medal/unload"})
    on.reply[path].push_back(applyCardReply);
  on.reply[trainingPath].push_back(storeFreeAttempts);
  on.reply["medal/unload"].push_back(takeMedalsBack);
});

}  // namespace

void applyCardReply(const Reply& reply) {
  const PlayerCardsMapModel cards;
  for (const auto& [part, value] : reply.val.entries())
    if (part != "card") storeTotals(value);
  // The card in a `trainingPath` reply is a preview, which the player can still decline.
  if (reply.path != trainingPath && reply.val["card"].isRecord()) cards.resetCardData(reply.val["card"]);
  if (reply.val.has("delCard")) cards.removeCardData(Value::list({reply.val["delCard"]}));
}

}  // namespace club

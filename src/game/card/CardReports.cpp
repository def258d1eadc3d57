// Reports about selling and improving cards
#include "game/reports/CustomEvent.h"
#include "host/NativeEvents.h"

namespace club {
namespace {

void reportSale(const Reply& reply) {
  const Value money = reply.val["m"];
  report("GetMoney", "3", money);
  natevt().trig(native::PelloryBISendCounterRes, "inflow", 4, money);
  report("CardSell");
}

void reportLevel(const Reply& reply) {
  if (reply.val["isLevel"].isTruthy()) report("CardLevelUp");
}

void reportSkill(const Reply& reply) {
  const Value cost = reply.val["cost"];
  if (cost["type"] != reply.body["costType"]) return;
  report("CardSkillUp");
  reportDiamondCost(cost, "8", {"card", "skillLvlUp", {}});
}

REPORTS({"card/sell", reportSale}, {"card/addExp", reportLevel}, {"card/upgrade", "CardGradeUp"},
        {"card/skillLvlUp", reportSkill}, {"card/ascend", "CardReincarnation"});

}  // namespace
}  // namespace club

#include "game/pay/RequireBalance.h"

#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/pay/Cost.h"
#include "game/pay/Currency.h"
#include "game/requests/Shared.h"
#include "rules/TableConstants.h"
#include "tessel/Popups.h"

namespace club {

COSTS({req::spRecover.path, [](const Reply& recovery) -> Value { return {{"sp", recovery.val["sp"]}}; }});

Task<bool> requireBalance(Value price, std::string currency, std::string shortageMessage) {
  const Currency* const row = findCurrency(currency);
  if (!row || price.num() <= balanceOf(currency)) co_return true;
  if (shortageMessage.empty()) shortageMessage = row->shortageMessage;
  if (shortageMessage.empty()) co_return true;
  if (!row->openShop)
    showToast(shortageMessage);
  else if (co_await askToConfirm("tips", shortageMessage))
    row->openShop();
  co_return false;
}

bool MatchCost::needsMoreEnergy() const { return PlayerInfoModel().getEnergy() < energy; }
bool MatchCost::needsMoreTickets() const {
  return ItemsMapModel.getNum(CommonConstants::SweepItemId) < tickets;
}

Task<bool> requireMatchCost(MatchCost cost) {
  // Energy recovers while the player does nothing, so he may have more than the last reply said.
  if (cost.needsMoreEnergy() && !(co_await req::spRecover()).success) co_return false;
  if (cost.needsMoreEnergy()) {
    if (co_await askToConfirm(cost.title, "strengthNotEnoughAndBuy")) go(BuyEnergy);
    co_return false;
  }
  if (!cost.needsMoreTickets()) co_return true;
  if (!co_await askToConfirm(cost.title, "sweepCuponNotEnoughAndBuy")) co_return false;
  go(Shop, "item");
  co_return false;
}

int nextVipLevelWithMore(const std::string& privilege) {
  const Value levels = tables()["VIP"];
  const int ownLevel = PlayerInfoModel().getVipLevel(), levelCount = static_cast<int>(levels.size());
  for (int level = ownLevel + 1; level < levelCount; ++level)
    if (levels[level][privilege].num() > levels[ownLevel][privilege].num()) return level;
  return 0;
}

Task<bool> offerVipUpgradeIfAny(std::string privilege, std::string text, std::string title) {
  const int level = nextVipLevelWithMore(privilege);
  if (level == 0) co_return false;
  if (co_await askToConfirm(title, text)) go(Recharge, "vip", level);
  co_return true;
}

}  // namespace club

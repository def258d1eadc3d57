#include "bots/Ledger.h"

#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/pay/Currency.h"
#include "rules/TableConstants.h"
#include "tessel/StoreKeys.h"

namespace club::bots {

namespace {

using namespace CommonConstants;

constexpr int tickets[] = {TrainItemId, SweepItemId, SkillItemId, OneTicket, TenTicket};

std::map<std::string, double> balances() {
  std::map<std::string, double> result;
  for (const Currency& currency : currencies())
    // The number of medals is unknown until the arena's record arrives
    if (!currency.isMedal || stored::ArenaInfo.get().isRecord())
      result[std::string(currency.key)] = balanceOf(currency.key);
  for (const int id : tickets) result[GameItem::owned("item", id).getName()] = ItemsMapModel.getNum(id);
  return result;
}

}  // namespace

void Ledger::start() {
  changes.clear();
  lastBalances_ = balances();
  listeners_.clear();
  const auto record = [this] { recordChanges(); };
  listeners_.on(PlayerInfo, record);
  listeners_.on(ConsumeBlackDiamond, record);
  listeners_.on(ItemsMapModel.changed, record);
  listeners_.on(ArenaChanged, record);
}

void Ledger::recordChanges() {
  for (const auto& [name, balance] : balances()) {
    const double oldBalance = std::exchange(lastBalances_.try_emplace(name, balance).first->second, balance);
    if (balance != oldBalance) changes.emplace_back(name, balance - oldBalance);
  }
}

}  // namespace club::bots

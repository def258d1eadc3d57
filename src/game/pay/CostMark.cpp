#include "game/pay/CostMark.h"

#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"

namespace club {

CostMark::CostMark() {
  listeners_.on(PlayerInfo, [this] { compare(); });
  listeners_.on(ItemsMapModel.changed, [this] { compare(); });
}

void CostMark::initView(const MatchCost& cost) {
  cost_ = cost;
  energy->show(cost.energy > 0);
  energy->set(cost.energy);
  tickets->show(cost.tickets > 0);
  tickets->set(cost.tickets);
  compare();
}

void CostMark::compare() { unaffordableHint->show(cost_.needsMoreEnergy() || cost_.needsMoreTickets()); }

LABELS({"matchCost/energy", "(#)"}, {"matchCost/tickets", "(tickets: #)"});

}  // namespace club

#include "game/pay/MatchCostView.h"

#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"

namespace club {

MatchCostView::MatchCostView() {
  listeners_.on(PlayerInfo, [this] { compare(); });
  listeners_.on(ItemsMapModel.changed, [this] { compare(); });
}

void MatchCostView::initView(const MatchCost& cost) {
  cost_ = cost;
  energy->show(cost.energy > 0);
  energy->set(cost.energy);
  tickets->show(cost.tickets > 0);
  tickets->set(cost.tickets);
  compare();
}

void MatchCostView::compare() {
  needsEnergy->show(cost_.needsMoreEnergy());
  needsTickets->show(cost_.needsMoreTickets());
}

LABELS({"matchCost/energy", "(#)"}, {"matchCost/tickets", "(tickets needed: #)"});

}  // namespace club

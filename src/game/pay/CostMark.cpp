#include "game/pay/CostMark.h"

#include "host/Words.h"

namespace club {

void CostMark::initView(const MatchCost& cost) {
  energy->show(cost.energy > 0);
  energy->set(cost.energy);
  tickets->show(cost.tickets > 0);
  tickets->set(cost.tickets);
}

WORDS({"matchCost/energy", "(costs #)"}, {"matchCost/tickets", "(costs tickets: #)"});

}  // namespace club

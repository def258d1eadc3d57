#include "game/pay/CostDiamond.h"

#include "game/account/PlayerInfoModel.h"
#include "game/bars/Target.h"
#include "tessel/Popups.h"

namespace club {
namespace {
const Targets leads = {{"recharge", Target::Dialog, "ui/controllers/charge/ChargeAndVIPCtrl"}};
}

Task<bool> affordable(Value price) {
  if (price.num() <= PlayerInfoModel().getDiamond()) co_return true;
  if (co_await confirmed("tips", "diamondNotEnoughAndBuy")) go(*leads.find("recharge"));
  co_return false;
}

}  // namespace club

#include "game/pay/CostDiamond.h"

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "tessel/Popups.h"

namespace club {

Task<bool> affordable(Value price) {
  if (price.num() <= PlayerInfoModel().getDiamond()) co_return true;
  if (co_await confirmed("tips", "diamondNotEnoughAndBuy")) go(Recharge);
  co_return false;
}

}  // namespace club

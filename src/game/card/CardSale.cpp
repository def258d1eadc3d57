#include "game/card/CardSale.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardStrength.h"
#include "game/items/ShowReward.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/Sounds.h"

namespace club {
namespace {
constexpr Endpoint cardSell{"card/sell", "pcids"};

// A server that has sold all cards may leave out `pcids`. If it has sold none, the money is missing, too.
Value soldCards(const std::vector<Value>& chosenPcids, const Value& reply) {
  const bool isListLeftOut = !reply.has("pcids") && reply["m"].num() > 0;
  return isListLeftOut ? Value::list(chosenPcids) : reply["pcids"];
}

}  // namespace

double salePrice(const std::vector<Value>& pcids) {
  double sum = 0;
  for (const Value& pcid : pcids) sum += getValue(CardModel::owned(pcid));
  return sum;
}

Task<bool> sellCards(std::vector<Value> pcids, std::string questionKey) {
  const std::string title = "playerList_sellPlayers";
  if (pcids.empty()) {
    showAlertPop(title, "select_sale_player");
    co_return false;
  }
  const std::string price = formatNumWithUnit(salePrice(pcids));
  if (!co_await askToConfirm(title, trans(questionKey, pcids.size(), price))) co_return false;
  const Reply reply = co_await cardSell(Value::list(pcids));
  if (!reply.success) co_return false;
  UISoundManager::play("Player/sellPlayerSuccess");
  PlayerCardsMapModel().removeCardData(soldCards(pcids, reply.val));
  showReward({{"m", reply.val["m"].num()}});
  co_return true;
}

}  // namespace club

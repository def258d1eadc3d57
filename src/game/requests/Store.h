// Requests for the store, the bag, payments and the transfer market
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint storeChargeList{"store/chargelist"};
inline constexpr Endpoint storeItemList{"store/itemlist"};
inline Request storeItemBuy(const Value& id, const Value& count = 1) {
  return Endpoint{"store/itembuy", "ID", "cnt"}(id, count);
}
inline Request storeInfo() { return {"store/info", {{"ids", Value::list()}}}; }
inline constexpr auto storeView = Endpoint{"store/view", "id"}.asBackgroundAction();
inline constexpr Endpoint buyOneCard{"store/one", "id"};
inline constexpr Endpoint buyTenCard{"store/ten", "id"};
inline constexpr Endpoint storeDay{"store/index"};
inline constexpr Endpoint vipInfo{"store/vipinfo"};
inline constexpr Endpoint buyVIPBag{"store/vipbag", "ID"};
inline constexpr Endpoint giftBoxList{"store/giftBox"};
inline constexpr Endpoint buyGiftBox{"store/buyGiftBox", "product"};
inline constexpr Endpoint buyGiftBoxByBlackDiamond{"store/buyGiftBoxByBlackDiamond", "product"};
inline constexpr Endpoint useItem{"store/useItem", "id", "num", optional("selectID")};
inline constexpr Endpoint multiUseItem{"store/multiUseItem", "id"};
Request cardExchange(const Value& targetPcid, const Value& source, const Value& secondSource = {});
inline constexpr Endpoint mysteryInfo{"store/mysteryInfo"};
inline constexpr Endpoint refreshMystery{"store/refreshMystery"};
inline constexpr Endpoint buyMystery{"store/buyMystery", "pos"};
inline constexpr Endpoint gachaDetail{"store/gachaDetail", "id"};
inline constexpr auto cardExchangeInfo = Endpoint{"store/exchangeInfo"}.asQuery();
inline constexpr Endpoint vip14Store{"store/vip14Store"};
inline constexpr Endpoint vip14ShopBuy{"store/vip14ShopBuy", "boxId", "num"};

inline constexpr auto viewItem = Endpoint{"item/viewItem"}.asBackgroundAction();

Request payInit(const Value& product, bool isAdult);
inline constexpr Endpoint payTest{"pay/test", "orderID"};
inline constexpr Endpoint payCheckArrived{"pay/checkArrived", "orderID"};
inline constexpr Endpoint storePay{"pay/googlePay", "orderID",   "currency",
                                   "amount",        "plainText", "cipherText"};

inline constexpr Endpoint mallInfo{"mall/info"};
inline constexpr Endpoint mallBuy{"mall/buy", "ID"};

inline constexpr Endpoint transferInfo{"transfer/info"};
inline constexpr Endpoint transferRefresh{"transfer/refresh"};
inline constexpr Endpoint transferSign{"transfer/sign", "pos"};

}  // namespace club::req

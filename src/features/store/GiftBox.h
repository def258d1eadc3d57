// A gift box in the store: its contents, price and limits
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "core/Lang.h"
#include "rules/TableConstants.h"
#include "tessel/Screen.h"
#include "tessel/control/Timer.h"

namespace club::store {

inline constexpr Event<> GiftBoxBought{"BuyStoreItem"};

struct GiftBoxOffer {
  Value record;

  Value id() const { return record["ID"]; }
  std::string name() const { return record["name"].text(); }
  double price() const { return record["fee"].num(); }
  bool costsRealMoney() const { return record["type"].num() == 1; }
  bool isMonthCard() const { return record["picIndex"] == supremeMonthCardPicture; }
  Value contents() const { return record["contents"]; }
  // The club whose kits the box contains, or ""
  std::string kits() const { return record["setSpecial"].text(); }
  Value endsAt() const { return record["endsAt"]; }
  bool isOver() const { return !endsAt().isAbsent() && secondsUntil(endsAt()) <= 0; }
  bool canBeBought() const {
    const bool isLimited = record["limitType"].num() > 0 && record.has("timesLimit");
    return !isOver() && (!isLimited || record["buyCounter"].num() < record["timesLimit"].num());
  }
  void recordPurchase() const { record.add("buyCounter", 1); }

  std::string currency() const { return costsRealMoney() ? "" : "bkd"; }
  // Gift boxes are sold only for yuan or black diamonds.
  std::string priceText() const { return (costsRealMoney() ? "¥" : "") + record["fee"].text(); }
  std::string oldPriceText() const {
    return trans("discountStore_originPrice") + (costsRealMoney() ? ": ¥" : ": ") + record["fakeFee"].text();
  }
};

inline constexpr Dialog<void(GiftBoxOffer box)> BoxDetail{"ui/controllers/store/GiftBoxItemPopCtrl"};
inline constexpr Dialog<void(GiftBoxOffer box)> MonthCard{"ui/controllers/store/SupremeMonthCardCtrl"};

inline std::string picture(const std::string& name) {
  return "Assets/MorvaneRes/Game/UI/Scene/Store/Images/" + name + ".png";
}

}  // namespace club::store

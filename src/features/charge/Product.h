// A product that is sold for real money: diamonds or a month card
#pragma once

#include <string>

#include "core/Edition.h"
#include "game/pay/RealMoney.h"
#include "libs/Text.h"
#include "tessel/Screen.h"

namespace club::charge {

inline constexpr Dialog<void(Value product)> Confirmation{"ui/controllers/store/ChargeConfirmCtrl"};

struct Product {
  Value record;

  Value id() const { return record["ID"]; }
  std::string name() const { return record["productName"].text(); }
  Value picture() const { return record["picIndex"]; }
  bool isMonthCard() const { return record.has("lastTime"); }
  std::string detail() const { return record["detail"].text(); }

  bool hasFirstPurchaseBonus() const { return record["isFirst"].isTruthy(); }
  void markFirstPurchaseBonusAsUsed() const { record.set("isFirst", false); }
  double diamonds() const { return record["diamond"].num(); }
  double bonusDiamonds() const {
    return record[hasFirstPurchaseBonus() ? "doubleDiamond" : "extraDiamond"].num();
  }

  std::string description() const {
    if (isMonthCard() || hasFirstPurchaseBonus()) return record["desc1"].text();
    return join(split(record["desc2"].text(), "d%"), "%d");  // corrects a typing error in some descriptions
  }

  // Other prices come from the device's app store, or are in dollars.
  bool isPricedInYuan() const { return record["priceTag"].text().empty() && !Edition().sellsInDollars; }
  std::string priceText() const {
    if (isPricedInYuan()) return "¥  " + record["fee"].text();
    const std::string tag = record["priceTag"].text();
    return tag.empty() ? "$  " + Value(record["fee"].num() / 100).text() : tag;
  }

  RealMoneyOffer offer() const {
    RealMoneyOffer result;
    result.id = id();
    result.name = name();
    result.price = record["fee"];
    result.displayPrice = priceText();
    return result;
  }
};

}  // namespace club::charge

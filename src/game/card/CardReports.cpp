#include "game/reports/CustomEvent.h"
#include "host/NativeEvents.h"

namespace club {
namespace {

void reportSale(const Reply& sold) {
  const Value money = sold.val["m"];
  report("GetMoney", "3", money);
  natevt().trig(native::PelloryBISendCounterRes, "inflow", 4, money);
  report("CardSell");
}

REPORTS({"card/sell", reportSale});

}  // namespace
}  // namespace club

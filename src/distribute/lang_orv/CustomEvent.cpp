// Tells this edition's publisher how many diamonds players earn and spend.
#include "game/reports/CustomEvent.h"

#include <algorithm>

#include "host/Modules.h"
#include "host/NativeEvents.h"

namespace club {
namespace {

constexpr struct {
  std::string_view report;
  const char* currency;
  bool earned;
} entries[] = {
    {"GetDiamond", "yb", true},
    {"ConsumeDiamond", "yb", false},
    {"GetBlackDiamond", "bkd", true},
    {"ConsumeBlackDiamond", "bkd", false},
};

constexpr struct {
  std::string_view source;
  const char* phylum;
} sources[] = {{"1", "pay"}, {"2", "reward"}, {"3", "mail"}};

Value categoryOf(std::string_view report, const Args& given) {
  if (given[2].isRecord() || report != "GetDiamond") return given[2];
  for (const auto& [source, phylum] : sources)
    if (given[0] == source) return EconomyCategory{.phylum = phylum};
  return EconomyCategory{.phylum = given[0]};
}

class OrvCustomEvent : public CustomEvent {
  void send(std::string_view name, const Args& given) override {
    const auto* entry = std::ranges::find(entries, name, [](const auto& each) { return each.report; });
    if (entry == std::end(entries)) return CustomEvent::send(name, given);
    const double amount = given[1].num();
    if (!natevt().trig(native::HasOrvSDK).isTrue() || (entry->earned && amount < 1)) return;
    const Value category = categoryOf(name, given);
    natevt().trig(native::PelloryBISendEconomy, entry->currency, amount, 0,
                  entry->earned ? "earning" : "expenditure", category["phylum"], category["classfield"],
                  category["genus"]);
  }
};

REGISTER_MODULE(OrvCustomEvent, "ui/common/CustomEvent", "lang_orv");

}  // namespace
}  // namespace club

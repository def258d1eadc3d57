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
  bool isEarned;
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

// `arguments` are the source of the currency, the amount, and optionally the category.
Value categoryOf(std::string_view report, const Args& arguments) {
  if (arguments[2].isRecord() || report != "GetDiamond") return arguments[2];
  for (const auto& [source, phylum] : sources)
    if (arguments[0] == source) return EconomyCategory{.phylum = phylum};
  return EconomyCategory{.phylum = arguments[0]};
}

class OrvCustomEvent : public CustomEvent {
  void send(std::string_view name, const Args& arguments) override {
    const auto* entry = std::ranges::find(entries, name, [](const auto& each) { return each.report; });
    if (entry == std::end(entries)) return CustomEvent::send(name, arguments);
    const double amount = arguments[1].num();
    if (!natevt().trig(native::HasOrvSDK).isTruthy() || (entry->isEarned && amount < 1)) return;
    const Value category = categoryOf(name, arguments);
    natevt().trig(native::PelloryBISendEconomy, entry->currency, amount, 0,
                  entry->isEarned ? "earning" : "expenditure", category["phylum"], category["classfield"],
                  category["genus"]);
  }
};

REGISTER_MODULE(OrvCustomEvent, "ui/common/CustomEvent", "lang_orv");

}  // namespace
}  // namespace club

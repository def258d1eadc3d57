#include "game/reports/CustomEvent.h"

#include "core/Lang.h"
#include "game/pay/Cost.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "libs/Debug.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

struct Reports {
  std::shared_ptr<CustomEvent> receiver = modules().make<CustomEvent>("ui/common/CustomEvent");
};

Task<> runReports(Reply reply) {
  if (!reply.success) co_return;
  for (const Report& row : registeredEntries<Report>())
    if (row.path == reply.path) runSafely("a report on " + reply.path, [&] { row.send(reply); });
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.everyReply.push_back(runReports); });

// The states of a stage are "a" (begun), "c" (cleared) and "f" (failed).
void reportToReyun(std::string_view name, const Args& arguments) {
  if (name == "ConsumeDiamond") natevt().trig(native::Reyun_Economy, arguments[0], 1, arguments[1].num());
  if (name == "StoryMatchStart") natevt().trig(native::Reyun_Quest, arguments[0].text(), "a", "main");
  if (name == "StoryMatchEnd")
    natevt().trig(native::Reyun_Quest, arguments[0].text(), arguments[1].isTruthy() ? "c" : "f", "main");
}

REGISTER_MODULE(CustomEvent, "ui/common/CustomEvent");

}  // namespace

void CustomEvent::send(std::string_view name, const Args& arguments) {
  for (const std::string sdk : {"Tapjoy", "Metaps"})
    if (natevt().trig("Has" + sdk + "SDK").isTruthy())
      natevt().send(sdk + '_' + std::string(name), arguments);
  if (natevt().trig(native::HasReyunSDK).isTruthy()) reportToReyun(name, arguments);
}

void sendReport(const ReportKind& kind, const Args& arguments) {
  const std::string text = translateWithArguments(std::string(kind.arguments), arguments);
  print(std::string(kind.name) + (text.empty() ? "" : ", " + text));
  service<Reports>().receiver->send(kind.name, arguments);
}

EconomyCategory::operator Value() const {
  return {{"phylum", phylum}, {"classfield", classfield}, {"genus", genus}};
}

void reportDiamondCost(const Value& cost, const char* use, const EconomyCategory& category) {
  if (const double diamonds = amountSpent(cost); diamonds > 0)
    report("ConsumeDiamond", use, diamonds, category);
}

void reportGains(const Value& contents, const char* diamondSource, const char* moneySource) {
  const double diamonds = contents["d"].num(), money = contents["m"].num();
  if (diamonds > 0) report("GetDiamond", diamondSource, diamonds);
  if (money > 0) report("GetMoney", moneySource, money);
}

}  // namespace club

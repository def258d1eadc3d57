// Tells the game server how far each player comes on his way from the first start to his home.
#include <vector>

#include "host/Host.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "tessel/Startup.h"
#include "tessel/requests/Login.h"

namespace club {
namespace {

constexpr double pause = 3;                       // s, before a report goes out again
constexpr double firstToldTo = 2, lastTold = 13;  // which steps the publisher hears of

// Kept over a restart, as some steps lead to one before their report has gone out.
struct Unsent {
  std::vector<Value> checkpoints;
};
std::vector<Value>& unsent() { return host().lasting.of<Unsent>().checkpoints; }

Task<> post(Value checkpoint) {
  co_await req::biStartup(checkpoint["name"], checkpoint["id"], checkpoint["extra"])
      .quietly()
      .onFailed("network", [](Reply) -> Task<Retry> {
        co_await seconds(pause, Clock::Real);
        co_return Retry::Yes;
      });
  std::erase_if(unsent(), [&](const Value& each) { return each.sameAs(checkpoint); });
}

Value report(const Args& given) {
  const Value checkpoint = {{"name", given[0]}, {"id", given[1]}, {"extra", given[2]}};
  unsent().push_back(checkpoint);
  launch(post(checkpoint));
  return {};
}

Value reportStep(const Args& given) {
  const double id = given[1].num();
  if (given[1].text().find('.') == std::string::npos && id >= firstToldTo && id <= lastTold)
    natevt().trig(native::SDK_CustomPushUserOp, given[0], given[1]);
  return report({given[0], given[1]});
}

struct Checkpoints : FlagModule {
  void load() override {
    natevt().reg(native::Have_BI_Report, [](const Args&) -> Value { return true; });
    natevt().reg(native::BICheckPoint, report);
    natevt().reg(native::SendBIReport, reportStep);
    for (const Value& left : unsent()) launch(post(left));
  }
};

REGISTER_MODULE(Checkpoints, "distribute/biReport");

}  // namespace
}  // namespace club

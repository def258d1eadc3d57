// Reports the progress of start-up and login to the game server.
#include <cmath>
#include <vector>

#include "game/requests/Login.h"
#include "host/Host.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "tessel/Startup.h"

namespace club {
namespace {

constexpr double firstPause = 3;
constexpr int mostFailures = 8;
constexpr double firstStepForPublisher = 2, lastStepForPublisher = 13;

struct Unsent {
  std::vector<Value> checkpoints;
  int failures = 0;
};
Unsent& unsent() { return host().lasting.of<Unsent>(); }

struct Post {
  bool open = false;
};

Task<> sendAll() {
  service<Post>().open = true;
  Unsent& left = unsent();
  while (!left.checkpoints.empty()) {
    const Value next = left.checkpoints.front();
    const Reply reply = co_await req::biStartup(next["name"], next["id"], next["extra"]).asMessage();
    if (reply.failed != "network") {
      left.failures = 0;
      left.checkpoints.erase(left.checkpoints.begin());
    } else if (++left.failures < mostFailures) {
      co_await seconds(std::ldexp(firstPause, left.failures - 1), Clock::Real);
    } else {
      left = {};
    }
  }
  service<Post>().open = false;
}

Value report(const Args& given) {
  unsent().checkpoints.push_back({{"name", given[0]}, {"id", given[1]}, {"extra", given[2]}});
  if (!service<Post>().open) launch(sendAll());
  return {};
}

Value reportStep(const Args& given) {
  const double id = given[1].num();
  if (given[1].text().find('.') == std::string::npos && id >= firstStepForPublisher &&
      id <= lastStepForPublisher)
    natevt().trig(native::SDK_CustomPushUserOp, given[0], given[1]);
  return report({given[0], given[1]});
}

struct Checkpoints : FlagModule {
  void load() override {
    natevt().reg(native::Have_BI_Report, [](const Args&) -> Value { return true; });
    natevt().reg(native::BICheckPoint, report);
    natevt().reg(native::SendBIReport, reportStep);
    launch(sendAll());
  }
};

REGISTER_MODULE(Checkpoints, "distribute/biReport");

}  // namespace
}  // namespace club

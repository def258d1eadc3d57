// Reports the progress of start-up and login to the server and the publisher.
#include <cmath>
#include <vector>

#include "features/login/Requests.h"
#include "host/Host.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "tessel/Startup.h"

namespace club {
namespace {

constexpr double firstRetryDelay = 3;  // in seconds
constexpr int maxFailures = 8;
constexpr double firstStepForPublisher = 2, lastStepForPublisher = 13;

struct UnsentCheckpoints {
  std::vector<Value> checkpoints;
  int failures = 0;
};
UnsentCheckpoints& unsent() { return host().permanentServices.get<UnsentCheckpoints>(); }

struct SendingState {
  bool isSending = false;
};

Task<> sendAll() {
  service<SendingState>().isSending = true;
  UnsentCheckpoints& unsentCheckpoints = unsent();
  while (!unsentCheckpoints.checkpoints.empty()) {
    const Value next = unsentCheckpoints.checkpoints.front();
    const Reply reply =
        co_await login::biStartup(next["name"], next["id"], next["extra"]).asBackgroundAction();
    if (reply.failed != "network") {  // after a timeout, the report has probably arrived
      unsentCheckpoints.failures = 0;
      unsentCheckpoints.checkpoints.erase(unsentCheckpoints.checkpoints.begin());
    } else if (++unsentCheckpoints.failures < maxFailures) {
      co_await seconds(std::ldexp(firstRetryDelay, unsentCheckpoints.failures - 1), Clock::Real);
    } else {
      unsentCheckpoints = {};
    }
  }
  service<SendingState>().isSending = false;
}

void report(const Args& arguments) {
  unsent().checkpoints.push_back({{"name", arguments[0]}, {"id", arguments[1]}, {"extra", arguments[2]}});
  if (!service<SendingState>().isSending) launch(sendAll());
}

void reportStep(const Args& arguments) {
  const double id = arguments[1].num();
  // The publisher gets only whole steps, not parts of a step such as 4.3.
  if (arguments[1].text().find('.') == std::string::npos && id >= firstStepForPublisher &&
      id <= lastStepForPublisher)
    natevt().trig(native::SDK_CustomPushUserOp, arguments[0], arguments[1]);
  report({arguments[0], arguments[1]});
}

struct Checkpoints : EditionModule {
  void load() override {
    natevt().reg(native::Have_BI_Report, [] { return true; });
    natevt().reg(native::BICheckPoint, report);
    natevt().reg(native::SendBIReport, reportStep);
    launch(sendAll());  // sends what a restart has interrupted
  }
};

REGISTER_MODULE(Checkpoints, "distribute/biReport");

}  // namespace
}  // namespace club

/*
 * Takes the pushed states out of each reply, keeps them for the session by key and sends one event
 * for each, changed or not.
 */
#include "ui/redDot/ReqEventModel.h"

#include "host/Session.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

struct PushedStates {
  Value byKey = Value::record();
};

// A reply without one of them means that nothing waits there any more.
Task<> takePushedStates(Reply reply) {
  for (const auto& each : ReqEventModel::states) {
    const std::string_view key = each.key();
    const Value pushed = reply.event[key];
    // Everything but `activity` becomes a number. An `activity` that is not a record becomes an
    // empty one, so its readers can look up keys in it.
    const Value state = key != "activity" ? pushed.num() : pushed.isRecord() ? pushed : Value::record();
    // Set before the event goes out, so that listeners calling getInfo read the new state.
    service<PushedStates>().byKey.set(key, state);
    send(Event<>{each.event()});
  }
  stored::HasNoReadMessage.set(reply.event["letterUnread"].num() > 0);
  stored::HasFinishMessage.set(reply.event["letterFinish"].num() > 0);
  co_return;
}

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.prepare["ReqEventModel"] = takePushedStates; });

}  // namespace

Value ReqEventModel::getInfo(std::string_view key) { return service<PushedStates>().byKey[key]; }

}  // namespace club

#include "host/NativeEvents.h"

#include <utility>

#include "host/Host.h"
#include "libs/Debug.h"
#include "libs/Erase.h"

namespace club {
namespace {

struct QueuedEvents {
  std::vector<std::pair<std::string, Args>> events;
};
auto& queuedEvents() { return host().permanentServices.get<QueuedEvents>().events; }

}  // namespace

int NativeEvents::add(const std::string& name, Handler handler) {
  handlers_.push_back({name, ++lastHandle_, std::move(handler)});
  return lastHandle_;
}

void NativeEvents::unreg(const std::string& name, int handle) {
  eraseMatching(handlers_, [&](const RegisteredHandler& r) { return r.name == name && r.handle == handle; });
}

void NativeEvents::unreg(const std::string& name) {
  eraseMatching(handlers_, [&](const RegisteredHandler& r) { return r.name == name; });
}

Value NativeEvents::send(const std::string& name, const Args& args) {
  const auto answer = callHandlers(name, args);
  return answer ? *answer : host().sendNativeEvent(name, args);
}

std::optional<Value> NativeEvents::callHandlers(const std::string& name, const Args& args) const {
  // A copy, because a handler may register or remove handlers
  std::vector<Handler> handlers;
  for (const RegisteredHandler& r : handlers_)
    if (r.name == name) handlers.push_back(r.handler);
  if (handlers.empty()) return {};
  Value answer;
  for (const Handler& handler : handlers) {
    const Value result = handler(args);
    if (answer.isAbsent()) answer = result;
  }
  return answer;
}

// Empties the list first, because a handler's destructor may remove other handlers.
void NativeEvents::reset() { std::exchange(handlers_, {}).clear(); }

void NativeEvents::sendToClientNextFrame(std::string name, Args args) {
  queuedEvents().emplace_back(std::move(name), std::move(args));
}

void NativeEvents::delayed() {
  for (const auto& [name, args] : std::exchange(queuedEvents(), {}))
    runSafely(name, [&] { callHandlers(name, args); });
}

NativeEvents& natevt() { return service<NativeEvents>(); }

}  // namespace club

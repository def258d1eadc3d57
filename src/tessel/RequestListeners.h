// Who takes part in every request, in this order:
//
//   prepare        every reply
//   prepareEvent   every reply, unless it says that nothing was pushed
//   reply          a successful one, by its path
//   event          what the server pushed, by its name
//   failure        a failure that the caller leaves open, by its code; answers whether to send it again
//
// A request waits for each of them. Those that listen for the whole session register in their own file:
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) { on.event["spanDay"] = newDay; });
#pragma once

#include <map>

#include "tessel/Request.h"

namespace club {

struct RequestListeners {
  using Listener = std::function<Task<>(Reply)>;
  std::map<std::string, Listener> prepare, prepareEvent;  // by their own names
  std::map<std::string, std::function<void(const Reply&)>> reply;
  std::map<std::string, std::function<Task<>(Value)>> event;
  std::map<double, FailureHandler> failure;

  using Fill = void (*)(RequestListeners&);
  static bool add(Fill fill);
  RequestListeners();
};

RequestListeners& requestListeners();

}  // namespace club

#define LISTEN_TO_REQUESTS(...) \
  [[maybe_unused]] static const bool listensToRequests = ::club::RequestListeners::add(__VA_ARGS__)

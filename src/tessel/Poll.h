// Repeats a request in the background, here with pauses of 5 seconds:
//
//   whileShown.run(poll(5, [] { return friendsIndex(); }, [this](const Value& reply) { fill(reply); }));
#pragma once

#include <functional>

#include "host/Task.h"
#include "tessel/Request.h"

namespace club {

// The pause between two requests. It grows after failures, to spare a busy server.
class PollDelay {
 public:
  explicit PollDelay(double baseSeconds) : baseSeconds_(baseSeconds) {}
  double nextAfter(const Reply& reply);

 private:
  double baseSeconds_, currentMultiplier_ = 1;
};

using ReplyHandler = std::function<void(const Value& val)>;
Task<> poll(double pause, std::function<Request()> makeRequest, ReplyHandler onSuccess);

Task<> retryUntilSuccess(std::function<Request()> makeRequest, ReplyHandler onSuccess = {});

}  // namespace club

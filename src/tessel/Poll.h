// Repeats a request in the background, to keep chats, guild data and friends lists up to date.
//
//   whileShown.run(poll(5, [] { return req::friendsIndex(); }, [this](const Value& reply) { fill(reply); }));
#pragma once

#include <functional>

#include "host/Task.h"
#include "tessel/Request.h"

namespace club {

// Doubles the pause after each failure in a row, to spare a server that has problems.
class Pause {
 public:
  explicit Pause(double seconds) : seconds_(seconds) {}
  double after(const Reply& reply);

 private:
  double seconds_, backoffFactor_ = 1;
};

using Take = std::function<void(const Value& val)>;
Task<> poll(double pause, std::function<Request()> ask, Take take);

// Repeats a request until it succeeds, for example after a countdown, when the server may be busy:
//
//   co_await countDown(end, show);
//   whileShown.run(retryUntilSuccess(req::arenaInfo));
Task<> retryUntilSuccess(std::function<Request()> ask, Take take = {});

}  // namespace club

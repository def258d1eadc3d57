// Repeats a question to the server, for data that other players change: chats, guilds, friends.
//
//   whileShown.run(poll(5, [] { return req::friendsIndex(); }, [this](const Value& reply) { fill(reply); }));
//
// The first request is sent at once. The requests don't block the screen.
#pragma once

#include <functional>

#include "host/Task.h"
#include "tessel/Request.h"

namespace club {

// Returns the seconds to wait before the next request. The time doubles with each failure in a row, so that
// the client doesn't overload a server in trouble.
class Pause {
 public:
  explicit Pause(double seconds) : seconds_(seconds) {}
  double after(const Reply& reply);

 private:
  double seconds_, intervalFactor_ = 1;
};

using Take = std::function<void(const Value& val)>;
Task<> poll(double pause, std::function<Request()> ask, Take take);

// Asks the server what follows a countdown. The server may be busy at that moment, so this repeats the
// question until there is a reply:
//
//   co_await countDown(end, show);
//   whileShown.run(retryUntilAnswered(req::arenaInfo));
Task<> retryUntilAnswered(std::function<Request()> ask, Take take = {});

}  // namespace club

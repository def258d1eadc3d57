// Asks the server again and again for what other players do meanwhile: chats, guilds, friends.
//
//   shown.run(poll(5, [] { return req::friendsIndex(); }, [this](const Value& friends) { fill(friends); }));
//
// It asks quietly, and at once for the first time. It ends with whoever runs it.
#pragma once

#include <functional>

#include "host/Task.h"
#include "tessel/Request.h"

namespace club {

// Seconds to wait before the server is asked again. Each failure in a row doubles them, so that a server in
// trouble isn't kept there.
class Pause {
 public:
  explicit Pause(double seconds) : seconds_(seconds) {}
  double after(const Reply& reply);

 private:
  double seconds_, intervalFactor_ = 1;
};

using Take = std::function<void(const Value& val)>;
Task<> poll(double pause, std::function<Request()> ask, Take take);

// What comes when a time is over, only the server knows. As it may be busy just then, it is asked until it tells:
//
//   co_await countDown(end, show);
//   shown.run(retryUntilAnswered(req::arenaInfo));
Task<> retryUntilAnswered(std::function<Request()> ask, Take take = {});

}  // namespace club

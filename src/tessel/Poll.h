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
  double seconds_, times_ = 1;
};

Task<> poll(double pause, std::function<Request()> ask, std::function<void(const Value& val)> take);

}  // namespace club

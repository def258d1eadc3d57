// The publisher's software and the phone, which exchange native events with the client. They keep their state
// when the client restarts. Replies arrive in a later frame, as with real software.
//
//   Publisher publisher;
//   publisher.on("SDK_Login", [](const Args&) -> Value {
//     natevt().sendToClientNextFrame("Dist_LoginSuccess_ORV", {"7", "token"});
//     return {};
//   });
//   Player c(server.options({.handleNativeEvent = publisher.side()}));
//   EXPECT_EQ(publisher.last("SDK_Pay")[3], "order7");
#pragma once

#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "host/NativeEvents.h"

namespace club {

class Publisher {
 public:
  void on(const std::string& event, NativeEvents::Handler answer) { answers_[event] = std::move(answer); }

  std::vector<std::string> asked;  // received events in order
  const Args& last(const std::string& event) const {
    if (const auto known = last_.find(event); known != last_.end()) return known->second;
    throw std::runtime_error("nobody has sent " + event);
  }

  auto side() {
    return [this](const std::string& event, const Args& args) -> Value {
      asked.push_back(event);
      last_[event] = args;
      const auto answer = answers_.find(event);
      return answer == answers_.end() ? Value() : answer->second(args);
    };
  }

 private:
  std::map<std::string, NativeEvents::Handler> answers_;
  std::map<std::string, Args> last_;
};

}  // namespace club

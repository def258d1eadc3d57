// Sends numbered requests to the servers and reads their replies.
#pragma once

#include <string>

#include "tessel/Request.h"

namespace club {

class Api {
 public:
  double timeout = 20;  // in seconds

  void setToken(const Value& token) { token_ = token.text(); }  // identifies the player in all later requests
  // Sends a request and returns at the end of the frame in which the reply arrives. `seq` is 0, or the number
  // of the request to repeat. Shows the wait dialog if the request is an `Action`.
  Task<Reply> send(Request request, int seq);
  int lastRequestNumber() const { return seq_; }

 private:
  std::string token_;
  // `seq_` is the number of the last request; `sendCount_` also counts repetitions
  int seq_ = 0, sendCount_ = 0;
};

Api& api();

std::string normalizeUrl(const std::string& address);  // adds the game server's address to a relative path

}  // namespace club

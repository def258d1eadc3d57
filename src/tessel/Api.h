// Sends requests to the game's servers, and reads the replies.
#pragma once

#include <string>

#include "tessel/Request.h"

namespace club {

class Api {
 public:
  double timeout = 20;  // in seconds

  void setToken(const Value& token) { token_ = token.text(); }
  // `seq` is the number of the request to resend, or 0 for a new request.
  Task<Reply> send(Request request, int seq);
  int lastRequestNumber() const { return seq_; }

 private:
  std::string token_;
  int seq_ = 0;        // of the latest new request
  int sendCount_ = 0;  // also counts repeated requests
};

Api& api();

std::string normalizeUrl(const std::string& address);  // adds the game server's address to a relative path

}  // namespace club

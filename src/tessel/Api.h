// The way to the servers and back: numbers what goes out, and reads what comes in. It knows nothing of what a
// reply means.
#pragma once

#include <string>

#include "tessel/Request.h"

namespace club {

class Api {
 public:
  double timeout = 20;  // seconds

  void setToken(const Value& token) { token_ = token.text(); }  // names the player from now on
  // Gives it a number, unless it has one from before. Shows the wait dialog for a deed. Goes on at the end of a
  // frame.
  Task<Reply> send(Request request, int seq);

 private:
  std::string token_;
  int seq_ = 0, rseq_ = 0;  // of the last request, and of the last time that one went out
};

Api& api();

std::string normalizeUrl(const std::string& address);  // a path belongs to the game server's address

}  // namespace club

// Sends requests to the servers and reads their replies. Numbers the requests, but knows nothing about their
// meaning.
#pragma once

#include <string>

#include "tessel/Request.h"

namespace club {

class Api {
 public:
  double timeout = 20;  // in seconds

  void setToken(const Value& token) { token_ = token.text(); }  // identifies the player in all later requests
  // Sends a request. A repeated request passes its old number in `seq`, a new one passes 0. Shows the wait
  // dialog for actions. Returns at the end of a frame.
  Task<Reply> send(Request request, int seq);
  int lastNumber() const { return seq_; }

 private:
  std::string token_;
  int seq_ = 0, rseq_ = 0;  // `seq_` numbers requests; `rseq_` also counts every repetition
};

Api& api();

std::string normalizeUrl(const std::string& address);  // adds the game server's address to a relative path

}  // namespace club

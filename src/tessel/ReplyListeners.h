// Functions that run before the caller gets a server's reply, in this order:
//
//   everyReply   all replies
//   success      successful replies
//   reply        successful replies, by the request's path
//   event        events in a reply, by name
//   failure      failed actions that the caller doesn't handle, by error code
//
// Any file can register functions:
//
//   LISTEN_TO_REPLIES([](ReplyListeners& on) {
//     on.reply["player"].push_back(storeCards);
//     on.event["spanDay"] = beginDay;
//   });
#pragma once

#include <map>
#include <vector>

#include "libs/Registered.h"
#include "tessel/Request.h"

namespace club {

struct ReplyListeners {
  std::vector<std::function<Task<>(Reply)>> everyReply;
  using SuccessListeners = std::vector<std::function<void(const Reply&)>>;
  SuccessListeners success;
  std::map<std::string, SuccessListeners> reply;
  std::map<std::string, std::function<Task<>(Value)>> event;
  std::map<double, FailureHandler> failure;

  using ListenerRegistration = void (*)(ReplyListeners&);
  ReplyListeners();

  void callSuccessListeners(const Reply& newReply) const;
};

ReplyListeners& replyListeners();

}  // namespace club

#define LISTEN_TO_REPLIES(...) REGISTER(::club::ReplyListeners::ListenerRegistration, __VA_ARGS__)

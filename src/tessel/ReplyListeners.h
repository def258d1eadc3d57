// Functions that run before the caller gets a server's reply, in this order:
//
//   everyReply        all replies
//   replyWithEvents   replies whose `event` isn't "none"
//   success           successful replies
//   reply             successful replies, by the request's path
//   event             events in a reply, by name
//   failure           failed actions that the caller doesn't handle, by error code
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

#include "core/History.h"
#include "libs/Registered.h"
#include "tessel/Request.h"

namespace club {

// `reg` replaces a listener temporarily, and `pop` restores the previous one.
template <class Listener>
class ListenerTable : public std::map<std::string, Listener> {
 public:
  void reg(const std::string& key, Listener listener, const std::string& tag = "") {
    histories_
        .try_emplace(
            key, [this, key] { return currentListener(key); },
            [this, key](Listener l) { replaceListener(key, l); })
        .first->second.push(std::move(listener), tag);
  }
  void pop(const std::string& key, const std::string& tag = "") {
    const auto history = histories_.find(key);
    if (history != histories_.end()) history->second.pop(tag);
  }

 private:
  std::map<std::string, History<Listener>> histories_;

  Listener currentListener(const std::string& key) const {
    const auto found = this->find(key);
    return found == this->end() ? Listener() : found->second;
  }
  void replaceListener(const std::string& key, const Listener& listener) {
    if (listener)
      (*this)[key] = listener;
    else
      this->erase(key);
  }
};

struct ReplyListeners {
  using Listener = std::function<Task<>(Reply)>;
  ListenerTable<Listener> everyReply, replyWithEvents;
  using SuccessListeners = std::vector<std::function<void(const Reply&)>>;
  SuccessListeners success;
  std::map<std::string, SuccessListeners> reply;
  ListenerTable<std::function<Task<>(Value)>> event;
  std::map<double, FailureHandler> failure;

  using ListenerRegistration = void (*)(ReplyListeners&);
  ReplyListeners();

  void callSuccessListeners(const Reply& newReply) const;
};

ReplyListeners& replyListeners();

}  // namespace club

#define LISTEN_TO_REPLIES(...) REGISTER(::club::ReplyListeners::ListenerRegistration, __VA_ARGS__)

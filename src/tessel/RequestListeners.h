// Who takes part in every request, in this order:
//
//   prepare        every reply
//   prepareEvent   every reply, unless it says that nothing was pushed
//   reply          a successful one, by its path; any number of files may listen for the same, in any order
//   event          what the server pushed, by its name
//   failure        a failure that the caller leaves open, by its code; answers whether to send it again
//
// A request waits for each of them. Those that listen for the whole session register in their own file:
//
//   LISTEN_TO_REQUESTS([](RequestListeners& on) {
//     on.reply["player"].push_back(takeCards);
//     on.event["spanDay"] = newDay;
//   });
#pragma once

#include <map>
#include <vector>

#include "core/History.h"
#include "libs/Registered.h"
#include "tessel/Request.h"

namespace club {

// One that is to stand in for another for a while is registered, and taken back in its own time.
template <class Listener>
class ListenerTable : public std::map<std::string, Listener> {
 public:
  void reg(const std::string& key, Listener listener, const std::string& tag = "") {
    histories_.try_emplace(
                  key, [this, key] { return now(key); }, [this, key](Listener l) { put(key, l); })
        .first->second.push(std::move(listener), tag);
  }
  void pop(const std::string& key, const std::string& tag = "") {
    const auto history = histories_.find(key);
    if (history != histories_.end()) history->second.pop(tag);
  }

 private:
  std::map<std::string, History<Listener>> histories_;

  Listener now(const std::string& key) const {
    const auto found = this->find(key);
    return found == this->end() ? Listener() : found->second;
  }
  void put(const std::string& key, const Listener& listener) {
    if (listener)
      (*this)[key] = listener;
    else
      this->erase(key);
  }
};

struct RequestListeners {
  using Listener = std::function<Task<>(Reply)>;
  ListenerTable<Listener> prepare, prepareEvent;  // by their own names
  std::map<std::string, std::vector<std::function<void(const Reply&)>>> reply;
  ListenerTable<std::function<Task<>(Value)>> event;
  std::map<double, FailureHandler> failure;

  using Fill = void (*)(RequestListeners&);
  RequestListeners();

  // Does what a successful reply does for those who listen for its path.
  void take(const Reply& successful) const;
};

RequestListeners& requestListeners();

}  // namespace club

#define LISTEN_TO_REQUESTS(...) REGISTER(::club::RequestListeners::Fill, __VA_ARGS__)

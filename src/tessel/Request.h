// What a screen asks of the game server, and what it gets back:
//
//   const Reply match = co_await req::ladderStart(pid);
//   if (match.success) play(match.val);
//
// By then the store and the red dots know what came with the reply. The screen is blocked meanwhile, and a
// failure is shown to the player, who may send the request again. Two ways do neither:
//
//   co_await req::mail().quietly();           // a question. It waits for what he is doing, and is asked anew if
//                                             // he has done something meanwhile: else that would be forgotten
//   co_await req::activityRead(id).telling();  // what does something goes out once, and its answer counts
#pragma once

#include <array>
#include <concepts>
#include <functional>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

struct Reply {
  bool success = false;
  Value val;         // what was asked for; after a failure, what the server sent with its code
  Value failed;      // "network", "timedout", the server's code, or true for a reply that makes no sense
  std::string msg;   // why it failed, for the player
  Value event;       // what the server pushed along
  std::string path;  // as the request named it
  Value body;        // what was sent
  int seq = 0;       // stays the same when a request is sent again
  bool quiet = false;
  bool isOld = false;  // a quiet question was overtaken by what he has done, or by a later one
};

enum class Retry { No, Yes };
using FailureHandler = std::function<Task<Retry>(Reply)>;

class [[nodiscard("a request goes out when it is awaited")]] Request {
 public:
  Request(std::string to, Value fields = {}, bool isQuiet = false)
      : path(std::move(to)), body(std::move(fields)), quiet(isQuiet) {}

  std::string path;  // from the server's address on, or a whole address
  Value body;
  bool quiet, tells = false, isPrivate = false;

  Request quietly() &&;
  Request telling() &&;
  Request privately() &&;  // the log doesn't show what is said
  // Leaves a failure to the caller, who may have it sent again: a certain one, or all. Without a handler it
  // ends the request in silence.
  Request onFailed(FailureHandler handler) &&;
  Request onFailed(Value failure, FailureHandler handler) &&;
  const FailureHandler* handlerOf(const Value& failure) const;

  struct Awaiter : Task<Reply>::Awaiter {
    Task<Reply> sending;
  };
  Awaiter operator co_await() &&;

 private:
  std::vector<std::pair<Value, FailureHandler>> handlers_;  // by failure, absent for all
};

// Several at once: their replies in the same order, or the first that comes, whatever it says. The others go
// on.
Task<std::vector<Reply>> waitall(std::vector<Request> requests);
Task<Reply> waitany(std::vector<Request> requests);

// A name under which the server gets a value, and whether it can do without
struct RequestField {
  const char* name;
  bool isNeeded = true;
  constexpr RequestField(const char* called, bool needed = true) : name(called), isNeeded(needed) {}
};
constexpr RequestField optional(const char* name) { return {name, false}; }

// What is absent does not go out. Where it's needed that is an error in the log, which fails a test.
Value bodyOf(const char* path, std::span<const RequestField> fields, std::vector<Value> values);

// One kind of request: its path, and the names under which the server gets what callers give, in their order.
//
//   inline constexpr Endpoint useItem{"store/useItem", "id", "num", optional("selectID")};
template <size_t N>
struct Endpoint {
  const char* path;
  std::array<RequestField, N> fields;
  bool quiet = false, tells = false, isPrivate = false;

  template <std::convertible_to<RequestField>... Fields>
  constexpr Endpoint(const char* to, Fields... names) : path(to), fields{names...} {}
  constexpr Endpoint privately() const {
    Endpoint same = *this;
    same.isPrivate = true;
    return same;
  }
  constexpr Endpoint quietly() const {
    Endpoint same = *this;
    same.quiet = true;
    return same;
  }
  constexpr Endpoint telling() const {
    Endpoint same = quietly();
    same.tells = true;
    return same;
  }

  template <std::convertible_to<Value>... V>
  Request operator()(const V&... values) const {
    static_assert(sizeof...(V) <= N, "this request has fewer fields");
    Request made(path, bodyOf(path, fields, {Value(values)...}), quiet);
    made.tells = tells;
    made.isPrivate = isPrivate;
    return made;
  }
};
template <class... Fields>
Endpoint(const char*, Fields...) -> Endpoint<sizeof...(Fields)>;

// One that sends a record of the caller's as it is.
struct Forward {
  const char* path;
  Request operator()(Value body = {}) const { return {path, std::move(body)}; }
};

}  // namespace club

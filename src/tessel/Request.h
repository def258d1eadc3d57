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
#include <cstddef>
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
};

enum class RequestKind {
  Deed,      // he waits for it, as it may change his club
  Question,  // asks how things stand while he goes on
  Message,   // does something while he goes on
};

// How it's meant, which a row says for all its requests, or a caller for one
template <class Asked>
struct RequestMode {
  RequestKind kind = RequestKind::Deed;
  bool isPrivate = false;  // the log doesn't show what is said

  constexpr Asked asQuestion() && { return as(RequestKind::Question, isPrivate); }
  constexpr Asked asMessage() && { return as(RequestKind::Message, isPrivate); }
  constexpr Asked asPrivate() && { return as(kind, true); }

 private:
  constexpr Asked as(RequestKind another, bool secret) {
    kind = another;
    isPrivate = secret;
    return std::move(static_cast<Asked&>(*this));
  }
};

enum class Retry { No, Yes };
using FailureHandler = std::function<Task<Retry>(Reply)>;
// In its place, for who goes on without the answer: the player isn't told.
inline constexpr std::nullptr_t silently = nullptr;

class [[nodiscard("a request goes out when it is awaited")]] Request : public RequestMode<Request> {
 public:
  Request(std::string to, Value fields = {}) : path(std::move(to)), body(std::move(fields)) {}

  std::string path;  // from the server's address on, or a whole address
  Value body;

  // Leaves a failure to the caller, who may have it sent again: a certain one, or all.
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
  bool isRequired = true;
  constexpr RequestField(const char* called, bool required = true) : name(called), isRequired(required) {}
};
constexpr RequestField optional(const char* name) { return {name, false}; }

// What is absent does not go out. Where it's needed that is an error in the log, which fails a test.
Value makeBody(const char* path, std::span<const RequestField> fields, std::vector<Value> values);

// One kind of request: its path, and the names under which the server gets what callers give, in their order.
//
//   inline constexpr Endpoint useItem{"store/useItem", "id", "num", optional("selectID")};
template <size_t N>
struct Endpoint : RequestMode<Endpoint<N>> {
  const char* path;
  std::array<RequestField, N> fields;

  template <std::convertible_to<RequestField>... Fields>
  constexpr Endpoint(const char* to, Fields... names) : path(to), fields{names...} {}

  template <std::convertible_to<Value>... V>
  Request operator()(const V&... values) const {
    static_assert(sizeof...(V) <= N, "this request has fewer fields");
    Request request(path, makeBody(path, fields, {Value(values)...}));
    request.kind = this->kind;
    request.isPrivate = this->isPrivate;
    return request;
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

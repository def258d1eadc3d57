// Requests to the game server, and their replies:
//
//   const Reply match = co_await ladderStart(pid);
//   if (match.success) play(match.val);
//
// The player can't do anything else until the reply arrives. To send a request in the background:
//
//   co_await mail().asQuery();                             // reads data; the client may repeat it
//   co_await activityRead(type, id).asBackgroundAction();  // changes data; sent only once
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
  Value val;
  Value failed;  // "network", "timedout", the server's error code, or true for an invalid reply
  std::string msg;
  Value event;
  std::string path;
  Value body;
  int seq = 0;  // the same for all retries of a request
};

enum class RequestKind {
  Action,
  Query,
  BackgroundAction,
};

// An `Endpoint` sets these options for all its requests. A caller can also set them for a single request.
template <class Derived>
struct RequestOptions {
  RequestKind kind = RequestKind::Action;
  bool hasPrivateText = false;

  constexpr Derived asQuery() && { return as(RequestKind::Query, hasPrivateText); }
  constexpr Derived asBackgroundAction() && { return as(RequestKind::BackgroundAction, hasPrivateText); }
  constexpr Derived asPrivate() && { return as(kind, true); }

 private:
  constexpr Derived as(RequestKind newKind, bool containsPrivateText) {
    kind = newKind;
    hasPrivateText = containsPrivateText;
    return std::move(static_cast<Derived&>(*this));
  }
};

enum class Retry { No, Yes };
using FailureHandler = std::function<Task<Retry>(Reply)>;
// `onFailed(silently)` hides errors from the player.
inline constexpr std::nullptr_t silently = nullptr;

class [[nodiscard("a request goes out when it is awaited")]] Request : public RequestOptions<Request> {
 public:
  Request(std::string requestPath, Value fields = {})
      : path(std::move(requestPath)), body(std::move(fields)) {}

  std::string path;
  Value body;

  Request onFailed(FailureHandler handler) &&;
  Request onFailed(Value failure, FailureHandler handler) &&;
  const FailureHandler* handlerFor(const Value& failure) const;

  struct Awaiter : Task<Reply>::Awaiter {
    Task<Reply> sending;
  };
  Awaiter operator co_await() &&;

 private:
  std::vector<std::pair<Value, FailureHandler>> failureHandlers_;
};

struct RequestField {
  const char* name;
  bool isRequired = true;
  constexpr RequestField(const char* fieldName, bool required = true)
      : name(fieldName), isRequired(required) {}
};
constexpr RequestField optional(const char* name) { return {name, false}; }

Value makeBody(const char* path, std::span<const RequestField> fields, std::vector<Value> values);

// Declares a request by its path and the names of its arguments:
//
//   inline constexpr Endpoint useItem{"store/useItem", "id", "num", optional("selectID")};
template <size_t N>
struct Endpoint : RequestOptions<Endpoint<N>> {
  const char* path;
  std::array<RequestField, N> fields;

  template <std::convertible_to<RequestField>... Fields>
  constexpr Endpoint(const char* requestPath, Fields... names) : path(requestPath), fields{names...} {}

  template <std::convertible_to<Value>... V>
  Request operator()(const V&... values) const {
    static_assert(sizeof...(V) <= N, "this request has fewer fields");
    Request request(path, makeBody(path, fields, {Value(values)...}));
    request.kind = this->kind;
    request.hasPrivateText = this->hasPrivateText;
    return request;
  }
};
template <class... Fields>
Endpoint(const char*, Fields...) -> Endpoint<sizeof...(Fields)>;

// A request whose body the caller builds
struct RawEndpoint {
  const char* path;
  Request operator()(Value body = {}) const { return {path, std::move(body)}; }
};

}  // namespace club

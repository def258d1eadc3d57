// A game server for tests and for playing offline:
//
//   GameServer server;
//   server.on("card/lock", {.val = {{"lock", 1}}});
//   server.on("mall/buy", [](const Value& body) -> Value { return {{"cnt", sold(body["ID"])}}; });
//   server.once("card/lock", {.fault = ConnectionFault::ReplyLost});          // only for the next request
//   server.counter("email", [club] { return unreadMails(club); });  // adds the current count to every reply
//   server.pushWithEveryReply({{"friend", 3}});                     // adds this number to every reply
//   Client c(server.options({.startSession = startUp}));            // connects a client without a network
//   EXPECT_EQ(server.last().body()["tpcid"], 7);                    // checks the last request
//
// `Serve.h` explains how to write the server side of a game mode.
#pragma once

#include <concepts>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "host/Host.h"
#include "host/Http.h"
#include "libs/Json.h"
#include "trial/ReplyFormat.h"

namespace club {

class ChangeRecorder;

enum class ConnectionFault {
  None,
  RequestLost,
  ReplyLost,  // the server has processed the request
  ReplyTruncated,
  NoReply,
};

struct ServerReply {
  Value val;
  Value code;
  double delay = 0;  // seconds
  ConnectionFault fault = ConnectionFault::None;
  std::string text = {};
  int status = 200;
  bool gzip = false;
  Value pushed = {};
};

// Throw this to refuse a request. The server then undoes the request's changes.
struct Refused {
  std::string reason;
  int code = 1;
  Value pushed = {};
};

double requireNumber(const Value& value, double min, double max, const char* refusal);
int requireInteger(const Value& value, double min, double max, const char* refusal);

struct ServerRequest {
  std::string path;
  std::map<std::string, std::string> headers, form;
  std::string raw;
  bool hasChangedState = false;
  std::string refusal;
  Value body() const { return parseJson(form.at("d")); }
};

class GameServer : public HttpHandler {
 public:
  static constexpr const char* address = "http://game.test/";

  void on(const std::string& path, const ServerReply& reply);
  // The function returns a `Value` or a whole `ServerReply`. With a `LoopbackServer`, it runs on another
  // thread.
  template <std::invocable<const Value&> F>
  void on(const std::string& path, F function) {
    setHandler(path, [function = std::move(function)](const ServerRequest& request) {
      if constexpr (std::same_as<std::invoke_result_t<const F&, const Value&>, Value>)
        return SerializedReply({.val = function(request.body())});
      else
        return SerializedReply(function(request.body()));
    });
  }
  void once(const std::string& path, const ServerReply& reply) {
    nextReplies_[path].push_back(SerializedReply(reply));
  }

  std::function<double()> replyDelay;
  // Called when a reply is ready. If it returns true, the request's changes are undone and the request fails.
  std::function<bool(const std::string& path)> shouldRefuse;

  void pushWithEveryReply(const Value& pushed) { jsonPushedWithEveryReply_ = toJson(pushed); }
  void counter(const std::string& name, std::function<Value()> count) { counters_[name] = std::move(count); }
  // `count` returns several counters: {name: count}.
  void counters(std::function<Value()> count) { counterGroups_.push_back(std::move(count)); }

  // After this call, the server doesn't count the current action. The caller can count it later.
  std::string takeActionName() { return std::exchange(currentAction_, ""); }
  void countAction(const std::string& actionName, double times = 1) const;

  void beforeEachReply(std::function<void()> update) { beforeEach_.push_back(std::move(update)); }

  // The club's time. Modes should normally use `club.now()`.
  double now() const;
  std::function<double()> date = [] { return hostTime().unixTime; };

  // Serves another club. `addHandlers` must not call `on` twice for the same request. Later calls of `on` replace
  // the club's handlers, so that tests can give other replies.
  void resetTo(const Value& state, std::function<void()> onChange, const std::function<void()>& addHandlers);

  std::vector<std::string> handledPaths() const;

  std::vector<ServerRequest> received;
  bool recordsRequests = true;
  const ServerRequest& last() const { return received.at(received.size() - 1); }

  HostOptions options(HostOptions base = {});
  Value ask(const std::string& path, const Value& body = Value::record());

  // A reply as JSON, which another thread can send
  struct SerializedReply {
    std::string text, val, code, pushed;
    double delay = 0;
    ConnectionFault fault = ConnectionFault::None;
    int status = 200;
    bool gzip = false;

    SerializedReply() : SerializedReply(ServerReply{}) {}
    explicit SerializedReply(const ServerReply& reply);
  };
  SerializedReply replyTo(ServerRequest request);
  DelayedResponse handle(const HttpPost& post) override;

 private:
  using RequestHandler = std::function<SerializedReply(const ServerRequest&)>;

  std::mutex mutex_;
  std::map<std::string, RequestHandler> handlers_;
  std::optional<std::set<std::string>> addedPaths_;  // during `resetTo`
  std::map<std::string, std::deque<SerializedReply>> nextReplies_;
  std::deque<std::pair<std::string, SerializedReply>> sentReplies_;
  std::map<std::string, std::function<Value()>> counters_;
  std::vector<std::function<Value()>> counterGroups_;
  std::vector<std::function<void()>> beforeEach_;
  std::string jsonPushedWithEveryReply_ = "null";
  std::string currentAction_;
  Value state_;
  std::function<void()> onChange_;

  void setHandler(const std::string& path, RequestHandler handler);
  void updateClubClock() const;
  SerializedReply findOrCreateReply(const ServerRequest& request, const ChangeRecorder& changes);
  SerializedReply replyFromHandler(const ServerRequest& request, const ChangeRecorder& changes);
  std::string pushes(const SerializedReply& reply) const;
};

}  // namespace club

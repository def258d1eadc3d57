// A game server to play with and to test against. It answers from a table, records what came in, and fails in
// every way:
//
//   GameServer server;
//   server.on("card/lock", {.val = {{"lock", 1}}});
//   server.on("mall/buy", [](const Value& body) -> Value { return {{"cnt", sold(body["ID"])}}; });
//   server.once("card/lock", {.fault = Fault::Lost});             // this first, then the table again
//   server.counter("email", [club] { return unreadMails(club); });  // asked for with every answer
//   server.push({{"friend", 3}});                                 // from now on with every answer
//   Client c(server.options({.entry = startUp}));                 // in process, on the client's own clock
//   EXPECT_EQ(server.last().body()["tpcid"], 7);
//
// `LoopbackServer` gives the same answers over a real connection. `Serve.h` has what a club's server is
// written with.
#pragma once

#include <concepts>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "host/Host.h"
#include "host/Http.h"
#include "libs/Json.h"
#include "trial/ReplyFormat.h"

namespace club {

class Changes;

enum class Fault {
  None,
  RequestLost,     // the request is lost: nothing happened
  ReplyLost,       // the answer is lost: the server has acted, and answers the same when it is asked again
  ReplyTruncated,  // in the middle of the answer
  NoReply,         // never answers
};

struct ServerAnswer {
  Value val;         // what the request asked for
  Value code;        // of a failure
  double delay = 0;  // seconds
  Fault fault = Fault::None;
  std::string text = {};  // goes out in the place of all that
  int status = 200;
  bool gzip = false;
};

// Thrown within an answer: the player reads why, and all that the server remembers is as it was before. So it
// is after any other error, which is logged.
struct Refused {
  std::string why;
  int code = 1;
};

// A number that a request names is refused unless it lies within these, and the second one unless it's whole.
double requireNumber(const Value& request, double least, double most, const char* why);
int requireInteger(const Value& request, double first, double last, const char* why);

struct ServerRequest {
  std::string path;
  std::map<std::string, std::string> headers, form;
  std::string raw;          // what came in the place of a form
  bool hasChanges = false;  // it has changed what the server remembers
  Value body() const { return readJson(form.at("d")); }
};

class GameServer : public HttpHandler {
 public:
  static constexpr const char* address = "http://game.test/";

  void on(const std::string& path, const ServerAnswer& answer);
  // A function of what was sent, which answers a `Value` or a whole `ServerAnswer`. Behind a real connection
  // it runs on another thread.
  template <std::invocable<const Value&> F>
  void on(const std::string& path, F function) {
    answers_[path] = [function = std::move(function)](const ServerRequest& request) {
      if constexpr (std::same_as<std::invoke_result_t<const F&, const Value&>, Value>)
        return WireAnswer({.val = function(request.body())});
      else
        return WireAnswer(function(request.body()));
    };
  }
  void once(const std::string& path, const ServerAnswer& answer) {
    nextAnswers_[path].push_back(WireAnswer(answer));
  }

  std::function<double()> replyDelay;  // seconds for an answer, beside its own delay
  // Asked when an answer is ready: shall it go out as that of a failure? Then all is as it was before.
  std::function<bool(const std::string& path)> shouldRefuse;

  void push(const Value& pushed) { pushedJson_ = writeJson(pushed); }
  void counter(const std::string& name, std::function<Value()> count) { counters_[name] = std::move(count); }
  // Several that are worked out together: a record by name
  void counters(std::function<Value()> count) { counterGroups_.push_back(std::move(count)); }

  // How often something was done, which tasks ask for, is counted by the request's path. One that only begins a
  // deed, such as a match, takes its name, and tells when it's done.
  std::string takeDeedName() { return std::exchange(currentDeed_, ""); }
  void countDeed(const std::string& deed, double times = 1) const;

  // What happens by itself as time goes by is made up for before each answer.
  void beforeEach(std::function<void()> update) { beforeEach_.push_back(std::move(update)); }

  // What time it is for the club by now. Modes ask the club, which is told with each answer.
  double now() const;
  // What the computer says. Behind a real connection, on another thread, nobody asks the client's clock.
  std::function<double()> date = [] { return gameClock().epoch; };

  // What answers change: a club. After each that did, `changed` is told. From now on a request that isn't in the
  // table is an error in the log.
  void trackState(const Value& state, std::function<void()> changed = {});

  std::vector<std::string> answeredPaths() const;  // the paths of the table

  std::vector<ServerRequest> received;
  bool recordsRequests = true;  // a game that is played for months does without
  const ServerRequest& last() const { return received.at(received.size() - 1); }

  HostOptions options(HostOptions with = {});  // for a client of its own
  Value ask(const std::string& path,
            const Value& body = Value::record());  // without one; throws if it's refused

  // Texts only, as a real connection runs on a thread of its own.
  struct WireAnswer {
    std::string text, val, code;
    double delay = 0;
    Fault fault = Fault::None;
    int status = 200;
    bool gzip = false;

    WireAnswer() : WireAnswer(ServerAnswer{}) {}
    explicit WireAnswer(const ServerAnswer& a);
  };
  WireAnswer answerTo(ServerRequest request);
  Answer answer(const HttpPost& post) override;

 private:
  using Answering = std::function<WireAnswer(const ServerRequest&)>;

  std::mutex mutex_;
  std::map<std::string, Answering> answers_;
  std::map<std::string, std::deque<WireAnswer>> nextAnswers_;
  std::deque<std::pair<std::string, WireAnswer>>
      sentReplies_;  // the latest, by path and number: the server has acted
  std::map<std::string, std::function<Value()>> counters_;
  std::vector<std::function<Value()>> counterGroups_;
  std::vector<std::function<void()>> beforeEach_;
  std::string pushedJson_ = "null";
  std::string currentDeed_;  // of the request at hand
  Value state_;
  std::function<void()> changed_;

  void updateClubClock() const;
  WireAnswer act(const ServerRequest& request, const Changes& changes);
  WireAnswer answerFromTable(const ServerRequest& request, const Changes& changes);
  std::string pushes() const;
};

}  // namespace club

// A game server to play with and to test against. It answers from a table, records what came in, and fails in
// every way:
//
//   GameServer server;
//   server.on("card/lock", {.val = {{"lock", 1}}});
//   server.on("mall/buy", [](const Value& body) { return ServerAnswer{.val = bought(body["ID"])}; });
//   server.once("card/lock", {.fault = Fault::Drop});  // this first, then the table again
//   server.push({{"friend", 3}});                      // from now on with every answer
//   Client c(server.options());                        // in process, on the client's own clock
//   EXPECT_EQ(server.last().body()["tpcid"], 7);
//
// `LoopbackServer` gives the same answers over a real connection.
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

namespace club {

enum class Fault {
  None,
  Drop,    // closes the connection instead of answering
  CutOff,  // in the middle of the answer
  Silent,  // never answers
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

struct ServerRequest {
  std::string path;
  std::map<std::string, std::string> headers, form;
  std::string raw;  // what came in the place of a form
  Value body() const { return readJson(form.at("d")); }
};

class GameServer : public HttpStandIn {
 public:
  static constexpr const char* address = "http://game.test/";

  void on(const std::string& path, const ServerAnswer& answer) {
    table_[path] = [wire = Wire(answer)](const ServerRequest&) { return wire; };
  }
  // A function of what was sent, which may keep records of its own. Behind a real connection it runs on
  // another thread.
  template <std::invocable<const Value&> F>
  void on(const std::string& path, F function) {
    table_[path] = [function = std::move(function)](const ServerRequest& request) {
      return Wire(function(request.body()));
    };
  }
  void once(const std::string& path, const ServerAnswer& answer) { first_[path].push_back(Wire(answer)); }
  void push(const Value& pushed) { pushed_ = writeJson(pushed); }

  std::vector<ServerRequest> received;
  const ServerRequest& last() const { return received.at(received.size() - 1); }

  HostOptions options() {
    HostOptions options;
    options.network = this;
    options.addresses = {{"account", address}};
    return options;
  }

  // Texts only, as a real connection runs on a thread of its own.
  struct Wire {
    std::string text, val, code;
    double delay = 0;
    Fault fault = Fault::None;
    int status = 200;
    bool gzip = false;

    Wire() : Wire(ServerAnswer{}) {}
    explicit Wire(const ServerAnswer& a)
        : text(a.text),
          val(writeJson(a.val)),
          code(writeJson(a.code)),
          delay(a.delay),
          fault(a.fault),
          status(a.status),
          gzip(a.gzip) {}
  };
  Wire answerTo(ServerRequest request) {
    const std::lock_guard lock(guard_);
    Wire answer;
    if (auto& first = first_[request.path]; !first.empty()) {
      answer = std::move(first.front());
      first.pop_front();
    } else if (const auto answering = table_[request.path]) {  // a copy, as it may put another in its place
      answer = answering(request);
    }
    if (answer.text.empty())
      answer.text = R"({"r":)" + answer.code + R"(,"d":)" + answer.val + R"(,"e":)" + pushed_ + '}';
    received.push_back(std::move(request));
    return answer;
  }

  Answer answer(const HttpPost& post) override {
    constexpr double never = 1e9;
    const size_t server = post.url.find("://");
    const size_t path = server == post.url.npos ? 0 : post.url.find('/', server + 3) + 1;
    ServerRequest request{.path = post.url.substr(path)};
    request.headers.insert(post.headers.begin(), post.headers.end());
    request.form.insert(post.form.begin(), post.form.end());
    request.raw = post.body.value_or("");
    const Wire wire = answerTo(std::move(request));
    if (wire.fault == Fault::Silent) return {{}, never};
    if (wire.fault != Fault::None) return {{.error = "connection lost"}, wire.delay};
    if (wire.status != 200) return {{.error = "HTTP " + std::to_string(wire.status)}, wire.delay};
    return {{.text = wire.text}, wire.delay};
  }

 private:
  std::mutex guard_;
  std::map<std::string, std::function<Wire(const ServerRequest&)>> table_;
  std::map<std::string, std::deque<Wire>> first_;
  std::string pushed_ = "null";
};

}  // namespace club

// Requests over the network that run while the frames go on.
//
//   const auto reply = http().post({.url = "https://server/card/lock", .form = {{"d", "{}"}}});
//   while (!reply->done) co_await nextFrame();
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace club {

// Of a server or page, in small letters; "" if the address leads to neither.
std::string hostOf(const std::string& address);

struct HttpPost {
  using Fields = std::vector<std::pair<std::string, std::string>>;
  std::string url;
  Fields headers, form;
  std::optional<std::string> body = {};  // goes out in the place of the form
  double timeout = 20;                   // seconds
};

struct HttpReply {
  bool done = false;
  std::string error;  // "timedout", what else went wrong, or ""
  std::string text;
};

// Stands in for the network, so that screens can be played without one.
class HttpHandler {
 public:
  struct Answer {
    HttpReply reply;
    double delay = 0;  // seconds of the client's own clock
  };
  virtual ~HttpHandler() = default;
  virtual Answer answer(const HttpPost& post) = 0;
};

class Http {
 public:
  Http();
  ~Http();

  // Runs for as long as someone holds the reply.
  std::shared_ptr<const HttpReply> post(const HttpPost& post);

  void poll();   // the frame's step: moves on what is under way, and never waits
  void await();  // waits for the network until nothing is under way: for tests, whose clock stands still

  // What a server may ask of its clients. They get the token and the number of the request.
  using Encrypt = std::function<std::optional<std::string>(const std::string& envelope,
                                                           const std::string& token, int seq)>;
  using Decode = std::function<std::string(const std::string& reply, const std::string& token, int seq)>;
  Encrypt encrypt;
  Decode decode;

 private:
  class Network;
  class Transfer;
  struct Delayed;
  std::shared_ptr<Network> network_;
  std::vector<Delayed> delayed_;

  void deliverReplies();
};

Http& http();

}  // namespace club

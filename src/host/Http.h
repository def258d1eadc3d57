// Sends requests over the network without blocking the frames.
//
//   const auto reply = http().post({.url = "https://server/card/lock", .form = {{"d", "{}"}}});
//   while (!reply->isDone) co_await nextFrame();
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace club {

std::string hostNameOf(const std::string& address);

struct HttpPost {
  using Fields = std::vector<std::pair<std::string, std::string>>;
  std::string url;
  Fields headers, form;
  std::optional<std::string> body = {};
  double timeout = 20;  // in seconds
};

struct HttpResponse {
  bool isDone = false;
  std::string error;  // "timedout" after a timeout
  std::string text;
};

// Answers requests in place of the network, so that screens can run without a server.
class HttpHandler {
 public:
  struct DelayedResponse {
    HttpResponse reply;
    double delay = 0;
  };
  virtual ~HttpHandler() = default;
  virtual DelayedResponse handle(const HttpPost& post) = 0;
};

class Http {
 public:
  Http();
  ~Http();

  // Dropping the returned pointer cancels the request.
  std::shared_ptr<const HttpResponse> post(const HttpPost& post);

  void poll();
  // Blocks until all network requests have finished.
  void waitForAll();

  using Encryptor = std::function<std::optional<std::string>(const std::string& envelope,
                                                             const std::string& token, int seq)>;
  using Decoder = std::function<std::string(const std::string& reply, const std::string& token, int seq)>;
  Encryptor encrypt;
  Decoder decode;

 private:
  class Network;
  class Transfer;
  struct Delayed;
  std::shared_ptr<Network> network_;
  std::vector<Delayed> delayedResponses_;

  void deliverDueResponses();
};

Http& http();

}  // namespace club

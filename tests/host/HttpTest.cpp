#include <dlfcn.h>
#include <gmock/gmock.h>
#include <netdb.h>

#include <chrono>
#include <string_view>
#include <thread>

#include "support/Client.h"
#include "support/LoopbackServer.h"

// Simulates a DNS server that answers slowly for one name.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** result) {
  if (name && std::string_view(name) == "slow.test") {
    std::this_thread::sleep_for(std::chrono::seconds(2));
    return EAI_AGAIN;
  }
  static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  return real(name, service, hints, result);
}

namespace club {
namespace {

using testing::Contains;
using testing::Pair;

struct HttpTest : testing::Test {
  GameServer game;
  LoopbackServer server{game};
  Client c;

  HttpResponse answered(HttpPost post) {
    if (post.url.empty()) post.url = server.address() + "path";
    const auto reply = http().post(post);
    EXPECT_FALSE(reply->isDone);
    c.frames();
    EXPECT_TRUE(reply->isDone) << "the client's clock must not advance during a request";
    return *reply;
  }
};

TEST_F(HttpTest, SendsSpecialCharactersInFormsUnchanged) {
  game.on("path", {.text = "fine", .gzip = true});
  const std::string odd = "ü+&=% 7\n\"";
  const HttpResponse reply =
      answered({.headers = {{"Own", "a\r\nEvil: 1"}}, .form = {{"one", odd}, {"two", "2"}}});
  EXPECT_EQ(reply.text, "fine") << reply.error;
  EXPECT_THAT(game.last().form, testing::ElementsAre(Pair("one", odd), Pair("two", "2")));
  EXPECT_THAT(game.last().headers, Contains(Pair("Accept-Encoding", "gzip")));
  EXPECT_THAT(game.last().headers, Contains(Pair("Own", "aEvil: 1")));
}

TEST_F(HttpTest, SendsAndReceivesLongBodies) {
  const std::string text(5 << 20, 'x');
  game.on("path", {.text = text, .gzip = true});
  EXPECT_EQ(answered({.body = text}).text, text);
  EXPECT_EQ(game.last().raw, text);
}

TEST_F(HttpTest, ReportsWhyARequestFailed) {
  const struct {
    ServerReply answer;
    std::string error;
  } cases[] = {
      {{.fault = ConnectionFault::RequestLost}, "Server returned nothing (no headers, no data)"},
      {{.fault = ConnectionFault::ReplyTruncated, .text = "half of it"}, "Transferred a partial file"},
      {{.fault = ConnectionFault::NoReply}, "timedout"},
      {{.delay = 5}, "timedout"},
      {{.text = "<html>", .status = 502}, "HTTP 502"},
  };
  for (const auto& [answer, error] : cases) {
    game.once("path", answer);
    EXPECT_EQ(answered({.timeout = 0.2}).error, error);
  }
  EXPECT_THAT(answered({.url = "http://127.0.0.1:1/"}).error, testing::EndsWith(" connect to server"));
  EXPECT_EQ(answered({.url = "file:///etc/passwd"}).error, "Unsupported protocol");
  EXPECT_EQ(answered({.url = "no address"}).error, "URL using bad/illegal format or missing URL");
}

TEST_F(HttpTest, TruncatesRepliesLongerThanSixteenMegabytes) {
  game.on("path", {.text = std::string(20 << 20, 'x')});
  EXPECT_EQ(answered({}).text.size(), 16 << 20);
}

TEST_F(HttpTest, CancelsARequestOnceNobodyNeedsItsReply) {
  game.on("path", {.fault = ConnectionFault::NoReply});
  auto reply = http().post({.url = server.address() + "path"});
  c.host().runFrame(0);
  reply.reset();
  c.frames();  // would wait for the reply if the request weren't cancelled
}

TEST_F(HttpTest, NeverBlocksOnADnsLookup) {
  const auto start = std::chrono::steady_clock::now();
  {
    const auto dropped = http().post({.url = "http://slow.test/"});  // dropped at once, as by a restart
    const auto reply = http().post({.url = "http://slow.test/", .timeout = 0.1});
    while (!reply->isDone) c.host().runFrame(0);
    EXPECT_EQ(reply->error, "timedout");
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(1));
}

TEST_F(HttpTest, SendsManyRequestsSimultaneously) {
  game.on("path", {.delay = 0.1});
  std::vector<std::shared_ptr<const HttpResponse>> replies;
  for (int i = 0; i < 20; ++i) replies.push_back(http().post({.url = server.address() + "path"}));
  c.frames();
  for (const auto& reply : replies) EXPECT_TRUE(reply->isDone && reply->error.empty()) << reply->error;
}

}  // namespace
}  // namespace club

#include <gmock/gmock.h>

#include "core/Config.h"
#include "host/Tasks.h"
#include "support/Client.h"
#include "support/Texts.h"
#include "tessel/Api.h"
#include "tessel/Dialogs.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Request.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"

namespace club {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Pair;

struct Requests : testing::Test {
  GameServer server;
  Client c{server.options({.startSession = startUp})};

  // Sends a request and runs frames until it has ended.
  Reply answered(Request request) {
    Reply reply;
    bool ended = false;
    launch([&, sent = std::make_shared<Request>(std::move(request))]() -> Task<> {
      reply = co_await std::move(*sent);
      ended = true;
    });
    for (int frame = 0; frame < 1000 && !ended; ++frame) c.frames();
    EXPECT_TRUE(ended) << c.tree();
    return reply;
  }
};

constexpr Endpoint cardLock{"card/lock", "tpcid", "lock"};
const Request lock = cardLock(7, 1);

TEST_F(Requests, RetriesSendTheSameSequenceNumberAndLoginToken) {
  answered(lock);
  EXPECT_EQ(server.last().body(), (Value{{"tpcid", 7}, {"lock", 1}}));
  EXPECT_FALSE(server.last().form.contains("t"));
  api().setToken("secret");
  int tries = 2;
  server.once("card/lock", {.fault = ConnectionFault::RequestLost});
  server.once("card/lock", {.fault = ConnectionFault::RequestLost});
  const Reply reply = answered(Request(lock).onFailed(
      "network", [&](Reply) -> Task<Retry> { co_return tries-- > 0 ? Retry::Yes : Retry::No; }));
  EXPECT_TRUE(reply.success);
  std::vector<std::string> numbers;
  for (const ServerRequest& each : server.received)
    numbers.push_back(each.form.at("seq") + '/' + each.form.at("rseq"));
  EXPECT_THAT(numbers, ElementsAre("1/1", "2/2", "2/3", "2/4"));
  for (const auto& header : {Pair("Seq", "2"), Pair("RSeq", "4"), Pair("UserToken", "secret")})
    EXPECT_THAT(server.last().headers, Contains(header));
  EXPECT_EQ(server.last().form.at("t"), "secret");
}

TEST_F(Requests, ReportMissingValuesUnlessTheyAreOptional) {
  constexpr Endpoint use{"store/useItem", "id", "num", optional("selectID")};
  for (const Request& whole : {use(7, 1), use(7, 1, Value()), use(7, 1, 3)}) answered(whole);
  EXPECT_TRUE(c.errors().empty());
  EXPECT_EQ(server.last().body().size(), 3);
  answered(use(7));
  EXPECT_THAT(c.errors(), testing::HasSubstr("store/useItem lacks num"));
  answered(use(Value(), 1, 3));
  EXPECT_THAT(c.errors(), testing::HasSubstr("store/useItem lacks id"));
  EXPECT_EQ(server.last().body(), (Value{{"num", 1}, {"selectID", 3}}));
}

struct Case {
  std::string text;
  Value failed;
  std::string msg;
};

TEST_F(Requests, ReportRefusalsAndInvalidRepliesAsFailures) {
  const std::string deep(5000, '[');
  const Case cases[] = {
      {R"({"r":0,"d":1})", {}, ""},
      {R"({"r":"","d":1})", {}, ""},
      {R"({"d":1})", {}, ""},
      {R"({"r":"0"})", "0", "The server refused the request."},
      {R"({"r":12,"d":"tips"})", 12, "Notice"},
      {R"({"r":12,"d":{"lvl":3}})", 12, "The server refused the request."},
      {R"({"r":12,"d":""})", 12, "The server refused the request."},
      {R"({"r":true})", true, "The server refused the request."},
      {"timedOut", true, "The server didn't answer in time."},
      {"17", true, "17"},
      {R"({"r":0,"d":{"a")", true, "The server refused the request."},
      {"{{{", true, "The server refused the request."},
      {R"({"r":0,"d":)" + deep, true, "The server refused the request."},
      {std::string(1 << 20, 'x'), true, "The server refused the request."},
  };
  c.host().texts.setTable(english());
  for (const Case& each : cases) {
    server.once("card/lock", {.text = each.text});
    const Reply reply = answered(Request(lock).asQuery());
    EXPECT_EQ(reply.success, each.failed.isAbsent()) << each.text.substr(0, 100);
    EXPECT_EQ(reply.failed, each.failed) << each.text.substr(0, 100);
    EXPECT_EQ(reply.msg, each.msg);
  }
  EXPECT_TRUE(answered(lock).success) << "the session must continue";
}

// Servers may send null, "" or an empty list instead of an empty record, but callers write into the record.
TEST_F(Requests, ANullOrEmptyReplyBecomesAnEmptyRecord) {
  for (const char* text : {R"({})", R"({"r":0,"d":null})", R"({"d":[]})", R"({"d":{}})", R"({"d":""})"}) {
    server.once("card/lock", {.text = text});
    EXPECT_TRUE(answered(lock).val.isRecord()) << text;
  }
  server.once("card/lock", {.text = R"({"d":[7]})"});
  EXPECT_EQ(answered(lock).val[0], 7);
}

// Many replies contain texts by other players.
TEST_F(Requests, InvalidCharactersInAReplyAreReplaced) {
  for (const std::string name : {"Ann \\ud83d", "Ann \xF0\x9F", "Ann \xE9"}) {
    server.once("card/lock", {.text = R"({"r":0,"d":{"rank":7,"name":")" + name + "\"}}"});
    const Value reply = answered(lock).val;
    EXPECT_EQ(reply["rank"], 7) << name;
    EXPECT_EQ(reply["name"], "Ann \uFFFD") << name;
  }
}

TEST_F(Requests, AreNotSentIfTheyCannotBeWrittenAsJson) {
  const Value endless = Value::record();
  endless.set("self", endless);
  EXPECT_EQ(answered({"card/lock", endless}).failed, true);
  EXPECT_FALSE(c.errors().empty());
  EXPECT_FALSE(dialogs().topDialog()) << "the wait dialog must close";
  endless.clear();
  EXPECT_TRUE(server.received.empty());
}

TEST_F(Requests, TimeOutEvenWhileGameTimeIsPaused) {
  server.on("card/lock", {.fault = ConnectionFault::NoReply});
  const double before = c.host().time.realTime;
  c.host().time.scale = 0;
  EXPECT_EQ(answered(Request(lock).asQuery()).failed, "timedout");
  EXPECT_NEAR(c.host().time.realTime - before, 20, 0.2);
}

TEST_F(Requests, ListenersRunInAFixedOrderEvenIfOneFails) {
  std::vector<std::string> log;
  const auto logs = [&log](std::string name) {
    return [&log, name](auto) -> Task<> {
      co_await nextFrame();  // the request has to wait for it
      log.push_back(name);
    };
  };
  ReplyListeners& on = replyListeners();
  on.everyReply.push_back([](Reply) -> Task<> {
    throw std::runtime_error("broken");
    co_return;
  });
  on.everyReply.push_back(logs("prepare"));
  for (const char* name : {"first ", "second "})
    on.reply["card/lock"].push_back([&log, name](const Reply& reply) {
      log.push_back(name + reply.val.text() + " to " + reply.body["tpcid"].text());
      throw std::runtime_error("broken");
    });
  on.event["news"] = logs("event");
  server.on("card/lock", {.val = "5"});
  server.pushWithEveryReply({{"news", 1}, {"unknown", 2}});
  EXPECT_TRUE(answered(lock).success);
  EXPECT_THAT(log, ElementsAre("prepare", "first 5 to 7", "second 5 to 7", "event"));
  EXPECT_FALSE(c.errors().empty());

  log.clear();
  server.once("card/lock", {.code = 3});
  answered(Request(lock).asQuery());
  EXPECT_THAT(log, ElementsAre("prepare", "event")) << "news may come with a refusal";

  log.clear();
  server.pushWithEveryReply("none");
  server.once("card/lock", {.code = 3});
  answered(Request(lock).asQuery());
  EXPECT_THAT(log, ElementsAre("prepare"));
  EXPECT_FALSE(c.errors().empty());
}

TEST_F(Requests, ACallersFailureHandlerReplacesTheDefaultHandler) {
  server.on("card/lock", {.val = "http://moved/", .code = 1002});
  std::string handled;
  const auto handler = [&](Reply reply) -> Task<Retry> {
    handled = reply.failed.text();
    co_return Retry::No;
  };
  EXPECT_EQ(answered(Request(lock).onFailed(handler)).failed, 1002);
  EXPECT_EQ(handled, "1002");
  handled = "";
  EXPECT_EQ(answered(Request(lock).onFailed(1002, silently)).failed, 1002);
  EXPECT_EQ(answered(Request(lock).asQuery()).failed, 1002);
  EXPECT_EQ(config().gameServerUrl, GameServer::address);

  EXPECT_EQ(answered(Request(lock).onFailed(5, handler)).val, "http://moved/");
  EXPECT_EQ(handled, "");
  c.frames();
  EXPECT_EQ(config().gameServerUrl, "http://moved/");
}

// The player does something before the reply comes, so the reply is outdated.
TEST_F(Requests, AQueryIsSentAgainIfThePlayerActsBeforeItsReplyArrives) {
  std::vector<std::string> taken;
  int news = 0;
  for (const char* path : {"how/many", "tell/seen"})
    replyListeners().reply[path].push_back([&](const Reply& reply) { taken.push_back(reply.val.text()); });
  replyListeners().event["news"] = [&](Value) -> Task<> {
    ++news;
    co_return;
  };
  server.on("how/many", {.val = "after"});
  server.once("how/many", {.delay = 2, .text = R"({"r":null,"d":"before","e":{"news":1}})"});
  server.on("tell/seen", {.val = "seen", .delay = 2});
  std::string told;
  launch([&]() -> Task<> { told = (co_await Request("how/many").asQuery()).val.text(); });
  launch([]() -> Task<> { co_await Request("tell/seen").asBackgroundAction(); });
  c.seconds(0.5);
  answered(lock);
  c.seconds(3);
  EXPECT_THAT(taken, ElementsAre("seen", "after")) << "actions must not be repeated";
  EXPECT_EQ(told, "after");
  EXPECT_EQ(news, 1) << "the server may push it only once";
}

TEST_F(Requests, AQueryIsSentAgainIfALaterOneIsAnsweredFirst) {
  std::vector<std::string> taken;
  replyListeners().reply["how/many"].push_back(
      [&](const Reply& reply) { taken.push_back(reply.val.text()); });
  server.on("how/many", {.val = "after"});
  server.once("how/many", {.val = "before", .delay = 2});
  for (int i = 0; i < 2; ++i) launch([]() -> Task<> { co_await Request("how/many").asQuery(); });
  c.seconds(3);
  EXPECT_THAT(taken, ElementsAre("after", "after")) << "the first question must be repeated";
}

// Otherwise both replies could report the same change, and it would be counted twice.
TEST_F(Requests, AQueryIsSentOnlyAfterThePlayersPendingActionHasEnded) {
  server.once("card/lock", {.delay = 1, .fault = ConnectionFault::ReplyLost});
  launch([]() -> Task<> { co_await cardLock(1, 1); });
  launch([]() -> Task<> { co_await Request("how/many").asQuery(); });
  for (const double time : {0.5, 2.0}) {
    c.seconds(time);
    EXPECT_EQ(server.received.size(), 1)
        << "the question must wait until the player has decided about a retry";
  }
  c.tap("button1");
  c.seconds(1);
  EXPECT_EQ(server.last().path, "how/many");
}

TEST_F(Requests, AreNumberedInTheOrderTheyAreSent) {
  launch([]() -> Task<> {
    co_await Request("card/upgrade");
    co_await Request("card/lock");
  });
  launch([]() -> Task<> { co_await Request("mail/").asQuery(); });
  c.frames(20);
  std::vector<std::string> sent;
  for (const ServerRequest& each : server.received) sent.push_back(each.path + ' ' + each.form.at("seq"));
  EXPECT_THAT(sent, ElementsAre("card/upgrade 1", "card/lock 2", "mail/ 3"));
}

TEST_F(Requests, AReplyUpdatesThePlayersDataEvenAfterItsScreenCloses) {
  server.on("player", {.val = {{"info", {{"token", "new"}}}, {"guide", {{"step", 3}}}}, .delay = 1});
  bool wentOn = false;
  const auto screen = c.open<Node>();
  screen->run([&]() -> Task<> {
    co_await Request("player");
    wentOn = true;
  });
  c.frames();
  screen->destroy();
  c.seconds(2);
  EXPECT_FALSE(wentOn);
  EXPECT_EQ(stored::PlayerGuide.get()["step"], 3);
  server.on("player", {.val = "no record"});
  answered(Request("player"));
  EXPECT_EQ(stored::PlayerGuide.get()["step"], 3) << "a reply without a player changes nothing";
  EXPECT_EQ(server.last().form.at("t"), "new");
}

TEST_F(Requests, TheTextOfAPrivateMessageIsNeverLogged) {
  server.on("msg/sendWorld", {.val = "their words"});
  testing::internal::CaptureStdout();
  answered(Endpoint{"msg/sendWorld", "msg"}.asPrivate()("my words").asBackgroundAction());
  const std::string log = testing::internal::GetCapturedStdout();
  EXPECT_EQ(server.last().body()["msg"], "my words");
  EXPECT_THAT(log, testing::HasSubstr("msg/sendWorld"));
  EXPECT_THAT(log, testing::Not(testing::HasSubstr("words")));
}

TEST_F(Requests, ARestartEndsPendingRequestsAndResetsSequenceNumbers) {
  server.on("card/lock", {.delay = 1});
  bool hasEnded = false;
  launch([&hasEnded]() -> Task<> {
    co_await cardLock(1, 1);
    hasEnded = true;
  });
  c.frames();
  ASSERT_EQ(server.received.size(), 1U);
  restart();
  c.frames(2);
  EXPECT_EQ(service<Tasks>().runningCount(), 0);
  c.seconds(2);
  EXPECT_FALSE(hasEnded);
  answered(lock);
  EXPECT_EQ(server.last().form.at("seq"), "1");
}

TEST_F(Requests, AreEncryptedIfTheHostSupportsIt) {
  http().encrypt = [](const std::string& envelope, const std::string& token, int seq) {
    return std::optional(token + std::to_string(seq) + envelope);
  };
  http().decode = [](const std::string& reply, const std::string& token, int seq) {
    return reply == "cipher" ? R"({"d":")" + token + std::to_string(seq) + "\"}" : "";
  };
  api().setToken("T");
  server.on("card/lock", {.text = "cipher"});
  EXPECT_EQ(answered(lock).val, "T1");
  EXPECT_EQ(server.last().raw, R"(T1{"d":{"tpcid":7,"lock":1},"t":"T","seq":"1","rseq":"1"})");
  EXPECT_EQ(server.last().headers.at("Encrypted"), "Y");
}

}  // namespace
}  // namespace club

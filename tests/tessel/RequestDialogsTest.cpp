// The signs of a running request on the screen, and the player's choices after a failure.
#include <gmock/gmock.h>

#include "core/Config.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/Request.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct ShelfView : View {};
REGISTER_VIEW(ShelfView, "", "Assets/Tests/Shelf.prefab");
struct ShelfCtrl : CtrlOf<ShelfView> {};
REGISTER_MODULE(ShelfCtrl, "tests/Shelf");

struct RequestDialogs : testing::Test {
  GameServer server;
  Player c{server.options({.startSession = startUp})};
  Reply reply;
  bool ended = false;

  RequestDialogs() { c.host().texts.setTable(english()); }
  void send(Request request) {
    ended = false;
    launch([this, sent = std::make_shared<Request>(std::move(request))]() -> Task<> {
      reply = co_await std::move(*sent);
      ended = true;
    });
    c.frames(5);
  }
  bool blocked() const { return c.has("Dialog"); }
};

const Request lock = Endpoint{"card/lock", "tpcid", "lock"}(7, 1);

TEST_F(RequestDialogs, BlockTheScreenDuringARequest) {
  server.on("card/lock", {.delay = 1});
  send(lock);
  EXPECT_TRUE(blocked());
  EXPECT_TRUE(c.back()) << "the back key must have no effect during a request";
  EXPECT_TRUE(blocked());
  c.seconds(1);
  EXPECT_TRUE(ended);
  EXPECT_FALSE(blocked());
  EXPECT_FALSE(clickGate().isOpen()) << "the price may have changed";
  c.seconds(0.3);
  EXPECT_TRUE(clickGate().isOpen());
  send(Request(lock).asQuery());
  EXPECT_FALSE(ended || blocked());
}

TEST_F(RequestDialogs, OfferARetryWhenTheNetworkFails) {
  server.once("card/lock", {.fault = ConnectionFault::RequestLost});
  server.once("card/lock", {.fault = ConnectionFault::NoReply});
  server.once("card/lock", {.val = "Card_Full_Max_Limit_Alert", .code = 5});
  send(lock);
  EXPECT_EQ(c.text("title"), "Notice");
  EXPECT_EQ(c.text("content"), "No connection. Please check your network.");
  c.tap("button1");
  c.seconds(21);
  EXPECT_EQ(c.text("content"), "The server didn't answer in time.");
  c.back();
  c.seconds(1);
  EXPECT_EQ(c.text("content"), "Your squad is full. Sell some players first.") << c.tree();
  EXPECT_FALSE(ended);
  c.tap("button2");
  c.seconds(1);
  EXPECT_TRUE(ended);
  EXPECT_EQ(reply.failed, 5);
  for (const ServerRequest& each : server.received) EXPECT_EQ(each.form.at("seq"), "1");
  EXPECT_FALSE(blocked());
}

// The server may have charged the player already, and only he can repeat the request.
TEST_F(RequestDialogs, OfferARetryEvenAfterTheScreenChanges) {
  for (const When when : {When::EndOfFrame, When::OverSeveralFrames}) {
    scenes().push("tests/Shelf");
    c.frames(3);
    server.once("card/lock", {.fault = ConnectionFault::ReplyLost});
    send(lock);
    scenes().change("tests/Shelf", {}, when);
    c.seconds(1);
    c.tap("button1");
    c.seconds(1);
    EXPECT_TRUE(ended);
    EXPECT_TRUE(reply.success);
  }
}

TEST_F(RequestDialogs, OfferARetryEvenAfterAllDialogsWereClosed) {
  server.once("card/lock", {.fault = ConnectionFault::ReplyLost});
  send(lock);
  dialogs().closeScreenDialogs();  // as when an event ends
  resources().destroyAll();        // as when a match begins
  c.tap("button1");
  c.seconds(1);
  EXPECT_TRUE(reply.success);
}

TEST_F(RequestDialogs, AnExpiredLoginShowsAMessageThenRestartsTheGame) {
  server.pushWithEveryReply({{"restart", true}});
  send(Request(lock).asQuery());
  EXPECT_EQ(c.text("content"), "Your login has expired. Please log in again.");
  EXPECT_FALSE(ended);
  config().gameServerUrl = "http://old/";
  c.tap("button2");
  c.seconds(1);
  EXPECT_EQ(config().gameServerUrl, GameServer::address);
}

TEST(MovedServers, ARequestFollowsAtMostFiveRedirects) {
  GameServer server;
  server.on("card/lock", {.val = GameServer::address, .code = 1002});
  Player c(server.options({.startSession = [] {
    startUp();
    launch([]() -> Task<> { co_await Endpoint{"card/lock"}(); });
  }}));
  c.seconds(10);
  EXPECT_EQ(server.received.size(), 6u);
  EXPECT_EQ(c.text("content"), "server refuse(1002)");
}

}  // namespace
}  // namespace club

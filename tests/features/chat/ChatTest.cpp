#include "features/chat/Chat.h"
#include "features/chat/Rows.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"
#include "tessel/control/ListView.h"
#include "trial/Managers.h"
#include "trial/chat/Chat.h"
#include "trial/guild/Guilds.h"

namespace club::chat {
namespace {

Value message(const Value& seq, const Value& pid, const char* words = "Hi", int isNew = 0, int isSelf = 0) {
  return {{"seq", seq},
          {"sender", {{"pid", pid}, {"name", pid}}},
          {"content", words},
          {"new", isNew},
          {"isSelf", isSelf}};
}

// ---- Messages ----

TEST(ChatModelTest, StoresEachMessageOnceAndRequestsOnlyNewerOnes) {
  ChatModel talk;
  EXPECT_EQ(talk.newMessagesRequest().body["channel"]["world"], "-1");
  talk.apply({{"world", Value::list({message(4, "a")})}}, {});
  talk.apply({{"world", Value::list({message(7, "a"), message(6, "a"), message(4, "a")})}}, {});
  talk.apply({{"world", Value::list({message(7, "a")})}}, {});
  ASSERT_EQ(talk.messages({World}).size(), 3u);
  EXPECT_EQ(talk.messages({World})[1]["seq"], 6);
  EXPECT_EQ(talk.newMessagesRequest().body["channel"]["world"], 7);
}

TEST(ChatModelTest, AConversationStaysUnreadUntilItIsOpened) {
  ChatModel talk;
  const Conversation withAnn{Private, "ann"}, withBob{Private, "bob"}, guild{Guild};
  talk.apply({{"player", Value::list({message(2, "bob"), message(1, "ann", "Hi", 1)})},
              {"guild", Value::list({message(3, "eve")})}},
             {});
  EXPECT_TRUE(talk.isUnread(withAnn));
  EXPECT_FALSE(talk.isUnread(withBob)) << "the server has marked this message as old";
  EXPECT_FALSE(talk.isUnread(guild));

  talk.markRead(withAnn);
  talk.apply({{"player", Value::list({message(5, "bob"), message(4, "ann")})},
              {"guild", Value::list({message(6, "eve")})}},
             withAnn);
  EXPECT_FALSE(talk.isUnread(withAnn)) << "the player is reading it";
  EXPECT_TRUE(talk.isUnread(withBob));
  EXPECT_TRUE(talk.isUnread(guild));
}

TEST(ChatModelTest, PrivateMessagesAddTheirSendersAsChatPartners) {
  ChatModel talk;
  talk.apply({{"player", Value::list({message(3, "cat", "Hi", 0, 1), message(2, "bob"), message(1, "ann")})}},
             {});
  ASSERT_EQ(talk.partners().size(), 2u);
  talk.putFirst({{"pid", "bob"}});
  EXPECT_EQ(talk.partners()[0]["pid"], "bob");
  EXPECT_EQ(talk.partners()[1]["pid"], "ann");
  talk.remove("ann");
  talk.apply({{"player", Value::list({message(4, "ann")})}}, {});
  EXPECT_EQ(talk.partners()[1]["pid"], "ann") << "a new message must bring back a removed partner";
}

TEST(Rows, LongerMessagesGetTallerRows) {
  const std::string line(22, 'x');
  const std::pair<std::string, double> cases[] = {{"", 94},          {line, 94},
                                                  {line + "x", 118}, {std::string(400, 'x'), 526},
                                                  {"a\nb", 118},     {"ééééééééééééééééééé", 94}};
  for (const auto& [words, height] : cases) EXPECT_EQ(estimatedHeight({{"content", words}}), height) << words;
  std::string unseen;
  for (int i = 0; i < 1000; ++i) unseen += "\u200b";
  EXPECT_EQ(estimatedHeight({{"content", std::string(200, '\n')}}), 310) << "ten lines are enough";
  EXPECT_EQ(estimatedHeight({{"content", unseen + "x"}}), 94);
  EXPECT_EQ(estimatedHeight({{"form", 3}, {"content", {{"id", 1}}}}), 194);
}

// ---- The screen ----

struct ChatTest : ClubTest {
  ChatTest() { open(Home); }
  void openChat(int channel) {
    go(Chat, channel);
    c.seconds(1);
  }
  void say(const char* words) {
    c.type("inputField", words);
    tap("sendBtn");
  }
  std::string written() const { return static_cast<InputField&>(*c.find("inputField")).text(); }
};

TEST_F(ChatTest, WorldMessagesCostDiamondsOnceTheFreeOnesAreUsedUp) {
  openChat(World);
  EXPECT_EQ(c.text("limitText"), "Free messages left: 3") << c.tree();
  say("");
  EXPECT_EQ(c.toast(), "Please write a message first.");
  const double diamonds = PlayerInfoModel().getDiamond();
  for (int left : {2, 1, 0}) {
    say("Hello <b>all</b>");
    EXPECT_EQ(c.toast(), "Sent. Free messages left: " + std::to_string(left));
    say("Again");
    EXPECT_EQ(c.toast().substr(0, 11), "Please wait");
    c.seconds(61);
  }
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds);
  say("Not for free");
  tap("button1");
  EXPECT_EQ(requestCount("msg/sendWorld"), 3) << "the player declined to pay";
  server.once("msg/sendWorld", {.fault = ConnectionFault::ReplyLost});
  say("Not for free");
  tap("button2");
  c.seconds(1);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds - 5);
  EXPECT_EQ(club.info["d"].num(), diamonds - 5);
  EXPECT_EQ(c.toast(), "Sent for 5 diamonds.");
}

TEST_F(ChatTest, TheReplyToAPrivateMessageContainsTheAnswerToTheOneBeforeIt) {
  const Value body = {{"pid", managerPid(3)}, {"msg", "Hi"}};
  server.ask("msg/sendPlayer", body);
  EXPECT_EQ(server.ask("msg/sendPlayer", body)["player"].size(), 3u) << "two messages and an answer";
}

TEST_F(ChatTest, AReplyWithoutACountMeansNoFreeMessagesAreLeft) {
  openChat(World);
  server.once("msg/sendWorld", {});
  say("Hello");
  EXPECT_EQ(c.toast(), "Sent. Free messages left: 0");
}

// The player buys energy before the reply to his paid message arrives.
TEST_F(ChatTest, ADelayedReplyDoesNotOverwriteANewerDiamondBalance) {
  today(club, "chat").set("messages", 3);
  server.replyDelay = [this] { return server.last().path == "msg/sendWorld" ? 4.0 : 0.0; };
  openChat(World);
  c.type("inputField", "Hello all");
  c.tapNow("sendBtn");
  c.seconds(0.5);
  c.tapNow("button2");
  c.seconds(0.5);
  dialogs().closeScreenDialogs();
  go(BuyEnergy, false);
  c.seconds(0.5);
  c.tapNow("buyButton");
  c.seconds(6);
  ASSERT_EQ(requestCount("user/buySP"), 1);
  EXPECT_GT(diamonds(), 0) << "the client and the server must agree";
}

TEST_F(ChatTest, AFreeMessageNeedsNoConfirmationEvenBeforeChatHasLoaded) {
  openChat(World);
  dialogs().closeScreenDialogs();
  server.replyDelay = [] { return 1; };  // second
  go(Chat, World);
  c.seconds(0.5);
  c.type("inputField", "Hello");
  tap("sendBtn");
  EXPECT_EQ(requestCount("msg/sendWorld"), 1) << c.tree();
}

TEST_F(ChatTest, AGuildMessageCanBeSentWhileAWorldMessageIsPending) {
  openChat(World);
  c.type("inputField", "Hello");
  server.once("msg/sendWorld", {.fault = ConnectionFault::NoReply});
  c.tapNow("sendBtn");
  tap("selectGuildBtn");
  tap("sendBtn");
  EXPECT_EQ(requestCount("msg/sendGuild"), 1);
}

TEST_F(ChatTest, ADoubleTapSendsOnlyOneMessage) {
  openChat(World);
  c.type("inputField", "Hello");
  server.once("msg/sendWorld", {.val = {{"free", 0}}, .delay = 0.3});
  c.tapNow("sendBtn");
  c.frames(3);
  c.tapNow("sendBtn");
  c.seconds(2);
  EXPECT_EQ(requestCount("msg/sendWorld"), 1);
}

TEST_F(ChatTest, TheWorldChannelUnlocksAtLevelTen) {
  PlayerInfoModel().setLevel(9);
  openChat(World);
  say("Hello");
  EXPECT_EQ(c.toast(), "World chat unlocks at squad level 10.");
  EXPECT_EQ(requestCount("msg/sendWorld"), 0);
  PlayerInfoModel().setLevel(10);
  tap("sendBtn");
  EXPECT_EQ(requestCount("msg/sendWorld"), 1);
  c.type("inputField", "Hello");
  tap("selectGuildBtn");
  tap("sendBtn");
  EXPECT_EQ(requestCount("msg/sendGuild"), 1);
}

TEST_F(ChatTest, AFailedMessageStaysInTheInputField) {
  openChat(AllServers);
  server.once("msg/sendAllServer", {.val = "Too many messages.", .code = 5});
  say("Hello");
  EXPECT_EQ(c.toast(), "Too many messages.");
  EXPECT_EQ(written(), "Hello");
}

TEST_F(ChatTest, TextTypedWhileAMessageIsBeingSentStaysInTheInputField) {
  openChat(AllServers);
  server.replyDelay = [] { return 2; };  // seconds
  say("Hello");
  c.seconds(3);
  EXPECT_EQ(written(), "");
  say("Hello");
  c.type("inputField", "How are you?");
  c.seconds(3);
  EXPECT_EQ(written(), "How are you?");
}

TEST_F(ChatTest, AnOpenChatCanSwitchToAPrivateConversation) {
  const Value partner = managers()[2], other = managers()[3];
  openChatWith(partner);
  c.seconds(1);
  EXPECT_TRUE(c.isVisible("partners/0/selectImg")) << c.tree();
  say("Hello");
  c.seconds(4);
  EXPECT_EQ(c.text("messages/0/name"), PlayerInfoModel().getName()) << c.tree();
  EXPECT_EQ(c.text("messages/1/name"), partner["name"].text()) << "the partner must answer";
  openChatWith(other);
  c.seconds(1);
  EXPECT_EQ(c.text("partners/0/name"), other["name"].text());
  EXPECT_FALSE(c.isVisible("messages/0"));
  tap("partners/1/content");
  EXPECT_TRUE(c.isVisible("messages/1"));
  tap("partners/1/close");
  EXPECT_FALSE(c.isVisible("partners/1"));
}

TEST_F(ChatTest, OpeningAConversationLeavesOthersUnread) {
  server.on("msg/receive", {.val = {{"player", Value::list({message(1, "ann", "Hi", 1)})}}});
  const Value partner = managers(1)[0];
  openChatWith(partner);
  c.seconds(1);
  EXPECT_EQ(c.text("partners/0/name"), partner["name"].text()) << c.tree();
  EXPECT_TRUE(c.isVisible("partners/1/redTip"));
  EXPECT_TRUE(c.isVisible("playerRedTip"));
  tap("partners/1/content");
  EXPECT_FALSE(c.isVisible("playerRedTip"));
}

// Otherwise, the text in the input field would go to somebody else.
TEST_F(ChatTest, AVisitToAnotherScreenKeepsTheChosenPartner) {
  server.on("msg/receive", {.val = {{"player", Value::list({message(2, "bob"), message(1, "ann")})}}});
  openChat(Private);
  tap("partners/1/content");
  for (const bool isScreenKept : {true, false}) {
    open(Album);
    if (!isScreenKept) scenes().clearSceneCache();
    c.back();
    c.seconds(1);
    EXPECT_TRUE(c.isVisible("partners/1/selectImg")) << isScreenKept << c.tree();
  }
}

TEST_F(ChatTest, AClosedChatSendsNoRequests) {
  openChat(World);
  c.seconds(7);
  const int polls = requestCount("msg/receive");
  EXPECT_GE(polls, 3);
  c.back();
  c.seconds(10);
  EXPECT_EQ(requestCount("msg/receive"), polls);
}

TEST_F(ChatTest, NewMessagesDoNotScrollTheChatWhileThePlayerReadsOlderOnes) {
  const Value many = Value::list();
  for (int seq = 30; seq > 0; --seq) many.push(message(seq, "ann"));
  server.on("msg/receive", {.val = {{"world", many}}});
  openChat(World);
  EXPECT_TRUE(c.isVisible("messages/29")) << "must open at the newest message";
  c.drag("messages/27", {0, -600});
  const auto& list = static_cast<ScrollList&>(*c.find("messages"));
  const size_t read = list.getStartVisibleItemIndex();
  server.on("msg/receive", {.val = {{"world", Value::list({message(32, "ann"), message(31, "ann")})}}});
  c.seconds(4);
  EXPECT_EQ(list.getStartVisibleItemIndex(), read);
  EXPECT_EQ(c.text("newMsgText"), "New messages: 2");
  EXPECT_TRUE(c.isVisible("newMsgPanel"));
}

Value worldMessages(int from, int count) {
  const Value all = Value::list();
  for (int seq = from + count - 1; seq >= from; --seq) all.push(message(seq, "ann"));
  return {{"world", all}};
}

// A chat that stays open for days removes its oldest messages.
TEST_F(ChatTest, RemovingOldMessagesKeepsTheScrollPosition) {
  server.on("msg/receive", {.val = worldMessages(1, 995)});
  openChat(World);
  auto& list = static_cast<MixedListView<>&>(*c.find("messages"));
  const auto read = [&] { return list.items()[list.getStartVisibleItemIndex()]["seq"]; };
  list.scrollToCellImmediate(900);
  c.frames(2);
  EXPECT_EQ(read(), 901);
  server.on("msg/receive", {.val = worldMessages(996, 10)});
  c.seconds(4);
  EXPECT_EQ(list.count(), 500u);
  EXPECT_EQ(read(), 901);
  EXPECT_EQ(c.text("newMsgText"), "New messages: 10");
}

TEST_F(ChatTest, NewMessagesReplaceTheShownOnesIfThoseWereRemoved) {
  server.on("msg/receive", {.val = worldMessages(1, 1)});
  openChat(World);
  server.on("msg/receive", {.val = worldMessages(2, 1001)});
  c.seconds(4);
  const auto& list = static_cast<MixedListView<>&>(*c.find("messages"));
  EXPECT_EQ(list.count(), 500u);
  EXPECT_EQ(list.items().front()["seq"], 503);
}

TEST_F(ChatTest, OnlyGuildMembersCanUseTheGuildChannel) {
  openChat(Guild);
  EXPECT_FALSE(c.isVisible("newPacketPanel")) << c.tree();
  say("Hello");
  EXPECT_EQ(c.toast(), "You aren't in an association.");
  joinGuild(club, 4);
  c.seconds(4);
  EXPECT_TRUE(c.isVisible("newPacketPanel"));
  say("Hello");
  EXPECT_EQ(c.text("messages/1/messageLabel"), "Hello");
  leaveGuild(club);
  c.back();
  openChat(Guild);
  EXPECT_FALSE(c.isVisible("newPacketPanel")) << c.tree();
}

TEST_F(ChatTest, ThePlayerSeesHowManyRedPacketsHeCanOpen) {
  joinGuild(club, 4);
  sendRedPacket(club, server, 1, false);
  sendRedPacket(club, server, 5003, true);
  openChat(Guild);
  EXPECT_EQ(c.text("unopenedPackets"), "3") << "the first packet is from another member";
  tap("messages/1/contentClick");
  c.back();
  EXPECT_EQ(c.text("unopenedPackets"), "2");
  tap("selectWorldBtn");
  EXPECT_FALSE(c.isVisible("unopenedPackets"));
}

TEST_F(ChatTest, ARedPacketPaysOutBeforeItsAnimation) {
  joinGuild(club, 4);
  openChat(Guild);
  EXPECT_TRUE(c.isVisible("newPacketPanel")) << c.tree();
  tap("messages/0/contentClick");
  EXPECT_FALSE(c.isVisible("newPacketPanel"));
  const double had = diamonds();
  c.tapNow("btnOpen");
  EXPECT_EQ(diamonds(), had + 15);
  c.back();
  c.seconds(3);
  EXPECT_EQ(diamonds(), had + 15);
}

TEST_F(ChatTest, ARedPacketShowsDiamondsOnlyIfThePlayerGotAny) {
  const Value me = PlayerInfoModel().getID();
  for (const auto& [share, shown] : {std::pair{Value{{"_id", me}, {"d", 15}}, true},
                                     {Value{{"_id", me}, {"contents", {{"m", 500}}}}, false}}) {
    const Value shares = Value::record();
    shares.set(me.text(), share);
    go(RedPacket, Value{{"_id", 1}, {"num", 3}, {"recd", shares}}, "signRedPacket");
    waitUntilIdle();
    EXPECT_EQ(c.isVisible("selfDiamondNum"), shown) << c.tree();
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
}

TEST_F(ChatTest, OpeningARedPacketCanBeRetriedAfterAnError) {
  joinGuild(club, 4);
  openChat(Guild);
  const double diamonds = PlayerInfoModel().getDiamond();
  tap("messages/0/contentClick");
  server.once("guild/openRedEnvelope", {.val = "Try again.", .code = 5});
  tap("btnOpen");
  c.back();  // closes the server's message
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("btnOpen")) << c.tree();
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds);
  c.back();
  waitUntilIdle();
  tap("messages/0/contentClick");
  tap("btnOpen");
  c.seconds(2);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds + 15);
  EXPECT_EQ(club.info["d"].num(), diamonds + 15);
}

}  // namespace
}  // namespace club::chat

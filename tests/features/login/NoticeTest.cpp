#include "game/Screens.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "support/Texts.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club::login {
namespace {

struct NoticeBoard : testing::Test {
  GameServer server;
  std::string opened;

  Value bulletin(const Value& channelSet) {
    return {{"bulletin", Value::list({{{"title", "News"}, {"body", "A new season"}},
                                      {{"title", "Sorry"}, {"body", "We were away\nfor an hour"}}})},
            {"channelSet", channelSet}};
  }
  HostOptions options() {
    return server.options({.openUrl = [this](const std::string& address) { opened = address; }});
  }
};

TEST_F(NoticeBoard, ShowsOneNoticeAtATime) {
  Player c(options());
  TrialClub().serve(server);
  server.on("device/bulletin", {.val = bulletin({})});
  c.host().texts.setTable(english());
  stored::Channel.set("huawei");
  c.open(Login);
  c.seconds(1);
  server.received.clear();
  c.tap("noticeButton");
  EXPECT_EQ(server.last().body()["channel"], "huawei");
  EXPECT_TRUE(stored::IsHuaweiChannel.get().isTruthy());
  EXPECT_EQ(c.text("noticeText"), "A new season") << c.tree();
  EXPECT_FALSE(c.isVisible("joinQQBtn"));
  c.tap("labelScroll/1/btnClick");
  EXPECT_EQ(c.text("detailContent/title"), "Sorry");
  EXPECT_TRUE(c.isVisible("labelScroll/1/selectButton"));
  EXPECT_FALSE(c.isVisible("labelScroll/0/selectButton"));
}

TEST_F(NoticeBoard, TheServerCanAddAChatGroupLinkAndSwitchSharingOnOrOff) {
  const struct {
    Value share;
    bool before, after;
  } cases[] = {{{}, true, true}, {0, true, false}, {1, false, true}};
  for (const auto& each : cases) {
    const Value group = {{"show", 1}, {"QQ", 12345}, {"url", "http://group.test/"}};
    server.on("device/bulletin", {.val = bulletin({{"QQGroup", group}, {"share", each.share}})});
    Player c(options());
    stored::IsSharingEnabled.set(each.before);
    c.open(Login);
    c.frames(3);
    go(Notice, "store");
    c.seconds(1);
    EXPECT_EQ(stored::IsSharingEnabled.get(), each.after);
    EXPECT_EQ(c.text("lbQQNum"), "12345");
    c.tap("joinQQBtn");
    EXPECT_EQ(opened, "http://group.test/");
  }
}

}  // namespace
}  // namespace club::login

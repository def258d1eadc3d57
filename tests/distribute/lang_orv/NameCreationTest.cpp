#include "game/Screens.h"
#include "support/Account.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"

namespace club {
namespace {

TEST(OrvEditionNameCreation, ReportsTheNewClubToThePublisher) {
  GameServer server;
  Publisher publisher;
  Player c(server.options({.flags = {"lang_orv"}, .handleNativeEvent = publisher.side()}));
  applyAccount({{"info", {{"_id", "p1"}, {"lvl", 1}, {"sid", 5}, {"d", 20}}}});
  stored::CurrentServer.set({{"id", 5}, {"name", "Five"}, {"url", GameServer::address}});
  stored::ChannelUserId.set("u1");

  c.open(NameCreation);
  c.type("teamName", "Harbour Town");
  c.tap("btnContinue");
  EXPECT_EQ(publisher.last("SDK_PushUserOp_VM"),
            (Args{"Create", "p1", "Harbour Town", 1, 5, "Five", 5, "Five", 0, 20}));
  EXPECT_EQ(publisher.last("SDK_ShowPlatform"), (Args{"u1", 5, "p1", "Harbour Town", 1}));
}

}  // namespace
}  // namespace club

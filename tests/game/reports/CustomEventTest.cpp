#include <gmock/gmock.h>

#include "game/reports/CustomEvent.h"
#include "support/Client.h"
#include "support/ToldOutside.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"

namespace club {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

REPORTS({"test/broken", [](const Reply&) { throw std::runtime_error("broken"); }},
        {"test/broken", [](const Reply& reply) { reportDiamondCost(reply.val["cost"], "4"); }},
        {"test/gift", [](const Reply& reply) { reportGains(reply.val, "2", "4"); }},
        {"player", [](const Reply& reply) {
           report("GetDiamond", "1", reply.val["info"]["d"].num() - stored::PlayerInfo.get()["d"].num());
         }});

struct Reports : testing::Test {
  GameServer server;
  ToldOutside told;
  Client c{told.by(server.options())};

  std::vector<std::string> reportsOn(const std::string& path, const ServerReply& answer) {
    server.on(path, answer);
    launch([path]() -> Task<> { co_await Request(path).asQuery(); });
    c.frames(3);
    return told.lines("Tapjoy_");
  }
};

TEST_F(Reports, AreSentOnlyForSuccessfulRequests) {
  EXPECT_THAT(reportsOn("card/sell", {.val = {{"m", 70}}}), IsEmpty())
      << "nothing must be reported without the SDK";
  told.answers = {{"HasTapjoySDK", true}};
  EXPECT_THAT(reportsOn("card/sell", {.val = {{"m", 70}}}),
              ElementsAre("Tapjoy_GetMoney 3 70", "Tapjoy_CardSell"));
  EXPECT_THAT(reportsOn("card/sell", {.val = {{"m", 70}}, .code = 5}), IsEmpty());
  EXPECT_THAT(reportsOn("test/broken", {.val = {{"cost", {{"type", "d"}, {"num", 20}}}}}),
              ElementsAre("Tapjoy_ConsumeDiamond 4 20 "));
  EXPECT_THAT(reportsOn("test/broken", {.val = {{"cost", {{"type", "m"}, {"num", 20}}}}}), IsEmpty());
  EXPECT_THAT(reportsOn("test/gift", {.val = {{"d", 0}, {"m", 9}}}), ElementsAre("Tapjoy_GetMoney 4 9"));
  EXPECT_FALSE(c.errors().empty());
}

TEST_F(Reports, ContainTheDiamondsGainedNotTheNewBalance) {
  told.answers = {{"HasTapjoySDK", true}};
  stored::PlayerInfo.set({{"d", 20}});
  EXPECT_THAT(reportsOn("player", {.val = {{"info", {{"_id", "p7"}, {"d", 50}}}}}),
              ElementsAre("Tapjoy_GetDiamond 1 30"));
}

TEST_F(Reports, UseEachAnalyticsServicesFormat) {
  told.answers = {{"HasTapjoySDK", false}, {"HasMetapsSDK", true}, {"HasReyunSDK", true}};
  report("ConsumeDiamond", "1", "20");
  report("StoryMatchEnd", 103, false, 9000);
  report("Training");
  EXPECT_THAT(told.lines(), ElementsAre("Metaps_ConsumeDiamond 1 20", "Reyun_Economy 1 1 20",
                                        "Metaps_StoryMatchEnd 103 false 9000", "Reyun_Quest 103 f main",
                                        "Metaps_Training"));
}

}  // namespace
}  // namespace club

#include <gmock/gmock.h>

#include "game/account/LoginId.h"
#include "game/reports/CustomEvent.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "support/Client.h"
#include "support/ToldOutside.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Publisher : testing::Test {
  ToldOutside told;
  Client c{
      told.by({.startSession = [] { modules().make<EditionModule>("distribute/sdk_orv_android")->load(); },
               .flags = {"lang_orv"}})};

  void SetUp() override { c.frames(); }
};

TEST_F(Publisher, IsToldAboutDiamondsGainedAndSpent) {
  told.answers = {{"SDK_GetChannel", "c9"}, {"GetUDID", "u1"}, {"HasTapjoySDK", true}};
  c.host().time.unixTime = 1710027000;  // 2024-03-09 23:30 UTC
  stored::PlayerInfo.set({{"lvl", 12}});
  report("ConsumeDiamond", "4", "30", EconomyCategory{.phylum = "transfer", .classfield = "refresh"});
  const auto lines = told.lines("SDK_PelloryBIReport");
  ASSERT_EQ(lines.size(), 1);
  const Value entry = parseJson(lines[0].substr(lines[0].find('{')));
  const Value expected = {{"family", ""},
                          {"currency", "yb"},
                          {"amount", 30},
                          {"value", 0},
                          {"kingdom", "expenditure"},
                          {"phylum", "transfer"},
                          {"classfield", "refresh"},
                          {"economyDate", "2024-03-10"},
                          {"economyTime", "07:30:00"},
                          {"extra", "download_from:c9,user_level:12"},
                          {"udid", "u1"},
                          {"roleid", morvid()}};
  EXPECT_EQ(entry, expected) << dumpq(entry);

  report("GetDiamond", "1", 0.5);
  report("GetBlackDiamond", "1");
  EXPECT_THAT(told.lines(), IsEmpty()) << "no diamonds were gained";
  report("GetDiamond", "3", 5);
  EXPECT_THAT(told.lines("SDK"), ElementsAre(HasSubstr(R"("kingdom":"earning","phylum":"mail","eco)")));
  report("CardSell");
  EXPECT_THAT(told.lines("Tapjoy"), ElementsAre("Tapjoy_CardSell"));
}

TEST_F(Publisher, IsToldAboutMilestonesExceptOnTestServers) {
  natevt().trig("Complete_Tutorial");
  EXPECT_THAT(told.lines(), ElementsAre("SDK_PelloryADReport ADJUST_COMPLETE_BEGINNER_GUIDE_Android",
                                        "SDK_PelloryADReport FB_Tutorials_Completed_A"));
  stored::CurrentServer.set({{"id", 7}, {"name", "Seven"}});
  natevt().trig("Complete_Tutorial");
  EXPECT_THAT(told.lines(), IsEmpty()) << "there is no player yet";
  natevt().trig("Enter_Game", "p9");
  EXPECT_THAT(told.lines(),
              ElementsAre("SDK_PushUserOp ADJUST_ENTER_GAME_Android p9 p9 1 7 Seven 7 Seven 0 200"));
  stored::PlayerInfo.set({{"_id", "p9"}, {"name", "none"}});
  natevt().trig("Complete_Tutorial");
  EXPECT_THAT(told.lines(), IsEmpty()) << "the player has no name yet";
  stored::CurrentServer.set({{"id", "2"}, {"name", "Two"}});
  natevt().trig("Enter_Game", "p9");
  EXPECT_THAT(told.lines(), IsEmpty()) << "test servers must report nothing";
}

TEST_F(Publisher, ALevelUpReportsEveryMilestoneLevelPassed) {
  stored::CurrentServer.set({{"id", 7}, {"name", "Seven"}});
  const Value player = {{"_id", "p9"}, {"name", "Ann"}, {"lvl", 20}};
  stored::PlayerInfo.set(player);
  c.frames(2);
  EXPECT_THAT(told.lines(), IsEmpty()) << "the level at login must not be reported";
  player.set("lvl", 31);
  c.frames(2);
  const std::string rest = " p9 Ann 31 7 Seven 7 Seven 0 0";
  EXPECT_THAT(told.lines(),
              ElementsAre("SDK_PushUserOp Lvlup" + rest, "SDK_PushUserOp LevelUp_Android_25" + rest,
                          "SDK_PushUserOp FBLevelUp_A_25" + rest, "SDK_PushUserOp LevelUp_Android_30" + rest,
                          "SDK_PushUserOp FBLevelUp_A_30" + rest));
}

}  // namespace
}  // namespace club

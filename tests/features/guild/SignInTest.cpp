#include "features/guild/GuildTest.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "trial/Guilds.h"

namespace club::guild {
namespace {

struct GuildSignInTest : GuildTest {
  GuildSignInTest() { joinGuild(club, 2); }  // of twenty, eleven come before him
  void begin() {
    visit(EnterGuild);
    tap("btnSign");
  }
  void expectAccount() {
    for (const char* held : {"d", "m", "gh", "fp"})
      EXPECT_EQ(PlayerInfoModel().data[held], club.info[held]) << held;
  }
};

TEST_F(GuildSignInTest, EachWayIsPaidAndRewardedOnceThoughTheScreenCloses) {
  for (const auto& [button, mark] :
       {std::pair{"btnMoneySign", "moneySigned"}, {"btnDiamondSign", "diamondSigned"}}) {
    begin();
    server.once("guild/sign", {.fault = Fault::Lost});
    tap(button);
    tap("button1");
    c.errors();
    expectAccount();
    dialogs().closeAll();
    settle();
    EXPECT_TRUE(c.shown(mark)) << c.tree();
    EXPECT_FALSE(c.shown("btnMoneySign"));
    EXPECT_FALSE(c.shown("btnDiamondSign"));
    c.seconds(86'400);
  }
}

TEST_F(GuildSignInTest, ARedPacketThatIsReachedOpensInTheChat) {
  begin();
  EXPECT_TRUE(c.shown("packet1/ready")) << c.tree();
  EXPECT_FALSE(c.shown("packet5/reached"));
  tap("packet5");
  EXPECT_EQ(asked("guild/sendRedEnvelope"), 0);
  tap("packet1");
  EXPECT_EQ(c.toast(), "Red packet sent");
  EXPECT_FALSE(c.shown("packet1/ready"));
  const Value packet = club.state["chat"]["guild"][1];
  EXPECT_EQ(packet["form"], 3);
  EXPECT_EQ(packet["content"]["id"], 1);
}

TEST_F(GuildSignInTest, TheLogOfSignInsIsNearby) {
  begin();
  tap("btnLog");
  EXPECT_EQ(scenes().curSceneInfo()->path, GuildLog.path);
  c.back();
  settle();
  EXPECT_EQ(c.text("memberNum"), "/" + std::to_string(ownGuild(club)["members"].size()));
}

}  // namespace
}  // namespace club::guild

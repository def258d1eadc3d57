// A new player founds his club, from the crest to the home screen.
#include <algorithm>

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Controls.h"
#include "support/Account.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct ClubCreation : testing::Test {
  GameServer server;
  Publisher publisher;
  Player c{server.options({.handleNativeEvent = publisher.side()})};

  ClubCreation() {
    applyAccount({{"info", {{"_id", "p1"}, {"lvl", 1}, {"sid", 5}, {"d", 20}}}});
    stored::CurrentServer.set({{"id", 5}, {"name", "Five"}, {"url", GameServer::address}});
  }
  template <class S>
  void open(const S& step) {
    c.open(step);
    c.seconds(1.5);  // until all crests are visible
  }
  void tap(const char* button) {
    c.tapNow(button);
    c.seconds(1.5);
  }
  std::string name() const { return dynamic_cast<InputField&>(*c.find("teamName")).text(); }
  static std::string screen() { return scenes().curSceneInfo()->path; }
};

TEST_F(ClubCreation, ThePlayerChoosesACrestAKitAndANameBeforeTheHomeScreenOpens) {
  open(CrestCreation);
  tap("btnConfirm");
  EXPECT_EQ(c.toast(), "team_logo_empty_warning");
  EXPECT_TRUE(server.received.empty());
  tap("Kelvarro");
  tap("btnConfirm");
  EXPECT_EQ(server.last().body()["logo"], "KelvarroPlayer");
  EXPECT_EQ(PlayerInfoModel().getTeamLogo(), "KelvarroPlayer");
  EXPECT_EQ(publisher.last("SendBIReport"), (Args{"logo", "25"}));

  ASSERT_EQ(screen(), KitCreation.path);
  tap("btnContinue");
  const Value sent = server.last().body();
  EXPECT_EQ(sent["shirt"]["homeShirt"]["mask"], "Mask_05") << "the club's own kit";
  EXPECT_EQ(sent["shirt"]["small"], "KelvarroSmall");
  EXPECT_EQ(PlayerInfoModel().getTeamUniform("homeShirt"), sent["shirt"]["homeShirt"]);

  ASSERT_EQ(screen(), NameCreation.path);
  EXPECT_NE(name(), "") << "a name is proposed";
  for (const char* nothing : {"😀", "   "}) {
    c.type("teamName", nothing);
    tap("btnContinue");
    EXPECT_EQ(c.toast(), "team_name_empty_warning");
  }
  c.type("teamName", "Harbour 😀Town");
  tap("btnContinue");
  const auto named = std::ranges::find(server.received, "player/teamname", &ServerRequest::path);
  ASSERT_NE(named, server.received.end());
  EXPECT_EQ(named->body()["name"], "Harbour Town");
  EXPECT_EQ(publisher.last("SDK_PushUserOp"), (Args{"Create", "p1", "Harbour Town", 1, 5, "Five", 20}));
  EXPECT_EQ(screen(), "ui/controllers/home/HomeMainCtrl");
}

TEST_F(ClubCreation, ANewRandomCrestMustBeSelectedBeforeContinuing) {
  open(CrestCreation);
  tap("random");
  tap("btnRandom");
  tap("btnConfirm");
  EXPECT_EQ(c.toast(), "team_logo_empty_warning") << "the selected crest has been replaced";
  tap("Tavelor");
  tap("btnRandom");
  tap("random");
  tap("btnConfirm");
  const Value sent = server.last().body()["logo"];
  EXPECT_TRUE(sent.has("boardId") && sent.has("frameId") && sent.has("colorId")) << toJson(sent);
  tap("btnContinue");
  const Value home = server.last().body()["shirt"]["homeShirt"];
  EXPECT_EQ(home["colorId"], sent["colorId"]) << "the kit has the crest's colours";
}

TEST_F(ClubCreation, ChangingTheCrestDiscardsTheKit) {
  open(CrestCreation);
  tap("Tavelor");
  tap("btnConfirm");
  tap("btnContinue");
  for (const char* step : {KitCreation.path, CrestCreation.path}) {
    tap("btnBack");
    EXPECT_EQ(screen(), step);
  }
  server.once("player/teamlogo", {.code = 7});
  tap("Kelvarro");
  tap("btnConfirm");
  EXPECT_EQ(screen(), CrestCreation.path) << "the server refused";
  EXPECT_EQ(PlayerInfoModel().getTeamLogo(), "TavelorPlayer");
  EXPECT_TRUE(PlayerInfoModel().getTeamUniform("homeShirt").isRecord());
  tap("button2");
  tap("btnConfirm");
  EXPECT_TRUE(PlayerInfoModel().getTeamUniform("homeShirt").isAbsent()) << "it was made for the other crest";
}

}  // namespace
}  // namespace club

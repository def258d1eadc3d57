// An existing club changes its crest and kits.
#include <cmath>

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Prop.h"
#include "support/Account.h"
#include "support/Player.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

struct ClubEditing : testing::Test {
  GameServer server;
  Player c{server.options()};
  ClubEditing() { applyAccount(TrialClub().reply()); }
  Value sent() const { return server.last().body(); }
};

TEST_F(ClubEditing, ACrestBuiltFromPartsReplacesAPresetCrest) {
  PlayerInfoModel().setTeamLogo("TavelorPlayer");
  c.open(CrestEditor);
  c.tap("ribbon");
  c.tap("parts/1");
  EXPECT_TRUE(c.isVisible("parts/1/chosen"));
  c.tap("color");
  c.tap("parts/2");
  c.tap("ribbon");
  c.tap("parts/0");
  c.tap("btnSave");
  const Value expected = {{"boardId", "Board1"}, {"frameId", "Frame1_1"}, {"colorId", "1"}};
  EXPECT_EQ(sent()["logo"], expected) << "without a ribbon again";
  EXPECT_EQ(PlayerInfoModel().getTeamLogo()["colorId"], "1");
}

TEST_F(ClubEditing, ANewKitPatternKeepsTheColours) {
  const Value before = PlayerInfoModel().getTeamUniform("homeShirt").clone(),
              away = PlayerInfoModel().getTeamUniform("awayShirt").clone(),
              crowd = PlayerInfoModel().getSpectators();
  c.open(KitEditor, true);
  EXPECT_EQ(c.text("kitName"), "home_team_uniform");
  EXPECT_TRUE(c.isVisible("scrollBar"));
  c.tap("shirts/4");
  c.tap("btnSave");
  const Value home = sent()["shirt"]["homeShirt"];
  EXPECT_NE(home["mask"], before["mask"]);
  EXPECT_EQ(home["maskRedChannel"], before["maskRedChannel"]);
  EXPECT_EQ(sent()["shirt"]["awayShirt"], away);
  EXPECT_EQ(sent()["spectators"], crowd) << "a new pattern doesn't change the crowd";
  EXPECT_EQ(PlayerInfoModel().getTeamUniform("homeShirt"), home);
  EXPECT_EQ(c.toast(), "formation_saveSuccess");

  c.tap("color");
  c.tap("shirts/0");
  c.tap("btnSave");
  EXPECT_EQ(sent()["shirt"]["homeShirt"]["mask"], home["mask"]);
  EXPECT_EQ(sent()["spectators"]["firstColor"], sent()["shirt"]["homeShirt"]["maskRedChannel"]);
}

TEST_F(ClubEditing, ChangingTheAwayColoursAffectsTheGoalkeeperButNotTheCrowd) {
  const Value crowd = PlayerInfoModel().getSpectators(),
              keeper = PlayerInfoModel().getTeamUniform("awayGkShirt").clone(),
              before = PlayerInfoModel().getTeamUniform("awayShirt").clone();
  c.open(KitEditor, false, "color");
  c.tap("shirts/0");
  c.tap("btnSave");
  EXPECT_NE(sent()["shirt"]["awayShirt"], before);
  EXPECT_NE(sent()["shirt"]["awayGkShirt"], keeper);
  EXPECT_EQ(sent()["spectators"], crowd);
}

TEST_F(ClubEditing, UnsavedDesignsRemainAfterAVisitToAnotherScreen) {
  const Value before = PlayerInfoModel().getTeamUniform("homeShirt").clone();
  c.open(KitEditor, true);
  c.tap("shirts/4");
  c.open(CrestEditor);
  c.tap("color");
  c.tap("parts/2");
  c.open(KitEditor, false);
  scenes().clearSceneCache();  // as on a phone with little memory
  c.back();
  c.tap("btnSave");  // also returns to the first kit
  EXPECT_EQ(sent()["logo"]["colorId"], "1");
  c.tap("btnSave");
  EXPECT_NE(sent()["shirt"]["homeShirt"]["mask"], before["mask"]);
}

TEST_F(ClubEditing, TheEditorAsksBeforeDiscardingADesign) {
  c.open(Home);
  c.open(KitEditor, true);
  c.open(CrestEditor);
  c.tap("color");
  c.tap("parts/2");
  c.back();
  c.tap("close");
  EXPECT_TRUE(c.isVisible("(not saved yet)")) << "the player keeps editing";
  c.back();
  c.tap("button2");
  EXPECT_EQ(sent()["logo"]["colorId"], "1");
  c.tap("shirts/4");
  c.back();
  c.tap("button1");
  EXPECT_FALSE(c.has("shirts")) << c.tree();
}

TEST_F(ClubEditing, AnUnchangedEditorShowsANewerKit) {
  c.open(KitEditor, true);
  c.open(KitEditor, true);
  c.tap("shirts/4");
  c.tap("btnSave");
  const Value newer = sent()["shirt"]["homeShirt"];
  c.back();
  EXPECT_FALSE(c.isVisible("(not saved yet)")) << c.tree();
  c.tap("btnSave");
  EXPECT_EQ(sent()["shirt"]["homeShirt"], newer);
}

TEST_F(ClubEditing, AnUnchangedEditorShowsANewerCrest) {
  c.open(CrestEditor);
  c.tap("ribbon");
  c.tap("parts/1");
  c.tap("btnSave");
  c.open(CrestEditor);
  c.tap("ribbon");
  for (const char* part : {"parts/2", "parts/1"}) c.tap(part);
  c.open(CrestEditor);
  c.tap("ribbon");
  c.tap("parts/3");
  c.tap("btnSave");
  EXPECT_FALSE(c.isVisible("(not saved yet)")) << c.tree();
  EXPECT_FALSE(c.isVisible("parts/1/chosen"));
}

TEST_F(ClubEditing, DraggingRotatesTheKit) {
  c.open(KitEditor, true);
  const auto& camera = dynamic_cast<const Prop&>(*c.find("camera"));
  const double before = camera.yaw;
  c.drag("dragArea", {100, 0});
  EXPECT_NEAR(std::abs(std::remainder(camera.yaw - before, 360)), 90, 0.01)
      << "four such drags are a full turn";
}

}  // namespace
}  // namespace club

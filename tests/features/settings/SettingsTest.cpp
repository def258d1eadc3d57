#include "features/home/HomeScreen.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Controls.h"
#include "tessel/Audio.h"

namespace club {
namespace {

struct SettingsTest : HomeScreen {
  void openSettings(double price, const Value& kits = Value::record()) {
    server.on("player/setting",
              {.val = {{"changeName", price}, {"logoShirt", {{"useSpecific", ""}, {"specificTeam", kits}}}}});
    open();
    go(Settings);
    c.seconds(0.5);
  }
  void rename(const std::string& name) {
    c.type("teamName", name);
    c.tap("btnSetTeamName");
  }
};

TEST_F(SettingsTest, SoundSettingsApplyOnlyAfterSaving) {
  const auto music = audio().getPlayer();
  openSettings(0);
  EXPECT_EQ(c.text("music/progressText"), "100%");
  c.slide("music/slider", 0.4);
  c.tap("soundEffect/btnSwitch");
  EXPECT_EQ(c.text("music/progressText"), "40%");
  EXPECT_EQ(music->getGlobalVol(), 1) << "the new volume isn't applied yet";
  EXPECT_TRUE(stored::AreSoundEffectsOn.get().isAbsent());

  c.tap("btnSoundSave");
  EXPECT_TRUE(stored::GraphicsQuality.get().isAbsent()) << "the player hasn't chosen a quality";
  c.slide("qualitySlider", 0);
  c.tap("btnSoundSave");
  EXPECT_EQ(music->getGlobalVol(), 0.4);
  EXPECT_EQ(audio().getPlayer("ui")->getGlobalVol(), 0);
  EXPECT_EQ(stored::GraphicsQuality.get(), "low");
  EXPECT_EQ(stored::AreSoundEffectsOn.get(), 0) << "sound effects also stay off after the next start";
  EXPECT_EQ(c.toast(), "Saved");
}

TEST_F(SettingsTest, TheVideoSettingChangesOnlyAfterSaving) {
  for (const bool saves : {false, true}) {
    openSettings(0);
    EXPECT_EQ(c.text("isOpenTxt"), "Off");
    c.tap("shareToggle");
    EXPECT_EQ(c.text("isOpenTxt"), "On");
    if (saves) c.tap("btnSoundSave");
    c.tap("btnClose");
    c.seconds(1);
  }
  openSettings(0);
  EXPECT_EQ(c.text("isOpenTxt"), "On");
}

TEST_F(SettingsTest, RenamingTheClubCostsThePriceSetByTheServer) {
  openSettings(0);
  rename("Harbour Town😀");
  EXPECT_EQ(c.toast(), "That is already your club's name.");
  rename("   ");
  EXPECT_EQ(c.toast(), "Please enter a name for your club.");

  rename("Sea Lions");
  EXPECT_EQ(c.text("content"), "You can change your club's name once for free. Change it now?");
  c.tap("button2");
  EXPECT_EQ(PlayerInfoModel().getName(), "Sea Lions");
  server.on("player/setting", {.val = {{"changeName", 50}}});  // the page shows the price before the payment

  rename("Sea Wolves");
  EXPECT_EQ(c.text("content"), "Change your club's name for 50 diamonds?");
  server.on("player/changeName", {.val = {{"cost", {{"type", "d"}, {"num", 50}, {"curr_num", 1150}}}}});
  server.on("player/setting", {.val = {{"changeName", 100}}});
  c.tap("button2");
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 1150);
  rename("Sea Bears");
  EXPECT_EQ(c.text("content"), "Change your club's name for 100 diamonds?");
}

TEST_F(SettingsTest, ASpecialKitCanBePutOnAndTakenOff) {
  openSettings(0, {{"Tavelor", 1}});
  c.tap("rightPageBtn");
  EXPECT_FALSE(c.isVisible("specialBtn"));
  c.tap("tavelorBtn");
  EXPECT_TRUE(c.isVisible("unsel"));
  c.tap("setBtn");
  EXPECT_EQ(lastRequest("player/useSpecificTeam"), (Value{{"ID", "Tavelor"}, {"use", true}}));
  EXPECT_EQ(PlayerInfoModel().getSpecialKit(), "Tavelor");

  ASSERT_TRUE(c.isVisible("btnSetTeamLogo")) << "back in the settings";
  EXPECT_TRUE(c.isVisible("TavelorSkinRibbon")) << "the home screen below shows the kit, too";
  c.tap("btnSetTeamLogo");
  EXPECT_EQ(c.text("content"),
            "Your team is wearing a special club set. Take it off before you change your crest or kits.");
  c.tap("button2");

  server.on("player/useSpecificTeam",
            {.val = {{"useSpecific", ""}, {"specificTeam", {{"Tavelor", 1}}}, {"logo", "BrennorLogo"}}});
  c.tap("tavelorBtn");
  EXPECT_TRUE(c.isVisible("sel"));
  c.tap("cancelBtn");
  EXPECT_FALSE(PlayerInfoModel().wearsSpecialKit());
  EXPECT_EQ(PlayerInfoModel().getTeamLogo(), "BrennorLogo");
  EXPECT_TRUE(c.find("ribbon")->children().empty()) << "the home screen no longer shows the kit";
  c.tap("tavelorBtn");
  EXPECT_TRUE(c.isVisible("setBtn")) << "the player can put the kit on again";
}

TEST_F(SettingsTest, ALongClubNameIsTruncatedToTheMaximumLength) {
  openSettings(0);
  rename(std::string(180, 'W'));
  c.tap("button2");
  EXPECT_EQ(lastRequest("player/changeName")["name"], std::string(24, 'W'));
}

}  // namespace
}  // namespace club

// Developers can change weather, lights, kits and quality while a match runs.
#include "core/Config.h"
#include "core/Tables.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct DebugTools : MatchStage {
  DebugTools() {
    config().showsMatchDebugPanel = true;
    scene();
    c.frames(5);
    c.tap("btnTools");
  }
};

}  // namespace

TEST_F(DebugTools, CycleThroughSixKindsOfWeather) {
  for (const char* weather :
       {"SummerSunny", "SummerNight", "WinterSunny", "WinterNight", "Rain", "Snow", "SummerSunny"}) {
    c.tap("btnSwitchWeather");
    EXPECT_EQ(c.text("showWeatherText"), weather);
  }
  EXPECT_EQ(scene().stadium->mainLight->intensity, 0.9);
}

TEST_F(DebugTools, CanShowACutScene) {
  struct : MatchListener {
    int scenes = 0;
    void onDeadBallTime() override { ++scenes; }
  } shown;
  scene().listeners.add(shown);
  natevt().trig("ActionLayerUtilsBridge_TestDeadBallTimeScene", "HandShake", 1, 5, 40);
  EXPECT_EQ(shown.scenes, 1);
  scene().listeners.remove(shown);
}

TEST_F(DebugTools, ChangeTheOpponentsKit) {
  const Value colors = tables()["TeamLogoColor"].clone();
  c.tap("btnChangeCloth");
  const auto first = *tables()["InitShirt"].entries().begin();
  EXPECT_EQ(c.text("textCloth"), first.key.text() + "=>1");
  EXPECT_EQ(info->getOpponentTeamData()["currentUseShirt"]["maskRedChannel"], first.value["maskRedChannel"]);
  EXPECT_EQ(tables()["TeamLogoColor"], colors);
}

TEST_F(DebugTools, AdjustTheBloomEffectOnlyWhileItIsSwitchedOn) {
  Bloom& bloom = *scene().screenEffects->bloom;
  c.tap("btnBloom");
  c.slide("bloomIntensitySlider", 1.5);
  EXPECT_EQ(bloom.settings.intensity, 1.5);
  c.tap("btnBloomSwitch");
  EXPECT_EQ(c.text("bloomText"), "Bloom false");
  EXPECT_FALSE(bloom.enabled);
  c.slide("bloomIntensitySlider", 0.5);
  EXPECT_EQ(bloom.settings.intensity, 1.5);
  EXPECT_EQ(c.text("bloomIntensitySliderValue"), "1.5");
}

TEST_F(DebugTools, ChangeLightColoursAndGraphicsQuality) {
  c.tap("btnLight");
  c.tap("btnAmbient");
  c.slide("red", 0.25);
  EXPECT_NEAR(scene().stadium->ambientLight->color.r, 0.25, 1e-9);
  c.tap("btnQuality");
  const Shadows& shadows = *scene().stadium->shadows;
  c.tap("switchShadow/High");
  EXPECT_TRUE(shadows.isDetailed);
  c.tap("switch/Low");
  EXPECT_FALSE(shadows.isDetailed);
  c.tap("switch/Low");  // switches it off, which has no effect
  EXPECT_FALSE(shadows.isDetailed);
}

TEST_F(DebugTools, NewShadowsFitTheSelectedWeather) {
  c.tap("btnSwitchWeather");
  c.tap("btnSwitchWeather");
  ASSERT_EQ(c.text("showWeatherText"), "SummerNight");
  c.tap("btnQuality");
  c.tap("switchShadow/High");
  const Shadows& shadows = *scene().stadium->shadows;
  EXPECT_TRUE(shadows.isNight);
  EXPECT_EQ(shadows.intensity, 0.2);
}

TEST_F(DebugTools, LeavingAPausedMatchEndsThePause) {
  c.tap("btnPause");
  EXPECT_EQ(c.host().time.scale, 0);
  c.tap("btnPause");
  EXPECT_EQ(c.host().time.scale, 1);
  c.tap("btnPause");
  scene().destroy();
  c.frames(2);
  EXPECT_EQ(c.host().time.scale, 1);
}

struct OrdinaryMatch : MatchStage {};
TEST_F(OrdinaryMatch, HidesTheDebugTools) {
  scene();
  c.frames(5);
  EXPECT_FALSE(c.isVisible("btnTools"));
}

}  // namespace club::match

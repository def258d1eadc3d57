// The surroundings of a match: weather and pitch, crowd and banners, lines on the grass, and camera effects.
#include <gmock/gmock.h>

#include "core/Device.h"
#include "match/coregame/stadium/GuideLine.h"
#include "support/MatchStage.h"
#include "tessel/StoreKeys.h"

namespace club::match {
namespace {

using testing::ElementsAre;

struct Stadium : MatchStage {
  const Value base = info->getBaseInfo();

  Prop& prop(const std::string& name) { return dynamic_cast<Prop&>(*c.find(name)); }
  std::string file(const std::string& of, const char* slot) {
    const std::string path = prop(of).material[slot].text();
    return path.substr(path.rfind('/') + 1);
  }
  void open(const std::string& name) {
    weather = name;
    scene();
    c.frames(3);  // the lights are set some frames later
  }
  void goalBy(Slot shooter) {
    scene().playback.live.shooter = shooter;
    scene().playback.notify(&MatchListener::onShootBallFlyEnd, ShootResult::Goal);
  }
};

}  // namespace

TEST_F(Stadium, WeatherChangesTheLightAndThePitch) {
  open("Snow");
  StadiumManager& stadium = *scene().stadium;
  EXPECT_EQ(stadium.mainLight->intensity, 0.75);
  EXPECT_EQ(stadium.mainLight->color, rgb(232, 251, 254));
  EXPECT_EQ(stadium.ambientLight->color, rgb(170, 196, 214));
  EXPECT_THAT(resources().lightmaps(),
              ElementsAre("Assets/MorvaneRes/Game/MatchScenes/Lightmaps/Snowy/LightmapFar-0.exr"));
  EXPECT_EQ(file("sky", "_DetailTex"), "SkyCloudyMraky.psd");
  EXPECT_EQ(file("pitch", "_MainTex"), "SnowGrassNew.bmp");
  EXPECT_TRUE(prop("pitch").material["_SNOW"].isTruthy());
  EXPECT_EQ(file("ball", "_MainTex"), "soccer_orange.jpg");
  EXPECT_EQ(stadium.cameraTrans->children().size(), 1U);

  // The next weather must remove all of this.
  stadium.setWeather(findWeather("WinterSunny"));
  c.frames(3);
  EXPECT_EQ(file("pitch", "_MainTex"), "Grass.bmp");
  EXPECT_FALSE(prop("pitch").material.has("_OverlayTex"));
  EXPECT_FALSE(prop("pitch").material["_SNOW"].isTruthy());
  EXPECT_TRUE(prop("pitch").material["_DEFULAT"].isTruthy());
  EXPECT_FALSE(prop("ball").material.has("_MainTex"));
  EXPECT_TRUE(stadium.cameraTrans->children().empty());
  EXPECT_EQ(stadium.mainLight->intensity, 0.9);
}

TEST_F(Stadium, HasASkyPictureForEveryKindOfWeather) {
  scene();
  for (const char* name : {"SummerSunny", "SummerNight", "WinterSunny", "WinterNight", "Rain", "Snow",
                           "SunShine", "Wind", "Fog", "Sand", "Heat"}) {
    const Weather& found = findWeather(name);
    EXPECT_EQ(found.name, name);
    scene().stadium->setWeather(found);
    EXPECT_NE(file("sky", "_MainTex"), "") << name;
  }
}

TEST_F(Stadium, ThePitchHasTheHomeTeamsMowingPattern) {
  base.set("pitchPattern", 2);
  open("SummerNight");
  EXPECT_THAT(prop("pitch").material["_PatternTex"].text(),
              testing::EndsWith("/Pitch/NightPattern/Pattern2.bmp"));
}

TEST_F(Stadium, AnUnknownMowingPatternIsReplacedByARandomOne) {
  base.set("pitchPattern", 5);
  open("SunShine");
  EXPECT_THAT(prop("pitch").material["_PatternTex"].text(),
              testing::MatchesRegex(".*/Pitch/Pattern/Pattern[1-4].bmp"));
}

TEST_F(Stadium, ShadowsAreDetailedOnlyAtHighGraphicsQuality) {
  stored::GraphicsQuality.set("high");
  open("SummerNight");
  Shadows& shadows = *scene().stadium->shadows;
  EXPECT_TRUE(shadows.isDetailed && shadows.isNight);
  EXPECT_EQ(shadows.intensity, 0.2);
  shadows.setUp(PerformanceLevel::Medium, findWeather("SummerNight"));
  EXPECT_FALSE(shadows.isDetailed);
}

TEST_F(Stadium, TheNetShakesEachTimeTheBallHitsIt) {
  scene().playback.notify(&MatchListener::onBallHitGoalNet);
  c.seconds(1.5);
  scene().playback.notify(&MatchListener::onBallHitGoalNet);
  c.seconds(1.5);
  EXPECT_TRUE(prop("goalNet1").enabled && prop("goalNet2").enabled);
  c.seconds(0.6);
  EXPECT_FALSE(prop("goalNet1").enabled);

  scene().playback.notify(&MatchListener::onBallHitGoalNet);
  // Otherwise the next loop would begin with moving nets
  scene().playback.notify(&MatchListener::onPlaybackClipEnds);
  EXPECT_FALSE(prop("goalNet2").enabled);
}

// ---- Crowd ----

TEST_F(Stadium, AwayFansFillHalfTheStadiumIfTheServerRequestsIt) {
  info->getPlayerTeamData().set("spectators", {{"firstColor", "1,0,0,1"}, {"maskTex", "SpectatorsMask1"}});
  info->getOpponentTeamData().set("spectators", {{"firstColor", "0,0,1,1"}, {"maskTex", "SpectatorsMask4"}});
  base.set("spectatorsType", "2");  // some servers send a text
  scene();
  for (const char* seat : {"1_A2", "2_B", "3_C1"}) EXPECT_EQ(prop(seat).material["_FirstColor"], "0,0,1,1");
  for (const char* seat : {"1_A1", "2_C2", "3_D"}) EXPECT_EQ(prop(seat).material["_FirstColor"], "1,0,0,1");
  EXPECT_THAT(prop("1_B").material["_MaskTex"].text(), testing::EndsWith("/Dense/SpectatorsMask4.png"));
  EXPECT_THAT(prop("2_B").material["_MaskTex"].text(), testing::EndsWith("/Sparse/SpectatorsMask4.png"));
}

TEST_F(Stadium, TheFansOfTheScoringTeamCheer) {
  stored::GraphicsQuality.set("high");
  base.set("home", 0);  // an away match for the player's fans
  scene();
  const auto frames = [this](const char* seat) {
    const Value crowd = prop(seat).material;
    return std::vector<int>{crowd["_StartFrame"].toint(), crowd["_EndFrame"].toint(),
                            crowd["_Speed"].toint()};
  };
  c.seconds(1);
  EXPECT_THAT(frames("1_A1"), ElementsAre(7, 16, 6));  // all fans cheer at kick-off

  goalBy({20});
  EXPECT_THAT(frames("1_A1"), ElementsAre(1, 4, 6));
  goalBy({9});
  c.seconds(0.2);
  EXPECT_THAT(frames("1_A1"), ElementsAre(5, 5, 0));
  EXPECT_THAT(frames("1_B"), ElementsAre(1, 4, 6));
  goalBy({20});  // before they have stood up
  c.seconds(1);
  EXPECT_THAT(frames("3_D"), ElementsAre(1, 4, 6));
  EXPECT_THAT(frames("2_B"), ElementsAre(7, 16, 6));
}

TEST_F(Stadium, ClubsWithReadyMadeCrestsHaveBannersWithSlogans) {
  info->getPlayerTeamData().set("logo", "OskavelPlayer");
  info->getOpponentTeamData().set("logo", "TavelorPlayer");
  base.set("home", 0);
  base.set("spectatorsType", 2);
  scene();
  EXPECT_EQ(file("A2", "_MainTex"), "Tavelor02.jpg");
  EXPECT_EQ(file("D3", "_MainTex"), "Tavelor03.jpg");
  for (const char* visiting : {"A1", "B1", "C1", "D1"})
    EXPECT_EQ(file(visiting, "_MainTex"), "Oskavel01.jpg");
}

TEST_F(Stadium, ATextForTheKindOfCrowdSplitsOnlyTheStands) {
  info->getPlayerTeamData().set("logo", "OskavelPlayer");
  info->getOpponentTeamData().set("logo", "TavelorPlayer");
  base.set("home", 1);
  base.set("spectatorsType", "2");
  scene();
  EXPECT_EQ(file("A1", "_MainTex"), "Tavelor01.jpg");
  EXPECT_EQ(file("B1", "_MainTex"), "Oskavel01.jpg");
}

TEST_F(Stadium, ClubsWithCustomCrestsHaveNoBanners) {
  info->getPlayerTeamData().set("logo", {{"colorId", "3"}});
  info->getOpponentTeamData().set("logo", "KelvarroPlayer");
  base.set("home", 1);
  scene();
  EXPECT_FALSE(c.isVisible("B1"));
  EXPECT_EQ(file("C1", "_MainTex"), "Kelvarro01.jpg");
}

// ---- Effects ----

TEST_F(Stadium, AimingAShotAddsRadialBlurAndCutScenesAddDepthOfField) {
  ScreenEffectManager& effects = *scene().screenEffects;
  const auto shown = [&] {
    return std::vector<bool>{effects.bloom->enabled, effects.depthOfField->enabled,
                             effects.radialBlur->enabled};
  };
  c.frames(3);
  EXPECT_THAT(shown(), ElementsAre(true, false, false));
  scene().playback.notify(&MatchListener::onTouchShootActivated);
  EXPECT_THAT(shown(), ElementsAre(true, false, true));

  scene().playback.cutScenes.addScene(
      {.characterActions = {{.id = {7}}, {.id = {3}}}, .cameraClip = "Z001", .seconds = 1});
  scene().playback.cutScenes.advance(0.5);
  EXPECT_THAT(shown(), ElementsAre(true, true, false));
  EXPECT_EQ(effects.depthOfField->focus, Slot{7});
  scene().playback.cutScenes.advance(1);
  EXPECT_THAT(shown(), ElementsAre(true, false, false));
}

struct WeakDevice : Stadium {
  WeakDevice() { device().performanceLevel = PerformanceLevel::Medium; }
};
TEST_F(WeakDevice, ShowsNoCameraEffects) {
  scene().playback.notify(&MatchListener::onTouchShootActivated);
  EXPECT_FALSE(scene().screenEffects->bloom->enabled || scene().screenEffects->radialBlur->enabled);
}

// ---- Lines ----

TEST(GuideLines, RiseIntoTheAirOnlyForHighPasses) {
  struct Case {
    GuideLine::Kind kind;
    GuideLine::Height height;
    double length, bentAt, bentUp, end;
  };
  for (const Case& line : {Case{GuideLine::Pass, GuideLine::Flat, 10, 6.7, 0.05, 9.7},
                           Case{GuideLine::SkillPass, GuideLine::High, 16, 10.72, 3.05, 16},
                           Case{GuideLine::Pass, GuideLine::High, 40, 26.8, 5.05, 40},
                           Case{GuideLine::Run, GuideLine::High, 10, 6.7, 0.05, 10}}) {
    GuideLine drawn;
    drawn.draw(line.kind, {}, {line.length, 0, 0}, line.height);
    EXPECT_EQ(drawn.points[0], (Vec3{0, 0.05, 0}));
    EXPECT_NEAR(drawn.points[1].x, line.bentAt, 1e-9);
    EXPECT_NEAR(drawn.points[1].y, line.bentUp, 1e-9);
    EXPECT_EQ(drawn.points[1], drawn.points[2]);
    EXPECT_NEAR(drawn.points[3].x, line.end, 1e-9);
    EXPECT_EQ(drawn.points[3].y, 0);
    EXPECT_EQ(drawn.material.has("_IsTimeScale"), line.kind != GuideLine::Run);
  }
}

}  // namespace club::match

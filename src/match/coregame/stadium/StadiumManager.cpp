#include "match/coregame/stadium/StadiumManager.h"

#include <algorithm>

#include "game/looks/QualitySetting.h"
#include "game/match/MatchInfoModel.h"
#include "libs/Debug.h"
#include "playback/Ground.h"
#include "tessel/Resources.h"

namespace club::match {
namespace {

const std::string models = "Assets/MorvaneRes/Game/Models/";

// ---- The look of each weather ----

struct Sky {
  const char *main, *detail;
};
constexpr Sky day{"SkyDay.psd", "SkyDayMraky.psd"}, night{"SkyNight.psd", "SkyNightMraky.psd"},
    cloudy{"SkyCloudy.psd", "SkyCloudyMraky.psd"};

struct Grass {
  std::string_view keyword;
  const char *texture, *overlayPattern, *overlayDetail, *overlay;
};
constexpr Grass dryGrass{"_DEFULAT", "Stadium/Textures/Pitch/Grass.bmp", "", "", ""},
    wetGrass{"_RAIN", "EffectWeather/Rain/RainGrassNew.jpg", "EffectWeather/Rain/RainOverlayPattenNew.png",
             "EffectWeather/Rain/RainDetailOverlayNew.jpg", "EffectWeather/Rain/RainOverlayNew.jpg"},
    snowyGrass{"_SNOW", "EffectWeather/Snow/SnowGrassNew.bmp", "EffectWeather/Snow/SnowOverlayPattenNew.png",
               "EffectWeather/Snow/SnowDetailOverlayNew.jpg", "EffectWeather/Snow/SnowOverlayNew.jpg"};

struct Ball {
  const char *texture, *bumps;
};
constexpr Ball usualBall{"", ""}, orangeBall{"soccer_orange.jpg", "soccer_on.jpg"};

struct Scenery {
  std::string_view weather;
  Sky sky;
  const char* mowing;
  const char* effect = "";  // rain, snow, fog etc.
  Grass grass = dryGrass;
  Ball ball = usualBall;
};
// One row for each weather in Weather.cpp
constexpr Scenery sceneries[] = {{"SummerSunny", day, "SunnyPattern"},
                                 {"SummerNight", night, "NightPattern"},
                                 {"WinterSunny", day, "Pattern"},
                                 {"WinterNight", night, "NightPattern"},
                                 {"SunShine", day, "Pattern"},
                                 {"Rain", cloudy, "Pattern", "Rain/Rain.prefab", wetGrass},
                                 {"Snow", cloudy, "Pattern", "Snow/Snow.prefab", snowyGrass, orangeBall},
                                 {"Wind", cloudy, "Pattern", "Wind/Wind.prefab"},
                                 {"Fog", cloudy, "Pattern", "Fog/Fog.prefab"},
                                 {"Sand", cloudy, "Pattern", "SandStorm/SandStorm.prefab"},
                                 {"Heat", cloudy, "Pattern", "Hot/Hot.prefab"}};

const Scenery& sceneryIn(const Weather& weather) {
  return *std::ranges::find(sceneries, weather.name, &Scenery::weather);
}

Value texture(const std::string& folder, const std::string& file) {
  return file.empty() ? Value() : Value(models + folder + file);
}

int mowingPattern(const Value& requestedPattern) {
  constexpr int patternCount = 4;
  const int pattern = requestedPattern.toint();
  const bool isValid = requestedPattern.isNumber() && requestedPattern.num() == pattern && pattern >= 1 &&
                       pattern <= patternCount;
  return isValid ? pattern : host().random.integer(1, patternCount);
}

}  // namespace

StadiumManager::StadiumManager(const MatchInfoModel& info, const Weather& weather)
    : banners(this, "spectatorsBannerManager", info),
      weather_(&weather),
      mowingPattern_(mowingPattern(info.getBaseInfo()["pitchPattern"])) {
  fog->enabled = false;
}

void StadiumManager::awake() {
  setWeather(*weather_);
  applyMowingPattern();
}

// ---- Weather ----

void StadiumManager::setWeather(const Weather& weather) {
  weather_ = &weather;
  const Scenery& look = sceneryIn(weather);
  echoInfo("weather: " + weather.name);

  const Value& grass = pitch->material;
  grass.set("_Color", weather.pitchColor);
  grass.set("_MainTex", texture("", look.grass.texture));
  grass.set("_OverlayPatternTex", texture("", look.grass.overlayPattern));
  grass.set("_OverlayPatternDetailTex", texture("", look.grass.overlayDetail));
  grass.set("_OverlayTex", texture("", look.grass.overlay));
  for (const Grass& kind : {dryGrass, wetGrass, snowyGrass})
    grass.set(kind.keyword, kind.keyword == look.grass.keyword);
  pitchLines->material.set("_ColorFactor", weather.pitchLineLightness);

  cameraTrans->clearChildrenNow();
  if (*look.effect) resources().addChild(*cameraTrans, models + "EffectWeather/" + look.effect);

  sky->material.set("_MainTex", texture("Sky/Textures/", look.sky.main));
  sky->material.set("_DetailTex", texture("Sky/Textures/", look.sky.detail));
  ball->material.set("_MainTex", texture("Ball/Textures/", look.ball.texture));
  ball->material.set("_BumpMap", texture("Ball/Textures/", look.ball.bumps));
  lightingTask_ = run(setLights());
}

// Waits for a frame, because the engine sets its own lights after loading a scene.
Task<> StadiumManager::setLights() {
  co_await nextFrame();
  co_await waitForNextEndOfFrame();
  const Weather& now = *weather_;
  resources().setSceneLightmaps(
      {"Assets/MorvaneRes/Game/MatchScenes/Lightmaps/" + std::string(now.lightmap) + "/LightmapFar-0.exr"});
  mainLight->intensity = now.lightIntensity;
  mainLight->color = now.light;
  ambientLight->color = now.ambientLight;
  setShadowQuality(getQualityLevel());
}

void Shadows::setUp(PerformanceLevel quality, const Weather& weather) {
  isDetailed = quality == PerformanceLevel::High;
  isNight = weather.isNight();
  if (isDetailed) intensity = weather.shadowIntensity;
}

// ---- The pitch ----

void StadiumManager::applyMowingPattern() {
  const std::string name = "Pattern" + std::to_string(mowingPattern_);
  echoInfo("pitchPattern: " + name);
  const std::string picture = resources().loadRes(models + "Stadium/Textures/Pitch/" +
                                                  sceneryIn(*weather_).mowing + '/' + name + ".bmp");
  if (!picture.empty()) pitch->material.set("_PatternTex", picture);
}

void StadiumManager::setPitchDarkened(bool on) {
  pitch->material.set("_ColorCoe", on ? 0.4 : 1);
  pitchLines->material.set("_ColorCoe", on ? 0.7 : 1);
}

// ---- Goal nets ----

// Shakes both nets, because the camera shows only the one that was hit.
void StadiumManager::onBallHitGoalNet() {
  for (const auto& net : goalNetShakes) {
    net->enabled = true;
    net->acceleration = {50, 50, 50};
  }
  netShakeTask_ = run([this]() -> Task<> {
    co_await seconds(2);
    stopNetShake(0.5);
  });
}

void StadiumManager::stopNetShake(double fadeTime) {
  netShakeTask_.stop();
  for (const auto& net : goalNetShakes) {
    net->enabled = false;
    net->fadeTime = fadeTime;
  }
}

}  // namespace club::match

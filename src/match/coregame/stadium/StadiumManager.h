// The stadium during a match: light and weather, pitch, goal nets and banners
#pragma once

#include "core/Device.h"
#include "host/Prop.h"
#include "host/Ui.h"
#include "host/View.h"
#include "match/coregame/Weather.h"
#include "match/coregame/stadium/SloganBanners.h"
#include "playback/MatchListener.h"

namespace club::match {

struct Light : Prop {
  double intensity = 1;
  Color color;
};

struct Shadows : Prop {
  bool isDetailed = false, isNight = false;
  double intensity = 1;

  void setUp(PerformanceLevel quality, const Weather& weather);
};

struct GoalNetShake : Prop {  // enabled while the net shakes
  GoalNetShake() { enabled = false; }
  Vec3 acceleration;  // maximum random acceleration, in m/s²
  double fadeTime = 0;
};

class StadiumManager final : public View, public playback::MatchListener {
 public:
  StadiumManager(const MatchInfoModel& info, const Weather& weather);

  Ui<Light> mainLight{this, "light"}, ambientLight{this, "ambientLight"};
  Ui<Shadows> shadows{this, "shadows"};
  Ui<Prop> sky{this, "sky"}, fog{this, "fog"};
  Ui<Prop> pitch{this, "pitch"}, pitchLines{this, "pitchLines"};
  Ui<Prop> ball{this, "ball"};
  Ui<GoalNetShake> goalNetShakes[2]{{this, "goalNet1"}, {this, "goalNet2"}};
  Ui<Node> cameraTrans{this, "cameraTrans"};
  Ui<SloganBanners> banners;

  void setWeather(const Weather& weather);
  void setShadowQuality(PerformanceLevel quality) { shadows->setUp(quality, *weather_); }
  void setPitchDarkened(bool on);

  void awake() override;
  void onBallHitGoalNet() override;
  void onPlaybackClipEnds() override { stopNetShake(); }
  void onPlaybackEnds() override { stopNetShake(); }

 private:
  const Weather* weather_;
  int mowingPattern_;
  TaskHandle lightingTask_, netShakeTask_;

  Task<> setLights();
  void applyMowingPattern();
  void stopNetShake(double fadeTime = 0);
};

}  // namespace club::match

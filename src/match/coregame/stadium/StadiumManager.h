// The stadium in the weather of the match: its lights, sky and shadows, the pitch with its mowing pattern,
// and the goal nets.
#pragma once

#include "core/Device.h"
#include "game/match/Weather.h"
#include "host/Prop.h"
#include "host/View.h"
#include "match/coregame/stadium/SloganBanners.h"
#include "playback/MatchListener.h"

namespace club::match {

struct Light : Prop {
  double intensity = 1;
  Color color;
};

struct Shadows : Prop {
  bool isDetailed = false, isNight = false;
  double intensity = 1;  // of detailed ones

  void setUp(DeviceLevel quality);  // in the present weather
};

struct GoalNet : Prop {  // enabled while it moves
  GoalNet() { enabled = false; }
  Vec3 acceleration;    // by chance, up to this, in m/s²
  double fadeTime = 0;  // s in which it comes to rest
};

class StadiumManager final : public View, public playback::MatchListener {
 public:
  explicit StadiumManager(const MatchInfoModel& info);

  Ui<Light> mainLight{this, "light"}, ambientLight{this, "ambientLight"};
  Ui<Shadows> shadows{this, "shadows"};
  Ui<Prop> sky{this, "sky"}, fog{this, "fog"};
  Ui<Prop> pitch{this, "pitch"}, pitchLines{this, "pitchLines"};
  Ui<Prop> ball{this, "ball"};  // its looks; the playback has its place
  Ui<GoalNet> goalNets[2]{{this, "goalNet1"}, {this, "goalNet2"}};
  Ui<Node> cameraTrans{this, "cameraTrans"};  // goes with the camera: rain, snow and dust
  Ui<SloganBanners> banners;

  void setWeather();          // the present one
  void darkenPitch(bool on);  // while the player chooses among his athletes

  void awake() override;
  void onBallHitGoalNet() override;
  void onPlaybackClipEnds() override { stopNets(); }
  void onPlaybackEnds() override { stopNets(); }

 private:
  int pattern_;  // in which the pitch is mown, from 1
  TaskHandle lighting_, shaking_;

  Task<> setLights();
  void applyMowingPattern();
  void stopNets(double fadeTime = 0);
};

}  // namespace club::match

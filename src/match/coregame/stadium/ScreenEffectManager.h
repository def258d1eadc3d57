// Camera effects that the engine draws, such as a blur while the player aims
#pragma once

#include "host/Prop.h"
#include "host/Ui.h"
#include "match/coregame/Weather.h"
#include "playback/Playback.h"

namespace club::match {

struct Bloom : Prop {
  Weather::Bloom settings;
};

struct DepthOfField : Prop {
  playback::Slot focus;
};

class ScreenEffectManager final : public Node, public playback::MatchListener {
 public:
  ScreenEffectManager(const playback::Playback& playback, const Weather& weather);

  Ui<Bloom> bloom{this, "fastBloom"};
  Ui<DepthOfField> depthOfField{this, "fxPro"};
  Ui<Prop> radialBlur{this, "radialBlur"};
  bool bloomForbidden = false, depthOfFieldForbidden = false;

  void resetBloom(const Weather& weather);

  // ---- MatchListener ----

  void onStart() override { show(normalEffects); }
  void onTouchShootActivated() override { show(shotEffects); }
  void onTouchShootDeactivated() override { show(normalEffects); }
  void onManualOperateDeactivated() override { show(normalEffects); }
  void onOneDeadBallTimeSceneStart() override;
  void onDeadBallTimeEnd() override { show(normalEffects); }

 private:
  struct Effects {
    bool bloom, depthOfField, radialBlur;
  };
  static constexpr Effects normalEffects{true, false, false}, shotEffects{true, false, true},
      cutSceneEffects{true, true, false};

  const playback::Playback& playback_;
  void show(Effects effects);
};

}  // namespace club::match

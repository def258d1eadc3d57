#include "match/coregame/stadium/ScreenEffectManager.h"

#include "core/Device.h"

namespace club::match {

ScreenEffectManager::ScreenEffectManager(const playback::Playback& playback, const Weather& weather)
    : playback_(playback) {
  bloom->settings = weather.bloom;
  for (Prop* const effect : std::initializer_list<Prop*>{&*bloom, &*depthOfField, &*radialBlur})
    effect->enabled = false;
}

void ScreenEffectManager::resetBloom(const Weather& weather) {
  bloom->settings = weather.bloom;
  bloom->enabled = true;
  bloomForbidden = false;
}

void ScreenEffectManager::show(Effects effects) {
  const bool isStrong = device().performanceLevel == PerformanceLevel::High;
  bloom->enabled = isStrong && effects.bloom && !bloomForbidden;
  depthOfField->enabled = isStrong && effects.depthOfField && !depthOfFieldForbidden;
  radialBlur->enabled = isStrong && effects.radialBlur;
}

void ScreenEffectManager::onOneDeadBallTimeSceneStart() {
  const playback::DeadBallScene& scene = *playback_.cutScenes.currentScene();
  if (scene.cameraClip.empty()) return show(normalEffects);
  if (!scene.characterActions.empty() && scene.characterActions.front().id.isAthlete())
    depthOfField->focus = scene.characterActions.front().id;
  show(cutSceneEffects);
}

}  // namespace club::match

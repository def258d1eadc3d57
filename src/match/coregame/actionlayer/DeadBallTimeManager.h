// Shows cut scenes while the ball is out of play.
#pragma once

#include <map>

#include "game/match/MatchInfoModel.h"
#include "match/coregame/PlaybackManager.h"
#include "match/coregame/actionlayer/Cast.h"
#include "match/coregame/actionlayer/Occasions.h"
#include "match/coregame/camera/CameraCtrlCore.h"

namespace club::match {

class DeadBallTimeManager : public playback::MatchListener {
 public:
  DeadBallTimeManager(playback::Playback& playback, PlaybackManager& playbackManager, CameraCtrlCore& camera,
                      std::shared_ptr<MatchInfoModel> info);

  bool inDeadBallTime() const { return !playback_.cutScenes.isIdle() && !playback_.cutScenes.isEnding(); }
  bool canSkipScene() const;
  void tryToSkipDeadBallTimeScene(double delay = 0.5);
  void setSkipMatchOpening() { mustSkipOpening_ = true; }

  struct Staging {
    playback::Vec3 position;
    std::vector<playback::Slot> ids;  // the cast
    bool allowSkip = true;
    double delay = 0;
    bool applyActionToRest = false;  // true if the other athletes react to the scene
  };
  // For scripted matches. `variant` starts at 1.
  void addDeadBallTimeScene(std::string_view name, int variant, const Staging& staging);

  // For developers. If `variant` is 0, shows all variants.
  void previewScene(std::string_view name, int variant, playback::Vec3 position);

  // ---- MatchListener ----

  void onNormalPlayOn(const playback::KeyFrame& frame, playback::MatchState previous) override;
  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchState previous) override;
  void onWithBallActionStart(const playback::Action& action) override;
  void onPostShoot(const playback::Shot&, const playback::Shot& actualShot) override;
  void onOneDeadBallTimeSceneEnd() override;
  void onDeadBallTimeEnd() override;

 private:
  playback::Playback& playback_;
  PlaybackManager& playbackManager_;
  CameraCtrlCore& camera_;
  const std::shared_ptr<MatchInfoModel> info_;

  DeadBall deadBall_;
  bool mustSkipOpening_;
  bool hasShootOutBegun_ = false;
  bool areAthleteHeightsEqualized_ = false;
  playback::Slot substituteCharacter_, leavingCharacter_;
  std::map<playback::AthleteId, int> lineUpPositions_;

  void storePositions(const playback::MatchFrame* restart);

  // ---- Scenes ----
  bool play(std::span<const PlannedScene> plannedScenes);
  std::vector<playback::Slot> chooseCast(const PlannedScene& planned, const CutScene& scene) const;
  void stage(const SceneVariants& group, const CutScene& scene, const Staging& staging);
  void addBystanders(playback::DeadBallScene& scene, BystanderAction action) const;
  void addExitOnRefWhistle();

  // ---- Stoppages and breaks ----
  void showPeriodChange();
  void showMatchEnd();
  void showBreakBeforeShootOutKick();
  void showStoppage();

  // ---- Substitutions ----
  bool substitute(const playback::KeyFrame& next);
  void pairSubstitutes(const std::vector<playback::AthleteId>& on,
                       std::vector<playback::AthleteId>& off) const;
  void dress(playback::Slot slot, playback::AthleteId athlete);
  void updateMeshesAndKits();
};

}  // namespace club::match

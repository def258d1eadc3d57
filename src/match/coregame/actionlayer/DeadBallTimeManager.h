// Shows cut scenes while the ball is dead, holds the match meanwhile, and tells when a break, a shoot-out or
// the result may show.
//
// `Occasions` says which scenes are due, `Cast` who plays in them.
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
  DeadBallTimeManager(playback::Playback& screen, PlaybackManager& replays, CameraCtrlCore& camera,
                      std::shared_ptr<MatchInfoModel> info);

  bool inDeadBallTime() const { return !screen_.cutScenes.idle() && !screen_.cutScenes.isEnding(); }
  bool canBeSkipped() const;
  void tryToSkipDeadBallTimeScene(double delay = 0.5);
  void setSkipMatchOpening() { startsMidMatch_ = true; }

  struct Staging {
    playback::Vec3 place;
    std::vector<playback::Slot> ids;  // for the roles, in their order
    bool allowSkip = true;
    double delay = 0;
    bool applyActionToRest = false;
  };
  // For a script, which names a variant from 1
  void addDeadBallTimeScene(std::string_view name, int variant, const Staging& staging);

  // For developers: a variant from 1, or all of them for 0, with anybody in its roles
  void previewScene(std::string_view name, int variant, playback::Vec3 place);

  // ---- What the playback tells ----

  void onNormalPlayOn(const playback::KeyFrame& frame, playback::MatchEventType previous) override;
  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchEventType previous) override;
  void onWithBallActionStart(const playback::Action& action) override;
  void onPostShoot(const playback::Shot&, const playback::Shot& struck) override;
  void onOneDeadBallTimeSceneEnd() override;
  void onDeadBallTimeEnd() override;

 private:
  playback::Playback& screen_;
  PlaybackManager& replays_;
  CameraCtrlCore& camera_;
  const std::shared_ptr<MatchInfoModel> info_;

  DeadBall situation_;
  bool startsMidMatch_;
  bool inPenaltyShootOut_ = false;  // the first kick was taken
  bool hasEqualHeights_ = false;
  playback::Slot tallerPlayer_, shorterPlayer_;   // they act a substitution
  std::map<playback::AthleteId, int> positions_;  // of the own side, at the last restart

  void setPositions(const playback::MatchFrame* restart);

  // Scenes
  bool play(std::span<const Act> acts);
  std::vector<playback::Slot> castOf(const Act& act, const CutScene& scene) const;
  void stage(const SceneVariants& kind, const CutScene& scene, const Staging& staging);
  void addBystanders(playback::DeadBallScene& scene, Bystanders doing) const;
  void addExitOnRefWhistle();

  // Stops and breaks
  void beginPeriod();
  void endMatch();
  void showShootOutKick();
  void stop();

  // Who has come on
  bool substitute(const playback::KeyFrame& next);
  void pairSubstitutes(const std::vector<playback::AthleteId>& on,
                       std::vector<playback::AthleteId>& off) const;
  void dress(playback::Slot slot, playback::AthleteId athlete);
  void applyKits();
};

}  // namespace club::match

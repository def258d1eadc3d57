// Shows a match and submits its result.
#pragma once

#include "match/commentary/CommentaryManager.h"
#include "match/coregame/AutoSkipper.h"
#include "match/coregame/Match.h"
#include "match/coregame/PlaybackManager.h"
#include "match/coregame/PlayerManager.h"
#include "match/coregame/actionlayer/DeadBallTimeManager.h"
#include "match/coregame/actionlayer/HeadIKHandler.h"
#include "match/coregame/actionlayer/UpperBodyLayerHandler.h"
#include "match/coregame/camera/CameraCtrlCore.h"
#include "match/coregame/stadium/ScreenEffectManager.h"
#include "match/coregame/stadium/Spectators.h"
#include "match/coregame/stadium/StadiumManager.h"
#include "match/overlay/MatchDisplay.h"
#include "playback/Playback.h"
#include "tessel/View.h"

namespace club::match {

inline bool isMatchScreen(std::string_view path) { return path.starts_with("ui/controllers/match/"); }

enum class MatchEndReason { Whistle, Skip, GiveUp };

class MatchScene : public LifecycleView {
 public:
  explicit MatchScene(std::shared_ptr<Match> match);
  static MatchScene* current();

  const std::shared_ptr<Match> shownMatch;
  const std::shared_ptr<MatchInfoModel> info = shownMatch->info;
  const std::shared_ptr<MatchRunner> runner = shownMatch->runner;
  playback::Listeners listeners;
  playback::Playback playback;
  PlaybackManager playbackManager;
  CameraCtrlCore camera{playback, playbackManager, info->isDemoMatch};
  DeadBallTimeManager deadBallScenes{playback, playbackManager, camera, info};
  AutoSkipper autoSkipper{playback, playbackManager};
  HeadIKHandler heads{playback};
  UpperBodyLayerHandler arms{playback};
  Ui<PlayerManager> players{this, "PlayerManager", info, playback.characters, shownMatch->weather};
  Ui<StadiumManager> stadium{this, "StadiumManager", *info, shownMatch->weather};
  Ui<Spectators> spectators{this, "spectators", *info, playback.live};
  Ui<ScreenEffectManager> screenEffects{this, "ScreenEffectManager", playback, shownMatch->weather};
  Ui<MatchDisplay> display{this, "FightMenu", *this};
  Ui<commentary::AudienceAudioManager> crowd{this, "AudienceAudioManager", playback.live};
  Ui<commentary::CommentaryManager> commentary{this,   "CommentaryManager",     info, playback.live,
                                               *crowd, shownMatch->weather.name};

  playback::Vec3 headOf(playback::Slot athlete) const;

  void finishMatch(MatchEndReason reason);
  bool isEnding() const { return isEnding_; }

  void onStarted() override;
  void update() override;
  void onDestroy() override;

 private:
  bool isEnding_ = false;

  Task<> end();
  Task<> submitResult();
  void leave();
};

}  // namespace club::match

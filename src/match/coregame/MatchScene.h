// The scene in which a match plays: it owns all that lives with the match, and ends it.
//
// Whoever shows or comments something is a listener of the playback and takes his place in the constructor,
// in the order that `MatchListener` names.
#pragma once

#include "match/commentary/CommentaryManager.h"
#include "match/coregame/CutSceneSkipper.h"
#include "match/coregame/MatchCourse.h"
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

// Screens and dialogs that the match alone can open
inline bool isPartOfMatch(std::string_view path) { return path.starts_with("ui/controllers/match/"); }

enum class MatchEnd { Whistle, Skip, GiveUp };

class MatchScene : public NewScene {
 public:
  MatchScene();
  static MatchScene* current();  // null while no match is on screen

  const std::shared_ptr<MatchInfoModel> info;
  const std::shared_ptr<MatchCourse> course;
  playback::Listeners listeners;
  playback::Playback playback;
  PlaybackManager replays;
  CameraCtrlCore camera{playback, replays, info->isDemoMatch};
  DeadBallTimeManager deadBallTime{playback, replays, camera, info};
  CutSceneSkipper unseen{playback, replays};
  HeadIKHandler heads{playback};
  UpperBodyLayerHandler arms{playback};
  Ui<PlayerManager> players{this, "PlayerManager", info, playback.characters};
  Ui<StadiumManager> stadium{this, "StadiumManager", *info};
  Ui<Spectators> spectators{this, "spectators", *info, playback.live};
  Ui<ScreenEffectManager> screenEffects{this, "ScreenEffectManager", playback};
  Ui<MatchDisplay> display{this, "FightMenu", *this};
  Ui<commentary::AudienceAudioManager> crowd{this, "AudienceAudioManager", playback.live};
  Ui<commentary::CommentaryManager> commentary{this, "CommentaryManager", info, playback.live, *crowd};

  // The one way out, and the first call counts: submits the result, and goes back to the screen that started
  // the match.
  void finishMatch(MatchEnd how);
  bool isEnding() const { return isEnding_; }

  void onStarted() override;
  void update() override;
  void onDestroy() override;

 private:
  bool isEnding_ = false;

  Task<> end(std::shared_ptr<MatchScene> self);
  Task<Value> submit();
  void leave(Value result);
};

// What the loader prepares and the scene takes over.
struct CurrentMatch {
  std::shared_ptr<MatchCourse> course;
  Deferred<Value> result;
  bool isOnScreen = false;  // by now
};
CurrentMatch& currentMatch();

}  // namespace club::match

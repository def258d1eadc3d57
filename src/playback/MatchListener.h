// All that the playback tells while a match is shown. Whoever wants to know something overrides it and takes
// a place in the match scene's list, which everything is told to in its order: display, cut scenes, replays,
// upper bodies, camera, commentary, crowd. What a listener throws is logged and ends his own call alone.
//
// A match flows so: `Simulation` computes frames a little ahead, `Playback` plays them by match time and
// tells what begins, `MatchScene` hands it on. Before anybody is told, `LiveMatch` holds the new facts.
//
// Order of a frame:
//   1. The match comes to a new state, a *key frame*.
//      Open play goes on: `onNormalPlayOn`. Then nothing more of the frame until all holds are let go (a cut
//      scene may take seconds). Then the 22 and the ball stand in their places, and there come
//      `setCameraByMatchEvent` with the restart that is being played, and `onMatchEvent`.
//      Any other state: `onMatchEvent` at once.
//   2. Each action that begins: `onPlayerActionStart`, `onWithBallActionStart`, `onNewActionStart`. One in
//      which the player has a say stops the match: `onShootStart` or `onManualOperateStart`, each with its
//      view.
//   3. The ball is played: `onBallActionStart`. Then rates, skills and buffs.
//   4. Between two frames, by time: touches, the end of a shot, what the free ball hits; and
//      `checkBroadcastSpotSwitch` in every display frame.
//
// A replay of a goal runs in between and stands in for match time. It tells only what is marked *also in
// replays*, and asks for its camera at the beginning of each loop.
#pragma once

#include <algorithm>
#include <vector>

#include "libs/Debug.h"
#include "playback/BallAction.h"
#include "playback/MatchFrame.h"

namespace club::playback {

struct MatchListener {
  virtual ~MatchListener() = default;

  // ---- The match as a whole ----

  virtual void onStart() {}            // the scene is up, nothing was played yet
  virtual void onEnablePreMatch() {}   // the match waits behind the line-ups,
  virtual void onDisablePreMatch() {}  // until it is asked for
  virtual void onMatchStart() {}       // open play for the first time
  virtual void onDestroy() {}          // the scene is left

  // ---- Key frames. `previous` is the event before, for open play the restart that it follows ----

  virtual void onNormalPlayOn(const KeyFrame&, MatchEventType /*previous*/) {}
  virtual void setCameraByMatchEvent(MatchEventType /*restart*/, Slot /*taker*/) {}
  virtual void onMatchEvent(const KeyFrame&, MatchEventType /*previous*/) {}
  virtual void onDeployed() {}  // tactics changed in open play

  // ---- Athletes ----

  virtual void onPlayerNameChange(Slot /*who has the ball, or nobody*/) {}  // also in replays
  virtual void onPlayerActionStart(const Action&) {}
  virtual void onWithBallActionStart(const Action&) {}
  virtual void onNewActionStart(const Action&) {}  // also in replays, as the touches
  virtual void onFirstTouchBall(const Action&) {}
  virtual void onLastTouchBall(const Action&) {}
  virtual void onAthleteEffect(const AthleteRates&) {}
  virtual void onAthleteSkill(const AthleteSkill&) {}
  virtual void onAthleteBuff(const AthleteBuff&) {}

  // ---- A shot. The match waits from its start until the `Course` has answered ----

  virtual void onShootStart(const Action&) {}
  virtual void onShootViewStart(Vec3 /*shooter*/, Vec3 /*ball*/) {}
  // The touch gesture tells these two.
  virtual void onTouchShootActivated() {}
  virtual void onTouchShootDeactivated() {}
  virtual void onPostShoot(const Shot& /*planned*/, const Shot& /*struck*/) {}
  virtual void onShootViewEnd() {}
  virtual void onShootBallFlyStart() {}
  virtual void onShootBallFlyEnd(ShootResult) {}
  virtual void onShootBallEnds(const ShotFlight&) {}  // also in replays

  // ---- The player chooses. The match waits likewise ----

  virtual void onManualOperateStart(const Action&) {}
  virtual void onManualOperateViewStart(Vec3 /*player*/, const Action&) {}
  virtual void onManualOperateActivated() {}
  virtual void onFingerRotate(double /*moved sideways*/) {}
  virtual void onManualOperateChoice(ManualOperateType) {}
  virtual void onManualOperateDeactivated() {}
  // The ball on its way through the choice: until it is carried out, these come in the place of
  // `onBallActionStart`.
  virtual void onManualOperateViewDribble(const BallAction&) {}
  virtual void onManualOperateViewPrepass(const BallAction&) {}
  virtual void onManualOperateViewPass(const BallAction&) {}
  virtual void onManualOperateEnd() {}

  // ---- The ball, also in replays ----

  virtual void onBallActionStart(const BallAction&) {}
  virtual void checkBroadcastSpotSwitch(const BallAction& /*under way*/) {}
  virtual void onSaveBounceFreeFly(Vec3 /*ball*/, const Action& /*save*/) {}
  virtual void onBallHitGoalNet() {}

  // ---- Cut scenes ----

  virtual void onDeadBallTime() {}  // one is about to be shown: labels are in its way
  virtual void onOneDeadBallTimeSceneStart() {}
  virtual void onOneDeadBallTimeSceneEnd() {}
  virtual void onDeadBallTimeEnd() {}  // all have been played or skipped

  // ---- Breaks: told once the cut scenes that come first are over ----

  virtual void onStartTime() {}          // a period begins: clock and score may show
  virtual void onHalfTime() {}           // and before extra time: the display may hold the match
  virtual void onPenaltyShootOut() {}    // likewise
  virtual void onStopGoalAnimation() {}  // the cheers for an own goal are over
  virtual void onGameOver() {}           // now for the result

  // ---- Looks ----

  virtual void onSubstitute(const std::vector<AthleteId>& /*on*/, const std::vector<AthleteId>& /*off*/) {}
  // From now on he looks like that athlete
  virtual void updateMeshAndKit(Slot, AthleteId) {}
  virtual void equalizePlayersHeight(const std::vector<Slot>&) {}  // they touch each other
  virtual void restorePlayersOriginalHeight() {}

  // ---- Replays ----

  virtual void initPlaybackClip(const PlaybackClip&) {}  // one is ready: somebody has to start its first loop
  virtual void onPlaybackStarts() {}                     // a loop begins:
  virtual void setNormalPlayBackBroadcast() {}           // from open play,
  virtual void setPlayBackCameraByMatchEvent(MatchEventType /*restart*/, Slot /*taker*/) {}  // or a set piece
  virtual void onPlaybackClipRunsOut() {}  // no shot has ended the loop: somebody has to stop it
  virtual void onPlaybackClipEnds() {}     // a loop that isn't the last
  virtual void onPlaybackEnds() {}
  virtual void onMatchHighlightsStart() {}  // replays of chosen goals, one after another
  virtual void onMatchHighlightsEnds() {}
};

// Those who are told, in their order. One of them may add others, who are told as well, or remove some, who aren't.
class Listeners {
 public:
  void add(MatchListener& listener) { listeners_.push_back(&listener); }
  void remove(MatchListener& listener) { std::ranges::replace(listeners_, &listener, nullptr); }
  void clear() { listeners_.clear(); }

  template <class... P, class... A>
  void tell(void (MatchListener::*what)(P...), const A&... about) const {
    for (size_t index = 0; index < listeners_.size(); ++index)
      if (MatchListener* const listener = listeners_[index])
        guarded("match listener", [&] { (listener->*what)(about...); });
  }

 private:
  std::vector<MatchListener*> listeners_;  // null where one has left, so that nobody's place changes
};

}  // namespace club::playback

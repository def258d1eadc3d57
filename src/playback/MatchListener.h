// The events of a match on screen. Each `MatchFrame` reports them in this order:
//
//   1. `onMatchEvent`, if the state of the match has changed. When play restarts, `onNormalPlayOn` comes
//      first, and everything else waits for the end of the cut scenes.
//   2. the athletes' new actions, then the ball's movement
//   3. chances of success, skills and buffs
//   4. `onShootStart` or `onManualOperateStart`, if the match waits for a decision
//
// A replay calls the functions marked *also in replays* and those in the section *Replays*.
#pragma once

#include <algorithm>
#include <vector>

#include "libs/Debug.h"
#include "playback/BallAction.h"
#include "playback/MatchFrame.h"

namespace club::playback {

struct ReplaySummary {
  double startTime = 0;
  // The restart with which the clip begins, or `NormalPlayOn` if it begins in open play
  MatchState startEvent = MatchState::PrepareToKickOff;
  std::optional<PassFlight> lastPass{};
  double shootStartTime = 0;
};

struct MatchListener {
  virtual ~MatchListener() = default;

  // ---- The match as a whole ----

  virtual void onStart() {}  // before the first frame of the match
  virtual void onEnablePreMatch() {}
  virtual void onDisablePreMatch() {}
  virtual void onMatchStart() {}  // open play begins for the first time
  virtual void onDestroy() {}

  // ---- Key frames ----

  // Open play is about to begin.
  virtual void onNormalPlayOn(const KeyFrame&, MatchState /*previous*/) {}
  virtual void setCameraByMatchEvent(MatchState /*restart*/, Slot /*taker*/) {}
  virtual void onMatchEvent(const KeyFrame&, MatchState /*previous*/) {}
  virtual void onDeployed() {}

  // ---- Athletes ----

  virtual void onBallOwnerChange(Slot /*who has the ball, or nobody*/) {}  // also in replays
  virtual void onPlayerActionStart(const Action&) {}
  virtual void onWithBallActionStart(const Action&) {}
  virtual void onNewActionStart(const Action&) {}  // also in replays
  virtual void onFirstTouchBall(const Action&) {}  // also in replays
  virtual void onLastTouchBall(const Action&) {}   // also in replays
  virtual void onAthleteEffect(const DefenceSuccessRates&) {}
  virtual void onAthleteSkill(const SkillCast&) {}
  virtual void onAthleteBuff(const BuffChange&) {}

  // ---- Shots. The match waits from `onShootStart` until the `MatchDirector` has answered ----

  virtual void onShootStart(const Action&) {}
  virtual void onShootViewStart(Vec3 /*shooter*/, Vec3 /*ball*/) {}
  virtual void onTouchShootActivated() {}
  virtual void onTouchShootDeactivated() {}
  virtual void onPostShoot(const Shot& /*planned*/, const Shot& /*actual*/) {}
  virtual void onShootViewEnd() {}
  virtual void onShootBallFlyStart() {}
  virtual void onShootBallFlyEnd(ShootResult) {}
  virtual void onShootBallEnds(const ShotFlight&) {}  // also in replays

  // ---- Choices of the player ----

  virtual void onManualOperateStart(const Action&) {}
  virtual void onManualOperateViewStart(Vec3 /*player*/, const Action&) {}
  virtual void onManualOperateActivated() {}
  virtual void onFingerRotate(double /*pixels to the right*/) {}
  virtual void onManualOperateChoice(ManualOperateType) {}
  virtual void onManualOperateDeactivated() {}
  // While an athlete carries out the player's choice, the next three functions are called instead of
  // `onBallActionStart`.
  virtual void onManualOperateViewDribble(const BallAction&) {}
  virtual void onManualOperateViewPrepass(const BallAction&) {}
  virtual void onManualOperateViewPass(const BallAction&) {}

  // ---- The ball ----

  virtual void onBallActionStart(const BallAction&) {}  // also in replays
  virtual void checkBroadcastSpotSwitch(const BallAction& /*under way*/) {}
  virtual void onSaveBounceFreeFly(Vec3 /*ball*/, const Action& /*save*/) {}  // also in replays
  virtual void onBallHitGoalNet() {}                                          // also in replays

  // ---- Cut scenes ----

  virtual void onDeadBallTime() {}
  virtual void onOneDeadBallTimeSceneStart() {}
  virtual void onOneDeadBallTimeSceneEnd() {}
  virtual void onDeadBallTimeEnd() {}

  // ---- Breaks. Called after their cut scenes ----

  virtual void onStartTime() {}  // the score may now be shown
  virtual void onHalfTime() {}   // a break between two periods
  virtual void onPenaltyShootOut() {}
  virtual void onStopGoalAnimation() {}  // after a goal by the player's team
  virtual void onGameOver() {}

  // ---- Appearance ----

  virtual void onSubstitute(const std::vector<AthleteId>& /*on*/, const std::vector<AthleteId>& /*off*/) {}
  virtual void updateMeshAndKit(Slot, AthleteId) {}
  virtual void equalizePlayersHeight(const std::vector<Slot>&) {}
  virtual void restorePlayersOriginalHeight() {}

  // ---- Replays ----

  // A replay shows its scene in one or more loops. A listener must start each loop.
  virtual void initPlaybackClip(const ReplaySummary&) {}
  virtual void onPlaybackStarts() {}  // a loop begins
  virtual void setNormalPlayBackBroadcast() {}
  virtual void setPlayBackCameraByMatchEvent(MatchState /*restart*/, Slot /*taker*/) {}
  // The loop has no frames left. The replay ends now unless a listener calls `Replays::stop`.
  virtual void onPlaybackOutOfFrames() {}
  virtual void onPlaybackClipEnds() {}  // between two loops
  virtual void onPlaybackEnds() {}
  virtual void onMatchHighlightsStart() {}
  virtual void onMatchHighlightsEnds() {}
};

// Calls the listeners in the order in which they were added. Listeners may be added or removed during a call.
class Listeners {
 public:
  void add(MatchListener& listener) { listeners_.push_back(&listener); }
  void remove(MatchListener& listener) { std::ranges::replace(listeners_, &listener, nullptr); }
  void clear() { listeners_.clear(); }

  template <class... P, class... A>
  void notify(void (MatchListener::*event)(P...), const A&... arguments) const {
    for (size_t index = 0; index < listeners_.size(); ++index)
      if (MatchListener* const listener = listeners_[index])
        runSafely("match listener", [&] { (listener->*event)(arguments...); });
  }

 private:
  std::vector<MatchListener*> listeners_;
};

}  // namespace club::playback

// Plays frames by time: moves the 22 and the ball, and tells what athletes and ball do. The match runs on one
// player, a replay on another.
#pragma once

#include <functional>

#include "playback/BallMotion.h"
#include "playback/Character.h"
#include "playback/LiveMatch.h"
#include "playback/MatchListener.h"

namespace club::playback {

// What is on screen, whoever moves it.
struct Scene {
  Characters& characters;
  BallMotion& ball;
  LiveMatch& live;
  const Listeners& listeners;
};

class FramePlayer {
 public:
  FramePlayer(Scene scene, bool isReplay) : scene_(scene), isReplay_(isReplay) {}

  std::deque<MatchFrame> coming;
  double time() const { return time_; }
  const MatchFrame& shown() const { return currentFrame_; }
  const BallAction& ballAction() const { return ballAction_; }
  const Action* nextAction(Slot slot) const;  // as far as it is known
  Slot manualAthlete{};                       // carries out what the player chose for him

  void clear();
  void begin(MatchFrame frame);  // with what starts in it
  void moveTo(double time);      // no farther than the next frame

 private:
  // Something that comes between two frames.
  struct Moment {
    double time;
    std::function<void()> happen;
  };

  Scene scene_;
  bool isReplay_;
  double time_ = 0;
  MatchFrame currentFrame_;
  std::deque<MatchFrame> pastFrames_;  // the last one first
  std::vector<Moment> moments_;
  BallAction ballAction_;
  bool isBallActionCut_ = false;  // its end wasn't known yet

  template <class... P, class... A>
  void tell(void (MatchListener::*what)(P...), const A&... about) const {
    scene_.listeners.tell(what, about...);
  }
  void at(double time, std::function<void()> happen) { moments_.push_back({time, std::move(happen)}); }
  void place();
  // Frames count from the one that is shown, 0.
  const MatchFrame* frame(int ahead) const;
  bool isConnected(int ahead) const;  // with the one before it
  Vec3 steadyPosition(Slot slot, int ahead) const;

  void begin(const Action& action);
  void scheduleTouch(const Action& action);
  void setBallOwner(Slot owner);

  void begin(const BallTouch& touch);
  void start(BallAction action);
  void endAtGoalkeeper(ShotFlight& shot) const;
  void endShot(const ShotFlight& shot);
  const BallTouch* touchAfter(double time) const;
  template <class What, class Fits>  // from the shown frame on, as far as it is known
  const What* first(std::vector<What> MatchFrame::* list, Fits fits) const;
};

}  // namespace club::playback

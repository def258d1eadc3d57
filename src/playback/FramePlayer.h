// Plays match frames: moves the athletes and the ball, and reports their actions to the listeners. There is
// one `FramePlayer` for the match and one for the replays.
#pragma once

#include <functional>

#include "playback/BallMotion.h"
#include "playback/Character.h"
#include "playback/LiveMatch.h"
#include "playback/MatchListener.h"

namespace club::playback {

struct Scene {
  Characters& characters;
  BallMotion& ball;
  LiveMatch& live;
  const Listeners& listeners;
};

// Returns who has the ball when play restarts.
Slot takerIn(const MatchFrame& restart);

class FramePlayer {
 public:
  FramePlayer(Scene scene, bool isReplay) : scene_(scene), isReplay_(isReplay) {}

  std::deque<MatchFrame> upcomingFrames;
  double time() const { return time_; }
  const MatchFrame& currentFrame() const { return currentFrame_; }
  const BallAction& ballAction() const { return ballAction_; }
  const Action* nextAction(Slot slot) const;
  Slot playerControlledAthlete{};

  void clear();
  void begin(MatchFrame frame);
  void moveTo(double time);

 private:
  struct PendingEvent {
    double time;
    std::function<void()> report;
  };

  Scene scene_;
  bool isReplay_;
  double time_ = 0;
  MatchFrame currentFrame_;
  std::deque<MatchFrame> pastFrames_;  // newest first
  std::vector<PendingEvent> pendingEvents_;
  BallAction ballAction_;
  bool isBallActionEndUnknown_ = false;

  template <class... P, class... A>
  void notify(void (MatchListener::*event)(P...), const A&... arguments) const {
    scene_.listeners.notify(event, arguments...);
  }
  void schedule(double time, std::function<void()> event) {
    pendingEvents_.push_back({time, std::move(event)});
  }
  void updatePositions();
  const MatchFrame* frame(int offset) const;
  bool followsPreviousFrame(int offset) const;
  Vec3 smoothedPosition(Slot slot, int offset) const;

  void begin(const Action& action);
  void scheduleTouchEvents(const Action& action);
  void setBallOwner(Slot owner);

  void begin(const BallTouch& touch);
  void start(BallAction action);
  void setEndFromSave(ShotFlight& shot) const;
  void endShot(const ShotFlight& shot);
  const BallTouch* touchAfter(double time) const;
  template <class Item, class Fits>
  const Item* findFirst(std::vector<Item> MatchFrame::* list, Fits fits) const;
};

}  // namespace club::playback

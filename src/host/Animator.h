// Plays an object's animation clips. Nothing is drawn, but many screens wait for a clip to end, so each clip
// is declared with its length.
//
//   Ui<Animator> body{this, "body", Clips{{"Leave", 0.4}}};
//
//   co_await view->body->play("Leave");  // in a task
//   scenes().back();
//
// Clips that must keep playing while the match is paused use `Clock::Real`:
//
//   Ui<Animator> banner{this, "banner", Clips{{"In", 0.4}}, Clock::Real};
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "host/Motion.h"
#include "host/Node.h"

namespace club {

struct Clip {
  std::string name;
  double length;  // seconds
  std::function<void()> onEnd = {};
  bool loops = false;  // plays until it is stopped or replaced
};
using Clips = std::deque<Clip>;  // a deque, so that `playingClip_` stays valid when clips are added

class Animator : public Node, public TimedObject {
 public:
  explicit Animator(Clips clips = {}, Clock by = Clock::Game) : clock(by), clips_(std::move(clips)) {}
  void add(Clip clip) { clips_.push_back(std::move(clip)); }
  using Node::add;

  // The result is true if the clip played to its end, and false if it is missing, stopped or replaced.
  Deferred<bool> play(std::string_view clipName, double from = 0);
  void stop();
  std::string currentClipName() const { return playingClip_ ? playingClip_->name : ""; }

  Clock clock;
  double speed = 1;
  bool enabled = true;

 private:
  Clips clips_;
  const Clip* playingClip_ = nullptr;
  double clipTime_ = 0;
  bool isRegisteredForFrames_ = false;
  std::optional<Deferred<bool>> clipFinished_;

  static void resolve(const std::optional<Deferred<bool>>& deferred, bool isComplete);
  bool advance(const Time& time) override;
};

}  // namespace club

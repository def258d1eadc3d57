// Speaks the commentary. A line in a higher tier interrupts the current one. A line in the same tier waits
// its turn if `append` is true. All other lines are dropped.
#pragma once

#include <deque>
#include <memory>
#include <string>

#include "core/Scope.h"
#include "match/commentary/CommentaryLines.h"
#include "tessel/Audio.h"

namespace club::commentary {

enum class Tier {
  Idle,
  Dribble,
  Pass,
  Intercept,
  Steal,
  Skill,
  Save,
  Shoot = Save,  // same tier, so that the line about a goal waits for the line about the shot
  HeroicMoment,
  StartMatch,
  EnterMatch,
};

class CommentaryQueue {
 public:
  explicit CommentaryQueue(Owner& owner) : scope_(&owner) {}

  void offer(const Line& line, Tier tier, bool append = false);
  void stop();
  void whistle(const std::string& clip);

  void playScriptedClip(const std::string& clip);
  bool isSpeaking() const;
  void fadeOut(double seconds = 1);

  void destroy();

 private:
  Scope scope_;
  std::shared_ptr<AudioPlayer> voice_;
  std::deque<Clip> queue_;
  Tier tier_ = Tier::Idle;

  AudioPlayer& voice();
  Task<> speak();
};

}  // namespace club::commentary

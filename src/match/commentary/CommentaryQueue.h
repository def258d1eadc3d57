// The commentators' voice. Lines are said one after the other, and each has its tier: a higher one cuts off
// what is being said, one of the same tier waits for its turn if it asks to, and all others are lost. What is
// lost is never made up for: the match has moved on.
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
  Shoot = Save,  // so that a goal from a free kick is told after the kick
  HeroicMoment,
  StartMatch,
  EnterMatch,
};

class CommentaryQueue {
 public:
  explicit CommentaryQueue(Owner& owner) : scope_(&owner) {}

  void offer(const Line& line, Tier tier, bool append = false);
  void stop();
  void whistle(const std::string& clip);  // sounds beside the voice

  // Scripted matches have clips of their own, and no queue: each takes the place of the one before.
  void sayScripted(const std::string& clip);
  bool isSpeaking() const;
  void fadeOut(double seconds = 1);

  void destroy();  // the channels go; a later line makes new ones

 private:
  Scope scope_;
  std::shared_ptr<AudioPlayer> voice_;
  struct Clip {
    std::string name, words;  // those of the whole line
  };
  std::deque<Clip> queue_;
  Tier tier_ = Tier::Idle;

  AudioPlayer& voice();
  Task<> speak();
};

}  // namespace club::commentary

// Plays the commentator's lines. A more important line interrupts the current one.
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
  Shoot = Save,  // neither interrupts the other
  HeroicMoment,
  StartMatch,
  EnterMatch,
};

class CommentaryQueue {
 public:
  explicit CommentaryQueue(Owner& owner) : speechTasks_(&owner) {}

  // Ignores a line that is less important than the current one. A line of the same tier needs `append`.
  void offer(const Line& line, Tier tier, bool append = false);
  void stop();
  void whistle(const std::string& clip);

  void playScriptedClip(const std::string& clip);
  bool isSpeaking() const;
  void fadeOut(double seconds = 1);

  void destroy();

 private:
  Scope speechTasks_;
  std::shared_ptr<AudioPlayer> voice_;
  std::deque<Clip> queue_;
  Tier tier_ = Tier::Idle;

  AudioPlayer& voice();  // empties the queue if its audio player has been destroyed
  Task<> speak();
};

}  // namespace club::commentary

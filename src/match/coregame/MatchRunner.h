// Provides the frames of a match, and receives the player's decisions.
#pragma once

#include <functional>

#include "emulator/state/MatchRecord.h"
#include "host/Node.h"
#include "playback/MatchDirector.h"

namespace club::match {

class MatchScene;

class MatchRunner : public playback::MatchDirector {
 public:
  virtual playback::FrameSource& frames() = 0;
  virtual void begin(MatchScene&) {}

  virtual void answer(playback::PromptKind kind) = 0;  // lets the computer decide
  virtual void answer(const emulator::AimedShot& shot) = 0;
  virtual void answer(const emulator::ManualChoice& choice) = 0;
  // Scripted matches ignore these changes to the player's team.
  virtual void changeTactics(const Value&) {}
  virtual void changeLineUp(const Value&) {}
  virtual Value operations() { return Value::record(); }

  virtual void regManualOperateButton(playback::ManualOperateType, const std::shared_ptr<Node>&) {}

  // The panels of the match set these functions.
  std::function<void(const playback::Action&)> askForShot, askForChoice;
  std::function<void(bool on)> showScore;
  std::function<Deferred<bool>()> playSplash;
};

}  // namespace club::match

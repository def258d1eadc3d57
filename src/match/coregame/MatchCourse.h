// The course of a match on screen, decided by the simulator or by a script. It provides the frames and
// handles the player's answers.
#pragma once

#include <functional>

#include "emulator/state/MatchRecord.h"
#include "host/Node.h"
#include "playback/Course.h"

namespace club::match {

class MatchScene;

class MatchCourse : public playback::Course {
 public:
  virtual playback::FrameSource& frames() = 0;
  virtual void begin(MatchScene&) {}  // called when the scene is ready

  // The player's answer to a prompt. The first overload lets the computer decide.
  virtual void answer(playback::Ask asked) = 0;
  virtual void answer(const emulator::TouchShot& shot) = 0;
  virtual void answer(const emulator::ManualChoice& choice) = 0;
  // The player changes his team. Scripted matches ignore this.
  virtual void changeTactics(const Value&) {}
  virtual void changeLineUp(const Value&) {}
  virtual Value operations() const { return Value::record(); }  // for the server

  // The display's panels, which answer later. Without a panel, the computer decides.
  std::function<void(const playback::Action&)> askForShot, askForChoice;
  // The choice panel registers its buttons, because a script may point at one.
  virtual void regManualOperateButton(playback::ManualOperateType, const std::shared_ptr<Node>&) {}
  // Requests of a script to the display
  std::function<void(bool on)> showScore;      // the score, with clock and names
  std::function<Deferred<bool>()> playSplash;  // shown before the first choice
};

}  // namespace club::match

// The course of a match on screen, decided by the simulator or by a script. Provides the frames and handles
// the player's answers.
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

  // Answer a prompt. The first overload lets the computer decide.
  virtual void answer(playback::Ask asked) = 0;
  virtual void answer(const emulator::TouchShot& shot) = 0;
  virtual void answer(const emulator::ManualChoice& choice) = 0;
  // Change the player's team. Scripted matches ignore these calls.
  virtual void changeTactics(const Value&) {}
  virtual void changeLineUp(const Value&) {}
  virtual Value operations() const { return Value::record(); }  // the player's decisions, for the server

  // Panels of the display set these functions, and answer later. Without a panel, the computer decides.
  std::function<void(const playback::Action&)> askForShot, askForChoice;
  // Tells a script about a button of the choice panel, so that the script can point at the button.
  virtual void regManualOperateButton(playback::ManualOperateType, const std::shared_ptr<Node>&) {}
  // Called by a script to control the display
  std::function<void(bool on)> showScore;      // shows or hides the score bar
  std::function<Deferred<bool>()> playSplash;  // plays an animation before the player's first choice
};

}  // namespace club::match

// The course of a match on screen, whoever decides it: the simulator or a script. It gives the frames, and
// the player's answers go to it.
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
  virtual void begin(MatchScene&) {}  // its scene is up

  // What the player has done, or just what was asked: then the computer decides for him.
  virtual void answer(playback::Ask asked) = 0;
  virtual void answer(const emulator::TouchShot& shot) = 0;
  virtual void answer(const emulator::ManualChoice& choice) = 0;
  // He changes his side. A script takes no orders.
  virtual void changeTactics(const Value&) {}
  virtual void changeLineUp(const Value&) {}
  virtual Value operations() const { return Value::record(); }  // for the server

  // Panels of the display, which answer later. Where there is none, the computer decides.
  std::function<void(const playback::Action&)> askForShot, askForChoice;
  // The choice panel names its buttons, as a script may point at one.
  virtual void regManualOperateButton(playback::ManualOperateType, const std::shared_ptr<Node>&) {}
  // What a script asks of the display besides
  std::function<void(bool on)> showScore;      // with clock and names
  std::function<Deferred<bool>()> playSplash;  // before the first choice
};

}  // namespace club::match

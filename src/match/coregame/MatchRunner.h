// Runs a match on screen: provides the frames and handles the player's decisions. `SimulatedMatch` uses the
// simulator, other classes follow a script.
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
  virtual void begin(MatchScene&) {}  // called when the scene is ready

  // These functions answer a prompt. The first one lets the computer decide.
  virtual void answer(playback::Ask asked) = 0;
  virtual void answer(const emulator::TouchShot& shot) = 0;
  virtual void answer(const emulator::ManualChoice& choice) = 0;
  // These functions change the player's team. Scripted matches ignore them.
  virtual void changeTactics(const Value&) {}
  virtual void changeLineUp(const Value&) {}
  // The player's decisions, in the form that the server expects
  virtual Value operations() const { return Value::record(); }

  // Panels set these functions to show the prompt to the player, and answer it later. Without a panel, the
  // computer decides.
  std::function<void(const playback::Action&)> askForShot, askForChoice;
  // Gives a button of the choice panel to the script, so that the script can point at the button.
  virtual void regManualOperateButton(playback::ManualOperateType, const std::shared_ptr<Node>&) {}
  // A script calls these functions to control the display
  std::function<void(bool on)> showScore;      // shows or hides the score bar
  std::function<Deferred<bool>()> playSplash;  // plays an animation before the player's first choice
};

}  // namespace club::match

// Turns clicks and drags into selections and commands.
#pragma once

#include <optional>
#include <string>

#include "terminal/Commands.h"
#include "terminal/TerminalInput.h"

namespace club::terminal {

class Mouse {
 public:
  Mouse(PageContext& page, Commands& commands) : page_(page), commands_(commands) {}

  using Position = TerminalInput::CellPosition;
  void press(Position position);
  void drag(Position position);
  void release(Position position);
  bool cancelPress();         // returns true if this lets go of a button that was held
  void holdAfterLongPress();  // call this in each frame
  bool isClicking() const;    // nothing may move under the mouse then

 private:
  struct Press {
    std::string choiceKey;
    double at;  // in seconds
  };
  PageContext& page_;
  Commands& commands_;
  std::optional<Press> press_;

  const Choice* choiceAt(Position position) const;
  void moveSlider(const Choice& choice, Position position);
};

}  // namespace club::terminal
